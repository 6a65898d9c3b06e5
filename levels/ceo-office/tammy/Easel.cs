/// <summary>
/// The easel at the end of the sideboard that Tammy doesn't wipe. The chalkboard stands firm on it while it is scratched. Whoever has
/// reached for the sponge three times is shown its place.
/// </summary>
internal sealed class Easel(CEOOffice office, CEOOfficeTrainerCharacter tammy, Chalkboard chalkboard) : RoomPart(office)
{
    public override void Build()
    {
        var easel = Model.Load("ceo-office/furniture").Place("easel", Mark("sideboard_end", new Vector3(4.15f, 0.835f, 6.15f), yaw: -80));
        var holder = new SceneObject(OfficeItems.Easel.Name, easel.Part("easel_place").Transform);
        holder.Add(new SphereCollider { Radius = 0.15f, IsTrigger = true });
        holder.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Office_{holder.Name}") });
        var point = holder.Add(new ItemAttachPoint { _Data = OfficeItems.Easel });
        ReachAnswer.PlaceAt(point, size: 0.2f);

        var ghost = easel.Part("board_ghost");
        ghost.ActiveSelf = false;
        var spongeMissed = Channel("Office_SpongeMissed");
        ChannelRelay.On(tammy._SpongeGrabChecker.OnConditionsUpdated).Is(true).FromThirdFailure().Raise(spongeMissed);
        var isWaiting = When(
            "Office_EaselWaits",
            Heard(spongeMissed).Latched(),
            InState(chalkboard, Chalkboard.State.Free),
            Not(Attached(point)),
            InState(tammy, CEOOfficeTrainerCharacter.State.CleaningTable)
        );
        ChannelRelay.On(isWaiting.OnConditionsUpdated).Call(isMet => ghost.ActiveSelf = isMet);
    }
}
