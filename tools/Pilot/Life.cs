using System.Globalization;
using System.Text.RegularExpressions;

namespace Pilot;

/// <summary>
/// A player who is given nothing. He follows the game's finger, goes where a red point waits, tries what an open window offers, and when nothing
/// calls him does what such games are played for. What brings him nothing he leaves alone for a while, each time for longer.
/// </summary>
sealed partial class Play
{
    const string Field = "Release_BattleMediator", Question = "Release_PopInfoMediator", Camps = "Release_CampSelectMediator",
        Trained = "Release_GeneralInfoMediator", Smithy = "Release_EquipMediator", Shop = "Release_ShopMediator";
    const int Leaves = 1, Closes = 2, Offers = 3, Duties = 16, Iron = 7, AtHome = 19, Patience = 3;
    const int Plenty = 30_000, Rations = 40_000, Abundance = 150_000, Little = 2000;

    static readonly string[] s_siege =
        [Map, "(Button)btn_task", "(Button)btn_item in Release_AtkTaskMediator *", "(Button)btn_enter in Release_WorldTownInfoMediator"];

    /// <summary>Something that he does of his own accord: how many minutes later again, how, and the silver that he must have for it.</summary>
    sealed record Habit(string What, float Pause, Func<Play, bool> Does, int Purse = 0);

    /// <summary>The first few are duties, which come before what calls him.</summary>
    static readonly Habit[] s_habits =
    [
        new("build", 1, By(City, "(Button)btn_build in Release_MenuMediator", "(Button)btn_build_can_build", "there",
            "(Button)btn_lvlup in Release_BuildingInfoMediator ?", "(Button)btn_accelerate ?")),
        new("merit", 3, By("(Button)btn_military", "(Button)btn_reward in Release_MilitaryExploitsAlertMediator ?",
            "(Button)btn_reward in Release_ConsumeCoinMediator ?", "(Button)btn_getReward in Release_MilitaryExploitsAlertMediator ?")),
        new("harvest", 20, static play => play.Harvests()),
        new("settle", 10, static play => play.Settles()),
        new("enlist", 5, static play => play.Enlists()),
        new("advance", 4, static play => play.Advances()),
        new("recruit", 3, static play => play.Courts(), Plenty),
        new("cards", 6, static play => play.Draws(), Plenty),
        new("produce", 5, static play => play.Produces()),
        new("govern", 5, static play => play.Governs()),
        new("buy", 60, static play => play.Buys(), Plenty),
        new("provide", 5, static play => play.Provides(), Abundance),
        new("forge", 20, static play => play.Forges()),
        new("study", 15, static play => play.Studies()),
        new("arm", 15, By(Team, Ranks, All, General, "(Checkbox)cb_equip", "(Sprite)sp_redpoint_btn_equip &", "(Button)btn_one_key_equip")),
        new("gem", 15, static play => play.Adorns()),
        new("war", 12, By(s_siege)),
        new("challenge", 1, By(Map, "(Button)btn_arena", "(Button)btn_icon in Release_ArenaMediator *",
            "(Button)btn_sure in Release_ArenaInfoMediator with \"出战\"")),
        new("instance", 1, By(Map, "(Button)btn_instance", "(Button)btn_Bg in Release_InstanceMediator +",
            "(Button)btn_Bg in Release_InstanceDetailMediator *")),
        new("flag", 5, By("(Button)btn_m_flag", "(Button)btn_flag in Release_MenuMediator", "(Button)btn_strength in Release_FlagMediator"), Abundance),
        new("campaign", 10, By(Map, "(Button)btn_instance", "(Button)btn_Bg in Release_InstanceMediator with \"三国战役\"",
            "(Button)btn_tag in Release_ThreeKindomsWarMediator *", "(Button)btn_enter in Release_ThreeKindomsWarMediator",
            "(Button)btn_icon in Release_ThreeKindomsLevelMediator *", "(Button)btn_sure in Release_ThreeKindomsLevelInfoMediator")),
        new("ladder", 5, By(Map, "(Button)btn_arenapvp", "(Button)btn_look in Release_ArenaPvPMediator with \"找到我\"",
            "(Button)btn_left in Release_ArenaPvPMediator ?", "(Button)btn_battle in Release_ArenaPvPMediator *")),
        new("expedition", 5, By(Map, "(Button)btn_expedition", "(Button)btn_challenge in Release_ExpeditionMediator *")),
        new("siege", 0.2f, By(s_siege)),
    ];
    const string City = "(Button)btn_building in Release_MenuMediator ?", Map = "(Button)btn_world in Release_MenuMediator ?", Team = "(Button)btn_m_general",
        Ranks = "(Button)btn_general in Release_MenuMediator ?", All = "(Checkbox)cb_general in Release_GeneralTeamMediator ?",
        General = "(Button)btn_general in Release_GeneralTeamMediator +", Rows = "(Button)btn_switch_top in Release_MenuMediator";

    static readonly string[] s_firstEntry =
    [
        "wait Release_LoginMediator", "click (Button)btn_guest",
        "click (Button)btn_sure in Release_NoticeMediator", "click (Button)btn_sure in Release_NoticeMediator",
        "click (Checkbox)cb_agree in Release_LoginMediator", "click (Button)btn_enter in Release_LoginMediator", "wait Release_RoleCreateMediator",
        "type (Input)input_name \"初来乍到\"", "click (Button)btn_enter in Release_RoleCreateMediator", "run 2",
    ], s_laterEntry =
    [
        "wait Release_LoginMediator", "click (Button)btn_guest_login", "click (Button)btn_enter in Release_LoginMediator", "run 5",
    ];

    /// <summary>What he has had enough of, until when, and how often in vain.</summary>
    readonly Dictionary<string, (TimeSpan Until, int Vain)> _tired = [];
    /// <summary>What he pressed since something last came of it.</summary>
    readonly List<string> _lately = [];
    readonly HashSet<string> _new = [];
    long[] _standing = [];
    TimeSpan _fruitful, _longest;
    string _fight = "", _idle = "";
    string? _hindrance;
    /// <summary>What he read after a press, and what he was asked to pay more for than he would.</summary>
    readonly List<(string Button, string Words)> _refused = [];
    string _pressed = "";
    int[] _led = [];
    int _stuck;
    bool _shown;

    /// <summary>
    /// So many evenings of so many minutes in a camp, with a line for each ten minutes and a picture where nothing came of anything for two.
    /// In between the realm is closed, as it is at home.
    /// </summary>
    void Live(Words words)
    {
        var (camp, evenings, minutes) = ((int)words.Number("camp"), (int)words.Number("evenings"), words.Number("minutes"));
        _frame = 6 * s_frame; // nobody looks
        var first = _clock.GetLocalNow() is { Hour: < AtHome } morning ? morning.Day : _clock.GetLocalNow().Day + 1;
        for (var evening = first; evening < first + evenings; evening++)
        {
            if (_clients.ContainsKey(_name)) Stop(_name);
            _realm!.Command("stop");
            SetDate($"2026-06-{evening:00} {AtHome}:30");
            _realm.Command("start");
            Start();
            foreach (var line in evening == 1 ? s_firstEntry : s_laterEntry) Do(line);
            Client.Missed();
            (var begin, _fruitful) = (_passed, _passed);
            for (var part = 10f; part < minutes + 10; part += 10)
            {
                _longest = default;
                _new.Clear();
                for (var end = begin + TimeSpan.FromMinutes(Math.Min(part, minutes)); _passed < end;) Act(camp);
                if (part >= minutes) // his last fight
                    for (var late = _passed + TimeSpan.FromMinutes(5); Client.IsOpen(Field) && _passed < late;) Act(camp);
                var now = _standing;
                Console.WriteLine($"evening {evening}, {Math.Min(part, minutes)} min: level {now[0]}, power {now[2]}, silver {now[3]}, grain {now[4]}, "
                    + $"marble {now[5]}, iron {now[7]}, merit {now[8]}, gold {now[6]}, new: {string.Join(' ', _new)}; nothing for {_longest.TotalSeconds:0} s{_idle}");
            }
            foreach (var same in _refused.GroupBy(static r => (r.Button, Digits.Replace(r.Words, ""))).Where(static same => same.Count() > 1)
                .OrderByDescending(static same => same.Count()))
                Console.WriteLine($"{same.Count(),5} x {same.Key.Button}: {same.Last().Words}");
            _refused.Clear();
            foreach (var line in Client.Missed()) Console.WriteLine(line);
            if (log) Console.WriteLine($"{_realm.Command("team")}\n{_realm.Command("city")}");
        }
        _frame = s_frame;
    }

    // ---- from moment to moment ----------------------------------------------------------------------------------

    void Act(int camp)
    {
        if (!Answers(camp) && !Follows() && !Tries() && !Fights() && !Begins()) RunFor(1);
        Profits();
    }

    bool Answers(int camp) =>
        Client.IsOpen(Camps) ? Tap($"(Checkbox)cb_{new[] { "wei", "shu", "wu" }[camp - 1]}") && Tap("(Button)btn_sure_select")
        : Decides();

    bool Decides()
    {
        if (!Client.IsOpen(Question)) return false;
        var (begun, asked) = (_pressed, Client.Read($"(Label)lbl_content in {Question}"));
        if (!IsDear()) return Tap($"(Button)btn_sure in {Question}") || Tap($"(Button)btn_ok in {Question}");
        if (!Tap($"(Button)btn_canel in {Question}")) return Tap($"(Button)btn_ok in {Question}");
        _refused.Add((begun, asked));
        Sulks(begun, 30);
        return true;
    }

    /// <summary>He pays gold for what costs no more than a tenth of what he has, and gives up nothing that he has begun.</summary>
    bool IsDear() => Client.Read($"(Label)lbl_content in {Question}") is var text && (text.Contains("充值") || text.Contains("取消"))
        || Price.Match(text) is { Success: true } price && int.Parse(price.Groups[1].Value) * 10 > _standing[6];

    [GeneratedRegex(@"(\d+)元宝")]
    private static partial Regex Price { get; }

    bool Follows()
    {
        const int stubborn = 12;
        var reason = Client.Guided(out var shown);
        if (!shown || !Wants("finger")) return false;
        var led = Client.Led;
        _stuck = led[1] > 0 && led.SequenceEqual(_led) ? _stuck + 1 : 0;
        _led = led;
        if (_stuck < stubborn)
        {
            if (reason != null) RunFor(0.5f);
            else Tap("finger", Client.Follow);
            return true;
        }
        // Two presses beside the finger send it away.
        for (var i = 0; i < 2; i++)
            _ = Array.Exists(["up", "down", "left", "right"], side => Tap($"(Button)btn_function_mask_{side} in Release_AssistantGuideMediator"));
        Tire("finger", 1);
        return true;
    }

    bool Tries()
    {
        var things = Client.Invitations();
        if (!Client.IsOpen(Field) && !things.Any(static thing => int.Parse(thing.Split(' ')[2]) <= Closes) && Begins(Duties)) return true;
        var closing = false; // a window that he has just left may be there for another moment
        foreach (var thing in things)
        {
            if (thing.Split(' ', 4) is not [var x, var y, var kind, var name]) continue;
            if (!Wants(name) || name.Contains("btn_strength") && _standing[3] < Abundance // flags cost more than generals, and bring less
                || name.StartsWith("p_general_info/(Button)btn_upgrade") && IsSpared())
            {
                closing |= int.Parse(kind) <= Closes;
                continue;
            }
            if (name.StartsWith("p_m") && Client.IsOpen(Field) || name.StartsWith("p_main/(Button)btn_chat")) continue; // not in the middle of a fight
            if (log) Console.WriteLine($"  {_passed:hh\\:mm\\:ss} {name}");
            if (name.StartsWith("p_main/(Button)btn_systemnew ")) _new.Add(name.Split(' ')[^1]);
            _lately.Add(name);
            var call = int.Parse(kind);
            if (call > Closes && (!name.Contains("btn_sure") || _lately.Count(one => one == name) > Patience)) Tire(_fight = name, call == Offers ? 10 : 0.5);
            else _tired[name] = (_passed + TimeSpan.FromSeconds(1), 0); // then another way out
            var done = Tap(name, () => Touch(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture)));
            if (call <= Closes) _tired[name] = (_passed + TimeSpan.FromSeconds(1), 0); // what he has read meanwhile was no answer to it
            return done;
        }
        if (closing) RunFor(0.2f);
        return closing;
    }

    bool Fights()
    {
        if (!Client.IsOpen(Field)) return false;
        if (_passed - _fruitful > TimeSpan.FromMinutes(3) && Tap("(Button)btn_leave")) return true;
        if (Tap("(Button)btn_dialog_next in Release_BattleMediator")) return true; // a story is told before the first blow
        Tap("(Button)btn_gather");
        for (var i = 1; i <= 5; i++) Tap($"(Button)btn_battle_army #{i}");
        if (IsShown("(GameObject)go_skill_complete_effect")) Tap("(Button)btn_skill");
        RunFor(3);
        return true;
    }

    /// <summary>On a general who stays at home he spends no more than a tenth of his silver.</summary>
    bool IsSpared()
    {
        var power = Digits.Match(Client.Read($"(Label)lbl_general_fighting in {Trained}")).Value;
        return !_realm!.Command("team").Split('\n').Any(general => general.EndsWith($" {power}"))
            && int.TryParse(Digits.Match(Client.Read($"(Label)lbl_upgrade_cost in {Trained}")).Value, out var price) && price * 10 > _standing[3];
    }

    bool Begins(int most = int.MaxValue)
    {
        foreach (var (what, pause, does, purse) in s_habits.Take(most))
        {
            if (!Wants(what) || _standing.ElementAtOrDefault(3) < purse) continue;
            var done = does(this);
            if (log) Console.WriteLine($"  {_passed:hh\\:mm\\:ss} {what}{(done ? "" : $" isn't possible: {_hindrance}")}");
            _tired[what] = (_passed + TimeSpan.FromMinutes(done || _hindrance == null ? pause : Math.Clamp(pause, 0.5f, Patience)), 0);
            return true;
        }
        return false;
    }

    /// <summary>The strongest who is idle takes a free place, or that of the weakest who isn't.</summary>
    bool Enlists()
    {
        const string screen = "Release_GeneralTeamMediator", change = "Release_GeneralTeamChangeMediator";
        if (!Tap(Team)) return false;
        Tap(Ranks[..^2]);
        Tap("(Checkbox)cb_team");
        if (Tap($"(Button)btn_general_team in {screen} with \"选择武将\"")) return Tap($"(Button)btn_general in {change}");
        var weakest = Enumerable.Range(1, 5).Where(place => Client.Expect(Target.Read(new($"(Button)btn_general_team in {screen} #{place}")), "enabled") == null)
            .DefaultIfEmpty(1).MinBy(place => Power(screen, place));
        if (!Tap($"(Button)btn_general_team in {screen} #{weakest}") || Power(change, 1) <= Power(screen, weakest)) return false;
        return Tap($"(Button)btn_general in {change}");

        int Power(string window, int place) =>
            int.TryParse(Digits.Match(Client.Read($"(Label)lbl_general_combat in {window} #{place}")).Value, out var power) ? power : 0;
    }

    /// <summary>He trains the five noblest, as far as silver and level allow; once they are the strongest, they march.</summary>
    bool Advances()
    {
        const int march = 5, steps = 8, pages = 20;
        if (!Tap(Team)) return false;
        Tap(Ranks[..^2]);
        Tap(All[..^2]);
        foreach (var name in _realm!.Command("generals").Split('\n').Take(march).Select(static general => general.Split(' ')[0]))
        {
            var card = $"(Button)btn_general in Release_GeneralTeamMediator with \"{name}\"";
            for (var i = 0; i < 2 * pages && !Tap(card); i++)
            {
                Client.Wheel(Target.Read(new("(ScrollPanel)spl_general in Release_GeneralTeamMediator")), i < pages ? -3 : 3);
                RunFor(0.3f);
            }
            Tap($"(Checkbox)cb_upgrade in {Trained}");
            for (var i = 0; i < steps && CanSpare($"(Label)lbl_upgrade_cost in {Trained}") && Tap($"(Button)btn_upgrade in {Trained}"); i++) Profits();
            Tap($"(Button)btn_close in {Trained}");
        }
        return Profits();
    }

    /// <summary>The noblest of his guests is the one who asks for the most.</summary>
    bool Courts()
    {
        const string tavern = "Release_RecruitMediator", wish = $"(Label)lbl_general_progress in {tavern}";
        const int cards = 10, longest = 6;
        if (!Tap("(Button)btn_tavern in Release_MenuMediator")) return false;
        Tap($"(Checkbox)cb_tavern in {tavern}");
        var (noblest, most) = (0, 0L);
        for (var card = 1; card <= cards; card++)
        {
            if (!Tap($"(Checkbox)cb_recruit in {tavern} #{card}") || Client.Read(wish).Split('/') is not [_, var price]) continue;
            var silver = long.Parse(Digits.Match(price).Value) * (price.Contains('万') ? 10_000 : 1);
            if (silver > most) (noblest, most) = (card, silver);
        }
        return noblest > 0 && Tap($"(Checkbox)cb_recruit in {tavern} #{noblest}")
            && Tap($"(Button)btn_general_invest in {tavern}", longest) && Profits();
    }

    /// <summary>One card in a hundred brings a noble general into the tavern, so he draws some whenever he has silver to spare.</summary>
    bool Draws()
    {
        const int most = 8, turning = 12;
        const string draw = "(Button)btn_tavern in Release_RecruitMediator";
        if (!Tap("(Button)btn_tavern in Release_MenuMediator")) return false;
        Tap("(Checkbox)cb_tavern in Release_RecruitMediator");
        var drawn = 0;
        while (drawn < most && _standing[3] >= Plenty && Tap(draw))
        {
            for (var i = 0; i < turning && Client.Expect(Target.Read(new(draw)), "enabled") != null; i++) RunFor(0.5f);
            Profits();
            drawn++;
        }
        return drawn > 0;
    }

    /// <summary>Something of whatever can be learned from his strategy books, as the first levels cost the fewest.</summary>
    bool Studies()
    {
        const string window = "Release_StrategicsMediator";
        const int most = 8, longest = 1;
        if (!Tap("(Button)btn_m_flag") || !Tap("(Button)btn_strategics")) return false;
        foreach (var army in (string[])["common", "cavalry", "infantry", "archer"])
        {
            Tap($"(Checkbox)cb_{army} in {window}");
            for (var i = 1; i <= most; i++)
                if (Tap($"(Checkbox)cb_strategics in {window} #{i}")) Tap($"(Button)btn_lvlup in {window}", longest);
        }
        Tap($"(Button)btn_close in {window}");
        return Profits();
    }

    /// <summary>The map then begins where his own town or his capital lies.</summary>
    void GoesHome()
    {
        Tap(City[..^2]);
        Tap(Map[..^2]);
    }

    /// <summary>He asks for a fief, fetches what it has made, and orders marble when he has little, the finest ore, and the finest of the rest.</summary>
    bool Produces()
    {
        const string fief = "Release_FiefBuildingMediator", begin = $"(Button)btn_production in {fief}";
        const int seats = 12;
        GoesHome();
        if (!Enters()) return false;
        if (IsShown($"(Sprite)sp_direct in {fief}"))
        {
            Tap($"(Button)btn_apply_fief in {fief}");
            RunFor(1);
            for (var i = 1; i <= seats && !Tap($"(Button)sp_change #{i}"); i++) { }
            RunFor(3);
            Tap("(Button)btn_return in Release_WorldMapMediator");
            if (!Enters()) return false;
        }
        while (Client.Read(begin) == "领取奖励" && Tap(begin) && Profits()) { }
        int[][] wanted = _standing[4] < Rations ? [] : [_standing[5] < Little ? [4] : [], [12, 7, 3], [11, 10, 9, 8, 6, 5, 2, 1]];
        foreach (var goods in wanted)
            foreach (var place in goods)
                if (Tap($"(Button)btn_item in {fief} #{place}") && (Client.Read(begin) == "取消" || Tap(begin))) break;
        Tap($"(Button)btn_close in {fief}");
        return Profits();

        bool Enters()
        {
            if (!Tap("(Button)btn_fief in Release_MenuMediator")) return false;
            for (var i = 0; i < 6 && !Client.IsOpen(fief); i++) RunFor(0.5f);
            return Client.IsOpen(fief);
        }
    }

    /// <summary>
    /// Signs over his camp's towns ask for workers, taxes and orders; each takes some minutes. Taxes cost his troops' grain, so he has to need the silver.
    /// </summary>
    bool Governs()
    {
        const string affair = "Release_AffairEventInfoMediator";
        const int most = 6;
        var begun = false;
        GoesHome();
        Tap(Rows);
        LooksAbout("Release_WorldMapMediator", 900, 500, () =>
        {
            for (var i = 1; i <= most; i++)
            {
                if (!Tap($"(Button)btn_affair_event #{i}")) continue;
                var name = Client.Read($"(Label)lbl_title_name in {affair}");
                if ((name != "收取商税" || _standing[3] < Plenty && _standing[4] >= Rations) && Tap($"(Button)btn_sure in {affair}"))
                {
                    begun = true;
                    if (log) Console.WriteLine($"  {_passed:hh\\:mm\\:ss} {name}");
                }
                Decides();
                Tap($"(Button)btn_close in {affair}");
            }
        });
        Tap(Rows);
        return begun;
    }

    /// <summary>City and map are larger than the window, so he pulls them about.</summary>
    void LooksAbout(string screen, float width, float height, Action acts)
    {
        foreach (var (x, y) in ((int, int)[])[(0, 0), (1, 0), (0, 1), (-1, 0), (-1, 0), (0, -1), (0, -1), (1, 0), (1, 0)])
        {
            if (Client.Press(Target.Read(new($"(Button)btn_bg in {screen}"))) == null) Pull(x * width, y * height);
            Client.Release();
            RunFor(0.5f);
            acts();
        }
    }

    /// <summary>Enough stays in his purse to go on building.</summary>
    bool CanSpare(string cost, int rest = Plenty / 2) =>
        int.TryParse(Digits.Matches(Client.Read(cost)).LastOrDefault()?.Value, out var price) && _standing[3] - price >= rest;

    /// <summary>What has happened at a building closes it until he has seen to it.</summary>
    bool Settles()
    {
        const int most = 3;
        Tap(City[..^2]);
        LooksAbout("Release_BuildingMediator", 500, 300, () =>
        {
            for (var i = most; i > 0; i--) Tap($"(Button)btn_process_event in Release_BuildingMediator #{i}");
        });
        return Profits();
    }

    /// <summary>What a full store can't take he leaves where it is.</summary>
    bool Harvests()
    {
        const int most = 4;
        List<string> goods = ["市", "田", "练兵场"];
        Tap(City[..^2]);
        LooksAbout("Release_BuildingMediator", 500, 300, () => goods.RemoveAll(kind =>
        {
            var refused = _refused.Count;
            for (var i = most; i > 0 && refused == _refused.Count; i--) Tap($"(Button)btn_product in Release_BuildingMediator #{i} with \"{kind}\"");
            return refused < _refused.Count;
        }));
        return Profits();
    }

    /// <summary>Whom a better gem waits for gets the best that is there.</summary>
    bool Adorns()
    {
        const string gems = "Release_GeneralGemInMediator";
        const int march = 5, seen = 24;
        if (!Tap(Team)) return false;
        Tap(Ranks[..^2]);
        Tap(All[..^2]);
        for (var general = 1; general <= march; general++)
        {
            Tap($"(Button)btn_general in Release_GeneralTeamMediator #{general}");
            Tap($"(Checkbox)cb_gem in {Trained}");
            if (IsShown($"(Sprite)sp_redpoint_btn_gem in {Trained}") && Tap($"(Button)btn_gem in {Trained}"))
            {
                Decides();
                var best = Enumerable.Range(1, seen).Where(i => Number("num", i) > 0).DefaultIfEmpty(1).MaxBy(i => Number("lv", i));
                Tap($"(Checkbox)cb_gem in {gems} #{best}");
            }
            Tap($"(Button)btn_close in {Trained}");
        }
        Tap("(Button)btn_close in Release_GeneralTeamMediator");
        return Profits();

        int Number(string label, int gem) => int.TryParse(Client.Read($"(Label)lbl_gem_{label} in {gems} #{gem}"), out var number) ? number : 0;
    }

    /// <summary>
    /// What a general lacks, with what the smithy proposes for him; then, of what any of them may wear, the finest that his ore is enough for.
    /// </summary>
    bool Forges()
    {
        const string create = $"(Button)btn_create in {Smithy}";
        const int march = 5, places = 4;
        if (!Tap(Team)) return false;
        Tap(Ranks[..^2]);
        Tap(All[..^2]);
        var ore = true;
        for (var general = 1; general <= march && ore; general++)
        {
            Tap($"(Button)btn_general in Release_GeneralTeamMediator #{general}");
            Tap($"(Checkbox)cb_equip in {Trained}");
            for (var place = 1; place <= places && ore; place++)
            {
                if (!Tap($"(Button)btn_equip in {Trained} #{place}")) continue;
                if (Decides())
                {
                    ore = Tap(create);
                    Tap($"(Button)btn_close in {Smithy}");
                }
                else if (!Tap("(Checkbox)cb_equip in Release_GeneralEquipInMediator")) Tap("(Button)btn_close in Release_EquipInfoMediator");
            }
            if (IsShown($"(Sprite)sp_redpoint_btn_equip in {Trained}")) Tap($"(Button)btn_one_key_equip in {Trained}");
            Tap($"(Button)btn_close in {Trained}");
        }
        Tap("(Button)btn_close in Release_GeneralTeamMediator");
        if (!Tap("(Button)btn_equip in Release_MenuMediator") && !(Tap(Team) && Tap("(Button)btn_equip in Release_MenuMediator"))) return false;
        Tap($"(Checkbox)cb_create in {Smithy}");
        foreach (var kind in (string[])["armor", "horse", "accessories"])
        {
            Tap($"(Checkbox)cb_{kind} in {Smithy}");
            for (var quality = 4; quality > 0; quality--)
                if (Tap($"(Checkbox)cb_equip in {Smithy} #{quality}") && Tap(create)) break;
        }
        Strengthens();
        return Profits();
    }

    /// <summary>What his generals wear stands at the top. He betters one piece after the other with silver that he needs for nobody's training.</summary>
    void Strengthens()
    {
        if (_standing[3] < Abundance) return;
        const int worn = 4, most = 10;
        Tap($"(Checkbox)cb_reinforce in {Smithy}");
        foreach (var kind in (string[])["weapon", "armor", "horse", "accessories"])
        {
            Tap($"(Checkbox)cb_{kind} in {Smithy}");
            for (var piece = 1; piece <= worn; piece++)
            {
                if (!Tap($"(Checkbox)cb_equip in {Smithy} #{piece}")) break;
                for (var i = 0; i < most && CanSpare($"(Label)lbl_reinforce_cost in {Smithy}", Abundance) && Tap($"(Button)btn_reinforce in {Smithy}"); i++) Profits();
            }
        }
    }

    /// <summary>Without grain his troops stay at home, and without marble his city stays as it is: silver that lies idle buys large loads of both.</summary>
    bool Provides()
    {
        if (_standing[4] >= Rations && _standing[5] >= Little || !Tap("(Button)btn_001_Shop")) return false;
        Tap($"(Checkbox)cb_type2 in {Shop}");
        Client.Wheel(Target.Read(new($"(ScrollPanel)spl_items in {Shop}")), -9);
        RunFor(0.5f);
        while (_standing[4] < Abundance && Loads("粮草", 1)) { }
        while (_standing[5] < Little && Loads("大理石", 2)) { }
        Tap($"(Button)btn_close in {Shop}");
        return true;

        bool Loads(string goods, int place) =>
            _standing[3] >= Plenty * 2 && Tap($"(Button)btn_self in {Shop} #{place} with \"{goods}\"") && Decides() && Profits();
    }

    /// <summary>Ore, books and marble, for silver that he can spare and for what his victories have earned him.</summary>
    bool Buys()
    {
        const int silver = 2;
        if (!Tap("(Button)btn_001_Shop")) return false;
        foreach (var page in (int[])[1, 4, silver])
        {
            Tap($"(Checkbox)cb_type{page} in {Shop}");
            foreach (var goods in (string[])["陨铁", "玄铁", "精铁", "谋略书", "大理石"])
                while (Number("lbl_tips", goods) > 0 && Number("lbl_price", goods) <= (page == silver ? _standing[3] : Number("lbl_cur_prestige"))
                    && Tap($"(Button)btn_self in {Shop} with \"{goods}\"") && Decides() && Profits()) { }
        }
        Tap($"(Button)btn_close in {Shop}");
        return true;

        int Number(string label, string? beside = null) =>
            int.TryParse(Digits.Match(Client.Read($"(Label){label} in {Shop}{(beside == null ? "" : $" with \"{beside}\"")}")).Value, out var number) ? number : 0;
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits { get; }

    /// <summary>
    /// Click by click. A question mark: if it is there; a star: any of several, the last first; a plus: the first first; an ampersand: goes on only if
    /// that is to be seen; "there": what the game has moved to the middle.
    /// </summary>
    static Func<Play, bool> By(params string[] way) => play => play.Goes(way, 0);

    bool Goes(string[] way, int step)
    {
        for (var i = 0; step == way.Length && i < 4; i++, RunFor(0.5f)) if (Client.IsOpen(Field) || Profits()) return true;
        if (step == way.Length) return false;
        if (way[step].EndsWith('?'))
        {
            Tap(way[step][..^2]);
            return Goes(way, step + 1);
        }
        if (way[step].EndsWith('&')) return IsShown(way[step][..^2]) && Goes(way, step + 1);
        if (way[step][^1] is not ('*' or '+'))
        {
            // What the last click has opened may take a moment to be there.
            for (var i = 0; i < (step > 0 ? 6 : 1); i++, RunFor(0.5f)) if (way[step].Split(" or ").Any(node => Tap(node))) return Goes(way, step + 1);
            return false;
        }
        var most = way[step].EndsWith('+') ? 5 : 12;
        for (var i = 0; i < 6 && !IsShown($"{way[step][..^1]}#1"); i++) RunFor(0.5f);
        for (var i = 1; i <= most; i++)
        {
            var one = $"{way[step][..^1]}#{(way[step].EndsWith('+') ? i : most + 1 - i)}";
            var aim = $"{one} {way[^1]}";
            if (!Wants(aim) || !Tap(one)) continue;
            _fight = aim;
            if (Goes(way, step + 1)) return true;
            Tire(aim, 10);
            Tap($"(Button)btn_close in {Trained}");
        }
        return false;
    }

    // ---- what he makes of it ------------------------------------------------------------------------------------

    /// <summary>Whether something has come of it: he has learned, won, got or done something. A lost fight he tries again half an hour later.</summary>
    bool Profits()
    {
        if (_fight != "" && (IsShown("(GameObject)go_result_lost")
            || Client.Read("(Label)lbl_content in Release_TownBattleResultMediator").StartsWith("此战失利")))
        {
            Tire(_fight, 30);
            _fight = "";
        }
        var now = _realm!.Command("standing").Split(' ').Select(long.Parse).ToArray();
        var more = _standing.Length == 0 || now[0] > _standing[0]
            || now.Zip(_standing).Where(static (_, i) => i is not (0 or Iron)).Any(static n => n.First > n.Second); // iron is mined while he sleeps
        _standing = now;
        if (_passed - _fruitful is var wait && wait > _longest) (_longest, _idle) = (wait, $" until {_passed:hh\\:mm\\:ss} ({_lately.LastOrDefault()})");
        const int patience = 2;
        if (!more && !_shown && _passed - _fruitful > TimeSpan.FromMinutes(patience)) Shoot($"{_passed:hh\\-mm}.png");
        _shown = !more && _passed - _fruitful > TimeSpan.FromMinutes(patience);
        if (!more) return false;
        if (log) Console.WriteLine($"           {string.Join(' ', now)}");
        foreach (var what in _lately.TakeLast(4)) _tired.Remove(what);
        _lately.Clear();
        _fruitful = _passed;
        return true;
    }

    /// <summary>What the game tells him in passing.</summary>
    List<string> Notices()
    {
        List<string> all = [];
        while (Client.Read($"(Label)lbl_txt in Release_TipMediator #{all.Count + 1}") is { Length: > 0 } one) all.Add(one);
        return all;
    }

    void Hears(List<string> before)
    {
        var told = Notices();
        foreach (var old in before) told.Remove(old);
        foreach (var words in told)
        {
            if (log) Console.WriteLine($"  {_passed:hh\\:mm\\:ss} \"{words}\"");
            if (News.IsMatch(words)) continue;
            _refused.Add((Which.Replace(_pressed, ""), words));
            Sulks(_pressed, 5);
        }
    }

    /// <summary>What he was refused he leaves alone for some minutes, whatever else he gains meanwhile.</summary>
    void Sulks(string what, double minutes)
    {
        if (_lately.Remove(what)) Tire(what, minutes);
    }

    [GeneratedRegex(@"完成|已毕|成功|长按|补齐|秒后|\+")]
    private static partial Regex News { get; }

    [GeneratedRegex(@" #\d+")]
    private static partial Regex Which { get; }

    bool Wants(string what) => !_tired.TryGetValue(what, out var t) || t.Until <= _passed;

    void Tire(string what, double minutes)
    {
        var vain = _tired.GetValueOrDefault(what).Vain;
        _tired[what] = (_passed + TimeSpan.FromMinutes(minutes * Math.Pow(2, Math.Min(vain, 5))), vain + 1);
    }

    bool Tap(string node, float held = 0)
    {
        const float moves = 3;
        if (node != "there") return Tap(node, () => Client.Press(Target.Read(new Words(node))), held);
        RunFor(moves);
        Tap(node, () => Touch(640, 280)); // the hammer over a house; that of an empty plot lies lower
        return Tap(node, () => Touch(640, 350));
    }

    bool Tap(string what, Func<string?> press, float held = 0)
    {
        var read = Notices();
        if ((_hindrance = press()) != null) return false;
        _pressed = what;
        var pace = _frame;
        if (held > 0) _frame = s_frame; // what repeats while he holds it waits for no answer that takes a frame
        RunFor(held);
        _frame = pace;
        Step();
        Client.Release();
        RunFor(0.5f);
        Hears(read);
        return true;
    }

    bool IsShown(string node) => Client.Expect(Target.Read(new(node)), "shown") == null;

    string? Touch(float x, float y)
    {
        Client.PressAt(x, y);
        return null;
    }
}
