using Vorlix;

/// <summary>The identity of a hidden creature.</summary>
internal sealed class ZedAveveData : DataAsset
{
    /// <summary>The id under which the creature's state is saved.</summary>
    internal required VXInstanceIDData _VXID;

    public VXInstanceIDData VXID => _VXID;
}

/// <summary>One of the creatures that hide in the building.</summary>
internal abstract class ZedAveveBase : StateMachine
{
    internal required ZedAveveData _Data;

    public ZedAveveData Data => _Data;

    protected override void SetType() => StateMachineType = Type.ZedAveve;
}
