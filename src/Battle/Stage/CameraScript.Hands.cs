namespace Korvessa;

/// <summary>How the player moves the camera. Drags are counted in parts of a screen of 800 by 480, so that they reach equally far on all.</summary>
public sealed partial class CameraScript
{
    const float LeastDrag = 0.01f, TurnSeconds = 1;

    static readonly Vector2 referenceScreen = new(800, 480);

    Vector2 ToReference(Vector2 pixels) => pixels * referenceScreen / World.Part<Display>().Size;

    /// <summary>One finger, or the left button, pulls the ground along.</summary>
    /// <param name="pixels">To the right and down.</param>
    public void InputDrag(Vector2 pixels)
    {
        if (ToReference(pixels) is var way && way.Length() > LeastDrag) Pan(way);
    }

    /// <summary>The farther away, the quicker: twice as quick from the greatest distance as from the least.</summary>
    void Pan(Vector2 way)
    {
        TakeInHand();
        way *= dragSpeed * (1 + (pose.Distance - minDistance) / (maxDistance - minDistance));
        var ahead = Host.Up + Host.Forward;
        LookAt(Focus - Host.Right * way.X + ahead with { Y = 0 } * way.Y);
        (own.Subject, own.Leans) = (Focus, false);
    }

    public void Zoom(float change)
    {
        TakeInHand();
        pose.Distance = Math.Clamp(pose.Distance + zoomSpeed * change, minDistance, maxDistance);
        if (!IsInMelee) own.Distance = pose.Distance; // so near nobody would find his way afterwards
    }

    /// <param name="pixels">To the right.</param>
    public void InputTurn(float pixels) => Rotate(ToReference(new(pixels, 0)).X);

    void Rotate(float change)
    {
        TakeInHand();
        TurnTo(pose.Angle + rotateSpeed * change);
    }

    void TakeInHand()
    {
        LookStraight();
        IsGuided = false;
        if (!IsInMelee) Shown = [];
    }

    /// <summary>Turns round what it looks at, unless it turns already. It still flies on, or follows, meanwhile.</summary>
    public void ChangeFacing(float degrees)
    {
        if (turning is { IsDone: false }) return;
        if (!IsFlying && !hasMoved) TakeInHand();
        float start = pose.Angle;
        turning = Start(Tween.Over(TurnSeconds, Easing.Linear, share => TurnTo(start + degrees * share)));
    }

    /// <summary>From then on that is where the player has it.</summary>
    void TurnTo(float degrees)
    {
        pose.Angle = own.Angle = degrees;
        strayed = 0;
    }

    /// <summary>Turns until it looks straight along a street: then what is up on the screen is up on the board, too.</summary>
    public void Straighten()
    {
        const float QuarterTurn = 90;
        float off = QuarterTurn * MathF.Round(pose.Angle / QuarterTurn) - pose.Angle;
        if (Math.Abs(off) > LeastTurn) ChangeFacing(off);
    }

    /// <summary>Two fingers zoom by their distance and turn by their direction.</summary>
    void FeelFingers()
    {
        if (World.Part<Input>().Touches is not [var one, var other]) return;
        var now = ToReference(other.Place - one.Place);
        var before = ToReference(other.Place - other.Moved - one.Place + one.Moved);
        if (before.Length() - now.Length() is var closer && Math.Abs(closer) > LeastDrag) Zoom(closer);
        if (Turns.Between(Direction(before), Direction(now)) is var twist && Math.Abs(twist) > LeastDrag) Rotate(twist);
    }

    /// <summary>In degrees, growing against the clock.</summary>
    static float Direction(Vector2 way) => float.RadiansToDegrees(MathF.Atan2(-way.Y, way.X));
}
