namespace Korvessa;

/// <summary>
/// What stands around the battlefield for whoever looks on. The battle tells it what changes; one that nobody looks at has none.
/// </summary>
public abstract class BattleFrame : Component
{
    static readonly WorldSlot<BattleFrame> current = new();

    public static BattleFrame? CurrentOrNull => current.ValueOrNull is { IsGone: false } frame ? frame : null;

    protected override void Created() => current.Value = this;

    /// <summary>The panel in which a side's warriors speak.</summary>
    public abstract CharacterDialog GetCharacterHUD(int team);

    /// <summary>A few words rise from a place and fade.</summary>
    public abstract void ShowInfo(string text, Vector3 place);

    /// <summary>The same with what a blow, a shot or a spell did to somebody.</summary>
    public abstract void ShowAttackInfo(ActionTarget outcome, Vector3 place);

    /// <summary>The battle can be seen, and its opening text read.</summary>
    public abstract void FadeIn(List<Player> sides);

    /// <summary>Whether the opening text can be left.</summary>
    public abstract void SetContinueEnabled(bool value);

    public abstract void StartGame();

    public abstract void NewRound(int round);

    /// <param name="isKnown">Whether the player may be told whose turn it is.</param>
    public abstract void NewTurn(Player side, bool isKnown);

    public abstract void RefreshBars();

    /// <summary>An enemy was seen for the first time.</summary>
    public abstract void Meet(Player enemy);

    /// <summary>The player wants a break.</summary>
    public abstract void OpenSettings();
}
