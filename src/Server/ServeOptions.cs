namespace Korvessa.Server;

/// <summary>How a server is set up: <c>./play serve --port 9000 --data ~/games</c>.</summary>
public sealed class ServeOptions
{
    const string Known = "--data, --port, --database, --redis, --open, --certificate, --key, --accounts, --mail and --sender";

    /// <summary>The folder for everything that the server keeps.</summary>
    public string data = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Korvessa", "server");

    /// <summary>0 takes any that is free.</summary>
    public int port = ServerAddress.DefaultPort;

    /// <summary>A PostgreSQL database such as "Host=localhost;Database=korvessa"; empty for a file in the folder.</summary>
    public string database = "";

    /// <summary>Where the servers of one database find each other, such as "10.0.0.7:6379"; empty if there is one alone.</summary>
    public string redis = "";

    /// <summary>What they call themselves there.</summary>
    public string cluster = "korvessa";

    /// <summary>The address of this computer at which others reach it, or "all" for each that it has; empty to stay among the programs here.</summary>
    public string open = "";

    /// <summary>Files with the certificate and its key; without them the server makes its own.</summary>
    public string certificate = "", key = "";

    /// <summary>The server that takes letters, such as "smtp.example.org:587"; empty to lay them into the folder "mail".</summary>
    public string mail = "";

    /// <summary>Nobody opens an account when there are so many.</summary>
    public int accounts = int.MaxValue;

    /// <summary>So much one player may ask; a test asks more.</summary>
    public int questionsASecond = 30;

    /// <summary>From whom letters come.</summary>
    public string sender = "korvessa@localhost";

    /// <exception cref="FormatException">Something can't be understood; the message says what.</exception>
    public static ServeOptions Read(ReadOnlySpan<string> args)
    {
        var options = new ServeOptions();
        for (int i = 0; i < args.Length; i += 2) options.Set(args[i], i + 1 < args.Length ? args[i + 1] : throw new FormatException($"{args[i]} needs a value behind it"));
        if (options.redis != "" && options.database == "") throw new FormatException("--redis is for several servers over one --database, which has to be named too");
        return options;
    }

    void Set(string name, string value)
    {
        switch (name)
        {
            case "--data": data = value; break;
            case "--port": port = int.TryParse(value, out int number) && number is >= 0 and < 65536 ? number : throw new FormatException($"\"{value}\" is no port"); break;
            case "--database": database = value; break;
            case "--redis": redis = value; break;
            case "--open": open = value; break;
            case "--certificate": certificate = value; break;
            case "--key": key = value; break;
            case "--accounts": accounts = int.TryParse(value, out int most) && most > 0 ? most : throw new FormatException($"\"{value}\" is no number of accounts"); break;
            case "--mail": mail = value; break;
            case "--sender": sender = value; break;
            default: throw new FormatException($"there is no option {name}, only {Known}");
        }
    }
}
