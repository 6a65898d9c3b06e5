/// <summary>
/// Photos on the cabin's wall, from the daycare: one of each creature that has gone down the level's chute. A new one comes out of the
/// chute, and hangs before the player for a moment, in rays of light.
/// </summary>
internal sealed class ArrivalPhotos : Component
{
    const float SHOW_TIME = 2.2f; // seconds
    const float RISE_TIME = 0.35f; // seconds
    const float HANG_TIME = 0.5f; // seconds
    const float SHOWN_SCALE = 1.15f;
    const float CREATURE_SCALE = 0.78f;
    const int MAX_PHOTOS = 5;
    const float FESTIVITY = 0.75f; // more turns the walls orange
    const float GLOW = 1.5f; // the light's intensity

    [SoundName]
    const string HUNG = "Daycare_Nametag";

    // Over the chute's lid, in the chute's own space.
    static readonly Vector3 _slot = new(0, 1.08f, 0.02f),
        _shown = new(0, 1.285f, 0.12f);

    static readonly Quaternion _facingPlayer = Rotations.Euler(36, 180, 0);

    readonly Dictionary<ZedAveveData, Transform> _places = [];

    /// <summary>On the photo that is shown.</summary>
    readonly Light _glow = new()
    {
        Color = Color.Hex("#FFC27A"),
        Range = 1.9f,
        Intensity = 0,
        Enabled = false,
    };

    internal required Transform _Chute;

    /// <summary>Where the photos hang, in the order of the roster.</summary>
    internal required IReadOnlyList<Transform> _Places;

    public static ArrivalPhotos Place(SceneObject fittings) =>
        fittings.Add(
            new ArrivalPhotos
            {
                _Chute = fittings.Part("chute_place").Transform,
                _Places = [.. Enumerable.Range(0, MAX_PHOTOS).Select(i => fittings.Part($"photo_place_{i}").Transform)],
            }
        );

    protected override void OnCreate()
    {
        var creatures = Creatures.Roster.LivingIn(LevelManager.instance?.ActiveLevel);
        foreach (var (creature, place) in creatures.Zip(_Places))
            _places[creature] = place;

        new SceneObject("Glow", _Chute) { Transform = { LocalPosition = _shown + new Vector3(0, 0.3f, 0.3f) } }.Add(_glow);
    }

    protected override void OnEnable() => Hear(ZedAveveChute.OnDuvuvDeposited, OnDeposited);

    protected override void OnStart()
    {
        foreach (var (creature, place) in _places)
        {
            if (creature.IsCollected)
                PlacePhoto(creature, place);
        }
    }

    void OnDeposited(ZedAveveBase creature)
    {
        if (_places.TryGetValue(creature.Data, out var place))
            StartRoutine(Present(PlacePhoto(creature.Data, place), place));
    }

    IEnumerator Present(Transform photo, Transform place)
    {
        photo.SetPose(_Chute.PointToWorld(_slot), _Chute.Rotation * _facingPlayer);
        photo.LocalScale = new Vector3(0.2f);
        var rays = Model.Load("creatures/photo").Place("photo_rays", photo).Transform;
        rays.LocalPosition = new Vector3(0, 0, 0.012f);
        Tween.PunchScale(rays, new Vector3(0.15f), RISE_TIME + SHOW_TIME);
        Celebrate(FESTIVITY, RISE_TIME);
        // In the cabin's space, for it may be under way.
        Tween.Scale(photo, SHOWN_SCALE, RISE_TIME).Ease(Ease.OutBack);
        yield return Tween.LocalPosition(photo, place.PointToLocal(_Chute.PointToWorld(_shown)), RISE_TIME).Ease(Ease.OutBack);
        yield return VXYielders.WaitForSeconds(SHOW_TIME);

        Celebrate(0, 2 * HANG_TIME);
        Tween.Scale(rays, 0, HANG_TIME).OnComplete(rays.Object.Destroy);
        Tween.Scale(photo, 1, HANG_TIME);
        Tween.LocalRotation(photo, Quaternion.Identity, HANG_TIME);
        yield return Tween.LocalPosition(photo, Vector3.Zero, HANG_TIME).Ease(Ease.InOutQuad);
        VXAudioManager.PlaySound3DAtTransform(HUNG, photo);
    }

    void Celebrate(float festivity, float seconds)
    {
        Tween
            .Value(_glow.Intensity, festivity > 0 ? GLOW : 0, seconds, value => (_glow.Intensity, _glow.Enabled) = (value, value > 0))
            .Target(_glow);
        if (ElevatorManager.ActiveElevator?.Object.Get<ElevatorLighting>() is { } lighting)
            Tween.Value(lighting.Festivity, festivity, seconds, value => lighting.Festivity = value).Target(lighting);
    }

    static Transform PlacePhoto(ZedAveveData creature, Transform place)
    {
        var photo = Model.Load("creatures/photo").Place("photo", place);
        CreaturePrint.Place(creature, photo.Part("photo_floor").Transform, CREATURE_SCALE);
        var caption = new Text
        {
            Content = creature.LocalizedName,
            Size = 0.032f,
            TextColor = Palette.Ink,
        };
        photo.Part("photo_name").Add(caption);
        return photo.Transform;
    }
}
