/// <summary>A creature on show in the guarded case, which counts as found once it is in a hand.</summary>
internal sealed class DinoBoneCaseZedAveve : GrabRevealedZedAveve;
