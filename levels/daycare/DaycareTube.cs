/// <summary>The glass tube through which creatures ride into the daycare. It bulges wherever one of them is.</summary>
internal sealed class DaycareTube : Component
{
    /// <summary>Enough while a ride takes less than three of the daycare's intervals. The shader has four bulges.</summary>
    public const int DUVUV_POOL_SIZE = 3;

    const float VACUUM_VOLUME = 0.25f;
    const float BULGE_STEEPNESS = 10; // how soon a bulge has its full size at the tube's ends

    [SoundName]
    const string VACUUM_START = "Daycare_Tube_Vacuum_Start",
        VACUUM_LOOP = "Daycare_Tube_Vacuum_Loop",
        VACUUM_END = "Daycare_Tube_Vacuum_End";

    static readonly int _locationsId = ShaderProperty.Id("_DuvuvLocations"),
        _bulgesId = ShaderProperty.Id("_BulgeVisibilities");

    /// <summary>Builds an object with a <see cref="ZedAveveTubeTraveller"/>.</summary>
    internal required Template _TubeTravellerPrefab;

    internal required IReadOnlyList<Renderer> _TubeMeshes;

    ZedAveveTubeTraveller[] _duvuvPool = [];
    int _spawnIndex;
    Voice? _vacuumSoundLoop;

    // One component for each traveller of the pool.
    Vector4 _locations = Vector4.Zero,
        _bulges = Vector4.Zero;

    /// <summary>Runs with a creature that has reached the tube's end.</summary>
    public VXCallback<ZedAveveData?> OnCreatureArrived { get; } = new();

    /// <summary>Sends the pool's next traveller down the tube, unless that is still on its way.</summary>
    /// <param name="duvuv">The creature that it looks like.</param>
    public void SpawnZedAveve(ZedAveveData? duvuv = null)
    {
        SetTubeAudio(true);
        _duvuvPool[_spawnIndex].Depart(duvuv);
        _spawnIndex = (_spawnIndex + 1) % DUVUV_POOL_SIZE;
    }

    /// <summary>Ignored while somebody is in the tube.</summary>
    public void SetTubeAudio(bool on)
    {
        if (Array.Exists(_duvuvPool, static traveller => traveller.Object.ActiveSelf))
            return;

        if (on)
        {
            var start = VXAudioManager.PlaySound3DAtTransform(VACUUM_START, Transform, VACUUM_VOLUME);
            _vacuumSoundLoop?.Stop();
            _vacuumSoundLoop = VXAudioManager.PlaySound3DAtTransform(
                VACUUM_LOOP,
                Transform,
                VACUUM_VOLUME,
                delay: start?.Clip.Seconds ?? 0
            );
        }
        else
        {
            _vacuumSoundLoop?.FadeOut(0.05f);
            VXAudioManager.PlaySound3DAtTransform(VACUUM_END, Transform, VACUUM_VOLUME);
        }
    }

    protected override void OnCreate() => _duvuvPool = [.. Enumerable.Range(0, DUVUV_POOL_SIZE).Select(CreateTraveller)];

    ZedAveveTubeTraveller CreateTraveller(int index)
    {
        var traveller = _TubeTravellerPrefab.Instantiate(Transform).Get<ZedAveveTubeTraveller>()!;
        traveller.Object.ActiveSelf = false;
        traveller.SplineFollower.OnMovementUpdated.AddCallback(alpha => MoveBulge(index, alpha));
        traveller.SplineFollower.OnForwardComplete.AddCallback(() => Arrive(traveller));
        return traveller;
    }

    void MoveBulge(int index, float alpha)
    {
        (_locations[index], _bulges[index]) = (alpha, Math.Clamp(MathF.Sin(MathF.PI * alpha) * BULGE_STEEPNESS, 0, 1));
        for (var i = 0; i < _TubeMeshes.Count; i++)
        {
            _TubeMeshes[i].SetInstancedProperty(_locationsId, _locations);
            _TubeMeshes[i].SetInstancedProperty(_bulgesId, _bulges);
        }
    }

    void Arrive(ZedAveveTubeTraveller traveller)
    {
        traveller.Object.ActiveSelf = false;
        SetTubeAudio(false);
        OnCreatureArrived.Run(traveller.Duvuv);
    }
}
