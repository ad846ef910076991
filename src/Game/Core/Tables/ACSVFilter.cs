/// <summary>The configuration tables and their row classes, in the order in which they load.</summary>
public sealed class ACSVFilter
{
    public static readonly ACSVFilter Ins = Build();

    const string Tables = """
        error_code Release_ErrorCodeConfigVo
        randomname Release_RandomNameConfigVo
        curconfig Release_CurConfigConfigVo
        help Release_HelpConfigVo
        tips Release_TipsConfigVo
        guide Release_GuideConfigVo
        guidewar Release_GuideWarConfigVo
        skill Release_SkillConfigVo
        action Release_ActionConfigVo
        missile Release_MissileConfigVo
        buff Release_BuffConfigVo
        leader Release_LeaderConfigVo
        monster Release_MonsterConfigVo
        monsterrandom Release_MonsterRandomConfigVo
        wall Release_CityWallConfigVo
        battlefield Release_BattlefieldConfigVo
        build Release_BuildingConfigVo
        build_army Release_BuildingArmyConfigVo
        build_banquet Release_BuildingBanquetConfigVo
        build_department Release_BuildingDepartmentConfigVo
        build_firm Release_BuildingFirmConfigVo
        build_forging Release_BuildingForgingConfigVo
        build_inn Release_BuildingInnConfigVo
        build_market_farm Release_BuildingMarketFarmConfigVo
        build_military Release_BuildingMilitaryConfigVo
        build_pub Release_BuildingPubConfigVo
        build_stele Release_BuildingSteleConfigVo
        build_warehouse Release_BuildingWarehouseConfigVo
        build_technology Release_BuildingTechnologyConfigVo
        gem Release_GemConfigVo
        strategics Release_StrategicsConfigVo
        equip Release_EquipConfigVo
        equip_reinforce Release_EquipReinforceConfigVo
        equip_level Release_EquipLevelConfigVo
        equipsuit Release_EquipSuitConfigVo
        reputation Release_ReputationConfigVo
        handbook Release_HandbookConfigVo
        commonitem Release_ItemConfigVo
        guard Release_GuardConfigVo
        guard_unlock Release_GuardUnlockConfigVo
        emoji Release_EmojiConfigVo
        chat_tips Release_ChatTipConfigVo
        assistant Release_AssistantConfigVo
        system_unlock Release_SysUnLockConfigVo
        system_open Release_SystemOpenConfigVo
        system_dailyopen Release_SysOpenDayConfigVo
        guidestep Release_GuideStepConfigVo
        assistant_steps Release_AssistantStepConfigVo
        limitplay Release_LimitPlayConfigVo
        town Release_TownConfigVo
        production Release_ProductionConfigVo
        event Release_EventConfigVo
        event_random Release_EventRandomConfigVo
        atk_wall Release_AtkWallConfigVo
        military Release_MilitaryConfigVo
        militarytask Release_MilitaryTaskConfigVo
        playerslevel Release_PlayersLevelConfigVo
        act_describe Release_ActivityDescribeConfigVo
        achieve Release_AchieveConfigVo
        achieve_point Release_AchievePointConfigVo
        treasure Release_TreasureConfigVo
        activity Release_ActivityConfigVo
        activity_reward Release_ActivityRewardConfigVo
        activity_week Release_ActivityWeekConfigVo
        instance Release_InstanceConfigVo
        instance_type Release_InstanceTypeConfigVo
        instance_maintask Release_InstanceMainTaskConfigVo
        instance_brush Release_InstanceBrushConfigVo
        fighting Release_FightingConfigVo
        expedition Release_ExpeditionConfigVo
        expedition_field Release_ExpeditionFieldConfigVo
        recharge Release_RechargeConfigVo
        vip Release_VipConfigVo
        questionnaire Release_QuestionnaireConfigVo
        instance_wartype Release_InstanceWarTypeConfigVo
        instance_war Release_InstanceWarConfigVo
        flag Release_FlagConfigVo
        worldwar Release_WorldWarConfigVo
        zhou Release_ConquerConfigVo
        shangdian Release_ShopConfigVo
        language Release_LanguageConfigVo
        monthcard Release_MonthCardConfigVo
        salary Release_SalaryConfigVo
        leader_pre Release_FetterConfigVo
        wenyinlunpan Release_WheelDiscConfigVo
        wenyin Release_GrainPrintingConfigVo
        att Release_AttConfigVo
        build_event Release_BuildEventConfigVo
        signmonthly Release_SignmonthlyConfigVo
        signaccumulate Release_SignAccumulateConfigVo
        walldamage Release_DamageEffectConfigVo
        recruit Release_RecruitConfigVo
        countrydefensereward Release_CountrydefenserewardConfigVo
        countrydefense Release_CountrydefenseConfigVo
        militarypledge Release_MilitaryPledgeConfigVo
        militarypledgelevel Release_MilitaryPledgeLevelConfigVo
        countrycontest Release_CountryContestConfigVo
        countrycontestpoint Release_CountryContestPointConfigVo
        wenyinstore Release_GrainPrintStoreConfigVo
        wenyinstoretype Release_GrainPrintStoreTypeConfigVo
        act_first Release_ActFirstConfigVo
        act_fund Release_ActFundConfigVo
        armysalary Release_ArmysalaryConfigVo
        arena_reward ArenaRewardConfigVo
        """;

    public readonly List<string> listConfig = [];
    public readonly Dictionary<string, Type> dicName_Type = [];
    public readonly Dictionary<Type, string> dicType_Name = [];

    static ACSVFilter Build()
    {
        var filter = new ACSVFilter();
        var rowClasses = typeof(ACSVFilter).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Release_BaseConfigVo))).ToDictionary(t => t.Name);
        foreach (var line in Tables.Split('\n'))
        {
            var (name, rowClass) = (line[..line.IndexOf(' ')], line[(line.IndexOf(' ') + 1)..].TrimEnd());
            filter.listConfig.Add(name);
            if (rowClasses.TryGetValue(rowClass, out var type)) filter.Map(name, type);
        }
        return filter;
    }

    public void Add<T>(string name) where T : Release_BaseConfigVo, new()
    {
        listConfig.Add(name);
        Map(name, typeof(T));
    }

    void Map(string name, Type type)
    {
        dicName_Type.Add(name, type);
        dicType_Name.Add(type, name);
    }

    /// <summary>A new empty row of the named table.</summary>
    public Release_BaseConfigVo? GetVo(string name)
    {
        if (dicName_Type.TryGetValue(name, out var type)) return (Release_BaseConfigVo)Activator.CreateInstance(type)!;
        Log.Error("BConfigManager: not new ConfigVo name: " + name);
        return null;
    }

    public List<string> GetConfigList() => listConfig;
}
