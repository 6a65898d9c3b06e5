/// <summary>Builds one floor of a level: a room with an elevator landing. The floor number sets both position and label.</summary>
internal abstract class FloorBuilder : RoomBuilder
{
    // Metres. Beyond the far clip plane, so that no floor is drawn from another.
    const float FLOOR_SPACING = 192;

    CabinLinks _cabinLinks = null!;

    /// <summary>The teleport point inside the cabin, shared by all floors.</summary>
    public static VXTeleportPointData CabinPoint => TeleportPoint("Elevator");

    /// <summary>The cabin's pose when it stops at this floor.</summary>
    public Transform ElevatorAnchor => Locator("elevator_place");

    protected Landing Landing { get; private set; } = null!;

    /// <summary>The teleport point in front of the landing doors.</summary>
    protected abstract VXTeleportPointData EntryPoint { get; }

    /// <inheritdoc cref="Landing.WallExtent"/>
    protected virtual float LandingWallExtent => 6;

    /// <summary>The light of each pendant lamp. 1 to 2 makes a pool of light below it.</summary>
    protected virtual float LampIntensity => 0.3f;

    /// <summary>Side by side, with the ground at height 0: characters measure a hit by its height in the world.</summary>
    protected override Vector3 Origin => OriginOf(Data);

    /// <summary>Where a floor stands in the world, for another that is moved there.</summary>
    protected static Vector3 OriginOf(FloorData floor) => new(floor.FloorNumber * FLOOR_SPACING, 0, 0);

    protected override IReadOnlyList<Floor.ElevatorLocationData> PlaceElevatorStops()
    {
        Landing = Root.Object.Add(
            new Landing
            {
                LeftDoor = Locator("door_left"),
                RightDoor = Locator("door_right"),
                Shaft = Locator("shaft").Object,
                WallExtent = LandingWallExtent,
            }
        );
        _cabinLinks = Root.Object.Add(new CabinLinks { WaysIn = TeleportPoints });
        Locator("floor_display_text").Object.Add(new FloorDisplay { Size = new Vector2(0.95f, 0.34f) });
        return [new(ElevatorAnchor, EntryPoint)];
    }

    /// <summary>
    /// Links the points of the room in front of the elevator to each other, and lets the player leave the cabin for them. Every point of
    /// the floor leads into it.
    /// </summary>
    protected void LinkWithCabin(params VXTeleportPointData[] points)
    {
        VXTeleportPointData.LinkAll(points);
        _cabinLinks.WaysOut = points;
    }

    /// <summary>Plays a loop while the player is on this floor or in the cabin before it. Place the teleport points first.</summary>
    /// <param name="quietPoints">Those with a room tone of their own.</param>
    protected SceneObject PlaceAmbience([SoundName] string sound, params VXTeleportPointData[] quietPoints) =>
        Place(sound, new AmbianceSource { _audioClipName = sound, _activePoints = [.. TeleportPoints.Except(quietPoints), CabinPoint] });

    /// <summary>Turns the named pendants into swinging lamps that sway when the cabin arrives or departs.</summary>
    protected void PlaceLamps(params ReadOnlySpan<string> pendants)
    {
        foreach (var name in pendants)
        {
            var (lamp, _) = SwingingLamp.AddTo(Locator(name), LampIntensity);
            Landing.Shaken.AddCallback(() => lamp.Push(new Vector3(0.02f, 0, 0.035f)));
        }
    }
}
