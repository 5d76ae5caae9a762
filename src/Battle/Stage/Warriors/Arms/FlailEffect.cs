namespace Korvessa;

/// <summary>At rest the head hangs down; in a blow it flies outwards on its chain. Each is a model of its own.</summary>
[Kind("flail")]
public sealed class FlailEffect : WeaponEffect
{
    Figure? idle;
    AssetLoadRequest? swung;

    /// <summary>A gilded flail swings a gilded head. Nobody has to wait for it: the warrior may still be out of sight.</summary>
    protected override void Created()
    {
        idle = Model.figure;
        if (idle != null) swung = AssetLoader.LoadFromBundleAsync<Figure>(idle.Bundle, idle.AssetName.Replace("flail", look));
    }

    public override void Show() => Model.figure = swung?.GetAsset<Figure>() ?? idle;

    public override void Hide() => Model.figure = idle;
}
