namespace Korvessa.Content;

/// <summary>The upper edge of a wall, whole or broken, in columns a hand wide.</summary>
public sealed class Crest
{
    const float Column = 0.25f;

    public readonly float length, height;
    readonly float[] tops;

    /// <param name="broken">What still stands, at places spread evenly over the length; null is a whole wall.</param>
    public Crest(float length, float height, float[]? broken, ChanceSource chance, float raggedness)
    {
        (this.length, this.height) = (length, height);
        tops = new float[Measures.Parts(length, Column) + 1];
        for (int i = 0; i < tops.Length; i++)
        {
            float standing = broken == null ? height : Between(broken, i / (tops.Length - 1f));
            float ragged = standing < raggedness ? 0 : chance.Either(raggedness);
            tops[i] = Math.Clamp(standing >= height ? height : standing + ragged, 0, height);
        }
    }

    public int Columns => tops.Length - 1;

    public float EdgeOf(int column) => column * length / Columns;

    public float TopOf(int column) => tops[column];

    public float At(float along) => Between(tops, along / length);

    public bool IsWhole(float from, float to) => Math.Min(Math.Min(At(from), At(to)), At((from + to) / 2)) >= height;

    /// <summary>The highest that still stands between two places.</summary>
    public float Highest(float from, float to)
    {
        float highest = Math.Max(At(from), At(to));
        for (int i = 0; i < tops.Length; i++)
            if (EdgeOf(i) > from && EdgeOf(i) < to) highest = Math.Max(highest, tops[i]);
        return highest;
    }

    static float Between(float[] values, float share)
    {
        float at = Math.Clamp(share, 0, 1) * (values.Length - 1);
        int left = Math.Min((int)at, values.Length - 2);
        return values.Length == 1 ? values[0] : values[left] + (values[left + 1] - values[left]) * (at - left);
    }
}
