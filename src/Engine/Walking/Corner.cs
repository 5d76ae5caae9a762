namespace Korvessa.Engine;

/// <summary>
/// Where two sides of a barrier meet, seen from above, and the directions that these sides face. Without directions it is a
/// place at which any way may turn.
/// </summary>
readonly record struct Corner(Vector2 Point, Vector2 OutX, Vector2 OutY)
{
    /// <summary>
    /// Whether a way that comes from a place can turn here, or one that leads there. It can't if both sides are seen from the
    /// place: whatever lies behind the corner is then reached sooner past it.
    /// </summary>
    public bool MayTurn(Vector3 place)
    {
        var way = new Vector2(place.X, place.Z) - Point;
        return Vector2.Dot(way, OutX) < Barrier.Skin || Vector2.Dot(way, OutY) < Barrier.Skin;
    }

    public bool FacesAs(in Corner other) => (OutX, OutY) == (other.OutX, other.OutY);
}
