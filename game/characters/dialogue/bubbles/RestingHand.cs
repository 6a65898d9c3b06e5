/// <summary>
/// Where the player holds up a hand, to answer or to show something. One that only passes by moves no bubble, nor does one that sways.
/// </summary>
internal sealed class RestingHand
{
    const float SETTLE_TIME = 0.25f; // seconds
    const float SWAY = 0.13f; // metres

    static readonly Vector2 _size = new(0.2f, 0.36f); // metres, with a thumb that points up or down

    Vector2 _place;
    float _seconds;
    ViewArea? _area;

    /// <param name="palm">In the eyes' space. Null if there is none.</param>
    /// <param name="seconds">Since the last update.</param>
    /// <returns>What it covers of the view. Null until it rests.</returns>
    public ViewArea? Update(Vector3? palm, float seconds)
    {
        if (palm is not { } seen)
            return _area = null;

        var place = seen.AsVector2() / seen.Z;
        if (Vector2.Distance(place, _place) > SWAY / seen.Z)
            (_place, _seconds) = (place, 0);

        _seconds += seconds;
        if (_seconds >= SETTLE_TIME && _area?.Centre != _place)
            _area = ViewArea.FromCentre(_place, _size / seen.Z);

        return _area;
    }
}
