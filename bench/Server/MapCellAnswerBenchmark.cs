using System.Buffers.Binary;
using System.Text;
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Bench;

/// <summary>
/// Compares writing and reading the map's most frequent response (40 places, half of them with a monster or herb) with handwritten code for
/// the same bytes. The protocol's common definition for both directions may take 1.5 times as long.
/// </summary>
[MemoryDiagnoser]
public class MapCellAnswerBenchmark
{
    private const int Places = 40;

    private readonly GetLocationsByCellResponse answer = Answer();
    private readonly byte[] bytes = Wire.Serialize(Answer()).GetByteArray();
    private readonly byte[] scratch = new byte[64 * 1024];

    [Benchmark]
    public ByteBuffer Encode() => Wire.Serialize(answer);

    [Benchmark]
    public byte[] EncodeByHand() => WriteByHand(answer);

    [Benchmark]
    public GetLocationsByCellResponse Decode() => Wire.Read(new ByteBuffer(bytes), new GetLocationsByCellResponse());

    [Benchmark]
    public GetLocationsByCellResponse DecodeByHand() => ReadByHand(bytes);

    [GlobalSetup]
    public void SameBytes()
    {
        if (!WriteByHand(answer).AsSpan().SequenceEqual(bytes))
            throw new InvalidOperationException("The loop writes other bytes");
        if (!WriteByHand(ReadByHand(bytes)).AsSpan().SequenceEqual(bytes))
            throw new InvalidOperationException("The loop reads something else");
    }

    private static GetLocationsByCellResponse Answer()
    {
        var places = Enumerable.Range(0, Places).Select(i => new Location
        {
            PlaceId = $"place-{i:0000}-of-cell",
            Latitude = 51.5f + i * 0.001f,
            Longitude = -0.12f + i * 0.001f,
            Biomes = [1, 4],
        }).ToArray();
        return new GetLocationsByCellResponse
        {
            Success = true,
            LocationMap = new Dictionary<ulong, IReadOnlyList<Location>> { [0x4876_04C0_0000_0000] = places },
            MonsterPlacements = [.. places.Where((_, i) => i % 4 == 0).Select((place, i) =>
                new Placement<MapMonster>(1, place.PlaceId,
                    new MapMonster { SpawnTime = 1_700_000_000 + i, Ttl = 600, Type = i, Level = 3, InstanceId = i }))],
            HerbPlacements = [.. places.Where((_, i) => i % 4 == 1).Select((place, i) =>
                new Placement<MapHerb>(2, place.PlaceId, new MapHerb { InstanceId = i, Type = i }))],
        };
    }

    private byte[] WriteByHand(GetLocationsByCellResponse answer)
    {
        var bytes = scratch.AsSpan();
        var at = 0;
        bytes[at++] = answer.Success ? (byte)1 : (byte)0;
        Int(bytes, answer.LocationMap.Count);
        foreach (var (cell, places) in answer.LocationMap)
        {
            BinaryPrimitives.WriteUInt64BigEndian(bytes[at..], cell);
            at += 8;
            Int(bytes, places.Count);
            foreach (var place in places)
            {
                Text(bytes, place.PlaceId);
                BinaryPrimitives.WriteSingleBigEndian(bytes[at..], place.Latitude);
                BinaryPrimitives.WriteSingleBigEndian(bytes[(at + 4)..], place.Longitude);
                at += 8;
                Int(bytes, place.Biomes.Count);
                foreach (var biome in place.Biomes)
                    Int(bytes, biome);
            }
        }

        Int(bytes, answer.MonsterPlacements.Count);
        foreach (var placement in answer.MonsterPlacements)
        {
            bytes[at++] = placement.Type;
            Text(bytes, placement.PlaceId);
            var monster = placement.Entity!;
            BinaryPrimitives.WriteInt64BigEndian(bytes[at..], monster.SpawnTime * 1000);
            at += 8;
            Int(bytes, monster.Ttl);
            Int(bytes, monster.Type);
            Int(bytes, monster.Level);
            BinaryPrimitives.WriteInt64BigEndian(bytes[at..], monster.InstanceId);
            at += 8;
        }

        Int(bytes, answer.HerbPlacements.Count);
        foreach (var placement in answer.HerbPlacements)
        {
            bytes[at++] = placement.Type;
            Text(bytes, placement.PlaceId);
            var herb = placement.Entity!;
            BinaryPrimitives.WriteInt64BigEndian(bytes[at..], herb.InstanceId);
            at += 8;
            Int(bytes, herb.Type);
            Int(bytes, herb.SpawnTime);
        }

        Int(bytes, 0);
        Int(bytes, 0);
        return bytes[..at].ToArray();

        void Int(Span<byte> into, int value)
        {
            BinaryPrimitives.WriteInt32BigEndian(into[at..], value);
            at += 4;
        }

        void Text(Span<byte> into, string text)
        {
            var count = Encoding.ASCII.GetBytes(text, into[(at + 4)..]);
            Int(into, count);
            at += count;
        }
    }

    private static GetLocationsByCellResponse ReadByHand(byte[] bytes)
    {
        var at = 0;
        var success = bytes[at++] == 1;
        var known = new HashSet<string>();
        var cells = new Dictionary<ulong, IReadOnlyList<Location>>();
        for (var left = Int(); left > 0; left--)
        {
            var cell = (ulong)Long();
            var places = new Location[Int()];
            for (var i = 0; i < places.Length; i++)
            {
                var place = places[i] = new Location { PlaceId = Text(), Latitude = Float(), Longitude = Float() };
                var biomes = new int[Int()];
                for (var j = 0; j < biomes.Length; j++)
                    biomes[j] = Int();
                place.Biomes = biomes;
                known.Add(place.PlaceId);
            }

            cells[cell] = places;
        }

        var monsters = new List<Placement<MapMonster>>();
        for (var left = Int(); left > 0; left--)
        {
            var placement = new Placement<MapMonster>(bytes[at++], Text(), new MapMonster
            {
                SpawnTime = Long() / 1000,
                Ttl = Int(),
                Type = Int(),
                Level = Int(),
                InstanceId = Long(),
            });
            if (known.Contains(placement.PlaceId))
                monsters.Add(placement);
        }

        var herbs = new List<Placement<MapHerb>>();
        for (var left = Int(); left > 0; left--)
        {
            var placement = new Placement<MapHerb>(bytes[at++], Text(), new MapHerb { InstanceId = Long(), Type = Int(), SpawnTime = Int() });
            if (known.Contains(placement.PlaceId))
                herbs.Add(placement);
        }

        return new GetLocationsByCellResponse { Success = success, LocationMap = cells, MonsterPlacements = monsters, HerbPlacements = herbs };

        int Int()
        {
            at += 4;
            return BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(at - 4));
        }

        long Long()
        {
            at += 8;
            return BinaryPrimitives.ReadInt64BigEndian(bytes.AsSpan(at - 8));
        }

        float Float() => BitConverter.Int32BitsToSingle(Int());

        string Text()
        {
            var count = Int();
            at += count;
            return Encoding.ASCII.GetString(bytes, at - count, count);
        }
    }
}
