/// <summary>
/// The glass ball of the <see cref="SummoningTable"/>. It glows with the table's verdict on the ingredients, and a hand on it keeps a
/// summoning going.
/// </summary>
internal sealed class CrystalBall : ProximityInteractiveObject, ITouchZone
{
    internal required SummoningTable _SummoningTable;
    internal required ConditionChecker _PlayerNearSummoningTableCondition;
    internal required ParticleSystemController _BallParticles;
    internal required MeshRenderer[] _BallRenderers;
    internal required Material _correctMat,
        _incorrectMat;

    /// <summary>The light that rises in the ball as a summoning goes on.</summary>
    internal required MeshRenderer _Filling;

    /// <summary>Colour changes a second.</summary>
    internal float _colorChangeSpeed = 1;

    Material _defaultMat = null!,
        _glassBallMatInstance = null!;
    bool _isPlayerNearSummoningTable;

    [Term]
    public string? HoldTerm => _SummoningTable.CurrentState == SummoningTable.State.CorrectIngredients ? "Summoning_Key" : null;

    public bool IsTouchedFromAbove => true;

    protected override bool CheckingForInteractors => _isPlayerNearSummoningTable;

    public override bool CanCauseControllerRumble() =>
        base.CanCauseControllerRumble() && _SummoningTable.CurrentState == SummoningTable.State.CorrectIngredients;

    /// <summary>Players watch the ball under their hand, and not the table.</summary>
    /// <param name="progress">Of the summoning, from 0 to 1.</param>
    public void ShowProgress(float progress)
    {
        _Filling.Enabled = progress > 0;
        _Filling.Properties.Set(ShaderProps.PROGRESS, progress);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ShowProgress(0);
        _defaultMat = _BallRenderers[0].Material;
        _glassBallMatInstance = _defaultMat.Copy();
        foreach (var renderer in _BallRenderers)
            renderer.Material = _glassBallMatInstance;
    }

    protected override void OnEnable()
    {
        Hear(_SummoningTable.OnStateUpdated, OnTableStateUpdated);
        Hear(_PlayerNearSummoningTableCondition.OnConditionsUpdated, OnPlayerNearSummoningTableUpdated);
    }

    void OnPlayerNearSummoningTableUpdated(bool isNear)
    {
        _isPlayerNearSummoningTable = isNear;
        if (isNear)
            StartCheckingForInteractors();
    }

    void OnTableStateUpdated(int stateIndex)
    {
        var state = (SummoningTable.State)stateIndex;
        ChangeMaterial(
            state switch
            {
                SummoningTable.State.CorrectIngredients => _correctMat,
                SummoningTable.State.WrongIngredients => _incorrectMat,
                _ => _defaultMat,
            }
        );

        if (state == SummoningTable.State.CorrectIngredients)
            _BallParticles.Play();
        else
            _BallParticles.Stop();
    }

    void ChangeMaterial(Material target)
    {
        var values = _glassBallMatInstance.Properties;
        Tween.Kill(this);
        Tween.Value(0, 1, _colorChangeSpeed, progress => values.Lerp(values, target.Properties, progress)).SpeedBased().Target(this);
    }
}
