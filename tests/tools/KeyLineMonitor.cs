/// <summary>
/// Looks along while the game is played, and logs as an error a line of keys that rises into the picture, moves over a bubble or what the hands
/// are about, or finds no rest.
/// </summary>
internal sealed class KeyLineMonitor(Visit visit, DesktopInput desk) : PlayMonitor(visit)
{
    const int TICKS_PER_LOOK = 6;
    const float PATIENCE = 1; // seconds that a fault may last
    const float MAX_RISE = 1.5f; // heights of the line
    const float MAX_COVERED = 0.1f; // of a thing, more than from the line's own place
    const float RESTLESS_TIME = 4; // seconds
    const int MAX_MOVES = 4; // in that time

    readonly KeyHintLine _line = new();
    readonly Queue<float> _moves = [];
    Vector2 _shift;
    bool _isMoving;

    public void Look()
    {
        if (Time.Tick % TICKS_PER_LOOK != 0 || Screen.IsCovered || Headset.HeadCamera is not { } camera)
            return;

        _line.Update(desk.Hints.All, new Vector2(1280, 720), TICKS_PER_LOOK * Time.UnscaledDelta);
        CountMoves();
        if (Time.Tick % TICKS_PER_CHECK == 0)
            Judge(PATIENCE, "The line of keys is in the wrong place", _line.IsShown ? FindFault(camera.Transform) : null);
    }

    void CountMoves()
    {
        var shift = _line.Area.Centre - _line.OwnArea.Centre;
        var wasMoving = _isMoving;
        _isMoving = Vector2.Distance(shift, _shift) > 0.005f;
        _shift = shift;
        while (_moves.TryPeek(out var first) && first < Time.UnscaledNow - RESTLESS_TIME)
            _moves.Dequeue();

        if (_isMoving && !wasMoving)
            _moves.Enqueue(Time.UnscaledNow);
    }

    string? FindFault(Transform eyes)
    {
        if (_moves.Count > MAX_MOVES)
            return $"it has moved {_moves.Count} times in {RESTLESS_TIME} seconds";

        if (_shift.Y > MAX_RISE * _line.OwnArea.Size.Y)
            return $"it has risen by {_shift.Y / _line.OwnArea.Size.Y:0.0} times its height";

        foreach (var bubble in Visit.Bubbles)
        {
            if (BubbleMonitor.AreaOf(bubble, eyes) is { } area && IsMovedOver(area))
                return $"it has moved over \"{bubble.Text}\"";
        }

        return FindHidden(AvatarHands.On(isRight: true), eyes) ?? FindHidden(AvatarHands.On(isRight: false), eyes);
    }

    string? FindHidden(IAvatarHand? hand, Transform eyes)
    {
        if ((hand?.Held ?? hand?.Hovered) is not { } thing)
            return null;

        var area = ViewArea.EMPTY;
        foreach (var part in thing.GetAllInChildren<MeshRenderer>())
            area = area.Including(part.Bounds, eyes.ToLocal);

        return IsMovedOver(area) ? $"it has moved over {thing.Name}" : null;
    }

    bool IsMovedOver(in ViewArea area) => area.ShareCoveredBy(_line.Area) > area.ShareCoveredBy(_line.OwnArea) + MAX_COVERED;
}
