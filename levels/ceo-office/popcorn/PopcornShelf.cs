/// <summary>
/// The shelf under the popcorn machine's spout, on which the drum stands firm. It is no attach point, because the drum's lid shuts while the
/// drum is attached. The drum becomes kinematic here instead, or a hand that pushes the button on the drum would shove it off.
/// </summary>
internal sealed class PopcornShelf : Component, ISeat
{
    const float RADIUS = 0.1f; // metres

    internal required Collider _Trigger;

    /// <summary>Met while the drum stands here and no hand holds it.</summary>
    internal required ConditionChecker _DrumChecker;

    public bool HasDrum => _DrumChecker.AllConditionsMet;

    Collider ISeat.Trigger => _Trigger;

    SceneObject? ISeat.Occupant => HasDrum ? ItemManager.GetItem(OfficeItems.Drum)!.Object : null;

    /// <param name="shelf">Marks the place of the drum's foot.</param>
    /// <param name="ring">Is dim while the drum stands in it.</param>
    public static PopcornShelf Place(SceneObject shelf, SceneObject ring)
    {
        var trigger = new SphereCollider
        {
            Radius = RADIUS,
            Centre = new Vector3(0, 0.06f, 0),
            IsTrigger = true,
        };
        shelf.Add(trigger);
        var isThere = When("Office_DrumOnShelf", ItemIn(trigger, OfficeItems.Drum), Not(Holding(OfficeItems.Drum)));
        ChannelRelay.On(isThere.OnConditionsUpdated).Call(isMet => AttachRing.SetLit(ring, !isMet));
        var place = shelf.Add(new PopcornShelf { _Trigger = trigger, _DrumChecker = isThere });
        ChannelRelay
            .On(isThere.OnConditionsUpdated)
            .Is(true)
            .After(0.3f)
            .Call(() =>
            {
                if (place.HasDrum)
                    place.HoldFirm(ItemManager.GetItem(OfficeItems.Drum)!);
            });
        ReachAnswer.Place("Shelf empty", shelf.Transform, RADIUS, "Attach_Empty", item => item is null && !place.HasDrum);
        ReachAnswer.Place("Shelf misfit", shelf.Transform, RADIUS, "Attach_Misfit", item =>
            item is not null && !place.HasDrum && !place.Fits(item.Object)
        );
        return place;
    }

    public bool Fits(SceneObject thing) => thing.Get<Item>()?.Data == OfficeItems.Drum;

    public bool Accepts(SceneObject thing) => !HasDrum && Fits(thing);

    public bool IsOffered(SceneObject thing) => Fits(thing) && Vector3.Distance(thing.Transform.Position, Transform.Position) < RADIUS / 3;

    protected override void OnEnable() => Seats.All.Add(this);

    protected override void OnDisable() => Seats.All.Remove(this);

    void HoldFirm(Item drum)
    {
        const float SECONDS = 0.15f;
        drum.ToggleKinematic(true);
        Tween.Position(drum.Transform, Transform.Position, SECONDS);
        Tween.Rotation(drum.Transform, Rotations.Look(drum.Transform.Forward with { Y = 0 }), SECONDS);
    }
}
