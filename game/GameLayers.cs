/// <summary>The game's physics layers and their collision matrix.</summary>
internal static class GameLayers
{
    /// <summary>Objects that a hand can grab or touch. Hands ignore the ordinary layers.</summary>
    public const string INTERACTABLE = "Interactable";

    /// <summary>Items that a hand can grab but not push: other items are brought to them, and a glove would knock them away.</summary>
    public const string NO_HAND_PUSH = "NoHandPush";

    /// <summary>The player's gloves.</summary>
    public const string PLAYER_HAND = "PlayerHand";

    /// <summary>Colliders for hand-to-hand contact. This layer collides only with itself.</summary>
    public const string PLAYER_HAND_SELF = "PlayerHandSelf";

    /// <summary>Colliders that touch items but can't be grabbed, such as attach points.</summary>
    public const string NO_GRAB = "NoGrab";

    /// <summary>Items in the player's inventory. Hand queries find them, but nothing collides with them.</summary>
    public const string ITEM_IN_INVENTORY = "ItemInInventory";

    /// <summary>Teleport points. Only the gaze raycast hits them.</summary>
    public const string TELEPORT_POINT = "Place";

    /// <summary>Query-only colliders that nothing collides with.</summary>
    public const string NO_COLLISION = "NoCollision";

    /// <summary>What draws in the goo on the station's window. Only that window's camera sees it.</summary>
    public const string GOO = "Goo";

    /// <summary>
    /// The world of the CEO's video game, far below his office. Only that game's camera sees it, and it collides only with itself.
    /// </summary>
    public const string VIDEO_GAME = "VideoGame";

    /// <summary>The mask of what can be seen and pointed at: neither the player nor a helper's collider.</summary>
    public static uint Scenery => ~Layers.Mask(PLAYER_HAND, PLAYER_HAND_SELF, NO_GRAB, TELEPORT_POINT, NO_COLLISION);

    public static void Define()
    {
        Layers.Define(INTERACTABLE);
        Layers.Define(PLAYER_HAND);
        Layers.Define(NO_GRAB);
        Layers.SetCollision(Layers.Define(NO_HAND_PUSH), Layers.Find(PLAYER_HAND), false);
        foreach (var isolated in (ReadOnlySpan<string>)[TELEPORT_POINT, NO_COLLISION, ITEM_IN_INVENTORY, PLAYER_HAND_SELF, GOO, VIDEO_GAME])
        {
            for (var other = 0; other < Layers.COUNT; other++)
                Layers.SetCollision(Layers.Define(isolated), other, false);
        }

        foreach (var closed in (ReadOnlySpan<string>)[PLAYER_HAND_SELF, VIDEO_GAME])
            Layers.SetCollision(Layers.Find(closed), Layers.Find(closed), true);
    }

    /// <summary>Sets the layer of an object and all its descendants.</summary>
    public static void SetLayer(this SceneObject root, string layer)
    {
        root.Layer = Layers.Find(layer);
        foreach (var child in root.Transform.Children)
            child.Object.SetLayer(layer);
    }
}
