namespace Korvessa.Content;

/// <summary>The music. What the battle's layers play under the same number is of one length and meant to sound together.</summary>
public sealed class MusicWorkshop : Workshop
{
    static readonly Dictionary<string, Func<List<SoundClip>>> layers = new()
    {
        ["battle_calm"] = BattleMusic.RecordCalm, ["battle_alert"] = BattleMusic.RecordAlert, ["battle_panic"] = BattleMusic.RecordPanic,
    };

    public override string Bundle => "music";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var pieces = Evenings.All.Select(piece => (piece.Key, record: (Func<List<SoundClip>>)(() => [piece.Value().Record()])))
            .Append(("theme", () => [CampMusic.Record()])).Append(("triumph", () => [TriumphMusic.Record()]));
        var all = layers.Select(layer => (layer.Key, layer.Value)).Concat(pieces);
        foreach (var (name, clips) in all.AsParallel().AsOrdered().Select(piece => (piece.Item1, piece.Item2())))
            for (int i = 0; i < clips.Count; i++) bundle.Add(clips.Count == 1 ? name : $"{name}.{i + 1}", clips[i]);
    }
}
