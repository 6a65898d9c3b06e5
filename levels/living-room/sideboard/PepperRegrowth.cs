/// <summary>Some seconds after a pepper was eaten, hangs it in its place on the tree again.</summary>
internal sealed class PepperRegrowth : Component
{
    const float GROWING_TIME = 5; // seconds
    const float SWELLING_TIME = 0.6f; // seconds

    internal required PepperTree _Tree;

    readonly Dictionary<Item, Pose> _places = [];

    protected override void OnCreate()
    {
        // Taken down now: by the time one is eaten, the tree may be shaking.
        foreach (var pepper in _Tree.Object.GetAllInChildren<Item>(includeInactive: true))
        {
            _places[pepper] = new Pose(pepper.Transform.LocalPosition, pepper.Transform.LocalRotation);
            pepper.Object.Get<EdibleProperty>()!.OnEaten.Subscribe(() => StartRoutine(Regrow(pepper)));
        }
    }

    protected override void OnEnable() => Hear(LevelRestorer.Restored, Restore);

    /// <summary>What had fallen when the game was saved is still the player's. All others hang on the tree, also those that were eaten.</summary>
    void Restore()
    {
        foreach (var pepper in _places.Keys)
        {
            if (pepper.Object.ActiveSelf && (pepper.InteractiveObject.IsSelectable || pepper.AttachableItem is { IsAttached: true }))
                _Tree.Release(pepper);
            else
                HangUp(pepper);
        }
    }

    void HangUp(Item pepper)
    {
        var place = _places[pepper];
        pepper.Transform.SetParent(_Tree.Transform);
        pepper.Transform.SetLocalPose(place.Position, place.Rotation);
        pepper.Object.ActiveSelf = true;
        pepper.InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        pepper.InteractiveObject.SetCanBeSelected(false);
        _Tree.SetFrosted(pepper, true);
    }

    IEnumerator Regrow(Item pepper)
    {
        yield return VXYielders.WaitForSeconds(GROWING_TIME);
        HangUp(pepper);
        pepper.Transform.LocalScale = Vector3.Zero;
        yield return Tween.Scale(pepper.Transform, Vector3.One, SWELLING_TIME).Ease(Ease.OutBack);
        _Tree.ClearDropped(pepper);
    }
}
