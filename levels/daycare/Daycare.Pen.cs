using static NamedAssets;

internal sealed partial class Daycare
{
    /// <summary>The cannon's pitch for each crate, from the nearest on: it lobs about equally high at all.</summary>
    static readonly float[] _cannonAngles = [-70, -60, -50];

    static Template Poof => Asset(new Template("Daycare poof", static () => new SceneObject("Daycare poof").Add(new ParticleSystem
    {
        Bursts = [new Burst(0, 12)],
        Emitter = { Shape = EmitterShape.Cone, Radius = 0.06f, Angle = 45 },
        Duration = 0.1f,
        Lifetime = new(0.4f, 0.8f),
        Speed = new(0.7f, 1.5f),
        Drag = 3,
        Size = new(0.1f, 0.2f),
        SizeOverLife = Curve.Smooth((0, 0.4f), (0.25f, 1), (1, 0)),
        Palette = [Color.Hex("#FFF8EA"), Color.Hex("#FBE3F0")],
        IsLit = true,
        Glow = 0.6f,
    }).Object));

    void PlacePen(DaycareTube tube)
    {
        var things = Model.Load(THINGS);
        var crates = _cannonAngles.Select((_, i) => things.Place($"crate_{i}", Locator($"crate_place_{i}"))).ToList();
        var gun = things.Place("cannon", Locator("cannon_place"));
        gun.Part("barrel").Transform.LocalEuler = new Vector3(-25, 0, 0);
        gun.Transform.LocalEuler = new Vector3(0, 50, 0);
        var cannon = Locator("cannon_place").Object.Add(new DaycareCannon
        {
            _Base = gun.Transform,
            _Barrel = gun.Part("barrel").Transform,
            _LaunchableDuvuvPrefab = new Template("Launched Duvuv", static () => DuvuvFigure.Create("Launched Duvuv", scale: 2).Object),
            _PoofPrefab = Poof,
            _PoofSpawnLocation = gun.Part("muzzle").Transform,
            _targets = [.. crates.Zip(_cannonAngles, static (crate, angle) => new DaycareCannon.Target(MakeShakeable(crate), angle))],
            _Listeners = { OnLaunchDuvuv = [Launch] },
        });
        Place("Beds", Root, new DaycareBeds
        {
            _Tube = tube,
            _Cannon = cannon,
            _Roster = Duvuvs.Roster,
            _Crates = [.. crates.Select(static crate => crate.Transform.Children.ToList())],
            _Floor = Root.Object.Get<Floor>()!,
        });
        Place("Light on the cannon", Locator("cannon_lamp"), new Light { Intensity = 0.5f, Range = 3.2f });

        Controls.PlaceButton("button_large", Locator("fire_place"), Launch).Object.Name = "Daycare_Fire";
        LocalisedText.Place(Locator("fire_text"), "Daycare_Sign_Fire", Palette.Ink, size: 0.055f, maxWidth: 0.16f);

        RobotArm.PlaceGlove(Locator("glove_place"));
        LocalisedText.Place(Locator("glove_text"), "Daycare_Sign_Glove", Palette.Cream, size: 0.056f, maxWidth: 0.59f).Align = TextAlign.Center;
        foreach (var block in RobotArm.Place(Locator("arm_place")))
            block.Object.Add(new StrayBlockReturn { _Block = block, _Poof = Poof });

        LocalisedText.Place(Locator("pen_text"), "Daycare_Sign_Pen", Palette.Ink, size: 0.105f, maxWidth: 1.58f);

        static PunchTriggeredObject MakeShakeable(SceneObject crate) =>
            crate.Add(new PunchTriggeredObject { _motionType = PunchTriggeredObject.Motion.Rotation, _punchAmount = new Vector3(5, 3, 11), _duration = 0.7f, _canBeInterrupted = true });
    }
}
