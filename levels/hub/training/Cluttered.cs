using Vorlix.Locomotion;

/// <summary>Nobody gets to a place where something stands. Once it is cleared, the way is open.</summary>
internal sealed class Cluttered : Component
{
    const float EVERY = 0.2f;                 // seconds

    static readonly Vector3 _room = new(0.5f, 1.6f, 0.5f);

    readonly Collider[] _found = new Collider[1];
    VXTeleportPoint _point = null!;
    uint _things;

    protected override void OnCreate()
    {
        _point = Object.Get<VXTeleportPoint>()!;
        _things = Layers.Mask(GameLayers.INTERACTABLE);
        CallEvery(Look, EVERY, first: 0);
    }

    void Look()
    {
        var isFree = Space.FindInBox(Transform.Position + new Vector3(0, 0.05f + _room.Y / 2, 0), _room, Quaternion.Identity, _found, _things) == 0;
        _point.SetPointAccessibility(isFree ? VXTeleportPoint.Accessibility.Available : VXTeleportPoint.Accessibility.Blocked);
    }
}
