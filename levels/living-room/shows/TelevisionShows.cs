/// <summary>
/// The television's silent films. Each loops with a tune of its own, and shows what can be done on the floor of the grown kid that it makes.
/// </summary>
internal static class TelevisionShows
{
    const float LENGTH = 14;                // seconds: seven bars of the tune

    /// <summary>Mind the Bees. The comb fills, the keeper puffs, the bees nod off, and somebody takes a sandwich.</summary>
    public static VideoClip Bees => Film("bees", static set =>
    {
        var show = new PuppetShow(set)
            .Move("keeper", (0, 0, 3), (3.4f, 0, 3), (4.2f, 0, 0), (8, 0, 0.05f), (8.8f, 0.4f, 3))
            .Turn("keeper", (3.6f, 0), (4.6f, 6), (6, -4), (8, 0))
            .Move("smoker", (0, 1.5f, 2.8f), (3.8f, 1.5f, 2.8f), (4.6f, 0, 0), (7.6f, 0, 0), (8.4f, 1.5f, 2.8f))
            .Turn("smoker", (4.6f, 0), (4.9f, 22), (5.2f, 0), (5.6f, 22), (5.9f, 0), (6.3f, 22), (6.6f, 0))
            .Move("sandwich", (0, 0, 0), (10.2f, 0, 0), (11.6f, -3, 0.15f))
            .Move("thief", (0, 0, 0), (8.9f, 0, 0), (9.9f, 2.78f, 0.03f), (10.2f, 2.78f, 0), (11.6f, -0.25f, 0.15f));
        for (var i = 0; i < 3; i++)
        {
            var (full, asleep) = (0.8f + 0.8f * i, 6.2f + 0.4f * i);
            show.Scale($"honey_{i + 1}", (full, 0), (full + 0.35f, 1.15f), (full + 0.5f, 1))
                .Move($"bee_{i + 1}", (0, 0, 0), (1, 0.08f, 0.1f), (2, -0.05f, 0), (3, 0.06f, 0.1f), (4, 0, 0), (5, 0.05f, 0.08f), (asleep, 0, 0), (asleep + 0.8f, 0, -0.14f), (10, 0, -0.11f), (12, 0, -0.14f), (14, 0, -0.12f))
                .Turn($"bee_{i + 1}", (asleep, 0), (asleep + 0.8f, -24))
                .Scale($"lid_{i + 1}", (asleep, 0), (asleep + 0.3f, 1))
                .Scale($"doze_{i + 1}", (asleep + 0.7f, 0), (asleep + 1, 1), (asleep + 1.8f, 0.8f), (asleep + 2.6f, 1.1f), (asleep + 3.4f, 0.8f), (asleep + 4.2f, 1.1f));
        }

        for (var i = 0; i < 6; i++)
        {
            var puffed = 4.8f + 0.35f * i;
            show.Scale($"puff_{i + 1}", (puffed, 0), (puffed + 0.9f, 1.3f), (puffed + 2.2f, 1.7f), (puffed + 3, 0))
                .Move($"puff_{i + 1}", (puffed, 0, 0), (puffed + 3, -1.9f + 0.5f * i, (i % 3 - 1.6f) * 0.85f));
        }

        return show;
    });

    /// <summary>Still Waters. A worm splashes, and the boat rushes there. The moon shrinks, the water goes, and the boat flattens a deckchair.</summary>
    public static VideoClip Fishing => Film("fishing", static set => new PuppetShow(set)
        .Move("worm", (0, 0, 0), (0.8f, 0, 0), (1.3f, 0.6f, 0.25f), (1.9f, 1.25f, -1.25f), (2.1f, 1.25f, -2))
        .Turn("worm", (0.8f, 0), (1.9f, 400))
        .Scale("worm", (2, 1), (2.2f, 0))
        .Scale("splash", (1.85f, 0), (2.1f, 1), (2.5f, 0))
        .Move("boat", (0, 0, 0.02f), (0.7f, 0, -0.02f), (1.4f, 0, 0.02f), (2.3f, 0, 0), (2.7f, 0.12f, 0), (4.2f, -2.25f, 0), (5, -2.2f, 0.02f), (5.8f, -2.2f, 0), (7.8f, -2.2f, -0.72f), (8.4f, -2.2f, -0.93f))
        .Turn("boat", (2.3f, 0), (2.8f, -12), (3.9f, -9), (4.3f, 8), (4.8f, 0), (8.3f, 0), (8.7f, 9), (9.1f, 4), (14, 4))
        .Move("angler", (8.5f, 0, 0), (8.75f, 0, 0.28f), (9.1f, 0, 0))
        .Scale("moon", (5.2f, 1), (8, 0.3f))
        .Move("moon", (5.2f, 0, 0), (8, 0.55f, 0.4f))
        .Move("water", (5.8f, 0, 0), (7.8f, 0, -0.78f), (8.8f, 0, -1.6f))
        .Press("chair", (8.3f, 1), (8.55f, 0.16f))
        .Scale("crash", (8.45f, 0), (8.7f, 1), (9.3f, 0)));

    /// <summary>Otto in Orbit. Two friends touch two globes far apart, and a cage opens. The hero holds up the cube.</summary>
    public static VideoClip Space => Film("space", static set => new PuppetShow(set)
        .Move("friend", (0, 0, 0), (0.8f, 0, 0), (1.7f, 0.93f, 0), (7.4f, 0.93f, 0), (8.2f, 0, 0))
        .Scale("glow_left", (1.6f, 0), (1.8f, 1.1f), (2.4f, 0.95f), (3.2f, 1.1f), (4, 0.95f), (5, 1.1f), (7.4f, 1), (7.7f, 0))
        .Scale("bolt_left", (1.8f, 0), (2.2f, 1), (7.4f, 1), (7.7f, 0))
        .Move("hero", (0, 0, 0), (2.4f, 0, 0), (4.1f, -0.63f, -1.3f), (7.2f, -0.63f, -1.27f), (9, -2.7f, -1.0f), (10, -2.7f, -0.92f), (11, -2.7f, -1.0f), (12, -2.7f, -0.92f), (14, -2.7f, -1))
        .Turn("hero", (2.4f, 20), (4.1f, 6), (7.2f, 6), (8.2f, 24), (9, 0))
        .Scale("glow_right", (4, 0), (4.2f, 1.1f), (5, 0.95f), (6, 1.1f), (7.2f, 1), (7.5f, 0))
        .Scale("bolt_right", (4.2f, 0), (4.6f, 1), (7.2f, 1), (7.5f, 0))
        .Move("cage", (4.7f, 0, 0), (4.9f, 0.03f, 0), (5.1f, -0.03f, 0), (6.5f, 0, 1.9f))
        .Move("cube", (8.8f, 0, 0), (9.8f, 0, 1.02f), (11, 0, 0.98f), (12, 0, 1.04f))
        .Scale("cube", (8.8f, 1), (9.8f, 1.35f))
        .Scale("rays", (9.5f, 0), (10, 1), (10.6f, 0.9f), (11.2f, 1.05f), (12, 0.95f))
        .Turn("rays", (9.5f, 0), (14, 90)));

    static VideoClip Film(string name, Func<SceneObject, PuppetShow> direct) => NamedAssets.Asset(new VideoClip
    {
        Name = $"living-room/{name}",
        Length = LENGTH,
        BuildSet = stage =>
        {
            var show = direct(Model.Load("living-room/shows").Place(name, stage))
                .Scale($"{name}_iris", (0, 0.16f), (0.8f, 1), (12.8f, 1), (13.6f, 0.16f))
                .Scale($"{name}_blot", (0, 1), (0.25f, 0), (13.55f, 0), (13.85f, 1));
            return show.Pose;
        },
    });
}
