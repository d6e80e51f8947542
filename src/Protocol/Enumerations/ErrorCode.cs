namespace MorvaneWorld.Protocol;

/// <summary>Why something was refused, in the answers that say so.</summary>
public enum ErrorCode : byte
{
    NO_ERROR = 0,
    RESOURCE_NOT_FOUND = 1,
    PLAYER_RESOURCE_NOT_FOUND = 2,
    DAILY_QUEST_NOT_COMPLETED = 3,
}
