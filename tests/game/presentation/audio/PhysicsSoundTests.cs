/*
 * Drops, grabs, slides and turns simulated bodies in the room and checks which collision and drag
 * sounds arise and how loud they are. Box assembles most of the bodies and puts the sound
 * component under test on them; the simulation then runs until a sound starts or a set time has
 * passed. VoicesOf shows what is still sounding, while PlayedSounds also holds what has ended.
 */
using static Vorlix.Audio.VXPhysicsSFXManager;

public sealed class PhysicsSoundTests : IDisposable
{
    readonly Visit _visit = AudioRoom.Enter();

    public void Dispose() => _visit.Dispose();

    // A fall of one metre ends at 4.4 m/s. 15 kg is the default of maxWeight.
    [Theory]
    [InlineData(1, 4.4f, 4.4f / 15)]
    [InlineData(20, 4.4f * 20 / 15, 1)]
    public void A_dropped_box_sounds_once_by_its_impulse(float mass, float impact, float volume)
    {
        var impacts = new List<float>();
        var box = Box(new VXPhysicsSFX { collisionSubstance = Substance.Wood }, new Vector3(3, 1.05f, 0), mass);
        box.OnCollisionSound.AddCallback(impacts.Add);
        _visit.Until(() => impacts.Count > 0, seconds: 1);
        // Checked while the sound still lasts, since VoicesOf leaves out voices that are over. For
        // 1 kg, 4.4 of 15 is about 0.29; for 20 kg the volume stops at 1.
        Assert.Equal(volume, Assert.Single(AudioRoom.VoicesOf("Collide_Wood_Light")).Volume, volume / 10);
        _visit.Wait(2);
        // The two seconds give any rebound time to raise a second impact.
        Assert.Equal(impact, Assert.Single(impacts), impact / 10);
    }

    [Fact]
    public void A_box_that_is_set_down_gently_is_silent()
    {
        // Half the box is 0.05 m, so its underside starts half a millimetre above the floor.
        Box(new VXPhysicsSFX { collisionSubstance = Substance.Wood }, new Vector3(3, 0.0505f, 0));
        _visit.Wait(1);
        Assert.Empty(_visit.PlayedSounds);
    }

    [Fact]
    public void A_substance_without_sounds_is_logged_and_stays_silent()
    {
        PlayCollisionSound(Vector3.Zero, Substance.None);
        PlayCollisionSound(Vector3.Zero, Substance.Book);
        PlayWalkSound(new SceneObject("Foot").Transform, FootstepSubstance.Generic);
        Assert.Empty(Sound.Voices);
        // Only Book is reported: None and the Generic footstep are silent without an entry.
        Assert.Equal(["No SubstanceSoundGroup for substance type Book could be found!"], _visit.Errors);
    }

    [Fact]
    public void A_released_object_keeps_its_drag_loop_until_it_is_slow()
    {
        var box = Box(
            new VXPhysicsSFX
            {
                grabSubstance = Substance.Metal,
                slideSubstance = Substance.Metal,
                playSlideSounds = true,
            },
            new Vector3(0.1f, 1.2f, 0.4f)
        );
        var body = box.Object.Get<Body>()!;
        // Without gravity the box does not drop when it is let go, so only the speed set below
        // drives its loop.
        body.UsesGravity = false;
        _visit.RightHand.ReachFor(box.Object.Get<Collider>()!);
        _visit.RightHand.Grab();
        _visit.Wait(1);
        var loop = Assert.Single(AudioRoom.VoicesOf("Drag_Metal_Loop"));
        Assert.Contains("Grab_Metal_Light", _visit.PlayedSounds);
        Assert.InRange(loop.Volume, 0, 0.05f);

        // Throwing serves only to let go; the next line replaces the velocity it gave.
        _visit.RightHand.ThrowAt(new Vector3(0, 1.2f, 5));
        (body.UsesGravity, body.Velocity) = (false, Vector3.UnitZ * 0.5f);
        _visit.Wait(0.5f);
        Assert.Equal((true, 0.5f, 12000), (loop.IsPlaying, MathF.Round(loop.Volume, 1), MathF.Round(loop.LowPass / 1000) * 1000));

        body.Velocity = Vector3.Zero;
        _visit.Wait(0.5f);
        Assert.Empty(AudioRoom.VoicesOf("Drag_Metal_Loop"));
    }

    [Fact]
    public void A_loose_object_scrapes_only_while_it_slides()
    {
        var box = Box(new LooseObjectSFX(), new Vector3(3, 0.6f, 0), mass: 0.2f, surface: "Cardboard");
        box.Object.Get<Body>()!.Velocity = new Vector3(3, 0, 0);
        _visit.Wait(0.25f);
        // The underside starts at 0.55 m and takes about 0.33 s to fall, so the box is still in
        // the air here: speed without contact makes no sound.
        Assert.Empty(_visit.PlayedSounds);

        _visit.Until(() => AudioRoom.VoicesOf("Collide_Cardboard") is [{ Volume: > 0.8f }], seconds: 0.5f);
        _visit.Until(() => AudioRoom.VoicesOf("Drag_Cardboard_Loop") is [{ Volume: > 0.2f }], seconds: 0.5f);
        _visit.Wait(3);
        Assert.Empty(Sound.Voices);
    }

    [Fact]
    public void A_loose_object_that_moves_in_small_jerks_scrapes_only_once()
    {
        var body = Box(new LooseObjectSFX(), new Vector3(3, 0.05f, 0), mass: 0.2f, surface: "Wood").Object.Get<Body>()!;
        _visit.Wait(1);
        // Five ticks of motion, then ten of rest. The stops are too short to end the scrape, so no
        // second one may start.
        _visit.Ticked = () => body.Velocity = new Vector3(Time.Tick % 15 < 5 ? 0.3f : 0, 0, 0);
        _visit.Wait(2);
        Assert.Single(_visit.PlayedSounds);
    }

    /// <summary>The height is in metres. What has hardly left the floor stays faint, so that nothing rattles while it settles.</summary>
    [Theory]
    [InlineData(0.1f, 0.6f)]
    [InlineData(0.03f, 0.45f)]
    [InlineData(0.004f, 0.2f)]
    public void A_loose_object_is_heard_at_an_ordinary_knock(float height, float volume)
    {
        Box(new LooseObjectSFX(), new Vector3(3, 0.05f + height, 0), mass: 0.2f, surface: "Wood");
        _visit.Until(() => AudioRoom.VoicesOf("Collide_Wood_Light").Count > 0, seconds: 1);
        Assert.Equal(volume, AudioRoom.VoicesOf("Collide_Wood_Light")[0].Volume, 0.1f);
        _visit.Wait(1);
        Assert.Single(_visit.PlayedSounds);
    }

    [Fact]
    public void A_wheel_that_turns_evenly_is_heard_evenly()
    {
        // Kept inactive until all components and the layer are in place, so that nothing starts on
        // a half-built wheel.
        var wheel = new SceneObject("Wheel") { ActiveSelf = false };
        wheel.Transform.Position = new Vector3(0.1f, 1.2f, 0.4f);
        var collider = wheel.Add(new SphereCollider { Radius = 0.05f });
        wheel.Add(new Body { IsKinematic = true });
        var spinner = wheel.Add(new AnchoredSpinner { _Movement = new MovementData { _axis = MovementData.MovementAxis.Y } });
        wheel.Add(new VXPhysicsSFX { playSlideSounds = true, slideSubstance = Substance.Metal });
        wheel.SetLayer(GameLayers.INTERACTABLE);
        wheel.ActiveSelf = true;
        _visit.RightHand.ReachFor(collider);
        _visit.RightHand.Grab();

        // Two degrees a tick are a fifth of the loudest speed, and a turn takes two and a half seconds.
        _visit.Ticked = () => spinner.IncrementCurrentMovementAmount(2);
        _visit.Wait(1);
        var loop = Assert.Single(AudioRoom.VoicesOf("Drag_Metal_Loop"));
        // Added to the turning rather than replacing it, and checked at each tick for 3 s, longer
        // than one full turn.
        _visit.Ticked += () => Assert.Equal(0.2f, loop.Volume, 0.01f);
        _visit.Wait(3);
    }

    /// <summary>
    /// Returns the given component once its object is active. The position is the centre of a cube
    /// with edges of 0.1 m, so one at a height of 0.05 rests on the floor.
    /// </summary>
    static VXPhysicsSFX Box(VXPhysicsSFX sounds, Vector3 position, float mass = 1, string surface = "Generic")
    {
        var box = new SceneObject("Box") { ActiveSelf = false };
        box.Transform.Position = position;
        box.Add(new BoxCollider { Size = new Vector3(0.1f), Surface = surface });
        box.Add(new Body { Mass = mass });
        box.Add(new VXPhysicsInteractiveObject { _useItemRetrieval = false });
        box.Add(sounds);
        box.SetLayer(GameLayers.INTERACTABLE);
        box.ActiveSelf = true;
        return sounds;
    }
}
