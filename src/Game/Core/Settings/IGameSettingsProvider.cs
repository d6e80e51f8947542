namespace MorvaneWorld.Core;

/// <summary>The player's settings as observable values.</summary>
public interface IGameSettingsProvider
{
    BoolGameSetting Sound();

    BoolGameSetting Music();

    BoolGameSetting BatterySaver();

    BoolGameSetting Vibration();

    /// <summary>Index in the list of languages; −1 until the player has chosen one.</summary>
    IntGameSetting Language();

    /// <summary>The active quality tier.</summary>
    QualityTier QualityTier();

    /// <summary>Index of the chosen quality tier.</summary>
    IntGameSetting Quality();

    /// <summary>Whether the player allows analytics.</summary>
    BoolGameSetting Analytics();

    /// <summary>Tags of hidden parts of the user interface.</summary>
    StringHashSetSetting HideUITags();
}
