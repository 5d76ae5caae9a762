/*
 * Sends sounds through Qoa.Encode and QoaReader and measures what is lost, then checks how the
 * reader meets damaged files. Reading goes frame by frame until Read returns zero.
 */
namespace Korvessa.Tests;

public class QoaTests
{
    // The lengths end within a slice, within a frame, and at the very end of one.
    [TestCase(1, 5120)]
    [TestCase(1, 5121)]
    [TestCase(2, 12_347)]
    public void KeepsASoundWithinItsOwnHiss(int channels, int length)
    {
        // A frame holds 5120 samples for each channel: 5121 leaves a single sample for a second
        // frame, and 12347 leaves 2107 for a third.
        var samples = new short[length * channels];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)(9000 * MathF.Sin(0.02f * i) + 3000 * MathF.Sin(0.31f * i) * MathF.Exp(-i / 3000f));

        var reader = new QoaReader(Qoa.Encode(samples, channels, 44100));
        Assert.That((reader.Channels, reader.Rate, reader.Length), Is.EqualTo((channels, 44100, length)));
        var heard = new List<short>();
        var frame = new short[reader.FrameSize];
        // Read counts samples for each channel, so the part of the buffer in use is that times the
        // channels.
        for (int read; (read = reader.Read(frame)) > 0;) heard.AddRange(frame[..(read * channels)]);

        Assert.That(heard, Has.Count.EqualTo(samples.Length));
        double signal = samples.Sum(sample => (double)sample * sample), hiss = samples.Zip(heard, (a, b) => Math.Pow(a - b, 2)).Sum();
        // 35 decibels mean that the sound has over 3000 times the energy of the error.
        Assert.That(10 * Math.Log10(signal / hiss), Is.GreaterThan(35), "decibels between sound and hiss");
    }

    [Test]
    public void ADamagedFileEndsEarly()
    {
        var file = Qoa.Encode(new short[20_000], 1, 44100);
        var reader = new QoaReader(file[..3000]); // the second frame is cut off
        var frame = new short[reader.FrameSize];
        Assert.That(reader.Read(frame), Is.EqualTo(5120));
        Assert.That(reader.Read(frame), Is.Zero);
        // Bytes that are no such file are refused by the constructor, before any reading.
        Assert.That(() => new QoaReader(new byte[100]), Throws.InstanceOf<InvalidDataException>());
    }
}
