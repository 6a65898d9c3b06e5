/// <summary>
/// The fourth customer is buttered out of a finger trap, is disguised in what the first two left, and leaves his lighter.
/// </summary>
internal sealed class ArsonistVisit() : CustomerVisit("Arsonist", upholstery: "#5F8F6B")
{
    // From the crown, and from the middle of the head at the height of the eyes.
    static readonly Vector3 _hatOffset = new(0, 0.008f, 0.005f),
        _glassesOffset = new(0, -0.02f, 0.255f);

    protected override GoalData Goal => TrainingGoals.Disguise;

    public override bool EndsWithClearDesk => true;

    /// <summary>
    /// Used twice: for the customer in the chair, and in PlaceExit for the double that leaves by
    /// the door.
    /// </summary>
    static CharacterRow Row =>
        new("Arsonist", "customers/arsonist")
        {
            GestureSize = 0.6f,
            Events =
            [
                ("produce", new ClipEvent(0.6f, nameof(CustomerAnimEvents.TakeItemOutOfPocket_AE), (int)CharacterBase.BodyPart.HandLeft)),
            ],
            Extend = static cast =>
            {
                // The first three are driven by ArsonistCustomerAnim as the trap is buttered and
                // broken. The visit's script sets "isOffering" itself.
                cast.Graph.Trigger("startFingerTrapSequence").Float("fingerTrapProgress").Trigger("breakFingerTrap").Bool("isOffering");
                var both = cast.Graph.Layer("Trapped Arms", weight: 1, "hand.L", "hand.R");
                both.State("Trapped", cast.Clip("trapped").Looped());
                // Mixes the two clips by the butter on the trap: at 0.25 it is three quarters
                // "tug" and one quarter "heave".
                both.State(
                    "Tug",
                    BlendTree.Blend1D("fingerTrapProgress", (0, cast.Clip("tug").Looped()), (1, cast.Clip("heave").Looped()))
                );
                both.State("Freed", cast.Clip("freed"));
                both.State("Free");
                both.From("Trapped").To("Tug", 0.2f).If("startFingerTrapSequence");
                // Taken from any state, so the arms come free even if the trap breaks before "Tug"
                // has been reached.
                both.FromAny().To("Freed", 0.05f).If("breakFingerTrap");
                both.From("Freed").To("Free", 0.25f).AtEnd();

                // A layer for the left hand alone, apart from the trapped arms, so that offering
                // the lighter has its own states.
                var left = cast.Graph.Layer("Left Arm", weight: 1, "hand.L");
                left.State("Free");
                left.State("Produce", cast.Clip("produce"));
                left.State("Offer", cast.Clip("offer").Looped());
                left.From("Free").To("Produce", 0.1f).If("isOffering");
                // "Produce" has no other way out. If "isOffering" is cleared during it, the hand
                // still reaches "Offer" before it drops.
                left.From("Produce").To("Offer", 0.1f).AtEnd();
                left.From("Offer").To("Free", 0.4f).IfNot("isOffering");
            },
        };

    protected override ScriptStep[] PlaceCustomer()
    {
        // These cues join the parts built below: lines and attach points raise them, while the
        // customer, the trap and the script wait for them.
        var (trapStarted, disguiseStarted, disguised, produced, taken) = (
            Cue("TrapStarted"),
            Cue("DisguiseStarted"),
            Cue("Disguised"),
            Cue("Produced"),
            Cue("LighterTaken")
        );
        // Taken from the store, so the visits that bring these three must have been placed before
        // this one.
        var (butter, hat, glasses) = (Store.Butter, Store.Hat, Store.Glasses);
        // Shared through the store as well, and kept at the till.
        var lighter = Store.Lighter = CustomerThings.PlaceLighter();
        Store.KeepAtTill(lighter);

        var customer = Seat(
            Row,
            new ArsonistCustomer
            {
                _LighterItemData = lighter.Data,
                _Listeners =
                {
                    OnFingerTrapSequenceStart = trapStarted,
                    OnFingerTrapButtered = ButterVisit.TrapButtered,
                    OnFingerTrapBreak = ButterVisit.TrapBroken,
                    OnDisguiseSequenceStart = disguiseStarted,
                },
                _Delegates = { OnWearingDisguise = disguised, OnPlayerTakeLighter = taken },
            },
            new ArsonistCustomerAnim(),
            new ArsonistCustomerAnimEvents()
        );
        // The trap gets the very channels that the customer hears. Two belong to ButterVisit, and
        // through them this trap and the butter know of each other.
        var trap = CustomerThings.PlaceFingerTrap(customer, trapStarted, ButterVisit.TrapButtered, ButterVisit.TrapBroken);
        CustomerThings.PlaceWisp(customer.Object.Part("ember").Transform, Color.Hex("#8F8798"), size: 0.06f);

        var (head, face) = (
            AddBodyPoint(CharacterBase.BodyPart.Head, radius: 0.3f),
            AddBodyPoint(CharacterBase.BodyPart.Face, radius: 0.3f)
        );
        // The crown of the customer's head is beyond an arm's reach from the till.
        head.Object.Get<SphereCollider>()!.Centre = new Vector3(0, -0.08f, 0.26f);
        // The offsets are kept in fields because PlaceExit needs them again, to put the copies in
        // the same places on the double.
        var (wornHat, wornGlasses) = (hat.Fits(ForGood(head, _hatOffset)), glasses.Fits(ForGood(face, _glassesOffset)));

        var hand = AddBodyPoint(CharacterBase.BodyPart.HandLeft);
        (hand._startAttachedObjectSelectable, hand._Delegates.OnItemAttached) = (true, produced);
        // Fits the lighter to the hand. The "produce" clip takes it from the pocket at 0.6, and
        // its arrival in the hand raises the produced cue.
        lighter.Fits(
            new AttachSettings
            {
                _AttachPoint = hand.Data,
                _noReactionRoutine = true,
                _TransformData = new() { Position = new Vector3(0.01f, -0.01f, 0.02f) },
            }
        );
        // The lighter is both the whole inventory and the item in the pocket, index 0, which gives
        // the clip event something to take out.
        var inventory = customer.Object.Get<CharacterInventory>()!;
        (inventory._startingInventory, inventory._startingPocketItemIndex) = ([lighter.Data], 0);
        // Must follow the creation of both points, whose positions it reads.
        PlaceExit(head.Transform, face.Transform);

        var stuck = new TextTreeData { Name = "Arsonist_Trap" }
            .Say("Warehouse", raises: trapStarted)
            .Gesturing("shake")
            .Task("Stuck");
        // Anything but the butter counts as a wrong try: the first answers with "Pulling",
        // repeated ones with the hint to grease it.
        var (pulled, pulledOften) = TriesAt(stuck, trap.Transform, size: 0.16f, item => item != butter);
        var greased = Cue("Greased");
        // Holding the butter close for 0.8 seconds without freeing him brings the advice to scrub.
        // It counts from the start of the trap sequence, so butter that was there earlier does not
        // set it off.
        ReachWatcher.Place("Shift_Arsonist_GreaseNear", trap.Transform, size: 0.16f).Is(butter).After(0.8f).Raise(greased);
        Says(
            KeepsDistance(stuck)
                .Twin("Pulling", pulled)
                .Twin("Grease", pulledOften)
                .Twin("Scrub", Happened(greased).ActiveFrom(trapStarted))
        );
        // Starting this task raises the cue on which the customer activates the points on his head
        // and face.
        var party = new TextTreeData { Name = "Arsonist_Disguise" }
            .Task("Party", raises: disguiseStarted)
            .Gesturing("explain");
        var (bareHanded, bareHandedOften) = TriesAt(party, customer.PlaceInHead("Disguise"), size: 0.2f, item =>
            item != hat && item != glasses
        );
        // The twins cross over on purpose: once the hat is on, he asks for the glasses, and the
        // other way round. "Pack" is for a player who keeps trying while the missing things are in
        // a pocket, and "Worn" for one who has put either of them on.
        Says(
            party
                .HintsFrom(bareHandedOften)
                .Twin("Face", bareHanded)
                .Twin("Pack", WhilePocketed(bareHandedOften, hat, glasses))
                .Twin("Glasses", When("Shift_Arsonist_HatOn", Attached(head, hat.Data)))
                .Twin("Hat", When("Shift_Arsonist_GlassesOn", Attached(face, glasses.Data)))
                .Twin(
                    "Worn",
                    When("Shift_Arsonist_PlayerDisguised", AnyOf(Worn(hat, PlayerHead.HatPoint), Worn(glasses, PlayerHead.GlassesPoint)))
                )
        );
        var gift = new TextTreeData { Name = "Arsonist_Lighter" }.Task("Have");
        Says(gift.HintsFrom(TriesAt(gift, hand.Transform, size: 0.15f).Later));
        var goodbye = Says(
            new TextTreeData { Name = "Arsonist_Goodbye" }
                .Say("Lovely", raises: LastLine)
                .Gesturing("wave")
        );

        // The steps run in order, each held until its cue. The trap must break before he asks for
        // the disguise, and both pieces must be on before he reaches into his pocket. Waiting for
        // the produced cue beside the animation keeps him from offering a lighter that is not yet
        // in his hand. Once it is taken, the arm drops while he says goodbye.
        return
        [
            Instruct(customer, stuck, Happened(ButterVisit.TrapBroken)),
            WaitSeconds(0.8f),
            Instruct(customer, party, Happened(disguised), Ghost(wornHat, head.Data), Ghost(wornGlasses, face.Data)),
            Together(Animate(customer, "isOffering", true), WaitFor(produced)),
            Instruct(customer, gift, Happened(taken), Light(lighter.InteractiveObject)),
            Together(Animate(customer, "isOffering", false), Talk(customer, goodbye).InTurn()),
        ];
    }

    /// <summary>
    /// Final, because ArsonistCustomer counts attachments upwards without ever counting down. An
    /// item that could be taken off and put back would count twice, and the hat alone would make a
    /// disguise.
    /// </summary>
    static AttachSettings ForGood(ItemAttachPoint point, Vector3 offset) =>
        new()
        {
            _AttachPoint = point.Data,
            _finalAttachPoint = true,
            _TransformData = new() { Position = offset },
        };

    /// <summary>The double wears copies of the disguise where the customer wears the real one.</summary>
    void PlaceExit(Transform head, Transform face)
    {
        var sneak = ExitDouble.Place(Store, Row, Row.Model.Clips["tiptoe"]);
        // ExitDouble returns the animator on the model, whose parent is the object made for the
        // exit, so the parent is not null here.
        sneak.Transform.Parent!.Object.Add(
            new StorefrontCharacterExit
            {
                _TargetCharacterData = Customer,
                _AnimatedContainer = sneak,
                _Listeners = { OnExitStore = AtDoor },
            }
        );
        Wear(Model.Load("creatures/bowler").Place("bowler"), head.PointToWorld(_hatOffset));
        Wear(Model.Load(Storefront.THINGS).Place("spectacles_frame"), face.PointToWorld(_glassesOffset));

        // Carries a place on the customer's head over to the double's. The world point is turned
        // into the local space of the customer's "head" part and used unchanged under the
        // double's, so it fits although the double stands at the door: 0.1 above one head becomes
        // 0.1 above the other.
        void Wear(SceneObject copy, Vector3 onCustomer)
        {
            // The parent comes first, since the local pose is meant relative to the double's head.
            copy.Transform.SetParent(sneak.Object.Part("head").Transform);
            copy.Transform.SetLocalPose(Customer.Object.Part("head").Transform.PointToLocal(onCustomer), Quaternion.Identity);
            // The copies are for show, and must not collide with the player's hands or the real
            // items.
            copy.SetLayer(GameLayers.NO_COLLISION);
        }
    }
}
