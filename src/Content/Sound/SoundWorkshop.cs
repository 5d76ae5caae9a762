namespace Korvessa.Content;

/// <summary>All short sounds, computed. Variants are numbered from 1: "walk_left.3".</summary>
public sealed class SoundWorkshop : Workshop
{
    public override string Bundle => "sounds";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var all = from effect in Effects.All from variant in Enumerable.Range(0, effect.Value.Variants) select (effect, variant);
        foreach (var (name, clip) in all.AsParallel().AsOrdered().Select(sound => (
            $"{sound.effect.Key}.{sound.variant + 1}",
            SoundClip.From(sound.effect.Value.Finish(sound.effect.Key, sound.variant), channels: 1, Signal.Rate))))
            bundle.Add(name, clip);
    }
}
