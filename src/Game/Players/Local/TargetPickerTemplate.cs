namespace Korvessa;

[Kind("battle/TargetPicker")]
public sealed class TargetPickerTemplate : Template
{
    public override SceneObject Build() => new SceneObject("target picker") { Tag = "TargetPicker" }.With(new TargetPicker());
}
