namespace Korvessa.Content;

/// <summary>How the faces of a closed shape hang together, whatever the places of its corners.</summary>
public sealed class Topology
{
    public readonly int[][] faces;
    /// <summary>For each edge of each face (from its corner to the next one): the face on the other side, or -1.</summary>
    public readonly int[][] across;
    /// <summary>The faces that meet at each corner.</summary>
    public readonly int[][] around;

    Topology? reversed;

    public Topology(int corners, int[][] faces)
    {
        this.faces = faces;
        var owner = new Dictionary<(int, int), int>();
        var meeting = new List<int>[corners];
        for (int i = 0; i < corners; i++) meeting[i] = [];
        for (int face = 0; face < faces.Length; face++)
            foreach (var (from, to) in Edges(faces[face]))
            {
                owner[(from, to)] = face;
                meeting[from].Add(face);
            }
        across = [.. faces.Select(face => Edges(face).Select(edge => owner.GetValueOrDefault((edge.to, edge.from), -1)).ToArray())];
        around = [.. meeting.Select(list => list.ToArray())];
    }

    /// <summary>The same faces, seen from the other side.</summary>
    public Topology Reversed => reversed ??= new(around.Length, [.. faces.Select(face => face.Reverse().ToArray())]);

    static IEnumerable<(int from, int to)> Edges(int[] face)
    {
        for (int i = 0; i < face.Length; i++) yield return (face[i], face[(i + 1) % face.Length]);
    }
}
