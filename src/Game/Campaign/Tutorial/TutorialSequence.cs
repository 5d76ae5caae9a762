using QN.Util;

namespace Korvessa;

/// <summary>
/// The script of the first battle. At each turn of the player's side the guide explains one deed; only that can be done
/// then, and it ends the turn.
/// </summary>
public class TutorialSequence : Component
{
    /// <summary>What the deed of a turn is.</summary>
    protected enum Deed { Move, Shoot, Strike, Cast }

    /// <param name="Speech">The letter of what the guide says before it.</param>
    /// <param name="Task">The letter of what the player is asked to do.</param>
    /// <param name="Foe">Whom it strikes, by his place in the other warband.</param>
    protected sealed record Step(Deed Deed, string Speech, string Task, int Foe = -1);

    /// <summary>Somebody who came so near has come there.</summary>
    const float AtPlace = 0.1f;

    static readonly Vector3 playersPlace = new(-5, 0, 3), foesPlace = new(-1, 0, -1);
    static readonly WorldSlot<TutorialSequence> current = new();

    LocalPlayer player => field ??= Need<LocalPlayer>();
    int turnOfLastDeed = -1;
    /// <summary>The guide has spoken, and the player is asked to do it.</summary>
    bool isAsking;

    /// <summary>None but in the first battle.</summary>
    public static TutorialSequence? Instance => current.ValueOrNull is { IsGone: false } sequence ? sequence : null;

    public static TutorialSequence AddSequence(SceneObject side, string warbandType) =>
        current.Value = side.Add(Kinds.Make<TutorialSequence>(warbandType) ?? new());

    protected virtual Step[] Steps { get; } = [new(Deed.Move, "f", "a"), new(Deed.Shoot, "g", "c"), new(Deed.Strike, "h", "d", Foe: 1)];

    /// <summary>The lesson of this turn; after the last one the player does as he likes.</summary>
    Step? Lesson => Steps.ElementAtOrDefault(player.CurrentTurn);

    /// <summary>The guide speaks, across the lower part of the screen.</summary>
    public bool IsTelling { get; private set; }

    /// <summary>What the player should point at on the battlefield, as soon as the guide speaks of it.</summary>
    public Vector3? Marked { get; private set; }

    protected override void Created()
    {
        EventManager.Subscribe("finish_start_turn", FinishStartTurn);
        EventManager.Subscribe("focus_range_target", FocusRangeTarget);
    }

    protected override void Destroyed()
    {
        EventManager.Unsubscribe("finish_start_turn", FinishStartTurn);
        EventManager.Unsubscribe("focus_range_target", FocusRangeTarget);
    }

    static RadialMenu? Ring => GameUI.Current?.Get<RadialMenu>();

    Character Foe(int place) => BattleController.Current.GetPlayer(1).characters[place];

    void FinishStartTurn(object[] args)
    {
        if (Lesson is { } lesson && !player.ActiveCharacter.IsCreature) Start(Teach(lesson));
    }

    IEnumerator<Wait> Teach(Step lesson)
    {
        var speech = new Words($"t.tutorial.battle.npctext.{player.GetWarbandType()}.{lesson.Speech}");
        IsTelling = true;
        Marked = lesson.Deed switch { Deed.Move => playersPlace, Deed.Strike => Foe(lesson.Foe).Position, _ => null };
        yield return Tutor.Tells(new(speech) { speaker = player.characters[1].data });
        IsTelling = false;
        Metrics.TutorialProgress($"dismissBarfightAgent{lesson.Deed switch { Deed.Move => 3, Deed.Shoot => 4, _ => 5 }}");
        InstructionText.ShowTask("t.tutorial.battle.text." + lesson.Task);
        isAsking = true;
    }

    /// <summary>Whatever a lesson leaves to press is what it asks for. Whoever plays by keys or gamepad begins where he is asked to point.</summary>
    protected override void Update()
    {
        Ring?.ButtonFlash(isAsking && player.Buttons is [var wanted, ..] ? wanted.Action : null);
        if (!isAsking || Marked is not { } place || !World.Part<Input>().IsSteered) return;
        if (player.Cursor is { Marker: null } cursor) cursor.PointAt(place);
    }

    void FocusRangeTarget(object[] args)
    {
        if (Lesson is { Deed: Deed.Shoot }) Metrics.TutorialProgress("selectShoot");
    }

    /// <summary>The player does what he was asked for, and that is his turn.</summary>
    internal void BeginDeed()
    {
        if (Lesson is not { } lesson) return;
        if (lesson.Deed != Deed.Cast)
            Metrics.TutorialProgress(lesson.Deed switch { Deed.Move => "confirmMove", Deed.Shoot => "confirmShoot", _ => "confirmAttack" });
        (Marked, isAsking, turnOfLastDeed) = (null, false, player.CurrentTurn);
        InstructionText.RemoveAll();
    }

    /// <summary>Whether the warrior has nothing more to do in this turn.</summary>
    internal bool IsTurnOver => turnOfLastDeed == player.CurrentTurn;

    /// <summary>A tap anywhere on the glowing ring means what is in its middle.</summary>
    public void HelpPick(ref Character? target, ref Vector3 position)
    {
        if (target != null || Marked is not { } marked || Vector3.Distance(position, marked) > LessonMark.Widest) return;
        position = marked;
        if (Lesson is { Deed: Deed.Strike } lesson) target = Foe(lesson.Foe);
    }

    /// <summary>Whether a tap on the battlefield has no place in this lesson.</summary>
    public bool LimitPick(Character? target, Vector3 position)
    {
        switch (Lesson)
        {
            case null: return false;
            case { Deed: Deed.Move } when target == null && Vector3.Distance(position, playersPlace) <= AtPlace:
                Metrics.TutorialProgress("selectMove");
                return false;
            case { Deed: Deed.Strike, Foe: var foe } when target == Foe(foe):
                Metrics.TutorialProgress("selectEnemy");
                return false;
            default: return true;
        }
    }

    /// <summary>Whether the ring may offer this now. Nobody skips a turn here.</summary>
    public bool ValidRadialAction(RadialActions action) => Lesson?.Deed switch
    {
        null => action != RadialActions.Skip,
        Deed.Move => action == RadialActions.Move,
        Deed.Shoot => action is RadialActions.Target or RadialActions.Shoot,
        Deed.Strike => action == RadialActions.Attack,
        _ => action == RadialActions.Magic,
    };

    /// <summary>In which order everybody plays, by their places in the rules' list.</summary>
    public virtual int[] GetTurnOrder() => [2, 0, 3, 1];

    /// <summary>What the foes do, first to last. Then they do nothing.</summary>
    public static Stack<TutorialAction> GetTutorialPlayerActions() =>
        new([new() { index = 1, type = Actions.None }, new() { index = 0, type = Actions.Move, position = foesPlace }]);

    /// <summary>The lesson's shot always hits, and kills.</summary>
    public ActionData? HandleRangeAttack() => Lesson is { Deed: Deed.Shoot } ? Kill("range") : null;

    /// <summary>The lesson's blow always hits, and hurts a little.</summary>
    public virtual ActionData? HandleChargeAttack() => Lesson is { Deed: Deed.Strike } ? Strike() : null;

    Character Victim => player.Target ?? throw new InvalidOperationException("the player was to strike, but has picked nobody");

    ActionData Strike()
    {
        var action = new ActionData("attack", player.ActiveCharacter);
        var outcome = action.AddTarget(Victim);
        (outcome.damage, outcome.attackResult) = (1, AttackResult.Hit);
        return Apply(action);
    }

    protected ActionData Kill(string type)
    {
        var action = new ActionData(type, player.ActiveCharacter);
        var victim = Victim;
        var outcome = action.AddTarget(victim);
        (outcome.attackResult, outcome.injury) = (AttackResult.OutOfAction, BaseResult.Dead);
        outcome.damage = victim.HitPoints + victim.GetStatLine().KnockDownWounds;
        return Apply(action);
    }

    static ActionData Apply(ActionData action)
    {
        Ruleset.Current.ApplyAction(action);
        return action;
    }
}

/// <summary>A deed that was written down for one of the foes.</summary>
public sealed class TutorialAction
{
    /// <summary>Who does it, by his place in his warband.</summary>
    public int index;
    /// <summary>A move, a shot that misses, or the end of the turn.</summary>
    public Actions type;
    public Vector3 position;
    public Character? target;
}
