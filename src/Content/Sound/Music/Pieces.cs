/*
 * Writes each piece down as a score and offers them all by name in one table. A piece's method
 * makes its phrases, each a tune with one chord digit a bar, then the parts that several sections
 * share, and returns a Band with mode, step, bar and seed, filled with one row for each section:
 * the phrase first, then whoever plays in it. The lengths in each bar of a tune have to add up to
 * the bar given to the Band, and the tune needs as many bars as there are digits. The phrases here
 * all come to rest on the first degree over its chord, so sections can be put in another order.
 */
using static Korvessa.Content.Player;

namespace Korvessa.Content;

/// <summary>
/// What is played between the battles, one piece after the other. Most are about two minutes long. Each has a metre and a
/// voice of its own, and ends, so that the next can begin with something else.
/// </summary>
static partial class Pieces
{
    /// <summary>
    /// Holds the methods, not their results: a piece is built when its entry is called, and anew
    /// with each call. Theme and Triumph stand in the other part of this class.
    /// </summary>
    public static readonly Dictionary<string, Func<Band>> All = new()
    {
        ["theme"] = Theme, ["triumph"] = Triumph,
        ["night"] = Night, ["hearth"] = Hearth, ["letters"] = Letters, ["rain"] = Rain, ["inn"] = Inn,
        ["market"] = Market, ["bargain"] = Bargain, ["road"] = Road, ["clocks"] = Clocks, ["wells"] = Wells,
    };

    /// <summary>Nearly everybody sleeps: a lute and a flute, very slowly.</summary>
    static Band Night()
    {
        // The same tunes, chords, tempo and seed as in NightMusic, but written out a second time,
        // so a change to one does not reach the other.
        Phrase evening = new("5:4 4:2 | 3:3 2 1:2 | 4:4 3:2 | 2:6 | 1:3 2 3:2 | 5:4 6:2 | 5:3 4 2:2 | 1:6", "16451351");
        Phrase stars = new("1':4 7:2 | 6:3 5 4:2 | 5:4 3:2 | 4:6 | 6:3 5 4:2 | 3:4 2:2 | 7,:3 1 2:2 | 1:6", "14344151");
        Part lute = Lute.Breaks("1 5 8 10 8 5", level: -2), bass = Bass.Breaks("1", -2);
        // A step is 60 / 144 = 0.417 seconds and a bar 2.5, so five sections of eight bars take
        // 100 seconds.
        return new(Mode.Aeolian, step: 60 / 144f, bar: 6, seed: 31)
        {
            { evening, lute, bass, Flute.Sings() },
            { evening, lute, Lute.Sings(level: 3) },
            { stars, lute, bass, Flute.Sings() },
            { stars, Harp.Breaks("1 5 8 12 10 8"), bass, Fiddle.Sings(-1), Flute.Follows(level: -7) },
            { evening, lute, bass, Flute.Sings(-1, 1) },
        };
    }

    /// <summary>Soup, and somebody who tells how it was.</summary>
    static Band Hearth()
    {
        // A bar has eight steps, and a note without a number takes one: 2 + 3 + 1 + 2 in the
        // first. The rest in the fourth bar has to be written too, or all that follows would come
        // two steps early.
        Phrase soup = new("1:2 5:3 4 3:2 | 5:4 3 4 5:2 | 6:3 5 4:2 6:2 | 4:6 -:2 | 5:3 4 3:2 5:2 | 4:2 2:3 3 4:2 | 2:3 3 2:2 7,:2 | 1:8", "11443751");
        Phrase tale = new("7:3 6 5:2 3:2 | 5:6 6:2 | 7:3 1' 2':2 7:2 | 4:2 5:2 7:4 | 1':3 7 6:2 4:2 | 6:4 5:2 4:2 | 5:2 4 3 2:2 7,:2 | 1:8", "33774451");
        Part lute = Lute.Breaks("1 5 8 5 10 8 5 8"), bass = Bass.Breaks("1 5", -2);
        // Soup, soup, tale, tale, soup: five sections of eight bars at 2.86 seconds, about 114 in
        // all.
        return new(Mode.Dorian, step: 60 / 168f, bar: 8, seed: 32)
        {
            { soup, lute, MusicBox.Sings(level: -1) },
            { soup, lute, bass, Fiddle.Sings(), Drum("x...x...", level: -3) },
            { tale, Harp.Breaks("1 5 8 10 12 10 8 5"), bass, Flute.Sings(), Fiddle.Follows(level: -5), Drum("X...x...") },
            { tale, lute, bass, Fiddle.Sings(-1, 1), MusicBox.Follows(level: -6), Drum("X..xx...") },
            { soup, lute, bass, Flute.Sings(), Fiddle.Follows(level: -3), Drone(-2), Drum("X...x...") },
        };
    }

    /// <summary>Somebody writes home and leaves out most of it: a fiddle alone, then with friends.</summary>
    static Band Letters()
    {
        // The second bar is 3 + 1 + 4. A comma puts a note an octave lower, so the 7, before the
        // end lies just under the last 1 and leads up to it.
        Phrase dear = new("5:3 4 3:2 1:2 | 1:3 2 3:4 | 5:3 6 7:2 5:2 | 4:6 2:2 | 4:3 5 6:2 4:2 | 5:2 3:2 1:4 | 2:3 3 2:2 7,:2 | 1:8", "16374151");
        Phrase missing = new("7:3 1' 7:2 5:2 | 2':4 7:2 4:2 | 1':3 7 6:2 3:2 | 5:8 | 6:3 5 4:2 1:2 | 3:3 4 6:4 | 4:2 3:2 2:2 7,:2 | 1:8", "37634671");
        Part harp = Harp.Breaks("1 5 8 10 12 10 8 5"), bass = Bass.Breaks("1", -2);
        // Only four sections, but the bars are long: 8 * 60 / 138 = 3.48 seconds each, 111 for the
        // piece.
        return new(Mode.Aeolian, step: 60 / 138f, bar: 8, seed: 33)
        {
            { dear, harp, Fiddle.Sings(-1, 1) },
            { missing, harp, bass, Fiddle.Sings(), Voices.Holds(1), Voices.Holds(5) },
            { dear, Lute.Breaks("1 5 8 5 10 5 8 5"), bass, Flute.Sings(), Fiddle.Follows(level: -3) },
            { missing, harp, bass, Fiddle.Sings(), Flute.Follows(level: -5), Voices.Holds(1) },
        };
    }

    /// <summary>On canvas, on kettles, down the neck.</summary>
    static Band Rain()
    {
        // Sixteen bars in two halves joined into one text, so the first half has to end with a bar
        // line. The last bar is nothing but a rest; it still needs its digit among the chords.
        Phrase drops = new("5:3 3:3 | 1:6 | 6:3 4:3 | 1:6 | 3:2 4 5:3 | 3:6 | 4:3 2:3 | 7,:6 | "
            + "5:3 7:3 | 5:6 | 6:2 5 4:3 | 6:6 | 5:3 3:3 | 2:2 3 4:3 | 1:6 | -:6", "1144117733441711");
        // Begins on the fifth where drops begins on the first, and ends with the same empty bar,
        // which parts the sections from each other.
        Phrase gutter = new("7:3 5:3 | 2':3 7:3 | 1':3 6:3 | 4:6 | 7:2 6 4:3 | 2:6 | 3:2 4 5:3 | 5:6 | "
            + "7:2 1' 2':3 | 7:6 | 6:2 7 1':3 | 6:6 | 4:3 2:3 | 7,:3 2:3 | 1:6 | -:6", "5544771155447711");
        Part harp = Harp.Breaks("1 5 8 10 8 5", level: -2), low = Bass.Breaks("1", -2, -3);
        // Sixteen bars of 1.5 seconds are 24 a section, so five sections make two minutes.
        return new(Mode.Dorian, step: 0.25f, bar: 6, seed: 34)
        {
            { drops, harp, MusicBox.Sings() },
            { drops, harp, low, Flute.Sings(), Rim("x..x.x......", -3) },
            { gutter, harp, low, MusicBox.Sings(), Flute.Follows(level: -3), Rim("x..x.x..x...", -2) },
            { gutter, Lute.Breaks("1 8 5 10 8 12"), low, Fiddle.Sings(), Rim("x..x.xx..x..") },
            { drops, harp, low, Flute.Sings(), MusicBox.Follows(1, -7), Rim("x.....x..x..", -4) },
        };
    }

    /// <summary>The table dances, and so does the debt.</summary>
    static Band Inn()
    {
        // Sixteen bars again. The last one is 4 + 2 with a rest, a breath before the next section
        // starts.
        Phrase round = new("5:4 3:2 | 1:2 3:2 5:2 | 4:4 2:2 | 4:6 | 6:4 4:2 | 1:2 4:2 6:2 | 5:4 4 3 | 3:6 | "
            + "5:4 3:2 | 5:2 1':2 5:2 | 7:4 4:2 | 2:2 4:2 7:2 | 6:4 4:2 | 5:2 2:2 7,:2 | 1:6 | 1:4 -:2", "1177441111774511");
        // The chords begin on the second and fifth and reach the first only in the eleventh bar,
        // which sets it against round, where the first opens both halves.
        Phrase bill = new("6:4 4:2 | 2:2 4:2 6:2 | 7:4 5:2 | 2':6 | 6:2 1':2 6:2 | 4:6 | 5:2 7:2 5:2 | 2:6 | "
            + "4:4 6:2 | 1':4 6:2 | 5:4 3:2 | 1:6 | 2:2 4:2 3:2 | 2:4 7,:2 | 1:6 | 1:4 -:2", "2255225544117511");
        Part chords = Lute.Breaks("- - 5 - 8 -", level: 1), bass = Bass.Breaks("1", -1);
        // The quickest metre but for Market and Clocks: a step is 0.238 seconds, a section of
        // sixteen bars 22.9, and the piece 114.
        return new(Mode.Mixolydian, step: 60 / 252f, bar: 6, seed: 35)
        {
            { round, chords, bass, Gurdy.Sings(1, 2) },
            { round, chords, bass, Gurdy.Sings(1, 2), Dulcimer.Follows(1), Drum("X...x."), Rim("..x.x.") },
            { bill, chords, bass, Dulcimer.Sings(1), Drum("X.....", level: -2), Rim("..x.x.") },
            { bill, chords, bass, Fiddle.Sings(1), Dulcimer.Follows(1), Drum("X...x."), Rim("..x.x.") },
            { round, chords, bass, Gurdy.Sings(1, 2), Fiddle.Sings(1, -2), Dulcimer.Follows(1), Drum("X...xx"), Rim("..x.x.", 2) },
        };
    }

    /// <summary>A market day, in quick sixes.</summary>
    static Band Market()
    {
        // These three tunes and their chords also stand in MarketMusic, with the same step and
        // seed; whoever changes one has to change the other to keep them alike.
        Phrase stalls = new("1:2 2 3:2 1 | 5:3 5:2 4 | 3:2 4 5:2 3 | 2:3 7,:3 | 1:2 2 3:2 1 | 5:3 6:2 5 | 4:2 3 2:2 7, | 1:6", "11171171");
        Phrase jugglers = new("5:2 6 7:2 5 | 6:3 4:3 | 5:2 4 3:2 5 | 4:3 2:3 | 5:2 6 7:2 5 | 1':3 6:3 | 5:2 4 3:2 2 | 1:6", "54175411");
        Phrase shade = new("3:3 2:3 | 1:2 2 3:3 | 4:3 3:3 | 2:6 | 7,:2 1 2:3 | 4:3 3:3 | 2:2 1 7,:3 | 1:6", "11457471");
        // One sign for each of the six steps. The rim has the third, fourth and sixth, with the
        // capital on the fourth, just as MarketMusic strikes steps 2, 3 and 5 and makes 3 the
        // loudest.
        Part chords = Lute.Breaks("1 - - 5 - 8"), drum = Drum("X....."), rim = Rim("..xX.x");
        // Sections of eight bars last only 9.6 seconds here, so it takes ten of them to reach 96.
        // The two in the shade leave out drum and rim.
        return new(Mode.Mixolydian, step: 0.2f, bar: 6, seed: 41)
        {
            { stalls, chords, Dulcimer.Sings(1) },
            { stalls, chords, drum, rim, Dulcimer.Sings(1), Gurdy.Sings(1) },
            { jugglers, chords, drum, rim, Gurdy.Sings(1, 2) },
            { jugglers, chords, drum, rim, Flute.Sings(1), Dulcimer.Follows(1) },
            { stalls, chords, drum, rim, Gurdy.Sings(1, 2), Dulcimer.Follows(1) },
            { shade, Harp.Breaks("1 5 8 10 8 5"), Dulcimer.Sings(1) },
            { shade, Harp.Breaks("1 5 8 10 8 5"), Flute.Sings(1), Fiddle.Follows(1) },
            { jugglers, chords, drum, rim, Gurdy.Sings(1), Flute.Sings(1) },
            { stalls, chords, drum, rim, Dulcimer.Sings(1), Flute.Follows(1), Gurdy.Sings(1) },
            { stalls, chords, drum, rim, Dulcimer.Sings(1), Fiddle.Sings(1) },
        };
    }

    /// <summary>Two people agree on a price, and neither believes it.</summary>
    static Band Bargain()
    {
        // Mostly short notes: the first bar is 1 + 1 + 2 + 2 + 2. Half of the last bar is a rest,
        // and doubt ends the same way, so each voice falls silent before the other answers.
        Phrase offer = new("1 3 5:2 3:2 1:2 | 1 3 4 5 3:4 | 4 6 1':2 6:2 4:2 | 6 5 4 6 4:4 | 7 6 4:2 2:2 4:2 | 4 3 2 4 7,:4 | 2:2 5,:2 7,:2 2:2 | 1:4 -:4",
            "11447751");
        Phrase doubt = new("2:2 4:2 6 5 4:2 | 5:4 2:4 | 4:2 6:2 1' 7 6:2 | 7:4 5:4 | 6 5 4:2 1:2 4:2 | 5 4 3:2 1:2 3:2 | 4 3 2:2 7,:2 2:2 | 1:4 -:4",
            "25254171");
        Part walk = Bass.Breaks("1 5 8 5", -1), clap = Rim("..X...X.");
        // Offer and doubt take turns, and the seventh section is an offer again. Each lasts 16
        // seconds, 112 together. Only the sixth drops walk and clap, for a harp.
        return new(Mode.Mixolydian, step: 60 / 240f, bar: 8, seed: 36)
        {
            { offer, walk, Lute.Sings(1, 3) },
            { doubt, walk, clap, Flute.Sings() },
            { offer, walk, clap, Lute.Sings(1, 3), Flute.Follows() },
            { doubt, walk, clap, Dulcimer.Sings(1), Fiddle.Follows(), Drum("X...x..x", level: -2) },
            { offer, walk, clap, Fiddle.Sings(1), Lute.Follows(1, 2), Drum("X...x...", level: -2) },
            { doubt, Harp.Breaks("1 5 8 10"), Flute.Sings(), Fiddle.Follows(-1, -2) },
            { offer, walk, clap, Dulcimer.Sings(1), Flute.Sings(1), Fiddle.Follows(), Drum("X..xx..x") },
        };
    }

    /// <summary>Over the map with a finger, and then on foot.</summary>
    static Band Road()
    {
        // The chords of walk begin at home on the first; those of hill begin on the second and
        // come back to it only with the last bar.
        Phrase walk = new("1:3 2 3:2 5:2 | 5:3 4 3:4 | 4:3 3 2:2 4:2 | 2:6 7,:2 | 1:2 2 4:3 6:2 | 6:3 5 4:4 | 5:2 4 3 2:2 7,:2 | 1:8", "11774451");
        Phrase hill = new("6:3 5 4:2 2:2 | 4:6 5:2 | 7:3 6 5:2 7:2 | 5:6 6:2 | 1':3 7 6:2 4:2 | 7:3 6 4:2 2:2 | 5:2 4 3 2:2 5,:2 | 1:8", "22554751");
        // The boots are in all six sections, and in the first they have only the flute above them.
        Part lute = Lute.Breaks("1 5 8 5 10 5 8 5", level: -1), bass = Bass.Breaks("1 5", -1, -2), boots = Drum("X...x...", 82);
        // A bar is 8 * 60 / 196 = 2.45 seconds, a section 19.6, and six of them 118.
        return new(Mode.Mixolydian, step: 60 / 196f, bar: 8, seed: 37)
        {
            { walk, boots, Flute.Sings(1) },
            { walk, lute, bass, boots, Flute.Sings(1), Rim("..x...x.") },
            { hill, lute, bass, boots, Horn.Sings(0, 2), Harp.Breaks("8 10 12 15", 0, -3) },
            { walk, lute, bass, boots, Dulcimer.Sings(1), Flute.Follows(1), Rim("..x...x.") },
            { hill, lute, bass, boots, Fiddle.Sings(1), Horn.Holds(1, 0, 2, -3), Rim("..x...xx") },
            { walk, lute, bass, boots, Flute.Sings(1), Fiddle.Follows(1), Horn.Holds(5, 0, 2, -4), Rim("..x...x.") },
        };
    }

    /// <summary>Some of them have opinions: seven ticks to the bar, and none of them is late.</summary>
    static Band Clocks()
    {
        // Seven steps, mostly as 2 + 2 + 3.
        Phrase tick = new("1:2 3:2 5:3 | 5:2 4:2 3:3 | 6:2 1':2 6:3 | 7:2 4:2 2:3 | 5:2 3:2 1:3 | 4:2 6:2 4:3 | 4:2 2:2 7,:3 | 1:7", "11671471");
        Phrase wheels = new("7:2 5:2 3:3 | 2:2 4:2 7:3 | 1':2 6:2 3:3 | 4:2 6:2 1':3 | 7:2 5:2 7:3 | 6:2 5 4 3:3 | 2:2 3:2 4:3 | 1:7", "37643671");
        // One note a bar, held for all seven steps, so the ticking is heard beneath it.
        Phrase hours = new("5:7 | 6:7 | 7:7 | 4:7 | 3:7 | 4:7 | 2:7 | 1:7", "16371451");
        // Seven entries each, one for every step of the bar. A pattern of six or eight would not
        // fit this metre.
        Part works = Harp.Breaks("1 8 5 10 8 5 8", level: -2), ticks = Rim("x.x.X.x"), low = Bass.Breaks("1", -2);
        // A bar of 7 * 0.21 = 1.47 seconds makes short sections of 11.8, so there are ten, and
        // about 118 seconds. The hours open and close it, both times with only the ticks and a
        // music box, and a bell at the end.
        return new(Mode.Aeolian, step: 0.21f, bar: 7, seed: 38)
        {
            { hours, ticks, MusicBox.Sings(level: -1) },
            { tick, ticks, works, MusicBox.Sings() },
            { tick, ticks, works, low, MusicBox.Sings(), Flute.Follows() },
            { hours, ticks, works, low, Fiddle.Sings(), Bell.Holds(1, 0, 8) },
            { wheels, ticks, works, low, Dulcimer.Sings(), Drum("X...x..", level: -2) },
            { wheels, ticks, works, low, Flute.Sings(), Dulcimer.Follows(), Drum("X...x..") },
            { hours, works, Fiddle.Sings(-1), Flute.Sings(level: -3), Bell.Holds(5, 0, 8) },
            { tick, ticks, works, low, Dulcimer.Sings(), Fiddle.Follows(), Drum("X...x..") },
            { wheels, ticks, works, low, MusicBox.Sings(), Flute.Sings(), Drum("X...x.x") },
            { hours, ticks, MusicBox.Sings(level: -2), Bell.Holds(1, 0, 8) },
        };
    }

    /// <summary>The city from afar. Nobody calls from below, and they call every night.</summary>
    static Band Wells()
    {
        // Long notes and few of them; the first bar and three others are a single note of six
        // steps.
        Phrase below = new("5:6 | 6:4 5:2 | 5:4 3:2 | 2:6 | 4:4 6:2 | 5:6 | 4:3 2:3 | 1:6", "16174171");
        Phrase answer = new("7:4 5:2 | 7:3 1' 2':2 | 1':4 6:2 | 5:6 | 6:3 5 4:2 | 3:4 1:2 | 2:4 7,:2 | 1:6", "37634151");
        Part deep = Voices.Holds(1), fifth = Voices.Holds(5, level: -1), harp = Harp.Breaks("1 5 8 12 10 8"), bell = Bell.Holds(1, 0, 4);
        // Below and answer take turns, and the last section is nearly the first again, with bell,
        // voices and music box. Five sections of eight bars at 2.95 seconds take 118.
        return new(Mode.Aeolian, step: 60 / 122f, bar: 6, seed: 39)
        {
            { below, bell, deep, MusicBox.Sings() },
            { answer, harp, deep, fifth, Flute.Sings(-1, 1) },
            { below, harp, deep, fifth, bell, Fiddle.Sings(-1), MusicBox.Follows(level: -5), Drum("X.....", 73, -3) },
            { answer, harp, deep, fifth, bell, Flute.Sings(), Horn.Holds(1, -1, 2, -4), Drum("X.....", 73, -2) },
            { below, bell, deep, MusicBox.Sings(level: -1) },
        };
    }
}
