/// <summary>
/// Fades the body out once it is in the way of a player who looks down: in a crouch, and when it hides something that a hand could take. It
/// comes back once the player has looked up, out of sight, or has gone elsewhere. An open fanny pack is what the player looks at, and stays.
/// </summary>
internal sealed class BodyOcclusion : Component
{
    const float FADE_SPEED = 3; // opacity per second

    /// <summary>The sine of the downward pitch from which the body is in view.</summary>
    const float MIN_LOOK_DOWN = 0.6f;

    /// <summary>The share of the standing height below which the player is crouching.</summary>
    const float CROUCH_HEIGHT = 0.85f;

    // Metres from the hips: the radius of the body, and of the floor area that it can hide.
    const float WAIST_RADIUS = 0.25f,
        SEARCH_RADIUS = 0.75f;

    /// <summary>Metres to which the hips stray when the player bows or turns. Farther away is another place.</summary>
    const float STANCE_RADIUS = 0.35f;

    readonly Collider[] _found = new Collider[32];
    readonly List<Renderer> _parts = [];
    uint _layers;
    float _opacity = 1;
    bool _isInTheWay;

    // The hips when the body was in the way first.
    Vector3 _fadePlace;

    /// <summary>Makes a part of the body fade along.</summary>
    public void Fade(Renderer part) => _parts.Add(part);

    protected override void OnCreate() => _layers = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH);

    protected override void OnLate()
    {
        var player = Player.instance!;
        var head = player.Head.Transform;
        var wasInTheWay = _isInTheWay && Vector3.Distance(player.Hips.Position with { Y = 0 }, _fadePlace) < STANCE_RADIUS;
        _isInTheWay =
            -head.Forward.Y > MIN_LOOK_DOWN
            && player._FannyPack is not { IsOpen: true }
            && (
                wasInTheWay
                || player.Transform.PointToLocal(head.Position).Y < CROUCH_HEIGHT * Headset.STANDING_HEIGHT
                || HidesAnything(player)
            );
        if (!wasInTheWay)
            _fadePlace = player.Hips.Position with { Y = 0 };

        var opacity = Scalars.Towards(_opacity, _isInTheWay ? 0 : 1, FADE_SPEED * Time.UnscaledDelta);
        if (opacity == _opacity)
            return;

        _opacity = opacity;
        foreach (var part in _parts)
            part.Properties.Set(ShaderProperty.VISIBILITY, opacity);
    }

    bool HidesAnything(Player player)
    {
        var (eyes, hips, scale) = (player.Head.Transform.Position, player.Hips.Position, player.Transform.Scale.Y);
        var count = Space.FindInCapsule(
            hips,
            hips with
            {
                Y = player.Transform.Position.Y,
            },
            SEARCH_RADIUS * scale,
            _found,
            _layers,
            TriggerMode.Ignore
        );
        foreach (var collider in _found.AsSpan(0, count))
        {
            var bounds = collider.Bounds;
            if (bounds.Centre.Y > hips.Y || collider.Transform.IsSelfOrDescendantOf(player.Transform))
                continue;

            // A large thing, such as a window in the floor, may be hidden in part.
            var nearest = bounds.ClosestPoint(hips with { Y = bounds.Centre.Y });
            var sightAtHips = Vector3.Lerp(eyes, nearest, (eyes.Y - hips.Y) / (eyes.Y - nearest.Y));
            if (
                Vector3.Distance(sightAtHips, hips) < WAIST_RADIUS * scale
                && VXInteractiveObjectManager.GetInteractiveObjectFromCollider(collider)?.HasInteractor() == false
            )
                return true;
        }

        return false;
    }
}
