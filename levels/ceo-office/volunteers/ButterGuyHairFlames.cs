/// <summary>Bud's burning quiff. It lights, cooks and melts whatever comes near.</summary>
internal sealed class ButterGuyHairFlames : Component
{
    /// <summary>
    /// The size of the buffer, and so the most colliders that one search can hand to the flames in
    /// a frame.
    /// </summary>
    const int COLLIDER_BUFFER_SIZE = 20;

    internal required BurnAction _BurnAction;
    internal required BezierMeshFlame _FlameFX;
    internal required Light _Light;

    /// <summary>Smaller tongues around the large one.</summary>
    internal IReadOnlyList<BezierMeshFlame> _Tongues = [];

    /// <summary>The sphere within which the flames burn.</summary>
    internal RaycastSettings _sphereCheckSettings;

    ActionPayload _burnPayload;
    Routine? _burnRoutine;
    bool _isEnabled;

    public bool IsBurning => _isEnabled;

    public void Toggle(bool on)
    {
        if (on == _isEnabled)
            return;

        _isEnabled = _Light.Enabled = on;
        _FlameFX.SetActive(on);
        foreach (var tongue in _Tongues)
            tongue.SetActive(on);

        // The flag has to be set by now, because Burn ends as soon as it finds it false. Switching
        // off stops no routine here: the loop sees the flag on its next pass and ends by itself.
        if (on)
            StartOnce(ref _burnRoutine, Burn());
    }

    protected override void OnCreate()
    {
        _burnPayload = new ActionPayload(_BurnAction);
        // One buffer serves every search, so burning allocates no array per frame.
        _sphereCheckSettings.ColliderBuffer = new Collider[COLLIDER_BUFFER_SIZE];
        _Light.Enabled = _isEnabled;
    }

    IEnumerator Burn()
    {
        var (sphere, colliders) = (_sphereCheckSettings, _sphereCheckSettings.ColliderBuffer!);
        while (_isEnabled)
        {
            var count = Space.FindInSphere(sphere.Origin!.Position, sphere.Radius, colliders, sphere.LayerMask, sphere.QueryTriggers);
            // Only the first count slots belong to this frame; those behind them may still hold
            // colliders of an earlier search.
            for (var i = 0; i < count; i++)
                _BurnAction.TriggerAction(_burnPayload, colliders[i].GetSceneObject(), null);

            yield return null;
        }
    }
}
