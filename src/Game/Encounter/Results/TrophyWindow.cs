using MorvaneWorld.Bestiary;

namespace MorvaneWorld.Encounter;

/// <summary>A result window. It is shown when its trophy picture has loaded or failed to load.</summary>
public abstract class TrophyWindow<T> : AnimatedWindow<T> where T : TrophyContent
{
    public required TrophyPicture Trophy { get; init; }
    public required Label TrophyName { get; init; }

    /// <summary>
    /// Switches pages by the bools "ShowTrophy", "ShowScore" and "ShowLoot", and calls the window's public methods as animation events.
    /// </summary>
    public required Animator Pages { get; init; }

    /// <summary>Animation event of the window.</summary>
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
        Pages.ResetAnimatorBools();
        Pages.Play(AnimatorHashes.ShowEmptyHash);
        Trophy.Load(data.Monster.TrophyAddress, () => IsInitialized = true);
    }

    protected override void CleanUp() => Trophy.Release();
}
