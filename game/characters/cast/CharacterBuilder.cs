/// <summary>
/// Places a whole character from its row: one merged mesh, the shared animator, look-at, hit volumes, inventory and clip events.
/// <code>
/// var guard = CharacterBuilder.Place(Guard.Row, Locator("guard_place"), new GuardCharacter(), new GuardAnim(), new GuardAnimEvents());
/// </code>
/// </summary>
internal static class CharacterBuilder
{
    const float EYE_HEIGHT = 0.55f; // shares of the head, from the neck up
    const float MOUTH_HEIGHT = 0.3f; // shares of the head, from the neck up

    /// <param name="at">The parent. The character stands on its origin and faces along its Z axis.</param>
    /// <param name="anim">The animator wrapper, if the character has a class of its own.</param>
    /// <param name="events">The character's own subclass of <see cref="CharacterAnimEventsBase{T}"/>, if it has one.</param>
    public static T Place<T>(CharacterRow row, Transform? at, T character, CharacterAnim? anim = null, Component? events = null)
        where T : CharacterBase
    {
        var root = new SceneObject(row.Name, at);
        var model = row.Model.Place(root.Transform);
        var (body, head) = (model.Part("body").Transform, model.Part("head").Transform);
        var pieces = model.GetAllInChildren<SkinnedRenderer>();
        var headBounds = AddHitVolumes(model, pieces);
        var outline = head.Object.Add(new HeadOutline());
        foreach (var bone in (Transform[])[head, model.Part("hat").Transform])
        {
            var vertices = new List<Vector3>();
            pieces.ForEach(piece => piece.CollectBoneVertices(bone, vertices));
            outline.Add(bone, vertices);
        }

        Lean(body, head, row.Lean);

        character._Data = row.Data;
        character._Anim = anim ?? (character is TalkingCharacter ? new TalkingCharacterAnim() : new CharacterAnim());
        (character as TalkingCharacter)?.Row = row;
        character._ArtContainer = model;
        character._Renderers = Merge(model, pieces);
        character._BodyRefs = new BodyReferences
        {
            _Head = head,
            _HandLeft = model.Part("hand.L").Transform,
            _HandRight = model.Part("hand.R").Transform,
        };

        character._Anim._Animator = model.Add(new Animator(new CastGraph(row).Graph));
        // Small characters are drawn so by their bones' scale.
        var width = body.Scale.X / model.Transform.Scale.X;
        model.Add(new BlobShadow { Footprint = Bounds.FromCentre(new Vector3(0, 0.1f, 0), new Vector3(width, 0.2f, width)) });
        model.Add(events ?? new CharacterAnimEvents());
        model.Add(new CharacterAnimEventsAudio { _voiceSource = head, _defaultStepSubstance = row.Footsteps });

        var eyes = new SceneObject("eyes", head).Transform;
        eyes.LocalPosition = new Vector3(0, EYE_HEIGHT * headBounds.Max.Y, 0);
        new SceneObject("mouth", head).Transform.LocalPosition = new Vector3(0, MOUTH_HEIGHT * headBounds.Max.Y, 0);
        var face = new SceneObject("face", head);
        face.Transform.LocalPosition = new Vector3(0, (EYE_HEIGHT + MOUTH_HEIGHT) / 2 * headBounds.Max.Y, headBounds.Max.Z);
        face.Add(new Face((EYE_HEIGHT - MOUTH_HEIGHT) * headBounds.Max.Y));
        var solver = model.Add(
            new LookAtSolver
            {
                Bones = [(body, 0.15f), (head, 0.9f)],
                Eyes = eyes,
                Hands = [character._BodyRefs._HandLeft, character._BodyRefs._HandRight],
                HeadRadius = Math.Min(headBounds.Size.X, headBounds.Size.Z) / 2,
                IsAdditive = true,
                MaxYaw = 60,
                MaxPitch = 30,
                MaxNod = FindMaxNod(body, head, pieces),
            }
        );
        character._LookAt = root.Add(
            new LookAtPlayerIK
            {
                _lookSolver = solver,
                _Anim = character._Anim,
                _lookingAtPlayer = true,
                _playerInPositionForLookAt = true,
            }
        );

        root.Add(new BodyCollision { _Height = root.Transform.PointToLocal(head.PointToWorld(headBounds.Max)).Y });
        root.Add(new CharacterInventory());
        root.Add(character._Anim);
        root.Add(new CharacterRegistrator { _Character = character });
        return root.Add(character);
    }

    /// <summary>Lets a placed character hold or wear items.</summary>
    public static ItemAttachPoint AddAttachPoint(
        this CharacterBase character,
        CharacterBase.BodyPart part,
        ItemAttachPoint point,
        float radius = 0.12f
    )
    {
        var node = part switch
        {
            CharacterBase.BodyPart.HandLeft => "grip.L",
            CharacterBase.BodyPart.HandRight => "grip.R",
            CharacterBase.BodyPart.Head => "hat",
            CharacterBase.BodyPart.Face => "eyes",
            _ => "body",
        };
        var seat = new SceneObject($"{character.Object.Name}_{part}", character.Object.Part(node).Transform);
        // Bones are scaled with the character, and an item must keep its size.
        seat.Transform.LocalScale = Vector3.One / seat.Transform.Scale;
        seat.Add(new SphereCollider { Radius = radius, IsTrigger = true });
        // What is held out is what the words are about.
        if (part is CharacterBase.BodyPart.HandLeft or CharacterBase.BodyPart.HandRight)
            seat.Add(new KeepClear());

        character._BodyAttachPoints = [.. character._BodyAttachPoints, new(part, seat.Add(point))];
        return point;
    }

    /// <summary>Places an object in the middle of a character's head, whose bone begins at the neck.</summary>
    public static Transform PlaceInHead(this CharacterBase character, string name)
    {
        var place = new SceneObject(name, character.BodyRefs._Head).Transform;
        place.Position = character.Object.Part("head_volume").Get<Collider>()?.Bounds.Centre ?? place.Position;
        return place;
    }

    /// <summary>Calls back when fire reaches any part of a character's body.</summary>
    public static void WhenBurned(this CharacterBase character, Action burned)
    {
        foreach (var part in character.Object.GetAllInChildren<BodyPartCollider>())
            part.Object.Add(new BurnableProperty()).OnBurned.Subscribe(burned.Invoke);
    }

    /// <summary>
    /// Gives a placed character an invisible arm, by which code can lead a mitten to a target. Clips move the mitten on top of that, so
    /// they should leave it at rest meanwhile.
    /// </summary>
    /// <param name="reach">Metres from the shoulder.</param>
    public static LimbIKController AddArm(this CharacterBase character, CharacterBase.BodyPart hand, float reach = 1)
    {
        var wrist = (hand == CharacterBase.BodyPart.HandLeft ? character._BodyRefs._HandLeft : character._BodyRefs._HandRight)!.Parent!;
        var (shoulder, elbow) = (
            new SceneObject($"{wrist.Object.Name}_shoulder", wrist.Parent).Transform,
            new SceneObject($"{wrist.Object.Name}_elbow").Transform
        );
        var toWrist = wrist.LocalPosition with { Y = 0 };
        shoulder.LocalPosition = wrist.LocalPosition - 0.7f * toWrist;
        elbow.SetParent(shoulder, keepWorldPose: false);

        // Half the reach on either side of the elbow, which hangs down.
        var (half, upper) = (0.35f * toWrist, reach / 2 / wrist.Parent!.Scale.X);
        elbow.LocalPosition = half - MathF.Sqrt(Math.Max(0.01f, upper * upper - half.LengthSquared())) * Vector3.UnitY;
        wrist.SetParent(elbow);
        var arm = character._ArtContainer!;
        return arm.Add(new LimbIKController { _IK = arm.Add(new LimbSolver { Bones = ChainSolver.BonesOf(shoulder, elbow, wrist) }) });
    }

    /// <summary>Returns the renderer that draws all pieces. If the model is missing, that is its stand-in's.</summary>
    static Renderer[] Merge(SceneObject model, List<SkinnedRenderer> pieces)
    {
        if (pieces.Count == 0)
            return [.. model.GetAllInChildren<Renderer>()];

        foreach (var piece in pieces)
            piece.Object.Add(new CombinableSkinnedMesh { _Renderer = piece, _baseMesh = piece == pieces[0] });

        model.Add(
            new SkinnedMeshCombiner
            {
                _Renderer = pieces[0],
                _Skeleton = model.Transform,
                _LODObject = model.Add(new VXLODSkinnedMeshObject()),
            }
        );
        return [pieces[0]];
    }

    /// <summary>How many degrees a head can nod until its mouth, wide open, would sink into the collar.</summary>
    static float FindMaxNod(Transform body, Transform head, List<SkinnedRenderer> pieces)
    {
        const float OPEN = 0.044f; // how far speech lowers the lip, in the head's own units
        var (face, coat) = (new List<Vector3>(), new List<Vector3>());
        pieces.Find(static piece => piece.Object.Name == "piece_face")?.CollectBoneVertices(head, face);
        pieces.ForEach(piece => piece.CollectBoneVertices(body, coat));
        var lip = face.Where(static point => Math.Abs(point.X) < 0.02f).DefaultIfEmpty().MinBy(static point => point.Y);
        var collar = coat.Select(point => head.PointToLocal(body.PointToWorld(point)))
            .Where(point => point.Z > 0.5f * lip.Z && Math.Abs(point.X) < 0.2f * lip.Z)
            .Select(static point => point.Y)
            .DefaultIfEmpty(float.MinValue)
            .Max();
        var chin = new Vector2(lip.Z, lip.Y - OPEN);
        var angle = MathF.Atan2(chin.Y, chin.X) - MathF.Asin(Math.Clamp(collar / chin.Length(), -1, 1));
        return Math.Max(0, float.RadiansToDegrees(angle));
    }

    /// <summary>Tips the bones' parents, which no clip moves. The head stays level.</summary>
    static void Lean(Transform body, Transform head, float degrees)
    {
        if (degrees == 0)
            return;

        body.Parent!.LocalRotation *= Rotations.Euler(degrees, 0, 0);
        head.Parent!.LocalRotation *= Rotations.Euler(-degrees, 0, 0);
    }

    /// <summary>Fits a capsule round the coat, the head and the hat. Returns the head's bounds, in its bone's space.</summary>
    static Bounds AddHitVolumes(SceneObject model, List<SkinnedRenderer> pieces)
    {
        AddHitVolume(model.Part("body"), pieces);
        AddHitVolume(model.Part("hat"), pieces);
        return AddHitVolume(model.Part("head"), pieces);
    }

    static Bounds AddHitVolume(SceneObject bone, List<SkinnedRenderer> pieces)
    {
        var bounds = pieces.Aggregate(Bounds.EMPTY, (sum, piece) => sum.Including(piece.GetBoneBounds(bone.Transform)));
        if (bounds.IsEmpty)
            return Bounds.FromCentre(Vector3.Zero, Vector3.One);

        var volume = new SceneObject($"{bone.Name}_volume", bone.Transform);
        var radius = Math.Min(bounds.Size.X, bounds.Size.Z) / 2;
        // As a capsule, a brimmed hat would be a ball as wide as its brim, and hide what hangs beside it from the hands.
        volume.Add<Collider>(
            bounds.Size.Y < radius
                ? BrimmedHat(bounds, radius)
                : new CapsuleCollider
                {
                    Centre = bounds.Centre,
                    Height = bounds.Size.Y,
                    Radius = radius,
                    Surface = "Clothing",
                }
        );
        volume.Add(new Body { IsKinematic = true });
        volume.Add(new BodyPartCollider());
        return bounds;
    }

    /// <summary>Wide at the brim, and half as wide at the crown's top.</summary>
    static ConvexCollider BrimmedHat(Bounds bounds, float radius)
    {
        const int CORNERS = 10;
        var points = new List<Vector3>();
        for (var i = 0; i < CORNERS; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / CORNERS);
            var corner = radius * new Vector3(sin, 0, cos);
            points.Add(bounds.Centre + corner - bounds.Size.Y / 2 * Vector3.UnitY);
            points.Add(bounds.Centre + corner / 2 + bounds.Size.Y / 2 * Vector3.UnitY);
        }

        return new ConvexCollider([.. points]) { Surface = "Clothing" };
    }
}
