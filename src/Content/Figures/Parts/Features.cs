namespace Korvessa.Content;

/// <summary>What sets one face apart from the next.</summary>
sealed record Features
{
    /// <summary>How wide the lower face is.</summary>
    public float Jaw { get; init; } = 1;
    public float Nose { get; init; } = 1;
    public bool Ears { get; init; } = true;
    public string Eyes { get; init; } = "2E2018";
    /// <summary>How far the eyes are open.</summary>
    public float Open { get; init; } = 1;
    /// <summary>For who is no longer, or never was, quite alive: eyes of one colour.</summary>
    public string Glow { get; init; } = "";
    /// <summary>Degrees by which the brows sink towards the nose. Below 0 they rise, and somebody worries.</summary>
    public float Brow { get; init; } = 5;
    public float BrowWeight { get; init; } = 1;
    /// <summary>How far the brows are raised.</summary>
    public float Surprise { get; init; }
    /// <summary>Degrees by which the corners of the mouth rise.</summary>
    public float Smile { get; init; }
    public float Wide { get; init; } = 1;
    public float Lips { get; init; } = 1;
    public string LipColour { get; init; } = "6A352A";
    public bool Lashes { get; init; }
    public bool IsOld { get; init; }

    public static readonly Features Woman = new()
    {
        Jaw = 0.86f, Nose = 0.78f, Open = 1.12f, Lashes = true, BrowWeight = 0.62f, Brow = 2, Surprise = 0.008f, Lips = 1.7f, Wide = 0.82f,
        LipColour = "94443A", Smile = 6,
    };
}
