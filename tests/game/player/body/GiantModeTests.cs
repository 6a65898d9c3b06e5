/// <summary>
/// Checks that the camera scale boost, set before the player is placed, lengthens the right hand's
/// reach and drop distance by a quarter: 0.1 becomes 0.125 and 0.3 becomes 0.375.
/// </summary>
public sealed class GiantModeTests
{
    [Theory]
    [InlineData(false, 0.1f, 0.3f)]
    [InlineData(true, 0.125f, 0.375f)]
    public void Tall_players_reach_farther(bool isTall, float reach, float dropDistance)
    {
        using var room = new Playroom(
            () =>
            {
                OptionsManager.CameraScaleBoost = isTall;
                Playroom.AddPlayer().Object.Add(new PlayerGiantModeController());
            },
            hasPlayerHands: true
        );
        Assert.Equal((reach, dropDistance), (room.Right.interactionRadius, room.Right.dropDistance));
    }
}
