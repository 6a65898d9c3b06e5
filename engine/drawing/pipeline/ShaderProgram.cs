/*
 * Turns a parsed shader and a set of variant flags into a linked OpenGL program. Compile writes a
 * header of defines, the object uniform block and one declaration per input, puts it before both
 * stages, and hands the two texts to Link. Shader code reads its inputs by plain name, because
 * Declare maps each name to a place in the object's rows or to a sampler. After linking, the
 * uniform blocks and texture units are assigned once, and the new program is left as the one in
 * use.
 */
using System.Text;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Shader features that are compiled in only where needed, because a software rasterizer pays for untaken branches too.</summary>
[Flags]
internal enum ShaderVariant
{
    None = 0,
    Transparent = 1,
    Skinned = 2,

    /// <summary>Concatenated meshes: the object index is a vertex attribute instead of the instance id.</summary>
    Streamed = 4,
    TwoLights = 8,
    FourLights = 16,
}

/// <summary>One compiled and linked variant of a shader.</summary>
internal sealed class ShaderProgram
{
    public const uint SCENE_BINDING = 0,
        OBJECTS_BINDING = 1,
        BONES_BINDING = 2;

    /// <summary>Sizes of the uniform blocks, in vec4 rows.</summary>
    public const int MAX_OBJECT_ROWS = 1024,
        MAX_BONE_ROWS = 768;

    const string FRAGMENT_PRELUDE = """
        out vec4 fragColor;
        vec3 toLinear(vec3 color) { return mix(color / 12.92, pow((color + 0.055) / 1.055, vec3(2.4)), step(0.04045, color)); }

        """;

    ShaderProgram(uint handle) => Handle = handle;

    public uint Handle { get; }

    /// <param name="rows">Uniform rows per object.</param>
    public static ShaderProgram Compile(GL gl, string title, ShaderSource source, ShaderVariant variant, int rows)
    {
        // GLSL wants the version directive ahead of all other code, so everything else is appended
        // after it.
        var common = new StringBuilder("#version 410 core\n");
        if (variant.HasFlag(ShaderVariant.Transparent))
            common.Append("#define TRANSPARENT\n");
        if (variant.HasFlag(ShaderVariant.Skinned))
            common.Append($"#define SKINNED\n#define MAX_BONE_ROWS {MAX_BONE_ROWS}\n");
        // Four lights win if both light flags are set.
        if ((variant & (ShaderVariant.TwoLights | ShaderVariant.FourLights)) != 0)
            common.Append($"#define LIGHT_COUNT {(variant.HasFlag(ShaderVariant.FourLights) ? 4 : 2)}\n");
        foreach (var symbol in source.Symbols)
            common.Append($"#define {symbol}\n");

        common.Append($"layout(std140) uniform Objects {{ vec4 objectRows[{MAX_OBJECT_ROWS}]; }};\n");
        // With 6 rows per object, row 1 of object 2 is objectRows[13]. The macro expands where it
        // is used, so thisObject may be defined further down, differently for each stage.
        common.Append($"#define OBJECT(row) objectRows[thisObject * {rows} + row]\n");
        foreach (var input in source.Inputs)
            common.Append(Declare(input));

        // Per-object values cost a lookup per fragment, so the object index is passed on only to fragment shaders that use them.
        var fragmentNeedsObject = source
            .Inputs.ToArray()
            .Any(input => !input.IsTexture && source.Fragment.Contains(input.Name, StringComparison.Ordinal));
        var vertex = variant.HasFlag(ShaderVariant.Streamed)
            ? "layout(location = 6) in int thisObject;\n"
            : "#define thisObject gl_InstanceID\n";
        // The shader's own main is renamed to vertexMain, so that a generated main can store the
        // object index before calling it. The index is flat because integers can't be
        // interpolated.
        vertex += fragmentNeedsObject
            ? $"flat out int vObject;\n#define main vertexMain\n{source.Vertex}\n#undef main\nvoid main() {{ vObject = thisObject; vertexMain(); }}\n"
            : source.Vertex;
        var fragment =
            (fragmentNeedsObject ? "flat in int vObject;\n#define thisObject vObject\n" : "") + FRAGMENT_PRELUDE + source.Fragment;

        var handle = Link(gl, title, common + vertex, common + fragment);
        var program = new ShaderProgram(handle);
        program.BindBlock(gl, "Scene", SCENE_BINDING);
        program.BindBlock(gl, "Objects", OBJECTS_BINDING);
        program.BindBlock(gl, "Bones", BONES_BINDING);
        // Uniform1 writes to the program in use, so this has to come before the samplers are set.
        gl.UseProgram(handle);
        // A texture's unit is its position in source.Textures, so whoever binds textures must keep
        // that order.
        for (var unit = 0; unit < source.Textures.Count; unit++)
            gl.Uniform1(gl.GetUniformLocation(handle, source.Textures[unit].Name), unit);

        return program;
    }

    public static uint Link(GL gl, string title, string vertex, string fragment)
    {
        var handle = gl.CreateProgram();
        ReadOnlySpan<(ShaderType, string)> stages = [(ShaderType.VertexShader, vertex), (ShaderType.FragmentShader, fragment)];
        foreach (var (kind, text) in stages)
        {
            var shader = gl.CreateShader(kind);
            gl.ShaderSource(shader, text);
            gl.CompileShader(shader);
            if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
                throw new DisplayException($"The graphics driver refuses the shader \"{title}\": {gl.GetShaderInfoLog(shader).Trim()}");

            gl.AttachShader(handle, shader);
            // OpenGL only marks an attached shader for deletion and keeps it as long as the
            // program needs it.
            gl.DeleteShader(shader);
        }

        gl.LinkProgram(handle);
        return gl.GetProgram(handle, ProgramPropertyARB.LinkStatus) != 0
            ? handle
            : throw new DisplayException($"The graphics driver refuses the shader \"{title}\": {gl.GetProgramInfoLog(handle).Trim()}");
    }

    /// <summary>
    /// Offsets count floats, four to a row: a float at offset 18 becomes OBJECT(4)[2]. Vectors and
    /// colors take the whole row.
    /// </summary>
    static string Declare(ShaderInput input) =>
        input.Kind switch
        {
            ShaderInputKind.Float or ShaderInputKind.Keyword => $"#define {input.Name} (OBJECT({input.Offset / 4})[{input.Offset % 4}])\n",
            ShaderInputKind.Vector or ShaderInputKind.Color => $"#define {input.Name} OBJECT({input.Offset / 4})\n",
            _ => $"uniform sampler2D {input.Name};\n",
        };

    void BindBlock(GL gl, string block, uint binding)
    {
        // OpenGL answers with the highest uint if the linked program has no active block of that
        // name, and there is nothing to bind then.
        var index = gl.GetUniformBlockIndex(Handle, block);
        if (index != uint.MaxValue)
            gl.UniformBlockBinding(Handle, index, binding);
    }
}
