using Vorlix.Locomotion;
using static NamedAssets;

// The two volunteers, what they say, and when.
internal sealed partial class CEOOffice
{
    void PlaceVolunteers()
    {
        PlaceKaren();
        PlaceBud();
        if (OfficeVisits.IsEnding)
        {
            PlaceKarenRemarks();
            PlaceBudRemarks();
        }

        // On the first visit the volunteers are early by one errand, and there is nothing to do at their places yet, nor at the empty sideboard.
        foreach (var name in (string[])[ICE, CONSOLE, SIDEBOARD])
        {
            Place($"Way to {name}", Root, new TeleportPointTriggeredObject
            {
                _TeleportPoint = Point(name),
                _reverseAccessibility = VXTeleportPoint.Accessibility.Hidden,
                _initialStateOverrides = [new(Levels.Office, (int)TriggeredObjectBase.State.Reverse), new(Levels.OfficeEnding, (int)TriggeredObjectBase.State.Forward)],
            });
        }
    }

    /// <summary>Places what a volunteer wants. The game is saved once the player knows of it.</summary>
    TextTreeData Problem(string name)
    {
        var told = Channel($"{name}_ProblemTold");
        Place($"{name} has told", Root, new BasicEventSaveRequester { _Events = [told] });
        return new TextTreeData { Name = $"{name}_Problem", _Delegates = { OnTreeComplete = told } };
    }

    /// <summary>Has a character say something once the player has stood at a point for a while without knowing what to do.</summary>
    void HintAt(string point, CharacterRow row, RemarkSpeaker speaker, string key, Func<bool> isStuck, float patience = StuckTimer.PATIENCE) =>
        ChannelRelay.On(StuckAt(point, $"{row.Name}_{key}", isStuck, patience)).Call(speaker.Answers(key, reason: isStuck));

    /// <summary>Raised once the player has stood at a point for a while without knowing what to do.</summary>
    BasicEventData StuckAt(string point, string hint, Func<bool> isStuck, float patience = StuckTimer.PATIENCE)
    {
        var due = Channel($"{hint}_Due");
        Place($"{hint}_Timer", Root, new StuckTimer { _TPData = PointData(point), _isStuck = isStuck, _patience = patience, _Delegates = { OnStuck = due } });
        return due;
    }
}
