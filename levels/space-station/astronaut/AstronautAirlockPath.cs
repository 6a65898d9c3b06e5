using static CharacterBase;

/// <summary>The astronaut's way from the window through the airlock. His place inside the station is the object's last child.</summary>
internal sealed class AstronautAirlockPath : Component
{
    internal required Waypoint[] _Waypoints;

    /// <summary>The path's object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>("SpaceStation_AirlockPath");

    public int WaypointsCount { get; private set; }

    public Waypoint GetWaypoint(int index) => _Waypoints[index];

    protected override void OnCreate() => WaypointsCount = _Waypoints.Length;

    /// <param name="_actionWhenTravellingToThis">What the astronaut does as he sets off for this point.</param>
    /// <param name="_facePointWhenMovingToIt">Turns to the point before he sets off.</param>
    /// <param name="_orientToPointBeforeArriving">
    /// Turns into the point's own direction on the way, from <paramref name="_normalizedOrientationStartTime"/> on.
    /// </param>
    internal sealed record Waypoint(
        Transform _transform,
        AstronautCharacter.MovementType _movementType,
        MovementEasing _movementEasing = MovementEasing.EaseInOut,
        EnterAirlockAstronautBehavior.Action _actionWhenTravellingToThis = EnterAirlockAstronautBehavior.Action.None,
        bool _facePointWhenMovingToIt = false,
        bool _orientToPointBeforeArriving = false,
        float _normalizedOrientationStartTime = 0,
        [property: Raises] BasicEventData? _onArrivedAtWaypoint = null
    );
}
