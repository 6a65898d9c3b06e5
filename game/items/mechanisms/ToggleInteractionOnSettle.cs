/// <summary>
/// Lets an object be grabbed only while some mechanisms rest together at a settle location that allows it: a crank behind a hatch.
/// While a scene starts it acts on their settling and grabbing alone, so author the object's starting state to match.
/// </summary>
internal sealed class ToggleInteractionOnSettle : Component, IContentCheck
{
    internal required VXInteractiveObjectBase _ThisInteractiveObject;
    internal required AnchoredObjectData[] _AnchoredObjectsToListenTo;

    /// <summary>Whether the object can be grabbed, for each settle location.</summary>
    internal required bool[] _interactiveStates;

    bool _subscribedToEvents;

    AnchoredInteractiveObject[] Mechanisms =>
        field ??= [.. _AnchoredObjectsToListenTo.Select(AnchoredObjectManager.GetAnchoredObject).OfType<AnchoredInteractiveObject>()];

    public void Subscribe(bool subscribe)
    {
        if (subscribe == _subscribedToEvents)
            return;

        _subscribedToEvents = subscribe;
        foreach (var mechanism in Mechanisms)
        {
            if (subscribe)
            {
                mechanism.OnSettle.Subscribe(OnSettle);
                mechanism.OnSelectByInteractor.AddCallback(OnSelected);
            }
            else
            {
                mechanism.OnSettle.Unsubscribe(OnSettle);
                mechanism.OnSelectByInteractor.RemoveCallback(OnSelected);
            }
        }
    }

    public void OnSettle(int index) =>
        _ThisInteractiveObject.SetCanBeSelected(
            AreAllAnchoredObjectsInSameSettlePosition() && _interactiveStates.ElementAtOrDefault(index)
        );

    public void OnSelected(VXInteractiveObjectBase mechanism, VXInteractorBase interactor) =>
        _ThisInteractiveObject.SetCanBeSelected(false);

    public bool AreAllAnchoredObjectsInSameSettlePosition()
    {
        foreach (var mechanism in Mechanisms)
        {
            if (mechanism.SettleOptions.CurrentSettleLocationIndex != Mechanisms[0].SettleOptions.CurrentSettleLocationIndex)
                return false;
        }

        return true;
    }

    public IEnumerable<string> FindContentProblems()
    {
        if (Mechanisms.Length < _AnchoredObjectsToListenTo.Length)
            yield return "listens to a mechanism that is not in the scene";
        if (Mechanisms.Any(mechanism => mechanism.SettleOptions.Locations.Length > _interactiveStates.Length))
            yield return "has fewer states than its mechanisms have settle locations";
    }

    protected override void OnEnable()
    {
        Subscribe(true);
        if (Scenes.IsStarting || Mechanisms.Length == 0)
            return;

        if (Array.Exists(Mechanisms, static mechanism => mechanism.HasInteractor()))
            _ThisInteractiveObject.SetCanBeSelected(false);
        else
            OnSettle(Mechanisms[0].SettleOptions.CurrentSettleLocationIndex);
    }

    protected override void OnDisable() => Subscribe(false);
}
