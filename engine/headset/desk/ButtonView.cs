namespace Engine;

/// <summary>On a thing that shows what a button does, such as a screen: whoever looks there means the button, and a click pushes it.</summary>
public sealed class ButtonView(Transform button) : Component
{
    public Transform Button => button;
}
