/// <summary>A plant that answers when the player comes near, by a clip or by a prop with two states.</summary>
internal class ProximityFlora : Component
{
    internal Type _Type;

    /// <summary>Met while the player is near.</summary>
    internal required ConditionChecker _ProximityChecker;

    /// <summary>For <see cref="Type.Animation"/>, with the groups to play.</summary>
    internal LegacyAnimBase? _LegacyAnim;

    internal string _PlayerInProximityGroup = "",
        _PlayerOutOfProximityGroup = "";

    /// <summary>For <see cref="Type.TriggeredObject"/>.</summary>
    internal TriggeredObjectBase? _TriggeredObject;

    protected bool _inProximity;

    int _playerInProximityGroupIndex,
        _playerOutOfProximityGroupIndex;

    public enum Type
    {
        Animation = 0,
        TriggeredObject = 1,
    }

    protected override void OnCreate()
    {
        if (_Type != Type.Animation || _LegacyAnim is null)
            return;

        _playerInProximityGroupIndex = _LegacyAnim.GetGroupIndex(_PlayerInProximityGroup);
        _playerOutOfProximityGroupIndex = _LegacyAnim.GetGroupIndex(_PlayerOutOfProximityGroup);
    }

    protected override void OnEnable() => Hear(_ProximityChecker.OnConditionsUpdated, OnProximityConditionUpdated);

    protected virtual void OnProximityConditionUpdated(bool inProximity)
    {
        _inProximity = inProximity;
        if (_Type == Type.Animation)
            _LegacyAnim?.PlayGroupAsSequenceNoQueue(inProximity ? _playerInProximityGroupIndex : _playerOutOfProximityGroupIndex);
        else if (inProximity)
            _TriggeredObject?.PlayForward();
        else
            _TriggeredObject?.PlayReverse();
    }
}

/// <summary>A flower that also leans its head away from whoever comes near.</summary>
internal sealed class ProximityFlower : ProximityFlora
{
    const float RETURN_TIME = 1; // seconds

    internal required SimpleIKArm _Stem;

    /// <summary>The head, at the tip of the stem.</summary>
    internal required Transform _Flower;

    Vector3 _FlowerStartPos;

    protected override void OnCreate()
    {
        base.OnCreate();
        _FlowerStartPos = _Flower.Position;
    }

    protected override void OnProximityConditionUpdated(bool inProximity)
    {
        base.OnProximityConditionUpdated(inProximity);
        Tween.Kill(_Stem);
        StopRoutines();
        if (inProximity)
            StartRoutine(LeanAway());
        else
            _Stem.ReturnToDefaultPose(RETURN_TIME, Ease.OutQuad);
    }

    IEnumerator LeanAway()
    {
        while (_inProximity)
        {
            yield return VXYielders.EndOfFrame;
            _Stem.InverseKinematics(_FlowerStartPos - Transform.Forward);
        }
    }
}
