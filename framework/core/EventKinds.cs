// Delegate types of the framework's events.
global using ButtonEvent = System.Action;
global using ControllerEvent = System.Action<Vorlix.VXInput.Controller>;
global using ControlTypeEvent = System.Action<Vorlix.VXInput.ControlType>;
global using GameStateEvent = System.Action;
global using HandednessEvent = System.Action<Vorlix.VXInput.Mobile3DOFHandedness>;
global using NodeCreationEvent = System.Action<Vorlix.VXNode, Engine.Transform>;
global using SceneEvent = System.Action;
global using VXAchievementEvent = System.Action<string>;
global using VXCoreEvent = System.Action;
global using VXCoreSystemEvent = System.Action<bool>;
