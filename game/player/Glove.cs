using Vorlix;

/// <summary>The player's visible hand. Its fingers follow the controller input, and its colliders push objects.</summary>
[Order(Order.HANDS)]
public sealed class Glove(bool isRight) : Component
{
    // Metres per second.
    const float MIN_PAT_SPEED = 0.2f, MAX_PAT_SPEED = 1.5f;
    const float COOLDOWN = 0.12f;                // seconds

    // Seconds. After a load the hands first jump to their tracked poses.
    const float MUTE_AFTER_LOAD = 0.5f;

    const string PAT = "Hand_Pat", SOFT_PAT = "Collide_Cushion";

    Animator _animator = null!;
    float _lastPatTime;

    VXInput.Controller Controller => isRight ? VXInput.Controller.RHandController : VXInput.Controller.LHandController;

    bool IsThumbOut => CurlOf(VXInput.Finger.Thumb) == 0 && CurlOf(VXInput.Finger.Grip) > 0.5f;

    protected override void OnCreate()
    {
        Object.Add(new Body { IsKinematic = true });
        var model = Model.Load("common/gloves");
        model.Place(isRight ? "rig_right" : "rig_left", Transform);
        // One box for the palm and one for all fingers: enough to push with, and no gaps for objects to catch in.
        Object.Add(new BoxCollider { Size = new Vector3(0.09f, 0.042f, 0.1f), Centre = new Vector3(0, 0, -0.02f), Surface = "Clothing" });
        Object.Add(new BoxCollider { Size = new Vector3(0.085f, 0.03f, 0.09f), Centre = new Vector3(0, 0, 0.075f), Surface = "Clothing" });
        Object.SetLayer(GameLayers.PLAYER_HAND);
        _animator = Object.Add(new Animator(Run.Get<HandAnimations>().Graph));
        Sound.Preload(PAT, SOFT_PAT, PlayerHandSkinManager.CLAP_SOUND);
    }

    protected override void OnTick()
    {
        _animator.SetFloat("index", CurlOf(VXInput.Finger.Index));
        _animator.SetFloat("others", CurlOf(VXInput.Finger.Grip));
        _animator.SetBool("isThumbOut", IsThumbOut);
    }

    /// <summary>Plays a pat on static geometry. Rigid bodies play their own impact sounds.</summary>
    protected override void OnContactEnter(in Contact contact)
    {
        if (Time.Now - _lastPatTime < COOLDOWN || Time.SinceLoad < MUTE_AFTER_LOAD)
            return;

        var speed = contact.RelativeVelocity.Length();
        if (contact.Body is null && speed > MIN_PAT_SPEED)
        {
            _lastPatTime = Time.Now;
            var isSoft = contact.Other.Surface is "Clothing" or "Carpet";
            VXAudioManager.PlaySound3DAtVector3(isSoft ? SOFT_PAT : PAT, contact.Point, Math.Min(1, speed / MAX_PAT_SPEED))?.Release();
        }
    }

    /// <summary>A finger's curl: 0 extended, 1 closed.</summary>
    float CurlOf(VXInput.Finger finger) => VXInput.GetFinger(finger, Controller);

    protected override void OnEnable() => Run.Get<GloveRegistry>().All.Add(this);

    protected override void OnDisable() => Run.Get<GloveRegistry>().All.Remove(this);

    sealed class HandAnimations
    {
        public AnimatorGraph Graph { get; } = Make(Model.Load("common/gloves").Clips);

        static AnimatorGraph Make(ModelClips clips)
        {
            var graph = new AnimatorGraph().Float("index").Float("others").Bool("isThumbOut");
            var hand = graph.Layer("Hand");
            hand.State("Closing", BlendTree.Blend2D("index", "others",
                (new Vector2(0, 0), clips["flat"]),
                (new Vector2(0.15f, 0.25f), clips["relaxed"]),
                (new Vector2(1, 0), clips["pinch"]),
                (new Vector2(0, 1), clips["point"]),
                (new Vector2(1, 1), clips["fist"])));
            hand.State("Thumb up", clips["thumb_up"]);
            hand.From("Closing").To("Thumb up", 0.12f).If("isThumbOut");
            hand.From("Thumb up").To("Closing", 0.12f).IfNot("isThumbOut");
            return graph;
        }
    }
}

/// <summary>The enabled gloves, for components that react to the player's hands.</summary>
public sealed class GloveRegistry
{
    public List<Glove> All { get; } = [];

    public bool IsAnyNear(Vector3 point, float distance)
    {
        foreach (var glove in All)
        {
            if (Vector3.Distance(glove.Transform.Position, point) < distance)
                return true;
        }

        return false;
    }
}

public static class ContactExtensions
{
    /// <summary>Whether the other body in the contact is one of the player's hands.</summary>
    public static bool IsWithHand(this in Contact contact) => contact.Body?.Object.Get<Glove>() is not null;
}
