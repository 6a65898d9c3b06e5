namespace Vorlix;

internal static partial class VXInput
{
    /// <summary>Input events, as an alternative to polling.</summary>
    public static class Events
    {
        static Listeners All => Run.Get<Listeners>();

        public static event ControlTypeEvent OnControlTypeChanged
        {
            add => All.ControlTypeChanged += value;
            remove => All.ControlTypeChanged -= value;
        }

        public static event ControlTypeEvent OnControllerConnected
        {
            add => All.ControllerConnected += value;
            remove => All.ControllerConnected -= value;
        }

        public static event ControlTypeEvent OnControllerDisconnected
        {
            add => All.ControllerDisconnected += value;
            remove => All.ControllerDisconnected -= value;
        }

        public static event ControllerEvent OnLastUsedControllerChanged
        {
            add => All.LastUsedControllerChanged += value;
            remove => All.LastUsedControllerChanged -= value;
        }

        public static event HandednessEvent OnHandednessChanged
        {
            add => All.HandednessChanged += value;
            remove => All.HandednessChanged -= value;
        }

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

            public static event ButtonEvent OnPrimaryTriggerButtonDown
            {
                add => All.PrimaryTrigger.Down += value;
                remove => All.PrimaryTrigger.Down -= value;
            }
            public static event ButtonEvent OnPrimaryTriggerButtonUp
            {
                add => All.PrimaryTrigger.Up += value;
                remove => All.PrimaryTrigger.Up -= value;
            }
            public static event ButtonEvent OnSecondaryTriggerButtonDown
            {
                add => All.SecondaryTrigger.Down += value;
                remove => All.SecondaryTrigger.Down -= value;
            }
            public static event ButtonEvent OnSecondaryTriggerButtonUp
            {
                add => All.SecondaryTrigger.Up += value;
                remove => All.SecondaryTrigger.Up -= value;
            }
            public static event ButtonEvent OnStartButtonDown
            {
                add => All.Start.Down += value;
                remove => All.Start.Down -= value;
            }
            public static event ButtonEvent OnStartButtonUp
            {
                add => All.Start.Up += value;
                remove => All.Start.Up -= value;
            }
            public static event ButtonEvent OnOptionsButtonDown
            {
                add => All.Options.Down += value;
                remove => All.Options.Down -= value;
            }
            public static event ButtonEvent OnOptionsButtonUp
            {
                add => All.Options.Up += value;
                remove => All.Options.Up -= value;
            }
            public static event ButtonEvent OnAction1ButtonDown
            {
                add => All.Action1.Down += value;
                remove => All.Action1.Down -= value;
            }
            public static event ButtonEvent OnAction1ButtonUp
            {
                add => All.Action1.Up += value;
                remove => All.Action1.Up -= value;
            }
            public static event ButtonEvent OnAction2ButtonDown
            {
                add => All.Action2.Down += value;
                remove => All.Action2.Down -= value;
            }
            public static event ButtonEvent OnAction2ButtonUp
            {
                add => All.Action2.Up += value;
                remove => All.Action2.Up -= value;
            }
            public static event ButtonEvent OnAction3ButtonDown
            {
                add => All.Action3.Down += value;
                remove => All.Action3.Down -= value;
            }
            public static event ButtonEvent OnAction3ButtonUp
            {
                add => All.Action3.Up += value;
                remove => All.Action3.Up -= value;
            }
            public static event ButtonEvent OnAction4ButtonDown
            {
                add => All.Action4.Down += value;
                remove => All.Action4.Down -= value;
            }
            public static event ButtonEvent OnAction4ButtonUp
            {
                add => All.Action4.Up += value;
                remove => All.Action4.Up -= value;
            }

            public static void UpdateButtonEvents(Controller controller) => All.Dispatch(controller, GetButtonDown, GetButtonUp);
        }

        /// <summary>Touch events: a finger comes to rest on a button, or lifts off it.</summary>
        public static class Touch
        {
            static ButtonEventSet All => Events.All.Touches;

            public static event ButtonEvent OnPrimaryTriggerTouchDown
            {
                add => All.PrimaryTrigger.Down += value;
                remove => All.PrimaryTrigger.Down -= value;
            }
            public static event ButtonEvent OnPrimaryTriggerTouchUp
            {
                add => All.PrimaryTrigger.Up += value;
                remove => All.PrimaryTrigger.Up -= value;
            }
            public static event ButtonEvent OnSecondaryTriggerTouchDown
            {
                add => All.SecondaryTrigger.Down += value;
                remove => All.SecondaryTrigger.Down -= value;
            }
            public static event ButtonEvent OnSecondaryTriggerTouchUp
            {
                add => All.SecondaryTrigger.Up += value;
                remove => All.SecondaryTrigger.Up -= value;
            }
            public static event ButtonEvent OnStartTouchDown
            {
                add => All.Start.Down += value;
                remove => All.Start.Down -= value;
            }
            public static event ButtonEvent OnStartTouchUp
            {
                add => All.Start.Up += value;
                remove => All.Start.Up -= value;
            }
            public static event ButtonEvent OnOptionsTouchDown
            {
                add => All.Options.Down += value;
                remove => All.Options.Down -= value;
            }
            public static event ButtonEvent OnOptionsTouchUp
            {
                add => All.Options.Up += value;
                remove => All.Options.Up -= value;
            }
            public static event ButtonEvent OnAction1TouchDown
            {
                add => All.Action1.Down += value;
                remove => All.Action1.Down -= value;
            }
            public static event ButtonEvent OnAction1TouchUp
            {
                add => All.Action1.Up += value;
                remove => All.Action1.Up -= value;
            }
            public static event ButtonEvent OnAction2TouchDown
            {
                add => All.Action2.Down += value;
                remove => All.Action2.Down -= value;
            }
            public static event ButtonEvent OnAction2TouchUp
            {
                add => All.Action2.Up += value;
                remove => All.Action2.Up -= value;
            }
            public static event ButtonEvent OnAction3TouchDown
            {
                add => All.Action3.Down += value;
                remove => All.Action3.Down -= value;
            }
            public static event ButtonEvent OnAction3TouchUp
            {
                add => All.Action3.Up += value;
                remove => All.Action3.Up -= value;
            }
            public static event ButtonEvent OnAction4TouchDown
            {
                add => All.Action4.Down += value;
                remove => All.Action4.Down -= value;
            }
            public static event ButtonEvent OnAction4TouchUp
            {
                add => All.Action4.Up += value;
                remove => All.Action4.Up -= value;
            }

            public static void UpdateButtonEvents(Controller controller) => All.Dispatch(controller, GetTouchDown, GetTouchUp);
        }

        /// <summary>Entry points for the framework code that detects and raises the input events.</summary>
        public static class Internal
        {
            public static void UpdateControlType(ControlType type) => All.ControlTypeChanged.Raise(type);

            public static void UpdateLastUsedController(Controller controller) => All.LastUsedControllerChanged.Raise(controller);

            public static void UpdateHandedness(Mobile3DOFHandedness handedness) => All.HandednessChanged.Raise(handedness);

            public static void SendControllerConnectionEvent(ControlType controlType, bool connected) =>
                (connected ? All.ControllerConnected : All.ControllerDisconnected).Raise(controlType);

            /// <summary>Does nothing: the events cache no device state that would need refreshing when focus returns.</summary>
            public static void RefreshInput(bool _) { }
        }

        sealed class Listeners
        {
            public ControlTypeEvent? ControlTypeChanged,
                ControllerConnected,
                ControllerDisconnected;
            public ControllerEvent? LastUsedControllerChanged;
            public HandednessEvent? HandednessChanged;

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
                    if (pair.Down is not null && wentDown(pair.VirtualButton, controller))
                        pair.Down.Raise();

                    if (pair.Up is not null && wentUp(pair.VirtualButton, controller))
                        pair.Up.Raise();
                }
            }
        }

        sealed class ButtonEventPair(VXInput.Button virtualButton)
        {
            public ButtonEvent? Down,
                Up;

            public VXInput.Button VirtualButton => virtualButton;
        }
    }
}
