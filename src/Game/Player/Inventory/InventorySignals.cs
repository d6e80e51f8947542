namespace MorvaneWorld.Player;

/// <summary>Fired when the inventory's content was updated.</summary>
public sealed record PlayerInventorySynchronizedSignal;

/// <summary>Fired when swords and armour were received from the server.</summary>
public sealed record PlayerEquipmentSynchronizedSignal;

/// <summary>Fired when the player has equipped another sword or armour.</summary>
public sealed record PlayerEquippedItemSignal;

public sealed record PlayerEquippedCosmeticSignal;

/// <summary>Fired when the station instances of the workshop were replaced.</summary>
public sealed record PlayerBrewersSynchronized;

/// <summary>Fired after every change of the ingredients.</summary>
public sealed record CanCraftAnythingUpdatedSignal(bool CanCraftAnything);

/// <summary>Fired when an item did not fit. Shows a warning if the inventory is full.</summary>
public sealed record CheckEquipmentSignal;
