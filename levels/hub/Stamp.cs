/// <summary>The receptionist's stamp. Whatever it comes down on is refused.</summary>
public sealed class Stamp : Component
{
    const float SOFTEST = 0.15f;              // metres a second
    const float LIFT = 0.001f;                // metres that the ink lies on the paper
    const float PAUSE = 0.2f;                 // seconds
    const int MOST_PRINTS = 20;

    readonly Queue<SceneObject> _prints = [];
    float _lastPrint;

    protected override void OnContactEnter(in Contact contact)
    {
        var isUpright = Vector3.Dot(Transform.Up, contact.Normal) > 0.8f;
        if (!isUpright || contact.IsByHand() || contact.RelativeVelocity.Length() < SOFTEST || Time.Now - _lastPrint < PAUSE)
            return;

        _lastPrint = Time.Now;
        // The ink dries on what it hits, and goes along with it.
        var place = Transform.Position - Vectors.Project(Transform.Position - contact.Point, contact.Normal) + LIFT * contact.Normal;
        var print = new SceneObject("Print", contact.Other.Transform);
        print.Transform.SetPose(place, Rotations.Look(-contact.Normal, Transform.Forward));
        print.Add(new Text { Words = "NO", Size = 0.05f, Ink = Color.Hex("#C9475C"), Look = Look.FLAT });
        _prints.Enqueue(print);
        if (_prints.Count > MOST_PRINTS)
            _prints.Dequeue().Destroy();
    }
}
