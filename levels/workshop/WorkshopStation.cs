/// <summary>
/// One alcove of the workshop: 3 m wide and 3.2 m high, with a bench 2.2 m wide and 0.8 m deep. Positions are local to
/// <see cref="Bench"/>: the player stands at z = -0.85 and looks along +Z, the floor is at y = -0.9, the back wall at z = 0.9.
/// </summary>
internal abstract class WorkshopStation : SceneBuilder
{
    /// <summary>The centre of the bench's top.</summary>
    protected Transform Bench { get; private set; } = null!;

    /// <summary>Where the player stands to work here, called after floor and title: <c>Workshop_Kitchen</c>.</summary>
    protected VXTeleportPoint TeleportPoint { get; private set; } = null!;

    /// <summary>The class name without "Station".</summary>
    public string Title => Name[..^"Station".Length];

    /// <summary>A station without a bench has the bare floor, for people to stand and walk on.</summary>
    public virtual bool HasBench => true;

    /// <summary>Metres from the centre of the bench to the teleport point.</summary>
    public virtual float StandingDistance => 0.85f;

    /// <summary>Degrees by which the player looks down on arrival.</summary>
    public virtual float ViewPitch => HasBench ? 32 : 4;

    public void BuildAt(Transform bench, VXTeleportPoint teleportPoint)
    {
        (Bench, TeleportPoint) = (bench, teleportPoint);
        Build();
    }

    /// <summary>Makes an empty child of the bench, to place a model or a control at.</summary>
    protected Transform Locator(string name, float x, float y, float z, float yaw = 0)
    {
        var locator = Place(name, Bench).Transform;
        (locator.LocalPosition, locator.LocalRotation) = (new Vector3(x, y, z), Rotations.Euler(0, yaw, 0));
        return locator;
    }
}
