namespace Korvessa.Engine.Desktop;

/// <summary>Hands the lights of effects on to what they fall on.</summary>
sealed class Gleams
{
    /// <summary>As many as the shader has room for.</summary>
    const int Most = 4;

    /// <summary>Frames after which they change where there is no graphics card: each time all that they fall on has to be finished anew.</summary>
    const int Held = 6;

    readonly List<ShownGleam> last = [];
    int age;

    /// <summary>Marks the patches of the picture on which they have changed.</summary>
    /// <param name="all">Whether everything is drawn anew, so that a change costs nothing.</param>
    public void Follow(Shot shot, Target picture, Patches patches, bool all)
    {
        if (Driver.IsSoftware && !all && last.Count > 0 && shot.gleams.Count > 0 && ++age < Held)
        {
            shot.gleams.Clear();
            shot.gleams.AddRange(last);
            return;
        }
        age = 0;
        foreach (ref readonly var gleam in Newest(last.AsSpan())) patches.Add(Around(gleam, shot, picture));
        foreach (ref readonly var gleam in Newest(shot.gleams.AsSpan())) patches.Add(Around(gleam, shot, picture));
        last.Clear();
        last.AddRange(shot.gleams);
    }

    /// <summary>Tells the shader in use about them.</summary>
    public static void Set(Shader shader, Shot shot)
    {
        Span<Vector4> places = stackalloc Vector4[Most], colours = stackalloc Vector4[Most];
        var seen = Newest(shot.gleams.AsSpan());
        for (int i = 0; i < seen.Length; i++)
            (places[i], colours[i]) = (new(seen[i].Position, seen[i].Reach), new(seen[i].Colour, 0));
        shader.Set("gleaming", seen.Length);
        shader.Set("gleams", places);
        shader.Set("gleamColours", colours);
    }

    /// <summary>Adds what they light in a picture.</summary>
    public static void Find(Shot shot, Target picture, Squares squares)
    {
        foreach (ref readonly var gleam in Newest(shot.gleams.AsSpan())) squares.Add(Around(gleam, shot, picture));
    }

    static Area Around(in ShownGleam gleam, Shot shot, Target picture)
    {
        Vector3 right = shot.Right * gleam.Reach, up = shot.Up * gleam.Reach, at = gleam.Position;
        return picture.Covering(shot.ToPicture, [at - right - up, at + right - up, at - right + up, at + right + up]);
    }

    /// <summary>What they give a figure: one direction and strength, and the colour of all together.</summary>
    public static (Vector3 way, Vector3 colour) At(Shot shot, Vector3 place)
    {
        Vector3 way = default, colour = default;
        float strength = 0;
        foreach (ref readonly var gleam in Newest(shot.gleams.AsSpan()))
        {
            var there = gleam.Position - place;
            float left = 1 - there.LengthSquared() / (gleam.Reach * gleam.Reach);
            if (left <= 0) continue;
            left *= left;
            way += Vector3.Normalize(there + new Vector3(0, 0.1f, 0)) * left;
            colour += gleam.Colour * left;
            strength += left;
        }
        return strength > 0 ? (way, colour / strength) : default;
    }

    static ReadOnlySpan<ShownGleam> Newest(ReadOnlySpan<ShownGleam> all) => all[Math.Max(0, all.Length - Most)..];
}
