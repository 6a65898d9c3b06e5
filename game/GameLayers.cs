/// <summary>The layers of the game, and which of them pass through each other.</summary>
internal static class GameLayers
{
    /// <summary>What a hand can take or touch. It looks for nothing else.</summary>
    public const string INTERACTABLE = "Interactable";

    /// <summary>The player's gloves.</summary>
    public const string PLAYER_HAND = "PlayerHand";

    /// <summary>Where the hands feel each other. It meets nothing else.</summary>
    public const string PLAYER_HAND_SELF = "PlayerHandSelf";

    /// <summary>What meets things and is never taken: the seats that they snap into.</summary>
    public const string NO_GRAB = "NoGrab";

    /// <summary>What the player has put away. His hands find it; nothing bumps into it.</summary>
    public const string ITEM_IN_INVENTORY = "ItemInInventory";

    /// <summary>Where the player can go. Only his gaze meets it.</summary>
    public const string TELEPORT_POINT = "Place";

    /// <summary>Shapes that are asked for and never bumped into.</summary>
    public const string NO_COLLISION = "NoCollision";

    public static void Define()
    {
        Layers.Define(INTERACTABLE);
        Layers.Define(PLAYER_HAND);
        Layers.Define(NO_GRAB);
        foreach (var isolated in (ReadOnlySpan<string>)[TELEPORT_POINT, NO_COLLISION, ITEM_IN_INVENTORY, PLAYER_HAND_SELF])
        {
            for (var other = 0; other < Layers.COUNT; other++)
                Layers.SetCollision(Layers.Define(isolated), other, false);
        }

        Layers.SetCollision(Layers.Find(PLAYER_HAND_SELF), Layers.Find(PLAYER_HAND_SELF), true);
    }

    /// <summary>Puts an object and all below it on a layer.</summary>
    public static void SetLayer(this SceneObject root, string layer)
    {
        root.Layer = Layers.Find(layer);
        foreach (var child in root.Transform.Children)
            child.Object.SetLayer(layer);
    }
}
