/// <summary>
/// Shows what an attach point lacks: the part's ghost stands on it, and when its turn has come the part itself twinkles, wherever it lies.
/// </summary>
internal sealed class MissingPartHint : Component
{
    ItemAttachPoint _attachPoint = null!;
    AttachableItem _item = null!;
    MeshRenderer _ghost = null!;
    ParticleSystem _sparkle = null!;

    public required SceneObject Part { get; init; }

    /// <summary>Reached once the part sits here.</summary>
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
        // Near its seat the part shows a ghost of its own.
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
