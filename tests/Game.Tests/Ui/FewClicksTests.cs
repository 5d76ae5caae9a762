namespace Korvessa.Tests;

/// <summary>How often one has to press for what is done each evening, whichever device one has.</summary>
public class FewClicksTests
{
    World world = null!;
    ByHand hand = null!;
    int presses;

    static WarbandData Warband => GameController.ActiveWarband;

    void Begin(string device)
    {
        world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 3, size: 8);
        hand = ByHand.With(device, world);
        presses = 0;
        world.Show("warband");
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Press(string text)
    {
        hand.Press(text);
        presses++;
        world.Run(seconds: 1);
    }

    void GoOn(string device)
    {
        if (device == "mouse") world.Press("t.equip.next");
        else
            foreach (bool isDown in new[] { true, false })
            {
                if (device == "keys") world.Part<Input>().ReportKey(Key.Tab, isDown);
                else world.Part<Input>().ReportGamepad(0, PadButton.RightShoulder, isDown);
                world.Run(frames: 1);
            }
        presses++;
        world.Run(seconds: 1);
    }

    /// <summary>Whoever is next tries on at once what the last one did, in the same place.</summary>
    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void ASwordIsTriedOnEightPeople(string device)
    {
        Begin(device);
        Warband.AddItem("human_sword_1", "gilded");
        foreach (var warrior in Warband.characters) warrior.items.SetSlotItem(ItemSlot.RightHand, "human_dagger_1");
        Press(Warband.characters[0].GetName());
        world.Arrive("equip");
        Press(Localisation.GetString("t.item.name.human.dagger.1"));
        hand.LookAt("Town sword");
        presses++;
        for (int i = 1; i < Warband.characters.Count; i++)
        {
            GoOn(device);
            Assert.That(world.Shows("Town sword (Gilded)"), $"{Warband.characters[i].GetName()} looks at something else");
        }
        if (device == "mouse") Press("t.equip.puton");
        else Press("Town sword");
        Assert.That((Warband.characters[^1].items.GetSlotItem(ItemSlot.RightHand), Warband.themeStash.Count), Is.EqualTo(("human_sword_1", 0)));
        Assert.That(presses, Is.LessThanOrEqualTo(11));
    }

    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void SixSkillPointsAreSpent(string device)
    {
        Begin(device);
        foreach (var pupil in Warband.characters.Take(2)) (pupil.points, pupil.skills) = (3, []);
        Press(Warband.characters[0].GetName());
        world.Arrive("equip");
        Press("skills");
        foreach (var pupil in Warband.characters.Take(2))
        {
            if (pupil != Warband.characters[0]) GoOn(device);
            foreach (string skill in new[] { "firmgrip", "elbowroom", "bladework" })
            {
                Press("t.skills.name." + skill);
                if (!pupil.skills.Contains(skill)) Press("t.equip.learn");
            }
        }
        Assert.That((Warband.characters.Take(2).Sum(pupil => pupil.points), presses), Is.EqualTo((0, 15)));
    }
}
