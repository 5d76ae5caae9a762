/*
 * Builds an OpenGL program from sources embedded in the assembly and gives it its values by name.
 * The constructor joins the sources, compiles them, falls back to a simpler fragment shader and
 * then to the library's default program, and leaves the result in use with its samplers tied to
 * their slots. Setting a value looks up its place in this program but writes to whichever program
 * is in use, so Use has to come first.
 */
using System.Text;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Two shader files, compiled. Where that fails the log says so, and a plain stand-in draws instead.</summary>
sealed unsafe class Shader
{
    /// <summary>
    /// The order matters: each number goes to rlgl as its uniform type, and rlgl counts these from
    /// 0 in the same order.
    /// </summary>
    enum Kind { Float, Vec2, Vec3, Vec4, Int }

    /// <summary>
    /// Shadows becomes "shadows" at index 3. The index serves as texture unit, which holds as long
    /// as Slot counts from 0 without gaps.
    /// </summary>
    static readonly string[] samplers =
        [.. Enum.GetNames<Slot>().Select(name => char.ToLowerInvariant(name[0]) + name[1..])];

    readonly uint id;
    readonly Dictionary<string, int> places = [];

    /// <param name="variant">A name by which the files tell what is wanted of them.</param>
    public Shader(string vertexFile, string fragmentFile, string variant = "")
    {
        id = Compile(vertexFile, fragmentFile, variant);
        if (id == 0)
        {
            Log.Error($"{vertexFile} and {fragmentFile} {variant} can't be compiled here; what they draw will look plain");
            id = Compile(vertexFile, vertexFile == "screen.vert" ? "copy.frag" : "flat.frag", variant);
        }
        if (id == 0) id = Rlgl.GetShaderIdDefault();
        Use();
        for (int slot = 0; slot < samplers.Length; slot++) Set(samplers[slot], slot);
    }

    static uint Compile(string vertexFile, string fragmentFile, string variant)
    {
        fixed (byte* vertex = Source(vertexFile, variant), fragment = Source(fragmentFile, variant))
        {
            uint made = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
            // On failure rlgl answers with its default program; 0 lets the constructor try its
            // next choice.
            return made == Rlgl.GetShaderIdDefault() ? 0 : made;
        }
    }

    static byte[] Source(string file, string variant)
    {
        // GLSL wants the version before anything else, so the variant's define comes second and
        // the files last.
        var code = new StringBuilder("#version 330\n");
        if (variant != "") code.Append("#define ").Append(variant).Append('\n');
        Append(file);
        return Encoding.UTF8.GetBytes(code.Append('\0').ToString());

        void Append(string name)
        {
            using var stream = typeof(Shader).Assembly.GetManifestResourceStream(name)
                ?? throw new InvalidOperationException($"there is no shader file {name}");
            using var reader = new StreamReader(stream);
            // A line #include "a.glsl" is replaced by the lines of a.glsl, which may include
            // others in turn.
            while (reader.ReadLine() is { } line)
                if (line.StartsWith("#include")) Append(line.Split('"')[1]);
                else code.Append(line).Append('\n');
        }
    }

    public void Use() => Rlgl.EnableShader(id);

    // All of these set a value of the shader in use. One that the driver found needless is ignored.

    public void Set(string name, int value) => Set(name, &value, Kind.Int);
    public void Set(string name, float value) => Set(name, &value, Kind.Float);
    public void Set(string name, Vector2 value) => Set(name, &value, Kind.Vec2);
    public void Set(string name, Vector3 value) => Set(name, &value, Kind.Vec3);
    public void Set(string name, Vector4 value) => Set(name, &value, Kind.Vec4);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) Set(name, first, Kind.Vec4, values.Length);
    }

    /// <summary>
    /// System.Numerics keeps a translation in the fourth row, raylib in the fourth column.
    /// </summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Place(name), Matrix4x4.Transpose(value));

    public void SetLight(in Light light)
    {
        Set("toLight", light.ToLight);
        Set("lightColour", light.Colour);
        Set("pool", new Vector4(light.Middle, light.Reach));
        Set("ambience", light.Around);
        Set("hue", light.Hue);
    }

    void Set(string name, void* value, Kind kind, int count = 1) => Rlgl.SetUniform(Place(name), value, (int)kind, count);

    int Place(string name)
    {
        if (places.TryGetValue(name, out int place)) return place;
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0')) place = Rlgl.GetLocationUniform(id, (sbyte*)text);
        // A name that the program lacks gives -1, which is remembered too; OpenGL ignores values
        // set there.
        return places[name] = place;
    }
}
