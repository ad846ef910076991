namespace Game.Building;

public sealed partial class Release_BuildingVo
{
    /// <summary>What the building gives now and at the next level, a line each.</summary>
    public List<string> GetAttributeList()
    {
        List<string> lines = [];
        var technologies = Release_BuildingTechnologyData.Ins;
        var more = type <= EBuildingType.farm_04 ? GetFramAndMarketExtAddCapacity(id, extLevel) : 0;

        void Add<T>(int text, Func<T, object> value) where T : BBuildingSubConfigVo
        {
            if (currentSubConfigVo is T now) AddAttribute(lines, Text(text), value(now), nextSubConfigVo is T next ? value(next) : null);
        }

        static float Per(int constant) => Math.Max(0.0001f, CurConfigManager.g_Ins.GetCurConfigValue(constant));
        static string Percent(float share) => MathF.Round(share * 100, 2) + "%";
        float Books(Release_BuildingArmyConfigVo row) =>
            BuildingLevels.BooksADay(row, technologies.StrategicBookProductionMultiplying, technologies.StrategicBookProductionAdd);

        switch (type)
        {
            case <= EBuildingType.market_04:
                Add<Release_BuildingMarketFarmConfigVo>(298, r => (int)MathF.Ceiling((r.market_capacity + more) / Per(7101)));
                Add<Release_BuildingMarketFarmConfigVo>(299, r => r.market_capacity + more);
                break;
            case <= EBuildingType.farm_04:
                Add<Release_BuildingMarketFarmConfigVo>(298, r => (int)MathF.Ceiling((r.farmland_capacity + more) / Per(7102)));
                Add<Release_BuildingMarketFarmConfigVo>(299, r => r.farmland_capacity + more);
                break;
            case EBuildingType.warehouse_food: Add<Release_BuildingWarehouseConfigVo>(300, r => technologies.GrainCapacityAdd + r.grain_capacity); break;
            case EBuildingType.warehouse_money:
                Add<Release_BuildingWarehouseConfigVo>(301, r => technologies.SilverCapacityAdd + r.silver_capacity);
                Add<Release_BuildingWarehouseConfigVo>(302, r => r.marble_capacity);
                break;
            case EBuildingType.inn: Add<Release_BuildingInnConfigVo>(303, r => r.reward_bonus); break;
            case EBuildingType.banquet: Add<Release_BuildingBanquetConfigVo>(303, r => r.reward_bonus); break;
            case EBuildingType.firm: Add<Release_BuildingFirmConfigVo>(303, r => r.reward_bonus); break;
            case EBuildingType.department: Add<Release_BuildingDepartmentConfigVo>(305, r => Percent(r.reward_crit_rate1)); break;
            case EBuildingType.forging: Add<Release_BuildingForgingConfigVo>(306, r => Percent(r.enhanced_reduction)); break;
            case EBuildingType.stele: Add<Release_BuildingSteleConfigVo>(307, r => r.crit_number); break;
            case EBuildingType.army:
                Add<Release_BuildingArmyConfigVo>(308, r => (int)Books(r));
                Add<Release_BuildingArmyConfigVo>(299, r => (int)MathF.Ceiling(Books(r) * Per(7103)));
                break;
            case EBuildingType.military when nextSubConfigVo is Release_BuildingMilitaryConfigVo next:
                AddAttribute(lines, Text(309), next.technological_point, null);
                break;
        }
        if (nextSubConfigVo == null) return lines;
        AddAttribute(lines, Text(310), GameUtil.GetTimeString(nextSubConfigVo.time), null);
        AddAttribute(lines, Text(311), nextSubConfigVo.exp, null);
        return lines;
    }

    public static void AddAttribute(List<string> list, string description, object current, object? next) =>
        list.Add($"[fabc44]{description}：[dcdcd2]{current}" + (next == null ? "" : $"[3b9e18]  → {next}"));
}
