using System.Collections;
using System.Reflection;
using System.Text;

namespace Korvessa.Tests.Battle;

/// <summary>
/// Writes down all that decides how a battle goes on: whatever the rules, the sides, the warriors and their spells keep, and the dice.
/// What is only seen is left out, and so is what a person is about to choose.
/// </summary>
sealed class WholeState
{
    const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Type[] deciding = [typeof(Ruleset), typeof(Player), typeof(Character), typeof(StatLine)];

    readonly StringBuilder text = new();
    readonly Dictionary<object, int> known = new(ReferenceEqualityComparer.Instance);

    internal static string[] Tell(Ruleset rules)
    {
        var state = new WholeState();
        state.Write("rules", rules);
        state.Write("common dice", CommonDice.Current);
        return state.text.ToString().Split('\n');
    }

    void Write(string name, object? value)
    {
        if (value is null or Delegate or World || value is Component part && !deciding.Any(type => type.IsInstanceOfType(part))) return;
        text.Append('\n').Append(name).Append(": ");
        bool isOurs = value.GetType().Namespace?.StartsWith("Korvessa") == true && value is not Enum;
        if (value is string || !isOurs && value is not IEnumerable) text.Append(FormattableString.Invariant($"{value}"));
        else if (!known.TryAdd(value, known.Count)) text.Append('#').Append(known[value]);
        else if (value is SceneObject thing) text.Append(FormattableString.Invariant($"{thing.Position} {thing.Rotation}"));
        else if (value is IEnumerable several)
            foreach (object? one in several) Write(name, one);
        else
        {
            Write("place", (value as Component)?.Host);
            for (var type = value.GetType(); type != null && type != typeof(Component); type = type.BaseType)
                if (type != typeof(LocalPlayer))
                    foreach (var field in type.GetFields(OwnFields)) Write($"{value.GetType().Name}.{field.Name}", field.GetValue(value));
        }
    }
}
