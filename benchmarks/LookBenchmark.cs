using Korvessa.Engine.Desktop;

namespace Korvessa.Benchmarks;

/// <summary>
/// How often a player sees both who aims, shoots, strikes or casts and whom he means, and in a melee, before he chooses, all whom he can
/// strike: in a battle on each map, counted in the picture's own depths, how much the eye turns for it, how often houses flicker, how many
/// of his people he sees before anybody has moved, and how much bare table in the first rounds. Whoever shows less than half of himself
/// counts as hidden. <c>MAP=map3</c> asks for one map alone, <c>BATTLES=10</c> for more of them, <c>SEED=100</c> for others, <c>KEYS=1</c>
/// for somebody who plays by keys. <c>KEEP=1</c> leaves a picture of each look that fails and tells what hides whom, <c>KEEP=choice</c> one
/// of each look of that kind, <c>KEEP=table</c> one of each choice in the first rounds, and <c>KEEP=opening</c> one of what is seen before
/// each battle.
/// </summary>
[Kind("looks")]
sealed class LookBenchmark : Benchmark
{
    const int MostLooks = 100, FirstRounds = 2; // in one battle
    const double Step = 1 / 20.0;
    const float Enough = 0.5f, Arrived = 0.3f;
    /// <summary>Houses open a moment after the eye has arrived.</summary>
    const int Moment = 8;
    /// <summary>So many stand near each other in a crowd.</summary>
    const int Crowd = 7;

    readonly List<(string map, int battle, string kind, bool isGood)> looks = [];
    readonly List<float> bareParts = [], ownParts = [];
    World world = null!;
    Window window = null!;
    Silhouettes silhouettes = null!;
    ActionData? looked;
    int rested;
    readonly Swings swings = new();
    readonly Flickers flickers = new();
    string map = "";
    int battleNumber;

    static string Wish(string name, string usual) => Environment.GetEnvironmentVariable(name) ?? usual;

    static int Wish(string name, int usual) => int.Parse(Wish(name, $"{usual}"));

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
                if (Wish("KEYS", "") != "") world.Part<Input>().ReportKey(Key.LeftShift, isDown: true);
                var maps = new BattleSeries().maps;
                foreach (string name in maps.Where(name => Wish("MAP", name).Split(',').Contains(name)))
                {
                    map = name;
                    swings.Clear();
                    flickers.Clear();
                    bareParts.Clear();
                    ownParts.Clear();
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
        if (what == map) Console.WriteLine(FormattableString.Invariant(
            $"    {swings}; {flickers}; at first {100 * ownParts.Average():0}% of one's own people are seen; in the first rounds {100 * bareParts.Average():0}% of the picture is table, at most {100 * bareParts.Max():0}%"));

        static string Share(IEnumerable<(string map, int battle, string kind, bool isGood)> looks) =>
            FormattableString.Invariant($"{100.0 * looks.Count(look => look.isGood) / Math.Max(1, looks.Count()):0}% of {looks.Count()}");
    }

    void Fight()
    {
        int before = looks.Count;
        Finish(world, new BattleSeries { maps = [map], scenarios = [ScenarioType.Skirmish] }.Prepare(battleNumber, battle => battle.Begin(world, isPlayed: true)));
        if (Wish("KEEP", "") == "opening") KeepOpening();
        while (BattleController.CurrentOrNull?.GetState() != GameState.Playing)
        {
            BattleController.CurrentOrNull?.StartPlaying();
            world.Step(Step);
        }
        var battle = BattleController.Current;
        world.Step(Step);
        if (CameraScript.Current == null) return; // the battle before has just been left, and this one with it
        ownParts.Add(Side.characters.Average(warrior => IsCovered(warrior) ? 0f : 1));
        while (battle.GetState() == GameState.Playing && looks.Count < before + MostLooks)
        {
            if (Side.Buttons.Count > 0) Choose();
            else Watch(battle.Need<BattleView>());
            if (!GoOn()) break; // the battle has just been left
        }
        GameController.Instance.inMatch = false;
        battle.Host.IsActive = false;
    }

    /// <returns>False if there is nothing more to see.</returns>
    bool GoOn()
    {
        world.Step(Step);
        if (CameraScript.Current is not { } eye) return false;
        swings.Follow(eye.Host.Forward, Ruleset.CurrentOrNull?.ActiveCharacter, Step);
        flickers.Follow(Map.Current, Step);
        return true;
    }

    /// <summary>Shoots if that is possible, otherwise goes for the nearest enemy.</summary>
    void Choose()
    {
        var warrior = Side.ActiveCharacter;
        Rest();
        swings.Chooser = warrior;
        if (BattleController.Current.GetRuleset().Round <= FirstRounds)
        {
            bareParts.Add(BarePart());
            if (Wish("KEEP", "") == "table") Keep($"{map} {battleNumber:00} {bareParts.Count:00} table {(int)(100 * bareParts[^1])}");
        }
        if (Side.GetOpponents().Where(Side.MayStrike).ToArray() is { Length: > 0 } foes) Look(IsInCrowd(warrior) ? "crowd" : "choice", [warrior, .. foes]);
        if (Find(RadialActions.Target) is { } aim) aim.Press();
        if (Find(RadialActions.Shoot) is { } shot)
        {
            Rest();
            Look("aim", warrior, Side.Choice.Whom!);
            shot.Press();
            return;
        }
        var foe = Side.GetOpponents().Where(foe => !foe.isOutOfAction()).MinBy(foe => Vector3.Distance(foe.Position, warrior.Position))!;
        Side.Pick(foe, foe.Position);
        var deed = Find(RadialActions.Magic) ?? Find(RadialActions.Attack) ?? Find(RadialActions.Move) ?? Find(RadialActions.Reload) ?? Find(RadialActions.Finish) ?? Side.Buttons[0];
        deed.Press();
        if (deed.Spell != null) deed.Press(); // the first press only tells what it does
    }

    void Rest()
    {
        for (int i = 0; i < 30; i++) GoOn();
    }

    static bool IsInCrowd(Character warrior) =>
        Ruleset.Current.Characters.Count(other => other.StandsInSight && Vector3.Distance(other.Position, warrior.Position) < 7) >= Crowd;

    /// <summary>How much of the picture lies beyond the board.</summary>
    static float BarePart()
    {
        const int Steps = 16;
        const float Board = 34;
        var eye = CameraScript.Current!.Need<Camera>();
        var points = from x in Enumerable.Range(0, Steps) from y in Enumerable.Range(0, Steps) select new Vector2(x + 0.5f, y + 0.5f) / Steps * eye.Size;
        return points.Average(point =>
        {
            var sight = eye.FromScreen(point);
            var ground = sight.At(-sight.Origin.Y / sight.Direction.Y);
            return sight.Direction.Y >= 0 || Math.Max(Math.Abs(ground.X), Math.Abs(ground.Z)) > Board ? 1f : 0;
        });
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

    void Look(string kind, params Character[] people)
    {
        FigureView[] bodies = [.. people.Select(BodyOf).OfType<FigureView>()];
        if (bodies.Length < people.Length) return;
        var shot = world.Part<Sight>().Take().First(shot => shot.camera == CameraScript.Current!.Need<Camera>());
        var seen = silhouettes.SeenParts(shot, bodies);
        bool isCovered = people.Any(IsCovered), isGood = seen.Min() >= Enough && !isCovered;
        looks.Add((map, battleNumber, kind, isGood));
        if (Wish("KEEP", "") is var wish && (wish == "" || isGood && wish != kind)) return;
        string name = $"{map} {battleNumber:00} {looks.Count:000} {kind} {Tell(seen)}";
        Console.WriteLine($"    {name}, without others {Tell(silhouettes.SeenParts(shot, isAlone: true, bodies))}{(isCovered ? ", covered" : "")}");
        Keep(name);

        static string Tell(float[] parts) => string.Join(" ", parts.Select(part => $"{(int)(100 * part)}"));
    }

    void Keep(string name)
    {
        const int Frames = 20; // until portraits are drawn and bars are full
        for (int i = 0; i < Frames && (Side.Buttons.Count > 0 || BattleController.Current.GetState() == GameState.Intro); i++) window.Frame(world, Step);
        world.Part<Display>().pictureFile = Path.GetFullPath($"artifacts/pictures/looks/{name}.png");
        window.Frame(world, 0);
    }

    void KeepOpening()
    {
        world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, 10);
        Rest();
        Keep($"{map} {battleNumber:00} opening");
    }

    static FigureView? BodyOf(Character warrior) => warrior.GetAnimator()?.Host.Get<FigureView>();

    /// <summary>Whether he is off the screen, or a panel or coin lies over him.</summary>
    bool IsCovered(Character warrior)
    {
        var place = CameraScript.Current!.Need<Camera>().ToScreen(warrior.Position + new Vector3(0, 1.6f, 0));
        var size = world.Part<Display>().Size;
        bool isLow = place.Y > size.Y - 148 && place.X > size.X - 364, isAmongCoins = place.Y > size.Y - 240 && place.X < 410;
        return !CameraScript.Current!.InView(warrior.Position + new Vector3(0, 1.6f, 0))
            || (isLow || isAmongCoins) && world.Part<Interface>().Covers(new(place.X, place.Y));
    }
}
