/// <summary>What the game tells a player at a desk about the keys, tried at the Workshop's loudspeaker.</summary>
public sealed class DeskAidsTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Dialogue");
    readonly DeskPlayer _player;

    public DeskAidsTests() => _player = new DeskPlayer(_visit);

    /// <summary>
    /// Only the terms of prompts, in the order of the hints; other hints on the desk don't disturb
    /// the comparisons.
    /// </summary>
    string[] Prompts =>
        [.. _player.Desk.Hints.All.ToArray().Select(static hint => hint.Term).Where(static term => term.StartsWith("Prompt_"))];

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_bubble_has_a_caption_and_names_the_keys_that_it_waits_for()
    {
        // Starts the survey by its channel, without a click on a button.
        NamedAssets.Channel("Dialogue_SurveyStarted").Invoke();
        _visit.Until(() => Visit.Bubbles.Count == 1, seconds: 2);
        var caption = Visit.Bubbles[0]._caption;
        Assert.True(caption.Enabled);
        Assert.Empty(Prompts);

        // The list pattern wants exactly this one prompt; a second one beside it would keep the
        // wait going until it fails.
        _visit.Until(() => Prompts is ["Prompt_Next"], seconds: 4);
        _player.Continue();
        _visit.Until(() => Prompts is ["Prompt_Yes", "Prompt_No"], seconds: 4);

        // Lifts the speaker 15 up, away from the player. The prompts must go although the text box
        // hasn't been stopped yet.
        _visit.Find<TextTreeController>("Dialogue_Survey").Transform.Position += new Vector3(0, 15, 0);
        _visit.Until(() => Prompts is [], seconds: 0.1f);

        _visit.Find<TextTreeController>("Dialogue_Survey").StopTextBox();
        _visit.Until(() => !caption.Enabled, seconds: 1);
    }

    [Fact]
    public void A_tutorial_recognises_the_teleport_key()
    {
        // Counting has to begin before the key is pressed, or the press would be missed.
        var presses = CountPresses(TextBoxManager.HVLAction.Teleport);
        _player.Click(DesktopAction.Teleport);
        Assert.Equal(1, presses());
    }

    [Fact]
    public void Options_in_the_headsets_menu_resumes_and_then_presses_the_controllers_button()
    {
        var presses = CountPresses(TextBoxManager.HVLAction.Options);
        var menu = new HeadsetMenu(_player.Desk, settingsFolder: null, MenuState.Playing);
        menu.Toggle();
        // The open menu stops the game's time, which is how the test knows that it is paused.
        _visit.Until(() => Time.Scale == 0, seconds: 0.1f);

        menu.Click("Headset_Options");
        _visit.Until(
            () =>
            {
                // The condition does work too: each check moves the menu on by one update, until
                // the press arrives.
                menu.Update();
                return presses() == 1;
            },
            seconds: 0.3f
        );
        Assert.Equal(1, Time.Scale);
    }

    [Theory]
    [InlineData(SystemLanguage.English, "the left button, the right button, E, Q, Space, Tab, F, 1, 2, 3, 4, M")]
    [InlineData(SystemLanguage.French, "le bouton gauche, le bouton droit, E, Q, Espace, Tab, F, 1, 2, 3, 4, M")]
    public void Lines_name_the_keys_in_the_games_language(SystemLanguage language, string names)
    {
        // In the order of the names in the test's data: "Grab" is looked up as Key_Grab and must
        // give the first name, "the left button".
        string[] keys = ["Grab", "Other", "Use", "Throw", "Teleport", "Pack", "Continue", "Yes", "No", "Clap", "Raise", "Options"];
        Localisation.Language = language;
        Assert.Equal(names, string.Join(", ", keys.Select(static key => Localisation.Translate($"Key_{key}"))));
    }

    /// <summary>
    /// Adds a tutorial graphic for the action to the survey's object and counts how often it
    /// reports the button. The count comes back as a function because the callback goes on raising
    /// the captured variable; a returned number would stay at 0.
    /// </summary>
    Func<int> CountPresses(TextBoxManager.HVLAction action)
    {
        var (pressed, count) = (NamedAssets.Channel("Test_Pressed"), 0);
        pressed.Subscribe(() => count++);
        _visit
            .Find<TextTreeController>("Dialogue_Survey")
            .Object.Add(new TutorialGraphicController { action = action, _delegates = { OnButtonPressed = pressed } });
        return () => count;
    }
}
