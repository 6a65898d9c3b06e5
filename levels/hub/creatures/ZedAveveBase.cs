using Vorlix;

/// <summary>Who a hidden creature is.</summary>
internal sealed class ZedAveveData : DataAsset
{
    /// <summary>What is saved of it is known by this.</summary>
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
