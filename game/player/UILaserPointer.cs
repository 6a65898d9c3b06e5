/// <summary>
/// A laser pointer from the index finger, for UI panels out of reach. It is visible only while it points at a panel and the hand
/// is not holding or hovering over an object.
/// </summary>
internal sealed class UILaserPointer : Component
{
    const float MAX_DISTANCE = 8; // metres

    static readonly Color _violet = Palette.Player;

    VXInteractorReticleCaster _caster = null!;
    Line _beam = null!;
    VXInteractorHand? _hand;

    public static void Place(VXNode node, VXInput.Controller controller)
    {
        var pointer = new SceneObject("Pointer");
        var fingertip = new SceneObject("Fingertip", pointer.Transform).Transform;
        fingertip.LocalPosition = new Vector3(0, 0, 0.11f);

        // The reticle is coin-sized at arm's length and scales with distance.
        var reticle = new SceneObject("Reticle");
        reticle.Transform.LocalScale = new Vector3(0.0004f);
        reticle.Add(new Canvas { Size = new Vector2(100), SortingOrder = 1 });
        var mark = new SceneObject("Mark", reticle.Transform);
        mark.Add(
            new Image
            {
                Sprite = Sprite.RING,
                Color = _violet,
                Size = new Vector2(80),
                BlocksRaycasts = false,
            }
        );

        var caster = pointer.Add(
            new VXInteractorReticleCaster
            {
                attachParams = { nodeToAttachWith = node },
                controller = controller,
                layerMask = 1u << Layers.DEFAULT,
                queryTriggers = TriggerMode.Ignore,
                raycastDistance = MAX_DISTANCE,
                reticleTransform = reticle.Transform,
                scaleWithDistance = true,
                orientToSurface = true,
                _pointerSourceTransform = fingertip,
            }
        );
        pointer.Add(new Line { Width = 0.006f, SortingOrder = 1 });
        pointer.Add(
            new VXLaserPointer
            {
                maxDistance = MAX_DISTANCE,
                minDistance = 0,
                startDistance = 0,
                startColor = _violet,
                endColor = _violet.WithAlpha(0.6f),
            }
        );
        pointer.Add(new UILaserPointer());
        mark.Add(
            new VXReticleSpriteHelper
            {
                reticleCaster = caster,
                normalSprite = Sprite.RING,
                uiSprite = Sprite.RING,
                normalColor = _violet,
                interactiveHoverColor = _violet,
                selectingColor = Palette.Ink,
            }
        );
    }

    protected override void OnCreate()
    {
        _caster = Object.Get<VXInteractorReticleCaster>()!;
        _beam = Object.Get<Line>()!;
    }

    protected override void OnStart() => _hand = HandWatcher.FindHand(_caster.controller) as VXInteractorHand;

    protected override void OnTick()
    {
        // An open hand is reaching for something near, and a thumb held up is an answer. Neither points at a panel behind it. A finger that
        // points may press, too.
        var isPointing =
            VXInput.GetFinger(VXInput.Finger.Grip, _caster.controller) > 0.5f
            && (_beam.Enabled || VXInput.GetFinger(VXInput.Finger.Index, _caster.controller) < 0.5f);
        var isFree =
            isPointing && (_hand.Live() is not { } hand || !(hand.HasSelectedInteractiveObject() || hand.HasHoveredInteractiveObject()));
        // A drag continues beyond the panel's edge.
        var isActive = isFree && (_caster.HasSelectedUIObject() || IsPointingAtCanvas());
        _caster.SetRaycastingActive(isActive, showReticleArt: true);
        _beam.Enabled = _caster.GetReticleTransform()!.Object.ActiveSelf =
            isActive && (_caster.HasHoveredUIObject() || _caster.HasSelectedUIObject());
    }

    /// <summary>A cheap ray-plane test against each canvas. The full raycast costs more and usually hits nothing.</summary>
    bool IsPointingAtCanvas()
    {
        var tip = _caster.GetPointerSourceTransform();
        var (from, next) = (tip.Position, tip.Position + tip.Forward);
        var canvases = CanvasEvents.Canvases;
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i].Transform;
            var start = canvas.PointToLocal(from);
            var direction = canvas.PointToLocal(next) - start;
            var distance = -start.Z / direction.Z;
            var hitOffset = Vector3.Abs(start + direction * distance);
            var isInRange = direction.Z > 0 && distance is > 0 and < MAX_DISTANCE;
            if (
                isInRange
                && hitOffset.X < canvases[i].Size.X / 2
                && hitOffset.Y < canvases[i].Size.Y / 2
                && canvas != _caster.GetReticleTransform()
            )
                return true;
        }

        return false;
    }
}
