namespace Korvessa.Engine;

/// <summary>An eye in the scene. It looks along its object's forward.</summary>
public sealed class Camera : Component
{
    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    public float fieldOfView = 42;

    public float near = 2, far = 250;

    /// <summary>Cameras draw from the lowest depth to the highest.</summary>
    public int depth;

    /// <summary>One bit for each layer that it sees.</summary>
    public uint layers = uint.MaxValue;

    /// <summary>Where the picture goes: the window, or an image made by <see cref="Image.Canvas"/>.</summary>
    public Image? target;

    /// <summary>For portraits: once it has drawn its image the camera switches itself off. Switch it on for another.</summary>
    public bool takesOne;

    /// <summary>What is seen where nothing stands; it darkens towards the corners.</summary>
    public Color backdrop = Color.Hex("050505");

    /// <summary>How far the upper and lower parts of the picture lose their sharpness, as in a close photograph of something small: 0 to 1.</summary>
    public float softness = 1;

    /// <summary>Where things are sharpest, 0 at the upper and 1 at the lower edge.</summary>
    public float focusHeight = 0.52f;

    /// <summary>The size of the picture in pixels.</summary>
    public Vector2 Size => target == null ? World.Part<Display>().Size : new(target.width, target.height);

    public Matrix4x4 ToEye =>
        Matrix4x4.CreateTranslation(-Host.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Host.Rotation));

    /// <summary>
    /// From the world to the picture: x and y from -1 to 1, up being positive. The graphics library counts depth from
    /// -1 to 1 too, and its axes are the mirror of ours; here, and nowhere else, the one becomes the other.
    /// </summary>
    public Matrix4x4 ToPicture => ToEye * Lens(Size.X / Math.Max(1, Size.Y));

    Matrix4x4 Lens(float widthByHeight)
    {
        float zoom = 1 / MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
        return new Matrix4x4(
            zoom / widthByHeight, 0, 0, 0,
            0, zoom, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
    }

    /// <summary>Where a point of the world appears: pixels from the upper left corner, and how far it lies ahead; negative if it lies behind.</summary>
    public Vector3 ToScreen(Vector3 point)
    {
        var seen = Vector4.Transform(new Vector4(point, 1), ToPicture);
        float ahead = Math.Max(Math.Abs(seen.W), 1e-6f);
        return new Vector3(new Vector2(1 + seen.X / ahead, 1 - seen.Y / ahead) / 2 * Size, seen.W);
    }

    /// <summary>The line of sight through a pixel, counted from the upper left corner.</summary>
    public Ray FromScreen(Vector2 pixel)
    {
        var size = Size;
        float half = MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
        var onPicture = new Vector2(2 * pixel.X / size.X - 1, 1 - 2 * pixel.Y / size.Y);
        var way = new Vector3(onPicture.X * half * size.X / size.Y, onPicture.Y * half, 1);
        return new Ray(Host.Position, Vector3.Normalize(Vector3.Transform(way, Host.Rotation)));
    }

    protected internal override void Enabled() => World.Part<Sight>().cameras.Add(this);

    protected internal override void Disabled() => World.Part<Sight>().cameras.Remove(this);
}
