using Vorlix;
using static NamedAssets;
using static Script;

// The straw hat with its balloons, and the one from which the CEO's lunch hangs.
internal sealed partial class CEOOffice
{
    // Index of the balloon that holds the lunch. Those before it are tied to the hat.
    const int HIGH_BALLOON = 3;

    [SoundName] const string LUNCH_SOUND = "Office_Lunch_Fall";

    const float BURN_UP_TIME = 1.2f;        // seconds that the straw hat outlasts the screen

    // The cheese below the end of its balloon's string.
    static TransformSettings CheeseHang => new() { _position = new Vector3(0, -0.2f, 0), _rotation = new Vector3(0, 125, 0) };

    static readonly Color[] _balloonColors = [Color.Hex("#E8505E"), Color.Hex("#F7C948"), Color.Hex("#4FB6C8"), Color.Hex("#F08A3C")];

    Balloon _highBalloon = null!;

    bool IsLunchUp => !_highBalloon.IsPopped;

    /// <summary>Holds the CEO's lunch. The balloon is out of reach, so something has to be thrown at it.</summary>
    void PlaceHighBalloon()
    {
        _highBalloon = PlaceBalloon(HIGH_BALLOON, Mark("high_balloon_place", new Vector3(-1.2f, 2.8f, 4.4f), yaw: 30), scale: 1);
        var seat = LooseItems.PlaceHolder(_highBalloon.Object.Part("balloon_load").Transform, OfficeItems.BalloonString, isSelectable: false);
        _highBalloon._CheeseAttachPoint = seat;
        // Tied to the string, so that it goes with the balloon.
        Model.Load(OFFICE_THINGS).Place("cheese_loop", seat.Transform).Transform.SetLocalPose(CheeseHang.Position, CheeseHang.Rotation);
        _highBalloon.OnPopped.AddCallback(AnnounceLunch);
        _highBalloon.SavedInEnding(OfficeIds.Balloon(HIGH_BALLOON).ID);
        Tween.LocalPosition(_highBalloon.Transform, new Vector3(0, 0.07f, 0), 2.6f).Ease(Ease.InOutSine).Loops(Tween.INFINITE, LoopKind.Yoyo);
    }

    /// <summary>Lets the CEO's lunch thud and gleam where it comes to rest. It falls out of reach and is recalled to the desk, while the player still looks up.</summary>
    void AnnounceLunch()
    {
        var settled = _cheese.InteractiveObject.OnSettleComplete;
        settled.AddCallback(Announce);

        void Announce()
        {
            settled.RemoveCallback(Announce);
            VXAudioManager.PlaySound3DAtTransform(LUNCH_SOUND, _cheese.Transform);
            Effects.Spawn(Effects.StarBurst, _cheese.Transform.Position + new Vector3(0, 0.12f, 0));
        }
    }

    StrawHat PlaceStrawHat()
    {
        var item = LooseItems.Place(OFFICE_THINGS, "straw_hat", Locator("sideboard_place"), mass: 0.2f, GameLayers.NO_HAND_PUSH, fitsPocket: false, kind: OfficeItems.StrawHat.Name);
        var obj = item.Object;
        // By the brim, so that the flame is far from the hand.
        item.HeldBy(new Vector3(0, 0, -0.33f), radius: 0.012f);
        item.Fits(new AttachSettings { _AttachPoint = OfficeItems.TammyHead }, new AttachSettings { _AttachPoint = OfficeItems.TammyHandRight });

        var (flame, light) = (obj.Part("flame_place").Transform, new Light { Color = Color.Hex("#FFB05C"), Intensity = 0.6f, Range = 2.2f });
        flame.Object.Add(light);
        var hat = obj.Add(new StrawHat
        {
            _AttachableItem = item.AttachableItem!,
            _InteractiveObject = item.InteractiveObject,
            _FlameRenderer = obj.Part("hat_flame").Get<MeshRenderer>()!,
            _FlamableProp = obj.Add(new FlamableProperty
            {
                _FlameOrigin = flame,
                _Delegates = { OnFireToggled = OfficeChannels.HatBurns },
                // From the crown. The brim alone takes 0.37 m.
                _flameRadius = 0.45f,
                _OptionalLight = light,
                // It can be lit again at once.
                _OptionalWettableProperty = obj.Add(new WettableProperty { _wetnessIsBinary = true }),
                _OptionalParticleSystem = ItemEffects.Embers(0.1f).PlaceUnder(flame),
            }),
            _Balloons = [.. Enumerable.Range(0, HIGH_BALLOON).Select(i => PlaceBalloon(i, obj.Part($"balloon_{i + 1}").Transform, scale: 0.4f))],
            _velocityScale = 0.035f,
            _flameMoveSettings = new(0.4f, 18),
        });
        obj.Add(new StartDisabled());
        Persist(item, "Office_StrawHat");
        for (var i = 0; i < hat._Balloons.Length; i++)
            hat._Balloons[i].SavedInEnding(OfficeIds.Balloon(i).ID);

        return hat;
    }

    /// <summary>A balloon that is tied to a place by its string.</summary>
    Balloon PlaceBalloon(int index, Transform at, float scale)
    {
        var balloon = Place($"Balloon{index}", at, new Body { IsKinematic = true });
        var model = Model.Load(OFFICE_THINGS).Place("balloon", balloon.Transform);
        model.Transform.LocalScale = new Vector3(scale);
        var renderer = model.Get<MeshRenderer>()!;
        renderer.SetInstancedProperty(ShaderProps.COLOR, _balloonColors[index]);
        return balloon.Add(new Balloon { _StabbableProp = balloon.Add(new StabbableProperty()), _BalloonRenderer = renderer, _BalloonCollders = [.. model.GetAllInChildren<Collider>()] });
    }

    /// <summary>The hat in which Tammy comes to work. While the storm lasts, the one with the balloons takes its place, until that has burnt the screen.</summary>
    void PlaceEverydayHat(StrawHat balloonHat)
    {
        var hat = Prop("straw_hat", _tammy.Object.Part("hat_place").Transform);
        hat.Part("hat_flame").ActiveSelf = false;
        ChannelRelay.On(_tammy.OnStateUpdated).Call(state => hat.ActiveSelf = state == (int)CEOOfficeTrainerCharacter.State.AtDesk);
        if (!OfficeVisits.IsEnding)
            return;

        ChannelRelay.On(OfficeChannels.StormEnd).Call(() => hat.ActiveSelf = true);
        // The burning hat would be brought back to the desk, and burn on before the window for all of the last scene.
        ChannelRelay.On(OfficeChannels.PreJumpAtWindow).After(BURN_UP_TIME).Call(() =>
        {
            ItemEffects.Spawn(ItemEffects.Smoulder, balloonHat.Transform.Position);
            balloonHat.Object.ActiveSelf = false;
        });
    }

    /// <summary>Tammy throws the hat once all its balloons are popped. This goes by how things stand, and so also after a load.</summary>
    void PlaceHatSequence(StrawHat hat)
    {
        var popped = Channel("Office_HatLostBalloons");
        var canBeTaken = When("Office_HatCanBeTaken", new ItemCanBeSelectedCondition { _ItemData = OfficeItems.StrawHat });
        When("Office_HatIsDone", [.. hat._Balloons.Select(static balloon => InState(balloon, Balloon.State.Popped)), Attached(_tammy.Head), Heard(LevelRestorer.Restored)]).Once().Raises(popped);
        Sequence("Office_Hat",
            // Not Hold, which would cut off what Tammy says to this.
            Call(SessionManager.StoreObjects),
            Together(LockTeleport(), DisableSaving()),
            Animate(OfficeCast.Tammy, "throwHat"),
            WaitFor(canBeTaken),
            Free()).StartedBy(popped);

        foreach (var balloon in hat._Balloons)
            ChannelRelay.On(balloon.OnStateUpdated).Call(() => _tammy.Anim.SetTugged(!hat.AreAllBalloonsPopped));
    }
}
