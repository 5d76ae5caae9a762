namespace Korvessa.Engine;

/// <summary>One bright or dusty speck, turned towards the eye.</summary>
/// <param name="Softness">0 is a hard little shard, just above it a drop, 1 a puff without edges.</param>
/// <param name="Light">0 covers what is behind it, 1 only brightens it.</param>
/// <param name="Streak">For one that is drawn long: from its tail to its head.</param>
public readonly record struct Spark(Vector3 Position, float Size, float Turn, Color Color, float Softness, float Light, Vector3 Streak = default)
{
    /// <summary>From its middle to two of its edges.</summary>
    public (Vector3 right, Vector3 up) Reach(Shot shot)
    {
        float half = Size / 2, length = Streak.Length();
        if (length > 0.01f)
        {
            var along = Streak / length;
            var aside = Vector3.Cross(along, shot.Forward);
            if (aside.LengthSquared() > 0.001f) return (Vector3.Normalize(aside) * half, along * (half + length / 2));
        }
        var (sin, cos) = MathF.SinCos(Turn);
        return ((shot.Right * cos + shot.Up * sin) * half, (shot.Up * cos - shot.Right * sin) * half);
    }
}
