namespace Korvessa.Content;

/// <summary>The room that all sounds share: eight echoes that feed each other, duller with every turn.</summary>
sealed class Room
{
    static readonly float[] walls = [7.3f, 8.9f, 10.7f, 12.1f, 14.9f, 17.3f, 19.7f, 22.9f]; // milliseconds there and back

    readonly float[][] echoes;
    readonly int[] at = new int[8];
    readonly float[] dulled = new float[8], kept;
    readonly float dullness;

    /// <param name="size">1 is a study with a table in it, 3 a hall.</param>
    /// <param name="decay">Seconds until an echo has lost 60 decibels.</param>
    public Room(float size, float decay, float dullness)
    {
        this.dullness = dullness;
        echoes = [.. walls.Select(wall => new float[(int)(wall * size * Signal.Rate / 1000) | 1])];
        kept = [.. echoes.Select(echo => MathF.Pow(10, -3f * echo.Length / Signal.Rate / decay))];
    }

    /// <summary>Adds the room's answer, at a set energy against the sound itself.</summary>
    public static void Answer(float[] left, float[] right, float decibels, Room room)
    {
        float[] wetLeft = new float[left.Length], wetRight = new float[left.Length];
        double heard = 1e-12, answered = 1e-12;
        for (int i = 0; i < left.Length; i++)
        {
            (wetLeft[i], wetRight[i]) = room.Run(left[i], right[i]);
            heard += left[i] * left[i] + right[i] * right[i];
            answered += wetLeft[i] * wetLeft[i] + wetRight[i] * wetRight[i];
        }
        float factor = Signal.Factor(decibels) * (float)Math.Sqrt(heard / answered);
        left.Add(wetLeft, factor: factor);
        right.Add(wetRight, factor: factor);
    }

    (float left, float right) Run(float left, float right)
    {
        Span<float> back = stackalloc float[8];
        float sum = 0;
        for (int i = 0; i < 8; i++)
        {
            dulled[i] += (echoes[i][at[i]] - dulled[i]) * (1 - dullness);
            sum += back[i] = dulled[i] * kept[i];
        }
        for (int i = 0; i < 8; i++)
        {
            echoes[i][at[i]] = back[i] - sum / 4 + (i % 2 == 0 ? left : right) * (i < 4 ? 1 : -1);
            if (++at[i] == echoes[i].Length) at[i] = 0;
        }
        return ((back[0] - back[2] + back[4] - back[6]) / 2, (back[1] - back[3] + back[5] - back[7]) / 2);
    }
}
