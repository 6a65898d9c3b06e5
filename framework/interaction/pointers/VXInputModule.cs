/*
 * Turns the state of reticle casters and hands into canvas events such as enter, down, click, drag
 * and submit. Process submits what hands have queued and continues their drags, then casts a ray
 * for each active caster and updates its hover. Reticle presses and releases come in through
 * OnSelectReticle and OnDeselectReticle, which act on the object found by the last ray cast.
 * Casters are known by their index in _uiInteractors, so array and indices must stay in step. The
 * camera is shared and has to be aimed again before events that depend on its view.
 */
namespace Vorlix.InteractionSystem;

/// <summary>
/// Lets pointers and hands operate canvases. One event camera is moved to each pointer in turn and raycasts through its centre.
/// A control is clicked on press, not on release. A hand that grabs a control submits it, and drags it if it is draggable.
/// </summary>
internal sealed class VXInputModule : InputModule
{
    const string CAMERA_NAME = "UI Camera (Vorlix)";
    const float HAND_CAMERA_DISTANCE = 0.1f; // metres in front of the canvas

    internal bool allowReticleInteractions = true;
    internal bool allowHandInteractions = true;

    readonly List<CanvasHit> _hits = [];
    readonly CanvasEvent _submitEvent = new();
    /// <summary>
    /// Carries only the hover events of hands. Their presses and drags use the pointer event of the
    /// UIHand, so the two don't disturb each other.
    /// </summary>
    readonly PointerEvent _pointerEventData = new();
    readonly List<UIHand> _hands = [];
    UIInteractor[] _uiInteractors = [];
    Camera _interactorCamera = null!;

    public static VXInputModule? instance => Run.Get<State>().Instance.Live();

    /// <summary>Whether any pointer is over a canvas.</summary>
    public bool guiHit { get; private set; }

    /// <summary>Whether any pointer pressed a control in this tick.</summary>
    public bool buttonUsed { get; private set; }

    // ---- pointers

    public void AddReticleCaster(VXInteractorReticleCaster interactor)
    {
        // The length before the append is the slot the new entry gets: with two casters
        // registered, the third gets index 2.
        interactor.SetIndexFromUIInputModule(_uiInteractors.Length);
        _uiInteractors = _uiInteractors.AddToArray(new UIInteractor(interactor));
    }

    public void RemoveReticleCaster(VXInteractorReticleCaster interactor)
    {
        var index = GetInteractorIndex(interactor);
        if (index < 0)
            return;

        OnDeselectReticle(index);
        UpdateHover(_uiInteractors[index].pointEvent, null);
        _uiInteractors = _uiInteractors.RemoveFromArray(index);
        // An index of -1 fails IsValidIndex, so later queries give null or defaults. Entries
        // behind the gap move down: removing 1 from 0 to 3 turns 2 and 3 into 1 and 2.
        interactor.SetIndexFromUIInputModule(-1);
        for (var i = index; i < _uiInteractors.Length; i++)
            _uiInteractors[i].interactor.SetIndexFromUIInputModule(i);
    }

    public int GetInteractorIndex(VXInteractorReticleCaster interactor) =>
        Array.FindIndex(_uiInteractors, candidate => candidate.interactor == interactor);

    public bool IsPointingAtUIObject(int index) => GetHoveredObject(index) is not null;

    public SceneObject? GetHoveredObject(int index) => IsValidIndex(index) ? _uiInteractors[index].currentPoint.Live() : null;

    /// <summary>The world position at which the pointer hits the hovered UI element.</summary>
    public Vector3 GetCursorPosition(int index) => IsValidIndex(index) ? _uiInteractors[index].reticlePosition : Vector3.Zero;

    public Quaternion GetCursorRotation(int index) => IsValidIndex(index) ? _uiInteractors[index].reticleOrientation : Quaternion.Identity;

    /// <summary>
    /// The index must be valid; unlike the getters, this doesn't check it. A press on nothing only
    /// clears the selection and records the press position and hit.
    /// </summary>
    public void OnSelectReticle(int index)
    {
        ref var entry = ref _uiInteractors[index];
        var pointer = entry.pointEvent;
        CanvasEvents.Select(null);
        pointer.PressPosition = pointer.Position;
        pointer.PressHit = pointer.CurrentHit;
        pointer.Pressed = null;
        if (entry.currentPoint.Live() is not { } target)
            return;

        // The camera was last aimed for whichever pointer or hand came last, so it is turned back
        // to this one before handlers read positions through it.
        AimFrom(entry.interactor.GetPointerSourceTransform());
        pointer.RawPressed = target;
        // An object that handles the press gets the click directly; otherwise a click handler is
        // looked for. If a label is hit inside a button that handles only clicks, DOWN finds
        // nothing, then CLICK reaches the button, which becomes Pressed.
        var handler = CanvasEvents.SendUp(target, pointer, EventKinds.DOWN);
        if (handler is not null)
            CanvasEvents.Send(handler, pointer, EventKinds.CLICK);
        else
            handler = CanvasEvents.SendUp(target, pointer, EventKinds.CLICK);

        if (handler is not null)
        {
            pointer.Pressed = handler;
            Select(handler);
            buttonUsed = true;
        }

        pointer.Dragged = handler ?? target;
        CanvasEvents.Send(pointer.Dragged, pointer, EventKinds.DRAG_BEGIN);
    }

    public void OnDeselectReticle(int index)
    {
        var pointer = _uiInteractors[index].pointEvent;
        if (pointer.Dragged is { } dragged)
        {
            // The drag ends on the object where it began, while the drop goes to whatever the
            // pointer is over now.
            CanvasEvents.Send(dragged, pointer, EventKinds.DRAG_END);
            CanvasEvents.SendUp(_uiInteractors[index].currentPoint.Live(), pointer, EventKinds.DROP);
        }

        // Falls back to the object that was hit if no handler took the press.
        CanvasEvents.Send(pointer.Pressed ?? pointer.RawPressed, pointer, EventKinds.UP);
        pointer.Dragged = pointer.Pressed = pointer.RawPressed = null;
    }

    /// <summary>Selects the object if it or an ancestor handles selection; otherwise clears the selection.</summary>
    public static void Select(SceneObject? go)
    {
        ClearSelection();
        if (CanvasEvents.FindHandler(go, EventKinds.SELECT) is not null)
            CanvasEvents.Select(go);
    }

    public static void ClearSelection() => CanvasEvents.Select(null);

    // ---- hands

    public void OnHoverEnterHand(SceneObject target) => CanvasEvents.Send(target, _pointerEventData, EventKinds.ENTER);

    public void OnHoverExitHand(SceneObject target) => CanvasEvents.Send(target, _pointerEventData, EventKinds.EXIT);

    /// <summary>Queues the target to be submitted in the next <see cref="Process"/>.</summary>
    /// <param name="hand">The hand that then drags the target, if it is draggable.</param>
    public void OnSelectHand(SceneObject target, VXInteractorBase? hand = null)
    {
        // A null hand is matched like any other, so calls without a hand share one entry.
        // Selecting again before Process replaces the target that was waiting.
        if (FindHand(hand) is not { } entry)
            _hands.Add(entry = new UIHand(hand));

        entry._targetObject = target;
    }

    public void OnDeselectHand(VXInteractorBase hand)
    {
        if (FindHand(hand)?.pointEvent is not { Dragged: { } dragged } pointer)
            return;

        CanvasEvents.Send(dragged, pointer, EventKinds.DRAG_END);
        CanvasEvents.Send(dragged, pointer, EventKinds.UP);
        pointer.Dragged = null;
    }

    // ---- processing

    public override void Process()
    {
        AssignEventCamera();
        SendUpdateEventToSelectedObject();
        if (allowHandInteractions)
            ProcessHands();

        // OnSelectReticle sets buttonUsed outside this method, so a press stays visible until the
        // next call gets here. guiHit is gathered afresh by ProcessReticles.
        guiHit = buttonUsed = false;
        if (allowReticleInteractions)
            ProcessReticles();
    }

    protected override void OnRegister() => Run.Get<State>().Instance = this;

    protected override void OnCreate()
    {
        // The camera renders nothing; it is only used for UI raycasts.
        _interactorCamera = new SceneObject(CAMERA_NAME).Add(
            new Camera
            {
                Enabled = false,
                ClearMode = ClearMode.Nothing,
                CullingMask = 0,
            }
        );
        AssignEventCamera();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _interactorCamera.Object.ActiveSelf = true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _interactorCamera.Live()?.Object.ActiveSelf = false;
    }

    protected override void OnDestroy() => _interactorCamera?.Object.Destroy();

    /// <summary>Gives the event camera to every canvas without one. Runs each tick to catch new canvases.</summary>
    void AssignEventCamera()
    {
        var canvases = CanvasEvents.Canvases;
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].EventCamera ??= _interactorCamera;
    }

    bool IsValidIndex(int index) => index >= 0 && index < _uiInteractors.Length;

    UIHand? FindHand(VXInteractorBase? hand) => _hands.Find(candidate => candidate.interactor == hand);

    void ProcessHands()
    {
        // An index loop tolerates a handler that selects with a new hand and so grows the list; a
        // foreach would throw.
        for (var i = 0; i < _hands.Count; i++)
        {
            var hand = _hands[i];
            if (hand._targetObject.Live() is { } target)
                Submit(target, hand);

            hand._targetObject = null;
            if (hand.pointEvent.Dragged is not { } dragged)
                continue;

            // The pointer stays in the centre of the screen, so canvases see the hand's movement
            // as movement of the camera. The hand's depth drops out: with a canvas at the origin
            // facing along z and a hand at (0.2, 0.1, 0.03), the camera lands at (0.2, 0.1, -0.1).
            AimAt(dragged.Transform, hand.Position);
            CanvasEvents.Send(dragged, hand.pointEvent, EventKinds.DRAG);
        }
    }

    void Submit(SceneObject target, UIHand hand)
    {
        // The hand's pointer uses the same button and may have pressed the control already.
        if (Array.Exists(_uiInteractors, pointer => pointer.pointEvent.Pressed == target))
            return;

        _submitEvent.Selected = target;
        CanvasEvents.Send(target, _submitEvent, EventKinds.SUBMIT);
        // A drag needs a hand to follow; Position would fail on the entry without one.
        if (hand.interactor is not null && target.Get<IDrag>() is not null)
            BeginDrag(target, hand);
    }

    void BeginDrag(SceneObject target, UIHand hand)
    {
        AimAt(target.Transform, hand.Position);
        var pointer = hand.pointEvent;
        pointer.Position = pointer.PressPosition = Screen.Centre;
        // No ray is cast for hands, so the press hit is made up here. Its distance is right
        // because AimAt puts the camera this far from the canvas plane.
        pointer.PressHit = new CanvasHit(null, _interactorCamera, HAND_CAMERA_DISTANCE);
        pointer.Dragged = target;
        CanvasEvents.Send(target, pointer, EventKinds.DOWN);
        CanvasEvents.Send(target, pointer, EventKinds.DRAG_BEGIN);
    }

    void ProcessReticles()
    {
        for (var i = 0; i < _uiInteractors.Length; i++)
        {
            ref var entry = ref _uiInteractors[i];
            if (!entry.interactor.Object.ActiveInHierarchy)
                continue;

            if (entry.interactor.RaycastingIsPaused())
            {
                // Send an exit, or the hovered control would stay highlighted.
                entry.currentPoint = null;
                UpdateHover(entry.pointEvent, null);
                // Skips the drag event, too. Dragged stays set, so the drag goes on after the
                // pause unless OnDeselectReticle ends it first.
                continue;
            }

            // The order matters: the ray goes through the camera, hover needs the new hit, and the
            // reticle position is read from the element that hover has entered.
            AimFrom(entry.interactor.GetPointerSourceTransform());
            GetLookPointerEventData(entry.pointEvent);
            entry.currentPoint = entry.pointEvent.CurrentHit.Object;
            UpdateHover(entry.pointEvent, entry.currentPoint);
            UpdateReticlePosition(ref entry);
            CanvasEvents.Send(entry.pointEvent.Dragged, entry.pointEvent, EventKinds.DRAG);
        }
    }

    void GetLookPointerEventData(PointerEvent pointer)
    {
        pointer.Position = Screen.Centre;
        CanvasEvents.RayCast(pointer, _hits);
        pointer.CurrentHit = _hits.Count > 0 ? _hits[0] : default;
        guiHit |= _hits.Count > 0;
        _hits.Clear();
    }

    void UpdateReticlePosition(ref UIInteractor entry)
    {
        // Without an entered rectangle or a projection, the last cursor pose is kept.
        if (
            entry.pointEvent.Entered?.Get<LayoutRect>() is not { } rectangle
            || !rectangle.TryProject(entry.pointEvent.Position, _interactorCamera, out var worldPoint)
        )
            return;

        (entry.reticlePosition, entry.reticleOrientation) = (worldPoint, rectangle.Transform.Rotation);
    }

    void AimFrom(Transform source) => _interactorCamera.Transform.SetPose(source.Position, source.Rotation);

    /// <summary>Points the event camera squarely at the canvas, with the point in the centre of its view.</summary>
    void AimAt(Transform canvas, Vector3 point) =>
        _interactorCamera.Transform.SetPose(
            point - canvas.Forward * (Vector3.Dot(point - canvas.Position, canvas.Forward) + HAND_CAMERA_DISTANCE),
            canvas.Rotation
        );

    /// <summary>
    /// A mutable struct in an array: take it by ref to write its fields, or the change is lost in a
    /// copy. pointEvent is an object, so it can be changed through a copy as well.
    /// </summary>
    struct UIInteractor(VXInteractorReticleCaster interactor)
    {
        public readonly VXInteractorReticleCaster interactor = interactor;
        public readonly PointerEvent pointEvent = new();
        public SceneObject? currentPoint;
        public Vector3 reticlePosition;
        public Quaternion reticleOrientation = Quaternion.Identity;
    }

    sealed class UIHand(VXInteractorBase? interactor)
    {
        public readonly VXInteractorBase? interactor = interactor;
        public readonly PointerEvent pointEvent = new();

        /// <summary>The control waiting to be submitted.</summary>
        public SceneObject? _targetObject;

        public Vector3 Position => interactor!.interactionCenter.Position;
    }

    sealed class State
    {
        public VXInputModule? Instance { get; set; }
    }
}
