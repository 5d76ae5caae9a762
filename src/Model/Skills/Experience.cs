namespace Korvessa;

/// <summary>Turns experience into levels: each costs two points more than the one before.</summary>
public static class Experience
{
    public static int Level(int xp)
    {
        int level = 1;
        while ((long)level * (level + 1) <= xp) level++;
        return level;
    }

    public static int For(int level) => level < 1 ? 0 : level * (level - 1);

    /// <summary>How much of the way to the next level lies behind whoever has learnt so much.</summary>
    public static float Progress(int xp)
    {
        int level = Level(xp);
        return (xp - For(level)) / (float)(For(level + 1) - For(level));
    }
}
