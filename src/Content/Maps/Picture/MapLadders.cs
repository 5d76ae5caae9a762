namespace Korvessa.Content;

/// <summary>Builds what shows a warrior his ways up and over: ladders, iron rings, and boards from which to jump.</summary>
public sealed class MapLadders(MapPlan plan, Site site)
{
    public void Build(MapFloor floor)
    {
        foreach (var way in MapWays.All(plan))
            if (way.Floor == plan.FloorOf(floor) && MapLegend.IsWay(floor[way.Sign.column, way.Sign.row].Thing)) Put(way);
    }

    void Put(MapWays.Way way)
    {
        var (x, z) = (way.To.column - way.From.column, way.To.row - way.From.row);
        var direction = Vector3.Normalize(new Vector3(x, 0, -z));
        float yaw = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
        var from = new Vector3(MapGround.X(way.From.column + 0.5f), way.FromHeight * Measures.Step, MapGround.Z(way.From.row + 0.5f));
        var edge = from + direction * (Measures.Cell / 2);
        float rise = (way.ToHeight - way.FromHeight) * Measures.Step;
        switch (way.Kind)
        {
            case LinkKind.Ladder:
                var foot = edge - direction * 0.48f;
                site.Put(new Ladder { height = rise, lean = 0.26f }, foot.X, foot.Z, yaw, foot.Y);
                break;
            case LinkKind.Climb:
                site.Put(new IronRing(), edge.X, edge.Z, yaw, edge.Y + rise - 0.2f);
                break;
            case LinkKind.Jump when rise < -Measures.Step && !plan.IsLivedIn:
                site.Put(new Chute { height = -rise }, edge.X, edge.Z, yaw, edge.Y);
                break;
            default:
                // A worn board shows where others have jumped.
                site.Put(new Springboard(), edge.X, edge.Z, yaw, edge.Y);
                break;
        }
    }

    /// <summary>A board over an edge, towards +z.</summary>
    sealed class Springboard : Piece
    {
        public override void Build(Bench bench)
        {
            foreach (int side in Sides)
                bench.Trim(Shape.Box(0.24f, 0.06f, 0.9f), TurnY(side * 2) * At(side * 0.13f, 0.03f, -0.12f),
                    new(bench.Chance.Pick(Palette.Planks).Toned(1.1f), Finish.WoodAlongZ, 0.02f));
        }
    }
}
