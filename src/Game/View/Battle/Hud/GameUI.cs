namespace Korvessa;

/// <summary>The frame around the battlefield.</summary>
public sealed class GameUI : Component
{
    static readonly WorldSlot<GameUI> current = new();

    public static GameUI? Current => current.ValueOrNull is { IsGone: false } display ? display : null;

    /// <summary>Whether the player may begin the battle.</summary>
    public bool CanContinue { get; private set; }

    protected override void Created() => current.Value = this;

    public void SetContinueEnabled(bool value) => CanContinue = value;

    public void ActionContinue()
    {
        if (CanContinue) BattleController.CurrentOrNull?.StartPlaying();
    }

    public void SetFactionIconActive(int team, bool value) { }

    public CharacterDialog? GetCharacterHUD(int team) => null;
}

/// <summary>The panel in which a side's warriors speak.</summary>
public sealed class CharacterDialog : Component
{
    public void Show(Character speaker, string text, float seconds) { }

    public void Hide() { }
}
