/*
 * Plays the projector, its drum, batteries and screen, and the popcorn machine in the running
 * office scene. A test begins with Start, which brings on the storm and enables the projector's
 * button, then acts through walk.Player, lets game time pass through walk.Visit and asserts on the
 * components found in the scene. The projector works only while it is raised: its button toggles
 * it, and going to another place lowers it, so tests push the button again after they come back.
 * Items are found by their object names, which is why batteries are named before they are handed
 * out.
 */
using static CEOOfficeProjectorSlidesData;

/// <summary>The CEO's projector with its drum and its screen, and the popcorn machine that fills it, played with mouse and keys.</summary>
public sealed class ProjectorTests
{
    /// <summary>
    /// One long walk in which each part lives on what the former left: the corn fills the machine,
    /// the opened drum takes the popcorn, the drum changes the slide, and the lowered screen can
    /// then be burnt. A step that is moved or dropped makes later asserts fail.
    /// </summary>
    [Fact]
    public void A_drum_of_popcorn_shows_on_the_window_once_the_screen_has_burnt()
    {
        using var walk = Start("Popcorn");
        // Stays in force for the whole walk, so every push, grab and placing has to work a little
        // off the centre of its target.
        walk.Player.AimError = new(2, -1.5f);
        var projector = walk.Visit.Find<CEOOfficeProjector>();
        walk.Player.Push("popcorn_button");
        Assert.Contains("PopcornMachine_Dispense_Empty", walk.Visit.PlayedSounds);

        walk.Player.Receive("corn");
        walk.Player.PutOn("PopcornHopper");
        walk.Visit.Until(() => walk.Visit.Find<PopcornMachine>().HasCorn, seconds: 3);

        walk.Player.TeleportTo("CEOOffice_Desk");
        walk.Player.Push("projector_button_cap");
        AssertShown(walk, SlideType.Presentation);
        walk.Player.Take("drum");
        AssertShown(walk, SlideType.Blank);
        walk.Player.TeleportTo("CEOOffice_Popcorn");
        // Leaving the desk has switched the projector off, hence the second push of its button
        // after the return.
        Assert.False(projector.IsActive);
        walk.Player.PutOn("shelf_ring");
        // A shut drum stays empty.
        walk.Player.Push("popcorn_button");
        Assert.False(walk.Visit.Find<CEOProjectorCartridge>().HasPopcorn);
        // The same pour that left the shut drum empty now brings its fill amount to 8, so only the
        // lid makes the difference.
        walk.Player.Push("drum_button");
        walk.Player.Push("popcorn_button");
        Assert.Equal(8, walk.Visit.Find<FillableProperty>("drum").CurrentFillAmount);
        walk.Picture("Full");
        walk.Player.Take("drum");

        walk.Player.TeleportTo("CEOOffice_Desk");
        walk.Player.Push("projector_button_cap");
        walk.Player.PutOn("ProjectorDrum");
        AssertShown(walk, SlideType.Popcorn);
        // Power needs both batteries: one is too few, the second switches it on, and taking either
        // number 1 or number 2 away leaves one again. The test takes number 1.
        PutBattery(walk, 0);
        Assert.False(projector.IsPowered);
        PutBattery(walk, 1);
        Assert.True(projector.IsPowered);
        walk.Player.Take("battery 1");
        Assert.False(projector.IsPowered);
        walk.Player.PutOn("ProjectorBattery_1");
        walk.Visit.Wait(1);
        walk.Picture("OnScreen");

        // The balloons' end state is loaded instead of played, as their popping is not what is
        // tested here.
        foreach (var balloon in walk.Visit.Find<StrawHat>()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        walk.Player.Receive("straw_hat").Object.Get<FlamableProperty>()!.ToggleFire(true);
        RaiseFromBelowDesk(walk);
        // Nobody's arm is long enough.
        walk.Player.BringTo(new Vector3(0, 3.2f, 10), seconds: 1);
        walk.Picture("HeldOut");
        // The hint proves that the arm ended short of the screen. The throw that follows aims at
        // the very same point, so it is the flight that carries the fire there.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_OutOfReach"));
        walk.Player.ThrowAt(new Vector3(0, 3.2f, 10));
        var screen = walk.Visit.Find<CEOOfficeProjectorScreen>();
        walk.Visit.Until(() => screen.IsBurned, seconds: 3);
        walk.Visit.Wait(0.5f);
        // Half a second after catching fire the cloth no longer stops anything, as its colliders
        // are off, but it is still drawn while it burns.
        Assert.All(screen._BurnableColliders, static collider => Assert.False(collider.Enabled));
        Assert.All(screen._BurnableRenderers, static renderer => Assert.True(renderer.Enabled));
        walk.Visit.Wait(0.5f);
        walk.Picture("Burning");
        walk.Visit.Wait(3);
        // Assert.Single fails on none as well as on two, so the sound must have started exactly
        // once, though the burning was watched for four seconds.
        Assert.Single(walk.Visit.PlayedSounds, static sound => sound == "ProjectorScreen_Burn");
        walk.EndStep();
    }

    /// <summary>The hat hits the word on the screen's hem, and the screen's edge.</summary>
    [Theory]
    [InlineData(-0.4f, 1.78f)]
    [InlineData(2.2f, 3.2f)]
    public void The_screen_catches_fire_wherever_the_burning_hat_hits_it(float x, float y)
    {
        using var walk = Start("Desk");
        walk.Player.Push("projector_button_cap");
        // Gives the screen time to come down; a hat thrown earlier could pass below it.
        walk.Visit.Wait(2);
        foreach (var balloon in walk.Visit.Find<StrawHat>()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        walk.Player.Receive("straw_hat").Object.Get<FlamableProperty>()!.ToggleFire(true);
        RaiseFromBelowDesk(walk);
        // Both rows aim at the depth 10 and differ only in x and y: (-0.4, 1.78) is the word on
        // the hem, (2.2, 3.2) the edge.
        walk.Player.ThrowAt(new Vector3(x, y, 10));
        walk.Visit.Until(() => walk.Visit.Find<CEOOfficeProjectorScreen>().IsBurned, seconds: 3);
        walk.EndStep();
    }

    /// <summary>If it caught on the desk's edge on its way up, it would be flung at the screen.</summary>
    [Theory]
    [InlineData(DesktopAction.RightHand, DesktopAction.LeftHand)]
    [InlineData(DesktopAction.LeftHand, DesktopAction.RightHand)]
    public void A_burning_hat_stays_in_its_hand_while_the_other_lowers_the_screen(DesktopAction holder, DesktopAction pusher)
    {
        using var walk = Start("Desk");
        foreach (var balloon in walk.Visit.Find<StrawHat>()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        // The hat burns before the other hand reaches for the button, so both arms are over the
        // desk with the flame between them while the screen comes down.
        walk.Player.Receive("straw_hat", holder).Object.Get<FlamableProperty>()!.ToggleFire(true);
        walk.Player.Click("projector_button_cap", pusher);
        walk.Visit.Wait(2.5f);
        Assert.True(walk.Visit.Find<CEOOfficeProjector>().IsActive);
        // Turns the burning hat towards the middle of the lowered screen for a second. Being near
        // must not be enough to light it.
        walk.Player.LookAt(new Vector3(0, 3.2f, 10));
        walk.Visit.Wait(1);
        // Two conditions in one comparison: the hat is still in the hand that got it, and the
        // screen has not caught fire.
        Assert.Equal(("straw_hat", false), (DeskPlayer.HeldBy(holder), walk.Visit.Find<CEOOfficeProjectorScreen>().IsBurned));
    }

    [Fact]
    public void A_hand_that_waits_at_the_slides_button_stays_over_the_desk()
    {
        using var walk = Start("Desk");
        // At the cap's side, which faces the player.
        walk.Player.AimError = new(0, 2);
        walk.Player.Click("projector_button_cap", DesktopAction.LeftHand);
        walk.Visit.Wait(2.5f);
        // Only the height is compared: after two and a half seconds the end of the arm must still
        // be above the cap, wherever it is to the side.
        Assert.True(
            Visit.FindObject("Left arm").Part("Arm end").Transform.Position.Y
                > Visit.FindObject("projector_button_cap").Transform.Position.Y
        );
        walk.EndStep();
    }

    /// <summary>
    /// Two rounds of change, reload and look. The first keeps the full drum, the corn and both
    /// batteries, the second the burnt screen. The projector itself is not kept raised, so its
    /// button is pushed after each load before anything on the screen is checked.
    /// </summary>
    [Fact]
    public void What_was_done_to_projector_and_machine_is_still_done_after_a_load()
    {
        using var walk = Start("Desk");
        // Drum and machine get their end states directly, without corn or a pour, since only the
        // loading of these states matters.
        walk.Visit.Find<CEOProjectorCartridge>().LoadIntoState((int)CEOProjectorCartridge.State.Full);
        walk.Visit.Find<PopcornMachine>().LoadIntoState((int)PopcornMachine.State.Full);
        walk.Player.Push("projector_button_cap");
        PutBattery(walk, 0);
        PutBattery(walk, 1);
        walk.Picture("Before");

        walk.Visit.Reload("CEOOffice_Desk");
        // It is in the closed desk, where no hand may reach it.
        Assert.False(walk.Visit.Find<CEOOfficeProjector>().IsActive);
        Assert.False(Visit.FindObject("drum").Get<Item>()!.InteractiveObject.CanBeSelected());
        Assert.True(walk.Visit.Find<PopcornMachine>().HasCorn);
        walk.Player.Push("projector_button_cap");
        AssertShown(walk, SlideType.Popcorn);
        Assert.True(walk.Visit.Find<CEOOfficeProjector>().IsPowered);
        walk.Picture("After");

        // Starts the fire without a hat. The three seconds let it burn before the reload.
        walk.Visit.Find<BurnableProperty>("screen").ForceTriggerReaction();
        walk.Visit.Wait(3);
        walk.Visit.Reload("CEOOffice_Desk");
        walk.Player.Push("projector_button_cap");
        walk.Visit.Wait(2);
        walk.Player.LookAt(new Vector3(0, 3.2f, 10));
        walk.Picture("Burned");
        // Unlike a screen that is just burning, one that is loaded as burnt must not be drawn at
        // all.
        Assert.All(walk.Visit.Find<CEOOfficeProjectorScreen>()._BurnableRenderers, static renderer => Assert.False(renderer.Enabled));
        // Reads the value from the window's renderer, because the screen's own state would not
        // show whether the window was set up again after the load.
        Assert.Equal(5.15f, walk.Visit.Find<CEOOfficeWindow>()._WindowRenderer.GetValue(ShaderProps.MAX_SLIDE_WORLD_POS).X);
        walk.EndStep();
    }

    [Fact]
    public void The_popcorn_machine_grinds_its_corn_once()
    {
        using var walk = Start("Popcorn");
        var machine = walk.Visit.Find<PopcornMachine>();
        // The corn is inactive at first, so the search must include inactive objects, and the corn
        // is activated and given a moment before it is attached.
        var corn = Scenes.FindAll<Item>(includeInactive: true).Find(static item => item.Data == OfficeItems.Corn)!;
        corn.Object.ActiveSelf = true;
        walk.Visit.Wait(0.1f);
        corn.AttachableItem!.ForceAttach(machine._CornGrinder, forceDetachFirst: true);
        walk.Visit.Until(() => machine.HasCorn, seconds: 5);

        Assert.False(Visit.FindObject("corn_ghost").ActiveInHierarchy);

        // Forgets the grinding that was just heard. Otherwise the last assert could not tell it
        // from a second grinding caused by the load.
        walk.Visit.PlayedSounds.Clear();
        walk.Visit.Reload("CEOOffice_Popcorn");
        Assert.False(Visit.FindObject("corn_ghost").ActiveInHierarchy);
        Assert.True(walk.Visit.Find<PopcornMachine>().HasCorn);
        Assert.DoesNotContain("PopcornMachine_ShredCorn", walk.Visit.PlayedSounds);
    }

    [Fact]
    public void A_pour_fills_a_drum_once_a_frame_however_many_colliders_it_has()
    {
        using var walk = Start("Popcorn");
        var drum = walk.Player.Receive("drum").Object;
        // One more collider for the popcorn to hit. If each collider counted, the drum would fill
        // at least twice as fast.
        drum.Add(new SphereCollider { Radius = 0.05f, Centre = new Vector3(0, 0.05f, 0) });
        walk.Player.PutOn("shelf_ring");
        walk.Player.Push("drum_button");

        var machine = walk.Visit.Find<PopcornMachine>();
        machine.LoadIntoState((int)PopcornMachine.State.Full);
        machine.DispensePopcorn();
        // A second call while the first pour is running must not start another one; the single
        // sound at the end checks this.
        machine.DispensePopcorn();
        walk.Visit.Wait(0.25f);
        // About 3 is due after a quarter of a second. With two colliders counted in every frame it
        // would be 5.4 or more, well above the upper limit of 3.5.
        Assert.InRange(drum.Get<FillableProperty>()!.CurrentFillAmount, 2.7f, 3.5f);
        walk.Visit.Wait(1);
        Assert.Single(walk.Visit.PlayedSounds, static sound => sound == "PopcornMachine_Dispense_Full");
        walk.EndStep();
    }

    /// <summary>
    /// Three things taken in ordered pairs make 3 × 2 = 6 rounds for each row, such as the drum and
    /// then battery 1, or battery 1 and then the drum. Both hands are full before the first thing
    /// goes back, so two sockets are empty at once.
    /// </summary>
    [Theory]
    [InlineData(DesktopAction.RightHand, DesktopAction.LeftHand, 2, -1.5f)]
    [InlineData(DesktopAction.LeftHand, DesktopAction.RightHand, -2, 1)]
    public void Drum_and_batteries_are_taken_from_the_projector_and_put_back_in_any_order(
        DesktopAction hand,
        DesktopAction other,
        float right,
        float down
    )
    {
        using var walk = Start("Desk");
        walk.Player.Push("projector_button_cap");
        PutBattery(walk, 0);
        PutBattery(walk, 1);
        // Set only now, so that the batteries go in with an exact aim and the error touches the
        // rounds alone.
        walk.Player.AimError = new(right, down);
        // Maps an object's name to that of its socket. The battery names are those that PutBattery
        // gives.
        var sockets = new Dictionary<string, string>
        {
            ["drum"] = "ProjectorDrum",
            ["battery 1"] = "ProjectorBattery_1",
            ["battery 2"] = "ProjectorBattery_2",
        };
        foreach (var first in sockets.Keys)
        {
            foreach (var second in sockets.Keys.Where(thing => thing != first))
            {
                walk.Player.Take(first, hand);
                walk.Player.Take(second, other);
                PutBack(first, hand);
                PutBack(second, other);
            }
        }

        walk.EndStep();

        void PutBack(string thing, DesktopAction hand)
        {
            walk.Player.PutOn(sockets[thing], hand);
            // Asks the socket what it holds, so a thing that landed in a neighbouring socket or
            // fell beside it fails here; an empty socket gives null, which is unequal too.
            Assert.Equal(thing, walk.Visit.Find<ItemAttachPoint>(sockets[thing]).AttachedItem?.Object.Name);
        }
    }

    /// <summary>
    /// Two hands and three aim errors make six rounds on one drum, opened beforehand. Every round
    /// takes it from where the last one put it, so small shifts on the shelf would add up.
    /// </summary>
    [Fact]
    public void Either_hand_takes_the_drum_from_the_machines_shelf()
    {
        using var walk = Start("Popcorn");
        walk.Player.Receive("drum");
        walk.Player.PutOn("shelf_ring");
        walk.Player.Push("drum_button");
        foreach (var hand in (DesktopAction[])[DesktopAction.RightHand, DesktopAction.LeftHand])
        {
            foreach (var aimError in (Vector2[])[new(2, -1.5f), new(-2, 1), new(0, 2)])
            {
                walk.Player.AimError = aimError;
                walk.Player.Take("drum", hand);
                walk.Player.PutOn("shelf_ring", hand);
                walk.Visit.Wait(0.5f);
                walk.Picture("OnShelf");
            }
        }

        walk.EndStep();
    }

    [Fact]
    public void Desk_projector_and_screen_keep_together_however_hastily_the_button_is_pushed()
    {
        using var walk = Start("Desk");
        var (projector, screen) = (walk.Visit.Find<CEOOfficeProjector>(), walk.Visit.Find<CEOOfficeProjectorScreen>());
        var (platform, cloth) = (Visit.FindObject("platform").Transform, screen._BurnableRenderers[0]);
        // Measured before any push, so this is the height of the lowered platform against which
        // both later heights are checked.
        var sunk = platform.LocalPosition.Y;
        for (var pushes = 1; pushes <= 4; pushes++)
        {
            // Invokes the channel without a hand on the button, so that a push can come every 0.4
            // seconds, while platform and screen are still moving. Four pushes are an even number
            // and must end with everything down; the fifth raises it.
            OfficeChannels.ProjectorButtonPushed.Invoke();
            walk.Visit.Wait(0.4f);
        }

        walk.Visit.Wait(4);
        Assert.False(projector.IsActive);
        Assert.Equal(sunk, platform.LocalPosition.Y, 0.001f);
        OfficeChannels.ProjectorButtonPushed.Invoke();
        walk.Visit.Wait(4);
        Assert.True(projector.IsActive);
        Assert.Equal(sunk + 0.42f, platform.LocalPosition.Y, 0.001f);

        // A fade is reversed from where it is.
        projector.SetState((int)CEOOfficeProjector.State.Powered);
        walk.Visit.Wait(0.4f);
        // The range makes sure that the fade is caught halfway. From a finished fade, the reversal
        // below would prove nothing.
        var visibility = Visibility();
        Assert.InRange(visibility, 0.3f, 0.9f);
        projector.SetState((int)CEOOfficeProjector.State.NoPower);
        walk.Visit.Wait(0.03f);
        // In 0.03 seconds the cloth may fade by 0.15 at most and may not grow clearer. From 0.6,
        // for example, it must be between 0.45 and 0.6; a fade that started anew from 1 or jumped
        // to 0 would fall outside.
        Assert.InRange(Visibility(), visibility - 0.15f, visibility);
        walk.EndStep();

        float Visibility() => cloth.GetValue(ShaderProps.VISIBILITY).X;
    }

    [Fact]
    public void Nothing_goes_through_the_closed_hatch()
    {
        using var walk = Start("Desk");
        // Takes height and depth from the left flap but sets x to 0.35. With the offsets below,
        // the batteries lie at x = 0.25 and x = 0.41.
        var hatch = Visit.FindObject("hatch_left").Transform.Position with { X = 0.35f };
        (string Name, Vector3 Place, DesktopAction Hand)[] batteries =
        [
            ("battery 1", hatch + new Vector3(-0.1f, 0, 0.05f), DesktopAction.LeftHand),
            ("battery 2", hatch + new Vector3(0.06f, 0, -0.08f), DesktopAction.RightHand),
        ];
        foreach (var (index, (name, place, _)) in batteries.Index())
        {
            // Gives each battery a name of its own, by which Receive and Take can tell the two
            // apart.
            ItemManager.GetAllItemsOfType(OfficeItems.Battery)![index].Object.Name = name;
            walk.Player.Receive(name);
            walk.Player.LookAt(place);
            // The hint offers to lay the battery down on the closed hatch, so it is not meant for
            // a socket underneath.
            Assert.True(walk.Player.Desk.Hints.Contains("Desk_Put"));
            walk.Player.Put();
        }

        foreach (var (name, _, hand) in batteries)
            walk.Player.Take(name, hand);

        // The button can be pushed with one of them.
        var pushes = 0;
        Visit.FindObject("projector_button_cap").GetInParents<VXTouchInteractiveObject>()!.OnActivate.Subscribe(() => pushes++);
        walk.Player.Push("projector_button_cap");
        // The push must count exactly once and leave both hands holding what they held. HeldBy
        // without an argument stands for the right hand, which took battery 2.
        Assert.Equal((1, "battery 2", "battery 1"), (pushes, DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
        walk.EndStep();
    }

    [Theory]
    [InlineData(-0.12f)]
    [InlineData(0.12f)]
    public void What_lies_on_the_hatch_can_be_taken_up_after_that_has_opened_and_shut(float right)
    {
        using var walk = Start("Desk");
        // The rows lay the battery to either side of x = 0.35, at 0.23 and at 0.47.
        var hatch = Visit.FindObject("hatch_left").Transform.Position with { X = 0.35f + right };
        var battery = ItemManager.GetAllItemsOfType(OfficeItems.Battery)![0].Object;
        battery.Name = "battery 1";
        walk.Player.Receive(battery.Name);
        walk.Player.PutOn(hatch);
        // The first push opens the hatch and the second shuts it, with two seconds for each
        // movement.
        for (var pushes = 0; pushes < 2; pushes++)
        {
            walk.Player.Push("projector_button_cap");
            walk.Visit.Wait(2);
        }

        // What a flap throws behind the projector is brought back, and may land in a socket of it.
        if (battery.Get<AttachableItem>()!.AttachPoint is null)
            walk.Player.Take(battery.Name);

        walk.EndStep();
    }

    /// <summary>
    /// Tries three things that must not raise the projector: a drum held at the closed hatch,
    /// batteries that are already in, and the player's return to the desk. The last push then shows
    /// that the batteries have kept their place.
    /// </summary>
    [Fact]
    public void Only_its_button_raises_the_projector_also_with_both_batteries_in()
    {
        using var walk = Start("Desk");
        var projector = walk.Visit.Find<CEOOfficeProjector>();
        walk.Player.Receive("drum");
        walk.Player.BringTo("Hatch", seconds: 1);
        walk.Picture("hatch");
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_OpenFirst"));
        walk.Player.Pocket();

        walk.Player.Push("projector_button_cap");
        walk.Visit.Wait(2);
        PutBattery(walk, 0);
        PutBattery(walk, 1);
        Assert.True(projector.IsPowered);
        walk.Player.TeleportTo("CEOOffice_Popcorn");
        walk.Visit.Wait(3);
        Assert.False(projector.IsActive);
        walk.Player.TeleportTo("CEOOffice_Desk");
        walk.Visit.Wait(3);
        // Still down three seconds after the return, although both batteries are in it.
        Assert.False(projector.IsActive);
        walk.Player.Push("projector_button_cap");
        Assert.True(projector.IsPowered);
    }

    /// <summary>
    /// Goes through the hints for an empty hand, for corn, which does not fit, and for the drum,
    /// which does. It then follows the ring's colour before, during and after the drum's stay.
    /// </summary>
    [Fact]
    public void The_tray_under_the_spout_says_what_fits_and_dims_its_ring_under_the_drum()
    {
        using var walk = Start("Popcorn");
        var ring = Visit.FindObject("shelf_ring").Get<MeshRenderer>()!;
        walk.Player.Click("shelf_ring");
        walk.Visit.Wait(0.5f);
        Assert.True(walk.Player.Desk.Hints.Contains("Attach_Empty"));
        walk.Player.Receive("corn");
        walk.Player.BringTo("shelf_ring", seconds: 0.5f);
        Assert.True(walk.Player.Desk.Hints.Contains("Attach_Misfit"));
        walk.Player.Pocket();

        walk.Player.Receive("drum");
        walk.Player.LookAt("shelf_ring");
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_PutIn"));
        Assert.Equal(Color.CLEAR, Glow());
        walk.Player.Click();
        walk.Visit.Wait(1);
        // Any colour but CLEAR will do while the drum stands there; the ring has to be back at
        // CLEAR once it is taken.
        Assert.NotEqual(Color.CLEAR, Glow());
        walk.Player.Take("drum");
        Assert.Equal(Color.CLEAR, Glow());

        Color Glow() => ring.Properties.GetColor(ShaderProps.EMISSION_COLOR);
    }

    /// <summary>
    /// With a drum on the shelf, which nobody has opened, the trainer speaks of the lid; without
    /// one she has another line for the pour.
    /// </summary>
    [Theory]
    [InlineData(true, "Tammy_Lid_Line")]
    [InlineData(false, "Tammy_Pour_Line")]
    public void Popcorn_bounces_off_a_shut_drum_and_Tammy_knows_why(bool isDrumThere, string line)
    {
        using var walk = Start("Popcorn");
        walk.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.CleaningTable);
        walk.Visit.Find<PopcornMachine>().SetState((int)PopcornMachine.State.Full);
        if (isDrumThere)
        {
            walk.Player.Receive("drum");
            walk.Player.PutOn("shelf_ring");
        }

        walk.Player.Click("popcorn_button");
        walk.Film(() => walk.Visit.Wait(0.5f));
        walk.Picture("Spilt");
        walk.Visit.UntilSaid(line);
        walk.Visit.Wait(2);
        walk.Picture("Litter");
        var machine = walk.Visit.Find<PopcornMachine>().Transform;
        // Looks for litter: a particle system within the machine that emits nothing any more but
        // still has particles left.
        Assert.Contains(Scenes.FindAll<ParticleSystem>(), system =>
            system.Count > 0 && system.Rate == 0 && system.Transform.IsSelfOrDescendantOf(machine)
        );
        walk.EndStep();
    }

    /// <param name="right">Pixels by which the mouse turns the view before.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 300)]
    [InlineData(300, -200)]
    public void The_drum_opens_in_the_hand_and_stays_open_until_it_is_pushed_again(float right, float down)
    {
        using var walk = Start("Popcorn");
        walk.Player.Receive("drum");
        walk.Player.MoveMouse(right, down);
        var (lid, pushes) = (Visit.FindObject("lid").Transform, 0);
        // Counts how often the drum's button fires. One use must fire it once, and putting the
        // drum on the shelf must not fire it again, which would shut the lid.
        walk.Visit.Find<CEOProjectorCartridge>()._Button.OnActivate.Subscribe(() => pushes++);
        // The closed position, kept for comparison, since the drum is handed over shut.
        var shut = lid.LocalRotation;
        walk.Player.Use();
        walk.Visit.Wait(2);
        Assert.Equal(1, pushes);
        Assert.NotEqual(shut, lid.LocalRotation);
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_Shut"));
        walk.Player.PutOn("shelf_ring");
        walk.Picture("OpenOnShelf");
        Assert.Equal(1, pushes);
    }

    /// <summary>
    /// Here the drum is opened where it sits and not in a hand. Taking it at the end shows that an
    /// open lid does not keep it in its socket.
    /// </summary>
    [Fact]
    public void The_drums_button_opens_it_in_the_projector_too()
    {
        using var walk = Start("Desk");
        walk.Player.Push("projector_button_cap");
        walk.Visit.Wait(2);
        walk.Player.Push("drum_button");
        walk.Picture("OpenInProjector");
        Assert.True(walk.Visit.Find<CEOProjectorCartridge>().IsOpen);
        walk.Player.Take("drum");
    }

    /// <summary>
    /// Looks up the current index in the slides' data and compares the kind of slide, so tests need
    /// not know at which index it stands.
    /// </summary>
    static void AssertShown(Walkthrough walk, SlideType type)
    {
        var projector = walk.Visit.Find<CEOOfficeProjector>();
        Assert.Equal(type, projector._SlidesData.GetSlide(projector.CurrentSlideIndex)._type);
    }

    /// <summary>
    /// The index counts from 0 but the names count from 1: index 0 becomes "battery 1" and goes
    /// into ProjectorBattery_1. The projector must be raised before, or its sockets are out of
    /// reach.
    /// </summary>
    static void PutBattery(Walkthrough walk, int index)
    {
        var battery = ItemManager.GetAllItemsOfType(OfficeItems.Battery)![index];
        battery.Object.Name = $"battery {index + 1}";
        walk.Player.Receive(battery.Object.Name);
        walk.Player.PutOn($"ProjectorBattery_{index + 1}");
    }

    /// <summary>Begins after the possession as far as the projector is concerned. Tammy and the finale are left out.</summary>
    /// <summary>Looks up before turning to the desk, whose edge would hold back a thing that was taken below it.</summary>
    static void RaiseFromBelowDesk(Walkthrough walk) => walk.Player.MoveMouse(0, -450);

    /// <summary>
    /// Brings the giant, the storm and the enabled button about by state and channels, then waits
    /// three seconds so that what they set going has passed before a test acts.
    /// </summary>
    static Walkthrough Start(string place)
    {
        var walk = OfficeEndingVisit.StartAt(place);
        walk.Boss.LoadIntoState((int)CEOCharacter.State.Giant);
        OfficeChannels.StormStart.Invoke();
        OfficeChannels.EnableProjectorButton.Invoke();
        walk.Visit.Wait(3);
        return walk;
    }
}
