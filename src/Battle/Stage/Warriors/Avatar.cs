namespace Korvessa;

/// <summary>How somebody stands in the camp after a battle.</summary>
public enum AvatarState { Normal, Wounded, Injured, Dead }

/// <summary>A place in the scene behind a page where one warrior stands as a figure, with its pet beside it.</summary>
public sealed class Avatar : Component
{
    const float RestSeconds = 2, ReturnSeconds = 0.25f;
    /// <summary>How far from its middle and how high a figure can be touched.</summary>
    const float Reach = 0.9f, Height = 3.3f;

    CharacterData? data;
    SceneObject? stand; // bears the figure
    Body shown;
    RunningTask? dressing, turning;
    float turn;

    /// <summary>How the next warrior will stand once it is dressed.</summary>
    public AvatarState state;

    public CharacterData? GetData() => data;

    public bool Shows(CharacterData warrior) => data == warrior;

    /// <summary>Whether the figure is there and stands as it should.</summary>
    public bool loaded { get; private set; }

    public AnimatedCharacter? GetAnim() => stand?.GetBelow<AnimatedCharacter>(inactiveToo: true);

    protected override void Created() => Host.Tag = "Avatar";

    /// <summary>Shows whoever was given the place while it was built.</summary>
    protected override void Started()
    {
        if (data is { } warrior && dressing == null) Show(warrior);
    }

    /// <summary>Gives the place to a warrior, whom <see cref="LoadModel"/> then shows. Whoever stands there stays until that one is dressed.</summary>
    public void Init(CharacterData warrior) => data = warrior;

    /// <summary>Shows a warrior as soon as it is dressed. The last call counts.</summary>
    /// <param name="then">Something to be glad about.</param>
    public void Show(CharacterData warrior, Action? then = null)
    {
        dressing?.Stop();
        Init(warrior);
        dressing = Start(Dress());

        IEnumerator<Wait> Dress()
        {
            if (!warrior.dead && Body.Of(warrior, state) == shown && GetAnim() is { } figure)
            {
                loaded = false;
                yield return Wait.For(warrior.RefreshAtOnce());
                yield return Wait.For(figure.ChangeItems(warrior));
                foreach (var each in Figures) each.Dye(warrior);
                loaded = true;
            }
            else yield return Wait.For(LoadModel(visible: true));
            then?.Invoke();
        }
    }

    public void Clear()
    {
        dressing?.Stop();
        (data, loaded) = (null, false);
        stand?.DestroyNow();
        (stand, shown) = (null, default);
    }

    /// <param name="visible">Otherwise the figure is there, but can't be seen yet.</param>
    public IEnumerator<Wait> LoadModel(bool visible)
    {
        loaded = false;
        if (data is not { } warrior) yield break;
        Body before;
        yield return Wait.For(warrior.RefreshAtOnce());
        var next = new SceneObject("figure") { IsActive = false };
        Host.Add(next);
        try
        {
            yield return Wait.For(AnimatedCharacter.LoadRig(warrior, next, active: true, trigger: null));
            var figure = next.GetBelow<AnimatedCharacter>(inactiveToo: true);
            if (figure != null) yield return Wait.For(figure.LoadModels(warrior));
            yield return Wait.For(LoadPet(warrior, next, figure?.BaseRadius ?? 0));
            foreach (var part in next.GetAll<FigureView>(inactiveToo: true)) part.isGhost = warrior.dead && state != AvatarState.Dead;
            stand?.DestroyNow();
            (stand, next, before, shown) = (next, null, shown, Body.Of(warrior, state));
        }
        finally { next?.DestroyNow(); } // somebody else is wanted here already
        stand.IsActive = true;
        GetAnim()?.SetVisible(visible);
        loaded = true;
        Take(state, before.Id == warrior.id ? before.Pose : AvatarState.Normal);
    }

    /// <param name="room">What the owner's base needs. A pet as large as a warrior finds none beside it, and looks over a shoulder.</param>
    static IEnumerator<Wait> LoadPet(CharacterData owner, SceneObject stand, float room)
    {
        var faction = WarbandTemplate.Instance.GetWarbandTemplate(owner.warband);
        if (owner.FindItemInCache(owner.items.GetPetItem(0)) is not PetItemData item || !IsWanted(item)
            || faction?.GetWarriorTemplate(item.template) is not { } kind) yield break;
        var pet = faction.GenerateCharacter(kind, new GameRandom(owner.id)); // as for a battle, but always the same
        pet.customColors = owner.customColors;
        yield return Wait.For(pet.RefreshAtOnce());
        var place = new SceneObject("Pet") { Position = item.avatarOffset };
        stand.Add(place);
        yield return Wait.For(AnimatedCharacter.LoadRig(pet, place, active: true, trigger: null));
        if (place.GetBelow<AnimatedCharacter>(inactiveToo: true) is not { } figure) yield break;
        yield return Wait.For(figure.LoadModels(pet));
        float apart = room + figure.BaseRadius;
        if (item.avatarOffset.Length() < apart) place.LocalPosition = new(0.4f * item.avatarOffset.X, 0, -1.1f * apart);
    }

    /// <summary>Some pets only come where the one whom they follow is.</summary>
    static bool IsWanted(PetItemData pet) => pet.requiredWarrior == "" || PlayedWarband.CurrentOrNull?.characters
        .Exists(warrior => !warrior.dead && pet.requiredWarrior.Contains(warrior.ActiveTemplate, StringComparison.Ordinal)) == true;

    /// <param name="before">How the same warrior was there until now: whoever was healed gets up before our eyes.</param>
    void Take(AvatarState pose, AvatarState before)
    {
        string movement = (pose, before) switch
        {
            (AvatarState.Wounded, _) => "stunned",
            (AvatarState.Injured, _) => "injured",
            (AvatarState.Dead, _) => "dead",
            (_, AvatarState.Dead) => "resurrect",
            (_, AvatarState.Wounded or AvatarState.Injured) => "recover",
            _ => "",
        };
        if (movement == "" || GetAnim() is not { } figure) return;
        if (pose is AvatarState.Injured or AvatarState.Dead) figure.SetItemVisibility(false, refresh: false);
        figure.SetTrigger(movement);
    }

    /// <summary>Shows that it has got something good.</summary>
    public void Victory() => GetAnim()?.TriggerTaunt();

    public void Triumph() => GetAnim()?.Triumph();

    /// <summary>Dyes the clothes of whoever stands there.</summary>
    public void Paint(int index, Color colour)
    {
        foreach (var figure in Figures) figure.SetMaterialColor($"_CustomColor{index}", colour);
    }

    /// <summary>The warrior's and its pet's.</summary>
    IEnumerable<AnimatedCharacter> Figures => stand?.GetAll<AnimatedCharacter>(inactiveToo: true) ?? [];

    /// <summary>Whether a line of sight meets the figure.</summary>
    public bool IsTouchedBy(Ray sight)
    {
        if (!loaded) return false;
        // Where the line comes closest to the upright axis of the figure, seen from above.
        var flat = new Vector2(sight.Direction.X, sight.Direction.Z);
        var way = new Vector2(Host.Position.X - sight.Origin.X, Host.Position.Z - sight.Origin.Z);
        float along = Vector2.Dot(way, flat) / Math.Max(flat.LengthSquared(), 1e-6f);
        float height = sight.Origin.Y + sight.Direction.Y * along - Host.Position.Y;
        return along > 0 && (way - flat * along).Length() <= Reach && height is >= 0 and <= Height;
    }

    /// <summary>Turns the figure, which turns back when it has been left alone for a while.</summary>
    public void Turn(float degrees)
    {
        turning?.Stop();
        Face(turn + degrees);
        turning = Start(TurnBack());
    }

    IEnumerator<Wait> TurnBack()
    {
        yield return Wait.Seconds(RestSeconds);
        float from = MathF.IEEERemainder(turn, 360);
        for (double start = World.clock.Time; World.clock.Time - start < ReturnSeconds;)
        {
            Face(from * (1 - (float)(World.clock.Time - start) / ReturnSeconds));
            yield return Wait.Frame;
        }
        Face(0);
    }

    void Face(float degrees)
    {
        Host.Yaw += degrees - turn;
        turn = degrees;
    }

    /// <summary>What a figure is made of and how it stands, but for what it holds and wears on its head, which can be changed.</summary>
    readonly record struct Body(
        int Id, AvatarState Pose, string Template, int Head, int Hair, bool IsDead, string Armour, string Look, string Pet, string Gifts)
    {
        internal static Body Of(CharacterData warrior, AvatarState pose) => new(
            warrior.id, pose, warrior.ActiveTemplate, warrior.head, warrior.hair, warrior.dead,
            warrior.items.GetSlotItem(ItemSlot.Armour), warrior.items.GetSlotItemTheme(ItemSlot.Armour), warrior.items.GetPetItem(0),
            string.Join(' ', Possession.SeenOn(warrior)));
    }
}
