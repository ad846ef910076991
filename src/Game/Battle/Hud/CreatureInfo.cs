using System.Numerics;
using Game.Building;
using Game.General;
using Game.World;

namespace Game.Fight;

public enum ECreatureInfoType { none, soldier, townCityWall, instanceCityWall }

public enum ESkillText { chongfeng, fangwei, fuji, huoshi, jixing, qishe, immune }

public enum EHitText { kill, crit, double_attack, miss, parry, immue, thorns }

/// <summary>A hit that waits to be shown.</summary>
public readonly record struct HudVo(BHurtVo hurtVo, Creature? creatureFire);

/// <summary>What floats over a unit: its health, the numbers of its wounds, words, its owner, what he gains.</summary>
public sealed class CreatureInfo
{
    const float HUD_LIFE_TIME = 0.4f, SHOW_ITEM_INTERVAL_TIME = 0.1f, SHOW_ITEM_LIFE_TIME = 0.4f;
    const float HP_DURATION = 5, SKILL_DURATION = 2, HIT_DURATION = 0.8f;
    const int FirstSkillWord = 468, Experience = 258, Merit = 336;

    /// <summary>Names that lie closer than this would hide each other, and one owner's units needn't all be named.</summary>
    const float NameWidth = 118, NameHeight = 28, OwnerWidth = 200, OwnerHeight = 120, NamesEvery = 0.3f;
    const float SpeechWidth = 110, SpeechHeight = 56, SkillWidth = 100, SkillHeight = 28;

    /// <summary>How far over the unit's head name, hit and skill are written, and half their width.</summary>
    static readonly (float Above, float Half) s_name = (35, 62), s_hit = (39, 26), s_skill = (65, 48);

    /// <summary>Whose owners can be named.</summary>
    static readonly List<CreatureInfo> s_named = [], s_speaking = [], s_skilled = [];

    static readonly string[] s_hitSprites =
        ["word_zd_0020_01", "word_zd_0024_01", "word_zd_0021_01", "word_zd_0022_01", "word_zd_0023_01", "word_zd_0026_01", ""];

    readonly Queue<HudVo> hudVoQueue = [];
    readonly List<Release_ComponentHudView> hudViewList = [];
    readonly Queue<Release_ShowItemMessageVo> showItemVoQueue = [];
    readonly List<Release_ComponentShowItemView> showItemViewList = [];

    Creature creatureOwner = null!;
    Node? tfBindPoint, cityWallHudEffect;
    Release_ComponentCreatureInfoView? creatureInfoView;
    ECreatureInfoType creatureInfoType;
    bool isFriend, m_HasName;
    double lastShowItemStartTime = double.MinValue, m_Now;
    float hpLifeTime, skillLifeTime, hitLifeTime, speakLifeTime, m_NamesIn, m_Lift;

    static BattleMgr Battle => BattleMgr.g_Ins;
    static Release_BattleMediator? Screen => Screen<Release_BattleMediator>();

    bool IsPlayers(Creature? unit) => unit != null && Role is { } role && unit.roleId == role.roleid;
    int Sort => creatureOwner.creatureConfigVo?.mon_type ?? 0;
    bool AlwaysShowsHp => Sort is 11 or 12 or 17;

    // ---- life -------------------------------------------------------------------------------------------------

    public void Init(Creature creature)
    {
        creatureOwner = creature;
        if (creatureInfoView == null)
        {
            if ((creatureInfoView = HubMgr.g_Ins.GetCreateureInfo()) == null) return;
            UITool.AddChild(creatureInfoView.go, UiRootMgr.g_Ins.v_PanelHud);
            tfBindPoint = creature.GetBindPointTransform(EBindPoint.head);
            SyncPosition();
        }
        var view = creatureInfoView;
        creatureInfoType = creature is not CityWall ? ECreatureInfoType.soldier : Battle.v_CurSceneType switch
        {
            ESceneType.town or ESceneType.CountryArena => ECreatureInfoType.townCityWall,
            ESceneType.instance or ESceneType.threeKindomsWar => ECreatureInfoType.instanceCityWall,
            _ => ECreatureInfoType.none,
        };
        if (creatureInfoType == ECreatureInfoType.none) Log.Info(Battle.v_CurSceneType + " has BCityWall");
        view.go_soldier.SetActive(creatureInfoType == ECreatureInfoType.soldier);
        view.go_city.SetActive(creatureInfoType == ECreatureInfoType.instanceCityWall && Battle.curInstanceType != EInstanceType.instanceGuide);
        view.go!.Name = $"{creature.creatureConfigVo?.nameChinese}:{creature.uId}";
        ReadOnlySpan<Release_GameObject> shownLater =
            [view.pb_hp, view.go_skill, view.go_hit, view.go_role_info, view.go_speak, view.lbl_creature_name, view.lbl_creature_leave_time];
        foreach (var part in shownLater) part.SetActive(false);
        var isOwnWall = Battle.curInstanceType == EInstanceType.sliver || ThreeKindomsWar.Release_ThreeKindomsWarData.IsDefendWar;
        view.sp_city_hp_fg.SetSpriteName(isOwnWall ? "ui_ty_0029_03" : "ui_ty_0026_01");
        view.lbl_creature_name.Text = creature.creatureConfigVo?.nameChinese ?? "";
        if (AlwaysShowsHp) view.pb_hp.SetActive(true);
        ShowBossJob(view);
    }

    void ShowBossJob(Release_ComponentCreatureInfoView view)
    {
        var job = creatureOwner.creatureConfigVo?.job;
        view.sp_boss_job_bg.SetActive(Creature.IsAlien(creatureOwner.creatureConfigVo) && job is >= 1 and <= 3);
        view.sp_boss_job_icon.SetSpriteName("icon_zd_0001_0" + job);
    }

    /// <summary>Whose unit it is: other players are seen with picture and name.</summary>
    public void SetFightRole(Release_SpriteMessageVo vo)
    {
        if (creatureInfoView is not { } view) return;
        var owner = Release_BattleData.Ins.GetCurSceneFightRole(vo.roleid);
        var hasOwners = Battle.v_CurSceneType == ESceneType.town || Battle.curInstanceType == EInstanceType.instanceGuide;
        var shown = hasOwners && owner != null && Role != null && !IsPlayers(creatureOwner);
        view.go_role_info.SetActive(shown);
        if (shown)
        {
            if (!m_HasName) s_named.Add(this);
            m_HasName = true;
            view.sp_role_image.SetSpriteName("pic_ty_0003_0" + owner!.imageId);
            view.lbl_role_name.Text = owner.rolename;
        }
        isFriend = Battle.IsFriend(vo.eGroupCamp);
        view.sp_hp_fg.SetSpriteName(isFriend ? "border_zd_0009_02" : "border_zd_0009_01");
    }

    public void Clear()
    {
        if (creatureInfoView is not { } view) return;
        hudViewList.ForEach(RemoveHudView);
        hudViewList.Clear();
        hudVoQueue.Clear();
        showItemViewList.ForEach(HubMgr.g_Ins.SetShowItemView);
        showItemViewList.Clear();
        showItemVoQueue.Clear();
        cityWallHudEffect?.Destroy();
        cityWallHudEffect = null;
        creatureInfoView = null;
        if (m_HasName) s_named.Remove(this);
        m_HasName = false;
        s_speaking.Remove(this);
        s_skilled.Remove(this);
        HubMgr.g_Ins.SetCreateureInfo(view);
    }

    /// <summary>In a crowd a name gives way to that of whoever came first, and to those of the flags.</summary>
    void ThinNames(float deltaTime)
    {
        if (!m_HasName || (m_NamesIn -= deltaTime) > 0) return;
        m_NamesIn = NamesEvery;
        var hidden = false;
        foreach (var other in s_named)
        {
            if (other == this || hidden) break;
            var (width, height) = other.creatureOwner.roleId == creatureOwner.roleId ? (OwnerWidth, OwnerHeight) : (NameWidth, NameHeight);
            hidden = other.creatureInfoView?.go_role_info.GetActive() == true && other.IsNear(this, width, height);
        }
        creatureInfoView!.go_role_info.SetActive(!hidden && !LiesOnFlag(s_name));
    }

    bool IsNear(CreatureInfo other, float width, float height) =>
        creatureInfoView?.go is { } own && other.creatureInfoView?.go is { } its && AreNear(own.LocalPosition, its.LocalPosition, width, height);

    /// <summary>Whose flag it is must stay readable, whoever fights before it.</summary>
    bool LiesOnFlag((float Above, float Half) writing) =>
        PositionPlayerFlag.AnyCovered(creatureInfoView!.go!.LocalPosition + new Vector3(0, writing.Above, 0), writing.Half);

    static bool AreNear(Vector3 one, Vector3 other, float width, float height) => Math.Abs(one.X - other.X) < width && Math.Abs(one.Y - other.Y) < height;

    public void Update(float deltaTime)
    {
        if (creatureInfoView is not { } view) return;
        m_Now += deltaTime;
        SyncPosition();
        ThinNames(deltaTime);
        UpdateHud(deltaTime);
        UpdateShowItem(deltaTime);
        Count(ref skillLifeTime, deltaTime, view.go_skill, s_skill with { Above = s_skill.Above + m_Lift });
        Count(ref hitLifeTime, deltaTime, view.go_hit, s_hit);
        UpdateHp(deltaTime);
        Count(ref speakLifeTime, deltaTime, view.go_speak);
    }

    void Count(ref float left, float deltaTime, Release_GameObject shown, (float, float)? writing = null)
    {
        shown.SetActive(left > 0 && !(writing is { } word && LiesOnFlag(word)));
        if (left > 0) left -= deltaTime;
    }

    public void SyncPosition()
    {
        if (tfBindPoint is not { Alive: true } anchor || creatureInfoView?.go is not { Alive: true } view) return;
        view.LocalPosition = CameraMgr.g_Ins.WorldPointToHudPos(anchor.Position);
    }

    // ---- wounds -----------------------------------------------------------------------------------------------

    public void EnqueueHud(BHurtVo hurtVo, Creature? creatureFire) => hudVoQueue.Enqueue(new(hurtVo, creatureFire));

    void UpdateHud(float deltaTime)
    {
        while (hudVoQueue.TryDequeue(out var hit)) Show(hit);
        for (var i = hudViewList.Count - 1; i >= 0; i--)
        {
            var number = hudViewList[i];
            number.Update(deltaTime);
            if (number.lifeTime <= HUD_LIFE_TIME) continue;
            RemoveHudView(number);
            hudViewList.RemoveAt(i);
        }
    }

    void Show(HudVo hit)
    {
        var (hurt, attacker) = hit;
        if (hurt.HurtNum > 1) attacker?.creatureInfo.ShowHit(EHitText.double_attack);
        switch (hurt.eHurtType)
        {
            case EHurtType.miss: ShowHit(EHitText.miss); break;
            case EHurtType.kill: ShowHit(EHitText.kill); break;
            case EHurtType.crit: attacker?.creatureInfo.ShowHit(EHitText.crit); break;
            case EHurtType.parry: ShowHit(EHitText.parry); break;
        }
        if (Role != null && (AlwaysShowsHp || IsPlayers(creatureOwner) || IsPlayers(attacker) || hurt.isDirectHurt)) ShowHp();
        if (hurt is { damage: 0, eHurtType: EHurtType.recover or EHurtType.miss }) return; // no wound was made or closed
        if (AddHudView(creatureOwner.eGroupCamp) is not { } number) return;
        number.hpSign = SignOf(creatureOwner.eGroupCamp);
        number.Init(hit, creatureInfoType);
        hudViewList.Add(number);
    }

    static int SignOf(EGroupCamp camp) => Battle.curCityWarType != ECityWarType.CountryWar ? 0 : camp == EGroupCamp.attack ? 1 : 2;

    Release_ComponentHudView? AddHudView(EGroupCamp camp)
    {
        if (creatureInfoView is not { } view) return null;
        switch (creatureInfoType)
        {
            case ECreatureInfoType.soldier: return HubMgr.g_Ins.GetHub(view.go_huds);
            case ECreatureInfoType.townCityWall: return Screen?.AddHudView(camp == EGroupCamp.none ? 0 : SignOf(camp));
            case ECreatureInfoType.instanceCityWall:
                if (!cityWallHudEffect)
                    cityWallHudEffect = Release_EffectManager.g_Ins.AddUiEffect(
                        "chengqiangdiaoxue", view.go_city_hud_effect.Go, view.sp_city_hp_fg.GetWidget(), true, 2);
                return HubMgr.g_Ins.GetHub(view.go_city_huds);
            default: return null;
        }
    }

    void RemoveHudView(Release_ComponentHudView number)
    {
        if (creatureInfoType == ECreatureInfoType.townCityWall) Screen?.RemoveHudView(number);
        else HubMgr.g_Ins.SetHub(number);
    }

    // ---- health -----------------------------------------------------------------------------------------------

    public void ShowHp() => hpLifeTime = HP_DURATION;

    void UpdateHp(float deltaTime)
    {
        var view = creatureInfoView!;
        var rate = (float)creatureOwner.Hp / creatureOwner.MaxHp;
        if (!float.IsNaN(rate)) (creatureInfoType == ECreatureInfoType.soldier ? view.pb_hp : view.pb_city_hp).SetValue(rate);
        view.pb_hp.SetActive(AlwaysShowsHp || hpLifeTime > 0 && !(rate <= 0));
        if (hpLifeTime > 0) hpLifeTime -= deltaTime;
    }

    // ---- words ------------------------------------------------------------------------------------------------

    public void ShowHit(EHitText text)
    {
        creatureInfoView?.sp_hit.SetSpriteName(s_hitSprites[(int)text]);
        if (creatureInfoView != null) hitLifeTime = HIT_DURATION;
    }

    public void ShowLeaveLastTime(string lastTime)
    {
        if (creatureInfoView is not { } view) return;
        view.lbl_creature_leave_time.SetActive(true);
        view.lbl_creature_leave_time.Text = lastTime == "0" ? "" : lastTime;
    }

    public void ShowSpeak(string content, float time)
    {
        if (creatureInfoView is not { } view) return;
        s_speaking.RemoveAll(static s => s.speakLifeTime <= 0 || s.creatureInfoView == null);
        if (s_speaking.Exists(s => s != this && s.IsNear(this, SpeechWidth, SpeechHeight))) return; // one speaks for those around him
        s_speaking.Add(this);
        speakLifeTime = time;
        view.go_speak.SetActive(true);
        view.lbl_speak.Text = content;
        view.sp_speak.Size = view.sp_speak.Size with { X = view.lbl_speak.Size.X + 30 };
    }

    public void ShowSkill(ESkillText text)
    {
        if (creatureInfoView is not { } view) return;
        if (text == ESkillText.immune)
        {
            ShowHit(EHitText.immue);
            return;
        }
        LiftSkill(view);
        view.sp_skill.SetSpriteName(isFriend ? "ui_plate_blue" : "ui_plate_red");
        view.lbl_skill.Text = Text(FirstSkillWord + (int)text);
        view.lbl_skill.uiLabel.OutlineColor = Release_Const.GetColor(isFriend ? "1251D1" : "CC1E17");
        skillLifeTime = SKILL_DURATION;
        EstimateExperience(text);
    }

    /// <summary>Tactics that neighbours use at once are written above each other.</summary>
    void LiftSkill(Release_ComponentCreatureInfoView view)
    {
        s_skilled.RemoveAll(static s => s.skillLifeTime <= 0 || s.creatureInfoView == null);
        s_skilled.Remove(this);
        for (m_Lift = 0; s_skilled.Exists(s => AreNear(SkillAt, s.SkillAt, SkillWidth, SkillHeight)); m_Lift += SkillHeight) { }
        s_skilled.Add(this);
        view.go_skill.Position = new(0, s_skill.Above + m_Lift);
    }

    Vector3 SkillAt => creatureInfoView!.go!.LocalPosition + new Vector3(0, m_Lift, 0);

    /// <summary>What the player's general learns from his tactic, before the server says it.</summary>
    void EstimateExperience(ESkillText text)
    {
        if (Role is not { } role || !IsPlayers(creatureOwner) || creatureOwner.creatureConfigVo is not Release_LeaderConfigVo general) return;
        if (Battle.v_CurSceneType != ESceneType.town && Battle.curInstanceType != EInstanceType.instanceGuide) return;
        if (Row<Release_PlayersLevelConfigVo>(role.level + 1) == null) return; // nobody can teach him any more
        if (text == ESkillText.jixing && general.eArmyType != EArmyType.che) return;
        var star = Release_WorldData.Ins.GetTown(Battle.curSceneId)?.messageVo.star ?? 0;
        var gain = (int)(GetCityStarExpRate(star) * general.tactic_exp * role.expRate * Release_BuildingTechnologyData.Ins.TacticsExpMultiplying);
        Battlefield.Ins.After(2, () => EnqueueShowItem(new() { itemId = Release_Const.ITEM_EXPERIENCE, itemNum = gain }));
    }

    public static float GetCityStarExpRate(int star) => star switch
    {
        2 => CurConfigManager.g_Ins.CityStar2ExpRate,
        1 => CurConfigManager.g_Ins.CityStar1ExpRate,
        _ => CurConfigManager.g_Ins.CityStar0ExpRate,
    };

    // ---- gains ------------------------------------------------------------------------------------------------

    public void EnqueueShowItem(Release_ShowItemMessageVo? vo)
    {
        if (vo == null) return;
        if (vo.itemId is Release_Const.ITEM_EXPERIENCE or Release_Const.ITEM_EXPLOIT) showItemVoQueue.Enqueue(vo);
        else Log.Info("BCreatureInfo EnqueueShowItem 不是经验，军功");
    }

    void UpdateShowItem(float deltaTime)
    {
        if (showItemVoQueue.Count > 0 && m_Now - lastShowItemStartTime >= SHOW_ITEM_INTERVAL_TIME) Show(showItemVoQueue.Dequeue());
        for (var i = showItemViewList.Count - 1; i >= 0; i--)
        {
            var gain = showItemViewList[i];
            gain.Update(deltaTime);
            if (gain.lifeTime <= SHOW_ITEM_LIFE_TIME) continue;
            HubMgr.g_Ins.SetShowItemView(gain);
            showItemViewList.RemoveAt(i);
        }
    }

    void Show(Release_ShowItemMessageVo item)
    {
        lastShowItemStartTime = m_Now;
        if (HubMgr.g_Ins.GetShowItemView(creatureInfoView!.go_show_item) is not { } gain) return;
        gain.lbl_show_item.FontSize = gain.lbl_show_item_num.FontSize = 20;
        var experience = item.itemId == Release_Const.ITEM_EXPERIENCE;
        if (experience && Role is { } role)
        {
            var (top, bottom) = ExperienceColors(role.expRate);
            gain.SetGradient(top, bottom);
        }
        gain.lbl_show_item.Text = Text(experience ? Experience : Merit);
        gain.lbl_show_item_num.Text = "+" + item.itemNum;
        gain.Init(0);
        showItemViewList.Add(gain);
    }

    /// <summary>Green for full experience, yellow for some, grey for next to none.</summary>
    public static (string Top, string Bottom) ExperienceColors(float rate) => rate switch
    {
        >= 1 => ("f4ffe1", "32991a"),
        > 0.1f => ("fffde1", "cf8300"),
        _ => ("e4e4e4", "626059"),
    };
}
