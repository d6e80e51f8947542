/*
 * Supplies the parameters that describe the player, in a choice of three sets. The sender calls
 * Read for each event it sends and puts the result before the event's own parameters. Values come
 * from the player's modules at that moment, so an event shows the state when it was sent.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Character;
using MorvaneWorld.Player;
using Parameter = (string Key, object? Value);

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>The player's parameters that are added to an event.</summary>
public enum CoreParameters
{
    /// <summary>
    /// For events that fill the sender's limit themselves or need no player data.
    /// </summary>
    None,
    MorvaneId,

    /// <summary>Twelve parameters. The event may have thirteen of its own.</summary>
    All,
}

public interface ICoreParameters
{
    IEnumerable<Parameter> Read(CoreParameters which);
}

public sealed class PlayerCoreParameters(
    IPlayerData player,
    IIntStorage<Currency> currencies,
    IPlayerWallet wallet,
    IPlayerStats stats,
    IPlayerInventory inventory,
    BestiaryStats bestiary,
    AuthenticationModule authentication) : ICoreParameters
{
    /// <summary>
    /// An empty equipment slot gives null, which the sender turns into "". A key added to the full
    /// set takes one place from each event that uses it.
    /// </summary>
    public IEnumerable<Parameter> Read(CoreParameters which) => which switch
    {
        CoreParameters.None => [],
        CoreParameters.MorvaneId => [("morvane_id", authentication.GetMorvaneId())],
        _ =>
        [
            ("current_sword", inventory.EquippedSword?.Slug),
            ("current_armor", inventory.EquippedArmor?.Slug),
            .. Read(CoreParameters.MorvaneId),
            ("current_sc", Amount(CurrencyType.SoftCurrency)),
            ("current_hc", Amount(CurrencyType.HardCurrency)),
            ("user_level", player.GetLevel()),
            ("common_monsters", bestiary.TotalAmountAchievedCommonMonsters),
            ("rare_monsters", bestiary.TotalAmountAchievedRareMonsters),
            ("legendary_monsters", bestiary.TotalAmountAchievedLegendaryMonsters),
            ("health", Stat(PlayerStatType.Health)),
            ("attack_power", Stat(PlayerStatType.Attack)),
            ("sign_power", Stat(PlayerStatType.Power)),
        ],
    };

    /// <summary>
    /// A currency missing from the storage counts as 0.
    /// </summary>
    private int Amount(CurrencyType type) => currencies.TryGetValue((int)type, out var currency) ? wallet.GetCurrencyAmount(currency) : 0;

    /// <summary>
    /// The cast cuts off a fraction, and a missing stat gives 0.
    /// </summary>
    private long Stat(PlayerStatType type) => (long)(stats.GetStat(type)?.GetTrueValue() ?? 0);
}
