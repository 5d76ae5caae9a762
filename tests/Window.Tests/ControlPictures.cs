using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Leaves pictures of all controls in all their states, to be looked at after a change of the look.</summary>
[NonParallelizable]
public class ControlPictures
{
    sealed class Gallery : Screen
    {
        float level = 0.4f;
        bool isOn = true;

        protected override Control Layout() => new Column
        {
            ground = new(Look.Panel.Coat, new(40)), gap = 16, children =
            {
                Buttons(enabled: true),
                Buttons(enabled: false),
                new Row { Tab(isOpen: true), Tab(isOpen: false), new Toggle("Music", () => isOn, on => isOn = on), new Toggle("Sound", () => !isOn, on => isOn = !on) },
                new Row
                {
                    new Slider(() => level, chosen => level = chosen) { width = 300 },
                    new Slider(() => level, chosen => level = chosen) { width = 300, enabled = () => false },
                    new Bar(() => level) { width = 200 },
                    new Bar(() => 0.7f) { width = 200, color = () => Inks.Health, parts = 6 },
                },
                new Row
                {
                    height = 130, children = { Sheet(Look.Card), Sheet(Look.EmptyPlace), Sheet(Look.Well) },
                },
            },
        };

        static Row Buttons(bool enabled) => new()
        {
            enabled = () => enabled, children =
            {
                new Button("Hire", () => { }) { icon = "hire", grow = 1 },
                new Button("Campaign", () => { }) { icon = "campaign", grow = 1, style = Look.Main },
                new Button(() => { }) { style = Look.CardButton with { Padding = new(6) }, width = 64, children = { new Picture("buckler") { height = 34 } } },
            },
        };

        static Button Tab(bool isOpen) => new("Weapons", () => { }) { style = Look.Tab, chosen = () => isOpen };

        static Column Sheet(PanelStyle ground) => new()
        {
            ground = ground, grow = 1, children =
            {
                new Label(new RichText("Words, <i>slanted words</i>, <color=green>+5</color> and a <sprite name=\"quellite\">, in more than a line")),
            },
        };
    }

    [Test]
    public void ControlsAndADialog()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        world.Part<Interface>().skin = Look.Skin;
        using var window = Window.Open("Korvessa");
        world.Open(new Gallery());
        Picture("controls.png");
        world.Open(new Dialog("Leave the battle?", "Your warband withdraws. Wounded warriors may be left behind, and the quellite stays with the enemy.",
            new("Retreat", Icon: "retreat", IsGrave: true), new("Fight on", Icon: "attack")));
        Picture("dialog.png");
        Assert.That(world.CutTexts(world.Part<Display>().Size), Is.Empty);
        Assert.That(world.log.Lines.Where(line => line.Text.Contains("bundle")), Is.Empty, "pictures or type faces are missing");

        void Picture(string name)
        {
            window.Pass(world, frames: 20);
            window.Keep(world, name);
        }
    }
}
