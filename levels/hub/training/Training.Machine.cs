/// <summary>The machine on the counter, and the desk of controls before it.</summary>
internal sealed partial class Training
{
    void PlaceMachine() => PracticeMachine.Place(Spot("thing_machine"), Scenes.FindObject("gear")!, Scenes.FindObject("lamp_pear")!);
}
