/// <summary>A balloon that pops when it is stabbed, and drops what hangs from it.</summary>
internal sealed class Balloon : StateMachine
{
    [SoundName]
    const string POP_SOUND = "Balloon_Pop";

    static readonly Color[] _colors = [Color.Hex("#E8505E"), Color.Hex("#F7C948"), Color.Hex("#4FB6C8"), Color.Hex("#F08A3C")];

    internal required StabbableProperty _StabbableProp;

    /// <summary>Holds the item that hangs from the balloon, if one does.</summary>
    internal ItemAttachPoint? _CheeseAttachPoint;

    internal required MeshRenderer _BalloonRenderer;
    internal required Collider[] _BalloonCollders;

    public enum State
    {
        Inflated = 0,
        Popped = 1,
    }

    public VXCallback OnPopped { get; } = new();

    /// <summary>A thing that was thrown at it has bounced off.</summary>
    public VXCallback OnBumped { get; } = new();

    public bool IsPopped => CurrentStateIndex == (int)State.Popped;

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (IsPopped)
            Vanish();
    }

    /// <summary>Ties a balloon to a place by its string.</summary>
    /// <param name="number">Chooses its name and its colour.</param>
    public static Balloon Place(int number, Transform at, float scale)
    {
        var balloon = SceneBuilder.Place($"Balloon{number}", at, new Body { IsKinematic = true });
        var model = Model.Load(OfficeItems.MODEL).Place("balloon", balloon.Transform);
        model.Transform.LocalScale = new Vector3(scale);
        // Whoever aims at it hears remarks on that.
        model.Add(new KeepClear());
        var renderer = model.Get<MeshRenderer>()!;
        renderer.SetInstancedProperty(ShaderProps.COLOR, _colors[number]);
        return balloon.Add(
            new Balloon
            {
                _StabbableProp = balloon.Add(new StabbableProperty()),
                _BalloonRenderer = renderer,
                _BalloonCollders = [.. model.GetAllInChildren<Collider>()],
            }
        );
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable()
    {
        Hear(_StabbableProp.OnStabbed, OnStabbed);
        Hear(_CheeseAttachPoint?.OnItemAttached, OnItemAttached);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        const float MIN_SPEED = 1, // metres a second
            TIME_TO_POP = 0.1f; // seconds, since a sharp thing may only touch it first
        if (
            contact.Body is not { IsKinematic: false } body
            || contact.RelativeVelocity.Length() < MIN_SPEED
            || body.Object.GetInParents<VXInteractiveObjectBase>() is not { } thing
            || thing.HasInteractor()
        )
            return;

        CancelCalls(Bounce);
        CallLater(Bounce, TIME_TO_POP);
    }

    void Bounce()
    {
        if (IsPopped)
            return;

        Tween.PunchRotation(_BalloonRenderer.Transform, new Vector3(22, 0, 16), seconds: 1.6f, vibrato: 2);
        OnBumped.Run();
    }

    void OnStabbed(ActionPayload payload, Contact? contact)
    {
        if (IsPopped)
            return;

        SetState((int)State.Popped);
        VXAudioManager.PlaySound3DAtTransform(POP_SOUND, _BalloonRenderer.Transform);
        Vanish();
        if (_CheeseAttachPoint is { } point)
        {
            var item = point.AttachedItem;
            point.DetachAll();
            item?.SetCanBeSelected(true);
        }

        OnPopped.Run();
    }

    void Vanish()
    {
        _BalloonRenderer.Object.ActiveSelf = false;
        foreach (var part in _BalloonCollders)
            part.Enabled = false;
    }

    void OnItemAttached(AttachableItem item) => item.InteractiveObject.IgnoreColliders(_BalloonCollders, true);
}
