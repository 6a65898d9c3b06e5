using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>
/// A scene that the player can be in. It has what they all need: the framework's core, the game's managers, the player's place and
/// a curtain that opens. So any of them can be the first of a run.
/// </summary>
internal abstract class GameScene : SceneBuilder
{
    /// <summary>The level that it belongs to. None for what is only passed through.</summary>
    protected virtual LevelData? Level => null;

    /// <summary>Where the player stands and what he faces, until somebody sends him elsewhere.</summary>
    protected virtual Pose SpawnPose => Pose.Identity;

    /// <summary>What the player's camera is set to. It is wide enough to show a desk and who stands behind it.</summary>
    protected virtual Camera PlayerCamera => new() { FieldOfView = 70 };

    /// <summary>Some scenes are only looked at.</summary>
    protected virtual bool HasHands => true;

    public sealed override void Build()
    {
        Place("Core", new VXCore());
        Place("Interactors", new VXInteractorManager());
        Place("Game", new VXGameCore { presetManagers = Havrel.Managers });
        PlayerRig.Place(SpawnPose, PlayerCamera);
        if (HasHands)
        {
            PlayerRig.PlaceHands();
            PlayerLocomotion.Place();
            Place("Panels", new VXInputModule());
        }

        if (Level is { } level)
            Place("Level", new LevelDefaultsLoader { _levelData = level });

        Place("Curtain", new VXFadeAtStart());
        Populate();
    }

    /// <summary>Puts a checker with all that it asks for in one place.</summary>
    public static ConditionChecker PlaceChecker(string name, ConditionChecker checker, params ConditionBase[] conditions)
    {
        checker._Conditions = conditions;
        Place(name, [.. conditions, checker]);
        return checker;
    }

    /// <summary>Puts everything else in its place.</summary>
    protected abstract void Populate();
}
