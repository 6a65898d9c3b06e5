// Dozewell's swamp. The television shows the fisherman, and the moon is near.
internal sealed partial class Walkthrough
{
    // Where to throw a worm, from the floor's origin.
    static readonly Vector3 _byPier = new(0.6f, -0.35f, 8.6f),
        _byChimney = new(-4, -0.35f, 10.6f);

    /// <summary>Throws a worm in by the pier. The boat comes, and the cabin's key hangs from its mast.</summary>
    internal void CallBoat()
    {
        GoTo("Swamp_Pier");
        ThrowWorm(_byPier);
        Picture("Worm");
        Visit.UntilSaid("Fisherman_Key_Line", seconds: 20);
        Picture("BoatAtPier");
        Player.Take("cabin_key");
        Player.Pocket();
        Visit.UntilSaid("Fisherman_KeyTaken_Line");
        EndStep();
    }

    /// <summary>Throws a worm in by the chimney. The boat comes, and stays there, over the gator's cave.</summary>
    internal void ParkBoat()
    {
        GoTo("Swamp_Pier");
        ThrowWorm(_byChimney);
        Visit.UntilSaid("Fisherman_Parked_Line", seconds: 20);
        EndStep();
    }

    /// <summary>Hits the fisherman with a worm, and gets the creature from the creel. The boat is at the pier.</summary>
    internal void TakeMinnow()
    {
        GoTo("Swamp_Pier");
        HitFisherman();
        Visit.Wait(1.2f);
        Picture("Minnow");
        var minnow = Visit.Find<FishermanZedAveve>();
        Visit.Until(() => minnow.Item.InteractiveObject.CanBeSelected(), seconds: 5, "the fisherman has thrown the creature");
        TakeGift(Creatures.Minnow);
        Player.Pocket();
        EndStep();
    }

    /// <summary>Takes a creature that has been thrown to the player, and has to lie in view or have an arrow that points to it.</summary>
    void TakeGift(ZedAveveData creature)
    {
        const float MAX_ANGLE = 40; // degrees from the middle of the view
        Visit.Wait(2.5f);
        var (eyes, gift) = (Headset.HeadCamera!.Transform, Visit.FindObject(creature.Name));
        // From across the pond it takes longer.
        Visit.Until(
            () =>
                Vectors.Angle(eyes.Forward, gift.Transform.Position - eyes.Position) < MAX_ANGLE
                || gift.Get<OffscreenIndicator>() is { Enabled: true },
            seconds: 3,
            $"{creature.Name} lies in view, or an arrow points to it"
        );
        Picture("Gift");
        Player.Take(creature.Name);
    }

    void HitFisherman()
    {
        Player.Grab("worm");
        Player.ThrowAt(Visit.Find<FishermanCharacter>().BodyRefs._Head!.Position + 0.2f * Vector3.UnitY);
    }

    /// <param name="splash">Where to throw it, from the floor's origin.</param>
    void ThrowWorm(Vector3 splash)
    {
        Player.Grab("worm");
        Player.ThrowAt(Visit.Find<SwampWater>().Transform.Parent!.PointToWorld(splash));
    }
}
