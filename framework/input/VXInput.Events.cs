namespace Vorlix;

internal static partial class VXInput
{
    /// <summary>Input events, as an alternative to polling.</summary>
    public static class Events
    {
        public delegate void ButtonEvent();

        public delegate void ControllerEvent(Controller controller);

        public delegate void ControlTypeEvent(ControlType type);

        public delegate void HandednessEvent(Mobile3DOFHandedness handedness);

        static Listeners All => Run.Get<Listeners>();

        public static VXEvent<ControlTypeEvent> OnControlTypeChanged => All.ControlTypeChanged;

        public static VXEvent<ControlTypeEvent> OnControllerConnected => All.ControllerConnected;

        public static VXEvent<ControlTypeEvent> OnControllerDisconnected => All.ControllerDisconnected;

        public static VXEvent<ControllerEvent> OnLastUsedControllerChanged => All.LastUsedControllerChanged;

        public static VXEvent<HandednessEvent> OnHandednessChanged => All.HandednessChanged;

        /// <summary>
        /// Raises this tick's down and up events, buttons before touches. Called only if the settings enable input events.
        /// </summary>
        public static void UpdateEvents()
        {
            if (GetActiveControlType() == ControlType.HandControllers)
            {
                Button.UpdateButtonEvents(Controller.LHandController);
                Button.UpdateButtonEvents(Controller.RHandController);
                Touch.UpdateButtonEvents(Controller.LHandController);
                Touch.UpdateButtonEvents(Controller.RHandController);
            }
            else
            {
                Button.UpdateButtonEvents(Controller.Active);
                Touch.UpdateButtonEvents(Controller.Active);
            }
        }

        /// <summary>Press and release events of the controllers in use.</summary>
        public static class Button
        {
            static ButtonEventSet All => Events.All.Buttons;

            public static VXEvent<ButtonEvent> OnPrimaryTriggerButtonDown => All.PrimaryTrigger.Down;
            public static VXEvent<ButtonEvent> OnPrimaryTriggerButtonUp => All.PrimaryTrigger.Up;
            public static VXEvent<ButtonEvent> OnSecondaryTriggerButtonDown => All.SecondaryTrigger.Down;
            public static VXEvent<ButtonEvent> OnSecondaryTriggerButtonUp => All.SecondaryTrigger.Up;
            public static VXEvent<ButtonEvent> OnStartButtonDown => All.Start.Down;
            public static VXEvent<ButtonEvent> OnStartButtonUp => All.Start.Up;
            public static VXEvent<ButtonEvent> OnOptionsButtonDown => All.Options.Down;
            public static VXEvent<ButtonEvent> OnOptionsButtonUp => All.Options.Up;
            public static VXEvent<ButtonEvent> OnAction1ButtonDown => All.Action1.Down;
            public static VXEvent<ButtonEvent> OnAction1ButtonUp => All.Action1.Up;
            public static VXEvent<ButtonEvent> OnAction2ButtonDown => All.Action2.Down;
            public static VXEvent<ButtonEvent> OnAction2ButtonUp => All.Action2.Up;
            public static VXEvent<ButtonEvent> OnAction3ButtonDown => All.Action3.Down;
            public static VXEvent<ButtonEvent> OnAction3ButtonUp => All.Action3.Up;
            public static VXEvent<ButtonEvent> OnAction4ButtonDown => All.Action4.Down;
            public static VXEvent<ButtonEvent> OnAction4ButtonUp => All.Action4.Up;

            public static void UpdateButtonEvents(Controller controller) => All.Dispatch(controller, GetButtonDown, GetButtonUp);
        }

        /// <summary>Touch events: a finger comes to rest on a button, or lifts off it.</summary>
        public static class Touch
        {
            static ButtonEventSet All => Events.All.Touches;

            public static VXEvent<ButtonEvent> OnPrimaryTriggerTouchDown => All.PrimaryTrigger.Down;
            public static VXEvent<ButtonEvent> OnPrimaryTriggerTouchUp => All.PrimaryTrigger.Up;
            public static VXEvent<ButtonEvent> OnSecondaryTriggerTouchDown => All.SecondaryTrigger.Down;
            public static VXEvent<ButtonEvent> OnSecondaryTriggerTouchUp => All.SecondaryTrigger.Up;
            public static VXEvent<ButtonEvent> OnStartTouchDown => All.Start.Down;
            public static VXEvent<ButtonEvent> OnStartTouchUp => All.Start.Up;
            public static VXEvent<ButtonEvent> OnOptionsTouchDown => All.Options.Down;
            public static VXEvent<ButtonEvent> OnOptionsTouchUp => All.Options.Up;
            public static VXEvent<ButtonEvent> OnAction1TouchDown => All.Action1.Down;
            public static VXEvent<ButtonEvent> OnAction1TouchUp => All.Action1.Up;
            public static VXEvent<ButtonEvent> OnAction2TouchDown => All.Action2.Down;
            public static VXEvent<ButtonEvent> OnAction2TouchUp => All.Action2.Up;
            public static VXEvent<ButtonEvent> OnAction3TouchDown => All.Action3.Down;
            public static VXEvent<ButtonEvent> OnAction3TouchUp => All.Action3.Up;
            public static VXEvent<ButtonEvent> OnAction4TouchDown => All.Action4.Down;
            public static VXEvent<ButtonEvent> OnAction4TouchUp => All.Action4.Up;

            public static void UpdateButtonEvents(Controller controller) => All.Dispatch(controller, GetTouchDown, GetTouchUp);
        }

        /// <summary>Entry points for the framework code that detects and raises the input events.</summary>
        public static class Internal
        {
            public static void UpdateControlType(ControlType type) =>
                All.ControlTypeChanged.Raise(type, static (listener, type) => listener(type));

            public static void UpdateLastUsedController(Controller controller) =>
                All.LastUsedControllerChanged.Raise(controller, static (listener, controller) => listener(controller));

            public static void UpdateHandedness(Mobile3DOFHandedness handedness) =>
                All.HandednessChanged.Raise(handedness, static (listener, handedness) => listener(handedness));

            public static void SendControllerConnectionEvent(ControlType controlType, bool connected) =>
                (connected ? All.ControllerConnected : All.ControllerDisconnected).Raise(controlType, static (listener, type) =>
                    listener(type)
                );

            /// <summary>Does nothing: the events cache no device state that would need refreshing when focus returns.</summary>
            public static void RefreshInput(bool _) { }
        }

        sealed class Listeners
        {
            public VXEvent<ControlTypeEvent> ControlTypeChanged { get; } = new();
            public VXEvent<ControlTypeEvent> ControllerConnected { get; } = new();
            public VXEvent<ControlTypeEvent> ControllerDisconnected { get; } = new();
            public VXEvent<ControllerEvent> LastUsedControllerChanged { get; } = new();
            public VXEvent<HandednessEvent> HandednessChanged { get; } = new();

            public ButtonEventSet Buttons { get; } = new();
            public ButtonEventSet Touches { get; } = new();
        }

        sealed class ButtonEventSet
        {
            readonly ButtonEventPair[] _dispatchOrder;

            public ButtonEventSet() =>
                _dispatchOrder = [Action1, Action2, Action3, Action4, PrimaryTrigger, SecondaryTrigger, Start, Options];

            public ButtonEventPair PrimaryTrigger { get; } = new(VXInput.Button.PrimaryTrigger);
            public ButtonEventPair SecondaryTrigger { get; } = new(VXInput.Button.SecondaryTrigger);
            public ButtonEventPair Start { get; } = new(VXInput.Button.Start);
            public ButtonEventPair Options { get; } = new(VXInput.Button.Options);
            public ButtonEventPair Action1 { get; } = new(VXInput.Button.Action1);
            public ButtonEventPair Action2 { get; } = new(VXInput.Button.Action2);
            public ButtonEventPair Action3 { get; } = new(VXInput.Button.Action3);
            public ButtonEventPair Action4 { get; } = new(VXInput.Button.Action4);

            /// <summary>Polls only the buttons that have listeners, and raises their events.</summary>
            public void Dispatch(
                Controller controller,
                Func<VXInput.Button, Controller, bool> wentDown,
                Func<VXInput.Button, Controller, bool> wentUp
            )
            {
                foreach (var pair in _dispatchOrder)
                {
                    if (pair.Down.HasListeners && wentDown(pair.VirtualButton, controller))
                        pair.Down.Raise(static listener => listener());

                    if (pair.Up.HasListeners && wentUp(pair.VirtualButton, controller))
                        pair.Up.Raise(static listener => listener());
                }
            }
        }

        sealed class ButtonEventPair(VXInput.Button virtualButton)
        {
            public VXEvent<ButtonEvent> Down { get; } = new();
            public VXEvent<ButtonEvent> Up { get; } = new();

            public VXInput.Button VirtualButton => virtualButton;
        }
    }
}
