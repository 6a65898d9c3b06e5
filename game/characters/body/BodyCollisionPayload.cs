/// <summary>Describes a collision with a character's body.</summary>
internal record struct BodyCollisionPayload
{
    public Contact collisionInfo;

    /// <summary>Height of the hit: 0 at the feet, 1 at the top of the head.</summary>
    public float normalizedHitHeight;

    /// <summary>World X and Z of the unit direction from the body to the contact point.</summary>
    public Vector2 normalizedPlanarHitDirection;

    /// <summary>Relative speed, 0 to 1 of <see cref="BodyCollision.MAX_HIT_SPEED"/>.</summary>
    public float normalizedHitSpeed;
}
