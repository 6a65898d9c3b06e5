/// <summary>
/// Makes a can of smoke out of an item whose model has a valve and a nozzle. The other hand turns the valve.
/// <code>
/// LooseItems.Place("workshop/sink", "canister", shelf, mass: 0.5f).MakeSprayCan(Channel&lt;IntEventData&gt;("Workshop_ValveSettled"));
/// </code>
/// </summary>
internal static class SprayCan
{
    /// <param name="valveSettled">A channel of this can's own.</param>
    public static SmokeCanister MakeSprayCan(this Item item, IntEventData valveSettled)
    {
        var valve = Controls.Configure(
            item.Object.Part("canister_valve"),
            new AnchoredSpinner
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, 90),
                _SettleOptions = Controls.SettleAtLimits(),
                _Delegates = { OnSettle = valveSettled },
            }
        );
        item.Mount(valve);
        item.Object.Add(new Usable(UseVerb.Open) { Part = valve.Transform, Term = "Desk_LetSmokeOut" });

        var nozzle = item.Object.Part("canister_nozzle").Transform;
        var canister = item.Object.Add(
            new SmokeCanister
            {
                _SmokeAction = item.Object.Add(new SmokeAction()),
                _SpherecastSettings = new()
                {
                    _Origin = nozzle,
                    _distance = 1.2f,
                    _radius = 0.25f,
                    _LayerMask = Layers.Mask(GameLayers.NO_COLLISION),
                    _QueryTriggers = TriggerMode.Include,
                },
                _Valve = valve,
                _Listeners = { OnSwitchSettle = valveSettled },
            }
        );
        SmokeCanisterStream.Create(canister, nozzle);
        return canister;
    }
}
