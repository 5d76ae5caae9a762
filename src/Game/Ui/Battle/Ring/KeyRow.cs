namespace Korvessa;

/// <summary>What keys and gamepad do just now, at the foot of the battle while one of them is used.</summary>
sealed class KeyRow : Pile
{
    readonly Func<LocalPlayer?> side;
    readonly RadialMenuPanel ring;

    public KeyRow(RadialMenuPanel ring, Func<LocalPlayer?> side)
    {
        (this.ring, this.side) = (ring, side);
        visible = () => side() is { Buttons.Count: > 0 };
        Add(new Row
        {
            gap = 14, children =
            {
                While(() => !HasPicked, "GameVertical", "t.battle.key.point"),
                While(() => !HasPicked && side()!.Get<GamepadInputHandler>() is { HasTarget: true }, "SelectFoe", "t.battle.key.target"),
                While(() => side() is { Targets.Count: > 0 }, "GameHorizontal", "t.battle.key.target"),
                While(() => GameUI.Current?.Need<RadialMenu>().Selected != null, "ConfirmAction", "t.menu.key.choose"),
                GlyphImage.With("SelectAction", "t.battle.key.next"),
                While(() => HasPicked, "CancelAction", "t.menu.key.back"), While(() => !HasPicked, "RotateCamera", "t.battle.key.turn"),
            },
        });
    }

    /// <summary>Places the row beside the warrior's panel, or beside the coins where these reach down to the foot.</summary>
    protected override void Refresh()
    {
        const float BesidePanel = 384, Height = 40;
        float left = BesidePanel;
        foreach (var seat in ring.Seats)
            if (seat.Bottom > Ui.Size.Y - Height && seat.Y < Ui.Size.Y) left = Math.Max(left, seat.Right + 8);
        at = new(left: left, bottom: 8);
        base.Refresh();
    }

    bool HasPicked => side() is { HasPicked: true };

    static Pile While(Func<bool> holds, string action, Words does) => new() { visible = holds, children = { GlyphImage.With(action, does) } };
}
