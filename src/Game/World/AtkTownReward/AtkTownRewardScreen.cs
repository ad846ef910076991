using Game.Activity;
using Game.Vip;

namespace Game.World;

/// <summary>What a siege has earned the player: his own shares first, then what he could have had.</summary>
public sealed class Release_WorldAtkTownRewardMediator : Release_BaseMediator
{
    const int InPercent = 401, Help = 114;

    Release_Label lbl_my_rank = null!;
    Release_ScrollPanel spl_reward = null!;
    readonly List<Release_ComponentAtkRewardItemView> viewList = [];

    long curRewardId;
    bool isPrivilegeAssistantOpen;

    static Release_AtkWallConfigVo? Row(int id) => Row<Release_AtkWallConfigVo>(id);

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_info").SetClickDelegate(_ =>
        {
            if (Row<Release_HelpConfigVo>(Help) is { } help)
                MediatorMgr.g_Ins.OpenPopHelpMediator(Release_Language.AddLineBreak(help.text));
        });
        Com<Release_Button>("btn_get_reward").SetClickDelegate(Claim);
        Com<Release_Label>("lbl_title").Text = Text(1004);
        Com<Release_Label>("lbl_txt").Text = Text(24);
    }

    protected override void Init()
    {
        base.Init();
        Show([], new Release_AtkTownRewardVo(0).grayIdList);
    }

    protected override void FirstOpen() => Release_AtkTownRewardData.Ins.UpdateAtkTownRewardDetailInfoDelegate += UpdateAtkTownRewardDetailInfo;
    protected override void Destory() => viewList.Clear();

    public void UpdateAtkTownRewardDetailInfo(long rewardId)
    {
        if (Release_AtkTownRewardData.Ins.dicAtkTownRewardType_Vo.TryGetValue(rewardId, out var reward)) Show(reward, false);
    }

    public void RefreshUIByPrivilegeAssistant(long rewardId)
    {
        Open();
        if (Assistant.Release_PrivilegeAssistantData.Ins.GetAtkTownRewardVo(rewardId) is { } reward) Show(reward, true);
    }

    void Show(Release_AtkTownRewardVo reward, bool byAide)
    {
        (curRewardId, isPrivilegeAssistantOpen) = (reward.rewardId, byAide);
        lbl_my_rank.Text = reward.rankIndex < 1 ? Text(172) : $"{Text(259)}:{reward.rankIndex}";
        Show(reward.lightIdList, reward.grayIdList);
    }

    /// <summary>A view for each reward of each row; more are made when they are needed, and those left over are hidden.</summary>
    void Show(List<int> earned, List<int> missed)
    {
        var used = 0;
        foreach (var id in earned.Concat(missed))
        {
            if (Row(id) is not { } row) continue;
            var multiplier = GetDoubleDelta(id);
            foreach (var (item, number) in row.rewardIdList.Zip(row.rewardNumList))
            {
                if (used == viewList.Count && spl_reward.AddItem<Release_ComponentAtkRewardItemView>() is { } added) viewList.Add(added);
                if (used == viewList.Count) return;
                var view = viewList[used++];
                view.SetActive(true);
                // The bonus of exploits is added before they are rounded.
                var exploits = item == Release_Const.ITEM_EXPLOIT && !isPrivilegeAssistantOpen;
                view.ShowItem(item, exploits ? number : (int)((multiplier ?? 1) * number), row.comment, exploits ? multiplier ?? 1 : 1);
                if (id == InPercent) view.ShowPercent(number);
                view.SetDoubleActivityLbl(multiplier != null, multiplier ?? 0);
                view.SetEarned(earned.Count == 0 || earned.Contains(id));
            }
        }
        foreach (var left in viewList.Skip(used)) left.SetActive(false);
        spl_reward.Reposition(true, false);
    }

    /// <summary>What the city-wall activity makes of a tier; none where it does nothing.</summary>
    static float? GetDoubleDelta(int id)
    {
        if (id % 100 < 1 || Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.CityWallDouble)?.messageVo is not { } activity) return null;
        var place = Cells.Ints(activity.param1).IndexOf(id / 100);
        return place >= 0 && activity.param2.Split(';').ElementAtOrDefault(place) is { Length: > 0 } factor ? GameUtil.FloatParse(factor) : null;
    }

    void Claim(Release_Button source)
    {
        Close();
        if (isPrivilegeAssistantOpen) Assistant.Release_PrivilegeAssistantData.Ins.SendReceiveAideAtkCityAwardReq(curRewardId);
        else Release_AtkTownRewardData.Ins.SendReceiveAtkCityAwardReq(curRewardId);
    }
}

/// <summary>One thing that a siege can bring.</summary>
public sealed class Release_ComponentAtkRewardItemView : Release_BaseComponentView
{
    Release_Button btn_item_border = null!;
    Release_Sprite sp_item_border = null!, sp_item_icon = null!, sp_double_activity = null!;
    Release_Label lbl_item_num = null!, lbl_item_name = null!, lbl_double_activity = null!;

    int m_Item;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_item_border.StateColor(false);
        btn_item_border.SetClickDelegate(_ => Release_ComponentItemView.ShowInfo(m_Item));
    }

    public void ShowItem(int itemId, int itemNum, string itemName, float delta)
    {
        m_Item = itemId;
        var look = ItemLook.Of(itemId);
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + (look?.Rarity ?? 1));
        sp_item_icon.SetSpriteName(look?.Icon ?? "");
        lbl_item_num.Text = itemNum < 1 ? "" : itemId == Release_Const.ITEM_EXPLOIT ? $"{WithBonus(itemNum * delta)}" : $"{itemNum}";
        lbl_item_name.Text = itemName;
    }

    static int WithBonus(float exploits)
    {
        var rank = Row<Release_VipConfigVo>(Role?.vipLevel ?? 0);
        return (int)MathF.Ceiling(exploits * (1 + (rank?.city_mili ?? 0)));
    }

    public void ShowPercent(int number) => lbl_item_num.Text = number + "%";

    public void SetDoubleActivityLbl(bool showLabel, float delta)
    {
        sp_double_activity.SetActive(showLabel);
        lbl_double_activity.SetActive(showLabel && delta != 0);
        if (showLabel) lbl_double_activity.Text = Text(1689, delta);
    }

    /// <summary>What wasn't earned stands back.</summary>
    public void SetEarned(bool earned) => btn_item_border.Go.GetComponent<Widget>()!.Alpha = earned ? 1 : 0.55f;
}
