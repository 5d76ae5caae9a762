using System.Globalization;

namespace Korvessa.Benchmarks;

/// <summary>The services under everything: texts, packed saves, seeded streams.</summary>
[Kind("foundation")]
sealed class FoundationBenchmark : Benchmark
{
    public override void Run()
    {
        using var world = new World();
        var texts = new BundleWriter("translation");
        texts.Add("translation_en", new TranslationTable { texts = { ["t.treasure.found"] = "__name__ opens the chest and finds __gold__ gold." } });
        world.bundles.Add(texts);
        Localisation.Init();
        Finish(world, Localisation.Load());
        int length = 0;
        Measure("a text with two values", 1, () => length += Localisation.GetString("t.treasure.found", ("name", "Brom"), ("gold", 12)).Length);

        string save = SaveText(1 << 20), stored = CompressedString.Encode(save);
        Measure("packing a save of 1 MB", 1, () => length += CompressedString.Encode(save).Length);
        Measure("unpacking it", 1, () => length += CompressedString.Decode(stored).Length);

        var stream = new GameRandom(12345);
        Measure("a million draws", 1, () => { for (int i = 0; i < 1_000_000; i++) length += stream.Range(0, 101); });
    }

    /// <summary>Text as varied as that of a real warband.</summary>
    static string SaveText(int size)
    {
        var stream = new GameRandom(7);
        var text = new System.Text.StringBuilder(size + 200);
        while (text.Length < size)
            text.Append(CultureInfo.InvariantCulture, $$"""{"name":"{{stream.Range(0, 9999)}} Orlow","template":"vandmark_marksman","xp":{{stream.Range(0, 4000)}},"stats":[{{stream.Range(20, 60)}},{{stream.Range(20, 60)}},{{stream.Range(20, 60)}}],"luck":{{stream.Range(0f, 1f)}}},""");
        return text.ToString(0, size);
    }
}
