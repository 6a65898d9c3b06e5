namespace Vorlix;

internal static class VXTransformExtensions
{
    public static void ResetLocalPositionAndRotation(this Transform t) => t.SetLocalPose(Vector3.Zero, Quaternion.Identity);

    /// <summary>Reparents the transform and resets its local position and rotation. Its world scale is kept.</summary>
    public static void MakeZeroedChildOf(this Transform t, Transform parent)
    {
        t.SetParent(parent);
        t.ResetLocalPositionAndRotation();
    }

    /// <summary>Points the billboard's forward axis away from the camera, since its visible face is on the back.</summary>
    public static void FaceCamera(this Transform billboard) =>
        billboard.LookAt(2 * billboard.Position - VXCameraRig.instance.GetCenter().Position);
}
