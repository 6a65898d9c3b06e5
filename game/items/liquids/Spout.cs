/// <summary>A tap or a lip from which liquid falls straight down. Every tick it wets and fills the body that it lands on.</summary>
internal sealed class Spout : Component
{
    const float MAX_FALL = 3; // metres
    const float MIN_PRESSURE = 0.45f; // of a trickle, relative to the full stream

    internal required WetAction _WetAction;
    internal FillAction? _FillAction;

    /// <summary>Metres by which a target may be off the stream's centre line.</summary>
    internal float _castRadius = 0.015f;

    [SoundName]
    internal string _loopSound = "Water_Loop";

    readonly RaycastHit[] _hits = new RaycastHit[8];
    Voice? _loop;
    float _flow;

    public bool IsPouring => _flow > 0;

    /// <summary>Places a spout of water with its stream and splash. The stream leaves along the locator's down.</summary>
    /// <param name="radius">Of the full stream, in metres.</param>
    /// <param name="fillSpeed">Amount per second.</param>
    public static Spout Place(Transform locator, float radius, float fillSpeed)
    {
        var spout = new SceneObject("Spout", locator);
        return spout.Add(new Spout { _WetAction = AddStream(), _FillAction = spout.Add(new FillAction { _fillSpeed = fillSpeed }) });

        WetAction AddStream() =>
            spout.Add(
                new WetAction
                {
                    _StartingLiquidType = LiquidData.Type.Water,
                    _liquidRenderType = WetAction.LiquidRenderType.BezierStream,
                    _BezierStream = BezierLiquidStream.Create(spout.Transform, radius, ItemEffects.Splash().PlaceUnder(spout.Transform)),
                }
            );
    }

    /// <param name="flow">0 is off, 1 the full stream. It changes only the look and the sound.</param>
    public void SetFlow(float flow)
    {
        var wasPouring = IsPouring;
        _flow = Math.Clamp(flow, 0, 1);
        _WetAction.SetLiquidPressure(float.Lerp(MIN_PRESSURE, 1, _flow));
        if (IsPouring == wasPouring)
            return;

        _WetAction.ToggleLiquid(IsPouring);
        _loop?.FadeOutAndRelease();
        _loop = IsPouring ? VXAudioManager.PlaySound3DFollowTransform(_loopSound, Transform) : null;
    }

    protected override void OnStart() => _WetAction.ToggleLiquid(IsPouring);

    protected override void OnTick()
    {
        if (!IsPouring)
            return;

        var hit = FindLanding();
        // The wet action moves its stream only when the fall's length changes, but a spout may also move sideways.
        _WetAction.SetLiquidHitPoint(hit?.Point ?? Transform.Position - MAX_FALL * Vector3.UnitY);
        if (hit is not { } landing)
            return;

        var target = landing.Collider.GetSceneObject();
        _WetAction.TriggerAction(new ActionPayload(_WetAction, landing), target, null);
        _FillAction?.TriggerAction(new ActionPayload(_FillAction, landing), target, null);
    }

    protected override void OnDisable() => SetFlow(0);

    RaycastHit? FindLanding()
    {
        var ownBody = Object.GetInParents<Body>();
        var count = Space.SphereCastAll(Transform.Position, _castRadius, -Vector3.UnitY, MAX_FALL, _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            // A vessel doesn't pour into itself, and a hand doesn't shield the cup that it holds.
            if (hit.Body is null || (hit.Body != ownBody && !IsHoldingSomething(hit.Body)))
                return hit;
        }

        return null;
    }

    static bool IsHoldingSomething(Body body) => body.Object.Get<VXInteractorHand>()?.GetSelectedInteractiveObject() is not null;
}
