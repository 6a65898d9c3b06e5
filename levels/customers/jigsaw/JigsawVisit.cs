/// <summary>The fifth customer brings a jigsaw, two of whose last pieces have to be melted out of butter.</summary>
internal sealed class JigsawVisit() : CustomerVisit("Jigsaw", upholstery: "#8A6AA3")
{
    /// <summary>
    /// Shared by the customer's cup and the one in the hand of the double that leaves, so the two
    /// look alike.
    /// </summary>
    static readonly Vector3 _cupOffset = new(-0.02f, -0.02f, 0.05f);

    protected override bool ExitMovesChair => true;

    static CharacterRow Row =>
        new("JigsawCustomer", "customers/jigsaw_customer")
        {
            GestureSize = 0.7f,
            Extend = static cast =>
            {
                ButterCustomerAnim.AddGuarding(cast);
                // Starts true because the customer comes in with the board. The script clears it
                // when the board goes to the desk, and sets it again when the customer takes the
                // board back.
                var left = cast.Graph.Bool("hasBoard", initial: true).Layer("Left Arm", weight: 1, "hand.L");
                left.State("Carry", cast.Clip("carry_board").Looped());
                left.State("Free");
                left.From("Carry").To("Free", 0.5f).IfNot("hasBoard");
                left.From("Free").To("Carry", 0.2f).If("hasBoard");
            },
        };

    /// <summary>The customer carries the board by its edge, with the picture to the player.</summary>
    static TransformSettings BoardInHand => new() { Position = new Vector3(-0.22f, -0.065f, 0.05f), _rotation = new Vector3(0, 180, 0) };

    protected override ScriptStep[] PlaceCustomer()
    {
        // Started is heard in several places at once: the customer puts the board on the desk, the
        // butter may melt, and the left arm lets go.
        var (started, melted, solved, taken) = (Cue("Started"), Cue("Melted"), Cue("Solved"), Cue("Taken"));
        var (sunset, duck, chief, isReaching) = (Flag("Sunset"), Flag("Duck"), Flag("Chief"), Flag("Reaching"));
        // Handed to the customer while still empty, and filled below by ListedIn. It has to stay
        // this same list, or the customer would never see the guarded line.
        var guarded = new List<int>();

        var jigsaw = new JigsawBuilder(started, melted, solved);
        Store.KeepAtTill([.. jigsaw.Pieces]);
        var customer = Seat(
            Row,
            new JigsawCustomer
            {
                _JigsawItemData = jigsaw.Board.Data,
                _JigsawPiecesData = [.. jigsaw.Pieces.Select(static piece => piece.Data)],
                _DeskAttachPointData = Store.DeskPoint.Data,
                _linesToDisableButterGrab = guarded,
                _Listeners =
                {
                    OnPlaceItemOnDesk = started,
                    OnTakeItemFromDesk = taken,
                    OnPuzzleOneChosen = sunset,
                    OnPuzzleTwoChosen = duck,
                    OnPuzzleThreeChosen = chief,
                },
            },
            new ButterCustomerAnim { _ButterListeners = { OnPlayerReachForButterUpdated = isReaching } },
            new ButterCustomerAnimEvents()
        );
        var hand = AddBodyPoint(CharacterBase.BodyPart.HandLeft);
        // The same pose is used for the finished copy in the exit, so the board doesn't seem to
        // shift in the hand.
        StartOn(hand, jigsaw.Board, BoardInHand.Position, BoardInHand.EulerAngles);
        var board = jigsaw.Board.Fits(
            new AttachSettings
            {
                _AttachPoint = Store.DeskPoint.Data,
                _TransformData = new() { Position = new(0, 0, -0.13f), _rotation = new(0, 180, 0) },
            }
        );
        // The board pops from place to place as items do into the pack. Swung round, it would knock the lighter out of the player's hand.
        foreach (var point in (ItemAttachPoint[])[hand, Store.DeskPoint])
        {
            // Both places must already be among the board's settings, so this comes after StartOn
            // and Fits.
            var settings = board.ItemAttachData.GetAttachSettingsForPoint(point.Data);
            (settings._overrideReactionRoutine, settings._ReactionRoutineOverride) = (true, nameof(InventorySlot));
        }

        var cup = PlaceTeacup(customer.Object);
        cup.Add(
            new SphereCollider
            {
                Centre = new Vector3(0, 0.04f, 0),
                Radius = 0.07f,
                Surface = "Glass_Light",
            }
        );
        cup.Add(new Body { IsKinematic = true });
        // A free hand near the cup raises isReaching, which the animation component hears as a
        // reach for the guarded thing.
        When("Shift_Jigsaw_Reach", FreeHandIn(PlaceZone(new Vector3(0.33f, 0.84f, 0.36f), radius: 0.22f))).Raises(isReaching);
        PlaceExit(jigsaw);

        // A yes jumps to the butter, and a no moves on to the next picture. No, no, yes leaves the
        // chief on the board, and so does a third no, since the last question leads to the butter
        // either way. That also skips Early, which is reached through a flame held to the board
        // too soon, and then runs on into the task.
        var puzzle = new TextTreeData { Name = "Jigsaw_Puzzle" }
            .Say("Forty")
            .ListedIn(guarded)
            .Ask("Sunset", yes: "Butter", raises: Shows(sunset))
            .Ask("Duck", yes: "Butter", raises: Shows(duck))
            .Ask("Chief", yes: "Butter", no: "Butter", raises: Shows(chief))
            .Say("Early")
            .Task("Butter", raises: started)
            .Gesturing("nod");
        // Metres from the picture's middle. The butter stands beside it.
        const float PICTURE_SIZE = 0.14f,
            BOARD_SIZE = 0.25f;
        var (lighter, isMelted) = (Store.Lighter, Happened(melted));
        var (butter, picture) = (jigsaw.Board.Object.Part("jigsaw_butter").Transform, jigsaw.Board.Object.Part("jigsaw_picture").Transform);
        // Counts anything but the lighter, an empty hand too, and stops once the butter has
        // melted.
        var (tried, triedOften) = TriesAt(puzzle, butter, size: 0.13f, item => item != lighter && !isMelted.AllConditionsMet);
        var (warmed, singed) = (Cue("Warmed"), Cue("Singed"));
        // A full second at the butter is needed before the hint to hold the flame there, and none
        // comes after the melting.
        ReachWatcher.Place("Shift_Jigsaw_FlameAtButter", butter, size: 0.13f).Is(lighter).After(1).Unless(isMelted).Raise(warmed);
        // The picture reacts sooner than the butter, after 0.4 seconds, and within the smaller
        // size, so that a flame at the butter beside it isn't taken for one at the picture.
        ReachWatcher.Place("Shift_Jigsaw_FlameAtPicture", picture, PICTURE_SIZE).Is(lighter).After(0.4f).Raise(singed);
        // The first piece lies beside the butter, and the others come out of it.
        foreach (var piece in jigsaw.Pieces)
            ReachWatcher
                .Place($"Shift_Jigsaw_FlameAt_{piece.Object.Name}", piece.Transform, size: 0.05f)
                .Is(lighter)
                .Where(_ => piece == jigsaw.Pieces[0] || isMelted.AllConditionsMet)
                .Raise(singed);

        // The customer checks the guarded line numbers against the first tree, so this one must be
        // given before the goodbye.
        Says(
            KeepsDistance(puzzle)
                .Twin("Stuck", tried)
                .Twin("Warm", triedOften)
                .Twin("Hold", warmed)
                .Twin("Singed", singed)
                .Twin("Free", isMelted)
        );
        // While the talk goes on, no flame is wanted anywhere near the board, so the larger size
        // is used. It takes in the butter, where the flame belongs later.
        MindsFlame(puzzle, "Early", picture, BOARD_SIZE);
        // The talk starts at Never and ends there. Singed is past the end, for a flame near the
        // board, and leads back to Never so that LastLine is still raised.
        var goodbye = Says(
            new TextTreeData { Name = "Jigsaw_Goodbye" }
                .Say("Never", next: TextTreeData.END_TOKEN, raises: LastLine)
                .Gesturing("shrug")
                .Say("Singed", next: "Never")
                .Gesturing("shake")
        );
        MindsFlame(goodbye, "Singed", picture, BOARD_SIZE);

        // The instruction ends when the puzzle is solved. After the goodbye, the arm closes and
        // taken moves the board to the hand together, with 0.6 seconds for the arm's 0.2 second
        // change to finish.
        return
        [
            Instruct(customer, puzzle, Happened(solved)).With(Animate(customer, "hasBoard", false).On(started)),
            Talk(customer, goodbye).InTurn(),
            Together(Animate(customer, "hasBoard", true), Raise(taken)).With(WaitSeconds(0.6f)),
        ];

        static BoolEventData Flag(string name) => Channel<BoolEventData>($"Shift_Jigsaw_{name}");

        // The board shows each picture as the player is asked about it, so the last one asked about stays.
        static BasicEventData Shows(BoolEventData chosen)
        {
            // The tree raises a plain event, while the customer listens for one with a value, so a
            // relay stands between them. Asking about the duck raises Shift_Jigsaw_Duck_Asked,
            // which raises Shift_Jigsaw_Duck with true, before the player has answered.
            var asked = Channel($"{chosen.Name}_Asked");
            ChannelRelay.On(asked).Raise(chosen, true);
            return asked;
        }
    }

    static SceneObject PlaceTeacup(SceneObject character)
    {
        var cup = Model.Load(CustomerThings.MODEL).Place("teacup", character.Part("grip.R").Transform);
        cup.Transform.LocalPosition = _cupOffset;
        return cup;
    }

    /// <summary>The board jams in the door, and the chair waits until the customer has turned it on end.</summary>
    void PlaceExit(JigsawBuilder jigsaw)
    {
        // Counted from AtDoor, as the sequence below starts with it.
        float[] bumps = [0.75f, 1.65f]; // seconds
        const float THROUGH = 2.6f,
            OUTSIDE = 3.6f;

        // The exit is played by a double with the customer's own row. At 2.6 seconds its clip
        // calls the event that sends the chair after it.
        var jam = ExitDouble.Place(
            Store,
            Row,
            Row.Model.Clips["jam"].WithEvent(THROUGH, nameof(JigsawStorefrontCharacterExitAnimEvents.ChairExitStore_AE))
        );
        // Sits on the double's parent and not on the double. It hears AtDoor, and passes the
        // clip's event on as MoveChair.
        var exit = jam.Transform.Parent!.Object.Add(
            new JigsawStorefrontCharacterExit
            {
                _TargetCharacterData = Customer,
                _AnimatedContainer = jam,
                _Listeners = { OnExitStore = AtDoor },
                _Delegates = { OnChairExitStore = MoveChair },
            }
        );
        // The event component goes on the double itself, which plays the clip, and hands the call
        // to the exit above it.
        jam.Object.Add(new JigsawStorefrontCharacterExitAnimEvents { _CharacterExit = exit });
        PlaceTeacup(jam.Object);
        // The double carries a copy, so the real board and its working parts needn't go through
        // the door.
        jigsaw.PlaceCopy(jam.Object.Part("grip.L").Transform, BoardInHand);
        Sequence("Shift_Jigsaw_Bumps", Together([.. bumps.Select(time => PlaySound("Jigsaw_Jam", exit.Transform).Delayed(time))]))
            .StartedBy(AtDoor);
        // The door is held for 3.6 seconds, a second longer than the chair's event at 2.6, so that
        // it doesn't close on the chair at once.
        ChannelRelay.On(AtDoor).Call(() => Store.Locator("door").Object.Get<StorefrontDoor>()!.Hold(OUTSIDE));
    }
}
