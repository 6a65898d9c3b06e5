/// <summary>
/// What the station says about the charger. Whoever tries the big battery in vain is sent to the astronaut, who alone knows its recipe.
/// </summary>
internal sealed class ChargerRemarks(
    SpaceStation station,
    StationVoice voice,
    BatteryCharger charger,
    PlasmaBalls plasma,
    AstronautCharacter astronaut
) : RoomPart(station)
{
    public override void Build()
    {
        // Not at the touch that opens the cage.
        var isCageOpen = false;
        ChannelRelay.On(DozewellChannels.CageOpen).AfterFrames(1).Call(() => isCageOpen = true);
        voice.Remark(AstronautChannels.BothBallsTouched, "CageIsOpen", () => isCageOpen);
        voice.Remark(BatteryChannels.BigBatteryCharged, "BigBatteryCharged");
        RemarkOnRecipe(voice.Speaker);
        var honeyed = voice.Speaker.Remarks("HoneyedBall");
        foreach (var ball in plasma.Balls)
            // By then, two hands have opened the cage.
            ReachWatcher.Place("Ball tried", ball, size: 0.2f).After(0.8f).Where(_ => !isCageOpen && IsHoneyNear(ball)).Call(honeyed);

        static bool IsHoneyNear(Transform ball) =>
            WettableManager.GetNearestWettableWithType(ball.Position, LiquidData.Type.Honey, 0.5f) is not null;
    }

    void RemarkOnRecipe(RemarkSpeaker speaker)
    {
        var (fails, isUnknown, isAway, isAtWindow) = (
            speaker.Answers("ChargeFails"),
            speaker.Remarks("RecipeUnknown"),
            speaker.Remarks("RecipeAway"),
            speaker.Remarks("RecipeAtWindow")
        );
        var failures = new FailureCount();
        ChannelRelay.On(charger.OnBatteryAttachmentUpdated).UnlessRestoring().Where(_ => IsBigBatteryLow()).After(1.2f).Call(TellOfRecipe);
        ChannelRelay.On(BatteryChannels.ChargeFailed).After(0.6f).Call(() => (IsBigBatteryLow() ? TellOfRecipe : fails)());

        void TellOfRecipe()
        {
            var remark =
                !failures.Add() ? isUnknown
                : astronaut.IsVisible ? isAtWindow
                : isAway;
            remark();
        }

        bool IsBigBatteryLow() =>
            charger is { IsPowered: true, AttachedBattery: { CurrentState: not Battery.State.Full } battery }
            && battery.Item.Data == DozewellItems.BigBattery;
    }
}
