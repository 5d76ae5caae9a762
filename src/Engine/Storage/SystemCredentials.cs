using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.Versioning;
using System.Security.Cryptography;
using System.Text;

namespace Korvessa.Engine;

/// <summary>Files that only this user of this computer can open.</summary>
[SupportedOSPlatform("windows")]
sealed class WindowsCredentials(string folder) : CredentialStore
{
    string PathOf(string name) => Path.Combine(folder, name + ".secret");

    public override string? Read(string name) => File.Exists(PathOf(name))
        ? Encoding.UTF8.GetString(ProtectedData.Unprotect(File.ReadAllBytes(PathOf(name)), null, DataProtectionScope.CurrentUser)) : null;

    public override void Write(string name, string? secret)
    {
        var files = new FolderStorage(folder);
        if (secret == null) files.Delete(PathOf(name));
        else files.Write(PathOf(name), ProtectedData.Protect(Encoding.UTF8.GetBytes(secret), null, DataProtectionScope.CurrentUser));
    }
}

/// <summary>The keychain of the Mac, through the tool that comes with it.</summary>
sealed class KeychainCredentials(string owner) : CredentialStore
{
    // Secrets travel as hexadecimal digits: those need no quotes, and the tool shows them as they are.
    public override string? Read(string name) =>
        Tool.Run("security", ["find-generic-password", "-s", owner, "-a", name, "-w"]) is { } digits
            ? Encoding.UTF8.GetString(Convert.FromHexString(digits)) : null;

    public override void Write(string name, string? secret)
    {
        // The tool takes no empty secret, and would leave the one before.
        if (string.IsNullOrEmpty(secret)) Tool.Run("security", ["delete-generic-password", "-s", owner, "-a", name]);
        // Told through its input, for others can see the arguments of a program.
        else Tool.Run("security", ["-i"], $"add-generic-password -U -s \"{owner}\" -a \"{name}\" -w {Convert.ToHexString(Encoding.UTF8.GetBytes(secret))}\n");
    }
}

/// <summary>The secret service of a Linux desktop, where its tool is installed.</summary>
sealed class SecretServiceCredentials(string owner) : CredentialStore
{
    const string Command = "secret-tool";

    internal static bool IsThere() => Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 }
        && (Environment.GetEnvironmentVariable("PATH") ?? "").Split(':').Any(folder => File.Exists(Path.Combine(folder, Command)));

    public override string? Read(string name) => Tool.Run(Command, ["lookup", "service", owner, "name", name]);

    public override void Write(string name, string? secret)
    {
        if (secret == null) Tool.Run(Command, ["clear", "service", owner, "name", name]);
        else Tool.Run(Command, ["store", "--label", $"{owner}: {name}", "service", owner, "name", name], secret);
    }
}

static class Tool
{
    /// <summary>What the tool prints, without the line's end; null if it fails.</summary>
    internal static string? Run(string tool, string[] arguments, string input = "")
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(tool, arguments)
            {
                RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, UseShellExecute = false,
            })!;
            process.StandardInput.Write(input);
            process.StandardInput.Close();
            _ = process.StandardError.ReadToEndAsync();
            string output = process.StandardOutput.ReadToEnd().TrimEnd('\n');
            process.WaitForExit();
            return process.ExitCode == 0 ? output : null;
        }
        catch (Win32Exception) { return null; } // there is no such tool
    }
}
