/// <summary>A debug button that solves the artifact, whatever its layers show.</summary>
internal sealed class DebugSolveArtifact : DebugButtonBase
{
    EgyptianArtifact? _Artifact;

    protected override void OnCreate() => _Artifact = Scenes.FindFirst<EgyptianArtifact>();

    protected override void OnButtonPushed() => _Artifact?.Solve_DEBUG();
}
