/// <summary>Reports how hard the hand that holds it is shaking, every frame.</summary>
internal sealed class SnowGlobe : Component
{
    internal required Item _Item;
    internal readonly Delegates _Delegates = new();

    Routine? _CheckShakeRoutine;

    protected override void OnEnable()
    {
        Hear(_Item.InteractiveObject.OnSelectByInteractor, OnSelect);
        Hear(_Item.InteractiveObject.OnDeselectByInteractor, OnDeselect);
    }

    void OnSelect(VXInteractiveObjectBase globe, VXInteractorBase interactor) =>
        Restart(ref _CheckShakeRoutine, CheckShake(interactor.controller));

    /// <summary>
    /// The check is stopped before the release is reported, so no shake can follow the release and
    /// set a listener moving again.
    /// </summary>
    void OnDeselect(VXInteractiveObjectBase globe, VXInteractorBase interactor)
    {
        _CheckShakeRoutine?.Stop();
        _Delegates.OnReleased?.Invoke();
    }

    /// <summary>
    /// Reads the one controller it was given when the globe was taken, so a change of hands needs
    /// the restart in OnSelect. It passes on the bare acceleration, and how much counts as shaking
    /// is the listener's decision.
    /// </summary>
    IEnumerator CheckShake(VXInput.Controller controller)
    {
        while (_Item.InteractiveObject.HasInteractor())
        {
            _Delegates.OnShake?.Invoke(VXInput.GetAcceleration(controller));
            yield return null;
        }
    }

    internal sealed class Delegates
    {
        public Vector3EventData? OnShake;
        public BasicEventData? OnReleased;
    }
}
