/*
 * Draws one monster entry of a bestiary page and turns a click on it into signals. The scroll view
 * hands it an entry through SetData, which stores it and redraws the card; Refresh without
 * arguments derives the whole view from Data, so it can be repeated after a change of the entry.
 * Construct wires the button to Open, which either asks for the reward or opens the details, and
 * then marks the monster as read. The card does not change the knowledge itself: the panel
 * refreshes it when that changes, and calls OnClaimed for the animation.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Bestiary;

/// <summary>A monster type: locked, met, killed, or with a reward to claim. A click claims the reward or opens the details.</summary>
public sealed class BestiaryCard : Card<KnowledgeProxy>, IExtendedScrollRectElement<KnowledgeProxy>, ISearchable
{
    [Inject] private SignalBus signalBus = null!;

    // Address of the trophy that is shown or loading. Empty for none.
    private string trophyAddress = "";

    public required Button ActivateButton { get; init; }

    public required SceneObject Locked { get; init; }

    public required SceneObject Unlocked { get; init; }

    /// <summary>Shown while the trophy's picture loads, and if the monster was never killed.</summary>
    public required Image NoTrophy { get; init; }

    public required TrophyPicture Trophy { get; init; }

    public required TrophySpriteRefresher TrophySpriteRefresher { get; init; }

    public required Label Title { get; init; }

    public required BestiaryCardProgressBar ProgressBar { get; init; }

    public required SceneObject MaxProgress { get; init; }

    public required SceneObject ClaimView { get; init; }

    public required SceneObject UnreadIcon { get; init; }

    /// <summary>Its trigger "Claim" plays the reward animation.</summary>
    public required Animator Animator { get; init; }

    public KnowledgeProxy? Data { get; private set; }

    public int DataIndex { get; private set; }

    public RectTransform RectTransform => this.Rect;

    public bool IsEnabled => Object.ActiveSelf;

    public void Enable(bool enabled) => Object.ActiveSelf = enabled;

    /// <summary>
    /// Without an entry the list is empty. The rarity is translated first, so it matches what the
    /// player reads.
    /// </summary>
    public IReadOnlyList<string> GetTags() =>
        Data?.Monster is { } monster ? [monster.Name, monster.Family.Name, Texts.Translate(monster.RaritySettings.Name)] : [];

    public SceneObject GetObject() => Object;

    public void SetData(KnowledgeProxy? data, int dataIndex)
    {
        Data = data;
        DataIndex = dataIndex;
        Refresh();
    }

    public override void Refresh(KnowledgeProxy data)
    {
        Data = data;
        Refresh();
    }

    public override void Assign(Action<KnowledgeProxy> onActivate, Action onDeactivate)
    {
        // Data is read at the click, not here, because the scroll view can give the card another
        // entry after this was assigned.
        OnActivate(() => onActivate(Data!));
        OnDeactivate(onDeactivate);
    }

    public void Refresh()
    {
        var knowledge = Data?.Knowledge;
        // The pattern also fails for null, so a card without an entry or without knowledge is
        // drawn as locked.
        var isMet = knowledge is { KnowledgeState: not MonsterKnowledge.State.Locked };
        ActivateButton.Interactable = isMet;
        Unlocked.ActiveSelf = isMet;
        Locked.ActiveSelf = !isMet;
        if (isMet)
            Unlock();
        else
            Lock();
        // A claimable reward hides the unread mark, which can appear again once the reward is
        // claimed.
        UnreadIcon.ActiveSelf = isMet && Data!.IsUnread && !knowledge!.CanClaim;
        // An empty address clears the picture. It is used for a locked monster, for zero kills and
        // for a monster without settings.
        ShowTrophyImage(isMet && knowledge!.Kills > 0 ? knowledge.Monster.Settings?.TrophyImageAddress ?? "" : "");
        // Knowledge can be null up to here. Past this line it is not.
        if (!isMet)
            return;
        var isFinished = knowledge!.KnowledgeState == MonsterKnowledge.State.Finished;
        Title.Text = knowledge.Monster.Name;
        NoTrophy.Sprite = knowledge.Monster.RaritySettings.NoThrophyIcon;
        ProgressBar.Object.ActiveSelf = !isFinished;
        MaxProgress.ActiveSelf = isFinished;
        ClaimView.ActiveSelf = knowledge.CanClaim;
        ProgressBar.Show(knowledge);
        TrophySpriteRefresher.BestiaryRefresh(knowledge.LastClaimedKnowledgeLevel);
    }

    public void OnClaimed() => Animator.TryTrigger(AnimatorHashes.Claim);

    private void Construct()
    {
        ProgressBar.Initialize();
        Assign(Open, () => { });
        ActivateButton.OnClick(Activate);
    }

    private void ShowTrophyImage(string address)
    {
        // Refresh runs at each change of the entry, so an unchanged address must not load the
        // picture again.
        if (address == trophyAddress)
            return;
        trophyAddress = address;
        NoTrophy.Enabled = true;
        // The placeholder stays if the load ends without a sprite. This reads the first image, so
        // Trophy needs at least one.
        Trophy.Load(address, () => NoTrophy.Enabled = Trophy.Images[0].Sprite is null);
    }

    private void Open(KnowledgeProxy data)
    {
        if (data.Knowledge is not { } knowledge)
            return;
        var monster = knowledge.Monster;
        if (knowledge.CanClaim)
        {
            var sound = monster.IsLegendary() ? AudioEventTag.BestiaryReceiveDiamond : AudioEventTag.BestiaryReceiveCoin;
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, sound));
            // Levels are claimed one at a time, in order: with level 1 claimed last, this asks for
            // level 2, even if the kills already suffice for level 3.
            signalBus.SafeFire(new ClaimMonsterKnowledgeRewardSignal(monster.Id, knowledge.LastClaimedKnowledgeLevel + 1));
        }
        else
        {
            signalBus.SafeFire(new ShowWindow(knowledge, hideCurrentWindow: true));
        }

        signalBus.SafeFire(BestiaryKnowledge.MarkRead(monster));
    }
}
