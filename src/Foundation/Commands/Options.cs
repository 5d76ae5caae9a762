using System.Globalization;
using System.Reflection;

namespace Korvessa;

/// <summary>What can be typed behind a command: the fields marked with <see cref="OptionAttribute"/> of one object or of several.</summary>
public sealed class Options(params object[] owners)
{
    readonly List<Option> all = [.. from owner in owners
                                    from field in owner.GetType().GetFields()
                                    let mark = field.GetCustomAttribute<OptionAttribute>()
                                    where mark != null
                                    select new Option(owner, field, mark)];

    /// <summary>One of the fields, and how it is typed.</summary>
    sealed record Option(object Owner, FieldInfo Field, OptionAttribute Mark)
    {
        internal string Name => Mark.Form.Split(' ')[0];

        internal bool IsNamed => Name[0] == '-';

        internal bool IsSwitch => Field.FieldType == typeof(bool);

        internal bool IsList => Field.FieldType == typeof(string[]);

        internal void Set(object value) => Field.SetValue(Owner, value);

        internal void Read(string text)
        {
            var (least, most) = Mark.Bounds;
            if (Field.FieldType != typeof(int)) Set(text);
            else if (int.TryParse(text, CultureInfo.InvariantCulture, out int number) && number >= least && number <= most) Set(number);
            else throw new CommandException($"{Name} has to be a whole number from {least} to {most}, not \"{text}\"");
        }
    }

    /// <summary>How each is typed, and what it does.</summary>
    public IEnumerable<(string form, string help)> Help => all.Select(option => (option.Mark.Form, option.Mark.Help));

    /// <returns>The one of those known that is meant, whether written in capitals or not.</returns>
    /// <exception cref="CommandException">It is none of them.</exception>
    public static string OneOf(string[] known, string given, string what) =>
        Array.Find(known, name => name.Equals(given, StringComparison.OrdinalIgnoreCase))
        ?? throw new CommandException($"there is no {what} \"{given}\", only {string.Join(", ", known)}");

    /// <exception cref="FormatException">Something can't be understood; the message says what.</exception>
    public void Read(params string[] args)
    {
        var placed = new List<string>();
        for (int i = 0; i < args.Length; i++)
            if (!IsName(args[i])) placed.Add(args[i]);
            else if (all.Find(option => option.Name == args[i]) is not { } option)
                throw new CommandException($"there is no option {args[i]}, only {string.Join(", ", Names)}");
            else if (option.IsSwitch) option.Set(true);
            else if (i + 1 < args.Length && args[i + 1] != "" && !IsName(args[i + 1])) option.Read(args[++i]);
            else throw new CommandException($"{option.Name} needs a value behind it, such as {option.Mark.Form}");
        ReadPlaced(placed);
        foreach (var owner in owners.OfType<IOptions>()) owner.Check();
    }

    IEnumerable<string> Names => all.Where(option => option.IsNamed).Select(option => option.Name).DefaultIfEmpty("--help");

    static bool IsName(string word) => word.StartsWith("--", StringComparison.Ordinal);

    void ReadPlaced(List<string> words)
    {
        int next = 0;
        foreach (var option in all.Where(option => !option.IsNamed))
            if (next == words.Count && option.Name[0] != '[') throw new CommandException($"{option.Name} is missing: {option.Mark.Help}");
            else if (next == words.Count) return;
            else if (!option.IsList) option.Read(words[next++]);
            else
            {
                option.Set(words.Skip(next).ToArray());
                return;
            }
        if (next < words.Count) throw new CommandException($"nothing can be done with \"{words[next]}\" here");
    }
}
