namespace Korvessa;

/// <summary>
/// Flashes, smoke, dust and magic, played by name:
/// <code>
/// Effects.Play("powder_smoke", muzzle);          // at a place, where it ends by itself
/// var halo = Effects.Play("halo", warrior.Host); // goes with its owner, and ends with it at the latest
/// halo.End();                                    // what flies lives on, but no more comes
/// </code>
/// To add one, write a record into any file of content/effects; no code has to know it. What can stand in it are the
/// fields of <see cref="Effect"/>, <see cref="Emission"/>, <see cref="Ripple"/> and <see cref="Gleam"/>. The window's test EffectPictures
/// paints each at three moments beside a warrior, into artifacts/pictures/effects.
/// </summary>
public static class Effects
{
    public static PlayedEffect Play(string name, Vector3 place)
    {
        var effect = new PlayedEffect(name) { isLeftAlone = true };
        World.Current.Add(new SceneObject(name) { effect }.At(place));
        return effect;
    }

    /// <param name="up">How far above the owner's feet it has its middle.</param>
    public static PlayedEffect Play(string name, SceneObject owner, float up = 0)
    {
        var effect = new PlayedEffect(name);
        owner.Add(new SceneObject(name) { effect }.At(new(0, up, 0)));
        return effect;
    }

    static SceneObject At(this SceneObject thing, Vector3 place)
    {
        thing.LocalPosition = place;
        return thing;
    }
}
