namespace Engine;

/// <summary>
/// Where the head looks, and where the body faces. The mouse turns both about the upright axis and tilts the head, by the same angle wherever
/// the player looks. Only over the open pack the body stays, and the mouse moves the view as over a map: the pack is so near below the eyes
/// that its wells would only circle the crosshair.
/// </summary>
/// <param name="BodyYaw">Degrees to the right of room forward.</param>
/// <param name="Glance">Degrees by which the head is turned out of the body's way ahead: to the right, and down.</param>
internal readonly record struct HeadLook(float BodyYaw, Vector2 Glance)
{
    const float MAX_PITCH = 89; // degrees up or down
    const float MAX_GLANCE = 28; // degrees to either side

    public float Yaw => BodyYaw + Aside;

    /// <summary>In degrees; positive looks down.</summary>
    public float Pitch => 90 - FromFeet.Length();

    public Quaternion Rotation => Rotations.Euler(Pitch, Yaw, Aside);

    /// <summary>Degrees from straight down, on the map of the floor: to the right of the body, and ahead.</summary>
    Vector2 FromFeet => new(Glance.X, 90 - Glance.Y);

    /// <summary>Degrees between the ways that body and head face.</summary>
    float Aside => float.RadiansToDegrees(MathF.Atan2(FromFeet.X, FromFeet.Y));

    /// <summary>Turns head and body to the right, and the head down.</summary>
    public HeadLook Turn(Vector2 degrees) =>
        new(Scalars.Wrap(BodyYaw + degrees.X, 360), Glance with { Y = ClampPitch(Glance.Y + degrees.Y) });

    /// <summary>Turns the head alone, out of the body's way ahead or back.</summary>
    /// <param name="degrees">To the right and down in the picture.</param>
    public HeadLook TurnAlone(Vector2 degrees) =>
        this with
        {
            Glance = new(Math.Clamp(Glance.X + degrees.X, -MAX_GLANCE, MAX_GLANCE), ClampPitch(Glance.Y + degrees.Y)),
        };

    static float ClampPitch(float degrees) => Math.Clamp(degrees, -MAX_PITCH, MAX_PITCH);
}
