/// <summary>The Earth, as the station sees it: with one pond, which follows the tide, and the boat where it now is.</summary>
internal sealed class SpaceStationEarth : Component
{
    // Seconds.
    const float TIDE_TIME = 4,
        BOAT_TIME = 2;

    /// <summary>Where the moon belongs.</summary>
    internal required Transform _MoonOrbitLocation;

    internal required Transform _Pond,
        _Boat;

    /// <summary>By the swamp's fishing locations.</summary>
    internal required Vector3[] _boatPlaces;

    /// <summary>Metres by which the pond's surface falls when the moon is far away.</summary>
    internal float _ebb = 0.9f;

    Vector3 _highWater;
    bool _isHigh = true;

    public Transform MoonOrbitLocation => _MoonOrbitLocation;

    public void RaiseWater() => SetTide(true);

    public void LowerWater() => SetTide(false);

    public void MoveBoat(int location) =>
        Tween.LocalPosition(_Boat, _boatPlaces[Math.Clamp(location, 0, _boatPlaces.Length - 1)], BOAT_TIME).Ease(Ease.InOutSine);

    protected override void OnCreate() => _highWater = _Pond.LocalPosition;

    void SetTide(bool isHigh)
    {
        if (isHigh == _isHigh)
            return;

        _isHigh = isHigh;
        Tween.LocalPosition(_Pond, _highWater - (isHigh ? 0 : _ebb) * Vector3.UnitY, TIDE_TIME).Ease(Ease.InOutSine);
    }
}
