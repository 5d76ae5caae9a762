namespace Korvessa.Engine;

/// <summary>How an effect throws its specks. Lengths are units: a warrior is 3.2 high.</summary>
public sealed record Emission
{
    /// <summary>Seconds that pass before the first one comes.</summary>
    public float after;
    /// <summary>Specks a second, and how many come at once at the start.</summary>
    public float rate = 10;
    public int burst;
    /// <summary>How long they come; 0 is until somebody stops it.</summary>
    public float seconds;
    /// <summary>How long each lives at most.</summary>
    public float life = 1;
    /// <summary>They start within an upright drum of this size.</summary>
    public float radius = 0.2f, height;
    /// <summary>Only at the drum's rim, as in a ring or a column of light.</summary>
    public bool rim;
    /// <summary>Units a second. A negative one draws them in, from the rim to the middle.</summary>
    public float speed = 1;
    /// <summary>0 throws them straight up, 1 to all sides.</summary>
    public float spread = 0.3f;
    /// <summary>Pulls them down; a negative one lets them rise.</summary>
    public float weight;
    /// <summary>Degrees a second by which they circle round the middle.</summary>
    public float swirl;
    public float startSize = 0.15f, endSize = 0.05f;
    public Color start = Color.White, end = Color.White.Faded(0);
    /// <inheritdoc cref="Spark"/>
    public float softness, light;
    /// <summary>The share of its life in which a speck appears, so that smoke doesn't pop up.</summary>
    public float fadeIn;
    /// <summary>Draws each as long as it flies in so many seconds: sparks, rain, rays.</summary>
    public float streak;
    /// <summary>They move with the effect, as round somebody who walks, rather than stay behind.</summary>
    public bool follows;

    /// <summary>Seconds from the start until the last speck has gone; infinite if somebody has to stop it.</summary>
    public float Duration => after + life + (seconds > 0 ? seconds : rate > 0 ? float.PositiveInfinity : 0);
}
