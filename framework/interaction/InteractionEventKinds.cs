// What those who listen to hands, pointers and the things they work have to be.
global using ActivationEvent = System.Action;
global using InteractiveObjectEvent = System.Action<Vorlix.InteractionSystem.VXInteractiveObjectBase, Vorlix.InteractionSystem.VXInteractorBase?>;
global using InteractorBoolEvent = System.Action<bool>;
global using InteractorEvent = System.Action;
global using ProximityInteractorEvent = System.Action<ProximityInteractiveObject>;
global using ToggleEvent = System.Action<bool>;
global using UIEvent = System.Action<Engine.SceneObject>;
