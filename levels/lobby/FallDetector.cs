/// <summary>Reports when an item from the counter lands on the reception's floor.</summary>
internal sealed class FallDetector : Component
{
    const float MAX_HEIGHT = 0.65f;                // metres above the floor; well below the counter

    // An item that a save restores on the floor does not count as a new fall.
    const float IGNORE_AFTER_LOAD = 1;              // seconds

    internal required Floor Floor;

    bool _hasFallen;

    /// <summary>Raised once per fall, when the item lands.</summary>
    public event Action<Transform>? Fallen;

    bool IsLow => Transform.Position.Y - Floor.Transform.Position.Y < MAX_HEIGHT;

    protected override void OnTick() => _hasFallen &= IsLow;

    protected override void OnContactEnter(in Contact contact)
    {
        if (_hasFallen || !IsLow)
            return;

        _hasFallen = true;
        var isInRoom = Floor.Contains(Transform.Position) && ElevatorManager.ActiveElevator?.IsInsideElevator(Transform.Position) != true;
        if (isInRoom && Time.SinceLoad > IGNORE_AFTER_LOAD)
            Fallen?.Invoke(Transform);
    }
}
