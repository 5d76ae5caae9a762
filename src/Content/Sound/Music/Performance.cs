using System.Runtime.InteropServices;

namespace Korvessa.Content;

/// <summary>Players in a hall: notes are collected, played side by side, and put together with the hall's answer.</summary>
sealed class Performance(float seconds, ulong seed)
{
    /// <summary>How long the last notes and their echo may ring on.</summary>
    const float Ending = 6;

    /// <summary>Silence before the first beat, or a hand that is early would be cut off.</summary>
    const float Breath = 0.06f;

    /// <summary>Seconds in which a note is as loud as it gets.</summary>
    const float Soon = 1.5f;

    const int Rate = Signal.Rate * 2 / 3;

    /// <summary>How often notes that are alike are played anew; then these takes are heard in turn. Nobody notices, and it saves most of the work.</summary>
    const int Enough = 3;

    sealed record Take(Func<ChanceSource, float[]> Play)
    {
        public readonly List<(float at, float side, float level)> places = [];
    }

    readonly List<Take> takes = [];
    readonly Dictionary<object, Queue<Take>> known = [];
    readonly ChanceSource hand = new(seed);

    /// <param name="side">-1 left to 1 right.</param>
    /// <param name="level">In decibels against all other notes, whatever their instrument and height.</param>
    /// <param name="loose">Hands are never exact: so many seconds early or late.</param>
    /// <param name="like">What makes it like other notes: its instrument, pitch, strength and length.</param>
    public void Play(float at, float side, float level, Func<ChanceSource, float[]> play, float loose = 0.007f, object? like = null) =>
        TakeOf(play, like).places.Add((at + Breath + hand.Either(loose), side, level + hand.Either(0.8f)));

    Take TakeOf(Func<ChanceSource, float[]> play, object? like)
    {
        if (like != null && known.TryGetValue(like, out var alike) && alike.Count == Enough)
        {
            alike.Enqueue(alike.Dequeue());
            return alike.Last();
        }
        var take = new Take(play);
        takes.Add(take);
        if (like == null) return take;
        if (!known.ContainsKey(like)) known[like] = new();
        known[like].Enqueue(take);
        return take;
    }

    /// <param name="loudness">Of the whole piece, in LUFS.</param>
    public SoundClip Record(float loudness, float echo, float decay)
    {
        var both = Mixed(loudness, echo, decay, loops: false);
        return SoundClip.Parts(both, [both.Length / 2], 2, Rate, 60000)[0];
    }

    /// <summary>Parts that follow each other and then begin anew: what rings on past the end rings into the beginning, so that there is no seam.</summary>
    /// <param name="lengths">Of each part, in seconds.</param>
    public List<SoundClip> RecordRound(float loudness, float echo, float decay, params float[] lengths)
    {
        var both = Mixed(loudness, echo, decay, loops: true);
        var samples = lengths.Select(length => (int)(length * Rate)).ToList();
        samples[^1] = both.Length / 2 - samples.SkipLast(1).Sum();
        return SoundClip.Parts(both, samples, 2, Rate, 56000);
    }

    float[] Mixed(float loudness, float echo, float decay, bool loops)
    {
        var (left, right) = PlayAll();
        Room.Answer(left, right, echo, new Room(2.9f, decay, 0.45f));
        foreach (var side in new[] { left, right }) Filter.Around(4200, 0.5f, 6, Filter.Above(40, side)); // a little air
        if (loops) (left, right) = (Folded(left), Folded(right));
        else (left, right) = (left.Faded(1), right.Faded(1));
        float factor = Signal.Factor(loudness - Loudness.OfPiece(left, right));
        (left, right) = (Thinned(left), Thinned(right));
        var both = new float[2 * left.Length];
        for (int i = 0; i < left.Length; i++) (both[2 * i], both[2 * i + 1]) = (left[i] * factor, right[i] * factor);
        both.Bend();
        return both;
    }

    /// <summary>Makes two samples of three, for no instrument sounds higher than they reach. The end is heard together with the beginning.</summary>
    static float[] Thinned(float[] side)
    {
        const int Reach = 24, Width = 2 * Reach + 8; // a whole number of vectors, the last of them nearly empty
        float[][] windows = [Window(0), Window(0.5f)];
        int length = side.Length / 3 * 3;
        float[] round = [.. side.AsSpan(length - Reach, Reach), .. side.AsSpan(0, length), .. side.AsSpan(0, Width)], thin = new float[length / 3 * 2];
        for (int i = 0; i < thin.Length; i++)
        {
            var near = MemoryMarshal.Cast<float, Vector<float>>(round.AsSpan(i / 2 * 3 + i % 2, Width));
            var window = MemoryMarshal.Cast<float, Vector<float>>(windows[i % 2]);
            var sum = Vector<float>.Zero;
            for (int k = 0; k < window.Length; k++) sum += near[k] * window[k];
            thin[i] = Vector.Sum(sum);
        }
        return thin;

        static float[] Window(float between)
        {
            var window = new float[Width];
            for (int k = 0; k <= 2 * Reach; k++)
            {
                float off = k - Reach - between, turn = MathF.PI * off * 2 / 3, nearness = MathF.Cos(MathF.PI / 2 * off / (Reach + 1));
                window[k] = (off == 0 ? 1 : MathF.Sin(turn) / turn) * nearness * nearness * 2 / 3;
            }
            return window;
        }
    }

    (float[] left, float[] right) PlayAll()
    {
        float[] left = new float[Signal.Length(seconds) + Signal.Length(Ending)], right = new float[left.Length];
        var played = takes.AsParallel().AsOrdered().Select((take, number) => Mix.Even(take.Play(new ChanceSource(seed * 7919 + (ulong)number)), within: Soon));
        foreach (var (take, sound) in takes.Zip(played))
            foreach (var (at, side, level) in take.places)
            {
                float angle = (side + 1) * MathF.PI / 4, factor = Signal.Factor(level) * MathF.Sqrt(2);
                left.Add(sound, at, factor * MathF.Cos(angle));
                right.Add(sound, at, factor * MathF.Sin(angle));
            }
        return (left, right);
    }

    float[] Folded(float[] side)
    {
        int length = Signal.Length(seconds);
        var piece = side[..length];
        piece.Add(side[length..]);
        return piece;
    }
}
