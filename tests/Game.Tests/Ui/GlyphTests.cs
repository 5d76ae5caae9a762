namespace Korvessa.Tests;

public class GlyphTests
{
    World world = null!;

    [SetUp]
    public void StartWorld() => world = new World { bundles = RealContent.Bundles("glyphs") };

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Use(int id, string gamepad)
    {
        if (world.Part<Input>().Gamepads.All(known => known.Id != id)) world.Part<Input>().ReportGamepad(id, gamepad);
        world.Part<Input>().ReportGamepad(id, PadButton.South, true);
        world.Part<Input>().ReportGamepad(id, PadButton.South, false);
    }

    Glyph? Submit => GlyphManager.Instance.GetElement("UISubmit");

    [Test]
    public void TheDeviceUsedLastDecides()
    {
        Assert.That(Submit, Is.Null, "a mouse has no key for it");
        world.Part<Input>().ReportKey(Key.W, true);
        Assert.That(Submit, Is.EqualTo(new Glyph(GlyphKind.Key, "Enter")));
        Use(0, "Microsoft X-Box 360 pad");
        Use(1, "Sony Interactive Entertainment Wireless Controller");
        Assert.That(Submit!.Sign, Is.EqualTo("glyphs,cross"));
        Use(0, "");
        Assert.That(Submit!.Sign, Is.EqualTo("A"));
        world.Part<Input>().ReportGamepadGone(0);
        Assert.That(Submit!.Sign, Is.EqualTo("glyphs,cross"));
        world.Part<Input>().ReportGamepadGone(1);
        Assert.That(Submit!.Kind, Is.EqualTo(GlyphKind.Key));
    }

    [Test]
    public void EveryGamepadHasASignForEveryActionOfTheMenus()
    {
        foreach (string pad in new[] { "X-Box", "Sony", "Nintendo", "Brass pad" })
        {
            world.Part<Input>().ReportGamepadGone(0);
            Use(0, pad);
            var signs = InputMap.Menu().Select(action => GlyphManager.Instance.GetElement(action.Name)).ToList();
            Assert.That(signs, Has.None.Null);
            foreach (var sign in signs.Where(sign => sign!.Sign.Contains(',')))
                Assert.That(world.Part<Interface>().Picture(sign!.Sign), Is.Not.Null, $"{pad}: {sign.Sign}");
        }
    }
}
