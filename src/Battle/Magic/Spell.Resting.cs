namespace Korvessa;

/// <summary>Why a spell rests, for a player who wonders.</summary>
public partial class Spell
{
    /// <summary>Whether only what else the player has picked stands in its way.</summary>
    public bool IsWaiting => Hindrance == "busy";

    /// <summary>Whether it could be cast now, as soon as the player says for whom or where.</summary>
    public bool IsReady => Hindrance is "busy" or "pick" or "place";

    /// <summary>Whether nothing that its owner still does in this turn would help.</summary>
    public bool IsOver => Hindrance is "lasts" or "used" or "risen" or "once" or "spent" or "dead";

    /// <summary>Whom it would need, in the same way.</summary>
    protected virtual string Missing => "nobody";

    /// <summary>Why it isn't offered just now, as the end of a text's key.</summary>
    public string Hindrance =>
        active ? "lasts"
        : used ? "used"
        : owner.HasUsedAction("recover") ? "risen"
        : owner.HasUsedAction(IsInnate ? AssetName : "spell") ? IsInnate ? "once" : "spent"
        : !IsAvailable() ? Missing
        : CanUse() || Type == SpellType.Buff ? "busy"
        : Type == SpellType.Move ? "place" : Side.Target is not { } picked ? "pick" : !Sees(picked) ? "view" : Misfit;

    /// <summary>Why it isn't for somebody in plain view, in the same way.</summary>
    protected virtual string Misfit => "unfit";
}
