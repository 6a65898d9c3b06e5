using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine;

/// <summary>Draws what the run shows. It never changes the game's state.</summary>
public sealed unsafe class Drawing
{
    const string VERTEX = """
        #version 410 core
        layout(location = 0) in vec3 position;
        layout(location = 1) in uint packedNormal;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 shade;
        layout(location = 4) in vec4 look;
        uniform mat4 model, view;
        uniform vec3 eye;
        out vec3 vNormal, vToEye;
        out vec4 vColor, vShade, vLook;
        flat out uint vFlags;
        void main() {
            vec4 world = model * vec4(position, 1);
            gl_Position = view * world;
            vec3 normal = (vec3(packedNormal & 1023u, (packedNormal >> 10) & 1023u, (packedNormal >> 20) & 1023u) - 512) / 511;
            vNormal = mat3(model) * normal;
            vToEye = eye - world.xyz;
            vColor = vec4(color.rgb * color.rgb, color.a);
            vShade = vec4(shade.rgb * shade.rgb, shade.a);
            vLook = look * vec4(1, 1, 4, 2);
            vFlags = packedNormal >> 30;
        }
        """;

    const string FRAGMENT = """
        #version 410 core
        in vec3 vNormal, vToEye;
        in vec4 vColor, vShade, vLook;
        flat in uint vFlags;
        uniform vec4 _Color;
        uniform vec3 sky, equator, ground, key, keyDirection, fog;
        uniform vec2 fogRange;
        out vec4 result;

        vec3 trilight(float up) { return sky * max(up, 0) + ground * max(-up, 0) + equator * (1 - abs(up)); }

        void main() {
            vec3 n = normalize(vNormal), v = normalize(vToEye), base = vColor.rgb * _Color.rgb;
            float facing = max(dot(n, v), 0), edge = 1 - facing, gloss = vLook.x, metal = vLook.y, emit = vLook.z;
            bool isFlat = (vFlags & 1u) != 0u, isGlass = (vFlags & 2u) != 0u;

            vec3 light = trilight(n.y) + key * max((dot(n, keyDirection) + 0.25) / 1.25, 0);
            vec3 color = base * (1 - 0.75 * metal) * light * vShade.rgb;
            vec3 r = 2 * facing * n - v;
            vec3 probe = trilight(r.y) * 1.1 + key * 5 * smoothstep(1 - 0.24 + 0.16 * gloss, 1 - 0.05 * gloss, dot(r, normalize(vec3(-0.35, 0.85, -0.45))));
            color += probe * (0.05 * gloss * (1 - metal) + 0.8 * metal * base + 0.3 * gloss * pow(edge, 5)) * vShade.rgb * step(0.001, gloss);
            color += (base * 0.5 + 0.5) * vLook.w * pow(edge, 2.5);
            if (emit > 0)
                color = color * (isFlat ? 0 : 0.35) + base * emit;
            else if (isFlat)
                color = base;
            if (!isFlat)
                color = mix(color, fog, clamp((length(vToEye) - fogRange.x) / (fogRange.y - fogRange.x), 0, 1));

            float alpha = vColor.a * _Color.a;
            if (isGlass)
                alpha = min(alpha + 0.75 * pow(edge, 2.2), 1);
            color = mix(color * 12.92, 1.055 * pow(max(color, 0), vec3(1 / 2.4)) - 0.055, step(0.0031308, color));
            result = vec4(color, alpha * vShade.a);
        }
        """;

    readonly Dictionary<Mesh, Uploaded> _uploaded = [];
    readonly List<Renderer> _renderers = [];
    uint _program;

    internal List<Camera> Cameras { get; } = [];

    internal void Add(Renderer renderer) => _renderers.Add(renderer);

    internal void Remove(Renderer renderer) => _renderers.Remove(renderer);

    public void Draw(GL gl, int width, int height)
    {
        if (_program == 0)
            _program = Link(gl);

        var camera = Cameras.Find(camera => camera.IsActive);
        var background = (camera?.Background ?? Color.BLACK).ToVector();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.DepthMask(true);
        gl.ClearColor(background.X, background.Y, background.Z, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        if (camera is null)
            return;

        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.BlendFunc(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha);
        gl.UseProgram(_program);
        var view = View(camera, (float)width / height);
        gl.UniformMatrix4(Place(gl, "view"), 1, false, (float*)&view);
        Set(gl, "eye", camera.Transform.Position);
        Set(gl, "sky", Light(Surroundings.Sky) * Surroundings.Ambient);
        Set(gl, "equator", Light(Surroundings.Equator) * Surroundings.Ambient);
        Set(gl, "ground", Light(Surroundings.Ground) * Surroundings.Ambient);
        Set(gl, "key", Light(Surroundings.Key) * Surroundings.KeyPower);
        Set(gl, "keyDirection", Vector3.Normalize(Surroundings.KeyDirection));
        Set(gl, "fog", Light(Surroundings.Fog));
        gl.Uniform2(Place(gl, "fogRange"), Surroundings.FogStart, Surroundings.FogEnd);

        var eye = camera.Transform.Position;
        var sorted = _renderers
            .OrderBy(renderer => renderer.Material.Queue)
            .ThenBy(renderer => renderer.SortingOrder)
            .ThenBy(renderer => renderer.Material.Queue < 2500 ? 0 : -Vector3.DistanceSquared(eye, renderer.Bounds.Centre));
        foreach (var renderer in sorted)
        {
            renderer.Prepare(camera);
            if ((camera.Mask & (1u << renderer.Object.Layer)) != 0 && renderer.Shown is { } mesh)
                Draw(gl, renderer, mesh);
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

    static Vector3 Light(Color color) => color.ToLinear().AsVector3();

    static Matrix4x4 View(Camera camera, float aspect)
    {
        Matrix4x4.Invert(camera.Transform.ToWorld, out var toCamera);
        return toCamera * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(float.DegreesToRadians(camera.FieldOfView), aspect, camera.Near, camera.Far);
    }

    void Draw(GL gl, Renderer renderer, Mesh mesh)
    {
        var material = renderer.Material;
        if (material.Blending == Blending.None)
            gl.Disable(EnableCap.Blend);
        else
            gl.Enable(EnableCap.Blend);

        gl.DepthMask(material.WritesDepth);
        var model = renderer.Place;
        var color = renderer.Color.ToLinear();
        gl.UniformMatrix4(Place(gl, "model"), 1, false, (float*)&model);
        gl.Uniform4(Place(gl, "_Color"), color.X, color.Y, color.Z, color.W);
        gl.BindVertexArray(Upload(gl, mesh));
        gl.DrawElements(PrimitiveType.Triangles, (uint)mesh.Triangles.Length, DrawElementsType.UnsignedInt, null);
    }

    int Place(GL gl, string uniform) => gl.GetUniformLocation(_program, uniform);

    void Set(GL gl, string uniform, Vector3 value) => gl.Uniform3(Place(gl, uniform), value.X, value.Y, value.Z);

    uint Upload(GL gl, Mesh mesh)
    {
        if (!_uploaded.TryGetValue(mesh, out var known))
            _uploaded[mesh] = known = new Uploaded(gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());

        gl.BindVertexArray(known.Array);
        if (known.Version == mesh.Version)
            return known.Array;

        known.Version = mesh.Version;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, known.Vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, mesh.Vertices, BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, known.Indices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, mesh.Triangles, BufferUsageARB.StaticDraw);
        for (var i = 0u; i < 5; i++)
            gl.EnableVertexAttribArray(i);

        var size = (uint)sizeof(Vertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, null);
        gl.VertexAttribIPointer(1, 1, VertexAttribIType.UnsignedInt, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        gl.VertexAttribPointer(4, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)24);
        return known.Array;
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

    sealed class Uploaded(uint array, uint vertices, uint indices)
    {
        public uint Array { get; } = array;
        public uint Vertices { get; } = vertices;
        public uint Indices { get; } = indices;
        public int Version { get; set; } = -1;
    }
}
