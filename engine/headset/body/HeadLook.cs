namespace Engine;

/// <summary>
/// Where the head looks, and where the body faces. Around the player's feet the body stays behind, and the mouse moves the view over the
/// floor as over a map: if the body turned along at once, a thing beside the feet would only circle the crosshair. It follows a moment later,
/// so that the picture comes level. Farther up the body faces wherever the head looks.
/// </summary>
/// <param name="BodyYaw">Degrees to the right of room forward.</param>
/// <param name="Glance">Degrees by which the head is turned out of the body's way ahead: to the right, and down.</param>
internal readonly record struct HeadLook(float BodyYaw, Vector2 Glance)
{
    const float MAX_PITCH = 89; // degrees up or down
    const float MAX_GLANCE = 28; // degrees to either side, while the body must stay

    // Degrees from straight down: up to the first the body stays, and from the second on it faces where the head looks.
    const float BODY_STAYS = 20,
        BODY_FOLLOWS = 40;

    const float FOLLOW_RATE = 3; // per second

    const float STEP = 1; // degrees

    public float Yaw => BodyYaw + Aside;

    /// <summary>In degrees; positive looks down.</summary>
    public float Pitch => 90 - FromFeet.Length();

    public Quaternion Rotation => Rotations.Euler(Pitch, Yaw, Aside);

    /// <summary>Degrees from straight down, on the map of the floor: to the right of the body, and ahead.</summary>
    Vector2 FromFeet => new(Glance.X, 90 - Glance.Y);

    /// <summary>Degrees between the ways that body and head face.</summary>
    float Aside => float.RadiansToDegrees(MathF.Atan2(FromFeet.X, FromFeet.Y));

    /// <summary>Turns the head to the right and down, by its own yaw and pitch.</summary>
    public HeadLook Turn(Vector2 degrees) =>
        degrees == Vector2.Zero ? this : Facing(Yaw + degrees.X, Math.Clamp(Pitch + degrees.Y, -MAX_PITCH, MAX_PITCH), Aside);

    /// <summary>Moves what is in the middle of the picture to the right and down, as the mouse does.</summary>
    /// <param name="degrees">To the right and down.</param>
    /// <param name="isBodyStill">The body doesn't turn, so the head doesn't get far.</param>
    public HeadLook Move(Vector2 degrees, bool isBodyStill)
    {
        var look = this;
        // In small steps: while the body follows, the picture turns under the crosshair.
        var steps = MathF.Ceiling(Math.Max(MathF.Abs(degrees.X), MathF.Abs(degrees.Y)) / STEP);
        for (var i = 0; i < steps; i++)
            look = isBodyStill ? look.WithGlance(degrees / steps, MAX_GLANCE) : look.Step(degrees / steps);

        return look;
    }

    /// <summary>Has the body follow the head, around what the player looks at.</summary>
    public HeadLook Follow(float seconds)
    {
        const float LEVEL = 0.1f; // degrees
        return Aside == 0 ? this : Facing(Yaw, Pitch, MathF.Abs(Aside) < LEVEL ? 0 : Aside * MathF.Exp(-FOLLOW_RATE * seconds));
    }

    /// <summary>Turns the head alone, out of the body's way ahead or back.</summary>
    public HeadLook WithGlance(Vector2 degrees, float maxAside = 90) =>
        this with
        {
            Glance = new(Math.Clamp(Glance.X + degrees.X, -maxAside, maxAside), Math.Clamp(Glance.Y + degrees.Y, -MAX_PITCH, MAX_PITCH)),
        };

    HeadLook Step(Vector2 degrees)
    {
        // Degrees from straight down, from which on the mouse turns head and body by just as much as it moves. The map joins on without a jump.
        const float OFF_THE_MAP = 180 / MathF.PI;
        if (FromFeet.Length() > OFF_THE_MAP)
            return Turn(degrees);

        var moved = WithGlance(degrees);
        return Facing(moved.Yaw, moved.Pitch, moved.Aside);
    }

    /// <summary>Looks there, with the body turned as far as it must.</summary>
    static HeadLook Facing(float yaw, float pitch, float aside)
    {
        var fromFeet = 90 - pitch;
        var maxAside = 90 * Math.Clamp((BODY_FOLLOWS - fromFeet) / (BODY_FOLLOWS - BODY_STAYS), 0, 1);
        aside = Math.Clamp(aside, -maxAside, maxAside);
        var (right, ahead) = MathF.SinCos(float.DegreesToRadians(aside));
        return new(Scalars.Wrap(yaw - aside, 360), new Vector2(right * fromFeet, 90 - ahead * fromFeet));
    }
}
