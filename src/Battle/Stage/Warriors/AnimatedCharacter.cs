using QN.Util;

namespace Korvessa;

/// <summary>
/// A warrior's model: shows what the warrior does, and tells whoever waits when a movement is over. It lives its time
/// whether anybody looks or not.
/// </summary>
public sealed partial class AnimatedCharacter : Component
{
    public const float WalkSpeed = 8, RunSpeed = 14.4f;

    /// <summary>Beyond this nobody can follow the legs.</summary>
    const float QuickestPace = 2;

    static readonly WorldSlot<GameRandom> rand = new(() => new GameRandom());
    static readonly WorldSlot<Taste> taste = new(() => new());

    Animator animator => field ??= Need<Animator>();
    FigureView body => field ??= Need<FigureView>();
    float idleTime;

    /// <summary>On these hang the head, the helmet and what it holds.</summary>
    readonly SceneObject headJoint = new("headJoint"), headItem = new("headItem"), leftItem = new("leftItem"), rightItem = new("rightItem");
    SceneObject? head, hair;
    /// <summary>What can be seen in its hands, by <see cref="ItemVisual"/>.</summary>
    readonly SceneObject?[] itemVisuals = new SceneObject?[3];
    /// <summary>The hands have to get their things back when the warrior stands idle again.</summary>
    bool refreshVisuals;
    /// <summary>What the attack that is played now is made with.</summary>
    SceneObject? inUse;
    CharacterSound? source;
    /// <summary>It makes room for a friend.</summary>
    bool isAside;
    bool runs;

    public WalkAgent? agent;
    public float agentMoveSpeed = WalkSpeed, agentRunSpeed = RunSpeed;
    /// <summary>Whether its steps raise dust.</summary>
    public bool showParticles = true;

    /// <summary>Called once, at the end of the movement that is played next. Add to it before the movement begins.</summary>
    public Action? onFinished;

    /// <summary>Draws movements, never rules.</summary>
    public static GameRandom GetRNG() => rand.Value;

    protected override void Created()
    {
        foreach (var mount in new[] { headJoint, headItem, leftItem, rightItem }) Host.Add(mount);
        if (body.figure is { skeleton.build.fourLegged: > 0 }) animator.Set("beast", 1);
        animator.Finished += Finished;
        animator.Happened += Happen;
        animator.Entered += Enter;
        animator.Left += Leave;
    }

    /// <summary>Who stands or walks again gets back what an attack or a taunt has taken out of the hands.</summary>
    void Enter(Clip movement)
    {
        if (!movement.Loops) return;
        Host.LocalRotation = Quaternion.Identity; // whoever has lain somewhere gets up straight
        HideEffects();
        ResetItemVisibility();
    }

    /// <summary>Whom a blow has stunned does not stand up from it.</summary>
    void Leave(Clip movement)
    {
        if (movement.triggers.Contains("attacked 0") && animator.Current is { Loops: true }
            && Host.GetAbove<Character>() is { } warrior && warrior.isStunned()) SetTrigger("stunned");
    }

    /// <summary>It is on its knees.</summary>
    public bool IsDown => animator.Current?.name is "stunned" or "wince";

    /// <summary>It lies there, or is about to.</summary>
    public bool HasFallen => animator.Current?.name is "die" or "dead";

    public bool Running { set => animator.Set("run", runs = value); }

    /// <summary>Nobody crouches yet.</summary>
    public void Crouch(bool value) { }

    public void SetTrigger(string trigger)
    {
        animator.Set("down", IsDown);
        animator.Trigger(trigger);
    }

    public void TriggerTaunt()
    {
        animator.Set("tauntType", GetRNG().Range(0, 2));
        SetItemVisibility(false, true);
        SetTrigger("taunt");
    }

    /// <summary>It holds up to the light what it has fought with. The other hand lets go, or its arm would hide the face.</summary>
    public void Triumph()
    {
        (body.secondGrip, refreshVisuals) = (null, true);
        SetTrigger("triumph");
    }

    protected override void Update()
    {
        bool walks = agent is { IsWalking: true, movesObject: true };
        animator.pace = walks ? PaceOf(agent!) : 1;
        animator.Set("moving", walks);
        if (walks && Host.GetAbove<Character>() is { } walker) PassFriends(walker);
        idleTime += World.clock.FrameTime;
        if (idleTime < 1) return;
        idleTime = 0;
        animator.Set("idleType", GetRNG().Range(0, 3));
    }

    /// <summary>Whoever hurries takes quicker steps, or his feet would slide.</summary>
    float PaceOf(WalkAgent agent) => Math.Min(agent.speed / (runs ? agentRunSpeed : agentMoveSpeed), QuickestPace);

    void Finished()
    {
        var callbacks = onFinished;
        onFinished = null;
        callbacks?.Invoke();
    }

    void Happen(string moment)
    {
        if (moment is "FootstepLeft" or "FootstepRight" && showParticles) EventManager.Trigger("step", Host);
        if (moment == "ShowEffect")
            foreach (var effect in WeaponEffects) effect.Show();
        if (moment == "Climb") SetItemVisibility(false, true);
        Hear(moment);
    }
}
