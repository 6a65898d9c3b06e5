/// <summary>The customer with a creature on his hat. After a cue the hat can be taken off his head.</summary>
internal sealed class LostPetCustomer : CustomerCharacter
{
    internal readonly Listeners _Listeners = new();

    public LostPetCustomerAnim Anim { get; private set; } = null!;

    protected override void InitAnimReferences() => Anim = (LostPetCustomerAnim)_Anim;

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnMakeHatSelectable, OnMakeHatSelectable);
    }

    void OnMakeHatSelectable() => GetBodyAttachPoint(BodyPart.Head)?.SetAttachedObjectsSelectable(true);

    internal sealed class Listeners
    {
        public BasicEventData? OnMakeHatSelectable;
    }
}

internal sealed class LostPetCustomerAnim : CustomerAnim;

internal sealed class LostPetCustomerAnimEvents : CustomerAnimEvents;
