using System.Net.Security;
using System.Security.Cryptography;

namespace Korvessa.Engine;

/// <summary>The way to a server that is told secrets: it can't send them on to anybody else.</summary>
/// <param name="fingerprint">The SHA-256 digest, in hexadecimal, of the only certificate that may answer; empty to trust those of known authorities.</param>
public sealed class SecretLine(string fingerprint)
{
    internal readonly HttpMessageInvoker network = new(new SocketsHttpHandler
    {
        ConnectTimeout = TimeSpan.FromSeconds(10), AllowAutoRedirect = false, UseCookies = false,
        SslOptions = { RemoteCertificateValidationCallback = Trust(fingerprint) },
    });

    /// <summary>Judges the certificate that a server shows; null leaves it to the system.</summary>
    public static RemoteCertificateValidationCallback? Trust(string fingerprint) => fingerprint == "" ? null
        : (_, shown, _, _) => fingerprint.Equals(shown?.GetCertHashString(HashAlgorithmName.SHA256), StringComparison.OrdinalIgnoreCase);
}
