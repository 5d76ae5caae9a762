namespace Korvessa.Tests.Battle;

/// <summary>Somebody who plays a battle with taps on the map and presses of buttons, and thinks little.</summary>
sealed class Taps(World world)
{
    internal readonly HashSet<RadialActions> pressed = [];

    internal World World => world;
    internal BattleController Battle => BattleController.Current;
    internal LocalPlayer Side => (LocalPlayer)Battle.GetLocalPlayer()!;
    internal bool MayChoose => Battle.GetState() == GameState.Playing && Side is { CurrentActionState: ActionState.Base, Buttons.Count: > 0, HasNoticed: true };

    internal bool Offers(RadialActions action) => Side.Buttons.Any(button => button.Action == action);

    internal RadialButton Find(RadialActions action) => Side.Buttons.First(button => button.Action == action);

    internal void Press(RadialActions action)
    {
        pressed.Add(action);
        var button = Find(action);
        button.Press();
        if (button.Waits) button.Press(); // the first has only told what that is
    }

    internal void Tap(Character warrior) => Side.Pick(warrior, warrior.Position);

    internal void Wait(double seconds) => world.RunUntil(() => false, seconds);

    internal void PlayUntil(Func<bool> condition)
    {
        bool happened = world.RunUntil(() => BattleController.CurrentOrNull != null, 10) && world.RunUntil(() =>
        {
            if (condition()) return true;
            Play();
            return condition();
        }, seconds: 50_000);
        Assert.That(happened, "it never came to that");
    }

    /// <summary>A chest or bag to which nobody of the side is nearer.</summary>
    Pickup? FindFor(Character warrior) => warrior.inCombat ? null : world.FindAllByTag("Pickup").Select(thing => thing.Get<Pickup>()!).FirstOrDefault(find =>
        find is { type: "container", pickedUp: false } && Side.FindClosestCharacterToPosition(find.Host.Position, out _) == warrior);

    /// <summary>Begins the battle when it may, and makes one choice when there is one.</summary>
    void Play()
    {
        if (GameUI.Current is { CanContinue: true }) BattleController.Current.StartPlaying();
        if (!MayChoose) return;
        if (Offers(RadialActions.Target))
        {
            Press(RadialActions.Target);
            Press(RadialActions.Shoot);
            return;
        }
        var warrior = Side.ActiveCharacter;
        if (FindFor(warrior) is { } find)
        {
            Side.Pick(null, find.Host.Position);
            if (Offers(RadialActions.Move))
            {
                Press(RadialActions.Move);
                return;
            }
        }
        var foe = Battle.GetPlayers().Single(side => side != Side).GetCharacters()
            .Where(foe => !foe.isOutOfAction()).MinBy(foe => Vector3.Distance(foe.Position, warrior.Position));
        if (foe != null) Tap(foe);
        foreach (var wish in (ReadOnlySpan<RadialActions>)[RadialActions.Attack, RadialActions.Move, RadialActions.Reload, RadialActions.Skip])
        {
            if (!Offers(wish)) continue;
            Press(wish);
            return;
        }
        Tap(warrior); // takes the other tap back, which brings the usual offer
        Press(RadialActions.Skip);
    }
}
