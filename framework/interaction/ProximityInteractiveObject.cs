/// <summary>
/// An object that detects nearby hands without being touched or grabbed. It checks once a frame while the subclass's
/// <see cref="CheckingForInteractors"/> is true.
/// </summary>
internal abstract class ProximityInteractiveObject : Component
{
    internal required Transform _InteractionCenter;
    internal float _interactionRadius = 1; // metres

    /// <summary>Whether a nearby hand's controller rumbles.</summary>
    internal bool _canCauseControllerRumble = true;

    internal readonly Delegates _Delegates = new();

    Routine? _checkForInteractorsRoutine;

    /// <summary>Runs with true when the first hand comes in range, with false when the last one leaves or checking stops.</summary>
    public VXCallback<bool> OnInteractionToggled { get; } = new();

    public Transform InteractionCenter => _InteractionCenter;

    /// <summary>The proximity interactors that existed when this object was created.</summary>
    protected ProxInteractor[] _interactors { get; private set; } = [];

    protected int NearbyInteractorsCount { get; private set; }

    protected bool HasNearbyInteractors { get; set; }

    protected abstract bool CheckingForInteractors { get; }

    public virtual bool CanCauseControllerRumble() => _canCauseControllerRumble;

    protected override void OnCreate() =>
        _interactors = [.. Scenes.FindAll<ProximityInteractor>().Where(Detects).Select(interactor => new ProxInteractor(interactor, this))];

    /// <summary>Call when <see cref="CheckingForInteractors"/> becomes true.</summary>
    protected void StartCheckingForInteractors() => Restart(ref _checkForInteractorsRoutine, CheckForInteractorsRoutine());

    protected virtual IEnumerator CheckForInteractorsRoutine()
    {
        while (CheckingForInteractors)
        {
            yield return VXYielders.EndOfFrame;
            UpdateInteractors();
        }

        UpdateInteractors();
        SetNearbyInteractorsCount(0);
    }

    protected void SetNearbyInteractorsCount(int value)
    {
        NearbyInteractorsCount = Math.Max(0, value);
        SetHasNearbyInteractors(NearbyInteractorsCount > 0);
    }

    protected void IncrementNearbyInteractorsCount() => SetNearbyInteractorsCount(NearbyInteractorsCount + 1);

    protected void DecrementNearbyInteractorsCount() => SetNearbyInteractorsCount(NearbyInteractorsCount - 1);

    protected virtual void SetHasNearbyInteractors(bool value)
    {
        if (value == HasNearbyInteractors)
            return;

        HasNearbyInteractors = value;
        _Delegates.OnInteractionToggled?.Invoke(value);
        OnInteractionToggled.Run(value);
    }

    /// <summary>Lets an object with an interactor type of its own ignore the others on the same hands.</summary>
    protected virtual bool Detects(ProximityInteractor interactor) => true;

    protected void UpdateInteractors()
    {
        foreach (var interactor in _interactors)
            interactor.Update();
    }

    internal sealed class Delegates
    {
        public BoolEventData? OnInteractionToggled;
    }

    /// <summary>Tracks whether one interactor is in range of the object.</summary>
    internal sealed class ProxInteractor(ProximityInteractor interactor, ProximityInteractiveObject interactiveObject)
    {
        readonly float _sqrInteractionRadius = interactiveObject._interactionRadius * interactiveObject._interactionRadius;

        public ProximityInteractor Interactor => interactor;

        public bool IsNearby
        {
            get;
            private set
            {
                if (value == field)
                    return;

                field = value;
                if (value)
                    interactiveObject.IncrementNearbyInteractorsCount();
                else
                    interactiveObject.DecrementNearbyInteractorsCount();

                interactor.InRangeOfInteractiveObject(value ? interactiveObject : null);
            }
        }

        public Vector3 GetDirectionFromCenter() => (interactor.Center.Position - interactiveObject.InteractionCenter.Position).Normalized();

        public void Update() =>
            IsNearby =
                Vector3.DistanceSquared(interactor.Center.Position, interactiveObject.InteractionCenter.Position) < _sqrInteractionRadius;
    }
}
