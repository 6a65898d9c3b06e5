using static CharacterRow;

/// <summary>
/// The rows of the giants outside the window. Their own states replace the shared ones,
/// whose fidgets would let go of the cube and of the hat.
/// </summary>
internal static class GiantCast
{
    const float FADE = 0.25f; // seconds

    /// <summary>The trigger at which the spirals leave the CEO's eyes.</summary>
    public const string WAKE = "wake";

    public static CharacterRow CEO =>
        new(OfficeCast.GiantCEO.Name, "ceo-office/giant_ceo")
        {
            Fidgets = [],
            Extend = static cast =>
            {
                var giant = AddGiant(cast, "idle");
                giant.State("Wake", cast.Clip("wake"));
                giant.State("Awake", cast.Clip("awake").Looped());
                giant.State("Shrink", cast.Clip("dropCube"));
                cast.Graph.Trigger(WAKE).Trigger("dropCube");
                giant.From("Rest").To("Wake", FADE).If(WAKE);
                giant.From("Wake").To("Awake", FADE).AtEnd();
                cast.Base.From("Giant").To("Giant.Shrink", FADE).If("dropCube");
            },
        };

    public static CharacterRow Perk =>
        new(OfficeCast.GiantPerk.Name, "ceo-office/giant_perk")
        {
            Fidgets = [],
            Events = [("jump", Sounds(1.05f, "Office_Window_Splat")), ("jump", Sounds(3.2f, "ZedAveve_Window_Slide"))],
            Extend = static cast =>
            {
                var giant = AddGiant(cast, "steer");
                giant.State("Jump", cast.Clip("jump"));
                cast.Graph.Trigger("jump");
                giant.From("Rest").To("Jump", 0.1f).If("jump");
            },
        };

    /// <summary>Moves the cube above the giant's mitten.</summary>
    public static AnimatorGraph CubeGraph()
    {
        var clips = Model.Load("ceo-office/giant_cube").Clips;
        var graph = new AnimatorGraph().Trigger("dropCube");
        var cube = graph.Layer("Base Layer");
        cube.State("Hover", clips["hover"].Looped());
        cube.State("Drop", clips["dropCube"]);
        cube.From("Hover").To("Drop", FADE).If("dropCube");
        return graph;
    }

    static StateGroup AddGiant(CastGraph cast, string restingClip)
    {
        var giant = cast.Base.Group("Giant");
        giant.State("Rest", cast.Clip(restingClip).Looped());
        cast.Graph.Bool("isGiant", initial: true);
        cast.Base.From("Standing").To("Giant.Rest").If("isGiant");
        return giant;
    }
}
