/// <summary>How buttons of one make move, shine and sound.</summary>
internal sealed class ButtonBehaviorData : DataAsset
{
    internal MovementDef _movement = new();
    internal ColorDef _colors = new();
    internal SoundDef _sounds = new();

    public enum PressType
    {
        /// <summary>Comes out by itself.</summary>
        Spring = 1,

        /// <summary>Stays in until it is released.</summary>
        Single = 2,
    }

    public MovementDef Movement => _movement;
    public ColorDef Colors => _colors;
    public SoundDef Sounds => _sounds;

    internal sealed class MovementDef
    {
        internal Vector3 localMoveAmount;
        internal float moveTime;              // seconds
        internal Ease easeType = Ease.Linear;
        internal PressType pressType = PressType.Spring;
    }

    internal sealed class ColorDef
    {
        /// <summary>What the shader calls it.</summary>
        internal string colorProperty = "_EmissionColor";

        internal Color pressed, unpressed, disabled;
    }

    /// <summary>Sound groups; empty for silence.</summary>
    internal sealed class SoundDef
    {
        internal string compress = "", decompress = "", activate = "";
    }
}
