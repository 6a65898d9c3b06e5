using Vorlix.Pooling;

/// <summary>The batteries that can be summoned. They lie in the scene from the start, so that a saved game knows each of them.</summary>
internal sealed class BatteryPool : VXObjectPool<CEOOfficeBattery>
{
    internal required CEOOfficeBattery[] _BatteryInstances;

    protected override void CreatePool()
    {
        _pooledObjects = _BatteryInstances;
        foreach (var battery in _BatteryInstances)
            battery.Init(Transform);
    }
}
