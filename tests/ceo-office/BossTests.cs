/// <summary>The errands of the key and the cube, played from a saved game with mouse and keys.</summary>
public sealed class BossTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each test has a folder of its own.
    /// Several visits within one test share it, which is how they pick up each other's progress.
    /// </summary>
    readonly SaveFolder _saves = new();

    public void Dispose() => _saves.Dispose();

    [Fact]
    public void The_key_opens_the_book_and_so_Dozewell()
    {
        using var walk = Enter(static () => Levels.Office, new LevelSaveData("Annex", levelCompleted: true, macGuffinTurnedIn: false));
        // The watch is set before the errand begins, so that each tick of the handover and the
        // opening is checked.
        WatchMittens(walk);
        walk.BringKey();
        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.Office));
        walk.HearOutHub();
        walk.EnterDozewell();
    }

    [Fact]
    public void The_key_comes_back_to_the_desk_while_nobody_may_leave_it()
    {
        using var walk = Enter(static () => Levels.Office, new LevelSaveData("Annex", levelCompleted: true, macGuffinTurnedIn: false));
        walk.ArriveInOffice("Office_Intro_Key");
        walk.HandOverKey();
        walk.ListenUntil("OfficeCEO_Lock_You");
        walk.Player.Take("trophy_key");
        walk.Player.ThrowAt(new Vector3(-3, 1.2f, 1.5f));
        // Ten seconds give the key time to return from where it was thrown. Taking it a second
        // time is itself the check, so no assertion follows.
        walk.Visit.Wait(10);
        walk.Player.Take("trophy_key");
    }

    [Fact]
    public void Whatever_is_thrown_at_the_CEO_he_opens_the_book_and_casts_the_spell()
    {
        using (var walk = Enter(static () => Levels.Office, new LevelSaveData("Annex", levelCompleted: true, macGuffinTurnedIn: false)))
        {
            // The count is subscribed before the key is brought. Exactly 1 means that the balls
            // neither stop the book from opening nor make it open twice.
            var openings = 0;
            OfficeChannels.OpenBook.Subscribe(() => openings++);
            BallThrower.Place(walk.Boss);
            walk.BringKey();
            Assert.Equal(1, openings);
        }

        // The first visit is disposed of before this one starts, as both use the same save folder.
        // The new records are written over it on entering: the key's level is handed in, the
        // cube's is completed but not handed in.
        using (
            var walk = EnterWithCube(
                new("Annex", levelCompleted: true, macGuffinTurnedIn: true),
                new("Dozewell", levelCompleted: true, macGuffinTurnedIn: false)
            )
        )
        {
            walk.ArriveInOffice("Office_EndingIntro_Volunteers");
            walk.MeetVolunteers();
            BallThrower.Place(walk.Boss);
            walk.Player.TeleportTo("CEOOffice_Desk");
            walk.Vote();
            walk.BeginSpell();
            walk.WatchPossession();
        }
    }

    [Fact]
    public void The_cube_stays_where_it_is_laid_and_the_CEO_takes_it_from_his_desk()
    {
        using var walk = EnterWithCube(
            new("Annex", levelCompleted: true, macGuffinTurnedIn: true),
            new("Dozewell", levelCompleted: true, macGuffinTurnedIn: false)
        );
        walk.ArriveInOffice("Office_EndingIntro_Volunteers");
        walk.MeetVolunteers();
        walk.Player.TeleportTo("CEOOffice_Table");
        walk.Player.TakeFromPocket("trophy_cube");
        walk.Player.PutOn("SummoningIngredient_1");
        var (cube, plate) = (Visit.FindObject("trophy_cube").Transform, Visit.FindObject("SummoningIngredient_1").Transform);
        // Six seconds are long enough for a cube that slides off, or is called back to the player,
        // to end up more than 0.25 from the plate.
        walk.Visit.Wait(6);
        walk.Picture("On the plate");
        Assert.InRange(Vector3.Distance(cube.Position, plate.Position), 0, 0.25f);

        walk.Player.Take("trophy_cube");
        walk.Player.TeleportTo("CEOOffice_Desk");
        // A bare point on the desk is used here and not a named place, since the CEO should find
        // the cube wherever it lies before him.
        walk.Player.PutOn(new Vector3(0.3f, 1, 7));
        walk.Vote();
        walk.Picture("Before him");
        var hand = walk.Boss.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!;
        // An empty hand yields null, which differs from the cube, so the wait simply goes on until
        // he holds it or 4 seconds are over.
        walk.Visit.Until(() => hand.AttachedItem?.Item.Data == OfficeItems.Cube, seconds: 4, "the CEO takes the cube");
        walk.Visit.Wait(1);
        walk.Picture("In his hand");
        walk.EndStep();
    }

    [Fact]
    public void The_CEO_answers_whoever_shows_him_the_cube_or_a_hand_before_he_asks_for_it()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        walk.Visit.UntilSaid("OfficeCEO_MeetVolunteers_Line");
        Click("OfficeCEO_Insisted1_Line");
        walk.Player.Receive("trophy_cube");
        ShowCube("OfficeCEO_CubeShown_Line");

        // The volunteers are marked as spoken to without playing their talks, because the vote
        // waits for that.
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
            volunteer.SetState(TestSubjectCharacter.State.TalkedToPlayer);

        // The player already stands at the desk. He has to leave it and arrive again for the vote
        // to begin.
        walk.Player.TeleportTo("CEOOffice_Carpet");
        walk.Player.TeleportTo("CEOOffice_Desk");
        walk.Visit.UntilSaid("OfficeCEO_Vote_Wishes");
        ShowCube("OfficeCEO_Vote_Soon");
        walk.Player.Continue();
        // The same line is awaited a second time, because the answer about the cube broke into it
        // and the CEO has to take it up again.
        walk.Visit.UntilSaid("OfficeCEO_Vote_Wishes");
        walk.ListenUntil("OfficeCEO_Vote_Favour");
        ShowCube("OfficeCEO_Vote_Cube");
        // Putting the cube away is enough to bring the question back; unlike the time before, the
        // player does not press on.
        walk.Player.Pocket();
        walk.Visit.UntilSaid("OfficeCEO_Vote_Favour", seconds: 8);
        Click("OfficeCEO_Vote_Higher");
        walk.Player.Click(DesktopAction.RaiseHand);
        walk.ListenUntil("OfficeCEO_Carried_Cube");
        walk.Player.Continue();
        walk.Visit.Wait(2);
        // The cube is in the pocket at this click, and the CEO asks for it. After the throw below
        // it is out of the player's hands altogether, and the same click gets the answer to an
        // empty hand.
        Click("OfficeCEO_CubePlease_Line");
        walk.Player.TakeFromPocket("trophy_cube");
        walk.Player.ThrowAt(new Vector3(2.4f, 0, 6));
        walk.Visit.Wait(1);
        Click("OfficeCEO_EmptyHand_Line");
        walk.EndStep();

        void Click(string answer)
        {
            walk.Player.Click(walk.Boss.BodyRefs._Head!.Position);
            Hear(answer);
        }

        // Unlike `Click`, this presses nothing: holding the cube up to the CEO's head must be
        // enough to make him answer.
        void ShowCube(string answer)
        {
            walk.Player.BringTo(walk.Boss.BodyRefs._Head!.Position);
            Hear(answer);
        }

        // Eight seconds leave room for a line that is still being spoken. The picture takes the
        // name of the answer, and each answer occurs once in the test, so the names stay distinct.
        void Hear(string answer)
        {
            walk.Visit.UntilSaid(answer, seconds: 8);
            walk.Picture(answer);
        }
    }

    [Fact]
    public void Whoever_opens_the_safe_on_the_first_visit_finds_it_shut_and_stocked_on_the_next()
    {
        using var walk = Enter(static () => Levels.Office, new LevelSaveData("Annex", levelCompleted: true, macGuffinTurnedIn: false));
        walk.ArriveInOffice("Office_Intro_Key");
        walk.OpenSafe();
        walk.Player.PutOn("SummoningIngredient_1");
        walk.Picture("honey");
        // `Forward` is the open door and `Reverse` the shut one. Checking it before the load shows
        // that the load is what shuts the safe.
        Assert.Equal(TriggeredObjectBase.State.Forward, SafeDoor(walk));

        walk.Visit.Reload("CEOOffice_Table");
        Assert.Equal(TriggeredObjectBase.State.Reverse, SafeDoor(walk));
        // The honey was left on the plate before the load. That it cannot be selected now shows
        // that it is back behind the door.
        Assert.False(ItemManager.GetItem(OfficeItems.Honey)!.InteractiveObject.CanBeSelected());
        walk.EndStep();

        // The index is turned into the enum so that a failed assertion prints the name of the
        // state and not a number.
        static TriggeredObjectBase.State SafeDoor(Walkthrough walk) =>
            (TriggeredObjectBase.State)walk.Visit.Find<RotatorTriggeredObject>("Safe hinge").CurrentStateIndex;
    }

    [Fact]
    public void The_CEO_knows_who_emptied_the_popcorn_machine()
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Popcorn");
        walk.Player.Click("popcorn_button");
        walk.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        walk.EndStep();
    }

    [Fact]
    public void Whoever_reaches_for_Perk_or_Tammy_on_the_first_visit_hears_who_they_are()
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Desk");
        walk.Visit.Wait(2);
        // Each touch waits for the line of the one before it, so that every answer can be told
        // from the others.
        walk.Player.Click(walk.Visit.Find<CEOZedAveveCharacter>().Object.Part("head").Transform.Position);
        walk.Visit.UntilSaid("OfficeCEO_PerkTouched_Line");
        walk.Player.Click(walk.Visit.Find<CEOOfficeTrainerCharacter>().Object.Part("eyes").Transform.Position);
        walk.Visit.UntilSaid("Tammy_Greeted_Line");
        walk.Player.Click("book_closed");
        walk.Visit.UntilSaid("OfficeCEO_BookTouched_Line");
        walk.EndStep();
    }

    /// <summary>
    /// Nothing is saved between the handing over of the cube and the moment when the view is white.
    /// From then on the cube counts as handed in.
    /// </summary>
    [Fact]
    public void The_possession_keeps_its_time_and_can_be_quit_at_any_moment()
    {
        // Three visits follow on one save folder. The records are written for the first alone; the
        // second and the third load whatever the visit before them left behind.
        using (
            var walk = EnterWithCube(
                new("Annex", levelCompleted: true, macGuffinTurnedIn: true),
                new("Dozewell", levelCompleted: true, macGuffinTurnedIn: false)
            )
        )
        {
            walk.ArriveInOffice("Office_EndingIntro_Volunteers");
            walk.Player.TeleportTo("CEOOffice_Desk");
            walk.Visit.UntilSaid("OfficeCEO_MeetVolunteers_Line");
            walk.Picture("Volunteers first");
            walk.MeetKaren();
            walk.Player.TeleportTo("CEOOffice_Desk");
            walk.Visit.UntilSaid("OfficeCEO_MeetBud_Line");
            walk.MeetBud();
            walk.Player.TeleportTo("CEOOffice_Desk");
            walk.Vote();
            walk.BeginSpell();
            // The visit ends the moment the CEO is possessed, which is in the middle of the
            // stretch where nothing may be saved.
            walk.Visit.Until(() => walk.Boss.CurrentState == CEOCharacter.State.Possessed, seconds: 9);
        }

        using (var walk = EnterWithCube())
        {
            // Had the first visit saved during the possession, he would come back possessed or
            // unseen.
            Assert.Equal((CEOCharacter.State.Normal, true), (walk.Boss.CurrentState, walk.Boss.IsVisible));
            walk.Player.TeleportTo("CEOOffice_Carpet");
            walk.Player.TeleportTo("CEOOffice_Desk");
            // Karen and Bud are not visited again: their talks came before the quitting and have
            // been kept, so the vote can start at once.
            walk.Vote();
            walk.BeginSpell();
            // The clock has to be there before the right shackle is activated, since that starts
            // its count. Adding it after `BeginSpell` is still early enough.
            var clock = new SceneObject("Clock").Add(new SpellClock { _Boss = walk.Boss });
            walk.WatchPossession();
            walk.Visit.Wait(1);
            // The list is compared in order, so the three moments at 13.25 must also follow each
            // other as written. The fade starts at 11.75, which leaves 13.25 - 11.75 = 1.5 seconds
            // for the view to turn white.
            Assert.Equal(
                ["Possessed 3.75", "fade 11.75", "OnEndingScenarioStart 13.25", "EndingScenarioStart 13.25", "Giant 13.25"],
                clock.Moments
            );
            // At the farewell, which may follow without a load, the CEO has to be seen.
            Assert.All(walk.Boss._BodyRenderers, static renderer =>
                Assert.Equal(1, renderer.GetValue(ShaderProps.VISIBILITY, Vector4.One).X)
            );
            // The save is read from the folder while the visit still runs, so this shows what was
            // written at the white moment and not on leaving.
            var saved = _saves.Read();
            Assert.True(saved.GetSaveDataByLevel(Levels.Dozewell)!.macGuffinTurnedIn);
            Assert.Equal(
                (int)CEOCharacter.State.Giant,
                saved
                    .GetSaveDataByLevel(Levels.OfficeEnding)!
                    .stateMachines.Find(static machine => machine.id == OfficeIds.CEO.Name)!
                    .stateIndex
            );
            walk.HearBriefing();
        }

        using (var walk = EnterWithCube())
        {
            // A load after the white moment must not bring back the man in the office: he is the
            // giant now, and the cube is gone with him.
            Assert.Equal((CEOCharacter.State.Giant, false), (walk.Boss.CurrentState, walk.Boss.IsVisible));
            Assert.False(ItemManager.GetItem(OfficeItems.Cube)!.Object.ActiveInHierarchy);
            Assert.Empty(walk.Visit.Errors);
        }
    }

    /// <summary>None may go through the desk, behind which Perk is put away, or through the throne.</summary>
    static void WatchMittens(Walkthrough walk)
    {
        // One buffer serves both hands on each tick. It may hold colliders of an earlier search,
        // so only the first `count` entries are looked at.
        var (body, near) = (walk.Boss.BodyRefs, new Collider[16]);
        // Not the book on the desk, which he pushes round.
        Transform?[] furniture = [Visit.FindObject("desk").Transform, Visit.FindObject("throne").Transform];
        // The check is added to `Ticked` and never taken off, so it lasts as long as the visit.
        walk.Visit.Ticked += () =>
        {
            foreach (var mitten in (Transform?[])[body._HandLeft.Live(), body._HandRight.Live()])
            {
                // A hand that does not exist counts 0 colliders and passes. Triggers are left out
                // because a hand may go through them.
                var count = mitten is null ? 0 : Space.FindInSphere(mitten.Position, 0.03f, near, triggers: TriggerMode.Ignore);
                // Colliders are matched by their direct parent, so the desk's and the throne's own
                // colliders have to sit one level below them.
                Assert.DoesNotContain(near[..count], collider => furniture.Contains(collider.Transform.Parent));
            }
        };
    }

    /// <summary>
    /// Called without records, it leaves the folder untouched and continues from the last save in
    /// it.
    /// </summary>
    Walkthrough EnterWithCube(params LevelSaveData[] records) => Enter(static () => Levels.OfficeEnding, records);

    Walkthrough Enter(Func<LevelData> level, params LevelSaveData[] records)
    {
        if (records.Length > 0)
            _saves.SaveProgress(records);

        var walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        // `level` is a delegate so that the level is looked up here, once the menu is running, and
        // not when the test calls `Enter`.
        walk.Visit.LoadGame(level());
        return walk;
    }
}

/// <summary>Notes when the possession's moments come, in seconds since it began, to a quarter of a second.</summary>
internal sealed class SpellClock : Component
{
    internal required CEOCharacter _Boss;

    /// <summary>
    /// Until the right shackle is activated this is no real time, and a moment noted before then
    /// would be counted from -1.
    /// </summary>
    float _start = -1;
    bool _isFading;

    public List<string> Moments { get; } = [];

    protected override void OnEnable()
    {
        OfficeChannels.ActivateShackleRight.Subscribe(() => _start = Time.Now);
        OfficeChannels.EndingScenarioStart.Subscribe(() => Note("EndingScenarioStart"));
        CEOCharacter.OnEndingScenarioStart.AddCallback(() => Note("OnEndingScenarioStart"));
        _Boss.OnStateUpdated.AddCallback(state => Note($"{(CEOCharacter.State)state}"));
    }

    /// <summary>
    /// `_isFading` holds the last known answer, so the code below the return runs once when a fade
    /// begins and once when it ends.
    /// </summary>
    protected override void OnTick()
    {
        if (VXFade.IsFading() == _isFading)
            return;

        _isFading = !_isFading;
        // A count of 1 means that `Possessed` has been noted and nothing else. Fades before it,
        // and the one that clears the view after the giant has come, are therefore left out.
        if (_isFading && Moments.Count == 1)
            Note("fade");
    }

    /// <summary>
    /// Rounding hides differences of a tick or so: 3.8 seconds become 15.2 quarters, then 15, and
    /// are noted as 3.75. The invariant format keeps the decimal point on machines that write a
    /// comma.
    /// </summary>
    void Note(string moment) => Moments.Add(FormattableString.Invariant($"{moment} {MathF.Round(4 * (Time.Now - _start)) / 4:0.00}"));
}
