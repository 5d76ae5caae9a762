namespace Korvessa.Tests;

/// <summary>What is seen of weapons while they are used.</summary>
public class ArmsTests
{
    static (World world, AnimatedCharacter model) Arm(string kind, ItemSlot slot, string item)
    {
        var (world, model) = WarriorModelTests.Dress("vandmark", kind, warrior =>
        {
            foreach (var place in warrior.items.slots) place.item = place.slotType == slot ? item : "";
            DataWorld.Finish(World.Current, warrior.RefreshAttributes());
        });
        world.Part<Display>().isShown = true;
        world.Run(seconds: 0.1);
        return (world, model);
    }

    static string[] Seen(World world) => [.. world.FindAll<FigureView>().Where(view => view.IsEnabled).Select(view => view.figure!.AssetName)];

    [Test]
    public void ABulletArrivesBeforeAnybodyIsHit()
    {
        var (world, model) = Arm("recruit", ItemSlot.LeftHand, "human_bow");
        using (world)
        {
            float? farthest = null;
            bool isHit = false;
            model.onFinished += () => isHit = true;
            model.PlayRangedAttackAnimation(new(0, 2, 20));
            world.RunUntil(() =>
            {
                if (world.FindByName("arrow") is { } arrow) farthest = arrow.Position.Z;
                return isHit;
            }, seconds: 5);
            Assert.That(farthest, Is.GreaterThan(10));
            Assert.That(world.FindByName("arrow"), Is.Null, "it still flies");
        }
    }

    [Test]
    public void WhatAWeaponHasMadeGoesWithIt()
    {
        var (world, model) = Arm("recruit", ItemSlot.LeftHand, "human_handgun");
        using (world)
        {
            int before = world.FindAll<Engine.View>(inactiveToo: true).Count;
            model.PlayRangedAttackAnimation(new(0, 2, 20));
            Assert.That(world.RunUntil(() => world.FindByName("powder_flash") != null, seconds: 2));
            model.RemoveItemVisual(ItemSlot.LeftHand);
            world.Run(seconds: 0.1);
            Assert.That(world.FindByName("powder_flash") ?? world.FindByName("ball"), Is.Null);
            Assert.That(world.FindAll<Engine.View>(inactiveToo: true), Has.Count.LessThan(before));
        }
    }

    /// <summary>At rest, in the blow or throw, and at rest again.</summary>
    [TestCase(ItemSlot.RightHand, "human_flail_1", "flail", "flail_swung")]
    [TestCase(ItemSlot.LeftHand, "human_thrown_knife", "thrown_knife", "missile_knife")]
    public void AnAttackChangesWhatTheHandHolds(ItemSlot slot, string item, string atRest, string inUse)
    {
        var (world, model) = Arm("recruit", slot, item);
        using (world)
        {
            Assert.That(Seen(world), Does.Contain(atRest));
            if (slot == ItemSlot.LeftHand) model.PlayRangedAttackAnimation(new(0, 2, 20));
            else model.PlayAttackAnimation();
            Assert.That(world.RunUntil(() => Seen(world).Contains(inUse), seconds: 1));
            Assert.That(Seen(world), Does.Not.Contain(atRest));
            world.Run(seconds: 2);
            Assert.That(Seen(world), Does.Contain(atRest).And.Not.Contain(inUse));
        }
    }

    [TestCase("vandmark_watchdog", ExpectedResult = "bite")]
    [TestCase("vandmark_recruit", ExpectedResult = "punch")]
    public string BareHandsAndTeeth(string kind)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        var model = new AnimatedCharacter();
        var animator = new Animator((ClipBook)world.bundles.Read("figures", "poses")!);
        world.Add(new SceneObject(kind) { new FigureView { figure = (Figure)world.bundles.Read("bodies", kind)! }, animator, model });
        model.PlayAttackAnimation();
        return animator.Current!.name;
    }
}
