namespace Korvessa;

/// <summary>Chooses the sound that fits a warrior and what befalls it. Outside a battle there is none.</summary>
public sealed class SoundManager : Component
{
    static readonly WorldSlot<SoundManager> instance = new();

    public List<SoundEffect> effects = [];

    readonly FreshDraw<SoundEffect> draw = new();

    protected override void Created() => instance.Value = this;

    protected override void Started()
    {
        // A thousand battles that nobody hears need no sounds.
        if (effects.Count == 0 && World.Part<SoundMixer>().output != null) Start(Load());
    }

    IEnumerator<Wait> Load()
    {
        var request = AssetLoader.LoadFromBundleAsync<BattleSounds>("sounds", "battle");
        yield return Wait.For(request);
        if (request.GetAsset<BattleSounds>() is { } sounds) effects = sounds.effects;
    }

    protected override void Destroyed()
    {
        if (instance.ValueOrNull == this) instance.Clear();
    }

    /// <summary>Null if nothing fits, or nobody chooses sounds.</summary>
    public static SoundClip? RequestSound(SoundType type, Character? character) => instance.ValueOrNull?.FindSound(type, character);

    public SoundClip? FindSound(SoundType type, Character? character)
    {
        if (TagsFor(type, character) is not { } tags) return null;
        var fitting = effects.Where(effect => effect.type == type && tags.All(effect.tags.Contains)).ToLookup(effect => effect.warband);
        string people = character is { IsCreature: false, player: { } player } ? player.GetWarbandType() : "";
        var nearest = fitting[fitting.Contains(people) ? people : ""].ToList();
        return nearest.Count == 0 ? null : draw.From(nearest).clip;
    }

    /// <summary>What the sound has to bear; null if the warrior can't make one of this type.</summary>
    static string[]? TagsFor(SoundType type, Character? character) => type switch
    {
        SoundType.Hit => [GetArmourType(character), character?.enemy?.ActiveItem?.type ?? ""],
        SoundType.Fall => [],
        SoundType.FootstepLeft or SoundType.FootstepRight => [character is { charging: true } or { lastMoveRate: MoveRate.Run } ? "run" : "walk"],
        SoundType.Fire => character?.GetSlotRangeItem(ItemSlot.LeftHand) is { } weapon ? [weapon.type] : null,
        SoundType.Attack => character?.ActiveItem is { } weapon ? [weapon.type] : null,
        _ => null,
    };

    public static string GetArmourType(Character? character) => character?.GetSlotItem(ItemSlot.Armour)?.type switch
    {
        "lightarmour" => "light",
        "mediumarmour" => "medium",
        "heavyarmour" => "heavy",
        _ => "unarmoured",
    };
}

[Kind("battle/SoundManager")]
public sealed class SoundManagerTemplate : Template
{
    public override SceneObject Build() => new("sounds") { new SoundManager() };
}
