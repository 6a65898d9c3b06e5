/// <summary>A small turret that shoots down metal on its way into the museum. It looks along its forward axis into the museum.</summary>
internal sealed class ItemZapper : Component
{
    [SoundName]
    const string LASER_SOUND = "MetalDetector_Laser";

    const float BLAST_TIME = 0.1f; // seconds
    const float REST_TIME = 1; // seconds
    const float SPIN = 30; // of the impulse that the hit item gets

    /// <summary>The joint that turns, and the one on it that tips.</summary>
    internal required Transform _LaserBase,
        _LaserBody;

    /// <summary>Deploys the turret.</summary>
    internal required TriggeredObjectBase _TriggeredObjects;

    internal required Transform _LaserOrigin;
    internal required SceneObject _LaserContainer;

    Vector4 _insideMuseumPlane;
    Routine? _zap;

    public static Template Blast => new("vfx-laserBlast-01", static () => new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                IsLooping = true,
                PlaysOnEnable = true,
                Rate = 180,
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.01f },
                Lifetime = new(0.12f, 0.2f),
                Speed = 0.05f,
                Size = new(0.05f, 0.09f),
                SizeOverLife = Curve.Linear((0, 1), (1, 0)),
                Palette = [Color.Hex("#FF4F6D"), Color.Hex("#FFC2CC")],
            });

    /// <summary>Whether a position is on the museum's side of the turret.</summary>
    public bool InsideMuseum(Vector3 position) => Vector4.Dot(_insideMuseumPlane, new Vector4(position, 1)) > 0;

    /// <summary>
    /// Also while the turret rests or sinks after the last shot, which would otherwise put it away in the middle of this one.
    /// </summary>
    public void ZapItem(Item item) => Restart(ref _zap, Zap(item));

    protected override void OnCreate()
    {
        _insideMuseumPlane = new Vector4(Transform.Forward, -Vector3.Dot(Transform.Forward, Transform.Position));
        _LaserContainer.Transform.LocalScale = Vector3.Zero;
        _LaserContainer.ActiveSelf = false;
    }

    IEnumerator Zap(Item item)
    {
        _LaserContainer.ActiveSelf = true;
        _TriggeredObjects.PlayForward();
        Aim(item.Transform.Position);
        yield return FireLaser(item);

        yield return VXYielders.WaitForRealSeconds(REST_TIME);
        _TriggeredObjects.PlayReverse();
        while (_TriggeredObjects.IsPlaying)
            yield return null;

        _LaserContainer.ActiveSelf = false;
    }

    IEnumerator FireLaser(Item item)
    {
        var target = item.Transform.Position;
        var blast = PoolManager.Instance?.Spawn(Blast, _LaserOrigin.Position, Rotations.Look(target - _LaserOrigin.Position));
        if (blast is not null)
        {
            VXAudioManager.PlaySound3DFollowTransform(LASER_SOUND, blast.Transform);
            yield return Tween.Position(blast.Transform, target, BLAST_TIME).Ease(Ease.Linear);
            PoolManager.Instance?.Despawn(blast.Transform);
        }

        // The player may have caught it meanwhile, or a pool taken it back.
        if (item.Live()?.InteractiveObject is not { HasRigidbody: true } shot)
            yield break;

        shot.Rigidbody.velocity = Vector3.Zero;
        shot.Rigidbody.AddTorque(SPIN * Vector3.UnitX, ForceMode.Impulse);
    }

    /// <summary>The barrel points backwards along both joints.</summary>
    void Aim(Vector3 target)
    {
        _LaserBase.Rotation = Rotations.Look(-(target - _LaserBase.Position) with { Y = 0 });
        var pitch = Vectors.ProjectOnPlane(_LaserBody.Position - target, _LaserBase.Right);
        _LaserBody.LocalRotation = Quaternion.Inverse(_LaserBody.Parent!.Rotation) * Rotations.Look(pitch);
    }
}
