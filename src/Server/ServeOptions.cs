using System.Net;
using System.Net.Mail;
using Npgsql;

namespace Korvessa.Server;

/// <summary>Where a server's data are.</summary>
public class DataOptions : IOptions
{
    /// <summary>The folder for everything that the server keeps.</summary>
    [Option("--data FOLDER", "where everything is kept, else in your own data folder")]
    public string data = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Korvessa", "server");

    /// <summary>A PostgreSQL database; empty for a file in the folder.</summary>
    [Option("--database \"Host=localhost;Database=korvessa\"", "keeps the data in PostgreSQL instead")]
    public string database = "";

    public virtual void Check()
    {
        OpenSsl.Check();
        if (database == "") return;
        try
        {
            if (new NpgsqlConnectionStringBuilder(database).Host != null) return;
        }
        catch (ArgumentException) { }
        throw new CommandException($"--database needs a place such as \"Host=localhost;Database=korvessa\", not \"{database}\"");
    }
}

/// <summary>How a server is set up: <c>./play serve --port 9000 --data ~/games</c>.</summary>
public sealed class ServeOptions : DataOptions
{
    /// <summary>0 takes any that is free.</summary>
    [Option("--port 9000", "another port than the usual one", least: 0, most: 65535)]
    public int port = ServerAddress.DefaultPort;

    /// <summary>The address of this computer at which others reach it, or "all" for each that it has; empty to stay among the programs here.</summary>
    [Option("--open all", "lets others in, at one of this computer's addresses or at all")]
    public string open = "";

    /// <summary>Files with the certificate and its key; without them the server makes its own.</summary>
    [Option("--certificate FILE", "a certificate for the server's name, else it makes its own")]
    public string certificate = "";

    [Option("--key FILE", "the certificate's key")]
    public string key = "";

    /// <summary>Nobody opens an account when there are so many.</summary>
    [Option("--accounts 50", "when there are so many, nobody opens another", least: 1)]
    public int accounts = int.MaxValue;

    /// <summary>The server that takes letters; empty to lay them into the folder "mail".</summary>
    [Option("--mail smtp.example.org:587", "sends new passwords to players who have forgotten theirs")]
    public string mail = "";

    [Option("--sender games@example.org", "from whom they come")]
    public string sender = "korvessa@localhost";

    /// <summary>Where the servers of one database find each other; empty if there is one alone.</summary>
    [Option("--redis 10.0.0.7:6379", "where several servers of one database find each other")]
    public string redis = "";

    /// <summary>What they call themselves there.</summary>
    public string cluster = "korvessa";

    /// <summary>So much one player may ask; a test asks more.</summary>
    public int questionsASecond = 30;

    public override void Check()
    {
        base.Check();
        if (redis != "" && database == "") throw new CommandException("--redis is for several servers over one --database, which has to be named too");
        if (open is not ("" or "all") && (!IPAddress.TryParse(open, out var address) || address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any)))
            throw new CommandException($"--open needs one of this computer's addresses or \"all\", not \"{open}\"");
        if (mail != "" && !(Uri.TryCreate($"smtp://{mail}", UriKind.Absolute, out var post) && post.Authority.Equals(mail, StringComparison.OrdinalIgnoreCase)))
            throw new CommandException($"--mail needs a server such as smtp.example.org:587, not \"{mail}\"");
        if (!MailAddress.TryCreate(sender, out _)) throw new CommandException($"--sender needs a mail address, not \"{sender}\"");
    }
}
