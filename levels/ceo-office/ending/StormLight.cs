using static OfficeChannels;

/// <summary>The light of the storm and of the sunrise that ends it, and the lamps that are clapped off and on in between.</summary>
/// <param name="sky">What can be seen through the round window.</param>
internal sealed class StormLight(
    CEOOffice office,
    MultiConfigLightingApplicator applicator,
    ToggleTriggeredObject storm,
    SceneObject sky,
    WallClock clock
) : RoomPart(office)
{
    const double MORNING_TIME = 6; // hours on the clock

    public override void Build()
    {
        // The storm's state is also the index of its lighting configuration, which the elevator applies when it arrives, also after a load.
        ChannelRelay.On(storm.OnStateUpdated).Call(applicator.SetLightingConfig);
        Place(
            "Storm light",
            new LightingTriggeredObject
            {
                _ForwardConfigData = OfficeLights.StormKey,
                _ReverseConfigData = OfficeLights.EveningKey,
                _canBeInterrupted = true,
                _Listeners = { PlayForward = StormStart },
            }
        );
        Place(
            "Lamp switch",
            new LightingTriggeredObject
            {
                _ForwardConfigData = OfficeLights.DarkKey,
                _ReverseConfigData = OfficeLights.NightKey,
                _Listeners = { PlayForward = SwitchLamps, forwardEventIsToggle = true },
            }
        );
        var sunrise = Place("Sunrise");
        sunrise.Add(
            new Sunrise
            {
                _Light = PlaceMorningLight(),
                _SkyRenderer = sky.Part("evening").Get<MeshRenderer>()!,
                _SilhouetteRenderers = [sky.Part("city").Get<MeshRenderer>()!, sky.Part("clouds").Get<MeshRenderer>()!],
                _SunlightRenderers = [Locator("sunlight").Object.Get<MeshRenderer>()!],
                _Listeners = { PlayForward = StormEnd },
            }
        );
        ChannelRelay.On(StormEnd).Call(() => clock.SetTime(MORNING_TIME));

        LightingBlenderTriggeredObject PlaceMorningLight()
        {
            var light = new LightingBlenderTriggeredObject
            {
                _MultiConfigLightingApplicator = applicator,
                _forwardSettings =
                {
                    _targetConfigIndex = OfficeLamps.EVENING,
                    _duration = 6,
                    _easeType = Ease.InOutSine,
                },
                _reverseSettings = { _targetConfigIndex = OfficeLamps.NIGHT },
            };
            return Place("Morning light").Add(light);
        }
    }
}
