/// <summary>The Talk station, played with mouse and keyboard.</summary>
public sealed class TalkStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Talk");
    readonly DeskPlayer _player;
    readonly CharacterBase _teen,
        _diner;

    public TalkStationTests()
    {
        _player = new DeskPlayer(_visit);
        _teen = _visit.Find<CharacterBase>("Talk_Teen");
        _diner = _visit.Find<CharacterBase>("Talk_Diner");
    }

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void The_button_starts_a_scene_in_which_the_diner_comes_over_with_a_question_and_goes_home()
    {
        var home = _diner.Transform.Position;
        _player.Click(_diner.Transform.Root.Object.Part("button_table").Transform.Position);

        // The diner must first be seen more than 1 away from home. Otherwise the later check for
        // the return could pass before he had ever left.
        _visit.Until(() => Vector3.Distance(home, _diner.Transform.Position) > 1, seconds: 15);
        _visit.UntilSaid("Talk_Accuse_You");
        _player.Answer(yes: false);
        _visit.UntilSaid("Talk_Accuse_No");
        // The tolerance is tiny, so he has to end on the very spot he started from, not just near
        // it.
        _visit.Until(() => Vector3.Distance(home, _diner.Transform.Position) < 0.001f, seconds: 10);
        _visit.Until(() => StateOf(_teen) == "Doze", seconds: 5);
        Assert.Contains("FS_Walk_Wood", _visit.PlayedSounds);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void A_thrown_bun_makes_a_character_flinch()
    {
        _player.Grab("bun_1");
        _player.ThrowAt(_teen.BodyRefs._Head!.Position);

        // The flinch comes only after the bun has flown, so the state is polled for up to 2
        // seconds rather than read once.
        _visit.Until(() => StateOf(_teen) == "Flinch", seconds: 2);
    }

    /// <summary>
    /// Gives the name of the animator state that is current at the moment of the call, so a short
    /// state can be missed unless the caller keeps asking.
    /// </summary>
    static string StateOf(CharacterBase character) => character.CharacterAnim.GetAnimator()!.Current().Name;
}
