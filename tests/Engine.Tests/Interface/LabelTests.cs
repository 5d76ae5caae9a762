namespace Korvessa.Tests;

public class LabelTests
{
    class Page(Control control) : Screen
    {
        protected override Control Layout() => control;
    }

    World world = null!;
    Interface ui = null!;

    [SetUp]
    public void StartWorld()
    {
        world = new World();
        var fonts = new BundleWriter("fonts");
        // Every letter is half as wide as it is high, a blank too.
        fonts.Add("text", new Font());
        world.bundles.Add(fonts);
        ui = world.Part<Interface>();
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    List<InterfaceItem> Items(float width = 1280)
    {
        world.Run(seconds: 1); // the screen fades in
        return ui.Draw(new(width, width / 16 * 9)).items;
    }

    string[] Drawn() => [.. Items().Select(item => $"{item.text}|{item.size}")];

    [TestCase("a word or two", 200, 0, ExpectedResult = new[] { "a word or two|20" })]
    [TestCase("a word or two", 100, 0, ExpectedResult = new[] { "a word|20", "or two|20" })] // no word stays alone
    [TestCase("one\na word or two", 100, 0, ExpectedResult = new[] { "one|20", "a word|20", "or two|20" })]
    [TestCase("two incomprehensible", 180, 0, ExpectedResult = new[] { "two|20", "incomprehensible|20" })] // but where it must
    [TestCase("a word\nor two", 200, 0, ExpectedResult = new[] { "a word|20", "or two|20" })]
    [TestCase("a word or two", 115, 1, ExpectedResult = new[] { "a word or two|17" })] // smaller
    [TestCase("a word or two", 90, 1, ExpectedResult = new[] { "a word or…|16" })] // smallest, then cut
    [TestCase("incomprehensible", 60, 0, ExpectedResult = new[] { "incomp…|16" })]
    public string[] LongTextGivesWay(string text, float width, int lines)
    {
        world.Open(new Page(new Label(new PlainText(text)) { width = width, lines = lines, style = new("text", 20) }));
        return Drawn();
    }

    [TestCase("two words", 100, ExpectedResult = new[] { "two|20", "words|20" })] // it would touch the edges
    [TestCase("two words", 110, ExpectedResult = new[] { "two words|20" })]
    [TestCase("allinoneword", 120, ExpectedResult = new[] { "allinoneword|20" })] // better that than smaller
    public string[] TextKeepsOffItsEdgesIfItCan(string text, float room)
    {
        var label = new Label(new PlainText(text)) { margin = 10, lines = 2, style = new("text", 20) };
        world.Open(new Page(new Pile { width = room, children = { new Column { at = Anchor.Middle, children = { label } } } }));
        return Drawn();
    }

    [Test]
    public void TextThatWasCutIsWholeAgainWhereThereIsRoom()
    {
        var label = new Label(new PlainText("a word or two")) { width = 60, lines = 1, style = new("text", 20) };
        world.Open(new Page(label));
        Assert.That(Drawn(), Is.EqualTo(new[] { "a word…|16" }));
        label.width = 200;
        Assert.That(Drawn(), Is.EqualTo(new[] { "a word or two|20" }));
    }

    [Test]
    public void TextIsNeverBelowTwelvePixels()
    {
        world.Open(new Page(new Label(new PlainText("tiny")) { style = new("text", 14) }));
        Assert.That(Items(width: 640)[0].size * ui.Scale, Is.EqualTo(12));
    }

    [Test]
    public void MarkupIsReadInTheTableOnly()
    {
        ui.texts = key => key == "t.fell" ? "__name__ <i>fell</i> for <color=#FF0000>__gold__</color> gold <b>" : null;
        world.Open(new Page(new Label(new Words("t.fell", ("name", "<i>Brom</i> __gold__"), ("gold", 1.5)))));
        Assert.That(Drawn(), Is.EqualTo(new[] { "<i>Brom</i> __gold__|16", "fell|16", "for|16", "1.5|16", "gold <b>|16" }));
        Assert.That(Items()[3].color, Is.EqualTo(new Color(1, 0, 0)));
    }

    [TestCase("t.unknown")]
    [TestCase("<i>not a key</i>")]
    public void AKeyWithoutWordsShowsItself(string key)
    {
        world.Open(new Page(new Label(key)));
        Assert.That(Drawn(), Is.EqualTo(new[] { $"{key}|16" }));
    }

    [TestCase(400, ExpectedResult = new[] { 200, 200 })] // equal
    [TestCase(300, ExpectedResult = new[] { 180, 120 })] // the longer word needs more
    [TestCase(120, ExpectedResult = new[] { 90, 30 })] // both give way
    public int[] ARowGivesRoomToLongWords(float width)
    {
        Label Word(int letters) => new(new PlainText(new string('x', letters))) { grow = 1, lines = 1, style = new("text", 20) };
        var (one, other) = (Word(18), Word(6));
        world.Open(new Page(new Row { gap = 0, width = width, children = { one, other } }));
        ui.Draw(new(1280, 720));
        return [(int)one.Place.Width, (int)other.Place.Width];
    }
}
