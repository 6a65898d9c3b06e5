using static NamedAssets;

/// <summary>The game's hand skins. Their names are stored in saved games.</summary>
internal sealed class HandSkins
{
    const string WAFFLE_MODEL = "skins/waffle";

    public static HandSkins All => Run.Get<HandSkins>();

    public HandSkinData Gloves { get; } = new()
    {
        Name = "Gloves",
        _nameToken = "HandSkin_Gloves_Name",
        _descriptionTokens = ["HandSkin_Gloves_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Gloves"),
    };

    public WaffleHandSkinData Waffle { get; } = new()
    {
        Name = "Waffle",
        _nameToken = "HandSkin_Waffle_Name",
        _descriptionTokens = ["HandSkin_Waffle_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Waffle"),
        _model = WAFFLE_MODEL,
        _grabSound = "HandSkin_Waffle_Grab",
        _releaseSound = "HandSkin_Waffle_Release",
        _clapSound = "HandSkin_Waffle_Clap",
        _clapVFX = ClapEffects.CRUMBS,
    };

    public FrogHandSkinData Frog { get; } = new()
    {
        Name = "Frog",
        _nameToken = "HandSkin_Frog_Name",
        _descriptionTokens = ["HandSkin_Frog_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Frog"),
        _model = "skins/frog",
        _grabSound = "HandSkin_Frog_Grab",
        _releaseSound = "HandSkin_Frog_Release",
        _clapSound = "HandSkin_Frog_Clap",
        _clapVFX = ClapEffects.DROPS,
    };

    public WoodHandSkinData Wood { get; } = new()
    {
        Name = "Wood",
        _nameToken = "HandSkin_Wood_Name",
        _descriptionTokens = ["HandSkin_Wood_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Wood"),
        _model = "skins/wood",
        _grabSound = "HandSkin_Wood_Grab",
        _releaseSound = "HandSkin_Wood_Release",
        _clapSound = "HandSkin_Wood_Clap",
        _clapVFX = ClapEffects.LEAVES,
    };

    public ButtHandSkinData Butt { get; } = new()
    {
        Name = "Butt",
        _nameToken = "HandSkin_Butt_Name",
        _descriptionTokens = ["HandSkin_Butt_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Butt"),
        _model = "skins/whoopee",
        _grabSound = "HandSkin_Butt_Grab",
        _releaseSound = "HandSkin_Butt_Release",
        _clapSound = "HandSkin_Butt_Clap",
        _clapVFX = ClapEffects.PUFFS,
    };

    public MechHandSkinData Mech { get; } = new()
    {
        Name = "Mech",
        _nameToken = "HandSkin_Mech_Name",
        _descriptionTokens = ["HandSkin_Mech_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Mech"),
        _model = "skins/mech",
        _material = CreateRunningLights(),
        _grabSound = "HandSkin_Mech_Grab",
        _releaseSound = "HandSkin_Mech_Release",
        _clapSound = "HandSkin_Mech_Clap",
        _clapVFX = ClapEffects.SPARKS,
    };

    public FleshHandSkinData Flesh { get; } = new()
    {
        Name = "Flesh",
        _nameToken = "HandSkin_Flesh_Name",
        _descriptionTokens = ["HandSkin_Flesh_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Flesh"),
        _model = "skins/flesh",
        _grabSound = "HandSkin_Flesh_Grab",
        _releaseSound = "HandSkin_Flesh_Release",
        _clapSound = "HandSkin_Flesh_Clap",
        _clapVFX = ClapEffects.COINS,
    };

    public ScreamHandSkinData Scream { get; } = new()
    {
        Name = "Scream",
        _nameToken = "HandSkin_Scream_Name",
        _descriptionTokens = ["HandSkin_Scream_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Scream"),
        _model = "skins/scream",
        _grabSound = "HandSkin_Scream_Muffled_Loop",
        _releaseSound = "HandSkin_Scream_Open_Loop",
        _clapSound = "HandSkin_Scream_Clap",
        _clapVFX = ClapEffects.NOTES,
    };

    public HandSkinRoster Roster => field ??= new()
    {
        Name = "HandSkinRoster",
        _DefaultSkin = Gloves,
        _AllHandSkinSettings = [new(Gloves), new(Waffle, 2), new(Frog, 4), new(Wood, 7), new(Butt, 10), new(Mech, 14), new(Flesh, 18), new(Scream, 22)],
    };

    /// <summary>Gives both hands the skins' behaviours, and places the manager that dresses them.</summary>
    public void Place(HavrelHand leftHand, HavrelHand rightHand) =>
        new SceneObject("Hand skins").Add(new PlayerHandSkinManager { _LeftHand = AddBehaviors(leftHand), _RightHand = AddBehaviors(rightHand), _HandSkinRoster = Roster });

    /// <summary>One band of light that runs over the lamps. Like every hand, it can get wet.</summary>
    static Material CreateRunningLights()
    {
        var material = Material.Opaque.With(Surface.COAT, Surface.FLOW);
        material.Properties.Set(ShaderProperty.Id("_FlowColor"), Color.Hex("#FFF3A8"));
        material.Properties.Set(ShaderProperty.Id("_FlowBands"), 2f);
        material.Properties.Set(ShaderProperty.Id("_FlowSpeed"), 0.7f);
        return material;
    }

    PlayerHandRenderer AddBehaviors(HavrelHand hand)
    {
        var renderer = hand.Object.GetInChildren<PlayerHandRenderer>()!;
        renderer.Object.Add(new MechHandSkinBehavior { _SkinData = Mech, _HandRenderer = renderer });
        renderer.Object.Add(new ScreamHandSkinBehavior { _SkinData = Scream, _HandRenderer = renderer });
        renderer.Object.Add(new WaffleHandSkinBehavior
        {
            _SkinData = Waffle,
            _HandRenderer = renderer,
            _ButterRoot = new SceneObject("Butter", renderer.Transform) { Transform = { LocalPosition = new Vector3(0, 0.0195f, -0.007f) } }.Transform,
            _ButterTemplate = new Template("Butter art", static () => Model.Load(WAFFLE_MODEL).Place("butter")),
            // Critically damped: a spring that overshot would carry the butter over the edge.
            _springSettings = new(dampingRatio: 1, frequency: 14),
            _moveRadius = 0.023f,
            _maxMoveSpeed = 3,
            _maxRotSpeed = 60,
        });
        return renderer;
    }
}
