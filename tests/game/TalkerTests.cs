/// <summary>People who say something.</summary>
public sealed class TalkerTests
{
    [Fact]
    public void Words_stay_long_enough_to_be_read_and_leave_no_garbage()
    {
        const string WORDS = "Mind the lamp.";
        using var run = new Run();
        var bubble = new SceneObject("Bubble").Add(new Bubble());
        var talker = Model.Load("cast/trainer").Place().Add(new Talker { Bubble = bubble, Babble = "Babble_Trainer" });

        var start = Time.Now;
        // The first round is timed, including the ticks in which the bubble shrinks. It also
        // creates whatever is needed only once, so that the second round, measured below, can be
        // held to zero garbage.
        Speak();
        Assert.InRange(Time.Now - start, 3.4f, 3.6f);
        Assert.False(bubble.IsShown);
        Assert.Empty(Sound.Voices);

        Assert.Equal(0, Garbage.Of(Speak));

        void Speak()
        {
            talker.Say(WORDS);
            while (talker.IsSpeaking)
                run.Tick();

            // The bubble shrinks away.
            for (var i = 0; i < Time.Rate / 2; i++)
                run.Tick();
        }
    }
}
