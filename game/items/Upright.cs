/// <summary>Keeps a part of an item upright, however the item is held.</summary>
internal sealed class Upright : Component
{
    protected override void OnLate() => Transform.Rotation = Rotations.Euler(0, Transform.Euler.Y, 0);
}
