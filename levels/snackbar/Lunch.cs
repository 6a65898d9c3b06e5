/// <summary>The oath and the staff lunch, which teach the use key and the second hand. They end with the OPEN lever.</summary>
internal sealed class Lunch(Storefront store)
{
    // Seconds.
    const float FLAME_TIME = 2.2f,
        HAND_TIME = 1.2f;

    /// <summary>Whose tasks the trainer interrupts for a word about the apples and the doughnuts.</summary>
    readonly List<TextTreeData> _interruptible = [];

    /// <summary>The player has pulled OPEN.</summary>
    [Raises]
    public BasicEventData Opened { get; } = Channel("Lunch_Opened");

    /// <summary>
    /// Looked up by name at each use. PlaceTreat raises it and AnswerHunger's trees answer it,
    /// which relies on one name giving one channel.
    /// </summary>
    static BasicEventData ApplesWanted => Channel("Lunch_ApplesWanted");

    /// <summary>
    /// Shared between the cake stand and the trees in the same way as the apples' channel.
    /// </summary>
    static BasicEventData DoughnutsWanted => Channel("Lunch_DoughnutsWanted");

    /// <summary>
    /// Raised by a reach for the lever's stick. Trees made through BeforeOpening answer it; the
    /// pack's tree doesn't, because the lever is unlocked by then.
    /// </summary>
    static BasicEventData InHurry => Channel("Lunch_InHurry");

    /// <summary>
    /// Makes the channels first, since the props, the trainer's trees and the sequence are joined
    /// through them. A task raises the channel that starts its challenge, and the challenge raises
    /// the one that ends the step: "Swear" raises oathAsked, the apple crate starts listening for
    /// the oath, and its completion raises sworn, on which the sequence moves on.
    /// </summary>
    public void Build()
    {
        var (begun, over) = (Channel("Lunch_Begun"), Channel("Lunch_Over"));
        var (oathAsked, sworn) = (Channel("Lunch_OathAsked"), Channel("Lunch_Sworn"));
        var (sandwichOffered, eaten) = (Channel("Lunch_SandwichOffered"), Channel("Lunch_Eaten"));
        var (jarOffered, jarOpened) = (Channel("Lunch_JarOffered"), Channel("Lunch_JarOpened"));
        var packGiven = Channel("Lunch_PackGiven");

        var crate = store.Locator("apple_crate").Object;
        crate.Add(new AppleCrate { _Listeners = { OnChallengeStart = oathAsked }, _Delegates = { OnChallengeComplete = sworn } });
        PlaceSandwich(sandwichOffered, eaten);
        PlaceJar(jarOffered, jarOpened);
        var lever = PlaceOpenLever();
        // The same channel unlocks the lever further down, so the pack and the lever become
        // available together.
        store.Trainer._Listeners.OnEnableFannyPack = packGiven;
        store.Trainer.Object.Add(new GoalCompleter { _goalData = TrainingGoals.Lunch, _completionEvent = over });

        PlaceTreat(crate, size: 0.16f, "Collide_Wood_Light", ApplesWanted);
        PlaceTreat(store.Locator("cake_stand").Object, size: 0.2f, "Collide_Glass_Light", DoughnutsWanted);
        // Between its foot and its knob.
        var stick = new SceneObject("Open lever's stick", lever.Transform) { Transform = { LocalPosition = new Vector3(0, 0.1f, 0) } };
        // The watcher sits on a child of the lever, so it follows the stick as the lever moves.
        ReachWatcher.Place("Lunch_ShutLever", stick.Transform, size: 0.14f).Raise(InHurry);
        // Built through BeforeOpening, so that reaching for the food or the locked lever gets a
        // reply while the oath is pending.
        var oath = BeforeOpening(
            new TextTreeData { Name = "Lunch_Oath" }
                .Say("Late")
                .Task("Swear", raises: oathAsked)
                .Gesturing("wave")
        );
        var eat = BeforeOpening(
            new TextTreeData { Name = "Lunch_Eat" }
                .Say("Use")
                .Gesturing("explain")
                .Task("Take", raises: sandwichOffered)
        );
        // A plain line without a task, so it goes straight to the trainer and isn't listed as
        // interruptible.
        var believed = store.TrainerSays(
            new TextTreeData { Name = "Lunch_Sworn" }
                .Remark("Believed")
                .Gesturing("nod")
        );
        var mild = store.TrainerSays(
            new TextTreeData { Name = "Lunch_Mild" }
                .Say("One")
                .Gesturing("nod")
        );
        // Its task raises jarOffered, which starts the challenge that PlaceJar sets up.
        var open = BeforeOpening(new TextTreeData { Name = "Lunch_Jar" }.Task("Open", raises: jarOffered));
        var putDown = BeforeOpening(
            new TextTreeData { Name = "Lunch_Hands" }
                .Task("Empty")
                .Gesturing("explain")
        );
        // Uses AnswerHunger alone: packGiven, raised by this tree's first line, unlocks the lever,
        // so a "not yet" reply would be wrong. The goal hangs on the channel of the "Pull" task,
        // not on Opened.
        var pack = store.TrainerSays(
            AnswerHunger(
                new TextTreeData { Name = "Lunch_Pack" }
                    .Say("Yours", raises: packGiven)
                    .Gesturing("nod")
                    .Task("Pull", raises: over)
            )
        );

        var trainer = store.Trainer;
        // Each condition serves twice in the sequence, to skip its step if it already holds and to
        // end the step if it doesn't.
        var (isEaten, isJarOpen, areHandsEmpty) = (Happened(eaten), Happened(jarOpened), When("Lunch_HandsEmpty", Not(Holding())));
        // Once makes the first arrival at the till count for good, so walking away again neither
        // restarts lunch nor brings the invitation back.
        PlaceInvitation(When("Lunch_AtTill", PlayerAt(TrainingPlaces.Till)).Once().Raises(begun));
        // Not before the oath: a player who comes back for the slushie also passes the till, to pull HELP.
        ChannelRelay.On(sworn).Call(static () => TrainingGoals.ReopenFrom(TrainingGoals.Lunch));
        // The lever is placed unselectable, and this is what first lets the player take hold of
        // it.
        ChannelRelay.On(packGiven).Call(() => lever.SetCanBeSelected(true));
        // Steps run in order, and those with Unless are passed over when already done: a player
        // whose hands are empty after the jar goes straight on to the pack. The oath has no such
        // way round. The line after the sandwich waits 2.2 seconds to leave time for the spicy
        // bite to show.
        Sequence(
                "Lunch",
                Instruct(trainer, oath, Happened(sworn)).Delayed(0.6f),
                // The raised hand comes down first, or it would cover the line.
                Talk(trainer, believed).Delayed(HAND_TIME),
                Instruct(trainer, eat, isEaten).Unless(isEaten),
                Talk(trainer, mild).Delayed(FLAME_TIME),
                Instruct(trainer, open, isJarOpen).Unless(isJarOpen),
                Instruct(trainer, putDown, areHandsEmpty).Unless(areHandsEmpty),
                Instruct(trainer, pack, Happened(Opened))
            )
            .StartedBy(begun);
    }

    /// <summary>
    /// Gives the trainer a tree with a task. Apples and doughnuts that are reached for and a lever that is still locked are answered
    /// meanwhile.
    /// </summary>
    TextTreeData BeforeOpening(TextTreeData tree) => store.TrainerSays(AnswerHunger(tree).TwinTerm("Lunch_NotYet", InHurry));

    /// <summary>
    /// Listing the tree and giving it the two replies belong together. The list silences the line
    /// of keys in PlaceTreat while the task is pending, so a tree with replies that wasn't listed
    /// would get both answers to one reach.
    /// </summary>
    TextTreeData AnswerHunger(TextTreeData tree)
    {
        _interruptible.Add(tree);
        return tree.TwinTerm("Lunch_Apples", ApplesWanted).TwinTerm("Lunch_Doughnuts", DoughnutsWanted);
    }

    /// <summary>Something to eat that can't be had. The trainer has a word about it during a task, and the line of keys at other times.</summary>
    void PlaceTreat(SceneObject treat, float size, [SoundName] string sound, BasicEventData wanted)
    {
        // The wobble gets no term of its own, because the words depend on the moment. A pending
        // task in a listed tree leaves them to the trainer; otherwise the relay below shows the
        // keys' line.
        ReachAnswer.PlaceWobble(treat, size, sound, new Vector3(0, 0, 6), term: null).Raise(wanted);
        ChannelRelay
            .On(wanted)
            .Where(_ => !_interruptible.Exists(static tree => tree.IsTaskPending))
            .Call(ReachAnswer.PlaceWords(treat.Transform, ReachAnswer.FOR_SHOW));
    }

    /// <summary>For a player who comes through the arch.</summary>
    void PlaceInvitation(ConditionChecker atTill)
    {
        // The check is made when the player reaches the arch. Someone who has already been at the
        // till isn't invited; anyone else is asked to the counter until atTill holds.
        var (atArch, invited) = (Channel("Lunch_AtArch"), Channel("Lunch_Invited"));
        var invitation = store.TrainerSays(
            new TextTreeData { Name = "Lunch_Invitation" }
                .Task("Counter")
                .Gesturing("wave")
        );
        When("Lunch_AtArch", PlayerAt(TrainingPlaces.Snacks)).Once().Raises(atArch);
        ChannelRelay.On(atArch).Unless(atTill).Raise(invited);
        Sequence("Lunch_Invitation", Instruct(store.Trainer, invitation, atTill).Delayed(0.3f)).StartedBy(invited);
    }

    /// <summary>
    /// The task's offer starts the challenge on the sandwich, and its completion raises eaten,
    /// which ends the trainer's step.
    /// </summary>
    void PlaceSandwich(BasicEventData offered, BasicEventData eaten)
    {
        var sandwich = LooseItems.Place(
            Storefront.THINGS,
            "sandwich",
            store.Locator("sandwich_place"),
            mass: 0.2f,
            GameLayers.NO_HAND_PUSH
        );
        // Registered with the store as soon as it is placed, as the jar and its lid are too.
        store.KeepAtTill(sandwich);
        sandwich.Object.Add(
            new FirstShiftSandwich
            {
                _EdibleProperty = sandwich.MakeEdible(Color.Hex("#D9A066"), EdibleProperty.Type.Spicy),
                _Listeners = { OnChallengeStart = offered },
                _Delegates = { OnChallengeComplete = eaten },
            }
        );
    }

    void PlaceJar(BasicEventData offered, BasicEventData opened)
    {
        // One event for the lid coming off, heard by the challenge, the jelly and the opening
        // sound, so the three can't drift apart.
        var lidDetached = Channel("Lunch_LidDetached");
        var jar = LooseItems.Place(Storefront.THINGS, "jelly_jar", store.Locator("jar_place"), mass: 0.5f, GameLayers.NO_HAND_PUSH);
        // The seat is on the jar's neck and so travels with the jar. Its lid starts out
        // unselectable.
        var neck = LooseItems.PlaceSeat(jar.Object.Part("jelly_jar_neck").Transform, AttachPointKind("Lunch_JarNeck"), jar);
        (neck._startAttachedObjectSelectable, neck._Delegates.OnItemDetached) = (false, lidDetached);
        var lid = LooseItems.Place(Storefront.THINGS, "jelly_lid", neck.Transform, mass: 0.08f);
        // Matches the seat's setting, so the lid can't be picked up by itself before the jar has
        // been.
        lid.InteractiveObject.startCanBeSelected = false;
        // The neck is both where the lid fits and where it starts, so the jar begins closed.
        lid.Fits(new AttachSettings { _AttachPoint = neck.Data, _noReactionRoutine = true })._OptionalStartingAttachPoint = new(neck.Data);

        store.KeepAtTill(jar, lid);
        jar.Object.Add(new Usable(UseVerb.Open) { Part = lid.Transform });
        // The challenge stands apart from the jar, which is inactive while it is in the pack.
        new SceneObject("Lunch_Jar").Add(
            new JellyJar
            {
                _JellyListeners = { OnLidDetached = lidDetached },
                _Listeners = { OnChallengeStart = offered },
                _Delegates = { OnChallengeComplete = opened },
            }
        );
        // Stays still until the lid comes off. Then one push of 45 at the jelly's top, within 9
        // centimetres, sets it moving.
        var jelly = new JellyMesh
        {
            _Filter = jar.Object.Part("jelly").Get<MeshRenderer>()!,
            _testPressurePoint = jar.Object.Part("jelly_top").Transform,
            _testRadius = 0.09f,
            _testPressureAmt = 45,
            _stiffness = 0.5f,
        };
        jar.Object.Part("jelly").Add(jelly);

        // Until the jar has been taken, a click on it can't take the lid instead.
        ChannelRelay.On(jar.InteractiveObject.OnSelectByInteractor).Call(() => neck.SetAttachedObjectsSelectable(true));
        // The push is tied to the detaching itself and not to the challenge, so the jelly also
        // reacts if the lid comes off at another time.
        ChannelRelay.On(lidDetached).Call(jelly.ApplyPressureAtTestPoint);
        jar.Object.Add(new SimpleAudioEventTrigger { _sfxGroupName = "JellyJar_Open", _event = lidDetached });
    }

    /// <summary>
    /// Starts locked, is unlocked by packGiven in Build and locks again once pulled. Settling
    /// raises an integer channel, which the switch turns into Opened when it is the "on" end.
    /// </summary>
    AnchoredLever PlaceOpenLever()
    {
        // Links lever and switch: the lever raises it on coming to rest, and the switch reads it.
        var settled = Channel<IntEventData>("Lunch_OpenLeverSettled");
        var lever = Controls.Place(
            "lever",
            store.Locator("open_lever_place"),
            new AnchoredLever
            {
                startCanBeSelected = false,
                _Movement = Controls.LeverSwing,
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 0),
                _Delegates = { OnSettle = settled },
            }
        );
        lever.Object.Name = "SnackBar_OpenLever";
        lever.Object.Add(new KeepClear());
        lever.Object.Add(new InteractionDemoSwitch { _Listeners = { OnSwitchSettle = settled }, _Delegates = { OnSwitchOn = Opened } });
        // Keeps the lever from being pulled back, so that it stays at open during the shift.
        ChannelRelay.On(Opened).Call(() => lever.SetCanBeSelected(false));
        LocalisedText.Place(store.Locator("open_text"), "SnackBar_Open", Palette.Ink, 0.062f, maxWidth: 0.19f);
        return lever;
    }
}
