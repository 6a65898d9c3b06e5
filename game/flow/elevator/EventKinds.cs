// Delegate types of the elevator's events.
global using DoorEvent = System.Action;
global using DoorMoveEvent = System.Action<float>;
global using ElevatorButtonEvent = System.Action<FloorData>;
global using ElevatorEvent = System.Action;
global using ElevatorMoveEvent = System.Action<FloorData?, FloorData>;
global using ElevatorMoveEventSimple = System.Action<Floor>;
global using ElevatorMovementEvent = System.Action<float>;
global using FloorEvent = System.Action;
