/// <summary>
/// Checks that shaders are warmed up early enough, once only, and without leaving keywords switched
/// on. Two tests run a warmer component in a bare Playroom and read its progress and the log. The
/// others travel through real scenes with a Visit: one compares the materials of a model with those
/// in the warmer's collections, and two take the renderer's count of compiled variants after a
/// first draw and require it to be unchanged later. The shared xUnit collection keeps these tests
/// from running in parallel with others in it.
/// </summary>
[Collection("Pictures")]
public sealed class ShaderWarmupTests
{
    [Fact]
    public void Progress_counts_keyword_groups_and_the_warm_up_runs_once()
    {
        using var room = new Playroom();
        // The three materials carry the same two keywords, in two different orders. Progress later
        // takes only the values 0, 0.5 and 1, so the work has two steps and not one for each
        // material.
        var collection = ScriptableShaderCollectionBaker.Bake([With("A", "B"), With("B", "A"), With("A", "B")]);
        collection._keywordData = new() { _keywordGroups = [new() { keywords = ["INDOORS"] }] };
        var warmer = new SceneObject("Warmer").Add(new ScriptableShaderWarmer { _shaderCollections = [collection] });
        var progress = new List<float>();
        for (var tick = 0; tick < 30; tick++)
        {
            // The call is repeated on all 30 ticks on purpose. The single log line below proves
            // that later calls neither restart the warm-up nor finish it again.
            warmer.LoadShaders();
            progress.Add(warmer.Progress);
            room.Tick();
        }

        Assert.Equal([0, 0.5f, 1], progress.Distinct());
        Assert.Single(room.LogLines, "Shaders loaded!");
        // Keywords are global state. One left on by the warm-up would change how everything is
        // drawn afterwards.
        Assert.False(Shader.HasKeyword("INDOORS"));

        static Material With(params string[] keywords)
        {
            var material = Material.Opaque.Copy();
            Array.ForEach(keywords, keyword => material.SetKeyword(keyword, true));
            return material;
        }
    }

    [Fact]
    public void The_key_L_warms_a_developers_list_of_shaders()
    {
        using var room = new Playroom();
        var (unlit, lit) = (Shader.Find(Shader.UNLIT), Shader.Find(Shader.LIT));
        var warmer = new SceneObject("Warmer").Add(
            new ShaderWarmer
            {
                _sourceMaterials = [Material.Opaque],
                _shaders = [unlit],
                _elevatorShaders = [lit],
                _elevatorKeywords = [new(), new("CABIN")],
            }
        );
        var keys = new DesktopInput();
        // The input source must be in place before the key is pressed. The tick without a key then
        // shows that the warmer does nothing by itself.
        Headset.Source = new MouseAndKeyboard(keys);
        room.Tick();
        Assert.False(warmer.ShadersLoaded);

        keys.Press(DesktopAction.WarmShaders);
        room.Tick(12);

        Assert.True(warmer.ShadersLoaded);
        // The unlit shader is applied twice, the lit one four times: it is in the elevator's list,
        // which is gone through with two keyword entries, an empty one and CABIN.
        Assert.Equal([2, 4], new[] { unlit, lit }.Select(shader => room.LogLines.Count(line => line == $"Applying shader: {shader}")));
        Assert.False(Shader.HasKeyword("CABIN"));
    }

    [Fact]
    public void The_splash_screen_compiles_what_is_on_no_renderer_yet()
    {
        using var visit = Visit.FromTheStart();
        using var window = new Window("Picture", 160, 90, isHidden: true);
        visit.Until(() => Scenes.Active.Name == Havrel.FIRST_SCENE, seconds: 6);
        // The first draw compiles whatever the scene itself needs, so the count taken after it is
        // the baseline.
        window.Draw();
        var compiled = Run.Get<RenderSystem>().CompiledVariants;

        // The boxes hang on the head camera, 1 m along its z axis, so that the next draw really
        // uses these materials. A material out of view could pass without having been warmed.
        foreach (var material in TrophyEffectTemplate.Materials.Append(Run.Get<HighlightMaterials>().Highlight))
            new SceneObject("Box", Headset.HeadCamera!.Transform) { Transform = { LocalPosition = Vector3.UnitZ } }.Add(
                new MeshRenderer { Mesh = Mesh.Box(Vector3.One), Material = material }
            );

        window.Draw();
        Assert.Equal(compiled, Run.Get<RenderSystem>().CompiledVariants);
    }

    [Fact]
    public void The_menu_warms_the_materials_of_model_files_before_the_first_level_only()
    {
        using var visit = Visit.To<Menu>();
        var warmer = StartLevel();
        // The materials lie three levels deep, in the groups of the variants of each collection.
        // The set flattens them for the lookup below.
        var warmed = warmer
            ._shaderCollections.SelectMany(collection => collection.Variants)
            .SelectMany(variant => variant.group)
            .SelectMany(group => group.materials)
            .ToHashSet();
        Assert.True(warmer.ShadersLoaded);
        Assert.All(
            Model.Load("workshop/detail").Place().GetAllInChildren<Renderer>().SelectMany(renderer => renderer.Materials),
            material => Assert.Contains(material, warmed)
        );

        LevelManager.instance!.LoadLevel(Levels.Menu);
        visit.Until(() => Scenes.Active.Name == nameof(Menu), seconds: 10);
        visit.Wait(2);
        // The second trip starts from a newly loaded menu, so this is another warmer. It must have
        // stayed idle, as the first one has done the work.
        Assert.False(StartLevel().ShadersLoaded);

        ScriptableShaderWarmer StartLevel()
        {
            // The warmer has to be found before the level loads, while the menu is still the
            // active scene. The reference is returned so that its state can be read after the menu
            // is gone.
            var found = visit.Find<ScriptableShaderWarmer>();
            visit.Find<MainMenu>().LoadLevel(Levels.Workshop);
            visit.Until(() => Scenes.Active.Name == nameof(Workshop), seconds: 30);
            visit.Wait(2);
            return found;
        }
    }

    [Fact]
    public void Nothing_in_the_workshop_is_compiled_after_its_first_frame()
    {
        using var visit = Visit.To<Workshop>();
        using var window = new Window("Picture", 160, 90, isHidden: true);
        window.Draw();
        var compiled = Run.Get<RenderSystem>().CompiledVariants;

        RenderBudget.MeasureWorstCase(window, step: 120);
        // Turning the lights off changes the lighting that shaders are chosen for, so the second
        // measurement looks for variants that appear only then.
        Scenes.FindAll<Light>().ForEach(light => light.Enabled = false);
        RenderBudget.MeasureFromHere(window, step: 60);

        Assert.Equal(compiled, Run.Get<RenderSystem>().CompiledVariants);
    }
}
