using Vorlix;

/// <summary>The stapler. It opens wide for a hand that comes near, and snaps at one that touches it.</summary>
public sealed class BitingStapler : Component
{
    const float OPEN_DISTANCE = 0.24f;               // metres
    const float SHUT_ANGLE = 9, OPEN_ANGLE = -20;    // degrees from the jaw's rest pose

    Transform _jaw = null!;
    Quaternion _restRotation;
    float _openAmount;
    bool _isBiting;

    protected override void OnCreate()
    {
        _jaw = Object.Part("stapler_jaw").Transform;
        _restRotation = _jaw.LocalRotation;
    }

    protected override void OnTick()
    {
        var target = IsNear(VXInput.Controller.LHandController) || IsNear(VXInput.Controller.RHandController) ? 1 : 0;
        if (_isBiting || _openAmount == target)
            return;

        _openAmount = Scalars.Towards(_openAmount, target, 4 * Time.Delta);
        SetJawAngle(OPEN_ANGLE * _openAmount);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (!_isBiting && contact.IsWithHand())
            StartRoutine(Bite());
    }

    bool IsNear(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller) is { } hand && Vector3.Distance(hand.Transform.Position, Transform.Position) < OPEN_DISTANCE;

    IEnumerator Bite()
    {
        _isBiting = true;
        SetJawAngle(SHUT_ANGLE);
        VXAudioManager.PlaySound3DAtTransform("Lever_Detent", Transform);
        yield return Wait.Seconds(0.7f);
        (_openAmount, _isBiting) = (0, false);
        SetJawAngle(0);
    }

    void SetJawAngle(float degrees) => _jaw.LocalRotation = _restRotation * Rotations.AxisAngle(Vector3.UnitX, degrees);
}
