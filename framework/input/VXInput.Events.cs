namespace Vorlix;

internal static partial class VXInput
{
    /// <summary>For those who would rather be told than ask.</summary>
    public static class Events
    {
        static Listeners All => Run.Get<Listeners>();

        public static event ControlTypeEvent OnControlTypeChanged { add => All.ControlTypeChanged += value; remove => All.ControlTypeChanged -= value; }

        public static event ControlTypeEvent OnControllerConnected { add => All.ControllerConnected += value; remove => All.ControllerConnected -= value; }

        public static event ControlTypeEvent OnControllerDisconnected { add => All.ControllerDisconnected += value; remove => All.ControllerDisconnected -= value; }

        public static event ControllerEvent OnLastUsedControllerChanged { add => All.LastUsedControllerChanged += value; remove => All.LastUsedControllerChanged -= value; }

        public static event HandednessEvent OnHandednessChanged { add => All.HandednessChanged += value; remove => All.HandednessChanged -= value; }

        /// <summary>Tells of all that went down or up in this tick, first buttons, then touches. Called where the settings want it so.</summary>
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

        /// <summary>Buttons pressed and let go, on whichever controller is in use.</summary>
        public static class Button
        {
            static Presses All => Events.All.Buttons;

            public static event ButtonEvent OnPrimaryTriggerButtonDown { add => All.PrimaryTrigger.Down += value; remove => All.PrimaryTrigger.Down -= value; }
            public static event ButtonEvent OnPrimaryTriggerButtonUp { add => All.PrimaryTrigger.Up += value; remove => All.PrimaryTrigger.Up -= value; }
            public static event ButtonEvent OnSecondaryTriggerButtonDown { add => All.SecondaryTrigger.Down += value; remove => All.SecondaryTrigger.Down -= value; }
            public static event ButtonEvent OnSecondaryTriggerButtonUp { add => All.SecondaryTrigger.Up += value; remove => All.SecondaryTrigger.Up -= value; }
            public static event ButtonEvent OnStartButtonDown { add => All.Start.Down += value; remove => All.Start.Down -= value; }
            public static event ButtonEvent OnStartButtonUp { add => All.Start.Up += value; remove => All.Start.Up -= value; }
            public static event ButtonEvent OnOptionsButtonDown { add => All.Options.Down += value; remove => All.Options.Down -= value; }
            public static event ButtonEvent OnOptionsButtonUp { add => All.Options.Up += value; remove => All.Options.Up -= value; }
            public static event ButtonEvent OnAction1ButtonDown { add => All.Action1.Down += value; remove => All.Action1.Down -= value; }
            public static event ButtonEvent OnAction1ButtonUp { add => All.Action1.Up += value; remove => All.Action1.Up -= value; }
            public static event ButtonEvent OnAction2ButtonDown { add => All.Action2.Down += value; remove => All.Action2.Down -= value; }
            public static event ButtonEvent OnAction2ButtonUp { add => All.Action2.Up += value; remove => All.Action2.Up -= value; }
            public static event ButtonEvent OnAction3ButtonDown { add => All.Action3.Down += value; remove => All.Action3.Down -= value; }
            public static event ButtonEvent OnAction3ButtonUp { add => All.Action3.Up += value; remove => All.Action3.Up -= value; }
            public static event ButtonEvent OnAction4ButtonDown { add => All.Action4.Down += value; remove => All.Action4.Down -= value; }
            public static event ButtonEvent OnAction4ButtonUp { add => All.Action4.Up += value; remove => All.Action4.Up -= value; }

            public static void UpdateButtonEvents(Controller controller) => All.Tell(controller, GetButtonDown, GetButtonUp);
        }

        /// <summary>Buttons that a finger comes to rest on and leaves.</summary>
        public static class Touch
        {
            static Presses All => Events.All.Touches;

            public static event ButtonEvent OnPrimaryTriggerTouchDown { add => All.PrimaryTrigger.Down += value; remove => All.PrimaryTrigger.Down -= value; }
            public static event ButtonEvent OnPrimaryTriggerTouchUp { add => All.PrimaryTrigger.Up += value; remove => All.PrimaryTrigger.Up -= value; }
            public static event ButtonEvent OnSecondaryTriggerTouchDown { add => All.SecondaryTrigger.Down += value; remove => All.SecondaryTrigger.Down -= value; }
            public static event ButtonEvent OnSecondaryTriggerTouchUp { add => All.SecondaryTrigger.Up += value; remove => All.SecondaryTrigger.Up -= value; }
            public static event ButtonEvent OnStartTouchDown { add => All.Start.Down += value; remove => All.Start.Down -= value; }
            public static event ButtonEvent OnStartTouchUp { add => All.Start.Up += value; remove => All.Start.Up -= value; }
            public static event ButtonEvent OnOptionsTouchDown { add => All.Options.Down += value; remove => All.Options.Down -= value; }
            public static event ButtonEvent OnOptionsTouchUp { add => All.Options.Up += value; remove => All.Options.Up -= value; }
            public static event ButtonEvent OnAction1TouchDown { add => All.Action1.Down += value; remove => All.Action1.Down -= value; }
            public static event ButtonEvent OnAction1TouchUp { add => All.Action1.Up += value; remove => All.Action1.Up -= value; }
            public static event ButtonEvent OnAction2TouchDown { add => All.Action2.Down += value; remove => All.Action2.Down -= value; }
            public static event ButtonEvent OnAction2TouchUp { add => All.Action2.Up += value; remove => All.Action2.Up -= value; }
            public static event ButtonEvent OnAction3TouchDown { add => All.Action3.Down += value; remove => All.Action3.Down -= value; }
            public static event ButtonEvent OnAction3TouchUp { add => All.Action3.Up += value; remove => All.Action3.Up -= value; }
            public static event ButtonEvent OnAction4TouchDown { add => All.Action4.Down += value; remove => All.Action4.Down -= value; }
            public static event ButtonEvent OnAction4TouchUp { add => All.Action4.Up += value; remove => All.Action4.Up -= value; }

            public static void UpdateButtonEvents(Controller controller) => All.Tell(controller, GetTouchDown, GetTouchUp);
        }

        /// <summary>For the parts of the framework that notice these things first.</summary>
        public static class Internal
        {
            public static void UpdateControlType(ControlType type) => All.ControlTypeChanged.Tell(type);

            public static void UpdateLastUsedController(Controller controller) => All.LastUsedControllerChanged.Tell(controller);

            public static void UpdateHandedness(Mobile3DOFHandedness handedness) => All.HandednessChanged.Tell(handedness);

            public static void SendControllerConnectionEvent(ControlType controlType, bool connected) =>
                (connected ? All.ControllerConnected : All.ControllerDisconnected).Tell(controlType);

            /// <summary>The events remember nothing of a device, so they have nothing to look at anew when the player comes back.</summary>
            public static void RefreshInput(bool _) { }
        }

        sealed class Listeners
        {
            public ControlTypeEvent? ControlTypeChanged, ControllerConnected, ControllerDisconnected;
            public ControllerEvent? LastUsedControllerChanged;
            public HandednessEvent? HandednessChanged;

            public Presses Buttons { get; } = new();
            public Presses Touches { get; } = new();
        }

        sealed class Presses
        {
            readonly Press[] _inOrder;

            public Presses() => _inOrder = [Action1, Action2, Action3, Action4, PrimaryTrigger, SecondaryTrigger, Start, Options];

            public Press PrimaryTrigger { get; } = new(VXInput.Button.PrimaryTrigger);
            public Press SecondaryTrigger { get; } = new(VXInput.Button.SecondaryTrigger);
            public Press Start { get; } = new(VXInput.Button.Start);
            public Press Options { get; } = new(VXInput.Button.Options);
            public Press Action1 { get; } = new(VXInput.Button.Action1);
            public Press Action2 { get; } = new(VXInput.Button.Action2);
            public Press Action3 { get; } = new(VXInput.Button.Action3);
            public Press Action4 { get; } = new(VXInput.Button.Action4);

            /// <summary>Asks only for what somebody listens to.</summary>
            public void Tell(Controller controller, Func<VXInput.Button, Controller, bool> wentDown, Func<VXInput.Button, Controller, bool> wentUp)
            {
                foreach (var press in _inOrder)
                {
                    if (press.Down is not null && wentDown(press.Role, controller))
                        press.Down.Tell();

                    if (press.Up is not null && wentUp(press.Role, controller))
                        press.Up.Tell();
                }
            }
        }

        sealed class Press(VXInput.Button role)
        {
            public ButtonEvent? Down, Up;

            public VXInput.Button Role => role;
        }
    }
}
