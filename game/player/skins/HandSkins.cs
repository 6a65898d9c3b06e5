/// <summary>The game's hand skins. Their names are stored in saved games.</summary>
internal sealed class HandSkins
{
    /// <summary>
    /// Used in two places that must agree: as the skin's hand model, and in AddBehaviors, which
    /// takes the part named "butter" from it.
    /// </summary>
    const string WAFFLE_MODEL = "skins/waffle";

    public static HandSkins All => Run.Get<HandSkins>();

    /// <summary>
    /// Goes through Define alone, so no model, sounds or clap effect are set here. The roster uses
    /// it both as entry 0 and as the fallback for unknown names.
    /// </summary>
    public HandSkinData Gloves { get; } = Define(new HandSkinData { Name = "Gloves" });

    public WaffleHandSkinData Waffle { get; } =
        DefineWithSounds(
            new WaffleHandSkinData
            {
                Name = "Waffle",
                _model = WAFFLE_MODEL,
                _clapVFX = ClapEffects.CRUMBS,
            }
        );

    public FrogHandSkinData Frog { get; } =
        DefineWithSounds(
            new FrogHandSkinData
            {
                Name = "Frog",
                _model = "skins/frog",
                _clapVFX = ClapEffects.DROPS,
            }
        );

    public WoodHandSkinData Wood { get; } =
        DefineWithSounds(
            new WoodHandSkinData
            {
                Name = "Wood",
                _model = "skins/wood",
                _clapVFX = ClapEffects.LEAVES,
            }
        );

    public ButtHandSkinData Butt { get; } =
        DefineWithSounds(
            new ButtHandSkinData
            {
                Name = "Butt",
                _model = "skins/whoopee",
                _clapVFX = ClapEffects.PUFFS,
            }
        );

    public MechHandSkinData Mech { get; } =
        DefineWithSounds(
            new MechHandSkinData
            {
                Name = "Mech",
                _model = "skins/mech",
                _material = CreateRunningLights(),
                _clapVFX = ClapEffects.SPARKS,
            }
        );

    public FleshHandSkinData Flesh { get; } =
        DefineWithSounds(
            new FleshHandSkinData
            {
                Name = "Flesh",
                _model = "skins/flesh",
                _clapVFX = ClapEffects.COINS,
            }
        );

    /// <summary>
    /// Uses Define, because DefineWithSounds would overwrite these sounds with names such as
    /// HandSkin_Scream_Grab. Grab and release are loops here: ScreamHandSkinData fades from one to
    /// the other and carries the playing position over.
    /// </summary>
    public ScreamHandSkinData Scream { get; } =
        Define(
            new ScreamHandSkinData
            {
                Name = "Scream",
                _model = "skins/scream",
                _grabSound = "HandSkin_Scream_Muffled_Loop",
                _releaseSound = "HandSkin_Scream_Open_Loop",
                _clapSound = "HandSkin_Scream_Clap",
                _clapVFX = ClapEffects.NOTES,
            }
        );

    /// <summary>
    /// Built on first use and then kept, so later calls get the same roster. Order matters: the
    /// manager takes entry 0 as the starting skin, and GetFirstUnlockableHandSkin returns entry 1.
    /// The numbers are the creatures needed, so they rise down the list. Gloves leaves its count at
    /// the default of 0.
    /// </summary>
    public HandSkinRoster Roster =>
        field ??= new()
        {
            Name = "HandSkinRoster",
            _DefaultSkin = Gloves,
            _AllHandSkinSettings =
            [
                new(Gloves),
                new(Waffle, 2),
                new(Frog, 4),
                new(Wood, 7),
                new(Butt, 10),
                new(Mech, 14),
                new(Flesh, 18),
                new(Scream, 22),
            ],
        };

    /// <summary>Gives both hands the skins' behaviours, and places the manager that dresses them.</summary>
    public void Place(HavrelHand leftHand, HavrelHand rightHand) =>
        new SceneObject("Hand skins").Add(
            new PlayerHandSkinManager
            {
                _LeftHand = AddBehaviors(leftHand),
                _RightHand = AddBehaviors(rightHand),
                _HandSkinRoster = Roster,
            }
        );

    /// <summary>Gives a skin its texts and its cartridge, which are called after it.</summary>
    static T Define<T>(T skin)
        where T : HandSkinData
    {
        // For Frog this gives HandSkin_Frog_Name, HandSkin_Frog_Description and Cartridge_Frog.
        // Renaming a skin therefore changes its text keys and its cartridge, and a saved game with
        // the old name falls back to the default skin with a logged error.
        skin._nameToken = $"HandSkin_{skin.Name}_Name";
        skin._descriptionTokens = [$"HandSkin_{skin.Name}_Description"];
        skin._cartridgeItemData = ItemKind($"Cartridge_{skin.Name}");
        return skin;
    }

    /// <summary>Gives a skin its texts, its cartridge and its sounds, which are called after it.</summary>
    static T DefineWithSounds<T>(T skin)
        where T : HandSkinData
    {
        // These names must fit the patterns in HandSkinMix, such as HandSkin_*_Grab, to get their
        // volume. They replace sounds set in the initializer.
        skin._grabSound = $"HandSkin_{skin.Name}_Grab";
        skin._releaseSound = $"HandSkin_{skin.Name}_Release";
        skin._clapSound = $"HandSkin_{skin.Name}_Clap";
        return Define(skin);
    }

    /// <summary>One band of light that runs over the lamps. Like every hand, it can get wet.</summary>
    static Material CreateRunningLights()
    {
        // Made once, with the skin. What differs between the hands is not set here:
        // MechHandSkinBehavior puts a random offset on each hand's renderer.
        var material = Material.Opaque.With(Surface.COAT, Surface.FLOW);
        material.Properties.Set(ShaderProperty.Id("_FlowColor"), Color.Hex("#FFF3A8"));
        material.Properties.Set(ShaderProperty.Id("_FlowBands"), 2f);
        material.Properties.Set(ShaderProperty.Id("_FlowSpeed"), 0.7f);
        return material;
    }

    /// <summary>
    /// Runs once for each hand, so each hand gets its own behaviours and its own butter, while both
    /// share the skin data of this object.
    /// </summary>
    PlayerHandRenderer AddBehaviors(HavrelHand hand)
    {
        // The hand must have a PlayerHandRenderer on or below it. Without one, the next line fails
        // on null and no manager is placed.
        var renderer = hand.Object.GetInChildren<PlayerHandRenderer>()!;
        renderer.Object.Add(new MechHandSkinBehavior { _SkinData = Mech, _HandRenderer = renderer });
        renderer.Object.Add(new ScreamHandSkinBehavior { _SkinData = Scream, _HandRenderer = renderer });
        // The root's local position has to be set before the behaviour is added, since its
        // OnCreate stores it as the middle of the circle. The butter then stays near that point,
        // with its target held within 2.3 cm of it. The turn is counted per tick: at a smoothed
        // speed of 0.05 m/s, a _maxRotSpeed of 60 turns the butter by 3 degrees a tick.
        renderer.Object.Add(
            new WaffleHandSkinBehavior
            {
                _SkinData = Waffle,
                _HandRenderer = renderer,
                _ButterRoot = new SceneObject("Butter", renderer.Transform)
                {
                    Transform = { LocalPosition = new Vector3(0, 0.0195f, -0.007f) },
                }.Transform,
                _ButterTemplate = new Template("Butter art", static () => Model.Load(WAFFLE_MODEL).Place("butter")),
                // Critically damped: a spring that overshot would carry the butter over the edge.
                _springSettings = new(dampingRatio: 1, frequency: 14),
                _moveRadius = 0.023f,
                _maxMoveSpeed = 3,
                _maxRotSpeed = 60,
            }
        );
        return renderer;
    }
}
