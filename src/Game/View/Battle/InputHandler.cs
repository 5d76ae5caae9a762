namespace Korvessa;

/// <summary>Takes taps and clicks on the battlefield while the player may give them.</summary>
public sealed class InputHandler : Component
{
    static readonly WorldSlot<InputHandler> current = new();

    public static InputHandler? Current => current.ValueOrNull is { IsGone: false } handler ? handler : null;

    public bool Active { get; private set; }

    protected override void Created() => current.Value = this;

    public void SetActive(bool value) => Active = value;
}
