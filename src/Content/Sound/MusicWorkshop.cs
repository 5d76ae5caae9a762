using System.Collections.Concurrent;

namespace Korvessa.Content;

/// <summary>The music. What the battle's layers play under the same number is of one length and meant to sound together.</summary>
public sealed class MusicWorkshop : Workshop
{
    /// <summary>The longest first.</summary>
    static readonly Dictionary<string, Func<List<SoundClip>>> pieces = new(
    [
        new("battle_panic", BattleMusic.RecordPanic), new("battle_alert", BattleMusic.RecordAlert), new("battle_calm", BattleMusic.RecordCalm),
        .. Pieces.All.Select(piece => KeyValuePair.Create<string, Func<List<SoundClip>>>(piece.Key, () => [piece.Value().Record()])),
    ]);

    public override string Bundle => "music";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var recorded = new ConcurrentDictionary<string, List<SoundClip>>();
        // One by one, or somebody would take two long ones while others have nothing left to do.
        Parallel.ForEach(Partitioner.Create(pieces, EnumerablePartitionerOptions.NoBuffering), piece => recorded[piece.Key] = piece.Value());
        foreach (var (name, clips) in recorded.OrderBy(piece => piece.Key, StringComparer.Ordinal))
            for (int i = 0; i < clips.Count; i++) bundle.Add(clips.Count == 1 ? name : $"{name}.{i + 1}", clips[i]);
    }
}
