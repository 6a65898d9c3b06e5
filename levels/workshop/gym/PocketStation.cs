/// <summary>The fanny pack: five things of very different sizes for its four wells. A lamp lights while any of them is in there.</summary>
internal sealed class PocketStation : WorkshopStation
{
    const string MODEL = "workshop/pocket";

    public override void Build()
    {
        var isPocketed = Channel<BoolEventData>("Gym_ThingPocketed");

        Item[] things =
        [
            PlaceThing("thimble", Locator("Thimble", -0.2f, 0, -0.2f), mass: 0.03f),
            PlaceThing("door_key", Locator("Key", -0.03f, 0, -0.17f, yaw: 20), mass: 0.1f),
            PlaceThing("teapot", Locator("Teapot", 0.2f, 0, -0.14f), mass: 0.5f),
            PlaceThing("globe", Locator("Globe", -0.48f, 0, -0.08f), mass: 1),
            PlaceThing("lighthouse", Locator("Lighthouse", 0.56f, 0, -0.04f), mass: 2),
        ];
        // A metal detector finds the key in the pack too.
        things[1].Object.Add(new SurfaceTag { _type = SurfaceTag.Type.Metallic });
        When("Any in the pack", AnyOf([.. things.Select(static thing => InInventory(thing.Data))])).Raises(isPocketed);

        Model.Load(MODEL).Place("pocket_label", Locator("Label", 0, 0, -0.33f));
        var glass = Model.Load(MODEL).Place("pocket_lamp", Locator("Lamp", 0, 0, 0.22f)).Part("pocket_lamp_glass");
        glass.Add(
            new InstancedColorTriggeredObject
            {
                _Renderers = [glass.Get<Renderer>()!],
                _ForwardTween = { _Color = Palette.Amber, _changeTime = 0.15f },
                _ReverseTween = { _changeTime = 0.3f },
                _Listeners = { PlayForwardOrReverse = isPocketed },
            }
        );
    }

    static Item PlaceThing(string node, Transform locator, float mass)
    {
        var thing = LooseItems.Place(MODEL, node, locator, mass);
        // Being saved in a well needs nothing more.
        SaveObject.PersistLocation(thing.Object, $"Gym_{node}");
        return thing;
    }
}
