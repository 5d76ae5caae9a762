namespace Korvessa;

/// <summary>Whatever lies about to be taken. The names are those that locations use.</summary>
public abstract class PickupTemplate(string type, string look, float radius = 1) : Template
{
    public override SceneObject Build()
    {
        var pickup = new Pickup { type = type };
        Fill(pickup);
        var thing = new SceneObject(type) { Tag = "Pickup" }.With(pickup, new SphereCollider { Radius = radius, EnteredBy = Layers.Mask(Layers.Player) });
        thing.Add(new SceneObject("visual") { new PlayedEffect(look + "_waiting") });
        return thing;
    }

    protected virtual void Fill(Pickup pickup) { }
}

[Kind("battle/quellite")]
public sealed class QuelliteTemplate() : PickupTemplate("quellite", "quellite")
{
    protected override void Fill(Pickup pickup)
    {
        pickup.sound = "quellite";
        pickup.AddToContents("quellite");
    }
}

[Kind("battle/bag")]
public sealed class BagTemplate() : PickupTemplate("container", "bag");

[Kind("battle/satchel")]
public sealed class SatchelTemplate() : PickupTemplate("container", "satchel");

[Kind("battle/strongbox")]
public sealed class StrongboxTemplate() : PickupTemplate("container", "strongbox");

[Kind("battle/urn")]
public sealed class UrnTemplate() : PickupTemplate("container", "urn");

[Kind("battle/treasure")]
public sealed class TreasureTemplate() : PickupTemplate("treasure", "treasure")
{
    protected override void Fill(Pickup pickup) => pickup.sound = "chest";

    public override SceneObject Build()
    {
        var chest = base.Build();
        chest.Add(new SceneObject("hiding place").With(
            new SphereCollider { Radius = 6, EnteredBy = Layers.Mask(Layers.Player) }, new HiddenTreasure()));
        return chest;
    }
}
