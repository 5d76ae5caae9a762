using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Korvessa.Content;

/// <summary>Makes the bundles whose sources or code changed, side by side.</summary>
public sealed class Packer(string content, string bundles, params Workshop[] workshops)
{
    /// <summary>What is known of a bundle that lies there.</summary>
    class Made
    {
        /// <summary>Each state of sources and code that is known to give just this file; a debug build has other code than a release.</summary>
        public List<string> prints = [];
        public string checksum = "";
        public long size;
    }

    class Register
    {
        public SortedDictionary<string, Made> bundles = new(StringComparer.Ordinal);
        public SortedDictionary<string, string> code = new(StringComparer.Ordinal);
        public string program = "";
    }

    const int PrintsKept = 8;

    /// <summary>Told how many bundles of how many are done.</summary>
    public Action<int, int>? progress;

    readonly List<string> faults = [], remarks = [];

    /// <summary>What the last packing leaves to do, in whole sentences.</summary>
    public IReadOnlyList<string> Remarks => remarks;

    string RegisterFile => Path.Combine(bundles, "made.json");

    /// <returns>What is wrong with the content, all at once; nothing if every bundle is made.</returns>
    public IReadOnlyList<string> Pack()
    {
        var old = ReadRegister();
        var all = workshops.Concat(PlainFolders()).ToList();
        foreach (var same in all.GroupBy(workshop => workshop.Bundle).Where(same => same.Count() > 1))
            faults.Add($"bundle {same.Key} is made by {string.Join(" and by ", same.Select(workshop => workshop.GetType().Name))}");
        var register = new Register { program = CodePrint.OfProgram() };
        bool sameProgram = old.program == register.program;
        foreach (var workshop in all)
            register.code[workshop.Bundle] = workshop is PlainData ? register.program // checked against the classes that read it
                : sameProgram && old.code.TryGetValue(workshop.Bundle, out var print) ? print
                : CodePrint.Of(workshop.GetType());

        int done = 0;
        // One by one, or somebody would take two slow ones while others have nothing left to do.
        Parallel.ForEach(Partitioner.Create(all, EnumerablePartitionerOptions.NoBuffering), MakeOne);
        RemoveOthers(register);
        if (faults.Count == 0) WriteList(register);
        Write(RegisterFile, Encoding.UTF8.GetBytes(Json.Write(register, indented: true)));
        return faults;

        void MakeOne(Workshop workshop)
        {
            var made = MakeIfChanged(workshop, old.bundles.GetValueOrDefault(workshop.Bundle), register.code[workshop.Bundle]);
            lock (register)
            {
                if (made != null) register.bundles[workshop.Bundle] = made;
                progress?.Invoke(++done, all.Count);
            }
        }
    }

    /// <summary>What is known of the bundles that lie there; nothing if that is damaged, and then all are made anew.</summary>
    Register ReadRegister()
    {
        try { return File.Exists(RegisterFile) ? Json.Read<Register>(File.ReadAllText(RegisterFile)) : new(); }
        catch (JsonException) { return new(); }
    }

    /// <summary>One of each workshop that there is.</summary>
    public static Workshop[] AllWorkshops() => [.. typeof(Workshop).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Workshop)) && !type.IsAbstract && type.GetConstructor([]) != null)
        .Select(type => (Workshop)Activator.CreateInstance(type)!)];

    /// <summary>Makes one bundle now, without writing a file.</summary>
    public BundleWriter Make(string bundle) => Make(workshops.Concat(PlainFolders()).FirstOrDefault(workshop => workshop.Bundle == bundle)
        ?? throw new ArgumentException($"nothing makes a bundle \"{bundle}\""));

    BundleWriter Make(Workshop workshop)
    {
        var bundle = new BundleWriter(workshop.Bundle);
        workshop.Make(bundle, new ContentFolder(content, [.. workshop.Sources.DefaultIfEmpty("-")]));
        return bundle;
    }

    IEnumerable<Workshop> PlainFolders()
    {
        var taken = workshops.SelectMany(workshop => workshop.Sources.Append(workshop.Bundle)).ToHashSet();
        return Directory.GetDirectories(content, "*", SearchOption.AllDirectories)
            .Where(folder => PlainData.FilesIn(folder).Any())
            .Select(folder => Path.GetRelativePath(content, folder).Replace('\\', '/'))
            .Where(name => !taken.Any(source => name == source || name.StartsWith(source + "/")))
            .Select(name => new PlainData(name));
    }

    Made? MakeIfChanged(Workshop workshop, Made? old, string code)
    {
        string file = Path.Combine(bundles, workshop.Bundle + BundleSource.Extension);
        try
        {
            string print = $"{code}-{PrintOfSources(workshop)}";
            if (old != null && old.prints.Contains(print) && File.Exists(file) && ChecksumOf(File.ReadAllBytes(file)) == old.checksum) return old;
            var watch = Stopwatch.StartNew();
            var data = Make(workshop).ToBytes();
            if (workshop.remark != "") lock (remarks) remarks.Add(workshop.remark);
            Write(file, data);
            Console.WriteLine($"{workshop.Bundle}: {data.Length / 1024} KB in {watch.Elapsed.TotalSeconds:0.0} s");
            string checksum = ChecksumOf(data);
            if (old?.checksum != checksum) old = new Made { checksum = checksum, size = data.Length };
            old.prints.Remove(print); // it is known if only the file was missing or damaged
            if (old.prints.Count == PrintsKept) old.prints.RemoveAt(0);
            old.prints.Add(print);
            return old;
        }
        catch (Exception error)
        {
            string told = error is InvalidDataException or IOException ? error.Message : error.ToString();
            lock (faults) faults.Add($"bundle {workshop.Bundle} can't be made: {told}");
            return old; // the game goes on with the last good one
        }
    }

    static string ChecksumOf(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data));

    string PrintOfSources(Workshop workshop)
    {
        var hash = new XxHash128();
        foreach (string source in workshop.Sources)
        {
            string path = Path.Combine(content, source);
            if (!Directory.Exists(path) && !File.Exists(path)) throw new InvalidDataException($"there is no content/{source}");
            var files = File.Exists(path) ? [path] : Directory.GetFiles(path, "*", SearchOption.AllDirectories);
            foreach (string file in files.Order(StringComparer.Ordinal))
            {
                hash.Append(Encoding.UTF8.GetBytes(Path.GetRelativePath(content, file).Replace('\\', '/') + "\0"));
                hash.Append(XxHash128.Hash(File.ReadAllBytes(file)));
            }
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    void RemoveOthers(Register register)
    {
        if (!Directory.Exists(bundles)) return;
        foreach (string file in Directory.GetFiles(bundles, "*" + BundleSource.Extension, SearchOption.AllDirectories))
        {
            string name = Path.ChangeExtension(Path.GetRelativePath(bundles, file), null).Replace('\\', '/');
            if (name != BundleList.Home && !register.bundles.ContainsKey(name)) File.Delete(file);
        }
    }

    /// <summary>Lists all bundles in one of their own, so that a player's game knows what to fetch and what it has already.</summary>
    void WriteList(Register register)
    {
        var list = new BundleList();
        foreach (var (name, made) in register.bundles)
            list.bundles.Add(new BundleList.Entry { name = name, checksum = made.checksum, size = made.size });
        var bundle = new BundleWriter(BundleList.Home);
        bundle.AddRecord(BundleList.Name, list);
        var data = bundle.ToBytes();
        Write(Path.Combine(bundles, BundleList.Home + BundleSource.Extension), data);
        uint version = XxHash32.HashToUInt32(data) & int.MaxValue;
        Write(Path.Combine(bundles, "version.txt"), Encoding.UTF8.GetBytes(FormattableString.Invariant($"{version}")));
    }

    static void Write(string file, byte[] data)
    {
        if (File.Exists(file) && data.AsSpan().SequenceEqual(File.ReadAllBytes(file))) return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        new FolderStorage(Path.GetDirectoryName(file)!).Write(file, data);
    }
}
