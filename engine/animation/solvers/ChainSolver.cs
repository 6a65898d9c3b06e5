namespace Engine;

/// <summary>
/// Base of the solvers that bend a chain of bones until its tip lies on a target. <see cref="IKSolver.Weight"/> is the position
/// weight. The chain is solved on a copy of its pose, in the space of its first bone's parent, so that a scaled or mirrored model
/// needs no special care and each transform is written once.
/// </summary>
[Order(Order.FINGERS)]
public abstract class ChainSolver : IKSolver
{
    readonly ChainBone[] _bones = [];
    readonly Link[] _links = [];
    readonly bool _isChain;

    /// <summary>
    /// From base to tip, each a child of the one before. The last one is the tip: it is brought to the target, not turned. Bones that
    /// form no chain are never bent.
    /// </summary>
    public required ChainBone[] Bones
    {
        get => _bones;
        init
        {
            _isChain = value.Length >= 2 && value.Skip(1).Zip(value).All(pair => pair.First.Transform.Parent == pair.Second.Transform);
            if (!_isChain && !Array.Exists(value, static bone => Placeholders.IsStandIn(bone.Transform.Object)))
                Log.Error(
                    $"A chain needs two bones or more, each a child of the one before: {string.Join(", ", value.Select(bone => bone.Transform.Object.Name))}"
                );

            _bones = value;
            _links = new Link[value.Length];
        }
    }

    /// <summary>What the tip reaches for; null leaves the chain to the animation.</summary>
    public Transform? Target { get; set; }

    public Transform Tip => _bones[^1].Transform;

    /// <summary>The index of the tip, which is also the number of bones that turn.</summary>
    protected int TipIndex => _bones.Length - 1;

    /// <summary>Bones for a plain chain: ball joints of full weight.</summary>
    public static ChainBone[] BonesOf(params Transform[] transforms) => [.. transforms.Select(transform => new ChainBone(transform))];

    protected override void OnSolve()
    {
        if (!_isChain || Target.Live() is not { } target)
            return;

        ReadPose();
        Reach(ToChainSpace(target.Position));
        WritePose();
    }

    /// <summary>Bends the working pose towards a point in chain space, through <see cref="Swing"/> and <see cref="Turn"/>.</summary>
    protected abstract void Reach(Vector3 target);

    protected Vector3 ToChainSpace(Vector3 point) => _bones[0].Transform.Parent?.PointToLocal(point) ?? point;

    /// <summary>A bone's pivot in the working pose, in chain space.</summary>
    protected Vector3 PositionOf(int bone) => _links[bone].Position;

    /// <summary>A bone's rotation in the working pose, in chain space.</summary>
    protected Quaternion RotationOf(int bone) => _links[bone].Rotation;

    /// <summary>Turns a bone of the working pose so that one point swings towards another, as far as its weight and hinge allow.</summary>
    protected void Swing(int bone, Vector3 from, Vector3 to)
    {
        if (_bones[bone].Weight <= 0)
            return;

        ref var link = ref _links[bone];
        var toLocal = Quaternion.Conjugate(link.Rotation);
        var (localFrom, localTo) = (Vector3.Transform(from - link.Position, toLocal), Vector3.Transform(to - link.Position, toLocal));
        link.LocalRotation = Quaternion.Normalize(_bones[bone].Swing(link.LocalRotation, localFrom, localTo));
        UpdateLinks(bone);
    }

    /// <summary>Turns a bone of the working pose by a rotation in chain space, whatever its weight and hinge.</summary>
    protected void Turn(int bone, Quaternion rotation)
    {
        ref var link = ref _links[bone];
        link.LocalRotation = Quaternion.Normalize(link.LocalRotation * Quaternion.Conjugate(link.Rotation) * rotation * link.Rotation);
        UpdateLinks(bone);
    }

    void ReadPose()
    {
        var scale = Vector3.One;
        for (var i = 0; i < _bones.Length; i++)
        {
            var bone = _bones[i].Transform;
            _links[i].Offset = bone.LocalPosition * scale;
            _links[i].LocalRotation = bone.LocalRotation;
            scale *= bone.LocalScale;
        }

        UpdateLinks(0);
    }

    void UpdateLinks(int first)
    {
        var (position, rotation) =
            first == 0 ? (Vector3.Zero, Quaternion.Identity) : (_links[first - 1].Position, _links[first - 1].Rotation);
        foreach (ref var link in _links.AsSpan(first))
        {
            link.Position = position += Vector3.Transform(link.Offset, rotation);
            link.Rotation = rotation *= link.LocalRotation;
        }
    }

    void WritePose()
    {
        for (var i = 0; i < TipIndex; i++)
        {
            var (bone, solved) = (_bones[i].Transform, _links[i].LocalRotation);
            SetBoneLocalRotation(bone, Weight >= 1 ? solved : Quaternion.Slerp(bone.LocalRotation, solved, Weight));
        }
    }

    struct Link
    {
        public Vector3 Offset,
            Position;
        public Quaternion LocalRotation,
            Rotation;
    }
}
