/// <summary>Describes a collision with a character's body.</summary>
internal record struct BodyCollisionPayload
{
    public Contact collisionInfo;

    /// <summary>Height of the hit: 0 at the feet, 1 at the top of the head.</summary>
    public float normalizedHitHeight;

    /// <summary>Direction of the hit in the horizontal plane.</summary>
    public Vector2 normalizedPlanarHitDirection;

    public float normalizedHitSpeed;
}
