using System.Runtime.InteropServices;

namespace Korvessa.Server;

/// <summary>Other users of this computer read nothing of what the server keeps.</summary>
static class OwnFiles
{
    const uint RightsOfOthers = 0b000_111_111;

    /// <summary>Backups, too, that lie in the folder under their usual names. Whatever else is there may be somebody else's.</summary>
    static readonly string[] names = ["server.db*", "before-update*", "certificate.pfx"];

    [DllImport("libc", EntryPoint = "umask")]
    static extern uint Withhold(uint rights);

    /// <summary>From now on this program, and whatever it starts, makes files and folders for its own user alone.</summary>
    /// <param name="folder">Where the server's data are; older ones become so too.</param>
    internal static void Protect(string folder)
    {
        if (OperatingSystem.IsWindows()) return; // there others can't look into a user's folders
        Withhold(RightsOfOthers);
        if (!Directory.Exists(folder)) return;
        foreach (string file in names.SelectMany(name => Directory.GetFiles(folder, name)))
            try { File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite); }
            catch (UnauthorizedAccessException) { } // it belongs to whoever usually runs the server
    }
}
