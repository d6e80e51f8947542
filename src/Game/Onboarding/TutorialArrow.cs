using MorvaneWorld.Player;

namespace MorvaneWorld.Onboarding;

/// <summary>An arrow that points at an element until the player has used it once.</summary>
public sealed class TutorialArrow : Component
{
    [Inject] private IPersistentDataController dataController = null!;
    [Inject] private IFeaturesProvider featuresProvider = null!;
    private bool tutorialFinished;

    /// <summary>The arrow is hidden until this feature is unlocked.</summary>
    public FeatureType FeatureType { get; init; }

    /// <summary>The key under which it is saved that the player has used the element.</summary>
    public required string TutorialTag { get; init; }

    public void Toggle(bool enable) =>
        Object.ActiveSelf = enable && (FeatureType == FeatureType.Empty || featuresProvider.IsUnlocked(FeatureType));

    public void RefreshVisibility()
    {
        if (!tutorialFinished)
            CheckLocalKey();
        Toggle(!tutorialFinished);
    }

    public void CheckLocalKey()
    {
        if (dataController.GetKey<bool>(TutorialTag, out tutorialFinished))
            return;
        dataController.SaveKey(TutorialTag, false);
    }

    public void FinishTutorial()
    {
        if (tutorialFinished)
            return;
        tutorialFinished = true;
        dataController.SaveKey(TutorialTag, true);
        Toggle(false);
    }
}
