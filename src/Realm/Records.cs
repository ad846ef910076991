using System.Buffers.Binary;
using System.Reflection;
using System.Text.Json.Serialization.Metadata;
using TLVCodec;

namespace Realm;

/// <summary>Message records as the realm uses them: framed for the wire, and kept in its documents.</summary>
static class Records
{
    public static FieldInfo[] MembersOf(Type type) =>
        [.. type.GetFields().Where(f => f.DeclaringType == type && f.IsDefined(typeof(AMessageMemberAttribute)))];

    /// <summary>A complete frame: length, module, number, fields.</summary>
    public static byte[] Frame(MessageCodec messages, int number, Release_BaseMessageVo message)
    {
        using var writer = new BWriter();
        for (var i = 0; i < 5; i++) writer.WriteByte(0);
        messages.Encode(message, number, writer);
        var frame = writer.ToArray();
        BinaryPrimitives.WriteInt32BigEndian(frame, frame.Length - 4);
        return frame;
    }

    /// <summary>Gives a record every record and list that it lacks: some clients take none for granted.</summary>
    public static T Complete<T>(T message) where T : Release_BaseMessageVo
    {
        foreach (var member in MembersOf(typeof(T)))
            if (member.FieldType.GetConstructor([]) is { } make && member.GetValue(message) == null) member.SetValue(message, make.Invoke([]));
        return message;
    }

    /// <summary>Documents hold a record's own members and nothing that only serves the wire or the client.</summary>
    public static void KeepMembersOnly(JsonTypeInfo type)
    {
        if (!type.Type.IsAssignableTo(typeof(Release_BaseMessageVo))) return;
        for (var i = type.Properties.Count - 1; i >= 0; i--)
            if (type.Properties[i].AttributeProvider is not FieldInfo field || field.DeclaringType != type.Type
                || !field.IsDefined(typeof(AMessageMemberAttribute)))
                type.Properties.RemoveAt(i);
    }
}
