using Vorlix;
using static BotanyChannels;
using static SpaceStation;

/// <summary>The jar that the plant has left, with a lever for its lid.</summary>
/// <param name="garden">The lab's furniture.</param>
internal sealed class PlantJar(SpaceStation station, SceneObject garden, AlienPlant plant) : RoomPart(station)
{
    const float CLAP_TIME = 0.9f; // seconds

    /// <summary>The jar's lid, on its hinge.</summary>
    public SceneObject Lid { get; private set; } = null!;

    public override void Build()
    {
        LocalisedText.Place(garden.Part("jar_text").Transform, "Station_Jar", Palette.Ink, size: 0.045f, maxWidth: 0.2f);
        PlaceJar(garden.Part("jar_place").Transform);
        PlaceLever(garden.Part("lever_place").Transform, hinge: Lid.Transform.Parent!);
        // By night the stinger hangs here.
        LooseItems.PlaceHolder(garden.Part("stinger_hook").Transform, DozewellItems.StingerHook);
    }

    void PlaceJar(Transform place)
    {
        const float SWING = 115; // degrees

        var jar = Model.Load(BOTANY).Place("jar", place);
        Lid = Model.Load(BOTANY).Place("jar_lid", jar.Part("lid_hinge").Transform);
        var opening = Lid.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.X, SWING),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.7f,
                    _easeType = Ease.OutBack,
                    _triggerSound = "Jar_Open",
                },
                _ReverseMoveSettings =
                {
                    _moveTime = 0.5f,
                    _easeType = Ease.InQuad,
                    _triggerSound = "Jar_Shut",
                },
                _canBeInterrupted = true,
            }
        );
        jar.Add(
                new AlienPlantContainer
                {
                    _Lid = opening,
                    _AlienPlant = plant,
                    _initialStateOverrides =
                    [
                        new(Levels.Dozewell, (int)AlienPlantContainer.State.Opened),
                        new(Levels.DozewellOvertime, (int)AlienPlantContainer.State.Closed),
                    ],
                    _Listeners = { OnLidToggleOpen = LidWanted },
                }
            )
            .Saved("SpaceStation_Jar");
    }

    /// <summary>While the plant is out, the lid claps against it at each pull, however short, and the lever goes back.</summary>
    void PlaceLever(Transform place, Transform hinge)
    {
        const int SHUT = 0,
            OPEN = 1;

        var lever = Controls.Place(
            "lever",
            place,
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _StartOffset = new(true, true, Shifts.IsOvertime ? SHUT : OPEN),
                _SettleOptions = Controls.SettleAtLimits(),
                _Delegates = { OnSettle = LidLeverSettled },
            }
        );
        lever.Object.Name = "lid_lever";
        lever.Object.Add(new HandleView(hinge) { AbsorbsOvershoot = true });
        SaveObject.Persist(lever.Object, "SpaceStation_LidLever", new SavableAnchoredObject { _AnchoredObject = lever });
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(SHUT).Raise(LidWanted, false);
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(OPEN).Raise(LidWanted, true);
        ChannelRelay.On(PlantShrinks).Call(() => Settle(SHUT));
        ChannelRelay.On(lever.OnDeselectByInteractor).Where(_ => IsPlantOut()).Call(_ => ClapLid(hinge));
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(SHUT).After(CLAP_TIME).Where(_ => IsPlantOut()).Call(_ => Settle(OPEN));

        bool IsPlantOut() => plant.CurrentState == AlienPlant.State.Grown;

        void Settle(int end) => lever.SettleIntoLockLocation(end, instantly: false, speedMultiplier: 1);
    }

    /// <summary>Swings an open lid against the plant, twice.</summary>
    static void ClapLid(Transform hinge)
    {
        const float ANGLE = 70; // degrees

        VXAudioManager.PlaySound3DAtTransform("Jar_Shut", hinge);
        VXAudioManager.PlaySound3DAtTransform("AlienPlant_Squeak", hinge);
        Tween.Kill(hinge);
        Tween
            .Value(0, 1, CLAP_TIME, progress =>
                hinge.LocalRotation = Rotations.Euler(-ANGLE * MathF.Abs(MathF.Sin(2 * MathF.PI * progress)), 0, 0)
            )
            .Ease(Ease.Linear)
            .Target(hinge);
    }
}
