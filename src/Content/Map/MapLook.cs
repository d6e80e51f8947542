/*
 * Turns pieces of the map into what the renderer draws: a height, a material and a mesh. Of looks
 * a material up by surface, road usage and ground, and has Make build it the first time that
 * combination is asked for. Make chooses by surface and leaves colours and numbers to Road, Land
 * or Water. Heights and meshes come from static methods, whereas the shared materials belong to
 * one instance.
 */
using System.Runtime.InteropServices;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content.Map;

/// <summary>
/// How the map is painted: warm walls, cool roofs, streets like parchment, water that moves. One shared material for
/// everything of a kind.
/// </summary>
public sealed class MapLook
{
    /// <summary>
    /// Filled by Of without a lock, so calls to Of must not overlap. No entry is ever removed, but
    /// the possible combinations limit their number.
    /// </summary>
    private readonly Dictionary<(Surface, RoadUsage, AreaKind), Material> materials = [];

    /// <summary>Ground lies in thin layers, so that streets cover grass and bridges cover water.</summary>
    public static float HeightOf(MapPiece piece) => piece.Surface switch
    {
        Surface.Area => piece.Ground == AreaKind.Water ? 0.10f : 0.05f,
        Surface.WaterLine => 0.12f,
        Surface.Road when piece.Usage == RoadUsage.Footpath => 0.18f,
        Surface.Road when piece.Usage is RoadUsage.LocalRoad or RoadUsage.Unspecified => 0.22f,
        Surface.Road when piece.Usage == RoadUsage.Rail => 0.34f,
        Surface.Road => 0.28f,
        _ => 0,
    };

    public Material Of(MapPiece piece)
    {
        // Holds all that Make reads of a piece. If Make came to use another property, that would
        // have to join the key, or pieces that differ in it would share the first one's material.
        var key = (piece.Surface, piece.Usage, piece.Ground);
        return materials.TryGetValue(key, out var known) ? known : materials[key] = Make(piece);
    }

    /// <summary>What lies between everything that the map knows: yards and verges.</summary>
    public Material Base { get; } = Land("8C8058", "A08C62");

    public static Mesh ToMesh(MapPiece piece) => ToMesh(piece.Surface.ToString(), piece.Mesh);

    /// <summary>Both rooms lay their corners out alike, though neither knows the other.</summary>
    public static Mesh ToMesh(string name, MapMesh mesh) => new(name, MemoryMarshal.Cast<MapVertex, Vertex>(mesh.Vertices).ToArray(), mesh.Indices);

    /// <summary>
    /// Ground counts only if the surface is not a wall, roof, road or water line. An area of an
    /// unlisted kind becomes paved land.
    /// </summary>
    private static Material Make(MapPiece piece) => piece.Surface switch
    {
        Surface.Wall => new("Wall"),
        Surface.Roof => new("Roof") { DoubleSided = true },
        Surface.Road => Road(piece.Usage),
        Surface.WaterLine => Water(1.6f),
        _ => piece.Ground switch
        {
            AreaKind.Water => Water(0.7f),
            AreaKind.Park => Land("6E7A3C", "87894A"),
            AreaKind.Wood => Land("4C5A30", "5E5A36"),
            AreaKind.Meadow => Land("868A48", "A79A58"),
            AreaKind.Field => Land("B59A5C", "9C8648", furrows: 3.2f),
            AreaKind.Sand => Land("D0B888", "C0A878"),
            _ => Land("B5A284", "A08E74", paving: 2.4f),
        },
    };

    private static Material Road(RoadUsage usage)
    {
        // An unspecified usage falls to the last case and gets colours of its own, though HeightOf
        // lays it as high as a local road, at 0.22.
        var (color, edge, cobbles) = usage switch
        {
            RoadUsage.Footpath => ("BFA877", "8C7E54", 0f),
            RoadUsage.LocalRoad => ("CDB78E", "7C6A50", 1f),
            RoadUsage.ArterialRoad => ("DCC598", "74604A", 0.6f),
            RoadUsage.Highway or RoadUsage.ControlledAccessHighway => ("E4CC98", "8A6A44", 0f),
            RoadUsage.Rail => ("6A5C50", "4A4038", 0f),
            _ => ("D4BE94", "786650", 0.8f),
        };
        var material = new Material("Road", Color.FromHex(color));
        material.SetColor("_EdgeColor", Color.FromHex(edge));
        material.SetFloat("_Cobbles", cobbles);
        return material;
    }

    private static Material Land(string color, string second, float furrows = 0, float paving = 0)
    {
        var material = new Material("Land", Color.FromHex(color));
        material.SetColor("_Second", Color.FromHex(second));
        material.SetFloat("_Furrows", furrows);
        material.SetFloat("_Paving", paving);
        return material;
    }

    private static Material Water(float speed)
    {
        var material = new Material("Water");
        material.SetFloat("_Speed", speed);
        return material;
    }
}
