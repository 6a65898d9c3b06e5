using Vorlix;

/// <summary>
/// Turns a part of the player translucent while it covers what the player looks at. It changes nothing but the picture.
/// A skinned mesh is tested bone by bone, any other by its bounds.
/// </summary>
internal class SeeThrough : Component
{
    /// <summary>The usual opacity when fully faded.</summary>
    public const float MIN_OPACITY = 0.35f;

    const float FADE_SPEED = 5;             // opacity per second

    internal required Renderer _Renderer;
    internal float _minOpacity = MIN_OPACITY;

    public float Opacity { get; private set; } = 1;

    protected override void OnLate()
    {
        var maxChange = FADE_SPEED * Time.UnscaledDelta;
        var opacity = Math.Clamp(CoversTarget() ? _minOpacity : 1, Opacity - maxChange, Opacity + maxChange);
        if (opacity == Opacity)
            return;

        Opacity = opacity;
        _Renderer.Properties.Set(ShaderProperty.VISIBILITY, opacity);
    }

    /// <summary>The distance at which the line of sight enters the renderer, or infinity if it passes by.</summary>
    protected virtual float Raycast(Vector3 eye, Vector3 gaze)
    {
        if (_Renderer is not SkinnedRenderer { Bones: { Count: > 0 } bones } skin)
            return DistanceTo(_Renderer.Bounds, eye, gaze);

        var nearest = float.PositiveInfinity;
        for (var i = 0; i < bones.Count; i++)
            nearest = Math.Min(nearest, DistanceTo(skin.GetBoneBounds(bones[i]), bones[i].PointToLocal(eye), bones[i].VectorToLocal(gaze)));

        return nearest;
    }

    protected virtual bool CoversTarget()
    {
        var head = VXCameraRig.instance.GetCenter();
        var distance = Raycast(head.Position, head.Forward);
        // What lies in front, such as the held item, is the target itself.
        return float.IsFinite(distance) && !Space.Raycast(head.Position, head.Forward, distance, out _, GameLayers.Scenery, TriggerMode.Ignore);
    }

    static float DistanceTo(Bounds box, Vector3 origin, Vector3 direction) =>
        !box.IsEmpty && box.Raycast(origin, direction, out var distance) ? distance : float.PositiveInfinity;
}
