/// <summary>
/// A loudspeaker. The left button starts a tree with each kind of line, a tutorial graphic and a branch; the right one shows every text
/// of the game. The operator is in the cabin.
/// </summary>
internal sealed class DialogueStation : WorkshopStation
{
    public override float StandingDistance => 1;

    public override float ViewPitch => 16;

    public override void Build()
    {
        var (surveyStarted, textsStarted) = (Channel("Dialogue_SurveyStarted"), Channel("Dialogue_TextsStarted"));
        var (questionAsked, clapped) = (Channel("Dialogue_QuestionAsked"), Channel("Dialogue_Clapped"));

        var desk = Model.Load("workshop/dialogue").Place(Bench);
        var speaker = new Speaker(Locator("Bubble", 0.2f, 0.72f, 0.25f)) { Mouth = desk.Part("horn").Transform, Voice = "Babble_Telly" };

        var survey = speaker.Place(
            new TextTreeData { Name = "Dialogue_Survey" }
                .Say("Hello")
                .Ask("Hear", yes: "Clap", raises: questionAsked)
                .Remark("How", next: "Hear")
                .Hold("Clap", until: clapped)
                .Remark("Thanks")
                .Break("End")
        );
        survey._listeners.startEvent = surveyStarted;
        survey.Object.Add(
            new TutorialGraphicController
            {
                action = TextBoxManager.HVLAction.Cancel,
                _startWithTextBox = true,
                _listeners = { HideGraphicEvent = questionAsked },
            }
        );
        ChannelRelay.On(PlayerHandSelfActions.OnClap).Raise(clapped);

        var texts = speaker.Place("Dialogue_Texts", new TextTester { _listeners = { startEvent = textsStarted } });

        // They share one spot, so each closes the other, and leaving closes both.
        ChannelRelay.On(surveyStarted).Call(texts.StopTextBox);
        ChannelRelay.On(textsStarted).Call(survey.StopTextBox);
        ChannelRelay.On(TeleportPoint.OnPointExited).Call(survey.StopTextBox).Call(texts.StopTextBox);

        PlaceButton("survey_button", surveyStarted);
        PlaceButton("texts_button", textsStarted);

        void PlaceButton(string locator, BasicEventData pushed) =>
            Controls.PlaceButton("button_large", desk.Part(locator).Transform, pushed);
    }
}
