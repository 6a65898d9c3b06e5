/// <summary>The fisherman's rod, which lies in the boat while he doesn't hold it.</summary>
internal sealed class FishingPole : VXObjectBase
{
    internal required VXInstanceIDData _FishingBoatID;
    internal required CharacterData _FishermanData;
    internal required TransformSettings _BoatAttachSettings,
        _FishermanHandAttachSettings;

    FishermanCharacter _Fisherman = null!;
    FishingBoat _FishingBoat = null!;

    public void AttachToFisherman() =>
        AttachTo(_Fisherman.BodyRefs.GetBodyPart(BodyReferences.Part.HandRight)!, _FishermanHandAttachSettings);

    /// <summary>
    /// Also runs when the rod may lie here already, as when the water changes or the fisherman is
    /// hidden; it then sets the same parent and pose again.
    /// </summary>
    public void AttachToBoat() => AttachTo(_FishingBoat.ArtContainer, _BoatAttachSettings);

    protected override void OnCreate()
    {
        // Both are looked up before OnStart, which needs the boat to lay the rod in it.
        _Fisherman = CharacterManager.GetCharacter<FishermanCharacter>(_FishermanData)!;
        _FishingBoat = VXInstanceIDManager.GetComponentOnObject<FishingBoat>(_FishingBoatID)!;
    }

    protected override void OnStart() => AttachToBoat();

    void AttachTo(Transform parent, TransformSettings pose)
    {
        // The parent comes first, because the pose that follows is local to it.
        Transform.SetParent(parent);
        Transform.SetLocalPose(pose.Position, pose.Rotation);
        Transform.MarkTeleport();
    }
}
