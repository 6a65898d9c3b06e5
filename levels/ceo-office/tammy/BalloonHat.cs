/// <summary>The straw hat that Tammy wears in the storm, with three balloons tied to it. It can be set on fire.</summary>
internal sealed class BalloonHat(CEOOffice office) : RoomPart(office)
{
    public const int BALLOONS = 3;

    public StrawHat Hat { get; private set; } = null!;

    public override void Build()
    {
        var item = LooseItems.Place(
            OfficeItems.MODEL,
            "straw_hat",
            Locator("sideboard_place"),
            mass: 0.2f,
            GameLayers.NO_HAND_PUSH,
            fitsPocket: false,
            kind: OfficeItems.StrawHat.Name
        );
        var obj = item.Object;
        // Not the flame, whose many edges would all be outlined.
        obj.Add(new VXHighlightInteractiveObject { _MeshFilters = [obj.Get<MeshRenderer>()!] });
        // By the brim, so that the flame is far from the hand.
        item.HeldBy(new Vector3(0, 0, -0.33f), radius: 0.012f);
        item.Fits(
            new AttachSettings { _AttachPoint = OfficeItems.TammyHead },
            new AttachSettings { _AttachPoint = OfficeItems.TammyHandRight }
        );

        // Steady: only the strongest four lights are drawn, and a flicker would switch one of the wall lamps on and off.
        var (flame, light) = (
            obj.Part("flame_place").Transform,
            new Light
            {
                Color = Color.Hex("#FF9A48"),
                Intensity = 2.2f,
                Range = 3,
            }
        );
        flame.Object.Add(light);
        Hat = obj.Add(
            new StrawHat
            {
                _AttachableItem = item.AttachableItem!,
                _InteractiveObject = item.InteractiveObject,
                _FlameRenderer = obj.Part("hat_flame").Get<MeshRenderer>()!,
                _FlamableProp = obj.Add(
                    new FlamableProperty
                    {
                        _FlameOrigin = flame,
                        _Delegates = { OnFireToggled = OfficeChannels.HatBurns },
                        // From the crown. The brim alone takes 0.37 m.
                        _flameRadius = 0.45f,
                        _OptionalLight = light,
                        // It can be lit again at once.
                        _OptionalWettableProperty = obj.Add(new WettableProperty { _wetnessIsBinary = true }),
                        _OptionalParticleSystem = ItemEffects.Embers(0.1f).PlaceUnder(flame),
                    }
                ),
                _Balloons =
                [
                    .. Enumerable.Range(0, BALLOONS).Select(i => Balloon.Place(i, obj.Part($"balloon_{i + 1}").Transform, scale: 0.4f)),
                ],
                _velocityScale = 0.035f,
                _flameMoveSettings = new(0.4f, 18),
            }
        );
        obj.Add(new StartDisabled());
        item.PersistWithState("Office_StrawHat");
        for (var i = 0; i < Hat._Balloons.Length; i++)
        {
            Hat._Balloons[i].SavedInEnding(OfficeIds.Balloon(i).ID);
            ChannelRelay.On(Hat._Balloons[i].OnBumped).Raise(OfficeChannels.HatBalloonsTried);
            ChannelRelay.On(Hat._Balloons[i].OnPopped).Where(_ => !Hat.AreAllBalloonsPopped).Raise(OfficeChannels.HatBalloonsTried);
        }
    }
}
