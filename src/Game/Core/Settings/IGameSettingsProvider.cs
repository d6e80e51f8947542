namespace MorvaneWorld.Core;

/// <summary>The player's settings as observable values.</summary>
public interface IGameSettingsProvider
{
    BoolGameSetting Sound();

    BoolGameSetting Music();

    BoolGameSetting BatterySaver();

    BoolGameSetting Vibration();

    /// <summary>Place in the list of languages; −1 until the player has chosen one.</summary>
    IntGameSetting Language();

    /// <summary>The tier in force.</summary>
    QualityTier QualityTier();

    /// <summary>Place of the chosen tier in the list of tiers.</summary>
    IntGameSetting Quality();

    /// <summary>Whether the player allows analytics.</summary>
    BoolGameSetting Analytics();

    /// <summary>Parts of the interface with one of these tags are hidden.</summary>
    StringHashSetSetting HideUITags();
}
