namespace Korvessa;

/// <summary>What is said of those who did not come home. It tells of what they left, for that is what the others see.</summary>
static class Mourning
{
    static readonly string[] shared = ["boots", "cup", "debt", "watch", "letter", "song", "call", "joke"];

    /// <summary>A warrior always gets the same words, and whoever was hired next gets others.</summary>
    internal static string For(CharacterData fallen, BattleResult result)
    {
        string[] words = [fallen.warband.ToString().ToLowerInvariant(), .. shared];
        return Localisation.GetString("t.results.msg.dead." + fallen switch
        {
            { leader: true } => "leader",
            { type: WarriorType.HiredSword } => "hired",
            _ when result.startingXP == 0 => "new",
            _ => words[(uint)fallen.id % words.Length],
        });
    }
}
