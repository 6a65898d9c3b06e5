/// <summary>Builds the screen that follows the menu's fade while the shaders of all models are warmed.</summary>
internal static class LoadingScreen
{
    const string LAYER = "LoadingScreen";
    const float DISTANCE = 2.5f; // metres

    /// <summary>The screen starts inactive; activating it starts the warm-up.</summary>
    public static LoadingScreenHelper Place()
    {
        var screen = new SceneObject("Loading screen") { ActiveSelf = false };
        var warmer = new SceneObject("Shader warmer").Add(new ScriptableShaderWarmer());
        screen.Add(new ExclusiveView());
        screen.Add(new ModelShaderFinder(warmer));
        var panel = new SceneObject("Panel", screen.Transform);
        (panel.Transform.LocalPosition, panel.Transform.LocalScale) = (new Vector3(0, 0, DISTANCE), new Vector3(0.01f));
        panel.Layer = Layers.Define(LAYER);
        panel.Add(new Canvas { Size = new Vector2(200, 100) });
        panel.Add(new CanvasGroup { Alpha = 0 });

        Add(
            "Track",
            0,
            new Image
            {
                Size = new Vector2(120, 6),
                Radius = Image.PILL,
                Color = Color.Hex("#3A2F4A"),
            }
        );
        return screen.Add(
            new LoadingScreenHelper
            {
                _warmer = warmer,
                _loadingSprites = [Sprite.SPARKLE, Sprite.STAR],
                _loadingImage = Add("Icon", 28, new Image { Size = new Vector2(24), Color = Palette.Amber }),
                _progressImage = Add(
                    "Progress",
                    0,
                    new Image
                    {
                        Size = new Vector2(120, 6),
                        Radius = Image.PILL,
                        Color = Palette.Amber,
                        Fill = FillMode.FromLeft,
                        FillAmount = 0,
                    }
                ),
                _text = Add(
                    "Message",
                    -22,
                    new Label
                    {
                        Size = new Vector2(200, 24),
                        FontSize = 10,
                        Color = Palette.Cream,
                    }
                ),
            }
        );

        T Add<T>(string name, float height, T graphic)
            where T : Graphic
        {
            new SceneObject(name, panel.Transform).Add(graphic).Position = new Vector2(0, height);
            return graphic;
        }
    }

    /// <summary>Reads the model files only when the screen is shown, which keeps them out of the program's start.</summary>
    sealed class ModelShaderFinder(ScriptableShaderWarmer warmer) : Component
    {
        protected override void OnCreate() => warmer._shaderCollections = [GameShaders.OfModels];
    }

    /// <summary>Moves in front of the eyes, and has the camera draw nothing else, not even the fade, until the scene ends.</summary>
    sealed class ExclusiveView : Component
    {
        protected override void OnEnable()
        {
            var rig = VXCameraRig.instance;
            Transform.SetPose(rig.GetCenter().Position, rig.GetCenter().Rotation);
            rig.cullingMask = 1u << Layers.Find(LAYER);
            rig.clearFlags = ClearMode.Color;
            rig.backgroundColor = Color.BLACK;
        }
    }
}
