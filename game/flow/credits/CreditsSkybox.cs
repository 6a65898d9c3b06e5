/// <summary>Keeps a sky at the same distance from every teleport point, by moving it while the screen is black.</summary>
internal sealed class CreditsSkybox : Component
{
    /// <summary>The sky is placed as it should look from this level's default starting point.</summary>
    internal required LevelData _CreditsLevel;

    Vector3 _offset;

    protected override void OnCreate()
    {
        if (VXTeleportManager.GetPoint(_CreditsLevel._defaultStartingPoint) is { } start)
            _offset = Transform.Position - start.Transform.Position;
    }

    protected override void OnEnable() => Hear(VXTeleportManager.OnTeleportFadedToBlack, Follow);

    void Follow(VXTeleportPoint? from, VXTeleportPoint to) => Transform.Position = to.Transform.Position + _offset;
}
