/*
 * Carries no data; on it, SessionTimeProvider reports the running session.
 */
namespace MorvaneWorld.Platform;

public sealed record GameplaySessionEndedSignal;
