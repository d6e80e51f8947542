namespace MorvaneWorld.Encounter;

/// <summary>Only the trophy; its back button fills the screen.</summary>
public sealed class TrophyOnlyWindow : TrophyWindow<TrophyOnlyWindowData>
{
    public override void Show()
    {
        base.Show();
        Pages.SetBool("ShowTrophy", IsShownNow);
    }
}
