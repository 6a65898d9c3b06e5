/// <summary>A large thing at a crowded bench, where levers are in its way.</summary>
public sealed class CaughtThingTests
{
    [Theory]
    [InlineData("held out to somebody")]
    [InlineData("back from the options room")]
    public void A_large_thing_that_catches_on_a_lever_stays_in_the_hand(string cause)
    {
        using var visit = Visit.To<Room>("Caught_Bench");
        var player = new DeskPlayer(visit);
        player.Take("lighthouse");
        if (cause == "held out to somebody")
        {
            // A click on the teen's eyes, with the lighthouse in hand, holds it out across the
            // bench and its levers.
            player.Click(Visit.FindObject("Caught_Teen").Part("eyes").Transform.Position);
        }
        else
        {
            player.LookAt("globe");
            // The first press leads to the options room and the second one back; the waits let
            // each change of place finish.
            player.Press(DesktopAction.Menu, thenWait: 1.5f);
            player.Press(DesktopAction.Menu, thenWait: 1);
        }

        // The thing gets a second to catch and pull before the hand is checked, since a loss need
        // not happen at once.
        visit.Wait(1);
        Assert.Equal("lighthouse", DeskPlayer.HeldBy());
    }

    /// <summary>
    /// A level of its own, so that the crowding does not depend on a real one. It has a single
    /// floor, whose first station is the bench and whose second is empty.
    /// </summary>
    sealed class Room : ElevatorLevel
    {
        protected override LevelData Level => Asset("CaughtThing", static name => new LevelData
            {
                Name = name,
                _scene = nameof(Room),
                _defaultStartingPoint = FloorBuilder.CabinPoint,
            });

        protected override FloorBuilder[] CreateFloors() =>
            [
                new WorkshopFloor(
                    Asset("Caught", static name => new FloorData { Name = name, _floorNumber = 1 }),
                    new BenchStation(),
                    new EmptyStation()
                ),
            ];
    }

    sealed class BenchStation : WorkshopStation
    {
        public override float ViewPitch => 20;

        /// <summary>
        /// Positions are relative to the station: X runs along the bench, Z away from the player.
        /// The controls stand in a row behind the loose things, with the teen beyond them, so what
        /// is held out to him has to cross that row.
        /// </summary>
        public override void Build()
        {
            // This lever settles at either end of its swing and so leans into the way, unlike the
            // next one.
            PlaceLever(0.3f, Controls.SettleAtLimits());
            // It stands upright.
            PlaceLever(0.52f, Controls.SettleAt(speed: 260, Ease.InQuad, 0));
            Model.Load("common/controls").Place("hand_scanner", Locator("Scanner", 0.85f, 0, 0.15f));
            Controls.PlaceButton("button_large", Locator("Button", 0.02f, 0, 0), Channel("Caught_Pushed"));
            Controls.Place("dial", Locator("Dial", -0.28f, 0, 0.12f), new AnchoredSpinner { _Movement = Controls.DialRotation });
            Model.Load("workshop/wardrobe").Place("hat_stand", Locator("Hat stand", -0.5f, 0, 0.2f));
            PlaceThing("thimble", mass: 0.03f, -0.12f, -0.22f);
            PlaceThing("thimble", mass: 0.1f, -0.25f, -0.3f);
            PlaceThing("thimble", mass: 0.1f, 0.42f, -0.3f);
            PlaceThing("teapot", mass: 0.5f, 0.2f, -0.2f);
            PlaceThing("globe", mass: 1, -0.5f, -0.14f);
            // The lighthouse is the heaviest of the loose things and starts at the far left, so it
            // is carried over the others.
            PlaceThing("lighthouse", mass: 2, -0.85f, 0.05f);
            var row = new CharacterRow("Caught_Teen", "cast/attendant") { GestureSize = 0.7f };
            // The test looks the character up by this name, so the object has to bear it.
            CharacterBuilder.Place(row, Locator("Teen's place", 0.02f, -0.9f, 0.68f, yaw: 180), new Bystander()).Object.Name =
                "Caught_Teen";
        }

        /// <summary>
        /// A height of 0 puts the thing at the level of the controls. The name also picks the
        /// model, so the three thimbles differ only in mass and place.
        /// </summary>
        void PlaceThing(string name, float mass, float x, float z) =>
            LooseItems.Place("workshop/pocket", name, Locator($"{name}'s place", x, 0, z), mass);

        /// <summary>
        /// The position is part of the locator's name, which keeps the two levers apart.
        /// </summary>
        void PlaceLever(float x, SettleOptionsDef settling) =>
            Controls.Place(
                "lever",
                Locator($"Lever {x}", x, 0, 0.12f),
                new AnchoredLever { _Movement = Controls.LeverSwing, _SettleOptions = settling }
            );
    }

    /// <summary>
    /// Takes the second place on the floor and adds nothing that could get in the way.
    /// </summary>
    sealed class EmptyStation : WorkshopStation
    {
        public override void Build() { }
    }

    sealed class Bystander : TalkingCharacter;
}
