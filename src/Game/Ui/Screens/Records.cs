/// <summary>
/// What the server tells of many things of one kind, in the order in which they came. A record arrives whole, in part, which is merged
/// into what is held, or as gone (<c>operate</c> 1). Whoever listens hears the key of what changed, after it has.
/// </summary>
public class Records<TKey, TItem, TRecord>(Func<TRecord, TKey> keyOf, Func<TRecord, TItem> make, Action<TItem, TRecord> merge) : OrderedDictionary<TKey, TItem>
    where TKey : notnull where TItem : class where TRecord : Release_BaseMessageVo
{
    const int Gone = 1;

    public Action<TKey>? Changed;

    /// <summary>The thing as it is now; null when there was no record, or when it is gone.</summary>
    public TItem? Take(TRecord? record)
    {
        if (record == null) return null;
        var key = keyOf(record);
        if (record.operate == Gone) Remove(key);
        else if (TryGetValue(key, out var held)) merge(held, record);
        else Add(key, make(record));
        Changed?.Invoke(key);
        return this.GetValueOrDefault(key);
    }

    public void Take(IEnumerable<TRecord>? records)
    {
        foreach (var record in records ?? []) Take(record);
    }

    /// <summary>Forgets the records and who listened.</summary>
    public void Reset()
    {
        Clear();
        Changed = null;
    }
}

/// <summary>The same where nothing is kept beside the record.</summary>
public sealed class Records<TKey, TRecord>(Func<TRecord, TKey> keyOf)
    : Records<TKey, TRecord, TRecord>(keyOf, static record => record, static (held, record) => held.UpdateData(record))
    where TKey : notnull where TRecord : Release_BaseMessageVo;
