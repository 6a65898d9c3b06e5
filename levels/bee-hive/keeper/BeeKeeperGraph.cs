/// <summary>The keeper's row: its states for lifting the lid, for each part of the harvest, and for the knights' attack.</summary>
internal static class BeeKeeperGraph
{
    const float FADE = 0.3f; // seconds

    /// <summary>
    /// The times carry the order the keeper's code needs. ReachForSmoker loops only while its flag
    /// is set, so SetIsHandlingSmoker comes at 0.1, before the grab at 0.5 starts it. Both reaching
    /// routines share one arm and clear its target as they end, so the smoker's flag falls at 3.4,
    /// before the comb's rises at 3.5. Blends must be over when a thing changes hands: the weight
    /// begun at 0.6 takes 1.7 seconds and is full at 2.3, before the hook at 2.5.
    /// </summary>
    public static CharacterRow Row =>
        new(DozewellCast.BeeKeeper.Name, "bee-hive/keeper")
        {
            Fidgets = [],
            Walks = false,
            Events =
            [
                Calls("open_lid", 0.85f, nameof(BeeKeeperAnimEvents.OpenCeilingStart_AE)),
                Calls("open_lid", 3.3f, nameof(BeeKeeperAnimEvents.OpenCeilingComplete_AE)),
                // Code leads the keeper's right mitten: with the smoker to its hook, to the comb, and with the comb before his face.
                Calls("harvest_in", 0.1f, nameof(BeeKeeperAnimEvents.SetIsHandlingSmoker_AE), 1),
                Calls("harvest_in", 0.5f, nameof(BeeKeeperAnimEvents.GrabSmokerOutOfStorage_AE)),
                Calls("harvest_in", 0.6f, nameof(BeeKeeperAnimEvents.SetArmWeight_AE), 170, 1),
                Calls("harvest_in", 2.5f, nameof(BeeKeeperAnimEvents.HookSmokerOnWall_AE)),
                Calls("harvest_in", 2.7f, nameof(BeeKeeperAnimEvents.SetArmWeight_AE), 60, 0),
                Calls("harvest_in", 3.4f, nameof(BeeKeeperAnimEvents.SetIsHandlingSmoker_AE)),
                Calls("harvest_in", 3.45f, nameof(BeeKeeperAnimEvents.MoveComb_AE), 0, 1),
                Calls("harvest_in", 3.5f, nameof(BeeKeeperAnimEvents.SetIsHandlingHoneycombWall_AE), 1),
                Calls("harvest_in", 3.55f, nameof(BeeKeeperAnimEvents.SetArmWeight_AE), 130, 1),
                Calls("harvest_in", 5, nameof(BeeKeeperAnimEvents.GrabHoneycombWall_AE)),
                Calls("harvest_in", 5.2f, nameof(BeeKeeperAnimEvents.MoveComb_AE), 160, 0),
                // The comb is back within 2.5 seconds, or the player could reach the television and hide the keeper with the comb in his hand.
                Calls("harvest_out", 0.02f, nameof(BeeKeeperAnimEvents.MoveComb_AE), 90, 1),
                Calls("harvest_out", 1, nameof(BeeKeeperAnimEvents.ReleaseHoneycombWall_AE)),
                Calls("harvest_out", 1.05f, nameof(BeeKeeperAnimEvents.SetArmWeight_AE), 50, 0),
                Calls("harvest_out", 1.58f, nameof(BeeKeeperAnimEvents.SetIsHandlingHoneycombWall_AE)),
                Calls("harvest_out", 1.6f, nameof(BeeKeeperAnimEvents.SetIsHandlingSmoker_AE), 1),
                Calls("harvest_out", 1.65f, nameof(BeeKeeperAnimEvents.ReachForSmokerOnWall_AE)),
                Calls("harvest_out", 1.65f, nameof(BeeKeeperAnimEvents.SetArmWeight_AE), 60, 1),
                Calls("harvest_out", 2.3f, nameof(BeeKeeperAnimEvents.DetachSmokerFromWall_AE)),
                Calls("harvest_out", 2.35f, nameof(BeeKeeperAnimEvents.SetArmWeight_AE), 70, 0),
                Calls("harvest_out", 3.1f, nameof(BeeKeeperAnimEvents.SetIsHandlingSmoker_AE)),
                Calls("harvest_out", 3.15f, nameof(BeeKeeperAnimEvents.PutAwaySmoker_AE)),
                Calls("attacked", 7.7f, nameof(BeeKeeperAnimEvents.ChasedAwayByBeesComplete_AE)),
            ],
            Extend = Extend,
        };

    /// <summary>
    /// Transitions name their conditions by string, so a parameter renamed here has to be renamed
    /// in them and in the hashes BeeKeeperAnim requires.
    /// </summary>
    static void Extend(CastGraph cast)
    {
        var body = cast.Base;
        cast.Graph.Bool("isCeilingOpen")
            .Trigger("openCeiling")
            .Bool("isHarvestingHoney")
            .Trigger("harvestHoney")
            .Trigger("cancelHarvest")
            .Trigger("attackedByBees");
        // No transition tests these two. Clip events and MoveArm blend them, and the reaching
        // routines read them back each frame. The lerp is 1 at the comb's place, 0 at the face and
        // -1 down behind the wall.
        cast.Graph.Float("ArmIKWeight").Float("ArmIKTargetLerp");

        // No transition leads out by the clip's end, as the event at 7.7 seconds hides the keeper.
        body.State("Attacked", cast.Clip("attacked")).With(BodyCollisionOwnedSMB.Unhittable);
        body.FromAny().To("Attacked", 0.15f).If("attackedByBees");

        body.State("Open Ceiling", cast.Clip("open_lid")).With(BodyCollisionOwnedSMB.Unhittable);
        body.FromAny().To("Open Ceiling", FADE).If("openCeiling");
        // The event at 3.3 seconds calls TryToHarvest, so with a full comb Harvest In can take
        // over from here.
        body.From("Open Ceiling").To("Standing", FADE).AtEnd();

        body.State("Harvest In", cast.Clip("harvest_in")).With(BodyCollisionOwnedSMB.Unhittable);
        // Looped because Harvest sets the length: its 30 seconds by default run from the start of
        // Harvest In, which leaves less than 25 for this state.
        body.State("Admire", cast.Clip("admire").Looped()).With(BodyCollisionOwnedSMB.Unhittable);
        body.State("Harvest Out", cast.Clip("harvest_out")).With(BodyCollisionOwnedSMB.Unhittable);
        body.FromAny().To("Harvest In", FADE).If("harvestHoney");
        body.From("Harvest In").To("Admire", FADE).AtEnd();
        // HarvestingComplete clears the bool. A clogged smoker ends the routine without clearing
        // it, so he stays in Admire until the attack or a cancel.
        body.From("Admire").To("Harvest Out", 0.1f).IfNot("isHarvestingHoney");
        body.From("Harvest Out").To("Standing", FADE).AtEnd();
        // Leaving the clip matters: its later events would set the handling flags again and move
        // the comb after CancelHarvest has let go.
        foreach (var state in (string[])["Harvest In", "Admire", "Harvest Out"])
            body.From(state).To("Standing", FADE).If("cancelHarvest");
    }

    /// <summary>
    /// The number is hundredths of a second for blends, but a flag for the SetIsHandling methods,
    /// where leaving it out means false.
    /// </summary>
    static (string, ClipEvent) Calls(string clip, float time, string method, int number = 0, float amount = 0) =>
        (clip, new(time, method, number, amount));
}
