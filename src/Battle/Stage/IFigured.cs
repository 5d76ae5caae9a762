namespace Korvessa;

/// <summary>Somebody who is seen as a figure, which now and then is elsewhere than he counts for the rules.</summary>
public interface IFigured
{
    /// <summary>Null as long as there is none to be seen.</summary>
    Vector3? FigurePlace { get; }
}
