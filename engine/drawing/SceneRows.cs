/*
 * Packs one picture's view, ambient and key light, fog and lamps into a span of four-number rows.
 * The public Write fills rows 0 to 9 itself, leaves rows 10 to 15 to WriteFog and the rest to
 * WriteLamps, which calls the private Write for each lamp it gives a place. No state is kept:
 * values come from the arguments and from Surroundings at the time of the call. Shaders find
 * values by row number, so a row can't move here alone.
 */
namespace Engine;

/// <summary>The light of the place as shaders read it, row by row as in scene.glsl.</summary>
internal static class SceneRows
{
    /// <summary>Lamps of one picture.</summary>
    public const int LAMPS = 4;

    /// <summary>
    /// 16 + 3 * 4 + 1 = 29: three rows per lamp and a last one that all four share. The span passed
    /// to Write needs at least this many.
    /// </summary>
    public const int COUNT = FIRST_LAMP + 3 * LAMPS + 1;

    const int FOG_COLORS = 4;
    const int FIRST_FOG = 12;
    const int FIRST_LAMP = FIRST_FOG + FOG_COLORS;

    /// <returns>How many lamps there are.</returns>
    public static int Write(Span<Vector4> rows, in View view, List<Light> lights, float seconds)
    {
        var m = view.ToScreen;
        (rows[0], rows[1], rows[2], rows[3]) = (new(m.M11, m.M12, m.M13, m.M14), new(m.M21, m.M22, m.M23, m.M24), new(m.M31, m.M32, m.M33, m.M34), new(m.M41, m.M42, m.M43, m.M44));
        rows[4] = new Vector4(view.Eye, seconds);
        rows[5] = Surroundings.Sky.ToLinear() * Surroundings.Ambient;
        rows[6] = Surroundings.Equator.ToLinear() * Surroundings.Ambient;
        rows[7] = Surroundings.Ground.ToLinear() * Surroundings.Ambient;
        rows[8] = new Vector4(Surroundings.Key.ToLinear().AsVector3(), Surroundings.Reflections);
        rows[9] = new Vector4(Surroundings.KeyDirection.Direction(), Surroundings.KeyPower);
        WriteFog(rows);
        // WriteLamps fills only the places it uses, so whatever the span held before must go
        // first.
        rows[FIRST_LAMP..].Clear();
        return WriteLamps(rows[FIRST_LAMP..], lights, view.Eye);
    }

    static void WriteFog(Span<Vector4> rows)
    {
        // Shaders reckon in powers of two.
        const float TO_BINARY = 1.442695f;

        var kind = Surroundings.FogKind;
        // The floor keeps the division by density finite. A density of 0.02 ends exponential fog
        // at 200 and squared fog at 100.
        var density = Math.Max(1e-4f, Surroundings.FogDensity);
        var isLinear = kind == FogKind.Linear;
        // Thickening fog has taken all its colours where nothing is left to see.
        var (start, end) = isLinear ? (Surroundings.FogStart, Surroundings.FogEnd) : (0, (kind == FogKind.Squared ? 2 : 4) / density);
        // Squared fog takes the factor's root, because squaring density times root gives back the
        // whole factor.
        rows[10] = new Vector4(start, 1 / Math.Max(0.001f, end - start), density * (kind == FogKind.Squared ? MathF.Sqrt(TO_BINARY) : TO_BINARY), kind == FogKind.Squared ? 1 : 0);
        rows[11] = new Vector4(isLinear ? 0 : 1, 0, 0, 0);

        var before = Vector4.Zero;
        for (var i = 0; i < FOG_COLORS; i++)
        {
            var color = (Surroundings.FogColors?.At(i / (FOG_COLORS - 1f)) ?? Surroundings.Fog).ToLinear();
            if (kind == FogKind.None)
                color = Vector4.Zero;

            // Each row holds the step from the colour before it, so adding up rows 12 to 12 + i
            // gives colour i.
            rows[FIRST_FOG + i] = color - before;
            before = color;
        }
    }

    /// <summary>Those that shine brightest where the eye is, by their strength and their distance.</summary>
    static int WriteLamps(Span<Vector4> rows, List<Light> lights, Vector3 eye)
    {
        Span<float> weights = stackalloc float[LAMPS];
        var count = 0;
        foreach (var light in lights)
        {
            if (light.Intensity <= 0 || light.Range <= 0)
                continue;

            // Intensity 2 and range 10 at distance 4 weigh 2 * 10 / (1 + 4) = 4. The 1 keeps a
            // lamp at the eye finite.
            var weight = light.Intensity * light.Range / (1 + Vector3.Distance(light.Transform.Position, eye));
            var place = count;
            if (count < LAMPS)
                count++;
            else
            {
                // With all places taken, the weakest lamp yields, but only to a heavier one; on a
                // tie the earlier lamp stays.
                place = 0;
                for (var i = 1; i < LAMPS; i++)
                    place = weights[i] < weights[place] ? i : place;

                if (weights[place] >= weight)
                    continue;
            }

            weights[place] = weight;
            Write(rows, place, light);
        }

        return count;
    }

    static void Write(Span<Vector4> rows, int place, Light light)
    {
        // No cosine is below -1, so -2 and -1 put every direction within the inner cone.
        var outer = light.Angle >= 360 ? -2 : MathF.Cos(float.DegreesToRadians(light.Angle / 2));
        // Holding the inner angle to 98% of the outer keeps the cosines apart for the division
        // below: at 60 degrees, at least 0.871 against 0.866.
        var inner = light.Angle >= 360 ? -1 : MathF.Cos(float.DegreesToRadians(Math.Min(light.InnerAngle, light.Angle * 0.98f) / 2));
        rows[place] = new Vector4(light.Transform.Position, 1 / (light.Range * light.Range));
        rows[LAMPS + place] = light.Color.ToLinear() * light.Intensity;
        // Towards the lamp: the way from what it lights, which runs against its forward.
        rows[2 * LAMPS + place] = new Vector4(-light.Transform.Forward, 1 / (inner - outer));
        // One component per lamp, so this row has room for four.
        rows[3 * LAMPS][place] = outer;
    }
}
