/// <summary>What is heard on each floor that an elevator serves.</summary>
public sealed class FloorSoundTests
{
    [Theory]
    [InlineData("Hub")]
    [InlineData("Annex")]
    [InlineData("AnnexOvertime")]
    [InlineData("Dozewell")]
    [InlineData("DozewellOvertime")]
    [InlineData("Office")]
    [InlineData("OfficeEnding")]
    public void Each_floor_has_music_and_no_room_tone_but_its_own(string level)
    {
        var course = Walkthrough.Courses[level];
        using var walk = new Walkthrough();
        walk.Begin(course.Level, course.Save);
        var visit = walk.Visit;
        var elevator = ElevatorManager.ActiveElevator!;
        for (var lines = 0; elevator.Intro is { HasPlayedIntro: false } && lines < 60; lines++)
            walk.Player.Press(DesktopAction.SecondaryButton, 0.7f);

        visit.Wait(2);
        var first = elevator.CurrentFloor!;
        var seen = new HashSet<Floor>();
        foreach (var floor in Scenes.FindAll<Floor>().Where(static floor => floor.ActiveLocation is not null).OrderBy(floor => floor != first))
        {
            if (floor != first)
                elevator.MoveToFloor(floor.Data, instantly: false);

            visit.Until(() => elevator.CurrentFloor == floor && elevator.Doors.CurrentOpenAmount == 1, seconds: 20, $"the doors are open on {floor.Object.Name}");
            visit.Wait(2);
            Assert.DoesNotContain(Sound.Voices, voice => voice is { IsPlaying: true, Loops: true, IsSpatial: true, Emitter.Object: var emitter } && emitter.GetInParents<Floor>() is { } left && left != floor && seen.Contains(left));
            seen.Add(floor);
            var heard = $"{floor.Object.Name}: {Music.Song?.Name} at {Music.Loudness:0.0}, {string.Join(" and ", Ambiences.Select(static voice => voice.Group.Name))}";
            // In the living room only the television plays.
            Assert.True(floor.Object.Name == nameof(LivingRoom) ? Music.Song is null : Music.Song is not null && Music.Loudness > 0.1f, heard);
            Assert.True(Ambiences.Length < 2 && Array.TrueForAll(Ambiences, voice => voice.Emitter?.Object.GetInParents<Floor>() == floor), heard);
        }
    }

    static Voice[] Ambiences => [.. Sound.Bus(AreaAudioBase.AMBIANCE_BUS).Voices.Where(static voice => voice is { IsPlaying: true, IsFadingOut: false, Loops: true })];
}
