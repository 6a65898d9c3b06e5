/// <summary>A task that a character sets, played by players who are early, late and wrong.</summary>
public sealed class TaskTests : IDisposable
{
    /// <summary>
    /// A visit to a workshop scene that the tests here advance through Wait and Until, and whose
    /// error list Finish expects to be empty.
    /// </summary>
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Talk");
    readonly BasicEventData _done = Channel("T_Done"),
        _tried = Channel("T_Tried"),
        _begun = Channel("T_Begun");
    readonly BoolEventData _isWrong = Channel<BoolEventData>("T_IsWrong");
    readonly TextTreeData _aside = new TextTreeData { Name = "T" }.Remark("Aside");
    readonly DeskPlayer _player;
    readonly TalkingCharacter _speaker;
    readonly ScriptedSequence _sequence;
    /// <summary>
    /// Held here because the sequence lights it as a hint, the player grabs it by name, and
    /// IsBunLit reads its highlight.
    /// </summary>
    readonly SceneObject _bun = Visit.FindObject("bun_1");
    readonly List<string> _said = [];
    int _timesBegun;

    public TaskTests()
    {
        Localisation.AddSource(
            new LanguageSource("Test")
                .Set("T_Hello", "Hello.")
                .Set("T_Do", "Do the thing that takes a while to say.")
                .Set("T_NotThat", "Not that.")
                .Set("T_Wrong", "Wrong one.")
                .Set("T_Aside", "By the way.")
        );
        Localisation.RefreshSources();
        _player = new DeskPlayer(_visit);

        // The stage stays inactive until the character has its place, speaker and trees, so it
        // goes live only when fully assembled.
        var stage = new SceneObject("Stage") { ActiveSelf = false };
        // One ordinary line leads to a task with two twins. NotThat answers the momentary _tried
        // event, while Wrong depends on the lasting value of _isWrong.
        var tree = new TextTreeData { Name = "T" }
            .Say("Hello")
            .Task("Do", raises: _begun)
            .Twin("NotThat", _tried)
            .Twin("Wrong", When("Wrong", IsTrue(_isWrong)));
        _speaker = CharacterBuilder
            .Place(new CharacterRow("T_Speaker", "cast/attendant"), stage.Transform, new Instructor())
            .Speaks(new Speaker(stage.Transform), tree, _aside);
        stage.ActiveSelf = true;
        _visit.Wait(0.1f);
        // Once latches the condition: a single raise of _done counts even if it comes before the
        // task line is reached.
        _sequence = Sequence("T", Instruct(_speaker, tree, When("Done", Heard(_done)).Once(), Light(_bun.Get<VXInteractiveObjectBase>()!)));
        _begun.Subscribe(() => _timesBegun++);
        // Only lines of this tree are recorded, so the aside never shows up in _said.
        tree.OnLineStart.Subscribe(line => _said.Add(tree.TextLines[line].MessageToken));
        _visit.Wait(0.1f);
    }

    bool IsBunLit => _bun.Get<VXHighlight>()!.ActiveHighlightRenderers.Any(static overlay => overlay is not null);

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void The_line_cannot_be_skipped_and_lights_the_thing_after_four_seconds_until_the_task_is_done()
    {
        ReachTask();
        // The press must not move the talk past the task line, which line checks further down
        // still find on show.
        _player.Continue();
        Assert.False(IsBunLit);
        _visit.Until(() => IsBunLit, seconds: 4);

        _player.Grab("bun_1");
        // Holding the bun puts its light out although the task is not done; putting it down brings
        // the light back within one second rather than four.
        Assert.False(IsBunLit);
        _player.Put();
        _visit.Until(() => IsBunLit, seconds: 1);
        // Zero seconds leaves no time for a change, so the line must still be on show at this
        // moment.
        _visit.UntilSaid("T_Do", seconds: 0);

        Finish();
        Assert.False(IsBunLit);
    }

    [Fact]
    public void A_task_that_is_done_during_the_earlier_lines_is_not_asked_for()
    {
        _sequence.Play();
        _visit.UntilSaid("T_Hello");
        // The task is completed while Hello is still being read, so its own line must be left out.
        _done.Invoke();
        _player.Continue();
        _visit.Until(() => _sequence.IsComplete, seconds: 1);
        // Five seconds outlast the four after which the hint would light, so a hint timer left
        // running would be caught.
        _visit.Wait(5);
        Assert.Equal(["T_Hello"], _said);
        // The task's channel is raised even though its line was never said, so listeners that
        // depend on it are not left waiting.
        Assert.Equal(1, _timesBegun);
        Assert.False(IsBunLit);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void A_talk_that_is_only_a_task_is_dropped_if_that_is_done_even_if_it_is_undone_at_once()
    {
        var (tree, isDone) = (new TextTreeData { Name = "T" }.Task("Do"), Channel<BoolEventData>("T_IsDone"));
        var stage = new SceneObject("Stage") { ActiveSelf = false };
        var speaker = CharacterBuilder
            .Place(new CharacterRow("T_Other", "cast/attendant"), stage.Transform, new Instructor())
            .Speaks(new Speaker(stage.Transform), tree);
        // Without Once the condition follows the channel, so raising false later really does undo
        // it.
        var sequence = Sequence("T_Other", Instruct(speaker, tree, When("T_IsDone", IsTrue(isDone))));
        tree.OnLineStart.Subscribe(_ => _said.Add("T_Do"));
        stage.ActiveSelf = true;
        _visit.Wait(0.1f);
        isDone.Invoke(true);
        sequence.Play();
        // The undo must come after the tree has marked the task as left out; the sequence then has
        // to complete although the condition no longer holds.
        _visit.Until(() => tree.PendingTask!.IsLeftOut, seconds: 1);
        isDone.Invoke(false);
        _visit.Until(() => sequence.IsComplete, seconds: 1);
        Assert.Empty(_said);
    }

    [Fact]
    public void Tries_in_every_tick_from_before_the_talk_until_after_it_leave_nothing_stuck()
    {
        // Every tick raises _tried, starting before the talk, so the twin is read first where the
        // task line would normally be.
        new SceneObject("Pest").Add(new Pest(_tried));
        ReachTask(firstRead: "T_NotThat");
        Finish();
        _visit.Wait(6);
        Assert.Empty(Visit.Bubbles);
    }

    [Fact]
    public void The_line_comes_back_after_a_twin_and_its_channel_is_raised_only_once()
    {
        // The wrong state already holds when the talk begins, yet the task line is read first and
        // is still there a second later, before the twin takes over.
        _isWrong.Invoke(true);
        ReachTask();
        _visit.Wait(1);
        _visit.UntilSaid("T_Do", seconds: 0);
        _visit.UntilSaid("T_Wrong");
        _visit.Wait(8);
        _visit.UntilSaid("T_Wrong", seconds: 0);

        _isWrong.Invoke(false);
        _visit.UntilSaid("T_Do");
        // A single try needs no undoing: its twin is read and the task line returns by itself.
        _tried.Invoke();
        _visit.UntilSaid("T_NotThat");
        _visit.UntilSaid("T_Do");
        Finish();
        // The task line has been on show three times by now, at the start and after each twin, but
        // only the first showing raises the channel.
        Assert.Equal(1, _timesBegun);
    }

    [Fact]
    public void A_task_waits_for_a_character_who_is_still_talking()
    {
        // The aside starts outside the sequence. ReachTask presses Continue only after Hello is
        // read, so the aside is not skipped by the player.
        _speaker.PlayTextTree(_aside);
        ReachTask();
        Finish();
    }

    void ReachTask(string firstRead = "T_Do")
    {
        _sequence.Play();
        _visit.UntilSaid("T_Hello");
        _player.Continue();
        _visit.UntilSaid(firstRead);
    }

    void Finish()
    {
        _done.Invoke();
        _visit.Until(() => _sequence.IsComplete, seconds: 1);
        Assert.Empty(_visit.Errors);
    }

    sealed class Instructor : TalkingCharacter;

    sealed class Pest(BasicEventData channel) : Component
    {
        protected override void OnTick() => channel.Invoke();
    }
}
