namespace Korvessa.Engine;

/// <summary>Where the object stands. x is right, y up, z forward; a turn about y goes from z towards x.</summary>
public sealed partial class SceneObject
{
    public Vector3 LocalPosition
    {
        get => localPosition;
        set { localPosition = value; PlaceChanged(); }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set { localRotation = value; PlaceChanged(); }
    }

    public Vector3 Position
    {
        get => Parent == null ? localPosition : ToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.PointFromWorld(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Degrees about the vertical axis, 0 to 360.</summary>
    public float Yaw
    {
        get
        {
            var forward = Forward;
            float degrees = float.RadiansToDegrees(MathF.Atan2(forward.X, forward.Z));
            return degrees < 0 ? degrees + 360 : degrees;
        }
        set => Rotation = Turns.AboutY(value);
    }

    /// <summary>Carries a local point to the world.</summary>
    public Matrix4x4 ToWorld
    {
        get
        {
            if (placeIsKnown) return toWorld;
            toWorld = Matrix4x4.CreateFromQuaternion(localRotation) * Matrix4x4.CreateTranslation(localPosition);
            if (Parent != null) toWorld *= Parent.ToWorld;
            placeIsKnown = true;
            return toWorld;
        }
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);

    public Vector3 PointFromWorld(Vector3 point) =>
        Matrix4x4.Invert(ToWorld, out var back) ? Vector3.Transform(point, back) : Vector3.Zero;

    /// <summary>Turns upright towards a point: only about the vertical axis.</summary>
    public void FaceTowards(Vector3 point)
    {
        var way = point - Position;
        if (way.X != 0 || way.Z != 0) Yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
    }

    public void LookAt(Vector3 point) => Rotation = Turns.Looking(point - Position);

    void PlaceChanged()
    {
        placeIsKnown = false;
        placeChanged?.Invoke();
        foreach (var child in children) child.PlaceChanged();
    }
}
