namespace Korvessa;

/// <summary>An evening on which a warband was played, on whichever device.</summary>
public struct Evening
{
    /// <summary>Each game that begins to play makes a new one. Empty for all that older games have played, which only counted.</summary>
    public string mark;
    /// <summary>How often the warband had been saved by the end of it.</summary>
    public long saves;
}

public partial class WarbandData
{
    /// <summary>Who hasn't played it here for longer may be offered an old state that he needs no more.</summary>
    const int MostEvenings = 200;

    bool isPlayedTonight;

    /// <summary>It isn't any more what a file or a server knows.</summary>
    public void Advance()
    {
        if (!isPlayedTonight)
        {
            if (evenings.Count == 0 && saves > 0) evenings.Add(new() { mark = "", saves = saves });
            evenings.Add(new() { mark = $"{Guid.NewGuid():N}"[..12] });
        }
        isPlayedTonight = true;
        saves++;
        evenings[^1] = evenings[^1] with { saves = saves };
        if (evenings.Count > MostEvenings) evenings.RemoveAt(0);
    }

    /// <summary>
    /// Whether all that has happened to it has happened to the other as well: who has that one misses nothing. Of two states of a warband
    /// neither is part of the other if both were played on since they parted.
    /// </summary>
    public bool IsPartOf(WarbandData other) =>
        evenings.Count > 0 && other.evenings.Exists(evening => evening.mark == evenings[^1].mark && evening.saves >= evenings[^1].saves)
        || IsSent && uri != "" && (account, uri) == (other.account, other.uri) && saves <= other.OnlyCounted;

    /// <summary>How often it had been saved when an older game played it last.</summary>
    long OnlyCounted => evenings.Count == 0 ? saves : evenings[0].mark == "" ? evenings[0].saves : 0;
}
