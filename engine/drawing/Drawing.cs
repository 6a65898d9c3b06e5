using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine;

/// <summary>Draws what the run shows.</summary>
public sealed unsafe class Drawing
{
    const string VERTEX = """
        #version 410 core
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec3 normal;
        uniform mat4 model, view;
        out vec3 facing;
        void main() {
            gl_Position = view * model * vec4(position, 1);
            facing = mat3(model) * normal;
        }
        """;

    const string FRAGMENT = """
        #version 410 core
        in vec3 facing;
        uniform vec3 color;
        out vec4 result;
        void main() {
            vec3 n = normalize(facing);
            float key = max(0, (dot(n, normalize(vec3(-0.45, 0.75, -0.65))) + 0.25) / 1.25);
            vec3 light = mix(vec3(0.69, 0.55, 0.53), vec3(1, 0.96, 0.88), n.y * 0.5 + 0.5) * 0.86 + key * 0.42;
            result = vec4(pow(color * light, vec3(1 / 2.2)), 1);
        }
        """;

    readonly Dictionary<Mesh, uint> _uploaded = [];
    uint _program;

    public List<MeshRenderer> Renderers { get; } = [];
    public List<Camera> Cameras { get; } = [];

    public void Draw(GL gl, int width, int height)
    {
        if (_program == 0)
            _program = Link(gl);

        var camera = Cameras.Find(camera => camera.IsActive);
        var background = (camera?.Background ?? Color.BLACK).ToVector();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.ClearColor(background.X, background.Y, background.Z, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        if (camera is null)
            return;

        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.UseProgram(_program);
        var view = View(camera, (float)width / height);
        gl.UniformMatrix4(gl.GetUniformLocation(_program, "view"), 1, false, (float*)&view);
        foreach (var renderer in Renderers)
        {
            var model = renderer.Transform.ToWorld;
            var color = renderer.Color.ToLinear();
            gl.UniformMatrix4(gl.GetUniformLocation(_program, "model"), 1, false, (float*)&model);
            gl.Uniform3(gl.GetUniformLocation(_program, "color"), color.X, color.Y, color.Z);
            gl.BindVertexArray(Upload(gl, renderer.Mesh));
            gl.DrawElements(PrimitiveType.Triangles, (uint)renderer.Mesh.Triangles.Length, DrawElementsType.UnsignedInt, null);
        }
    }

    /// <summary>Saves what was drawn last.</summary>
    public static void Save(GL gl, int width, int height, string path)
    {
        using var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)picture.GetPixels());
        using var upright = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using (var canvas = new SKCanvas(upright))
        {
            canvas.Scale(1, -1, 0, height / 2f);
            canvas.DrawBitmap(picture, 0, 0, SKSamplingOptions.Default);
        }

        using var file = File.Create(path);
        upright.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    static Matrix4x4 View(Camera camera, float aspect)
    {
        Matrix4x4.Invert(camera.Transform.ToWorld, out var toCamera);
        return toCamera * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(float.DegreesToRadians(camera.FieldOfView), aspect, 0.05f, 100);
    }

    uint Upload(GL gl, Mesh mesh)
    {
        if (_uploaded.TryGetValue(mesh, out var known))
            return known;

        var array = gl.GenVertexArray();
        gl.BindVertexArray(array);
        Attribute(gl, 0, mesh.Positions);
        Attribute(gl, 1, mesh.Normals);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Triangles, BufferUsageARB.StaticDraw);
        return _uploaded[mesh] = array;
    }

    static void Attribute(GL gl, uint location, Vector3[] values)
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        gl.BufferData<Vector3>(BufferTargetARB.ArrayBuffer, values, BufferUsageARB.StaticDraw);
        gl.EnableVertexAttribArray(location);
        gl.VertexAttribPointer(location, 3, VertexAttribPointerType.Float, false, 0, null);
    }

    static uint Link(GL gl)
    {
        var program = gl.CreateProgram();
        foreach (var (type, source) in (ReadOnlySpan<(ShaderType, string)>)[(ShaderType.VertexShader, VERTEX), (ShaderType.FragmentShader, FRAGMENT)])
        {
            var shader = gl.CreateShader(type);
            gl.ShaderSource(shader, source);
            gl.CompileShader(shader);
            gl.AttachShader(program, shader);
        }

        gl.LinkProgram(program);
        return gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0
            ? program
            : throw new DisplayException($"The graphics driver refuses a shader: {gl.GetProgramInfoLog(program)}");
    }
}
