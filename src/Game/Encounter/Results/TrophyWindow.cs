using MorvaneWorld.Bestiary;
using MorvaneWorld.Data;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>A result window: it shows once its trophy picture has loaded, or has failed to.</summary>
public abstract class TrophyWindow<T> : AnimatedWindow<T> where T : TrophyContent
{
    public required TrophyPicture Trophy { get; init; }
    public required Label TrophyName { get; init; }

    /// <summary>Called by the window's animation.</summary>
    public void PlayWinSfx()
    {
        if (Data is not { PlaySfx: true } data)
            return;
        data.PlaySfx = false;
        PlaySFX([AudioEventTag.Win]);
    }

    protected override void LoadData(T data)
    {
        TrophyName.Text = data.Monster.Name;
        ResetAnimatorBools();
        Animator?.Rebind();
        Trophy.Load(data.Monster.TrophyAddress, () => IsInitialized = true);
    }

    protected override void CleanUp() => Trophy.Release();
}

/// <summary>Only the trophy; its back button fills the screen.</summary>
public sealed class TrophyOnlyWindow : TrophyWindow<TrophyOnlyWindowData>
{
    public override void Show()
    {
        base.Show();
        Animator?.SetBool("ShowTrophy", IsShownNow);
    }
}
