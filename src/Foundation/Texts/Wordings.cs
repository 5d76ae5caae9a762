namespace Korvessa;

/// <summary>
/// What is read again and again has several wordings, with the keys "t.greeting", "t.greeting.2", "t.greeting.3" and so on. They take
/// turns, whenever the game was started in between, so that nobody reads one twice in a row.
/// </summary>
public static class Wordings
{
    /// <param name="key">That of the first wording.</param>
    /// <returns>The key of the one whose turn it is.</returns>
    public static string Next(string key)
    {
        string counter = "wording." + key;
        int next = GameSettings.GetInt(counter, 0) + 1;
        if (next == 1 || !Localisation.Knows($"{key}.{next}")) next = 1;
        GameSettings.SetInt(counter, next);
        return next == 1 ? key : $"{key}.{next}";
    }
}
