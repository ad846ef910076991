using System.Numerics;

public abstract record BTipVo(float lifeTime, Vector2 localPosition);
public sealed record BTipTextVo(string text, bool isShowBg, float lifeTime, Vector2 localPosition) : BTipVo(lifeTime, localPosition);
public sealed record BTipItemVo(int itemId, int itemNum, float lifeTime, Vector2 localPosition) : BTipVo(lifeTime, localPosition);
public sealed record BTipSpriteVo(string spriteName, float scale, float lifeTime, Vector2 localPosition) : BTipVo(lifeTime, localPosition);

/// <summary>Short messages that float over everything. Each kind has a queue of its own, so that ten gains rise as a stream.</summary>
public sealed class Release_TipMediator : Release_BaseMediator
{
    sealed class Line
    {
        public readonly Queue<BTipVo> Waiting = [];
        public double LastStart = double.MinValue;
        public (BTipVo? Tip, double Start) LastNotice;
    }

    readonly Line m_Texts = new(), m_Items = new(), m_Sprites = new();
    readonly List<BComponentTipView> showViewList = [];
    float INTERVAL_TIME = 0.5f;
    double m_Now, m_ItemsFrom;

    /// <summary>Who holds a button that does nothing is told why, but not ten times.</summary>
    const double RepeatAfter = 2;

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
    }

    public void EnqueueSysText(string text, bool showBg, float interalTime, float lifeTime) => EnqueueSysText(text, 0, -200, showBg, interalTime, lifeTime);

    public void EnqueueSysText(string text, float x, float y, bool showBg, float interalTime, float lifeTime) =>
        Enqueue(m_Texts, new BTipTextVo(text, showBg, lifeTime, new(x, y)), interalTime);

    public void EnqueueItem(int itemId, int itemNum, float leftTime, float x, float y, float intervalTime) =>
        Enqueue(m_Items, new BTipItemVo(itemId, itemNum, leftTime, new(x, y)), intervalTime);

    public void EnqueueSprite(string spriteName, float leftTime, float x, float y, float interalTime, float scale) =>
        Enqueue(m_Sprites, new BTipSpriteVo(spriteName, scale, leftTime, new(x, y)), interalTime);

    void Enqueue(Line line, BTipVo tip, float interval)
    {
        Open();
        var (said, when) = line.LastNotice;
        if (tip is BTipTextVo { isShowBg: true } && (line.Waiting.Contains(tip) || tip == said && m_Now - when < RepeatAfter)) return;
        INTERVAL_TIME = interval;
        line.Waiting.Enqueue(tip);
    }

    /// <summary>Gains wait for something to be read that opens so many seconds from now.</summary>
    public void HoldItems(float seconds) => m_ItemsFrom = m_Now + seconds;

    public void ClearItemQueue() => m_Items.Waiting.Clear();

    public bool ShowsGains => m_Items.Waiting.Count > 0 || showViewList.Exists(static view => view is Release_ComponentTipItemView);

    public override void Update(float deltaTime)
    {
        if (MediatorMgr.g_Ins.IsScreenOpen("Release_ProgressMediator")) return; // it hides them all
        m_Now += deltaTime;
        var covered = MediatorMgr.g_Ins.IsCelebrating;
        var asked = Screen<Release_PopInfoMediator>() is { IsOpen: true }; // gains would hide the question
        if (!covered && !asked && m_Now >= m_ItemsFrom) Start(m_Items); // they rise faster, so a notice that comes with them stays below
        Start(m_Texts);
        Start(m_Sprites);
        KeepApart();
        for (var i = showViewList.Count - 1; i >= 0; i--)
        {
            var view = showViewList[i];
            view.WasInSight |= !covered;
            var waits = covered || asked && view is Release_ComponentTipItemView;
            if (waits && view.WasInSight) // it clears the view of what has opened below it, and goes on afterwards
            {
                view.Hide();
                continue;
            }
            view.Update(deltaTime);
            if (view.lifeTime > 0) continue;
            showViewList.RemoveAt(i);
            ComponentManager.g_Ins.RemoveComponentView(view);
        }
    }

    void Start(Line line)
    {
        if (line.Waiting.Count == 0 || m_Now - line.LastStart < INTERVAL_TIME) return;
        line.LastStart = m_Now;
        var tip = line.Waiting.Dequeue();
        if (tip is BTipTextVo { isShowBg: true }) line.LastNotice = (tip, m_Now);
        BComponentTipView? view = tip switch
        {
            BTipItemVo => ComponentManager.g_Ins.GetComponentView<Release_ComponentTipItemView>(),
            BTipTextVo => ComponentManager.g_Ins.GetComponentView<Release_ComponentTipTextView>(),
            _ => ComponentManager.g_Ins.GetComponentView<Release_ComponentTipSpriteView>(),
        };
        if (view == null) return;
        if (tip is BTipTextVo { isShowBg: false }) // on each other nobody could read them
            foreach (var before in showViewList) if (before.From == tip.localPosition) before.End();
        UITool.AddChild(view.go, mRelease_Panel!.go);
        view.panel!.SetDepthOffset(depthOffset);
        view.InitView(tip);
        showViewList.Add(view);
    }

    /// <summary>Gains rise faster than notices, so whatever is on its way can be caught up.</summary>
    void KeepApart()
    {
        for (var i = showViewList.Count - 2; i >= 0; i--)
            for (var later = showViewList.Count - 1; later > i; later--) showViewList[i].GiveWay(showViewList[later]);
    }

    protected override void Destory()
    {
        showViewList.Clear();
        foreach (var line in (ReadOnlySpan<Line>)[m_Texts, m_Items, m_Sprites]) line.Waiting.Clear();
    }
}

/// <summary>A tip on its way: it drifts upwards and fades out during its last second.</summary>
public abstract class BComponentTipView : Release_BaseComponentView
{
    const float HurryUp = 300;

    float m_Push;

    public float lifeTime { get; private set; }
    public Vector2 From { get; private set; }
    /// <summary>Before something else was to be read.</summary>
    public bool WasInSight;

    protected virtual float Drift => 0;

    /// <summary>The room that it keeps free of others, 0 for none.</summary>
    protected virtual float Height => 0;

    /// <summary>Moves on when one that came after it would cover it.</summary>
    public void GiveWay(BComponentTipView later)
    {
        if (Height == 0 || later.Height == 0 || go!.LocalPosition.X != later.go!.LocalPosition.X) return;
        var (room, apart) = ((later.Height + Height) / 2, go.LocalPosition.Y + m_Push - later.go.LocalPosition.Y - later.m_Push);
        if (Math.Abs(apart) < room) m_Push += room - apart;
    }

    public void End() => lifeTime = 0;

    /// <summary>Until it can be seen again. A word without a ground belongs to what it rose from, and that may have gone by then.</summary>
    public void Hide()
    {
        SetAlpha(0);
        if (Height == 0) End();
    }

    public virtual void InitView(BTipVo tipVo)
    {
        SetActive(true);
        (lifeTime, From, m_Push) = (tipVo.lifeTime, tipVo.localPosition, 0);
        go!.LocalPosition = new(tipVo.localPosition, 0);
    }

    public override void Update(float deltaTime)
    {
        lifeTime -= deltaTime;
        var push = Math.Min(m_Push, HurryUp * deltaTime);
        m_Push -= push;
        go!.LocalPosition += new Vector3(0, Drift * deltaTime + push, 0);
        SetAlpha(Math.Clamp(lifeTime, 0, 1));
    }

    protected abstract void SetAlpha(float alpha);
}

public sealed class Release_ComponentTipTextView : BComponentTipView
{
    Release_Sprite sp_bg = null!;
    Release_Label lbl_txt = null!;

    protected override float Drift => 50;
    protected override float Height => sp_bg.GetActive() ? sp_bg.Size.Y + 6 : 0;

    public override void GetCom() => panel!.Fill(this);

    public override void InitView(BTipVo tipVo)
    {
        base.InitView(tipVo);
        var tip = (BTipTextVo)tipVo;
        lbl_txt.Text = tip.text;
        sp_bg.Size = lbl_txt.Size + new Vector2(30, 20);
        sp_bg.SetActive(tip.isShowBg);
    }

    protected override void SetAlpha(float alpha)
    {
        sp_bg.SetSpriteAlpha(alpha);
        lbl_txt.SetAlpha(alpha);
    }
}

public sealed class Release_ComponentTipItemView : BComponentTipView
{
    Release_Sprite sp_item = null!;
    Release_Label lbl_item = null!;

    protected override float Drift => 100;
    protected override float Height => 46;

    public override void GetCom() => panel!.Fill(this);

    public override void InitView(BTipVo tipVo)
    {
        base.InitView(tipVo);
        var tip = (BTipItemVo)tipVo;
        var look = ItemLook.Of(tip.itemId);
        sp_item.SetSpriteName(look?.Icon ?? "");
        lbl_item.Text = look == null ? "" : $"{look.Name} + {tip.itemNum}";
        SoundManager.g_Ins.sePlayer.PlaySE(tip.itemId switch
        {
            Release_Const.ITEM_COIN => BSoundConst.ui_sacrifice_collect_silver,
            Release_Const.ITEM_FOOD => BSoundConst.ui_sacrifice_collect_food,
            _ => BSoundConst.ui_item_get,
        });
    }

    protected override void SetAlpha(float alpha)
    {
        sp_item.SetSpriteAlpha(alpha);
        lbl_item.SetAlpha(alpha);
    }
}

public sealed class Release_ComponentTipSpriteView : BComponentTipView
{
    Release_Sprite sp_sprite = null!;

    public override void GetCom() => sp_sprite = Com<Release_Sprite>("sp_sprite");

    public override void InitView(BTipVo tipVo)
    {
        base.InitView(tipVo);
        var tip = (BTipSpriteVo)tipVo;
        sp_sprite.SetSpriteName(tip.spriteName);
        sp_sprite.Snap();
        sp_sprite.Go.LocalScale = new(tip.scale);
    }

    protected override void SetAlpha(float alpha) => sp_sprite.SetSpriteAlpha(alpha);
}
