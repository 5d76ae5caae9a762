namespace Korvessa.Tests;

public class HintTests
{
    World world = null!;

    static PlayerData Player => GameController.GetPlayerData()!;

    [SetUp]
    public void Open()
    {
        world = DataWorld.Make();
        GameInterface.Prepare(world);
        GameController.Instance.LoadPlayerData();
        DataWorld.Finish(world, HintManager.LoadHintManager());
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    bool Shows(string hint) => world.Shows("t.hint." + hint);

    [Test]
    public void OneAtATimeAndEachOnce()
    {
        HintManager.ShowHint("parry");
        HintManager.ShowHint("cover");
        Assert.That((Shows("parry"), Shows("cover")), Is.EqualTo((true, false)));
        world.Press("t.hint.parry");
        HintManager.ShowHint("parry");
        HintManager.ShowHint("cover"); // had to wait, and is not lost
        Assert.That((Shows("parry"), Shows("cover")), Is.EqualTo((false, true)));
    }

    [Test]
    public void WhoeverWantsNoneOrLearnsSomethingElseGetsThemLater()
    {
        Player.showHints = false;
        HintManager.ShowHint("parry");
        Player.showHints = true;
        TutorialManager.inTutorial = true;
        HintManager.ShowHint("parry");
        Assert.That(Shows("parry"), Is.False);
        TutorialManager.inTutorial = false;
        HintManager.ShowHint("parry");
        Assert.That(Shows("parry"));
    }

    /// <summary>It lies over the battle, and not everybody presses what says "Understood".</summary>
    [Test]
    public void WhatHasBeenReadGoesWhenThePlayerGoesOn()
    {
        InstructionText.ShowInstruction("The Rats (80)");
        InstructionText.ShowInstruction("The Cats (90) want to fight you.", () => { });
        InstructionText.LetGo();
        Assert.That(world.Shows("The Rats (80)"));
        world.Run(seconds: 6);
        InstructionText.LetGo();
        Assert.That((world.Shows("The Rats (80)"), world.Shows("The Cats (90) want to fight you.")), Is.EqualTo((false, true)));
    }
}
