using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Korvessa.Server;

/// <summary>Where the server listens: plainly to programs of this computer, and to all others only through TLS.</summary>
sealed class Doors
{
    readonly List<IPAddress> outside;
    readonly X509Certificate2Collection certificates = [];
    readonly ServeOptions options;

    /// <exception cref="FormatException">An address or a certificate can't be used.</exception>
    internal Doors(ServeOptions options)
    {
        this.options = options;
        outside = options.open switch { "" => [], "all" => [.. OwnAddresses()], _ => [Read(options.open)] };
        outside.RemoveAll(IPAddress.IsLoopback);
        if (outside.Count > 0) certificates = options.certificate == "" ? [OwnCertificate.In(options.data)] : Given(options);
    }

    static IPAddress Read(string address) => IPAddress.TryParse(address, out var read) ? read
        : throw new FormatException($"--open needs an address of this computer or \"all\", not \"{address}\"");

    static IEnumerable<IPAddress> OwnAddresses() =>
        from network in NetworkInterface.GetAllNetworkInterfaces()
        where network.OperationalStatus == OperationalStatus.Up
        from place in network.GetIPProperties().UnicastAddresses
        where place.Address is { AddressFamily: AddressFamily.InterNetwork } or { IsIPv6LinkLocal: false }
        select place.Address;

    static X509Certificate2Collection Given(ServeOptions options)
    {
        try
        {
            var chain = new X509Certificate2Collection();
            chain.ImportFromPemFile(options.certificate);
            using var first = X509Certificate2.CreateFromPemFile(options.certificate, options.key == "" ? null : options.key);
            chain[0] = X509CertificateLoader.LoadPkcs12(first.Export(X509ContentType.Pkcs12), null); // some systems need the key in this form
            return chain;
        }
        catch (Exception error) when (error is CryptographicException or IOException or UnauthorizedAccessException or ArgumentException)
        {
            throw new FormatException($"{options.certificate} can't be used as a certificate: {error.Message}", error);
        }
    }

    /// <exception cref="IOException">Somebody else listens there.</exception>
    internal void CheckFree()
    {
        foreach (var address in outside.Prepend(IPAddress.Loopback))
        {
            using var probe = new TcpListener(address, options.port);
            try { probe.Start(); }
            catch (SocketException error)
            {
                throw new IOException($"The server can't listen at port {options.port} of {address}, perhaps because another program does. "
                    + $"Name another behind --port. ({error.Message})", error);
            }
        }
    }

    internal void Open(KestrelServerOptions kestrel)
    {
        // The newer ways of speaking let one line hold a hundred questions at once, and no game uses them.
        kestrel.ConfigureEndpointDefaults(door => door.Protocols = HttpProtocols.Http1);
        kestrel.Listen(IPAddress.Loopback, options.port);
        foreach (var address in outside)
            kestrel.Listen(address, options.port, door =>
                door.UseHttps(tls => (tls.ServerCertificate, tls.ServerCertificateChain) = (certificates[0], certificates)));
    }

    /// <summary>What friends type to play here.</summary>
    internal IEnumerable<string> Invitations()
    {
        string proof = options.certificate == "" && outside.Count > 0 ? "#" + certificates[0].GetCertHashString(HashAlgorithmName.SHA256) : "";
        return outside.Select(address => $"./play --server {ServerAddress.Read($"https://{new IPEndPoint(address, options.port)}{proof}")}");
    }
}
