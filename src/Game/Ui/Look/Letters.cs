namespace Korvessa;

/// <summary>How texts are written, by what they are.</summary>
public static class Letters
{
    public static readonly TextStyle
        Body = new("text", 16),
        BodyLarge = new("text", 18),
        Second = new("text", 15) { IsSoft = true },
        Fine = new("text", 14) { IsSoft = true },
        Strong = new("strong", 15),
        Flavour = new("italic", 15) { IsSoft = true, LineHeight = 1.32f },
        FlavourLarge = new("italic", 17) { LineHeight = 1.36f },
        Number = new("numbers", 25) { KeepsSize = true, LineHeight = 1.1f },
        ScreenTitle = new("title", 32) { Spacing = 0.6f, LineHeight = 1.1f },
        DialogTitle = new("title", 30) { Spacing = 0.4f, LineHeight = 1.1f },
        CardTitle = new("title", 21) { LineHeight = 1.2f },
        Motto = new("title", 21) { Spacing = 1.2f, IsSoft = true, LineHeight = 1.2f },
        Story = new("text", 26) { LineHeight = 1.4f },
        GroupTitle = new("title", 18) { Spacing = 0.8f, IsSoft = true, LineHeight = 1.2f };
}
