/// <summary>What things and steps sound like.</summary>
internal static class VXPhysicsSFXManager
{
    /// <summary>What the player walks on.</summary>
    public enum FootstepSubstance { Generic = 0, Wood = 2, Metal = 3, Grass = 4, Dirt = 5, Stone = 6, Tile = 7, Carpet = 8, Mud = 9 }
}
