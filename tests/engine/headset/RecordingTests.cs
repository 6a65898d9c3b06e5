/*
 * Records a run driven by mouse and keyboard, replays it from the file and compares the end
 * states, then checks that unusable files are refused with a RecordingException that gives the
 * reason. The round trip relies on order: the recorder starts before the tower is built, is
 * disposed before the file is loaded, and the replay likewise starts before its own tower.
 * BuildTower sets up a scene in which small differences grow, and Describe turns the outcome into
 * text.
 */
using System.IO.Compression;
using System.Text;

public sealed class RecordingTests : IDisposable
{
    /// <summary>
    /// GetRandomFileName only makes up a name and creates no file. File.Delete accepts a missing
    /// file, so Dispose also works for tests that leave none.
    /// </summary>
    readonly string _file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());

    public void Dispose() => File.Delete(_file);

    [Fact]
    public void A_replay_ends_in_exactly_the_same_state()
    {
        string recorded;
        using (var run = new Run())
        {
            // The replays below set neither the random state nor the language nor the machine
            // name, yet Describe includes them, so they have to come from the recording.
            RandomSource.Gameplay.State = 77;
            (Application.Language, Application.MachineName) = (SystemLanguage.Japanese, "far away");
            var desk = new DesktopInput();
            using (new Recorder(_file, "Tower", new MouseAndKeyboard(desk)))
            {
                BuildTower();
                // The player holds a hand out and looks around, which sweeps it through the tower.
                for (var tick = 0; tick < 400; tick++)
                {
                    if (tick == 100)
                        desk.Press(DesktopAction.RightHand);

                    // The sine repeats about every 63 ticks, which gives some six sweeps in 400
                    // ticks. The first 50 ticks also tilt the view down by 200 counts in total.
                    desk.MoveMouse(MathF.Sin(tick * 0.1f) * 35, tick < 50 ? 4 : 0);
                    run.Tick();
                }
            }

            recorded = Describe();
            // Makes sure that the hand really hit the tower, since an untouched one would prove
            // little. The floor's top is at 0.05, so a block lying on it has its centre near 0.1,
            // and it must be over 0.1 away from the tower's X of 0.6.
            Assert.Contains(Scenes.FindAll<Body>(), body =>
                body.Transform.Position.Y is > 0.06f and < 0.15f && MathF.Abs(body.Transform.Position.X - 0.6f) > 0.1f
            );
        }

        // The second round shows that a replay neither uses up the file nor leaves anything behind
        // that changes the next one.
        for (var i = 0; i < 2; i++)
        {
            using var run = new Run();
            var recording = Recording.Load(_file);
            var replay = recording.Play();
            BuildTower();
            while (!replay.IsOver)
                run.Tick();

            Assert.Equal("Tower", recording.Scene);
            Assert.Equal(recorded, Describe());
        }
    }

    [Theory]
    [InlineData("half of it", "damaged")]
    [InlineData("a wrong bit", "damaged")]
    [InlineData("some text", "damaged or no recording")]
    [InlineData("another version", "was made with version 0.0")]
    [InlineData("nothing", "can't be read")]
    public void An_invalid_recording_is_refused_with_a_reason(string content, string reason)
    {
        using var run = new Run();
        using (new Recorder(_file, "", new ScriptedPlayer()))
        {
            run.Tick(100);
        }

        var bytes = File.ReadAllBytes(_file);
        // The file goes first, so that the case "nothing" finds no file at all, while the other
        // cases write their own.
        File.Delete(_file);
        if (content == "half of it")
            File.WriteAllBytes(_file, bytes[..(bytes.Length / 2)]);
        else if (content == "a wrong bit")
        {
            // Flips a single bit and keeps the length, so the damage shows only in the content.
            bytes[^200] ^= 4;
            File.WriteAllBytes(_file, bytes);
        }
        else if (content == "some text")
            File.WriteAllText(_file, "Dear diary");
        else if (content == "another version")
        {
            // The name and version alone are enough, as the version is refused before more is
            // read. The writer is disposed at the end of this block, which completes the gzip
            // stream before Load opens the file.
            using var writer = new BinaryWriter(new GZipStream(File.Create(_file), CompressionLevel.Fastest), Encoding.UTF8);
            writer.Write("Havrel recording");
            writer.Write("0.0");
        }

        Assert.Contains(reason, Assert.Throws<RecordingException>(() => Recording.Load(_file)).Message);
    }

    [Theory]
    [InlineData(float.NaN)]
    [InlineData(0)]
    [InlineData(1e-30f)]
    [InlineData(1e30f)]
    public void A_recording_with_an_impossible_rate_is_refused(float rate)
    {
        // Writes the header by hand in the order in which Load reads it. The version is the
        // current one, so that reading gets as far as the rate. Positive, finite rates such as
        // 1e-30 and 1e30 must be refused as well.
        using (var writer = new BinaryWriter(new GZipStream(File.Create(_file), CompressionLevel.Fastest), Encoding.UTF8))
        {
            writer.Write("Havrel recording");
            writer.Write(Application.Version);
            writer.Write("Hub");
            writer.Write(1UL);
            writer.Write(rate);
            writer.Write(false);
        }

        Assert.Contains("ticks a second", Assert.Throws<RecordingException>(() => Recording.Load(_file)).Message);
    }

    /// <summary>Stacks blocks at random offsets, so that the smallest difference is amplified.</summary>
    static void BuildTower()
    {
        new SceneObject("Floor").Add(new BoxCollider { Size = new Vector3(5, 0.1f, 5) });
        for (var i = 0; i < 12; i++)
        {
            var block = new SceneObject("Block");
            // Blocks 0.1 high at steps of 0.11 start with gaps of 0.01 and settle onto each other.
            // X varies by up to 0.01 and is drawn from the gameplay random source, so a replay
            // builds the same tower only from the same random state.
            block.Transform.Position = new Vector3(RandomSource.Gameplay.Range(0.59f, 0.61f), 0.11f + i * 0.11f, 0.42f);
            block.Add(new BoxCollider { Size = new Vector3(0.1f) });
            block.Add(new Body());
        }

        var hand = new SceneObject("Hand");
        hand.Add(new BoxCollider { Size = new Vector3(0.1f) });
        hand.Add(new Body { IsKinematic = true });
        hand.Add(new Follower());
    }

    static string Describe() =>
        string.Join(
            '\n',
            [
                .. Scenes.FindAll<Body>().Select(body => $"{body.Transform.ToWorld}"),
                RandomSource.Gameplay.State,
                $"{Application.Now:O} {Application.Language} {Application.MachineName}",
            ]
        );

    sealed class Follower : Component
    {
        /// <summary>
        /// The pose is read through Headset, so the hand follows live input and a replay alike.
        /// </summary>
        protected override void OnLate() => Transform.SetPose(Headset.Right.Pose.Position, Headset.Right.Pose.Rotation);
    }
}
