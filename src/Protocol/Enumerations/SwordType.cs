/*
 * Tells swords apart for contract goals; the default, zero, is Steel, not Unspecified.
 */
namespace MorvaneWorld.Protocol;

public enum SwordType
{
    Unspecified = -1,
    Steel = 0,
    Silver = 1,
}
