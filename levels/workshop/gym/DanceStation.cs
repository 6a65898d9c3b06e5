/// <summary>
/// A puppet theatre that asks for the five hand signs in turn. Its gloves show each one as the player's own hands must make it,
/// and a bulb lights for every sign that is copied in time.
/// </summary>
internal sealed class DanceStation : WorkshopStation
{
    const float TIME_PER_SIGN = 6; // seconds
    const float PAUSE_BETWEEN_SIGNS = 0.8f; // seconds

    static readonly Color _green = Color.Hex("#6FD88A"),
        _red = Color.Hex("#E4574C");

    /// <summary>
    /// Set early in Build. ShowFingers and AddLamp look up their parts in it, so neither may run
    /// before that.
    /// </summary>
    SceneObject _theatre = null!;

    /// <summary>
    /// The order is that of the round, and the position picks the lamp: the third sign, ThumbsDown,
    /// lights bulb_3. A further sign needs a further bulb in the model.
    /// </summary>
    public static Gesture[] Signs => [Gesture.ThumbsUp, Gesture.RaiseHand, Gesture.ThumbsDown, Gesture.HandToFace, Gesture.HandsOut];

    public override float ViewPitch => 12;

    public override void Build()
    {
        // The button and the player's leaving feed the detector through the first two channels,
        // and it reports the outcome on the other two.
        var pushed = Channel("Dance_ButtonPushed");
        var left = Channel("Dance_PlayerLeft");
        var succeeded = Channel("Dance_Succeeded");
        var failed = Channel("Dance_Failed");

        _theatre = Model.Load("workshop/dance").Place(Bench);
        Controls.PlaceButton("button_small", _theatre.Part("start_place").Transform, pushed, clicks: false).Object.Name = "Dance_Start";
        When("Dance_Away", Not(PlayerAt(TeleportPoint.Data))).Raises(left);

        // Poses keep the order of Signs. The relays below compare against these very entries, so
        // the detector and the relays must share this one array.
        var poses = Array.ConvertAll(Signs, sign => SignPoses.Of(sign, Bench));
        var detector = _theatre.Add(
            new BodyPoseDetector
            {
                _Poses = poses,
                _angleMarginOfError = SignPoses.MARGIN,
                _timeToMatchPose = TIME_PER_SIGN,
                _completable = false,
                _Listeners = { OnSequenceStart = pushed, OnSequenceCancel = left },
                _Delegates = { OnSequenceSuccess = succeeded, OnSequenceFail = failed },
            }
        );
        // A match leaves the detector in transition until this call ends it, which gives the
        // player a short rest between signs.
        ChannelRelay.On(detector.OnPoseMatched).After(PAUSE_BETWEEN_SIGNS).Call(() => detector.SetTransitioning(false));

        // The gloves turn by themselves, but their fingers must be told.
        _theatre.Part("right").Add(new BodyPoseDebugObject { _trackedBodyPart = VXInput.Controller.RHandController });
        _theatre.Part("left").Add(new BodyPoseDebugObject { _trackedBodyPart = VXInput.Controller.LHandController });
        // Leaves the right glove open until the first sign is shown; from then on ShowFingers
        // swaps the two parts.
        _theatre.Part("right_thumb").ActiveSelf = false;
        // OnPoseActive belongs to the class, not to this detector, so each relay picks out its own
        // pose.
        foreach (var (sign, pose) in Signs.Zip(poses))
            ChannelRelay.On(BodyPoseDetector.OnPoseActive).Is(pose).Call(() => ShowFingers(sign));

        // All lamps go out, and the line of keys names the signs, when the first sign is asked for.
        var prompt = _theatre.Add(new KeyPrompt(new KeyHint("Desk_CopyTheSign", HintIcon.Signs)) { Enabled = false });
        // The relay is kept because each lamp also hangs its switching off on it.
        var begun = ChannelRelay.On(BodyPoseDetector.OnPoseActive).Is(poses[0]).Call(() => prompt.Enabled = true);
        foreach (var ended in (BasicEventData[])[succeeded, failed, left])
            ChannelRelay.On(ended).Call(() => prompt.Enabled = false);

        // Bulbs count from 1, as does the number compared with Item1.
        foreach (var number in Enumerable.Range(1, poses.Length))
            AddLamp(
                $"bulb_{number}",
                Palette.Amber,
                "Button_Press_Ding",
                ChannelRelay.On(detector.OnPoseMatched).Where(matched => matched.Item1 == number),
                begun
            );

        // Both result lamps outlast the round, since only the first sign of the next one puts them
        // out.
        AddLamp("lamp_success", _green, "Stinger_Small", ChannelRelay.On(succeeded), begun);
        AddLamp("lamp_failure", _red, "Selection_No", ChannelRelay.On(failed), begun);
    }

    /// <summary>
    /// The right glove shows either the thumb or the open hand, never both. The left one appears
    /// for HandsOut alone, the sign that takes two hands.
    /// </summary>
    void ShowFingers(Gesture sign)
    {
        var showsThumb = sign is Gesture.ThumbsUp or Gesture.ThumbsDown;
        _theatre.Part("right_thumb").ActiveSelf = showsThumb;
        _theatre.Part("right_open").ActiveSelf = !showsThumb;
        _theatre.Part("left_open").ActiveSelf = sign == Gesture.HandsOut;
    }

    /// <summary>
    /// T differs because a match carries a tuple, while success and failure carry plain event data.
    /// </summary>
    void AddLamp<T>(string part, Color colour, string sound, ChannelRelay<T> on, ChannelRelay<BodyPose> off)
    {
        var bulb = _theatre.Part(part);
        var chime = bulb.Add(new AudioTriggeredObject { _AudioName = sound, _canBeInterrupted = true });
        var lamp = bulb.Add(
            new InstancedColorTriggeredObject
            {
                _Renderers = [bulb.Get<Renderer>()!],
                _ForwardTween = { _Color = colour, _changeTime = 0.15f },
                _ReverseTween = { _Color = colour.WithAlpha(0), _changeTime = 0.15f },
            }
        );
        // Lighting up plays the chime too; going out is silent.
        on.Call(() => lamp.PlayForward()).Call(() => chime.PlayForward());
        off.Call(() => lamp.PlayReverse());
    }
}
