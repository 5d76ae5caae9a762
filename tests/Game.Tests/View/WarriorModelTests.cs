namespace Korvessa.Tests;

public class WarriorModelTests
{
    internal static (World world, AnimatedCharacter model) Dress(string faction, string kind, Action<CharacterData>? change = null, BundleSource? bundles = null)
    {
        var world = DataWorld.Make(bundles: bundles ?? BundleSource.Shipped());
        var warrior = Enumerable.Range(1, 20).SelectMany(seed => DataWorld.Found(world, faction, seed).characters)
            .First(warrior => warrior.ActiveTemplate == kind);
        change?.Invoke(warrior);
        var owner = new SceneObject("owner");
        world.Add(owner);
        DataWorld.Finish(world, AnimatedCharacter.LoadRig(warrior, owner, true, null));
        var model = owner.GetBelow<AnimatedCharacter>()!;
        DataWorld.Finish(world, model.LoadModels(warrior));
        return (world, model);
    }

    static string Seen(AnimatedCharacter model) =>
        string.Join(' ', model.Host.GetAll<FigureView>().Where(part => part.wearer != null).Select(part => part.figure!.AssetName).Order());

    [Test]
    public void AMarksmanPutsTheCrossbowAwayToStabAndTakesItUpAgain()
    {
        var (world, model) = Dress("vandmark", "marksman");
        using (world)
        {
            Assert.That(Seen(model), Does.Contain("crossbow").And.Not.Contain("dagger"));
            bool isOver = false;
            model.onFinished += () => isOver = true;
            model.PlayAttackAnimation();
            Assert.That(Seen(model), Does.Contain("dagger").And.Not.Contain("crossbow"));
            Assert.That(isOver, Is.False);
            world.Run(seconds: 2);
            Assert.That(isOver);
            Assert.That(Seen(model), Does.Contain("crossbow").And.Not.Contain("dagger"));
        }
    }

    /// <summary>Crossbow and dagger hang in the same hand.</summary>
    [TestCase(ItemSlot.LeftHand, "crossbow", "dagger")]
    [TestCase(ItemSlot.RightHand, "dagger", "crossbow")]
    public void WhatASlotLosesIsNotWhatTheOtherHolds(ItemSlot slot, string lost, string kept)
    {
        var (world, model) = Dress("vandmark", "marksman");
        using (world)
        {
            model.RemoveItemVisual(slot);
            world.Run(frames: 1);
            model.SetItemVisibility(true, refresh: false);
            Assert.That(Seen(model), Does.Contain(kept).And.Not.Contain(lost));
        }
    }

    [Test]
    public void HairShowsBelowABrimAndTheHandsHaveTheSkinOfTheFace()
    {
        var (world, model) = Dress("vandmark", "captain", captain => captain.head = 7);
        using (world)
        {
            Assert.That(Seen(model), Does.Contain("hat").And.Contain("hair"));
            var views = model.Host.GetAll<FigureView>();
            var face = views.Single(part => part.figure!.AssetName == "human_8").figure!;
            Assert.That(model.Get<FigureView>()!.ColorOf(Finish.SkinColour), Is.EqualTo(face.colors[3]));
            Assert.That(face.colors[3], Is.Not.EqualTo(model.Get<FigureView>()!.figure!.colors[3]));
        }
    }

    [Test]
    public void WhatNobodyHasCarvedIsAPieceOfWoodAndToldOnce()
    {
        var (world, model) = Dress("vandmark", "captain", bundles: RealContent.Bundles("core", "translation", "abilities", "skills", "spells", "items", "warbands"));
        using (world)
        {
            var seen = model.Host.GetAll<FigureView>().Select(part => part.figure);
            Assert.That(seen, Is.SupersetOf(new[] { Figure.StandIn, Figure.PlainHead, Figure.PlainStick }));
            Assert.That(world.log.Errors.Where(error => error.Contains("a piece of wood")), Is.Unique.And.Some.Contains("heads,"));
        }
    }

    [Test]
    public void AnUsherIsBonesInLiveryAndWearsNoHair()
    {
        var (world, model) = Dress("undead", "usher");
        using (world)
        {
            Assert.That(model.Get<FigureView>()!.figure!.AssetName, Is.EqualTo("livery_bones"));
            Assert.That(Seen(model), Does.Contain("bone_").And.Contain("tray").And.Not.Contain("hair"));
        }
    }
}
