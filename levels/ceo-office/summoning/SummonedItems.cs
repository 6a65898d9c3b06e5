/// <summary>What can be summoned: two batteries, and a cob of corn.</summary>
internal static class SummonedItems
{
    public static BatteryPool PlaceBatteries(Transform table)
    {
        // Created before the pool, which deactivates its batteries:
        // components that are added to an inactive battery don't find its colliders.
        CEOOfficeBattery[] batteries = [PlaceBattery(table, "Office_FirstBattery"), PlaceBattery(table, OfficeIds.SecondBattery.Name)];
        return new SceneObject("Battery pool", table).Add(new BatteryPool { _BatteryInstances = batteries });
    }

    public static Item PlaceCorn(Transform table)
    {
        var corn = LooseItems.Place("ceo-office/popcorn", OfficeItems.Corn.Name, table, mass: 0.3f);
        corn.MakeSummonable(SeatAt(0.045f));
        corn.Fits(new AttachSettings { _AttachPoint = OfficeItems.Hopper, _finalAttachPoint = true });
        SaveObject.Persist(corn.Object, "Office_Corn", new SavableAttachable()).OnlyInEnding();
        corn.Object.Add(new StartDisabled());
        return corn;
    }

    static CEOOfficeBattery PlaceBattery(Transform at, string id)
    {
        var battery = LooseItems.Place(OfficeItems.MODEL, "battery", at, mass: 0.3f, kind: OfficeItems.Battery.Name);
        battery.Object.Name = id;
        battery.MakeSummonable(SeatAt(-0.045f));
        var attachable = battery.Fits(
            new AttachSettings { _AttachPoint = OfficeItems.Console },
            new AttachSettings { _AttachPoint = OfficeItems.ProjectorBattery }
        );
        SaveObject.Persist(battery.Object, id, new SavableAttachable()).OnlyInEnding();
        return battery.Object.Add(new CEOOfficeBattery { _AttachableItem = attachable });
    }

    /// <summary>A seat beside the middle of the result socket.</summary>
    static TransformSettings SeatAt(float x) => new() { Position = new Vector3(x, 0, 0) };
}
