using static VXLODObject;

/// <summary>
/// One part of the museum, with a model of its own that stands at the museum's origin. Parent what it holds under <see cref="Root"/>: from
/// the wing's own teleport points all of that is drawn, from those that look into it only what is large from there,
/// and from elsewhere nothing.
/// </summary>
internal abstract class MuseumWing(Museum museum) : RoomPart(museum)
{
    // A model may have all three. As seen from outside the wing, the coarse shell replaces the set, and where hardly anything of it is in
    // view, the glimpse replaces the shell.
    const string SET = "set",
        SHELL = "shell",
        GLIMPSE = "glimpse";

    // Least size over distance. The smallest thing that must show from the lobby is the key on the mummy's hat.
    const float SMALLEST_SEEN = 0.012f;

    Transform _root = null!;

    protected Museum Museum { get; } = museum;

    protected override Transform Root => _root;

    /// <summary>The wing's model, including its locators.</summary>
    protected SceneObject Set { get; private set; } = null!;

    protected abstract string SetModel { get; }

    /// <summary>
    /// The elevator opens into this wing. The shell is made for the other wings, and would be full of holes as seen from the cabin.
    /// </summary>
    protected virtual bool IsAtElevator => false;

    public sealed override void Build()
    {
        _root = new SceneObject(GetType().Name, Museum.Root).Transform;
        Set = Model.Load(SetModel).Place(Root);
        SignLettering.Write(Set, SetModel, nameof(Museum));
        Populate();
    }

    /// <summary>Leaves out what can't be seen. Call it once the wing is built.</summary>
    /// <param name="inside">The wing's own teleport points.</param>
    /// <param name="inView">Points from which a part of the wing can be seen.</param>
    /// <param name="glimpsed">Those of them for which the model's glimpse was made.</param>
    public void ShowFrom(VXTeleportPointData[] inside, VXTeleportPointData[] inView, params VXTeleportPointData[] glimpsed)
    {
        VXLODTeleportController.LODTeleportDef[] levels =
        [
            new(LODLevel.Low, glimpsed),
            .. Museum.DetailLevels(inside, [.. inView.Except(glimpsed)]),
        ];
        Root.Object.Add(new ApparentSizeLOD { _medium = SMALLEST_SEEN, _low = 2 * SMALLEST_SEEN });
        Root.Object.Add(new VXLODTeleportController { _defaultLevel = LODLevel.Hidden, _pointOverrides = levels });
        if (Model.Load(SetModel).Find(SHELL) is null)
            return;

        Set.Part(SET).Add(VXLODObject.Of(Set.Part(SET), mid: Set.Part(SHELL), low: glimpsed.Length > 0 ? Set.Part(GLIMPSE) : null));
        var controller = new VXLODTeleportController
        {
            _defaultLevel = LODLevel.Medium,
            _pointOverrides = IsAtElevator ? [new(LODLevel.High, [FloorBuilder.CabinPoint]), .. levels] : levels,
        };
        Set.Part(SET).Add(controller);
    }

    protected abstract void Populate();

    protected override Transform Locator(string name) => Set.Part(name).Transform;

    /// <summary>Adds a component to a new object of the wing.</summary>
    protected T PlaceComponent<T>(string name, T component)
        where T : Component => new SceneObject(name, Root).Add(component);

    /// <summary>Writes a term on a sign of the wing's model, as wide as its locator says.</summary>
    protected Text PlaceText(string locator, string term, Color color, float size) =>
        LocalisedText.Place(Locator(locator), term, color, size, Model.Load(SetModel).Node(locator).Number("width", otherwise: 1));
}
