/// <summary>What can't be taken before its puzzle is solved, and what the metal detector stops.</summary>
public sealed class AnnexItemsTests
{
    [Fact]
    public void What_a_puzzle_guards_cannot_be_taken_at_the_start()
    {
        using var visit = Visit.To<Annex>("Museum_Hall");
        // Lets the scene run for a second, so that the puzzles have set up their items before
        // these are asked.
        visit.Wait(1);
        ItemData[] guarded =
        [
            AnnexItems.Sunglasses,
            AnnexItems.EgyptTicket,
            AnnexItems.Gear,
            AnnexItems.Pipe,
            AnnexItems.Cap,
            AnnexItems.SleepyRecord,
            AnnexItems.DanceRecord,
            NamedAssets.ItemKind("drumstick"),
            NamedAssets.ItemKind("trophy_key"),
        ];

        // Assert.All goes through the whole list even after a failure, so one run names every item
        // that can be taken too early.
        Assert.All(guarded, static kind =>
            Assert.False(ItemManager.GetItem(kind)!.InteractiveObject.CanBeSelected(), $"{kind.Name} can be taken")
        );
    }

    [Fact]
    public void Each_item_of_metal_is_tagged_so_that_the_detector_finds_it()
    {
        using var visit = Visit.To<Annex>("Museum_Hall");
        ItemData[] metal =
        [
            AnnexItems.Spoon,
            AnnexItems.Crank,
            AnnexItems.RestroomKey,
            AnnexItems.Pipe,
            AnnexItems.Canister,
            AnnexItems.CabinetKey,
            AnnexItems.Gear,
            AnnexItems.Cap,
            AnnexItems.Microphone,
        ];

        // An item without a SurfaceTag gives null, which differs from Metallic. It therefore fails
        // as a comparison, and the rest of the list is still checked.
        Assert.All(metal, static kind =>
            Assert.Equal(SurfaceTag.Type.Metallic, ItemManager.GetItem(kind)!.Object.Get<SurfaceTag>()?._type)
        );
    }

    /// <summary>With nothing about, both hands are at rest before the strike.</summary>
    [Fact]
    public void A_match_from_the_box_in_the_left_hand_can_be_struck_on_it()
    {
        using var visit = Visit.To<Annex>("Museum_Hall");
        var player = new DeskPlayer(visit);
        player.Receive("matchbox");
        player.TogglePack();
        player.Put();
        // The detour through the pack gets the box into the left hand by the player's own means
        // and leaves the right one free for the match.
        player.Take("matchbox", DesktopAction.LeftHand);
        player.TogglePack();
        player.Use();
        Assert.Equal("match", DeskPlayer.HeldBy());

        // The first Use drew the match from the box, and this second one strikes it.
        player.Use();
        Assert.True(AvatarHands.On(isRight: true)!.Held!.Get<FlamableProperty>()!.IsOnFire);
    }

    [Fact]
    public void The_pack_turns_a_match_down_only_when_that_is_put_in()
    {
        using var visit = Visit.To<Annex>("Museum_Hall");
        var player = new DeskPlayer(visit);
        player.Receive("matchbox", DesktopAction.LeftHand);
        player.Use();
        Assert.Equal("match", DeskPlayer.HeldBy());

        player.TogglePack();
        // The left hand holds the box, which does fit. The match waits in the other hand
        // meanwhile, and the pack mustn't complain of it yet.
        player.Put(DesktopAction.LeftHand);
        Assert.Null(DeskPlayer.HeldBy(DesktopAction.LeftHand));
        Assert.False(player.Desk.Hints.Contains("Pack_DoesNotFit"));

        // Now the match itself is offered: it is turned down and stays in the hand.
        player.Click();
        Assert.True(player.Desk.Hints.Contains("Pack_DoesNotFit"));
        Assert.Equal("match", DeskPlayer.HeldBy());
    }

    /// <summary>The hand that has the capsule holds the waistband, and the player clicks an empty well.</summary>
    [Theory]
    [InlineData(DesktopAction.RightHand)]
    [InlineData(DesktopAction.LeftHand)]
    public void The_pack_turns_the_capsule_down_whichever_hand_is_clicked(DesktopAction hand)
    {
        using var visit = Visit.To<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        var player = new DeskPlayer(visit);
        player.Receive("capsule");
        // Gem fills one well and leaves the left hand empty, so that each of the two hands can be
        // tried while the other well is free.
        player.Receive(Creatures.Gem.Name, DesktopAction.LeftHand);
        player.TogglePack();
        Assert.False(IsDim());
        player.Put(DesktopAction.LeftHand);
        // Moves off the well that Gem was just put into. Over a full one the hint would be
        // Pack_Take, and the click would take something out.
        player.MoveMouse(-150, 0);
        Assert.False(player.Desk.Hints.Contains("Pack_Take"));
        Assert.True(IsDim());

        player.Click(hand);
        Assert.True(player.Desk.Hints.Contains("Pack_DoesNotFit"));
        Assert.Equal("capsule", DeskPlayer.HeldBy());

        // Reads the rim of the first slot found: any green in its emission colour counts as dim,
        // none as not dim.
        bool IsDim() => Scenes.FindAll<InventorySlot>()[0]._Rim.Get<Renderer>()!.Properties.GetColor(ShaderProps.EMISSION_COLOR).G > 0;
    }

    [Fact]
    public void A_thing_laid_on_the_floor_after_a_step_stays_there()
    {
        using var visit = Visit.To<Annex>("Museum_Hall");
        var player = new DeskPlayer(visit);
        var matchbox = player.Receive("matchbox").Transform;
        var here = VXCameraRig.instance.Transform.Position;
        player.LookAt(here + new Vector3(-2, 1, 1.5f));
        player.Step(DesktopAction.Forward, 0.7f);
        // How far the player's centre has come from where the rig stood, without height. The step
        // must have a length, because Normalize can make no direction of zero.
        var step = (VXCameraRig.instance.GetCenter().Position - here) with { Y = 0 };
        // Lays the box 0.7 units beyond the player, in the direction of the step. After a step of
        // (-0.6, 0, 0.45), whose length is 0.75, the direction is (-0.8, 0, 0.6) and the spot is
        // here + (-1.16, 0, 0.87).
        player.PutOn(here + step + 0.7f * Vector3.Normalize(step));
        visit.Wait(0.5f);
        var place = matchbox.Position;

        player.Step(DesktopAction.Back, 0.7f);
        // Six seconds leave time for a late slide or recall to show.
        visit.Wait(6);
        Assert.Near(place, matchbox.Position, 0.02f);
    }

    /// <summary>Club and Egypt need the pink record.</summary>
    [Fact]
    public void A_record_that_falls_through_the_floor_just_as_its_recall_begins_comes_back()
    {
        using var visit = Visit.To<Annex>("DanceClub_Bar");
        var (player, isRecalled) = (new DeskPlayer(visit), false);
        // The log entry is how the test learns that the recall has begun. The callback is there
        // before the record moves, so the entry can't be missed.
        Log.Written.AddCallback(entry => isRecalled |= entry.Text.Contains("Object pink_record is too far", StringComparison.Ordinal));
        var record = player.Receive("pink_record").Transform;
        player.Put();
        // Far enough aside to set off the recall, but still at its old height.
        record.Position -= new Vector3(0, 0, 3);
        visit.Until(() => isRecalled, seconds: 12);
        // Drops the record by three units as soon as the entry is written, while the recall is
        // under way. Moved earlier, it would just be a record that lies too far off.
        record.Position -= new Vector3(0, 3, 0);

        visit.Wait(10);
        // Within two units of the rig counts as back with the player; the message tells where it
        // ended up otherwise.
        Assert.True(Vector3.Distance(VXCameraRig.instance.Transform.Position, record.Position) < 2, $"It is at {record.Position}");
    }

    [Fact]
    public void A_save_in_overtime_lists_that_shifts_five_creatures()
    {
        using var visit = Visit.To<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        SessionManager.instance!.RequestSave();
        // The save has only been requested. Going elsewhere and waiting a second gives it time to
        // be written before the slot is read.
        visit.StandAt("Museum_Lobby");
        visit.Wait(1);

        var record = SessionManager.instance.GetSessionData().GetSaveDataByLevel(Levels.AnnexOvertime)!;
        // Creatures of the day shift in this record would push the count above five.
        Assert.Equal(5, record.GetAllStateMachineSaveDataOfType(StateMachine.Type.ZedAveve).Count);
    }
}
