/// <summary>Reports each tick in which a player's own smoke reaches somebody's face.</summary>
internal static class SmokeWatcher
{
    /// <param name="radius">Metres around the centre.</param>
    public static ChannelRelay<float> Place(Transform body, float radius, Vector3 centre = default)
    {
        var air = new SceneObject("Air", body);
        air.Add(
            new SphereCollider
            {
                Radius = radius,
                Centre = centre,
                IsTrigger = true,
            }
        );
        // Smoke looks for colliders that nothing else touches.
        air.SetLayer(GameLayers.NO_COLLISION);
        return ChannelRelay.On(air.Add(new SmokableProperty()).OnSmoked);
    }
}
