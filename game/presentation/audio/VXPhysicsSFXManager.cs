/// <summary>Sound categories for physics objects and footsteps.</summary>
internal static class VXPhysicsSFXManager
{
    /// <summary>The ground material, which selects the footstep sound.</summary>
    public enum FootstepSubstance { Generic = 0, Wood = 2, Metal = 3, Grass = 4, Dirt = 5, Stone = 6, Tile = 7, Carpet = 8, Mud = 9 }
}
