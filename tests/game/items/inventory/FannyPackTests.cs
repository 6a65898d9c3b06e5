/// <summary>The fanny pack and its waistband, worked with tracked hands at the Gym's Pocket station.</summary>
public sealed class FannyPackTests : IDisposable
{
    /// <summary>
    /// Outlives a single visit, so a test can leave the game and arrive again with the same saved
    /// data.
    /// </summary>
    readonly SaveFolder _saves = new();
    /// <summary>
    /// Set by Arrive from the constructor. Tests that need another level dispose it and put their
    /// own visit here, which Dispose then closes.
    /// </summary>
    Visit _visit = null!;

    public FannyPackTests() => Arrive();

    /// <summary>
    /// Looked up through the current player at each use, so it still points to the right pack after
    /// a restart or a change of visit.
    /// </summary>
    static InventoryFannyPack Pack => Player.instance!._FannyPack!;

    static PantsWaist Waist => Pack.PantsWaist;

    /// <summary>
    /// A free well gives an empty string, so the index in the array is the index of the well.
    /// </summary>
    static string[] Contents => [.. Pack.Slots.Select(static slot => slot.Item?.Object.Name ?? "")];

    public void Dispose()
    {
        // The errors are read while the visit still exists but asserted last, so a failure doesn't
        // keep the visit and the save folder from being cleaned up.
        var errors = _visit.Errors;
        _visit.Dispose();
        _saves.Dispose();
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("thimble")]
    [InlineData("door_key")]
    [InlineData("lighthouse")]
    public void An_item_granted_to_the_closed_pack_fills_the_first_well_and_comes_out_at_full_size(string name)
    {
        var item = Thing(name);
        Pack.AddItem(item.AttachableItem!);
        Assert.Equal([name, "", "", ""], Contents);
        Assert.True(item.IsInInventory);
        Assert.False(item.Object.ActiveInHierarchy);

        PullBand();
        // Measured in the well's own frame, so the limits hold however the pack is turned. All the
        // items have to be brought to a similar size here, and their scale must be back at 1 once
        // they are taken out.
        var inWell = BoundsIn(Pack.Slots[0].AttachPoint.AttachLocation, item);
        Assert.InRange(inWell.Size.X, 0.05f, 0.12f);
        Assert.InRange(inWell.Size.Y, 0.08f, 0.2f);
        Assert.InRange(inWell.Centre.Length(), 0, 0.06f);

        TakeOut(item);
        Assert.Equal(["", "", "", ""], Contents);
        Assert.False(item.IsInInventory);
        Assert.InRange(item.Transform.Scale.X, 0.999f, 1.001f);

        // Well to the side of the pack, so that the item drops past it. After 1.2 s it should lie
        // near the height of the player's origin, not hang in the air or sit in a well.
        _visit.RightHand.MoveTo(AtWaist(0.55f, 0.2f, 0));
        _visit.LeftHand.Release();
        _visit.RightHand.Release();
        _visit.Wait(1.2f);
        Assert.InRange(item.Transform.Position.Y - Player.instance!.Transform.Position.Y, -0.02f, 0.3f);
    }

    [Fact]
    public void An_item_let_go_in_a_well_stays_in_that_well_and_lights_the_lamp()
    {
        var lamp = _visit.Find<InstancedColorTriggeredObject>("pocket_lamp_glass");
        var teapot = TakeFromBench("teapot");
        PullBand();
        // Goes above the well first and then down into it, so the item comes in from the top
        // instead of through the side of the pack.
        Carry(teapot, Pack.Slots[2].Transform.Position + 0.2f * Vector3.UnitY);
        Carry(teapot, Pack.Slots[2].AttachPoint.AttachLocation.PointToWorld(new Vector3(0, -0.04f, -0.09f)));
        _visit.RightHand.Release();
        _visit.Wait(0.4f);

        Assert.Equal(["", "", "teapot", ""], Contents);
        Assert.Contains("FannyPack_DropIn", _visit.PlayedSounds);
        Assert.True(Glow() > 0.5f);

        TakeOut(teapot);
        // The lamp fades instead of switching off, hence the wait before it is expected to be
        // dark.
        _visit.Wait(0.5f);
        Assert.True(Glow() < 0.01f);

        float Glow() => lamp._Renderers[0].GetValue(ShaderProps.EMISSION_COLOR).X;
    }

    /// <summary>
    /// Both rows end at the same point, 0.3 below the hips. From 0.25 the thimble sinks past the
    /// opening on its way; from -0.4 it rises to that point from underneath and never crosses it.
    /// The path decides, not the place of release.
    /// </summary>
    [Theory]
    [InlineData(0.25f, "thimble")]
    [InlineData(-0.4f, "")]
    public void An_item_goes_into_the_first_free_well_only_if_it_came_through_the_opening(float startHeight, string expected)
    {
        var thimble = TakeFromBench("thimble");
        // Held half a metre to the side while the band is pulled, so that the opening pack doesn't
        // meet the thimble.
        Carry(thimble, AtWaist(0.5f, startHeight, 0.1f));
        PullBand();
        // Close to the belly and below the wells, whose triggers would take it too.
        Carry(thimble, AtWaist(0.15f, startHeight, 0.06f));
        Carry(thimble, AtWaist(0.15f, -0.3f, 0.06f));
        // Passing the opening is not enough: the item goes into a well when the hand lets go.
        Assert.Equal("", Contents[0]);

        _visit.RightHand.Release();
        _visit.Wait(0.3f);
        Assert.Equal([expected, "", "", ""], Contents);
    }

    [Theory]
    [InlineData(false, Toys.NAME)]
    [InlineData(true, "")]
    public void Of_two_of_a_kind_only_one_that_was_taken_out_since_the_pack_opened_goes_through_the_opening(bool reopens, string expected)
    {
        var (toy, _) = (Toys.Place(), Toys.Place());
        // Both toys go in, in wells 0 and 1. The assertion after TakeOut relies on the first one
        // placed being in well 0.
        foreach (var each in Scenes.FindAll<Item>().FindAll(static item => item.Object.Name == Toys.NAME))
            Pack.AddItem(each.AttachableItem!);

        PullBand();
        TakeOut(toy);
        Assert.Equal(["", Toys.NAME, "", ""], Contents);
        Carry(toy, AtWaist(0.15f, 0.25f, 0.06f));
        // The right hand keeps hold of the toy while the left shuts and reopens the pack. That
        // makes the pack forget that the toy came out of it, and with its twin still in well 1 it
        // is then refused.
        if (reopens)
        {
            _visit.LeftHand.Release();
            PullBand();
        }

        Carry(toy, AtWaist(0.15f, -0.3f, 0.06f));
        _visit.RightHand.Release();
        _visit.Wait(0.3f);
        Assert.Equal([expected, Toys.NAME, "", ""], Contents);
    }

    [Fact]
    public void A_full_pack_takes_nothing_more()
    {
        // Five items for four wells: the last is left in the world, active and outside the
        // inventory.
        foreach (var name in (string[])["thimble", "door_key", "teapot", "globe", "lighthouse"])
            Pack.AddItem(Thing(name).AttachableItem!);

        Assert.Equal(["thimble", "door_key", "teapot", "globe"], Contents);
        Assert.True(Thing("lighthouse") is { IsInInventory: false, Object.ActiveInHierarchy: true });
    }

    [Fact]
    public void Hovering_shows_the_wells_but_gives_nothing_out_and_closing_hides_them_after_a_moment()
    {
        var teapot = Thing("teapot");
        Pack.AddItem(teapot.AttachableItem!);
        _visit.RightHand.MoveTo(AtWaist(0, -0.04f, 0.33f));
        _visit.Wait(0.2f);
        Assert.False(Waist.HasHandNearby, "the palm faces away from the body");

        // The rotation that brings the palm's present direction round to face the body. The hand
        // has to point at the pack to count as near it, as the check before this one shows.
        var (axis, degrees) = Rotations.ToAxisAngle(
            Rotations.FromTo(_visit.Find<HavrelHand>("Right hand").GetWorldPalmDirection(), -Pack.Transform.Forward)
        );
        _visit.RightHand.Turn(axis, degrees);
        _visit.RightHand.MoveTo(Pack.Transform.PointToWorld(new Vector3(0, 0, 0.36f)));
        _visit.Wait(0.3f);
        // While hovering, the items can be seen but not selected, and the band gives way by a part
        // of its range.
        Assert.True(teapot.Object.ActiveInHierarchy);
        Assert.False(teapot.InteractiveObject.CanBeSelected());
        Assert.InRange(Waist.GrabPoint.NormalizedDistFromHomePoint, 0.1f, 0.55f);
        Assert.Contains("FannyPack_Hover", _visit.PlayedSounds);

        // There is no wait between the grab and the check: opening has to take effect at once, so
        // that the items can be taken straight away.
        _visit.RightHand.Grab();
        Assert.True(Pack.IsOpen && teapot.InteractiveObject.CanBeSelected());
        _visit.RightHand.Move(0.2f * Pack.Transform.Forward);
        Assert.Near(Waist.GrabLocationPostion, Waist.GrabbingHand!.interactionCenter.Position, 0.01f);

        _visit.RightHand.Release();
        // Closing has two stages. Selection ends immediately, but the items stay visible while the
        // band goes back and are hidden within 0.6 s.
        Assert.False(Pack.IsOpen || teapot.InteractiveObject.CanBeSelected());
        Assert.True(teapot.Object.ActiveInHierarchy);
        _visit.Wait(0.6f);
        Assert.False(teapot.Object.ActiveInHierarchy);
        Assert.InRange(Waist.GrabPoint.NormalizedDistFromHomePoint, 0, 0.01f);
    }

    /// <summary>
    /// The weights are percentages of the pull. In the second row the pull is 0.67 long, yet 60 is
    /// expected with a tolerance of 5, so the depth agrees with the larger component, 0.6, and not
    /// with the length.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0, 30, 0)]
    [InlineData(0.3f, 0.6f, 60, 0.6f)]
    public void The_blend_shapes_follow_the_pull(float forward, float up, float weight, float verticalPull)
    {
        var (grab, skin) = (Waist.GrabPoint, Pack._Anim._Renderer);
        // The zipper shape is at full weight while the pack is shut and has to be at 0 once it is
        // open, when the top shape takes over with 100.
        Assert.Equal(100, skin.GetBlendShape(FannyPackAnim.BLEND_ZIPPER), 0.5f);
        TakeBandByItsMiddle();
        // The target is given as shares of the band's greatest distance, in the frame of its home
        // point. Subtracting the present grip turns it into the step the hand has to make.
        _visit.RightHand.Move(
            grab.ControlPointHomeReference.PointToWorld(grab._maxDistFromHome * new Vector3(0, up, forward)) - Waist.GrabLocationPostion
        );
        _visit.Wait(0.5f);

        Assert.Equal(verticalPull, grab.NormalizedYDistFromHomePoint, 0.04f);
        Assert.Equal(weight, skin.GetBlendShape(FannyPackAnim.BLEND_BOTTOM_DEPTH), 5f);
        Assert.Equal(weight, skin.GetBlendShape(FannyPackAnim.BLEND_DIVIDERS), 5f);
        Assert.Equal((100, 0), (skin.GetBlendShape(FannyPackAnim.BLEND_TOP_OPEN), skin.GetBlendShape(FannyPackAnim.BLEND_ZIPPER)));
    }

    /// <summary>
    /// A hand 25 degrees off leaves the pack in line with the hips; at 60 degrees the pack follows,
    /// but only by 30.
    /// </summary>
    [Theory]
    [InlineData(25, 0)]
    [InlineData(60, 30)]
    public void Held_by_its_middle_the_pack_turns_only_towards_a_hand_that_is_well_to_the_side(float handAngle, float packAngle)
    {
        TakeBandByItsMiddle();
        var hips = Player.instance!.Hips;
        // The hips turn with the hands at first.
        for (var i = 0; i < 3; i++)
        {
            // Puts the band 0.4 from the pack at the wanted angle to the hips. The angle is taken
            // from the hips as they stand in this round, so repeating it makes up for their
            // turning.
            _visit.RightHand.Move(
                Pack.Transform.Position
                    - Waist.GrabLocationPostion
                    + hips.DirectionToWorld(Vector3.Transform(0.4f * Vector3.UnitZ, Rotations.Euler(0, handAngle, 0)))
            );
            _visit.Wait(0.5f);
        }

        Assert.Equal(packAngle, Vectors.SignedAngle(hips.Forward, Pack.Transform.Forward, Vector3.UnitY), 4f);
    }

    [Fact]
    public void The_pack_draws_in_when_it_hides_an_item_that_is_looked_at()
    {
        // The spot is fixed before the player looks down, since AtWaist takes its axes from the
        // head's direction at the moment of the call. It lies about a metre below the hips and a
        // little ahead.
        var (hips, spot) = (Player.instance!.Hips, AtWaist(0, -1.02f, 0.45f));
        _visit.Player.LookAt(spot);
        _visit.Wait(1.5f);
        // Taken while the player already looks at the empty spot, so the teapot's arrival is the
        // one difference between the two measurements.
        var atRest = hips.PointToLocal(Pack.Transform.Position).Z;

        Thing("teapot").InteractiveObject.MoveWithinReach(spot);
        _visit.Wait(1.5f);
        Assert.Equal(atRest + Pack._viewBlockPullbackAmount, hips.PointToLocal(Pack.Transform.Position).Z, 0.005f);
    }

    [Fact]
    public void The_band_drawn_up_to_the_eyes_leads_to_the_options_room()
    {
        TakeBandByItsMiddle();
        // Raising the band a little above the hips must not be mistaken for the gesture; it takes
        // 15 cm from the face to start it.
        _visit.RightHand.MoveTo(AtWaist(0, 0.2f, 0.4f));
        Assert.False(OptionsLoader.InsideOptionsRoutine);

        _visit.RightHand.MoveTo(Player.instance!.Head.Transform.PointToWorld(new Vector3(0, 0, 0.15f)));
        _visit.Wait(0.5f);
        Assert.True(OptionsLoader.instance!.IsPlayerInRoom);
        Assert.False(Pack.Object.ActiveSelf);
    }

    [Fact]
    public void Hiding_the_open_pack_frees_the_hand_and_keeps_the_items()
    {
        Pack.AddItem(Thing("globe").AttachableItem!);
        PullBand();
        // The left hand is still holding the band here, so hiding the pack has to end that grip by
        // itself.
        Player.instance!.ToggleFannyPackFromOptions(false);
        _visit.Wait(0.1f);
        Assert.False(Pack.IsOpen || _visit.Find<HavrelHand>("Left hand").HasSelectedInteractiveObject());

        // Opens the hand before the pack returns, so that the band isn't gripped again. The globe
        // then has to stay hidden, because the pack comes back shut.
        _visit.LeftHand.Release();
        Player.instance.ToggleFannyPackFromOptions(true);
        _visit.Wait(1);
        Assert.False(Thing("globe").Object.ActiveInHierarchy);
        PullBand();
        // TakeOut asserts that the hand holds the globe, which proves that it was kept and can
        // still be used.
        TakeOut(Thing("globe"));
    }

    [Fact]
    public void A_pack_opened_against_the_bench_leaves_what_lies_there()
    {
        var thimble = Thing("thimble");
        PullBand();
        // The place of a well is known when the pack is open, so it is opened once to measure,
        // shut, and opened again with something lying there.
        var well = Pack.Slots[1].AttachPoint.AttachLocation.Position;
        _visit.LeftHand.Release();
        _visit.Wait(1);
        // The shelf is 0.02 thick and centred 0.01 below the well, so its top is level with the
        // well and the thimble rests right where an item would go.
        Playroom.Box("Shelf", well - 0.01f * Vector3.UnitY, new Vector3(0.1f, 0.02f, 0.1f));
        thimble.InteractiveObject.MoveWithinReach(well);
        _visit.Wait(0.5f);

        PullBand();
        Assert.Equal(["", "", "", ""], Contents);
    }

    /// <summary>
    /// Destroying and deactivating are separate ways to lose an item, and both must free the well
    /// and the inventory entry without the pack being opened.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_well_of_the_shut_pack_is_freed_when_a_script_removes_its_item(bool destroys)
    {
        var key = Thing("door_key");
        Pack.AddItem(key.AttachableItem!);
        _visit.Wait(1);
        if (destroys)
            key.Object.Destroy();
        else
            key.Object.ActiveSelf = false;

        _visit.Wait(0.1f);
        Assert.Equal(["", "", "", ""], Contents);
        Assert.False(Inventory.Contains(key.Data));
    }

    [Fact]
    public void Putting_in_and_taking_out_each_request_a_save()
    {
        var (session, key) = (SessionManager.instance!, Thing("door_key"));
        // The first call uses up whatever arriving has requested. The second returns false, so a
        // later true must come from the step just before it.
        session.ProcessRequestedSave();
        Assert.False(session.ProcessRequestedSave());

        Pack.AddItem(key.AttachableItem!);
        Assert.True(session.ProcessRequestedSave());

        PullBand();
        // Opening the pack changes nothing worth saving. Without this check the last assertion
        // could pass because of PullBand.
        Assert.False(session.ProcessRequestedSave());
        TakeOut(key);
        Assert.True(session.ProcessRequestedSave());
    }

    [Fact]
    public void Items_travel_in_their_wells_and_are_there_after_a_restart()
    {
        // Given to particular wells, out of order and with gaps, so the test notices if loading
        // simply fills the pack from the first well.
        Pack.Slots[3].AddItem(Thing("lighthouse").AttachableItem!);
        Pack.Slots[1].AddItem(Thing("door_key").AttachableItem!);
        PullBand();
        // The band is still in the left hand during the teleport, so the open pack and its items
        // have to come along.
        _visit.TeleportTo("Gym_Things");
        _visit.LeftHand.Release();
        _visit.Wait(1);
        Assert.False(Pack.IsOpen);
        Assert.Near(Player.instance!.Hips.Position, Thing("lighthouse").Transform.Position, 0.4f);

        // The save has to be written before the visit is disposed. Arrive then starts the game
        // again from the same folder, and items must be looked up anew because the earlier objects
        // are gone.
        SessionManager.instance!.SaveSessionData();
        _visit.Dispose();
        Arrive();
        Assert.Equal(["", "door_key", "", "lighthouse"], Contents);
        Assert.True(Inventory.Contains(Thing("door_key").Data));
        PullBand();
        TakeOut(Thing("lighthouse"));
        Assert.InRange(Thing("lighthouse").Transform.Scale.Y, 0.999f, 1.001f);
    }

    [Fact]
    public void The_inventory_finds_metal_and_is_emptied_silently_by_a_scene_change()
    {
        var removals = 0;
        Inventory.OnItemRemoved.AddCallback(_ => removals++);
        var coin = Playroom.AddItem(new VXPhysicsInteractiveObject(), AtWaist(1, 0, 0)).Object;
        coin.Add(new SurfaceTag { _type = SurfaceTag.Type.Metallic });
        // With a teapot inside, the search has something to look at and reject, so the false isn't
        // just that of an empty inventory.
        Inventory.AddItem(Thing("teapot").Data);
        Assert.False(Inventory.ContainsItemWithSurfaceType(SurfaceTag.Type.Metallic, out _));

        Pack.AddItem(coin.MakeItem("coin").AttachableItem!);
        Assert.True(Inventory.ContainsItemWithSurfaceType(SurfaceTag.Type.Metallic, out var found) && found.Object == coin);

        LevelManager.instance!.LoadLevel(Levels.Hub);
        _visit.Until(() => Scenes.Active.Name == nameof(Hub), seconds: 5);
        // Emptying by a scene change must not run the removal callbacks, so listeners don't take
        // it for the player removing items.
        Assert.Equal((0, 0), (Inventory.GetAllItems_EDITOR().Count, removals));
    }

    [Theory]
    [InlineData(nameof(Workshop))]
    [InlineData(nameof(Hub))]
    [InlineData(nameof(Training))]
    public void Every_loose_item_of_a_level_fits_a_well_and_comes_back_as_it_was(string scene)
    {
        _visit.Dispose();
        _visit = scene switch
        {
            nameof(Hub) => Visit.To<Hub>(),
            nameof(Training) => Visit.To<Training>(),
            _ => Visit.To<Workshop>(),
        };
        // Items that start attached to something are left out, since putting them in the pack
        // would pull them from their place.
        var items = Scenes
            .FindAll<Pocketable>()
            .Select(static pocketable => pocketable.Object.Get<Item>()!)
            .Where(static item => !item.AttachableItem!.IsAttached)
            .ToList();
        Assert.NotEmpty(items);
        foreach (var item in items)
        {
            // Remembered so that the item can be put back where it was and its scale compared.
            var (pose, scale) = (new Pose(item.Transform.Position, item.Transform.Rotation), item.Transform.Scale);
            Pack.AddItem(item.AttachableItem!);
            // Well 0 is expected for each item because the previous one was taken out before the
            // loop went on.
            Assert.Equal(item, Pack.Slots[0].Item);

            Pack.ToggleInventorySlots(true);
            _visit.Wait(0.03f);
            Assert.True(item.InteractiveObject.CanBeSelected(), $"{item} can't be taken out");
            // Detached before the wells are switched off; otherwise the item would be hidden along
            // with them and fail the last check.
            item.AttachableItem!.ForceDetach();
            Pack.DisableInventorySlots();
            item.Transform.SetPose(pose.Position, pose.Rotation);
            Assert.True(item.Object.ActiveInHierarchy && Vector3.Distance(scale, item.Transform.Scale) < 0.001f, $"{item} has changed");
        }
    }

    [Fact]
    public void Glasses_lie_in_a_well_with_their_lenses_up()
    {
        _visit.Dispose();
        _visit = Visit.To<Annex>();
        var glasses = Thing(AnnexItems.Sunglasses.Name);
        Pack.AddItem(glasses.AttachableItem!);
        Pack.ToggleInventorySlots(true);
        _visit.Wait(0.1f);
        var up = ((IWell)Pack.Slots[0].AttachPoint).Floor.Forward;
        // The sign is dropped because the glasses may lie either way up along that axis. A value
        // of 0.9 allows a tilt of about 26 degrees, and 1.01 leaves room for rounding.
        Assert.InRange(MathF.Abs(Vector3.Dot(glasses.Transform.Forward, up)), 0.9f, 1.01f);
    }

    static Item Thing(string name) => ItemManager.GetItem(NamedAssets.ItemKind(name))!;

    /// <summary>A point relative to the hips, along the axes of the player's view on arrival.</summary>
    static Vector3 AtWaist(float right, float up, float forward) =>
        Player.instance!.Hips.Position
        + Vector3.Transform(new Vector3(right, up, forward), Rotations.Look(Player.instance.Head.Transform.Forward with { Y = 0 }));

    /// <summary>
    /// Matrices apply from left to right: the mesh bounds go from the item to the world and then
    /// into the given frame. The item's current scale is included, which is what makes this a check
    /// of its size in the well.
    /// </summary>
    static Bounds BoundsIn(Transform frame, Item item)
    {
        var toFrame = frame.ToLocal;
        return item.Object.Get<MeshRenderer>()!.Mesh!.Bounds.Transformed(item.Transform.ToWorld * toFrame);
    }

    /// <summary>
    /// Goes through the menu with the shared save folder and loads the game at the pocket station.
    /// Facing the label settles the direction that AtWaist builds on, and the wait lets hips and
    /// hands come to rest before a test measures anything.
    /// </summary>
    void Arrive()
    {
        _visit = Visit.To<Menu>(dataFolder: _saves.Path);
        _visit.LoadGame(Levels.Workshop, "Gym_Pocket");
        _visit.Player.LookAt(Visit.FindObject("pocket_label").Transform.Position);
        _visit.Player.Together(_visit.LeftHand.Rest, _visit.RightHand.Rest);
        _visit.Wait(0.8f);
    }

    void TakeBandByItsMiddle()
    {
        // Twice, since the hips turn a little with the hand.
        for (var i = 0; i < 2; i++)
        {
            _visit.RightHand.ReachFor(Waist.GrabLocationPostion);
            _visit.Wait(0.5f);
        }

        _visit.RightHand.Grab();
        _visit.Wait(0.8f);
        // Being held by the middle is a precondition of the callers, since a grip at the side
        // counts as another way of holding the band.
        Assert.True(Waist is { IsGrabbed: true, IsHeldBySide: false });
    }

    /// <summary>
    /// Uses the left hand so that the right stays free to carry items, and leaves the band held. A
    /// caller that wants the pack shut has to release the left hand.
    /// </summary>
    void PullBand()
    {
        // Comes to the side of the hips first and waits, so the grip is read after the body has
        // followed the hand.
        _visit.LeftHand.ReachFor(AtWaist(-0.25f, 0, 0.15f));
        _visit.Wait(0.5f);
        _visit.LeftHand.ReachFor(Waist.GetSideGrip(-1));
        _visit.LeftHand.Grab();
        _visit.LeftHand.MoveTo(AtWaist(-0.35f, -0.02f, 0.37f));
        _visit.Wait(0.5f);
        Assert.True(Pack.IsOpen && Waist.IsHeldBySide);
    }

    Item TakeFromBench(string name)
    {
        var item = Thing(name);
        _visit.Player.LookAt(item.Transform.Position);
        _visit.RightHand.ReachFor(item.InteractiveObject.Colliders[0].Collider);
        _visit.RightHand.Grab();
        // Lifts the item straight up before carrying it away, so that it clears the bench and its
        // neighbours.
        _visit.RightHand.Move(0, 0.15f, 0);
        _visit.RightHand.MoveTo(AtWaist(0.4f, 0.25f, 0.2f));
        _visit.Wait(0.5f);
        Assert.True(item.InteractiveObject.HasInteractor());
        return item;
    }

    /// <summary>
    /// Moves the hand by what the item still lacks, so the item itself arrives at the position,
    /// however it is held. Tests about the opening rely on the path between two calls.
    /// </summary>
    void Carry(Item item, Vector3 position)
    {
        _visit.RightHand.Move(position - item.Transform.Position);
        _visit.Wait(0.1f);
    }

    void TakeOut(Item item)
    {
        // The bounds are recalculated because an item changes size in a well. The pack must be
        // open and the right hand free; afterwards the hand still holds the item, 0.25 higher.
        _visit.RightHand.ReachFor(item.InteractiveObject.GetColliderBounds(recalculateFirst: true).Centre + 0.02f * Vector3.UnitY);
        _visit.RightHand.Grab();
        _visit.RightHand.Move(0, 0.25f, 0);
        Assert.True(item.InteractiveObject.HasInteractor());
    }
}
