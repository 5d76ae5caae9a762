namespace Korvessa;

/// <summary>The square where the town crier stands, whoever else may come.</summary>
[Kind("town_crier_diorama")]
public sealed class CriersSquareDiorama() : CampDiorama("crier")
{
    const int Seed = 7;

    readonly List<CharacterData> people = [];

    protected override IReadOnlyList<CharacterData> People()
    {
        if (people.Count == 0 && WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(WarbandType.WitchHunters) is { } office) people.Add(Crier(office));
        return people;
    }

    /// <summary>A clerk who has put his dagger away for a louder tool.</summary>
    static CharacterData Crier(WarbandTemplateData office)
    {
        var crier = office.GenerateCharacter("clerk", new GameRandom(Seed));
        foreach (var hand in (ReadOnlySpan<ItemSlot>)[ItemSlot.LeftHand, ItemSlot.RightHand]) crier.items.SetSlotItem(hand, "");
        return crier;
    }
}
