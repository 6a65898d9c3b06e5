/// <summary>On a mechanism: tells the player's arm how to bend while his hand is on it.</summary>
internal sealed class BendyWristGuide : Component;
