namespace Game.Timer;

/// <summary>A queue whose head has the lowest priority, and whose entries can be taken out by key.</summary>
public sealed class KeyedPriorityQueue<K, V, P> where K : notnull where V : class
{
    readonly PriorityQueue<K, P> m_Order = new();
    readonly Dictionary<K, V> m_Values = [];

    /// <summary>Gets the old and the new head whenever another entry comes to stand there.</summary>
    public event Action<V?, V?>? HeadChanged;

    public int Count => m_Values.Count;
    public IReadOnlyList<K> Keys => [.. m_Values.Keys];
    public IReadOnlyList<V> Values => [.. m_Values.Values];

    public void Enqueue(K key, V value, P priority)
    {
        var head = Peek();
        m_Values.Add(key, value);
        m_Order.Enqueue(key, priority);
        TellHead(head);
    }

    public V? Peek() => m_Order.TryPeek(out var key, out _) ? m_Values[key] : null;

    public V? Dequeue()
    {
        if (!m_Order.TryDequeue(out var key, out _)) return null;
        m_Values.Remove(key, out var head);
        TellHead(head);
        return head;
    }

    public V? Remove(K key)
    {
        var head = Peek();
        if (!m_Values.Remove(key, out var value)) return null;
        m_Order.Remove(key, out _, out _);
        TellHead(head);
        return value;
    }

    void TellHead(V? before)
    {
        if (HeadChanged != null && Peek() is var head && head != before) HeadChanged(before, head);
    }
}
