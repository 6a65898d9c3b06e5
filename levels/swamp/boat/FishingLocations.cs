/// <summary>
/// The places along a spline where the boat can fish. Bait that falls into the water chooses the one nearest to it along the way.
/// </summary>
internal sealed class FishingLocations : Component
{
    const int SETUP_ITERATIONS = 100,
        SPLASH_ITERATIONS = 10;

    /// <summary>In the order in which the spline passes them.</summary>
    internal required BoatLocation[] _Locations;

    internal required Spline _Spline;

    /// <summary>What makes the boat come.</summary>
    internal required ItemData[] _AcceptibleItems;

    internal readonly Listeners _Listeners = new();

    int _lastClosestLocation = -1;

    /// <summary>Runs with the chosen location and the place of the splash.</summary>
    public static VXCallback<BoatLocation, Vector3> OnFishingLocationDetermined => Run.Get<State>().LocationDetermined;

    /// <summary>Runs when bait falls in where the boat lies already, or is on its way to.</summary>
    public VXCallback OnBaitAtBoat { get; } = new();

    public Spline Spline => _Spline;

    public bool IsAcceptibleItem(Item item) => Array.IndexOf(_AcceptibleItems, item.Data) >= 0;

    /// <summary>Returns -1 if there are no locations.</summary>
    public int GetClosestLocationIndexToPoint(Vector3 point)
    {
        _Spline.GetClosestPoint(point, SPLASH_ITERATIONS, out _, out var alpha);
        var (closest, minDifference) = (-1, float.PositiveInfinity);
        for (var i = 0; i < _Locations.Length; i++)
        {
            var difference = MathF.Abs(alpha - _Locations[i].SplineAlpha);
            if (difference < minDifference)
                (closest, minDifference) = (i, difference);
        }

        return closest;
    }

    /// <param name="setAsLastClosestLocation">Keeps the next splash there from announcing the location again.</param>
    public BoatLocation GetClosestLocationToPoint(Vector3 point, bool setAsLastClosestLocation) =>
        GetLocation(GetClosestLocationIndexToPoint(point), setAsLastClosestLocation);

    /// <param name="locationIndex">Clamped, since it may come from a saved game.</param>
    /// <inheritdoc cref="GetClosestLocationToPoint"/>
    public BoatLocation GetLocation(int locationIndex, bool setAsLastClosestLocation)
    {
        var index = Math.Clamp(locationIndex, 0, _Locations.Length - 1);
        if (setAsLastClosestLocation)
            _lastClosestLocation = index;

        return _Locations[index];
    }

    public void OnItemHitWater(Item? item)
    {
        if (item is null || !IsAcceptibleItem(item))
            return;

        var splash = item.Transform.Position;
        var index = GetClosestLocationIndexToPoint(splash);
        if (index == _lastClosestLocation)
        {
            OnBaitAtBoat.Run();
            return;
        }

        _lastClosestLocation = index;
        OnFishingLocationDetermined.Run(_Locations[index], splash);
    }

    protected override void OnCreate()
    {
        _Spline.UpdateSpline();
        for (var i = 0; i < _Locations.Length; i++)
        {
            _Spline.GetClosestPoint(_Locations[i].HighLocation.Position, SETUP_ITERATIONS, out _, out var alpha);
            _Locations[i].Init(alpha, i);
        }
    }

    protected override void OnEnable() => Hear(_Listeners.OnItemHitWater, OnItemHitWater);

    internal sealed class BoatLocation
    {
        /// <summary>Where the boat floats. Only its place on the map and its yaw are used.</summary>
        internal required Transform _HighLocation;

        /// <summary>Where the boat rests on the bottom.</summary>
        internal required Transform _LowLocation;

        internal bool _useLowLocationRotation;

        /// <summary>At low water the boat lies on the gator here.</summary>
        internal bool _isGatorLocation;

        public Transform HighLocation => _HighLocation;

        public Transform LowLocation => _LowLocation;

        public bool UseLowLocationRotation => _useLowLocationRotation;

        public bool IsGatorLocation => _isGatorLocation;

        public int Index { get; set; }

        /// <summary>The spline's parameter at the point nearest to <see cref="HighLocation"/>.</summary>
        public float SplineAlpha { get; set; }

        public void Init(float splineAlpha, int index) => (SplineAlpha, Index) = (splineAlpha, index);
    }

    internal sealed class Listeners
    {
        public ItemEventData? OnItemHitWater;
    }

    sealed class State
    {
        public VXCallback<BoatLocation, Vector3> LocationDetermined { get; } = new();
    }
}
