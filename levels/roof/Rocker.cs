/// <summary>Swings its object to and fro about the pose that it was placed in.</summary>
internal sealed class Rocker : Component
{
    /// <summary>How far it swings to either side, about each axis.</summary>
    internal Vector3 _degrees;

    internal float _period = 1; // seconds

    Quaternion _rest;
    float _time;

    protected override void OnCreate() => _rest = Transform.LocalRotation;

    protected override void OnTick()
    {
        _time = (_time + Time.Delta) % _period;
        var angles = _degrees * MathF.Sin(MathF.Tau * _time / _period);
        Transform.LocalRotation = _rest * Rotations.Euler(angles.X, angles.Y, angles.Z);
    }
}
