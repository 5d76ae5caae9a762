using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Korvessa.Tests;

/// <summary>Servers that show a certificate of their own making.</summary>
public class SecretLineTests
{
    [TestCase("its own", ExpectedResult = "200 False")]
    [TestCase("another", ExpectedResult = "0 True")]
    [TestCase("", ExpectedResult = "0 True")] // no authority knows it
    public string OnlyTheNamedCertificateIsTrusted(string named)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var certificate = new CertificateRequest("CN=friends", key, HashAlgorithmName.SHA256).CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.MaxValue);
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var serving = Answer(listener, certificate);
        string own = certificate.GetCertHashString(HashAlgorithmName.SHA256).ToLowerInvariant();

        using var world = new World();
        var line = new SecretLine(named == "another" ? new string('0', own.Length) : named == "" ? "" : own);
        var request = world.Part<Web>().Send(new HttpRequestMessage(HttpMethod.Get, $"https://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/"), line);
        world.Run(frames: 1);
        string heard = serving.GetAwaiter().GetResult();
        Assert.That(heard != "", Is.EqualTo(request.Status == 200), "a stranger learns nothing");
        return $"{request.Status} {request.IsDistrusted}";
    }

    /// <returns>What the server has heard; nothing if nobody trusted it.</returns>
    static async Task<string> Answer(TcpListener listener, X509Certificate2 certificate)
    {
        using var client = await listener.AcceptTcpClientAsync();
        await using var secret = new SslStream(client.GetStream());
        try
        {
            await secret.AuthenticateAsServerAsync(certificate);
            var heard = new byte[4096];
            int length = await secret.ReadAsync(heard);
            if (length > 0) await secret.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8.ToArray());
            return System.Text.Encoding.ASCII.GetString(heard, 0, length);
        }
        catch (Exception error) when (error is IOException or System.Security.Authentication.AuthenticationException) { return ""; }
    }
}
