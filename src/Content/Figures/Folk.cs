using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>What people have in common whatever armour they put on: their size, their colours, their small habits.</summary>
sealed class Folk
{
    /// <summary>As it stands in content/folks.json.</summary>
    internal class Written
    {
        /// <summary>One of the <see cref="Builds"/>, and where it differs: "hunched stoop=34".</summary>
        public string build = "human";
        /// <summary>The two colours that a warband dyes, and that of hair.</summary>
        public string first = "", second = "", hair = "4A2E1E";
        public string skin = Paints.Skin, belt = "4A2E20";
        /// <summary>The lining that shows through cuts in their blown-up sleeves, if that is the fashion.</summary>
        public string slashes = "";
        /// <summary>Nothing is left of them but bones.</summary>
        public bool bones = false;
        /// <summary>What everybody of them wears or carries with a suit that is cut for them.</summary>
        public string habits = "";
        /// <summary>What gives all of them their outline, over any suit and hat.</summary>
        public string outline = "";
        public string wearers = "";
    }

    internal const string Home = "folks.json";

    readonly Written written;
    readonly Action<Figurine> habits;
    readonly Paint belt;
    readonly Paint? slashes;

    internal Build Build { get; }

    /// <summary>Kinds of warriors and factions whose armour is cut for these people.</summary>
    internal string[] Wearers => written.wearers.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal Folk(Written written)
    {
        (this.written, Build, habits, belt) = (written, Builds.Named(written.build), PartList.Read(written.habits), Paints.Named(written.belt));
        foreach (string colour in new[] { written.first, written.second, written.hair, written.skin })
            if (colour != "") Color.Hex(Paints.Colour(colour)); // a wrong one shows here, and not only when somebody is carved
        if (written.slashes != "") slashes = Paints.Named(written.slashes);
    }

    /// <summary>What authors wrote about each folk, and a figure may have otherwise. Nothing, where nobody is to be seen.</summary>
    internal static Dictionary<string, JsonObject> Records(ContentFolder content)
    {
        var (all, faults) = (new Dictionary<string, JsonObject>(), new Faults());
        if (File.Exists(content.Path(Home)))
            faults.Try($"content/{Home}", () => all = Table.Rows(DataFile.Parse(content.Text(Home)).AsObject()).ToDictionary(row => row.id, row => row.record));
        faults.End();
        return all;
    }

    internal static IReadOnlyDictionary<string, Folk> All(ContentFolder content)
    {
        var (all, faults) = (new Dictionary<string, Folk>(), new Faults());
        foreach (var (id, record) in Records(content))
            faults.Try($"content/{Home}: {id}", () => all[id] = new((Written)Json.ReadStrictly(typeof(Written), record.ToJsonString())));
        faults.End();
        return all;
    }

    /// <summary>Carves a whole body in its suit, from the base up to the neck.</summary>
    internal void Wear(Figurine it, Suit suit)
    {
        Colours(it);
        it.stride = suit.Stride;
        it.Base();
        if (written.bones) it.Skeleton();
        else Flesh(it, suit);
        suit.Over(it);
        if (written.bones && suit.Trunk.Finish != Finish.Steel) it.Hips(suit.Trunk, belt);
        habits(it);
    }

    internal void Colours(Figurine it)
    {
        (it.firstColor, it.secondColor, it.hairColor) = (Paints.Colour(written.first), Paints.Colour(written.second), Paints.Colour(written.hair));
        it.skinColor = Color.Hex(Paints.Colour(written.skin));
    }

    void Flesh(Figurine it, Suit suit)
    {
        it.Legs(suit.Thighs, suit.Shins);
        it.Boots(suit.Feet, cuffs: suit.HighBoots);
        it.Hips(suit.Thighs, belt, Paints.Metal(Paints.Brass));
        it.Trunk(suit.Trunk, suit.Waist);
        bool isPuffed = slashes != null && suit.Sleeves.Finish != Finish.Steel;
        float puff = isPuffed ? Math.Max(suit.Puff, 0.035f) : suit.Puff;
        it.Arms(suit.Sleeves, suit.Forearms, puff);
        if (isPuffed) it.Slashes(slashes!.Value);
        if (suit.Cuffs is { } cuffs) it.Cuffs(cuffs);
        it.Hands(suit.Hands ?? Paints.BareSkin());
    }
}
