/// <summary>
/// Looks along while the game is played, and logs as an error what nobody can see: a speaker whose body isn't drawn where the bubble's tail
/// ends, or is behind a wall; and a lost thing that has come back behind something.
/// </summary>
internal sealed class SightMonitor(Visit visit) : PlayMonitor(visit)
{
    const float PATIENCE = 2; // seconds that a fault may last
    const float FACE = 0.12f; // metres around the mouth

    /// <summary>By their bubbles: the lines that are said, and where the player was when they began.</summary>
    readonly Dictionary<TextBox, (string Text, VXTeleportPoint? Place, bool IsSeen)> _lines = [];

    readonly List<VXPhysicsInteractiveObject> _returned = [];

    public void Look()
    {
        foreach (var voice in Sound.Voices)
        {
            if (
                voice
                    is {
                        SecondsPlayed: > 0 and < 0.02f,
                        Group.Name: ItemRetrievalEffectManager.ITEM_RETRIEVAL_SFX_NAME,
                        Emitter: { } emitter
                    }
                && emitter.Object.Get<VXPhysicsInteractiveObject>() is { } item
            )
                _returned.Add(item);
        }

        if (Time.Tick % TICKS_PER_CHECK != 0 || Time.Scale == 0)
            return;

        if (TextBoxManager.IsAnybodyTalking)
            Visit.Bubbles.ForEach(CheckSpeaker);

        _returned.RemoveAll(IsFound);
    }

    void CheckSpeaker(TextBox bubble)
    {
        var here = VXTeleportManager.GetCurrentPoint();
        var line = _lines.GetValueOrDefault(bubble);
        if (line.Text != bubble.Text)
            line = _lines[bubble] = (bubble.Text, here, false);

        // Whoever walks off hears the end of it from behind a wall.
        var eyes = Headset.HeadCamera!.Transform;
        if (
            line.IsSeen
            || line.Place != here
            || bubble.Mouth is not { } mouth
            || Vector3.Distance(mouth.Position, eyes.Position) > TextBoxTemplates.EARSHOT
            || !IsInRoom(mouth, here)
        )
            return;

        var speaker = mouth.Object.GetInParents<CharacterBase>()?.Object;
        var isSeen = Eyesight.Sees(eyes.Position, speaker, mouth.Position, FACE);
        if (isSeen)
            _lines[bubble] = line with { IsSeen = true };

        Judge(
            PATIENCE,
            "Who speaks can't be seen",
            isSeen ? null : $"{(speaker ?? mouth.Object).Name}, saying \"{bubble.Text}\"",
            (speaker ?? mouth.Object).Name
        );
    }

    /// <summary>
    /// Voices from other floors come in through windows and shafts, those of a floor into the cabin, and the operator's out of it.
    /// </summary>
    static bool IsInRoom(Transform mouth, VXTeleportPoint? here)
    {
        if (ElevatorManager.ActiveElevator is not { } cabin)
            return true;

        var isInCabin = mouth.IsSelfOrDescendantOf(cabin.Transform);
        return here is { SetAsPlayerParent: true }
            ? isInCabin
            : !isInCabin && (mouth.Object.GetInParents<Floor>() is not { } floor || floor == cabin.CurrentFloor);
    }

    bool IsFound(VXPhysicsInteractiveObject item)
    {
        if (item.Live() is not { Object.ActiveInHierarchy: true } || item.GetInteractor() is not null)
            return true;

        var obstacles = VXTeleportManager
            .Points.Where(point => point.IsRetrievalTarget && item.IsWithinReachFrom(point))
            .Select(point => Eyesight.FindObstacle(point.Transform.Position + Headset.STANDING_HEIGHT * Vector3.UnitY, item.Object))
            .ToArray();
        // One that can't be reached where it has come to rest is on its way again.
        var isSeen = obstacles is [] || Array.Exists(obstacles, static obstacle => obstacle is null);
        Judge(
            PATIENCE,
            "A lost thing has come back out of sight",
            isSeen ? null : $"{item.Object.Name} behind {obstacles[0]?.Object.Name}",
            item.Object.Name
        );
        return isSeen;
    }
}
