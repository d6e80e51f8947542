using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Character;

/// <summary>One of the player's statistics. A click opens its description.</summary>
public sealed class StatBar : ItemSlot
{
    private IPlayerStats stats = null!;

    public required PlayerStatType StatType { get; init; }

    public required Label Value { get; init; }

    public void UpdateValue()
    {
        ClearItem();
        if (!stats.TryGetStatItem(StatType, out var item))
            return;
        Value.Text = stats.GetStat(StatType)?.GetTrueValue().ToString("0.#", Texts.Culture) ?? "";
        AssignItem(item);
    }

    private void Construct(IPlayerStats playerStats)
    {
        stats = playerStats;
        SlotButton!.OnClick(() =>
        {
            if (HeldItem is { } item)
                SignalBus.SafeFire(new ShowWindow(new SkillDetailsWindowData(item), hideCurrentWindow: true));
        });
    }
}
