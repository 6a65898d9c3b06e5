/// <summary>A curtain of force that turns back the things on its list.</summary>
internal sealed class Forcefield : VXObjectBase
{
    internal required ForcefieldBoundedObject[] _BoundedObjects;
    internal required ReturnRegion _ReturnRegion;

    int[] _boundObjectRBIDs = [];
    Bounds _returnBounds;

    protected override void OnCreate()
    {
        _boundObjectRBIDs = Array.ConvertAll(_BoundedObjects, static bounded => bounded._Rigidbody.Id);
        _returnBounds = Bounds.FromCentre(_ReturnRegion._Bounds.Centre + _ReturnRegion._Center.Position, _ReturnRegion._Bounds.Size);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (contact.Body is not { } body || Array.IndexOf(_boundObjectRBIDs, body.Id) is not (>= 0 and var index))
            return;

        var stray = _BoundedObjects[index];
        stray.ReturnToPlayArea(_returnBounds, _returnBounds.ClosestPoint(stray.Transform.Position), contact.RelativeVelocity);
    }

    /// <param name="_Center">The world position to which the bounds are relative.</param>
    internal sealed record ReturnRegion(Transform _Center, Bounds _Bounds);
}
