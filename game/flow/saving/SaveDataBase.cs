/// <summary>What is kept of one part of one object. The fields' names are the keys in the file.</summary>
internal abstract class SaveDataBase : IUnfinished
{
    /// <summary>The object's, see <see cref="Vorlix.VXInstanceID"/>.</summary>
    public string id = "";

    public bool gameObjectActive;

    /// <summary>False from its making until its object is first stored. Till then it says nothing about the object, and isn't kept.</summary>
    public bool IsFilled { get; set; } = true;

    bool IUnfinished.IsUnfinished => !IsFilled;
}

/// <summary>What a new record is made from.</summary>
internal readonly record struct BasicObjectData(string id);

internal sealed class TransformSaveData : SaveDataBase
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
    public Vector3 scale = Vector3.One;
}

internal sealed class ItemSaveData : SaveDataBase
{
    public bool isSelectable;
}

internal sealed class AttachableSaveData : SaveDataBase
{
    public bool isAttached;

    /// <summary>The id of the point that it is attached to.</summary>
    public string attachPoint = "";

    public bool isSelectable;
    public SavableAttachable.Location lastLocation;

    /// <summary>The id of the floor that it lies on.</summary>
    public string currentFloor = "";

    /// <summary>As seen from the elevator or the floor, if it was on one.</summary>
    public Vector3 position;

    public Quaternion rotation = Quaternion.Identity;
}

internal sealed class AnchoredSaveData : SaveDataBase
{
    public float currentMoveAmount;
    public bool canBeSelected;
    public bool canMove;
}

internal sealed class WettableSaveData : SaveDataBase
{
    public WetnessInfo wetnessInfo;
}

internal sealed class GameObjectSaveData : SaveDataBase;

internal sealed class StateMachineSaveData : SaveDataBase
{
    public StateMachine.Type stateMachineType;
    public int stateIndex;

    public StateMachineSaveData() { }

    public StateMachineSaveData(string id, StateMachine.Type type) => (this.id, stateMachineType) = (id, type);
}

internal sealed class ConnectedObjectSaveData : SaveDataBase
{
    public float moveAmount;
}

internal sealed class ValueTrackerSaveData : SaveDataBase
{
    public ValueTracker.Value[] values = [];
}
