/// <summary>Keeps its object at the player's eyes, such as a light for what is at hand.</summary>
internal sealed class HeadFollower : Component
{
    protected override void OnLate()
    {
        if (Player.instance is { } player)
            Transform.Position = player.Head.Transform.Position;
    }
}
