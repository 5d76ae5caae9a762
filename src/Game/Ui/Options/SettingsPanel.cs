namespace Korvessa;

/// <summary>
/// How loud, how fine and how quick: what the player sets on the page of options and in a battle. All of it holds at once,
/// but for the fineness of the picture, which would disturb the hand that is choosing it.
/// </summary>
public sealed class SettingsPanel
{
    /// <summary>One number that is chosen by a slider.</summary>
    /// <param name="Usual">What holds while nothing was chosen.</param>
    /// <param name="Say">The number as the player reads it.</param>
    sealed record Level(string Name, string Key, float Usual, float From, float To, float Step, Func<float, string> Say, Action<float>? Apply = null)
    {
        /// <summary>What is more than usual is called faster.</summary>
        internal bool IsSpeed { get; init; }

        /// <summary>As it is kept, or the usual one if that is no number to work with.</summary>
        internal float Value => GameSettings.GetFloat(Key, Usual) is var kept && float.IsFinite(kept) ? Math.Clamp(kept, From, To) : Usual;
    }

    static readonly Level resolution = new("t.settings.resolution", "3dResScale", 1, 0.25f, 2, 0.25f, value => $"{new Percent(value * 100):0}");

    readonly Dictionary<string, float> settingsChanged = [];

    public Control Content() => new Column
    {
        gap = 20, children =
        {
            Titled.Group("t.settings.sound",
                Chosen(Volume("t.settings.music", "musicVol", -20)),
                Chosen(Volume("t.settings.effects", "sfxVol", -5))),
            Titled.Group("t.settings.picture",
                Chosen(resolution),
                new Toggle("t.settings.smooth", () => GameController.FXAA, ToggleAA),
                new Toggle("t.settings.fullscreen", () => Display.isFullScreen, ToggleFullScreen)),
            Titled.Group("t.settings.camera",
                Chosen(Speed("t.settings.drag", "cameraDragSpeed", 0.025f, 0.005f, 0.095f, 0.01f, (camera, value) => camera.dragSpeed = value)),
                Chosen(Speed("t.settings.rotate", "cameraRotateSpeed", 0.5f, 0.1f, 1.5f, 0.1f, (camera, value) => camera.rotateSpeed = value)),
                Chosen(Speed("t.settings.zoom", "cameraZoomSpeed", 0.125f, 0.025f, 0.375f, 0.05f, (camera, value) => camera.zoomSpeed = value))),
        },
    };

    static Display Display => World.Current.Part<Display>();

    Row Chosen(Level level) => new()
    {
        gap = 16, children =
        {
            new Label(level.Name) { width = 176, lines = 1 },
            new Slider(() => level.Value, value => Choose(level, value)) { from = level.From, to = level.To, step = level.Step, grow = 1 },
            new Label(() => level.Say(level.Value)) { style = Letters.Strong, width = 74, lean = Align.End, lines = 1 },
            new Label(() => Beside(level)) { style = Letters.Second, width = 76, lines = 1 },
        },
    };

    /// <summary>Says what a bare number doesn't.</summary>
    static Words Beside(Level level) => (level.Value - level.Usual) switch
    {
        > 0.001f => level.IsSpeed ? "t.settings.faster" : "t.settings.more",
        < -0.001f => level.IsSpeed ? "t.settings.slower" : "t.settings.less",
        _ => "t.settings.usual",
    };

    static Level Volume(string name, string key, float usual) => new(name, key, usual, SoundMixer.Off, 0, 4,
        decibels => $"{new Percent((decibels / 80 + 1) * 100):F2}", value => World.Current.Part<SoundMixer>().SetLevel(key, value));

    static Level Speed(string name, string key, float usual, float from, float to, float step, Action<CameraScript, float> change)
    {
        return new(name, key, usual, from, to, step, Say, Apply) { IsSpeed = true };

        // Otherwise 0.015 and 0.025 would both be called 0.02.
        static string Say(float value) => ((decimal)value).ToString("F2", Localisation.Culture);

        void Apply(float value)
        {
            if (CameraScript.Current is { } camera) change(camera, value);
        }
    }

    void Choose(Level level, float value)
    {
        level.Apply?.Invoke(value);
        GameSettings.SetFloat(level.Key, value);
        settingsChanged[level.Key] = value;
    }

    static void ToggleAA(bool on)
    {
        GameController.FXAA = on;
        GameSettings.SetBoolean("FXAA", on);
    }

    static void ToggleFullScreen(bool on)
    {
        Display.isFullScreen = on;
        GameSettings.SetBoolean("fullScreen", on);
    }

    /// <summary>Called when the player leaves the settings: applies what would have disturbed him before, and saves everything.</summary>
    public void UploadSettings()
    {
        GameController.scalar = resolution.Value;
        foreach (var (key, value) in settingsChanged)
            Metrics.CustomEvent("options", ("action", key), ("option", FormattableString.Invariant($"{value}")));
        settingsChanged.Clear();
        GameSettings.Instance.Save();
    }
}
