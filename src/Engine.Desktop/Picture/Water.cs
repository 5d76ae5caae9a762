namespace Korvessa.Engine.Desktop;

/// <summary>Draws canals, wells and ponds.</summary>
sealed class Water(Studio studio)
{
    public void Draw(Shot shot, Shadows shadows, float seconds)
    {
        var shader = studio.water;
        shader.Use();
        shader.SetLight(shot.light);
        shader.Set("toPicture", shot.ToPicture);
        shader.Set("toShadows", shadows.ToShadows);
        shader.Set("eye", shot.Eye);
        shader.Set("time", seconds);
        Studio.Lay(Slot.Shadows, shadows.OfAll);
        foreach (var stage in shot.stages)
        {
            shader.Set("place", stage.Place);
            foreach (var water in stage.Stage.water) studio.meshes.Of(water).Draw();
        }
    }
}
