/*
 * Bundles what a physics query needs with the places its results go. Being a struct, it is copied
 * on assignment: a copy has its own origin and distances but shares the buffer arrays.
 */
namespace Vorlix;

/// <summary>Parameters and result buffers of a physics query. The owning component allocates the buffers.</summary>
internal struct RaycastSettings
{
    internal Transform? _Origin;
    internal float _distance;
    internal float _radius;
    internal uint _LayerMask;
    internal TriggerMode _QueryTriggers;

    public RaycastHit HitData;
    public RaycastHit[]? HitDataBuffer;

    public readonly Transform? Origin => _Origin;
    public readonly float Distance => _distance;
    public readonly float Radius => _radius;
    public readonly uint LayerMask => _LayerMask;
    public readonly TriggerMode QueryTriggers => _QueryTriggers;

    public Collider[]? ColliderBuffer { get; set; }
    public HitObjectData[]? HitObjectBuffer { get; set; }

    /// <summary>
    /// Changes only the instance it is called on, so call it on the stored field and not on a copy.
    /// </summary>
    public void OverrideOrigin(Transform origin) => _Origin = origin;

    /// <summary>An object or rigid body that was hit, with ids for comparing hits.</summary>
    public struct HitObjectData
    {
        public SceneObject? sceneObject;
        public int sceneObjectID;
        public Body? rigidbody;
        public int rigidbodyID;

        public HitObjectData(Body rb, int rbID) => (rigidbody, rigidbodyID) = (rb, rbID);

        public HitObjectData(SceneObject obj, int objID) => (sceneObject, sceneObjectID) = (obj, objID);

        /// <summary>
        /// A missing object or body gets id 0, so two hits that both lack a body have equal
        /// rigidbody ids.
        /// </summary>
        public HitObjectData(SceneObject? obj, Body? rb)
        {
            (sceneObject, sceneObjectID) = (obj, obj?.Id ?? 0);
            (rigidbody, rigidbodyID) = (rb, rb?.Id ?? 0);
        }
    }
}
