/// <summary>A brush in the <see cref="HandPresentsMachine"/>. It turns about its X axis while the machine changes the hands.</summary>
internal sealed class HandPresentsRoller : Component
{
    internal required HandPresentsMachine _Machine;
    internal float _speed; // degrees a second

    protected override void OnTick()
    {
        if (_Machine.IsChanging)
            Transform.LocalRotation *= Rotations.Euler(_speed * Time.Delta, 0, 0);
    }
}
