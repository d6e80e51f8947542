namespace MorvaneWorld.Encounter;

/// <summary>Shows only the trophy. Its back button covers the whole screen.</summary>
public sealed class TrophyOnlyWindow : TrophyWindow<TrophyOnlyWindowData>
{
    public override void Show()
    {
        base.Show();
        Pages.SetBool(AnimatorHashes.ShowTrophy, IsShownNow);
    }
}
