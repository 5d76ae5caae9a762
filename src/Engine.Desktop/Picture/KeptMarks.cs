namespace Korvessa.Engine.Desktop;

/// <summary>Remembers the marks that lie still: they are drawn where something else stirs, and all of them when they change.</summary>
sealed class KeptMarks
{
    readonly List<MarkCorner> corners = [];
    readonly List<(Vector3 low, Vector3 high)> boxes = [];

    /// <summary>Marks the patches of the picture in which they have changed.</summary>
    public void Follow(Shot shot, Target picture, Patches patches)
    {
        if (corners.AsSpan().SequenceEqual(shot.still.corners.AsSpan())) return;
        Traces.AddBoxes(shot, picture, patches, boxes);
        Traces.AddBoxes(shot, picture, patches, shot.still.boxes);
        corners.Clear();
        corners.AddRange(shot.still.corners);
        boxes.Clear();
        boxes.AddRange(shot.still.boxes);
    }
}
