namespace MorvaneWorld.Player;

/// <summary>Game features that are unlocked by skills.</summary>
public enum FeatureType
{
    Empty = 0,
    TimedTasks = 1,
    Nests = 2,
}

public interface IFeaturesProvider
{
    bool IsUnlocked(FeatureType featureType);

    /// <summary>Returns the skill that unlocks the feature.</summary>
    bool TryGetSkillForFeature(FeatureType featureType, out int skillId);
}

public interface IFeaturesSink
{
    void Initialize();

    void Unlock(FeatureType featureType);

    void Lock(FeatureType featureType);
}
