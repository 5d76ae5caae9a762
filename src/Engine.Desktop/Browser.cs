using System.ComponentModel;
using System.Diagnostics;

namespace Korvessa.Engine.Desktop;

/// <summary>The player's own browser.</summary>
static class Browser
{
    /// <param name="address">Goes over as one argument, whatever stands in it.</param>
    internal static void Open(string address)
    {
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]);
        try { Process.Start(start)?.Dispose(); }
        catch (Win32Exception error) { Log.Warning($"{address} can't be shown: {error.Message}"); }
    }
}
