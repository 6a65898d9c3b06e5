/// <summary>Movement, colours and sounds shared by buttons of one style.</summary>
internal sealed class ButtonBehaviorData : DataAsset
{
    internal MovementDef _movement = new();
    internal ColorDef _colors = new();
    internal SoundDef _sounds = new();

    public enum PressType
    {
        /// <summary>The button springs back by itself.</summary>
        Spring = 1,

        /// <summary>The button stays pressed until it is deactivated.</summary>
        Single = 2,
    }

    public MovementDef Movement => _movement;
    public ColorDef Colors => _colors;
    public SoundDef Sounds => _sounds;

    internal sealed class MovementDef
    {
        internal Vector3 localMoveAmount;
        internal float moveTime; // seconds
        internal Ease easeType = Ease.Linear;
        internal PressType pressType = PressType.Spring;
    }

    internal sealed class ColorDef
    {
        /// <summary>Name of the shader property that receives the colour.</summary>
        internal string colorProperty = "_EmissionColor";

        internal Color pressed,
            unpressed,
            disabled;
    }

    /// <summary>Sound group names; an empty name plays nothing.</summary>
    internal sealed class SoundDef
    {
        [SoundName]
        internal string compress = "",
            decompress = "",
            activate = "";
    }
}
