using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>What a station slot shows. <see cref="Craft"/>, <see cref="FinishedCrafting"/> and <see cref="Claim"/> are transitions.</summary>
public enum StationState
{
    Idle,
    Craft,
    IdleCrafting,
    FinishedCrafting,
    IdleClaim,
    Claim,
    Broken,
    Add,
    Locked,
    UnlockedButNotReady,
}

/// <summary>The animated picture of a station.</summary>
public interface IStationPicture
{
    /// <param name="slug">Of the station's catalogue record.</param>
    void SetVessel(string slug);

    void Play(StationState state);
}

public static class StationStates
{
    /// <summary>Returns the station's current state, never a transition.</summary>
    public static StationState State(this BrewerInstance station) => station switch
    {
        { IsOwned: false } when station.IsReadyToUnlock() => StationState.Add,
        { IsOwned: false } => station.HasRightRequiredLevel() ? StationState.UnlockedButNotReady : StationState.Locked,
        { ReadyToClaim: true } => StationState.IdleClaim,
        { IsCrafting: true } => StationState.IdleCrafting,
        _ => station.IsBroken() ? StationState.Broken : StationState.Idle,
    };

    /// <summary>The caption of the button that finishes a brew early.</summary>
    public static string FinishCaption(this BrewerInstance station) =>
        $"{InlineIconTags.FinishCraftingIconTag} {station.GetBoostCraftingPrice()?.Price} {InlineIconTags.HARD_CURRENCY_TAG}";
}
