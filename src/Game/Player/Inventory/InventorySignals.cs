namespace MorvaneWorld.Player;

/// <summary>The bag holds other things than before.</summary>
public sealed record PlayerInventorySynchronizedSignal;

/// <summary>Swords and armours have come from the server.</summary>
public sealed record PlayerEquipmentSynchronizedSignal;

/// <summary>The player wears another sword or armour.</summary>
public sealed record PlayerEquippedItemSignal;

public sealed record PlayerEquippedCosmeticSignal;

/// <summary>The stations of the workshop are new objects.</summary>
public sealed record PlayerBrewersSynchronized;

/// <summary>Said after every change of the ingredients.</summary>
public sealed record CanCraftAnythingUpdatedSignal(bool CanCraftAnything);

/// <summary>Something did not fit: the player is told if their bag is full.</summary>
public sealed record CheckEquipmentSignal;
