using System.Collections;
using System.Reflection;
using TLVCodec;

/// <summary>Base of responses, pushes and the records inside them. A record knows which of its members arrived.</summary>
public class Release_BaseMessageVo
{
    [AMessageMember(99)] public int ret;
    [AMessageMember(100)] public DateTime curTime;
    /// <summary>1: the feature that keeps this record removes it.</summary>
    [AMessageMember(101)] public int operate;

    byte[] arrived = [];
    int arrivedCount;

    /// <summary>Only the members assigned since it was made count, see <see cref="MessageCodec.Blank{T}"/>.</summary>
    internal bool IsBlank { get; private set; }

    /// <summary>The members that arrived, in their order, with their values.</summary>
    public IReadOnlyList<BMyFieldInfo> lists =>
        [.. Arrived.ToArray().Select(id => new BMyFieldInfo(MessageMember.Find(GetType(), id)!, this))];

    ReadOnlySpan<byte> Arrived => arrived.AsSpan(0, arrivedCount);

    public void AddFieldInfo(BMyFieldInfo pInfo) => AddArrived(pInfo.id);

    internal void AddArrived(int id)
    {
        if (arrivedCount == arrived.Length) Array.Resize(ref arrived, Math.Max(8, arrivedCount * 2));
        arrived[arrivedCount++] = (byte)id;
    }

    public bool ContainFieldInfo(string pName) =>
        MessageMember.Find(GetType(), pName) is { } member && Arrived.Contains((byte)member.Id);

    /// <summary>The value of member 1 as text, by which records in a list are told apart.</summary>
    public virtual string GetId()
    {
        if (MessageMember.Find(GetType(), 1) is not { } member) return "";
        if (member.Field.GetValue(this) is { } value) return value.ToString() ?? "";
        Engine.Log.Error(GetType().Name + " has no " + member.Field.Name);
        return "";
    }

    /// <summary>Takes over what arrived in the update. Lists of records merge by identity, everything else is replaced whole.</summary>
    public void UpdateData(Release_BaseMessageVo? pUpdate)
    {
        if (pUpdate == null) return;
        foreach (var id in pUpdate.Arrived)
        {
            var source = MessageMember.Find(pUpdate.GetType(), id)!;
            if ((GetType() == pUpdate.GetType() ? source : MessageMember.Find(GetType(), source.Field.Name)) is not { } target) continue;
            var value = source.Field.GetValue(pUpdate);
            if (source.IsRecordList && value is IList update && target.Field.GetValue(this) is IList kept) UpdateList(kept, update);
            else target.Field.SetValue(this, value);
        }
    }

    /// <summary>Merges records with a known identity and appends the others. Removing is up to the feature.</summary>
    public static void UpdateList(IList pKept, IList pUpdate)
    {
        var byId = new Dictionary<string, Release_BaseMessageVo>(pKept.Count);
        foreach (Release_BaseMessageVo record in pKept) byId.TryAdd(record.GetId(), record);
        foreach (Release_BaseMessageVo record in pUpdate)
            if (byId.TryGetValue(record.GetId(), out var known)) known.UpdateData(record);
            else pKept.Add(record);
    }

    /// <summary>The text variant that the client shows.</summary>
    public string GetStrByType(string pChinese, string pEnglish, string pKorean, string pTraditional) => pChinese;

    internal Release_BaseMessageVo CopyAsBlank()
    {
        var copy = (Release_BaseMessageVo)MemberwiseClone();
        copy.IsBlank = true;
        return copy;
    }
}

/// <summary>A tagged member of a message, and its value in one record.</summary>
public sealed class BMyFieldInfo
{
    internal readonly MessageMember Member;

    internal BMyFieldInfo(MessageMember member, object? record = null)
    {
        Member = member;
        if (record != null) o = member.Field.GetValue(record);
    }

    public int id => Member.Id;
    public bool isList => Member.IsList;
    public FieldInfo fieldInfo => Member.Field;
    public string typeStr => Member.Field.FieldType.FullName ?? "";
    public object? o { get; private set; }

    public void SetValue(object pRecord, object? pValue)
    {
        o = pValue;
        Member.Field.SetValue(pRecord, pValue);
    }
}
