// Skins whose data adds nothing to the base class. The waffle and the robot each have a behaviour on the hands.

internal sealed class WaffleHandSkinData : HandSkinData;

internal sealed class FrogHandSkinData : HandSkinData;

internal sealed class WoodHandSkinData : HandSkinData;

internal sealed class MechHandSkinData : HandSkinData;

internal sealed class FleshHandSkinData : HandSkinData;
