/// <summary>Receives the events of the caveman's clips: eating, burping, tossing the bone, kicking the catapult.</summary>
internal sealed class NeanderthalDioramaAnimEvents : MuseumDioramaAnimEvents
{
    const float EATEN = 0.5f; // of the eating progress: the bone is bare
    const int BURPS_TO_FREE_CREATURE = 3;

    /// <summary>Where the burp's cloud ends up, seen from the throat: beside the head, since it would hide the face.</summary>
    static readonly Vector3 _burpDrift = new(-0.42f, 0.2f, 0.2f);

    [SoundName]
    const string THROW_SOUND = "Woosh_Throw",
        POKE_SOUND = "Splat_Soft";

    internal required ItemData _DinoBoneData;

    [RequiredField]
    internal Animator _Animator = null!;

    /// <summary>The bone's way through the air. The first stands for wherever it is.</summary>
    internal required Transform[] _BoneThrowWaypoints;

    [RequiredField]
    internal Renderer _BurpFXMesh = null!;

    [Raises]
    internal BasicEventData? _zedAveveEvent;
    internal readonly Delegates _Delegates = new();

    TurkeyLeg _TurkeyLeg = null!;
    Vector3[] _boneThrowPositions = [];
    int _burpCount;

    public void EatMeat() => StartRoutine(Eat());

    public void ThrowBone()
    {
        var start = _TurkeyLeg.Transform.Position;
        for (var i = 0; i < _boneThrowPositions.Length; i++)
            _boneThrowPositions[i] = i == 0 ? start : _BoneThrowWaypoints[i].Position;

        VXAudioManager.PlaySound3DAtVector3(THROW_SOUND, start);
        _TurkeyLeg.Throw(_boneThrowPositions);
    }

    /// <summary>The third burp since the level was loaded frees the creature in the throat.</summary>
    public void Burp([SoundName] ClipEvent clipEvent)
    {
        PlaySoundAtBodyPart(clipEvent);
        if (++_burpCount == BURPS_TO_FREE_CREATURE)
            _zedAveveEvent?.Invoke();
    }

    public void OnPokeMeat() => VXAudioManager.PlaySound3DAtVector3(POKE_SOUND, _TurkeyLeg.Transform.Position);

    public void AE_Kick()
    {
        Log.Info("Kicked the catapult!", this);
        _Delegates.OnCatapultFire?.Invoke();
    }

    /// <summary>An event of a clip that the whole cast shares. The caveman has no pockets.</summary>
    public void TakeItemOutOfPocket_AE() => Log.Info("The caveman has no pockets", this);

    /// <summary>Shows the burp's cloud, as the clip's curves draw it.</summary>
    public IEnumerator BurpRoutine()
    {
        SetBurp(0, 0);
        _BurpFXMesh.Object.ActiveSelf = true;
        float visibility;
        do
        {
            visibility = _Animator.GetFloat(AnimHashIDs.BURP_VISIBILITY_FLOAT);
            SetBurp(visibility, _Animator.GetFloat(AnimHashIDs.BURP_SCALE_FLOAT));
            yield return null;
        } while (visibility > 0);

        _BurpFXMesh.Object.ActiveSelf = false;
    }

    protected override void OnCreate()
    {
        _TurkeyLeg = ItemManager.GetComponentOnItem<TurkeyLeg>(_DinoBoneData)
            ?? throw new InvalidOperationException($"There is no {_DinoBoneData.Name} for {Object.Name} to eat");
        _BurpFXMesh.Object.ActiveSelf = false;
        _boneThrowPositions = new Vector3[_BoneThrowWaypoints.Length];
    }

    IEnumerator Eat()
    {
        _TurkeyLeg.StartEating();
        float progress;
        do
        {
            progress = _Animator.GetFloat(AnimHashIDs.EAT_PROGRESS_FLOAT);
            _TurkeyLeg.SetMeatScale(1 - progress / EATEN);
            yield return null;
        } while (progress < EATEN);

        _Animator.SetFloat(AnimHashIDs.STAND_OR_SIT_FLOAT, 1);
        _TurkeyLeg.EndEating();
    }

    void SetBurp(float visibility, float scale)
    {
        _BurpFXMesh.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
        _BurpFXMesh.SetInstancedProperty(ShaderProps.SCALE, scale);
        _BurpFXMesh.Transform.LocalPosition = scale * _burpDrift;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnCatapultFire;
    }
}
