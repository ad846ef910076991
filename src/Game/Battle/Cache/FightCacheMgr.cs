namespace Game.Fight;

public enum EM_CacheType { Role, Monter, Skill, Flag }

/// <summary>
/// Loads what a battle will show before it begins, and then lends figures, effects and flags by name. What comes back waits for the next
/// who wants it; nothing outlives the scene.
/// </summary>
public sealed partial class FightCacheMgr : Singleton<FightCacheMgr>
{
    static readonly EM_ResPathType[] s_folders = [EM_ResPathType.ModelRole, EM_ResPathType.ModelRole, EM_ResPathType.Effect, EM_ResPathType.ModelFlag];

    // The bar's share of each stage; what lies between the second and the third is skipped.
    static readonly float[] s_progress = [0, 0.2f, 0.6f, 0.8f];

    readonly Dictionary<string, Queue<Node>>[] m_Pools = [[], [], [], []];
    readonly List<string>[] m_Stages = [[], [], [], []];
    int m_Index, m_Load;
    bool m_ClaerModel;

    static Release_ProgressMediator? Progress => Screen<Release_ProgressMediator>();

    // ---- before the battle ------------------------------------------------------------------------------------

    public void Init(int sceneId)
    {
        m_ClaerModel = false;
        HubMgr.g_Ins.Init();
        List<string> effects = [], flags = [];
        m_Stages[0] = GetRoleListRes(effects, flags);
        m_Stages[1] = GetMosterResList(sceneId, effects, flags);
        m_Stages[2] = FilterEffectResList(effects);
        m_Stages[3] = flags;
        m_Load++;
        StartStage(0);
    }

    void StartStage(int stage)
    {
        while (stage < m_Stages.Length && m_Stages[stage].Count == 0) stage++;
        m_Index = 0;
        if (stage < m_Stages.Length) LoadModeling(m_Stages[stage][0], (EM_CacheType)stage);
        else
        {
            Progress?.ProgressComplete();
            Release_BattleData.Ins.SendPlayerEnterSceneOK(BattleMgr.g_Ins.curSceneId);
        }
    }

    void LoadModeling(string name, EM_CacheType kind)
    {
        var load = m_Load;
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(s_folders[(int)kind], name), asset =>
        {
            var model = asset as Node;
            if (load != m_Load) model?.Destroy(); // the scene was left meanwhile
            else
            {
                if (model != null) Set(kind, name, model);
                LoadModelpCallback(kind);
            }
        }, true, true, false);
    }

    /// <summary>Goes on with the next model, whether this one could be had or not.</summary>
    void LoadModelpCallback(EM_CacheType kind)
    {
        var names = m_Stages[(int)kind];
        if (++m_Index < names.Count)
        {
            Progress?.SetProgressBarValue((float)m_Index / names.Count * 0.2f + s_progress[(int)kind]);
            LoadModeling(names[m_Index], kind);
            return;
        }
        if (kind == EM_CacheType.Monter) HubMgr.g_Ins.InitCreatureInfo();
        StartStage((int)kind + 1);
    }

    public void Claer()
    {
        m_ClaerModel = true;
        m_Load++;
        Battlefield.Ins.SetCacheInit(false);
        foreach (var pool in m_Pools) pool.Clear();
        Battlefield.Ins.DesotryCache();
    }

    // ---- during the battle ------------------------------------------------------------------------------------

    public void GetRole(string name, Action<Node> callback) => Get(EM_CacheType.Role, name, callback);
    public void GetMoster(string name, Action<Node> callback) => Get(EM_CacheType.Monter, name, callback);
    public void GetSkillEffect(string name, Action<Node> callback) => Get(EM_CacheType.Skill, name, callback);
    public void GetFlag(string name, Action<Node> callback) => Get(EM_CacheType.Flag, name, callback);

    public void SetRole(string name, Node model) => Set(EM_CacheType.Role, name, model);
    public void SetFlag(string name, Node flag) => Set(EM_CacheType.Flag, name, flag);

    public void SetMoster(string name, Node model)
    {
        if (name == "toushita") model.Destroy(); // it is built into its place
        else Set(EM_CacheType.Monter, name, model);
    }

    public void SetSkillEffect(string name, object effect)
    {
        if (effect is not Node { Alive: true } node) return;
        node.SetActive(false);
        DllToGameUtil.GetDelayInChildren(node)?.Clear();
        Set(EM_CacheType.Skill, name, node);
    }

    void Get(EM_CacheType kind, string name, Action<Node> callback)
    {
        if (m_Pools[(int)kind].TryGetValue(name, out var pool))
            while (pool.TryDequeue(out var pooled))
            {
                if (!pooled) continue;
                callback(pooled);
                return;
            }
        var entry = Battlefield.Ins.Entry;
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(s_folders[(int)kind], name), asset =>
        {
            if (asset is not Node model) return;
            if (m_ClaerModel || entry != Battlefield.Ins.Entry) model.Destroy();
            else callback(model);
        }, kind != EM_CacheType.Skill, true, false);
    }

    void Set(EM_CacheType kind, string name, Node model)
    {
        if (!model) return;
        if (m_ClaerModel || !Battlefield.Ins.v_Cache)
        {
            model.Destroy();
            return;
        }
        UITool.AddChild(model, Battlefield.Ins.v_Cache);
        if (!m_Pools[(int)kind].TryGetValue(name, out var pool)) m_Pools[(int)kind][name] = pool = [];
        pool.Enqueue(model);
    }
}
