/*
 * Drives two text fields and a button with keys, letters and gamepad buttons, and checks both the
 * strings that result and what else was set off. Every test gets a new world with a form opened in
 * it. The fields read and write the form's strings through delegates, while endings, entries,
 * presses and cancels are appended to one list, so the order of that list is what the tests
 * compare. Keys are reported first and the world is then run, since the checks look at the state
 * after those frames.
 */
namespace Korvessa.Tests;

public class TextFieldTests
{
    class Form : Screen
    {
        public string name = "Brom", code = "";
        public readonly List<string> told = [];
        public readonly TextField nameField, codeField;

        public Form()
        {
            // The ending is recorded with the name as it reads at that moment, which shows whether
            // a text was kept or restored before the callback ran.
            nameField = new(() => name, written => name = written)
            {
                most = 12, hint = new("t.name"), ended = () => told.Add($"ended {name}"), entered = () => told.Add("entered"),
            };
            // What is kept differs from what was written, because the setter makes capitals. The
            // caret test depends on this.
            codeField = new(() => code, written => code = written.ToUpperInvariant()) { hint = new("t.code") };
        }

        protected override Control Layout() => new Column
        {
            nameField, codeField, new Button("t.go", () => told.Add("pressed")),
        };

        protected override bool Cancel()
        {
            told.Add("cancelled");
            return true;
        }
    }

    World world = null!;
    Input input = null!;
    Form form = null!;

    [SetUp]
    public void Open()
    {
        world = new World();
        input = world.Part<Input>();
        form = world.Open(new Form());
    }

    [TearDown]
    public void Close() => world.Dispose();

    /// <summary>
    /// All keys go down before the first frame and up before the second, so several keys count as
    /// held together, such as Shift with Tab. The second frame lets the release arrive before the
    /// next tap.
    /// </summary>
    void Tap(params Key[] keys)
    {
        foreach (var key in keys) input.ReportKey(key, true);
        world.Run(frames: 1);
        foreach (var key in keys) input.ReportKey(key, false);
        world.Run(frames: 1);
    }

    [Test]
    public void KeysThatWriteDoNothingElse()
    {
        Tap(Key.Down);
        Tap(Key.Enter); // takes up the pen, with all selected
        // W, S, D and Space could also steer or press. Here "W" replaces the selected "Brom" and
        // the rest follows, giving "Ws xd".
        foreach (var (key, letter) in new[] { (Key.W, 'W'), (Key.S, 's'), (Key.Space, ' '), (Key.X, 'x'), (Key.D, 'd') })
        {
            input.ReportLetter(letter);
            Tap(key);
        }
        // Takes away the "d" and must not cancel the page, as it does further down when no field
        // is being written in.
        Tap(Key.Backspace);
        Assert.That((form.name, form.told.Count), Is.EqualTo(("Ws x", 0)));
        Tap(Key.Enter);
        Assert.That(form.told, Is.EqualTo(new[] { "ended Ws x", "entered" }));
        // Two steps down lead from the name over the code to the button.
        Tap(Key.S); // steers again
        Tap(Key.S);
        Tap(Key.Enter);
        Tap(Key.Backspace);
        Assert.That(form.told[2..], Is.EqualTo(new[] { "pressed", "cancelled" }));
    }

    [Test]
    public void EscapeBringsBackWhatWasThere()
    {
        form.nameField.Activate();
        world.Write("Ute");
        Assert.That(world.Shows("Ute"));
        Tap(Key.Escape);
        // The ending reports "Brom", so the old text has to be back before the callback is called.
        Assert.That((form.name, form.told.Single()), Is.EqualTo(("Brom", "ended Brom")));
    }

    [Test]
    public void AGamepadLeavesTheFieldBeforeItLeavesThePage()
    {
        form.nameField.Activate();
        world.Write("Ute");
        input.ReportGamepad(0, "Brass pad");
        input.ReportGamepad(0, PadButton.East, true);
        world.Run(frames: 1);
        input.ReportGamepad(0, PadButton.East, false);
        world.Run(frames: 1);
        // East ends the writing but keeps "Ute", unlike Escape, and the page isn't cancelled yet.
        Assert.That(form.told, Is.EqualTo(new[] { "ended Ute" }));
        Tap(Key.Backspace);
        Assert.That(form.told[^1], Is.EqualTo("cancelled"));
    }

    [Test]
    public void APressElsewhereEndsIt()
    {
        form.nameField.Activate();
        world.Write("Ute");
        world.Press("t.go");
        Assert.That(form.told, Is.EqualTo(new[] { "ended Ute", "pressed" }));
    }

    [Test]
    public void TabWritesInTheNextField()
    {
        form.nameField.Activate();
        world.Write("Ute");
        Tap(Key.Tab);
        world.Write("ab");
        // Going back selects the whole name again, so "Kaya" replaces "Ute" instead of following
        // it.
        Tap(Key.LeftShift, Key.Tab);
        world.Write("Kaya");
        Assert.That((form.name, form.code), Is.EqualTo(("Kaya", "AB")));
    }

    [Test]
    public void TheCaretStaysWhereOtherLettersAreKeptThanWereWritten()
    {
        form.codeField.Activate();
        world.Write("ad");
        // The caret now stands between A and D. "b" makes "ABD", and "c" must follow the B; a
        // caret thrown to the end by the changed letters would give "ABDC".
        Tap(Key.Left);
        world.Write("b");
        world.Write("c");
        Assert.That(form.code, Is.EqualTo("ABCD"));
    }

    [Test]
    public void WhatIsSelectedIsCopiedCutAndWrittenOver()
    {
        form.nameField.Activate();
        world.Write("Old Brom");
        // Selects back over one word, "Brom", and leaves the space before it.
        Tap(Key.LeftShift, Key.LeftControl, Key.Left);
        Tap(Key.LeftControl, Key.X);
        Assert.That((form.name, world.Part<Clipboard>().Text), Is.EqualTo(("Old ", "Brom")));
        Tap(Key.Home);
        // Gives "BromOld " with the caret behind "Brom", so Shift and Home select just the pasted
        // word.
        Tap(Key.LeftControl, Key.V);
        Tap(Key.LeftShift, Key.Home);
        world.Write("Ute, ");
        Assert.That(form.name, Is.EqualTo("Ute, Old "));
        Tap(Key.LeftControl, Key.A);
        Tap(Key.Delete);
        Assert.That((form.name, world.Shows("t.name")), Is.EqualTo(("", true)));
    }

    /// <summary>
    /// The line break is dropped before the 12 letters are counted. Numbers keep digits only, and
    /// nine of them at most, though the field would allow 12.
    /// </summary>
    [TestCase(TextKind.Any, "a very\nlong name <i>", ExpectedResult = "a verylong n")]
    [TestCase(TextKind.Number, "-1,200 gold", ExpectedResult = "1200")]
    [TestCase(TextKind.Number, "99999999999", ExpectedResult = "999999999")] // fits an int
    public string PastedTextKeepsTheLimits(TextKind kind, string pasted)
    {
        form.nameField.kind = kind;
        world.Part<Clipboard>().Text = pasted;
        form.nameField.Activate();
        world.Shows("");
        Tap(Key.LeftControl, Key.V);
        return form.name;
    }

    [Test]
    public void APasswordIsNeitherShownNorCopied()
    {
        form.nameField.kind = TextKind.Password;
        form.nameField.Activate();
        world.Write("secret");
        // Joins all text drawn in the picture. No other label of the form may contain an "s", or
        // the last check fails without the password being shown.
        var letters = string.Concat(world.Part<Interface>().Draw(new(1280, 720)).items.Select(item => item.text));
        Assert.That((form.name, letters.Contains("••••••"), world.Shows("secret"), letters.Contains('s')), Is.EqualTo(("secret", true, false, false)));
        Tap(Key.LeftControl, Key.A);
        Tap(Key.LeftControl, Key.C);
        Assert.That(world.Part<Clipboard>().Text, Is.Empty);
    }
}
