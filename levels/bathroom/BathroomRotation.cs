/// <summary>
/// Takes loose things along when the bathroom turns, and lets them fall once it stands. Docked at the club, the room turns away while the
/// player is elsewhere in the club than at the bar.
/// </summary>
internal sealed class BathroomRotation : VXObjectBase
{
    /// <summary>The most bodies that are held at a time.</summary>
    public const int MAX_COLLIDERS = 100;

    const int DANCE_CLUB_ORIENTATION_INDEX = (int)Bathroom.Deck.Tub;
    const float HOLD_TIME = 0.5f; // seconds

    [SoundName]
    const string TURN_SOUND = "Bathroom_Turn";

    internal required FloorRotator _FloorRotator;

    /// <summary>The layers of loose things. Walls would use up the buffer.</summary>
    internal uint _layerMask = Layers.ALL;

    /// <summary>The inside of the room, in its local space.</summary>
    internal Bounds _FloorBounds;

    internal required VXTeleportRegionData _danceClubRegionData;
    internal required VXTeleportPointData _danceClubBarData;

    readonly Collider[] _colliderBuffer = new Collider[MAX_COLLIDERS];
    readonly Body[] _rigidbodyBuffer = new Body[MAX_COLLIDERS];
    readonly Transform?[] _previousParentBuffer = new Transform?[MAX_COLLIDERS];
    readonly Action _releaseAll;
    int _rigidbodyCount;
    Bounds _runtimeBounds;
    bool _bathroomMovedAway;

    public BathroomRotation() => _releaseAll = ReleaseAllRigidbodies;

    /// <summary>Bodies held now.</summary>
    public int HeldCount => _rigidbodyCount;

    /// <param name="extents">The full size, in world space.</param>
    public void UpdateRuntimeBounds(Vector3 center, Vector3 extents) => _runtimeBounds = Bounds.FromCentre(center, extents);

    /// <summary>Makes all loose bodies in the room part of it. Those that are still held from the turn before stay so.</summary>
    public void GrabAllRigidbodies()
    {
        CancelCalls(_releaseAll);
        // What a level restores is placed after the turn.
        if (LevelRestorer.IsRestoring)
            return;

        var count = Space.FindInBox(
            _runtimeBounds.Centre,
            _runtimeBounds.Size,
            Quaternion.Identity,
            _colliderBuffer,
            _layerMask,
            TriggerMode.Ignore
        );
        foreach (var collider in _colliderBuffer.AsSpan(0, count))
        {
            if (_rigidbodyCount == MAX_COLLIDERS)
                return;

            if (collider.Body is not { IsKinematic: false } body || IsInHand(body))
                continue;

            body.IsKinematic = true;
            body.Velocity = body.AngularVelocity = Vector3.Zero;
            _previousParentBuffer[_rigidbodyCount] = body.Transform.Parent;
            body.Transform.SetParent(Transform);
            _rigidbodyBuffer[_rigidbodyCount++] = body;
        }
    }

    public void ReleaseAllRigidbodies()
    {
        for (var i = 0; i < _rigidbodyCount; i++)
        {
            // A body with another parent has been taken or attached in the meantime.
            if (_rigidbodyBuffer[i].Live() is not { } body || body.Transform.Parent != Transform)
                continue;

            body.Transform.SetParent(_previousParentBuffer[i].Live());
            if (!IsInHand(body))
                body.IsKinematic = false;
        }

        _rigidbodyCount = 0;
    }

    protected override void OnCreate() => UpdateRuntimeBounds(Transform.Position + _FloorBounds.Centre, _FloorBounds.Size);

    protected override void OnEnable()
    {
        Hear(_FloorRotator.OnFloorRotateStart, OnRotateStart);
        Hear(_FloorRotator.OnFloorRotateComplete, OnRotateComplete);
        var (club, bar) = (VXTeleportManager.GetRegion(_danceClubRegionData), VXTeleportManager.GetPoint(_danceClubBarData));
        Hear(club?.OnRegionEntered, MoveAway);
        Hear(club?.OnRegionExit, ForgetClub);
        Hear(bar?.OnPointEntered, MoveBack);
        Hear(bar?.OnPointExited, MoveAway);
    }

    static bool IsInHand(Body body) => body.Object.Get<VXInteractiveObjectBase>()?.HasInteractor() == true;

    void OnRotateStart(FloorRotator.RotationSettings from, FloorRotator.RotationSettings to) => GrabAllRigidbodies();

    void OnRotateComplete(FloorRotator.RotationSettings from, FloorRotator.RotationSettings to)
    {
        CancelCalls(_releaseAll);
        CallLater(_releaseAll, HOLD_TIME);
        UpdateRuntimeBounds(
            Transform.Position + Vector3.Transform(_FloorBounds.Centre, to.Rotation),
            Vector3.Abs(Vector3.Transform(_FloorBounds.Size, to.Rotation))
        );
        if (LevelRestorer.IsRestoring)
            return;

        VXAudioManager.PlaySound3DAtTransform(TURN_SOUND, Transform);
        // The index is still that of the orientation being left.
        if (_FloorRotator.CurrentRotationIndex != DANCE_CLUB_ORIENTATION_INDEX)
            VXServiceManager.UnlockAchievement("HVL_BATHROOM");
    }

    void MoveAway()
    {
        if (_FloorRotator.CurrentStateIndex != DANCE_CLUB_ORIENTATION_INDEX)
            return;

        _FloorRotator.Rotate(0);
        _bathroomMovedAway = true;
    }

    void MoveBack()
    {
        if (!_bathroomMovedAway)
            return;

        _FloorRotator.Rotate(DANCE_CLUB_ORIENTATION_INDEX);
        _bathroomMovedAway = false;
    }

    void ForgetClub() => _bathroomMovedAway = false;
}
