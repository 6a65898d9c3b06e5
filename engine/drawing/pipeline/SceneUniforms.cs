namespace Engine;

/// <summary>Fills the Scene uniform block (camera, ambient light, fog, lights), row by row as scene.glsl declares it.</summary>
internal static class SceneUniforms
{
    public const int MAX_LIGHTS = 4;

    public const int ROW_COUNT = FIRST_LIGHT_ROW + 3 * MAX_LIGHTS + 1;

    const int FOG_COLORS = 4;
    const int FIRST_FOG_ROW = 13;
    const int FIRST_LIGHT_ROW = FIRST_FOG_ROW + FOG_COLORS;

    /// <returns>The number of lights written.</returns>
    public static int Write(Span<Vector4> rows, in CameraView view, List<Light> lights, float seconds)
    {
        var m = view.EyeProjection;
        rows[0] = new(m.M11, m.M12, m.M13, m.M14);
        rows[1] = new(m.M21, m.M22, m.M23, m.M24);
        rows[2] = new(m.M31, m.M32, m.M33, m.M34);
        rows[3] = new(m.M41, m.M42, m.M43, m.M44);
        rows[4] = new Vector4(view.Eye, seconds);
        rows[5] = SceneLighting.SkyColor.ToLinear() * SceneLighting.AmbientIntensity;
        rows[6] = SceneLighting.EquatorColor.ToLinear() * SceneLighting.AmbientIntensity;
        rows[7] = SceneLighting.GroundColor.ToLinear() * SceneLighting.AmbientIntensity;
        rows[8] = new Vector4(SceneLighting.KeyColor.ToLinear().AsVector3(), SceneLighting.ReflectionIntensity);
        rows[9] = new Vector4(SceneLighting.KeyDirection.Normalized(), SceneLighting.KeyIntensity);
        rows[10] = new Vector4(SceneLighting.KeyBounce);
        WriteFog(rows);
        rows[FIRST_LIGHT_ROW..].Clear();
        return WriteLights(rows[FIRST_LIGHT_ROW..], lights, view.Eye);
    }

    static void WriteFog(Span<Vector4> rows)
    {
        // The shader uses exp2, not exp.
        const float LOG2_E = 1.442695f;

        var kind = SceneLighting.FogKind;
        var density = Math.Max(1e-4f, SceneLighting.FogDensity);
        var isLinear = kind == FogKind.Linear;
        // For exponential fog the gradient ends where the fog is all but opaque.
        var (start, end) = isLinear
            ? (SceneLighting.FogStart, SceneLighting.FogEnd)
            : (0, (kind == FogKind.ExponentialSquared ? 2 : 4) / density);
        rows[11] = new Vector4(
            start,
            1 / Math.Max(0.001f, end - start),
            density * (kind == FogKind.ExponentialSquared ? MathF.Sqrt(LOG2_E) : LOG2_E),
            kind == FogKind.ExponentialSquared ? 1 : 0
        );
        rows[12] = new Vector4(isLinear ? 0 : 1, 0, 0, 0);

        // The keyword is applied here, not in a shader variant: switching it would otherwise compile every shader anew in mid-play.
        var gradient = Shader.HasKeyword(Surface.GRADIENT_FOG) ? SceneLighting.FogGradient : null;
        var previous = Vector4.Zero;
        for (var i = 0; i < FOG_COLORS; i++)
        {
            var color = (gradient?.Evaluate(i / (FOG_COLORS - 1f)) ?? SceneLighting.FogColor).ToLinear();
            if (!SceneLighting.HasFog)
                color = Vector4.Zero;

            rows[FIRST_FOG_ROW + i] = color - previous;
            previous = color;
        }
    }

    /// <summary>Writes the most important lights, weighted by intensity, range and distance from the eye.</summary>
    static int WriteLights(Span<Vector4> rows, List<Light> lights, Vector3 eye)
    {
        Span<float> weights = stackalloc float[MAX_LIGHTS];
        var count = 0;
        foreach (var light in lights)
        {
            if (light.Intensity <= 0 || light.Range <= 0)
                continue;

            var weight = light.IsDirectional
                ? float.MaxValue
                : light.Intensity * light.Range / (1 + Vector3.Distance(light.Transform.Position, eye));
            var slot = count;
            if (count < MAX_LIGHTS)
                count++;
            else
            {
                slot = 0;
                for (var i = 1; i < MAX_LIGHTS; i++)
                    slot = weights[i] < weights[slot] ? i : slot;

                if (weights[slot] >= weight)
                    continue;
            }

            weights[slot] = weight;
            Write(rows, slot, light);
        }

        return count;
    }

    static void Write(Span<Vector4> rows, int slot, Light light)
    {
        // Metres. A directional light is a point light this far away that doesn't fall off.
        const float FAR_AWAY = 1e5f;

        var outer = !light.IsSpot ? -2 : MathF.Cos(float.DegreesToRadians(light.Angle / 2));
        var inner = !light.IsSpot ? -1 : MathF.Cos(float.DegreesToRadians(Math.Min(light.InnerAngle, light.Angle * 0.98f) / 2));
        rows[slot] = light.IsDirectional
            ? new Vector4(-FAR_AWAY * light.Transform.Forward, 0)
            : new Vector4(light.Transform.Position, 1 / (light.Range * light.Range));
        rows[MAX_LIGHTS + slot] = light.Color.ToLinear() * light.Intensity;
        // Negated, because the shader compares it with the direction from the surface to the light.
        rows[2 * MAX_LIGHTS + slot] = new Vector4(-light.Transform.Forward, 1 / (inner - outer));
        rows[3 * MAX_LIGHTS][slot] = outer;
    }
}
