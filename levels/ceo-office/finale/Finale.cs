using static CEOGraph;
using static OfficeChannels;
using static OfficeSteps;

/// <summary>The last scene: how the CEO comes down, the review of the player's work, and the morning after.</summary>
/// <param name="perkPlace">Where Perk sits among the popcorn.</param>
internal sealed class Finale(
    CEOOffice office,
    CEOCharacter ceo,
    CEOOfficeTrainerCharacter tammy,
    GiantCEOCharacter giant,
    CEOOfficeProjector projector,
    Transform perkPlace
) : RoomPart(office)
{
    const string CLAP = "clap";
    const float REVIEW_BUBBLE_SCALE = 0.96f;

    /// <summary>The slides throw it back on the audience.</summary>
    readonly Light _slideLight = new()
    {
        Color = Color.Hex("#FFE6CC"),
        Intensity = 2,
        Range = 5,
        Enabled = false,
    };

    /// <summary>What shines through the window besides: on the desk, the curtains and the ceiling.</summary>
    readonly Light _windowLight = new()
    {
        Color = Color.Hex("#FFD9B8"),
        Intensity = 1.5f,
        Range = 6,
        Enabled = false,
    };

    SceneObject[] _popcornBags = [];

    /// <summary>Beside the CEO, before the desk: over him it would hide the slides, or Bud's hair.</summary>
    Transform ReviewBubble => field ??= Mark("CEO's bubble at the review", new Vector3(-0.1f, 1.05f, 4.4f));

    /// <summary>It begins when Perk sees the popcorn, and nobody can leave it: whoever quits comes back to the moment before.</summary>
    public override void Build()
    {
        Place("Light of the slides", _slideLight).Transform.LocalPosition = new Vector3(0, 2.1f, 3.1f);
        Place("Light of the window", _windowLight).Transform.LocalPosition = new Vector3(0, 2.9f, 8.6f);
        Sequence("Finale", [.. GiantComesDown(), .. BookIsShut(), .. EverybodyGathers(), .. Review(), .. MorningComes()])
            .StartedBy(PreJumpAtWindow);
    }

    ScriptStep[] GiantComesDown()
    {
        const float WAKE_TIME = 3; // seconds
        const float DROP_TIME = 3.7f; // seconds
        const float PORTAL_TIME = 0.9f; // seconds
        var small = Tree("Small").Say("Office").Say("Cube");
        new Speaker(Mark("Giant's bubble", new Vector3(1.5f, 1.9f, 8.6f)))
        {
            Mouth = giant.Object.Part("mouth").Transform,
            Voice = GiantCast.CEO.Voice,
            Scale = 1.2f,
        }.Place(small);
        // Before the window, and behind the place of the book.
        var landing = Mark("CEO's landing", new Vector3(-0.72f, 0.95f, 7.35f), yaw: 150);

        return
        [
            Hold(),
            WaitFor(SlideDownWindowComplete),
            // The bulb has had enough, and the window is clear.
            Together(
                Call(() => projector.SetState((int)CEOOfficeProjector.State.NoPower)),
                Animate(OfficeCast.GiantCEO, GiantCast.WAKE).Lasting(WAKE_TIME),
                SetLooking(OfficeCast.GiantCEO, true).Delayed(1.2f)
            ),
            Talk(small),
            Together(Raise(DropCube).Lasting(DROP_TIME), SetLooking(OfficeCast.GiantCEO, false)),
            Together(Hide(OfficeCast.GiantPerk), Call(() => giant.SetState((int)GiantCEOCharacter.State.Invisible))),
            Raise(PortalAppear).Lasting(PORTAL_TIME),
            Together(
                Teleport(OfficeCast.CEO, landing),
                Raise(FallThroughPortal),
                Call(() => ceo.SetState((int)CEOCharacter.State.Cured)),
                Animate(OfficeCast.CEO, FALL).Lasting(FALL_TIME),
                Raise(PortalDisappear).Delayed(1),
                Teleport(OfficeCast.Perk, perkPlace),
                Raise(PerkMovesToPopcornMachine),
                Raise(PerkHearts, true),
                PlayMusic(OfficeMusic.Regular).Delayed(1.4f)
            ),
        ];
    }

    ScriptStep[] BookIsShut()
    {
        const float BOOK_FALL_TIME = 1.3f; // seconds
        var down = Tree("Down").Say("Quicker").Gesturing("nod").Say("Perk").Gesturing("point");
        var again = Tree("Again").Say("Page", raises: BookMayBeShut).Gesturing("reach_book", Row).Task("Shut").Gesturing("reach_book", Row);
        var shut = Tree("Thanks").Say("Review").Gesturing("explain");
        ceo.Speaks(new Speaker(Mark("CEO's bubble on the desk", new Vector3(0.3f, 2.3f, 7.7f))) { Scale = 0.9f }, down, again);
        // The player still looks down at the book, and has no room above it.
        ceo.Speaks(new Speaker(Mark("CEO's bubble over the book", new Vector3(-1.15f, 1.75f, 7.4f))) { Scale = 0.9f }, shut);
        return
        [
            Talk(OfficeCast.CEO, down).InTurn(),
            Raise(ShowBookStand).Lasting(BOOK_FALL_TIME),
            Instruct(OfficeCast.CEO, again, Happened(BookShut)),
            Talk(OfficeCast.CEO, shut).InTurn(),
        ];
    }

    /// <summary>
    /// From the carpet, all of them are in view, with the window between them. The CEO hops off his desk, and the others come with popcorn.
    /// </summary>
    ScriptStep[] EverybodyGathers()
    {
        const float AHEAD = 4.9f;
        var hop = Perform(OfficeCast.CEO, nameof(CEOCharacter.HopDown));
        var entrances = new List<ScriptedActionBase> { hop, Walk(OfficeCast.CEO, PlaceFor(OfficeCast.CEO, -1.05f)).After(hop) };
        (CharacterData, float)[] places = [(OfficeCast.Tammy, 1.15f), (OfficeCast.Karen, 2.22f), (OfficeCast.Bud, -2.1f)];
        foreach (var (who, side) in places)
        {
            var entrance = Teleport(
                who,
                Mark($"{who.Name}'s entrance", new Vector3(side + 2.2f * MathF.Sign(side), 0, AHEAD + 0.5f), yaw: -90 * MathF.Sign(side))
            );
            ScriptedActionBase walk = who == OfficeCast.Karen ? Walk(who, RoundTammy(side)) : Walk(who, PlaceFor(who, side));
            entrances.AddRange([entrance, walk.After(entrance)]);
        }

        return [Together(MovePlayerTo(OfficePlaces.Carpet), Call(HandOutPopcorn)), Together([.. entrances])];

        // They stand half turned to the window.
        Transform PlaceFor(CharacterData who, float side) =>
            Mark($"{who.Name}'s place", new Vector3(side, 0, AHEAD), yaw: -125 * MathF.Sign(side));

        CharacterWaypoint[] RoundTammy(float side) =>
            CharacterWaypoint.PlacePath(Root, -125, new Vector3(side + 0.8f, 0, AHEAD + 0.7f), new Vector3(side, 0, AHEAD));
    }

    void HandOutPopcorn() =>
        _popcornBags = [
            .. ((CharacterData[])[OfficeCast.CEO, OfficeCast.Karen, OfficeCast.Bud])
                .Select(CharacterManager.GetCharacter)
                .OfType<CharacterBase>()
                .Select(static guest =>
                {
                    var bag = Roof.Things.Place("popcorn", guest.Object.Part("grip.L").Transform);
                    bag.Transform.LocalScale *= 0.6f;
                    // Crossed arms would push the bag into its owner.
                    guest.CharacterAnim.SetBool(AnimHashIDs.CAN_IDLE_BREAK_BOOL, false);
                    return bag;
                }),
        ];

    ScriptStep[] Review()
    {
        const int SLIDE_COUNT = 5;
        var review = Tree("Review")
            .Say("Wall")
            .Say("Customers")
            .Say("Senior")
            .Say("Stock")
            .Say("Big")
            .Ask("Monday", no: "Tuesday")
            .Say("Good", next: "Lights")
            .Say("Tuesday")
            .Task("Lights", raises: ClapsWanted)
            .Twin("Full", When("Finale_HandsFull", Holding()));
        ceo.Speaks(new Speaker(ReviewBubble) { Scale = REVIEW_BUBBLE_SCALE }, review);

        var talk = Instruct(OfficeCast.CEO, review, Happened(LightsClappedOn));
        for (var slide = 0; slide < SLIDE_COUNT; slide++)
            talk.With(ShowSlide(slide).After(WaitForLine(review, slide)));

        return
        [
            Together(Animate(OfficeCast.Tammy, CLAP), Raise(LightsClappedOff).Delayed(0.95f)),
            // It has sunk into the desk when the player left.
            Raise(ProjectorButtonPushed),
            Together(
                ShowSlide(0).Lasting(ProjectorInDesk.RISE_TIME),
                Call(() => _slideLight.Enabled = _windowLight.Enabled = true),
                RestTammysHand(true),
                PlayMusic(OfficeMusic.Fast)
            ),
            talk,
        ];
    }

    /// <param name="number">From 0, among those of the review.</param>
    GenericScriptedAction ShowSlide(int number) => Call(() => projector.SetCurrentSlideIndex(OfficeSlides.FIRST_REVIEW_SLIDE + number));

    ScriptStep[] MorningComes()
    {
        const float SUNRISE_TIME = 7; // seconds
        const float FADE_TIME = 3; // seconds
        var stairs = Tree("Stairs").Say("Window").Say("Way").Gesturing("shrug");
        var down = new TextTreeData { Name = $"{OfficeCast.Tammy.Name}_Stairs" }
            .Say("Down")
            .Gesturing("point");
        ceo.Speaks(new Speaker(ReviewBubble) { Scale = REVIEW_BUBBLE_SCALE }, stairs);
        tammy.Speaks(
            new Speaker(Mark("Tammy's bubble in the morning", new Vector3(0.2f, 1.55f, 4.4f))) { Scale = REVIEW_BUBBLE_SCALE },
            down
        );
        return
        [
            Together(
                Call(ThrowPopcorn),
                // Until the sun takes over, or it would grow darker as the lamps go on.
                Call(() => Tween.Intensity(_slideLight, 0, SUNRISE_TIME)),
                Call(() => Tween.Intensity(_windowLight, 0, SUNRISE_TIME)),
                FadeMusicOut(1.2f),
                RestTammysHand(false),
                Animate(OfficeCast.CEO, "cheer"),
                Animate(OfficeCast.Karen, CLAP),
                Animate(OfficeCast.Bud, CLAP).Delayed(0.15f),
                Animate(OfficeCast.Tammy, CLAP).Delayed(0.3f).Lasting(1.4f)
            ),
            Together(
                PlaySound("Jingle_Morning", ceo.Transform),
                RestTammysHand(true),
                Raise(StormEnd, EndingScenarioComplete, HideProjector, DisableProjectorButton, ResetToDefaultMaterials)
                    .Lasting(SUNRISE_TIME)
            ),
            Talk(OfficeCast.CEO, stairs).InTurn(),
            RestTammysHand(false),
            Talk(OfficeCast.Tammy, down).InTurn(),
            FadeOut(FADE_TIME),
            // In one step: a level that is complete and not left yet would be saved without the credits.
            Together(CompleteLevel(), EnableSaving(), UnlockTeleport(), LoadLevel(Levels.Credits)),
        ];
    }

    /// <summary>At her side, before the dark desk, the mitten would seem to be nobody's.</summary>
    GenericScriptedAction RestTammysHand(bool rests) => Call(() => tammy.CharacterAnim.SetBool(AnimHashIDs.IS_HOLDING_ITEM_BOOL, rests));

    void ThrowPopcorn()
    {
        foreach (var bag in _popcornBags)
        {
            Place("Thrown popcorn", PopcornEffects.Thrown()).Transform.Position = bag.Transform.Position + 0.2f * Vector3.UnitY;
            bag.ActiveSelf = false;
        }
    }
}
