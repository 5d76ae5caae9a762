using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Korvessa.Server;

/// <summary>A certificate that the server has made itself. Nobody vouches for it, so friends get its fingerprint with the address.</summary>
static class OwnCertificate
{
    const int Years = 20;

    /// <summary>Always the same one, or friends would have to type another line.</summary>
    internal static X509Certificate2 In(string folder)
    {
        string file = Path.Combine(folder, "certificate.pfx");
        if (!File.Exists(file)) new FolderStorage(folder).Write(file, Make());
        try { return X509CertificateLoader.LoadPkcs12FromFile(file, null); }
        catch (CryptographicException error)
        {
            throw new FormatException($"{file} is damaged. Without it the server makes another, and friends need another line. {error.Message}", error);
        }
    }

    static byte[] Make()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Korvessa", key, HashAlgorithmName.SHA256);
        var now = TimeProvider.System.GetUtcNow();
        using var certificate = request.CreateSelfSigned(now.AddDays(-1), now.AddYears(Years)); // a friend's clock may be slow
        return certificate.Export(X509ContentType.Pkcs12);
    }
}
