namespace Korvessa;

/// <summary>Gives each piece of advice once, when it is first of use.</summary>
public sealed class HintManager
{
    static readonly WorldSlot<HintManager> instance = new(() => new());

    HintList hintList = new();
    InstructionText? instructionText;

    public static IEnumerator<Wait> LoadHintManager() =>
        AssetLoader.LoadNeeded<HintList>("core", "hints", loaded => instance.Value.hintList = loaded, "hint manager");

    /// <summary>Not in the middle of a lesson or below another hint: then it waits for the next occasion.</summary>
    /// <param name="values">What the text leaves open.</param>
    public static void ShowHint(string id, params ReadOnlySpan<(string, object)> values)
    {
        if (!TutorialManager.inTutorial && GameController.GetPlayerData() is { showHints: true } player && !player.HintSeen(id))
            instance.Value.Show(id, player, values);
    }

    void Show(string id, PlayerData player, ReadOnlySpan<(string, object)> values)
    {
        if (instructionText is { IsShown: true } || hintList.GetHint(id) is not { } hint || hint.needsFate && !FateApi.IsKnown) return;
        instructionText = InstructionText.ShowInstruction(new Words(hint.text, [.. values]));
        player.MarkHintSeen(id);
    }

    /// <returns>Words for those who wait; an empty text if there is nothing to say.</returns>
    public static string GetHintText()
    {
        var general = instance.Value.hintList.hints.FindAll(hint => hint.displayOnLoad);
        return general.Count == 0 ? "" : general[RandomUtil.Range(0, general.Count)].text;
    }
}
