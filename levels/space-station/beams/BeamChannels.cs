/// <summary>What the mirrors and their controls tell each other.</summary>
internal static class BeamChannels
{
    /// <summary>The number of the mirror that the wheel turns now.</summary>
    public static IntEventData MirrorChosen => Channel<IntEventData>("SpaceStation_MirrorChosen");

    /// <summary>Degrees by which the wheel has turned since the last raise.</summary>
    public static TwoFloatEventData WheelTurned => Channel<TwoFloatEventData>("SpaceStation_WheelTurned");

    /// <summary>Any of the three mirrors has turned.</summary>
    public static FloatEventData MirrorTurned => Channel<FloatEventData>("SpaceStation_MirrorTurned");

    /// <summary>The wheel has turned a mirror as far as that goes.</summary>
    public static BasicEventData MirrorStopped => Channel("SpaceStation_MirrorStopped");

    /// <summary>What the last mirror's ray hits.</summary>
    public static ColliderEventData LastRayHit => Channel<ColliderEventData>("SpaceStation_LastRayHit");

    /// <summary>The hand mirror is being held.</summary>
    public static FloatEventData HandMirrorMoved => Channel<FloatEventData>("SpaceStation_HandMirrorMoved");

    /// <summary>The hand mirror was left where there is no use for it, and is back on its sill.</summary>
    public static BasicEventData HandMirrorReturned => Channel("SpaceStation_HandMirrorReturned");

    /// <summary>Whether the small beam reaches the panel of the toy windmill.</summary>
    public static BoolEventData WindmillLit => Channel<BoolEventData>("SpaceStation_WindmillLit");
}
