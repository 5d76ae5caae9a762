namespace Korvessa.Engine.Desktop;

/// <summary>Draws built places as two pictures, without the lantern and what the lantern adds, and joins them with the shadows.</summary>
sealed class Town(Studio studio)
{
    public void Draw(Shot shot, Target to)
    {
        to.Begin();
        studio.BeginSolids();
        to.Clear(14, 12, 12, 0);
        Shader? inUse = null;
        foreach (var stage in shot.stages)
        {
            var shader = stage.View.isSeeThrough ? studio.townSeenThrough : studio.town;
            if (shader != inUse) Begin(inUse = shader, shot);
            shader.Set("place", stage.Place);
            foreach (var solid in stage.Stage.solids)
            {
                if (!shot.SeesAt(stage.Place, solid.low, solid.high)) continue;
                studio.meshes.Of(solid).Draw();
                Driver.StartFilling();
            }
        }
    }

    static void Begin(Shader shader, Shot shot)
    {
        shader.Use();
        shader.SetLight(shot.light);
        shader.Set("toPicture", shot.ToPicture);
    }

    /// <summary>Finishes the town's pictures in some areas of another target of the same size.</summary>
    public void Join(Shot shot, Target town, in Matrix4x4 toShadows, uint shadows, Target to, ReadOnlySpan<Area> areas)
    {
        to.Begin();
        studio.BeginFlat();
        Studio.Lay(Slot.Picture, town.Colours[0]);
        Studio.Lay(Slot.Lit, town.Colours[1]);
        Studio.Lay(Slot.Depth, town.Depth);
        Studio.Lay(Slot.Shadows, shadows);
        studio.join.Use();
        Matrix4x4.Invert(shot.ToPicture, out var back);
        studio.join.Set("toShadows", back * toShadows);
        foreach (var area in areas)
            studio.Fill(studio.join, new Vector4(area.X, area.Y, area.Width, area.Height) * new Vector4(to.PixelSize, to.PixelSize.X, to.PixelSize.Y));
    }
}
