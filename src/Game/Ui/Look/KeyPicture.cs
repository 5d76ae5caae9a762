namespace Korvessa;

/// <summary>
/// Shows what to press for an action on the device that was last used: a keycap, or a gamepad's button. With mouse or
/// finger there is nothing to show.
/// </summary>
public sealed class KeyPicture(string action, bool positive = true) : Control
{
    const float Height = 24;

    static readonly TextStyle letter = new("strong", 14);

    Device shownFor = Device.Mouse;
    string text = "";

    /// <summary>The picture with what the key does, for the foot of a screen.</summary>
    public static Control With(string action, Words does) => new Row
    {
        gap = 8, children = { new KeyPicture(action), new Label(does) { style = Letters.Second } },
        visible = () => World.Current.Part<Input>().LastDevice is Device.Keyboard or Device.Gamepad,
    };

    protected override void Refresh()
    {
        var input = Ui.World.Part<Input>();
        if (input.LastDevice == shownFor) return;
        shownFor = input.LastDevice;
        var wanted = shownFor == Device.Gamepad ? ControlKind.PadButton : ControlKind.Key;
        text = input.BindingsOf(action).Where(binding => binding.Control.Kind == wanted && binding.Positive == positive)
            .Select(binding => NameOf(binding.Control)).FirstOrDefault("");
    }

    static string NameOf(DeviceControl control) => control.Kind == ControlKind.Key
        ? (Key)control.Number switch
        {
            Key.Escape => "Esc",
            Key.PageUp => "PgUp",
            Key.PageDown => "PgDn",
            >= Key.D0 and <= Key.D9 and var digit => $"{digit - Key.D0}",
            var key => $"{key}",
        }
        : (PadButton)control.Number switch
        {
            PadButton.South => "A",
            PadButton.East => "B",
            PadButton.West => "X",
            PadButton.North => "Y",
            PadButton.LeftShoulder => "L",
            PadButton.RightShoulder => "R",
            var button => $"{button}",
        };

    protected override Vector2 MeasureContent(float room) =>
        new(Math.Max(Height, shownFor == Device.Gamepad && text.Length == 1 ? 0 : TextWidth + 14), Height);

    protected override void DrawContent(Pen pen)
    {
        if (text == "") return;
        bool isRound = shownFor == Device.Gamepad;
        pen.Surface(isRound ? SurfaceStyle.Flat(Inks.PaleSoft, radius: Height / 2) : SurfaceStyle.Keycap(), Place);
        var font = Ui.Font(letter.Face);
        float lift = isRound ? 0 : 1.5f; // the keycap stands on a foot
        pen.Text(text, font, letter.Size, new(Place.Centre.X - TextWidth / 2, Place.Centre.Y - lift + font.capitals * letter.Size / 2), TextWidth, Inks.Ink);
    }

    float TextWidth => Ui.Font(letter.Face).Width(text, letter.Size);
}
