namespace Korvessa;

/// <summary>The cursor of keys and gamepad on the ground: four corners round a cell.</summary>
public sealed class MoveMarker : View
{
    const float Half = 0.95f, Arm = 0.45f, Width = 0.13f;

    protected override void Describe(Shot shot)
    {
        if (!World.Part<Input>().IsSteered || LocalPlayer.CurrentOrNull?.Cursor.Marker is not { } place) return;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int z in (ReadOnlySpan<int>)[-1, 1])
            {
                var corner = place + new Vector3(x * Half, 0, z * Half);
                shot.signs.Stroke([corner - new Vector3(x * Arm, 0, 0), corner, corner - new Vector3(0, 0, z * Arm)], Width, BattleInks.Own);
            }
    }
}
