using static CEOOfficeProjectorSlidesData;

/// <summary>The CEO's projector with its drum and its screen, and the popcorn machine that fills it, played with mouse and keys.</summary>
public sealed class ProjectorTests
{
    const string DESK = "CEOOffice_Desk", POPCORN = "CEOOffice_Popcorn";

    [Fact]
    public void A_drum_of_popcorn_shows_on_the_window_once_the_screen_has_burnt()
    {
        using var game = Start(POPCORN);
        game.Player.AimError = new(2, -1.5f);
        var projector = game.Visit.Find<CEOOfficeProjector>();
        Push(game, "popcorn_button");
        Assert.Contains("PopcornMachine_Dispense_Empty", game.Visit.PlayedSounds);

        game.Player.Receive("corn");
        game.Player.PutOn("PopcornHopper");
        game.Visit.Until(() => game.Visit.Find<PopcornMachine>().HasCorn, seconds: 3);
        game.Picture("Ground");

        game.Player.TeleportTo(DESK);
        Push(game, "projector_button_cap");
        AssertShown(game, SlideType.Presentation);
        game.Player.Take("drum");
        AssertShown(game, SlideType.Blank);
        game.Player.TeleportTo(POPCORN);
        Assert.False(projector.IsActive);
        game.Player.PutOn("shelf_ring");
        // A shut drum stays empty.
        Push(game, "popcorn_button");
        Assert.False(game.Visit.Find<CEOProjectorCartridge>().HasPopcorn);
        Push(game, "drum_button");
        Push(game, "popcorn_button");
        Assert.Equal(8, game.Visit.Find<FillableProperty>("drum").CurrentFillAmount);
        game.Picture("Full");
        game.Player.Take("drum");

        game.Player.TeleportTo(DESK);
        Push(game, "projector_button_cap");
        game.Player.PutOn("ProjectorDrum");
        AssertShown(game, SlideType.Popcorn);
        PutBattery(game, 0);
        Assert.False(projector.IsPowered);
        PutBattery(game, 1);
        Assert.True(projector.IsPowered);
        game.Player.Take("battery 1");
        Assert.False(projector.IsPowered);
        game.Player.PutOn("ProjectorBattery_1");
        game.Visit.Wait(1);
        game.Picture("OnScreen");

        foreach (var balloon in game.Visit.Find<StrawHat>()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        game.Player.Receive("straw_hat").Object.Get<FlamableProperty>()!.ToggleFire(true);
        game.Player.LookAt(new Vector3(0, 3.2f, 10));
        game.Player.Click(DesktopAction.Throw);
        var screen = game.Visit.Find<CEOOfficeProjectorScreen>();
        game.Visit.Until(() => screen.IsBurned, seconds: 3);
        game.Visit.Wait(0.5f);
        Assert.All(screen._BurnableColliders, static collider => Assert.False(collider.Enabled));
        Assert.All(screen._BurnableRenderers, static renderer => Assert.True(renderer.Enabled));
        game.Visit.Wait(0.5f);
        game.Picture("Burning");
        game.Visit.Wait(3);
        Assert.Single(game.Visit.PlayedSounds, static sound => sound == "ProjectorScreen_Burn");
        game.EndStep();
    }

    /// <summary>The hat hits the word on the screen's hem, and the screen's edge.</summary>
    [Theory]
    [InlineData(-0.4f, 1.78f)]
    [InlineData(2.2f, 3.2f)]
    public void The_screen_catches_fire_wherever_the_burning_hat_hits_it(float x, float y)
    {
        using var game = Start(DESK);
        Push(game, "projector_button_cap");
        game.Visit.Wait(2);
        foreach (var balloon in game.Visit.Find<StrawHat>()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        game.Player.Receive("straw_hat").Object.Get<FlamableProperty>()!.ToggleFire(true);
        game.Player.LookAt(new Vector3(x, y, 10));
        game.Player.Click(DesktopAction.Throw);
        game.Visit.Until(() => game.Visit.Find<CEOOfficeProjectorScreen>().IsBurned, seconds: 3);
        game.EndStep();
    }

    [Fact]
    public void A_hand_that_waits_at_the_slides_button_stays_over_the_desk()
    {
        using var game = Start(DESK);
        // At the cap's side, which faces the player.
        game.Player.AimError = new(0, 2);
        game.Player.LookAt("projector_button_cap");
        game.Player.Click(DesktopAction.LeftHand);
        game.Visit.Wait(2.5f);
        Assert.True(Visit.FindObject("Left arm").Part("Arm end").Transform.Position.Y > Visit.FindObject("projector_button_cap").Transform.Position.Y);
        game.EndStep();
    }

    [Fact]
    public void What_was_done_to_projector_and_machine_is_still_done_after_a_load()
    {
        using var game = Start(DESK);
        game.Visit.Find<CEOProjectorCartridge>().LoadIntoState((int)CEOProjectorCartridge.State.Full);
        game.Visit.Find<PopcornMachine>().LoadIntoState((int)PopcornMachine.State.Full);
        Push(game, "projector_button_cap");
        PutBattery(game, 0);
        PutBattery(game, 1);
        game.Picture("Before");

        game.Visit.Reload(DESK);
        // It is in the closed desk, where no hand may reach it.
        Assert.False(game.Visit.Find<CEOOfficeProjector>().IsActive);
        Assert.False(Visit.FindObject("drum").Get<Item>()!.InteractiveObject.CanBeSelected());
        Assert.True(game.Visit.Find<PopcornMachine>().HasCorn);
        Push(game, "projector_button_cap");
        AssertShown(game, SlideType.Popcorn);
        Assert.True(game.Visit.Find<CEOOfficeProjector>().IsPowered);
        game.Picture("After");

        game.Visit.Find<BurnableProperty>("screen").ForceTriggerReaction();
        game.Visit.Wait(3);
        game.Visit.Reload(DESK);
        Push(game, "projector_button_cap");
        game.Visit.Wait(2);
        game.Player.LookAt(new Vector3(0, 3.2f, 10));
        game.Picture("Burned");
        Assert.All(game.Visit.Find<CEOOfficeProjectorScreen>()._BurnableRenderers, static renderer => Assert.False(renderer.Enabled));
        Assert.Equal(5.15f, game.Visit.Find<CEOOfficeWindow>()._WindowRenderer.GetValue(ShaderProps.MAX_SLIDE_WORLD_POS).X);
        game.EndStep();
    }

    [Fact]
    public void A_pour_fills_a_drum_once_a_frame_however_many_colliders_it_has()
    {
        using var game = Start(POPCORN);
        var drum = game.Player.Receive("drum").Object;
        drum.Add(new SphereCollider { Radius = 0.05f, Centre = new Vector3(0, 0.05f, 0) });
        game.Player.PutOn("shelf_ring");
        Push(game, "drum_button");

        var machine = game.Visit.Find<PopcornMachine>();
        machine.LoadIntoState((int)PopcornMachine.State.Full);
        machine.DispensePopcorn();
        machine.DispensePopcorn();
        game.Visit.Wait(0.25f);
        Assert.InRange(drum.Get<FillableProperty>()!.CurrentFillAmount, 2.7f, 3.5f);
        game.Visit.Wait(1);
        Assert.Single(game.Visit.PlayedSounds, static sound => sound == "PopcornMachine_Dispense_Full");
        game.EndStep();
    }

    [Theory]
    [InlineData(DesktopAction.RightHand, DesktopAction.LeftHand, 2, -1.5f)]
    [InlineData(DesktopAction.LeftHand, DesktopAction.RightHand, -2, 1)]
    public void Drum_and_batteries_are_taken_from_the_projector_and_put_back_in_any_order(DesktopAction hand, DesktopAction other, float right, float down)
    {
        using var game = Start(DESK);
        Push(game, "projector_button_cap");
        PutBattery(game, 0);
        PutBattery(game, 1);
        game.Player.AimError = new(right, down);
        var sockets = new Dictionary<string, string> { ["drum"] = "ProjectorDrum", ["battery 1"] = "ProjectorBattery_1", ["battery 2"] = "ProjectorBattery_2" };
        foreach (var first in sockets.Keys)
        {
            foreach (var second in sockets.Keys.Where(thing => thing != first))
            {
                Take(game, first, hand);
                Take(game, second, other);
                PutBack(first, hand);
                PutBack(second, other);
            }
        }

        game.EndStep();

        void PutBack(string thing, DesktopAction hand)
        {
            game.Player.PutOn(sockets[thing], hand);
            Assert.Equal(thing, game.Visit.Find<ItemAttachPoint>(sockets[thing]).AttachedItem?.Object.Name);
        }
    }

    [Fact]
    public void Either_hand_takes_the_drum_from_the_machines_shelf()
    {
        using var game = Start(POPCORN);
        game.Player.Receive("drum");
        game.Player.PutOn("shelf_ring");
        Push(game, "drum_button");
        foreach (var hand in (DesktopAction[])[DesktopAction.RightHand, DesktopAction.LeftHand])
        {
            foreach (var aimError in (Vector2[])[new(2, -1.5f), new(-2, 1), new(0, 2)])
            {
                game.Player.AimError = aimError;
                Take(game, "drum", hand);
                game.Player.PutOn("shelf_ring", hand);
                game.Visit.Wait(0.5f);
                game.Picture("OnShelf");
            }
        }

        game.EndStep();
    }

    [Fact]
    public void Desk_projector_and_screen_keep_together_however_hastily_the_button_is_pushed()
    {
        using var game = Start(DESK);
        var (projector, screen) = (game.Visit.Find<CEOOfficeProjector>(), game.Visit.Find<CEOOfficeProjectorScreen>());
        var (platform, cloth) = (Visit.FindObject("platform").Transform, screen._BurnableRenderers[0]);
        var sunk = platform.LocalPosition.Y;
        for (var pushes = 1; pushes <= 4; pushes++)
        {
            OfficeChannels.ProjectorButtonPushed.Invoke();
            game.Visit.Wait(0.4f);
        }

        game.Visit.Wait(4);
        Assert.False(projector.IsActive);
        Assert.Equal(sunk, platform.LocalPosition.Y, 0.001f);
        OfficeChannels.ProjectorButtonPushed.Invoke();
        game.Visit.Wait(4);
        Assert.True(projector.IsActive);
        Assert.Equal(sunk + 0.42f, platform.LocalPosition.Y, 0.001f);

        // A fade is reversed from where it is.
        projector.SetState((int)CEOOfficeProjector.State.Powered);
        game.Visit.Wait(0.4f);
        var visibility = Visibility();
        Assert.InRange(visibility, 0.3f, 0.9f);
        projector.SetState((int)CEOOfficeProjector.State.NoPower);
        game.Visit.Wait(0.03f);
        Assert.InRange(Visibility(), visibility - 0.15f, visibility);
        game.EndStep();

        float Visibility() => cloth.GetValue(ShaderProps.VISIBILITY).X;
    }

    [Fact]
    public void Nothing_goes_through_the_closed_hatch()
    {
        using var game = Start(DESK);
        var hatch = Visit.FindObject("hatch_left").Transform.Position with { X = 0.35f };
        (string Name, Vector3 Place, DesktopAction Hand)[] batteries =
            [("battery 1", hatch + new Vector3(-0.1f, 0, 0.05f), DesktopAction.LeftHand), ("battery 2", hatch + new Vector3(0.06f, 0, -0.08f), DesktopAction.RightHand)];
        foreach (var (index, (name, place, _)) in batteries.Index())
        {
            ItemManager.GetAllItemsOfType(OfficeItems.Battery)![index].Object.Name = name;
            game.Player.Receive(name);
            game.Player.LookAt(place);
            Assert.True(game.Player.Desk.Hints.Contains("Desk_Put"));
            game.Player.Put();
        }

        foreach (var (name, _, hand) in batteries)
            Take(game, name, hand);

        Push(game, "projector_button_cap");
        Assert.True(game.Player.Desk.Hints.Contains("Desk_NeedOtherHand"));
        game.EndStep();
    }

    [Theory]
    [InlineData(-0.12f)]
    [InlineData(0.12f)]
    public void What_lies_on_the_hatch_stays_on_the_desk_when_that_opens_and_shuts(float right)
    {
        using var game = Start(DESK);
        var hatch = Visit.FindObject("hatch_left").Transform.Position with { X = 0.35f + right };
        var battery = ItemManager.GetAllItemsOfType(OfficeItems.Battery)![0].Object;
        battery.Name = "battery 1";
        game.Player.Receive(battery.Name);
        game.Player.LookAt(hatch);
        game.Player.Put();
        for (var pushes = 0; pushes < 2; pushes++)
        {
            Push(game, "projector_button_cap");
            game.Visit.Wait(2);
            Assert.InRange(battery.Transform.Position.Y, hatch.Y, hatch.Y + 0.3f);
        }

        game.EndStep();
    }

    [Fact]
    public void The_drum_opens_in_the_hand_and_stays_open_until_it_is_pushed_again()
    {
        using var game = Start(POPCORN);
        game.Player.Receive("drum");
        var (lid, pushes) = (Visit.FindObject("lid").Transform, 0);
        game.Visit.Find<CEOProjectorCartridge>()._Button.OnActivate += () => pushes++;
        var shut = lid.LocalRotation;
        game.Player.Use();
        game.Visit.Wait(2);
        Assert.Equal(1, pushes);
        Assert.NotEqual(shut, lid.LocalRotation);
        Assert.True(game.Player.Desk.Hints.Contains("Desk_Shut"));
        game.Player.PutOn("shelf_ring");
        game.Picture("OpenOnShelf");
        Assert.Equal(1, pushes);
    }

    static void AssertShown(Walkthrough game, SlideType type)
    {
        var projector = game.Visit.Find<CEOOfficeProjector>();
        Assert.Equal(type, projector._SlidesData.GetSlide(projector.CurrentSlideIndex)._type);
    }

    static void Take(Walkthrough game, string thing, DesktopAction hand)
    {
        game.Player.Grab(thing, hand);
        Assert.Equal(thing, DeskPlayer.HeldBy(hand));
    }

    static void PutBattery(Walkthrough game, int index)
    {
        var battery = ItemManager.GetAllItemsOfType(OfficeItems.Battery)![index];
        battery.Object.Name = $"battery {index + 1}";
        game.Player.Receive(battery.Object.Name);
        game.Player.PutOn($"ProjectorBattery_{index + 1}");
    }

    static void Push(Walkthrough game, string button)
    {
        game.Player.LookAt(button);
        game.Player.Click();
        game.Visit.Wait(1.5f);
    }

    /// <summary>Begins after the whiteout, as far as the projector is concerned.</summary>
    static Walkthrough Start(string place)
    {
        var game = Walkthrough.StartIn<Office>(place, level: static () => Levels.OfficeEnding);
        game.Visit.Find<CEOCharacter>().LoadIntoState((int)CEOCharacter.State.Giant);
        OfficeChannels.StormStart.Invoke();
        OfficeChannels.EnableProjectorButton.Invoke();
        game.Visit.Wait(3);
        return game;
    }
}
