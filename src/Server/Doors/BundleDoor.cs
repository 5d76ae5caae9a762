using Microsoft.Extensions.FileProviders;

namespace Korvessa.Server;

/// <summary>Hands out the game's content, for games that were started with <c>--bundles</c>.</summary>
[Kind("bundles")]
sealed class BundleDoor : ServerPart
{
    public override void Open(WebApplication server)
    {
        string folder = BundleSource.ShippedFolder();
        if (!Directory.Exists(folder)) return;
        var files = new PhysicalFileProvider(folder);
        foreach (string channel in CurrentBundleVersion.channels)
            server.UseStaticFiles(new StaticFileOptions { FileProvider = files, RequestPath = $"/bundles/{channel}", ServeUnknownFileTypes = true });
    }
}
