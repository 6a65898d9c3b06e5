/// <summary>
/// The second customer has the creature Bobbin on his hat. He waits until Bobbin has gone down the chute, and leaves the hat.
/// </summary>
internal sealed class LostPetVisit() : CustomerVisit("LostPet", upholstery: "#C9796A")
{
    protected override GoalData Goal => TrainingGoals.Bobbin;

    public override bool EndsWithClearDesk => true;

    /// <summary>
    /// Build runs this before it creates the chair, which needs the Customer that Seat sets. Seat
    /// therefore comes first here too: the body point and the text trees are added to that
    /// customer.
    /// </summary>
    protected override ScriptStep[] PlaceCustomer()
    {
        var (turnAround, hatOffered, hatTaken, plucked, shutEmpty) = (
            Cue("TurnAround"),
            Cue("HatOffered"),
            Cue("HatTaken"),
            Cue("Plucked"),
            Cue("ShutEmpty")
        );
        var chute = Store.Chute;

        var customer = Seat(
            new CharacterRow("LostPetCustomer", "snackbar/pet_customer") { GestureSize = 0.7f },
            new LostPetCustomer { _Listeners = { OnMakeHatSelectable = hatOffered } },
            new LostPetCustomerAnim(),
            new LostPetCustomerAnimEvents()
        );
        // The head's hit volume would cover the hat, and take the clicks that are meant for it.
        customer.Object.Find("head_volume")?.Get<CapsuleCollider>()?.Centre -= new Vector3(0, 0.09f, 0);
        // The point starts with its attached objects unselectable, so the hat stays put until
        // hatOffered makes the customer call SetAttachedObjectsSelectable.
        var head = AddBodyPoint(CharacterBase.BodyPart.Head);
        head._Delegates.OnItemDetached = hatTaken;
        var bowler = StorefrontHat.Place(head.Transform, turnAround, hatTaken);
        var (hat, bobbin) = (Store.Hat = bowler.Item, bowler.Bobbin.Object.Get<Item>()!);
        // Lifting Bobbin off the hat raises this, which ends the second instruction below.
        bowler._DuvuvAttachPoint._Delegates.OnItemDetached = plucked;
        Store.KeepAtTill(bobbin);
        // Must follow AddBodyPoint: StartOn copies the point's selectable setting to the hat, so
        // the hat begins locked as well. The pose sets it 5 millimetres lower.
        StartOn(head, hat, new Vector3(0, -0.005f, 0));

        // Whoever takes the hat before that was Bobbin's cue meets her face to face too.
        ChannelRelay.On(hatTaken).Unless(Happened(turnAround)).Raise(turnAround);
        // Letting go of the chute's door counts as shutting it empty if nothing is attached inside
        // at that moment.
        ChannelRelay.On(chute._Door.OnDeselectByInteractor).Where(_ => chute._AttachPoint.AttachedItem is null).Raise(shutEmpty);
        var posted = When("Shift_BobbinPosted", InState(bowler.Bobbin, ZedAveveBase.State.Deposited)).Once();

        // The first line already frees the hat, while the turn is raised by the second. That gap
        // is why hatTaken is relayed to turnAround above.
        var lost = new TextTreeData { Name = "LostPet_Lost" }
            .Say("Bobbin", raises: hatOffered)
            .Say("Small", raises: turnAround)
            .Gesturing("explain")
            .Task("Hat")
            .Gesturing("shrug");
        Says(lost.HintsFrom(TriesAt(lost, head.Transform, size: 0.2f).Later));
        var found = Says(
            new TextTreeData { Name = "LostPet_Found" }
                .Task("There")
                .Gesturing("cheer")
                .Twin("Pocketed", When("Shift_HatPocketed", InInventory(hat.Data)))
        );
        var late = new TextTreeData { Name = "LostPet_Chute" }.Task("Late");
        var isLidUp = When("Shift_ChuteLidUp", MovedPast(chute._Door, 0.1f));
        // A try counts when the item is Bobbin and the lid has not moved past 0.1. Other items
        // near the door, or Bobbin at an open lid, raise neither channel.
        var (held, heldOften) = TriesAt(late, chute._Door.Transform, size: 0.2f, item => item == bobbin && !isLidUp.AllConditionsMet);
        // KeepsDistance hands back the same tree, so its answer to a hand at the face joins the
        // twins added here. The first try at the closed lid brings one reply, and repeated tries
        // bring another along with the hints.
        Says(
            KeepsDistance(late)
                .HintsFrom(heldOften)
                .Twin("Closed", held)
                .Twin("Post", heldOften)
                .Twin("Shuts", shutEmpty)
                .Twin("LetGo", When("Shift_BobbinInChute", Attached(chute._AttachPoint, bobbin.Data)))
                .Twin("Pocketed", When("Shift_BobbinPocketed", InInventory(bobbin.Data)))
        );
        var isHatWorn = When("Shift_HatWorn", Worn(hat, PlayerHead.HatPoint));
        // Both farewells raise LastLine, so whichever is spoken gives the cashier the cue.
        var keep = Says(
            new TextTreeData { Name = "LostPet_Goodbye" }
                .Say("Keep", raises: LastLine)
                .Gesturing("wave")
        );
        var keepOn = Says(
            new TextTreeData { Name = "LostPet_Hat" }
                .Say("Worn", raises: LastLine)
                .Gesturing("wave")
        );

        // Each instruction holds the visit until its condition is met: hat taken, Bobbin plucked,
        // Bobbin deposited. One farewell is then spoken. With the hat off the player's head, the
        // first runs and raises LastLine, which rules out the second; with it on, the first is
        // skipped and the second runs. Testing LastLine rather than the hat again keeps a hat put
        // on during the first farewell from bringing a second.
        return
        [
            Instruct(customer, lost, Happened(hatTaken), Light(hat.InteractiveObject)),
            Instruct(customer, found, Happened(plucked)),
            Instruct(customer, late, posted, Light(chute._Door, delay: 0)).With(LookAt(customer, chute._Door.Transform)),
            Together(LookAtPlayer(customer), Animate(customer, "isGlad", true), WaitSeconds(1)),
            Together(Talk(customer, keep)).Unless(isHatWorn),
            Together(Talk(customer, keepOn)).Unless(Happened(LastLine)),
        ];
    }
}
