namespace Korvessa.Engine.Desktop;

/// <summary>Marks the patches of a picture where figures, their shadows, marks and specks may be.</summary>
static class Traces
{
    /// <summary>How far below zero a shadow may fall: into a canal.</summary>
    const float LowestGround = -1.2f;

    /// <summary>A shadow is followed along the light in so many steps, or it would touch a far too large rectangle.</summary>
    const int Steps = 4;

    /// <param name="seen">Gets the figures that are in the picture, or whose shadows are.</param>
    public static void Find(Shot shot, Target picture, Patches patches, List<ShownFigure> seen)
    {
        seen.Clear();
        foreach (ref readonly var figure in shot.figures.AsSpan())
            if (AddFigure(shot, picture, patches, figure)) seen.Add(figure);
        AddBoxes(shot, picture, patches, shot.marks.boxes);
        AddBoxes(shot, picture, patches, shot.signs.boxes);
        foreach (ref readonly var spark in shot.sparks.AsSpan())
        {
            var (right, up) = spark.Reach(shot);
            var (one, other) = (right + up, right - up);
            patches.Add(picture.Covering(shot.ToPicture, [spark.Position - one, spark.Position + one, spark.Position - other, spark.Position + other]));
        }
    }

    public static void AddBoxes(Shot shot, Target picture, Patches patches, List<(Vector3 low, Vector3 high)> boxes)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        foreach (var (low, high) in boxes.AsSpan())
        {
            Shadows.Corners(low, high, corners);
            patches.Add(picture.Covering(shot.ToPicture, corners));
        }
    }

    /// <summary>Marks all water in the picture, piece by piece, for a canal that turns leaves much dry in the box around it.</summary>
    public static void FindWater(Shot shot, Target picture, Squares water)
    {
        water.Clear();
        foreach (var stage in shot.stages)
            foreach (var piece in stage.Stage.water)
            {
                var toPicture = stage.Place * shot.ToPicture;
                if (!Shot.Sees(piece.low, piece.high, toPicture)) continue;
                for (int i = 0; i < piece.triangles.Length; i += 3)
                    water.Add(picture.Covering(toPicture, [Corner(i), Corner(i + 1), Corner(i + 2)]));

                Vector3 Corner(int i) => piece.corners[piece.triangles[i]].position;
            }
    }

    static bool AddFigure(Shot shot, Target picture, Patches patches, in ShownFigure figure)
    {
        Span<Vector3> points = stackalloc Vector3[16];
        var fall = shot.light.ToLight * (-(figure.High.Y - LowestGround) / shot.light.ToLight.Y);
        bool isSeen = false;
        for (int step = 0; step < Steps; step++)
        {
            Fallen(figure, fall * (step / (float)Steps), points);
            Fallen(figure, fall * ((step + 1) / (float)Steps), points[8..]);
            var area = picture.Covering(shot.ToPicture, points);
            isSeen |= area.Size > 0;
            patches.Add(area);
        }
        return isSeen;
    }

    static void Fallen(in ShownFigure figure, Vector3 by, Span<Vector3> corners)
    {
        Vector3 low = figure.Low + by, high = figure.High + by;
        low.Y = Math.Max(low.Y, Math.Min(LowestGround, figure.Low.Y));
        Shadows.Corners(low, high, corners);
    }
}
