namespace Korvessa.Engine;

public sealed partial class Skeleton
{
    /// <summary>Works out where a pose puts each bone in the figure's own space.</summary>
    public void Stand(in Pose pose, Span<Matrix4x4> places) => Stand(pose, secondGrip, places);

    public void Stand(in Pose pose, Vector3? grip, Span<Matrix4x4> places)
    {
        places[(int)Bone.Body] = Matrix4x4.Identity;
        PlaceTrunk(pose, places);
        PlaceArm(pose, places, Bone.ArmR, side: 1);
        PlaceArm(pose, places, Bone.ArmL, side: -1);
        PlaceLeg(pose, places, Bone.LegR, side: 1);
        PlaceLeg(pose, places, Bone.LegL, side: -1);
        places[(int)Bone.Held] = Held(pose, places[(int)Bone.HandR]);
        if (grip is { } point) ReachFor(Vector3.Transform(point, places[(int)Bone.Held]), places);
        places[(int)Bone.HeldL] = InFist(pose[Bone.HeldL], places[(int)Bone.HandL], side: -1);
        places[(int)Bone.Shield] = Shield(pose, places[(int)Bone.ForeL]);
        var piece = Matrix4x4.CreateTranslation(pose[Pose.Shift]) * Tip(pose) * Matrix4x4.CreateScale(build.scale);
        var whole = StandOnBase(places) * piece;
        for (int bone = 1; bone < Build.Bones; bone++) places[bone] *= whole;
        places[(int)Bone.Body] = piece;
    }

    void PlaceTrunk(in Pose pose, Span<Matrix4x4> places)
    {
        // Everybody looks a little up, at the player, but for those who lie on the ground.
        float lookUp = 10 * (1 - Math.Min(1, Math.Abs(pose[Bone.Body].X) / 30));
        var pelvis = places[(int)Bone.Pelvis] = Spine(pose[Bone.Pelvis]);
        var torso = places[(int)Bone.Torso] =
            Spine(pose[Bone.Torso], build.stoop) * Move(0, 0.55f * build.pelvisHeight, 0) * pelvis;
        places[(int)Bone.Head] = Matrix4x4.CreateScale(build.headSize)
            * Spine(pose[Bone.Head], -0.92f * build.stoop - lookUp)
            * Move(0, build.torsoHeight + build.neck, build.neckForward) * torso;
        places[(int)Bone.Cloak] =
            TurnX(pose[Bone.Cloak].X - 0.7f * pose[Bone.Torso].X) * Move(0, 0.93f * build.torsoHeight, 0) * torso;
        places[(int)Bone.Tail] = Spine(pose[Bone.Tail]) * Move(0, 0, -0.175f * build.depth) * pelvis;
    }

    void PlaceArm(in Pose pose, Span<Matrix4x4> places, Bone arm, int side)
    {
        int upper = (int)arm, fore = upper + 1, hand = upper + 2;
        if (build.fourLegged > 0)
        {
            PlaceForeleg(pose, places, upper, side);
            return;
        }
        places[upper] = Limb(pose[arm], side, 0.8f * build.stoop)
            * Move(side * build.shoulder, 0.88f * build.torsoHeight, 0) * places[(int)Bone.Torso];
        places[fore] = Limb(pose[fore], side) * Move(0, -build.upperArm, 0) * places[upper];
        places[hand] = Limb(pose[hand], side) * Move(0, -build.foreArm, 0) * places[fore];
    }

    /// <summary>A foreleg goes with the hind leg of the other side.</summary>
    void PlaceForeleg(in Pose pose, Span<Matrix4x4> places, int upper, int side)
    {
        int leg = (int)(side > 0 ? Bone.LegL : Bone.LegR);
        places[upper] = TurnX(-pose[leg].X - build.stoop - pose[Bone.Torso].X) * Move(side * build.shoulder, 0.88f * build.torsoHeight,
            0) * places[(int)Bone.Torso];
        places[upper + 1] = TurnX(-0.6f * pose[leg + 1].X) * Move(0, -build.upperArm, 0) * places[upper];
        places[upper + 2] = Matrix4x4.CreateTranslation(Vector3.Transform(new(0, -build.foreArm, 0), places[upper + 1]));
    }

    void PlaceLeg(in Pose pose, Span<Matrix4x4> places, Bone leg, int side)
    {
        int thigh = (int)leg, shin = thigh + 1, foot = thigh + 2;
        var stride = new Vector3(build.stride, 1, 1);
        places[thigh] = Limb(pose[thigh] * stride, side)
            * Move(side * build.hip, -0.35f * build.pelvisHeight, 0) * places[(int)Bone.Pelvis];
        places[shin] = Limb(pose[shin] * stride, side) * Move(0, -build.thigh, 0) * places[thigh];
        // Soles stay level; only the pose lifts a toe.
        var ankle = Vector3.Transform(new(0, -build.shin, 0), places[shin]);
        var front = Vector3.TransformNormal(Vector3.UnitZ, places[thigh]) with { Y = 0 };
        if (front.LengthSquared() < 0.05f) front = Vector3.UnitZ;
        places[foot] = TurnX(-pose[foot].X) * Along(-Vector3.UnitY, front) * Matrix4x4.CreateTranslation(ankle);
    }

    Matrix4x4 Held(in Pose pose, in Matrix4x4 hand)
    {
        var inFist = InFist(pose[Bone.Held], hand, side: 1);
        if (pose.levelled <= 0) return inFist;
        var way = pose[Pose.Level];
        var level = TurnX(90) * TurnX(-way.X) * TurnY(-way.Z - Facing(pose));
        if (pose.levelled < 1)
            level = Matrix4x4.CreateFromQuaternion(Quaternion.Slerp(
                Quaternion.CreateFromRotationMatrix(inFist), Quaternion.CreateFromRotationMatrix(level), pose.levelled));
        level.Translation = inFist.Translation;
        return level;
    }

    /// <summary>Weapons are carved upright and point forward out of a hanging hand.</summary>
    Matrix4x4 InFist(Vector3 turn, in Matrix4x4 hand, int side) =>
        TurnX(90) * Limb(turn, side) * Move(0, -0.5f * build.hand, 0.05f * build.hand) * hand;

    /// <summary>A shield hides the fist that holds it, and faces the enemy.</summary>
    Matrix4x4 Shield(in Pose pose, in Matrix4x4 fore)
    {
        var turn = pose[Bone.Shield];
        return Move(0, 0, 0.7f * build.hand) * TurnX(-turn.X) * TurnY(-turn.Z - 25) * TurnY(-Facing(pose))
            * Matrix4x4.CreateTranslation(Vector3.Transform(new(0, -build.foreArm - 0.3f * build.hand, 0), fore));
    }

    static float Facing(in Pose pose) => pose[Bone.Pelvis].Z + pose[Bone.Torso].Z;

    /// <summary>Bends the left arm so that its hand closes on a point, the elbow down and out.</summary>
    void ReachFor(Vector3 point, Span<Matrix4x4> places)
    {
        var torso = places[(int)Bone.Torso];
        var shoulder = Vector3.Transform(new(-build.shoulder, 0.88f * build.torsoHeight, 0), torso);
        float upper = build.upperArm, fore = build.foreArm + 0.45f * build.hand;
        var way = point - shoulder;
        float distance = Math.Clamp(way.Length(), Math.Abs(upper - fore) + 0.035f, upper + fore - 0.01f);
        way = Vector3.Normalize(way);

        float along = (upper * upper + distance * distance - fore * fore) / (2 * distance);
        var down = new Vector3(-0.55f, -1, -0.25f);
        down = Vector3.Normalize(down - way * Vector3.Dot(down, way));
        var elbow = shoulder + way * along + down * MathF.Sqrt(Math.Max(0, upper * upper - along * along));

        var chest = Vector3.TransformNormal(Vector3.UnitZ, torso);
        places[(int)Bone.ArmL] = Along(elbow - shoulder, chest) * Matrix4x4.CreateTranslation(shoulder);
        var toHand = Vector3.Normalize(shoulder + way * distance - elbow);
        var turn = Along(toHand, chest);
        places[(int)Bone.ForeL] = turn * Matrix4x4.CreateTranslation(elbow);
        places[(int)Bone.HandL] = turn * Matrix4x4.CreateTranslation(elbow + toHand * build.foreArm);
    }

    /// <summary>Lowers the figure until its lowest sole or knee touches the base, with the stance over its middle.</summary>
    Matrix4x4 StandOnBase(Span<Matrix4x4> places)
    {
        float lowest = float.MaxValue;
        var middle = Vector3.Zero;
        for (int foot = (int)Bone.FootR; foot <= (int)Bone.FootL; foot += Bone.FootL - Bone.FootR)
        {
            float heel = Vector3.Transform(new(0, -build.footHeight, -0.25f * build.footLength), places[foot]).Y;
            float toe = Vector3.Transform(new(0, -build.footHeight, 0.7f * build.footLength), places[foot]).Y;
            float knee = places[foot - 1].Translation.Y - 0.13f * build.limbs;
            lowest = Math.Min(lowest, Math.Min(knee, Math.Min(heel, toe)));
            middle += places[foot].Translation / 2;
        }
        if (build.fourLegged > 0) middle = (middle + (places[(int)Bone.HandR].Translation + places[(int)Bone.HandL].Translation) / 2) / 2;
        return Move(-0.75f * middle.X, build.baseHeight - lowest, -0.75f * middle.Z - 0.05f);
    }

    /// <summary>A fallen piece lies where it tipped over the rim of its base.</summary>
    Matrix4x4 Tip(in Pose pose)
    {
        var tip = pose[Bone.Body];
        if (tip.X == 0) return Matrix4x4.Identity;
        float rim = build.baseRadius * Math.Clamp(tip.X / 15, -1, 1);
        return TurnY(tip.Y) * Move(0, 0, -rim) * TurnX(tip.X) * Move(0, 0, rim) * TurnY(-tip.Y);
    }

    static Matrix4x4 Spine(Vector3 turn, float bend = 0) => TurnY(-turn.Z) * TurnZ(turn.Y) * TurnX(turn.X + bend);

    static Matrix4x4 Limb(Vector3 turn, int side, float swing = 0) =>
        TurnY(side * turn.Z) * TurnZ(side * turn.Y) * TurnX(-turn.X - swing);

    /// <summary>Turns a limb's own down along a way, its front as near to another as it can be.</summary>
    static Matrix4x4 Along(Vector3 down, Vector3 front)
    {
        var y = -Vector3.Normalize(down);
        if (Math.Abs(Vector3.Dot(y, front)) > 0.93f * front.Length()) front = Vector3.UnitY;
        var x = Vector3.Normalize(Vector3.Cross(y, front));
        var z = Vector3.Cross(x, y);
        return new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1);
    }

    static Matrix4x4 Move(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);
    static Matrix4x4 TurnX(float degrees) => Matrix4x4.CreateRotationX(float.DegreesToRadians(degrees));
    static Matrix4x4 TurnY(float degrees) => Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees));
    static Matrix4x4 TurnZ(float degrees) => Matrix4x4.CreateRotationZ(float.DegreesToRadians(degrees));
}
