/// <summary>Drives a fanny pack's blend shapes and dividers: the lid follows the grab, everything else the pull on the waistband.</summary>
internal sealed class FannyPackAnim : AnimBase
{
    public const string BLEND_BOTTOM_DEPTH = "blendShape1.HVL_fannypack_deep";
    public const string BLEND_ZIPPER = "blendShape1.HVL_fannypack_zipper_closed";
    public const string BLEND_TOP_OPEN = "blendShape1.HVL_fannypack_top_open";
    public const string BLEND_DIVIDERS = "blendShape1.HVL_fannypack_dividers";

    const float FULL_WEIGHT = 100;
    const float TOP_OPEN_SPEED = 300; // weight per second

    internal required SkinnedRenderer _Renderer;

    /// <summary>Null on a character's pack, which has no waistband.</summary>
    internal Dividers? _Dividers;

    int _blendBottomDepth,
        _blendZipper,
        _blendTopOpen,
        _blendDividers;
    float _currentTopOpenAmt,
        _pull;

    public void Open() => TweenTopTo(FULL_WEIGHT);

    public void Close() => TweenTopTo(0);

    /// <param name="amount">0 to 100.</param>
    public void SetTopOpenAmount(float amount)
    {
        _currentTopOpenAmt = amount;
        _Renderer.SetBlendShape(_blendTopOpen, amount);
        UpdateZipper();
    }

    /// <param name="totalOpenAmt">The forward pull, 0 to 1.</param>
    /// <param name="yOpenAmt">The vertical pull, 0 to 1.</param>
    public void SetInventoryOpenAmount(float totalOpenAmt, float yOpenAmt, float splineInfluence)
    {
        _Dividers?.Update(totalOpenAmt, yOpenAmt, splineInfluence);
        _pull = Math.Max(0, Math.Max(totalOpenAmt, yOpenAmt));
        _Renderer.SetBlendShape(_blendBottomDepth, _pull * FULL_WEIGHT);
        _Renderer.SetBlendShape(_blendDividers, _pull * FULL_WEIGHT);
        UpdateZipper();
    }

    public void InitDividers(Transform home, Transform follow) => _Dividers?.Init(home, follow);

    /// <summary>Opens or closes a character's pack, through its animator.</summary>
    public void ToggleDuvuvsPackOpen(bool open) => SetBool(AnimHashIDs.IS_OPEN_BOOL, open);

    /// <summary>The player's pack has no animator.</summary>
    public override IEnumerable<string> FindContentProblems() =>
        ((string[])[BLEND_BOTTOM_DEPTH, BLEND_ZIPPER, BLEND_TOP_OPEN, BLEND_DIVIDERS])
            .Where(name => _Renderer.FindBlendShape(name) < 0)
            .Select(static name => $"The mesh has no blend shape {name}")
            .Concat(GetAnimator() is null ? [] : base.FindContentProblems());

    protected override void OnCreate()
    {
        base.OnCreate();
        _blendBottomDepth = _Renderer.FindBlendShape(BLEND_BOTTOM_DEPTH);
        _blendZipper = _Renderer.FindBlendShape(BLEND_ZIPPER);
        _blendTopOpen = _Renderer.FindBlendShape(BLEND_TOP_OPEN);
        _blendDividers = _Renderer.FindBlendShape(BLEND_DIVIDERS);
        UpdateZipper();
    }

    void TweenTopTo(float amount)
    {
        Tween.Kill(_Renderer.Id);
        Tween
            .Of(this, static anim => anim._currentTopOpenAmt, static (anim, value) => anim.SetTopOpenAmount(value), amount, TOP_OPEN_SPEED)
            .SpeedBased()
            .Ease(Ease.OutSine)
            .Id(_Renderer.Id);
    }

    /// <summary>A hovering hand's slight pull parts the zip, so that the slots show through it.</summary>
    void UpdateZipper() => _Renderer.SetBlendShape(_blendZipper, (1 - _pull) * (FULL_WEIGHT - _currentTopOpenAmt));

    /// <summary>Two parts that ride with the middle of the waistband, and move apart as it is pulled.</summary>
    internal sealed class Dividers
    {
        /// <summary>Metres by which the dividers sink into the band when it is pulled fully up.</summary>
        const float MAX_SETBACK = 0.02f;

        /// <summary>Must have the same parent as the band's grab location.</summary>
        internal required Transform _DividersParent;

        internal required Transform _LeftDivider,
            _RightDivider;

        /// <summary>Metres that each divider moves at full pull.</summary>
        internal float _maxHorizontalDistance = 0.1f;

        Transform _homeTransform = null!,
            _followTransform = null!;
        Vector3 _intialOffset,
            _leftDividerStartLocalPos,
            _rightDividerStartLocalPos;
        Quaternion _startingLocalRot;

        public void Init(Transform home, Transform follow)
        {
            (_homeTransform, _followTransform) = (home, follow);
            _intialOffset = _DividersParent.VectorToLocal(_DividersParent.Position - home.Position);
            _startingLocalRot = _DividersParent.LocalRotation;
            (_leftDividerStartLocalPos, _rightDividerStartLocalPos) = (_LeftDivider.LocalPosition, _RightDivider.LocalPosition);
        }

        public void Update(float total, float y, float influence)
        {
            var rotation = _startingLocalRot * Rotations.Euler(PantsWaistJoint.MAX_INWARD_ROT * y, 0, 0);
            var offset = Vector3.Transform(_intialOffset - MAX_SETBACK * y * Vector3.UnitZ, rotation);
            _DividersParent.SetLocalPose(
                Vector3.Lerp(_homeTransform.LocalPosition, _followTransform.LocalPosition, influence) + offset,
                rotation
            );

            var spread = _maxHorizontalDistance * total * Vector3.UnitX;
            _LeftDivider.LocalPosition = _leftDividerStartLocalPos - spread;
            _RightDivider.LocalPosition = _rightDividerStartLocalPos + spread;
        }
    }
}
