/// <summary>The cube's animator: it breathes while it is held, jumps when it is shaken, and swells when it is possessed.</summary>
internal static class CubeGraph
{
    /// <summary>The node that the clips move.</summary>
    public const string ART = "cube_art";

    /// <summary>
    /// A new graph is built on each call. SixSidedCipher sets the parameters, and the clips move
    /// only the child called ART, so the cube's own transform stays free.
    /// </summary>
    public static AnimatorGraph Create()
    {
        var graph = new AnimatorGraph().Bool("isHeld").Float("idleBlend").Trigger("shake").Trigger("possess");
        var body = graph.Layer("Base Layer");
        // The still clip writes a scale of 1, so the blend has a value to mix with: halfway, at
        // 0.8 seconds, the scale is about 1.025.
        body.State(
            "Idle",
            BlendTree.Blend1D(
                "idleBlend",
                (0, new Clip("still", 1).WithScale(ART, Curve.Linear((0, 1), (1, 1))).Looped()),
                (1, new Clip("breathe", 1.6f).WithScale(ART, Curve.Smooth((0, 1), (0.8f, 1.05f), (1.6f, 1))).Looped())
            )
        );
        body.State(
            "Shake",
            new Clip("shake", 0.9f)
                .WithPosition(
                    ART,
                    new Vector3(0.012f, 0, 0),
                    Curve.Smooth((0, 0), (0.1f, 1), (0.2f, -1), (0.3f, 1), (0.4f, -1), (0.5f, 0.7f), (0.6f, -0.7f), (0.7f, 0.4f), (0.9f, 0))
                )
                .WithScale(ART, Curve.Smooth((0, 1), (0.35f, 1.12f), (0.9f, 1)))
        );
        // Not looped and with no way out, so the cube keeps the last scale, 1.2, after its peak of
        // 1.3.
        body.State("Possessed", new Clip("possess", 2).WithScale(ART, Curve.Smooth((0, 1), (1.4f, 1.3f), (2, 1.2f))));
        body.FromAny().To("Possessed", 0.1f).If("possess");
        // Only Idle leads here, so a possessed cube does not go into the shake.
        body.From("Idle").To("Shake", 0.05f).If("shake");
        body.From("Shake").To("Idle", 0.2f).AtEnd();
        return graph;
    }
}
