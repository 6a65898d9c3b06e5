/// <summary>Keeps its object on the line from its parent to the player's eyes. For them, it lies exactly over the parent.</summary>
internal sealed class SightLineFollower : Component
{
    /// <summary>The share of the way to the eyes.</summary>
    internal required float _share;

    protected override void OnLate()
    {
        if (Player.instance is { } player)
            Transform.Position = Vector3.Lerp(Transform.Parent!.Position, player.Head.Transform.Position, _share);
    }
}
