/// <summary>The save record of one aspect of one object. Field names are the keys in the save file.</summary>
internal abstract class SaveDataBase : IUnfinished, ICheckedRecord
{
    // Far beyond any position in metres, scale or angle in degrees that play can bring about.
    const float MAX_LENGTH = 1e4f,
        MAX_AMOUNT = 1e7f;

    /// <summary>The object's instance id, see <see cref="Vorlix.VXInstanceID"/>.</summary>
    public string id = "";

    public bool gameObjectActive;

    /// <summary>False until the object is first saved. An unfilled record holds no state and isn't written to the file.</summary>
    public bool IsFilled { get; set; } = true;

    bool IUnfinished.IsUnfinished => !IsFilled;

    public virtual bool IsPossible => id.Length > 0;

    protected static bool IsInRange(float amount) => MathF.Abs(amount) < MAX_AMOUNT;

    protected static bool IsInRange(Vector3 vector) => vector.Length() < MAX_LENGTH;

    protected static bool IsRotation(Quaternion rotation) => MathF.Abs(rotation.Length() - 1) < 0.05f;
}

/// <summary>The data needed to create a record.</summary>
internal readonly record struct BasicObjectData(string id);

internal sealed class TransformSaveData : SaveDataBase
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
    public Vector3 scale = Vector3.One;

    public override bool IsPossible => base.IsPossible && IsInRange(position) && IsRotation(rotation) && IsInRange(scale);
}

internal sealed class ItemSaveData : SaveDataBase
{
    public bool isSelectable;
}

internal sealed class AttachableSaveData : SaveDataBase
{
    public bool isAttached;

    /// <summary>Instance id of the item's attach point.</summary>
    public string attachPoint = "";

    public bool isSelectable;
    public SavableAttachable.Location lastLocation;

    /// <summary>Instance id of the floor that the item is on.</summary>
    public string currentFloor = "";

    /// <summary>Relative to the elevator or floor that the item is on; otherwise in world space.</summary>
    public Vector3 position;

    public Quaternion rotation = Quaternion.Identity;

    public override bool IsPossible => base.IsPossible && IsInRange(position) && IsRotation(rotation) && Enum.IsDefined(lastLocation);
}

internal sealed class AnchoredSaveData : SaveDataBase
{
    public float currentMoveAmount;
    public bool canBeSelected;
    public bool canMove;

    public override bool IsPossible => base.IsPossible && IsInRange(currentMoveAmount);
}

internal sealed class WettableSaveData : SaveDataBase
{
    public WetnessInfo wetnessInfo;

    public override bool IsPossible =>
        base.IsPossible && IsInRange(wetnessInfo.amount) && IsInRange(wetnessInfo.change) && Enum.IsDefined(wetnessInfo.lastLiquidType);
}

internal sealed class GameObjectSaveData : SaveDataBase;

internal sealed class StateMachineSaveData : SaveDataBase
{
    public StateMachine.Type stateMachineType;
    public int stateIndex;

    public StateMachineSaveData() { }

    public StateMachineSaveData(string id, StateMachine.Type type) => (this.id, stateMachineType) = (id, type);

    public override bool IsPossible =>
        base.IsPossible
        && Enum.IsDefined(stateMachineType)
        && (stateMachineType != StateMachine.Type.ZedAveve || Enum.IsDefined((ZedAveveBase.State)stateIndex));
}

internal sealed class ConnectedObjectSaveData : SaveDataBase
{
    public float moveAmount;

    public override bool IsPossible => base.IsPossible && IsInRange(moveAmount);
}

internal sealed class ValueTrackerSaveData : SaveDataBase
{
    public ValueTracker.Value[] values = [];
}
