/// <summary>Replaces a customer at the door with a double that plays an exit of its own.</summary>
internal class StorefrontCharacterExit : Component
{
    internal required CharacterData _TargetCharacterData;

    /// <summary>
    /// On a child object, which is active only during the exit. The exit's state carries a <see cref="StorefrontCharacterExitSMB"/>.
    /// </summary>
    internal required Animator _AnimatedContainer;

    internal readonly Listeners _Listeners = new();

    CharacterBase? _TargetCharacter;

    public void ExitStore()
    {
        _TargetCharacter?.Object.ActiveSelf = false;
        _AnimatedContainer.Object.ActiveSelf = true;
    }

    public void Disable() => Object.ActiveSelf = false;

    protected override void OnCreate()
    {
        StorefrontCharacterExitSMB.Initialise(_AnimatedContainer, this);
        _AnimatedContainer.Object.ActiveSelf = false;
        _TargetCharacter = CharacterManager.GetCharacter(_TargetCharacterData);
    }

    protected override void OnEnable() => Hear(_Listeners.OnExitStore, ExitStore);

    internal sealed class Listeners
    {
        public BasicEventData? OnExitStore;
    }
}

/// <summary>Disables the exit as its state fades out. The transition needs a fade for that.</summary>
internal sealed class StorefrontCharacterExitSMB : OwnedSMB<StorefrontCharacterExit>
{
    protected override void OnAdvancedStatePreExit(StateInfo state) => Owner?.Disable();
}

/// <summary>An exit whose clip says when the chair may leave.</summary>
internal sealed class JigsawStorefrontCharacterExit : StorefrontCharacterExit
{
    internal readonly Delegates _Delegates = new();

    public void ChairExitStore() => _Delegates.OnChairExitStore?.Invoke();

    internal sealed class Delegates
    {
        public BasicEventData? OnChairExitStore;
    }
}

/// <summary>Receives the event of that exit's clip. Add it beside the animator.</summary>
internal sealed class JigsawStorefrontCharacterExitAnimEvents : Component
{
    internal required JigsawStorefrontCharacterExit _CharacterExit;

    public void ChairExitStore_AE() => _CharacterExit.ChairExitStore();
}
