/// <summary>What the bees share: they hover on two wings, and go soft in smoke.</summary>
internal static class BeeCast
{
    const float HOVER_HEIGHT = 0.05f; // metres
    const float HOVER_TIME = 1.1f; // seconds
    const float FADE = 0.4f; // seconds
    const float SMOKED_FLUTTER = 0.35f; // of the wings' usual pace

    /// <summary>A bee's row. Its model is made by the kit's Bee.</summary>
    /// <param name="extend">
    /// Adds the bee's own states. Those that it names in place of "Standing" it has to leave for "High" itself.
    /// </param>
    public static CharacterRow Row(string name, string modelName, Action<CastGraph> extend) =>
        new(name, modelName)
        {
            Fidgets = [],
            Walks = false,
            Extend = cast =>
            {
                cast.Graph.Bool("isHigh").Float("idleBlend").Trigger("smokeStart").Trigger("smokeEnd");
                var (wings, flutter) = (cast.Graph.Layer("Wings", weight: 1, "wing.L", "wing.R"), cast.Clip("flutter").Looped());
                wings.State("Flutter", flutter);
                wings.State("Slow Flutter", flutter).Speed(SMOKED_FLUTTER);
                wings.From("Flutter").To("Slow Flutter", FADE).If("smokeStart");
                wings.From("Slow Flutter").To("Flutter", FADE).If("smokeEnd");

                var high = Model.Load("bee-hive/bee_clips").Clips["high"].Looped();
                cast.Base.State("High", BlendTree.Blend1D("idleBlend", (0, cast.Clip("idle").Looped()), (1, high)));
                cast.Base.From("Standing").To("High", FADE).If("isHigh");
                cast.Base.From("High").To("Standing", FADE).IfNot("isHigh");
                extend(cast);
            },
        };

    /// <summary>Places a bee from its row. Its parent's origin is the lowest point of its hover.</summary>
    /// <param name="events">The bee's own receiver of clip events, if it has one.</param>
    public static TBee Place<TBee, TAnim>(CharacterRow row, Transform at, TBee bee, TAnim anim, Component? events = null)
        where TBee : BeeCharacter<TAnim>
        where TAnim : BeeAnim
    {
        CharacterBuilder.Place(row, at, bee, anim, events);
        bee._EyeCovers = FindLids(bee);
        AddHover(bee);
        AnswerPats(bee);
        return bee;
    }

    /// <summary>Has a bee duck from an empty hand, also from one that can't reach it, and while it has nothing new to say.</summary>
    static void AnswerPats(CharacterBase bee)
    {
        const float SIZE = 0.3f; // metres
        ReachWatcher
            .Place($"{bee.Object.Name} patted", bee.PlaceInHead("Brow"), SIZE, isWordless: true)
            .Where(static item => item is null)
            .Call(() =>
            {
                ReachAnswer.Squash(bee.Transform);
                VXAudioManager.PlaySound3DAtTransform("Bee_Hit", bee.Transform);
            })
            .Under(bee.Object);
    }

    public static Renderer[] FindLids(CharacterBase bee) => [.. bee._ArtContainer!.Part("lids").GetAllInChildren<MeshRenderer>()];

    public static void AddHover(CharacterBase bee) =>
        bee._ArtContainer!.Add(
            new LoopingSlider
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, HOVER_HEIGHT, 0),
                _loopTimeOrSpeed = HOVER_TIME,
                _ease = Ease.InOutSine,
                _loopType = LoopKind.Yoyo,
            }
        );
}
