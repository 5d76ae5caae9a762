using System.Text;
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>
/// The face of the titles: capitals and small capitals that look cut with a chisel. It is derived from the text
/// family, so every script that can be read can also be a title.
/// </summary>
static class TitleFace
{
    const float Height = TextFace.Capitals, SmallCapital = 0.8f;

    // In units of the font: stems get a little lighter, flare towards both ends, bars get thin.
    const float Weight = -6, SmallWeight = 4, Flare = 58, Thin = -20, Hollow = 26, LongestSpike = 90;

    /// <summary>The cuts take a little of the room between letters.</summary>
    const float Spacing = 10, SmallSpacing = 6;

    /// <param name="turkish">There the dot of an i stays on its capital, for without it the letter is another one.</param>
    public static Engine.Font Cut(TextFace face, bool turkish = false)
    {
        var letters = new SortedDictionary<int, Letter>();
        foreach (int letter in face.Letters)
            letters[letter] = Cut(face, Capital(letter) is var capital && face.Has(capital) ? capital : letter, letter);
        if (turkish) letters['i'] = Cut(face, 'İ', 'i');

        var font = new Engine.Font { capitals = Height / TextFace.Em, file = FontFile.Write(letters, TextFace.Em) };
        foreach (var (code, letter) in letters) font.widths[code] = letter.Width / (float)TextFace.Em;
        AddKerning(font, face);
        return font;
    }

    static Letter Cut(TextFace face, int capital, int letter)
    {
        bool small = capital != letter;
        float scale = small ? SmallCapital : 1;
        using var outline = face.Outline(capital);
        var contours = Contours(outline).Where(contour => contour.Count > 2)
            .Select(contour => Chisel(contour, small ? SmallWeight : Weight).Select(point => point * scale).ToArray());
        return new Letter([.. contours], (int)MathF.Round(face.Width(capital) * scale + (small ? SmallSpacing : Spacing)));
    }

    static int Capital(int letter) => letter == 'ß' ? 'ẞ' : Rune.ToUpperInvariant(new Rune(letter)).Value;

    /// <summary>The outline as straight cuts: lines in short pieces, so that they can bend, curves in two.</summary>
    static List<List<Vector2>> Contours(SKPath outline)
    {
        var contours = new List<List<Vector2>>();
        using var steps = outline.CreateIterator(false);
        var points = new SKPoint[4];
        for (SKPathVerb verb; (verb = steps.Next(points)) != SKPathVerb.Done;)
        {
            Vector2 a = Up(points[0]), b = Up(points[1]), c = Up(points[2]);
            if (verb == SKPathVerb.Move) contours.Add([a]);
            if (verb == SKPathVerb.Line)
            {
                int pieces = Math.Max(1, (int)((b - a).Length() / 60));
                for (int i = 1; i <= pieces; i++) contours[^1].Add(a + (b - a) * i / pieces);
            }
            if (verb == SKPathVerb.Quad) contours[^1].AddRange([(a + 2 * b + c) / 4, c]);
        }
        foreach (var contour in contours)
            if (contour.Count > 1 && (contour[0] - contour[^1]).Length() < 1) contour.RemoveAt(contour.Count - 1);
        return contours;

        static Vector2 Up(SKPoint point) => new(point.X, -point.Y);
    }

    static Vector2[] Chisel(List<Vector2> contour, float weight)
    {
        int count = contour.Count;
        var cut = new Vector2[count];
        for (int i = 0; i < count; i++)
            cut[i] = contour[i] + Shift(contour[(i + count - 1) % count], contour[i], contour[(i + 1) % count], weight);
        HollowStemEnds(contour, cut);
        return cut;
    }

    /// <summary>Where a corner goes when both of its edges move along their normals.</summary>
    static Vector2 Shift(Vector2 before, Vector2 corner, Vector2 after, float weight)
    {
        Vector2 first = Normal(before, corner), second = Normal(corner, after);
        float d1 = Distance(first), d2 = Distance(second), turn = first.X * second.Y - first.Y * second.X;
        if (MathF.Abs(turn) <= 0.15f) return Vector2.Normalize(first + second) * (d1 + d2) / 2;
        var shift = new Vector2(d1 * second.Y - d2 * first.Y, d2 * first.X - d1 * second.X) / turn;
        return shift.Length() > LongestSpike ? shift * (LongestSpike / shift.Length()) : shift;

        float Distance(Vector2 normal)
        {
            float fromMiddle = MathF.Abs(2 * corner.Y / Height - 1);
            float flare = fromMiddle > 1.04f ? 0 : Flare * MathF.Pow(fromMiddle, 2.6f); // accents and tails stay slim
            return normal.X * normal.X * (weight + flare) + normal.Y * normal.Y * Thin;
        }

        static Vector2 Normal(Vector2 from, Vector2 to) => Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X));
    }

    static void HollowStemEnds(List<Vector2> contour, Vector2[] cut)
    {
        int count = contour.Count;
        for (int start = 0; start < count; start++)
        {
            float y = contour[start].Y;
            bool top = MathF.Abs(y - Height) < 30, bottom = MathF.Abs(y) < 30;
            if (!top && !bottom || Level(start - 1)) continue;
            int length = 0;
            while (length < count && Level(start + length + 1)) length++;
            float width = MathF.Abs(contour[(start + length) % count].X - contour[start].X);
            if (width is < 90 or > 420) continue;
            for (int i = 1; i < length; i++)
                cut[(start + i) % count].Y += MathF.Sin(MathF.PI * i / length) * (top ? -Hollow : Hollow);

            bool Level(int i) => MathF.Abs(contour[(i + count) % count].Y - y) < 1;
        }
    }

    /// <summary>Small capitals stand to each other as the capitals that they are cut from.</summary>
    static void AddKerning(Engine.Font font, TextFace face)
    {
        var forms = face.Letters.ToLookup(Capital);
        foreach (var ((first, second), shift) in face.Kerning())
            foreach (int left in forms[first])
                foreach (int right in forms[second])
                    font.kerning[(long)left << 32 | (uint)right] =
                        shift * (right == second ? 1 : SmallCapital) / TextFace.Em;
    }
}
