// Delegate types for the events of interactors and interactive objects.
global using ActivationEvent = System.Action;
global using InteractiveObjectEvent = System.Action<
    Vorlix.InteractionSystem.VXInteractiveObjectBase,
    Vorlix.InteractionSystem.VXInteractorBase?
>;
global using InteractorBoolEvent = System.Action<bool>;
global using InteractorEvent = System.Action;
global using ProximityInteractorEvent = System.Action<ProximityInteractiveObject>;
global using ToggleEvent = System.Action<bool>;
global using UIEvent = System.Action<Engine.SceneObject>;
