/// <summary>Something has struck a character's body.</summary>
internal record struct BodyCollisionPayload
{
    public Contact collisionInfo;

    /// <summary>0 at the feet, 1 at the top of the head.</summary>
    public float normalizedHitHeight;

    /// <summary>As seen from above.</summary>
    public Vector2 normalizedPlanarHitDirection;

    public float normalizedHitSpeed;
}
