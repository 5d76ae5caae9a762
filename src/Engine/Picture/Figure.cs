namespace Korvessa.Engine;

/// <summary>
/// A carved playing piece, or a part of one such as a sword or a hat: rigid parts, each carried by one bone.
/// </summary>
public sealed class Figure : Asset, IBinaryAsset<Figure>
{
    /// <summary>For close views, for the game's usual distance, and plainest of all for its shadow.</summary>
    public Mesh near = new(), far = new(), shadow = new();
    public Skeleton skeleton = new();
    /// <summary>The layer of movements that suits what it holds, if it was carved with something in its hands.</summary>
    public string stance = "";
    /// <summary>For a weapon: the triggers of the movements in which it strikes or shoots.</summary>
    public string[] attacks = [];
    /// <summary>For a weapon: what is seen when it is used, by the names that the game gives such effects.</summary>
    public string[] effects = [];
    /// <summary>Names of what can't be seen, or held, together with it.</summary>
    public string[] covers = [];
    /// <summary>For a head: the cuts of hair that fit it, by their numbers.</summary>
    public string[] hair = [];
    /// <summary>The carver's choice for the three colours that a warband may change, and for skin.</summary>
    public Color[] colors = [Color.White, Color.White, Color.White, Color.White];

    /// <summary>To be seen in place of one that can't be loaded.</summary>
    public static readonly Figure StandIn = Pawn.Carve();

    /// <summary>The same for parts: plain pieces of wood.</summary>
    public static readonly Figure PlainHead = Pawn.CarveHead(), PlainStick = Pawn.CarveStick(Bone.Held), PlainStickLeft = Pawn.CarveStick(Bone.HeldL);

    public static Figure Read(BinaryReader reader) => new()
    {
        near = Mesh.Read(reader), far = Mesh.Read(reader), shadow = Mesh.Read(reader), skeleton = Skeleton.Read(reader),
        stance = reader.ReadString(), attacks = ReadWords(reader), effects = ReadWords(reader), covers = ReadWords(reader), hair = ReadWords(reader),
        colors = reader.ReadArray<Color>(),
    };

    public void Write(BinaryWriter writer)
    {
        near.Write(writer);
        far.Write(writer);
        shadow.Write(writer);
        skeleton.Write(writer);
        writer.Write(stance);
        foreach (var words in new[] { attacks, effects, covers, hair }) writer.Write(string.Join(',', words));
        writer.WriteArray(colors);
    }

    protected internal override void Hide()
    {
        near.Hide();
        far = shadow = new();
    }

    /// <summary>The same parts on somebody of another size, or who takes other steps.</summary>
    public Figure Built(Build build)
    {
        var other = (Figure)MemberwiseClone();
        other.skeleton = new() { build = build, secondGrip = skeleton.secondGrip };
        return other;
    }

    static string[] ReadWords(BinaryReader reader) => reader.ReadString().Split(',', StringSplitOptions.RemoveEmptyEntries);
}
