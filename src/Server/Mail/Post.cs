using System.Net;
using System.Net.Mail;
using System.Net.Mime;

namespace Korvessa.Server;

/// <summary>Sends letters to players, or lays them into a folder where the operator finds them.</summary>
sealed class Post(ServeOptions options, TimeProvider time)
{
    const int Port = 587;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    /// <summary>Where the name and password for the mail server are read, "name:password", so that no list of programs shows them.</summary>
    const string Login = "KORVESSA_MAIL";

    string Folder => Path.GetFullPath(Path.Combine(options.data, "mail"));

    /// <param name="text">Plain letters, in lines of a letter's width.</param>
    /// <exception cref="SmtpException">Nobody took the letter.</exception>
    internal async Task Send(int account, string address, string subject, string text)
    {
        using var letter = new MailMessage(options.sender, address, subject, text.ReplaceLineEndings("\r\n"));
        letter.BodyTransferEncoding = TransferEncoding.SevenBit;
        letter.Headers["Message-ID"] = $"<{Guid.NewGuid():N}@{letter.From!.Host}>"; // many take a letter without one for unwanted
        if (options.mail == "")
        {
            await Lay(letter, account);
            return;
        }
        using var way = Way();
        try { await way.SendMailAsync(letter).WaitAsync(patience, time); } // its own way to give up doesn't work before it is connected
        catch (TimeoutException error) { throw new SmtpException($"{options.mail} didn't take the letter within {patience.TotalSeconds} seconds", error); }
    }

    SmtpClient Way()
    {
        var parts = options.mail.Split(':');
        bool isHere = parts[0] is "localhost" or "127.0.0.1";
        var way = new SmtpClient(parts[0], parts.Length > 1 ? int.Parse(parts[1]) : Port) { EnableSsl = !isHere };
        if (Environment.GetEnvironmentVariable(Login) is { } login && login.Split(':', 2) is [var name, var password])
            way.Credentials = new NetworkCredential(name, password);
        return way;
    }

    /// <summary>Each account has one letter at most, under its number.</summary>
    async Task Lay(MailMessage letter, int account)
    {
        string own = Path.Combine(Folder, $"{account}");
        Directory.CreateDirectory(own);
        using var way = new SmtpClient { DeliveryMethod = SmtpDeliveryMethod.SpecifiedPickupDirectory, PickupDirectoryLocation = own };
        await way.SendMailAsync(letter);
        File.Move(Directory.GetFiles(own).First(), FileOf(account), overwrite: true);
        Directory.Delete(own, recursive: true);
    }

    string FileOf(int account) => Path.Combine(Folder, $"{account}.eml");

    /// <summary>The operator's copy has served its purpose. It holds a password.</summary>
    internal void Burn(int account) => File.Delete(FileOf(account));

    /// <summary>The same for all letters but those that still open an account.</summary>
    internal void BurnAllBut(IEnumerable<int> accounts)
    {
        if (!Directory.Exists(Folder)) return;
        foreach (string letter in Directory.GetFiles(Folder).Except(accounts.Select(FileOf))) File.Delete(letter);
    }
}
