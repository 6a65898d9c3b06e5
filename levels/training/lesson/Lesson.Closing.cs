/*
 * Builds the last steps of the class, from the clap in the dark to the walk to the snack bar.
 * Closing first sets up the speech trees, prompts, channels and conditions, then returns the
 * steps, which Build puts at the end of the class's sequence. The relays work beside those steps
 * and raise the events that the conditions wait for. ClapsWanted and questionsWanted are raised by
 * the steps themselves, and conditions that start from them ignore what the player did earlier.
 */
using static ClassChannels;

// The end of the class: clapping, the options room, the operator, and a raised hand.
internal sealed partial class Lesson
{
    const float HAND_TIME = 1.5f; // seconds

    ScriptStep[] Closing()
    {
        var (clappedOnce, rested) = (Channel("Class_ClappedOnce"), Channel("Class_Rested"));
        var (questionsWanted, handRaised) = (Channel("Class_QuestionsWanted"), Channel("Class_HandRaised"));

        var clap = Tree("Clap").Task("Dark").Twin("Full", When("Class_HandFullInDark", Holding())).Twin("Again", clappedOnce);
        var clapPrompt = Place("Clap prompt", new KeyPrompt(KeyHint.Tap(DesktopAction.Clap, "Class_Prompt_Clap")));
        clapPrompt.ActiveSelf = false;
        // Comes 2.5 seconds after a clap, so the Again line is meant for a task that is still open
        // by then.
        ChannelRelay.On(PlayerHandSelfActions.OnClap).After(2.5f).Raise(clappedOnce);

        // Game time stands still in the options room, so the delay runs out only after the return.
        var rest = Tree("Break").Task("Options");
        // The chained assignment hands one channel to the graphic and keeps it for the relay
        // below.
        var optionsPressed = ShowControl(rest, TextBoxManager.HVLAction.Options)._delegates.OnButtonPressed = Channel(
            "Class_OptionsPressed"
        );
        // Pressing the button and returning from the options both count as a rest, whichever comes
        // first.
        ChannelRelay.On(optionsPressed).After(0.5f).Raise(rested);
        ChannelRelay.On(OptionsLoader.OnReturnToGame).After(0.5f).Raise(rested);

        var hasAsked = When("Class_HasAskedOperator", Heard(CallEnded)).ActiveFrom(questionsWanted, until: handRaised);
        var ask = Tree("Ask").Task("Help").Gesturing("shrug").Twin("Well", hasAsked);
        var raisePrompt = Place("Question prompt", new KeyPrompt(KeyHint.Tap(DesktopAction.RaiseHand, "Class_Prompt_Raise")));
        raisePrompt.ActiveSelf = false;
        ChannelRelay.On(hasAsked.OnConditionsUpdated).Call(isOn => raisePrompt.ActiveSelf = isOn);
        // By then the checker is inactive, and doesn't report that.
        ChannelRelay.On(handRaised).Call(() => raisePrompt.ActiveSelf = false);
        // Detection starts with questionsWanted, so a hand raised earlier in the class doesn't end
        // it.
        Place(
            "Questions",
            new HandRaiseDetector
            {
                _distanceAboveHead = 0.05f,
                _holdDuration = 0.5f,
                _Listeners = { OnDetectionStart = questionsWanted },
                _Delegates = { OnHandRaiseDetected = handRaised },
            }
        );

        // The hint goes when the operator is called or the hand is raised, but the Ask task ends
        // with the raised hand alone.
        var helpHint = PlaceHint(
            "Class_HelpHint",
            When("Class_HelpFound", AnyOf(Heard(OperatorCalled), Heard(handRaised))).ActiveFrom(questionsWanted).Once(),
            Light(help)
        );
        var atSnacks = When("Class_Left", Heard(handRaised), PlayerAt(TrainingPlaces.Snacks)).Once();
        // The break counts from ClapsWanted, so one taken during the clap task is enough. The
        // finished class is noted and ClassOver raised before the farewell, and SaveNow comes
        // after both.
        return
        [
            Teach(clap, null, Happened(PlayerClapped))
                .With(Raise(ClapsWanted), Activate(clapPrompt), TurnTo(_trainer, Spot(new Vector3(-0.9f, 0, -2.6f)))),
            Together(Say(Tree("Fuse").Remark("Same").Gesturing("shrug")), Deactivate(clapPrompt)),
            Teach(rest, null, When("Class_HadBreak", Heard(rested)).ActiveFrom(ClapsWanted).Once()),
            Together(Say(Tree("Rested").Remark("ThisYear").Gesturing("nod")), Complete(TrainingGoals.Slides)),
            Teach(ask, null, Happened(handRaised), Mark(TrainingPlaces.Phone)).With(Raise(questionsWanted), Call(helpHint.StartTutorial)),
            Together(new SetLevelMacGuffinTurnedIn { _levelData = Levels.Ride }, Raise(TrainingChannels.ClassOver)),
            // The raised hand comes down first, or it would cover the line.
            WaitSeconds(HAND_TIME),
            Teach(Tree("Over").Task("Snacks").Gesturing("wave"), null, atSnacks, Mark(TrainingPlaces.Snacks))
                .With(SaveNow(), Hide(_trainer).After(WaitFor(atSnacks))),
        ];
    }
}
