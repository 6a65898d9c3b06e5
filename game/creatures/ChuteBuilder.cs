/// <summary>
/// Places a level's chute: <c>ChuteBuilder.Place(Locator("chute_place"))._Delegates.OnDuvuvDeposited = posted;</c>
/// It stands on the floor and needs a circle of 0.5 m. Its lid, 1.1 m high, faces up and along the locator's Z axis.
/// </summary>
internal static class ChuteBuilder
{
    const float DOOR_SWING = 70; // degrees

    /// <summary>The type of the attach point inside. Its name selects the creatures' reaction.</summary>
    public static AttachPointData Seat => AttachPointKind(nameof(ZedAveveChute));

    public static ZedAveveChute Place(Transform locator)
    {
        var model = Model.Load("creatures/chute").Place("chute", locator);
        var seat = PlaceSeat(model);
        var door = Controls
            .Configure(
                model.Part("chute_door"),
                new AnchoredLever
                {
                    _Movement = MovementData.Along(MovementData.MovementAxis.NegX, DOOR_SWING),
                    _SettleOptions = Controls.SettleAt(speed: 190, Ease.InQuad, 0),
                }
            )
            .Scraping(VXPhysicsSFXManager.Substance.Metal);
        // The photo of a creature that has arrived hangs before the lid.
        door.Object.Add(new ReadableHandle());
        // A creature that is let go just after the door has shut is sent off all the same.
        ChannelRelay.On(seat.OnItemReactionComplete).Call(door.SettleIntoNearestLockLocation);

        var steam = model.Part("steam");
        steam.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, 360, 0),
                _loopTimeOrSpeed = 0.9f,
            }
        );
        LocalisedText.Place(model.Part("title").Transform, "Chute_Title", Palette.Ink, size: 0.048f, maxWidth: 0.23f);

        var chute = model.Add(
            new ZedAveveChute
            {
                _Door = door,
                _AttachPoint = seat,
                _IndicatorLight = AddLamp(model.Part("lamp")),
                _SteamRenderer = steam.Get<Renderer>()!,
                _DoorRenderer = model.Part("lining").Get<Renderer>()!,
            }
        );
        model.Part("mouth").Add(new ChutePrompts { _Chute = chute });
        return chute;
    }

    /// <summary>The trigger bulges out of the mouth, so that a creature is taken however little the door is open.</summary>
    static ItemAttachPoint PlaceSeat(SceneObject model)
    {
        var seat = AttachRing.Place(model.Part("mouth").Transform, Seat.Name, model.Part("ring").Transform, radius: 0.13f);
        (seat._mustBeActivated, seat._OptionalAttachLocation) = (true, model.Part("seat").Transform);
        return seat;
    }

    static InstancedColorTriggeredObject AddLamp(SceneObject lamp)
    {
        var light = lamp.Add(
            new InstancedColorTriggeredObject
            {
                _Renderers = [lamp.Get<Renderer>()!],
                _ForwardTween = { _Color = Color.Hex("#FF4F3D"), _changeTime = 0.15f },
                _ReverseTween = { _Color = Color.Hex("#4FC060"), _changeTime = 0.15f },
            }
        );
        light.LoadIntoReverseState();
        // Once the hand no longer hides it.
        ReachWatcher
            .Place("Chute_LampTried", lamp.Transform, size: 0.04f)
            .After(0.35f)
            .Call(_ => Tween.PunchScale(lamp.Transform, new Vector3(0.6f), 1.2f, 3))
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("DuvuvChute_Ding", lamp.Transform));
        return light;
    }
}
