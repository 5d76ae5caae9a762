using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>How one figure is put together from known parts, as it stands in content/figures.</summary>
public sealed class Recipe
{
    internal const string Folder = "figures";

    /// <summary>A figure has all that its folk has, and its own where it differs.</summary>
    class Written : Folk.Written
    {
        public string folk = "";
        /// <summary>What it wears until it buys something better.</summary>
        public string suit = "";
        /// <summary>Instead of a suit, for whom none is cut: the parts of the whole body.</summary>
        public string body = "";
        /// <summary>What tells the kind from behind and above, over whatever suit it wears.</summary>
        public string mark = "";
        public string head = "";
        /// <summary>What it wears on its head and carries, unless a player chooses otherwise.</summary>
        public string gear = "";
        /// <summary>It is also shown in one piece, as pets and those on the title page are.</summary>
        public bool whole = false;
    }

    readonly Folk folk;
    readonly Action<Figurine> body, outline, mark, head, gear;

    public Build Build => folk.Build;

    public bool IsWhole { get; }

    Recipe(Written written)
    {
        folk = new(written);
        body = written.body != "" ? PartList.Read(written.body) : Dressed(written.suit);
        (outline, mark, head, gear) = (PartList.Read(written.outline), PartList.Read(written.mark), PartList.Read(written.head), PartList.Read(written.gear));
        IsWhole = written.whole;
    }

    Action<Figurine> Dressed(string name)
    {
        var suit = Suit.all.TryGetValue(name, out var known) ? known : throw new FormatException($"nobody can cut a suit \"{name}\"");
        return it => folk.Wear(it, suit);
    }

    /// <summary>Every figure that somebody wrote down, by its name.</summary>
    public static IReadOnlyDictionary<string, Recipe> All(ContentFolder content)
    {
        var folks = Folk.Records(content);
        var all = new SortedDictionary<string, Recipe>(StringComparer.Ordinal);
        Table.ReadAll(content, Folder, (id, _, own) =>
        {
            string name = own.Needed("folk");
            var record = (JsonObject?)folks.GetValueOrDefault(name)?.DeepClone() ?? throw new InvalidDataException($"no folk is called \"{name}\"");
            foreach (var (field, value) in own) record[field] = value?.DeepClone();
            all.Add(id, new((Written)Json.ReadStrictly(typeof(Written), record.ToJsonString())));
        });
        return all;
    }

    /// <summary>The base, the limbs and what they are dressed in: all that stays under another head or hat.</summary>
    public void Body(Figurine it)
    {
        folk.Colours(it);
        body(it);
    }

    public void Mark(Figurine it)
    {
        outline(it);
        mark(it);
    }

    public void Whole(Figurine it)
    {
        Body(it);
        Mark(it);
        head(it);
        gear(it);
    }
}

/// <summary>The bench on which everything is carved, with the pose in which figures will mostly stand: shade gathers in its folds.</summary>
public sealed class CarvingBench(ClipBook clips)
{
    readonly Pose rest = clips.clips[0].At(0);

    public Figure Carve(string name, CarvedModel model)
    {
        var it = new Figurine(model.Build, Seed(name));
        model.Carve(it);
        return it.Finish(rest);
    }

    /// <summary>The same knife marks on every machine.</summary>
    static ulong Seed(string name) => name.Aggregate(7UL, (seed, letter) => seed * 31 + letter);
}
