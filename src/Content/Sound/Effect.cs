namespace Korvessa.Content;

/// <summary>One kind of sound that the game asks for.</summary>
/// <param name="Variants">How often it is made, each time by other chances.</param>
/// <param name="Loudness">Of its loudest moment, in LUFS.</param>
/// <param name="Echo">Energy of the room against the sound itself, in decibels.</param>
/// <param name="Make">Gets the number of the variant too, for those that are composed.</param>
sealed record Effect(int Variants, float Loudness, float Echo, Func<ChanceSource, int, float[]> Make)
{
    /// <summary>Goes round without an end: its last seconds melt into the first.</summary>
    public bool Loops { get; init; }

    const float Melting = 1.5f;
    const float Silent = 2e-4f;

    public Effect(int variants, float loudness, float echo, Func<ChanceSource, float[]> make) : this(variants, loudness, echo, (chance, _) => make(chance)) { }

    /// <summary>Puts a variant into the room and gives it its loudness. No peak passes -1 dB.</summary>
    public float[] Finish(string name, int variant)
    {
        float[] dry = Filter.Above(70, Make(Chance(name, variant), variant)), sound = new float[dry.Length + Signal.Length(0.45f)];
        dry.CopyTo(sound, 0);
        var right = (float[])sound.Clone();
        Room.Answer(sound, right, Echo, new Room(1, 0.36f, 0.35f));
        for (int i = 0; i < sound.Length; i++) sound[i] = (sound[i] + right[i]) / 2;
        Filter.Around(3400, 0.8f, -2, sound); // where the ear is sharpest
        sound.Scaled(Signal.Factor(Loudness - Korvessa.Content.Loudness.OfMoment(sound)));
        sound.Bend();
        if (Loops) return Melted(sound[..dry.Length]);
        int end = Array.FindLastIndex(sound, sample => Math.Abs(sample) > Silent) + Signal.Length(0.01f);
        return sound[..Math.Min(sound.Length, end)].Faded(0.03f);
    }

    static float[] Melted(float[] sound)
    {
        int melting = Signal.Length(Melting);
        var round = sound[..^melting];
        for (int i = 0; i < melting; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * i / melting);
            round[i] = sound[i] * sin + sound[round.Length + i] * cos;
        }
        return round;
    }

    static ChanceSource Chance(string name, int variant) => new((ulong)(name.Aggregate(7, (sum, letter) => sum * 31 + letter) * 97L + variant));
}
