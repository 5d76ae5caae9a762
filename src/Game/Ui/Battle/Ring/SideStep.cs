namespace Korvessa;

/// <summary>
/// Lets the eye step aside when coins or panels lie over whom or what the player has just picked, or over the nearest for whom the
/// spell is that he reads about.
/// </summary>
sealed class SideStep(RadialMenuPanel ring, Func<LocalPlayer?> side, Papers over) : Control
{
    /// <summary>The share of a figure that may be covered before the eye moves: an eye that is always on its way tires.</summary>
    const float Enough = 0.35f;

    /// <summary>How far the eye may step aside. Farther away the player would no longer see whose turn it is.</summary>
    const float Farthest = 240;

    (object? subject, RadialButton? card) seen;

    protected override Vector2 MeasureContent(float room) => default;

    /// <summary>Moves the eye once for each choice; then it is the player's again.</summary>
    protected override void DrawContent(Pen pen)
    {
        if (side() is not { } player || CameraScript.Current is not { IsFlying: false } eye || !ring.IsSettled) return;
        var now = (player.Choice.Subject, player.Choice.Card);
        if (now == seen) return;
        seen = now;
        if (eye.Shown.Count > 0) return; // they are well in view already
        if (FindThing(player.Choice, player.ActiveCharacter) is not var (place, thing)) return;
        var papers = over.On(Ui);
        if (!papers.Exists(paper => Area(thing.Within(paper)) > Enough * Area(thing))) return;
        var way = WordPlace.WayOut(thing, Papers.Street(Ui), papers);
        if (way == default || way.Length() > Farthest || Battleground.Place(place, Ui.Scale) is not { } at) return;
        var sight = eye.Need<Camera>().FromScreen((at + way) * Ui.Scale);
        var there = sight.At((place.Y - sight.Origin.Y) / sight.Direction.Y);
        eye.StepAside(place - there);
    }

    /// <summary>Where the picked thing or warrior stands in the world, and what it takes of the screen.</summary>
    (Vector3, Rect)? FindThing(Choice choice, Character chooser)
    {
        const float Ring = 48;
        if (choice is { Whom: null, Way.Points: [.., var end] })
            return Battleground.Place(end, Ui.Scale) is { } at ? (end, Rect.Around(at, Ring)) : null;
        var warrior = choice.Whom ?? side()?.Prospects.WhomSuits(choice.Card?.Spell).MinBy(other => Vector3.DistanceSquared(other.Position, chooser.Position));
        if (warrior == null || Battleground.FigureOf(warrior, Ui.Scale) is not { } figure) return null;
        // From there he is struck.
        if (choice is { Deed.Action: RadialActions.Attack, Way.Points: [.., var beside] }
            && Battleground.Place(beside, Ui.Scale) is { } foot) figure = Both(figure, Rect.Around(foot, Ring));
        return (Battleground.PlaceOf(warrior), figure);
    }

    static float Area(Rect place) => Math.Max(0, place.Width) * Math.Max(0, place.Height);

    static Rect Both(Rect one, Rect other)
    {
        float x = Math.Min(one.X, other.X), y = Math.Min(one.Y, other.Y);
        return new(x, y, Math.Max(one.Right, other.Right) - x, Math.Max(one.Bottom, other.Bottom) - y);
    }
}
