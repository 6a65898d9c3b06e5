internal sealed class QueenBeeAnim : BeeAnim
{
    /// <summary>The queen's foot. Null if its model is missing.</summary>
    internal required SkinnedRenderer? _Renderer;

    BlendShapeDef[] _blendShapes = [];

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_PLAYER_NEARBY_WITH_SHOE_BOOL,
            AnimHashIDs.IS_SHOE_FULLY_ON_BOOL,
            AnimHashIDs.IS_PRESENTING_MEDAL_BOOL,
            AnimHashIDs.IS_PLAYER_STEALING_SHOE_BOOL,
            AnimHashIDs.PLAYER_NEARBY_WITH_SHOE_TRIGGER,
            AnimHashIDs.SHOE_ATTACHED_TO_FOOT_TRIGGER,
            AnimHashIDs.PRESENT_MEDAL_TRIGGER,
            AnimHashIDs.PLAYER_STEAL_SHOE_TRIGGER,
        ];

    public void SetPlayerNearbyWithShoe(bool isNearby) =>
        SetBoolAndTrigger(AnimHashIDs.IS_PLAYER_NEARBY_WITH_SHOE_BOOL, AnimHashIDs.PLAYER_NEARBY_WITH_SHOE_TRIGGER, isNearby);

    public void ShoeAttached() => SetTrigger(AnimHashIDs.SHOE_ATTACHED_TO_FOOT_TRIGGER);

    public void SetShoeIsFullyOn(bool isFullyOn) => SetBool(AnimHashIDs.IS_SHOE_FULLY_ON_BOOL, isFullyOn);

    public void SetPresentingMedal(bool isPresenting) =>
        SetBoolAndTrigger(AnimHashIDs.IS_PRESENTING_MEDAL_BOOL, AnimHashIDs.PRESENT_MEDAL_TRIGGER, isPresenting);

    public void SetPlayerStealingShoe(bool isStealing) =>
        SetBoolAndTrigger(AnimHashIDs.IS_PLAYER_STEALING_SHOE_BOOL, AnimHashIDs.PLAYER_STEAL_SHOE_TRIGGER, isStealing);

    /// <summary>Takes the foot through its shapes, as the shoe slides over them.</summary>
    /// <param name="progress">0 to 1.</param>
    public void SetShoeProgress(float progress)
    {
        foreach (var shape in _blendShapes)
            _Renderer!.SetBlendShape(shape.Index, shape.WeightAt(progress));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _blendShapes = BlendShapeDef.Spread(_Renderer?.Mesh?.BlendShapes.Count ?? 0);
    }
}

/// <summary>The part of the shoe's way on which a shape of the foot comes and goes.</summary>
internal readonly record struct BlendShapeDef(int Index, float MinValue, float MaxValue)
{
    float MidValue => (MinValue + MaxValue) / 2;

    /// <summary>
    /// Windows of equal length, each beginning in the middle of the one before.
    /// The last ends beyond the shoe's way, so that its shape stays.
    /// </summary>
    public static BlendShapeDef[] Spread(int count)
    {
        var shapes = new BlendShapeDef[count];
        for (var i = 0; i < count; i++)
        {
            var start = i == 0 ? 0 : shapes[i - 1].MidValue;
            shapes[i] = new BlendShapeDef(i, start, start + 2f / count);
        }

        return shapes;
    }

    /// <summary>0 at both ends of the window, and 100 in its middle.</summary>
    public float WeightAt(float progress) => 50 * (1 - MathF.Cos(MathF.Tau * Scalars.InverseLerp(MinValue, MaxValue, progress)));
}
