/// <summary>An arm that grows along a spline, with a hand at its tip.</summary>
internal sealed class MainMenuArm : Component
{
    const float TURN_RATE = 50; // per second
    const int CLOSEST_POINT_ITERATIONS = 30;

    internal required Spline _Spline;

    /// <summary>The hand is as light as the tube's vertex colour at the tip.</summary>
    internal required SplineTubeRenderer _SplineTubeRenderer;

    internal required Renderer _ArmRenderer,
        _HandRenderer;
    internal required Transform _Hand;

    /// <summary>At least two, in order along the spline. Each gives the hand's up direction there.</summary>
    internal required IReadOnlyList<Transform> _HandOrienationGuides;

    /// <summary>Takes the hand over once the arm has its full length.</summary>
    internal required ParentConstraint _HandConstraint;

    internal float _revealTime = 1; // seconds
    internal float _revealDelay = 1; // seconds
    internal Curve _easeCurve = Curve.Linear((0, 0), (1, 1));

    HandGuide[] _handGuides = [];
    Color _defaultHandColor;
    float _visibility;

    /// <summary>Reports the share of the arm that is drawn, whenever it is set.</summary>
    public VXCallback<float> OnArmVisibilityUpdated { get; } = new();

    /// <summary>Draws the arm back in, from wherever it is.</summary>
    public void Retract(float seconds)
    {
        Tween.Kill(Object.Id);
        _HandConstraint.Enabled = false;
        Tween.Value(_visibility, 0, seconds, visibility => Draw(visibility, instantly: false)).Ease(Ease.InOutQuad).Id(Object.Id);
    }

    /// <summary>The hand's up direction at a parameter of the spline.</summary>
    public Vector3 GetHandOrientation(float alpha)
    {
        for (var i = 1; i < _handGuides.Length; i++)
        {
            var (lower, upper) = (_handGuides[i - 1], _handGuides[i]);
            if (upper.splineAlpha >= alpha)
                return Vectors.Slerp(lower.t.Up, upper.t.Up, Scalars.InverseLerp(lower.splineAlpha, upper.splineAlpha, alpha));
        }

        return _handGuides[^1].t.Up;
    }

    protected override void OnStart()
    {
        _defaultHandColor = _HandRenderer.Color;
        _handGuides = [.. _HandOrienationGuides.Select(MakeGuide)];
        Draw(0, instantly: true);
        Tween
            .Value(0, 1, _revealTime, time => Draw(_easeCurve.Evaluate(time), instantly: false))
            .Ease(Ease.Linear)
            .Delay(_revealDelay)
            .Id(Object.Id)
            .OnComplete(() => _HandConstraint.Enabled = true);
    }

    protected override void OnDisable() => Tween.Kill(Object.Id);

    HandGuide MakeGuide(Transform guide)
    {
        _Spline.GetClosestPoint(guide.Position, CLOSEST_POINT_ITERATIONS, out _, out var alpha);
        return new HandGuide(guide, alpha);
    }

    void Draw(float visibility, bool instantly)
    {
        _visibility = visibility;
        _ArmRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
        var shade = _SplineTubeRenderer._vertColors?.Evaluate(visibility).R ?? 1;
        _HandRenderer.Color = Color.Lerp(Color.BLACK, _defaultHandColor, shade);
        var rotation = Rotations.Look(_Spline.GetTangent(visibility), GetHandOrientation(visibility));
        _Hand.SetPose(
            _Spline.GetPoint(visibility),
            instantly ? rotation : Quaternion.Slerp(_Hand.Rotation, rotation, Math.Min(1, TURN_RATE * Time.Delta))
        );
        OnArmVisibilityUpdated.Run(visibility);
    }

    /// <param name="splineAlpha">The parameter of the spline's point that is nearest to the guide.</param>
    readonly record struct HandGuide(Transform t, float splineAlpha);
}
