namespace Korvessa;

/// <summary>
/// Shows where the active warrior would go: dots for a walk, dashes for a run, and at the end a ring, in it a shield if the
/// warrior would stand in cover there.
/// </summary>
public sealed class WayMark : View
{
    const float Spacing = 0.84f, Dot = 0.15f, Dash = 0.5f, InnerRing = 0.6f, OuterRing = 0.79f;

    /// <summary>Half a shield, from its upper middle to its tip; as wide and high as the ring has room.</summary>
    static readonly Vector2[] shield = [new(0, 0.4f), new(0.34f, 0.32f), new(0.32f, -0.06f), new(0, -0.42f)];

    protected override void Describe(Shot shot)
    {
        if (LocalPlayer.CurrentOrNull is not { Choice: { Way: { Points.Length: > 0 } line, Deed.Spell: null } }) return;
        var ink = line.IsRun ? BattleInks.Run : BattleInks.Own;
        ShowSteps(shot.signs, line, ink);
        ShowRest(shot, line, ink);
        var end = line.Points[^1];
        shot.signs.Ring(end, InnerRing, OuterRing, ink);
        if (line.EndsInCover) ShowShield(shot, end, ink);
        else shot.signs.Dot(end, Dot, ink);
        Stand.Show(shot, shot.signs, end, ink);
        if (HeightOfSight(end, shot.Eye) is > 0 and var height) ShowPennant(shot, end, height, ink);
    }

    /// <summary>How high one has to rise over a place until the eye sees it past a crate; 0 if it sees the place itself.</summary>
    static float HeightOfSight(Vector3 place, Vector3 eye)
    {
        const float Foot = 0.3f, Step = 0.5f, Highest = 9;
        float height = 0;
        while (height < Highest && !Map.Current.Shows(place + new Vector3(0, Foot + height, 0), eye)) height += Step;
        return height;
    }

    /// <summary>A pole rises from the ring, with a pennant where it can be seen.</summary>
    static void ShowPennant(Shot shot, Vector3 foot, float height, Color ink)
    {
        const float Width = 0.16f, Above = 1.3f, Cloth = 1, Length = 1.3f;
        var (right, up) = (Vector3.Normalize(shot.Right with { Y = 0 }), Vector3.UnitY);
        Vector3 top = foot + (height + Above) * up, side = Width / 2 * right;
        shot.signs.Patch(foot - side, top - side, top + side, foot + side, ink, ink);
        shot.signs.Patch(top + side - Cloth * up, top + side, top - Cloth / 2 * up + Length * right, top - Cloth / 2 * up + Length * right, ink, ink);
    }

    static void ShowSteps(Marks marks, MoveLine line, Color ink)
    {
        float next = Spacing, left = line.Points.Zip(line.Points.Skip(1), Vector3.Distance).Sum() - OuterRing;
        for (int i = 1; i < line.Points.Length; i++)
        {
            var (from, way) = (line.Points[i - 1], line.Points[i] - line.Points[i - 1]);
            float length = way.Length();
            for (; next < length && next < left; next += Spacing)
            {
                var place = from + way * (next / length);
                if (line.IsRun) marks.Stroke([place - way * (Dash / 2 / length), place + way * (Dash / 2 / length)], 1.5f * Dot, ink);
                else marks.Dot(place, Dot, ink);
            }
            next -= length;
            left -= length;
        }
    }

    /// <summary>Faint, and farther apart: that would come later.</summary>
    static void ShowRest(Shot shot, MoveLine line, Color ink)
    {
        const float Apart = 1.1f, Size = 0.15f, Strength = 0.9f;
        float next = OuterRing + Apart / 2;
        for (int i = 1; i < line.Beyond.Length; i++)
        {
            var (from, way) = (line.Beyond[i - 1], line.Beyond[i] - line.Beyond[i - 1]);
            float length = way.Length();
            for (; next < length; next += Apart) shot.signs.Dot(from + way * (next / length), Size, ink.Faded(Strength));
            next -= length;
        }
        if (line.Beyond is not [.., var goal]) return;
        shot.signs.Ring(goal, 2 * Size, 3 * Size, ink.Faded(Strength));
        Stand.Show(shot, shot.signs, goal, ink.Faded(Strength));
    }

    /// <summary>It stands upright for whoever looks.</summary>
    static void ShowShield(Shot shot, Vector3 middle, Color ink)
    {
        var right = Vector3.Normalize(shot.Right with { Y = 0 });
        var up = new Vector3(-right.Z, 0, right.X);
        var outline = shield.Concat(shield.Reverse().Skip(1).Select(point => point with { X = -point.X })).ToArray();
        shot.signs.Stroke([.. outline.Select(point => middle + right * point.X + up * point.Y)], 0.11f, ink);
    }
}
