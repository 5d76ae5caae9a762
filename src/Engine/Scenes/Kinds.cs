using System.Reflection;

namespace Korvessa.Engine;

/// <summary>Gives a class the name by which content and code ask for it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public class KindAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>
/// Finds classes by the names they are marked with: a new scene, spell or ability is one new file, and no list
/// has to be extended. Only marked classes can be named, never any other type.
/// </summary>
public static class Kinds
{
    /// <summary>A new <typeparamref name="T"/> of the named kind, or null if no class bears the name.</summary>
    public static T? Make<T>(string name) where T : class =>
        Find<T>(name) is { } type ? (T)Activator.CreateInstance(type)! : null;

    public static Type? Find<T>(string name) => KindsOf<T>.byName.GetValueOrDefault(name);

    public static IEnumerable<string> Names<T>() => KindsOf<T>.byName.Keys;

    static class KindsOf<T>
    {
        internal static readonly Dictionary<string, Type> byName = Collect();

        static Dictionary<string, Type> Collect()
        {
            var found = new SortedDictionary<string, Type>(StringComparer.Ordinal);
            foreach (var type in OwnTypes.Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T))))
                foreach (var mark in type.GetCustomAttributes<KindAttribute>(inherit: false))
                    if (!found.TryAdd(mark.Name, type))
                        throw new InvalidOperationException($"{type} and {found[mark.Name]} are both called \"{mark.Name}\"");
            return new Dictionary<string, Type>(found);
        }
    }

    /// <summary>The types of all that knows the engine; what the class library brings can hold no marks.</summary>
    internal static readonly Type[] OwnTypes = [.. OwnAssemblies().SelectMany(assembly => assembly.GetTypes())];

    static List<Assembly> OwnAssemblies()
    {
        var engine = typeof(Kinds).Assembly.GetName().Name ?? "";
        string house = engine.Split('.')[0] + ".";
        List<Assembly> own = [.. AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly.GetName().Name == engine || assembly.GetReferencedAssemblies().Any(name => name.Name == engine))];
        // Some may be asked for by name only, so that nothing has loaded them yet. The list grows while it is walked.
        for (int i = 0; i < own.Count; i++)
            foreach (var name in own[i].GetReferencedAssemblies())
                if (name.Name?.StartsWith(house) == true && !own.Exists(known => known.GetName().Name == name.Name)) own.Add(Assembly.Load(name));
        return own;
    }
}
