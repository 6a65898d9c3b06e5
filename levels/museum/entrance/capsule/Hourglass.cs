/// <summary>
/// Marks either end of the time capsule's journey. It turns over, with a chime, when the capsule gets there, and for a hand that tries it.
/// </summary>
internal static class Hourglass
{
    /// <param name="stop">The pit, or the shelf where buried things turn up.</param>
    /// <param name="delay">Seconds from the arrival to the chime.</param>
    /// <param name="answer">The term for whoever tries it while something is there.</param>
    /// <param name="advice">Takes its place from the third try on.</param>
    public static void Place(
        ItemAttachPoint stop,
        Transform room,
        Vector3 position,
        [SoundName] string chime,
        float delay,
        float yaw,
        string answer,
        string? advice = null
    )
    {
        const float TURN_TIME = 1.4f; // seconds
        const float SIZE = 0.14f; // metres within which a look means the glass

        var stand = Model.Load("annex/night").Place("hourglass", room);
        stand.Transform.SetLocalPose(position, Rotations.Euler(0, yaw, 0));
        var glass = stand.Part("hourglass_glass").Transform;
        var isTurning = false;
        ChannelRelay.On(stop.OnItemAttached).UnlessRestoring().After(delay).Call(TurnOver).Under(stand);
        // Whoever waits for something that is buried tries it, too.
        ReachWatcher.Place($"Hourglass at {stop.Object.Name}", glass, SIZE).Call(TurnOver).Under(stand);
        ReachAnswer.Place($"{stop.Object.Name} is empty", glass, SIZE, "Annex_NothingBuried", _ => stop.AttachedItem is null);
        ReachAnswer.Place($"{stop.Object.Name} is taken", glass, SIZE, answer, _ => stop.AttachedItem is not null, advice);
        stand.OnlyInOvertime();

        void TurnOver()
        {
            VXAudioManager.PlaySound3DAtTransform(chime, glass);
            if (isTurning)
                return;

            isTurning = true;
            Tween.RotateBy(glass, Vector3.UnitZ, 180, TURN_TIME).Ease(Ease.OutBack).OnComplete(() => isTurning = false);
        }
    }
}
