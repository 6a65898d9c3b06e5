/*
 * Builds the CEO on his throne, his pet Perk and the trophies, and wires them to the office's
 * event channels, through which the rest of the level talks to them. PlaceBoss comes first: it
 * sets _ceo, gives him the hand that takes trophies, then places the trophies, which look that
 * hand up. OfficeVisits.IsEnding splits the set-up: the ending adds the transformation, the
 * spell's light and the cube, and leaves the key disabled at first. PlacePerk is a step of its own
 * and chooses Perk's place by the same flag.
 */
using Vorlix;
using Vorlix.InteractionSystem;
using static CharacterBase;
using static NamedAssets;
using static OfficeChannels;
using static Script;

// The CEO on his throne, his pet, and the trophies that the player brings him.
internal sealed partial class CEOOffice
{
    /// <summary>
    /// Shared by the fill on the body, the motes, the light and the burst, so that the whole spell
    /// keeps one hue.
    /// </summary>
    static readonly Color _magic = Color.Hex("#B65CFF");

    /// <summary>
    /// The CEO listens to this one to enable his hand, which PlaceHand leaves inactive.
    /// </summary>
    static BasicEventData HandOpens => Channel("Office_CEOHandOpens");

    /// <summary>
    /// Raised by the CEO through OnReceiveKey, so listeners needn't watch the hand themselves.
    /// </summary>
    static BasicEventData KeyReceived => Channel("Office_KeyReceived");

    /// <summary>
    /// Runs the other way from KeyReceived: the CEO hears it and lets the item in his hand be
    /// selected. Wired through OnFirstVisit, so it has no part in the ending.
    /// </summary>
    static BasicEventData KeyOfferedBack => Channel("Office_KeyOfferedBack");

    static BasicEventData CubeReceived => Channel("Office_CubeReceived");

    /// <summary>
    /// Null until PlaceBoss has built him. PlaceTrophies and PlacePossessionLight read it, so
    /// neither can run earlier.
    /// </summary>
    CEOCharacter _ceo = null!;
    CEOZedAveveCharacter _perk = null!;
    Item _key = null!;

    void PlaceBoss()
    {
        var throne = Model.Load("ceo-office/furniture").Place("throne", Locator("throne_place"));
        // One condition serves twice: it raises AtDesk for the level and is handed to the CEO as
        // his own test of where the player is.
        var atDesk = When("Office_PlayerAtDesk", PlayerAt(PointData(DESK))).Raises(AtDesk);
        // Cues that come from the CEO's clips. ShakeCube is also raised when the player shakes the
        // cube, so its listeners hear both.
        var events = new CEOAnimEvents
        {
            _Delegates =
            {
                OnSpinBookToPlayer = SpinBookToPlayer,
                OnSpinBookBack = SpinBookBack,
                OnOpenBook = OpenBook,
                OnActivateShackleLeft = ActivateShackleLeft,
                OnShakePuzzleCube = ShakeCube,
            },
        };
        // _Listeners holds the channels that the CEO obeys, _Delegates those that he raises. A
        // channel put on the wrong side would leave its event unheard.
        var ceo = _ceo = CharacterBuilder.Place(CEOGraph.Row, PlaceThroneSeat(throne), new CEOCharacter
        {
            _PlayerAtDeskCondition = atDesk,
            _MacGuffinRoster = Trophies.Roster,
            _CEOZedAveveData = OfficeCast.Perk,
            _TestSubjectsData = [OfficeCast.Karen, OfficeCast.Bud],
            _SpellBookID = OfficeIds.SpellBook,
            _Listeners =
            {
                OnEnableHandAttachPoint = HandOpens,
                OnEnableSelectionForItemInHand = KeyOfferedBack.OnFirstVisit(),
                OnFallThroughPortal = FallThroughPortal.InEnding(),
                OnResetToDefaultMaterials = ResetToDefaultMaterials.InEnding(),
            },
            _Delegates =
            {
                OnReceiveKey = KeyReceived,
                OnReceivePuzzleCube = CubeReceived,
                OnTestReady = TestReady,
                OnEndingScenarioStart = EndingScenarioStart,
                OnKeyTakenFromHand = KeyTakenFromHand,
                OnActivateShackleRight = ActivateShackleRight,
            },
        }, new CEOAnim(), events);
        ceo.SavedInEnding(OfficeIds.CEO.Name);
        // Before PlaceTrophies, which asks the CEO for this attach point and passes it to the
        // granter.
        PlaceHand(ceo);
        PlaceTrophies();
        if (!OfficeVisits.IsEnding)
            return;

        PlaceTransformation(ceo);
        PlacePossessionLight();
        ceo._ZedAveveAttachLocation = ceo.Object.Part("perch").Transform;
    }

    /// <summary>The CEO's place, which stays where it is when the throne falls over.</summary>
    Transform PlaceThroneSeat(SceneObject throne)
    {
        var place = Mark("CEO's place", Vector3.Zero);
        // Copies the seat's pose once instead of parenting to it. As a child of the throne, the
        // place would tip over with it.
        place.SetPose(throne.Part("seat").Transform.Position, throne.Part("seat").Transform.Rotation);
        return place;
    }

    /// <summary>
    /// What lies in the hand can't be selected at first, so the player can't take a trophy back
    /// until the CEO is told to offer it. The attachment isn't saved either.
    /// </summary>
    static void PlaceHand(CEOCharacter ceo) => ceo.AddAttachPoint(BodyPart.HandRight, new ItemAttachPoint
    {
        _Data = OfficeItems.CEOHand,
        _mustBeActivated = true,
        _startAttachedObjectSelectable = false,
        _canAttachedObjectsSaveAttachState = false,
    }, radius: 0.16f);

    /// <summary>The spell fills the CEO with light from the hem up, and the fall through the portal leaves him sooty.</summary>
    static void PlaceTransformation(CEOCharacter ceo)
    {
        SpreadLight(ceo);
        // Set before the material sets are made, because Wear reads this list each time it is
        // called.
        ceo._BodyRenderers = [.. ceo._Renderers];
        // The first renderer's material stands for the whole body: each set puts a single material
        // on all of the body's renderers.
        var clean = ceo._Renderers[0].Material;
        var possessed = clean.With(Surface.FILL, Surface.FILL_BY_VISIBILITY);
        possessed.Properties.Set(ShaderProperty.Id("_FillColor"), _magic.WithIntensity(1.25f));
        possessed.Properties.Set(ShaderProperty.Id("_WaveHeight"), 0.03f);
        // A copy, since tinting the clean material itself would leave him sooty in the clean set
        // too.
        var sooty = clean.Copy("Sooty");
        sooty.Color = Color.Hex("#A8979B");
        ceo._MaterialSwapper = ceo.Object.Add(new MaterialSwapper { _materialSets = [Wear(clean, "clean"), Wear(possessed, "possessed"), Wear(sooty, "sooty")] });

        // Takes only the position that cube_float has now. Being a child of the CEO's root, it
        // then moves with the root and not with that part.
        var floating = new SceneObject("Cube's place", ceo.Transform).Transform;
        floating.Position = ceo.Object.Part("cube_float").Transform.Position;
        ceo._PuzzleCubeFloatLocation = floating;
        // Waits for its controller, which starts disabled. At a rate of 40 and a life of at most 2
        // s, no more than about 80 motes are in the air at once.
        var motes = new ParticleSystem
        {
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 40,
            Emitter = { Shape = EmitterShape.Cone, Radius = 0.45f, Angle = 4, IsHollow = true },
            Lifetime = new(1.2f, 2),
            Speed = new(0.5f, 1.1f),
            Size = new(0.02f, 0.05f),
            SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0)),
            AngularVelocity = new(-160, 160),
            Sprites = [Sprite.SPARKLE, Sprite.STAR],
            Palette = [_magic, Color.Hex("#E7B5FF"), Color.Hex("#FFF3B0")],
        };
        ceo._MagicParticlesController = ceo.Object.Add(new ParticleSystemController { _ParticleSystem = motes.PlaceUnder(ceo.Transform, Vector3.Zero), _startEnabled = false });

        MaterialSwapper.MaterialSet Wear(Material material, string description) =>
            new() { _description = description, _materialMaps = [new() { _material = material, _renderers = ceo._BodyRenderers }] };
    }

    /// <summary>Gives the CEO's meshes texture coordinates by height, for the light to rise along. Dark parts take less of it, so that the face stays readable.</summary>
    static void SpreadLight(CEOCharacter ceo)
    {
        var pieces = ceo._ArtContainer!.GetAllInChildren<SkinnedRenderer>();
        // One height for all pieces, so that the light climbs the body as a whole; measured piece
        // by piece, it would reach the top of each at the same moment. With no pieces this yields
        // 0 instead of throwing, and the loop that divides by it doesn't run.
        var height = pieces.Select(static piece => piece.Mesh!.Bounds.Max.Y).DefaultIfEmpty().Max();
        foreach (var piece in pieces)
        {
            // The vertices are rewritten below, so each piece gets its own mesh and other users of
            // the shared one keep theirs.
            var mesh = piece.Mesh!.Copy();
            foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
            {
                var color = vertex.Color;
                // U is the height as a share of the tallest piece: with a height of 1.8, a vertex
                // at 0.9 gets 0.5. V follows the strongest colour channel, from 0.05 for black to
                // 0.85 for white, and pure red counts as fully bright.
                vertex.Uv = new Vector2(vertex.Position.Y / height, 0.05f + 0.8f * Math.Max(color.R, Math.Max(color.G, color.B)));
            }

            piece.Mesh = mesh;
        }
    }

    void PlacePossessionLight()
    {
        var light = new Light { Color = _magic, Range = 6 };
        var burst = new ParticleSystem
        {
            PlaysOnEnable = false,
            Bursts = [new Burst(0, 140)],
            Duration = 0.5f,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.3f, IsHollow = true },
            Lifetime = new(0.8f, 1.6f),
            Speed = new(1.2f, 2.6f),
            Drag = 1.6f,
            Size = new(0.02f, 0.05f),
            SizeOverLife = Curve.Smooth((0, 0.4f), (0.2f, 1), (1, 0)),
            Stretch = 0.04f,
            Sprites = [Sprite.SPARKLE, Sprite.DOT],
            Palette = [_magic, Color.Hex("#E7B5FF"), Color.Hex("#FFF3B0")],
        };
        // Parented to the CEO, so light and burst go where he goes.
        var heart = Mark("Spell's light", new Vector3(0, 0.75f, 0.55f), parent: _ceo.Transform);
        heart.Object.Add(light);
        // Gets the same Light instance that was added to the object above, so what it changes
        // there shows in the scene.
        heart.Object.Add(new PossessionLight
        {
            _Light = light,
            _Burst = heart.Object.Add(new ParticleSystemController { _ParticleSystem = burst.PlaceUnder(heart, Vector3.Zero), _startEnabled = false }),
            _Gloom = new LightingConfig().WithAmbient("#5A3A8C", "#46306E", "#2A1E44", 0.5f).WithKey("#8A6AD8", 0.15f)._EnvironmentSettings,
            _Lamps = [Locator("lamp_left"), Locator("lamp_right")],
            _SunlightRenderer = RendererOf("sunlight"),
        });
    }

    /// <summary>On the visit with the key Perk sleeps on the book. Later its place is in the popcorn machine.</summary>
    void PlacePerk()
    {
        // The ending uses a part of the room's model; the first visit makes its own mark, turned
        // by 180 degrees.
        var place = OfficeVisits.IsEnding ? Root.Object.Part("perk_place").Transform : Mark("Perk's place", new Vector3(-0.6f, 1.22f, 7.06f), yaw: 180);
        var perk = _perk = CharacterBuilder.Place(PerkGraph.Row, place, new CEOZedAveveCharacter
        {
            _CEOData = OfficeCast.CEO,
            _MagicCubeData = OfficeItems.Cube,
            _CEOHeadAttachSettings = new() { _position = new Vector3(0, -0.28f, 0) },
            _Listeners =
            {
                OnSpellCastAttempt = SpellCastAttempt.InEnding(),
                OnCrawlOutOfHair = PerkCrawlsOutOfHair.InEnding(),
                OnHide = PerkHides.InEnding(),
                OnMoveToPopcornMachine = PerkMovesToPopcornMachine.InEnding(),
                OnHeartParticlesToggled = PerkHearts.InEnding(),
            },
        }, new CEOZedAveveAnim());
        perk._HeartParticles = CreatureBuilder.PlaceHearts(perk.Object.Part("head").Transform);
        perk.SavedInEnding("Office_Perk");
        // A character is visible once placed, but on this visit Perk starts under the CEO's hat.
        if (OfficeVisits.IsEnding)
            Place("Perk's hiding", Root, new ToggleTimer { _waitTime = 0.1f, _startOnEnable = true, _timerCompleteDelegate = PerkHides });
    }

    /// <summary>The player brings the trophy in the pack. If it gets lost, it comes back to the desk, where the CEO waits for it.</summary>
    void PlaceTrophies()
    {
        var key = _key = PlaceTrophy(OfficeItems.Key, new Vector3(-0.16f, 1, 6.85f));
        key.Object.Add(new VXInstanceID { _Data = OfficeIds.MagicKey });
        key.Object.Add(new MagicKey { _GemRenderer = key.Object.Part("trophy_key_gem").Get<MeshRenderer>()!, _gemGlowColor = Color.Hex("#FFCF5A") });
        // The key fits two places, the CEO's hand and the lock of the book, and only the lock is
        // marked as final.
        key.Fits(new AttachSettings { _AttachPoint = OfficeItems.CEOHand }, new AttachSettings { _AttachPoint = OfficeItems.BookLock, _finalAttachPoint = true });

        if (OfficeVisits.IsEnding)
        {
            key.Object.Add(new StartDisabled());
            // Takes the very spot of the key, which is disabled at the start of this visit, so the
            // two don't collide. It fits the hand but not the lock.
            var cube = PlaceTrophy(OfficeItems.Cube, new Vector3(-0.16f, 1, 6.85f));
            SixSidedCipher.AddTo(cube.Fits(new AttachSettings { _AttachPoint = OfficeItems.CEOHand }), onShake: ShakeCube);
        }

        Place("Trophies", Root, new MacGuffinGranter { _MacGuffinRoster = Trophies.Roster, _CEOHandAttachPoint = _ceo.GetBodyAttachPoint(BodyPart.HandRight) });
    }

    /// <summary>
    /// The position is relative to the room's root. The kind's name also picks the node in the
    /// trophy model, so the two must match.
    /// </summary>
    Item PlaceTrophy(ItemData kind, Vector3 position)
    {
        var trophy = new SceneObject(kind.Name) { Transform = { Position = Root.PointToWorld(position) } };
        Model.Load(Trophies.MODEL).Place(kind.Name, trophy.Transform).Name = CubeGraph.ART;
        trophy.SetLayer(GameLayers.INTERACTABLE);
        trophy.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f });
        // Bans the cabin and each teleport point except the desk, which leaves the desk as the
        // place where a lost trophy comes back. A new point in TeleportPoints is banned without
        // further work.
        trophy.Add(new VXPhysicsInteractiveObject { _bannedRetrievalPoints = [CabinPoint, .. TeleportPoints.Where(point => point != PointData(DESK))] });
        trophy.Add(new LooseObjectSFX());
        trophy.Add(new BlobShadow());
        return trophy.MakeItem(kind.Name);
    }
}
