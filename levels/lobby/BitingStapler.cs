/// <summary>The stapler. It opens wide for a hand that comes near, and snaps at one that touches it.</summary>
public sealed class BitingStapler : Component
{
    const float OPEN_DISTANCE = 0.24f; // metres
    const float SHUT_ANGLE = 9; // degrees from the jaw's rest pose
    const float OPEN_ANGLE = -20; // degrees from the jaw's rest pose

    Transform _jaw = null!;
    Quaternion _restRotation;
    float _openAmount;
    Routine? _bite;

    protected override void OnCreate()
    {
        _jaw = Object.Part("stapler_jaw").Transform;
        _restRotation = _jaw.LocalRotation;
    }

    protected override void OnTick()
    {
        var target = IsNear(VXInput.Controller.LHandController) || IsNear(VXInput.Controller.RHandController) ? 1 : 0;
        if (_bite is { IsRunning: true } || _openAmount == target)
            return;

        _openAmount = Scalars.Towards(_openAmount, target, 4 * Time.Delta);
        SetJawAngle(OPEN_ANGLE * _openAmount);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (contact.IsWithHand())
            StartOnce(ref _bite, Bite());
    }

    bool IsNear(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller) is { } hand && Vector3.Distance(hand.Transform.Position, Transform.Position) < OPEN_DISTANCE;

    IEnumerator Bite()
    {
        SetJawAngle(SHUT_ANGLE);
        VXAudioManager.PlaySound3DAtTransform("Lever_Detent", Transform);
        try
        {
            yield return Wait.Seconds(0.7f);
        }
        finally
        {
            // Also if the stapler vanishes into the pack with its jaw shut.
            _openAmount = 0;
            SetJawAngle(0);
        }
    }

    void SetJawAngle(float degrees) => _jaw.LocalRotation = _restRotation * Rotations.AxisAngle(Vector3.UnitX, degrees);
}
