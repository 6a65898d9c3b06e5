/// <summary>Lights a bulb while it sits in a lamp post.</summary>
internal sealed class LightbulbAttachReaction : AttachReactionBase
{
    [SoundName]
    const string ATTACH_SOUND = "Lightbulb_Attach";

    internal required Lightbulb _Lightbulb;

    /// <summary>Makes a light bulb of an item.</summary>
    /// <param name="glass">The part that glows.</param>
    /// <param name="lightHeight">Metres from the glass's origin up to its light.</param>
    public static Lightbulb AddTo(Item item, SceneObject glass, float lightHeight)
    {
        var light = new SceneObject("Light", glass.Transform) { Transform = { LocalPosition = lightHeight * Vector3.UnitY } };
        var bulb = item.Object.Add(
            new Lightbulb
            {
                _BulbRenderer = glass.Get<MeshRenderer>()!,
                _PointLight = light.Add(new Light { Enabled = false }),
                _standardOnColor = Color.Hex("#FFD34F"),
                _standardIntensity = 0.4f,
            }
        );
        item.Object.Add(new LightbulbAttachReaction { _Lightbulb = bulb });
        return bulb;
    }

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(LampPost) ? LampPost() : base.GetReactionRoutine(settings);

    public override void OnItemDetached() => _Lightbulb.ToggleLightStandard(false);

    IEnumerator LampPost()
    {
        _Lightbulb.ToggleLightStandard(true);
        VXAudioManager.PlaySound3DAtTransform(ATTACH_SOUND, Transform);
        yield break;
    }
}
