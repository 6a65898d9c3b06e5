/// <summary>The first shift: the rail with its two ends, the cashier, the customers one after another, and the end.</summary>
/// <param name="passed">Played forward when the last customer has left.</param>
internal sealed class Shift(Storefront store, TriggeredObjectBase passed, CustomerVisit[] visits)
{
    /// <summary>
    /// The "fire" clip carries an event at 0.2 that calls FireScanGun_AE on the cashier's animation
    /// events, which hold the gun. The scan is therefore timed by the animation.
    /// </summary>
    static CharacterRow Cashier =>
        new("Cashier", "snackbar/cashier")
        {
            GestureSize = 0.6f,
            Events = [("fire", new ClipEvent(0.2f, nameof(StorefrontCashierAnimEvents.FireScanGun_AE)))],
            Extend = static cast =>
            {
                // Rise and fire can cut in from any state, but prepareToFire is followed only from
                // Standing. Ready loops until another trigger arrives. After firing, the cashier
                // goes back to Standing, so aiming again needs another prepareToFire.
                cast.Graph.Trigger("rise").Trigger("prepareToFire").Trigger("fire");
                cast.Base.State("Rise", cast.Clip("rise"));
                cast.Base.State("Ready", cast.Clip("ready").Looped());
                cast.Base.State("Fire", cast.Clip("fire"));
                cast.Base.FromAny().To("Rise").If("rise");
                cast.Base.FromAny().To("Fire", 0.05f).If("fire");
                cast.Base.From("Standing").To("Ready", 0.3f).If("prepareToFire");
                cast.Base.From("Rise").To("Standing", 0.25f).AtEnd();
                cast.Base.From("Fire").To("Standing", 0.25f).AtEnd();
            },
        };

    /// <param name="opened">Starts the shift. Only its first raise counts.</param>
    public void Build(BasicEventData opened)
    {
        // The visits form a chain through channels. The opened channel starts the sequence, which
        // calls the first visit; each visit raises the next one's Called when it is done, and the
        // last raises served, which PlaceEnd waits for.
        var (begun, cashierCalled, served) = (Channel("Shift_Begun"), Channel("Shift_CashierCalled"), Channel("Shift_Served"));
        var nowServing = Channel<IntEventData>("Shift_NowServing");

        PlaceRail();
        PlaceNowServing(nowServing);
        PlaceWorkspaceChecker();
        foreach (var (i, visit) in visits.Index())
        {
            // With three visits, the first leads to the second, the second to the third, and the
            // third, having no successor, to served. If building a visit fails, its Called is
            // passed straight on to the same channel, so the chain holds.
            var next = visits.ElementAtOrDefault(i + 1)?.Called ?? served;
            // A customer who can't come must not end the shift.
            if (!SceneBuilder.BuildEach(() => visit.Build(store, Raise(nowServing, i + 1), next)))
                ChannelRelay.On(visit.Called).Raise(next);
        }

        PlaceEntrance();
        var cashier = PlaceCashier(cashierCalled);
        var open = store.MegaphoneSays(new TextTreeData { Name = "Shift_Open" }.Remark("Blame"));
        // Once keeps a second raise of the opening channel from starting the shift again.
        When("Shift_Opened", Heard(opened)).Once().Raises(begun);
        // The cashier is shown 0.1 seconds after the rise begins, so the resting pose isn't seen
        // first. At least one visit is needed, because the first one's channel is read while this
        // is being built.
        Sequence(
                "Shift",
                Together(
                    Animate(cashier, "rise"),
                    Raise(cashierCalled).Delayed(0.1f),
                    PlaySound("Storefront_Cashier_Rise", cashier.Transform)
                ),
                Together(
                    PlayMusic(Asset("Music_Shift", static name => new VXMusicTrackData { Name = name, _fadeInTime = 1 })),
                    Talk(open).Delayed(0.8f)
                ),
                Raise(visits[0].Called)
            )
            .StartedBy(begun);
        // Joined to the chain through served alone, so it makes no difference which visit comes
        // last.
        PlaceEnd(served);
    }

    /// <summary>
    /// The rail runs between the two locators and carries the ID under which the customers' visits
    /// refer to it.
    /// </summary>
    void PlaceRail()
    {
        var rail = new SceneObject("Storefront_Rail");
        rail.Add(new VXInstanceID { _Data = CustomerVisit.RailID });
        Spline.Through(rail, store.Locator("rail_start").Position, store.Locator("rail_end").Position);
        var door = store.Locator("door").Object;
        // Both damping ratios are below 1, so the door overshoots a little each way, more on
        // opening at 0.5 than on closing at 0.8.
        door.Add(
            new StorefrontDoor
            {
                _openSpringSettings = new() { _dampingRatio = 0.5f, _frequency = 9 },
                // Slow, so that the chair is through before the door is back.
                _closeSpringSettings = new() { _dampingRatio = 0.8f, _frequency = 1.5f },
            }
        );
    }

    /// <summary>The bell rings and the curtains part for each chair.</summary>
    void PlaceEntrance()
    {
        // Counted from the bell. The curtains take 0.7 seconds to part, stay open for about 1.5,
        // then need 0.9 to close, so they are shut about 3.1 seconds after the bell.
        const float CURTAIN_TIME = 2.2f; // seconds

        // The first parts the curtains and the second closes them again.
        var (entering, entered) = (Channel("Shift_ChairEntering"), Channel("Shift_ChairEntered"));
        var bell = store.Locator("shop_bell").Object;
        // Merges the Entering channels of the visits into one, so that bell, sound and curtains
        // need a single listener each, however many customers there are.
        bell.Add(new EventRepeater { _listeners = [.. visits.Select(static visit => visit.Entering)], _delegates = [entering] });
        bell.Add(new SimpleAudioEventTrigger { _sfxGroupName = "Storefront_ShopBell", _event = entering });
        bell.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new(35, 0, 0),
                _duration = 1.4f,
                _vibrato = 6,
                _canBeInterrupted = true,
                _Listeners = { PlayForward = entering },
            }
        );
        // Closing follows the clock and not the chair, so a slower chair needs a longer curtain
        // time.
        ChannelRelay.On(entering).After(CURTAIN_TIME).Raise(entered);
        foreach (var half in (string[])["curtain_south", "curtain_north"])
        {
            var curtain = store.Locator(half).Object;
            // Forward squeezes the curtain to a fifth of its width; reverse lets it back.
            curtain.Add(
                new ScalerTriggeredObject
                {
                    _Movement = new(),
                    _forwardScale = new(0.2f, 1, 1),
                    _ForwardMoveSettings = { _moveTime = 0.7f, _easeType = Ease.OutBack },
                    _ReverseMoveSettings = { _moveTime = 0.9f },
                    _Listeners = { PlayForward = entering, PlayReverse = entered },
                }
            );
        }
    }

    /// <summary>
    /// Makes one object per number and lets the switch show the one that matches. Three visits give
    /// four objects, 0 to 3. The 0 is visible until the first visit raises 1, which is why the
    /// range has one more entry than there are visits.
    /// </summary>
    void PlaceNowServing(IntEventData nowServing)
    {
        LocalisedText.Place(store.Locator("serving_text"), "SnackBar_NowServing", Palette.Cream, 0.095f, maxWidth: 0.62f);
        var numbers = Enumerable
            .Range(0, visits.Length + 1)
            .Select(number =>
            {
                var digit = new SceneObject($"NowServing_{number}", store.Locator("serving_number")) { ActiveSelf = number == 0 };
                digit.Add(
                    new Text
                    {
                        Content = $"{number}",
                        Size = 0.36f,
                        TextColor = Palette.Amber,
                        Shading = Shading.FLAT,
                    }
                );
                // Pairs the digit with the value it stands for, the same i + 1 that Build raises
                // for a visit.
                return new ToggledSwitchObjects.ToggleObject([digit], number);
            });
        new SceneObject("NowServing").Add(new ToggledSwitchObjects { _SwitchPosition = nowServing, _ToggleObjects = [.. numbers] });
    }

    /// <summary>
    /// Has the trainer ask for a clear desk if the middle metre of the counter isn't. Only whoever leaves it full three times is told how.
    /// </summary>
    void PlaceWorkspaceChecker()
    {
        var isClear = Channel<BoolEventData>("Shift_WorkspaceClear");
        // Reaches from 2 centimetres below the desk point to 18 above it, so that things lying
        // flat on the counter are caught as well.
        var middle = Bounds.FromCentre(store.DeskPoint.Transform.Position + new Vector3(0, 0.08f, 0), new Vector3(1, 0.2f, 0.6f));
        // Inverted, so it holds when no item is inside. It is checked every half second, and the
        // answer used when a customer leaves can be that old.
        var workspace = When(
                "Shift_Workspace",
                new AnyItemsWithinBoundsCondition
                {
                    _bounds = middle,
                    _checkFrequency = 0.5f,
                    _invert = true,
                }
            )
            .Raises(isClear);
        store.Trainer._Listeners.OnLooseItemsCheckerUpdated = isClear;

        // Both prompts are placed up front, and the failure count is shared by all visits, so it
        // runs through the whole shift and doesn't start afresh with each customer.
        var (vague, plain) = (PlacePrompt("Conscience"), PlacePrompt("Pockets"));
        var failures = new FailureCount();
        foreach (var visit in visits)
        {
            ChannelRelay
                .On(visit.Leaving)
                .Unless(workspace)
                .Call(() =>
                {
                    // Counted before the visit is asked whether it ends with a clear desk. A full
                    // desk at a visit that gets no prompt still brings the plain one nearer.
                    var prompt = failures.Add() ? plain : vague;
                    if (visit.EndsWithClearDesk)
                        store.Trainer.PlayTextTree(prompt);
                });
        }

        // Also adds the prompt to the trainer's own list, so that the trainer knows it as one
        // about the workspace.
        TextTreeData PlacePrompt(string name)
        {
            var prompt = store.TrainerSays(
                new TextTreeData { Name = $"Shift_ClearDesk_{name}" }
                    .Remark("Prompt")
                    .Gesturing("shake")
            );
            store.Trainer._ClearWorkspacePrompts.Add(prompt);
            return prompt;
        }
    }

    /// <summary>
    /// The three arrays are built from visits in the same order, so one index means the same
    /// customer in each of them. Keep that order when changing any of them.
    /// </summary>
    StorefrontCashierCharacter PlaceCashier(BasicEventData called)
    {
        // Made before the cashier, whose animation events need the finished gun.
        var gun = Model.Load(Storefront.THINGS).Place("scan_gun");
        var scanGun = gun.Add(
            new ScanGun
            {
                _LightBar = gun.Part("scan_gun_bar").Get<Renderer>()!,
                _LightCone = gun.Part("scan_gun_fan").Get<Renderer>()!,
                _lightBarColor = Color.Hex("#FF4F6D"),
            }
        );
        var cashier = CharacterBuilder.Place(
            Cashier,
            store.Locator("cashier_place"),
            new StorefrontCashierCharacter
            {
                _CustomersData = [.. visits.Select(static visit => visit.Customer.Data)],
                _Listeners =
                {
                    OnCustomerBeginLastLine = [.. visits.Select(static visit => visit.LastLine)],
                    OnCustomerLeaveDesk = [.. visits.Select(static visit => visit.LeftDesk)],
                    EnableRenderers = called,
                },
            },
            new StorefrontCashierAnim(),
            new StorefrontCashierAnimEvents { _ScanGun = scanGun }
        );

        // Without keeping its world pose, the gun takes its place relative to the hand. The turn
        // below is relative to the hand too, so it has to come after this.
        gun.Transform.SetParent(cashier.Object.Part("grip.R").Transform, keepWorldPose: false);
        // Towards the seat at the counter.
        gun.Transform.LocalRotation = Rotations.Euler(0, -23, 0);
        // The cashier's renderers are switched on by the called channel. Adding the gun's makes it
        // appear together with its holder and not hang in the air beforehand.
        cashier._Renderers = [.. cashier._Renderers, gun.Get<Renderer>()!];
        // Reaching for the cashier's eyes gets the player scanned, but not before the cashier has
        // been called and can be seen.
        ReachWatcher
            .Place("Shift_CashierTried", cashier.Object.Part("eyes").Transform, size: 0.3f, extent: 0.4f, isWordless: true)
            .While(Happened(called))
            .Call(cashier.ScanPlayer);
        return cashier;
    }

    /// <summary>The save comes first, so that no quit can lose the shift.</summary>
    void PlaceEnd(BasicEventData served)
    {
        // The lines are prepared here and spoken after the save, in the order record, then hired.
        var record = store.MegaphoneSays(new TextTreeData { Name = "Shift_Closed" }.Remark("Record"));
        var hired = store.TrainerSays(
            new TextTreeData { Name = "Shift_Hired" }
                .Remark("Reception")
                .Gesturing("cheer")
        );
        // Listens to served directly, so it doesn't depend on how far the closing sequence gets.
        new SceneObject("Shift_Achievement").Add(
            new AchievementCompleter { _achivementToken = "HVL_FIRST_SHIFT", _completionEvent = served }
        );
        // In a repeated shift the saved prop is forward already, and completes nothing.
        new SceneObject("Shift_Goal").Add(new GoalCompleter { _goalData = TrainingGoals.Passed, _completionEvent = served });
        // The prop is played forward and the level completed before SaveNow, so that the save
        // contains them. Music and speech follow, and leaving during them costs nothing of the
        // result.
        Sequence(
                "Shift_End",
                Together(Raise(TrainingChannels.Busy, false), Call(() => passed.PlayForward()), CompleteLevel()),
                SaveNow(),
                Together(Talk(record), PlayMusic(Classroom.Tune), PlaySound("Storefront_ShiftOver", store.Locator("megaphone_place"))),
                Talk(store.Trainer, hired).InTurn()
            )
            .StartedBy(served);
    }
}
