namespace Korvessa.Engine;

/// <summary>Lets tests and scripted players use a screen as people do: by what can be read on it.</summary>
public static class ScriptedPlayer
{
    /// <summary>Whether a player can read this: a key of the text table, or shown words.</summary>
    public static bool Shows(this World world, string text) => Readable(world.Part<Interface>(), text).Any();

    /// <summary>Whether something that bears this text can be pressed just now, and nothing lies above it.</summary>
    public static bool Offers(this World world, string text)
    {
        var ui = world.Part<Interface>();
        return Readable(ui, text).Select(Bearer).Any(bearer => bearer is { IsEnabled: true } && ui.At(bearer.Place.Centre) == bearer);
    }

    /// <summary>Whether this text can be read from end to end, with no other screen over it.</summary>
    public static bool IsUncovered(this World world, string text)
    {
        var ui = world.Part<Interface>();
        bool IsFree(Control shown, float x) => ui.At(new(x, shown.Place.Centre.Y)) is not { } uppermost || uppermost.Screen == shown.Screen;
        return Readable(ui, text).Any(shown => IsFree(shown, shown.Place.X) && IsFree(shown, shown.Place.Centre.X) && IsFree(shown, shown.Place.Right - 1));
    }

    /// <summary>Where in the window a player would click on what bears this text, in pixels; throws if that can't be.</summary>
    public static Vector2 PlaceToPress(this World world, string text) => PlaceToPress(world.Part<Interface>(), text);

    /// <summary>Where a player would click on what a lesson asks for; null if it asks for nothing that can be pressed.</summary>
    public static Vector2? PlaceAskedFor(this World world)
    {
        var ui = world.Part<Interface>();
        ui.Look();
        if (AllOpen(ui).FirstOrDefault(ui.IsAskedFor) is not { } asked) return null;
        ui.Reveal(asked);
        ui.Look();
        return asked.Place.Centre * ui.Scale;
    }

    /// <summary>Clicks on what bears this text; throws if a player couldn't.</summary>
    /// <param name="times">Clicks in such quick succession that the screen doesn't change in between.</param>
    public static void Press(this World world, string text, int times = 1)
    {
        var (input, ui) = (world.Part<Input>(), world.Part<Interface>());
        world.RunUntil(() => !ui.screens.Exists(screen => screen.Startles)); // nobody answers what he has not seen
        input.ReportMouse(PlaceToPress(ui, text));
        for (int i = 0; i < times; i++)
        {
            input.ReportMouse(MouseButton.Left, true);
            input.ReportMouse(MouseButton.Left, false);
        }
        world.Run(frames: 1);
    }

    /// <summary>From the focus to what can be pressed and bears this text, for who steers by keys or gamepad; zero once the focus is there.</summary>
    public static Vector2 WayTo(this World world, string text)
    {
        var ui = world.Part<Interface>();
        var wanted = SearchFor(text, ui).Select(Bearer).OfType<Pressable>().FirstOrDefault(bearer => bearer.IsEnabled)
            ?? throw new InvalidOperationException($"nothing that can be pressed shows \"{text}\"");
        return ui.Focused is not { } focused ? wanted.Place.Centre : focused == wanted ? default : wanted.Place.Centre - focused.Place.Centre;
    }

    /// <summary>Writes into the field that was pressed last.</summary>
    public static void Write(this World world, string text)
    {
        world.Part<Interface>().Look();
        foreach (char letter in text) world.Part<Input>().ReportLetter(letter);
        world.Run(frames: 1);
    }

    /// <summary>Texts that end in an ellipsis for want of room in a window of this size, or show their key for want of words.</summary>
    public static List<string> UnreadableTexts(this World world, Vector2 window)
    {
        var ui = world.Part<Interface>();
        ui.Draw(window);
        var labels = AllOpen(ui).OfType<Label>();
        return [.. labels.Where(label => label.IsCut || label.Spoken.StartsWith("t.", StringComparison.Ordinal)).Select(label => label.Spoken)];
    }

    /// <summary>What can be pressed by mouse, but in a window of some shape never gets the focus of keys and gamepad: the words on it, or its kind.</summary>
    public static List<string> OutOfReach(this World world)
    {
        var ui = world.Part<Interface>();
        var found = new HashSet<string>();
        foreach (var window in new Vector2[] { new(2560, 1080), new(1024, 1280), new(1280, 720) })
        {
            ui.Draw(window);
            foreach (var control in ui.OutOfReach())
                found.Add($"{AllIn(control.Inside).OfType<Label>().FirstOrDefault()?.Spoken ?? $"{control} at {control.Place.Centre}"} in {window}");
        }
        return [.. found];
    }

    static IEnumerable<Control> Readable(Interface ui, string text)
    {
        ui.Look();
        return AllOpen(ui).Where(control => control.Says(text));
    }

    /// <summary>As players do, it also looks through the lists: long ones only have what is in sight.</summary>
    static List<Control> SearchFor(string text, Interface ui)
    {
        var found = Readable(ui, text).ToList();
        foreach (var list in AllOpen(ui).OfType<Scroll>().ToList())
        {
            if (found.Count == 0) list.ScrollBy(float.NegativeInfinity);
            do found = found.Count > 0 ? found : [.. Readable(ui, text)];
            while (found.Count == 0 && list.ScrollBy(list.Place.Height));
        }
        return found;
    }

    static IEnumerable<Control> AllOpen(Interface ui) =>
        ui.screens.AsEnumerable().Reverse().Where(screen => !screen.IsClosing).SelectMany(screen => AllIn(screen.shown));

    static IEnumerable<Control> AllIn(IEnumerable<Control> controls) =>
        controls.SelectMany(control => AllIn(control.Inside).Prepend(control));

    static Vector2 PlaceToPress(Interface ui, string text)
    {
        var readable = SearchFor(text, ui);
        var bearers = readable.Select(Bearer).OfType<Pressable>().Distinct().ToList();
        if (bearers.Count == 0)
            throw new InvalidOperationException(readable.Count > 0
                ? $"\"{text}\" can be read, but stands on nothing to press"
                : $"no open screen shows \"{text}\"; open: {string.Join(", ", ui.screens.Select(screen => screen.GetType().Name))}");

        var wanted = bearers.Find(bearer => bearer.IsEnabled)
            ?? throw new InvalidOperationException($"\"{text}\" is switched off");
        ui.Reveal(wanted);
        ui.Look();
        var place = wanted.Place.Centre;
        if (ui.At(place) is var uppermost && uppermost != wanted)
            throw new InvalidOperationException($"\"{text}\" at {place} is covered by {uppermost?.ToString() ?? "a dialog"}");
        return place * ui.Scale;
    }

    static Pressable? Bearer(Control? control)
    {
        while (control is not (null or Pressable)) control = control.Parent;
        return (Pressable?)control;
    }
}
