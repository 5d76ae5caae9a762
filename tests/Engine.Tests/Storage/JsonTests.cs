/*
 * Fixes the format of Json.Write and what Json.Read forgives or refuses. Fighter supplies the
 * cases: an inherited field, an enum, a list, a nested object, structs and members that must stay
 * out of the text.
 */
using System.Text.Json;

namespace Korvessa.Tests;

public class JsonTests
{
    public enum Wound { None, Leg = 4 }

    public class Being { public string name = "nobody"; public int Worth => 10; }

    public class Fighter : Being
    {
        public Wound wound;
        public float courage = 0.1f;
        public List<string> tags = ["new"];
        public Being? friend;
        public Vector3 place = new(1, 2, 3);
        public Color paint = Color.Hex("FF0000");
        [System.Text.Json.Serialization.JsonIgnore] public int rank = 3;
    }

    /// <summary>
    /// Fields of the base class come first, while the property Worth and the ignored rank are left
    /// out. Null is not written: the list becomes [] and the friend a Being with its defaults.
    /// </summary>
    [Test]
    public void WritesEveryFieldInTheOrderOfTheClasses() => Assert.That(
        Json.Write(new Fighter { name = "Jörg \"the\" <Ox>", wound = Wound.Leg, tags = null! }), Is.EqualTo(
            """{"name":"Jörg \"the\" <Ox>","wound":4,"courage":0.1,"tags":[],"friend":{"name":"nobody"},"place":{"x":1,"y":2,"z":3},"paint":{"r":1,"g":0,"b":0,"a":1}}"""));

    [Test]
    public void ReadsWhatOlderAndNewerGamesWrote()
    {
        // Unknown entries are skipped, a null name keeps its default, and nulls in a list are
        // dropped. A struct starts from zero, so the missing y is 0 and not the field's 2.
        var read = Json.Read<Fighter>("""{"wound":4,"moon":{"full":true},"name":null,"tags":[null,"old",null],"place":{"x":7,"z":9},"paint":{"g":1}}""");
        Assert.That((read.wound, read.name, read.tags[0], read.place), Is.EqualTo((Wound.Leg, "nobody", "old", new Vector3(7, 0, 9))));
        Assert.That(read.paint.g, Is.EqualTo(1));
    }

    /// <summary>A stranger sends these to keep a server busy for minutes.</summary>
    [Test]
    public void ManyGapsTakeNoLongerThanOtherEntries()
    {
        // Taking 300,000 nulls out of a list one at a time would shift the rest at each step, and
        // the time would grow with the square of the length.
        var reading = Task.Run(() => Json.Read<Fighter>($$"""{"tags":[{{string.Join(',', Enumerable.Repeat("\"old\",null", 300_000))}}]}"""));
        Assert.That(reading.Wait(TimeSpan.FromSeconds(5)));
        Assert.That(reading.Result.tags, Has.Count.EqualTo(300_000).And.All.EqualTo("old"));
    }

    /// <summary>
    /// Empty text, a bare null, a cut text and a wrong type must all end in the same exception, so
    /// callers need to catch only one.
    /// </summary>
    [TestCase("")]
    [TestCase("null")]
    [TestCase("""{"name":"cut""")]
    [TestCase("""{"wound":"leg"}""")]
    public void RefusesWhatIsNoRecord(string text) => Assert.Throws<JsonException>(() => Json.Read<Fighter>(text));
}
