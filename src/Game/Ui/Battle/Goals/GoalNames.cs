namespace Korvessa;

/// <summary>Before a battle: each goal with a disc in the colour of whom it serves, and what has to be done there.</summary>
sealed class GoalNames : Control
{
    const float Letters = 17, Gap = 6, Raised = 5, Edge = 16;

    /// <summary>How far beside a goal that the player's warriors hold its words lie, because the warriors stand in it.</summary>
    const float Aside = 9.5f;

    readonly List<(Rect place, string task)> said = [];

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        said.Clear();
        if (CameraScript.Current is not { } eye || BattleController.CurrentOrNull?.GetLocalPlayer() is not { } side) return;
        var wanted = Scenario.Instance.GetObjectives(side);
        foreach (var goal in Ui.World.FindAll<Objective>())
        {
            if (!goal.IsShown) continue;
            var beside = goal.Host == side.spawn?.Host ? Aside * eye.Host.Right : new(0, Raised, 0);
            Name(pen, goal.Host.Position + beside, "occupy", goal.Colour, TaskAt(wanted.Contains(goal)));
        }
        foreach (var shard in ShardsToTake) Name(pen, shard, "quellite", Inks.Quellite, "take");
    }

    /// <summary>Where the quellite lies that decides the battle, if it does.</summary>
    internal static IEnumerable<Vector3> ShardsToTake => Scenario.Instance.type != ScenarioType.QuelliteHunt ? []
        : World.Current.FindAllByTag("Pickup").Where(thing => thing.Get<Pickup>() is { pickedUp: false, type: "quellite" }).Select(thing => thing.Position);

    /// <summary>Where the treasure is, if the player sees it, and in the colour of whoever has it.</summary>
    internal static (Vector3 place, Color colour)? Treasure
    {
        get
        {
            if (Scenario.Instance.type != ScenarioType.HiddenTreasure) return null;
            if (Ruleset.Current.Characters.FirstOrDefault(warrior => warrior.CarriesTreasure) is { } bearer)
                return bearer.IsSeen ? (Battleground.PlaceOf(bearer), bearer.player.IsLocal ? Inks.OursBright : Inks.TheirsBright) : null;
            return World.Current.FindAllByTag("Pickup").Find(thing => thing.Get<Pickup>() is { type: "treasure", Visible: true }) is { } chest
                ? (chest.Position, Inks.BrassBright) : null;
        }
    }

    /// <summary>What a side does by standing at a place, if that is a goal of its own.</summary>
    internal static string? At(Vector3 place, Player side)
    {
        var type = Scenario.Instance.type;
        if (type == ScenarioType.HiddenTreasure && !side.characters.Exists(warrior => warrior.CarriesTreasure)) return null;
        return Scenario.Instance.GetObjectives(side).Exists(goal => goal.Reaches(place)) ? "t.battle.goal." + TaskAt(isWanted: true) : null;
    }

    static string TaskAt(bool isWanted) => Scenario.Instance.type switch
    {
        ScenarioType.HiddenTreasure => "bring",
        ScenarioType.Occupy or ScenarioType.DefendTheFind => "ground",
        _ => isWanted ? "reach" : "hold",
    };

    void Name(Pen pen, Vector3 place, string sign, Color colour, string task)
    {
        if (Battleground.Place(place, Ui.Scale) is not { } at) return;
        at = GoalDisc.BesidePapers(at);
        var (font, text) = (Ui.Font("strong"), Localisation.GetString("t.battle.goal." + task));
        float width = font.Width(text, Letters), top = Math.Min(at.Y, Ui.Size.Y - Gap) - GoalDisc.Size;
        // At the screen's edge it would be cut.
        if (at.Y > 0) top = Math.Max(top, Edge + Gap + 1.3f * Letters);
        if (Math.Abs(at.X - Ui.Size.X / 2) < Ui.Size.X / 2 + GoalDisc.Size) at.X = Math.Clamp(at.X, width / 2 + Edge, Ui.Size.X - width / 2 - Edge);
        GoalDisc.Draw(pen, sign, colour, new(at.X, top + GoalDisc.Size / 2));
        var words = new Rect(at.X - width / 2 - 10, top - Gap - 1.3f * Letters, width + 20, 1.5f * Letters);
        // Neighbours share their words.
        if (said.Exists(other => other.task == task && other.place.Grown(Gap).Overlaps(words))) return;
        said.Add((words, task));
        pen.Surface(SurfaceStyle.Pool(12, 0.75f), words);
        pen.Text(text, font, Letters, new(at.X - width / 2, top - Gap - 0.2f * Letters), width, Inks.Pale);
    }
}

/// <summary>The sign of a goal.</summary>
static class GoalDisc
{
    internal const float Size = 34, Sign = 22;

    internal static SurfaceStyle Ground(Color colour) => SurfaceStyle.Disc(oak: true, color: colour);

    /// <summary>Where it can be seen beside the advice that lies there.</summary>
    internal static Vector2 BesidePapers(Vector2 middle)
    {
        const float Air = 8;
        if (PopupBoard.Covered is not { } papers || !papers.Grown(Size / 2 + Air).Contains(middle)) return middle;
        float left = papers.X - Air - Size / 2, below = papers.Bottom + Air + Size / 2;
        return middle.X - left < below - middle.Y ? middle with { X = left } : middle with { Y = below };
    }

    internal static void Draw(Pen pen, string sign, Color colour, Vector2 middle)
    {
        pen.Surface(Ground(colour), Rect.Around(middle, Size));
        pen.Picture(sign, Rect.Around(middle, Sign), colour);
    }
}
