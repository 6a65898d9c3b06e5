/// <summary>
/// Hangs a tube between two points. It sags by its slack, swings when an end moves, and costs nothing once it hangs still.
/// </summary>
internal sealed class Rope : Component
{
    const float REST_TOLERANCE = 1e-4f; // metres, and metres per second

    internal required ComputeBezierTube _Tube;
    internal required Transform _Start,
        _End;

    /// <summary>Metres. Ends that are farther apart stretch the rope straight.</summary>
    internal required float _length;

    /// <summary>The world height at which slack comes to lie on a floor.</summary>
    internal float _floorHeight = float.NegativeInfinity;
    internal HarmonicMotion.SpringSettings _spring = new(dampingRatio: 0.2f, frequency: 11);

    Vector3 _shownStart,
        _shownEnd,
        _belly,
        _bellyVelocity;

    protected override void OnStart()
    {
        _belly = GetRestingBelly();
        _Tube.InitMesh(new BezierCurve());
        Bend();
    }

    protected override void OnLate()
    {
        var rest = GetRestingBelly();
        var hangsStill =
            Vector3.Distance(_belly, rest) + _bellyVelocity.Length() < REST_TOLERANCE
            && (_shownStart, _shownEnd) == (_Start.Position, _End.Position);
        if (hangsStill || Time.Delta == 0)
            return;

        HarmonicMotion.Calculate(ref _belly, ref _bellyVelocity, rest, _spring.MotionParams);
        Bend();
    }

    /// <summary>The middle of the hanging rope, by an approximation that is exact for a taut rope and for one whose ends meet.</summary>
    Vector3 GetRestingBelly()
    {
        var span = Vector3.Distance(_Start.Position, _End.Position);
        var sag = MathF.Sqrt(Math.Max(0, _length * _length - span * span)) * float.Lerp(0.5f, 0.433f, Math.Min(span / _length, 1));
        return (_Start.Position + _End.Position) / 2 - Vector3.UnitY * sag;
    }

    void Bend()
    {
        (_shownStart, _shownEnd) = (_Start.Position, _End.Position);
        // The middle of a cubic curve moves three quarters as far as its two handles.
        var pull = (_belly - (_shownStart + _shownEnd) / 2) / 0.75f;
        _Tube.SetBezierPoints(_shownStart, HandleAt(0.25f), HandleAt(0.75f), _shownEnd);

        // The curve stays above the lowest of its points.
        Vector3 HandleAt(float share)
        {
            var handle = Vector3.Lerp(_shownStart, _shownEnd, share) + pull;
            return handle with { Y = Math.Max(handle.Y, _floorHeight) };
        }
    }
}
