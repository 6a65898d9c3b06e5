/// <summary>An event channel with one parameter. Behaves like <see cref="BasicEventData"/>.</summary>
internal abstract class OneParamEventData<T> : DataAsset, IEventSource<Action<T>>
{
    public sealed class OneParamEvent : VXEvent<T>;

    readonly OneParamEvent OnRaise = new();

    /// <summary>
    /// A callback subscribed twice is held twice and needs two calls of Unsubscribe.
    /// </summary>
    public void Subscribe(Action<T> callback) => OnRaise.Subscribe(callback);

    /// <inheritdoc cref="BasicEventData.Unsubscribe"/>
    public void Unsubscribe(Action<T> callback) => OnRaise.Unsubscribe(callback);

    /// <summary>
    /// Returns only after the listeners have run, so what they change already holds on the caller's
    /// next line.
    /// </summary>
    public void Invoke(T param) => OnRaise.Raise(param);
}

/// <summary>
/// The generic base is abstract, so a payload type needs a closed class like this before its
/// channel can be created.
/// </summary>
internal sealed class BoolEventData : OneParamEventData<bool>;

internal sealed class IntEventData : OneParamEventData<int>;

internal sealed class FloatEventData : OneParamEventData<float>;

internal sealed class Vector3EventData : OneParamEventData<Vector3>;

/// <summary>
/// The payload may be null, so listeners must check it before use.
/// </summary>
internal sealed class TransformEventData : OneParamEventData<Transform?>;

internal sealed class ColliderEventData : OneParamEventData<Collider?>;

internal sealed class ItemEventData : OneParamEventData<Item?>;

internal sealed class LevelDataEventData : OneParamEventData<LevelData?>;

internal sealed class WetnessInfoEventData : OneParamEventData<WetnessInfo>;

internal sealed class BodyCollisionEventData : OneParamEventData<BodyCollisionPayload>;
