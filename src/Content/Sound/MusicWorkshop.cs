namespace Korvessa.Content;

/// <summary>The music. The layers of the battle are of one length and are meant to sound together.</summary>
public sealed class MusicWorkshop : Workshop
{
    public override string Bundle => "music";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        bundle.Add("theme", CampMusic.Record(loops: false));
        bundle.Add("camp", CampMusic.Record(loops: true));
        bundle.Add("battle_calm", BattleMusic.RecordCalm());
        bundle.Add("battle_alert", BattleMusic.RecordAlert());
        bundle.Add("battle_panic", BattleMusic.RecordPanic());
    }
}
