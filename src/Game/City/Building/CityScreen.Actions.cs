using System.Text;
using Game.Assistant;
using Game.Guide;
using Game.World;

namespace Game.Building;

/// <summary>What a tap on a building or one of its buttons does.</summary>
public sealed partial class Release_BuildingMediator
{
    /// <summary>Silver, or marble where no silver is asked for.</summary>
    internal static (int Item, int Count) Price(BBuildingSubConfigVo row) =>
        row.need_silver > 0 ? (Release_Const.ITEM_COIN, row.need_silver) : (Release_Const.ITEM_MARBLE, row.need_marble);

    static void Pay(Release_BuildingVo building, Action enough)
    {
        if (building.nextSubConfigVo is not { } next) return;
        var (item, count) = Price(next);
        if (City.AreBuildersBusy) enough(); // the realm says no before he gets silver for it
        else MediatorMgr.g_Ins.CheckConsumeItemIsEnough(enough, item, count, type: CloseSacOpenMediatorType.BulidingOrUpLevel);
    }

    void BuildingBtnClick(int id)
    {
        if (City.GetBuilding(id) is not { } building) return;
        if (building.messageVo != null && City.IsBuildingContainBuildEvent(id) && Release_GuideMgr.Ins.isGuideComplete)
        {
            if (building.type == EBuildingType.pub) MediatorMgr.g_Ins.OpenTipsMediator(1602);
            return;
        }
        switch (building.state)
        {
            case EBuildingUIState.buildComplete when building.type == EBuildingType.pub: MediatorMgr.g_Ins.OpenScreen("Release_RecruitMediator"); break;
            case EBuildingUIState.buildComplete:
                Screen<Release_BuildingInfoMediator>()?.ShowBuildingInfo(building);
                Report(building, AssistantStepTypes.ClickGranaryR, AssistantStepTypes.ClickSilverR, AssistantStepTypes.ClickPostR);
                break;
            case EBuildingUIState.canBuild:
                Pay(building, () =>
                {
                    if (Release_GuideMgr.Ins.CheckCurrGuideUpdateBuild(id)) City.SendBuildingConstruction(id);
                });
                ReportAny(AssistantStepTypes.ClickHammer);
                Report(building, AssistantStepTypes.ClickGranary, AssistantStepTypes.ClickSilver, AssistantStepTypes.ClickPost, AssistantStepTypes.ClickTavern);
                break;
            case EBuildingUIState.tip:
                ShowTipPanel(building);
                Report(building, AssistantStepTypes.ClickGranary, AssistantStepTypes.ClickSilver, AssistantStepTypes.ClickPost, AssistantStepTypes.ClickTavern);
                break;
        }
        if (building.type == EBuildingType.army) Guidance.CheckAssistantStep(AssistantStepTypes.GrandCouncil);
        if (building.type == EBuildingType.forging) Guidance.CheckAssistantStep(AssistantStepTypes.ForgingWorkshop);
    }

    /// <summary>One may wait for any building to be begun or extended. What waits for a certain one to rise hears of that instead.</summary>
    static void ReportAny(AssistantStepTypes step)
    {
        if (Release_AssistantMgr.g_Ins.GetCurStepType() is var awaited && (awaited == 0 || awaited == (int)step)) Guidance.CheckAssistantStep(step);
    }

    /// <summary>Walkthroughs wait for what the player does with his stores, his inn and his tavern.</summary>
    static void Report(Release_BuildingVo building, AssistantStepTypes granary, AssistantStepTypes vault,
        AssistantStepTypes? inn = null, AssistantStepTypes? tavern = null)
    {
        AssistantStepTypes? step = building.type switch
        {
            EBuildingType.warehouse_food => granary,
            EBuildingType.warehouse_money => vault,
            EBuildingType.inn => inn,
            EBuildingType.pub => tavern,
            _ => null,
        };
        if (step != null) Guidance.CheckAssistantStep(step.Value);
    }

    /// <summary>What is missing before a building can stand here.</summary>
    void ShowTipPanel(Release_BuildingVo building)
    {
        var text = new StringBuilder()
            .Append('\n').Append(Text(462)).Append('\n').Append(building.configVo.build_effectc).Append("。\n\n")
            .Append(Text(463)).Append('\n');
        foreach (var (needed, level) in building.configVo.dicBuildingId_Level)
            if (City.GetBuilding(needed) is { } other)
                text.Append(other.configVo.namec)
                    .Append(other.level < level ? "([FF0000]" : "([00FF00]").Append(Text(464, other.level, level)).Append("[-])\n");
        if (Role is { } role && role.level < building.configVo.level_demand)
            text.Append(Text(3056, role.level, building.configVo.level_demand)).Append('\n');
        MediatorMgr.g_Ins.OpenPopHelpMediator(text.ToString(), strTitle: building.configVo.namec);
    }

    void FastFunctionBtnClick(int id)
    {
        if (City.GetBuilding(id) is not { } building) return;
        if (building.CanExtend())
        {
            City.SendExtBuild(id);
            ReportAny(AssistantStepTypes.TavernExtend);
        }
        else if (building.CanLevelUp())
        {
            Pay(building, () =>
            {
                City.SendBuildingConstruction(id);
                Report(building, AssistantStepTypes.ClickBuildUpgrate, AssistantStepTypes.ClickBuildUpgrateSliver);
            });
            ReportAny(AssistantStepTypes.ClickHammer);
        }
    }

    void ProductBtnClick(int id)
    {
        if (City.GetBuilding(id) is { state: EBuildingUIState.buildComplete } building && building.CanCollect()) City.SendHarvestProducts(id);
    }

    void AccelerateBtnClick(int id)
    {
        if (City.GetBuilding(id)?.messageVo is not { } record) return;
        var tool = AccelerateSelectUseTool.Ins.GetApplayAccelerate(record.finishConstructRemainTime);
        if (tool.ItemNum >= 1)
        {
            City.SendBuildingConstructSpeedUp(id, tool.GoodsId);
            return;
        }
        var price = BuildingLevels.GoldFor(record.finishConstructRemainTime);
        AskWhileBuilding(id, () => MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
            () => City.SendBuildingConstructSpeedUp(id, ESpeedUpType.Gold), Release_Const.ITEM_GOLD, price, true,
            Text(458, Release_Const.GetColorString(price + Text(5), "fdc500")), Text(459), consumeTipId: 2));
    }

    void ProcessEventBtnClick(int id)
    {
        City.SendCancelBuildEvent(id);
        dicBuildingId_View[id].HideEventArrow();
    }

    void StopBtnClick(int id) =>
        AskWhileBuilding(id, () => MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(460), () => City.SendCancelConstruction(id), Text(461)));

    static void AskWhileBuilding(int id, Action ask) =>
        MediatorMgr.g_Ins.AskWhile(() => City.GetBuilding(id) is { state: EBuildingUIState.building or EBuildingUIState.upgrading }, ask);

    void ExtendBoardBtnClick(int id)
    {
        if (City.GetBuilding(id) is { } building) Screen<Release_BuildingExtendMediator>()?.Show(building);
        Guidance.CheckAssistantStep(AssistantStepTypes.TavernSign);
    }

    void BtnClickTradeRole()
    {
        if (Release_TradeData.Ins.myTradeQueueMessageVo is { isTrading: false })
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(465), Release_TradeData.Ins.SendStartTradeReq, null, Text(1), "", 26);
    }
}
