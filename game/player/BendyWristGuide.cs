/// <summary>Placed on a mechanism to guide how the player's arm bends while the hand is on it.</summary>
internal sealed class BendyWristGuide : Component;
