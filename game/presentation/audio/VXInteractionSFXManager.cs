/// <summary>Plays button press sounds.</summary>
internal static class VXInteractionSFXManager
{
    public enum ButtonPressSound
    {
        None = 0,
        Small = 1,
        Large = 2,
        Ding = 3,
        DigitalChime = 4,
    }

    /// <summary>
    /// The sound stays where the transform is at the press. Within 0.1 seconds of a scene load the
    /// press is silent, unless its group loops.
    /// </summary>
    public static void PlayButtonPressSound(ButtonPressSound sound, Transform t)
    {
        if (sound != ButtonPressSound.None)
            VXAudioManager.PlaySound3DAtTransform(GetSoundGroup(sound), t);
    }

    /// <summary>
    /// A value without a case gives an empty name, which VXAudioManager turns down, so nothing
    /// plays.
    /// </summary>
    static string GetSoundGroup(ButtonPressSound sound) =>
        sound switch
        {
            ButtonPressSound.Small => "Button_Press_Small",
            ButtonPressSound.Large => "Button_Press_Large",
            ButtonPressSound.Ding => "Button_Press_Ding",
            ButtonPressSound.DigitalChime => "Button_Press_DigitalChime",
            _ => "",
        };
}
