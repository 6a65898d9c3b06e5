// What there is to play with while waiting.
internal sealed partial class Lobby
{
    const string DESK_THINGS = "lobby/desk_things";

    void PlaceToys()
    {
        var bellPlace = Locator("thing_bell");
        // The bell has a thing_ locator like the rest but is left out here, since DeskBell places
        // it and it must not count among the items that can fall.
        var items = Locators("thing_").FindAll(place => place != bellPlace).ConvertAll(PlaceDeskThing);
        var bell = DeskBell.Place(DESK_THINGS, "bell", bellPlace);
        ChannelRelay.On(bell.Rung).Raise(LobbyChannels.BellRung);
        Find("stapler").Add(new BitingStapler());
        Find("stamp").Add(new Stamp());
        PlaceWearables();
        PlaceMints();
        PlaceCalmDays([.. items.Select(static item => item.Data)]);
        PlaceGloveShadows();

        SceneObject Find(string name) => (items.Find(item => item.Object.Name == name) ?? PlaceDeskThing(Locator($"thing_{name}"))).Object;
    }

    /// <summary>The room model gives each item's position; the item model gives its mass and bounciness.</summary>
    static Item PlaceDeskThing(Transform locator)
    {
        // The locator thing_duck gives duck, which also names the node in the item model and, as
        // Lobby_duck, the saved location. Renaming a locator therefore means renaming the node,
        // and changes the save key.
        var name = locator.Object.Name["thing_".Length..];
        var node = Model.Load(DESK_THINGS).Node(name);
        // Only the mass has a fallback here, 0.2, for a node that gives none.
        var item = LooseItems.Place(DESK_THINGS, name, locator, node.Number("mass", otherwise: 0.2f)).Bouncing(node.Number("bounce"));
        SignLettering.Write(item.Object, DESK_THINGS, nameof(Lobby));
        if (name == "duck")
            item.Object.Get<LooseObjectSFX>()!._physicsSFXData = LooseObjectSFX.Cry("Duck_Squeak", "Plastic");
        // Nothing in the house takes coins, so this one is made of chocolate.
        if (name == "coin")
            item.MakeEdible(Color.Hex("#7A4A2C"));

        SaveObject.PersistLocation(item.Object, $"Lobby_{name}");
        return item;
    }

    /// <summary>The hats and the glasses are back on the coat stand at every visit, unless they are in the pack.</summary>
    void PlaceWearables()
    {
        foreach (var item in (Item[])[Wearables.PlaceBoater(), Wearables.PlacePartyHat(), Wearables.PlaceGlasses()])
        {
            var (seat, hook) = (Locator($"seat_{item.Object.Name}"), AttachPointKind($"Lobby_Hook_{item.Object.Name}"));
            // The hook does not save what hangs on it, and PersistInPack below keeps only what is
            // in the pack. Together with the starting attach point, this brings the rest back to
            // the stand.
            Place(
                hook.Name,
                seat,
                new SphereCollider { Radius = 0.1f, IsTrigger = true },
                new ItemAttachPoint { _Data = hook, _canAttachedObjectsSaveAttachState = false }
            );
            item.Transform.SetPose(seat.Position, seat.Rotation);
            item.Fits(new AttachSettings { _AttachPoint = hook })._OptionalStartingAttachPoint = new AttachPointReference(hook);
            SaveObject.PersistInPack(item, $"Lobby_{item.Object.Name}");
        }
    }

    void PlaceMints()
    {
        // The supply and the jar's seat must share this one kind, as it is what links a mint to
        // the place it is dispensed from. The seat also gives the position, so mints are made
        // without a locator.
        var seat = AttachPointKind("Lobby_MintJar");
        var jar = Model.Load(THINGS_MODEL).Place("mint_jar", Locator("mints_place"));
        var mints = LooseItems.Supply(
            "mint",
            seat,
            static () => LooseItems.Place(THINGS_MODEL, "mint", locator: null, mass: 0.02f),
            vanishesAfter: 6,
            static mint => mint.MakeEdible(Color.Hex("#FFF8EC"))
        );
        jar.AddDispenser(LooseItems.PlaceSeat(jar.Part("mint_seat").Transform, seat), mints);
    }

    /// <summary>
    /// The zone is a layer across the whole room, below the counter and above the seats: whatever falls passes through it.
    /// </summary>
    void PlaceCalmDays(ItemData[] kinds)
    {
        // Reaches from 0.68 to 0.88 in height. Raising it into the counter top would report items
        // that are merely lying there.
        var zone = new BoxCollider
        {
            Size = new Vector3(8, 0.2f, 7.4f),
            Centre = new Vector3(0, 0.78f, -1.5f),
            IsTrigger = true,
        };
        Place("Over the carpet", zone).SetLayer(GameLayers.NO_GRAB);
        // Only the desk items passed in count; hats, glasses, mints and the bell do not. The one
        // channel both resets the sign below and makes the receptionist sigh.
        When("Lobby_Incident", ItemIn(zone, kinds)).Raises(LobbyChannels.Incident);

        var days = new Text
        {
            Size = 0.16f,
            TextColor = Palette.Amber,
            Shading = Shading.FLAT,
        };
        // The same Text is placed as a component and given to the sign, so the sign writes
        // straight into what is displayed.
        Place(
            "Calm days",
            Locator("calm_days_text"),
            days,
            new KeepClear(),
            new DaysWithoutIncidentSign { CounterText = days, _Listeners = { OnIncident = LobbyChannels.Incident } }
        );
        LocalisedText.Place(Locator("calm_days_title"), "Lobby_CalmDays", Palette.Ink, size: 0.125f, maxWidth: 0.62f);
    }

    void PlaceGloveShadows()
    {
        var moved = Channel<TwoVector3EventData>("Lobby_GlovesMoved");
        // Both gloves must exist by now, active or not, because they are taken by index below.
        var (gloves, top) = (Scenes.FindAll<HavrelHand>(includeInactive: true), Room.Part("counter_top").Get<Renderer>()!);
        top.Properties.Set(ShaderProps.BLOB_RADIUS, 0.1f);
        top.Properties.Set(ShaderProps.BLOB_HEIGHT, 0.5f);
        top.Object.Add(
            new DoubleBlobShadowCaster
            {
                _CasterOne = gloves[0].Transform,
                _CasterTwo = gloves[1].Transform,
                _Delegates = { OnMove = moved },
            }
        );
        // The caster reports both positions on moved and the receiver on the same counter top
        // listens, so the two must be given the same channel.
        top.Object.Add(new BlobShadowReceiver { _Renderers = [top], _onBothShadowCastersMove = moved });
    }
}
