namespace Korvessa;

sealed class HintFaults(ContentCheck check)
{
    internal void Find()
    {
        const string place = "core/hints";
        var list = check.Need<HintList>("core", "hints");
        check.Unique(place, list.hints.Select(hint => hint.id));
        foreach (var hint in list.hints) check.Text($"{place}: {hint.id}", hint.text);
    }
}
