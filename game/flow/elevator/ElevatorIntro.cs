using Vorlix.Locomotion;

/// <summary>The intro sequence in the cabin, before the doors first open in a level.</summary>
internal sealed class ElevatorIntro : Component
{
    bool _HasPlayedIntro;

    /// <summary>Floor music is held back until this is true.</summary>
    public bool HasPlayedIntro => _HasPlayedIntro;

    /// <summary>Unlocks teleporting and opens the doors.</summary>
    public void CompleteIntro()
    {
        var elevator = ElevatorManager.ActiveElevator!;
        Log.Info("Intro complete!");
        VXTeleportManager.RemoveLock();
        elevator.SetDoorsLocked(false);
        _HasPlayedIntro = true;
        // If the player has already started a trip, the doors open and the music starts on arrival instead.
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
