using Vorlix;

/// <summary>What happens in the cabin before the doors open for the first time in a level.</summary>
internal sealed class ElevatorIntro : Component
{
    // The player looks around first.
    const float PAUSE = 0.6f;                 // seconds

    /// <summary>Until then the floors keep their music back.</summary>
    public bool HasPlayedIntro { get; private set; }

    protected override void OnStart() => StartRoutine(Play());

    IEnumerator Play()
    {
        yield return null;
        while (ElevatorManager.ActiveElevator?.CurrentFloor is null)
            yield return null;

        yield return VXYielders.WaitForSeconds(PAUSE);
        CompleteIntro(ElevatorManager.ActiveElevator);
    }

    void CompleteIntro(Elevator elevator)
    {
        Log.Info("Intro complete!");
        elevator.SetDoorsLocked(false);
        HasPlayedIntro = true;
        // The player was quicker: the doors open, and the music begins, where he arrives.
        if (elevator.IsMoving)
            return;

        elevator.CurrentFloor?.Object.Get<FloorAudio>()?.OnAreaArrive();
        StartRoutine(elevator.Doors.Open(instantly: false));
    }
}
