/// <summary>The machine on the counter, and the desk of controls before it.</summary>
internal sealed partial class Training
{
    void PlaceMachine() => Model.Load("training_things").Place("machine", Spot("thing_machine"));
}
