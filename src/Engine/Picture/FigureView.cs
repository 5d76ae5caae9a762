namespace Korvessa.Engine;

/// <summary>
/// Shows a figure where its object stands, in the pose of the <see cref="Animator"/> beside it. The pose is worked
/// out when somebody looks, once a frame at most.
/// </summary>
public sealed class FigureView : View
{
    public Figure? figure;
    /// <summary>For what a figure wears or holds: the body whose bones move it.</summary>
    public FigureView? wearer;
    /// <summary>Where the left hand takes hold of what the right one carries; if not set, as the figure was carved.</summary>
    public Vector3? secondGrip;
    /// <summary>The rim of the base, and one piece of cloth: whose side it is on.</summary>
    public Color team = Color.Hex("23697A");
    /// <summary>A warband's own colours, for parts carved in <see cref="Finish.FirstColour"/> and the next two; if not set, its carver's choice.</summary>
    public Color? first, second, third;
    /// <summary>Of the hands and whatever else is bare: that of the face above them.</summary>
    public Color? skin;
    /// <summary>How many times as large as it was carved the head is, with all that it wears.</summary>
    public float headSize = 1;
    /// <summary>0 shows the paint, 1 only its shades.</summary>
    public float greyness;
    /// <summary>Hatches its shape on whatever stands before it.</summary>
    public bool showsThroughWalls;
    /// <summary>Shows only its shape, hatched in the colour of its side.</summary>
    public bool isHatched;
    /// <summary>Of the line round its shape, by which one finds it in a crowd: it lies over whoever stands before it.</summary>
    public Color? rim;
    /// <summary>Shows only a pale, hatched shape.</summary>
    public bool isGhost;
    /// <summary>In the shade, for others matter more: at 1 only lamps light it. Its paint keeps its colours.</summary>
    public float shade;
    /// <summary>Away with the floor on which it lies, and so is all that it wears.</summary>
    public bool isLiftedOff;

    readonly Vector4[] rows = new Vector4[3 * Build.Bones];
    int frame = -1;

    /// <summary>The view whose object and bones carry this one: its wearer's, or its own.</summary>
    internal FigureView Body => wearer.Exists() ? wearer : this;

    /// <summary>Three rows a bone, from where the part was carved to its place in the object.</summary>
    public Vector4[] Bones
    {
        get
        {
            if (Body != this) return Body.Bones;
            if (figure == null || frame == World.clock.Frame) return rows;
            frame = World.clock.Frame;
            Span<Matrix4x4> places = stackalloc Matrix4x4[Build.Bones];
            figure.skeleton.Stand(Get<Animator>()?.Pose ?? default, secondGrip ?? figure.skeleton.secondGrip, places);
            for (int bone = 0; bone < places.Length; bone++)
            {
                var place = bone == (int)Bone.Head && headSize != 1 ? Matrix4x4.CreateScale(headSize) * places[bone] : places[bone];
                rows[3 * bone] = new(place.M11, place.M21, place.M31, place.M41);
                rows[3 * bone + 1] = new(place.M12, place.M22, place.M32, place.M42);
                rows[3 * bone + 2] = new(place.M13, place.M23, place.M33, place.M43);
            }
            return rows;
        }
    }

    /// <summary>The colour that multiplies a part's paint: white unless the part leaves it to the view.</summary>
    public Color ColorOf(Finish finish) => finish switch
    {
        Finish.TeamColour => team,
        Finish.FirstColour => first ?? Own(0),
        Finish.SecondColour => second ?? Own(1),
        Finish.ThirdColour => third ?? Own(2),
        Finish.SkinColour => skin ?? Own(3),
        _ => Color.White,
    };

    Color Own(int index) => figure?.colors[index] ?? Color.White;

    /// <summary>Where a bone is in the world, for what is to appear at a hand or above a head.</summary>
    public Matrix4x4 PlaceOf(Bone bone)
    {
        var (x, y, z) = (Bones[3 * (int)bone], Bones[3 * (int)bone + 1], Bones[3 * (int)bone + 2]);
        return new Matrix4x4(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0, x.W, y.W, z.W, 1) * Body.Host.ToWorld;
    }

    protected internal override void Describe(Shot shot)
    {
        if (figure != null && !Body.isLiftedOff) shot.Add(this, figure);
    }
}
