namespace Korvessa;

/// <summary>
/// A public field that is set by what somebody types. Its form shows how: "--port 9000" goes by its name, "--show" too but
/// for a bool, "FILE" goes by its place, "[FILE]" may be missing, and "FILE ..." takes all there are.
/// </summary>
/// <param name="help">What it does, for the line beside the form.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OptionAttribute(string form, string help, int least = int.MinValue, int most = int.MaxValue) : Attribute
{
    public string Form => form;

    public string Help => help;

    /// <summary>The bounds of a number.</summary>
    public (int least, int most) Bounds => (least, most);
}

/// <summary>Whose options can be wrong in a way that no type and no bounds show.</summary>
public interface IOptions
{
    /// <exception cref="FormatException">They can't be used; the message says why.</exception>
    void Check();
}
