using Vorlix.Locomotion;

/// <summary>What happens in the cabin before the doors open for the first time in a level.</summary>
internal sealed class ElevatorIntro : Component
{
    bool _HasPlayedIntro;

    /// <summary>Until then the floors keep their music back.</summary>
    public bool HasPlayedIntro => _HasPlayedIntro;

    /// <summary>Lets the player out.</summary>
    public void CompleteIntro()
    {
        var elevator = ElevatorManager.ActiveElevator!;
        Log.Info("Intro complete!");
        VXTeleportManager.RemoveLock();
        elevator.SetDoorsLocked(false);
        _HasPlayedIntro = true;
        // The player was quicker: the doors open, and the music begins, where he arrives.
        if (!elevator.IsMoving)
        {
            PlayAreaAudio();
            StartRoutine(elevator.Doors.Open(instantly: false));
        }

        Enabled = false;
    }

    public void PlayAreaAudio() => ElevatorManager.ActiveElevator?.CurrentFloor?.Object.Get<FloorAudio>()?.OnAreaArrive();

    protected override void OnStart() => StartRoutine(Play());

    IEnumerator Play()
    {
        do
            yield return null;
        while (ElevatorManager.ActiveElevator?.CurrentFloor is null);

        VXTeleportManager.AddLock();
        CompleteIntro();
    }
}
