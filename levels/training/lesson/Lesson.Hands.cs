// The first half of the class: talking, going, taking, putting and throwing.
internal sealed partial class Lesson
{
    /// <summary>
    /// Counted from the Bin line, which raises the throwing channel.
    /// </summary>
    const float THROWING_TIME = 40; // seconds until the trainer gives up on the bin
    const float GIVING_UP_TIME = 3.5f; // seconds for which the trainer talks about it

    /// <summary>
    /// The opening talk. Its first step also locks the slides, and they stay locked until the slide
    /// show's first line has been typed.
    /// </summary>
    ScriptStep[] Talking()
    {
        var hello = Tree("Hello").Say("Found").Gesturing("wave").Remark("Good").Gesturing("nod");
        // An answer without a target falls through to the next line. A no to Hear leads to How and
        // back to Hear, and a yes goes on to Sue. There a yes leads to Retry and back to Sue, and
        // only a no ends the tree. The player must therefore show both thumbs, up and then down,
        // to get through.
        var thumbs = Tree("Thumbs")
            .Ask("Hear", yes: "Sue")
            .Gesturing("explain")
            .Remark("How", next: "Hear")
            .Gesturing("shrug")
            .Ask("Sue", no: TextTreeData.END_TOKEN)
            .Remark("Retry", next: "Sue")
            .Gesturing("shake");
        ShowControl(hello, TextBoxManager.HVLAction.Cancel);

        return [Together(Say(hello), Call(() => desk.Projector.SetCanChangeSlides(false))), Say(thumbs)];
    }

    ScriptStep[] Handling()
    {
        // The dictionary throws on a missing name, so the playthings must be in it before the
        // lesson is built.
        var (mug, block, tray) = (things["mug_1"], things["block_3"], Part("tray"));
        var (throwing, gaveUp, movingOn) = (Channel("Class_Throwing"), Channel("Class_GaveUpOnBin"), Channel("Class_MovingOn"));
        var missed = Channel("Class_BlockMissed");
        // With the Bin line at 0 seconds, the timer raises gaveUp at 40, and the relay below
        // raises movingOn at 43.5, which ends the task without a hit.
        Place(
            "Patience",
            new ToggleTimer
            {
                _waitTime = THROWING_TIME,
                _listeners = { timerStartEvent = throwing },
                _timerCompleteDelegate = gaveUp,
            }
        );
        // The gap leaves time for the Enough line, which gaveUp sets off, before the task closes.
        ChannelRelay.On(gaveUp).After(GIVING_UP_TIME).Raise(movingOn);
        // A throw that hit the trainer has had its answer.
        var hasHitTrainer = false;
        // The flag is shared by the three blocks: a hit sets it, and picking up any block clears
        // it for the next throw.
        ChannelRelay.On(_comebacks.Hit).Call(() => hasHitTrainer = true);
        foreach (var name in (string[])["block_1", "block_2", "block_3"])
        {
            var thrown = things[name].InteractiveObject;
            ChannelRelay.On(thrown.OnSelectByInteractor).Call(_ => hasHitTrainer = false);
            // A miss is noticed when the block is recalled, not when it lands.
            ChannelRelay.On(thrown.OnRecalled).Where(_ => !hasHitTrainer).Raise(missed);
        }

        // The throwing hint points here, the bin's height above its base, rather than at the floor
        // of the bin.
        var overBin = Place("Over the bin", Part("bin")).Transform;
        overBin.LocalPosition = TargetBin.HEIGHT * Vector3.UnitY;
        tray.Object.Add(new KeepClear { Size = new Vector3(0.36f, 0, 0.27f) });
        // The ring stays hidden until the Put step shows it, and the throwing step hides it again.
        var trayRing = room.Part("tray_ring");
        trayRing.ActiveSelf = false;
        trayRing.Add(new KeepClear { IsSought = true });

        var walk = Tree("Walk")
            .Task("Bench")
            .Gesturing("explain")
            .Twin("Elsewhere", When("Class_Strayed", Not(PlayerAt(TrainingPlaces.Entrance)), Not(PlayerAt(TrainingPlaces.Bench))));
        var take = Tree("Take").Task("Mug");
        // The two twins cover the ways to go wrong: the mug is neither in the hand nor on the
        // tray, or it is on the tray but still held. A mug on its way in the hand gets no remark.
        var put = Tree("Put")
            .Task("Tray")
            .Gesturing("nod")
            .Twin("NoMug", When("Class_MugLost", Not(Holding(Playthings.Mug)), Not(MugOnTray())))
            .Twin("LetGo", When("Class_MugKept", Holding(Playthings.Mug), MugOnTray()));
        var toss = Tree("Throw")
            .Task("Bin", raises: throwing)
            .Gesturing("explain")
            .Twin("NotMe", _comebacks.Hit)
            .Gesturing("shake")
            .Twin("Missed", missed)
            .Gesturing("shake")
            .Twin("Enough", gaveUp)
            .Gesturing("shrug");
        ShowControl(walk, TextBoxManager.HVLAction.Teleport);
        ShowControl(take, TextBoxManager.HVLAction.Grab);

        var isAtBench = When("Class_AtBench", PlayerAt(TrainingPlaces.Bench));
        // A mug that already stands on the tray counts as taken, so the Take step is skipped for a
        // player who is ahead. Putting it down also requires letting go.
        var (hasMug, isMugPut) = (
            When("Class_HasMug", AnyOf(Holding(Playthings.Mug), MugOnTray())),
            When("Class_MugPut", MugOnTray(), Not(Holding(Playthings.Mug)))
        );
        // The steps with Unless are passed over when their goal is already met. Throwing has none,
        // so it is taught in any case.
        return
        [
            Teach(walk, null, isAtBench, Mark(TrainingPlaces.Bench)).Unless(isAtBench),
            Say(Tree("Pins").Say("Colours").Gesturing("explain")),
            Teach(take, mug.Transform, hasMug, Light(mug.InteractiveObject)).Unless(hasMug),
            Teach(put, tray, isMugPut, Mark(TrainingPlaces.Bench), Light(mug.InteractiveObject)).With(Activate(trayRing)).Unless(isMugPut),
            Teach(
                    toss,
                    Part("bin"),
                    When("Class_Thrown", AnyOf(Heard(ClassChannels.Scored), Heard(movingOn))).Once(),
                    Light(block.InteractiveObject, destination: overBin)
                )
                .With(Deactivate(trayRing)),
            Together(Say(Tree("Lost").Remark("ComesHome").Gesturing("shrug")), LookAtPlayer(_trainer), Complete(TrainingGoals.Handling)),
        ];

        // Each call places a trigger of its own over the tray, so no two conditions share one. It
        // reaches from the tray's origin to 0.06 m above it, because its centre is raised by half
        // its height.
        ItemTriggerCondition MugOnTray()
        {
            var space = new BoxCollider
            {
                Size = new Vector3(0.34f, 0.06f, 0.25f),
                Centre = new Vector3(0, 0.03f, 0),
                IsTrigger = true,
            };
            return ItemIn(Place("Over the tray", tray).Add(space), Playthings.Mug);
        }
    }
}
