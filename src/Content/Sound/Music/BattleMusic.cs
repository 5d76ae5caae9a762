namespace Korvessa.Content;

/// <summary>
/// The battle: three layers that run to the sample, each in three movements that go round, and each movement in three
/// parts of which the second is quiet. The first tune begins like the theme, turned dark by the two lowered notes of
/// D Phrygian. The drone is D alone: the overtones of an A would grind against the E flat.
/// </summary>
static class BattleMusic
{
    /// <summary>Steps in threes, threes and a two: somebody is always early.</summary>
    static readonly Movement march = new(
        "1:3 3:3 2:2 | 5:6 4:2 | 4:3 3:3 2:2 | 1:8 | 3:3 4:3 5:2 | 6:3 5:3 4:2 | 4:3 2:3 7,:2 | 1:8 | "
        + "1:3 3:3 5:2 | 7:3 5:3 4:2 | 6:3 5:3 4:2 | 3:6 2:2 | 4:3 5:3 6:2 | 5:3 4:3 3:2 | 4:3 3:3 2:2 | 1:8 | "
        + "5:3 4:3 3:2 | 4:6 5:2 | 6:3 7:3 6:2 | 5:8 | 4:3 3:3 2:2 | 3:6 1:2 | 2:3 7,:3 2:2 | 1:8 | "
        + "1:8 | 5,:6 7,:2 | 2:8 | 1:8 | 3:8 | 4:6 3:2 | 2:8 | 1:8 | 5:8 | 4:6 3:2 | 6:8 | 5:8 | 3:6 2:2 | 4:8 | 2:8 | 1:8 | "
        + "1:8 | 2:8 | 3:8 | 5:6 4:2 | 6:8 | 4:8 | 2:4 7,:4 | 1:8 | "
        + "5:2 5 6:3 5:2 | 4:3 5:3 7:2 | 1':3 7:3 6:2 | 5:8 | 5:2 5 6:3 5:2 | 4:3 3:3 2:2 | 3:3 2:3 7,:2 | 1:8 | "
        + "3:3 5:3 7:2 | 6:3 4:3 2:2 | 5:3 7:3 2':2 | 1':8 | 7:3 6:3 5:2 | 6:3 5:3 4:2 | 5:3 4:3 2:2 | 3:8 | "
        + "1:2 1 5:3 3:2 | 2:2 4 6:3 4:2 | 3:2 5 7:3 5:2 | 6:6 7:2 | 1':3 7:3 6:2 | 5:3 4:3 3:2 | 4:3 3:3 2:2 | 1:8",
        "112132711766432114612371" + "137114711263147117316271" + "121317313631723112361321", 30 / 132f, 0, 3, 6);

    /// <summary>Down the alley and round the corner.</summary>
    static readonly Movement chase = new(
        "1 1 3:2 5:2 3:2 | 5:4 4:2 3:2 | 4:2 6:2 4:2 2:2 | 1:8 | 6:2 4:2 1':2 6:2 | 5:2 7:2 5:4 | 4 3 2:2 4:2 2:2 | 1:8 | "
        + "1 1 3:2 5:2 3:2 | 5:4 4:2 3:2 | 4:2 6:2 4:2 2:2 | 1:8 | 1':4 6:4 | 7:4 4:2 2:2 | 6 5 4:2 2:4 | 1:8 | "
        + "7:6 5:2 | 6:6 4:2 | 5:4 7:4 | 4:6 2:2 | 3:4 6:4 | 4:4 2:4 | 2:4 7,:4 | 1:8 | "
        + "5:8 | 5:6 4:2 | 6:8 | 3:8 | 4:8 | 2:6 3:2 | 1:8 | 1:8 | 4:8 | 6:8 | 5:8 | 3:6 5:2 | 4:8 | 2:8 | 3:8 | 1:8 | "
        + "5:8 | 6:8 | 7:8 | 1':8 | 7:4 5:4 | 4:8 | 2:4 7,:4 | 1:8 | "
        + "5 5 5:2 1':2 5:2 | 3:2 5:2 1':4 | 6:2 4:2 2':2 6:2 | 4:4 6:4 | 7:2 5:2 3:2 5:2 | 6:2 4:2 6:2 1':2 | 2':2 1' 7 6:2 4:2 | 5:8 | "
        + "1':2 7 6 5:4 | 7:2 6 5 4:4 | 6:2 5 4 3:4 | 4:2 3 2 4:4 | 5:2 7:2 5:2 3:2 | 4:2 6:2 1':4 | 6:2 4:2 2:4 | 1:8 | "
        + "1 1 3:2 5:2 3:2 | 5:4 4:2 3:2 | 4:2 6:2 4:2 2:2 | 1:8 | 6:2 4:2 1':2 6:2 | 7:4 4:4 | 4:2 3 2 6,:4 | 1:8",
        "112143211121672134376271" + "116622114433771112343271" + "112234211762342111214721", 0.2f, 0, 4, 6);

    /// <summary>A door, and something heavy against it.</summary>
    static readonly Movement siege = new(
        "1:3 5:3 | 5:2 4 3:3 | 4:3 2:3 | 1:6 | 5:3 7:3 | 6:2 5 4:3 | 4:2 3 2:3 | 1:6 | "
        + "1:3 5:3 | 5:2 4 3:3 | 6:3 1':3 | 7:6 | 6:2 5 4:3 | 5:2 4 3:3 | 2:2 3 4:3 | 1:6 | "
        + "1':3 6:3 | 4:2 5 6:3 | 7:3 5:3 | 3:2 4 5:3 | 6:3 4:3 | 4:3 2:3 | 2:2 1 7,:3 | 1:6 | "
        + "5:6 | 4:6 | 3:6 | 1:6 | 3:6 | 6:6 | 4:6 | 5:6 | 6:6 | 4:6 | 5:6 | 3:6 | 4:3 2:3 | 2:6 | 3:6 | 1:6 | "
        + "1:6 | 2:6 | 3:6 | 4:6 | 5:6 | 6:6 | 7:6 | 5:6 | "
        + "5 5 5 1':3 | 7:2 5 4:3 | 6:2 5 3:3 | 4:2 3 2:3 | 3 3 3 5:3 | 6:2 4 1:3 | 4:2 2 6,:3 | 1:6 | "
        + "7:3 5:3 | 7:2 1' 7:3 | 6:3 1':3 | 4:2 5 6:3 | 1':3 6:3 | 7:2 6 4:3 | 2':2 1' 6:3 | 5:6 | "
        + "1':2 5 3:3 | 6:2 4 2:3 | 7:2 5 3:3 | 1':2 6 4:3 | 5:2 7 5:3 | 4:2 6 4:3 | 2:2 4 7,:3 | 1:6",
        "112134211167432144332721" + "121166214433721112343471" + "176214213344672112343271", 0.255f, 0, 3);

    static readonly Movement[] movements = [march, chase, siege];

    public static List<SoundClip> RecordCalm() => Record(seed: 20, loudness: -22, echo: -10, movement => movement.PlayCalm);

    public static List<SoundClip> RecordAlert() => Record(seed: 21, loudness: -20, echo: -10, movement => movement.PlayAlert);

    public static List<SoundClip> RecordPanic() => Record(seed: 22, loudness: -18.5f, echo: -12, movement => movement.PlayPanic);

    static List<SoundClip> Record(ulong seed, float loudness, float echo, Func<Movement, Action<Performance, float>> layer)
    {
        var players = new Performance(movements.Sum(movement => movement.Seconds), seed);
        float start = 0;
        foreach (var movement in movements)
        {
            layer(movement)(players, start);
            start += movement.Seconds;
        }
        return players.RecordRound(loudness, echo, decay: 1.4f, [.. movements.Select(movement => movement.Seconds)]);
    }
}
