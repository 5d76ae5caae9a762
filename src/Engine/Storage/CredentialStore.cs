namespace Korvessa.Engine;

/// <summary>Where the system keeps a player's secrets. Calls may take long, so they are made off the world's thread.</summary>
public abstract class CredentialStore
{
    /// <summary>The secret, or null if there is none.</summary>
    public abstract string? Read(string name);

    /// <summary>Keeps the secret; null removes it.</summary>
    public abstract void Write(string name, string? secret);

    /// <summary>The system's own store, or null where there is none.</summary>
    /// <param name="owner">Tells apart the secrets of programs, and of folders that one program keeps its files in.</param>
    public static CredentialStore? OfSystem(string owner, string folder) =>
        OperatingSystem.IsWindows() ? new WindowsCredentials(folder)
        : OperatingSystem.IsMacOS() ? new KeychainCredentials(owner)
        : SecretServiceCredentials.IsThere() ? new SecretServiceCredentials(owner) : null;
}
