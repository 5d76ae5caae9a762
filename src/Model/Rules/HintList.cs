namespace Korvessa;

/// <summary>All advice that the game has to give.</summary>
[Kind("hints")]
public class HintList : Asset, IShown
{
    public List<TutorialHint> hints = [];

    public TutorialHint? GetHint(string id) => hints.Find(hint => hint.id == id);
}

public class TutorialHint
{
    public string id = "";
    /// <summary>Whether it makes sense without anything beside it, as while a scene loads.</summary>
    public bool displayOnLoad = true;
    /// <summary>Whether it tells of fate, with which not everybody has to do.</summary>
    public bool needsFate;
    /// <summary>The key of its words.</summary>
    public string text = "";
}
