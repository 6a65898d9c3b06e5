/// <summary>A tutorial of four steps, each with a hint that comes at once and one that comes after two seconds.</summary>
public sealed class TutorialTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the run exists by the time the scene
    /// objects are made.
    /// </summary>
    readonly Run _run = new();
    readonly Step[] _steps;
    readonly Tutorial _tutorial;

    public TutorialTests()
    {
        Log.IsSilent = true;
        _steps = [new(), new(), new(), new()];
        _tutorial = new SceneObject("Tutorial").Add(new Tutorial { _TutorialSteps = [.. _steps.Select(static step => step.Component)] });
        // Gives the new components a moment to run before a test starts the tutorial.
        _run.Play(0.1f);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Steps_that_were_completed_early_are_skipped_and_those_that_were_only_satisfied_are_not()
    {
        _tutorial.StartTutorial();
        // All of this happens while step 0 is still current. Steps 1 and 3 are completed for good,
        // whereas step 2 is satisfied and then undone, which must leave no trace.
        _steps[1].Completed.SetConditionMet(true);
        _steps[2].Satisfied.SetConditionMet(true);
        _steps[2].Satisfied.SetConditionMet(false);
        _steps[3].Completed.SetConditionMet(true);
        Assert.Equal([true, false, false, false], _steps.Select(static step => step.Prompt.IsShowing));

        // Finishing step 0 passes over step 1 and stops at step 2.
        _steps[0].Satisfied.SetConditionMet(true);
        Assert.Equal([false, false, true, false], _steps.Select(static step => step.Prompt.IsShowing));
        Assert.False(_tutorial.IsComplete);

        // Step 3 was completed in advance, so satisfying step 2 ends the whole tutorial.
        _steps[2].Satisfied.SetConditionMet(true);
        Assert.True(_tutorial.IsComplete);
    }

    [Fact]
    public void A_step_that_is_undone_shows_only_the_hints_that_had_not_come_yet_and_counts_real_time()
    {
        var step = _steps[0];
        // Game time stands still for the whole test, so the late hint can only come if its delay
        // runs on real time.
        Time.Pause(this);
        _tutorial.StartTutorial();
        _run.Play(1);
        step.Satisfied.SetConditionMet(true);
        step.Satisfied.SetConditionMet(false);
        // At 1.9 seconds the late hint is still due, and at 2.1 it has come. Undoing the step
        // therefore did not restart its two seconds, nor did it bring back the prompt that had
        // already been shown.
        _run.Play(0.9f);
        Assert.Equal((false, false), (step.Prompt.IsShowing, step.Late.IsShowing));

        _run.Play(0.2f);
        Assert.Equal((false, true), (step.Prompt.IsShowing, step.Late.IsShowing));
    }

    sealed class Step
    {
        public Step()
        {
            var obj = new SceneObject("Step");
            (Prompt, Late) = (obj.Add(new Hint()), obj.Add(new Hint { _delay = 2 }));
            Component = obj.Add(
                new TutorialStep { _SatisfiedCondition = When("Satisfied", Satisfied), _DeactivateCondition = When("Completed", Completed) }
            );
        }

        /// <summary>
        /// Initialised before the constructor body runs, which already hands both conditions to the
        /// step.
        /// </summary>
        public GenericCondition Satisfied { get; } = new();
        public GenericCondition Completed { get; } = new();
        public Hint Prompt { get; }
        public Hint Late { get; }
        public TutorialStep Component { get; }
    }

    /// <summary>
    /// Records the calls it gets as a flag, so that a test can see which hints are up.
    /// </summary>
    sealed class Hint : TutorialAttributeBase
    {
        public bool IsShowing { get; private set; }

        public override void Activate() => IsShowing = true;

        public override void Deactivate() => IsShowing = false;
    }
}
