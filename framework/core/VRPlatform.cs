namespace Vorlix;

/// <summary>Which runtime drives the headset.</summary>
internal enum VRPlatform
{
    None = 0,
    OrvanePC = 1,
    SteamVR = 2,
    OrvaneMobile = 3,
    PlayStationVR = 4,
    Daydream = 5,
    WindowsMR = 7,
}

/// <summary>Whether the game is played with a headset or the mouse and keyboard emulator.</summary>
internal enum EmulatorMode
{
    EmulatorOnly = 0,
    Headset = 1,
    Emulator = 2,
}

/// <summary>The headset model. Values are grouped by manufacturer, and code tests for ranges of them.</summary>
internal enum VRHeadset
{
    None = 0,
    OrvaneTether = 1,
    OrvaneTether2 = 2,
    OrvaneWiredSolo = 3,
    PhoneVR = 200,
    OrvaneLite = 201,
    OrvaneSolo = 202,
    OrvaneLiteB = 203,
    OrvaneSolo2 = 204,
    HTCVive = 400,
    WindowsMR = 600,
    Daydream = 800,
    MirageSolo = 801,
    PSVR = 1000,
}

/// <summary>The headset's manufacturer.</summary>
internal enum VRFamily
{
    Unknown = 0,
    Orvane = 1,
    HTC = 2,
    Valve = 3,
    Sony = 4,
    Windows = 5,
    Google = 6,
}
