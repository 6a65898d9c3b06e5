using Vorlix;
using static NamedAssets;

// The keypad, and the reactor behind its door.
internal sealed partial class SpaceStation
{
    /// <summary>The object with the <see cref="ReactorRoomAccessPanel"/>, whose code the window and the hidden symbols show.</summary>
    public static VXInstanceIDData AccessPanelID => Asset<VXInstanceIDData>("SpaceStation_AccessPanel");

    void PlaceReactor()
    {
    }
}
