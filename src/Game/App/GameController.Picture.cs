namespace Korvessa;

public enum ControllerMode { Menu, Game }

/// <summary>How the scene is drawn, and whom keys and gamepads steer.</summary>
public partial class GameController
{
    static Display Display => World.Current.Part<Display>();

    /// <summary>How much finer or coarser than the window the scene is drawn, 0.25 to 2. Anything else counts as 1.</summary>
    public static float scalar
    {
        get => Display.sceneScale;
        set => Display.sceneScale = value is >= 0.25f and <= 2 ? value : 1;
    }

    /// <summary>Whether slanting edges of the scene are smoothed.</summary>
    public static bool FXAA
    {
        get => Display.smoothEdges;
        set => Display.smoothEdges = value;
    }

    public static int adjustedScreenWidth() => Math.Max(1, (int)(Display.Size.X * scalar));

    public static int adjustedScreenHeight() => Math.Max(1, (int)(Display.Size.Y * scalar));

    static void ReadPictureSettings()
    {
        scalar = GameSettings.GetFloat("3dResScale", 1);
        FXAA = GameSettings.GetBoolean("FXAA", false);
        Display.isFullScreen = GameSettings.GetBoolean("fullScreen", Display.isFullScreen);
    }

    public static ControllerMode controllerMode => World.Current.Part<Input>().Mode == "Menu" ? ControllerMode.Menu : ControllerMode.Game;

    public static void SetControllerMode(ControllerMode mode) => World.Current.Part<Input>().Mode = mode.ToString();
}
