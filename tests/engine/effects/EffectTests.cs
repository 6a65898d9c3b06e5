/// <summary>
/// Plays particle systems and trails in a headless run and checks their counts, bounds and
/// lifetimes at chosen moments. The tests add effects to one shared source object or spawn
/// ready-made ones, advance time by seconds or single ticks, and compare with values worked out by
/// hand. Time moves only through the run, so the order of play, stop and move calls decides what is
/// alive at a check. Tolerances allow for emission and motion that advance in whole ticks.
/// </summary>
public sealed class EffectTests : IDisposable
{
    /// <summary>
    /// Initialisers run in the order of the fields, so the run exists before the source object is
    /// made.
    /// </summary>
    readonly Run _run = new();
    readonly SceneObject _source = new("source");

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Particles_follow_their_emission_rate_and_lifetime()
    {
        // Half the tick rate for half a second keeps a quarter of the rate alive, which is 18 at
        // 72 ticks a second.
        var steam = _source.Add(
            new ParticleSystem
            {
                Rate = Time.Rate / 2,
                Duration = 1,
                Lifetime = 0.5f,
            }
        );
        _run.Play(1);
        // Half a second's worth of particles is alive at any time, until emission ends and the last ones die.
        Assert.InRange(steam.Count, 17, 19);
        Assert.False(steam.IsPlaying);
        Assert.True(steam.IsAlive());

        // At 1.45 seconds only particles emitted after 0.95 are left: 0.05 seconds at 36 a second
        // is about 2. At 1.55 the last has died.
        _run.Play(0.45f);
        Assert.InRange(steam.Count, 1, 3);
        _run.Play(0.1f);
        Assert.False(steam.IsAlive());
    }

    /// <summary>
    /// The lifetime of 100 seconds outlasts the test, so the count is the total emitted so far. It
    /// is 5 at 0.25 seconds and 7 at 0.75; by 1.75 the second cycle has added 5 at 1.0 and 2 at
    /// 1.5, which makes 14.
    /// </summary>
    [Fact]
    public void Bursts_fire_once_per_cycle()
    {
        var burst = _source.Add(
            new ParticleSystem
            {
                Bursts = [new Burst(0, 5), new Burst(0.5f, 2)],
                Duration = 1,
                IsLooping = true,
                Lifetime = 100,
            }
        );
        _run.Play(0.25f);
        Assert.Equal(5, burst.Count);
        _run.Play(0.5f);
        Assert.Equal(7, burst.Count);
        _run.Play(1);
        Assert.Equal(14, burst.Count);
    }

    [Fact]
    public void Stop_keeps_live_particles_and_a_second_play_does_not_restart()
    {
        var parent = _source.Add(
            new ParticleSystem
            {
                Rate = 72,
                IsLooping = true,
                Lifetime = 0.5f,
                PlaysOnEnable = false,
            }
        );
        var child = new SceneObject("child", _source.Transform).Add(
            new ParticleSystem
            {
                Bursts = [new Burst(0.1f, 3)],
                IsLooping = true,
                Lifetime = 0.5f,
                PlaysOnEnable = false,
            }
        );
        // Neither system plays on enable, so time alone must not start them.
        _run.Play(0.2f);
        Assert.False(parent.IsAlive());

        parent.Play();
        _run.Play(0.05f);
        // The child was started by its parent's first Play. Its burst is due at 0.1 seconds,
        // between this call and the check at 0.15, and must come exactly once.
        parent.Play();
        _run.Play(0.1f);
        Assert.Equal(3, child.Count);

        // Stopping without children leaves the child playing; the next call, with the default,
        // reaches it too.
        parent.Stop(withChildren: false);
        Assert.True(child.IsPlaying);
        parent.Stop();
        Assert.False(child.IsPlaying);
        Assert.True(parent.IsAlive(withChildren: false));

        // Pausing freezes age as well: 2 seconds are four lifetimes, yet the particles remain
        // until Clear removes them.
        parent.Pause();
        _run.Play(2);
        Assert.True(parent.IsAlive());
        parent.Clear();
        Assert.False(parent.IsAlive());
    }

    /// <summary>
    /// Without radius and speed a particle stays exactly where it was emitted. After the source
    /// moves to X 5, the one in world space is still at 0 and the local one has come along to 5.
    /// </summary>
    [Fact]
    public void Particles_stay_in_the_world_unless_they_are_local()
    {
        var left = _source.Add(
            new ParticleSystem
            {
                Emitter = { Radius = 0 },
                Speed = 0,
                Lifetime = 10,
                PlaysOnEnable = false,
            }
        );
        var taken = _source.Add(
            new ParticleSystem
            {
                Emitter = { Radius = 0 },
                Speed = 0,
                Lifetime = 10,
                PlaysOnEnable = false,
                IsLocal = true,
            }
        );
        left.Emit(1);
        taken.Emit(1);
        _source.Transform.Position = new Vector3(5, 0, 0);
        _run.Tick();

        Assert.Equal(0, left.Bounds.Centre.X, 0.001f);
        Assert.Equal(5, taken.Bounds.Centre.X, 0.001f);
    }

    [Fact]
    public void Gravity_and_drag_move_particles_as_set()
    {
        // With no radius and no angle, the cone emits straight up from the source.
        var up = new Emitter
        {
            Shape = EmitterShape.Cone,
            Radius = 0,
            Angle = 0,
        };
        var thrown = _source.Add(
            new ParticleSystem
            {
                Emitter = up,
                Speed = 4.905f,
                Gravity = 1,
                Lifetime = 10,
                PlaysOnEnable = false,
            }
        );
        var slowed = _source.Add(
            new ParticleSystem
            {
                Emitter = up,
                Speed = 1,
                Drag = 2,
                Lifetime = 100,
                PlaysOnEnable = false,
            }
        );
        thrown.Emit(1);
        slowed.Emit(1);
        _run.Play(1);
        // A throw at 4.905 metres a second is back at its start after 2 * 4.905 / 9.81 = 1 second.
        Assert.Equal(0, thrown.Bounds.Centre.Y, 0.05f);

        // With exponential drag, the total distance is the start speed divided by the drag.
        _run.Play(5);
        // That is 1 / 2 = 0.5. After 6 seconds the remaining distance is far below the tolerance.
        Assert.Equal(0.5f, slowed.Bounds.Centre.Y, 0.02f);
    }

    [Fact]
    public void Effects_use_no_gameplay_randomness_and_destroy_themselves()
    {
        // Both values are taken before the first spawn. At the end the random state must be
        // untouched, and the count of roots must be back where it was, which shows that the
        // stopped effects removed themselves.
        var randomState = RandomSource.Gameplay.State;
        var roots = _source.Scene.Roots.Count;
        Template[] all = [Effects.Puff, Effects.Sparkle, Effects.StarBurst, Effects.Steam, Effects.Confetti, Effects.Sparks];
        foreach (var effect in all)
        {
            var shown = Effects.Spawn(effect, Vector3.One);
            _run.Play(0.3f);
            Assert.True(shown.Count > 0, $"{effect} shows nothing");
            shown.Stop();
        }

        _run.Play(4);
        Assert.Equal(roots, _source.Scene.Roots.Count);
        Assert.Equal(randomState, RandomSource.Gameplay.State);
    }

    /// <summary>
    /// The flash ends after 0.1 seconds, but its child's particle lives for 1. At 0.6 seconds the
    /// flash must therefore still exist, while the steam, stopped and cleared at 0.5, is gone. At
    /// 1.1 the child has ended and the flash goes too.
    /// </summary>
    [Fact]
    public void An_effect_is_destroyed_when_its_last_child_ends_or_it_is_cut_short()
    {
        var flash = _source.Add(new ParticleSystem { Duration = 0.1f, DestroysWhenDone = true });
        new SceneObject("smoke", _source.Transform).Add(
            new ParticleSystem
            {
                Bursts = [new Burst(0, 1)],
                Duration = 0.1f,
                Lifetime = 1,
            }
        );
        var steam = Effects.Spawn(Effects.Steam, Vector3.Zero);
        _run.Play(0.5f);
        steam.Stop();
        steam.Clear();
        _run.Play(0.1f);
        Assert.Equal((false, true), (flash.IsDestroyed, steam.IsDestroyed));

        _run.Play(0.5f);
        Assert.True(flash.IsDestroyed);
    }

    [Fact]
    public void Steady_emission_leaves_no_garbage()
    {
        _source.Add(
            new ParticleSystem
            {
                Rate = 2000,
                IsLooping = true,
                MaxParticles = 2000,
            }
        );
        _source.Add(new Trail { Lifetime = 0.2f });
        new SceneObject("idle").Add(new ParticleSystem { PlaysOnEnable = false });
        // The first 200 ticks let buffers grow to their working size; only the 100 after them are
        // measured.
        Move(200);
        Assert.Equal(0, Garbage.Of(() => Move(100)));

        void Move(int ticks)
        {
            for (var i = 0; i < ticks; i++)
            {
                _source.Transform.Position += new Vector3(0.05f, 0, 0);
                _run.Tick();
            }
        }
    }

    [Fact]
    public void A_trail_grows_only_while_it_emits_and_fades_after_its_lifetime()
    {
        // Without width, the bounds measure nothing but the path.
        var trail = _source.Add(new Trail { Lifetime = 0.5f, Width = 0 });
        Move(0.25f);
        Assert.Equal(0.25f, trail.Bounds.Size.X, 0.05f);

        trail.IsEmitting = false;
        // The oldest point is now 0.35 seconds old, under the lifetime of 0.5, so the length is
        // unchanged. After another 0.5 even the newest is 0.6 old and the trail is empty.
        Move(0.1f);
        Assert.Equal(0.25f, trail.Bounds.Size.X, 0.05f);
        Move(0.5f);
        Assert.True(trail.Bounds.IsEmpty);

        // Moves at 1 metre a second, so the argument is both the distance in metres and the time
        // in seconds.
        void Move(float way)
        {
            for (var i = 0; i < way * Time.Rate; i++)
            {
                _source.Transform.Position += new Vector3(1 / Time.Rate, 0, 0);
                _run.Tick();
            }
        }
    }
}
