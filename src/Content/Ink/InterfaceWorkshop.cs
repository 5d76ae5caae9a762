namespace Korvessa.Content;

/// <summary>What the painter of the interface needs besides icons and type: the grain of its surfaces, and the title lettering.</summary>
public sealed class InterfaceWorkshop : Workshop
{
    public override string Bundle => "interface";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        bundle.Add("grain", Grain.Make());
        bundle.Add("logo", Logo.Make());
    }
}
