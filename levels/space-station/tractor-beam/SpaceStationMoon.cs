/// <summary>Tells the swamp, whose tide follows the moon, when it has come close to the Earth or has left it.</summary>
internal sealed class SpaceStationMoon : VXObjectBase
{
    internal required TractorBeamTarget _TractorBeamTarget;
    internal readonly Delegates _Delegates = new();

    /// <summary>The moon's object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>("SpaceStation_Moon");

    /// <summary>Tells it once more, for whoever could not hear it while the level was restored.</summary>
    public void Repeat() => OnTractorBeamTargetStateUpdated(_TractorBeamTarget.CurrentStateIndex);

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_TractorBeamTarget.OnStateUpdated, OnTractorBeamTargetStateUpdated);
    }

    void OnTractorBeamTargetStateUpdated(int stateIndex)
    {
        if (stateIndex == (int)TractorBeamTarget.State.Close)
            _Delegates.OnCloseToEarth?.Invoke();
        else
            _Delegates.OnFarAwayFromEarth?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnCloseToEarth,
            OnFarAwayFromEarth;
    }
}
