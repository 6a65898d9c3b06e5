/// <summary>
/// Dozewell's own fittings in the cabin. Beside the button of each floor that a grown Otto may be on, his portrait lights while he is
/// there, so that nobody rides to an empty boat by mistake.
/// </summary>
internal sealed class DozewellCabin(SceneObject cabin, IEnumerable<LevelData> levels) : SceneBuilder
{
    const float FLICKER_TIME = 0.6f; // seconds

    static readonly Color _absent = Color.Hex("#7C7994"),
        _present = Color.WHITE;

    readonly Model _model = Model.Load("dozewell/cabin");

    public override void Build()
    {
        var fittings = _model.Place("fittings", cabin.Transform);
        AirConditioning.Place(cabin, levels);

        var posted = Channel("Dozewell_Posted");
        CabinChute.Place(fittings, posted);
        DozewellNightGoals.Night.Place(posted);
        PlacePortrait("portrait_fisherman", fittings.Part("portrait_2").Transform, DozewellCast.Fisherman);
        PlacePortrait("portrait_keeper", fittings.Part("portrait_3").Transform, DozewellCast.BeeKeeper);
        PlacePortrait("portrait_astronaut", fittings.Part("portrait_4").Transform, DozewellCast.Astronaut);
    }

    void PlacePortrait(string picture, Transform frame, CharacterData person)
    {
        var portrait = _model.Place(picture, frame);
        var light = portrait.Add(
            new InstancedColorTriggeredObject
            {
                _Renderers = [portrait.Get<Renderer>()!],
                _ColorProperty = "_Color",
                _ForwardTween = new() { _Color = _present },
                _ReverseTween = new() { _Color = _absent },
            }
        );
        // The condition reports changes only, and a person may be absent from the start.
        light.LoadIntoReverseState();
        var isThere = When($"{picture}_Lit", IsVisible(person));
        ChannelRelay.On(isThere.OnConditionsUpdated).Call(Show);
        // It looks like a button, but only flickers when it is pushed.
        ReachWatcher
            .Place($"{picture} tried", portrait.Transform, size: 0.03f)
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("TV_Dial_Change", portrait.Transform))
            .Call(_ =>
            {
                Show(!isThere.AllConditionsMet);
                light.CancelCalls();
                light.CallLater(() => Show(isThere.AllConditionsMet), FLICKER_TIME);
            });

        void Show(bool isLit)
        {
            if (isLit)
                light.PlayForward();
            else
                light.PlayReverse();
        }
    }
}
