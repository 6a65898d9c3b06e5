/// <summary>What the charger and the batteries tell.</summary>
internal static class BatteryChannels
{
    /// <summary>A charge has filled the small battery.</summary>
    public static BasicEventData SmallBatteryCharged => Channel("SpaceStation_SmallBatteryCharged");

    /// <summary>The big battery is full.</summary>
    public static BasicEventData BigBatteryCharged => Channel("SpaceStation_BigBatteryCharged");

    /// <summary>The charger has made nothing but smoke.</summary>
    public static BasicEventData ChargeFailed => Channel("SpaceStation_ChargeFailed");

    /// <summary>True when a full battery has been locked into the reactor, and false when it is taken out.</summary>
    public static BoolEventData ReactorFed => Channel<BoolEventData>("SpaceStation_ReactorFed");
}
