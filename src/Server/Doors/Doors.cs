using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Korvessa.Server;

/// <summary>Where the server listens: plainly to programs of this computer, and to all others only through TLS.</summary>
sealed class Doors
{
    const string All = "all";

    readonly X509Certificate2Collection certificates = [];
    readonly ServeOptions options;

    /// <exception cref="FormatException">An address or a certificate can't be used.</exception>
    internal Doors(ServeOptions options)
    {
        this.options = options;
        if (options.open == All || Outside.Any()) certificates = options.certificate == "" ? [OwnCertificate.In(options.data)] : Given(options);
    }

    /// <summary>Where others can reach this computer now. It may get another address at any time, and its first one late.</summary>
    IEnumerable<IPAddress> Outside =>
        (options.open switch { "" => [], All => OwnAddresses(), _ => [Read(options.open)] }).Where(address => !IPAddress.IsLoopback(address));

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
        TcpListener[] probes = options.open == All ? [TcpListener.Create(options.port)]
            : [.. Outside.Prepend(IPAddress.Loopback).Select(address => new TcpListener(address, options.port))];
        foreach (var probe in probes)
        {
            using var door = probe;
            try { door.Start(); }
            catch (SocketException error) when (error.SocketErrorCode is SocketError.AddressNotAvailable or SocketError.InvalidArgument)
            {
                throw new IOException($"This computer doesn't have the address {options.open}. Name one of its own behind --open, or \"all\".", error);
            }
            catch (SocketException error)
            {
                throw new IOException($"The server can't listen at {door.LocalEndpoint}, perhaps because another program does. "
                    + $"Name another port behind --port. ({error.Message})", error);
            }
        }
    }

    internal void Open(KestrelServerOptions kestrel)
    {
        // The newer ways of speaking let one line hold a hundred questions at once, and no game uses them.
        kestrel.ConfigureEndpointDefaults(door => door.Protocols = HttpProtocols.Http1);
        if (options.open == All)
        {
            kestrel.ListenAnyIP(options.port, LetIn);
            return;
        }
        kestrel.Listen(IPAddress.Loopback, options.port);
        foreach (var address in Outside) kestrel.Listen(address, options.port, UseTls);
    }

    void UseTls(ListenOptions door) =>
        door.UseHttps(tls => (tls.ServerCertificate, tls.ServerCertificateChain) = (certificates[0], certificates));

    /// <summary>One door for all: it looks at who comes, for nobody elsewhere can come from this computer's own address.</summary>
    void LetIn(ListenOptions door)
    {
        ConnectionDelegate plain = null!;
        door.Use(secret => line => line.RemoteEndPoint is IPEndPoint { Address: var from } && IPAddress.IsLoopback(from) ? plain(line) : secret(line));
        UseTls(door);
        door.Use(next => plain = next); // what comes behind the TLS
    }

    /// <summary>Why a given certificate brings nobody in; empty if it may.</summary>
    internal string FaultOfCertificate(DateTimeOffset now)
    {
        if (options.certificate == "") return "";
        if (certificates.Count == 0) return $"{options.certificate} is of no use as long as no --open lets others in.";
        if (now >= certificates[0].NotBefore && now <= certificates[0].NotAfter) return "";
        return $"{options.certificate} holds only from {certificates[0].NotBefore:yyyy-MM-dd} to {certificates[0].NotAfter:yyyy-MM-dd}, so today nobody "
            + "elsewhere trusts this server. Renew it, and open the server again.";
    }

    /// <summary>What friends type to play here. A given certificate holds for a name alone.</summary>
    internal IEnumerable<string> Invitations()
    {
        if (certificates.Count == 0) return [];
        if (options.certificate != "")
        {
            string name = certificates[0].GetNameInfo(X509NameType.DnsName, false);
            return [$"./play --server https://{name.Replace("*", "NAME")}:{options.port}"]; // it may hold for all of a domain
        }
        string proof = certificates[0].GetCertHashString(HashAlgorithmName.SHA256).ToLowerInvariant();
        return Outside.Select(address => $"./play --server https://{new IPEndPoint(address, options.port)}#{proof}");
    }
}
