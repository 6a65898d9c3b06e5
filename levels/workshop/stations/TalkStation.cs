/// <summary>
/// Two characters, each made from a row. The button starts a scene in which they talk, walk and ask a question;
/// a thrown bun makes them flinch.
/// </summary>
internal sealed class TalkStation : WorkshopStation
{
    /// <summary>
    /// Both characters and the walking path use this height, so the diner stays level when it
    /// walks.
    /// </summary>
    const float FLOOR = -0.9f;

    SceneObject _corner = null!;

    public override bool HasBench => false;

    public override float StandingDistance => 2;

    public override float ViewPitch => 16;

    /// <summary>
    /// Extend adds a layer to the animation graph at full weight, with one state that loops the
    /// clip "mobile".
    /// </summary>
    static CharacterRow Teen =>
        new("Talk_Teen", "cast/attendant")
        {
            GestureSize = 0.7f,
            Extend = cast => cast.Graph.Layer("Mobile", weight: 1, "mobile").State("Turn", cast.Clip("mobile").Looped()),
        };

    static CharacterRow Diner =>
        new("Talk_Diner", "cast/butter_customer") { Lean = -2, Footsteps = VXPhysicsSFXManager.FootstepSubstance.Wood };

    public override void Build()
    {
        // Part reads this model, so it has to be placed before the plates, the button and the buns
        // are looked up.
        _corner = Model.Load("workshop/talk").Place(Bench);
        TeleportPoint._retrievalPoints = [new(Part("plate_1")), new(Part("plate_2")), new(Part("plate_3"))];

        var teen = CharacterBuilder.Place(Teen, Locator("Teen's place", -0.7f, FLOOR, 0.3f, yaw: 165), new Bystander());
        var diner = CharacterBuilder.Place(Diner, Locator("Diner's place", 0.8f, FLOOR, 0.3f, yaw: 200), new Bystander());
        // The path leads from beside the diner's place round to the front, and ends at yaw 180.
        var toPlayer = CharacterWaypoint.PlacePath(Bench, finalYaw: 180, new(0.9f, FLOOR, -0.3f), new(0.1f, FLOOR, -0.45f));
        // The button sends on this channel and the sequence starts on it; nothing else links the
        // two.
        var chat = Channel("Talk_Chat");

        var toast = new TextTreeData { Name = "Talk_Toast" }
            .Remark("Mine")
            .Gesturing("point");
        var shrug = new TextTreeData { Name = "Talk_Shrug" }
            .Remark("No")
            .Gesturing("shrug");
        // Gesturing applies to the line before it. The answer no jumps to the remark "No", while
        // yes goes on to "Yes", which ends the tree there so that it does not run on into "No".
        var accuse = new TextTreeData { Name = "Talk_Accuse" }
            .Ask("You", no: "No")
            .Gesturing("point")
            .Remark("Yes", next: TextTreeData.END_TOKEN)
            .Gesturing("nod")
            .Remark("No")
            .Gesturing("shake");
        // Each tree is given to the character who says it; the Talk steps below have to pair them
        // in the same way.
        diner.Speaks(new Speaker(Locator("Diner's bubble", 0.8f, 0.72f, -0.2f)), toast, accuse);
        teen.Speaks(new Speaker(Locator("Teen's bubble", 0, 0.9f, 0.1f)), shrug);

        // The steps run in order, and those inside Together side by side. The last one walks the
        // diner to its parent and sets isAwake back to false, so the scene can be started again.
        // That parent is read here, while the station is built, not when the step runs.
        Sequence(
                "Talk_Toast",
                Together(Animate(teen, "isAwake", true), LookAt(diner, teen), LookAt(teen, diner)),
                Talk(diner, toast),
                Talk(teen, shrug),
                Together(LookAtPlayer(diner), LookAtPlayer(teen), Walk(diner, toPlayer)),
                Talk(diner, accuse),
                Together(Walk(diner, diner.Transform.Parent!), Animate(teen, "isAwake", false))
            )
            .StartedBy(chat);

        Controls.PlaceButton("button_large", Part("button_place"), chat);
        // The cast gives the list a type, which foreach needs.
        foreach (var name in (string[])["bun_1", "bun_2", "bun_3"])
            PlaceBun(Part(name).Object);
    }

    /// <summary>
    /// The buns share one item name, so they count as the same kind of thing.
    /// </summary>
    static void PlaceBun(SceneObject bun)
    {
        bun.Add(new Body { Mass = 0.1f, AngularDrag = 2 });
        bun.Add(new VXPhysicsInteractiveObject());
        bun.Add(new LooseObjectSFX());
        bun.MakeItem("Talk_Bun");
        bun.Add(new BlobShadow());
        bun.SetLayer(GameLayers.INTERACTABLE);
    }

    Transform Part(string name) => _corner.Part(name).Transform;

    /// <summary>
    /// Adds nothing to its base class; each character gets an instance of its own.
    /// </summary>
    sealed class Bystander : TalkingCharacter;
}
