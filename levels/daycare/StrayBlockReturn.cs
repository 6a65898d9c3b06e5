/// <summary>Puts one of the robot's blocks back on its table when it has lain beside it for a while. No hand can reach it there.</summary>
internal sealed class StrayBlockReturn : Component
{
    const float PATIENCE = 2.5f; // seconds

    // Metres.
    const float FALLEN = 0.1f; // below its start
    const float DROP_HEIGHT = 0.45f; // enough to land on top of the other three

    internal required Item _Block;
    internal required Template _Poof;

    Pose _home;
    float _straySeconds;

    protected override void OnCreate() => _home = new Pose(Transform.Position, Transform.Rotation);

    protected override void OnTick()
    {
        var isStray = Transform.Position.Y < _home.Position.Y - FALLEN && !_Block.InteractiveObject.HasInteractor();
        _straySeconds = isStray ? _straySeconds + Time.Delta : 0;
        if (_straySeconds < PATIENCE)
            return;

        ItemEffects.Spawn(_Poof, Transform.Position);
        _Block.InteractiveObject.PutBack(_home with { Position = _home.Position + DROP_HEIGHT * Vector3.UnitY });
    }
}
