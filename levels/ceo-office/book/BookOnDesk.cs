/*
 * Builds the spell book into the desk as three things that depend on each other: a stand that
 * spins, a lock for the key, and the book, whose shut and opened models are both parts of the
 * stand. They are driven by OfficeChannels: taking the key from the CEO's hand readies the lock,
 * and further channels spin the stand and open the book. The ending adds a touch area that shuts
 * the open book, and a saved switch for hiding the book and showing it again.
 */
using static MovementData;

/// <summary>The spell book, on a stand that turns it to the player and back. The key opens its lock.</summary>
internal sealed class BookOnDesk(CEOOffice office, SceneObject desk) : RoomPart(office)
{
    public const string MODEL = "ceo-office/book";

    /// <summary>Holds the book on its stand.</summary>
    public Transform BookPlace { get; private set; } = null!;

    /// <summary>Says whether the book is on its stand. Only in the ending, where it flies away.</summary>
    public CEOOfficeBookStand? Stand { get; private set; }

    /// <summary>
    /// The order matters: BookPlace is set before the switch and the slap use it, and the lock is
    /// placed before the book, which takes its attach point. On the visit with the key the method
    /// returns early, so Stand stays null.
    /// </summary>
    public override void Build()
    {
        var stand = Model.Load(MODEL).Place("stand", desk.Part("book_place").Transform);
        BookPlace = stand.Part("book_place").Transform;
        stand.Add(new SpellBookStand { _TriggeredObject = AddSpin() });
        var book = PlaceBook(stand, PlaceLock(stand));
        if (!OfficeVisits.IsEnding)
            return;

        PlaceCover(stand, book);
        Stand = new CEOOfficeBookStand
        {
            _ToggleObjects = [BookPlace.Object],
            _Listeners = { OnEnableToggleObjects = OfficeChannels.ShowBookStand },
        };
        // The switch sits on an object of its own under the desk, outside BookPlace, so hiding the
        // book does not turn off what has to show it again.
        Place("Book stand", desk.Transform).Add(Stand).Saved();

        // Half a turn about the upright axis, the same both ways. InOutBack draws back a little
        // before it starts and swings past the end before it settles.
        RotatorTriggeredObject AddSpin() =>
            stand.Add(
                new RotatorTriggeredObject
                {
                    _Movement = Along(MovementAxis.Y, 180),
                    _ForwardMoveSettings =
                    {
                        _moveTime = 0.9f,
                        _easeType = Ease.InOutBack,
                        _triggerSound = "SaveButtons_Retract",
                    },
                    _ReverseMoveSettings =
                    {
                        _moveTime = 0.9f,
                        _easeType = Ease.InOutBack,
                        _triggerSound = "SaveButtons_Retract",
                    },
                    _Listeners = { PlayForward = OfficeChannels.SpinBookToPlayer, PlayReverse = OfficeChannels.SpinBookBack },
                }
            );
    }

    static ItemAttachPoint PlaceLock(SceneObject stand)
    {
        // The key stays in the lock while the book in parts takes the place of the shut one.
        var keySlot = Place("Lock", stand.Transform).Transform;
        keySlot.SetPose(stand.Part("lock_place").Transform.Position, stand.Part("lock_place").Transform.Rotation);
        var ring = stand.Part("lock_ring");
        var slot = AttachRing.Place(keySlot, OfficeItems.BookLock.Name, ring.Transform, radius: 0.14f);
        // The slot waits for activation: PlaceBook gives SpellBook the same KeyTakenFromHand
        // channel to enable it, so the ring lights up for the player at the moment the key can go
        // in.
        slot._mustBeActivated = true;
        ring.ActiveSelf = false;
        ChannelRelay.On(OfficeChannels.KeyTakenFromHand).Call(() => ring.ActiveSelf = true);
        ChannelRelay.On(slot.OnItemAttached).Call(_ => ring.ActiveSelf = false);
        return slot;
    }

    static SpellBook PlaceBook(SceneObject stand, ItemAttachPoint keySlot)
    {
        var glow = Place("Glow", stand.Transform).Transform;
        glow.Position = stand.Part("glow_place").Transform.Position;
        var light = new Light
        {
            Color = Color.Hex("#D79BFF"),
            Intensity = 0.5f,
            Range = 2.4f,
        };
        var book = new SpellBook
        {
            _Animator = stand.Part("book_spine").Add(new Animator(OpeningSteps())),
            _ClosedBook = stand.Part("book_closed"),
            _OpenedBook = stand.Part("book_opened"),
            _KeySlotAttachPoint = keySlot,
            _GlowRibbon = stand.Part("ribbon").Get<MeshRenderer>()!,
            _MagicKeyData = OfficeItems.Key,
            _GlowLight = glow.Object.Add(light),
            _UnlockParticles = glow.Object.Add(
                new ParticleSystemController
                {
                    _ParticleSystem = Place("Sparks", glow).Add(SpellBookEffects.Runes()),
                    _startEnabled = false,
                }
            ),
            _MagicKeyID = OfficeIds.MagicKey,
            _initialStateOverrides = [new(Levels.OfficeEnding, (int)SpellBook.State.Opened)],
            _Listeners = { OnEnableKeyAttachPoint = OfficeChannels.KeyTakenFromHand, OnOpenBook = OfficeChannels.OpenBook },
            _Delegates = { OnBookUnlocked = OfficeChannels.BookUnlocked },
        };
        // Saved in the ending only, where the book starts out Opened; the visit with the key
        // starts afresh.
        return stand.Add(book).SavedInEnding(OfficeIds.SpellBook.Name);
    }

    /// <summary>In the last scene a slap shuts the open book.</summary>
    void PlaceCover(SceneObject stand, SpellBook book)
    {
        // Inactive until BookMayBeShut. A touch raises BookShut, which also deactivates this
        // trigger, so one slap counts once.
        var cover = Place(
            "Open book",
            stand.Part("opened_touch").Transform,
            new BoxCollider { Size = new Vector3(0.56f, 0.1f, 0.38f) },
            new PlayerTouchTrigger
            {
                _startActive = false,
                _term = "Desk_Shut",
                _Listeners = { Activate = OfficeChannels.BookMayBeShut, Deactivate = OfficeChannels.BookShut },
                _Delegates = { OnTouchedByPlayer = OfficeChannels.BookShut },
            }
        );
        ChannelRelay
            .On(OfficeChannels.BookShut)
            .Call(() =>
            {
                book.SetState((int)SpellBook.State.Closed);
                VXAudioManager.PlaySound3DAtTransform("Tome_Key_Insert", cover.Transform);
                Tween.PunchPosition(BookPlace, new Vector3(0, 0.05f, 0), 0.4f);
            });
    }

    /// <summary>The clasps spring off, the cover rises a little, and it falls open.</summary>
    static AnimatorGraph OpeningSteps()
    {
        var (claspsOff, ajar, open) = (new Vector3(0, 0, -110), new Vector3(0, 0, 12), new Vector3(0, 0, 172));
        // The curves are factors over seconds, multiplied with the angles above: at 0.16 s the
        // clasps reach 1.15 × -110 = -126.5 degrees, then spring back and settle at -110.
        var (off, still, shut) = (
            Curve.Smooth((0, 0), (0.16f, 1.15f), (0.28f, 0.95f), (0.4f, 1)),
            Curve.Linear((0, 1), (1, 1)),
            Curve.Linear((0, 0), (1, 0))
        );
        var graph = new AnimatorGraph().Trigger("moveToNextState");
        var layer = graph.Layer("Base Layer");
        layer.State("Shut", Pose("shut", 0.1f, shut, open, shut));
        layer.State("Unclasped", Pose("unclasp", 0.4f, off, open, shut));
        // The cover overshoots to 1.2 × 12 = 14.4 degrees, drops to 8.4 and rests at 12.
        layer.State("Ajar", Pose("ajar", 0.7f, still, ajar, Curve.Smooth((0, 0), (0.25f, 1.2f), (0.45f, 0.7f), (0.7f, 1))));
        // Starts at 12 / 172 of the full angle, which is the 12 degrees where Ajar ended; starting
        // from 0 would make the cover jump shut first.
        layer.State("Open", Pose("open", 0.9f, still, open, Curve.Smooth((0, 12 / 172f), (0.55f, 1), (0.66f, 0.96f), (0.8f, 1))));
        // Each trigger moves one state on, so it takes three to get from Shut to Open. No
        // transition leads back.
        layer.From("Shut").To("Unclasped").If("moveToNextState");
        layer.From("Unclasped").To("Ajar").If("moveToNextState");
        layer.From("Ajar").To("Open").If("moveToNextState");
        return graph;

        Clip Pose(string name, float seconds, Curve clasps, Vector3 cover, Curve amount) =>
            new Clip(name, seconds)
                .WithRotation("clasp_left", claspsOff, clasps)
                .WithRotation("clasp_right", claspsOff, clasps)
                .WithRotation("cover_front", cover, amount);
    }
}
