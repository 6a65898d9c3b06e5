namespace Vorlix.InteractionSystem;

/// <summary>Draws a pointer's ray as a beam. Needs the pointer and a <see cref="Line"/> on the same object.</summary>
internal sealed class VXLaserPointer : Component
{
    const float EASING_RATE = 10; // per second

    /// <summary>The beam's length as a fraction of the distance to the reticle.</summary>
    internal float targetDistance = 1;

    // Metres.
    internal float maxDistance = 2;
    internal float minDistance = 0.1f;
    internal float startDistance = 0.05f;

    internal Color startColor = Color.WHITE;
    internal Color endColor = Color.WHITE.WithAlpha(0);
    internal bool applyEasing;

    VXInteractorReticleCaster _reticleCaster = null!;
    Line _lineRenderer = null!;
    float _easedDistance;

    protected override void OnCreate()
    {
        _reticleCaster = Object.Get<VXInteractorReticleCaster>()!;
        _lineRenderer = Object.Get<Line>()!;
        _lineRenderer.ColorGradient = new Gradient((0, startColor), (1, endColor));
        _lineRenderer.SetPoints(Vector3.Zero, Vector3.Zero);
        _reticleCaster.Events.OnInteractorPaused.Subscribe(isPaused => _lineRenderer.Enabled = !isPaused);
    }

    /// <summary>If the controller also has a hand, the beam starts hidden until the pointer is resumed.</summary>
    protected override void OnStart()
    {
        if (VXInteractorManager.instance.GetInteractor(VXInteractorType.Hand, _reticleCaster.controller) is not null)
            _lineRenderer.Enabled = false;
    }

    protected override void OnTick()
    {
        var target = _reticleCaster.GetLastDistance() * targetDistance;
        target = Math.Max(minDistance, Math.Min(target, maxDistance));
        _easedDistance = applyEasing ? float.Lerp(_easedDistance, target, Math.Min(1, Time.Delta * EASING_RATE)) : target;

        var source = _reticleCaster.GetPointerSourceTransform();
        var points = _lineRenderer.Points;
        points[0] = source.Position + source.Forward * startDistance;
        points[1] = source.Position + source.Forward * _easedDistance;
    }
}
