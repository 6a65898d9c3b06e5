/// <summary>What every level's cabin does, shown in a level of one bare floor.</summary>
public sealed class CabinTests
{
    const string INTRO = "Operator_Hint_Loading_01",
        OUTRO = "Operator_Hint_Goodbye_01";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_intro_holds_the_player_on_the_first_visit_only(bool isCanceled)
    {
        using var visit = Visit.To<TalkingCabin>();
        var (player, doors) = (new DeskPlayer(visit), visit.Find<Elevator>().Doors);
        visit.UntilSaid(INTRO);
        // Pulling the lever would normally make HELP speak, as the same drag does further down.
        // During the intro it must add no bubble, and the doors stay shut with teleporting locked.
        player.Drag("lever_big_arm", 0, 300);
        visit.Wait(2);
        Assert.Equal((0, false, 1), (doors.CurrentOpenAmount, VXTeleportManager.CanTeleport(), Visit.Bubbles.Count));
        Assert.True(Visit.IsSaid(INTRO), "HELP has talked over the intro");

        // Cancelling the text must free the player just as reading it to the end does; otherwise
        // the doors would stay shut.
        if (isCanceled)
            visit.Find<TextTreeController>("Operator_Hint_Loading").CancelTextTree();
        else
            player.Continue();

        visit.Until(() => doors.CurrentOpenAmount == 1 && VXTeleportManager.CanTeleport(), seconds: 3);
        player.Drag("lever_big_arm", 0, 300);
        visit.Until(() => Visit.Bubbles.Count == 1, seconds: 3);

        // The second visit finds the intro already noted as heard: after four seconds the doors
        // are open and nobody has spoken.
        Scenes.Load(nameof(TalkingCabin));
        visit.Wait(4);
        Assert.Equal((1, true, 0), (visit.Find<Elevator>().Doors.CurrentOpenAmount, VXTeleportManager.CanTeleport(), Visit.Bubbles.Count));
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void Whoever_quits_during_the_intro_hears_it_again()
    {
        using var visit = Visit.To<TalkingCabin>();
        visit.UntilSaid(INTRO);
        // The intro has been begun but neither finished nor cancelled, so it must not be noted as
        // heard.
        Scenes.Load(nameof(TalkingCabin));
        visit.Wait(2);
        visit.UntilSaid(INTRO);
    }

    [Fact]
    public void Finding_the_last_creature_plays_one_outro_and_leads_to_the_hub_but_restoring_it_does_not()
    {
        using var visit = Visit.To<TalkingCabin>();
        var (player, session) = (new DeskPlayer(visit), SessionManager.instance!);
        visit.UntilSaid(INTRO);
        player.Continue();
        visit.Wait(1);
        Scenes.Load(nameof(TalkingCabin));
        // The event has to be raised while the level is still being restored, for that is how
        // creatures found earlier are told from one found now. Three seconds of silence show that
        // no outro follows.
        visit.Until(static () => LevelRestorer.IsRestoring, seconds: 1);
        ZedAveveManager.OnAllZedAvevesFoundInCurrentLevel.Run();
        visit.Wait(3);
        Assert.Empty(Visit.Bubbles);

        // Forgets the sounds played so far, so that the check for a single ring covers the outro
        // alone.
        visit.PlayedSounds.Clear();
        session.RequestSave();
        session.ProcessRequestedSave();
        var playTimeAtLastSave = session.GetSessionData().totalPlayTime;
        // The first request is written at once and gives the play time to compare with. This
        // second one stays pending, and leaving for the hub has to write it, which shows as a
        // longer total play time.
        session.RequestSave();
        ZedAveveManager.OnAllZedAvevesFoundInCurrentLevel.Run();
        visit.UntilSaid(OUTRO);
        // Raised again while the outro is being said, the event must not ring or speak a second
        // time.
        ZedAveveManager.OnAllZedAvevesFoundInCurrentLevel.Run();
        visit.Wait(2);
        Assert.False(VXTeleportManager.CanTeleport());
        Assert.Single(visit.PlayedSounds, static sound => sound == "Operator_Ring");

        player.Desk.Press(DesktopAction.SecondaryButton);
        // The active level changes first and the scene follows later, so the save is checked
        // between the two waits.
        visit.Until(static () => LevelManager.instance!.ActiveLevel == Levels.Hub, seconds: 1);
        Assert.True(session.GetSessionData().totalPlayTime > playTimeAtLastSave, "The pending save was not written");
        visit.Until(static () => Scenes.Active.Name == nameof(Hub), seconds: 6);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void Whoever_quits_after_the_last_creature_hears_the_outro_on_the_return_and_never_again()
    {
        using var visit = Visit.To<Annex>("Elevator", level: static () => Levels.AnnexOvertime);
        var player = new DeskPlayer(visit);
        // The creatures are deposited and the level is reloaded straight away, so the outro has to
        // follow from the restored state. Once both of its texts are read it is noted, and the
        // next return brings no ring and leaves teleporting free.
        PostAllCreatures();
        visit.Reload("Elevator");
        visit.UntilSaid("Annex_OvertimeOutro_All");
        player.Continue();
        visit.UntilSaid("Annex_OvertimeOutro_Back");
        player.Continue();
        visit.UntilIn(Levels.Hub);

        visit.PlayedSounds.Clear();
        DirectStart.Load(nameof(Annex), Levels.AnnexOvertime, "Elevator");
        visit.Wait(4);
        Assert.True(VXTeleportManager.CanTeleport());
        Assert.DoesNotContain("Operator_Ring", visit.PlayedSounds);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_finished_game_that_never_noted_the_outro_does_not_repeat_it()
    {
        using var visit = Visit.To<Annex>("Elevator", level: static () => Levels.AnnexOvertime);
        PostAllCreatures();
        const string FLAG = "Cabin_OutroHeard_Flag";
        // Takes away both the flag object and its saved record, which leaves a save with all
        // creatures deposited and no word about the outro. The test above has the same creatures
        // with the record in place, and there the outro plays. RemoveAll must return 1, or the
        // test would prove nothing.
        Visit.FindObject(FLAG).Destroy();
        visit.Wait(0.1f);
        var records = SessionManager.instance!.GetSessionData().GetActiveLevelSaveData().GetRecordList<StateMachineSaveData>()!;
        Assert.Equal(1, records.RemoveAll(static record => record.id == FLAG));
        // The second reload starts from whatever the first has left in the save, so the outro must
        // not be put off to a later return either.
        for (var i = 0; i < 2; i++)
        {
            visit.PlayedSounds.Clear();
            visit.Reload("Elevator", seconds: 4);
        }

        Assert.True(VXTeleportManager.CanTeleport());
        Assert.DoesNotContain("Operator_Ring", visit.PlayedSounds);
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(0.05f, 0.5f, 0.025f)]
    [InlineData(0.5f, 0, 0.25f)]
    [InlineData(1, 0, 0.5f)]
    public void Opening_the_doors_dims_the_passing_light_and_blends_in_the_light_of_the_floor(
        float openAmount,
        float visibility,
        float floorShare
    )
    {
        using var visit = Visit.To<TalkingCabin>();
        var (panel, lighting) = (visit.Find<ElevatorMovementLight>()._Renderer, visit.Find<ElevatorLighting>());
        // With a black sky the floor adds nothing, so the blended colour is the cabin's own times
        // 1 - floorShare. The share is half the open amount: at 0.5 it is 0.25 and leaves three
        // quarters.
        SceneLighting.SkyColor = Color.BLACK;

        visit.Find<Elevator>().Doors.UpdateDoorMovement(openAmount);

        // The light fades out early: it is at 0.5 when the doors are 0.05 open and gone by 0.5. At
        // 0 its renderer has to be switched off as well.
        Assert.Equal(visibility, panel.GetValue(ShaderProps.VISIBILITY).X, 0.001f);
        Assert.Equal(visibility > 0, panel.Enabled);
        Assert.True(Shader.Globals.TryGet(ShaderProps.G_ELEVATOR_AMBIENT_SKY, out var sky));
        Assert.Equal(lighting._AmbientSky.R * (1 - floorShare), sky.X, 0.001f);
    }

    [Fact]
    public void The_logo_visits_all_four_edges_and_never_leaves_its_screen()
    {
        using var visit = Visit.To<TalkingCabin>();
        var logo = visit.Find<BouncingElevatorLogo>();
        var (min, max) = (Vector2.Zero, Vector2.Zero);
        for (var tick = 0; tick < 1000; tick++)
        {
            visit.Wait(0.01f);
            min = Vector2.Min(min, logo._icon.Position);
            max = Vector2.Max(max, logo._icon.Position);
        }

        // Exact equality tests both halves of the name: a logo that missed an edge would leave an
        // extreme short of the bounds, and one that overshot would push it past them.
        Assert.Equal((-logo._bounds, logo._bounds), (min, max));
    }

    [Fact]
    public void The_crank_turns_the_fan_once_the_hatch_is_open_and_only_a_button_moves_the_cabin()
    {
        using var walk = Walkthrough.StartIn<Workshop>("Elevator");
        var (crank, fan) = (
            walk.Visit.Find<ElevatorCrank>()._CrankInteractiveObject,
            Visit.FindObject("fan").Get<RotatorConnectedObject>()!
        );
        walk.Picture("cabin");
        walk.Player.LookAt("hatch_door");
        walk.Picture("hatch");
        Assert.False(crank.CanBeSelected());

        // The crank is out of reach until the hatch has been dragged open.
        walk.Player.Drag("hatch_door", 0, 500);
        walk.Visit.Until(crank.CanBeSelected, seconds: 2);
        walk.Player.LookAtKnob(crank.Object);
        walk.Player.Hold();
        walk.Player.CircleMouse(1.3f);
        walk.Picture("fan");
        walk.Player.Release();
        Assert.NotEqual(0, fan.CurrentMoveAmount);
        // Cranking turns the fan but must not set the cabin in motion; the ride starts with the
        // floor button below.
        Assert.False(walk.Visit.Find<Elevator>().IsMoving);

        walk.Player.LookAt("logo_screen");
        walk.Picture("logo");
        walk.PushFloorButton(1);
        walk.Player.LookAt("Doorway");
        walk.Visit.Wait(0.4f);
        walk.Picture("ride");
        walk.Visit.Wait(4);
        walk.RideTo(0);
        Assert.Equal("Workshop_Elevator", VXTeleportManager.GetCurrentPoint()!.Data.Name);
        Assert.Empty(walk.Visit.Errors);
    }

    static void PostAllCreatures()
    {
        SessionManager.instance!.GetSessionData().GetActiveLevelSaveData().levelStarted = true;
        // Deposits the creatures of AnnexOvertime, inactive ones included; any in the scene that
        // belong to another level are left as they are.
        foreach (
            var creature in Scenes
                .FindAll<ZedAveveBase>(includeInactive: true)
                .FindAll(static creature => creature.Data.LevelData == Levels.AnnexOvertime)
        )
            creature.SetState(ZedAveveBase.State.Deposited);
    }

    sealed class TalkingCabin : ElevatorLevel
    {
        /// <summary>
        /// The level and its scene carry the name of this class, the same name the tests pass to
        /// Scenes.Load to come back.
        /// </summary>
        protected override LevelData Level => Asset(nameof(TalkingCabin), static name => new LevelData
            {
                Name = name,
                _scene = nameof(TalkingCabin),
                _defaultStartingPoint = FloorBuilder.CabinPoint,
            });

        /// <summary>
        /// The name of a talk and the key given to Say make up the line that the tests wait for:
        /// "Operator_Hint_Loading" and "01" give INTRO.
        /// </summary>
        protected override CabinTalk[] CabinTalks =>
            [
                new(
                    Level,
                    Intro: new TextTreeData { Name = "Operator_Hint_Loading" }.Say("01"),
                    Outro: new TextTreeData { Name = "Operator_Hint_Goodbye" }.Say("01"),
                    "HVL_FIRST_SHIFT"
                ),
            ];

        /// <summary>
        /// Borrows the workshop's floor as floor 1, so the doors have something to open onto.
        /// </summary>
        protected override FloorBuilder[] CreateFloors() =>
            [new WorkshopFloor(Asset("Workshop", static name => new FloorData { Name = name, _floorNumber = 1 }))];
    }
}
