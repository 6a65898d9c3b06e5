/// <summary>The shoe on the queen's foot, which a hand slides on and off. It bulges where the foot is in its way.</summary>
internal sealed class QueenBeeShoeSlider : Component
{
    /// <summary>The settle locations at which the shoe is before the foot, and on it.</summary>
    public const int OFF = 0,
        FITTED = 1;

    [SoundName]
    const string REMOVED_SOUND = "Stinger_Pluck";

    internal required AnchoredInteractiveObject _InteractiveObject;
    internal required Renderer _Renderer;

    /// <summary>How far the shoe bulges, over its way from off to fitted.</summary>
    internal required Curve _shoeBulgeCurve;

    public AnchoredInteractiveObject InteractiveObject => _InteractiveObject;

    /// <summary>Where the shoe itself would lie.</summary>
    public Transform Shoe => _Renderer.Transform;

    public VXCallback OnShoeFitted { get; } = new();

    public VXCallback OnShoeRemoved { get; } = new();

    /// <summary>Reports how far the shoe is on, from 0 to 1.</summary>
    public VXCallback<float> OnShoeSlide { get; } = new();

    public void Show() => Object.ActiveSelf = true;

    public void Hide() => Object.ActiveSelf = false;

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnMove, OnMove);
        Hear(_InteractiveObject.OnSettle, OnSettle);
    }

    void OnMove(float amount, float normalized)
    {
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, _shoeBulgeCurve.Evaluate(normalized));
        OnShoeSlide.Run(normalized);
    }

    void OnSettle(int location)
    {
        if (location == FITTED)
        {
            OnShoeFitted.Run();
            return;
        }

        if (!LevelRestorer.IsRestoring)
            VXAudioManager.PlaySound3DAtTransform(REMOVED_SOUND, Transform);

        OnShoeRemoved.Run();
    }
}
