/*
 * Builds the daycare's attendant: her animation layers, her character, her conversations and the
 * bell that calls her. PlaceAttendant makes the channels and the character first, then hands the
 * character to the Give methods, which fill its text trees and builders. The parts talk through
 * channels: a line can raise one or hold until one is raised, as when she offers a cartridge and
 * waits for it to be taken. Her conversations share one Speaker, and Terms picks groups of lines
 * out of a tree by the start of their keys.
 */
using static TextTreeData;

internal sealed partial class Daycare
{
    static AttachPointData AttendantsHand => AttachPointKind("Daycare_AttendantsHand");

    static CharacterRow Attendant =>
        new("Attendant", "cast/attendant")
        {
            NameTerm = "Daycare_Attendant_Name",
            GestureSize = 0.7f,
            Events =
            [
                ("phone_out", new(0.6f, nameof(DaycareAttendantAnimEvents.ToggleCellPhone_AE), 1)),
                ("phone_away", new(1.35f, nameof(DaycareAttendantAnimEvents.ToggleCellPhone_AE), 0)),
                ("give", new(0.8f, nameof(DaycareAttendantAnimEvents.TakeItemOutOfPocket_AE), (int)CharacterBase.BodyPart.HandRight)),
            ],
            Extend = static cast =>
            {
                cast.Graph.Layer("Mobile", weight: 1, "mobile").State("Turn", cast.Clip("mobile").Looped());

                // The attendant is on the phone whenever she isn't talking.
                var arm = cast.Graph.Layer("Left Arm", weight: 1, "hand.L");
                // The arm goes round in a ring: Phone, Hang Up, Free, Dial and Phone again. Hang
                // Up and Dial are left at their end, so their clip events, which toggle the phone,
                // aren't cut off. If a talk begins while she dials, she finishes dialling and then
                // hangs up.
                arm.State("Phone", cast.Clip("phone").Looped());
                arm.State("Hang Up", cast.Clip("phone_away"));
                arm.State("Free");
                arm.State("Dial", cast.Clip("phone_out"));
                arm.From("Phone").To("Hang Up", 0.2f).If("isTalking");
                arm.From("Hang Up").To("Free", 0.2f).AtEnd();
                arm.From("Free").To("Dial", 0.3f).IfNot("isTalking");
                arm.From("Dial").To("Phone", 0.1f).AtEnd();
            },
        };

    void PlaceAttendant(DaycareBulletinBoard board)
    {
        // Made before the character, since each has two ends: the bell raises the first and the
        // Offer question the second, and the attendant listens to both.
        var (rung, wantsMore) = (Channel("Daycare_BellRung"), Channel<BoolEventData>("Daycare_WantsMore"));
        // Kept in a variable because its phone can be set only after the attendant's body, with
        // the hand that holds it, has been placed.
        var events = new DaycareAttendantAnimEvents();
        var attendant = CharacterBuilder
            .Place(
                Attendant,
                Locator("attendant_place"),
                anim: new DaycareAttendantAnim(),
                events: events,
                character: new DaycareAttendantCharacter
                {
                    _HandSkinRoster = HandSkins.All.Roster,
                    _HandPresentsExplained = Flag.Place(Channel("Daycare_PresentsExplained"), when: PresentsOpened),
                    _Listeners =
                    {
                        OnServiceBellRang = rung,
                        OnPlayerWantsMoreInfo = wantsMore,
                        OnHandPresentsTeleportPointUnlocked = PresentsOpened,
                    },
                }
            )
            .Saved();
        // The hand from which the player takes a cartridge. It has to be activated before it works
        // as an attach point.
        attendant.AddAttachPoint(CharacterBase.BodyPart.HandRight, new ItemAttachPoint { _Data = AttendantsHand, _mustBeActivated = true });
        events._CellPhone = Model.Load(THINGS).Place("phone", attendant.Object.Part("grip.L").Transform);
        PlaceBell(rung);

        // Shared by the four Give methods and the asides, so that all she says appears in the same
        // place.
        var speaker = new Speaker(Locator("bubble_place")) { Tail = TextBoxLine.AnchorPosition.BottomCenter, Scale = 0.9f };
        GiveWelcome(attendant, speaker);
        GiveSendIn(attendant, speaker);
        GiveDescriptions(attendant, speaker, wantsMore, board);
        GivePresents(attendant, speaker);

        var (aside, face) = (RemarkSpeaker.Place(attendant, Attendant, speaker), attendant.PlaceInHead("Face"));
        // Two watchers share the spot at her face and divide the cases: an empty hand gives null
        // and earns a Pat remark, a hand with something in it a Gift remark.
        ReachWatcher.Place("Daycare_HandAtFace", face, size: 0.14f).Is(null).Call(aside.Remarks("Pat", count: 2));
        ReachWatcher.Place("Daycare_GiftAtFace", face, size: 0.14f).Where(static gift => gift is not null).Call(aside.Remarks("Gift"));
    }

    static void GiveWelcome(DaycareAttendantCharacter attendant, Speaker speaker)
    {
        // Each Gesturing belongs to the line said just before it, so a line put between the two
        // would take over the gesture.
        var firstVisit = new TextTreeData { Name = "Daycare_FirstVisit" }
            .Say("HangUp")
            .Say("Welcome")
            .Gesturing("explain")
            .Say("Count")
            .Gesturing("shrug");
        var foundAll = new TextTreeData { Name = "Daycare_FoundAll" }
            .Say("Line")
            .Gesturing("shrug");
        attendant._FirstVisitTextTree = attendant.Speaks(speaker, new TextTreeController { _textTree = firstVisit });
        attendant._FoundAllDuvuvsTextTree = attendant.Speaks(speaker, new TextTreeController { _textTree = foundAll });
    }

    /// <summary>What she says while creatures arrive: she greets each in its own colour.</summary>
    static void GiveSendIn(DaycareAttendantCharacter attendant, Speaker speaker)
    {
        // The held lines name no channel that would end them. StandClear raises SendIn, which
        // calls for the creatures, and the three greetings are handed to the line jump below.
        var sendIn = new TextTreeData { Name = "Daycare_SendIn" }
            .Say("Pipe")
            .Hold("StandClear", until: null, raises: SendIn)
            .Gesturing("wave")
            .Hold("Greet1", until: null)
            .Hold("Greet2", until: null)
            .Hold("Greet3", until: null);
        var intro = attendant._ZedAveveIntroTextTree = attendant.Speaks(speaker, new TextTreeController { _textTree = sendIn });
        // Sits on the same object as the text tree and overrides the colour of its text, which is
        // how a greeting can take on a creature's colour.
        attendant._IntroParamInjector = intro.Object.Add(
            new TextTreeControllerParamInjector
            {
                _TextTreeController = intro,
                _overrideColor = true,
                _color = Color.Hex("#B9475C"),
            }
        );
        // Terms finds Greet1, Greet2 and Greet3 by their common start. A fourth greeting in the
        // tree would be picked up without a change here.
        attendant._IntroLineJump = intro.Object.Add(
            new TextTreeControllerLineJump { _TextTreeController = intro, _lineTokens = Terms(sendIn, "Greet") }
        );
    }

    static void GiveDescriptions(DaycareAttendantCharacter attendant, Speaker speaker, BoolEventData wantsMore, DaycareBulletinBoard board)
    {
        // Holds every line that might be needed, with the descriptions of all creatures at the
        // end; the builder below gets the groups to choose from. A no to the offer goes to the end
        // token, and the answer is also raised on wantsMore.
        var descriptions = new TextTreeData { Name = "Daycare_Descriptions" }
            .Say("Greeting1")
            .Say("Greeting2")
            .Ask("Offer", no: END_TOKEN, answered: wantsMore)
            .Say("Yes")
            .Gesturing("shrug")
            .Say("Bridge1")
            .Say("Bridge2")
            .Say("Bridge3")
            .Say("Ending")
            .Gesturing("nod")
            .Say("NoMore")
            .SayTerms(Creatures.Roster.AllZedAveves.SelectMany(static duvuv => duvuv._descriptionTokens));
        attendant._offerToken = descriptions.TermOf("Offer");
        var talk = attendant.Speaks(speaker, new DynamicTextTreeController { _textTree = descriptions });
        // The stories name nobody.
        talk.LineStartedTyping.AddCallback(() => board.LightTagOf(FindSubject(descriptions.GetActiveMessage().MessageToken)));
        // Ends the highlight with the talk, or the tag of the last creature described would stay
        // lit.
        talk.OnTreeEnd.AddCallback(() => board.LightTagOf(null));
        // The builder works with the same controller that speaks the lines, and gets its groups in
        // the order of the tree: two greetings, three bridges, one ending and one line for when no
        // creature is left.
        attendant._descriptionsBuilder = new()
        {
            _TextTree = talk,
            _greetingsTokens = Terms(descriptions, "Greeting"),
            _bridgeTokens = Terms(descriptions, "Bridge"),
            _endingTokens = Terms(descriptions, "Ending"),
            _noMoreDuvuvsTokens = Terms(descriptions, "NoMore"),
        };

        // Gives null for a greeting, a bridge or another line that describes no creature, and the
        // board then gets null as well. If two creatures shared a term, the first in the roster
        // would count.
        static ZedAveveData? FindSubject(string term) =>
            Creatures.Roster.AllZedAveves.FirstOrDefault(duvuv => duvuv._descriptionTokens.Contains(term));
    }

    void GivePresents(DaycareAttendantCharacter attendant, Speaker speaker)
    {
        var offered = Channel("Daycare_CartridgeOffered");
        // Goes through one cartridge: Take raises offered and holds until CartridgeTaken, then
        // HowTo raises PresentsOpened. That channel also sets the flag that presents have been
        // explained, so HowTo must stay behind the hold.
        var firstPresent = new TextTreeData { Name = "Daycare_FirstPresent" }
            .Say("Earned")
            .Hold("Take", until: CartridgeTaken, raises: offered)
            .Say("HowTo", raises: PresentsOpened)
            .Gesturing("explain");
        // The stock of lines for later presents, ending with the descriptions of all hand skins.
        // Its Take line offers and waits like that of the first present.
        var present = new TextTreeData { Name = "Daycare_Present" }
            .Say("Teaser")
            .Say("Intro1")
            .Say("Intro2")
            .Hold("Take", until: CartridgeTaken, raises: offered)
            .Say("TillNext1")
            .Say("TillNext2")
            .Say("TillNext3")
            .Say("TillNext4")
            .Gesturing("shrug")
            .SayTerms(HandSkins.All.Roster._AllHandSkinSettings.SelectMany(static entry => entry.SkinData.DescriptionTokens));
        attendant._howToToken = firstPresent.TermOf("HowTo");
        attendant._HandPresentsIntroTextTree = attendant.Speaks(speaker, new TextTreeController { _textTree = firstPresent });
        // The teaser is a single term, the others are arrays, even Take with its one line.
        // TillNext1 to TillNext4 keep their order from the tree.
        attendant._handPresentsTextBuilder = new()
        {
            _TextTree = attendant.Speaks(speaker, new DynamicTextTreeController { _textTree = present }),
            _teaserToken = present.TermOf("Teaser"),
            _awardIntroTokens = Terms(present, "Intro"),
            _awardBridgeTokens = Terms(present, "Take"),
            _duvuvsTillNextTokens = Terms(present, "TillNext"),
        };

        // Both trees raise the same offered channel, so one relay makes her hold out the hand for
        // first and later presents alike. The relay below lowers it as soon as the cartridge is
        // taken.
        ChannelRelay.On(offered).Call(() => attendant.Anim.SetTrigger(AnimHashIDs.GIVE_PLAYER_GENERIC_ITEM_TRIGGER));
        ChannelRelay.On(CartridgeTaken).Call(() => attendant.Anim.SetBool(AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL, false));
        // The player is free to go during the last line of that talk, and needn't read it on other floors.
        Landing.Shaken.AddCallback(() => attendant.CancelTextTree(firstPresent));
    }

    /// <summary>
    /// TermOf turns the start of a key into the start of a full term, so "Bridge" finds Bridge1 to
    /// Bridge3 in the order of the tree. A new key that begins like an existing group joins that
    /// group, and a start that fits nothing gives an empty array.
    /// </summary>
    static string[] Terms(TextTreeData tree, string keyStart) =>
        [
            .. tree
                .TextLines.Select(static line => line.MessageToken)
                .Where(term => term.StartsWith(tree.TermOf(keyStart), StringComparison.Ordinal)),
        ];

    void PlaceBell(BasicEventData rung)
    {
        // The attendant's talk locks teleporting until a present is taken, so a bell that is hit from afar must not start it.
        DeskBell
            .Place(THINGS, "service_bell", Locator("bell_place"))
            .Rung.AddCallback(() =>
            {
                // The bell itself can be struck from anywhere, but the attendant hears of it only
                // if the player stands at the bell and isn't on the way elsewhere. With no current
                // point the comparison fails and nothing is raised.
                if (VXTeleportManager.GetCurrentPoint()?.Data == DaycarePlaces.Bell && !VXTeleportManager.instance.IsTeleporting)
                    rung.Invoke();
            });
        var sign = LocalisedText.Place(Locator("bell_text"), "Daycare_Sign_Bell", Palette.Cream, size: 0.056f, maxWidth: 0.28f);
        sign.Align = TextAlign.Center;
    }
}
