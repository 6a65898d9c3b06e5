using Vorlix;
using Vorlix.InteractionSystem;
using static NamedAssets;

/// <summary>The jigsaw board and its three loose pieces: one on a peg, and two in a block of butter.</summary>
internal sealed class JigsawBuilder
{
    const string MODEL = "customers/jigsaw";
    const float SLOT_RADIUS = 0.06f;        // metres

    readonly Material[] _pictures = [CustomerThings.Picture("sunset"), CustomerThings.Picture("duck"), CustomerThings.Picture("chief")];

    /// <param name="started">From then on the butter melts.</param>
    public JigsawBuilder(BasicEventData started, BasicEventData completed)
    {
        Board = LooseItems.Place(MODEL, "jigsaw", locator: null, mass: 2, GameLayers.NO_HAND_PUSH, fitsPocket: false);
        Board.InteractiveObject._blockChildInteractionWhenAttached = false;
        var (pieces, starts, slots) = (new Item[3], new ItemAttachPoint[3], new ItemAttachPoint[3]);
        for (var i = 0; i < pieces.Length; i++)
            (pieces[i], starts[i], slots[i]) = PlacePiece($"piece_{i + 1}", isStuck: i > 0);

        Pieces = pieces;
        var puzzle = Board.Object.Add(new JigsawPuzzle
        {
            _AttachPoints = slots,
            _PieceRenderers = [PictureOf(Board.Object)],
            _PuzzleMats = _pictures,
            _InteractiveObjectsToEnableAtStart = [pieces[0].InteractiveObject],
            _Delegates = { OnChallengeComplete = completed },
        });
        Butter = PlaceButter(starts[1..], started);
        puzzle.Object.Add(new AudioTriggeredObject { _AudioName = "Jigsaw_Complete", _Listeners = { PlayForward = completed } });
    }

    public Item Board { get; }

    public IReadOnlyList<Item> Pieces { get; }

    public MeltableButter Butter { get; }

    /// <summary>The finished board with nothing that works, for the customer's exit. Returns the renderers of its picture.</summary>
    public static Renderer[] PlaceCopy(Transform parent, TransformSettings pose)
    {
        var board = Model.Load(MODEL).Place("jigsaw", parent);
        board.Transform.SetLocalPose(pose.Position, pose.Rotation);
        var pieces = Enumerable.Range(1, 3).Select(number => Model.Load(MODEL).Place($"piece_{number}", board.Part($"piece_{number}_slot").Transform)).ToList();
        board.SetLayer(GameLayers.NO_COLLISION);
        return [PictureOf(board), .. pieces.Select(PictureOf)];
    }

    static MeshRenderer PictureOf(SceneObject part) => part.Part($"{part.Name}_picture").Get<MeshRenderer>()!;

    (Item Piece, ItemAttachPoint Start, ItemAttachPoint Slot) PlacePiece(string name, bool isStuck)
    {
        var start = LooseItems.PlaceSeat(Board.Object.Part($"{name}_start").Transform, AttachPointKind($"Jigsaw_{name}_Start"));
        start._startAttachedObjectSelectable = !isStuck;
        var slot = LooseItems.PlaceSeat(Board.Object.Part($"{name}_slot").Transform, AttachPointKind($"Jigsaw_{name}_Slot"), Board);
        slot.Object.Get<SphereCollider>()!.Radius = SLOT_RADIUS;

        var piece = LooseItems.Place(MODEL, name, start.Transform, mass: 0.06f, GameLayers.NO_HAND_PUSH);
        piece.Object.Add(new JigsawPiece { _Renderer = PictureOf(piece.Object), _Mats = _pictures });
        var attachable = piece.Fits(new AttachSettings { _AttachPoint = start.Data, _noReactionRoutine = true }, new AttachSettings { _AttachPoint = slot.Data, _finalAttachPoint = true });
        (attachable._OptionalStartingAttachPoint, attachable._canAttachIfNotHeld) = (new AttachPointReference(start.Data), false);
        return (piece, start, slot);
    }

    MeltableButter PlaceButter(ItemAttachPoint[] points, BasicEventData started)
    {
        var block = Board.Object.Part("jigsaw_butter");
        block.Add(new Body { IsKinematic = true });
        var drips = new SceneObject("Drips", block.Transform) { Transform = { LocalPosition = new Vector3(0, 0.06f, 0) } }.Add(CustomerThings.ButterDrips());
        foreach (var point in points)
            ChannelRelay.On(point.OnItemDetached).AfterFrames(1).Call(piece => PopOut(piece.InteractiveObject));

        // A freed piece is still inside the block, which would shoot it out.
        foreach (var collider in Pieces.SelectMany(static piece => piece.Object.GetAllInChildren<Collider>()))
            collider.Ignore(block.GetAllInChildren<Collider>()[0]);

        return block.Add(new MeltableButter
        {
            _Cookable = block.Add(new CookableProperty { _cookSpeed = 0.4f, _startActive = false }),
            _ButterStick = block.Part("jigsaw_butter_stick").Transform,
            _ButterParticles = drips,
            _AttachPoints = points,
            _Listeners = { OnJigsawSequenceStart = started },
        });
    }

    /// <summary>A little hop, to lie in front of the board.</summary>
    void PopOut(VXInteractiveObjectBase piece)
    {
        piece.Rigidbody.velocity = Board.Transform.DirectionToWorld(new Vector3(-0.15f, 1.1f, -0.42f));
        VXAudioManager.PlaySound3DAtTransform("Butter_Melt", piece.Transform);
    }
}
