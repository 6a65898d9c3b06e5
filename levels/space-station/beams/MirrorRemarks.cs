using static SpaceStationPowerController;

/// <summary>What the station says about mirrors, and about the toy that teaches them.</summary>
/// <param name="toyMirror">The one in the player's hand.</param>
/// <param name="plant">May stand in their light.</param>
internal sealed class MirrorRemarks(
    SpaceStation station,
    StationVoice voice,
    SpaceStationPowerController grid,
    SunlightMirrors mirrors,
    BeamReflector toyMirror,
    AlienPlant plant
) : RoomPart(station)
{
    bool IsDark => grid.CurrentPowerLevel == Power.None;

    public override void Build()
    {
        // The toy's panel is lit much sooner than the station's, and gives no power.
        var isToyNews = true;
        ChannelRelay
            .On(BeamChannels.WindmillLit)
            .Is(true)
            .UnlessRestoring()
            .Where(_ => isToyNews && IsDark)
            .After(1)
            .Call(() => isToyNews = false)
            .Call(voice.Speaker.Remarks("ToyLit"));

        // Once a stay, since whoever tries the mirrors meets their ends again and again.
        var isEndNews = true;
        ChannelRelay.On(Point(StationPlaces.Mirrors).OnPointEntered).Call(() => isEndNews = true);
        voice
            .Answer(BeamChannels.MirrorStopped, "MirrorStopped", () =>
                isEndNews && IsDark && plant.CurrentState == AlienPlant.State.NotGrown
            )
            .Call(() => isEndNews = false);

        RemarkOnPlant();
        RemarkOnToyMirror();
    }

    /// <summary>
    /// For whoever takes the toy's mirror to the station's own, or throws its light on one of those or on the panel: that gives no power.
    /// </summary>
    void RemarkOnToyMirror()
    {
        voice.Remark(BeamChannels.HandMirrorReturned, "ToyMirrorBack");
        var remark = voice.Speaker.Remarks("ToyMirror");
        ChannelRelay
            .On(Point(StationPlaces.Mirrors).OnPointEntered)
            .Where(static _ => HoldsMirror(isRight: false) || HoldsMirror(isRight: true))
            .After(1.5f)
            .Call(remark);
        var wasThere = false;
        ChannelRelay.On(BeamChannels.HandMirrorMoved).Where(_ => HasArrived()).After(0.5f).Where(_ => LightsStation()).Call(remark);

        bool HasArrived()
        {
            var wasBefore = wasThere;
            wasThere = LightsStation();
            return wasThere && !wasBefore;
        }

        bool LightsStation()
        {
            foreach (var mirror in mirrors.Links)
            {
                if (toyMirror.Lights(mirror.Object))
                    return true;
            }

            return toyMirror.Lights(mirrors.Panel);
        }
    }

    /// <summary>Whoever turns the beam on the plant a third time is told, once a stay, that it stands before the panel.</summary>
    void RemarkOnPlant()
    {
        var (remark, failures, isTold) = (voice.Speaker.Answers("PlantInLight"), new FailureCount(), false);
        ChannelRelay.On(Point(StationPlaces.Mirrors).OnPointEntered).Call(() => isTold = false);
        foreach (var handle in mirrors.Handles)
            ChannelRelay
                .On(handle.OnDeselectByInteractor)
                .Where(_ => plant.IsInSunlight && failures.Add() && !isTold)
                .Call(() => isTold = true)
                .Call(remark);
    }

    static bool HoldsMirror(bool isRight) => AvatarHands.On(isRight)?.Held?.Get<BeamReflectorInteractiveObject>() is not null;
}
