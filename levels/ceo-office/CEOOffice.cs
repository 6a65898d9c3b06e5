using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>
/// The CEO's office on the top floor. Each part that is built here lies in the folder of its station, with the classes that it needs.
/// </summary>
internal sealed class CEOOffice : FloorBuilder
{
    const double EVENING_TIME = 5.7; // hours on the clock

    readonly OfficeLights _lights = new();

    public override FloorData Data => Asset(nameof(CEOOffice), static name => new FloorData
        {
            Name = name,
            _floorNumber = 0,
            _overrideFloorLabel = true,
            _floorLabelOverride = "★",
            _primaryMusicTrack = OfficeMusic.Regular,
        });

    protected override VXTeleportPointData EntryPoint => OfficePlaces.Carpet;

    protected override string RoomModel => "ceo-office/room";

    protected override LightingConfig Lighting => _lights.Evening;

    // The whole room, but nothing of the cabin: what lies there belongs to the elevator.
    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(0, 3, 5.3f), new Vector3(11, 8, 10.5f));

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) => FootstepSubstance.Carpet;

    protected override void Populate()
    {
        PlaceTeleportPoints();
        var desk = Model.Load("ceo-office/furniture").Place("desk", Locator("desk_place"));
        desk.Add(new TeleportLandmark(OfficePlaces.Desk));
        var sky = PlaceSky();
        var clock = new WallClock
        {
            _HourHand = Locator("hour_hand"),
            _MinuteHand = Locator("minute_hand"),
            _hours = EVENING_TIME,
        };
        Place("Clock", clock);
        var roomTone = PlaceAmbience("CEO_Ambience_Loop");
        PlaceMusic();

        // Both visits have these. What some of them have only in the ending is built with them,
        // since saved games are restored in this order.
        var lamps = Build(new OfficeLamps(this, _lights, desk));
        LightingApplicator = lamps.Applicator;
        var ceo = Build(new CEOOnThrone(this));
        var trophies = Build(new BroughtTrophies(this, ceo.Character));
        var book = Build(new BookOnDesk(this, desk));
        var projector = Build(new ProjectorInDesk(this, desk));
        var screen = Build(new ProjectorScreen(this, projector));
        var popcorn = Build(new PopcornStand(this));
        var summoning = Build(new SummoningCorner(this));
        Build(new CEOSafe(this));
        var dairy = Build(new DairyIngredients(this));
        var dish = Build(new IceDish(this));
        var karen = Build(new Karen(this, dish.Middle));
        var bud = Build(new Bud(this));
        var lunch = Build(new LunchBalloon(this, dairy.Cheese));
        var hat = Build(new BalloonHat(this));
        var tammy = Build(new Tammy(this));
        var perk = Build(new Perk(this, popcorn.PerkPlace));
        Build(new TeaOnDesk(this, desk));

        if (!OfficeVisits.IsEnding)
        {
            Build(new KeyErrand(this, ceo.Character, popcorn.Machine, perk.Character, trophies.Key, book.BookPlace));
            return;
        }

        // Only the ending has these: what becomes of everybody's wish, and how it is put right.
        Build(new CEOPossession(this, ceo.Character));
        Build(new MagicShackles(this, desk));
        Build(new KarensAdvice(this, karen, dish.Middle, tammy.Character, popcorn.Machine));
        Build(new BudsAdvice(this, bud, karen.Character, lunch.Balloon));
        Build(new HatThrow(this, tammy.Character, hat.Hat));
        Build(new Easel(this, tammy.Character, dish.Chalkboard));
        Build(
            new TammysAdvice(
                this,
                tammy,
                karen.Character,
                bud.Character,
                summoning.Table,
                popcorn,
                projector.Projector!,
                screen.Screen!,
                hat.Hat,
                lunch.Balloon
            )
        );
        Build(new CubeErrand(this, ceo.Character, popcorn.Machine, tammy.Character));
        Build(new VideoGameCorner(this));
        var storm = Build(new Storm(this, sky, clock, ceo.Throne, roomTone, PlaceAmbience("CEO_Storm_Ambience_Loop")));
        Build(new StormLight(this, lamps.Applicator, storm.Toggle, sky, clock));
        Build(new FlyingBook(this, book.Stand!, book.BookPlace, _lights.Book));
        Build(new CEOPortal(this));
        Build(new BreakingDoors(this, ceo.Character));
        Build(new EndingSaves(this));
        var giants = Build(new Giants(this, projector.Slides));
        Build(new LampClapping(this));
        Build(new Finale(this, ceo.Character, tammy.Character, giants.CEO, projector.Projector!, popcorn.PerkPlace));
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(OfficePlaces.Carpet, new Vector3(0, 0, 2.4f), new Outlook { Yaw = 0, Pitch = -4 });
        PlaceTeleportPoint(OfficePlaces.Desk, new Vector3(0, 0, 6.2f), new Outlook { Yaw = 0, Pitch = 8 });
        var console = PlaceTeleportPoint(OfficePlaces.Console, new Vector3(-3.12f, 0, 2.58f), new Outlook { Yaw = -104, Pitch = 13 });
        PlaceTeleportPoint(OfficePlaces.Table, new Vector3(-3.3f, 0, 6.2f), new Outlook { Yaw = -90, Pitch = 21 });
        var ice = PlaceTeleportPoint(OfficePlaces.Ice, new Vector3(2.95f, 0, 1.9f), new Outlook { Yaw = 90, Pitch = 6 });
        PlaceTeleportPoint(OfficePlaces.Popcorn, new Vector3(3.3f, 0, 4.3f), new Outlook { Yaw = 90, Pitch = 14 });
        var sideboard = PlaceTeleportPoint(OfficePlaces.Sideboard, new Vector3(3.15f, 0, 6.3f), new Outlook { Yaw = 60, Pitch = 14 });
        VXTeleportPointData.LinkAll([.. TeleportPoints]);
        // Whoever wants HELP should find the way in from each side of the door.
        LinkWithCabin(OfficePlaces.Carpet, OfficePlaces.Console, OfficePlaces.Ice);

        // On the first visit the volunteers are early by one errand, and there is nothing to do at their places yet,
        // nor at the empty sideboard.
        foreach (var point in (VXTeleportPoint[])[ice, console, sideboard])
        {
            Place(
                $"Way to {point.Data.Name}",
                new TeleportPointTriggeredObject
                {
                    _TeleportPoint = point,
                    _reverseAccessibility = VXTeleportPoint.Accessibility.Hidden,
                    _initialStateOverrides =
                    [
                        new(Levels.Office, (int)TriggeredObjectBase.State.Reverse),
                        new(Levels.OfficeEnding, (int)TriggeredObjectBase.State.Forward),
                    ],
                }
            );
        }
    }

    /// <summary>Places what can be seen through the round window.</summary>
    SceneObject PlaceSky()
    {
        var sky = Model.Load("ceo-office/view").Place(Root);
        sky.Part("storm").ActiveSelf = sky.Part("vortex").ActiveSelf = false;
        return sky;
    }

    void PlaceMusic() =>
        Place(
            "Music",
            new CEOOfficeMusicController
            {
                _regularOfficeMusic = OfficeMusic.Regular,
                _fastOfficeMusic = OfficeMusic.Fast,
                _bossOfficeMusic = OfficeMusic.Boss,
                _ceoRegionData = Asset<VXTeleportRegionData>(Data.Name),
                _CEOIDData = OfficeIds.CEO,
            }
        );
}
