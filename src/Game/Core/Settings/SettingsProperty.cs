/*
 * Gathers the texts by which stored values and audio mixer parameters are looked up, so that code
 * which reads and code which writes agree on them. The texts of the keys are part of the saved
 * data: if one changes, values stored under the old text are no longer found.
 * DevicePrefsDataController uses some of these keys to decide which file a value belongs to. The
 * arrays under Audio.Groups collect parameters that are handled together.
 */
using System.Globalization;

namespace MorvaneWorld.Core;

/// <summary>Keys of preferences, and names of mixer parameters and snapshots.</summary>
public static class SettingsProperty
{
    public const string KEEP_MENU_OPEN = "KeepMenuOpen";
    /// <summary>
    /// Stores the tags as one text, joined by StringHashSetSetting. It is not among the SettingKeys
    /// of DevicePrefsDataController, so it is kept with the player's preferences.
    /// </summary>
    public const string HIDE_UI_TAGS = "HideUITags";
    public const string AR_MODE = "ar";
    public const string AR_AVAILABILITY = "ARAvailable";
    public const string AR_LIGHT_ESTIMATION = "arLightEstimation";
    public const string LOCATION_LATITUDE = "latitude";
    public const string LOCATION_LONGITUDE = "longitude";
    public const string WEATHER_DEBUG_MODE = "WeatherDebugMode";
    public const string WEATHER_TYPE = "WeatherType";
    public const string TIME_OF_DAY = "DebugTimeOfDay";
    public const string SOUND = "Sound";
    public const string MUSIC = "Music";
    public const string VIBRATION = "Vibration";
    public const string CELLULAR_DATA = "CellularData";
    public const string LANGUAGE = "Language";
    /// <summary>
    /// Its presence matters as well as its value: HasRefusedAnalytics needs a stored false, so a
    /// missing key does not count as a refusal.
    /// </summary>
    public const string ANALYTICS = "AgreeOnAnalytic";
    public const string PRIVACY_POLICY = "AcceptedPolicy";
    public const string PRIVACY_POLICY_DATE = "AcceptedPolicyDate";
    public const string ALLOW_DOWNLOADS = "AcceptedDownloads";
    public const string BATTERY_SAVER = "BatterySaver";
    /// <summary>
    /// Stores an index, not a name, so inserting or reordering tiers gives a saved 1 another
    /// meaning. If the key is missing, SettingsModule detects a tier.
    /// </summary>
    public const string QUALITY = "Quality";
    public const string IS_NOT_FIRST_LAUNCH = "IsNotFirstLaunch";
    public const string USER_MAIL = "UserMail";
    public const string LOGIN_COUNT = "LoginCount";
    public const string LOGIN_METHOD = "SignMethod";
    public const string ACCOUNT_ID = "AccountID";
    /// <summary>
    /// DevicePrefsDataController repeats this text as a literal in ProtectedKeys, as it does those
    /// of APPLE_CACHED_EMAIL, FIRST_TIME_APP_STARTUP_DATE and FIRST_DAY_FIGHT_COUNT. Change both
    /// places together, or clearing the data will delete the value.
    /// </summary>
    public const string APPLE_CACHED_ACCOUNT_ID = "AppleCachedAccountId";
    public const string APPLE_CACHED_EMAIL = "AppleCachedEmail";
    public const string ANNOUNCED_LEVEL = "AnnouncedLevel";
    public const string SOFT_LAUNCH_CLAIM = "SoftLaunchClaim";
    /// <summary>
    /// Followed by the number of the quest: 42 gives "QuestGiver_42". The number is formatted with
    /// the invariant culture, so the key does not depend on the language of the device.
    /// </summary>
    public const string QUEST_GIVER_CELL_PREFIX = "QuestGiver_";
    public const string FIRST_TIME_APP_STARTUP_DATE = "FirstTimeAppStartUpDate";
    public const string FIRST_DAY_FIGHT_COUNT = "FirstDayFightCount";
    public const string LegacyBrewers = "LegacyBrewers";
    public const string DistanceTraveled = "DistanceTraveled";
    public const string TimedTasksStatus = "TimedTasksStatus";
    public const string BenchmarkAnalytics = "BenchmarkAnalytics";

    /// <summary>Key of the cell in which a quest was started.</summary>
    public static string GetQuestGiverCellKey(int questId) =>
        QUEST_GIVER_CELL_PREFIX + questId.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The lists for the map are nested: the one for windows has three parameters, the one for
    /// encounters adds the map ambience, MapInteractions adds the affair ambience and the curse,
    /// and EffectsGroup contains all six. One parameter can therefore be subject to several of them
    /// at once.
    /// </summary>
    public static class Audio
    {
        /// <summary>Mixer parameters that code can set.</summary>
        public static class Groups
        {
            public const string AMBIENCE_VOLUME = "Ambience/Volume";
            public const string MUSIC_VOLUME = "Music/Volume";
            public const string VO_VOLUME = "VO/Volume";
            public const string UI_VOLUME = "UI/Volume";
            public const string INTERACTIONS_VOLUME = "Interactions/Volume";
            /// <summary>
            /// The same parameter under a second name, so setting one also sets the other, and a
            /// list needs only one of them.
            /// </summary>
            public const string EFFECTS_VOLUME = INTERACTIONS_VOLUME;
            public const string MAP_MONSTERS_VOLUME = "Map Interactions/Monster Interactions/Volume";
            public const string MAP_NPC_VOLUME = "Map Interactions/NPC Interactions/Volume";
            public const string MAP_EFFECT_VOLUME = "Map Interactions/Effects Interactions/Volume";
            public const string MASTER_VOLUME = "Master/Volume";
            public const string MASTER_PITCH = "Master/Pitch";
            public const string UI_UNSCALED_PITCH = "UI/UnscaledPitch";
            public const string AMBIENT_MUSIC_VOLUME = "Map Music/Volume";
            /// <summary>
            /// Differs from AMBIENCE_VOLUME, which is in EffectsGroup but in none of the lists for
            /// the map.
            /// </summary>
            public const string AMBIENT_ENVIRONMENT = "Map Ambience/Volume";
            public const string AMBIENT_AFFAIR = "Affair Ambience/Volume";
            public const string S01MQ04_CURSE_VOLUME = "Misc/S01MQ04_Curse/Volume";

            /// <summary>A mixer group, not a parameter: the voices of characters who speak to the player.</summary>
            public const string AFFAIR_VO_MIXER_NAME = "Affair VO";

            /// <summary>Muted by the player's Music setting.</summary>
            public static readonly string[] MusicGroup = [MUSIC_VOLUME, AMBIENT_MUSIC_VOLUME];

            /// <summary>Muted by the player's Sound setting.</summary>
            public static readonly string[] EffectsGroup =
            [
                AMBIENCE_VOLUME, VO_VOLUME, UI_VOLUME, INTERACTIONS_VOLUME, AMBIENT_ENVIRONMENT, AMBIENT_AFFAIR,
                MAP_NPC_VOLUME, MAP_EFFECT_VOLUME, MAP_MONSTERS_VOLUME, S01MQ04_CURSE_VOLUME,
            ];

            /// <summary>Sounds of the map, which fade out while the map is completely covered.</summary>
            public static readonly string[] MapInteractions =
            [
                MAP_MONSTERS_VOLUME, MAP_NPC_VOLUME, MAP_EFFECT_VOLUME, AMBIENT_ENVIRONMENT, AMBIENT_AFFAIR, S01MQ04_CURSE_VOLUME,
            ];

            /// <summary>Muted during a fight or another encounter.</summary>
            public static readonly string[] MapInteractionsMuteForEnviro =
                [MAP_MONSTERS_VOLUME, MAP_NPC_VOLUME, MAP_EFFECT_VOLUME, AMBIENT_ENVIRONMENT];

            /// <summary>Muted below a window that does not cover the map completely, and behind comics.</summary>
            public static readonly string[] MapInteractionsMuteForWindows =
                [MAP_MONSTERS_VOLUME, MAP_NPC_VOLUME, MAP_EFFECT_VOLUME];
        }

        /// <summary>
        /// These names are looked up as text, so they must match those in the mixer exactly,
        /// including the space.
        /// </summary>
        public static class Snapshots
        {
            public const string BASE_SNAPSHOT = "Base";
            public const string MORVANE_SENSES_SNAPSHOT = "Morvane Senses";
        }
    }
}
