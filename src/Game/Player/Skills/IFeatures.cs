namespace MorvaneWorld.Player;

/// <summary>Parts of the game that open with a skill.</summary>
public enum FeatureType
{
    Empty = 0,
    TimedTasks = 1,
    Nests = 2,
}

public interface IFeaturesProvider
{
    bool IsUnlocked(FeatureType featureType);

    /// <summary>The skill that opens it.</summary>
    bool TryGetSkillForFeature(FeatureType featureType, out int skillId);
}

public interface IFeaturesSink
{
    void Initialize();

    void Unlock(FeatureType featureType);

    void Lock(FeatureType featureType);
}
