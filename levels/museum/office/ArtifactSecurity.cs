/// <summary>Trips an alarm when one of an exhibit's movable pieces is grabbed, and holds them all still until it is let go.</summary>
internal sealed class ArtifactSecurity : Component
{
    internal required IReadOnlyList<AnchoredInteractiveObject> _monitoredObjects;
    internal required SecuritySystem _securitySystem;

    public void SetCanMove(bool on)
    {
        foreach (var piece in _monitoredObjects)
        {
            // A piece that can't be grabbed needs no lock, but one that was locked must always come free.
            if (on || piece.CanBeSelected())
                piece.SetCanMove(on);
        }
    }

    protected override void OnEnable()
    {
        foreach (var piece in _monitoredObjects)
        {
            Hear(piece.OnSelectByInteractor, OnSelected);
            Hear(piece.OnDeselectByInteractor, OnDeselected);
        }
    }

    /// <summary>The game may have been saved during an alarm, which is over then.</summary>
    protected override void OnStart() => SetCanMove(true);

    void OnSelected(VXInteractiveObjectBase piece, VXInteractorBase interactor)
    {
        if (!_securitySystem.SecurityEnabled)
            return;

        _securitySystem.SetSecurityTriggered(true, interactor.Transform, hasSelection: true);
        SetCanMove(false);
    }

    /// <summary>Also when security has gone off meanwhile: the pieces would stay locked for good.</summary>
    void OnDeselected(VXInteractiveObjectBase piece, VXInteractorBase interactor)
    {
        SetCanMove(true);
        _securitySystem.SetSecurityTriggered(false, null, hasSelection: true);
    }
}
