using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Draws built places and their water as two pictures, without the lantern and what the lantern adds, and joins them with the shadows.</summary>
sealed class Town(Studio studio)
{
    /// <param name="toPicture">The shot's own, or one that shows a part of it.</param>
    public void Draw(Shot shot, in Matrix4x4 toPicture, Target to)
    {
        to.Begin();
        studio.BeginSolids();
        to.Clear(Film.LightOf(shot.camera.backdrop));
        DrawSolids(studio.town, shot, toPicture, isWhole: true);
        DrawWater(shot, toPicture);
        Rlgl.DisableBackfaceCulling(); // one looks into what is left of walls
        DrawSolids(studio.townLifted, shot, toPicture, isWhole: false);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>The picture of before still serves; when the camera moves again, all has to be there.</summary>
    public void Keep(Shot shot)
    {
        foreach (var stage in shot.stages)
            foreach (var solid in stage.Stage.solids) studio.meshes.Keep(solid);
    }

    void DrawSolids(Shader shader, Shot shot, in Matrix4x4 toPicture, bool isWhole)
    {
        bool isInUse = false;
        foreach (var stage in shot.stages)
        {
            float liftedAbove = stage.View.liftedAbove;
            if (liftedAbove == StageView.Whole != isWhole) continue;
            if (!isInUse) Begin(shader, shot, toPicture);
            isInUse = true;
            shader.Set("place", stage.Place);
            if (!isWhole)
            {
                shader.Set("liftedAbove", liftedAbove);
                shader.Set("beamsLow", stage.View.beams.Low);
                shader.Set("beamsHigh", stage.View.beams.High);
            }
            Matrix4x4.Invert(stage.Place, out var fromWorld);
            var eye = Vector3.Transform(shot.Eye, fromWorld);
            foreach (var solid in stage.Stage.solids)
                studio.meshes.Of(solid, inPlots: Driver.IsSoftware).Draw(stage.Place * toPicture, eye, bothSides: !isWhole);
        }
    }

    void DrawWater(Shot shot, in Matrix4x4 toPicture)
    {
        Begin(studio.water, shot, toPicture);
        studio.water.Set("eye", shot.Eye);
        foreach (var stage in shot.stages)
        {
            studio.water.Set("place", stage.Place);
            foreach (var water in stage.Stage.water) studio.meshes.Of(water).Draw();
        }
    }

    static void Begin(Shader shader, Shot shot, in Matrix4x4 toPicture)
    {
        shader.Use();
        shader.SetLight(shot.light);
        shader.Set("toPicture", toPicture);
    }

    /// <summary>Makes one picture of the two, where it has to be drawn anew.</summary>
    /// <param name="flow">For how many seconds the water has flowed.</param>
    public void Join(Shot shot, float flow, Canvas canvas, Shadows shadows)
    {
        canvas.scene.Begin();
        studio.BeginFlat();
        Studio.Lay(Slot.Picture, canvas.town.Colours[0]);
        Studio.Lay(Slot.Lit, canvas.town.Colours[1]);
        Studio.Lay(Slot.Depth, canvas.town.Depth);
        Studio.Lay(Slot.Shadows, shadows.Depth);
        Matrix4x4.Invert(shot.ToPicture, out var back);
        studio.join.Use();
        studio.join.Set("toShadows", back * shadows.ToShadows);
        studio.Fill(canvas.Patches.all.Areas(canvas.Lively, areMarked: false), canvas.scene.Size);
        studio.joinLively.Use();
        studio.joinLively.Set("toShadows", back * shadows.ToShadows);
        studio.joinLively.Set("toWorld", back);
        studio.joinLively.Set("flow", flow);
        Gleams.Set(studio.joinLively, shot);
        studio.Fill(canvas.Patches.all.Areas(canvas.Lively, areMarked: true), canvas.scene.Size);
    }
}
