using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using TLVCodec;

/// <summary>A tagged field of a message class.</summary>
sealed class MessageMember(int id, int index, FieldInfo field)
{
    public readonly int Id = id;
    public readonly int Index = index;
    public readonly FieldInfo Field = field;
    public readonly bool IsList = field.FieldType.IsGenericType && field.FieldType.GetGenericTypeDefinition() == typeof(List<>);

    public Type? ElementType => IsList ? Field.FieldType.GenericTypeArguments[0] : null;
    public bool IsRecordList => ElementType?.BaseType == typeof(Release_BaseMessageVo);
}

/// <summary>The tagged fields of a message class, its own in the order of their declaration, then those of its bases.</summary>
sealed class MessageLayout
{
    static readonly ConcurrentDictionary<Type, MessageLayout> s_layouts = new();

    public readonly MessageMember[] Members;

    MessageLayout(Type type)
    {
        var members = new List<MessageMember>();
        for (var level = type; level != null; level = level.BaseType)
            foreach (var field in level.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                         .OrderBy(f => f.MetadataToken))
            {
                if (field.GetCustomAttribute<AMessageMemberAttribute>() is not { id: var id }) continue;
                if (members.Any(m => m.Id == id)) Engine.Log.Error($"序列化成员Key值不能重复{type.Name}\t id = {id}");
                else members.Add(new MessageMember(id, members.Count, field));
            }
        Members = [.. members];
    }

    public static MessageLayout Of(Type type) => s_layouts.GetOrAdd(type, static t => new MessageLayout(t));

    public MessageMember? Find(int id) => Array.Find(Members, m => m.Id == id);
    public MessageMember? Find(string name) => Array.Find(Members, m => m.Field.Name == name);
}

/// <summary>A message class with its reading and writing compiled, so that no message pays for reflection.</summary>
sealed class CompiledMessage
{
    const int DirectIds = 128;

    public readonly Func<object> Create;
    /// <summary>Reads the value of the member at the index.</summary>
    public readonly Action<object, BReader, int> Read;
    /// <summary>Writes all members, or only those that a blank record was given.</summary>
    public readonly Action<object, BWriter, bool> Write;

    readonly sbyte[] indexOfId = new sbyte[DirectIds];
    readonly Lazy<Release_BaseMessageVo> blank;

    public CompiledMessage(Type type, Func<MessageMember, ABaseCodec?> codecOf)
    {
        var members = MessageLayout.Of(type).Members;
        Array.Fill(indexOfId, (sbyte)-1);
        foreach (var member in members) indexOfId[member.Id] = (sbyte)member.Index;

        ParameterExpression message = Expression.Parameter(typeof(object)), record = Expression.Variable(type);
        ParameterExpression reader = Expression.Parameter(typeof(BReader)), index = Expression.Parameter(typeof(int));
        ParameterExpression writer = Expression.Parameter(typeof(BWriter)), blankRecord = Expression.Parameter(typeof(bool));
        var cast = Expression.Assign(record, Expression.Convert(message, type));
        var reads = new List<SwitchCase>();
        List<Expression> writes = [cast], hushes = [cast];
        foreach (var member in members)
        {
            var field = Expression.Field(record, member.Field);
            if (member.Field.FieldType.IsValueType) hushes.Add(Call(nameof(Unsaid.Hush), field));
            if (codecOf(member) is not { } codec)
            {
                Engine.Log.Error("序列化成员 不支持的类型:" + member.Field.FieldType.FullName);
                continue;
            }
            var constant = Expression.Constant(codec);
            reads.Add(Expression.SwitchCase(
                Expression.Block(typeof(void), Expression.Assign(field, Expression.Call(constant, "Read", null, reader))),
                Expression.Constant(member.Index)));
            var write = Expression.Call(typeof(CompiledMessage), nameof(WriteMember), [member.Field.FieldType],
                writer, Expression.Constant(member.Id), constant, field);
            writes.Add(Expression.IfThen(
                member.Field.FieldType.IsValueType
                    ? Expression.Condition(blankRecord, Call(nameof(Unsaid.IsSaid), field), IsWorthSending(member, field))
                    : Expression.ReferenceNotEqual(field, Expression.Constant(null)),
                write));
        }
        Create = Expression.Lambda<Func<object>>(Expression.New(type)).Compile();
        Read = Expression.Lambda<Action<object, BReader, int>>(
            Expression.Block([record], cast, Expression.Switch(index, [.. reads])), message, reader, index).Compile();
        Write = Expression.Lambda<Action<object, BWriter, bool>>(Expression.Block([record], writes), message, writer, blankRecord).Compile();
        blank = new(() =>
        {
            var prototype = (Release_BaseMessageVo)Create();
            Expression.Lambda<Action<object>>(Expression.Block([record], hushes), message).Compile()(prototype);
            foreach (var member in members)
                if (!member.Field.FieldType.IsValueType) member.Field.SetValue(prototype, null);
            return prototype;
        });

        // A time that was never set, and the common members of a record that says nothing special.
        static Expression IsWorthSending(MessageMember member, Expression field) =>
            field.Type == typeof(DateTime) || member.Field.DeclaringType == typeof(Release_BaseMessageVo)
                ? Expression.NotEqual(field, Expression.Default(field.Type))
                : Expression.Constant(true);

        static MethodCallExpression Call(string method, Expression field) => Expression.Call(typeof(Unsaid), method, [field.Type], field);
    }

    public int IndexOf(int id) => id < DirectIds ? indexOfId[id] : -1;

    public Release_BaseMessageVo Blank() => blank.Value.CopyAsBlank();

    static void WriteMember<T>(BWriter writer, int id, Codec<T> codec, T value) where T : notnull
    {
        writer.WriteIntAndCompress(id);
        var start = writer.Open();
        codec.Write(value, writer);
        writer.Close(start);
    }
}

/// <summary>
/// Numbers, bools and times have no null, so a blank record holds a pattern of bits in them that no handler assigns.
/// What still holds it when the record is written was never said.
/// </summary>
static class Unsaid
{
    const byte Pattern = 0x9D;

    public static void Hush<T>(ref T field) where T : struct =>
        Unsafe.InitBlockUnaligned(ref Unsafe.As<T, byte>(ref field), Pattern, (uint)Unsafe.SizeOf<T>());

    public static bool IsSaid<T>(ref T field) where T : struct => Unsafe.SizeOf<T>() switch
    {
        1 => Unsafe.As<T, byte>(ref field) != Pattern,
        4 => Unsafe.As<T, uint>(ref field) != 0x9D9D9D9D,
        _ => Unsafe.As<T, ulong>(ref field) != 0x9D9D9D9D9D9D9D9D,
    };
}
