/*
 * Turns a parsed shader into a linked OpenGL program for one set of keywords and one variant.
 * Compile puts shared definitions before both stages, so that a property name in the shader's text
 * reads the current object's rows, then has Link build the program and ties uniform blocks and
 * textures to fixed places. Link also takes finished texts by itself. Both need a current GL
 * context and throw a DisplayException when the driver refuses the text.
 */
using System.Text;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Parts of a shader that are left out where nobody needs them. The processor that draws can't skip them by itself.</summary>
[Flags]
internal enum Variant
{
    Plain = 0,
    SeeThrough = 1,
    Skinned = 2,

    /// <summary>Several meshes in a row, each corner knowing whose it is.</summary>
    Streamed = 4,
    /// <summary>
    /// Neither lamp flag leaves LAMPS undefined; if both are set, four wins.
    /// </summary>
    TwoLamps = 8,
    FourLamps = 16,
}

/// <summary>A shader as the graphics card runs it.</summary>
internal sealed class ShaderProgram
{
    /// <summary>
    /// Binding points of the uniform blocks. A buffer bound to one of them serves each program that
    /// Compile makes.
    /// </summary>
    public const uint SCENE = 0, OBJECTS = 1, BONES = 2;

    /// <summary>Rows of four numbers that one draw can look into.</summary>
    public const int OBJECT_ROOM = 1024, BONE_ROOM = 768;

    /// <summary>
    /// Goes before every fragment stage that Compile builds, so shader files write to result
    /// without declaring it.
    /// </summary>
    const string FOR_PIXELS = """
        out vec4 result;
        vec3 toLinear(vec3 color) { return mix(color / 12.92, pow((color + 0.055) / 1.055, vec3(2.4)), step(0.04045, color)); }

        """;

    ShaderProgram(uint name) => Name = name;

    public uint Name { get; }

    /// <param name="rows">How many rows an object takes.</param>
    public static ShaderProgram Compile(GL gl, Shader shader, int keywords, Variant variant, int rows)
    {
        var source = shader.Source;
        // GLSL wants the version before all other code, so everything else is appended after it.
        var common = new StringBuilder("#version 410 core\n");
        if (variant.HasFlag(Variant.SeeThrough))
            common.Append("#define SEE_THROUGH\n");
        if (variant.HasFlag(Variant.Skinned))
            common.Append($"#define SKINNED\n#define BONE_ROOM {BONE_ROOM}\n");
        if ((variant & (Variant.TwoLamps | Variant.FourLamps)) != 0)
            common.Append($"#define LAMPS {(variant.HasFlag(Variant.FourLamps) ? 4 : 2)}\n");
        // Bit i of keywords stands for the shader's keyword i: 5 defines the first and the third.
        for (var i = 0; i < source.Keywords.Count; i++)
        {
            if ((keywords & (1 << i)) != 0)
                common.Append($"#define {source.Keywords[i]}\n");
        }

        common.Append($"layout(std140) uniform Objects {{ vec4 objectRows[{OBJECT_ROOM}]; }};\n");
        // Macros expand where they are used, so thisObject may be defined later, and differently
        // for each stage. With 8 rows per object, row 2 of object 3 is objectRows[26], and 1024 /
        // 8 = 128 objects fit one draw.
        common.Append($"#define OBJECT(row) objectRows[thisObject * {rows} + row]\n");
        foreach (var input in source.Inputs)
            common.Append(Declare(input));

        // What pixels ask of their object is looked up anew for each: only shaders that do so pay for it.
        var pixelsAsk = source.Inputs.ToArray().Any(input => !input.IsTexture && source.Fragment.Contains(input.Name, StringComparison.Ordinal));
        // Streamed meshes share one draw, so the instance number can't tell them apart and each
        // corner brings its object's number.
        var vertex = variant.HasFlag(Variant.Streamed) ? "layout(location = 6) in int thisObject;\n" : "#define thisObject gl_InstanceID\n";
        // The shader's main is renamed to place, and a new main passes on the object's number
        // before calling it. The shader therefore can't have a place() of its own.
        vertex += pixelsAsk ? $"flat out int toPixelObject;\n#define main place\n{source.Vertex}\n#undef main\nvoid main() {{ toPixelObject = thisObject; place(); }}\n" : source.Vertex;
        // Pointing thisObject at the flat, uninterpolated input lets the same OBJECT macro work in
        // the fragment stage.
        var fragment = (pixelsAsk ? "flat in int toPixelObject;\n#define thisObject toPixelObject\n" : "") + FOR_PIXELS + source.Fragment;

        var name = Link(gl, shader.Name, common + vertex, common + fragment);
        var program = new ShaderProgram(name);
        program.Bind(gl, "Scene", SCENE);
        program.Bind(gl, "Objects", OBJECTS);
        program.Bind(gl, "Bones", BONES);
        // Uniform1 writes to the program in use, so this must come before the loop; the program is
        // still in use on return. Texture i of the source reads from unit i, and a location of -1,
        // for a texture the driver dropped, is ignored.
        gl.UseProgram(name);
        for (var unit = 0; unit < source.Textures.Count; unit++)
            gl.Uniform1(gl.GetUniformLocation(name, source.Textures[unit].Name), unit);

        return program;
    }

    public static uint Link(GL gl, string title, string vertex, string fragment)
    {
        var name = gl.CreateProgram();
        foreach (var (kind, text) in (ReadOnlySpan<(ShaderType, string)>)[(ShaderType.VertexShader, vertex), (ShaderType.FragmentShader, fragment)])
        {
            var shader = gl.CreateShader(kind);
            gl.ShaderSource(shader, text);
            gl.CompileShader(shader);
            if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
                throw new DisplayException($"The graphics driver refuses the shader \"{title}\": {gl.GetShaderInfoLog(shader).Trim()}");

            gl.AttachShader(name, shader);
            // An attached shader is only marked here; the driver frees it once no program holds
            // it.
            gl.DeleteShader(shader);
        }

        gl.LinkProgram(name);
        return gl.GetProgram(name, ProgramPropertyARB.LinkStatus) != 0
            ? name
            : throw new DisplayException($"The graphics driver refuses the shader \"{title}\": {gl.GetProgramInfoLog(name).Trim()}");
    }

    /// <summary>
    /// Place counts single numbers, four to a row: a float at 18 becomes OBJECT(4)[2], a vector at
    /// 16 becomes OBJECT(4).
    /// </summary>
    static string Declare(ShaderInput input) => input.Kind switch
    {
        ShaderValue.Float => $"#define {input.Name} (OBJECT({input.Place / 4})[{input.Place % 4}])\n",
        ShaderValue.Vector or ShaderValue.Color => $"#define {input.Name} OBJECT({input.Place / 4})\n",
        _ => $"uniform sampler2D {input.Name};\n",
    };

    void Bind(GL gl, string block, uint place)
    {
        var index = gl.GetUniformBlockIndex(Name, block);
        // GL answers with the highest uint when the program has no such active block, as when
        // nothing in it uses bones.
        if (index != uint.MaxValue)
            gl.UniformBlockBinding(Name, index, place);
    }
}
