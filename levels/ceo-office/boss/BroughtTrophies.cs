using static CharacterBase;

/// <summary>
/// The trophy that the player brings in the pack: the key, or the cube.
/// If it gets lost, it comes back to the desk, where the CEO waits for it.
/// </summary>
/// <param name="awayFromDesk">The teleport points to which it doesn't come back.</param>
internal sealed class BroughtTrophies(CEOOffice office, CEOCharacter ceo, VXTeleportPointData[] awayFromDesk) : RoomPart(office)
{
    static readonly Vector3 _onDesk = new(-0.16f, 1, 6.85f);

    public Item Key { get; private set; } = null!;

    public override void Build()
    {
        Key = PlaceTrophy(OfficeItems.Key);
        Key.Object.Add(new VXInstanceID { _Data = OfficeIds.MagicKey });
        Key.Object.Add(
            new MagicKey { _GemRenderer = Key.Object.Part("trophy_key_gem").Get<MeshRenderer>()!, _gemGlowColor = Color.Hex("#FFCF5A") }
        );
        Key.Fits(
            new AttachSettings { _AttachPoint = OfficeItems.CEOHand },
            new AttachSettings { _AttachPoint = OfficeItems.BookLock, _finalAttachPoint = true }
        );

        if (OfficeVisits.IsEnding)
        {
            Key.Object.Add(new StartDisabled());
            var cube = PlaceTrophy(OfficeItems.Cube);
            SixSidedCipher.AddTo(cube.Fits(new AttachSettings { _AttachPoint = OfficeItems.CEOHand }), onShake: OfficeChannels.ShakeCube);
        }

        Place(
            "Trophies",
            new MacGuffinGranter { _MacGuffinRoster = Trophies.Roster, _CEOHandAttachPoint = ceo.GetBodyAttachPoint(BodyPart.HandRight) }
        );
    }

    Item PlaceTrophy(ItemData kind)
    {
        var trophy = new SceneObject(kind.Name) { Transform = { Position = Root.PointToWorld(_onDesk) } };
        Model.Load(Trophies.MODEL).Place(kind.Name, trophy.Transform).Name = CubeGraph.ART;
        trophy.SetLayer(GameLayers.INTERACTABLE);
        trophy.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f });
        trophy.Add(new VXPhysicsInteractiveObject { _bannedRetrievalPoints = awayFromDesk });
        trophy.Add(new LooseObjectSFX());
        trophy.Add(new BlobShadow());
        return trophy.MakeItem(kind.Name);
    }
}
