namespace Korvessa.Engine;

/// <summary>
/// What the world looks like, as plain lists: one <see cref="Shot"/> for each camera. A window draws them; a test
/// can ask them what is to be seen, and where, without any graphics.
/// </summary>
public sealed class Sight : WorldPart
{
    internal readonly List<View> views = [];
    internal readonly List<Camera> cameras = [];
    readonly List<Shot> shots = [], spare = [];

    /// <summary>Looks through every camera, in drawing order. The lists are used again by the next call.</summary>
    public IReadOnlyList<Shot> Take()
    {
        spare.AddRange(shots);
        shots.Clear();
        foreach (var camera in cameras) Insert(ShotOf(camera));
        spare.Clear();
        foreach (var shot in shots) shot.Take(views);
        return shots;
    }

    // A camera keeps its shot, whose lists have grown to what it sees.
    Shot ShotOf(Camera camera)
    {
        for (int i = 0; i < spare.Count; i++)
        {
            if (spare[i].camera != camera) continue;
            var shot = spare[i];
            spare.RemoveAt(i);
            return shot;
        }
        return new Shot(camera);
    }

    void Insert(Shot shot)
    {
        int place = shots.Count;
        while (place > 0 && shots[place - 1].camera.depth > shot.camera.depth) place--;
        shots.Insert(place, shot);
    }
}
