using Vorlix.Audio;

/// <summary>A speaker's babble: loops that are entered and left between syllables, or one short group that is played again and again.</summary>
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

    /// <summary>The actor for one babble loop, with a start point at each of its pauses.</summary>
    public static BurbleActorData Of(string soundGroup) => new()
    {
        Name = soundGroup,
        _voLoops = [new(soundGroup, Sound.Group(soundGroup).Clips is [var clip, ..] ? clip.FindPauses() : [])],
        _soundGroupData = new() { _soundGroups = [soundGroup] },
    };

    /// <param name="startPoints">Seconds at which a stretch of babble begins, ascending.</param>
    public sealed record VOLoop([property: SoundName] string soundGroup, IReadOnlyList<float> startPoints)
    {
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
