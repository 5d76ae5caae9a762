namespace Korvessa.Tests.Battle;

public class TurnTests
{
    /// <summary>Ends turn after turn, and tells whose they were.</summary>
    static string Pass(Muster muster, int turns)
    {
        var names = new List<string>();
        for (int i = 0; i < turns; i++)
        {
            names.Add(muster.Rules.ActiveCharacter.Name);
            muster.Rules.EndTurn();
        }
        return string.Join(", ", names);
    }

    [Test]
    public void TheQuickestBeginAndDiggersAreThereBeforeThem()
    {
        using var muster = new Muster("captain soldier bowman", "eldest biter digger");
        muster.Begin();
        Assert.That(Pass(muster, 7), Is.EqualTo("Digger 3, Eldest 1, Bowman 3, Biter 2, Captain 1, Soldier 2, Digger 3"));
        Assert.That(muster.Rules.Round, Is.EqualTo(2));
        Assert.That(Pass(muster, 6), Is.EqualTo("Eldest 1, Bowman 3, Biter 2, Captain 1, Soldier 2, Digger 3"));
    }

    [Test]
    public void WhoeverWaitsPlaysLastAndWaitsOnce()
    {
        using var muster = new Muster("captain soldier", "biter");
        var biter = muster.Begin();
        Assert.That(muster.Rules.CanSkip());
        muster.Rules.DelayTurn();
        Assert.That(Pass(muster, 3), Is.EqualTo("Biter 1, Captain 1, Soldier 2"));
        Assert.That((muster.Rules.ActiveCharacter, muster.Rules.CanSkip(), muster.Rules.Round), Is.EqualTo((biter, false, 1)));
        muster.Rules.EndTurn();
        Assert.That((muster.Rules.ActiveCharacter, muster.Rules.CanSkip(), muster.Rules.Round), Is.EqualTo((biter, true, 2)));
    }

    /// <summary>What a player is told of somebody who lies stunned has to come true.</summary>
    [TestCase(0, 0)]
    [TestCase(0, 2)]
    [TestCase(-2, 0)]
    [TestCase(-2, 2)]
    public void TheStunnedGetUpWhenItIsSaid(int hitPoints, int turnsBefore)
    {
        using var muster = new Muster("plain plain", "plain");
        muster.Begin();
        Pass(muster, turnsBefore);
        var victim = muster.Tall.characters[1];
        (victim.GetStatLine().Wounds, victim.HitPoints) = (20, hitPoints);
        int? told = muster.Rules.RoundOfRising(victim);
        while (muster.Rules.ActiveCharacter != victim || !muster.Rules.ResolveRecover(victim).result) muster.Rules.EndTurn();
        Assert.That(muster.Rules.Round, Is.EqualTo(told));
    }

    [Test]
    public void TheFallenAreLeftOutAndKeepTheirNumbers()
    {
        using var muster = new Muster("captain soldier", "biter biter");
        muster.Begin();
        int number = muster.Rules.GetCharacterIndex(muster.Small.characters[1]);
        muster.Small.characters[0].HitPoints = -9;
        muster.Tall.characters[0].HitPoints = -9;
        muster.Rules.EndTurn();
        Assert.That(Pass(muster, 4), Is.EqualTo("Biter 2, Soldier 2, Biter 2, Soldier 2"));
        Assert.That(muster.Rules.GetCharacterIndex(muster.Small.characters[1]), Is.EqualTo(number));
    }

    [TestCase(ScenarioType.Skirmish)]
    [TestCase(ScenarioType.StreetFight)]
    [TestCase(ScenarioType.HiddenTreasure)]
    public void NobodyWinsWhenNobodyStands(ScenarioType scenario)
    {
        using var muster = new Muster("captain", "biter", scenario);
        muster.Begin();
        muster.Tall.characters[0].HitPoints = muster.Small.characters[0].HitPoints = -9;
        muster.Rules.EndTurn();
        Assert.That(muster.Battle.GetState(), Is.EqualTo(GameState.GameOver));
        Assert.That(Scenario.Instance.GetWinningPlayer(muster.Battle.GetPlayers()), Is.Null);
    }

    /// <summary>What a warrior may do when its turn starts, in the words of the protocol.</summary>
    [TestCase("plain", "", ExpectedResult = "move attack")]
    [TestCase("plain", "stunned", ExpectedResult = "")]
    [TestCase("bowman", "", ExpectedResult = "move attack range")]
    [TestCase("bowman", "in combat", ExpectedResult = "move attack")]
    [TestCase("bowman", "out of arrows", ExpectedResult = "move attack")]
    [TestCase("cranker", "", ExpectedResult = "move attack range")]
    [TestCase("cranker", "out of arrows", ExpectedResult = "move attack reload")]
    [TestCase("plain", "with a herb", ExpectedResult = "move attack item")]
    public string ATurnBeginsWith(string kind, string how)
    {
        bool small = kind == "cranker";
        using var muster = new Muster(small ? "plain" : kind, small ? kind : "plain");
        var (warrior, foe) = small ? (muster.Small, muster.Tall) : (muster.Tall, muster.Small);
        var character = warrior.characters[0];
        muster.Begin();
        foreach (var somebody in muster.Rules.Characters) somebody.Reload();
        if (how == "stunned") character.HitPoints = 0;
        if (how == "in combat") character.AddToCombatList(foe.characters[0]);
        if (how == "out of arrows") character.Ammo = 0;
        if (how == "with a herb") Carry(muster, character, "herb");
        while (muster.Rules.ActiveCharacter != character || muster.Rules.Round < 2) muster.Rules.EndTurn();
        return string.Join(' ', character.RemainingActions());
    }

    static void Carry(Muster muster, Character warrior, string item)
    {
        // Pouches are filled before a battle; this one needs a battle of its own.
        warrior.data.items.SetPouchItem(1, item);
        DataWorld.Finish(muster.world, warrior.data.RefreshAttributes());
        DataWorld.Finish(muster.world, warrior.StartLoad());
    }

    [TestCase("walk", ExpectedResult = "")]
    [TestCase("charge", ExpectedResult = "attack")]
    [TestCase("strike", ExpectedResult = "")]
    [TestCase("strike with two attacks", ExpectedResult = "attack")]
    public string WhatIsLeftAfterwards(string action)
    {
        using var muster = new Muster("plain", "plain");
        muster.At(muster.Small, 0, 3, -21);
        var warrior = muster.Begin();
        muster.At(muster.Tall, 0, 1, -21);
        if (action is "walk" or "charge") warrior.lastMoveRate = MoveRate.Move;
        warrior.charging = action == "charge";
        if (action.StartsWith("strike")) warrior.AddUsedAction("attack");
        if (action.EndsWith("two attacks")) warrior.GetStatLine().Attacks = 2;
        warrior.ClearAction("move");
        muster.Tall.CheckActions();
        return string.Join(' ', warrior.RemainingActions());
    }
}
