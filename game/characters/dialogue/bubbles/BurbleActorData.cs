/// <summary>
/// A speaker's babble: loops that are entered and left between syllables, or one short group that is played again and again.
/// </summary>
internal sealed class BurbleActorData : DataAsset
{
    /// <summary>The prefix of the legacy groups' names.</summary>
    internal string _nameToken = "";

    internal bool _useLegacySystem;
    internal IReadOnlyList<VOLoop> _voLoops = [];
    internal VXSoundGroupData? _soundGroupData;

    public string NameToken => _nameToken;
    public bool UseLegacySystem => _useLegacySystem;
    public IReadOnlyList<VOLoop> VOLoops => _voLoops;
    public VXSoundGroupData? SoundGroupData => _soundGroupData;

    public string NormalGroupName => field ??= _nameToken + "_Normal";
    public string AngryGroupName => _nameToken + "_Angry";
    public string SadGroupName => _nameToken + "_Sad";
    public string CelebrationGroupName => _nameToken + "_Celebration";
    public string GreetingGroupName => _nameToken + "_Greeting";
    public string FarewellGroupName => _nameToken + "_Farewell";

    public VOLoop? GetRandomVOLoop => _voLoops.Count == 0 ? null : _voLoops[RandomSource.Gameplay.Range(0, _voLoops.Count)];

    /// <summary>The actor for one babble. Each of its variations is a loop that can begin at any of its pauses.</summary>
    public static BurbleActorData Of(string soundGroup) =>
        new()
        {
            Name = soundGroup,
            _voLoops = [.. Sound.Group(soundGroup).Clips.Select(clip => new VOLoop { soundGroup = soundGroup, variation = clip.Name })],
            _soundGroupData = new() { _soundGroups = [soundGroup] },
        };

    public sealed class VOLoop
    {
        [SoundName]
        public required string soundGroup { get; init; }

        /// <summary>The name of the group's clip.</summary>
        public required string variation { get; init; }

        /// <summary>
        /// Seconds at which a stretch of babble begins, ascending. The first call waits for the decoder, so leave it until the loop plays.
        /// </summary>
        public IReadOnlyList<float> startPoints =>
            field ??= Sound.Group(soundGroup).Clips.FirstOrDefault(clip => clip.Name == variation)?.Pauses ?? [];

        public float? NextStartPoint(float after)
        {
            for (var i = 0; i < startPoints.Count; i++)
            {
                if (startPoints[i] > after)
                    return startPoints[i];
            }

            return null;
        }
    }
}
