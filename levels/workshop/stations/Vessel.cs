/// <summary>
/// A cup or a jug. It shows how full it is, and when tilted pours over the lowest point of its rim: the fuller, the sooner.
/// </summary>
internal sealed class Vessel : Component
{
    // Degrees from upright.
    const float FULL_POUR_ANGLE = 40,
        EMPTY_POUR_ANGLE = 80;
    const float FULL_FLOW_ANGLE = 20; // beyond the pour angle

    internal required FillableProperty _Fillable;

    /// <summary>A child of the centre of the rim. The vessel moves it to the lip.</summary>
    internal required Spout _Spout;

    /// <summary>White, and modelled full with its origin at the bottom.</summary>
    internal required Renderer _Liquid;

    internal required float _rimRadius; // metres

    /// <summary>Sets an item up as a vessel. Its model needs the nodes NAME_liquid and NAME_rim.</summary>
    /// <param name="size">The amount that it holds. It pours 0.3 a second.</param>
    /// <param name="fill">How full of water it starts, 0 to 1.</param>
    public static Vessel AddTo(Item item, float rimRadius, float size, float fill)
    {
        var body = item.Object;
        body.Add(new Usable(UseVerb.Pour) { Part = body.Part($"{body.Name}_rim").Transform });
        return body.Add(
            new Vessel
            {
                _Fillable = body.Add(new FillableProperty { _totalFillSize = size, _startingNormalizedFillAmount = fill }),
                _Spout = Spout.Place(body.Part($"{body.Name}_rim").Transform, radius: 0.01f, fillSpeed: 0.3f),
                _Liquid = body.Part($"{body.Name}_liquid").Get<MeshRenderer>()!,
                _rimRadius = rimRadius,
            }
        );
    }

    protected override void OnEnable() => Hear(WetAction.OnWet, OnWet);

    protected override void OnTick()
    {
        var fill = _Fillable.NormalizedCurrentFillAmount;
        var tilt = float.RadiansToDegrees(MathF.Acos(Math.Clamp(Transform.Up.Y, -1, 1)));
        // In the fanny pack a vessel lies on its side.
        var canPour = fill > 0 && Object.Get<AttachableItem>()?.AttachPoint is not InventorySlotPoint;
        _Spout.SetFlow(canPour ? (tilt - float.Lerp(EMPTY_POUR_ANGLE, FULL_POUR_ANGLE, fill)) / FULL_FLOW_ANGLE : 0);
        if (_Spout.IsPouring)
            Pour();

        _Liquid.Enabled = fill > 0;
        _Liquid.Color = _Spout._WetAction.CurrentColor;
        if (fill > 0 && _Liquid.Transform.LocalScale.Y != fill)
            _Liquid.Transform.LocalScale = new Vector3(1, fill, 1);
    }

    void Pour()
    {
        var downhill = Vectors.ProjectOnPlane(-Vector3.UnitY, Transform.Up).Normalized();
        var lip = _Spout.Transform;
        lip.Position = lip.Parent!.Position + _rimRadius * downhill;
        // Halfway between the way the opening faces and straight down.
        lip.Rotation = Rotations.FromTo(Vector3.UnitY, (Vector3.UnitY - Transform.Up).Normalized());
        _Fillable.IncrementCurrentFillAmount(-(_Spout._FillAction?.FillSpeed ?? 0));
    }

    /// <summary>The contents take on the liquid that was poured in last.</summary>
    void OnWet(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (target == Object && payload.action is WetAction source)
            _Spout._WetAction.SetLiquidType(source.CurrentLiquidType, instantly: _Fillable.CurrentFillAmount == 0);
    }
}
