/*
 * Builds the cop's visit: his animation graph, his two props, what he says, and the script that
 * runs it all. PlaceCustomer seats him, hangs the photo and recorder in his right hand, and makes
 * the lighter fit his left. Two cues carry the handover: reached is raised by the line about the
 * tape, and both opens the hand and moves the arm, while received comes back from CopCustomer once
 * the lighter is in the hand and ends the instruction. The clips show and hide the props through
 * named events, so the clips, the triggers and the script steps must share their names.
 */
using static CharacterRow;

/// <summary>The last customer, a policeman, looks for the fourth one and takes the lighter that he left as evidence.</summary>
internal sealed class CopVisit() : CustomerVisit("Cop", upholstery: "#D9A441")
{
    const float PROP_TIME = 0.4f; // seconds into a clip, when the mitten is behind the back
    const string PHOTO = nameof(CopCustomerAnimEvents.TogglePhoto_AE),
        TAPE = nameof(CopCustomerAnimEvents.ToggleTapeRecorder_AE);

    /// <summary>
    /// The tape clip hides the photo and shows the recorder at the same moment, 0.4 seconds in, so
    /// the right hand seems to swap one for the other. The stow clip then hides the recorder.
    /// </summary>
    static CharacterRow Row =>
        new("Cop", "customers/cop")
        {
            GestureSize = 0.6f,
            Events =
            [
                ("photo", new(PROP_TIME, PHOTO, 1)),
                ("photo", Sounds(0.7f, "Cop_Photo", BodyReferences.Part.HandRight)),
                ("tape", new(PROP_TIME, PHOTO, 0)),
                ("tape", new(PROP_TIME, TAPE, 1)),
                ("tape", Sounds(0.95f, "Cop_Tape", BodyReferences.Part.HandRight)),
                ("stow", new(PROP_TIME, TAPE, 0)),
            ],
            Extend = static cast =>
            {
                // The triggers have the same names as the clips, because Chain uses one name for
                // the clip, its state and its condition.
                cast.Graph.Trigger("photo").Trigger("tape").Trigger("stow").Trigger("reach").Trigger("inspect");
                cast.Graph.Layer("Lamp", weight: 1, "lamp").State("Turn", cast.Clip("lamp").Looped());

                // Each clip plays to its end, so that a skipped line can't skip a prop's event.
                Chain(cast.Graph.Layer("Props", weight: 1, "hand.R"), "photo", "tape", "stow").From("stow").To("Free", 0.25f).AtEnd();
                // This chain has no way back to Free, unlike the props above, so the left arm
                // stays in its inspect state with the lighter.
                Chain(cast.Graph.Layer("Left Arm", weight: 1, "hand.L"), "reach", "inspect");

                // Links the clips in a row, starting from an empty Free state. It returns the
                // layer so that the caller can add more transitions, as the props do to get from
                // stow back to Free.
                AnimatorLayer Chain(AnimatorLayer layer, params string[] clips)
                {
                    layer.State("Free");
                    foreach (var (i, clip) in clips.Index())
                    {
                        layer.State(clip, cast.Clip(clip));
                        // The first clip starts from Free as soon as its trigger is set. A later
                        // one needs its trigger and the end of the clip before it: "tape" set
                        // early waits until "photo" is over.
                        var transition = layer.From(i == 0 ? "Free" : clips[i - 1]).To(clip, 0.2f).If(clip);
                        if (i > 0)
                            transition.AtEnd();
                    }

                    return layer;
                }
            },
        };

    protected override ScriptStep[] PlaceCustomer()
    {
        var (reached, received) = (Cue("Reached"), Cue("Received"));
        var lighter = Store.Lighter;

        // Both props are placed loose, because CopCustomer needs them when it is built, and the
        // hand they belong in exists only once he is seated.
        var (photo, recorder) = (Model.Load(CustomerThings.MODEL).Place("photo"), Model.Load(CustomerThings.MODEL).Place("tape_recorder"));
        photo.Part("photo_picture").Get<MeshRenderer>()!.Material = CustomerThings.Picture("suspect");
        foreach (var reel in (string[])["reel_left", "reel_right"])
        {
            var turning = new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new Vector3(0, 0, 360),
                _loopTimeOrSpeed = 1.6f,
            };
            recorder.Part(reel).Add(turning);
        }

        var cop = Seat(
            Row,
            new CopCustomer
            {
                _LighterItemData = lighter.Data,
                _Photo = photo,
                _TapeRecorder = recorder,
                _Listeners = { OnReachForLighter = reached },
                _Delegates = { OnReceivedLighter = received },
            },
            new CopCustomerAnim(),
            new CopCustomerAnimEvents()
        );
        // Both props can share one pose in the right hand, because the clips never show the two
        // together.
        foreach (var prop in (SceneObject[])[photo, recorder])
        {
            prop.Transform.SetParent(cop.Object.Part("grip.R").Transform);
            prop.Transform.SetLocalPose(new Vector3(-0.02f, -0.04f, 0.05f), Rotations.Euler(0, -14, 0));
        }

        // The point is made after seating, since it belongs to the cop's body. Its data names the
        // place in the lighter's attach settings below.
        var hand = AddBodyPoint(CharacterBase.BodyPart.HandLeft, radius: 0.16f);
        // Only from the player's hand: the mitten reaches over the counter, and would take what stands there before anybody has read what
        // is wanted.
        var evidence = lighter.Fits(
            new AttachSettings
            {
                _AttachPoint = hand.Data,
                _finalAttachPoint = true,
                _onlyFromHand = true,
                _TransformData = new() { Position = new Vector3(0.01f, -0.04f, 0.005f), _rotation = new Vector3(20, 30, 10) },
            }
        );

        // A yes goes on to Outside and a no jumps to Neither, and either ends the tree. Singed
        // lies past both ends, so the talk doesn't run into it: it is the answer to a flame near
        // the photo, and leads back to the question.
        var seen = Says(
            new TextTreeData { Name = "Cop_Photo" }
                .Ask("Seen", no: "Neither")
                .Say("Outside", next: TextTreeData.END_TOKEN)
                .Gesturing("shake")
                .Say("Neither", next: TextTreeData.END_TOKEN)
                .Gesturing("shrug")
                .Say("Singed", next: "Seen")
                .Gesturing("shake")
        );
        MindsFlame(seen, "Singed", photo.Transform, size: 0.12f);
        // Raising reached with this line opens the hand and starts the arm at the moment the cop
        // asks, and the task that follows waits for the lighter.
        var handOver = new TextTreeData { Name = "Cop_Evidence" }
            .Say("Tape", raises: reached)
            .Task("Hand");
        // The filter counts reaches with nothing in the hand, as when the player tries to shake
        // the mitten.
        var (shaken, triedOften) = TriesAt(handOver, hand.Transform, size: 0.16f, static item => item is null);
        // The twins are other wordings of the task for what the player does instead: shaking the
        // hand, trying often with the lighter in the pack, or holding something else while looking
        // within 12 degrees of the mitten.
        Says(
            KeepsDistance(handOver)
                .HintsFrom(triedOften)
                .Twin("Fingerprints", shaken)
                .Twin("Pack", WhilePocketed(triedOften, lighter))
                .Twin("Arrest", When("Shift_Cop_WrongThing", Holding(), Not(Holding(lighter.Data)), LookingAt(hand.Transform, degrees: 12)))
        );
        // LastLine goes out with the cop's only closing line.
        var goodbye = Says(
            new TextTreeData { Name = "Cop_Goodbye" }
                .Say("Closed", raises: LastLine)
                .Gesturing("nod")
        );

        // Each prop clip gets 0.8 seconds before the talk starts, twice the 0.4 at which its prop
        // appears, so the cop never talks about something not yet shown. The instruction ends on
        // received, and then inspecting, stowing and the goodbye run side by side.
        return
        [
            Animate(cop, "photo").Lasting(0.8f),
            Talk(cop, seen),
            Animate(cop, "tape").Lasting(0.8f),
            Instruct(cop, handOver, Happened(received), Ghost(evidence, hand.Data), Light(lighter.InteractiveObject))
                .With(Animate(cop, "reach").On(reached)),
            Together(Animate(cop, "inspect"), Animate(cop, "stow"), Talk(cop, goodbye).InTurn()),
        ];
    }
}
