/// <summary>Sets up the player's locomotion: gaze teleport and stick turning.</summary>
internal static class PlayerLocomotion
{
    // Metres.
    const float BEACON_RADIUS = 0.32f;
    const float BEACON_HEIGHT = 1.5f;
    const int SIDES = 40;

    /// <summary>
    /// Inactive points take this colour and hidden ones the blocked colour, both with alpha 0, so
    /// each differs from its visible counterpart in alpha alone.
    /// </summary>
    static readonly Color _availableColor = Palette.Player;
    static readonly Color _blockedColor = Color.Hex("#FF4F6D");

    /// <summary>Teleport point colours for each accessibility state.</summary>
    public static VXTeleportAccessibilityData Accessibility =>
        Asset("Places", static name => new VXTeleportAccessibilityData
        {
            Name = name,
            _Settings =
            [
                new(VXTeleportPoint.Accessibility.Available, _availableColor),
                new(VXTeleportPoint.Accessibility.Blocked, _blockedColor),
                new(VXTeleportPoint.Accessibility.Hidden, _blockedColor.WithAlpha(0)),
                new(VXTeleportPoint.Accessibility.Inactive, _availableColor.WithAlpha(0)),
            ],
        });

    /// <summary>
    /// Without culling, the far wall of the cylinder shows through the near one, and the light is
    /// visible from inside. As it writes no depth, the sorting orders in PlaceBeacon decide what is
    /// drawn over what.
    /// </summary>
    static Material BeaconMaterial => Asset("Beacon", static name => new Material(name)
        {
            Name = name,
            Queue = Material.TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Alpha,
            CullMode = CullMode.None,
            WritesDepth = false,
        });

    public static void Place()
    {
        // Pressing a stick aims the teleport; pushing it sideways turns.
        var aim = new SceneObject("Gaze").Add(
            new TeleportAim { attachParams = { nodeToAttachWith = VXNode.Head }, selectButton = VXInput.Button.Joystick }
        );
        // Both components sit on one object and need the aim, which is why the gaze object is made
        // first.
        new SceneObject("Teleport feedback").Add(new TeleportRefusalNotice { Aim = aim }).Object.Add(new TeleportMarkers { Aim = aim });

        var turning = new SceneObject("Turning");
        turning.Add(new PlayerSnapTurnController());
        turning.Add(new PlayerSmoothTurnController());
        PlaceBeacon();
    }

    static void PlaceBeacon()
    {
        var beacon = new SceneObject("Beacon");
        var light = new SceneObject("Light", beacon.Transform).Add(
            new MeshRenderer
            {
                Mesh = Run.Get<BeaconGeometry>().BeaconMesh,
                Material = BeaconMaterial,
                SortingOrder = TeleportMarkers.SORTING_ORDER + 1,
            }
        );
        // The sparks start within 0.256 m of the centre, inside the bright ring, and an angle of 0
        // keeps them from spreading. They travel between 0.45 m and 1.05 m, so they die below the
        // top of the light. About 11 are alive at a time: 9 a second, for 1.25 seconds on average.
        var sparks = new SceneObject("Sparks", beacon.Transform).Add(
            new ParticleSystem
            {
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.8f * BEACON_RADIUS,
                    Angle = 0,
                },
                Rate = 9,
                IsLooping = true,
                IsLocal = true,
                Lifetime = new(1, 1.5f),
                Speed = new(0.45f, 0.7f),
                Size = new(0.06f, 0.11f),
                SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (0.7f, 0.9f), (1, 0)),
                Sprites = [Sprite.DISC, Run.Get<TeleportMarkers.MarkerSprites>().Cross],
                SortingOrder = TeleportMarkers.SORTING_ORDER + 2,
            }
        );
        // Added last, because it needs both the light and the sparks.
        beacon.Add(new VXTeleportBeacon { _BeaconRenderer = light, _Particles = sparks });
    }

    sealed class BeaconGeometry
    {
        /// <summary>A bright ring on the floor with a pale disc inside, and a cylinder of light that fades upwards.</summary>
        public Mesh BeaconMesh { get; } = CreateMesh();

        static Mesh CreateMesh()
        {
            // The lathe profile runs from the centre outwards, then up. Radius and height are in metres.
            const float SURFACE_OFFSET = TeleportMarkers.SURFACE_OFFSET + 0.006f; // against z-fighting
            // Index of the first profile entry that belongs to the wall. Entries before it lie
            // flat and get upward normals; the rest get outward ones. Adding or removing a floor
            // entry means changing this number too.
            const int FIRST_WALL_RING = 4;
            (float Radius, float Height, float Alpha)[] profile =
            [
                (0, SURFACE_OFFSET, 0.1f),
                (0.86f * BEACON_RADIUS, SURFACE_OFFSET, 0.35f),
                (0.87f * BEACON_RADIUS, SURFACE_OFFSET, 1),
                (1.08f * BEACON_RADIUS, SURFACE_OFFSET, 1),
                (BEACON_RADIUS, SURFACE_OFFSET, 0.75f),
                (BEACON_RADIUS, 0.3f * BEACON_HEIGHT, 0.4f),
                (BEACON_RADIUS, BEACON_HEIGHT, 0),
            ];
            var vertices = new List<Vertex>();
            var triangles = new List<int>();
            // Runs one column past the last side: column 40 repeats the positions of column 0, so
            // the triangles below need no wrap-around. That makes 41 columns of 7 vertices, 287 in
            // all.
            for (var side = 0; side <= SIDES; side++)
            {
                // The sine comes first, so column 0 points along +Z and column 10 along +X.
                var (x, z) = MathF.SinCos(side * MathF.Tau / SIDES);
                for (var i = 0; i < profile.Length; i++)
                {
                    var (radius, height, alpha) = profile[i];
                    var normal = i < FIRST_WALL_RING ? Vector3.UnitY : new Vector3(x, 0, z);
                    vertices.Add(new Vertex(new Vector3(x * radius, height, z * radius), normal, Color.WHITE.WithAlpha(alpha)));
                }
            }

            for (var side = 0; side < SIDES; side++)
            {
                for (var ring = 0; ring < profile.Length - 1; ring++)
                {
                    // Skips the band between the ring's outer edge and the foot of the wall. It
                    // would lie flat at the same height as the ring and cover its outer part a
                    // second time.
                    if (ring == FIRST_WALL_RING - 1)
                        continue;

                    // Vertices are stored column by column. For side 2 and ring 1, first is 15 and
                    // next is 22, which gives the triangles 15, 16, 23 and 15, 23, 22. At ring 0
                    // both columns start in the centre, so the second triangle has no area there.
                    var first = side * profile.Length + ring;
                    var next = first + profile.Length;
                    triangles.AddRange([first, first + 1, next + 1, first, next + 1, next]);
                }
            }

            return Mesh.Of("Beacon", [.. vertices], [.. triangles]);
        }
    }
}
