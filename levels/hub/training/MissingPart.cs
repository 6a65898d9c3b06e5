/// <summary>
/// Shows what an attach point lacks: the part's ghost stands on it, and when its turn has come the part itself twinkles, wherever it lies.
/// </summary>
internal sealed class MissingPart : Component
{
    ItemAttachPoint _seat = null!;
    AttachableItem _item = null!;
    MeshRenderer _ghost = null!;
    Particles _twinkle = null!;

    public required SceneObject Part { get; init; }

    /// <summary>Reached once the part sits here.</summary>
    public required GoalData Goal { get; init; }

    protected override void OnCreate()
    {
        _seat = Object.Get<ItemAttachPoint>()!;
        _item = Part.Get<AttachableItem>()!;
        _ghost = new SceneObject("Ghost", Transform).Add(new MeshRenderer { Mesh = Part.Get<MeshRenderer>()?.Mesh, Material = Run.Get<Glows>().Ghost });
        _twinkle = Effects.Sparkle.Copy(Part.Transform.Position, Quaternion.Identity, Part.Transform).Get<Particles>()!;
        (_twinkle.PlaysByItself, _twinkle.IsLooping, _twinkle.Duration) = (false, true, 0.6f);
        _twinkle.SizeMultiplier = 1.5f;
        _twinkle.Stop();
    }

    protected override void OnTick()
    {
        // Near its seat the part shows a ghost of its own.
        _ghost.Enabled = _seat.AttachedItem is null && !_item.HasNearbyAttachPoint;

        var isSought = GoalManager.GetNextGoal() == Goal && !_item.InteractiveObject.HasInteractor();
        if (isSought == _twinkle.IsPlaying)
            return;

        if (isSought)
            _twinkle.Play();
        else
            _twinkle.Stop();
    }
}
