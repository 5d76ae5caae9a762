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
                While(() => !HasPicked && Cursor.HasTarget, "SelectFoe", "t.battle.key.target"),
                While(() => side() is { Targets.Count: > 0 }, "GameHorizontal", "t.battle.key.target"),
                While(() => GameUI.Current?.Need<RadialMenu>().Selected != null, "ConfirmAction", "t.menu.key.choose"),
                GlyphImage.With("SelectAction", "t.battle.key.next"),
                While(() => MayGoBack, "CancelAction", "t.menu.key.back"), While(() => !MayGoBack, "RotateCamera", "t.battle.key.turn"),
            },
        });
    }

    GamepadInputHandler Cursor => side()!.Need<GamepadInputHandler>();

    bool HasPicked => side() is { HasPicked: true };

    bool MayGoBack => HasPicked || Cursor.PointsInVain;

    static Pile While(Func<bool> holds, string action, Words does) => new() { visible = holds, children = { GlyphImage.With(action, does) } };
}
