/*
 * Maps a substance or a ground material to the names of its sounds, and plays the one-shots among
 * them. A lookup picks a group by enum value; the play methods hand one name from it to
 * VXAudioManager and release the returned voice at once. VXPhysicsSFX calls the lookup itself,
 * because it adjusts a voice's pitch before releasing it and holds on to the drag loop's voice to
 * update it with speed. Substance groups are built once and shared between objects, while footstep
 * groups are small values made on each call.
 */
namespace Vorlix.Audio;

/// <summary>The sounds of substances and of footsteps.</summary>
internal static class VXPhysicsSFXManager
{
    /// <summary>
    /// Row puts this into each substance's group. VXPhysicsSFX plays a release sound only from its
    /// PhysicsSFXData, so choosing a substance alone doesn't make it heard there.
    /// </summary>
    const string RELEASE_SOUND = "wood_stop";

    /// <summary>
    /// Several rows share a drag loop. VXPhysicsSFX.OverrideSFXData compares loop names, so a swap
    /// between groups with the same loop, such as generic and wood, leaves a running loop playing.
    /// </summary>
    static readonly SubstanceSoundGroup _generic = Row("Grab_Generic", "Drag_Wood_Loop", "Collide_Generic");
    static readonly SubstanceSoundGroup _wood = Row("Grab_Wood_Light", "Drag_Wood_Loop", "Collide_Wood_Light");
    static readonly SubstanceSoundGroup _metal = Row("Grab_Metal_Light", "Drag_Metal_Loop", "Collide_Metal_Light");
    static readonly SubstanceSoundGroup _plastic = Row("Grab_Plastic", "Drag_Plastic_Loop", "Collide_Plastic");
    static readonly SubstanceSoundGroup _glass = Row("Grab_Glass_Light", "Drag_Wood_Loop", "Grab_Glass_Light");
    static readonly SubstanceSoundGroup _goopy = Row("Grab_Goop", "Drag_Wood_Loop", "Grab_Goop");
    /// <summary>
    /// Only the loudest drag volume differs from a plain row: at half speed the loop plays at 0.2
    /// instead of 0.5.
    /// </summary>
    static readonly SubstanceSoundGroup _metalSqueak = Row("Grab_Metal_Squeak", "Drag_Metal_Squeak_Loop", "Collide_Metal_Light") with
    {
        maxMovementVolume = 0.4f,
    };
    static readonly SubstanceSoundGroup _cloth = Row("Grab_Clothing", "Drag_Wood_Loop", "Collide_Clothing");

    /// <summary>Book and Carpet have no sounds yet; None means silence.</summary>
    public enum Substance
    {
        /// <summary>
        /// Being zero, this is what an unassigned Substance field holds. Silence has to be set
        /// explicitly as None.
        /// </summary>
        Generic = 0,
        None = 1,
        Wood = 2,
        Metal = 3,
        Plastic = 4,
        Book = 5,
        Glass = 6,
        Carpet = 7,
        Goopy = 8,
        MetalSqueak = 9,
        Cloth = 10,
    }

    /// <summary>The ground material, which selects the footstep sound. Steps on Generic are silent.</summary>
    public enum FootstepSubstance
    {
        /// <summary>
        /// The numbers don't line up with Substance: 4 is Plastic there and Grass here, so a cast
        /// between the two enums picks the wrong material.
        /// </summary>
        Generic = 0,
        Wood = 2,
        Metal = 3,
        Grass = 4,
        Dirt = 5,
        Stone = 6,
        Tile = 7,
        Carpet = 8,
        Mud = 9,
    }

    /// <summary>Logs an error and returns null for a substance without sounds.</summary>
    public static SubstanceSoundGroup? GetSoundGroup(Substance substance)
    {
        var group = substance switch
        {
            Substance.Generic => _generic,
            Substance.Wood => _wood,
            Substance.Metal => _metal,
            Substance.Plastic => _plastic,
            Substance.Glass => _glass,
            Substance.Goopy => _goopy,
            Substance.MetalSqueak => _metalSqueak,
            Substance.Cloth => _cloth,
            _ => null,
        };
        // None ends up here too, so callers that take it for silence test for it before the
        // lookup, as PlayGrabSound does.
        if (group is null)
            Log.Error($"No SubstanceSoundGroup for substance type {substance} could be found!");

        return group;
    }

    public static FootstepSoundGroup? GetFootstepGroup(FootstepSubstance substance)
    {
        // The type is spelled out because the arms, target-typed new and null, give the switch no
        // type of its own.
        FootstepSoundGroup? group = substance switch
        {
            FootstepSubstance.Wood => new("FS_Walk_Wood", "FS_Run_Wood"),
            FootstepSubstance.Metal => new("FS_Walk_Metal", "FS_Run_Metal"),
            FootstepSubstance.Stone or FootstepSubstance.Generic => new("FS_Walk_Stone", "FS_Run_Stone"),
            FootstepSubstance.Grass => new("FS_Walk_Grass", "FS_Run_Grass"),
            FootstepSubstance.Dirt => new("FS_Walk_Dirt", "FS_Run_Dirt"),
            FootstepSubstance.Tile => new("FS_Walk_Tile", "FS_Run_Tile"),
            FootstepSubstance.Carpet => new("FS_Walk_Carpet", "FS_Run_Carpet"),
            FootstepSubstance.Mud => new("FS_Run_Mud", "FS_Run_Mud"),
            _ => null,
        };
        if (group is null)
            Log.Error($"No FootstepSoundGroup for substance type {substance} could be found!");

        return group;
    }

    public static void PlayGrabSound(Transform transform, Substance substance)
    {
        if (substance != Substance.None && GetSoundGroup(substance) is { } group)
            VXAudioManager.PlaySound3DAtTransform(group.grabSound, transform)?.Release();
    }

    public static void PlayCollisionSound(Vector3 position, Substance substance, float volume = 1)
    {
        if (substance != Substance.None && GetSoundGroup(substance) is { } group)
            VXAudioManager.PlaySound3DAtVector3(group.collisionSound, position, volume)?.Release();
    }

    /// <summary>Starts the substance's drag loop, following the transform.</summary>
    public static Voice? GetMovementLoop(Transform transform, Substance substance) =>
        GetSoundGroup(substance) is { } group ? VXAudioManager.PlaySound3DFollowTransform(group.movementLoop, transform) : null;

    public static void PlayWalkSound(Transform transform, FootstepSubstance substance, float volume = 1)
    {
        // Generic has to be stopped before the lookup, which would return the stone sounds for it.
        if (substance != FootstepSubstance.Generic && GetFootstepGroup(substance) is { } group)
            VXAudioManager.PlaySound3DAtTransform(group.walkSound, transform, volume)?.Release();
    }

    public static void PlayRunSound(Transform transform, FootstepSubstance substance, float volume = 1)
    {
        if (substance != FootstepSubstance.Generic && GetFootstepGroup(substance) is { } group)
            VXAudioManager.PlaySound3DAtTransform(group.runSound, transform, volume)?.Release();
    }

    /// <summary>Sets a voice's low-pass cutoff between min and max hertz, by a speed from 0 to 1.</summary>
    public static void SetLowPassFilter(Voice? voice, float normalizedSpeed, int min = 8000, int max = 22000) =>
        voice?.LowPass = float.Lerp(min, max, normalizedSpeed);

    static SubstanceSoundGroup Row(string grab, string drag, string collision) =>
        new()
        {
            grabSound = grab,
            releaseSound = RELEASE_SOUND,
            movementLoop = drag,
            collisionSound = collision,
        };

    /// <summary>The sounds of one substance; an empty name is silence. The ranges span the drag loop from rest to full speed.</summary>
    public sealed record SubstanceSoundGroup
    {
        [SoundName]
        public string grabSound { get; init; } = "";

        [SoundName]
        public string releaseSound { get; init; } = "";

        [SoundName]
        public string movementLoop { get; init; } = "";

        [SoundName]
        public string collisionSound { get; init; } = "";
        /// <summary>
        /// Zero by default, so the loop fades to nothing as the speed nears zero.
        /// </summary>
        public float minMovementVolume { get; init; }
        public float maxMovementVolume { get; init; } = 1;
        /// <summary>
        /// The cutoff rises with speed and brightens the loop: with these defaults, half speed
        /// gives 12000 hertz.
        /// </summary>
        public int minMovementHertz { get; init; } = 8000;
        public int maxMovementHertz { get; init; } = 16000;
        /// <summary>
        /// With both ends at 1 the pitch stays level, even where VXPhysicsSFX has _adjustSlidePitch
        /// set; a group must widen the range to be affected.
        /// </summary>
        public float minPitch { get; init; } = 1;
        public float maxPitch { get; init; } = 1;
    }

    public readonly record struct FootstepSoundGroup(string walkSound, string runSound);
}
