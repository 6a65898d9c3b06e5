/// <summary>
/// Base class of scenes that the player can be in. It places the framework core, the game's managers, the player rig and the
/// fade-in, so a run can start in any of them.
/// </summary>
internal abstract class GameScene : SceneBuilder
{
    /// <summary>The level that the scene belongs to, or null for a transitional scene.</summary>
    protected virtual LevelData? Level => null;

    /// <summary>The player's initial position and facing, before any teleport.</summary>
    protected virtual Pose SpawnPose => Pose.Identity;

    /// <summary>Creates the player's camera. The default field of view fits a desk and the character behind it.</summary>
    protected virtual Camera PlayerCamera => new() { FieldOfView = 70, ClearMode = ClearMode.Sky };

    /// <summary>False for view-only scenes, which get no hands, locomotion or UI input.</summary>
    protected virtual bool HasHands => true;

    public sealed override void Build()
    {
        Place("Core", new VXCore());
        Place("Interactors", new VXInteractorManager());
        Place("Game", new VXGameCore { presetManagers = Havrel.Managers });
        var rig = PlayerRig.Place(SpawnPose, PlayerCamera);
        if (HasHands)
        {
            BuildEach(
                PlayerRig.PlaceHands,
                () => AvatarBuilder.PlaceBody(AvatarBuilder.Place(rig, PlayerRig.PlaceMouth())),
                PlayerLocomotion.Place
            );
            Place("Panels", new VXInputModule());
        }

        if (Level is { } level)
            Place("Level", new LevelDefaultsLoader { _levelData = level }, new LevelRestorer(), new SceneShaderWarmer());

        Place("Curtain", new VXFadeAtStart());
        Place("Notice of missing files", new IncompleteSceneNotice());
        Place("Readable parts", new ReadableParts());
        Populate();
    }

    /// <summary>Places the scene's own content.</summary>
    protected abstract void Populate();
}
