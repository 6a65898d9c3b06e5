/// <summary>
/// Hints at an attach point's missing part: shows the part's ghost there, and makes the part sparkle while it is the next goal.
/// </summary>
internal sealed class MissingPartHint : Component
{
    ItemAttachPoint _attachPoint = null!;
    AttachableItem _item = null!;
    MeshRenderer _ghost = null!;
    ParticleSystem _sparkle = null!;

    public required SceneObject Part { get; init; }

    /// <summary>The goal that attaching the part completes.</summary>
    public required GoalData Goal { get; init; }

    protected override void OnCreate()
    {
        _attachPoint = Object.Get<ItemAttachPoint>()!;
        _item = Part.Get<AttachableItem>()!;
        _ghost = new SceneObject("Ghost", Transform).Add(new MeshRenderer { Mesh = Part.Get<MeshRenderer>()?.Mesh, Material = Run.Get<HighlightMaterials>().Ghost });
        _sparkle = Effects.Sparkle.Instantiate(Part.Transform.Position, Quaternion.Identity, Part.Transform).Get<ParticleSystem>()!;
        (_sparkle.PlaysOnEnable, _sparkle.IsLooping, _sparkle.Duration) = (false, true, 0.6f);
        _sparkle.SizeMultiplier = 1.5f;
        _sparkle.Stop();
    }

    protected override void OnTick()
    {
        // Near the attach point, the part shows its own ghost.
        _ghost.Enabled = _attachPoint.AttachedItem is null && !_item.HasNearbyAttachPoint;

        var shouldSparkle = GoalManager.GetNextGoal() == Goal && !_item.InteractiveObject.HasInteractor();
        if (shouldSparkle == _sparkle.IsPlaying)
            return;

        if (shouldSparkle)
            _sparkle.Play();
        else
            _sparkle.Stop();
    }
}
