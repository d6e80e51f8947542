namespace MorvaneWorld.Character;

public sealed record MorvanePathNewRankWindowData(MorvanePathUISettings Settings, MorvaneRankType NewRank) : IWindowContent
{
    public MorvaneRankType OldRank => (MorvaneRankType)Math.Max(0, (int)NewRank - 1);
}

/// <summary>Announces a new rank: the frame of the player's portrait changes.</summary>
public sealed class MorvanePathNewRankWindow : AnimatedWindow<MorvanePathNewRankWindowData>
{
    public required PlayerEmblem Emblem { get; init; }

    public required Image FrameOld { get; init; }

    public required Label RankNameLabel { get; init; }

    /// <summary>Its trigger "Promote" plays the change from the old frame to the new one.</summary>
    public required Animator Promotion { get; init; }

    public override void Show()
    {
        base.Show();
        Promotion.TryTrigger("Promote");
    }

    protected override void LoadData(MorvanePathNewRankWindowData data)
    {
        Emblem.Show(data.Settings.GetRankSpriteSet(data.NewRank).Emblem);
        FrameOld.Sprite = data.Settings.GetRankSpriteSet(data.OldRank).Emblem;
        RankNameLabel.Text = LocalizationHelper.GetRankName(data.NewRank);
        base.LoadData(data);
    }

    protected override void CleanUp() => Emblem.Release();
}
