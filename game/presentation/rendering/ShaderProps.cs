/// <summary>
/// Ids of the shader properties that the game sets, grouped by the surface feature that reads them. Those that begin with G_ go into
/// <see cref="Shader.Globals"/>. Write every colour as a <see cref="Color"/>, as authored: the engine converts it. The colour of a light
/// is <c>color.WithIntensity(intensity)</c>.
/// </summary>
internal static class ShaderProps
{
    // Any surface.
    public static readonly int COLOR = ShaderProperty.Id("_Color");
    /// <summary>
    /// Separate from COLOR: the two names give two properties, and a write to one leaves the other
    /// as it was. The C# field can be renamed freely, but the string has to match the name in the
    /// shader, and the compiler doesn't check it.
    /// </summary>
    public static readonly int BASE_COLOR = ShaderProperty.Id("_BaseColor");
    /// <summary>
    /// A search for uses of a field doesn't find every possible writer. GPUInstancedObjectBase
    /// looks up ids from the names in its own data, so an entry "_EmissionColor" there writes this
    /// same property.
    /// </summary>
    public static readonly int EMISSION_COLOR = ShaderProperty.Id("_EmissionColor");
    /// <summary>
    /// HighlightMaterials sets this on the materials of both its "Highlight" and its "Ghost"
    /// shader, so a rename has to be made in both.
    /// </summary>
    public static readonly int HIGHLIGHT_COLOR = ShaderProperty.Id("_HighlightColor");
    /// <summary>
    /// One id for the three quantities in its name. To change one of them, write the whole value
    /// again with the other two.
    /// </summary>
    public static readonly int RIM_SPREAD_SOFTNESS_OPACITY = ShaderProperty.Id("_RimSpreadSoftnessOpacity");
    public static readonly int KEEPS_HUE = ShaderProperty.Id("_KeepsHue");
    public static readonly int VISIBILITY = ShaderProperty.Id("_Visibility");

    // Coat.
    public static readonly int WETNESS_COLOR = ShaderProperty.Id("_WetnessColor");
    public static readonly int HEAT_AMOUNT = ShaderProperty.Id("_HeatAmount");

    // Fill.
    public static readonly int PROGRESS = ShaderProperty.Id("_Progress");
    public static readonly int SCAN_PROGRESS = ShaderProperty.Id("_ScanProgress");
    public static readonly int POWER = ShaderProperty.Id("_Power");
    public static readonly int FILL_AMOUNT = ShaderProperty.Id("_FillAmount");

    // Dissolve.
    public static readonly int BURN_AMOUNT = ShaderProperty.Id("_BurnAmount");
    public static readonly int BURN_PATTERN = ShaderProperty.Id("_BurnPattern");

    // Flow.
    public static readonly int OFFSET = ShaderProperty.Id("_Offset");
    public static readonly int DIRECTION = ShaderProperty.Id("_Direction");
    public static readonly int DISTANCE = ShaderProperty.Id("_Distance");

    // Swell.
    public static readonly int SCALE = ShaderProperty.Id("_Scale");
    public static readonly int MAX_SCALE = ShaderProperty.Id("_MaxScale");
    public static readonly int OBJECT_SCALE_X = ShaderProperty.Id("_ObjectScaleX");

    // Sway.
    public static readonly int VELOCITY = ShaderProperty.Id("_Velocity");
    /// <summary>
    /// This group isn't all that sway reads: SmearEffect turns on the same Surface.SWAY and keeps
    /// the ids for _PrevPosition and _Position itself.
    /// </summary>
    public static readonly int TONGUE_AVOIDANCE_AMOUNT = ShaderProperty.Id("_TongueAvoidanceAmount");
    /// <summary>
    /// The tongue's position and radius are global, so all swaying surfaces see the same tongue.
    /// Without the prefix, TONGUE_AVOIDANCE_AMOUNT can differ from one renderer to the next.
    /// </summary>
    public static readonly int G_FROG_TONGUE_POSITION = ShaderProperty.Id("g_FrogTonguePosition");
    public static readonly int G_FROG_TONGUE_RADIUS = ShaderProperty.Id("g_FrogTongueRadius");

    // Press.
    public static readonly int PLANE_NORMAL = ShaderProperty.Id("_PlaneNormal");
    /// <summary>
    /// Together with PLANE_NORMAL this fixes the plane: a position p lies on it where dot(normal, p
    /// - point) is 0. Any point of the plane serves equally well, but a plane that turns needs a
    /// new normal too.
    /// </summary>
    public static readonly int POINT_ON_PLANE = ShaderProperty.Id("_PointOnPlane");
    public static readonly int SMUSH_AMOUNT = ShaderProperty.Id("_SmushAmount");
    public static readonly int SMUSH_COLOR = ShaderProperty.Id("_SmushColor");

    // Bend.
    public static readonly int BEZIER_START_POINT = ShaderProperty.Id("_BezierStartPoint");
    /// <summary>
    /// The curve is spread over four ids, from start point to end point. Moving the whole bend
    /// takes four writes; with fewer, new points are mixed with old ones.
    /// </summary>
    public static readonly int BEZIER_START_HANDLE = ShaderProperty.Id("_BezierStartHandle");
    public static readonly int BEZIER_END_HANDLE = ShaderProperty.Id("_BezierEndHandle");
    public static readonly int BEZIER_END_POINT = ShaderProperty.Id("_BezierEndPoint");

    // Beam.
    public static readonly int LASER_POWER = ShaderProperty.Id("_LaserPower");
    public static readonly int SMOKED_VISIBILITY = ShaderProperty.Id("_SmokedVisibility");
    /// <summary>
    /// Position and radius share one id here and are written in a single call, unlike the frog's
    /// tongue, which has an id for each.
    /// </summary>
    public static readonly int HIT_POSITION_AND_RADIUS = ShaderProperty.Id("_HitPositionAndRadius");

    // Blob.
    public static readonly int BLOB_RADIUS = ShaderProperty.Id("_BlobRadius");
    public static readonly int BLOB_HEIGHT = ShaderProperty.Id("_BlobHeight");

    // Picture.
    public static readonly int MAIN_TEX = ShaderProperty.Id("_MainTex");
    public static readonly int PROJECTOR_SLIDE = ShaderProperty.Id("_ProjectorSlide");
    public static readonly int SLIDE_VERTICAL_OFFSET = ShaderProperty.Id("_SlideVerticalOffset");
    public static readonly int MAX_SLIDE_WORLD_POS = ShaderProperty.Id("_MaxSlideWorldPos");
    public static readonly int SLIDE_END_HEIGHT = ShaderProperty.Id("_SlideEndHeight");

    // Sun.
    public static readonly int G_SIMPLE_LIGHT_DIR = ShaderProperty.Id("g_SimpleLightDir");
    public static readonly int G_SIMPLE_LIGHT_COLOR = ShaderProperty.Id("g_SimpleLightColor");

    // Cabin.
    public static readonly int G_ELEVATOR_AMBIENT_SKY = ShaderProperty.Id("g_ElevatorAmbientSky");
    /// <summary>
    /// Like the other cabin values this exists once, in the globals, so they can describe only one
    /// cabin at a time. Values written for a second one would replace those of the first.
    /// </summary>
    public static readonly int G_ELEVATOR_AMBIENT_EQUATOR = ShaderProperty.Id("g_ElevatorAmbientEquator");
    public static readonly int G_ELEVATOR_AMBIENT_GROUND = ShaderProperty.Id("g_ElevatorAmbientGround");
    public static readonly int G_ELEVATOR_LIGHT_DIRECTION = ShaderProperty.Id("g_ElevatorLightDirection");
    public static readonly int G_ELEVATOR_LIGHT_COLOR = ShaderProperty.Id("g_ElevatorLightColor");
    public static readonly int G_ELEVATOR_DOOR_CENTER = ShaderProperty.Id("g_ElevatorDoorCenter");
    public static readonly int G_ELEVATOR_DOOR_TO_CABIN = ShaderProperty.Id("g_ElevatorDoorToCabin");
    public static readonly int G_ELEVATOR_LIGHTING_BLEND_DISTANCE = ShaderProperty.Id("g_ElevatorLightingBlendDistance");

    // The player's view.
    public static readonly int G_PLAYER_VIEW_POSITION = ShaderProperty.Id("g_PlayerViewPosition");
    /// <summary>
    /// UpdateViewPosition writes 4 here, along with the view position and G_DITHER_PARAMS, whenever
    /// the tracked camera begins to render. A value set elsewhere lasts only until then.
    /// </summary>
    public static readonly int G_MSAA_QUALITY = ShaderProperty.Id("g_MSAAQuality");
    public static readonly int G_DITHER_PARAMS = ShaderProperty.Id("g_DitherParams");

    // Reserved: no shader reads these.
    public static readonly int SMOOTHNESS = ShaderProperty.Id("_Glossiness");
    public static readonly int RADIUS = ShaderProperty.Id("_Radius");
    public static readonly int SPEED = ShaderProperty.Id("_Speed");
    public static readonly int G_AMBIENT_LIGHTNESS = ShaderProperty.Id("g_AmbientLightness");
    public static readonly int G_CUSTOM_FOG_COLORS = ShaderProperty.Id("g_CustomFogColors");

    /// <summary>Global keywords, for <see cref="Shader.SetKeyword"/>.</summary>
    public static class Keywords
    {
        /// <summary>
        /// Keywords are switched by name, not by an id, and one that is turned on stays on until it
        /// is set to false. ScriptableShaderWarmer therefore turns its global keywords off again
        /// after each combination.
        /// </summary>
        public const string PLAYER_IN_ELEVATOR = "_PLAYER_IN_ELEVATOR";
        /// <summary>
        /// Independent of PLAYER_IN_ELEVATOR, so the two switches allow four states. Warming covers
        /// just the sets listed in a ShaderKeywordData: a group with only this keyword doesn't
        /// cover the state in which both are on.
        /// </summary>
        public const string ELEVATOR_IN_SCENE = "_ELEVATOR_IN_SCENE";
    }
}
