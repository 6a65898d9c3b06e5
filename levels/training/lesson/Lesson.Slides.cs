/*
 * Builds the middle steps of the class: the player lowers the screen, loads the carousel and
 * switches the projector on, the trainer claps for the lights, and the slides are shown. SettingUp
 * skips tasks whose result is already there, so a player may run ahead. In SlideShow the talk
 * follows the projector through channels: a slide change raises SlideShown, on which the trainer
 * chooses his next line, and a frame later the current line is ended. Losing and regaining power
 * go through the same channels.
 */
using static ClassChannels;

// The middle of the class: setting the projector up, and the slide show.
internal sealed partial class Lesson
{
    /// <summary>
    /// Names the trigger both where the graph declares it and where the last step of SettingUp
    /// fires it, so the two can't drift apart.
    /// </summary>
    const string LIGHTS_CLAP = "clapLights";
    const float SEARCH_TIME = 8; // seconds in which the player looks for a thing or its place without help

    /// <summary>The projector's slide index has changed.</summary>
    static BasicEventData SlideShown => Channel("Class_SlideShown");

    /// <summary>A clap that neither a hit nor a line can cut short, since the lesson waits for its event.</summary>
    static void AddLightsClap(CastGraph cast)
    {
        // The state is entered from standing or talking and returns to standing when the clip
        // ends. The clip carries the event that leads to TrainerClapped.
        cast.Graph.Trigger(LIGHTS_CLAP);
        cast.Base.State("Clap lights", cast.Clip("clap")).With(BodyCollisionOwnedSMB.Unhittable);
        foreach (var from in (string[])["Standing", "Talking"])
            cast.Base.From(from).To("Clap lights", 0.2f).If(LIGHTS_CLAP);

        cast.Base.From("Clap lights").To("Standing", 0.25f).AtEnd();
    }

    ScriptStep[] SettingUp()
    {
        var (carousel, screen) = (desk.Carousel.InteractiveObject, Part("slide_place"));
        var (loadAsked, searched) = (Channel("Class_LoadAsked"), Channel("Class_ProjectorSearched"));
        // Comes 8 seconds after the Back line, at the same delay as the ghost hint below, so the
        // Ghost line is spoken when there is a ghost to see. It needs the carousel still in the
        // hand.
        ChannelRelay.On(loadAsked).After(SEARCH_TIME).Raise(searched);
        var toDesk = Tree("Desk").Task("Go").Gesturing("point").Twin("OneMore", When("Class_Halfway", PlayerAt(TrainingPlaces.Phone)));
        // Further is for a dial let go too early: it has passed 0.15 but is no longer held. The
        // task itself wants 0.9.
        var dial = Tree("Dial")
            .Say("Handles")
            .Gesturing("explain")
            .Task("Turn")
            .Twin("Further", When("Class_DialHalfway", MovedPast(desk.Dial, 0.15f), Not(Holding(desk.Dial))))
            .Twin("Full", When("Class_HandFullAtDial", Holding()));
        var fetch = Tree("Fetch").Task("Shelf").Gesturing("point");
        // A carousel that is neither held nor attached counts as dropped.
        var load = Tree("Load")
            .Task("Back", raises: loadAsked)
            .Twin("Ghost", When("Class_SeeksProjector", Heard(searched), Holding(carousel)))
            .Twin("Dropped", When("Class_CarouselDropped", Not(Holding(carousel)), Not(Attached(desk.Carousel))));

        // A screen that is already down also counts as being at the desk, so the walk there isn't
        // asked for afterwards.
        var isAtDesk = When("Class_AtDesk", AnyOf(PlayerAt(TrainingPlaces.Desk), MovedPast(desk.Dial, 0.9f)));
        var isLoaded = When("Class_Loaded", Attached(desk.Carousel));
        var isScreenDown = When("Class_ScreenDown", MovedPast(desk.Dial, 0.9f));
        // Fetching is skipped only once the carousel is attached. If the player merely holds it,
        // the step still runs, but its condition is met from the start. The last step turns the
        // trainer's looking off for his clap and holds the class until the clap is reported.
        return
        [
            Teach(toDesk, null, isAtDesk, Mark(TrainingPlaces.Desk)).Unless(isAtDesk),
            Teach(dial, screen, isScreenDown, Mark(TrainingPlaces.Desk), Light(desk.Dial)).Unless(isScreenDown),
            Teach(
                    fetch,
                    carousel.Transform,
                    When("Class_HasCarousel", AnyOf(Holding(carousel), Attached(desk.Carousel))),
                    Mark(TrainingPlaces.Shelves, SEARCH_TIME),
                    Light(carousel, SEARCH_TIME)
                )
                .Unless(isLoaded),
            Teach(
                    load,
                    desk.Projector.Transform,
                    isLoaded,
                    Mark(TrainingPlaces.Desk, SEARCH_TIME),
                    Ghost(desk.Carousel, desk.CarouselPoint.Data, SEARCH_TIME),
                    Light(carousel, delay: 0)
                )
                .Unless(isLoaded),
            Teach(Tree("Power").Task("Push"), null, desk.IsSwitchedOn, Mark(TrainingPlaces.Desk), Light(desk.Button))
                .Unless(desk.IsSwitchedOn),
            Together(Say(Tree("Lights").Remark("Off")), Complete(TrainingGoals.Projector)),
            Together(SetLooking(_trainer, false), Animate(_trainer, LIGHTS_CLAP), WaitFor(TrainerClapped)),
        ];
    }

    ScriptStep[] SlideShow()
    {
        // Each slide's line ends on the next pull and links to the first; the trainer's override picks the one that follows.
        var next = Channel("Class_Next");
        // The lines must all be in the tree before the override below is built, since that reads
        // them at once.
        var slides = Tree("Slides");
        foreach (var key in (string[])["Pull", "Orange", "Cabin"])
            slides.Hold(key, until: next, next: "Pull").Gesturing("point");
        slides.Hold("PowerCut", until: next, next: "Pull").Gesturing("shake").Task("Done").Gesturing("shrug");

        var talk = ControllerOf(slides);
        var powerCut = slides.TermOf("PowerCut");
        // PowerCut is left out of the overrides, so a slide change can't choose it. It is reached
        // only by the jump on PowerOff.
        _trainer._NextLineOverride = talk.Object.Add(
            new TextTreeControllerOverrideNextLine
            {
                _TextTreeController = talk,
                _lineOverrides =
                [
                    .. slides
                        .TextLines.Where(line => line.MessageToken != powerCut)
                        .Select(static line => new TextTreeLineOverride(line.MessageToken)),
                ],
            }
        );

        // The slide index changes a quarter of a second after the pull.
        Place(
            "Slide change",
            new ToggleTimer
            {
                _waitTime = 0.3f,
                _listeners = { timerStartEvent = SlideChanged },
                _timerCompleteDelegate = SlideShown,
            }
        );
        // A pull at 0 seconds changes the index at about 0.25 and raises SlideShown at 0.3. The
        // trainer sets his override on that event, so the line may end only a frame later, or it
        // could follow its link back to Pull.
        ChannelRelay.On(SlideShown).AfterFrames(1).Raise(next);
        // Once the slides are complete, switching off is no longer an interruption, and the
        // closing line is left alone.
        ChannelRelay.On(PowerOff).Where(_ => talk.IsActive && !desk.Projector.AreSlidesComplete).Call(() => talk.JumpToLine(powerCut));
        // No slide has changed here, but SlideShown makes the trainer choose the line for the
        // current slide again, and the relay above then ends PowerCut.
        ChannelRelay.On(PowerOn).Where(_ => talk.IsActive).Raise(SlideShown);

        // This hint goes at the first slide change, while the task runs on until the slides are
        // complete.
        var tutorial = PlaceHint("Class_LeverHint", Happened(SlideChanged), Light(desk.Lever), Mark(TrainingPlaces.Desk));
        // Instruct is used directly, without the comebacks and the NEXT remark that Teach adds.
        // Slides can be changed only once the first line has been typed, so an early pull doesn't
        // cut it short.
        return
        [
            Together(
                TurnTo(_trainer, Spot(new Vector3(-2.4f, 0, -0.4f))),
                LookAt(_trainer, Part("slide_place")),
                SetLooking(_trainer, true)
            ),
            Instruct(_trainer, slides, Happened(SlidesComplete), Mark(TrainingPlaces.Desk), Light(desk.Button))
                .With(
                    Call(() => desk.Projector.SetCanChangeSlides(true)).After(WaitForTyped(slides, 0)),
                    Call(tutorial.StartTutorial),
                    LookAtPlayer(_trainer).After(WaitSeconds(2))
                ),
        ];
    }
}
