namespace Korvessa.Content;

public enum Filling { None, DarkGlass, LitGlass, Bars, Door }

/// <summary>A hole in a wall: its middle along the wall, its width, and the heights of its sill and head.</summary>
public readonly record struct Opening(float Middle, float Width, float Sill, float Head, Filling Filling = Filling.None)
{
    public float Left => Middle - Width / 2;
    public float Right => Middle + Width / 2;

    public static Opening Window(float middle, Filling filling = Filling.None, float width = 0.8f, float sill = 0.8f, float head = 1.65f) =>
        new(middle, width, sill, head, filling);

    public static Opening Doorway(float middle, Filling filling = Filling.None, float width = Measures.Cell) =>
        new(middle, width, 0, 2.05f, filling);

    public bool Holds(float along, float height) => along > Left && along < Right && height > Sill && height < Head;
}
