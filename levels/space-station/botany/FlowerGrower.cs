using static SpaceStation;

/// <summary>By night the planter is given over to carrots, and this machine makes the flowers.</summary>
internal sealed class FlowerGrower(SpaceStation station) : RoomPart(station)
{
    public override void Build()
    {
        const float RAY_LENGTH = 0.45f; // metres

        var machine = Model.Load(BOTANY).Place("grower", Root);
        machine.Transform.SetLocalPose(new Vector3(-3.6f, 0, 2.05f), Rotations.Euler(0, 180, 0));
        LocalisedText.Place(machine.Part("grower_text").Transform, "Station_Grower", Palette.Ink, size: 0.04f, maxWidth: 0.26f);
        var pad = machine.Part("grower_pad").Transform;
        var seat = AttachRing.Place(
            pad,
            DozewellItems.GrowerPad.Name,
            Model.Load("common/controls").Place("attach_ring", pad).Transform,
            radius: 0.13f
        );
        (seat._mustBeActivated, seat._startActivated) = (true, true);
        var ray = machine.Part("grower_ray");
        var line = new Line
        {
            Width = 0.02f,
            ColorGradient = new(Color.Hex("#9BFF6A"), Color.Hex("#E8FFD0")),
            Shading = Shading.FLAT,
        };
        line.SetPoints(Vector3.Zero, -RAY_LENGTH * Vector3.UnitY);
        ray.Add(line);
        machine.Add(
            new PlantGrower
            {
                _Button = Controls.PlaceButton("button_small", machine.Part("grower_button").Transform, pushed: null),
                _SeedAttachPoint = seat,
                _LineRenderer = line,
                _Light = ray.Add(
                    new Light
                    {
                        Color = Color.Hex("#9BFF6A"),
                        Intensity = 1,
                        Range = 1.2f,
                    }
                ),
                _SpawnSunflower = SpawnSunflower,
            }
        );
        machine.OnlyInOvertime();
    }

    /// <summary>A full-grown flower. If all are in use, the first one is taken back.</summary>
    static AttachableItem? SpawnSunflower()
    {
        if (VXInstanceIDManager.GetComponentOnObject<SunflowerPool>(SunflowerPool.InstanceID) is not { } pool)
            return null;

        if (!pool.HasAvailableInstances())
        {
            // Taken off first: an item that is switched off where it is attached can't be attached again at once.
            pool._SunflowerInstances[0].AttachableItem.ForceDetach();
            pool.Despawn(pool._SunflowerInstances[0], immediately: true);
        }

        var sunflower = pool.Spawn();
        sunflower?.Grow(instantly: true);
        return sunflower?.AttachableItem;
    }
}
