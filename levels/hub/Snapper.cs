/// <summary>The stapler. It opens wide for a hand that comes near, and snaps at one that touches it.</summary>
public sealed class Snapper : Component
{
    const float CURIOUS = 0.24f;              // metres
    const float SHUT = 9, YAWN = -20;         // degrees from where the jaw was made

    Transform _jaw = null!;
    Quaternion _rest;
    float _open;
    bool _isBiting;

    protected override void OnCreate()
    {
        _jaw = Object.Part("stapler_jaw").Transform;
        _rest = _jaw.LocalRotation;
    }

    protected override void OnTick()
    {
        var wanted = Run.Get<Gloves>().IsOneNear(Transform.Position, CURIOUS) ? 1 : 0;
        if (_isBiting || _open == wanted)
            return;

        _open = Scalars.Towards(_open, wanted, 4 * Time.Delta);
        Turn(YAWN * _open);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (!_isBiting && contact.IsByHand())
            StartRoutine(Bite());
    }

    IEnumerator Bite()
    {
        _isBiting = true;
        Turn(SHUT);
        Sound.Play("Lever_Detent", Transform);
        yield return Wait.Seconds(0.7f);
        (_open, _isBiting) = (0, false);
        Turn(0);
    }

    void Turn(float degrees) => _jaw.LocalRotation = _rest * Rotations.About(Vector3.UnitX, degrees);
}
