namespace Vorlix;

internal static class VXTransformExtensions
{
    public static void ResetLocalPositionAndRotation(this Transform t) => t.SetLocalPose(Vector3.Zero, Quaternion.Identity);

    /// <summary>Its size in the world stays as it was.</summary>
    public static void MakeZeroedChildOf(this Transform t, Transform parent)
    {
        t.SetParent(parent);
        t.ResetLocalPositionAndRotation();
    }

    /// <summary>Turns the billboard's back to the player, which is where its picture is.</summary>
    public static void FaceCamera(this Transform billboard) =>
        billboard.LookAt(2 * billboard.Position - VXCameraRig.instance.GetCenter().Position);
}
