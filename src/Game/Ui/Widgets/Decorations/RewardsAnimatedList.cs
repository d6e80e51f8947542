/*
 * Reveals a stored list of rows one at a time from a routine, moving the scroll position to 0 with
 * each row. SetRewardsList must come first, because hiding and starting do nothing while the list
 * is null. Starting again cancels the previous run, hides the rows, locks scrolling and returns to
 * the top before the first row appears.
 */
using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>A row of a <see cref="RewardsAnimatedList"/>.</summary>
public interface IRewardElement
{
    void PlayRewardAnimation();

    void Hide();
}

/// <summary>Shows rewards row by row. The list can be scrolled if it is long enough.</summary>
public sealed class RewardsAnimatedList : Component
{
    private IReadOnlyList<IRewardElement>? rewards;
    private Routine? revealing;

    public required ScrollView Scroll { get; init; }

    public float RowAnimationDelay { get; init; } = 0.1f;

    /// <summary>Number of rows from which the list can be scrolled. Fewer can be if they do not fit.</summary>
    public int ScrollThreshold { get; init; } = 4;

    public SceneObject? TopGradient { get; init; }

    public SceneObject? BotGradient { get; init; }

    public bool IsHorizontal { get; init; }

    public void SetRewardsList(IReadOnlyList<IRewardElement>? list) => rewards = list;

    public void HideAll()
    {
        if (rewards is null)
            return;
        foreach (var reward in rewards)
            reward.Hide();
        Scroll.Horizontal = false;
        Scroll.Vertical = false;
        ShowGradients(false);
    }

    /// <param name="rowAction">Called for each row when it appears.</param>
    public void StartShowRewardsCoroutine(Action<IRewardElement>? rowAction = null)
    {
        if (rewards is null)
            return;
        // The old routine must stop before the rows are hidden, or it would go on revealing them.
        Cleanup();
        HideAll();
        Scroll.ResetToTop();
        // The routine gets the list itself, so a later SetRewardsList does not change a reveal in
        // progress.
        revealing = StartRoutine(Reveal(rewards, rowAction));
    }

    public void Cleanup()
    {
        revealing?.Stop();
        revealing = null;
        // Stopping the routine does not end a scroll tween it has started; that is found by its
        // owner, this list.
        Host.Current.Tweens.Kill(this);
    }

    private IEnumerator Reveal(IReadOnlyList<IRewardElement> list, Action<IRewardElement>? rowAction)
    {
        for (var i = 0; i < list.Count; i++)
        {
            list[i].PlayRewardAnimation();
            rowAction?.Invoke(list[i]);
            Host.Current.Tweens.Kill(this);
            Tween.To(() => Scroll.VerticalPosition, position => Scroll.VerticalPosition = position, 0f, RowAnimationDelay).Of(this);
            // i + 1 is the number of rows revealed so far. With a threshold of 4, the row at i = 3
            // unlocks scrolling, or an earlier one once VisiblePart.Y drops below 1.
            if (i + 1 >= ScrollThreshold || Scroll.VisiblePart.Y < 1f)
            {
                Scroll.Horizontal = IsHorizontal;
                Scroll.Vertical = !IsHorizontal;
                ShowGradients(true);
            }

            yield return Wait.Seconds(RowAnimationDelay);
        }
    }

    private void ShowGradients(bool on)
    {
        if (TopGradient is { } top)
            top.ActiveSelf = on;
        if (BotGradient is { } bottom)
            bottom.ActiveSelf = on;
    }
}
