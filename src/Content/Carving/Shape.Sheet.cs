namespace Korvessa.Content;

public sealed partial class Shape
{
    /// <summary>A thin curved sheet such as a cloak or an awning.</summary>
    /// <param name="middle">Its middle surface, for shares from 0 to 1 in both directions.</param>
    public static Shape Sheet(int across, int along, float thickness, Func<float, float, Vector3> middle)
    {
        int side = (across + 1) * (along + 1);
        var surface = new Vector3[side];
        for (int i = 0; i < side; i++)
            surface[i] = middle(i / (along + 1) / (float)across, i % (along + 1) / (float)along);
        var corners = new Vector3[2 * side];
        for (int i = 0; i < side; i++)
        {
            int u = i / (along + 1), v = i % (along + 1);
            var alongU = surface[Math.Min(u + 1, across) * (along + 1) + v] - surface[Math.Max(u - 1, 0) * (along + 1) + v];
            var alongV = surface[u * (along + 1) + Math.Min(v + 1, along)] - surface[u * (along + 1) + Math.Max(v - 1, 0)];
            var half = Vector3.Normalize(Vector3.Cross(alongU, alongV)) * thickness / 2;
            corners[i] = surface[i] + half;
            corners[i + side] = surface[i] - half;
        }
        return new(corners, SheetFaces(across, along)) { grid = (Weave.Sheet, across, along) };
    }

    /// <summary>Front and back of each patch in turn, then the rim.</summary>
    static int[][] SheetFaces(int across, int along)
    {
        int At(int side, int u, int v) => (side * (across + 1) + u) * (along + 1) + v;
        var faces = new List<int[]>();
        for (int u = 0; u < across; u++)
            for (int v = 0; v < along; v++)
            {
                faces.Add([At(0, u, v), At(0, u + 1, v), At(0, u + 1, v + 1), At(0, u, v + 1)]);
                faces.Add([At(1, u, v), At(1, u, v + 1), At(1, u + 1, v + 1), At(1, u + 1, v)]);
            }
        for (int u = 0; u < across; u++)
        {
            faces.Add([At(1, u, 0), At(1, u + 1, 0), At(0, u + 1, 0), At(0, u, 0)]);
            faces.Add([At(0, u, along), At(0, u + 1, along), At(1, u + 1, along), At(1, u, along)]);
        }
        for (int v = 0; v < along; v++)
        {
            faces.Add([At(0, 0, v), At(0, 0, v + 1), At(1, 0, v + 1), At(1, 0, v)]);
            faces.Add([At(1, across, v), At(1, across, v + 1), At(0, across, v + 1), At(0, across, v)]);
        }
        return [.. faces];
    }
}
