/// <summary>What the client knows of one feature. <see cref="Reset"/> forgets it, <see cref="Init"/> prepares it after connecting.</summary>
public abstract class Release_BaseData
{
    public virtual void Init() { }
    public virtual void Reset() { }
    public virtual void Update(float deltaTime) { }
}

/// <summary>All client models, visited in the order of their registration.</summary>
public sealed class DataMgr : Singleton<DataMgr>
{
    readonly Dictionary<Type, Release_BaseData> m_DicTypeBaseData = [];
    readonly List<Release_BaseData> m_Models = [];

    public void AddBaseData(Release_BaseData data)
    {
        m_DicTypeBaseData.Add(data.GetType(), data);
        m_Models.Add(data);
    }

    public T? GetBaseData<T>() where T : Release_BaseData => (T?)m_DicTypeBaseData.GetValueOrDefault(typeof(T));
    public IReadOnlyDictionary<Type, Release_BaseData> GetBaseDataList() => m_DicTypeBaseData;

    /// <summary>Resets all models first, so that each finds the others empty when it is initialised.</summary>
    public void Init()
    {
        Reset();
        foreach (var model in m_Models) model.Init();
    }

    public void Reset()
    {
        foreach (var model in m_Models) model.Reset();
    }

    public void Update(float deltaTime)
    {
        for (var i = 0; i < m_Models.Count; i++) m_Models[i].Update(deltaTime);
    }

    public void Clear()
    {
        m_DicTypeBaseData.Clear();
        m_Models.Clear();
    }
}
