/// <summary>A channel that tells what it is about. Otherwise as <see cref="BasicEventData"/>.</summary>
internal abstract class OneParamEventData<T> : DataAsset
{
    Action<T>? _onRaise;

    public void Subscribe(Action<T> callback) => _onRaise += callback;

    /// <inheritdoc cref="BasicEventData.Unsubscribe"/>
    public void Unsubscribe(Action<T> callback) => _onRaise -= callback;

    public void Invoke(T param) => _onRaise.Tell(param);
}

internal sealed class BoolEventData : OneParamEventData<bool>;

internal sealed class IntEventData : OneParamEventData<int>;

internal sealed class FloatEventData : OneParamEventData<float>;

internal sealed class Vector3EventData : OneParamEventData<Vector3>;

internal sealed class TransformEventData : OneParamEventData<Transform?>;

internal sealed class ColliderEventData : OneParamEventData<Collider?>;

internal sealed class ItemEventData : OneParamEventData<Item?>;

internal sealed class LevelDataEventData : OneParamEventData<LevelData?>;

internal sealed class WetnessInfoEventData : OneParamEventData<WetnessInfo>;

internal sealed class BodyCollisionEventData : OneParamEventData<BodyCollisionPayload>;
