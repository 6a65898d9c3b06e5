/*
 * Copies one controller's index, grip and thumb curls into float parameters of the Animator on the
 * same object, through an update subscription held while the component is enabled.
 */
using static Vorlix.VXInput;

namespace Vorlix.Sample;

/// <summary>Drives a hand model's animator from the controller's finger curls.</summary>
internal sealed class VXSampleHandAnimation : VXObjectBase
{
    /// <summary>
    /// These strings must match the animator's parameter names, or the curls won't reach the model.
    /// </summary>
    static readonly NameHash _indexHash = "Index",
        _gripHash = "Grip",
        _thumbHash = "Thumb";

    internal Controller controller = Controller.Active;

    Animator _animator = null!;

    protected override void OnCreate() => _animator = Object.Get<Animator>()!;

    protected override void OnEnable() => SubscribeToUpdate(true);

    protected override void OnDisable() => SubscribeToUpdate(false);

    protected override void OnUpdate()
    {
        _animator.SetFloat(_indexHash, GetFinger(Finger.Index, controller));
        _animator.SetFloat(_gripHash, GetFinger(Finger.Grip, controller));
        _animator.SetFloat(_thumbHash, GetFinger(Finger.Thumb, controller));
    }
}
