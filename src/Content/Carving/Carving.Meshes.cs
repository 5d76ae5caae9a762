namespace Korvessa.Content;

public sealed partial class Carving
{
    /// <summary>One metre in the game's units.</summary>
    public const float Metre = 1.75f;

    /// <summary>The game's place of a point that was carved in metres.</summary>
    public static Vector3 ToUnits(Vector3 metres, bool rightHanded = false) =>
        new Vector3(rightHanded ? -metres.X : metres.X, metres.Y, metres.Z) * Metre;

    /// <summary>Everything as one mesh; for figures, which are small enough.</summary>
    public Mesh ToMesh() => ToMeshes() switch
    {
        [] => new(),
        [var mesh] => mesh,
        var meshes => throw new InvalidOperationException($"this carving needs {meshes.Length} meshes, not one: it has {corners.Count} corners"),
    };

    /// <summary>The carved parts in the game's units and axes, in as many meshes as they need.</summary>
    public Mesh[] ToMeshes()
    {
        var meshes = new List<Mesh>();
        var numbers = new Dictionary<int, ushort>();
        var kept = new List<MeshCorner>();
        var indices = new List<ushort>();
        for (int i = 0; i < triangles.Count; i += 3)
        {
            if (kept.Count > Mesh.MaxCorners - 3) Finish();
            // Mirrored faces would show their backs.
            ushort a = Number(triangles[i]), b = Number(triangles[i + (rightHanded ? 2 : 1)]), c = Number(triangles[i + (rightHanded ? 1 : 2)]);
            indices.AddRange([a, b, c]);
        }
        if (indices.Count > 0) Finish();
        return [.. meshes];

        ushort Number(int corner)
        {
            if (numbers.TryGetValue(corner, out ushort number)) return number;
            numbers[corner] = number = (ushort)kept.Count;
            kept.Add(ToMeshCorner(corners[corner]));
            return number;
        }

        void Finish()
        {
            var mesh = new Mesh { corners = [.. kept], triangles = [.. indices] };
            mesh.Measure();
            meshes.Add(mesh);
            numbers.Clear();
            kept.Clear();
            indices.Clear();
        }
    }

    MeshCorner ToMeshCorner(in CarvedCorner corner)
    {
        var mirror = new Vector3(rightHanded ? -1 : 1, 1, 1);
        return new()
        {
            position = ToUnits(corner.position, rightHanded),
            Normal = corner.normal * mirror,
            Rounded = MeshCorner.Octahedral(corner.rounded * mirror),
            Light = corner.warmLight + corner.coldLight > 0 ? MeshCorner.Lamplight(corner.warmLight, corner.coldLight) : corner.bone,
            Finish = corner.finish,
            Edges = corner.edges,
            paint = MeshCorner.Paint(corner.paint, corner.openness),
        };
    }
}
