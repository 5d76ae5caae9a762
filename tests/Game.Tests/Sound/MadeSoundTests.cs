/*
 * Measures the shipped sounds and music against planned values and general limits. Channels
 * decodes a clip into one array of samples per channel, and Pitch and Loudness turn such arrays
 * into the figures the tests compare. Where whole bundles are checked, clips are measured in
 * parallel and each fault becomes a line of text, so one run names all the clips that fail. The
 * bundles are shared by the tests and therefore have to bear reading from several threads.
 */
using Korvessa.Content;

namespace Korvessa.Tests;

/// <summary>Listens to the game's sounds with numbers, for who tunes a recipe may not hear what breaks.</summary>
public class MadeSoundTests
{
    static readonly BundleSource bundles = BundleSource.Shipped();

    static float[][] Channels(string bundle, string name)
    {
        // Single throws unless the clip has exactly one file.
        var reader = SoundReader.Of(((SoundClip)bundles.Read(bundle, name)!).files.Single());
        var channels = Enumerable.Range(0, reader.Channels).Select(_ => new List<float>(reader.Length)).ToArray();
        var frame = new short[reader.FrameSize];
        // Read gives the number of samples per channel, and 0 at the end. The channels lie
        // interleaved, so with two of them samples 0, 2, 4 belong to the first and 1, 3, 5 to the
        // second. Dividing by 32768 brings them between -1 and 1: 16384 becomes 0.5.
        for (int read; (read = reader.Read(frame)) > 0;)
            for (int i = 0; i < read * reader.Channels; i++) channels[i % reader.Channels].Add(frame[i] / 32768f);
        return [.. channels.Select(channel => channel.ToArray())];
    }

    /// <summary>Where the middle of the energy lies: a boom is low, a hiss is high.</summary>
    static double Pitch(float[] sound)
    {
        double energy = 0, change = 0;
        for (int i = 1; i < sound.Length; i++)
        {
            energy += sound[i] * sound[i];
            change += Math.Pow(sound[i] - sound[i - 1], 2);
        }
        // The faster a wave swings, the larger its steps are against its size. For a sine at a
        // hundredth of the rate the root of the quotient is about 0.0628, and divided by Tau that
        // gives 0.01 of the rate, its frequency. The clip must have the rate of SoundOutput. Pure
        // silence gives NaN, which lies in no range.
        return Math.Sqrt(change / energy) * SoundOutput.Rate / Math.Tau;
    }

    [TestCase("walk_left", -34, 800, 1800)]
    [TestCase("fall", -24, 900, 2200)]
    [TestCase("hit_blunt_bare", -23, 400, 1500)]
    [TestCase("hit_blade_mail", -23, 1800, 4500)]
    [TestCase("parry", -23, 1600, 3000)]
    [TestCase("fire_gun", -18, 1800, 5000)]
    [TestCase("press", -35, 500, 2200)]
    [TestCase("coins", -32, 1800, 4000)]
    [TestCase("quellite", -26, 700, 1800)]
    public void EachKindSoundsAsPlanned(string name, float loudness, double lowest, double highest)
    {
        // The dot ends the name, so "fall" can't pick up clips of a longer name that begins alike.
        var variants = bundles.NamesIn("sounds").Where(clip => clip.StartsWith(name + ".")).ToList();
        Assert.That(variants, Has.Count.AtLeast(3));
        foreach (string variant in variants)
        {
            // Only the first channel is measured.
            var sound = Channels("sounds", variant)[0];
            Assert.Multiple(() =>
            {
                // For walk_left, planned at -34, anything from -34.9 to -33.1 will do.
                Assert.That(Loudness.OfMoment(sound), Is.EqualTo(loudness).Within(0.9), $"loudness of {variant}");
                Assert.That(Pitch(sound), Is.InRange(lowest, highest), $"pitch of {variant}");
                Assert.That(sound.Max(Math.Abs), Is.LessThan(0.98), $"peak of {variant}");
                Assert.That(sound[^200..].Max(Math.Abs), Is.LessThan(0.001), $"end of {variant}, which would click");
            });
        }
    }

    [Test]
    public void EachPeopleHasAVoice()
    {
        // The peoples come from the enum, so each new member of WarbandType needs seven clips
        // before this passes, unless it is excepted here.
        var peoples = Enum.GetNames<WarbandType>().Except(["None", "Creature", "All"]).Select(name => name.ToLowerInvariant());
        string[] ways = ["arrives", "cries", "loses", "walk_left", "walk_right", "run_left", "run_right"];
        // Only the first variant of each is demanded.
        Assert.That(from people in peoples from way in ways select $"{way}_{people}.1", Is.SubsetOf(bundles.NamesIn("sounds")));
    }

    /// <summary>What no sound may be, whatever it is: cut off, out of measure, a mere boom or a mere hiss.</summary>
    [Test]
    public void EveryClipKeepsWithinItsBounds()
    {
        // AsOrdered keeps the faults in the order of the bundle, though the clips are measured in
        // parallel.
        var faults = bundles.NamesIn("sounds").Where(name => name.Contains('.')).AsParallel().AsOrdered().Select(name =>
        {
            var sound = Channels("sounds", name)[0];
            double peak = sound.Max(Math.Abs), end = sound[^200..].Max(Math.Abs), pitch = Pitch(sound), loudness = Loudness.OfMoment(sound);
            // Only burning.1 may stop while still sounding. The patterns are false for NaN, so a
            // silent clip counts as a fault.
            bool isFine = peak < 0.95 && (end < 0.001 || name == "burning.1") && pitch is > 170 and < 5000 && loudness is > -43 and < -16;
            return isFine ? "" : $"{name}: peak {peak:0.00}, end {end:0.0000}, pitch {pitch:0}, loudness {loudness:0}";
        });
        Assert.That(faults.Where(fault => fault != ""), Is.Empty);
    }

    [TestCase("battle_calm", -22)]
    [TestCase("battle_alert", -20)]
    [TestCase("battle_panic", -18.5f)]
    public void MovementsGoRoundWithoutASeam(string layer, float loudness)
    {
        var movements = Enumerable.Range(1, 3).Select(number => Channels("music", $"{layer}.{number}")).ToList();
        // Joins the three movements into one piece per side, since loudness is planned for the
        // whole round and not for each movement.
        float[][] sides = [.. new[] { 0, 1 }.Select(side => movements.SelectMany(movement => movement[side]).ToArray())];
        Assert.That(Loudness.OfPiece(sides), Is.EqualTo(loudness).Within(0.9));
        foreach (int side in new[] { 0, 1 })
        {
            // Takes the step between two neighbouring samples at every 50th place and sorts the
            // steps by size. The one at 99 hundredths of the list is the limit for a seam:
            // anything larger would stand out as a click.
            var steps = Enumerable.Range(1, sides[side].Length / 50 - 1).Select(i => Math.Abs(sides[side][50 * i] - sides[side][50 * i - 1])).Order().ToList();
            // The remainder leads the third movement back to the first, so the seams are 1 to 2, 2
            // to 3 and 3 to 1.
            for (int i = 0; i < 3; i++)
                Assert.That(Math.Abs(movements[(i + 1) % 3][side][0] - movements[i][side][^1]), Is.LessThan(steps[steps.Count * 99 / 100]),
                    $"the step over the seam after movement {i + 1} is an ordinary one");
        }
    }

    [Test]
    public void TheLayersOfTheBattleAreOfOneLength()
    {
        // Movements of different numbers may differ in length, but the three layers of one number
        // may not.
        foreach (int number in new[] { 1, 2, 3 })
            Assert.That(new[] { "calm", "alert", "panic" }.Select(layer => Channels("music", $"battle_{layer}.{number}")[0].Length).Distinct().Count(), Is.EqualTo(1));
    }

    /// <summary>One follows the other, so each has to be as loud as the last, and to end before the next begins.</summary>
    [Test]
    public void PiecesAreEquallyLoudAndEnd()
    {
        var faults = bundles.NamesIn("music").Where(name => !name.StartsWith("battle_")).AsParallel().AsOrdered().Select(name =>
        {
            var sides = Channels("music", name);
            // The louder end of the sides counts, over their last 3000 samples, about a tenth of a
            // second at 29400 a second. More than 55 seconds means more than 1,617,000 samples.
            float loudness = Loudness.OfPiece(sides), end = sides.Max(side => side[^3000..].Max(Math.Abs)), seconds = sides[0].Length / 29400f;
            // Adding 18 measures the distance from -18, so loudness may lie between -18.9 and
            // -17.1.
            return Math.Abs(loudness + 18) < 0.9f && end < 0.003f && seconds > 55 ? "" : $"{name}: loudness {loudness:0.0}, end {end:0.0000}, {seconds:0} seconds";
        });
        Assert.That(faults.Where(fault => fault != ""), Is.Empty);
    }
}
