/*
 * Loads every scene of Scenes.Builders, alone or with each of its levels, and fails with the list
 * of problems that ContentScan finds. The scan itself is tested the other way round: an entry of
 * _plantedFaults pairs the words of a message with an action that builds the fault, and ScanWith
 * runs that action inside the small Fixture scene. Other tests check the translations and the
 * names of sounds and terms that stand in the source, and compare the component classes with those
 * that ReachableCode can reach. The helpers near the end build the objects that the planted faults
 * share.
 */
using System.Text.RegularExpressions;
using Vorlix.Input;
using Vorlix.Marketing;

/// <summary>Checks what scene builders have authored, as the compiler checks code. New scenes and levels are found by themselves.</summary>
public sealed class ContentTests
{
    /// <summary>One fault of each kind, by the words that must name it.</summary>
    static readonly Dictionary<string, Action> _plantedFaults = new()
    {
        ["channel Nobody_Raises"] = () => Add(new ToggleTriggeredObject { _Listeners = { PlayForward = Channel("Nobody_Raises") } }),
        ["channel Relayed"] = () => ChannelRelay.On(Channel("Relayed")).Raise(Channel("Onward")),
        ["needs a Pole. The flag hangs on it."] = () => Add(new FlagPole()),
        ["Unmarked.Rung holds a channel"] = () => Add(new Unmarked { Rung = Channel("Rung") }),
        ["sound \"Kazoo\""] = () =>
            Add(new SliderTriggeredObject { _Movement = new(), _ReverseMoveSettings = { _triggerSound = "Kazoo" } }),
        ["term \"Hint_Nothing\""] = () => Add(new GoalCompleter { _goalData = new() { _hintData = new("Hint_Nothing", "") } }),
        ["term Sign_Lift is too long in German"] = () =>
        {
            Localisation.AddSource(
                new LanguageSource("Signs").Set("Sign_Lift", "LIFT").Set("Sign_Lift", "FAHRSTUHL", SystemLanguage.German)
            );
            Localisation.RefreshSources();
            // The width allowed is twice the letter size. LIFT has four letters and FAHRSTUHL
            // nine, so the German text is the one that must be reported.
            LocalisedText.Place(new SceneObject("Sign").Transform, "Sign_Lift", Color.BLACK, size: 0.1f, maxWidth: 0.2f);
        },
        ["term Sign_Soap needs a new line in Japanese"] = () =>
        {
            Localisation.AddSource(
                new LanguageSource("Signs").Set("Sign_Soap", "SOAP").Set("Sign_Soap", "せっけん", SystemLanguage.Japanese)
            );
            Localisation.RefreshSources();
            // The label has a fixed box of 30 by 40, and the Japanese word is four characters
            // without a space or a line break. The label goes on before the LocalisedText that
            // writes to the same object.
            var sign = new SceneObject("Sign");
            sign.Add(new Label { Size = new Vector2(30, 40) });
            sign.Add(new LocalisedText { _term = "Sign_Soap" });
        },
        ["node \"sofa\""] = () => Model.Load("workshop/bench").Place("sofa"),
        ["part \"drawer\""] = () => Model.Load("workshop/bench").Place().Part("drawer"),
        ["clip \"dance\""] = () => Add(new ClipPlayer(Model.Load("workshop/bench").Clips["dance"])),
        ["clip \"open\""] = () =>
            Add(
                new LegacyAnimTriggeredObject
                {
                    _LegacyAnim = Add(new LegacyAnimBase { _AnimComponent = Add(new ClipPlayer()) }),
                    _ForwardAnimation = new("open"),
                }
            ),
        ["calls Sneeze_AE"] = () => Add(new ClipPlayer(new Clip("idle", 1).WithEvent(0.5f, "Sneeze_AE"))),
        ["fidgetNumber"] = () =>
        {
            // The graph gets a layer, a state and a behaviour, but no parameter is declared, so
            // the name that the behaviour carries matches nothing in it.
            var graph = new AnimatorGraph();
            graph.Layer("Body").State("Idle", new Clip("idle", 1)).With(() => new RandomizedSMB { animationParameter = "fidgetNumber" });
            Add(new Animator(graph)).Object.Add(new CharacterAnim());
        },
        ["ID Twin"] = () =>
            _ = (
                Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>("Twin") }),
                Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>("Twin") })
            ),
        ["No road leads to the teleport point Island"] = () => Add(new VXTeleportPoint { _Data = Point("Island") }),
        ["Vault is Blocked"] = () =>
        {
            // Start has a road to Vault, so the only thing wrong is that nothing opens the blocked
            // point. Correct_wiring_is_not_a_fault builds the same pair with a trigger that does.
            Point("Vault")._accessibility = VXTeleportPoint.Accessibility.Blocked;
            VXTeleportPointData.LinkAll(Point("Start"), Add(new VXTeleportPoint { _Data = Point("Vault") }).Data);
        },
        ["Bare needs two retrieval points"] = () => AddPointInRegion("Bare"),
        ["from Cliff can't be seen or reached"] = () =>
            AddPointInRegion("Cliff")._retrievalPoints = [
                new(new SceneObject("Far") { Transform = { Position = new Vector3(3, 0, 0) } }.Transform),
            ],
        ["from Ledge hangs in the air"] = () =>
            AddPointInRegion("Ledge")._retrievalPoints = [
                new(new SceneObject("Gone") { Transform = { Position = new Vector3(0.5f, 0.9f, 0) } }.Transform),
            ],
        ["fall through Counter"] = () =>
        {
            // The region and the item give the scan a place and a thing to drop. The counter is a
            // box that can be seen but has no collider, which is the fault.
            AddPointInRegion("Kitchen");
            AddItem(new AttachableItem { _ItemAttachData = new() });
            new SceneObject("Counter") { Transform = { Position = Vector3.UnitX } }.Add(
                new MeshRenderer { Mesh = Mesh.Box(Vector3.One), Material = Material.Opaque }
            );
        },
        ["attach point Keyhole"] = () => AddAttachPoint("Keyhole"),
        ["out of reach: from Start"] = () => AddAttachPoint("Gutter", distance: 3),
        ["starts on the attach point Hook"] = () =>
        {
            // The first item lists Hook in its settings, so the attach point has something that
            // fits it. The second starts there with empty settings, and only this mismatch is left
            // to report.
            AddAttachPoint("Hook");
            AddItem(
                new AttachableItem { _ItemAttachData = new() { _attachSettings = [new() { _AttachPoint = AttachPointKind("Hook") }] } }
            );
            AddItem(new AttachableItem { _ItemAttachData = new(), _OptionalStartingAttachPoint = new(AttachPointKind("Hook")) });
        },
        ["can't be taken from Peg, which says otherwise"] = () =>
        {
            // Item and peg agree in their settings here, unlike in the entry for Hook, so that the
            // scan gets as far as trying to take the item.
            AddAttachPoint("Peg");
            var item = new AttachableItem
            {
                _ItemAttachData = new() { _attachSettings = [new() { _AttachPoint = AttachPointKind("Peg") }] },
                _OptionalStartingAttachPoint = new(AttachPointKind("Peg")),
            };
            AddItem(item);
            // The lambda reads InteractiveObject when it runs, after AddItem has put the item on a
            // complete object. The delay also lets the item start out as selectable before it is
            // switched off.
            item.CallLater(() => item.InteractiveObject.SetCanBeSelected(false), 1);
        },
    };

    /// <summary>The component classes that the game never creates, by the reason.</summary>
    static readonly Dictionary<string, Type[]> _unusedClasses = new()
    {
        ["They stand in the developers' rooms."] =
        [
            typeof(TextTester),
            typeof(DebugLevelSelectButton),
            typeof(DebugLevelInitializer),
            typeof(LevelLoadTest),
            typeof(DebugGrantItemButton),
            typeof(DebugHandPresentButton),
            typeof(ShaderWarmer),
            typeof(DebugMenu),
            typeof(VRConsole),
            typeof(CollisionAuditor),
            typeof(DebugCameraFrustum),
            typeof(DebugVertColors),
            typeof(DebugChangeColor),
            typeof(SimpleCameraMover),
            typeof(DebugUnlockAllTeleportPoints),
            typeof(MoveToActiveTeleportPoint),
            typeof(VXPlayArea),
            typeof(VXUIElement),
            typeof(VXActivatedInteractiveObject),
            typeof(VXEquippableInteractiveObject),
            typeof(VXControllerSpawner),
        ],
        ["Authors add them by hand, to lay out a scene, or to make an asset or a picture."] =
        [
            typeof(SplineClosestPointTester),
            typeof(ReflectionDebug),
            typeof(VideoColorProcessor),
            typeof(ColliderIgnores),
            typeof(DebugContainer),
            typeof(VXCaptureCamera),
        ],
        ["It restarts the game for the next visitor of an exhibition."] = [typeof(VXResetDemo)],
        ["A marker component, which nothing reads."] = [typeof(Actor), typeof(InspectorHeader)],
        ["What can be locked can also be attached, and SavableAttachable saves both."] = [typeof(SavableItem)],
    };

    /// <summary>Every level in its scene, and every scene that belongs to no level.</summary>
    public static TheoryData<string, string?> ScenesAndLevels()
    {
        // The cases hold only names, because the levels belong to this run, which ends with the
        // method. The test looks the level up again in its own run.
        using var run = new Run();
        Havrel.Initialize();
        var cases = new TheoryData<string, string?>();
        foreach (var scene in Scenes.Builders)
        {
            // DefaultIfEmpty turns "no level" into a single null. A scene with two levels gives
            // two cases, and a scene with none gives one case with a null name, so no scene is
            // passed over.
            foreach (var level in DirectStart.AllLevels.Where(level => level.Scene == scene.Name).DefaultIfEmpty())
                cases.Add(scene.Name, level?.Name);
        }

        return cases;
    }

    /// <summary>
    /// The key does three jobs: it names the test case, finds the action to run, and is the text
    /// that the scan's message must contain. Rewording a message in the scan therefore means
    /// changing the key here.
    /// </summary>
    public static TheoryData<string> Faults() => [.. _plantedFaults.Keys];

    [Theory]
    [MemberData(nameof(ScenesAndLevels))]
    public void A_scene_is_free_of_content_faults(string scene, string? level)
    {
        // Loading happens inside the callback, so that the scan surrounds it. For a scene without
        // a level the name is null, no level matches, and null is passed on.
        var problems = ContentScan.FindProblems(() =>
            DirectStart.Load(scene, DirectStart.AllLevels.FirstOrDefault(known => known.Name == level))
        );

        // The joined text makes a failed test show the whole list, one problem to a line.
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>
    /// One matching message is enough. The tiny fixture may cause further messages, which this test
    /// ignores, so an entry doesn't have to be perfect in all other respects.
    /// </summary>
    [Theory]
    [MemberData(nameof(Faults))]
    public void A_planted_fault_is_named(string words) =>
        Assert.Contains(ScanWith(_plantedFaults[words]), problem => problem.Contains(words, StringComparison.Ordinal));

    /// <summary>
    /// The counterpart to the planted faults: a scan that reports too much would pass all of those,
    /// but fails here.
    /// </summary>
    [Fact]
    public void Correct_wiring_is_not_a_fault() =>
        Assert.Empty(
            ScanWith(() =>
            {
                // Vault starts blocked as in the planted fault, but a triggered object listens for
                // Cracked and the director raises that channel at 1. This covers both a blocked
                // point that can be opened and a channel that has a sender.
                Point("Vault")._accessibility = VXTeleportPoint.Accessibility.Blocked;
                var vault = Add(new VXTeleportPoint { _Data = Point("Vault") });
                VXTeleportPointData.LinkAll(Point("Start"), vault.Data);
                Add(new TeleportPointTriggeredObject { _TeleportPoint = vault, _Listeners = { PlayForward = Channel("Cracked") } });
                Add(new TimelineDirector().Cue(1, Channel("Cracked").Invoke));
                // Island has no road, yet a script takes the player there, which must count as a
                // way in. Without this line it would be the planted Island fault.
                Script.Sequence("Ferry", Script.MovePlayerTo(Add(new VXTeleportPoint { _Data = Point("Island") }).Data));
            })
        );

    [Theory]
    [InlineData(SystemLanguage.French)]
    [InlineData(SystemLanguage.German)]
    [InlineData(SystemLanguage.Spanish)]
    [InlineData(SystemLanguage.Japanese)]
    [InlineData(SystemLanguage.Korean)]
    public void Every_text_is_translated(SystemLanguage language)
    {
        // The run comes first, since the game's own texts are loaded into it. The desk's source is
        // added by hand, and the sources are refreshed before the search reads them.
        using var run = new Run();
        Havrel.Initialize();
        Localisation.AddSource(DeskArtwork.Create().Params);
        Localisation.RefreshSources();
        // FindProblems is an iterator, so the list makes it run once, although the result is read
        // twice below.
        var problems = Translations.FindProblems(language).ToList();

        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>
    /// Each row breaks one rule of Translations, and the last column is a part of the message
    /// expected. The row for the speech bubble has seven lines where six are allowed; in the row
    /// after it, the first of two French lines is too long for the bubble's width.
    /// </summary>
    [Theory]
    [InlineData("Press {0}.|Key_Clap", "Appuyez.|Key_Clap", "placeholders")]
    [InlineData("Press {0}.|Key_Clap", "Appuyez sur {0}.|Key_Raise", "bars")]
    [InlineData("A <wave>sea</wave>", "Une mer", "tags")]
    [InlineData("Lift", "Ascenseur ℵ", "typeface for ℵ")]
    [InlineData("Lift", "Un\nascenseur\nqui\nne\ndescend\npas\ntoujours", "speech bubble")]
    [InlineData("Hold on.\nNow.", "Tenez bon, et surtout ne lâchez pas.\nVoilà.", "breaks twice")]
    [InlineData("Lift", null, "no text")]
    public void A_faulty_translation_is_named(string english, string? french, string words)
    {
        using var run = new Run();
        var source = new LanguageSource("Fixture").Set("Fixture_Line", english);
        // A null leaves the term without a French entry, which is a different case from an empty
        // text.
        if (french is not null)
            source.Set("Fixture_Line", french, SystemLanguage.French);

        Localisation.AddSource(source);
        Localisation.RefreshSources();
        // Single demands exactly one problem for the fixture's term, so each row also shows that
        // the other rules stay quiet. The filter by name leaves out whatever else the run reports.
        Assert.Contains(
            words,
            Assert.Single(Translations.FindProblems(SystemLanguage.French), static problem =>
                problem.StartsWith("Fixture_Line", StringComparison.Ordinal)
            ),
            StringComparison.Ordinal
        );
    }

    /// <summary>A name that is written into a call belongs to no field, so it is found in the source.</summary>
    [Fact]
    public void Sounds_and_terms_that_calls_name_exist()
    {
        using var run = new Run();
        Log.IsSilent = true;
        Havrel.Initialize();
        // The names of the keys come with the first scene.
        DirectStart.Load(nameof(Menu));
        run.Tick();
        // The lines are joined without a break and keep their indentation. A call whose first
        // argument stands on the next line therefore has spaces after its bracket and isn't found
        // by NamesIn. Whole-line comments are dropped, so that examples in them don't count as
        // calls.
        var code = string.Concat(
            ((string[])["framework", "game", "levels"])
                .SelectMany(folder => Directory.EnumerateFiles(SourceTree.PathOf(folder), "*.cs", SearchOption.AllDirectories))
                .SelectMany(File.ReadLines)
                .Where(static line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal))
        );
        var (sounds, terms) = (NamesIn(@"(?:PlaySound\w*|Sound\.Play\w*)"), NamesIn("Translate"));

        // Without this, a pattern that no longer fits any call would find no names, and the check
        // of the sounds would pass for nothing.
        Assert.NotEmpty(sounds);
        Assert.DoesNotContain(sounds, static name => !ContentScan.HasSound(name));
        Assert.DoesNotContain(terms, static name => !Localisation.HasTerm(name));

        // Only a literal that is the whole first argument counts, as the quote must be followed by
        // a comma or a bracket. Translate("Sign_Lift") gives Sign_Lift, while a name put together
        // with a plus sign gives nothing.
        List<string> NamesIn(string call) =>
            [.. Regex.Matches(code, call + @"\(""([^""]+)""[,)]").Select(static match => match.Groups[1].Value)];
    }

    /// <summary>
    /// Follows the compiled code from the game's start, so that components count which are added in the middle of a puzzle. The developers'
    /// rooms don't count, and what lies in <c>framework/platforms</c> may be unused.
    /// </summary>
    [Fact]
    public void Every_component_class_is_used_in_the_game()
    {
        // The three classes left out are entrances to rooms that don't count. If they were
        // followed, everything they create would seem to be used in the game.
        var created = ReachableCode.FindCreatedClasses(
            typeof(Havrel).GetMethod(nameof(Havrel.Initialize))!,
            typeof(Workshop),
            typeof(DebugTools),
            typeof(InputTest)
        );
        // Reflection can't tell which folder a class comes from, so the source decides which names
        // are checked. The pattern takes both kinds of slash, to work on every system.
        var code = string.Concat(
            ((string[])["framework", "game", "levels"])
                .SelectMany(static folder => Directory.EnumerateFiles(SourceTree.PathOf(folder), "*.cs", SearchOption.AllDirectories))
                .Where(static file =>
                    !Regex.IsMatch(file, @"(levels[/\\](workshop|debug)|framework[/\\](input[/\\]sample|platforms))[/\\]")
                )
                .Select(File.ReadAllText)
        );
        // Compared by simple name, without namespace. A generic class is written as Name<T> in the
        // source, of which this takes Name; reflection calls it Name`1, which is cut at the
        // backtick below.
        var names = Regex.Matches(code, @"\bclass (\w+)").Select(static match => match.Groups[1].Value).ToHashSet();
        var unexpected = typeof(Havrel)
            .Assembly.GetTypes()
            .Where(type =>
                typeof(Component).IsAssignableFrom(type)
                && !type.IsAbstract
                && !type.IsNestedPrivate
                && names.Contains(type.Name.Split('`')[0])
                && !created.Contains(type)
            )
            .ToHashSet();
        // A class that is used after all must go from the list.
        unexpected.SymmetricExceptWith(_unusedClasses.Values.SelectMany(static types => types));

        // What remains is wrong in one of two ways: unused but not listed, or listed but no longer
        // unused. With A and B unused and B and C listed, A and C are left.
        Assert.True(unexpected.Count == 0, string.Join('\n', unexpected));
    }

    /// <summary>
    /// The scene is registered inside the callback, just before it is loaded by its class name, so
    /// the scan covers all that the action does.
    /// </summary>
    static List<string> ScanWith(Action populate) =>
        ContentScan.FindProblems(() =>
        {
            Scenes.Add(new Fixture(populate));
            DirectStart.Load(nameof(Fixture));
        });

    /// <summary>
    /// Gives each component an object of its own, named after its class, and returns the component
    /// so that calls can be nested. Further components for the same object go through its Object
    /// property.
    /// </summary>
    static T Add<T>(T component)
        where T : Component => new SceneObject(typeof(T).Name).Add(component);

    /// <summary>
    /// Faults ask for a point by name more than once, as Vault does: it blocks the point through
    /// one call and links it through another. That works only while equal names lead to the same
    /// asset.
    /// </summary>
    static VXTeleportPointData Point(string name) => Asset<VXTeleportPointData>(name);

    /// <summary>
    /// Point and region share the name. No retrieval points are set, which is already the fault of
    /// Bare; Cliff and Ledge put theirs into the point that is returned.
    /// </summary>
    static VXTeleportPoint AddPointInRegion(string name) =>
        Add(new VXTeleportPoint { _Data = Point(name), _Region = Add(new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>(name) }) });

    /// <summary>
    /// The distance moves the trigger along the x axis and leaves the object where it is. Gutter
    /// uses 3 to get out of reach of Start, the others stay at 0.
    /// </summary>
    static void AddAttachPoint(string kind, float distance = 0) =>
        Add(new SphereCollider { IsTrigger = true, Centre = distance * Vector3.UnitX })
            .Object.Add(new ItemAttachPoint { _Data = AttachPointKind(kind) });

    static void AddItem(AttachableItem attachable)
    {
        // Without gravity the item stays where it was put while the scan runs.
        var item = Add(new Body { UsesGravity = false }).Object;
        // The attachable comes last, when the object already holds its body, collider, interactive
        // object and item.
        Component[] components =
        [
            new SphereCollider(),
            new VXPhysicsInteractiveObject { _useItemRetrieval = false },
            new Item { _Data = ItemKind("Coat") },
            attachable,
        ];
        foreach (var component in components)
            item.Add(component);
    }

    sealed class Fixture(Action populate) : GameScene
    {
        protected override void Populate()
        {
            // Start and the spawn point are placed before the fault is built, so each action can
            // count on a player who stands at Start and can link roads from there.
            Place("Start", new VXTeleportPoint { _Data = Point("Start") }, new DefaultSpawnPoint());
            populate();
        }
    }

    sealed class FlagPole : Component
    {
        /// <summary>
        /// Pole stays null on purpose, and the help text is the second half of the message that the
        /// planted fault expects.
        /// </summary>
        [RequiredField, Help("The flag hangs on it.")]
        public Transform? Pole = null;
    }

    sealed class Unmarked : Component
    {
        /// <summary>
        /// A channel in a plain property without any attribute, which is what the scan must notice.
        /// </summary>
        public BasicEventData? Rung { get; init; }
    }
}
