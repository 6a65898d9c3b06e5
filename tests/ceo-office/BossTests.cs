using Vorlix;

/// <summary>The errands of the key and the cube, played from a saved game with mouse and keys.</summary>
public sealed class BossTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    string Slot => Path.Combine(_folder, SaveManager.GetFileName(0));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_key_opens_the_book_and_so_Dozewell()
    {
        using var game = Enter(static () => Levels.Office, new LevelSaveData("Annex", levelCompleted: true, macGuffinTurnedIn: false));
        game.BringKey();
        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.Office));
        game.HearOutHub();
        game.EnterDozewell();
    }

    [Fact]
    public void Whoever_opens_the_safe_on_the_first_visit_finds_it_shut_and_stocked_on_the_next()
    {
        using var game = Enter(static () => Levels.Office, new LevelSaveData("Annex", levelCompleted: true, macGuffinTurnedIn: false));
        game.ArriveInOffice("Office_Intro_Key");
        game.OpenSafe();
        game.Player.PutOn("SummoningIngredient_1");
        game.Picture("honey");
        Assert.Equal(TriggeredObjectBase.State.Forward, SafeDoor(game));

        game.Visit.Reload("CEOOffice_Table");
        Assert.Equal(TriggeredObjectBase.State.Reverse, SafeDoor(game));
        Assert.False(ItemManager.GetItem(OfficeItems.Honey)!.InteractiveObject.CanBeSelected());
        game.EndStep();

        static TriggeredObjectBase.State SafeDoor(Walkthrough game) => (TriggeredObjectBase.State)game.Visit.Find<RotatorTriggeredObject>("Safe hinge").CurrentStateIndex;
    }

    [Fact]
    public void The_CEO_knows_who_emptied_the_popcorn_machine()
    {
        using var game = Walkthrough.StartIn<Office>("CEOOffice_Popcorn");
        game.Player.LookAt("popcorn_button");
        game.Player.Click();
        game.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        game.EndStep();
    }

    /// <summary>Nothing is saved between the cube's giving and the whiteout. From then on the cube counts as handed in.</summary>
    [Fact]
    public void The_possession_keeps_its_time_and_can_be_quit_at_any_moment()
    {
        using (var game = EnterWithCube(new("Annex", levelCompleted: true, macGuffinTurnedIn: true), new("Dozewell", levelCompleted: true, macGuffinTurnedIn: false)))
        {
            game.ArriveInOffice("Office_EndingIntro_Volunteers");
            game.Player.TeleportTo("CEOOffice_Desk");
            game.Visit.UntilSaid("OfficeCEO_MeetVolunteers_Line");
            game.Picture("Volunteers first");
            game.MeetVolunteers();
            game.Player.TeleportTo("CEOOffice_Desk");
            game.Vote();
            game.BeginSpell();
            game.Visit.Until(() => game.Boss.CurrentState == CEOCharacter.State.Possessed, seconds: 9);
        }

        using (var game = EnterWithCube())
        {
            Assert.Equal((CEOCharacter.State.Normal, true), (game.Boss.CurrentState, game.Boss.IsVisible));
            game.Player.TeleportTo("CEOOffice_Carpet");
            game.Player.TeleportTo("CEOOffice_Desk");
            game.Vote();
            game.BeginSpell();
            var clock = new SceneObject("Clock").Add(new SpellClock { _Boss = game.Boss });
            game.WatchPossession();
            game.Visit.Wait(1);
            Assert.Equal(["Possessed 3.75", "fade 11.75", "everybody hears 13.25", "the level hears 13.25", "Giant 13.25"], clock.Moments);
            var saved = RecordJson.Read<SaveSlotData>(File.ReadAllText(Slot));
            Assert.True(saved.GetSaveDataByLevel(Levels.Dozewell)!.macGuffinTurnedIn);
            Assert.Equal((int)CEOCharacter.State.Giant, saved.GetSaveDataByLevel(Levels.OfficeEnding)!.stateMachines.Find(static machine => machine.id == OfficeIds.CEO.Name)!.stateIndex);
            game.HearBriefing();
        }

        using (var game = EnterWithCube())
        {
            Assert.Equal((CEOCharacter.State.Giant, false), (game.Boss.CurrentState, game.Boss.IsVisible));
            Assert.False(ItemManager.GetItem(OfficeItems.Cube)!.Object.ActiveInHierarchy);
            Assert.Empty(game.Visit.Errors);
        }
    }

    Walkthrough EnterWithCube(params LevelSaveData[] records) => Enter(static () => Levels.OfficeEnding, records);

    Walkthrough Enter(Func<LevelData> level, params LevelSaveData[] records)
    {
        if (records.Length > 0)
            File.WriteAllText(Slot, RecordJson.Write(new SaveSlotData { slotInUse = true, levelSaveData = [.. records] }));

        var game = Walkthrough.StartIn<Menu>(dataFolder: _folder);
        game.Visit.LoadGame(level());
        return game;
    }
}

/// <summary>Notes when the possession's moments come, in seconds since it began, to a quarter of a second.</summary>
internal sealed class SpellClock : Component
{
    internal required CEOCharacter _Boss;

    float _start = -1;
    bool _isFading;

    public List<string> Moments { get; } = [];

    protected override void OnEnable()
    {
        OfficeChannels.ActivateShackleRight.Subscribe(() => _start = Time.Now);
        OfficeChannels.EndingScenarioStart.Subscribe(() => Note("the level hears"));
        CEOCharacter.OnEndingScenarioStart.AddCallback(() => Note("everybody hears"));
        _Boss.OnStateUpdated.AddCallback(state => Note($"{(CEOCharacter.State)state}"));
    }

    protected override void OnTick()
    {
        if (VXFade.IsFading() == _isFading)
            return;

        _isFading = !_isFading;
        if (_isFading && Moments.Count == 1)
            Note("fade");
    }

    void Note(string moment) => Moments.Add(FormattableString.Invariant($"{moment} {MathF.Round(4 * (Time.Now - _start)) / 4:0.00}"));
}
