namespace Engine;

/// <summary>
/// Forward and backward reaching IK: the chain is pulled to the target by its tip, then back to its base. The bend spreads over
/// all bones, which suits necks, tails and ropes.
/// </summary>
public sealed class FABRIKSolver : IterativeChainSolver
{
    Vector3[] _pulled = [];

    protected override void Iterate(Vector3 target)
    {
        if (_pulled.Length == 0)
            _pulled = new Vector3[Bones.Length];

        _pulled[TipIndex] = target;
        for (var bone = TipIndex - 1; bone > 0; bone--)
        {
            var next = NextJoint(bone);
            var length = Vector3.Distance(PositionOf(bone), PositionOf(next));
            _pulled[bone] = _pulled[next] + (PositionOf(bone) - _pulled[next]).Normalized() * length;
        }

        // The pass back from the base turns bones instead of moving points, so that weights and hinges hold.
        for (var bone = 0; bone < TipIndex; bone = NextJoint(bone))
            Swing(bone, PositionOf(NextJoint(bone)), _pulled[NextJoint(bone)]);
    }

    /// <summary>The next bone that can turn, or the tip. A bone without weight is one rigid piece with the bone before it.</summary>
    int NextJoint(int bone)
    {
        var next = bone + 1;
        while (next < TipIndex && Bones[next].Weight <= 0)
            next++;

        return next;
    }
}
