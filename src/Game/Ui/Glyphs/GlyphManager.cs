namespace Korvessa;

/// <summary>
/// Knows what to show for an action on the device that was used last: a key, or the button of this model of gamepad.
/// </summary>
public sealed class GlyphManager : WorldPart
{
    readonly Dictionary<(string action, bool positive), Glyph?> known = [];
    readonly Dictionary<string, GlyphMap?> maps = [];
    GlyphMapCollection? collection;
    (Device, Gamepad?) knownFor;

    public static GlyphManager Instance => World.Current.Part<GlyphManager>();

    /// <returns>Null for mouse and fingers, and if nothing of the device does this.</returns>
    public Glyph? GetElement(string actionName, bool positive = true)
    {
        var input = World.Part<Input>();
        var device = (input.LastDevice, input.LastGamepad);
        if (device != knownFor) known.Clear();
        knownFor = device;
        if (!known.TryGetValue((actionName, positive), out var glyph))
            known[(actionName, positive)] = glyph =
                Find(input.LastDevice, input.LastGamepad, input.BindingsOf(actionName).Where(binding => binding.Positive == positive));
        return glyph;
    }

    /// <summary>What does an action on another device than the last one, such as a gamepad that nobody has touched yet.</summary>
    public Glyph? GetElement(string actionName, Device device)
    {
        var input = World.Part<Input>();
        if (device == Device.Gamepad && input.Gamepads.Count == 0) return null;
        return Find(device, input.Gamepads.FirstOrDefault(), input.BindingsOf(actionName).Where(binding => binding.Positive));
    }

    Glyph? Find(Device device, Gamepad? gamepad, IEnumerable<Binding> bindings) => device switch
    {
        Device.Keyboard => bindings.Where(binding => binding.Control.Kind == ControlKind.Key)
            .Select(binding => new Glyph(GlyphKind.Key, NameOf((Key)binding.Control.Number))).FirstOrDefault(),
        Device.Gamepad when MapOf(gamepad?.Name ?? "") is { } map => bindings
            .Select(binding => map.GetElement(IdOf(binding.Control))?.Glyph).FirstOrDefault(glyph => glyph != null),
        _ => null,
    };

    static string IdOf(DeviceControl control) => control.Kind switch
    {
        ControlKind.PadButton => $"{(PadButton)control.Number}",
        ControlKind.PadAxis => $"{(PadAxis)control.Number}",
        _ => "",
    };

    static string NameOf(Key key) => key switch
    {
        Key.Escape => "Esc",
        Key.PageUp => "PgUp",
        Key.PageDown => "PgDn",
        >= Key.D0 and <= Key.D9 => $"{key - Key.D0}",
        Key.Left => "glyphs,arrow_left",
        Key.Right => "glyphs,arrow_right",
        Key.Up => "glyphs,arrow_up",
        Key.Down => "glyphs,arrow_down",
        _ => $"{key}",
    };

    GlyphMap? MapOf(string gamepad)
    {
        collection ??= Read<GlyphMapCollection>("glyph_map_collection") ?? new();
        string name = collection.GetMapName(gamepad);
        if (name == "" || maps.TryGetValue(name, out var map)) return maps.GetValueOrDefault(name);
        return maps[name] = Read<GlyphMap>(name);
    }

    T? Read<T>(string name) where T : Asset
    {
        try
        {
            if (World.bundles.Read("glyphs", name) is T found) return found;
            Log.Error($"could not load {name}");
        }
        catch (IOException error) { Log.Error($"could not load {name}: {error.Message}"); }
        return null;
    }
}
