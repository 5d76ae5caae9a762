namespace Korvessa;

/// <summary>What the pages of the camp share: they show the active warband under its header, over a darkened foot for commands.</summary>
public abstract class CampPage : Page
{
    /// <summary>Where the header ends and the page has room.</summary>
    protected const float Top = CampHeader.Height + 20;

    protected static WarbandData Warband => GameController.ActiveWarband;

    /// <summary>Between what lies upon the player, and the keys that he can press.</summary>
    internal override Anchor? HintStrip => new(left: Math.Max(270, EndOfBlessings + 24), right: Math.Max(320, RoomOfKeys), bottom: 4);

    /// <summary>How far what lies upon the player reaches from the left edge.</summary>
    protected virtual float EndOfBlessings => 0;

    /// <summary>Between the panels at both sides.</summary>
    internal override Anchor PlaceForHints => new(top: Top);

    protected override IEnumerator<Wait> Init() => GameController.Instance.NeedSave();

    /// <summary>Lets people show what they have and can.</summary>
    protected static IEnumerator<Wait> Meet(IEnumerable<CharacterData> people)
    {
        foreach (var one in people.ToArray()) yield return Wait.For(one.RefreshAtOnce());
    }

    protected override void Opened() => World.Part<Interface>().Cued += Hear;

    protected override void Closed() => World.Part<Interface>().Cued -= Hear;

    /// <summary>Whoever does something has read the advice for it.</summary>
    static void Hear(string cue)
    {
        if (cue is not ("focus" or "refused")) InstructionText.LetGo();
    }

    protected sealed override Control Content()
    {
        var sheet = new Pile
        {
            new FigureTouch(Picked),
            new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 210 },
            Header(),
        };
        var body = new Pile { at = Anchor.Fill, maxWidth = Look.CampWidth + 2 * Look.CampMargin };
        foreach (var control in Body()) body.Add(control);
        sheet.Add(body);
        var foot = new Row { at = new(left: 24, right: 24, bottom: 54), gap = 14, maxWidth = Look.CampWidth, entrance = Entrance.FromBottom };
        foreach (var control in Foot()) foot.Add(control);
        sheet.Add(foot);
        return sheet;
    }

    protected virtual Control Header() => CampHeader.For(Warband, () => TriedSign, Place, Banner, TakesFate);

    /// <summary>What the header calls this part of the camp; null where the warband's own name stands there.</summary>
    protected virtual Words? Place => null;

    /// <summary>What pressing the warband's banner does.</summary>
    protected virtual Action? Banner => null;

    /// <summary>The sign that the header shows on the banner to try it; null for the warband's own.</summary>
    protected virtual string? TriedSign => null;

    /// <summary>What a tap on one of the figures behind the page does.</summary>
    protected virtual Action<CharacterData>? Picked => null;

    /// <summary>Whether gold is spent here, so that fate can be changed into more of it.</summary>
    protected virtual bool TakesFate => false;

    protected abstract IEnumerable<Control> Body();

    protected virtual IEnumerable<Control> Foot() => [BackButton(), new Pile { grow = 1 }];
}
