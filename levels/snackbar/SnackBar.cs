using Vorlix.Locomotion;

/// <summary>The snack bar behind the classroom's arch, where the player works a first shift.</summary>
/// <param name="classroom">Already built. The snack bar shares its floor and its teleport region.</param>
internal sealed class SnackBar(Classroom classroom) : SceneBuilder
{
    public override void Build()
    {
        classroom.PlaceTeleportPoint("Snacks", new Vector3(2.1f, 0, 3.1f), new Outlook { Pitch = 2 });
        VXTeleportPointData.LinkAll([.. classroom.TeleportPoints]);
    }
}
