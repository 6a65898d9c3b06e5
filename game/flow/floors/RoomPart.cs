/// <summary>
/// Builds one machine or corner of a room. Other parts that it needs are passed to its constructor, so that the order in which they are
/// built is plain, and each can be read, tested and moved alone.
/// </summary>
internal abstract class RoomPart(RoomBuilder room)
{
    /// <summary>The parent of what this part places.</summary>
    protected virtual Transform Root => room.Root;

    protected FloorData Data => room.Data;

    public abstract void Build();

    /// <summary>Creates an object in the room with these components.</summary>
    protected SceneObject Place(string name, params ReadOnlySpan<Component> components) => SceneBuilder.Place(name, Root, components);

    protected static SceneObject Place(string name, Transform? parent, params ReadOnlySpan<Component> components) =>
        SceneBuilder.Place(name, parent, components);

    /// <inheritdoc cref="RoomBuilder.Mark"/>
    protected Transform Mark(string name, Vector3 position, float yaw = 0, Transform? parent = null) =>
        room.Mark(name, position, yaw, parent ?? Root);

    /// <inheritdoc cref="RoomBuilder.Locator"/>
    protected virtual Transform Locator(string name) => room.Locator(name);

    protected static Renderer RendererOf(SceneObject model, string part) => model.Part(part).Get<Renderer>()!;

    /// <inheritdoc cref="RoomBuilder.Point"/>
    protected VXTeleportPoint Point(VXTeleportPointData place) => room.Point(place);

    /// <inheritdoc cref="RoomBuilder.HideFrom"/>
    protected void HideFrom(VXTeleportPointData place, SceneObject thing) => room.HideFrom(place, thing);
}
