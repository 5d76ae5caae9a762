namespace Korvessa;

/// <summary>At rest the head hangs down; in a blow it flies outwards on its chain. Each is a model of its own.</summary>
[Kind("flail")]
public sealed class FlailEffect : WeaponEffect
{
    Figure? idle, attack;

    protected override void Created()
    {
        idle = Model.figure;
        if (idle != null) Start(Load(idle));
    }

    /// <summary>A gilded flail swings a gilded head.</summary>
    IEnumerator<Wait> Load(Figure idle)
    {
        var load = AssetLoader.LoadFromBundleAsync<Figure>(idle.Bundle, idle.AssetName.Replace("flail", look));
        yield return Wait.For(load);
        attack = load.GetAsset<Figure>();
    }

    public override void Show() => Model.figure = attack ?? idle;

    public override void Hide() => Model.figure = idle;
}
