/*
 * Lays out controls on pages made for the purpose, shows them in a real window and keeps pictures
 * for a person to look at. Open gives each test a fresh world and window, a test opens a page in
 * that world, and Picture lets frames pass before it keeps one. States freezes the looks of
 * controls side by side, while Form holds live values that change through keys, presses and
 * gamepad reports. The assertions catch what can be told without eyes: unreadable texts,
 * complaints about bundles, and letters that never arrived.
 */
using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests.Pages;

/// <summary>Leaves pictures of all controls in all their states, to be looked at after a change of the look.</summary>
[NonParallelizable]
public class ControlPictures
{
    /// <summary>
    /// Codes for RealHands.Strike, which gets plain characters in the same place when letters are
    /// written.
    /// </summary>
    const nuint Tab = 0xFF09, Left = 0xFF51;

    /// <summary>
    /// Tells which coat of a style stands for a state. The rows of States all walk through this one
    /// table, the row of titles too, so a title stands above its own state. A style without a coat
    /// for Chosen shows its normal one there.
    /// </summary>
    static readonly Dictionary<string, Func<ButtonStyle, Coat>> states = new()
    {
        ["Normal"] = style => style.Normal, ["Hover"] = style => style.Hover, ["Pressed"] = style => style.Pressed,
        ["Chosen"] = style => style.Chosen ?? style.Normal, ["Disabled"] = style => style.Disabled,
    };

    /// <summary>Each kind of control in a row, each state in a column.</summary>
    sealed class States : Screen
    {
        /// <summary>
        /// The rows made by All have one control per state; the last row has none of these states,
        /// as sliders and bars get no ButtonStyle here, and shows a disabled slider and a divided
        /// bar instead. The values are constants and the actions do nothing, so the page looks the
        /// same in each run. The toggle is on under Normal and Chosen and off under the other
        /// three.
        /// </summary>
        protected override Control Layout() => new Column
        {
            ground = new(Look.Panel.Coat, new(30, 16)), gap = 9, children =
            {
                All(Letters.GroupTitle, (state, _) => new Label(state) { style = Letters.GroupTitle }),
                All(Look.Plain, (_, style) => new Button("Hire", () => { }) { style = style, icon = "hire" }),
                All(Look.Main, (_, style) => new Button("Campaign", () => { }) { style = style, icon = "campaign" }),
                All(Look.Tab, (_, style) => new Button("Weapons", () => { }) { style = style, icon = "sword" }),
                All(Look.Skin.Field, (_, style) => new TextField(() => "The Lantern Oath", _ => { }) { style = style }),
                All(Look.Skin.Field, (_, style) => new TextField(() => "", _ => { }) { style = style, hint = new("Its name") }),
                All(Look.Skin.DropDown, (_, style) => new DropDown<string>(() => ["Skirmish"], Named, () => "Skirmish", _ => { }) { style = style }),
                All(Look.Skin.Toggle, (state, style) => new Toggle("Music", () => state is "Normal" or "Chosen", _ => { }) { style = style }),
                new Row
                {
                    ground = Look.Card, gap = 10, padding = new(10), children =
                    {
                        All(Look.Row, (_, style) => new Button("Ashwater Kin", () => { }) { style = style }),
                    },
                },
                All(Look.CardButton, (_, style) => new Button(() => { }) { style = style, children = { new Picture("buckler") { height = 40 } } }),
                new Row
                {
                    new Slider(() => 0.4f, _ => { }) { grow = 1 }, new Slider(() => 0.4f, _ => { }) { grow = 1, enabled = () => false },
                    new Bar(() => 0.4f) { grow = 1 }, new Bar(() => 0.7f) { grow = 1, color = () => Inks.Health, parts = 6 },
                },
            },
        };

        /// <summary>
        /// Makes one control for each entry of the table and hands over the state's name as well,
        /// for those that show it or depend on it, such as the titles and the toggle.
        /// </summary>
        static Row All(ButtonStyle usual, Func<string, ButtonStyle, Control> make)
        {
            var row = new Row { grow = 1, gap = 14 };
            foreach (var (state, coat) in states)
            {
                // The control is really at rest, so the state's coat is put in place of the normal
                // one: under Pressed, Normal becomes the style's Pressed coat. Hover gets the same
                // coat, so that a mouse lying over the window doesn't change the picture. The copy
                // made by "with" leaves the shared style as it was.
                var control = make(state, usual with { Normal = coat(usual), Hover = coat(usual) });
                control.grow = 1;
                row.Add(control);
            }
            return row;
        }

        /// <summary>
        /// Lets the row of titles be written like the others. The text style merely selects this
        /// overload; the label sets its own, and Look.Plain is passed on because the other overload
        /// needs a button style.
        /// </summary>
        static Row All(TextStyle _, Func<string, ButtonStyle, Control> make) => All(Look.Plain, make);

        static Words Named(string name) => new PlainText(name);
    }

    /// <summary>A page on which all of them work together.</summary>
    sealed class Form : Screen
    {
        /// <summary>
        /// Far more rows than a window can hold: at 44 high with gaps of 2, a thousand of them come
        /// to 45,998.
        /// </summary>
        readonly List<string> warbands = [.. Enumerable.Range(1, 1000).Select(i => $"Warband {i}")];
        /// <summary>
        /// The controls read and write these through their delegates, so a change shows without
        /// building the page anew. The chosen warband has to match an entry of the list letter for
        /// letter, or no row is marked.
        /// </summary>
        string name = "The Lantern Oath", password = "verysecret", scenario = "Skirmish", chosen = "Warband 3";

        /// <summary>
        /// Null until Fields has built the name field, so the page must have been laid out before a
        /// test reaches for it.
        /// </summary>
        internal TextField? nameField;
        /// <summary>
        /// Read by the panel's visible delegate; a test that sets it to false sends the panel out
        /// through its exit.
        /// </summary>
        internal bool isPanelOpen = true;

        protected override Control Layout() => new Row
        {
            at = new(left: 40, right: 40, top: 40, bottom: 40), gap = 20, children =
            {
                new Column { ground = Look.Panel, grow = 1, children = { Fields(), Sentences() } },
                new Pile
                {
                    ground = Look.Card, width = 420, exit = Entrance.FromBottom, visible = () => isPanelOpen, children =
                    {
                        new Scroll { new LongList<string>(() => warbands, Entry) { rowHeight = 44, gap = 2 } },
                    },
                },
            },
        };

        /// <summary>
        /// Stores the first text field in nameField while it builds the column, so that the test
        /// can activate just that one. What is written goes straight back into the fields of the
        /// form.
        /// </summary>
        Column Fields() => new()
        {
            children =
            {
                new Label("Name") { style = Letters.GroupTitle },
                (nameField = new TextField(() => name, written => name = written) { hint = new("Its name") }),
                new Label("Password") { style = Letters.GroupTitle },
                new TextField(() => password, written => password = written) { kind = TextKind.Password },
                new Label("Scenario") { style = Letters.GroupTitle },
                new DropDown<string>(() => ["Street fight", "Quellite hunt", "Occupy", "Skirmish", "Breakthrough", "Surprise attack"],
                    thing => new PlainText(thing), () => scenario, next => scenario = next),
            },
        };

        /// <summary>
        /// One sentence for each of seven actions, with one wording for a button's name and one for
        /// its icon. The wordings contain spaces, so the lookup set in Open gives them back
        /// unchanged.
        /// </summary>
        static Column Sentences()
        {
            var column = new Column { gap = 6 };
            foreach (string action in new[] { "UISubmit", "UICancel", "UIContext1", "UIHorizontal", "UINext", "UIScroll", "UIPause" })
                column.Add(new GlyphText(action, "Press __button__, and hold it for more.", "Press __icon__, and hold it for more."));
            return column;
        }

        /// <summary>
        /// Makes the row for one warband. Pressing it changes the shared choice, and as each row
        /// compares itself with that choice, the old row loses its mark without being told.
        /// </summary>
        Control Entry(string warband) => new Button(() => chosen = warband)
        {
            style = Look.Row, chosen = () => chosen == warband, children =
            {
                new Row
                {
                    at = Anchor.Fill, children =
                    {
                        new Label(new PlainText(warband)) { grow = 1 }, new Label(new PlainText("12 December")) { style = Letters.Second },
                    },
                },
            },
        };
    }

    World world = null!;
    Window window = null!;

    /// <summary>
    /// Runs before each test, so no page, text or pad is left over from the one before. Skin and
    /// texts are set before a test opens its page.
    /// </summary>
    [SetUp]
    public void Open()
    {
        world = new World { bundles = BundleSource.Shipped() };
        world.Part<Interface>().skin = Look.Skin;
        // A text with a space in it stands for itself, such as "Its name"; a single word such as
        // "Hire" gets null, as there is no translation behind it.
        world.Part<Interface>().texts = key => key.Contains(' ') ? key : null;
        window = Window.Open("Korvessa");
        Raylib.SetWindowSize(Raylib.GetMonitorWidth(0), Raylib.GetMonitorHeight(0)); // so that KORVESSA_SCREEN decides
    }

    [TearDown]
    public void Close()
    {
        window.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// Lets frames pass before keeping the picture, so that a page has time to come to rest. A
    /// small number catches a movement halfway, as with the panel that leaves.
    /// </summary>
    void Picture(string name, int after = 20)
    {
        window.Pass(world, after);
        window.Keep(world, name);
    }

    [Test]
    public void EachStateOfEachControl()
    {
        world.Open(new States());
        Picture("controls.png");
        Assert.That(world.UnreadableTexts(world.Part<Display>().Size), Is.Empty);
        // A missing picture or type face doesn't stop the page from being drawn; it is found by
        // the word "bundle" in the log.
        Assert.That(world.log.Lines.Where(line => line.Text.Contains("bundle")), Is.Empty, "pictures or type faces are missing");
    }

    [Test]
    public void ADialog()
    {
        world.Open(new Dialog("Leave the battle?", "Your warband withdraws. Wounded warriors may be left behind, and the quellite stays with the enemy.",
            new("Retreat", Icon: "retreat", IsGrave: true), new("Fight on", Icon: "attack")));
        Picture("dialog.png");
        Assert.That(world.UnreadableTexts(world.Part<Display>().Size), Is.Empty);
    }

    /// <summary>
    /// One long walk over a single form, where each step builds on the one before: the field must
    /// be active before letters are struck, and the list of scenarios open before one is chosen.
    /// </summary>
    [Test]
    public void WritingChoosingAndKeysInSentences()
    {
        var form = world.Open(new Form());
        // These frames come before nameField is used, which is null until the form is laid out.
        window.Pass(world, frames: 10);
        form.nameField!.Activate();
        // Finds the window by its title, so this has to be the same name that Open gives it.
        using var hands = new RealHands("Korvessa");
        // The callback runs a frame of the window with each strike, so that the key is taken in
        // before the next one follows.
        foreach (char letter in "ashwater kin") hands.Strike(letter, () => window.Pass(world, frames: 1));
        hands.Strike(Left, () => window.Pass(world, frames: 1));
        Assert.That(world.Shows("ashwater kin"), "the keyboard's letters did not arrive");
        Picture("form writing.png");
        // Leaves the name field for the next one, the password, whose letters the picture should
        // show hidden.
        hands.Strike(Tab, () => window.Pass(world, frames: 1));
        Picture("form password.png");
        // The closed list shows its present choice, so pressing that text opens it; "Occupy" can
        // be pressed after that.
        world.Press("Skirmish");
        Picture("form choices.png");
        world.Press("Occupy");
        form.isPanelOpen = false;
        // Two frames instead of twenty, so that the panel is still on its way out.
        Picture("form leaving.png", after: 2);
        form.isPanelOpen = true;
        var input = world.Part<Input>();
        // Each pad is named first and then presses and releases a button, so that the pad has been
        // used before the sentences are pictured. Its name becomes part of the picture's name.
        foreach (string pad in new[] { "Xbox pad", "Sony pad", "Nintendo pad" })
        {
            input.ReportGamepad(0, pad);
            input.ReportGamepad(0, PadButton.Down, true);
            input.ReportGamepad(0, PadButton.Down, false);
            Picture($"form {pad}.png");
        }
    }
}
