namespace Korvessa;

/// <summary>Where the fallen lie: on level ground, and on nobody's feet.</summary>
public sealed partial class AnimatedCharacter
{
    /// <summary>A fallen piece lies this far behind the rim of its base.</summary>
    const float FallenLength = 3.4f, TurnSeconds = 0.4f, LevelEnough = 0.35f;

    static readonly float[] turns = [0, 45, -45, 90, -90, 135, -135, 180];

    /// <summary>Topples, or lies there already, where there is room: not through a wall, over a ledge, a find or a friend.</summary>
    /// <param name="trigger">"die", or "dead" for one that fell long ago.</param>
    public void LieDown(string trigger)
    {
        float turn = turns.MinBy(Trouble);
        if (trigger == "dead") Host.LocalRotation = Turns.AboutY(turn);
        else if (turn != 0) Start(TurnAside(turn));
        SetTrigger(trigger);
    }

    IEnumerator<Wait> TurnAside(float degrees)
    {
        for (float passed = 0; passed < TurnSeconds; passed += World.clock.FrameTime)
        {
            Host.LocalRotation = Turns.AboutY(degrees * passed / TurnSeconds);
            yield return Wait.Frame;
        }
        Host.LocalRotation = Turns.AboutY(degrees);
    }

    /// <summary>What is wrong with falling this way; the first of equals is the least turn.</summary>
    float Trouble(float degrees)
    {
        var physics = World.Part<Physics>();
        uint solid = Layers.Mask(Layers.Ground, Layers.Obstacles);
        var away = Vector3.Transform(-Vector3.UnitZ, Host.Rotation * Turns.AboutY(degrees));
        Vector3 foot = Host.Position, breast = foot + new Vector3(0, 0.9f, 0);
        float trouble = physics.IsClear(breast, breast + away * FallenLength, solid) ? 0 : 3;
        for (int part = 1; part <= 3; part++)
        {
            var above = breast + away * (FallenLength * part / 3);
            bool isLevel = physics.CastRay(new Ray(above, -Vector3.UnitY), 0.9f + LevelEnough, solid, out var ground)
                && MathF.Abs(ground.point.Y - foot.Y) < LevelEnough;
            if (!isLevel) trouble++;
        }
        var middle = foot + away * (FallenLength / 2);
        foreach (var find in World.FindAllByTag("Pickup"))
            if (Vector3.Distance(find.Position, middle) < FallenLength / 2) trouble += 0.6f;
        Span<Collider> near = new Collider[8];
        int count = physics.FindInSphere(middle, FallenLength / 3, Layers.Mask(Layers.Player), near);
        foreach (var one in near[..count])
            if (one.Host.Get<Character>() is { } other && other != Host.GetAbove<Character>()) trouble += 0.5f;
        return trouble;
    }
}
