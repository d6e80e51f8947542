/*
 * Shows one trophy's name, description and reward, and holds back IsInitialized until the trophy's
 * picture has arrived. LoadData fills the labels at once and requests the picture, and CleanUp
 * clears the image and unloads the sprite for the same owner, this window.
 */
namespace MorvaneWorld.Rewards;

public sealed record AchievementWindowData(TrophyObtained Trophy) : IWindowContent
{
    public int Priority => WindowsPriorities.Achievement;
}

/// <summary>Announces a trophy. Opens once its picture is loaded.</summary>
public sealed class AchievementWindow : AnimatedWindow<AchievementWindowData>
{
    public required Image Icon { get; init; }

    public required Label NameText { get; init; }

    public required Label DescriptionText { get; init; }

    public required Label RewardText { get; init; }

    /// <summary>Called by the window's opening animation.</summary>
    public void PlayUnlockSfx() => PlaySFX([AudioEventTag.AchievementUnlocked]);

    protected override void LoadData(AchievementWindowData data)
    {
        Icon.Enabled = false;
        NameText.Text = data.Trophy.Name;
        DescriptionText.Text = data.Trophy.Description;
        RewardText.Text = data.Trophy.Reward;
        data.Trophy.LoadSprite(this, () =>
        {
            // A picture that arrives after the window has received other data must neither replace
            // the icon nor mark the window as initialized.
            if (data != Data)
                return;
            Icon.SetAndEnable(data.Trophy.Image);
            IsInitialized = true;
        });
    }

    protected override void CleanUp()
    {
        Icon.Sprite = null;
        Data?.Trophy.UnloadSprite(this);
    }
}
