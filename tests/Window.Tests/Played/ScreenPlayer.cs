using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Plays a battle as one would who sees the screen, and keeps the first picture of each thing that happens.</summary>
sealed class ScreenPlayer
{
    readonly World world;
    readonly Window window;
    readonly Hands hands;
    readonly string folder;
    readonly HashSet<string> kept = [];
    ActionData? seen;
    bool hasLookedIntoPouch;

    internal ScreenPlayer(World world, Window window, Hands hands, string folder)
    {
        (this.world, this.window, this.hands, this.folder) = (world, window, hands, folder);
        string old = Path.Combine(Pictures.folder, folder);
        if (Directory.Exists(old)) Directory.Delete(old, recursive: true);
    }

    static BattleController Battle => BattleController.Current;
    static LocalPlayer Side => (LocalPlayer)Battle.GetLocalPlayer()!;
    static RadialMenu Ring => GameUI.Current!.Need<RadialMenu>();

    void Keep(string what)
    {
        if (!kept.Add(what)) return;
        window.Pass(world, frames: 3);
        window.Keep(world, $"{folder}/{kept.Count:00} {what}.png");
        Assert.That(world.UnreadableTexts(world.Part<Display>().Size), Is.Empty, what);
    }

    void Until(Func<bool> condition) => Assert.That(world.RunUntil(condition, 2000), "it never came to that");

    internal void Play()
    {
        Until(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro);
        world.Run(seconds: 1.2);
        Keep("opening");
        hands.GoOn();
        while (Battle.GetState() == GameState.Playing)
        {
            Until(() =>
            {
                Watch();
                return Battle.GetState() == GameState.GameOver || Side.Buttons.Count > 0 && !Ring.Animating;
            });
            if (Battle.GetState() == GameState.Playing) Choose();
        }
        Until(() => GameUI.Current!.Need<GameResultDisplay>().CanContinue);
        Keep("result");
        Assert.That(world.log.Errors, Is.Empty);
        hands.GoOn();
        world.Run(seconds: 1);
        Assert.That(GameController.InMatch(), Is.False, "the way home is open");
    }

    /// <summary>Keeps a picture of each kind of action a moment after its outcome.</summary>
    void Watch()
    {
        var view = Battle.Need<BattleView>();
        if (view.CurrentActionOrNull is not { } action || action == seen || !view.Animating) return;
        seen = action;
        bool isOurs = action.character.player.IsLocal;
        if (!isOurs && action.character.hiddenState != HiddenState.Visible) return;
        string what = $"{(isOurs ? "ours" : "theirs")} {action.type} {(action.targets is [{ } first, ..] ? first.attackResult : "")}".Trim();
        if (kept.Contains(what)) return;
        var words = GameUI.Current!.Need<InfoDisplay>();
        world.RunUntil(() => !view.Animating || words.Items.Count > 0, 1.5);
        world.Run(seconds: 0.3);
        Keep(what);
    }

    void Choose()
    {
        world.Run(seconds: 0.6); // one sees first whose turn it is
        Keep("choice");
        if (!kept.Contains("pause")) Pause();
        if (Offers(RadialActions.Pouch) && !hasLookedIntoPouch)
        {
            hasLookedIntoPouch = true;
            Press(RadialActions.Pouch);
            Press(Side.Buttons.First(button => button.Item != null));
            world.Run(seconds: 0.3);
            Keep("pouch");
            Press(RadialActions.Cancel);
        }
        if (Cast()) return;
        if (Offers(RadialActions.Target)) Press(RadialActions.Target);
        if (Offers(RadialActions.Shoot))
        {
            world.Run(seconds: 1.2);
            Keep("aimed shot");
            Press(RadialActions.Shoot);
            return;
        }
        Attack();
    }

    void Pause()
    {
        GameUI.Current!.OpenSettings();
        window.Pass(world, frames: 12);
        Keep("pause");
        world.Press("t.battle.pause.continue");
        window.Pass(world, frames: 12);
    }

    /// <summary>A first press tells what a spell does, and a second one casts it.</summary>
    bool Cast()
    {
        if (Side.Buttons.FirstOrDefault(button => button.Spell != null) is not { } spell) return false;
        Press(spell);
        world.Run(seconds: 0.3);
        Keep("spell " + spell.Spell!.AssetName);
        Press(spell);
        return true;
    }

    void Attack()
    {
        var warrior = Side.ActiveCharacter;
        var foe = Side.GetOpponents().Where(foe => !foe.isOutOfAction()).MinBy(foe => Vector3.Distance(foe.Position, warrior.Position));
        if (foe != null && !Offers(RadialActions.Attack)) hands.PointAt(foe.Position);
        world.Run(seconds: 1);
        Keep(!Offers(RadialActions.Attack) ? "path" : Side.Choice.Way != null ? "charge" : "blow");
        if (Cast()) return;
        foreach (var wish in (ReadOnlySpan<RadialActions>)[RadialActions.Attack, RadialActions.Move, RadialActions.Reload])
        {
            if (!Offers(wish)) continue;
            Press(wish);
            return;
        }
        if (Side.HasPicked) Press(Ring.Buttons.First(coin => coin.Action == RadialActions.Cancel)); // a friend may stand before the warrior itself
        world.Run(seconds: 0.4); // or it would be the second half of a double click
        Press(Offers(RadialActions.Finish) ? RadialActions.Finish : RadialActions.Skip); // to wait would only be described at first
    }

    static bool Offers(RadialActions action) => Side.Buttons.Any(button => button.Action == action);

    void Press(RadialActions action) => Press(Side.Buttons.First(button => button.Action == action));

    void Press(RadialButton choice)
    {
        Until(() => Ring.Buttons.Contains(choice) && !Ring.Animating);
        hands.Press(choice);
        world.Run(frames: 3);
    }
}
