namespace Korvessa.Content;

/// <summary>A scale of seven notes, most from D. Tunes are written as its degrees, so another mode gives them another mood.</summary>
/// <param name="Cents">Above D, in pure fifths as old fiddlers tuned: nothing beats against the drone.</param>
sealed record Mode(params float[] Cents)
{
    const float D = 293.66f;

    public static readonly Mode Dorian = new(0, 204, 294, 498, 702, 906, 996), Phrygian = new(0, 90, 294, 498, 702, 792, 996),
        Aeolian = new(0, 204, 294, 498, 702, 792, 996), Mixolydian = new(-702, -498, -294, -204, 0, 204, 294); // this one from the G below

    /// <param name="degree">0 is the D above middle C, 7 the next one.</param>
    public float Hertz(int degree, int octave = 0)
    {
        int above = (int)MathF.Floor(degree / 7f);
        return D * MathF.Pow(2, Cents[degree - 7 * above] / 1200 + above + octave);
    }
}
