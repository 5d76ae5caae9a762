namespace Korvessa;

/// <summary>What players may call their warbands and warriors.</summary>
public static class Naming
{
    /// <summary>The name as it is kept.</summary>
    public static string Clean(string written) => string.Join(' ', StringHelper.CleanName(written).Split(' ', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>Whether a name can have the letter. An apostrophe is one as soon as a word goes on behind it.</summary>
    public static bool Takes(char letter) => !char.IsPunctuation(letter) || letter is '\'' or '’';

    public static void Refuse(string reason) =>
        DialogBox.Tell("t.dialog.title.warn", reason);
}
