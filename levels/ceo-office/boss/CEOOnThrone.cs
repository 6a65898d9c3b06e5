/*
 * Places the throne, then the CEO on a mark that copies the pose of its seat, and offers both to
 * the rest of the room. Build joins the clip callbacks and the character's own delegates to the
 * office channels, so that book, key and cube steps are heard there. Character and Throne are null
 * until Build has run, and the errands need the hand that it adds.
 */
using static CharacterBase;
using static OfficeChannels;

/// <summary>The CEO on his throne behind the desk, with a hand for the trophy that the player brings.</summary>
internal sealed class CEOOnThrone(CEOOffice office) : RoomPart(office)
{
    public CEOCharacter Character { get; private set; } = null!;

    public Transform Throne { get; private set; } = null!;

    public override void Build()
    {
        // Comes before the character, because PlaceSeat looks for the seat within this model.
        Throne = Model.Load("ceo-office/furniture").Place("throne", Locator("throne_place")).Transform;
        // Serves twice: it raises AtDesk for the room, and the character gets the same condition
        // for his own logic.
        var atDesk = When("Office_PlayerAtDesk", PlayerAt(OfficePlaces.Desk)).Raises(AtDesk);
        var events = new CEOAnimEvents
        {
            _Delegates =
            {
                OnSpinBookToPlayer = SpinBookToPlayer,
                OnSpinBookBack = SpinBookBack,
                OnOpenBook = OpenBook,
                OnActivateShackleLeft = ActivateShackleLeft,
                OnShakePuzzleCube = ShakeCube,
            },
        };
        // The row in CEOGraph times what the clips call on the events object: SpinBookToPlayer_AE,
        // for one, comes 3.75 seconds into the clear clip. Moving such a time shifts what the book
        // does against the CEO's gesture.
        Character = CharacterBuilder.Place(
            CEOGraph.Row,
            PlaceSeat(),
            new CEOCharacter
            {
                _PlayerAtDeskCondition = atDesk,
                _MacGuffinRoster = Trophies.Roster,
                _CEOZedAveveData = OfficeCast.Perk,
                _TestSubjectsData = [OfficeCast.Karen, OfficeCast.Bud],
                _SpellBookID = OfficeIds.SpellBook,
                _Listeners =
                {
                    OnEnableHandAttachPoint = HandOpens,
                    OnEnableSelectionForItemInHand = KeyOfferedBack.OnFirstVisit(),
                    OnFallThroughPortal = FallThroughPortal.InEnding(),
                    OnResetToDefaultMaterials = ResetToDefaultMaterials.InEnding(),
                },
                _Delegates =
                {
                    OnReceiveKey = KeyReceived,
                    OnReceivePuzzleCube = CubeReceived,
                    OnTestReady = TestReady,
                    OnEndingScenarioStart = EndingScenarioStart,
                    OnKeyTakenFromHand = KeyTakenFromHand,
                    OnActivateShackleRight = ActivateShackleRight,
                },
            },
            new CEOAnim(),
            events
        );
        // Perk is parented here when the spell is attempted, and then crawls to the perch's
        // origin.
        Character._ZedAveveAttachLocation = Character.Object.Part("perch").Transform;
        Character.SavedInEnding(OfficeIds.CEO.Name);
        // CEOErrand.Build fetches this attach point without a null check, and ignores what is held
        // to the hand while it is not activated.
        Character.AddAttachPoint(
            BodyPart.HandRight,
            new ItemAttachPoint
            {
                _Data = OfficeItems.CEOHand,
                _mustBeActivated = true,
                _startAttachedObjectSelectable = false,
                _canAttachedObjectsSaveAttachState = false,
            },
            radius: 0.16f
        );
    }

    /// <summary>Stays where it is when the throne falls over.</summary>
    Transform PlaceSeat()
    {
        // Only position and rotation are taken over. The mark is not parented to the seat, so what
        // moves the throne later does not move the CEO.
        var seat = Throne.Object.Part("seat").Transform;
        var place = Mark("CEO's place", Vector3.Zero);
        place.SetPose(seat.Position, seat.Rotation);
        return place;
    }
}
