using System.Reflection;

namespace Korvessa.Engine;

/// <summary>
/// Something that is loaded from a bundle by its name. Most are records written as JSON, where the file says by the
/// mark of the class what it is: <c>[Kind("sword")] class Sword : Asset</c> and <c>{ "kind": "sword", "damage": 3 }</c>.
/// Loaded assets belong to all worlds together, so nobody may change one.
/// </summary>
/// <remarks>
/// A field that holds another asset, or an array or list of them, is written as "bundle,asset"; those are loaded too.
/// </remarks>
public abstract class Asset
{
    /// <summary>The name by which it was loaded.</summary>
    public string AssetName { get; internal set; } = "";

    public string Bundle { get; internal set; } = "";

    /// <summary>Lets go of what is only there to be seen, for nobody will look.</summary>
    protected internal virtual void Hide() { }

    /// <summary>One of the same content for somebody who needs his own. What is not content is as the class sets it.</summary>
    protected Asset Copy()
    {
        var copy = (Asset)Activator.CreateInstance(GetType())!;
        (copy.Bundle, copy.AssetName) = (Bundle, AssetName);
        foreach (var field in GetType().GetFields(BindingFlags.Public | BindingFlags.Instance)) field.SetValue(copy, field.GetValue(this));
        return copy;
    }

    public override string ToString() => $"{Bundle},{AssetName}";
}

/// <summary>A plain text of a bundle.</summary>
public sealed class TextAsset : Asset, IBinaryAsset<TextAsset>
{
    public string text = "";

    public static TextAsset Read(BinaryReader reader) => new() { text = new StreamReader(reader.BaseStream).ReadToEnd() };

    public void Write(BinaryWriter writer) => writer.Write(System.Text.Encoding.UTF8.GetBytes(text));
}
