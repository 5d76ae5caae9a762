using System.Globalization;

namespace QN.Tech;

/// <summary>One stored setting. Its text is the same whatever language the system speaks.</summary>
public class SettingsEntry
{
    public string type = "";
    public object? value;
    readonly string unread = ""; // of a type that only a newer game knows

    public SettingsEntry(object value) => (type, this.value) = (value.GetType().FullName!, value);

    /// <exception cref="FormatException">The text is no value of its type.</exception>
    public SettingsEntry(string type, string text)
    {
        this.type = type;
        value = type switch
        {
            "System.String" => text,
            "System.Int32" => int.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture),
            "System.Boolean" => bool.Parse(text),
            "System.Single" => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture),
            _ => null,
        };
        if (value == null) unread = text;
    }

    public string Text => value switch
    {
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        null => unread,
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };
}
