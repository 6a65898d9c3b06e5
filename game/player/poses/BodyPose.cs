/// <summary>A way to hold head and hands. Only their rotations count, not where they are.</summary>
internal sealed class BodyPose
{
    internal required BodyPartTarget[] _bodyTargets;

    /// <inheritdoc cref="BodyPartTarget.Init"/>
    public void InitTargets(float marginOfError)
    {
        foreach (var target in _bodyTargets)
            target.Init(marginOfError);
    }

    /// <summary>Whether every target is matched.</summary>
    public bool CheckForMatch() => Array.TrueForAll(_bodyTargets, static target => target.CheckForMatch());

    /// <summary>The first target that tracks the part, or null.</summary>
    public BodyPartTarget? GetBodyPartTarget(VXInput.Controller part)
    {
        foreach (var target in _bodyTargets)
        {
            if (target.DoesTrackBodyPart(part))
                return target;
        }

        return null;
    }
}

/// <summary>A rotation that one of several body parts must take.</summary>
internal sealed class BodyPartTarget
{
    /// <summary>Stands for the head among the tracked parts.</summary>
    public const VXInput.Controller HEAD = VXInput.Controller.None;

    // Lets an exact alignment pass a margin of 0 in spite of rounding.
    const float ROUNDING = 1e-6f;

    internal required Transform _targetTransform;
    internal required VXInput.Controller[] _trackedBodyParts;

    /// <summary>Which axes are compared: right, up and forward.</summary>
    internal bool _x,
        _y,
        _z;

    float _minAgreement = 1;

    public Transform TargetTransform => _targetTransform;

    /// <param name="errorMargin">How far the cosine between two axes may fall below 1, from 0 to 1.</param>
    public void Init(float errorMargin) => _minAgreement = 1 - errorMargin;

    /// <summary>Whether any tracked part agrees with the target on all compared axes.</summary>
    public bool CheckForMatch()
    {
        var target = _targetTransform;
        for (var i = 0; i < _trackedBodyParts.Length; i++)
        {
            if (
                GetBodyPart(i) is { } part
                && (!_x || Agree(target.Right, part.Right))
                && (!_y || Agree(target.Up, part.Up))
                && (!_z || Agree(target.Forward, part.Forward))
            )
                return true;
        }

        return false;
    }

    /// <summary>The transform of a tracked part; null for a hand that isn't there.</summary>
    public Transform? GetBodyPart(int index) =>
        _trackedBodyParts[index] == HEAD ? VXCameraRig.instance.GetCenter() : HandWatcher.FindHand(_trackedBodyParts[index])?.Transform;

    public bool DoesTrackBodyPart(VXInput.Controller part) => Array.IndexOf(_trackedBodyParts, part) >= 0;

    bool Agree(Vector3 a, Vector3 b) => Math.Clamp(Vector3.Dot(a, b), 0, 1) >= _minAgreement - ROUNDING;
}
