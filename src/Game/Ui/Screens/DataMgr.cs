using System.Text;
using System.Text.Json.Nodes;

/// <summary>What the client knows of one feature. <see cref="Reset"/> forgets it, <see cref="Init"/> prepares it after connecting.</summary>
public abstract class Release_BaseData
{
    public virtual void Init() { }
    public virtual void Reset() { }
    public virtual void Update(float deltaTime) { }

    // What a model takes of changes that come as JSON, and its part of the document of all models.
    public virtual void Add(JsonNode jsonData) { }
    public virtual void Update(JsonNode jsonData) { }
    public virtual void Delete(JsonNode jsonData) { }
    public virtual void Other(JsonNode jsonData) { }
    public virtual JsonNode? SerializeDocument() => null;
    public virtual void UnSerializeDocument(JsonNode? jsonData) { }
}

/// <summary>All models as one JSON object, each under the name of its class.</summary>
public sealed class DocumentJsonData
{
    public JsonObject jsonData = [];

    public byte[] Serialize() => Encoding.UTF8.GetBytes(jsonData.ToJsonString());
    public void UnSerialize(string txt) => jsonData = JsonNode.Parse(txt) as JsonObject ?? [];
}

/// <summary>All client models, visited in the order of their registration.</summary>
public sealed class DataMgr : Singleton<DataMgr>
{
    readonly Dictionary<Type, Release_BaseData> m_DicTypeBaseData = [];
    readonly List<Release_BaseData> m_Models = [];
    DocumentJsonData? documentAll;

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

    public byte[] SerializeDocument()
    {
        documentAll ??= new();
        foreach (var model in m_Models)
            if (model.SerializeDocument() is { } part) documentAll.jsonData[model.GetType().Name] = part.DeepClone();
        return documentAll.Serialize();
    }

    public void UnSerializeDocument(string txt)
    {
        documentAll = new();
        documentAll.UnSerialize(txt);
        foreach (var model in m_Models) model.UnSerializeDocument(documentAll.jsonData[model.GetType().Name]);
    }

    /// <summary>Hands each model what a JSON object holds for it under "add", "update", "delete" and "other".</summary>
    public void TakeChanges(JsonObject changes)
    {
        foreach (var model in m_Models)
        {
            JsonNode? Its(string change) => changes[change]?[model.GetType().Name];
            if (Its("add") is { } added) model.Add(added);
            if (Its("update") is { } updated) model.Update(updated);
            if (Its("delete") is { } deleted) model.Delete(deleted);
            if (Its("other") is { } other) model.Other(other);
        }
    }

    public void Clear()
    {
        m_DicTypeBaseData.Clear();
        m_Models.Clear();
    }
}
