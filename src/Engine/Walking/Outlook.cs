namespace Korvessa.Engine;

/// <summary>
/// Finds the floors that a straight way from a place may lead to, going outwards from floor to floor through what walls
/// leave open between them. Most of a place is hidden from each of its spots, so few ways are left to try.
/// </summary>
readonly struct Outlook
{
    /// <summary>How far beside a gap a line still counts as leading through: rounding may never hide a way.</summary>
    const float Aside = 0.01f;

    /// <summary>
    /// The directions in which a floor may be seen, within a quarter of the compass: from 0, straight to the east or
    /// west, to 1, straight to the north or south.
    /// </summary>
    readonly record struct View(bool IsOpen, float Low, float High);

    /// <summary>What is written down during a look, kept for the thread's next one. Between two looks every view is closed.</summary>
    sealed class Notes(int floors)
    {
        public readonly View[] views = new View[floors];
        public readonly bool[] isSeen = new bool[floors];
        public readonly List<int> ahead = [];
    }

    [ThreadStatic] static Notes? notes;

    readonly Floor[] floors;
    readonly Gaps[] gaps;
    readonly Vector3 from;
    readonly View[] views;
    readonly List<int> ahead;
    readonly bool[] isSeen;

    Outlook(Floor[] floors, Gaps[] gaps, Vector3 from, Notes notes) =>
        (this.floors, this.gaps, this.from, views, ahead, isSeen) = (floors, gaps, from, notes.views, notes.ahead, notes.isSeen);

    /// <returns>For each floor whether it may be seen. The thread's next look writes over it.</returns>
    public static ReadOnlySpan<bool> From(in Ground.Spot place, Floor[] floors, Gaps[] gaps)
    {
        if (notes == null || notes.views.Length < floors.Length) notes = new(floors.Length);
        Array.Clear(notes.isSeen);
        var outlook = new Outlook(floors, gaps, place.Position, notes);
        foreach (int stepX in (ReadOnlySpan<int>)[-1, 1])
            foreach (int stepZ in (ReadOnlySpan<int>)[-1, 1]) outlook.LookInto(place.Floor, stepX, stepZ);
        return outlook.isSeen;
    }

    /// <summary>Looks over the quarter that lies in these two directions. A floor's turn comes after all that lead to it.</summary>
    void LookInto(int start, int stepX, int stepZ)
    {
        ahead.Clear();
        Open(start, 0, 1);
        for (int i = 0; i < ahead.Count; i++)
        {
            int number = ahead[i];
            var view = views[number];
            (views[number], isSeen[number]) = (default, true);
            ref readonly var floor = ref floors[number];
            ref readonly var gap = ref gaps[number];
            var (sideX, nextX) = stepX > 0 ? (gap.east, floor.east) : (gap.west, floor.west);
            var (sideZ, nextZ) = stepZ > 0 ? (gap.north, floor.north) : (gap.south, floor.south);
            float x = stepX > 0 ? 2 * floor.x + 2 - from.X : from.X - 2 * floor.x, z = stepZ > 0 ? 2 * floor.z + 2 - from.Z : from.Z - 2 * floor.z;
            var (near, far) = sideX.SeenFrom(from.Z, stepZ);
            Open(nextX, MathF.Max(view.Low, Direction(x + Aside, near - Aside)), MathF.Min(view.High, Direction(x, far + Aside)));
            (near, far) = sideZ.SeenFrom(from.X, stepX);
            Open(nextZ, MathF.Max(view.Low, Direction(far + Aside, z)), MathF.Min(view.High, Direction(near - Aside, z + Aside)));
        }
    }

    static float Direction(float x, float z) => MathF.Max(z, 0) / (MathF.Max(x, 0) + MathF.Max(z, 0));

    void Open(int floor, float low, float high)
    {
        if (floor == Floor.None || low > high) return;
        ref var view = ref views[floor];
        if (!view.IsOpen) ahead.Add(floor);
        view = view.IsOpen ? new(true, MathF.Min(view.Low, low), MathF.Max(view.High, high)) : new(true, low, high);
    }
}
