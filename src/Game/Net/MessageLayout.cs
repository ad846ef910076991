using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace TLVCodec;

/// <summary>How a message class is read and written. The compiler writes one for each, from its tagged fields.</summary>
public abstract class MessageLayout
{
    public abstract object Create();

    /// <summary>Reads the value of a member; false when the class has none of that number.</summary>
    public abstract bool Read(object message, int id, BReader reader);

    public abstract void Write(object message, BWriter writer);

    /// <summary>Makes every member one that was never assigned.</summary>
    public abstract void Hush(object message);

    internal static MessageLayout Make(Type type, MessageCodec codec)
    {
        var name = type.FullName!.Replace('+', '_') + "_Layout";
        return (MessageLayout)Activator.CreateInstance(type.Assembly.GetType(name, true)!, codec)!;
    }

    /// <summary>What holds no value is left out.</summary>
    protected internal static void Put<T>(BWriter writer, int id, T? value, Codec<T> codec) where T : notnull
    {
        if (value is null || typeof(T) == typeof(DateTime) && (DateTime)(object)value == default) return;
        if (typeof(T).IsValueType && writer.OnlySaid && IsUnsaid(value)) return;
        writer.WriteIntAndCompress(id);
        var start = writer.Open();
        codec.Write(value, writer);
        writer.Close(start);
    }

    // Numbers, bools and times have no null, so in a blank record they hold a pattern of bits that nobody assigns.
    const ulong Pattern = 0x9D9D9D9D9D9D9D9D;

    protected internal static T? Unsaid<T>()
    {
        if (!typeof(T).IsValueType) return default;
        var pattern = Pattern;
        return Unsafe.As<ulong, T>(ref pattern);
    }

    static bool IsUnsaid<T>(T value) => Unsafe.SizeOf<T>() switch
    {
        1 => Unsafe.As<T, byte>(ref value) == unchecked((byte)Pattern),
        4 => Unsafe.As<T, uint>(ref value) == unchecked((uint)Pattern),
        _ => Unsafe.As<T, ulong>(ref value) == Pattern,
    };
}

/// <summary>A tagged field of a message class, for the few that look at messages without knowing them.</summary>
sealed class MessageMember(int id, FieldInfo field)
{
    static readonly ConcurrentDictionary<Type, MessageMember[]> s_members = new();

    public readonly int Id = id;
    public readonly FieldInfo Field = field;
    public readonly bool IsList = field.FieldType.IsGenericType && field.FieldType.GetGenericTypeDefinition() == typeof(List<>);

    public bool IsRecordList => IsList && Field.FieldType.GenericTypeArguments[0].BaseType == typeof(Release_BaseMessageVo);

    /// <summary>A class's own members in the order of their declaration, then those of its bases.</summary>
    public static MessageMember[] Of(Type type) => s_members.GetOrAdd(type, static t => [.. Read(t)]);

    public static MessageMember? Find(Type type, int id) => Array.Find(Of(type), m => m.Id == id);
    public static MessageMember? Find(Type type, string name) => Array.Find(Of(type), m => m.Field.Name == name);

    static IEnumerable<MessageMember> Read(Type type)
    {
        for (var level = type; level != null; level = level.BaseType)
            foreach (var field in level.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).OrderBy(f => f.MetadataToken))
                if (field.GetCustomAttribute<AMessageMemberAttribute>() is { id: var id }) yield return new MessageMember(id, field);
    }
}
