/// <summary>The portal through which the CEO falls onto the desk.</summary>
internal sealed class CEOPortal(CEOOffice office) : RoomPart(office)
{
    /// <summary>
    /// The parts hang on each other in a set way: the whirl on the portal's mark, the hole on the
    /// whirl, and the light on the mark.
    /// </summary>
    public override void Build()
    {
        var portal = Mark("Portal", new Vector3(-0.72f, 2.95f, 7.7f), 180);
        var whirl = new ParticleSystem
        {
            Look = ParticleLook.Luminous,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.62f,
                IsHollow = true,
            },
            Rate = 45,
            IsLooping = true,
            PlaysOnEnable = false,
            Lifetime = new(0.5f, 1),
            Speed = new(0.1f, 0.6f),
            Drag = 1,
            Size = new(0.03f, 0.08f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.2f, 1), (1, 0)),
            Sprites = [Sprite.SPARKLE, Sprite.DOT],
            Palette = [Color.Hex("#F2C6FF"), Color.Hex("#C58CFF"), Color.Hex("#8E4FD8")],
        };
        Place("Whirl of the portal", portal, whirl);
        // The hole must hang on the whirl, because CEOOfficePortal scales the particle system's
        // object. Placed on the mark instead, it would stay at full size and in view while the
        // portal is closed.
        var hole = Model.Load("ceo-office/storm").Place("portal", whirl.Transform);
        var swirl = hole.Part("portal_swirl");
        swirl.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new Vector3(0, 0, 360),
                _loopTimeOrSpeed = 2.4f,
            }
        );
        // The component reads this intensity as its full brightness when it is created, then dims
        // the light to 0. Change the portal's brightness here.
        var light = new Light
        {
            Color = Color.Hex("#D79BFF"),
            Intensity = 1,
            Range = 3.5f,
        };
        // The particle controller and the light are made while this component is being set up, so
        // both exist before it is added. Neither the whirl nor its controller starts by itself;
        // the portal opens on PortalAppear.
        portal.Object.Add(
            new CEOOfficePortal
            {
                _ParticleController = portal.Object.Add(new ParticleSystemController { _ParticleSystem = whirl, _startEnabled = false }),
                _Light = Place("Portal light", portal).Add(light),
                _Listeners = { OnAppear = OfficeChannels.PortalAppear, OnDisappear = OfficeChannels.PortalDisappear },
            }
        );
    }
}
