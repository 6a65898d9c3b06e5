/// <summary>
/// What lunch, the shift and its customers share: the room, the desk, the trainer, the megaphone, and the things that change hands.
/// </summary>
internal sealed class Storefront
{
    public const string THINGS = "snackbar/things";

    readonly Classroom _classroom;
    readonly SceneObject _room;
    readonly Speaker _trainerSpeaker,
        _megaphoneSpeaker;
    readonly StorefrontMegaphone _megaphone;
    readonly TrainerComebacks _comebacks;

    public Storefront(Classroom classroom)
    {
        _classroom = classroom;
        _room = Model.Load("snackbar/snackbar").Place(classroom.Root);

        // Only customers put things here, and the player can't take them off.
        DeskPoint = LooseItems.PlaceSeat(Locator("desk_point"), AttachPointKind("Storefront_Desk"));
        DeskPoint._startAttachedObjectSelectable = false;
        DeskPoint.Object.Add(new KeepClear());

        Chute = ChuteBuilder.Place(Locator("chute_place"));
        PlaceDaycareSign(Locator("daycare_text"));

        Trainer = CharacterBuilder.Place(
            Cast.Trainer with
            {
                Name = "StorefrontTrainer",
                GestureSize = 0.7f,
            },
            Locator("trainer_place"),
            new StorefrontTrainerCharacter(),
            new TrainerAnim(),
            new StorefrontTrainerAnimEvents()
        );
        _comebacks = new TrainerComebacks(Trainer);
        _trainerSpeaker = SpeakerAt("Trainer", new(3.76f, 1.68f, 3.55f), fromSnacks: new(3.8f, 1.79f, 3.79f)) with { Scale = 0.9f };
        CustomerSpeaker = SpeakerAt("Customer", new(2.42f, 1.77f, 4.2f), fromSnacks: new(2.6f, 1.85f, 4.4f)) with { Scale = 0.62f };

        // From the slushie machine the one in the awning is out of sight, so a small one says the same there.
        var (horn, slushHorn) = (PlaceHorn("megaphone_place"), PlaceHorn("slush_horn_place"));
        slushHorn.Transform.LocalScale = new Vector3(0.5f);
        _megaphone = horn.Add(new StorefrontMegaphone { _Horns = [PlaceBellow(horn), PlaceBellow(slushHorn)] });
        _megaphoneSpeaker = SpeakerAt("Megaphone", new(2.8f, 1.95f, 3.8f), fromSnacks: new(3.1f, 1.85f, 4.3f)) with
        {
            Mouth = horn.Part("mouth").Transform,
            Voice = "Babble_Megaphone",
            Scale = 0.9f,
        };
        var besideTank = new TextBoxTeleportController.TextBoxLocation(
            TrainingPlaces.Slushie,
            PlaceLocator("Megaphone_BubbleAtSlushie", new(0.39f, 1.6f, 4.62f)),
            TextBoxLine.AnchorPosition.TopRight,
            mouth: slushHorn.Part("mouth").Transform
        );
        _megaphoneSpeaker = _megaphoneSpeaker with { Elsewhere = [.. _megaphoneSpeaker.Elsewhere, besideTank] };

        SceneObject PlaceHorn(string place) => Model.Load("snackbar/megaphone").Place(Locator(place));
    }

    /// <summary>The middle of the counter, where customers put what they bring. Its Z axis points at the player.</summary>
    public ItemAttachPoint DeskPoint { get; }

    public ZedAveveChute Chute { get; }

    public StorefrontTrainerCharacter Trainer { get; }

    /// <summary>Beside the head of the customer at the desk.</summary>
    public Speaker CustomerSpeaker { get; }

    /// <summary>The first customer's glasses, which a later customer needs. Their origin is the bridge.</summary>
    public Item Glasses { get; set; } = null!;

    /// <summary>The second customer's hat, which a later customer needs. Its origin is the centre of its opening.</summary>
    public Item Hat { get; set; } = null!;

    /// <summary>The third customer's butter, with which the fourth is freed.</summary>
    public Item Butter { get; set; } = null!;

    /// <summary>The fourth customer's lighter, which the fifth and the last need.</summary>
    public Item Lighter { get; set; } = null!;

    public Transform Locator(string name) => _room.Part(name).Transform;

    public Transform PlaceLocator(string name, Vector3 position)
    {
        var locator = new SceneObject(name, _room.Transform).Transform;
        locator.LocalPosition = position;
        return locator;
    }

    /// <summary>Wherever they are thrown, these items are recalled to the counter. Otherwise the classroom would keep them.</summary>
    public void KeepAtTill(params ReadOnlySpan<Item> items)
    {
        foreach (var item in items)
            item.Object.Get<VXPhysicsInteractiveObject>()!._bannedRetrievalPoints =
            [
                .. _classroom.TeleportPoints.Where(point => point != TrainingPlaces.Till),
            ];
    }

    /// <summary>Gives the trainer a tree, and returns it.</summary>
    public TextTreeData TrainerSays(TextTreeData tree)
    {
        if (tree.PendingTask is not null)
            _comebacks.AddTo(tree);

        Trainer.Speaks(_trainerSpeaker, tree);
        return tree;
    }

    /// <summary>Gives the megaphone a tree of remarks, for <c>Talk(tree)</c>, and returns it.</summary>
    public TextTreeData MegaphoneSays(TextTreeData tree)
    {
        _megaphone._TextTrees.Add(tree);
        _megaphoneSpeaker.Place(tree);
        return tree;
    }

    /// <summary>
    /// Moves the loose items that would hide a customer's thing, or be hidden by it: the widest to the first of the places.
    /// </summary>
    public void MakeRoomOnDesk(IReadOnlyList<VXTeleportPoint.ItemRetrievalPoint> places)
    {
        const float LIFT = 0.06f; // metres

        var items = new Item[16];
        var count = ItemManager.GetItemsWithinBounds(Bounds.FromCentre(DeskPoint.Transform.Position, new Vector3(0.9f, 0.5f, 0.6f)), items);
        var loose = items
            .Take(count)
            .Where(static item => item.AttachableItem is not { IsAttached: true } && !item.InteractiveObject.HasInteractor());
        var largestFirst = loose
            .OrderByDescending(static item => item.Object.GetAllInChildren<Collider>().Max(static part => part.Bounds.Size.X))
            .Index();
        foreach (var (i, item) in largestFirst)
        {
            item.InteractiveObject.PutBack(
                new Pose(
                    places[i % places.Count].transform.Position + (1 + 2 * (i / places.Count)) * LIFT * Vector3.UnitY,
                    Quaternion.Identity
                )
            );
        }
    }

    /// <summary>After each creature, the sign over the chute shows for some seconds how many have gone down it.</summary>
    void PlaceDaycareSign(Transform sign)
    {
        const float COUNT_TIME = 7; // seconds

        var posted = Chute._Delegates.OnDuvuvDeposited = Channel("Storefront_CreaturePosted");
        var word = LocalisedText.Place(sign, "Chute_Title", Palette.Ink, 0.058f, maxWidth: 0.26f).Object;
        var count = new SceneObject("Count", sign) { ActiveSelf = false };
        var counter = ZedAveveCounter.Place(count.Transform, Creatures.Roster, Palette.Ink, size: 0.08f, spread: 0.055f);
        ChannelRelay
            .On(posted)
            .Call(() =>
            {
                ShowCount(true);
                // The sign may still show the count of the last creature.
                counter.Refresh();
                counter.CancelCalls();
                counter.CallLater(() => ShowCount(false), COUNT_TIME);
            });

        void ShowCount(bool isShown) => (word.ActiveSelf, count.ActiveSelf) = (!isShown, isShown);
    }

    static LegacyAnimStaticTriggeredObject PlaceBellow(SceneObject horn)
    {
        var clips = Model.Load("snackbar/megaphone").Clips;
        var bellow = horn.Add(
            new LegacyAnimStaticTriggeredObject
            {
                _LegacyAnim = horn.Add(new LegacyAnimBase { _AnimComponent = horn.Add(new ClipPlayer(clips["bellow"], clips["sag"])) }),
                _ForwardAnimation = new("bellow"),
                _ReverseAnimation = new("sag"),
                _animatedObjectsContainer = horn.Part("moving"),
                _staticForwardObject = horn.Part("loud"),
                _staticReverseObject = horn.Part("quiet"),
            }
        );
        bellow.LoadIntoReverseState();
        return bellow;
    }

    /// <summary>The bubble's places for a player at the till, and for one on the customers' side of the counter.</summary>
    Speaker SpeakerAt(string who, Vector3 fromTill, Vector3 fromSnacks) =>
        new(PlaceLocator($"{who}_Bubble", fromTill))
        {
            Elsewhere = [new(TrainingPlaces.Snacks, PlaceLocator($"{who}_BubbleAtSnacks", fromSnacks))],
        };
}
