/// <summary>The creatures' chute behind the player in the cabin, under a counter of those that have gone down it.</summary>
internal static class CabinChute
{
    /// <param name="fittings">Has the spots of <c>chute_counter()</c>, see art/models/kit/cabin.py.</param>
    /// <param name="posted">Raised for each creature.</param>
    public static void Place(SceneObject fittings, BasicEventData posted)
    {
        var chute = ChuteBuilder.Place(fittings.Part("chute_place").Transform);
        chute._Delegates.OnDuvuvDeposited = posted;
        PlaceSlope(chute);
        // Behind the photo that comes next.
        chute._StarsPlace = new SceneObject("Stars' place", chute.Transform)
        {
            Transform = { LocalPosition = new Vector3(0, 1.2f, -0.2f) },
        }.Transform;

        ArrivalPhotos.Place(fittings);

        var counter = ZedAveveCounter.Place(
            fittings.Part("counter_place").Transform,
            Creatures.Roster,
            Palette.Amber,
            size: 0.11f,
            spread: 0.07f
        );
        var leap = counter._container.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Scale,
                _punchAmount = new Vector3(0.3f),
                _duration = 1.4f,
                _vibrato = 4,
                _triggerSound = "Magic_Reveal",
            }
        );
        ChannelRelay.On(posted).Call(counter.Refresh).Call(() => leap.PlayForward());
    }

    /// <summary>Between the lid and the wall, things would come to rest before the counter and in the lid's way. They slide off instead.</summary>
    static void PlaceSlope(ZedAveveChute chute)
    {
        const float ANGLE = 50; // degrees
        var hinge = chute.Object.Part("hinge").Transform.Position;
        var slope = new SceneObject("Slope", chute.Transform).Add(
            new BoxCollider { Size = new Vector3(0.36f, 0.04f, 0.3f), Centre = new Vector3(0, -0.02f, -0.15f) }
        );
        slope.Transform.Position = hinge;
        slope.Transform.LocalEuler = new Vector3(ANGLE, 0, 0);
        slope.Object.SetLayer(GameLayers.NO_GRAB);
    }
}
