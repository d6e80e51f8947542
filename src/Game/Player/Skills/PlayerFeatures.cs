/*
 * Keeps the set of unlocked features and an index from each feature to a skill that unlocks it.
 * Initialize builds the index from the skill catalogue and unlocks nothing itself. Unlock and Lock
 * change the set that IsUnlocked reads.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Player;

public sealed record FeatureUnlockedSignal(FeatureType FeatureType);

/// <summary>The features that the player's skills have unlocked, and the skill for each feature.</summary>
public sealed class PlayerFeatures(IIntStorage<Skill> skills, SignalBus signalBus) : IFeaturesProvider, IFeaturesSink
{
    private readonly HashSet<FeatureType> unlockedFeatures = [];
    private readonly Dictionary<FeatureType, int> featureToSkill = [];

    public bool IsUnlocked(FeatureType featureType) => unlockedFeatures.Contains(featureType);

    public bool TryGetSkillForFeature(FeatureType featureType, out int skillId) => featureToSkill.TryGetValue(featureType, out skillId);

    public void Initialize()
    {
        foreach (var (id, skill) in skills.GetAll())
        {
            // If several skills unlock a feature, TryAdd keeps the first one enumerated. It also
            // lets Initialize run again without an exception for known keys.
            foreach (var effect in skill.UtilityEffects.OfType<UtilityUnlockFeature>())
                featureToSkill.TryAdd(effect.FeatureType, id);
        }
    }

    public void Unlock(FeatureType featureType)
    {
        unlockedFeatures.Add(featureType);
        signalBus.SafeFire(new FeatureUnlockedSignal(featureType));
    }

    /// <summary>
    /// Unlike Unlock, this fires no signal.
    /// </summary>
    public void Lock(FeatureType featureType) => unlockedFeatures.Remove(featureType);
}
