namespace Korvessa;

[Kind(nameof(FearsomeAbility))]
public sealed class FearsomeAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Mental ? val | (int)(MentalState.Fear | MentalState.FearImmune) : val;
}

[Kind(nameof(HideousAbility))]
public sealed class HideousAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Mental ? val | (int)MentalState.Fear : val;
}

[Kind(nameof(AugurAbsoluteFaithAbility))]
public sealed class AugurAbsoluteFaithAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Mental ? val | (int)MentalState.FearImmune : val;
}

[Kind(nameof(FrenzyAbility))]
public sealed class FrenzyAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Mental ? val | (int)MentalState.Frenzy : val;
}

/// <summary>Loses the thread as soon as nobody is there to hold the other end.</summary>
[Kind(nameof(OgreStupidityAbility))]
public sealed class OgreStupidityAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val)
    {
        if (asked != Question.MentalUpdate || owner == null) return val;
        bool hasCompany = Ruleset.CurrentOrNull?.FindFriendlyInRange(owner) != null;
        return hasCompany ? val & ~(int)MentalState.Stupid : val | (int)MentalState.Stupid;
    }
}

/// <summary>Brave as long as the one who keeps the family together stands.</summary>
[Kind(nameof(PackmasterBuffAbility))]
public sealed class PackmasterBuffAbility : Ability
{
    public int bonus = 20;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Leadership && owner != null && HasPackmaster(owner.player) ? val + bonus : val;

    static bool HasPackmaster(Player side) =>
        side.characters.Exists(friend => friend.data.ActiveTemplate == "packmaster" && !friend.isOutOfAction());
}

/// <summary>Repeats whoever stands near, courage included. Two of them repeat only what each was born with.</summary>
[Kind(nameof(EchoAbility))]
public sealed class EchoAbility : Ability
{
    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Leadership && owner != null && Ruleset.CurrentOrNull?.FindFriendlyInRange(owner) is { } friend
            ? Math.Max(val, friend.GetStatLine().Leadership) : val;
}

[Kind(nameof(LeaderRangeAbility))]
public sealed class LeaderRangeAbility : Ability
{
    public int bonus = 6;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.LeaderRange ? val + bonus : val;
}

/// <summary>A guest within, who may or may not help.</summary>
[Kind(nameof(DaemonSoulAbility))]
public sealed class DaemonSoulAbility : Ability
{
    public Question<bool> key = new("");
    public bool value;

    public override bool AnswersByChance => true;

    public override bool Apply(Character owner, Question<bool> asked, bool val)
    {
        if (asked != key || val) return val;
        bool helps = CommonDice.Current.Chance(50);
        BattleView.Say(helps ? "t.battle.msg.daemon" : "t.battle.msg.daemon.failed", ("name", owner));
        return helps;
    }
}
