/*
 * Describes when a track fits as bit flags, so that several values combine in one number: Map |
 * Night is 1 + 512 = 513. A new value needs its own bit, next 67108864.
 */
namespace MorvaneWorld.Audio;

/// <summary>The places and times that a track is meant for.</summary>
[Flags]
public enum TrackCategory
{
    Map = 1,
    Senses = 2,
    GUIPanel = 4,
    Enviro = 8,
    Combat = 16,
    Dialogue = 32,
    Water = 64,
    Cursed = 128,
    Day = 256,
    Night = 512,
    Rain = 1024,
    Snow = 2048,
    Blizzard = 4096,
    Thunderstorm = 8192,
    Drizzle = 16384,
    Urban = 32768,
    Forest = 65536,
    Nest = 131072,
    Desert = 262144,
    Beach = 524288,
    Clear = 1048576,
    ArachnoForest = 2097152,
    MassacredVillage = 4194304,
    Epic = 8388608,
    Clouds = 16777216,
    Atmosphere = 33554432,
}
