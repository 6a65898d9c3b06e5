/// <summary>The mix settings by naming convention, for all folders. Most new sounds need no row of their own.</summary>
internal sealed class CommonMix() : MixTable(folder: null)
{
    /// <summary>Small sounds that are heard everywhere and must start without delay.</summary>
    public static VXSoundGroupData GlobalSounds =>
        new()
        {
            Name = "Global",
            _soundGroups =
            [
                "Button_Press_Small",
                "Button_Press_Large",
                "Attach_Seat",
                "Attach_Loose",
                "Dial_Detent",
                "Lever_Detent",
                "Lever_Stop",
                "Pop",
            ],
        };

    protected override SoundPreset[] Presets =>
        [
            // The first sound of the game, by which players set their volume.
            Jingle("Jingle_Sunrise") with
            {
                Decibels = -11,
            },
            // People talk over it.
            Jingle("Jingle_Morning") with
            {
                Decibels = -12,
            },
            Jingle("Jingle_*"),
            Jingle("Stinger_*_0?") with
            {
                Decibels = -9,
            },
            new("Music_*")
            {
                Decibels = -6,
                IsNonSpatial = true,
                Loops = true,
                FadeOutSeconds = 1,
            },
            Ambience("*_Ambience_Loop"),
            // Events of an ambience: a little above its loop, and far below a voice.
            OneShot("*_Event") with
            {
                Decibels = -18,
                MinDistance = 4,
                MaxDistance = 40,
                Bus = AreaAudioBase.AMBIANCE_BUS,
            },
            Speech("Babble_*"),
            Loop("Drag_*") with
            {
                MinDistance = 0.6f,
                MaxDistance = 10,
                FadeOutSeconds = 0.08f,
            },
            // A canister hisses in the hand for as long as its valve is open.
            Loop("Fog_Machine_Spray_Loop") with
            {
                Decibels = -7,
            },
            Loop("*_Loop*"),
            Loop("zedAveve_purr") with
            {
                MinDistance = 0.4f,
                MaxDistance = 5,
            },
            OneShot("zedAveve_*") with
            {
                Decibels = -12,
                MaxDistance = 14,
            },
            Impact("Grab_*") with
            {
                Decibels = -8,
                MaxDistance = 10,
            },
            Impact("Collide_Cardboard") with
            {
                Decibels = 2,
                MinDistance = 1.6f,
            },
            // It bubbles on after the hit, and so is louder than its peak.
            Impact("Collide_Goop") with
            {
                Decibels = -8,
                MinDistance = 1.6f,
            },
            Impact("Collide_*") with
            {
                Decibels = -2,
                MinDistance = 1.6f,
            },
            Impact("Hand_*"),
            OneShot("FS_*") with
            {
                Decibels = -14,
                MaxDistance = 12,
            },
            // Heard more often than anything else.
            OneShot("FannyPack_*") with
            {
                Decibels = -13,
            },
            Tuned("Elevator_Depart") with
            {
                Decibels = -12,
                MinDistance = 1.5f,
                MaxDistance = 25,
            },
            Tuned("Elevator_*") with
            {
                Decibels = -9,
                MinDistance = 1.5f,
                MaxDistance = 25,
            },
            Loop("HandScanner_Scan") with
            {
                Decibels = 2,
            },
            Tuned("HandScanner_*"),
            Tuned("Reception_ElevatorEntry_*") with
            {
                Decibels = -13,
            },
            Control("Button_*"),
            // Both have to be heard over what they end.
            Control("Lever_Stop") with
            {
                Decibels = -1,
                MinDistance = 1.6f,
            },
            Control("Selection_Continue") with
            {
                Decibels = -3,
            },
            Control("Lever_*"),
            Control("Dial_*"),
            Control("Attach_*"),
            Control("wood_stop"),
            OneShot("*"),
        ];
}
