namespace Korvessa.Content;

/// <summary>The music. The layers of the battle are of one length and are meant to sound together.</summary>
public sealed class MusicWorkshop : Workshop
{
    static readonly Dictionary<string, Func<SoundClip>> pieces = new()
    {
        ["theme"] = CampMusic.Record, ["triumph"] = TriumphMusic.Record, ["night"] = NightMusic.Record, ["market"] = MarketMusic.Record,
        ["battle_calm"] = BattleMusic.RecordCalm, ["battle_alert"] = BattleMusic.RecordAlert, ["battle_panic"] = BattleMusic.RecordPanic,
    };

    public override string Bundle => "music";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var (name, clip) in pieces.AsParallel().Select(piece => (piece.Key, piece.Value()))) bundle.Add(name, clip);
    }
}
