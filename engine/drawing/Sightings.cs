/*
 * Lists what one camera draws in a frame, sorted by a 64-bit key. Gather empties the lists, drops
 * renderers that the camera masks out, doesn't see or has hidden behind an occluder, and adds an
 * entry for each mesh part with something to show. Entries stay where they were found; only the
 * pairs of key and number are sorted, and the indexer looks an entry up through them. Count, the
 * indexer and IsInSight answer for the latest Gather, so that has to run first.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One part of a mesh that a camera has in sight, with all that drawing it takes.</summary>
internal struct Sighting
{
    public PropertyBlock Own;
    /// <summary>
    /// Null unless bones bend the mesh; Place is then the identity.
    /// </summary>
    public SkinnedRenderer? Skin;
    public Mesh Mesh;
    public MeshPart Part;
    public MaterialUse Use;
    public int Style;
    public Matrix4x4 Place;
    public float Reflections;
    public bool IsFading, IsMirrored;
}

/// <summary>What one camera has in sight, in the order of drawing: solid things so that alike follows alike, then the rest from back to front.</summary>
internal sealed class Sightings(Styles styles)
{
    /// <summary>
    /// Twelve bits, the room that both kinds of key leave for the queue. A larger one would spill
    /// into the bits above it.
    /// </summary>
    const int LARGEST_QUEUE = 4095;

    // Metres from corner to corner.
    const float ROOM = 5;

    readonly List<Sighting> _found = [];
    // The number keeps equals in the order they were found: the parts of a canvas lie at one distance, yet over each other.
    readonly List<(ulong Key, int Number)> _order = [];
    readonly List<BlindSpot> _blindSpots = [];
    readonly PropertyBlock _nothing = new();
    readonly Mesh _dome = MakeDome();
    View _view;

    public int Count => _found.Count;

    /// <summary>
    /// Points into the list's own memory, so it must not be kept beyond the next Gather.
    /// </summary>
    public ref readonly Sighting this[int place] => ref CollectionsMarshal.AsSpan(_found)[_order[place].Number];

    public void Gather(Camera camera, in View view, in Moment moment, Drawing shown)
    {
        _view = view;
        _found.Clear();
        _order.Clear();
        _blindSpots.Clear();
        if (camera.UsesOcclusionCulling)
        {
            foreach (var occluder in shown.Occluders)
                _blindSpots.Add(new BlindSpot(occluder, view.Eye));
        }

        for (var i = 0; i < shown.Renderers.Count; i++)
        {
            var renderer = shown.Renderers[i];
            if ((camera.Mask & (1u << renderer.Object.Layer)) == 0)
                continue;

            try
            {
                Gather(renderer, camera, moment, shown.Probes);
            }
            catch (Exception exception)
            {
                // A renderer that fails loses only the parts not yet added; the others are still
                // drawn.
                Log.Exception(exception, renderer);
            }
        }

        if (camera.ClearMode == ClearMode.Sky && Surroundings.SkyMaterial is { } sky)
            Add(new Sighting { Own = _nothing, Mesh = _dome, Place = Matrix4x4.Identity }, new MeshPart(0, _dome.Triangles.Length), sky, order: 0, distance: 0);

        _order.Sort();
    }

    public bool IsInSight(in Bounds bounds)
    {
        if (!_view.Sees(bounds))
            return false;

        // Spots are asked one at a time: a box that only two of them together would cover stays in
        // sight.
        foreach (ref readonly var spot in CollectionsMarshal.AsSpan(_blindSpots))
        {
            if (spot.Hides(bounds))
                return false;
        }

        return true;
    }

    void Gather(Renderer renderer, Camera camera, in Moment moment, List<ReflectionProbe> probes)
    {
        if (renderer.Shown is not { } mesh)
            return;

        var skin = renderer is SkinnedRenderer { IsBent: true } bent ? bent : null;
        var place = skin is not null ? Matrix4x4.Identity : renderer.Poses.PlaceOf(renderer, 0, moment);
        var bounds = skin is not null ? renderer.Bounds : mesh.Bounds.In(place);
        if (!IsInSight(bounds))
            return;

        renderer.Prepare(camera);
        // Prepare may change the mesh or take it away, so it is read again. Place and bounds
        // remain those from before.
        mesh = renderer.Shown;
        if (mesh is null)
            return;

        var item = new Sighting
        {
            Own = renderer.Properties,
            Skin = skin,
            Mesh = mesh,
            Place = place,
            Reflections = ReflectionProbe.At(renderer.ProbeAnchor?.Position ?? bounds.Centre, probes),
            IsMirrored = skin is null && place.GetDeterminant() < 0,
        };
        var distance = Vector3.DistanceSquared(bounds.Centre, _view.Eye);
        if (mesh.Parts.Count == 0)
            Add(item, new MeshPart(0, mesh.Triangles.Length), renderer.MaterialFor(0), renderer.SortingOrder, distance);

        for (var i = 0; i < mesh.Parts.Count; i++)
            Add(item, mesh.Parts[i], renderer.MaterialFor(i), renderer.SortingOrder, distance);
    }

    /// <summary>
    /// The item comes by value, so each part fills in its own copy.
    /// </summary>
    void Add(Sighting item, MeshPart part, Material material, int order, float distance)
    {
        var use = material.Use;
        use.Refresh(styles);
        var visibility = use.Visibility(item.Own);
        if (part.Count == 0 || visibility <= 0)
            return;

        var style = use.StyleFor(item.Own, styles);
        // A solid material at visibility 0.5 fades; from 0.999 on it stays solid, and one that is
        // see-through already keeps its style.
        var isFading = visibility < 0.999f && use.Source.Fades && !use.Style.IsSeeThrough;
        if (isFading)
            style = styles.NumberOf(styles[style] with { Blending = Blending.Alpha });

        (item.Part, item.Use, item.Style, item.IsFading) = (part, use, style, isFading);
        var key = isFading || material.Queue >= Material.FIRST_SORTED_QUEUE
            ? SortedKey(order, isFading ? Material.CLEAR_QUEUE : material.Queue, distance)
            : PlainKey(material.Queue, style, item.Mesh, distance);
        // The count before adding is the index that the item is about to get.
        _order.Add((key, _found.Count));
        _found.Add(item);
    }

    /// <summary>Rooms come last, and the nearest of them first: much of them is hidden by then.</summary>
    static ulong PlainKey(int queue, int style, Mesh mesh, float distance)
    {
        var isRoom = mesh.Bounds.Size.Length() > ROOM;
        // From the top: queue from bit 50, room at 49, style from 32, then distance or mesh. Bit
        // 63 stays clear, which puts these before all sorted keys. Distance decides only between
        // rooms of equal queue and style. Styles that share their low 17 bits merely mix.
        return ((ulong)Math.Clamp(queue, 0, LARGEST_QUEUE) << 50) | (isRoom ? 1ul << 49 : 0) | ((ulong)(style & 0x1FFFF) << 32)
            | (uint)(isRoom ? BitConverter.SingleToInt32Bits(distance) : RuntimeHelpers.GetHashCode(mesh));
    }

    /// <summary>
    /// Order outranks queue, and queue outranks distance. The bits of floats from zero up rise with
    /// their value, so subtracting them puts far things first: a squared distance of 4 gives
    /// 1065353215, and 1 gives 1082130431.
    /// </summary>
    static ulong SortedKey(int order, int queue, float distance) =>
        (1ul << 63) | ((ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 43)
        | ((ulong)Math.Clamp(queue, 0, LARGEST_QUEUE) << 31) | (uint)(int.MaxValue - BitConverter.SingleToInt32Bits(distance));

    /// <summary>A box that is seen from within.</summary>
    static Mesh MakeDome()
    {
        var dome = Mesh.Box(Vector3.One);
        // Reversed, the corners a, b, c run c, b, a, which turns each face inwards.
        dome.WriteTriangles(dome.Triangles.Length).Reverse();
        return dome;
    }
}
