/*
 * Measures loudness by filtering samples roughly as the ear does and turning their mean power into
 * decibels. OfMoment slides a short window along a sound and keeps the highest reading, which Mix
 * uses to even its parts. OfPiece cuts weighed channels into overlapping blocks and averages those
 * that pass two gates. Each sound or channel gets fresh filters from Weights, because a Weight
 * carries state from sample to sample.
 */
namespace Korvessa.Content;

/// <summary>How loud a sound is to the ear, by the broadcasters' standard (BS.1770): in LUFS, 0 being the loudest that can be.</summary>
public static class Loudness
{
    /// <summary>The loudest moment. An ear gathers short sounds for about 0.2 seconds.</summary>
    public static float OfMoment(ReadOnlySpan<float> sound, float seconds = 0.2f)
    {
        var (head, deep) = Weights();
        var moment = new double[Signal.Length(seconds)];
        double sum = 0, most = 1e-12;
        for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 < moment.Length ? at + 1 : 0)
        {
            double heard = deep.Run(head.Run(sound[i]));
            // The ring holds the squares in the window, so the sum needs only the newest added and
            // the oldest removed. The oldest must be read before the next line overwrites it.
            sum += heard * heard - moment[at];
            moment[at] = heard * heard;
            most = Math.Max(most, sum);
        }
        // Divides by the full window even if the sound is shorter: a steady 0.1 s reads about 3 dB
        // lower in a 0.2 s window. The floor in most keeps silent or empty input finite.
        return Level(most / moment.Length);
    }

    /// <summary>A whole piece; its quiet passages don't count.</summary>
    public static float OfPiece(params float[][] channels)
    {
        var heard = channels.Select(Weighed).ToArray();
        int length = Signal.Length(0.4f);
        var blocks = new List<double>();
        // Blocks start every 0.1 s and overlap by three quarters. Channel powers are added, so two
        // equal channels read 3 dB above one. The first channel sets the length; the others must
        // be at least as long.
        for (int start = 0; start + length <= heard[0].Length; start += length / 4)
            blocks.Add(heard.Sum(channel => Power(channel.AsSpan(start, length))));
        var audible = blocks.Where(power => Level(power) > -70).ToList();
        if (audible.Count == 0) return -99;
        // Averages power, not decibels: equally many blocks at -20 and -50 average about -23, so
        // the gate is -33 and only the -20 blocks count. The loudest block always passes, so the
        // last average is never empty.
        float gate = Level(audible.Average()) - 10;
        return Level(audible.Where(power => Level(power) > gate).Average());
    }

    static double Power(ReadOnlySpan<double> samples)
    {
        double sum = 0;
        foreach (double sample in samples) sum += sample * sample;
        return sum / samples.Length;
    }

    static float Level(double power) => (float)(-0.691 + 10 * Math.Log10(power + 1e-15));

    static double[] Weighed(float[] sound)
    {
        var (head, deep) = Weights();
        var heard = new double[sound.Length];
        for (int i = 0; i < sound.Length; i++) heard[i] = deep.Run(head.Run(sound[i]));
        return heard;
    }

    /// <summary>The head lifts what lies above 1.7 kHz, and hears little below 40 Hz.</summary>
    static (Weight head, Weight deep) Weights()
    {
        double k = Math.Tan(Math.PI * 1681.974450955533 / Signal.Rate), q = 0.7071752369554196;
        double high = Math.Pow(10, 3.999843853973347 / 20), band = Math.Pow(high, 0.4996667741545416), whole = 1 + k / q + k * k;
        var head = new Weight((high + band * k / q + k * k) / whole, 2 * (k * k - high) / whole, (high - band * k / q + k * k) / whole,
            2 * (k * k - 1) / whole, (1 - k / q + k * k) / whole);
        (k, q) = (Math.Tan(Math.PI * 38.13547087602444 / Signal.Rate), 0.5003270373238773);
        whole = 1 + k / q + k * k;
        return (head, new Weight(1, -2, 1, 2 * (k * k - 1) / whole, (1 - k / q + k * k) / whole));
    }

    /// <summary>
    /// A struct that changes itself: run it from one local variable, since a copy would go on with
    /// its own state.
    /// </summary>
    struct Weight(double b0, double b1, double b2, double a1, double a2)
    {
        double first, second;

        public double Run(double sample)
        {
            double result = b0 * sample + first;
            // Needs the old second, so it must come before the line that replaces it.
            first = b1 * sample - a1 * result + second;
            second = b2 * sample - a2 * result;
            return result;
        }
    }
}
