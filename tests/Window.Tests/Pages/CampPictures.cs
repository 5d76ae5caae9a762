/*
 * Photographs the camp's pages with their sheets and dialogs, once for each window shape and
 * language. Found first builds a warband with something to show in every corner: a wound, a death,
 * free points, things and blessings. The later steps lean on that state and on the language set
 * after it, and each leaves its dialogs closed for the next. The temple comes late because it
 * clears the blessings.
 */
namespace Korvessa.Tests.Pages;

/// <summary>The pages of the camp and all that opens on them, to be looked at after a change, in windows of several shapes.</summary>
[NonParallelizable]
public class CampPictures : PagePictures
{
    /// <summary>
    /// Has to be set before the first picture, as FileOf puts it into each name.
    /// </summary>
    string shape = "";

    protected override string FileOf(string name) => $"camp/{name} {shape}.png";

    [TestCase(1280, 720, "en")]
    [TestCase(940, 530, "de")]
    [TestCase(940, 530, "ru")]
    [TestCase(2560, 1080, "en")]
    public void EveryPage(int width, int height, string lang)
    {
        // With SPEAK=fr the German and Russian cases turn French, while the English ones stay.
        lang = Languages.Or(lang);
        shape = $"{width} {lang}";
        In(width, height, () =>
        {
            Found();
            Localisation.SetLanguage(lang);
            Hub();
            OneWarrior();
            Temple();
            Show("hire");
            Show("shop");
        });
    }

    void Found()
    {
        Found("vandmark", power: 900);
        GameController.GetPlayerData()!.activeSlot = 0;
        Warband.name = "The Lantern Oath";
        // Multiplies before dividing, in whole numbers: level 1 gains 1 and level 3 gains 21 / 5 =
        // 4. With level / 5 first, levels under 5 would gain nothing.
        foreach (var warrior in Warband.characters) warrior.xp += 7 * warrior.level / 5;
        // The same warrior is opened in OneWarrior, so the free points show there.
        Warband.characters[1].points = 3;
        PlayerData.fateToDisplay = 5; // else nobody offers anything for it
        Warband.characters[4].injury = 2;
        Warband.characters[5].dead = true;
        foreach (string thing in new[] { "human_sword_1", "human_shield_1", "human_healing_herb" }) Warband.AddItem(thing);
        (BlessingsApi.GetBlessings()["xpBlessing"], BlessingsApi.GetBlessings()[Blessing.DonationCooldown]) = (90061, 7200);
    }

    void Hub()
    {
        Open("warband");
        Keep("guide");
        // Waits until the guide's text is there and no longer startles; a missing text keeps the
        // wait going too.
        window.Until(world, () => world.Find<TutorialText>() is { Startles: false });
        Press("t.button.continue");
        Keep("quellite");
        Press("t.button.cancel");
        Keep("warband");
        Press("The Lantern Oath");
        Keep("banner");
        // The gamepad is reported before its buttons are struck, and reported gone at the end so
        // that later pages are shown without it.
        world.Part<Input>().ReportGamepad(0, "a gamepad");
        Strike(PadButton.Up, PadButton.Up, PadButton.Up, PadButton.South);
        Keep("letters");
        Strike(PadButton.East, PadButton.East);
        world.Part<Input>().ReportGamepadGone(0);
    }

    void OneWarrior()
    {
        MenuSystem.SelectedCharacter = Warband.characters[1];
        Show("equip");
        foreach (string sheet in new[] { "skills", "brush", "injured" })
        {
            Press(sheet);
            Keep(sheet);
        }
        Press("armour");
        // The button is found by the name of whatever the warrior holds in the right hand, so that
        // hand must not be empty.
        Press("t.item.name." + Warband.characters[1].items.GetSlotItem(ItemSlot.RightHand));
        Keep("gear");
        // Each row names the picture, the button that opens and the one that closes. Closing comes
        // before the next row, whose button lies on the page beneath.
        foreach (var (name, opens, closes) in new[]
        {
            ("fate for gold", "+", "t.button.cancel"), ("training", "t.equip.train", "t.button.cancel"), ("value", "t.stat.label.strength", "t.button.close"),
        })
        {
            Press(opens);
            Keep(name);
            Press(closes);
        }
    }

    /// <summary>Each thing in its own view, and then what the hand gives back.</summary>
    void Temple()
    {
        Open("iap_store");
        BlessingsApi.GetBlessings().Clear();
        foreach (string thing in new[] { "experience", "healed", "gold" })
        {
            Press(thing);
            Keep($"temple {thing}");
        }
        // Stands in for the server with a fixed answer of 40 gold. It must be set before the
        // donation is pressed, as that press sends the request.
        Api.Instance.server = request => request.Answer("""{"result":"gold","value":"40"}""");
        Press("t.temple.donate");
        window.Pass(world, frames: 24);
        Keep("offering");
    }

    /// <summary>
    /// Each button is down for one frame and up for one, then gets 8 to take effect: 10 frames a
    /// button, 40 for a row of four.
    /// </summary>
    void Strike(params PadButton[] buttons)
    {
        foreach (var button in buttons)
        {
            foreach (bool isDown in new[] { true, false })
            {
                world.Part<Input>().ReportGamepad(0, button, isDown);
                window.Pass(world, frames: 1);
            }
            window.Pass(world, frames: 8);
        }
    }
}
