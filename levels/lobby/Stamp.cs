/// <summary>The receptionist's stamp. It prints its word on any surface that it hits face down.</summary>
public sealed class Stamp : Component
{
    const float MIN_IMPACT_SPEED = 0.15f; // metres per second
    const float SURFACE_OFFSET = 0.001f; // metres above the surface, against z-fighting
    const float COOLDOWN = 0.2f; // seconds
    const int MAX_PRINTS = 20;

    readonly Queue<SceneObject> _prints = [];
    float _lastPrintTime;

    protected override void OnContactEnter(in Contact contact)
    {
        var isUpright = Vector3.Dot(Transform.Up, contact.Normal) > 0.8f;
        if (
            !isUpright
            || contact.IsWithHand()
            || contact.RelativeVelocity.Length() < MIN_IMPACT_SPEED
            || Time.Now - _lastPrintTime < COOLDOWN
        )
            return;

        _lastPrintTime = Time.Now;
        // The print is parented to the object hit, so that it moves with it.
        var position =
            Transform.Position - Vectors.Project(Transform.Position - contact.Point, contact.Normal) + SURFACE_OFFSET * contact.Normal;
        var print = new SceneObject("Print", contact.Other.Transform);
        print.Transform.SetPose(position, Rotations.Look(-contact.Normal, Transform.Forward));
        LocalisedText.Place(print.Transform, "Lobby_Stamp", Color.Hex("#C9475C"), size: 0.05f, maxWidth: 0.072f);
        _prints.Enqueue(print);
        if (_prints.Count > MAX_PRINTS)
            _prints.Dequeue().Destroy();
    }
}
