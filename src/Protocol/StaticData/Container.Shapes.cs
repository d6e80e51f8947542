namespace MorvaneWorld.Protocol.StaticData;

// Base classes for rows of several tables.
public sealed partial class Container
{
    /// <summary>
    /// Fields that most rows start with. The slug is part of the addresses of images and models and, in upper case, of the localization
    /// keys of name and description.
    /// </summary>
    public class StandardItem
    {
        public int Id;
        public string Slug = "";
    }

    /// <summary>An item with a sort order.</summary>
    public class PrioritizedItem : StandardItem
    {
        public int Priority;
    }

    /// <summary>An item with a sort order and a model.</summary>
    public class PrioritizedPrefabItem : PrioritizedItem
    {
        public string PrefabPath = "";
    }

    /// <summary>A row with a model.</summary>
    public class StandardPrefabItem : StandardItem
    {
        public string PrefabPath = "";
    }

    /// <summary>An id with a name.</summary>
    public class NamedEntity
    {
        public int Id;
        public string Name = "";
    }

    /// <summary>An id only.</summary>
    public sealed class Entity
    {
        public int Id;
    }

    /// <summary>A named setting with its value as text.</summary>
    public sealed class Configuration
    {
        public string ParamName = "";
        public string ParamValue = "";
    }

    /// <summary>1 real money, 2 soft currency, 3 hard currency.</summary>
    public sealed class CurrencyType
    {
        public int Id;
        public string Name = "";
    }

    /// <summary>An effect and its type: 1 applies in fights, 2 and 4 outside of them.</summary>
    public sealed class Effect : NamedEntity
    {
        public int EffectTypeId;
    }

    /// <summary>An effect of an item, skill or player modifier: its id, power and condition.</summary>
    public sealed class ItemEffect
    {
        public int ItemId;
        public int EffectId;
        public int Power;
        public int EffectApplyTypeId;
    }
}
