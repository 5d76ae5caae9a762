namespace Korvessa;

/// <summary>What keys and gamepad do just now, at the foot of the battle while one of them is used.</summary>
sealed class KeyRow : Pile
{
    readonly Func<LocalPlayer?> side;

    public KeyRow(Func<LocalPlayer?> side)
    {
        this.side = side;
        visible = () => side() is { CurrentActionState: not ActionState.None };
        at = new(left: 384, bottom: 8); // beside the warrior's panel
        Add(new Row
        {
            gap = 14, children =
            {
                While(() => !HasPicked, "GameVertical", "t.battle.key.point"),
                While(() => !HasPicked && Ring.HasTarget, "SelectFoe", "t.battle.key.target"),
                While(() => side() is { Targets.Count: > 1 }, "GameHorizontal", "t.battle.key.target"),
                While(() => Ring.Selected != null, "ConfirmAction", "t.menu.key.choose"),
                While(() => Ring.Buttons.Any(coin => coin != Ring.Selected), "SelectAction", "t.battle.key.next"),
                While(() => MayGoBack, "CancelAction", "t.menu.key.back"), While(() => !HasPicked && !MayGoBack, "RotateCamera", "t.battle.key.turn"),
            },
        });
    }

    static RadialMenu Ring => GameUI.Current!.Need<RadialMenu>();

    bool HasPicked => side() is { HasPicked: true };

    bool MayGoBack => side() is { MayTakeBack: true };

    static Pile While(Func<bool> holds, string action, Words does) => new() { visible = holds, children = { GlyphImage.With(action, does) } };
}
