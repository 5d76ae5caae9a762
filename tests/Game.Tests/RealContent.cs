using System.Collections.Concurrent;
using Korvessa.Content;

namespace Korvessa.Tests;

/// <summary>
/// The game's own content for tests that need it: <c>new World { bundles = RealContent.Bundles("core", "warbands") }</c>.
/// Only the named bundles are made, each once a run.
/// </summary>
static class RealContent
{
    static readonly BundleSource source = new();
    static readonly ConcurrentDictionary<string, Lazy<bool>> made = new();

    static readonly Packer packer = new(Path.Combine(Root(), "content"), "", Packer.AllWorkshops());

    internal static BundleSource Bundles(params string[] names)
    {
        foreach (string name in names)
            _ = made.GetOrAdd(name, _ => new(() => { source.Add(packer.Make(name)); return true; })).Value;
        return source;
    }

    /// <summary>A copy of all that authors edit, in a folder of its own, to be changed and deleted.</summary>
    internal static string Copy()
    {
        string real = Path.Combine(Root(), "content"), content = Directory.CreateTempSubdirectory("korvessa").FullName;
        foreach (string file in Directory.GetFiles(real, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(content, Path.GetRelativePath(real, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        return content;
    }

    internal static string Root()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder != null && !File.Exists(Path.Combine(folder, "Korvessa.slnx"))) folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException($"{AppContext.BaseDirectory} lies in no checkout of the game");
    }
}
