namespace Korvessa;

/// <summary>Where things lie on the printed map of the city, in units from its upper left corner.</summary>
[Kind("city")]
public class CityMapData : Asset, IShown
{
    public float width, height;

    /// <summary>Every place that can be won, by its id.</summary>
    public List<MapSpot> places = [];

    /// <summary>The names of the districts, in the order of <see cref="MapAreaType"/>.</summary>
    public List<MapSpot> districts = [];

    /// <summary>The feet of large buildings, which no name may cover.</summary>
    public List<MapSpot> landmarks = [];
}

public record struct MapSpot(float x, float y);
