namespace Korvessa;

/// <summary>The shield under which a warband marches: its sign on its faction's colour.</summary>
public static class Emblem
{
    const float SignSize = 0.52f;
    /// <summary>On a lighter shield than this the sign is dark: wool on bone can't be told apart.</summary>
    const float PaleField = 0.62f;

    public static Control Of(WarbandData warband, float size) => Of(() => SignOf(warband), warband, size);

    public static Control Of(WarbandTemplateData faction, float size) => Make(() => faction.icon, faction, size);

    /// <summary>The warband's shield with another sign.</summary>
    public static Control Of(Func<string> icon, WarbandData warband, float size) => Make(icon, TemplateOf(warband), size);

    /// <summary>The sign of a warband: its own or, as long as it has none, that of its faction.</summary>
    public static string SignOf(WarbandData warband) => warband.GetIcon() is { Length: > 0 } own ? own : TemplateOf(warband)?.icon ?? "";

    static WarbandTemplateData? TemplateOf(WarbandData warband) =>
        warband.GetTemplate() ?? WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warband.type);

    static Control Make(Func<string> icon, WarbandTemplateData? faction, float size)
    {
        var colour = faction?.shield ?? Inks.Ours;
        bool isPale = (colour.r + colour.g + colour.b) / 3f > PaleField;
        var shield = new PanelStyle(new(SurfaceStyle.Emblem(colour), isPale ? Inks.InkSoft : Inks.Pale, Inks.PaleSoft)) { IsSolid = false };
        return new Pile
        {
            ground = shield, width = size, height = size, align = Align.Middle, at = Anchor.Middle,
            children = { new Picture(icon) { at = Anchor.Middle, width = size * SignSize, height = size * SignSize } },
        };
    }
}
