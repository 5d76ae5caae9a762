namespace Korvessa.Content;

public sealed partial class Carving
{
    /// <summary>Nearest to the sky first: covered ground then fails the depth test early.</summary>
    public void SortByHeight() =>
        Keep([.. Enumerable.Range(0, triangles.Count / 3).OrderByDescending(Highest)]); // equals stay in their old order

    /// <summary>Leaves out what faces straight down, lower than any eye.</summary>
    public void DropUndersides(float below) => Keep([.. Enumerable.Range(0, triangles.Count / 3)
        .Where(i => corners[triangles[3 * i]].normal.Y > -0.95f || Highest(i) > below)]);

    float Highest(int triangle) => Math.Max(corners[triangles[3 * triangle]].position.Y,
        Math.Max(corners[triangles[3 * triangle + 1]].position.Y, corners[triangles[3 * triangle + 2]].position.Y));

    void Keep(int[] chosen)
    {
        var before = triangles.ToArray();
        triangles.Clear();
        foreach (int i in chosen) triangles.AddRange(before.AsSpan(3 * i, 3));
    }
}
