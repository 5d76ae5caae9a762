using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Leaves one sheet of all spells at their height, at game zoom: the caster stands on the left, whom it means on the right.</summary>
[NonParallelizable]
public class SpellPictures
{
    /// <summary>Of a twentieth of a second, until a spell is at its height, or a shot.</summary>
    const int Frames = 10, FramesOfShot = 2;

    static readonly BundleSource bundles = BundleSource.Shipped();
    static readonly Vector3 chest = new(0, 2, 0);

    [Test]
    public void EverySpellAtItsHeight()
    {
        using var window = Window.Open("Korvessa")!;
        using var world = new World { bundles = bundles };
        var (caster, meant) = SetTheScene(world);
        window.Pass(world, frames: 3);
        using var sheet = new PictureSheet(columns: 7, rows: 7, width: 330, height: 250);
        foreach (string id in bundles.NamesIn("spells"))
        {
            var spell = (Spell)bundles.Read("spells", id)!;
            bool isShot = spell is BlunderbussSpell;
            foreach (string effect in SpellEffects.Of(spell).Take(2))
                if (isShot || ((Effect)bundles.Read("effects", effect)!).speed > 0) SpellEffects.Burst(effect, caster.Position + chest,
                    towards: meant.Position + chest);
                else Effects.Play(effect, spell.Type == SpellType.Target ? meant : caster);
            window.Pass(world, isShot ? FramesOfShot : Frames);
            sheet.Add(window.Keep(world, $"spell {id}.png"), id);
            foreach (var played in world.FindAll<PlayedEffect>()) played.Host.DestroyNow();
        }
        sheet.Keep("spells.png");
        Assert.That(world.log.Errors, Is.Empty);
    }

    static (SceneObject caster, SceneObject meant) SetTheScene(World world)
    {
        var stage = new SceneObject("stage");
        world.Add(stage);
        FigureSheets.Field(world, stage);
        stage.Position -= new Vector3(4, 0, 0); // away from the houses
        var eye = world.Add(new Camera { fieldOfView = 42 }).Host;
        eye.Position = stage.Position + new Vector3(0, 22, -22);
        eye.LookAt(stage.Position + new Vector3(0, 1.5f, 0));
        return (Place("vandmark_captain", -2.7f, 70), Place("grivnak_knifer", 2.7f, -70));

        SceneObject Place(string figure, float right, float yaw)
        {
            var warrior = new SceneObject(figure) { new FigureView { figure = (Figure)bundles.Read("figures", figure)! } };
            stage.Add(warrior);
            (warrior.LocalPosition, warrior.Yaw) = (new(right, 0, 0), yaw);
            return warrior;
        }
    }
}
