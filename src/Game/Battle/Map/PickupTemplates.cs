namespace Korvessa;

/// <summary>Whatever lies about to be taken. The names are those that locations use.</summary>
public abstract class PickupTemplate(string type, float radius = 1) : Template
{
    public override SceneObject Build()
    {
        var pickup = new Pickup { type = type };
        Fill(pickup);
        return new SceneObject(type) { Tag = "Pickup" }.With(pickup, new SphereCollider { Radius = radius, EnteredBy = Layers.Mask(Layers.Player) });
    }

    protected virtual void Fill(Pickup pickup) { }
}

[Kind("battle/quellite")]
public sealed class QuelliteTemplate() : PickupTemplate("quellite")
{
    protected override void Fill(Pickup pickup)
    {
        pickup.sound = "quellite";
        pickup.AddToContents("quellite");
    }
}

[Kind("battle/bag"), Kind("battle/satchel"), Kind("battle/strongbox"), Kind("battle/urn")]
public sealed class ContainerTemplate() : PickupTemplate("container");

[Kind("battle/treasure")]
public sealed class TreasureTemplate() : PickupTemplate("treasure")
{
    protected override void Fill(Pickup pickup) => pickup.sound = "chest";

    public override SceneObject Build()
    {
        var chest = base.Build();
        chest.Add(new SceneObject("visual"));
        chest.Add(new SceneObject("hiding place").With(
            new SphereCollider { Radius = 6, EnteredBy = Layers.Mask(Layers.Player) }, new HiddenTreasure()));
        return chest;
    }
}
