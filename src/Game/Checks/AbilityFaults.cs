namespace Korvessa;

/// <summary>An ability that answers a question which nobody asks would silently do nothing.</summary>
sealed class AbilityFaults(ContentCheck check)
{
    internal void Find()
    {
        var abilities = check.Need<AbilityManifest>("abilities", "ability_manifest").entries;
        check.Unique("abilities", abilities.Select(ability => ability.AssetName));
        foreach (var ability in abilities.Cast<Ability>())
            foreach (var question in ability.Questions) Look(ability, question, "abilities/" + ability.AssetName);
    }

    void Look(Ability ability, Question question, string place)
    {
        if (!question.IsAsked) check.Fault(place, $"nobody asks for \"{question}\"");
        else if (ability.AnswersByChance && !question.AskedOnce) check.Fault(place, $"\"{question}\" is asked too often to be answered by chance");
        check.Unless(!question.UsesUp || ability.AssetName == question.text, place, $"it has to be called \"{question}\", or it would never be used up");
    }
}
