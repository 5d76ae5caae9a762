namespace Korvessa;

/// <summary>How the choices of a warrior are called, and what they come to.</summary>
public static class ActionNames
{
    static readonly string[] actionIcon =
        ["end_turn", "cancel", "walk", "attack", "target", "shoot", "reload", "pouch", "magic", "retreat", "done"];

    public static string IconOf(RadialButton button) =>
        button.Icon != "" ? button.Icon : actionIcon[(int)(button.EndsTurn ? RadialActions.Finish : button.Action)];

    public static LiveText Of(RadialButton button, LocalPlayer side) => button switch
    {
        { Item: { } item } => (LiveText)item.GetLocalisedName(),
        { Spell: { } spell } => new Words(spell.NameKey),
        { Action: RadialActions.Skip or RadialActions.Finish } => new Words(button.EndsTurn ? "t.battle.action.skip" : "t.battle.action.wait"),
        { Action: RadialActions.Attack } when side.Choice.Way != null => new Words("t.battle.action.charge"),
        _ => new Words("t.battle.action." + button.Action.ToString().ToLowerInvariant()),
    };

    /// <summary>The name of a choice beside the place or the warrior that was picked, where it has to be short.</summary>
    public static LiveText OnStreet(RadialButton button, LocalPlayer side) => button.Action != RadialActions.Move ? Of(button, side)
        : new Words("t.battle.street." + (LeadsCloser(side.Choice) ? "closer" : side.Choice switch
        {
            { Whom: not null } => "round",
            { Way.IsRun: true } => "run",
            _ => "walk",
        }));

    /// <summary>Whether the way ends nearer to the picked warrior than it begins; a way round may lead off at first.</summary>
    static bool LeadsCloser(Choice choice) => choice is { Whom: { } whom, Way.Points: [var start, .., var end] }
        && Vector3.Distance(end, whom.Position) < Vector3.Distance(start, whom.Position);

    public static LiveText Detail(RadialButton button, LocalPlayer side) => button switch
    {
        { Spell: { IsWaiting: false } spell, IsOffered: false } => new Words("t.spell.why." + spell.Hindrance),
        { Action: RadialActions.Target, IsOffered: false } when side.Choice.WhyNoShot is { } why => why.Told,
        { Action: RadialActions.Target } when side.GetRangedOpponent() is { } nearest =>
            Chance(nearest, Ruleset.Current.GetRangeToHit(side.ActiveCharacter, nearest)),
        { Item: not null } or { Spell: not null } => new Words("t.battle.action.describe"),
        { Action: RadialActions.Attack or RadialActions.Shoot } when side.Choice is { Whom: { } whom, Chance: { } chance } =>
            Chance(whom, chance),
        { Action: RadialActions.Move } when side.Choice.Way is { } way =>
            new Words(way.IsRun ? "t.battle.action.move.run" : "t.battle.action.move.walk"),
        { Action: RadialActions.Skip or RadialActions.Finish } => new Words(button.EndsTurn ? "t.battle.action.skip.help" : "t.battle.action.wait.help"),
        _ => new Words("t.battle.action." + button.Action.ToString().ToLowerInvariant() + ".help"),
    };

    static LiveText Chance(Character target, int chance) => (LiveText)$"{target.Name} · {new Percent(HitChance.Shown(chance))}";
}
