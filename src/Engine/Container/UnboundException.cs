/*
 * Builds the message for a failed lookup, naming id and consumer only when not null.
 */
namespace MorvaneWorld.Engine;

public sealed class UnboundException(Type contract, object? id, Type? consumer) : Exception(
    $"Nothing is bound as {contract.Name}{(id is null ? "" : $" \"{id}\"")}{(consumer is null ? "" : $", which {consumer.Name} needs")}.");
