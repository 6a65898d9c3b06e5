/// <summary>
/// The television's silent films. Each loops with a tune of its own, and shows what can be done on the floor of the grown kid that it
/// makes: first as a whole, then once more from nearby.
/// </summary>
internal static class TelevisionShows
{
    /// <summary>
    /// All key times in the shows are seconds of one showing and have to fit into this length. At
    /// half a second a beat, 14 seconds are 28 beats, four to the bar. The closing of iris and
    /// blot, from 13.3 to 13.9, is written out in Film and has to move along if this changes.
    /// </summary>
    const float LENGTH = 14; // seconds of each showing: seven bars of the tune
    /// <summary>
    /// Also the head start of the clip: its second 0 shows second 0.5 of the showing, when the iris
    /// is open.
    /// </summary>
    const float OPENING = 0.5f; // seconds in which the iris opens: one beat
    /// <summary>
    /// Sets the limits of the focus. At 1.5 the picture of 4 by 3 metres becomes 6 by 4.5, with 1
    /// metre to spare at either side and 0.75 above and below. Divided by 1.5 again, that is 0.67
    /// and 0.5 metres on the set. A smaller number narrows them: 1.25 would leave 0.4 and 0.3.
    /// </summary>
    const float CLOSE_UP = 1.5f; // how much larger the second showing is

    /// <summary>
    /// Mind the Bees. The comb fills, the keeper puffs, the bees nod off, and somebody takes a sandwich from beside one of them.
    /// </summary>
    public static VideoClip Bees =>
        Film(
            "bees",
            static set =>
            {
                // The puppets are separate, and only their key times hold them together. The
                // smoker tips at 4.5, 5.2 and 5.9, while the puffs below come out. The sandwich
                // appears from 10.5, when the thief has reached down for it. From 11.1 on, both
                // have the same times and steps: 0.05 down by 12.2, then 2.55 to the left and 0.1
                // up by 13. Change one of them and the sandwich leaves the thief's hand.
                var show = new PuppetShow(set)
                    .Move("keeper", (0, 0, 3), (3, 0, 3), (3.8f, 0, 0), (7.2f, 0, 0.05f), (8, 0.4f, 3))
                    .Turn("keeper", (3.2f, 0), (4.2f, 6), (5.6f, -4), (7.2f, 0))
                    .Move("smoker", (0, 1, 3), (3.4f, 1, 3), (4.2f, 0, 0), (6.8f, 0, 0), (7.6f, 1, 3))
                    .Turn("smoker", (4.2f, 0), (4.5f, 22), (4.8f, 0), (5.2f, 22), (5.5f, 0), (5.9f, 22), (6.2f, 0))
                    .Turn("lunch_lid", (9.6f, 0), (10, 80))
                    .Scale("sandwich", (10.5f, 0), (10.7f, 1))
                    .Move("sandwich", (0, 0, 0), (10.5f, 0, 0), (11.1f, 0.35f, 0.95f), (12.2f, 0.35f, 0.9f), (13, -2.2f, 1))
                    .Move(
                        "thief",
                        (0, 0, 0),
                        (8.4f, 0, 0),
                        (9.4f, 1.45f, 0.2f),
                        (9.6f, 1.45f, 0.3f),
                        (10, 1.6f, 0.75f),
                        (10.5f, 1.95f, 0.05f),
                        (11.1f, 2.2f, 0.95f),
                        (12.2f, 2.2f, 0.9f),
                        (13, -0.35f, 1)
                    );
                for (var i = 0; i < 3; i++)
                {
                    // The cells start to fill at 0.8, 1.5 and 2.2 seconds, each swelling to 1.15
                    // before it settles at 1. The last is done at 2.7, just before the keeper
                    // comes down at 3.
                    var full = 0.8f + 0.7f * i;
                    show.Scale($"honey_{i + 1}", (full, 0), (full + 0.35f, 1.15f), (full + 0.5f, 1));
                }

                for (var i = 0; i < 2; i++)
                {
                    // The bees nod off at 6.4 and 6.9, after the smoker's last tip. This time
                    // stands between fixed keys at 5 and 10 in the track below, so it has to stay
                    // above 5, and with its 0.8 seconds of sinking below 10, to keep the keys in
                    // order.
                    var asleep = 6.4f + 0.5f * i;
                    show.Move(
                            $"bee_{i + 1}",
                            (0, 0, 0),
                            (1, 0.08f, 0.1f),
                            (2, -0.05f, 0),
                            (3, 0.06f, 0.1f),
                            (4, 0, 0),
                            (5, 0.05f, 0.08f),
                            (asleep, 0, 0),
                            (asleep + 0.8f, 0, -0.12f),
                            (10, 0, -0.08f),
                            (12, 0, -0.12f),
                            (14, 0, -0.1f)
                        )
                        .Turn($"bee_{i + 1}", (asleep, 0), (asleep + 0.8f, -20))
                        .Scale($"lid_{i + 1}", (asleep, 0), (asleep + 0.3f, 1))
                        .Scale(
                            $"doze_{i + 1}",
                            (asleep + 0.7f, 0),
                            (asleep + 1, 1.1f),
                            (asleep + 1.8f, 0.85f),
                            (asleep + 2.6f, 1.2f),
                            (asleep + 3.4f, 0.85f),
                            (asleep + 4.2f, 1.2f),
                            (asleep + 5, 0.85f),
                            (asleep + 5.8f, 1.2f)
                        );
                }

                for (var i = 0; i < 6; i++)
                {
                    // Six puffs start between 4.4 and 6.15 seconds, and each lasts 2.5, so the
                    // last is gone at 8.65. They fan out from 0.9 metres left to 1.35 right. The
                    // remainder lets them drop by 0.7, 1.05 and 1.4 metres in turn, so that
                    // neighbours do not end in one line.
                    var puffed = 4.4f + 0.35f * i;
                    show.Scale($"puff_{i + 1}", (puffed, 0), (puffed + 0.9f, 1.3f), (puffed + 1.8f, 1.5f), (puffed + 2.5f, 0))
                        .Move($"puff_{i + 1}", (puffed, 0, 0), (puffed + 2.5f, -0.9f + 0.45f * i, -0.7f - (i % 3 * 0.35f)));
                }

                // Film adds iris and blot to this same show. In the focus keys that follow, two
                // keys with one place keep the view there, and the time between two places is the
                // pan: from 2.6 to 3.8 it goes 1.2 metres to the right, to meet the keeper as he
                // comes down.
                return show;
            },
            (0, -0.6f, 0.4f),
            (2.6f, -0.6f, 0.4f),
            (3.8f, 0.6f, 0.4f),
            (6.6f, 0.6f, 0.4f),
            (7.8f, 0.6f, -0.4f),
            (8.6f, 0.6f, -0.4f),
            (9.6f, -0.6f, -0.4f)
        );

    /// <summary>
    /// Still Waters. A worm splashes, and the boat rushes there. The moon shrinks, the water goes, and the boat flattens a deckchair.
    /// </summary>
    public static VideoClip Fishing =>
        Film(
            "fishing",
            static set =>
                new PuppetShow(set)
                    .Move("worm", (0, 0, 0), (0.9f, 0, 0), (1.5f, 0.9f, 0.25f), (2.2f, 1.75f, -1.1f), (2.4f, 1.75f, -2))
                    .Turn("worm", (0.9f, 0), (2.2f, -400))
                    .Scale("worm", (2.3f, 1), (2.45f, 0))
                    .Scale("splash", (2.1f, 0), (2.35f, 1), (2.9f, 0.9f), (3.1f, 0))
                    .Move(
                        "boat",
                        (0, 0, 0.03f),
                        (0.8f, 0, -0.03f),
                        (1.6f, 0, 0.03f),
                        (2.5f, 0, 0),
                        (2.9f, 0.15f, 0),
                        (4.1f, -1.8f, 0),
                        (4.5f, -1.75f, 0),
                        (5.4f, -1.75f, 0.03f),
                        (6.2f, -1.75f, 0),
                        (8, -1.75f, -0.28f),
                        (8.4f, -1.75f, -0.62f)
                    )
                    .Turn("boat", (2.5f, 0), (2.9f, -12), (3.9f, -9), (4.2f, 8), (4.7f, 0), (8.3f, 0), (8.6f, 8), (9, -4), (9.3f, 0))
                    .Move("angler", (8.4f, 0, 0), (8.65f, 0, 0.4f), (9, 0, 0))
                    .Scale("moon", (5, 1), (7.4f, 0.25f))
                    .Move("moon", (5, 0, 0), (7.4f, 1.1f, 0.35f))
                    .Move("water", (5.6f, 0, 0), (7.8f, 0, -0.55f), (8.4f, 0, -1.7f))
                    .Scale("chair", (8.3f, 1), (8.35f, 0))
                    .Scale("flat_chair", (8.3f, 0), (8.35f, 1))
                    .Scale("crash", (8.35f, 0), (8.55f, 1.1f), (9.3f, 1), (9.5f, 0)),
            (0, 0.5f, 0.35f),
            (2.6f, 0.5f, 0.35f),
            (4, -0.5f, 0.35f),
            (5, -0.2f, 0.35f),
            (7, -0.4f, 0.15f),
            (8.2f, -0.6f, -0.15f)
        );

    /// <summary>Otto in Orbit. Two friends touch two globes far apart, and a cage opens. The hero holds up the cube.</summary>
    public static VideoClip Space =>
        Film(
            "space",
            static set =>
                new PuppetShow(set)
                    .Move("friend", (0, 0, 0), (0.9f, 0, 0), (1.9f, 2.5f, 0.15f), (6.4f, 2.5f, 0.12f), (7.4f, 0, 0))
                    .Scale("glow_left", (1.9f, 0), (2.1f, 1.1f), (2.9f, 0.95f), (3.8f, 1.1f), (4.8f, 0.95f), (6.4f, 1.1f), (6.7f, 0))
                    .Scale("bolt_left", (2, 0), (2.4f, 1), (6.4f, 1), (6.7f, 0))
                    .Move("toucher", (0, 1.4f, 1.6f), (2.4f, 1.4f, 1.6f), (3.8f, 0, 0), (6.4f, 0, 0.04f), (7.3f, 1.4f, 1.6f))
                    .Turn("toucher", (2.6f, -20), (3.8f, 0))
                    .Scale("glow_right", (3.8f, 0), (4, 1.1f), (4.8f, 0.95f), (5.6f, 1.1f), (6.4f, 1), (6.7f, 0))
                    .Scale("bolt_right", (3.9f, 0), (4.3f, 1), (6.4f, 1), (6.7f, 0))
                    .Move("cage", (4.5f, 0, 0), (4.7f, 0.04f, 0), (4.9f, -0.04f, 0), (6.2f, 0, 2.4f))
                    .Move("hero", (0, 0, -2.4f), (7.3f, 0, -2.4f), (8.6f, 0, 0), (10, 0, 0.04f), (11.4f, 0, -0.02f), (12.8f, 0, 0.03f))
                    .Move("cube", (7.6f, 0, 0), (8.6f, 0, 1.03f), (10, 0, 1.1f), (11.4f, 0, 1.03f), (12.8f, 0, 1.09f))
                    .Scale("cube", (7.6f, 1), (8.8f, 1.5f))
                    .Scale("rays", (8.6f, 0), (9.1f, 1), (9.7f, 0.9f), (10.3f, 1.05f), (11.4f, 0.92f), (12.4f, 1.05f))
                    .Turn("rays", (8.6f, 0), (14, 90)),
            (0, -0.6f, -0.3f),
            (2.4f, -0.6f, -0.3f),
            (3.4f, 0.65f, 0.3f),
            (6.4f, 0.65f, 0.3f),
            (7.4f, 0, -0.3f),
            (8.6f, 0, 0.27f)
        );

    /// <summary>
    /// Otto Knows, which follows once the cage is open. He points at plungers, a glove pushes them, and a battery fills. Then he draws
    /// signs on a window.
    /// </summary>
    public static VideoClip Secrets =>
        Film(
            "secrets",
            static set =>
            {
                // Pointer and presser visit the plungers in the order 3, 1, 2, which lie 0.68
                // metres apart. The pointer stops at 0, -1.36 and -0.68; the presser strikes at
                // 2.71, 1.35 and 2.03, which are the same steps. Its lowest keys, at 2.3, 4.1 and
                // 5.9 seconds, have to agree with the times worked out in the loop below. The
                // machine leaves as the pane comes down, from about 6.8.
                var show = new PuppetShow(set)
                    .Move("machine", (6.7f, 0, 0), (7.4f, 0, -2.4f))
                    .Move(
                        "pointer",
                        (0, 0, 1.6f),
                        (0.7f, 0, 1.6f),
                        (1.3f, 0, 0),
                        (2.6f, 0, 0),
                        (3.1f, -1.36f, 0),
                        (4.4f, -1.36f, 0),
                        (4.9f, -0.68f, 0),
                        (6.4f, -0.68f, 0),
                        (7.2f, -0.68f, 2.4f)
                    )
                    .Move(
                        "presser",
                        (1.5f, 0, 0),
                        (2.1f, 2.71f, -1.9f),
                        (2.3f, 2.71f, -2.18f),
                        (2.7f, 2.6f, -1.7f),
                        (3.4f, 1.2f, -1.6f),
                        (3.9f, 1.35f, -1.9f),
                        (4.1f, 1.35f, -2.18f),
                        (4.5f, 1.35f, -1.7f),
                        (5.2f, 1.9f, -1.7f),
                        (5.7f, 2.03f, -1.9f),
                        (5.9f, 2.03f, -2.18f),
                        (6.3f, 1.9f, -1.7f),
                        (7, 0, 0)
                    )
                    .Move("pane", (0, 0, 3.2f), (6.8f, 0, 3.2f), (7.7f, 0, 0))
                    .Move(
                        "drawer",
                        (8.2f, 0, 0),
                        (8.5f, 0, 0.1f),
                        (8.8f, 0, -0.05f),
                        (9.1f, 0.78f, 0),
                        (9.4f, 0.78f, 0.1f),
                        (9.7f, 0.78f, -0.05f),
                        (10, 1.56f, 0),
                        (10.3f, 1.56f, 0.1f),
                        (10.6f, 1.56f, -0.05f),
                        (10.9f, 2.34f, 0),
                        (11.2f, 2.34f, 0.1f),
                        (11.5f, 2.34f, -0.05f),
                        (12.2f, 2.34f, 0.05f),
                        (13, 2.34f, 0)
                    );
                // The position in this list gives the time and the charge, the value gives the
                // plunger: plunger 3 goes first and fills charge_1.
                foreach (var (i, plunger) in ((int[])[3, 1, 2]).Index())
                {
                    // Gives 2.3, 4.1 and 5.9, the moments when the presser is lowest. The halo
                    // starts a second before, at 1.3, 3.1 and 4.9, just as the pointer arrives.
                    // The plunger sinks in the last 0.2 seconds along with the presser, and has no
                    // later key that would raise it.
                    var pushed = 2.3f + 1.8f * i;
                    show.Scale(
                            $"halo_{plunger}",
                            (pushed - 1, 0),
                            (pushed - 0.8f, 1.1f),
                            (pushed - 0.4f, 0.95f),
                            (pushed, 1.1f),
                            (pushed + 0.2f, 0)
                        )
                        .Move($"plunger_{plunger}", (pushed - 0.2f, 0, 0), (pushed, 0, -0.24f))
                        .Scale($"charge_{i + 1}", (pushed, 0), (pushed + 0.25f, 1.2f), (pushed + 0.4f, 1));
                }

                for (var i = 0; i < 4; i++)
                {
                    // The signs begin at 8.4, 9.3, 10.2 and 11.1, each 0.2 seconds after the
                    // drawer has reached its place, as its stops are also 0.9 seconds apart. The
                    // last sign is complete at 11.7, before the keys from 12 on let all four swell
                    // together.
                    var drawn = 8.4f + 0.9f * i;
                    show.Scale($"sign_{i + 1}", (drawn, 0), (drawn + 0.4f, 1.1f), (drawn + 0.6f, 1), (12, 1), (12.3f, 1.2f), (12.6f, 1));
                }

                // The focus that follows moves from left to right between 9.2 and 11.2 seconds,
                // along with the drawer, and is back in the middle at 12.2 for the common swell of
                // the signs.
                return show;
            },
            (0, -0.3f, 0.15f),
            (5.8f, -0.3f, 0.15f),
            (6.4f, 0.6f, -0.3f),
            (7.4f, -0.6f, 0.2f),
            (9.2f, -0.6f, 0.2f),
            (11.2f, 0.5f, 0.2f),
            (12.2f, 0, 0.35f)
        );

    /// <param name="focus">
    /// What the second showing has in its middle: seconds, and metres to the right and up. Farther than 0.67 and 0.5, it would look past the
    /// edge of the set.
    /// </param>
    static VideoClip Film(string name, Func<SceneObject, PuppetShow> direct, params (float Time, float X, float Y)[] focus) =>
        NamedAssets.Asset($"living-room/{name}", asset => new VideoClip
        {
            Name = asset,
            Length = 2 * LENGTH,
            BuildSet = stage =>
            {
                var set = Model.Load("living-room/shows").Place(name, stage);
                // One curve for each axis, over the same key times. They are read only in the
                // second showing.
                var (x, y) = (
                    Curve.Smooth(Array.ConvertAll(focus, static key => (key.Time, key.X))),
                    Curve.Smooth(Array.ConvertAll(focus, static key => (key.Time, key.Y)))
                );
                // The iris shuts only for a blink, or whoever comes by then takes the set to be off. For the same reason the film begins
                // when the iris has opened, and ends with its opening.
                var show = direct(set)
                    .Scale($"{name}_iris", (0, 0.16f), (OPENING, 1), (13.3f, 1), (13.85f, 0.16f))
                    .Scale($"{name}_blot", (0, 1), (0.1f, 0), (13.8f, 0), (13.9f, 1));
                // They belong to the camera, and stay as they are when it comes nearer.
                set.Part($"{name}_iris").Transform.SetParent(stage);
                // Has to come after the tracks are made: Scale looks its part up below the set,
                // and then holds on to the transform, so the tracks still work under the new
                // parent.
                set.Part($"{name}_blot").Transform.SetParent(stage);
                // Works out the whole picture from the given second and keeps nothing between
                // calls, so the film can be started or looped at any point.
                return seconds =>
                {
                    // Second 0 of the clip gives 0.5, and second 13.5 gives 0, where the next
                    // showing begins. The puppets jump back to their first keys there, hidden by
                    // the blot, which is full from 13.9 on and again at 0.
                    var time = (seconds + OPENING) % LENGTH;
                    show.Pose(time);
                    // The close-up runs from second 13.5 to 27.5. In the last half second the
                    // division gives 2, not 1, so the film ends with the opening of the wide
                    // showing, and second 28 meets second 0 without a jump.
                    var scale = (int)((seconds + OPENING) / LENGTH) == 1 ? CLOSE_UP : 1;
                    set.Transform.LocalScale = new Vector3(scale, scale, 1);
                    // Scaling carries the focus away from the middle by the same factor, so the
                    // shift back is scaled too: a focus of (0.6, 0.4) lands at (0.9, 0.6) and
                    // needs (-0.9, -0.6). The wide showing sets the position to zero, or the last
                    // shift of the close-up would remain.
                    set.Transform.LocalPosition = scale == 1 ? default : -scale * new Vector3(x.Evaluate(time), y.Evaluate(time), 0);
                };
            },
        });
}
