/// <summary>What is heard on each floor that an elevator serves.</summary>
public sealed class FloorSoundTests
{
    [Theory]
    [MemberData(nameof(FloorRide.Levels), MemberType = typeof(FloorRide))]
    public void Each_floor_has_music_and_no_room_tone_but_its_own(string level)
    {
        // Still empty on the first stop, which is what selects the longer wait there.
        var seen = new HashSet<Floor>();
        FloorRide.Through(level, (walk, floor) =>
        {
            // The first floor's sounds have just begun.
            walk.Visit.Wait(seen.Count == 0 ? 4 : 2);
            // A voice counts as left behind as long as it plays, even while it fades out. Voices
            // without an emitter, or whose emitter is under no floor, are not judged.
            Assert.DoesNotContain(Sound.Voices, voice =>
                voice is { IsPlaying: true, Loops: true, IsSpatial: true, Emitter.Object: var emitter }
                && emitter.GetInParents<Floor>() is { } left
                && left != floor
                && seen.Contains(left)
            );
            // Added only after the check above, so that one looks at floors from earlier stops.
            seen.Add(floor);
            var heard =
                $"{floor.Object.Name}: {Music.Song?.Name} at {Music.Loudness:0.0}, {string.Join(" and ", Ambiences.Select(static voice => voice.Group.Name))}";
            // In the living room only the television plays.
            Assert.True(
                floor.Object.Name == nameof(LivingRoom) ? Music.Song is null : Music.Song is not null && Music.Loudness > 0.1f,
                heard
            );
            // No ambience at all passes, since TrueForAll holds for an empty array. A lone voice
            // without an emitter fails, because null is not the present floor.
            Assert.True(
                Ambiences.Length < 2 && Array.TrueForAll(Ambiences, voice => voice.Emitter?.Object.GetInParents<Floor>() == floor),
                heard
            );
        });
    }

    /// <summary>
    /// Gathered anew at each read; voices that are fading out are left out here.
    /// </summary>
    static Voice[] Ambiences =>
        [
            .. Sound
                .Bus(AreaAudioBase.AMBIANCE_BUS)
                .Voices.Where(static voice => voice is { IsPlaying: true, IsFadingOut: false, Loops: true }),
        ];
}
