/// <summary>
/// Has a hand with flies wait beside the frog's face. On the face it would hide him, and his tongue.
/// </summary>
internal sealed class FlyOffering : Component, ITouchZone
{
    internal required FrogCharacter _Frog;

    /// <summary>Low and to the player's right.</summary>
    internal required Transform _PalmPlace;

    Collider _zone = null!;

    public Vector3? PalmPlace => _PalmPlace.Position;

    protected override void OnCreate() => _zone = Object.Get<Collider>()!;

    protected override void OnTick() => _zone.Enabled = _Frog.WantsToLick;
}
