/// <summary>The hub's reception, where everybody arrives.</summary>
public sealed class Lobby : SceneBuilder
{
    public override void Build()
    {
        Block("Floor", new Vector3(0, -0.05f, 0), new Vector3(8, 0.1f, 8), "#D9BFA0", isFixed: true);
        Block("Counter", new Vector3(0, 0.5f, 1), new Vector3(2, 1, 0.6f), "#2F6B6B", isFixed: true);
        Block("Parcel", new Vector3(0.2f, 1.6f, 1), new Vector3(0.2f, 0.2f, 0.2f), "#FF6A2B").Add(new Thud());
        Block("Hand", new Vector3(-0.5f, 1.1f, 1), new Vector3(0.1f, 0.1f, 0.1f), "#8792FF", isHand: true);

        var eye = Place("Eye", new Camera());
        eye.Transform.Position = new Vector3(0.2f, 1.6f, -1.9f);
        eye.Transform.LookAt(new Vector3(0, 1, 1));
    }

    static SceneObject Block(string name, Vector3 position, Vector3 size, string color, bool isFixed = false, bool isHand = false)
    {
        var block = Place(name, new MeshRenderer { Mesh = Mesh.Box(size), Color = Color.Hex(color) }, new BoxCollider { Size = size });
        if (!isFixed)
            block.Add(new Body { IsKinematic = isHand });

        block.Transform.Position = position;
        return block;
    }
}

/// <summary>Knocks when its body lands.</summary>
sealed class Thud : Component
{
    protected override void OnContactEnter(in Contact contact)
    {
        if (contact.RelativeVelocity.Length() > 0.5f)
            Sound.Play("Collide_Cardboard", Transform);
    }
}
