/// <summary>A leaf that the plant holds into a beam which would pass beside its head, so that the player sees what stops the light.</summary>
internal sealed class SunLeaf : Component
{
    const float SPEED = 4; // of the way left, a second
    const float HEAD_RADIUS = 0.42f; // metres, within which the flower itself is in the light
    const float HIDDEN = 0.06f; // metres from the head

    internal required BeamReflector[] _Mirrors;

    /// <summary>The flower, from which the stalk grows.</summary>
    internal required Transform _Head;

    internal required AlienPlant _Plant;

    /// <summary>One metre long, along its forward axis.</summary>
    internal required Transform _Stalk;

    internal required Transform _Leaf;

    Vector3 _reach;

    protected override void OnLate()
    {
        var origin = _Head.Position;
        var mirror = FindLight();
        var wanted = mirror is null ? default : mirror.End - origin;
        if (wanted.Length() < HEAD_RADIUS)
            wanted = default;

        _reach = Vector3.Lerp(_reach, wanted, Math.Min(1, SPEED * Time.Delta));
        var isOut = _reach.Length() > HIDDEN;
        (_Stalk.Object.ActiveSelf, _Leaf.Object.ActiveSelf) = (isOut, isOut);
        if (!isOut)
            return;

        _Stalk.SetPose(origin, Rotations.Look(_reach));
        _Stalk.LocalScale = new Vector3(1, 1, _reach.Length());
        // Behind the beam's end, with the palm towards it.
        var towardsLight = mirror is null ? _Leaf.Forward : (mirror.Transform.Position - origin - _reach).Normalized();
        _Leaf.SetPose(origin + _reach, Rotations.Look(towardsLight));
    }

    /// <summary>The mirror whose light the plant stops, if any.</summary>
    BeamReflector? FindLight()
    {
        foreach (var mirror in _Mirrors)
        {
            if (mirror.Lights(_Plant._SolarPanelBlocker.Object))
                return mirror;
        }

        return null;
    }
}
