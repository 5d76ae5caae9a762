using Korvessa.Engine.Desktop;

namespace Korvessa.Benchmarks;

/// <summary>
/// How often a player sees both who aims, shoots, strikes or casts and whom he means: in a battle on each map, counted in the
/// picture's own depths, and how much the eye turns for it. Whoever shows less than half of himself counts as hidden.
/// <c>MAP=map3</c> asks for one map alone, <c>BATTLES=10</c> for more of them, <c>SEED=100</c> for others, and <c>KEEP=1</c> leaves a picture
/// of each look that fails and tells what hides whom.
/// </summary>
[Kind("looks")]
sealed class LookBenchmark : Benchmark
{
    const int MostLooks = 100; // in one battle
    const double Step = 1 / 20.0;
    const float Enough = 0.5f, Arrived = 0.3f;
    /// <summary>Houses open a moment after the eye has arrived.</summary>
    const int Moment = 8;

    readonly List<(string map, int battle, string kind, bool isGood)> looks = [];
    World world = null!;
    Window window = null!;
    Silhouettes silhouettes = null!;
    ActionData? looked;
    int rested;
    float angle;
    double turned, minutes;
    string map = "";
    int battleNumber;

    static int Wish(string name, int usual) => int.Parse(Environment.GetEnvironmentVariable(name) ?? $"{usual}");

    static LocalPlayer Side => (LocalPlayer)BattleController.Current.GetLocalPlayer()!;

    public override void Run()
    {
        using (world = BattleBenchmark.Open(BundleSource.Shipped()))
        {
            GameInterface.Prepare(world);
            Finish(world, Localisation.Load());
            using (window = Window.Open("Korvessa"))
            using (silhouettes = new())
            {
                window.Frame(world, Step); // from now on there is something to see
                var maps = new BattleSeries().maps;
                foreach (string name in maps.Where(name => Environment.GetEnvironmentVariable("MAP") is not { } wish || wish.Split(',').Contains(name)))
                {
                    map = name;
                    turned = minutes = 0;
                    int first = Wish("SEED", 1), end = first + Wish("BATTLES", 1);
                    for (battleNumber = first; battleNumber < end; battleNumber++) Fight();
                    Tell(map, looks.FindAll(look => look.map == map));
                }
            }
        }
        Tell("all", looks);
    }

    void Tell(string what, List<(string map, int battle, string kind, bool isGood)> looks)
    {
        string kinds = string.Join(", ", looks.GroupBy(look => look.kind).OrderBy(kind => kind.Key).Select(kind => $"{kind.Key} {Share(kind)}"));
        string battles = string.Join(" ", looks.GroupBy(look => (look.map, look.battle)).Select(battle => $"{100 * battle.Count(look => look.isGood) / battle.Count()}"));
        Console.WriteLine($"  {what}: both are seen in {Share(looks)} looks; {kinds}; in single battles {battles}");
        if (what == map) Console.WriteLine(FormattableString.Invariant($"    the eye turns by {turned / minutes:0} degrees a minute"));

        static string Share(IEnumerable<(string map, int battle, string kind, bool isGood)> looks) =>
            FormattableString.Invariant($"{100.0 * looks.Count(look => look.isGood) / Math.Max(1, looks.Count()):0}% of {looks.Count()}");
    }

    void Fight()
    {
        int before = looks.Count;
        Finish(world, new BattleSeries { maps = [map], scenarios = [ScenarioType.Skirmish] }.Prepare(battleNumber, battle => battle.Begin(world, isPlayed: true)));
        while (BattleController.CurrentOrNull?.GetState() != GameState.Playing)
        {
            BattleController.CurrentOrNull?.StartPlaying();
            world.Step(Step);
        }
        var battle = BattleController.Current;
        double since = world.clock.Time;
        while (battle.GetState() == GameState.Playing && looks.Count < before + MostLooks)
        {
            if (Side.Buttons.Count > 0) Choose();
            else Watch(battle.Need<BattleView>());
            world.Step(Step);
            if (CameraScript.Current?.Host.Forward is not { } ahead) break; // the battle has just been left
            float now = float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z));
            turned += Math.Abs(Turns.Between(angle, now));
            angle = now;
        }
        minutes += (world.clock.Time - since) / 60;
        GameController.Instance.inMatch = false;
        battle.Host.IsActive = false;
    }

    /// <summary>Shoots if that is possible, otherwise goes for the nearest enemy.</summary>
    void Choose()
    {
        var warrior = Side.ActiveCharacter;
        if (Find(RadialActions.Target) is { } aim) aim.Press();
        if (Find(RadialActions.Shoot) is { } shot)
        {
            for (int i = 0; i < 30; i++) world.Step(Step);
            Look("aim", warrior, Side.Choice.Whom!);
            shot.Press();
            return;
        }
        var foe = Side.GetOpponents().Where(foe => !foe.isOutOfAction()).MinBy(foe => Vector3.Distance(foe.Position, warrior.Position))!;
        Side.Pick(foe, foe.Position);
        var deed = Find(RadialActions.Magic) ?? Find(RadialActions.Attack) ?? Find(RadialActions.Move) ?? Find(RadialActions.Reload) ?? Side.Buttons[0];
        deed.Press();
        if (deed.Spell != null) deed.Press(); // the first press only tells what it does
    }

    static RadialButton? Find(RadialActions action) => Side.Buttons.FirstOrDefault(button => button.Action == action);

    /// <summary>Looks once at each blow, shot and spell that has one target, as soon as the eye has arrived.</summary>
    void Watch(BattleView view)
    {
        if (!view.Animating || view.CurrentActionOrNull is not { type: "attack" or "range" or "spell", targets: [{ target: { IsSeen: true } target }] } action) return;
        var eye = CameraScript.Current!;
        if (action == looked || target == action.character || !action.character.IsSeen) return;
        rested = Vector3.Distance(eye.Host.Position, eye.Goal) < Arrived ? rested + 1 : 0;
        if (rested < Moment) return;
        (looked, rested) = (action, 0);
        Look(action.type, action.character, target);
    }

    void Look(string kind, Character one, Character other)
    {
        if (BodyOf(one) is not { } first || BodyOf(other) is not { } second) return;
        var shot = world.Part<Sight>().Take().First(shot => shot.camera == CameraScript.Current!.Need<Camera>());
        var seen = silhouettes.SeenParts(shot, first, second);
        bool isCovered = IsCovered(one) || IsCovered(other), isGood = seen.Min() >= Enough && !isCovered;
        looks.Add((map, battleNumber, kind, isGood));
        if (Environment.GetEnvironmentVariable("KEEP") == null || isGood) return;
        var alone = silhouettes.SeenParts(shot, isAlone: true, first, second);
        string name = FormattableString.Invariant($"{map} {battleNumber:00} {looks.Count:000} {kind} {100 * seen[0]:0} {100 * seen[1]:0}");
        Console.WriteLine(FormattableString.Invariant($"    {name}, without others {100 * alone[0]:0} {100 * alone[1]:0}{(isCovered ? ", covered" : "")}"));
        world.Part<Display>().pictureFile = Path.GetFullPath($"artifacts/pictures/looks/{name}.png");
        window.Frame(world, 0);
    }

    static FigureView? BodyOf(Character warrior) => warrior.GetAnimator()?.Host.Get<FigureView>();

    /// <summary>Whether he is off the screen, or a panel lies over him.</summary>
    bool IsCovered(Character warrior)
    {
        var place = CameraScript.Current!.Need<Camera>().ToScreen(warrior.Position + new Vector3(0, 1.6f, 0));
        var size = world.Part<Display>().Size;
        return !CameraScript.Current!.InView(warrior.Position + new Vector3(0, 1.6f, 0))
            || place.Y > size.Y - 148 && Math.Abs(place.X - size.X / 2) > size.X / 2 - 364 && world.Part<Interface>().Covers(new(place.X, place.Y));
    }
}
