/*
 * Keeps in one place the texts from which the preference keys are made, so that writer and reader
 * of a setting agree; SettingDefaults.Write stores a first value for some, but none for others
 * such as LANG_SELECTED or SAVE_PAGE.
 */
namespace Fallowmere.Core;

// Names of the settings. The preferences hold each under "v11" + name.
public static partial class GameConstants
{
    /// <summary>
    /// The stored key is built from the text, not from the identifier, and the two may differ:
    /// T_QUALITY_LEVEL gives "TextureQualityLevel". Changing a text leaves a player's stored value
    /// behind under the old key, while renaming an identifier loses nothing.
    /// </summary>
    public const string
        SAVE_SLOT_LOADED = "saveSlotLoaded",
        TEXT_SPEED = "TextSpeed",
        AUTO_PLAY_SPEED = "AutoPlaySpeed",
        STYLIZED_TRANSITION = "StylizedTransition",
        RUN_IN_BACKGROUND = "RunInBackground",
        DEBUG_INFO = "DebugInfo",
        MASTER_VOLUME = "MasterVolume",
        BGM_VOLUME = "BGMVolume",
        SFX_VOLUME = "SFXVolume",
        VOICE_VOLUME = "VoiceVolume",
        STORY_VOICES = "StoryVoices",
        SCREEN_RESOLUTION = "ScreenResolution",
        T_QUALITY_LEVEL = "TextureQualityLevel",
        DISPLAY_MODE = "DisplayMode",
        OPTIONS_LAST_MENU_OPENED = "OptionsLastMenuOpened",
        EXTRAS_LAST_MENU_OPENED = "ExtrasLastMenuOpened",
        MUSICROOM_LAST_MENU_OPENED = "MusicRoomLastMenuOpened",
        OPENING_VIDEO_PLAYED = "OpeningVideoPlayed",
        SUBTITLE_ENABLED = "SubtitleEnabled",
        LANG_SELECTED = "LanguageSelected",
        STR_TRAIN_TYPE = "StrTrainType",
        CHA_TRAIN_TYPE = "ChaTrainType",
        INT_TRAIN_TYPE = "IntTrainType",
        HINT_ASSET_TYPE = "HintAsset",
        SKIP_VIDEO = "SkipVideo",
        SKIP_MAP_ANIMATION = "SkipMapAnimation",
        SAVE_PAGE = "SavePage",
        VA_ROZERA_VOLUME = "RozeraVolume",
        VA_BEATRICE_VOLUME = "BeatriceVolume",
        VA_GISELLE_VOLUME = "GiselleVolume",
        VA_RUZARU_VOLUME = "RuzaruVolume",
        VA_VEL_VOLUME = "VelVolume",
        VA_SQUIRE_VOLUME = "SquireVolume",
        VA_DIZI_VOLUME = "DiziVolume",
        VA_OTHERS_VOLUME = "OthersVolume";
}
