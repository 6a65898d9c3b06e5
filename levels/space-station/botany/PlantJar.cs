using static BotanyChannels;
using static SpaceStation;

/// <summary>The jar that the plant has left, with a lever for its lid.</summary>
/// <param name="garden">The lab's furniture.</param>
internal sealed class PlantJar(SpaceStation station, SceneObject garden, EscapedPlant plant) : RoomPart(station)
{
    const float CLAP_TIME = 1.2f; // seconds

    /// <summary>Run when the lid can't shut, since the plant is out.</summary>
    public VXCallback OnBlocked { get; } = new();

    /// <summary>The jar's lid, on its hinge.</summary>
    public SceneObject Lid { get; private set; } = null!;

    bool IsPlantOut => plant.Plant.CurrentState == AlienPlant.State.Grown;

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
        // By night one reads what is written under the lid. By day it lies back, clear of the plant.
        var swing = Shifts.IsOvertime ? 115 : 160; // degrees

        var jar = Model.Load(BOTANY).Place("jar", place);
        Lid = Model.Load(BOTANY).Place("jar_lid", jar.Part("lid_hinge").Transform);
        var opening = Lid.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.X, swing),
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
                    _AlienPlant = plant.Plant,
                    _initialStateOverrides =
                    [
                        new(Levels.Dozewell, (int)AlienPlantContainer.State.Opened),
                        new(Levels.DozewellOvertime, (int)AlienPlantContainer.State.Closed),
                    ],
                    _Listeners = { OnLidToggleOpen = LidWanted },
                }
            )
            .Saved("SpaceStation_Jar");
        AnswerHands(jar, PlaceCurledPlant(jar.Transform));
    }

    /// <summary>While the plant is in, it lies curled up in the jar.</summary>
    Transform PlaceCurledPlant(Transform jar)
    {
        const float LAST_STRETCH = 0.12f; // of the plant's way back, on which it rolls up in the jar
        var curled = Place("Curled plant", jar).Transform;
        AddPart("plant_head", 0.33f, new Vector3(0, 0.12f, 0), Rotations.Euler(-55, 180, 0));
        AddPart("plant_leaf", 0.34f, new Vector3(-0.02f, 0.03f, 0.02f), Rotations.Euler(-10, 60, 0));
        plant.Plant.OnVisibilityUpdated.AddCallback(Show);
        Show(plant.Plant.CurrentVisibility);
        return curled;

        void AddPart(string node, float scale, Vector3 position, Quaternion rotation)
        {
            var part = Model.Load(BOTANY).Place(node, curled).Transform;
            // The plant itself has parts of these names.
            part.Object.Name = $"curled_{node}";
            part.LocalScale = new Vector3(scale);
            part.SetLocalPose(position, rotation);
        }

        void Show(float visibility)
        {
            var share = Math.Max(0, 1 - visibility / LAST_STRETCH);
            curled.LocalScale = new Vector3(share);
            curled.Object.ActiveSelf = share > 0;
        }
    }

    /// <summary>The plant winces when a hand knocks on its jar, whether it is out or in. With the plant in, the lid rattles too.</summary>
    void AnswerHands(SceneObject jar, Transform curledPlant)
    {
        const float HEIGHT = 0.2f; // metres
        const float SIZE = 0.24f; // metres
        const float SECONDS = 0.9f,
            SWINGS = 4; // a second
        var middle = Place("Jar's middle", jar.Transform).Transform;
        middle.LocalPosition = new Vector3(0, HEIGHT, 0);
        ReachWatcher
            .Place("Jar tried", middle, SIZE)
            .Where(static item => item?.Data != DozewellItems.Stinger)
            .Call(item =>
            {
                if (IsPlantOut)
                {
                    plant.Resist(item);
                    return;
                }

                ReachAnswer.Squash(curledPlant);
                VXAudioManager.PlaySound3DAtTransform("Jar_Shut", middle);
                Tween.PunchRotation(Lid.Transform.Parent!, new Vector3(12, 0, 0), SECONDS, SWINGS, elasticity: 0);
            });
    }

    /// <summary>While the plant is out, the lid claps against it at each pull, however short, and the lever goes back.</summary>
    void PlaceLever(Transform place, Transform hinge)
    {
        const int SHUT = 0,
            OPEN = 1;

        var rest = hinge.LocalRotation;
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
        lever.SlippingAtStops().Object.Name = "lid_lever";
        lever.Object.Add(new HandleView(hinge) { AbsorbsOvershoot = true });
        SaveObject.Persist(lever.Object, "SpaceStation_LidLever", new SavableAnchoredObject { _AnchoredObject = lever });
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(SHUT).Raise(LidWanted, false);
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(OPEN).Raise(LidWanted, true);
        ChannelRelay.On(PlantShrinks).Call(() => Settle(SHUT));
        ChannelRelay.On(lever.OnDeselectByInteractor).Where(_ => IsPlantOut).Call(_ => ClapLid(hinge, rest));
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(SHUT).After(CLAP_TIME).Where(_ => IsPlantOut).Call(_ => Settle(OPEN));

        void Settle(int end) => lever.SettleIntoLockLocation(end, instantly: false, speedMultiplier: 1);
    }

    /// <summary>Swings an open lid against the plant, twice.</summary>
    /// <param name="rest">The hinge's rotation between claps, with which the shut lid covers the jar.</param>
    void ClapLid(Transform hinge, Quaternion rest)
    {
        const float ANGLE = 70; // degrees

        VXAudioManager.PlaySound3DAtTransform("Jar_Shut", hinge);
        plant.Flinch();
        OnBlocked.Run();
        Tween.Kill(hinge);
        Tween
            .Value(0, 1, CLAP_TIME, progress =>
                hinge.LocalRotation = rest * Rotations.Euler(-ANGLE * MathF.Abs(MathF.Sin(2 * MathF.PI * progress)), 0, 0)
            )
            .Ease(Ease.Linear)
            .Target(hinge);
    }
}
