/// <summary>A crank behind a hatch that drops open, and the fan that it turns.</summary>
internal static class AirConditioning
{
    /// <param name="cabin">The cabin's model.</param>
    /// <param name="levels">All levels that share the scene.</param>
    public static void Place(SceneObject cabin, IEnumerable<LevelData> levels)
    {
        // Links the crank to the fan: the crank raises this channel as it moves and the fan's
        // rotator hears it, so neither holds a reference to the other.
        var cranked = Channel<TwoFloatEventData>("Cabin_Cranked");

        // The order of the settle locations matters: index 0 is -170 degrees, hanging open, and
        // index 1 is 0 degrees, shut. The crank's interactive states and SHUT below count on it.
        var hatch = Controls.Place(
            "hatch",
            cabin.Part("crank_hatch_place").Transform,
            new AnchoredLever
            {
                _Data = Asset<AnchoredObjectData>("Cabin_Hatch"),
                _Movement = new() { _hasLimits = true, _Limits = new(-170, 0) },
                _StartOffset = new(true, false, 0),
                _SettleOptions = Controls.SettleAt(speed: 320, Ease.InQuad, -170, 0),
            }
        );
        AnswerWrongPull(hatch);
        // Can't be selected at first; the toggle added below decides that once the hatch settles.
        var crank = Controls.Place(
            "crank",
            hatch.Transform.Parent!.Object.Part("hatch_inside").Transform,
            new AnchoredLever
            {
                _Movement = Controls.DialRotation,
                _Delegates = { OnMove = cranked },
                startCanBeSelected = false,
            }
        );
        crank.Object.Add(
            new ElevatorCrank
            {
                _CrankInteractiveObject = crank,
                _initialStateOverrides =
                [
                    .. levels.Select(static level => new StateMachine.StateOverride(level, (int)ElevatorCrank.State.Whole)),
                ],
            }
        );
        // Holds one state for each settle location of the hatch, in the same order: at index 0,
        // open, the crank can be used, and at index 1, shut, it can't.
        crank.Object.Add(
            new ToggleInteractionOnSettle
            {
                _ThisInteractiveObject = crank,
                _AnchoredObjectsToListenTo = [hatch.Data!],
                _interactiveStates = [true, false],
            }
        );

        var place = cabin.Part("fan_place").Transform;
        // Only the fan gets the rotator, so the rod stays still while the fan turns.
        Model.Load("common/fan").Place("fan_rod", place);
        var fan = Model.Load("common/fan").Place("fan", place);
        fan.Add(
            new RotatorConnectedObject
            {
                _TrackedObjectMovementData = Controls.DialRotation,
                _ConnectedData = Controls.DialRotation,
                _speedModifier = 3,
                _Listeners = { OnTrackedObjectMove = cranked },
            }
        );
        LocalisedText.Place(cabin.Part("hatch_text").Transform, "Cabin_AirConditioning", Palette.Ink, size: 0.05f, maxWidth: 0.39f);
    }

    /// <summary>Whoever pulls the shut hatch up sees it give at its top.</summary>
    static void AnswerWrongPull(AnchoredLever hatch)
    {
        const int SHUT = 1;
        const float SECONDS = 1,
            SWINGS = 3; // a second
        // Both must hold when the hand lets go: the settle index says shut, and the hatch is
        // within the last hundredth of its 170 degrees, which is 1.7 degrees. One let go halfway
        // doesn't rattle.
        ChannelRelay
            .On(hatch.OnDeselectByInteractor)
            .Where(_ => hatch.SettleOptions.CurrentSettleLocationIndex == SHUT && hatch.NormalizedCurrentMovementAmount > 0.99f)
            .Call(_ =>
            {
                Tween.PunchRotation(hatch.Transform, new Vector3(-16, 0, 0), SECONDS, SWINGS, elasticity: 0);
                VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Rattle", hatch.Transform);
            });
    }
}
