/*
 * Gives each refusal a one-byte code; the default, zero, means no error.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Reasons for a refusal.</summary>
public enum ErrorCode : byte
{
    NO_ERROR = 0,
    RESOURCE_NOT_FOUND = 1,
    PLAYER_RESOURCE_NOT_FOUND = 2,
    DAILY_QUEST_NOT_COMPLETED = 3,
}
