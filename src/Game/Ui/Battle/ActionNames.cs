namespace Korvessa;

/// <summary>How the choices of a warrior are called, and what they come to.</summary>
public static class ActionNames
{
    static readonly string[] actionIcon =
        ["end_turn", "cancel", "walk", "attack", "target", "shoot", "reload", "pouch", "magic", "retreat"];

    public static string IconOf(RadialButton button) => button.Icon != "" ? button.Icon : actionIcon[(int)button.Action];

    public static LiveText Of(RadialButton button, LocalPlayer side) => button switch
    {
        { Item: { } item } => (LiveText)item.GetLocalisedName(),
        { Spell: { } spell } => new Words("t.spell.name." + spell.AssetName),
        { Action: RadialActions.Skip } => new Words(side.SkipDelays ? "t.battle.action.wait" : "t.battle.action.skip"),
        { Action: RadialActions.Attack } when side.Line != null => new Words("t.battle.action.charge"),
        _ => new Words("t.battle.action." + button.Action.ToString().ToLowerInvariant()),
    };

    /// <summary>The same beside the place or the warrior that was picked, where it has to be short.</summary>
    public static LiveText OnStreet(RadialButton button, LocalPlayer side) => button.Action != RadialActions.Move ? Of(button, side)
        : new Words("t.battle.street." + (side.TargetInfo != null ? "closer" : side.Line is { IsRun: true } ? "run" : "walk"));

    public static LiveText Detail(RadialButton button, LocalPlayer side) => button switch
    {
        { Spell: { IsWaiting: false } spell, IsOffered: false } => new Words("t.spell.why." + spell.Hindrance),
        { Item: not null } or { Spell: not null } => new Words("t.battle.action.describe"),
        { Action: RadialActions.Attack or RadialActions.Shoot } when side.TargetInfo is { HitChance: { } chance } aimed =>
            (LiveText)$"{aimed.Target.Name} · {HitChance.Shown(chance)} %",
        { Action: RadialActions.Move } when side.Line is { } line => new Words(line.IsRun ? "t.battle.action.move.run" : "t.battle.action.move.walk"),
        _ => new Words("t.battle.action." + button.Action.ToString().ToLowerInvariant() + ".help"),
    };
}
