namespace Korvessa.Content;

/// <summary>What a carver asks of chance.</summary>
public static class Chances
{
    /// <summary>From -<paramref name="spread"/> to +<paramref name="spread"/>.</summary>
    public static float Either(this ChanceSource chance, float spread) => chance.Range(-spread, spread);

    public static bool Happens(this ChanceSource chance, float share) => chance.Range(0f, 1f) < share;

    public static T Pick<T>(this ChanceSource chance, IReadOnlyList<T> among) => among[chance.Range(0, among.Count)];
}
