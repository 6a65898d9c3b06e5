/// <summary>The CEO's tea, which doesn't survive the spell.</summary>
internal sealed class TeaOnDesk(CEOOffice office, SceneObject desk) : RoomPart(office)
{
    public override void Build()
    {
        var (things, place) = (Model.Load(OfficeItems.MODEL), desk.Part("cup_place").Transform);
        var (puddle, broken) = (things.Place("tea_puddle", place), things.Place("teacup_broken", place));
        // It isn't there yet when the floor gives its things their shadows.
        broken.Add(new BlobShadow { IsFixed = true });
        var holder = Place("Teacup", place);
        var teacup = new Teacup
        {
            _Mug = things.Place("teacup", place),
            _BrokenMug = broken,
            _TeaPuddle = puddle.Get<MeshRenderer>()!,
        };
        holder.Add(teacup).Saved("Office_Teacup");
        ReachAnswer.PlaceWobble(teacup._Mug, size: 0.1f, "Collide_Glass_Light", swing: new Vector3(14, 0, 10));
    }
}
