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

    /// <param name="text">Plain letters, in lines of a letter's width.</param>
    /// <exception cref="SmtpException">Nobody took the letter.</exception>
    internal async Task Send(string address, string subject, string text)
    {
        using var way = Way();
        using var letter = new MailMessage(options.sender, address, subject, text.ReplaceLineEndings("\r\n")) { BodyTransferEncoding = TransferEncoding.SevenBit };
        letter.Headers["Message-ID"] = $"<{Guid.NewGuid():N}@{letter.From!.Host}>"; // many take a letter without one for unwanted
        try { await way.SendMailAsync(letter).WaitAsync(patience, time); } // its own way to give up doesn't work before it is connected
        catch (TimeoutException error) { throw new SmtpException($"{options.mail} didn't take the letter within {patience.TotalSeconds} seconds", error); }
    }

    SmtpClient Way()
    {
        if (options.mail == "")
        {
            string folder = Path.GetFullPath(Path.Combine(options.data, "mail"));
            Directory.CreateDirectory(folder);
            return new SmtpClient { DeliveryMethod = SmtpDeliveryMethod.SpecifiedPickupDirectory, PickupDirectoryLocation = folder };
        }
        var parts = options.mail.Split(':');
        var way = new SmtpClient(parts[0], parts.Length > 1 ? int.Parse(parts[1]) : Port) { EnableSsl = parts[0] is not ("localhost" or "127.0.0.1") };
        if (Environment.GetEnvironmentVariable(Login) is { } login && login.Split(':', 2) is [var name, var password]) way.Credentials = new NetworkCredential(name, password);
        return way;
    }
}
