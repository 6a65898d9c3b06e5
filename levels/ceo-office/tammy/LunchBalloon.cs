/// <summary>The balloon from which the CEO's lunch hangs. It is out of reach, so something has to be thrown at it.</summary>
internal sealed class LunchBalloon(CEOOffice office, Item cheese) : RoomPart(office)
{
    /// <summary>Its number among the balloons. Those before it are tied to the straw hat.</summary>
    public const int NUMBER = BalloonHat.BALLOONS;

    [SoundName]
    const string LUNCH_SOUND = "Office_Lunch_Fall";

    /// <summary>The cheese below the end of the balloon's string.</summary>
    public static TransformSettings CheeseHang => new() { _position = new Vector3(0, -0.2f, 0), _rotation = new Vector3(0, 125, 0) };

    public Balloon Balloon { get; private set; } = null!;

    public override void Build()
    {
        Balloon = Balloon.Place(NUMBER, Mark("high_balloon_place", new Vector3(-1.2f, 2.8f, 4.4f), yaw: 30), scale: 1);
        var seat = LooseItems.PlaceHolder(Balloon.Object.Part("balloon_load").Transform, OfficeItems.BalloonString, isSelectable: false);
        Balloon._CheeseAttachPoint = seat;
        // Tied to the string, so that it goes with the balloon.
        Model
            .Load(OfficeItems.MODEL)
            .Place("cheese_loop", seat.Transform)
            .Transform.SetLocalPose(CheeseHang.Position, CheeseHang.Rotation);
        Balloon.OnPopped.AddCallback(AnnounceLunch);
        Balloon.SavedInEnding(OfficeIds.Balloon(NUMBER).ID);
        Tween.LocalPosition(Balloon.Transform, new Vector3(0, 0.07f, 0), 2.6f).Ease(Ease.InOutSine).Loops(Tween.INFINITE, LoopKind.Yoyo);
        // Whoever holds a stinger may be about to throw it.
        ReachWatcher
            .Place("Lunch tried", Balloon.Transform, size: 0.35f)
            .Where(item => !Balloon.IsPopped && item?.Data != OfficeItems.Stinger)
            .Raise(OfficeChannels.LunchTried);
        ReachAnswer.PlaceTooFar("Lunch too far", Balloon.Transform, size: 0.35f, ReachWatcher.RANGE, item =>
            !Balloon.IsPopped && item.Data == OfficeItems.Stinger
        );
        ChannelRelay.On(Balloon.OnBumped).Raise(OfficeChannels.LunchTried);
        NoticeMisses();
    }

    void NoticeMisses()
    {
        const float RADIUS = 1.3f, // metres by which a throw at the balloon goes wide
            FLIGHT_TIME = 0.8f; // seconds in which it may still hit
        var air = new SphereCollider { Radius = RADIUS, IsTrigger = true };
        Mark("Air round the lunch", new Vector3(0, 0.5f, 0), parent: Balloon.Transform.Parent).Object.Add(air);
        ChannelRelay
            .On(ItemIn(air, OfficeItems.Stinger).OnItemIntersect)
            .Where(static stinger => !stinger.InteractiveObject.HasInteractor())
            .After(FLIGHT_TIME)
            .Where(_ => !Balloon.IsPopped)
            .Raise(OfficeChannels.LunchMissed);
    }

    /// <summary>
    /// Lets the CEO's lunch thud and gleam where it comes to rest. It falls out of reach and is recalled to the desk, while the player
    /// still looks up.
    /// </summary>
    void AnnounceLunch()
    {
        var settled = cheese.InteractiveObject.OnSettleComplete;
        settled.AddCallback(Announce);

        void Announce()
        {
            settled.RemoveCallback(Announce);
            VXAudioManager.PlaySound3DAtTransform(LUNCH_SOUND, cheese.Transform);
            Effects.Spawn(Effects.StarBurst, cheese.Transform.Position + new Vector3(0, 0.12f, 0));
        }
    }
}
