using System.Runtime.InteropServices;

namespace Korvessa.Engine;

/// <summary>
/// What keeps secrets on Linux, on the way to a server and elsewhere. A system may come without it, and the class library ends the whole
/// program as soon as it needs it.
/// </summary>
public static class OpenSsl
{
    public static bool IsMissing { get; } =
        OperatingSystem.IsLinux() && !new[] { "libssl.so.4", "libssl.so.3", "libssl.so.1.1" }.Any(name => NativeLibrary.TryLoad(name, out _));

    /// <exception cref="FormatException">It is missing, and nothing can be done without it.</exception>
    public static void Check()
    {
        if (IsMissing) throw new FormatException("This needs OpenSSL, which is missing here.");
    }
}
