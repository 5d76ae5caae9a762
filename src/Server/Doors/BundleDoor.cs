using Microsoft.Extensions.FileProviders;

namespace Korvessa.Server;

/// <summary>Hands out the game's content, for games that were started with <c>--bundles</c>.</summary>
[Kind("bundles")]
sealed class BundleDoor : ServerPart
{
    const string Root = "/bundles";

    /// <summary>A school class may fetch all content at once, and after that one of them every few minutes.</summary>
    const double AtOnce = 3L << 30, ASecond = 512 << 10;

    public override void Open(WebApplication server)
    {
        string folder = BundleSource.ShippedFolder();
        if (!Directory.Exists(folder)) return;
        Limits.Guard(server, Root, AtOnce / Limits.Piece, ASecond / Limits.Piece);
        var files = new PhysicalFileProvider(folder);
        foreach (string channel in CurrentBundleVersion.channels)
            server.UseStaticFiles(new StaticFileOptions { FileProvider = files, RequestPath = $"{Root}/{channel}", ServeUnknownFileTypes = true });
    }
}
