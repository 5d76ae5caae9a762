namespace Korvessa;

/// <summary>
/// A cursor on the ground with which keys and gamepad point at the battlefield. It sets out from the active warrior, and
/// is hidden until it moves. As the lowest of all screens it hears only what none above it has taken.
/// </summary>
public sealed class GamepadInputHandler : Screen
{
    /// <summary>On a slow computer it goes slower, or a tap would lead it across a house.</summary>
    const float LongestFrame = 0.05f;

    const float Speed = 20, LeastPush = 0.1f, Cell = BattleGrid.Cell;

    /// <summary>Nearer to the screen's edges than this part of it, the cursor takes the camera along.</summary>
    const float SafeArea = 0.25f;

    /// <summary>The height on which the cursor goes on behind a hole in the floor.</summary>
    float level;
    Vector2 push;
    Vector3 place, rested, heading;
    Character? start;
    bool isMoving;
    int frames; // since it moves

    public required LocalPlayer player;

    /// <summary>Where the cursor is, if it can be seen.</summary>
    public Vector3? Marker { get; private set; }

    /// <summary>Whether it points at a place where nothing can be done.</summary>
    public bool PointsInVain => Marker != null && player is { Choice.Deed: null, CurrentActionState: ActionState.Base };

    public override int Layer => ScreenLayer.Battlefield;

    static CameraScript Eye => CameraScript.Current!;

    protected override Control Layout() => new Pile();

    protected override bool Take(in ActionEvent told)
    {
        switch (told.Action)
        {
            case "GameHorizontal": push.X = told.Axis; break;
            case "GameVertical": push.Y = told.Axis; break;
            case "ChangeFloor" when told.Down || told.NegativeDown: ChangeFloor(told.Down ? 1 : -1); break;
            case "RotateCamera" when told.Up || told.NegativeUp:
                Eye.ChangeFacing(told.Up ? 90 : -90);
                TargetPicker.Current?.Forget();
                break;
            default: return false;
        }
        return true;
    }

    protected override void Update()
    {
        if (player is not { ActivePlayer: true, CurrentActionState: ActionState.Base }) start = null;
        else if (start != player.ActiveCharacter) SetOut(start = player.ActiveCharacter);
        else Steer();
        push = default; // it is told anew in each frame in which it lasts
        if (start == null) Marker = null;
    }

    void SetOut(Character from)
    {
        (place, Marker, isMoving, level) = (from.Position, null, false, from.Position.Y);
        TargetPicker.Current?.Forget();
    }

    /// <summary>What it pointed at was taken back, or left: it sets out anew from the warrior.</summary>
    public void GoHome() => start = null;

    /// <summary>Goes on from another place, as if it had been steered there.</summary>
    public void PointAt(Vector3 there)
    {
        if (start == null) return;
        if (!Eye.InView(there, SafeArea)) Eye.SetTarget(start.Host, there, isNearer: false);
        Marker = place = there;
        level = there.Y;
        Pick();
    }

    /// <summary>To the nearest of them, and from whoever is picked to the one behind. Those who are out of reach in this turn come last.</summary>
    public void PointAtNext(IEnumerable<Character> targets)
    {
        if (start == null) return;
        var all = targets.OrderByDescending(player.Prospects.CanHarm)
            .ThenBy(target => Vector3.DistanceSquared(target.Position, start.Position)).ToList();
        if (all.Count > 0) PointAt(all[(all.FindIndex(target => target == player.Choice.Whom) + 1) % all.Count].Position);
    }

    void Steer()
    {
        var way = Push(push.X) * Eye.Host.Right + Push(push.Y) * Eye.Host.Forward;
        if (way != default)
        {
            Eye.Straighten();
            if (!isMoving) (rested, frames) = (place, 0);
            (isMoving, heading) = (true, way with { Y = 0 });
            frames++;
            Go(OnTheBoard(place + (way * (Speed * Math.Min(World.clock.FrameTime, LongestFrame))) with { Y = 0 }));
        }
        else if (isMoving && push == default)
        {
            // A tap moves it by less than a cell, or by several where frames are slow, and yet means the next one.
            if (frames == 1 || Vector3.Distance(CellOf(place), CellOf(rested)) < Cell) Go(OnTheBoard(rested + Cell * Vector3.Normalize(heading)));
            Rest();
        }

        static float Push(float axis) => Math.Abs(axis) > LeastPush ? axis : 0;
    }

    static Vector3 CellOf(Vector3 place) => BattleGrid.GridPosition(place) with { Y = 0 };

    /// <summary>Not beyond the middle of the outermost cells, for nobody can walk on the table.</summary>
    Vector3 OnTheBoard(Vector3 to)
    {
        var (low, high) = World.Part<Physics>().place.Bounds.Grown(-1);
        return low.X > high.X || low.Z > high.Z ? to : to with { X = Math.Clamp(to.X, low.X, high.X), Z = Math.Clamp(to.Z, low.Z, high.Z) };
    }

    void Go(Vector3 to)
    {
        if (Floors.HeightsAt(to) is { Count: > 0 } floors) to.Y = floors.MinBy(height => Math.Abs(height - level));
        if (Math.Abs(to.Y - level) < Floors.Headroom) level = to.Y; // up or down some steps
        Marker = place = to;
        if (!Eye.InView(place, SafeArea)) Eye.SetTarget(place);
        Pick();
    }

    void Rest()
    {
        isMoving = false;
        Marker = place = BehindWhatStandsThere(BattleGrid.GridPosition(place));
        if (!Eye.InView(place)) Eye.SetTarget(place);
        Pick();
        if (start != null && CellOf(place) != CellOf(start.Position)) TargetPicker.Explain(place);
    }

    /// <summary>In a closed house or in the water nobody can stand: whoever steers into it means the other side.</summary>
    Vector3 BehindWhatStandsThere(Vector3 cell)
    {
        const int Widest = 8;
        if (heading == default) return cell;
        var step = Cell * Vector3.Normalize(heading);
        for (int steps = 0; steps <= Widest; steps++)
            if (Floors.ToStandOn(cell + steps * step) is { Count: > 0 } found)
                return steps == 0 ? cell : found.MinBy(floor => Math.Abs(floor.Y - level));
        return cell;
    }

    /// <summary>From below the next floor, so that the cursor points at the one on which it is.</summary>
    void Pick() => TargetPicker.Current?.PointDown(new Ray(place + new Vector3(0, Floors.Headroom, 0), -Vector3.UnitY));

    /// <param name="way">Up or down; beyond the last floor it begins again at the other end.</param>
    void ChangeFloor(int way)
    {
        if (start == null) return;
        if (Marker == null && player.Choice.Way?.Meant is { } meant) place = meant; // the mouse has pointed there
        var floors = Floors.HeightsAt(place);
        if (floors.Count == 0) return;
        int current = floors.IndexOf(floors.MinBy(height => Math.Abs(height - place.Y)));
        place.Y = level = floors[(current - way + floors.Count) % floors.Count];
        Rest();
    }
}
