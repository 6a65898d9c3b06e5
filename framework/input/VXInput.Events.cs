/*
 * Offers controller input as events to subscribe to. Each tick UpdateEvents polls the controllers
 * in use through the query methods of VXInput, and the button and touch sets raise down and up
 * events for what changed. Changes of control type, last used controller, handedness and
 * connection aren't polled here: other code reports them through Internal, which raises them at
 * once. All event objects live in one Listeners per run, so the static properties hand out the
 * same objects that the raising code uses.
 */
namespace Vorlix;

internal static partial class VXInput
{
    /// <summary>Input events, as an alternative to polling.</summary>
    public static class Events
    {
        /// <summary>
        /// Carries no data, so a listener isn't told which controller was pressed.
        /// </summary>
        public sealed class ButtonEvent : VXEvent;

        public sealed class ControllerEvent : VXEvent<Controller>;

        public sealed class ControlTypeEvent : VXEvent<ControlType>;

        public sealed class HandednessEvent : VXEvent<Mobile3DOFHandedness>;

        static Listeners All => Run.Get<Listeners>();

        public static ControlTypeEvent OnControlTypeChanged => All.ControlTypeChanged;

        /// <summary>
        /// Passes the kind of controller, not the hand.
        /// </summary>
        public static ControlTypeEvent OnControllerConnected => All.ControllerConnected;

        public static ControlTypeEvent OnControllerDisconnected => All.ControllerDisconnected;

        public static ControllerEvent OnLastUsedControllerChanged => All.LastUsedControllerChanged;

        public static HandednessEvent OnHandednessChanged => All.HandednessChanged;

        /// <summary>
        /// Raises this tick's down and up events, buttons before touches. Called only if the settings enable input events.
        /// </summary>
        public static void UpdateEvents()
        {
            // Hands are polled one by one, so a press on either is noticed. If both press the same
            // button in one tick, its down event is raised twice, first for the left hand.
            if (GetActiveControlType() == ControlType.HandControllers)
            {
                Button.UpdateButtonEvents(Controller.LHandController);
                Button.UpdateButtonEvents(Controller.RHandController);
                Touch.UpdateButtonEvents(Controller.LHandController);
                Touch.UpdateButtonEvents(Controller.RHandController);
            }
            else
            {
                // Covers the other control types, including None. The queries resolve Active to a
                // real controller.
                Button.UpdateButtonEvents(Controller.Active);
                Touch.UpdateButtonEvents(Controller.Active);
            }
        }

        /// <summary>Press and release events of the controllers in use.</summary>
        public static class Button
        {
            /// <summary>
            /// Hides the outer All, which is why the outer one has to be reached through Events.
            /// </summary>
            static ButtonEventSet All => Events.All.Buttons;

            public static ButtonEvent OnPrimaryTriggerButtonDown => All.PrimaryTrigger.Down;
            public static ButtonEvent OnPrimaryTriggerButtonUp => All.PrimaryTrigger.Up;
            public static ButtonEvent OnSecondaryTriggerButtonDown => All.SecondaryTrigger.Down;
            public static ButtonEvent OnSecondaryTriggerButtonUp => All.SecondaryTrigger.Up;
            public static ButtonEvent OnStartButtonDown => All.Start.Down;
            public static ButtonEvent OnStartButtonUp => All.Start.Up;
            public static ButtonEvent OnOptionsButtonDown => All.Options.Down;
            public static ButtonEvent OnOptionsButtonUp => All.Options.Up;
            public static ButtonEvent OnAction1ButtonDown => All.Action1.Down;
            public static ButtonEvent OnAction1ButtonUp => All.Action1.Up;
            public static ButtonEvent OnAction2ButtonDown => All.Action2.Down;
            public static ButtonEvent OnAction2ButtonUp => All.Action2.Up;
            public static ButtonEvent OnAction3ButtonDown => All.Action3.Down;
            public static ButtonEvent OnAction3ButtonUp => All.Action3.Up;
            public static ButtonEvent OnAction4ButtonDown => All.Action4.Down;
            public static ButtonEvent OnAction4ButtonUp => All.Action4.Up;

            /// <summary>
            /// Hands the press queries to the set, which knows nothing of presses or touches
            /// itself.
            /// </summary>
            public static void UpdateButtonEvents(Controller controller) => All.Dispatch(controller, GetButtonDown, GetButtonUp);
        }

        /// <summary>Touch events: a finger comes to rest on a button, or lifts off it.</summary>
        public static class Touch
        {
            /// <summary>
            /// A set of its own, so touching a button doesn't raise its press events. The same
            /// class serves both, and just the queries passed to it differ.
            /// </summary>
            static ButtonEventSet All => Events.All.Touches;

            public static ButtonEvent OnPrimaryTriggerTouchDown => All.PrimaryTrigger.Down;
            public static ButtonEvent OnPrimaryTriggerTouchUp => All.PrimaryTrigger.Up;
            public static ButtonEvent OnSecondaryTriggerTouchDown => All.SecondaryTrigger.Down;
            public static ButtonEvent OnSecondaryTriggerTouchUp => All.SecondaryTrigger.Up;
            public static ButtonEvent OnStartTouchDown => All.Start.Down;
            public static ButtonEvent OnStartTouchUp => All.Start.Up;
            public static ButtonEvent OnOptionsTouchDown => All.Options.Down;
            public static ButtonEvent OnOptionsTouchUp => All.Options.Up;
            public static ButtonEvent OnAction1TouchDown => All.Action1.Down;
            public static ButtonEvent OnAction1TouchUp => All.Action1.Up;
            public static ButtonEvent OnAction2TouchDown => All.Action2.Down;
            public static ButtonEvent OnAction2TouchUp => All.Action2.Up;
            public static ButtonEvent OnAction3TouchDown => All.Action3.Down;
            public static ButtonEvent OnAction3TouchUp => All.Action3.Up;
            public static ButtonEvent OnAction4TouchDown => All.Action4.Down;
            public static ButtonEvent OnAction4TouchUp => All.Action4.Up;

            public static void UpdateButtonEvents(Controller controller) => All.Dispatch(controller, GetTouchDown, GetTouchUp);
        }

        /// <summary>Entry points for the framework code that detects and raises the input events.</summary>
        public static class Internal
        {
            /// <summary>
            /// SetActiveControlType calls this after storing the new type, so a listener that asks
            /// for the active type gets the new one.
            /// </summary>
            public static void UpdateControlType(ControlType type) => All.ControlTypeChanged.Raise(type);

            /// <summary>
            /// Like UpdateControlType, it is called by VXInput once the new value is stored, and
            /// not when the value stays the same.
            /// </summary>
            public static void UpdateLastUsedController(Controller controller) => All.LastUsedControllerChanged.Raise(controller);

            public static void UpdateHandedness(Mobile3DOFHandedness handedness) => All.HandednessChanged.Raise(handedness);

            /// <summary>
            /// Raises one of two events, chosen by the flag, with the control type as its value.
            /// </summary>
            public static void SendControllerConnectionEvent(ControlType controlType, bool connected) =>
                (connected ? All.ControllerConnected : All.ControllerDisconnected).Raise(controlType);

            /// <summary>Does nothing: the events cache no device state that would need refreshing when focus returns.</summary>
            public static void RefreshInput(bool _) { }
        }

        /// <summary>
        /// Made on first use in a run and shared from then on. The events are created once and
        /// never replaced, so a subscription stays valid for as long as this object does.
        /// </summary>
        sealed class Listeners
        {
            public ControlTypeEvent ControlTypeChanged { get; } = new();
            public ControlTypeEvent ControllerConnected { get; } = new();
            public ControlTypeEvent ControllerDisconnected { get; } = new();
            public ControllerEvent LastUsedControllerChanged { get; } = new();
            public HandednessEvent HandednessChanged { get; } = new();

            public ButtonEventSet Buttons { get; } = new();
            public ButtonEventSet Touches { get; } = new();
        }

        sealed class ButtonEventSet
        {
            /// <summary>
            /// The order in which events are raised within a tick: the action buttons come before
            /// the triggers, then start and options. A new button needs a property and a place
            /// here, or it is never polled.
            /// </summary>
            readonly ButtonEventPair[] _dispatchOrder;

            /// <summary>
            /// The property initialisers run before the constructor body, so the pairs already
            /// exist when they are collected here.
            /// </summary>
            public ButtonEventSet() =>
                _dispatchOrder = [Action1, Action2, Action3, Action4, PrimaryTrigger, SecondaryTrigger, Start, Options];

            /// <summary>
            /// Within Events, plain Button means the nested class of events, so the enum has to be
            /// written as VXInput.Button.
            /// </summary>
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
                    // The listener check comes first, which spares the device query for buttons
                    // that nobody listens to.
                    if (pair.Down.HasListeners && wentDown(pair.VirtualButton, controller))
                        pair.Down.Raise();

                    // Looked at after the down event was raised, so a handler of that event which
                    // subscribes to the up event is counted in the same tick. If both happen in
                    // one tick, down comes first.
                    if (pair.Up.HasListeners && wentUp(pair.VirtualButton, controller))
                        pair.Up.Raise();
                }
            }
        }

        /// <summary>
        /// Ties one virtual button to its two events, so Dispatch can poll and raise without a case
        /// per button.
        /// </summary>
        sealed class ButtonEventPair(VXInput.Button virtualButton)
        {
            public ButtonEvent Down { get; } = new();
            public ButtonEvent Up { get; } = new();

            public VXInput.Button VirtualButton => virtualButton;
        }
    }
}
