/// <summary>A light panel over the shut doors that scrolls with the trip. It fades out as soon as the doors begin to open.</summary>
internal sealed class ElevatorMovementLight : Component
{
    /// <summary>The open amount at which the panel is gone.</summary>
    const float FADED_AT = 0.1f;

    public static readonly int OFFSET = ShaderProperty.Id("_Offset");

    internal required Elevator _Elevator;
    internal required Renderer _Renderer;

    protected override void OnCreate() => SetVisibility(0);

    protected override void OnEnable()
    {
        Hear(_Elevator.Doors.OnMove, OnDoorsMove);
        Hear(_Elevator.OnMovementUpdated, Scroll);
    }

    void OnDoorsMove(float openAmount) => SetVisibility(Math.Clamp(1 - openAmount / FADED_AT, 0, 1));

    void Scroll(float movementAmount) => _Renderer.SetInstancedProperty(OFFSET, movementAmount);

    void SetVisibility(float visibility)
    {
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
        _Renderer.Enabled = visibility > 0;
    }
}
