/// <summary>
/// The station's power, played from the charger to the tuned reactor. What comes from other floors is placed by the tests.
/// </summary>
public sealed class PowerTests : IDisposable
{
    readonly SaveFolder _saves = new();
    Walkthrough? _walk;

    /// <summary>
    /// This and the next ones are searched for on each use, because a load replaces the scene and a
    /// kept reference would point to the old one.
    /// </summary>
    static SpaceStationPowerController Grid => Scenes.FindFirst<SpaceStationPowerController>()!;

    static BatteryCharger Charger => Scenes.FindFirst<BatteryCharger>()!;

    static ReactorRoomAccessPanel Keypad => Scenes.FindFirst<ReactorRoomAccessPanel>()!;

    /// <summary>
    /// There is a player only once a test has started its game. Before that, this and the visit
    /// fail on null.
    /// </summary>
    DeskPlayer Player => _walk!.Player;

    Visit Visit => _walk!.Visit;

    public void Dispose()
    {
        // The running game goes first, and then the folder that it saves to.
        _walk?.Dispose();
        _saves.Dispose();
    }

    /// <summary>
    /// Recipe, formula and code differ from one saved game to another.
    /// The player has them from the hatch's lamps, the astronaut and the window.
    /// </summary>
    [Theory]
    [InlineData("10:15:00")]
    [InlineData("18:40:21")]
    public void A_player_charges_both_batteries_and_starts_and_tunes_the_reactor(string begun)
    {
        // The time at which the game was begun decides the puzzles, so the two cases play with
        // different recipes and codes.
        StartGame("Hive_Panel", begun);
        Visit.TuneTelevision(3);
        // Light and an open cage come from work on other floors, and are announced here without
        // being played.
        PowerChannels.SunlightReceived.Invoke(true);
        DozewellChannels.CageOpen.Invoke();
        // Has to be read before the walk goes down to the charger, where the recipe is needed.
        var recipe = _walk!.ReadHatch();
        _walk.GoTo("SpaceStation_Control");

        var small = Player.Receive(DozewellItems.SmallBattery.Name);
        _walk.ChargeSmallBattery(recipe);
        Assert.Equal(Battery.State.Full, small.Object.Get<Battery>()!.CurrentState);
        Player.Pocket();

        var big = Player.Receive(DozewellItems.BigBattery.Name);
        _walk.FollowCharades();
        Visit.UntilSaid("Station_BigBatteryCharged_Line");
        Assert.Equal(Battery.State.Full, big.Object.Get<Battery>()!.CurrentState);
        // The sunlight alone gives level 1. Charging the batteries adds nothing; only the reactor,
        // once started, brings the grid to 2.
        Assert.Equal(1, Grid.CurrentStateIndex);

        Player.Pocket();
        // The code is to be read from the window, so the window is wiped before.
        _walk.WipeWindow();
        _walk.GoTo("SpaceStation_Keypad");
        _walk.ReadCode();
        Player.TakeFromPocket("big_battery");
        _walk.StartReactor();
        Assert.Equal(2, Grid.CurrentStateIndex);

        Player.Receive(DozewellItems.Bulb.Name);
        _walk.TuneReactor();
        Visit.Until(() => Visit.FindFlag(DozewellChannels.Tuned).CurrentStateIndex == 1, seconds: 1, "the reactor is tuned");
    }

    /// <summary>The station says what is missing, and the mark where to stop: to whoever has missed it three times.</summary>
    [Fact]
    public void A_player_who_slides_to_the_green_mark_tunes_the_reactor()
    {
        StartGame("SpaceStation_Reactor");
        // Tells the reactor that it is fed, without any battery in the compartment. Only the bulb
        // is missing then, and the first slide brings the line about the dark.
        BatteryChannels.ReactorFed.Invoke(true);
        Player.Drag("reactor_handle", 0, -60);
        Visit.UntilSaid("Station_ReactorDark_Line");

        Player.Receive(DozewellItems.Bulb.Name);
        Player.PutOn("socket_ring");
        var (handle, mark) = (Visit.FindObject("reactor_handle").Transform, Visit.FindObject("rail_mark").Transform);
        string[] answers = ["Station_ReactorOutOfTune_Line", "Station_ReactorOutOfTune_Line", "Station_ReactorOutOfTuneAdvice_Line"];
        // The mark is checked before each slide, so it has to stay hidden until the third has
        // failed. The third answer is also the one that gives advice.
        foreach (var answer in answers)
        {
            Assert.False(mark.Object.ActiveSelf);
            Player.Drag("reactor_handle", 0, 900);
            Visit.UntilSaid(answer);
            Visit.Wait(12);
        }

        Player.Hold("reactor_handle");
        // Moves the handle up in small steps until it is within 0.01 of the mark's height. The
        // limit of 80 steps, or 800 of mouse movement, keeps a stuck handle from holding up the
        // test; the line awaited below then fails it.
        for (var way = 0; way < 80 && handle.Position.Y < mark.Position.Y - 0.01f; way++)
        {
            Player.MoveMouse(0, -10);
            Visit.Wait(0.1f);
        }

        Player.Release();
        Visit.UntilSaid("Station_ReactorInTune_Line");
    }

    [Fact]
    public void The_mouse_wheel_moves_the_reactors_handle_on_when_that_has_left_the_crosshair()
    {
        StartGame("SpaceStation_Reactor");
        BatteryChannels.ReactorFed.Invoke(true);
        var handle = Visit.FindObject("reactor_handle").Transform;
        // The handle is looked at only this once. Each of the nine notches has to raise it by more
        // than 0.01, also when it has moved out from under the crosshair.
        Player.LookAt("reactor_handle");
        for (var turn = 0; turn < 9; turn++)
        {
            var height = handle.Position.Y;
            Player.Scroll(1);
            Visit.Wait(3);
            Assert.True(handle.Position.Y > height + 0.01f, $"The handle has moved at turn {turn}");
        }
    }

    /// <summary>
    /// At night the code is written on signs round the house, and what looks out of the porthole moves to the warm column.
    /// </summary>
    [Fact]
    public void At_night_the_reactors_cold_column_lets_go_of_its_creature()
    {
        StartGame("SpaceStation_Keypad", level: static () => Levels.DozewellOvertime);
        // At night the grid has its first level without any sunlight being told.
        Assert.Equal(1, Grid.CurrentStateIndex);
        var signs = Scenes
            .FindAll<ReactorRoomHiddenCodeSymbol>()
            .OrderBy(static sign => sign._sequenceIndex)
            .Select(static sign => sign._Renderer.Sprite.Name);
        // Signs and keys share their sprites' names, so the place of a sign's sprite in this list
        // is the number of the key to push. If the names at the keys were b, a, c, then signs a
        // and b would give 1 and 0. A sign without a key would give -1.
        var keys = Keypad._Buttons.Select(static key => key.ButtonSprite.Name).ToList();
        // Taken before the door is opened, as the creature's place is compared with the one it has
        // afterwards.
        var porthole = Watt().Position;
        _walk!.EnterReactorRoom(signs.Select(sign => keys.IndexOf(sign)));
        var column = Watt().Position;
        Assert.True(Vector3.Distance(column, porthole) > 2);

        Visit.Reload("SpaceStation_Reactor");
        // The move has to outlast a reload: the creature stays at the column and doesn't go back
        // to the porthole.
        Assert.Near(column, Watt().Position, 0.05f);
        // Sliding the handle down comes before the creature is taken, as it is the column that
        // holds it.
        Player.Drag("reactor_handle", 0, 900);
        Player.Take(Creatures.Watt.Name);

        static Transform Watt() => Visit.FindObject(Creatures.Watt.Name).Transform;
    }

    [Fact]
    public void Power_survives_three_loads_and_never_grows()
    {
        StartGame("SpaceStation_Entry");
        PowerChannels.SunlightReceived.Invoke(true);
        Assert.Equal(1, Grid.CurrentStateIndex);
        for (var i = 0; i < 3; i++)
        {
            // The sun is told again during each load, as its source would do. The level has to
            // stay at 1: if the saved power were added to it, it would climb to 2, 3 and 4.
            SaveAndLoad(whileStarting: static () => PowerChannels.SunlightReceived.Invoke(true));
            Assert.Equal(1, Grid.CurrentStateIndex);
            Assert.True(Charger.IsPowered);
        }

        // The beam has gone astray meanwhile: what was saved counts for nothing.
        SaveAndLoad();
        Assert.Equal(0, Grid.CurrentStateIndex);
    }

    [Fact]
    public void Power_that_was_added_by_no_source_is_saved()
    {
        StartGame("SpaceStation_Entry");
        PowerChannels.SunlightReceived.Invoke(true);
        // The sun gives 1, and this adds another for which no source will speak after a load. So
        // the grid has to save that part itself.
        Grid.AddPower(1);
        Assert.Equal(2, Grid.CurrentStateIndex);

        SaveAndLoad(whileStarting: static () => PowerChannels.SunlightReceived.Invoke(true));
        Assert.Equal(2, Grid.CurrentStateIndex);
        // Without the sun only the added power is left: 2 less 1 is 1. With the sun told, as in
        // the load before, it is 2 again.
        SaveAndLoad();
        Assert.Equal(1, Grid.CurrentStateIndex);
    }

    [Fact]
    public void A_running_reactor_goes_on_after_a_load()
    {
        StartGame("SpaceStation_Keypad");
        var battery = ItemManager.GetItem(DozewellItems.BigBattery)!;
        battery.Object.Get<Battery>()!.SetState(Battery.State.Full);
        // A full battery in the compartment starts the reactor without the keypad and without a
        // player. It counts for one level and the sun for the other.
        battery.AttachableItem!.ForceAttach(
            Scenes.FindFirst<SpaceStationBatteryCompartment>()!._BatteryAttachPoint,
            forceDetachFirst: true
        );
        PowerChannels.SunlightReceived.Invoke(true);
        Assert.Equal(2, Grid.CurrentStateIndex);

        SaveAndLoad(whileStarting: static () => PowerChannels.SunlightReceived.Invoke(true));
        Assert.Equal(2, Grid.CurrentStateIndex);
        Assert.True(Visit.Find<AnchoredSlider>("reactor_handle").CanMove);
        // The sun is not told this time. The level of 1 that remains comes from the reactor, whose
        // battery was saved in its place.
        SaveAndLoad();
        Assert.Equal(1, Grid.CurrentStateIndex);
    }

    /// <summary>Only some of the controls are saved, and the others have to agree with what they control.</summary>
    [Fact]
    public void After_a_load_controls_and_locks_are_as_they_were_left()
    {
        StartGame("SpaceStation_Mirrors");
        PowerChannels.SunlightReceived.Invoke(true);
        AstronautChannels.BothBallsTouched.Invoke();
        // Selector and lever are set at once, to positions that the checks below expect again: 2
        // is the third mirror, and 1 turns the tractor beam to the moon.
        Visit.Find<AnchoredSpinner>("mirror_selector").SettleIntoLockLocation(2, instantly: true, speedMultiplier: 1);
        Visit.Find<AnchoredLever>("aim_lever").SettleIntoLockLocation(1, instantly: true, speedMultiplier: 1);
        Visit.Find<TractorBeamTarget>("moon").SetState((int)TractorBeamTarget.State.Far);
        Visit.Wait(2);

        // The second round saves a game that has itself been loaded, so anything that is restored
        // only in looks gets lost here.
        for (var i = 0; i < 2; i++)
        {
            SaveAndLoad(whileStarting: static () => PowerChannels.SunlightReceived.Invoke(true));
            Assert.Equal(2, Visit.Find<AnchoredSpinner>("mirror_selector").SettleOptions.CurrentSettleLocationIndex);
            Assert.Equal(1, Visit.Find<AnchoredLever>("aim_lever").SettleOptions.CurrentSettleLocationIndex);
            Assert.Equal(TractorBeam.State.FacingMoon, Visit.Find<TractorBeam>().CurrentState);
            Assert.False(Visit.Find<SwampWater>().IsHigh);
            // The wheel turns the chosen mirror and no other.
            var before = MirrorAngles();
            Player.Drag("mirror_wheel", 200, 0);
            // Now and before are compared mirror by mirror. Only the third may differ by more than
            // 0.1, so a selector that shows one mirror while the wheel is tied to another is found
            // out.
            Assert.Equal([false, false, true], MirrorAngles().Zip(before, static (now, then) => MathF.Abs(now - then) > 0.1f));
        }

        Player.TeleportTo("SpaceStation_Entry");
        Player.TeleportTo("SpaceStation_Control");
        Player.Receive(DozewellItems.SmallBattery.Name);
        // The recipe is held as numbers, while the walk wants the colours, so each number is
        // translated by the charger's settings.
        _walk!.ChargeSmallBattery(
            Charger.GetRecipeForChargeState(Battery.State.Partial)!.Sequence.Select(Charger.Settings.GetColorAtIndex)
        );
        Assert.Equal(Battery.State.Full, ItemManager.GetItem(DozewellItems.SmallBattery)!.Object.Get<Battery>()!.CurrentState);

        // Sorted by index, so that the place in the array is the number of the mirror. Reflectors
        // whose names begin otherwise are left out.
        float[] MirrorAngles() =>
            [
                .. Scenes
                    .FindAll<BeamReflector>()
                    .Where(static link => link.Object.Name.StartsWith("mirror"))
                    .OrderBy(static link => link._reflectorIndex)
                    .Select(static link => link.Transform.LocalEuler.Y),
            ];
    }

    [Fact]
    public void An_open_reactor_stays_open_and_shows_its_code()
    {
        StartGame("SpaceStation_Keypad");
        var code = Keypad.Sequence;
        // Four different keys also make sure that the code backwards is another code: 1, 2, 3, 4
        // becomes 4, 3, 2, 1. With repeats such as 1, 2, 2, 1 it would open the door.
        Assert.Equal(4, code.Distinct().Count());
        foreach (var key in code.Reverse())
            _walk!.PushKey(key);

        Assert.Equal((int)ReactorRoomAccessPanel.State.Locked, Keypad.CurrentStateIndex);
        // Gives the keypad time to get over the wrong code before the right one is entered.
        Visit.Wait(2.5f);
        _walk!.EnterReactorRoom(code);

        SaveAndLoad();
        // The code itself is compared first, and then what the readout shows for it, since the
        // sprites have to be set again after a load.
        Assert.Equal(code, Keypad.Sequence);
        Assert.Equal(
            code.Select(Keypad.GetButtonSprite).Select(static sprite => sprite.Name),
            Keypad._SequenceReadoutRenderers.Select(static slot => slot.Sprite.Name)
        );
        // With the door open, no key may be left that can be pushed.
        Assert.All(Keypad._Buttons, static key => Assert.False(key.PushButton.CanBeSelected()));
        Player.TeleportTo("SpaceStation_Reactor");
    }

    [Fact]
    public void Looking_about_at_the_keypad_hides_no_symbol_behind_the_hand_and_pushes_no_key()
    {
        StartGame("SpaceStation_Keypad");
        var pushed = new List<string>();
        // Listens to all keys before the first look, so that a push at any moment of the test is
        // noted by name.
        Array.ForEach(Keypad._Buttons, key => key.PushButton.OnActivate.Subscribe(() => pushed.Add(key.Object.Name)));
        var eye = Headset.HeadCamera!.Transform;
        // A point 1.3 beside the first key, to look at between two keys. So the hand has to leave
        // the keypad and come back each time.
        var window = Visit.FindObject("key_0").Transform.Position - 1.3f * Vector3.UnitZ;
        foreach (var key in (int[])[3, 0, 8, 7, 11])
        {
            Player.LookAt($"key_{key}");
            // The bounds are a box round the hand and reach further than the hand itself, so the
            // check is stricter than what the eye would see. A ray from the eye to each symbol
            // must miss the box.
            var hand = Renderer.BoundsOf(((Component)AvatarHands.On(isRight: true)!).Object);
            Assert.All(Keypad._Buttons, symbol =>
                Assert.False(
                    hand.Raycast(eye.Position, symbol.Transform.Position - eye.Position, out _),
                    $"the hand at key {key} hides {symbol.Object.Name}"
                )
            );
            Player.LookAt(window);
        }

        Assert.Equal([], pushed);
    }

    [Fact]
    public void Each_saved_game_has_puzzles_of_its_own()
    {
        var first = Draw("10:15:00");
        // The same beginning has to draw the same puzzles, and one second later is enough for
        // others. The whole text is compared, so it is enough that one of the puzzles differs.
        Assert.Equal(first, Draw("10:15:00"));
        Assert.NotEqual(first, Draw("10:15:01"));

        string Draw(string begun)
        {
            StartGame("SpaceStation_Keypad", begun);
            // The -1 stands between the sequences, so that numbers passing from one to the next
            // cannot give the same text: 1 2 -1 3 differs from 1 -1 2 3.
            return string.Join(" ", [.. Keypad.Sequence, -1, .. Charger._recipes[0].Sequence, -1, .. Charger._recipes[1].Sequence]);
        }
    }

    [Fact]
    public void Drawing_puzzles_for_a_slot_leaves_the_games_random_numbers_alone()
    {
        using var run = new Run();
        // The state is noted before 3000 draws and compared after them. A draw that took even one
        // number from the game's own source would move it on.
        var before = RandomSource.Gameplay.State;
        for (var seed = 0; seed < 3000; seed++)
            Assert.Equal(4, SlotPuzzle.DrawDistinct(4, 6, seed).Distinct().Count());

        Assert.Equal(before, RandomSource.Gameplay.State);
    }

    /// <summary>The mouse moves on while the hand is still busy with the plunger before.</summary>
    [Fact]
    public void Whoever_clicks_quickly_pushes_the_plungers_aimed_at()
    {
        int[] plungers = [2, 5, 7];
        StartGame("SpaceStation_Control");
        // The first plunger is looked at calmly. The hurry begins with the loop, whose first round
        // aims at the one already in view.
        Player.LookAt($"plunger_{plungers[0]}");
        foreach (var next in plungers)
        {
            // Forty steps of 0.01 make 0.4 seconds of aiming for each plunger. With the short
            // press, a new one is clicked about every 0.45 seconds.
            for (var i = 0; i < 40; i++)
            {
                Player.Desk.TurnTowards(Visit.FindObject($"plunger_{next}").GetAllInChildren<Collider>()[0].Bounds.Centre);
                Visit.Wait(0.01f);
            }

            Player.Desk.Press(DesktopAction.RightHand);
            Visit.Wait(0.05f);
            Player.Desk.Release(DesktopAction.RightHand);
        }

        // The hand may still have pushes to do when the last click is over. They are waited for,
        // as the comparison wants all three, in the order of the clicks.
        Visit.Wait(1.5f);
        Assert.Equal(plungers, Charger.InputSequence);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wrong_recipe_smokes_if_there_is_power(bool hasPower)
    {
        StartGame("SpaceStation_Control");
        if (hasPower)
            PowerChannels.SunlightReceived.Invoke(true);

        DozewellChannels.CageOpen.Invoke();
        var failures = 0;
        // Subscribed before the battery is placed and the plunger pushed, so that no failure goes
        // by uncounted.
        BatteryChannels.ChargeFailed.Subscribe(() => failures++);
        Player.Receive(DozewellItems.SmallBattery.Name);
        Player.PutOn("charger_ring");
        _walk!.PushPlungers([1]);

        Assert.Equal(hasPower ? 1 : 0, failures);
        // With power the failed attempt is over and plunger 1 no longer counts as pushed. Without
        // power nothing was tried, so it stays in. In both cases the battery has to come off
        // again.
        Assert.Equal(hasPower, !Charger.FullInputSequence[1]);
        Player.Take("small_battery");
    }

    [Fact]
    public void A_battery_can_be_taken_after_a_quit_in_the_middle_of_its_charge()
    {
        StartGame("SpaceStation_Control");
        PowerChannels.SunlightReceived.Invoke(true);
        DozewellChannels.CageOpen.Invoke();
        Player.Receive(DozewellItems.SmallBattery.Name);
        Player.PutOn("charger_ring");
        // The objects are stored before the charge begins, with the battery still free on the
        // ring.
        SessionManager.StoreObjects();
        Charger._Button.ForceActivate();
        Visit.Wait(0.8f);
        // Makes sure that the quit really comes in the middle: the charger works, and the battery
        // cannot be taken now. The same battery has to be free after the load.
        Assert.True(Charger.IsWorking);
        Assert.False(Visit.FindObject("small_battery").Get<Item>()!.InteractiveObject.CanBeSelected());

        SaveAndLoad();
        Player.Take("small_battery");
    }

    [Fact]
    public void A_panel_that_was_tried_without_power_shows_all_its_levels_afterwards()
    {
        StartGame("SpaceStation_Tractor");
        var panels = Scenes.FindAll<SpaceStationPowerIndicator>();
        // Each panel is tried while there is no power, and the sun comes only after 1.1 seconds.
        // What the trial did to the lamps must not remain: each lit level has to be fully opaque.
        panels.ForEach(static panel => panel.Announce());
        Visit.Wait(1.1f);
        PowerChannels.SunlightReceived.Invoke(true);
        Visit.Wait(0.1f);
        Assert.All(panels.SelectMany(static panel => panel._powerLevels).Where(static pip => pip.Enabled), static pip =>
            Assert.Equal(1, pip.Color.A)
        );
    }

    [Fact]
    public void The_charger_says_what_it_lacks()
    {
        StartGame("SpaceStation_Control");
        var cageTouches = 0;
        AstronautChannels.CageTouched.Subscribe(() => cageTouches++);
        var needsPower = Visit.FindObject("charger_power").GetInChildren<CanvasGroup>()!;
        // Plunger and cage have to ask for power alike. The sign must be gone again before the
        // next part is clicked, or the second click would pass on the sign of the first.
        foreach (var part in (string[])["plunger_5", "charger_cage"])
        {
            Player.Click(part);
            Visit.Until(() => needsPower.Alpha == 1, seconds: 1, $"it asks for power at {part}");
            Visit.Until(() => needsPower.Alpha == 0, seconds: 5);
        }

        // Touching the cage tells the astronaut nothing while there is no power. With power, the
        // same click is told once and the sign stays away.
        Assert.Equal(0, cageTouches);
        PowerChannels.SunlightReceived.Invoke(true);
        Visit.Wait(1);
        Player.Click("charger_cage");
        Visit.Wait(0.5f);
        Assert.Equal((1, 0), (cageTouches, needsPower.Alpha));

        var (captions, pips) = (Visit.Find<BatteryChargerScreen>()._Captions, Visit.Find<BatteryChargerScreen>()._Pips);
        var battery = Player.Receive(DozewellItems.BigBattery.Name).Object.Get<Battery>()!;
        // The battery is only in the hand yet, so the screen still shows the charger's own
        // caption.
        Assert.Equal("Station_Charger", Shown());
        Player.PutOn("charger_ring");
        (Battery.State, string, int)[] cases =
        [
            (Battery.State.Empty, "Station_BatteryEmpty", 4),
            (Battery.State.Partial, "Station_BatteryHalfFull", 4),
            (Battery.State.Full, "Station_BatteryFull", 0),
        ];
        foreach (var (state, term, plungers) in cases)
        {
            // The state is set directly on the battery that lies in the charger, and the screen
            // has to follow. An empty and a half full one show four pips each, a full one shows
            // none.
            battery.SetState(state);
            Visit.Wait(0.1f);
            Assert.Equal((term, plungers), (Shown(), pips.Count(static pip => pip.Enabled)));
        }

        var blinks = 0;
        // Counted only from here on, after the checks of the screen, so a blink from before cannot
        // satisfy the wait.
        Visit.Find<PlasmaBallWires>().OnBlinked.AddCallback(() => blinks++);
        Visit.Until(() => blinks > 0, seconds: 8, "the wires to the cage blink while a battery waits");

        // Throws unless exactly one caption is enabled, so two captions over each other fail as
        // well.
        string Shown() => captions.Single(static caption => caption.Enabled).Object.Name;
    }

    /// <summary>
    /// Writes a new save and then loads it. The same beginning gives the same puzzles, and tests
    /// that don't care share the default one.
    /// </summary>
    void StartGame(string place, string begun = "10:15:00", Func<LevelData>? level = null)
    {
        _saves.StartGame(begun);
        LoadGame(place, level);
    }

    /// <summary>Quits at the present point, and goes on from there.</summary>
    /// <param name="whileStarting">What the level's sources tell while it is being restored.</param>
    void SaveAndLoad(Action? whileStarting = null)
    {
        // Has to be asked before the load, which ends the present walk. The game goes on at that
        // place, and always in the ordinary level, as no other is passed on.
        var place = Walkthrough.Here!;
        SessionManager.instance!.SaveSessionData();
        LoadGame(place, whileStarting: whileStarting);
    }

    void LoadGame(string place, Func<LevelData>? level = null, Action? whileStarting = null)
    {
        // The old game has to be gone before another starts on the same folder, which is all that
        // passes from one to the other.
        _walk?.Dispose();
        _walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        SessionManager.instance!.InitializeFromSlot(0);
        var destination = level?.Invoke() ?? Levels.Dozewell;
        LevelManager.instance!.LoadLevel(destination, NamedAssets.Asset<Vorlix.Locomotion.VXTeleportPointData>(place));
        // Waits for the stretch in which the new scene is active but still being restored. The
        // sources have to speak in it: earlier there is no scene to hear them, and later the saved
        // state has been settled without them.
        Visit.Until(static () => LevelRestorer.IsRestoring && Scenes.Active.Name == nameof(Dozewell), seconds: 20);
        whileStarting?.Invoke();
        _walk.UntilIn(destination);
        // One more second, so that what starts with the level has settled before a test looks at
        // it.
        Visit.Wait(1);
    }
}
