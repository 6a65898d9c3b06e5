/// <summary>The jigsaw board and its three loose pieces: one on a peg, and two in a block of butter.</summary>
internal sealed class JigsawBuilder
{
    const string MODEL = "customers/jigsaw";

    // Metres. A piece that is put in from above rests on the frame, well short of its hole.
    const float SLOT_RADIUS = 0.1f;

    [SoundName]
    const string POP_SOUND = "Butter_Melt";

    /// <summary>
    /// The order is the picture's index everywhere: 0 is the sunset, 1 the duck, 2 the chief. The
    /// board and the pieces share this array, so one index gives them matching pictures.
    /// </summary>
    readonly Material[] _pictures = [CustomerThings.Picture("sunset"), CustomerThings.Picture("duck"), CustomerThings.Picture("chief")];
    readonly JigsawPuzzle _puzzle;

    /// <param name="started">From then on the butter melts.</param>
    /// <param name="melted">Raised when the butter lets go of its last piece.</param>
    public JigsawBuilder(BasicEventData started, BasicEventData melted, BasicEventData completed)
    {
        Board = LooseItems.Place(MODEL, "jigsaw", locator: null, mass: 2, GameLayers.NO_HAND_PUSH, fitsPocket: false);
        // The pieces sit on the board as children, and must be within reach while the board itself
        // is attached to the desk.
        Board.InteractiveObject._blockChildInteractionWhenAttached = false;
        var (pieces, starts, slots) = (new Item[3], new ItemAttachPoint[3], new ItemAttachPoint[3]);
        for (var i = 0; i < pieces.Length; i++)
            (pieces[i], starts[i], slots[i]) = PlacePiece($"piece_{i + 1}");

        // Must be set before PlaceButter, which reads Pieces to pair them with their places in the
        // butter.
        Pieces = pieces;
        // The first piece, on its peg, is the one that the start of the challenge frees for the
        // player. The other two stay locked until they have hopped out of the butter. The slots'
        // number is also the count that completes the puzzle.
        _puzzle = Board.Object.Add(
            new JigsawPuzzle
            {
                _AttachPoints = slots,
                _PieceRenderers = [PictureOf(Board.Object)],
                _PuzzleMats = _pictures,
                _InteractiveObjectsToEnableAtStart = [pieces[0].InteractiveObject],
                _Delegates = { OnChallengeComplete = completed },
            }
        );
        _puzzle.ApplyMaterialToPuzzlePieces(0);
        Board.Object.Add(new SimpleAudioEventTrigger { _sfxGroupName = "Jigsaw_Complete", _event = completed });
        // The range leaves out the first piece's peg, so just the second and third places are in
        // the butter.
        PlaceButter(starts[1..], started);
        // Hangs on the third piece's place alone, so it tells that the butter is done only if that
        // piece is freed last. Mind the order of the places.
        starts[^1]._Delegates.OnItemDetached = melted;
    }

    public Item Board { get; }

    public IReadOnlyList<Item> Pieces { get; }

    /// <summary>The finished board, with the same picture and nothing that works.</summary>
    public void PlaceCopy(Transform parent, TransformSettings pose)
    {
        var board = Model.Load(MODEL).Place("jigsaw", parent);
        board.Transform.SetLocalPose(pose.Position, pose.Rotation);
        // The query is lazy: the pieces are placed when the next line runs through it. Running
        // through it a second time would place a second set.
        var pieces = Pieces.Select(piece => Model.Load(MODEL).Place(piece.Object.Name, board.Part($"{piece.Object.Name}_slot").Transform));
        // Joining the puzzle's renderers makes the copy change with the board whenever a new
        // picture is chosen.
        _puzzle._PieceRenderers = [.. _puzzle._PieceRenderers, PictureOf(board), .. pieces.Select(PictureOf)];
        // Comes after the pieces are placed, so that they exist when the layer is set.
        board.SetLayer(GameLayers.NO_COLLISION);
    }

    /// <summary>
    /// The picture's name is built from the object's own: "piece_2" has "piece_2_picture", and the
    /// board "jigsaw" has "jigsaw_picture". Copies must therefore be placed under the same names.
    /// </summary>
    static MeshRenderer PictureOf(SceneObject part) => part.Part($"{part.Name}_picture").Get<MeshRenderer>()!;

    (Item Piece, ItemAttachPoint Start, ItemAttachPoint Slot) PlacePiece(string name)
    {
        var start = LooseItems.PlaceSeat(Board.Object.Part($"{name}_start").Transform, AttachPointKind($"Jigsaw_{name}_Start"));
        // The piece can't be picked from its start, here or by its own flag below, until the
        // challenge or the hop allows it.
        start._startAttachedObjectSelectable = false;
        var slot = LooseItems.PlaceSeat(Board.Object.Part($"{name}_slot").Transform, AttachPointKind($"Jigsaw_{name}_Slot"), Board);
        slot.Object.Get<SphereCollider>()!.Radius = SLOT_RADIUS;

        var piece = LooseItems.Place(MODEL, name, start.Transform, mass: 0.06f, GameLayers.NO_HAND_PUSH);
        piece.InteractiveObject.startCanBeSelected = false;
        piece.Object.Add(new JigsawPiece { _Renderer = PictureOf(piece.Object), _Mats = _pictures }).SetMaterial(0);
        // The slot is a final place, which is what JigsawPuzzle counts. The start is not, so that
        // the piece can leave it.
        var attachable = piece.Fits(
            new AttachSettings { _AttachPoint = start.Data, _noReactionRoutine = true },
            new AttachSettings { _AttachPoint = slot.Data, _finalAttachPoint = true }
        );
        (attachable._OptionalStartingAttachPoint, attachable._canAttachIfNotHeld) = (new AttachPointReference(start.Data), false);
        return (piece, start, slot);
    }

    void PlaceButter(ItemAttachPoint[] points, BasicEventData started)
    {
        var block = Board.Object.Part("jigsaw_butter");
        block.Add(new Body { IsKinematic = true });
        var drips = new SceneObject("Drips", block.Transform) { Transform = { LocalPosition = new Vector3(0, 0.06f, 0) } }.Add(
            CustomerThings.ButterDrips()
        );
        // Both sides begin at the second piece, so the first pair is piece_2 and its place in the
        // butter.
        foreach (var (point, piece) in points.Zip(Pieces.Skip(1)))
        {
            var name = piece.Object.Name;
            var ledge = LooseItems.PlaceSeat(Board.Object.Part($"{name}_ledge").Transform, AttachPointKind($"Jigsaw_{name}_Ledge"));
            // The ledge has to be among the places that the piece fits before PopOut can attach it
            // there.
            var attachable = piece.Fits(new AttachSettings { _AttachPoint = ledge.Data, _noReactionRoutine = true });
            // The hop waits a frame, so that it starts after the detaching is over and not in the
            // middle of it.
            ChannelRelay.On(point.OnItemDetached).AfterFrames(1).Call(_ => PopOut(attachable, ledge));
        }

        // The butter starts inactive and listens for the same started event that puts the board on
        // the desk.
        block.Add(
            new MeltableButter
            {
                _Cookable = block.Add(new CookableProperty { _cookSpeed = 0.4f, _startActive = false }),
                _ButterStick = block.Part("jigsaw_butter_stick").Transform,
                _ButterParticles = drips,
                _AttachPoints = points,
                _Listeners = { OnJigsawSequenceStart = started },
            }
        );
    }

    /// <summary>
    /// A freed piece hops to the ledge, and leans on the board. Left to fall, it would stay in the butter, under the flame.
    /// </summary>
    static void PopOut(AttachableItem item, ItemAttachPoint ledge)
    {
        const float TIME = 0.45f; // seconds
        const float HEIGHT = 0.14f; // metres
        var (piece, to) = (item.InteractiveObject, ledge.Transform);
        // The start is a copy of the pose, but the ledge is read anew in each step, so the piece
        // still lands on it if the board moves meanwhile.
        var (from, turn) = (piece.Transform.Position, piece.Transform.Rotation);
        VXAudioManager.PlaySound3DAtTransform(POP_SOUND, piece.Transform);
        SetHopping(true);
        Tween.Value(0, 1, TIME, Hop).Ease(Ease.Linear).Target(piece).OnComplete(Land);

        // The added height is 0 at both ends and greatest in the middle: 0.105 m at t = 0.25, and
        // the full 0.14 m at t = 0.5.
        void Hop(float t) =>
            piece.Transform.SetPose(
                Vector3.Lerp(from, to.Position, t) + 4 * t * (1 - t) * HEIGHT * Vector3.UnitY,
                Quaternion.Slerp(turn, to.Rotation, t)
            );

        // The piece is released before it is attached. The other way round, the change to its body
        // would come after the ledge had taken it.
        void Land()
        {
            SetHopping(false);
            item.ForceAttach(ledge);
        }

        // During the hop the tween alone moves the piece: the player can't take hold of it, and
        // physics doesn't pull at it.
        void SetHopping(bool isHopping)
        {
            piece.SetCanBeSelected(!isHopping);
            piece.SetKinematic(isHopping, applyChachedVelocities: false);
        }
    }
}
