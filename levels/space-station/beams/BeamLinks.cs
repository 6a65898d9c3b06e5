using static SpaceStation;

/// <summary>
/// Builds a beam of sunlight out of links, each of which throws a ray at the next: a hole that lets the sun in, mirrors, and a solar panel.
/// </summary>
/// <param name="room">The parent of the rays.</param>
/// <param name="ray">The ray's node in the model.</param>
/// <param name="scale">Of the spot of light at a ray's end.</param>
internal sealed class BeamLinks(Transform room, string ray, float scale = 1)
{
    /// <summary>Places what lets the sun in.</summary>
    public BeamReflector PlaceSun(string name, Transform place)
    {
        // The ray leaves a little before the link, as it does from a mirror's glass.
        var link = new SceneObject(name, place);
        var origin = new SceneObject("Ray", link.Transform).Transform;
        origin.LocalPosition = 0.03f * Vector3.UnitZ;
        return AddRay(link, origin);
    }

    public BeamReflector AddMirror(SceneObject mirror) => AddRay(mirror, mirror.Transform);

    /// <summary>Makes a solar panel of the object, in which the beam ends.</summary>
    /// <param name="lit">Tells whether the beam is on the panel.</param>
    public static BeamReflector AddPanel(SceneObject panel, BoolEventData lit)
    {
        panel.Add(new Body { IsKinematic = true });
        var end = panel.Add(new BeamReflector());
        panel.Add(new SolarPanel { _BeamReflector = end, _Delegates = { OnSunlightReceivedUpdated = lit } });
        return end;
    }

    /// <summary>Sets the order in which the links pass the light on.</summary>
    public static void Chain(params ReadOnlySpan<BeamReflector> links)
    {
        for (var i = 1; i < links.Length; i++)
            (links[i - 1]._NextReflector, links[i]._PreviousReflector) = (links[i], links[i - 1]);
    }

    BeamReflector AddRay(SceneObject link, Transform origin)
    {
        const float LENGTH = 12; // metres

        var beam = Model.Load(BEAMS).Place(ray, room);
        var spot = new SceneObject("Spot", beam.Transform).Add(
            new Light
            {
                Color = Color.Hex("#FFE9A8"),
                Intensity = 0.5f * scale,
                Range = 1,
            }
        );
        var end = Model.Load(BEAMS).Place("beam_spot", spot.Transform).Transform;
        (end.LocalPosition, end.LocalScale) = (BeamReflector.POINT_LIGHT_OFFSET * Vector3.UnitZ, new Vector3(scale));
        return link.Add(
            new BeamReflector
            {
                _BeamRenderer = beam.Get<MeshRenderer>(),
                _PointLight = spot,
                _RaycastSettings = new()
                {
                    _Origin = origin,
                    _distance = LENGTH,
                    _LayerMask = GameLayers.Scenery,
                    _QueryTriggers = TriggerMode.Ignore,
                },
            }
        );
    }
}
