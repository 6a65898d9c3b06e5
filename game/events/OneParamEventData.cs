/// <summary>An event channel with one parameter. Behaves like <see cref="BasicEventData"/>.</summary>
internal abstract class OneParamEventData<T> : DataAsset, IEventSource<OneParamEventData<T>.OneParamEvent>
{
    public delegate void OneParamEvent(T param);

    readonly VXEvent<OneParamEvent> OnRaise = new();

    public void Subscribe(OneParamEvent callback) => OnRaise.Subscribe(callback);

    /// <inheritdoc cref="BasicEventData.Unsubscribe"/>
    public void Unsubscribe(OneParamEvent callback) => OnRaise.Unsubscribe(callback);

    public void Invoke(T param) => OnRaise.Raise(param, static (listener, param) => listener(param));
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
