namespace MorvaneWorld.Protocol.StaticData;

// The forms that several tables share.
public sealed partial class Container
{
    /// <summary>
    /// The fields that most records begin with. The slug names the record's pictures and models and, in upper case, ends the keys of its
    /// name and description texts.
    /// </summary>
    public class StandardItem
    {
        public int Id;
        public string Slug = "";
    }

    /// <summary>An item with its place in sorted lists.</summary>
    public class PrioritizedItem : StandardItem
    {
        public int Priority;
    }

    /// <summary>A sorted item that has a model of its own.</summary>
    public class PrioritizedPrefabItem : PrioritizedItem
    {
        public string PrefabPath = "";
    }

    /// <summary>A record that has a model of its own.</summary>
    public class StandardPrefabItem : StandardItem
    {
        public string PrefabPath = "";
    }

    /// <summary>A number and what it is called.</summary>
    public class NamedEntity
    {
        public int Id;
        public string Name = "";
    }

    /// <summary>A bare reference.</summary>
    public sealed class Entity
    {
        public int Id;
    }

    /// <summary>One named setting, its value as text.</summary>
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

    /// <summary>An effect and its type: 1 works in fights, 2 and 4 outside of them.</summary>
    public sealed class Effect : NamedEntity
    {
        public int EffectTypeId;
    }

    /// <summary>An effect of an item, skill or player modifier: which, how strong, and when it applies.</summary>
    public sealed class ItemEffect
    {
        public int ItemId;
        public int EffectId;
        public int Power;
        public int EffectApplyTypeId;
    }
}
