internal sealed partial class PantsWaist
{
    /// <summary>The centre and size of the area that the joints enclose.</summary>
    internal sealed class OpeningData(Transform band, PantsWaistJoint[] joints)
    {
        public Transform Center { get; } = new SceneObject("FannyPackOpeningCenter", band.Parent).Transform;

        /// <summary>Along the band's axes.</summary>
        public Vector3 Size { get; private set; }

        public Vector3 Extents => Size / 2;

        /// <summary>
        /// Reads the joints' current poses, so UpdatePose calls it only after it has moved them
        /// all. Until the next call, Size keeps its last value.
        /// </summary>
        public void Update()
        {
            var (sum, bounds) = (Vector3.Zero, Bounds.EMPTY);
            foreach (var joint in joints)
            {
                sum += joint.Transform.Position;
                // Local, unlike the sum: in world space the size would change whenever the pack
                // turns.
                bounds = bounds.Including(joint.Transform.LocalPosition);
            }

            // The mean of the joints, not the middle of their bounds: joints at 0, 0 and 3 give 1,
            // not 1.5. It needs at least one joint.
            Center.SetPose(sum / joints.Length, band.Rotation);
            Size = bounds.Size;
        }
    }
}
