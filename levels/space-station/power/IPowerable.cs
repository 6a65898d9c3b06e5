/// <summary>
/// A device that runs on the station's power. The <see cref="SpaceStationPowerReceiver"/> beside it switches it on and off.
/// </summary>
internal interface IPowerable
{
    bool IsPowered { get; set; }

    /// <summary>Run when the player begins to use the device, powered or not. Null on a device that nobody works by hand.</summary>
    VXCallback? OnInteractionStart { get; set; }

    /// <inheritdoc cref="OnInteractionStart"/>
    VXCallback? OnInteractionEnd { get; set; }

    /// <summary>Called only when the power comes or goes.</summary>
    void SetPowered(bool powered);
}
