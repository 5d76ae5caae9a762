using static Korvessa.Content.Player;

namespace Korvessa.Content;

static partial class Pieces
{
    const string Tune = "1:3 3 2 1 | 5:4 4:2 | 3:3 4 5:2 | 7:2 6 5 4:2 | 5:3 3 4 5 | 1':3 7 6:2 | 5:3 4 2:2 | 1:6";

    /// <summary>What the game begins with, once: a music box and then a flute have the tune.</summary>
    static Band Theme()
    {
        Phrase question = new("1:3 3 2 1 | 5:4 4:2 | 3:3 4 5:2 | 2:2 4 2 7,:2 | 1:3 2 3 4 | 6:3 5 4:2 | 5:2 2:2 7,:2 | 1:6", "11371451");
        Phrase answer = new(Tune, "11371451");
        Phrase aside = new("5:3 4 5:2 | 7:4 4:2 | 6:3 5 4:2 | 5:2 3 2 1:2 | 3:3 4 5:2 | 4:3 2 7,:2 | 1:2 2 3 4:2 | 5:6", "37413715");
        Part lute = Lute.Breaks("1 5 8 10 8 5"), bass = Bass.Breaks("1", -2), drum = Drum("x.........x.");
        return new(Mode.Dorian, step: 60 / 184f, bar: 6, seed: 11)
        {
            { question, lute, bass, Drone(-2), MusicBox.Sings(), Bell.Holds(1, 0, 8) },
            { answer, lute, bass, Drone(), drum, Flute.Sings() },
            { aside, lute, bass, Drone(), drum, Rim("...x.."), Flute.Sings(), Gurdy.Follows(), Bell.Holds(5, -1, 8) },
            { answer, lute, bass, Drone(), drum, MusicBox.Sings(level: -2), Flute.Sings() },
        };
    }

    /// <summary>
    /// The end of a campaign: the theme comes home. It begins alone on the music box, gets a second voice and a drum, and at last
    /// everybody plays it, over the bells of the empty city.
    /// </summary>
    static Band Triumph()
    {
        Part lute = Lute.Breaks("1 5 8 10 8 5"), bass = Bass.Breaks("1", -2);
        return new(Mode.Dorian, step: 60 / 168f, bar: 6, seed: 31)
        {
            { new(Tune, "11371451"), lute, bass, MusicBox.Sings(), Bell.Holds(1, -1, 4) },
            { new(Tune, "15371451"), lute, bass, Drum("X...x."), MusicBox.Sings(level: -2), Flute.Sings(), Fiddle.Follows(), Bell.Holds(1, -1, 4) },
            {
                new(Tune, "15373451"), lute, bass, Drum("X...x.", 82, 3), Rim("..x.xx"), Flute.Sings(1), Gurdy.Sings(), Fiddle.Follows(level: -1),
                MusicBox.Sings(level: -2), Voices.Holds(1, level: 2), Voices.Holds(5, level: 1), Bell.Holds(1, 0, 2, 3)
            },
        };
    }
}
