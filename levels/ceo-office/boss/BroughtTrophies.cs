/*
 * Makes the key on every visit and, in the ending, the cube as well, which then lies on the desk
 * while the key starts disabled. Build hands the trophy in play to TakeFromDesk, which watches a
 * zone on the desk and attaches the trophy to the CEO's right hand. The hand must therefore exist
 * before Build runs. Both trophies go through PlaceTrophy, which gives them physics, grabbing,
 * sounds and a shadow before making them items.
 */
using static CharacterBase;

/// <summary>The trophy that the player brings in the pack: the key, or the cube.</summary>
internal sealed class BroughtTrophies(CEOOffice office, CEOCharacter ceo) : RoomPart(office)
{
    /// <summary>
    /// Relative to the room's root. PlaceTrophy turns it into a world position.
    /// </summary>
    static readonly Vector3 _onDesk = new(-0.16f, 1, 6.85f);

    public Item Key { get; private set; } = null!;

    public override void Build()
    {
        Key = PlaceTrophy(OfficeItems.Key);
        Key.Object.Add(new VXInstanceID { _Data = OfficeIds.MagicKey });
        Key.Object.Add(
            new MagicKey { _GemRenderer = Key.Object.Part("trophy_key_gem").Get<MeshRenderer>()!, _gemGlowColor = Color.Hex("#FFCF5A") }
        );
        // The key fits the hand and the lock, but only the lock is final. SpellBook starts
        // unlocking on the lock's OnFinalItemAttached.
        Key.Fits(
            new AttachSettings { _AttachPoint = OfficeItems.CEOHand },
            new AttachSettings { _AttachPoint = OfficeItems.BookLock, _finalAttachPoint = true }
        );

        if (OfficeVisits.IsEnding)
        {
            Key.Object.Add(new StartDisabled());
            var cube = PlaceTrophy(OfficeItems.Cube);
            SixSidedCipher.AddTo(cube.Fits(new AttachSettings { _AttachPoint = OfficeItems.CEOHand }), onShake: OfficeChannels.ShakeCube);
            TakeFromDesk(cube, OfficeChannels.CubeReceived);
        }
        else
        {
            TakeFromDesk(Key, OfficeChannels.KeyReceived);
        }

        Place(
            "Trophies",
            new MacGuffinGranter { _MacGuffinRoster = Trophies.Roster, _CEOHandAttachPoint = ceo.GetBodyAttachPoint(BodyPart.HandRight) }
        );
    }

    /// <summary>Has the CEO, who asks for the trophy with an open hand, take it himself if it lies before him.</summary>
    void TakeFromDesk(Item trophy, BasicEventData received)
    {
        var hand = ceo.GetBodyAttachPoint(BodyPart.HandRight)!;
        var desk = Mark("Before the CEO", new Vector3(0, 1.1f, 7.1f));
        // Centred at a height of 1.1, the box reaches from 0.925 to 1.275, so a trophy at its
        // starting place (height 1) already lies inside.
        var zone = new BoxCollider { Size = new Vector3(2.8f, 0.35f, 0.9f), IsTrigger = true };
        desk.Object.Add(zone);
        // Holds only between the opening of the hand and the receipt, while the trophy is in the
        // zone and nobody is holding it.
        var liesThere = When(
            "Office_TrophyOnDesk",
            Heard(OfficeChannels.HandOpens, until: received),
            ItemIn(zone, trophy.Data),
            Not(Holding(trophy.Data))
        );
        // Everything is checked again after the 0.8 s, because the player may have picked the
        // trophy up or pocketed it, or the hand may have closed meanwhile.
        ChannelRelay
            .On(liesThere.OnConditionsUpdated)
            .Is(true)
            .After(0.8f)
            .Where(_ => liesThere.AllConditionsMet && hand.IsActivated() && !trophy.IsInInventory)
            .Call(_ => trophy.AttachableItem!.ForceAttach(hand));
    }

    Item PlaceTrophy(ItemData kind)
    {
        var trophy = new SceneObject(kind.Name) { Transform = { Position = Root.PointToWorld(_onDesk) } };
        Model.Load(Trophies.MODEL).Place(kind.Name, trophy.Transform).Name = CubeGraph.ART;
        trophy.SetLayer(GameLayers.INTERACTABLE);
        trophy.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f });
        trophy.Add(new VXPhysicsInteractiveObject());
        trophy.Add(new LooseObjectSFX());
        trophy.Add(new BlobShadow());
        return trophy.MakeItem(kind.Name);
    }
}
