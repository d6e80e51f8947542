/*
 * Gives names to the integer ids under which the fact databases store their values. The groups
 * follow topics, not numbers, so a number missing in one group may stand in another. Nothing here
 * checks for duplicates, and nothing describes the values a fact may take. As constants, the
 * numbers are compiled into the assemblies that use them, so those have to be rebuilt together
 * after a change.
 */
namespace MorvaneWorld.Story;

/// <summary>
/// Ids of facts. The catalogue, the quests and the server refer to the same ids, so they must not be changed. Most are reserved for quests
/// that have no script yet. The facts of a written quest are defined beside its script.
/// </summary>
public static class FactDatabaseKeys
{
    // The world and the player
    public const int NONE = -1;
    /// <summary>
    /// Id 0 is a real fact: IsValidFact refuses only NONE, which is -1. An int left at its default
    /// therefore points to this fact and does not mean "no fact".
    /// </summary>
    public const int CURSE_WORD = 0;
    public const int S0_HAS_MEDALLION = 2;
    /// <summary>
    /// Id 3, which seems to be skipped here, is TUTORIAL_FINISHED in the next group.
    /// </summary>
    public const int IS_CURSED = 4;
    /// <summary>
    /// No constant here has an id from 5 to 69, 72 to 76, or 80 to 99. That does not prove them
    /// free: look in the catalogue, the quest scripts and the server before taking one.
    /// </summary>
    public const int ORVIK_IN_SHOP_LINES_ID = 70;
    public const int INVESTIGATION_END = 71;
    public const int TRACKED_QUEST = 77;
    /// <summary>
    /// This is an id like the others. The 10000 that is added to quest ids at the end of the class
    /// is not computed from it.
    /// </summary>
    public const int ACTIVE_OBJECTIVE_PREFIX = 79;
    /// <summary>
    /// From here the numbers run without a gap up to CHAMPION_GLOSSARY, 318, through most of the
    /// groups below. A quest's block thus has no room for another key. For example, the number
    /// after NEST_LOST, 107, is already PROLOG_ACTIVE.
    /// </summary>
    public const int CHICKENTEST_ACTIVE = 100;
    public const int GOLD_COINS = 101;
    public const int S01_CHICKENTEST_SHORTCUT = 102;
    public const int S01_CHICKENTEST_10LVL = 103;
    public const int BLACKSMITH_ACTIVE = 104;
    public const int S01_CHICKENTEST_BOMBS = 105;
    public const int NEST_LOST = 106;
    /// <summary>
    /// Fights and nests have pairs of facts: 1000 with 1001, and 1002 with 1003. All keys are plain
    /// integers, so the compiler does not notice when the two of a pair are swapped.
    /// </summary>
    public const int PRE_FIGHT_GRAPHS = 1000;
    public const int POST_FIGHT_GRAPHS = 1001;
    public const int PRE_NEST_GRAPHS = 1002;
    public const int POST_NEST_GRAPHS = 1003;
    public const int AR_TUTORIAL_SHOWN = 1004;
    public const int ORVIK_HAS_JOINED = 1005;

    // Tutorial and prologue
    public const int TUTORIAL_FINISHED = 3;
    /// <summary>
    /// The PROLOG ids are split into 107 to 126 and 134 to 137, with the TUTORIAL ids 127 to 133
    /// between them. A test for the range 107 to 137 would include both.
    /// </summary>
    public const int PROLOG_ACTIVE = 107;
    public const int PROLOG_ANALITICS = 108;
    public const int PROLOG_CLUE_CHECKED = 109;
    public const int PROLOG_CROWN_ACTIVE = 110;
    public const int PROLOG_CROWN_INV = 111;
    public const int PROLOG_DEAD_HORSE_ACTIVE = 112;
    public const int PROLOG_FINAL_FIGHT = 113;
    public const int PROLOG_GARGOYLE_INV = 114;
    public const int PROLOG_GARGOYLE_KING_INV = 115;
    /// <summary>
    /// A fact that was never written reads as 0, so the expression f116&lt;=0 already holds before
    /// the first write.
    /// </summary>
    public const int PROLOG_GHOULS_LEFT = 116;
    public const int PROLOG_GRIFFIN_ACTIVE = 117;
    public const int PROLOG_GRIFFIN_INV = 118;
    public const int PROLOG_HEART_ACTIVE = 119;
    public const int PROLOG_HEART_INV = 120;
    public const int PROLOG_HORSE_INV = 121;
    public const int PROLOG_KING_ACTIVE = 122;
    public const int PROLOG_OBJECTIVE = 123;
    public const int PROLOG_SWORD_ACTIVE = 124;
    public const int PROLOG_ORVIK_CS = 125;
    public const int PROLOG_WRAITH = 126;
    public const int TUTORIAL_ACTIVE = 127;
    public const int TUTORIAL_DECISION = 128;
    public const int TUTORIAL_GLUTTON_FAIL = 129;
    public const int TUTORIAL_MIREWIFE_DONE = 130;
    public const int TUTORIAL_SHOW_GLUTTON = 131;
    public const int TUTORIAL_SHOW_GHOUL = 132;
    public const int TUTORIAL_SHOW_MORVANE = 133;
    public const int PROLOG_BOMB = 134;
    public const int PROLOG_WRAITH_FAIL = 135;
    public const int PROLOG_GARGOYLE_FAIL = 136;
    public const int PROLOG_HEART_FIRST = 137;

    // Main quest 1
    public const int S01_MQ_01_ISMERE_ANSWERS = 138;
    /// <summary>
    /// Expressions and text tags contain the number, not the name: f139=1 tests this fact. Renaming
    /// the constant leaves them working, while a new number would make them read a different fact.
    /// </summary>
    public const int S01_MQ_01_SKARVEL_WON = 139;
    public const int S01_MQ_01_FINAL = 140;
    public const int S01_MQ_01_JOURNAL = 141;
    public const int S01_MQ_01_KEY = 142;
    public const int S01_MQ_01_COMPLETED = 143;
    /// <summary>
    /// Spelled S01MQ, as in main quests 2 and 4, while 3, 5 and 6 write S01_MQ. A search for
    /// S01_MQ_01 misses this key.
    /// </summary>
    public const int S01MQ_01_ANALYTICS = 144;

    // Main quest 2
    public const int S01_MQ_02_INGREDIENTS = 145;
    /// <summary>
    /// A second constant with the value 146 would compile and share this fact's value, because the
    /// database knows only the number.
    /// </summary>
    public const int S01_MQ_02_JOURNAL = 146;
    public const int S01_MQ_02_MEDIC_TIMER = 147;
    public const int S01_MQ_02_NOTE = 148;
    public const int S01_MQ_02_PLANT_FAIL = 149;
    public const int S01_MQ_02_POTION = 150;
    public const int S01_MQ_02_CORVATH = 151;
    public const int S01_MQ_02_SILTHAND_SHORT = 152;
    /// <summary>
    /// The expression f153=0 cannot tell a fact that was never written from one that was set to 0.
    /// Both read as 0.
    /// </summary>
    public const int S01_MQ_02_COMPLETED = 153;
    public const int S01MQ_02_ANALYTICS = 154;

    // Main quest 3
    public const int S01_MQ_03_ANOTHER_TRY = 155;
    public const int S01_MQ_03_KRELLID_FAIL = 156;
    public const int S01_MQ_03_CANDLE = 157;
    public const int S01_MQ_03_HERMIT_KNOWS = 158;
    public const int S01_MQ_03_INSTRUCTION = 159;
    public const int S01_MQ_03_JOURNAL = 160;
    /// <summary>
    /// LURE, LURE_PLACED and LURE_DONE (161, 162 and 166) are independent values. Setting one
    /// leaves the others as they are, so a script has to write each one it wants changed.
    /// </summary>
    public const int S01_MQ_03_LURE = 161;
    public const int S01_MQ_03_LURE_PLACED = 162;
    public const int S01_MQ_03_NO_NIGHTHAG = 163;
    public const int S01_MQ_03_NIGHTHAG_KILLED = 164;
    public const int S01_MQ_03_POOLWIGHT_ACTIVE = 165;
    public const int S01_MQ_03_LURE_DONE = 166;
    public const int S01_MQ_03_POOLWIGHT_SHORT = 167;
    public const int S01_MQ_03_COMPLETED = 168;
    public const int S01_MQ_03_STARTED = 169;
    public const int S01_MQ_03_CANDLE_ACTIVE = 170;
    public const int S01_MQ_03_NIGHTHAG_SKIP = 171;
    public const int S01_MQ_03_TIMER_ACTIVE = 172;
    public const int S01_MQ_03_ANALYTICS = 173;

    // Main quest 4
    public const int S01_MQ_04_ACTIVE = 174;
    public const int S01_MQ_04_AMULET = 175;
    public const int S01_MQ_04_SPIDERFAIL = 176;
    public const int S01_MQ_04_CLUES = 177;
    public const int S01_MQ_04_CURSED_JOURNAL = 178;
    /// <summary>
    /// Facts hold whole numbers, and comparisons accept nothing else: f179&gt;=150 can be
    /// evaluated, but f179&gt;=1.5 throws a FormatException when the right side is parsed.
    /// </summary>
    public const int S01_MQ_04_DISTANCE = 179;
    public const int S01_MQ_04_DISTANCE_2 = 180;
    public const int S01_MQ_04_END = 181;
    public const int S01_MQ_04_FIREPLACE = 182;
    public const int S01_MQ_04_HEMLOCK = 183;
    public const int S01_MQ_04_INGREDIENTS = 184;
    public const int S01_MQ_04_JOURNAL = 185;
    public const int S01_MQ_04_MIXTURE = 186;
    public const int S01_MQ_04_MOSS = 187;
    public const int S01_MQ_04_REWARD = 188;
    public const int S01_MQ_04_BRAKELING_HOUND_SHORT = 189;
    public const int S01_MQ_04_COMPLETED = 190;
    public const int S01_MQ_04_OMBREK_HIT = 191;
    public const int S01MQ_04_ANALYTICS = 192;

    // Main quest 5
    public const int S01_MQ_05_ADD_SHROOMS = 193;
    public const int S01_MQ_05_DECISION = 194;
    public const int S01_MQ_05_ISMERE_REWARD = 195;
    public const int S01_MQ_05_FIEND = 196;
    public const int S01_MQ_05_FINAL = 197;
    public const int S01_MQ_05_HORROR = 198;
    public const int S01_MQ_05_JOURNAL = 199;
    public const int S01_MQ_05_MONSTER = 200;
    /// <summary>
    /// ApplyFact sets a value and does not add to it. To count from 2 to 3, read the fact with
    /// GetFact and apply 3.
    /// </summary>
    public const int S01_MQ_05_MONSTER_COUNTER = 201;
    public const int S01_MQ_05_MUSHROOM_TEMP = 202;
    public const int S01_MQ_05_MUSHROOMS = 203;
    public const int S01_MQ_05_NUBBET = 204;
    public const int S01_MQ_05_NEST = 205;
    public const int S01_MQ_05_NO_SHROOMS = 206;
    public const int S01_MQ_05_STARTED = 207;
    public const int S01_MQ_05_HAND = 208;
    public const int S01_MQ_05_REWARD = 209;
    public const int S01_MQ_05_VOGT = 210;
    public const int S01_MQ_05_BASKET = 211;
    public const int S01_MQ_05_COMPLETED = 212;
    public const int S01_MQ_05_MUSHROOM_SKIP = 213;
    public const int S01_MQ_05_ENOUGH = 214;
    public const int S01_MQ_05_NUBBET_FAIL = 215;
    public const int S01_MQ_05_ANALYTICS = 216;
    public const int S01_MQ_05_ISMERE_UNLOCKED = 217;

    // Main quest 6
    public const int S01_MQ_06_DECISION = 218;
    public const int S01_MQ_06_END = 219;
    public const int S01_MQ_06_FIRST_FIGHT = 220;
    public const int S01_MQ_06_HORROR = 221;
    public const int S01_MQ_06_JOURNAL = 222;
    public const int S01_MQ_06_MASSACRED = 223;
    public const int S01_MQ_06_MORE_QUESTIONS = 224;
    public const int S01_MQ_06_MUTATION = 225;
    public const int S01_MQ_06_SOLVENT = 226;
    public const int S01_MQ_06_SORCERER = 227;
    public const int S01_MQ_06_SORCERER_FIGHT = 228;
    public const int S01_MQ_06_SORCERER_REWARD = 229;
    public const int S01_MQ_06_ORVIK = 230;
    public const int S01_MQ_06_PIN = 231;
    public const int S01_MQ_06_JOURNAL_ALT = 232;
    public const int S01_MQ_06_ISMERE = 233;
    public const int S01_MQ_06_VOGT_REWARD = 234;
    public const int S01_MQ_06_SORCERER_LAST = 235;
    public const int S01_MQ_06_CS = 236;
    public const int S01_MQ_06_ISMERE_LETTER = 237;
    public const int S01_MQ_06_VINEMAW_SHORT = 238;
    public const int S01_MQ_06_SORC_DECISION = 239;
    public const int S01_MQ_06_COMPLETED = 240;
    public const int S01_MQ_06_WAITED = 241;
    public const int S01_MQ_06_HORROR_ACTIVATION = 242;
    public const int S01_MQ_06_HORROR_SKIP = 243;
    public const int S01_MQ_06_ANALYTICS = 244;
    /// <summary>
    /// These two continue the numbers of main quest 6, yet the objective of 06_2 has a key of its
    /// own, 10183, apart from 10115 for quest 6.
    /// </summary>
    public const int S01_MQ_06_2_START = 245;
    public const int S01_MQ_06_2_ORVIK_TALK = 246;

    // Hunter quest 1
    public const int S01_HQ_01_GOLEM = 247;
    public const int S01_HQ_01_INSCRIPTION = 248;
    public const int S01_HQ_01_JOURNAL = 249;
    public const int S01_HQ_01_MAP = 250;
    public const int S01_HQ_01_NAME = 251;
    public const int S01_HQ_01_MAP_ORIGIN = 252;
    public const int S01_HQ_01_FIRST_DUSK = 253;
    public const int S01_HQ_01_COMPLETED = 254;
    public const int S01_HQ_01_ANALYTICS = 255;

    // Hunter quest 2
    public const int S01_HQ_02_JOURNAL = 256;
    public const int S01_HQ_02_NEST = 257;
    public const int S01_HQ_02_NOTEBOOK = 258;
    public const int S01_HQ_02_SCHOLAR = 259;
    public const int S01_HQ_02_COMPLETED = 260;
    public const int S01_HQ_02_ANALYTICS = 261;

    // Hunter quest 3
    public const int S01_HQ_03_ABOUT_MAP = 262;
    public const int S01_HQ_03_ACTIVE = 263;
    public const int S01_HQ_03_BLACKSMITH_MET = 264;
    public const int S01_HQ_03_FAKE_FULLMOON = 265;
    public const int S01_HQ_03_FULLMOON_VARIANT = 266;
    public const int S01_HQ_03_INVESTIGATION = 267;
    public const int S01_HQ_03_JOURNAL = 268;
    public const int S01_HQ_03_LAST_VARIANT = 269;
    public const int S01_HQ_03_MAP = 270;
    public const int S01_HQ_03_NEW_SMITH = 271;
    public const int S01_HQ_03_TRACKS_LOST = 272;
    public const int S01_HQ_03_WEREWOLF = 273;
    public const int S01_HQ_03_BLACKSMITH_ALARMED = 274;
    public const int S01_HQ_03_ANOTHER_TRY = 275;
    public const int S01_HQ_03_COMPLETED = 276;
    public const int S01_HQ_03_SHARPENING = 277;
    /// <summary>
    /// Spelled S01HQ, as in hunter quests 5 and 6, while 1, 2 and 4 write S01_HQ.
    /// </summary>
    public const int S01HQ_03_ANALYTICS = 278;

    // Hunter quest 4
    public const int S01_HQ_04_FOUND = 279;
    /// <summary>
    /// One simple expression tests one fact. To require both FOUND and NEST, evaluate f279=1 and
    /// f281=1 separately: joined in one string, they split at = into three parts, which throws.
    /// </summary>
    public const int S01_HQ_04_JOURNAL = 280;
    /// <summary>
    /// The suffix NEST also belongs to 205 in main quest 5 and 257 in hunter quest 2. A key with
    /// the wrong quest prefix compiles and changes the other quest's fact.
    /// </summary>
    public const int S01_HQ_04_NEST = 281;
    public const int S01_HQ_04_COMPLETED = 282;
    public const int S01_HQ_04_ANALYTICS = 283;

    // Hunter quest 5
    public const int S01_HQ_05_BANDIT = 284;
    /// <summary>
    /// When an outcome changes several facts, such as 285 and 288, pass them to ApplyFacts in one
    /// dictionary. Separate ApplyFact calls fire a signal each, and listeners see the state in
    /// between.
    /// </summary>
    public const int S01_HQ_05_FIGHT_FAIL = 285;
    public const int S01_HQ_05_FIRST_REFUSAL = 286;
    public const int S01_HQ_05_HELP = 287;
    public const int S01_HQ_05_JOURNAL = 288;
    public const int S01_HQ_05_KEY = 289;
    public const int S01_HQ_05_KILL_BANDIT = 290;
    public const int S01_HQ_05_NO_BACKSTORY = 291;
    public const int S01_HQ_05_COMPLETED = 292;
    public const int S01HQ_05_ANALYTICS = 293;

    // Hunter quest 6
    public const int S01_HQ_06_JOURNAL = 294;
    public const int S01_HQ_06_TROLL = 295;
    public const int S01_HQ_06_TROLL_ANSWER = 296;
    public const int S01_HQ_06_TROLL_FIGHT = 297;
    public const int S01_HQ_06_NO_BACKSTORY = 298;
    public const int S01_HQ_06_COMPLETED = 299;
    public const int S01_HQ_06_NUBBET = 300;
    public const int S01HQ_06_ANALYTICS = 301;

    // Dorlen's quest line
    public const int DORLEN_POSTER = 3001;
    public const int DORLEN_FIFTEEN = 3002;
    public const int DORLEN_LEFT = 3003;
    public const int DORLEN_NUBBET = 3004;
    public const int DORLEN_CAGE = 3005;
    public const int DORLEN_COCKATRICE = 3006;
    public const int DORLEN_ACTIVE = 3007;
    /// <summary>
    /// The numbers jump from 3007 to 3020. The ids between them have no constant here, so check the
    /// other places that use fact ids before taking one.
    /// </summary>
    public const int DORLEN_INGREDIENT = 3020;
    public const int DORLEN_CHOICE = 3021;
    public const int DORLEN_HARPY = 3022;

    // Glossary pages
    public const int SCHOLAR_GLOSSARY = 302;
    public const int ISMERE_GLOSSARY = 303;
    public const int MEDIC_GLOSSARY = 304;
    public const int YOUNGCORVATH_GLOSSARY = 305;
    public const int CURSEDONE_GLOSSARY = 306;
    public const int CAPTAIN_GLOSSARY = 307;
    public const int BLACKSMITH_GLOSSARY = 308;
    public const int NEW_BLACKSMITH_GLOSSARY = 309;
    public const int ACTOR_GLOSSARY = 310;
    public const int TROLL_GLOSSARY = 311;
    public const int ORVIK_GLOSSARY = 312;
    /// <summary>
    /// Lies outside the tutorial's block of 127 to 133, so code that goes through that range does
    /// not reach it.
    /// </summary>
    public const int TUTORIAL_MORVANE_GLOSSARY = 313;
    public const int HERMIT_GLOSSARY = 314;
    public const int MADLAD_GLOSSARY = 315;
    public const int SORCERER_GLOSSARY = 316;
    public const int VOGT_GLOSSARY = 317;
    public const int CHAMPION_GLOSSARY = 318;

    // Current objective of each quest: 10000 + quest id
    public const int ACTIVE_OBJECTIVE_QUEST_TUTORIAL = 10104;
    /// <summary>
    /// Quest 105 gives 10000 + 105 = 10105. Without the offset it would collide with fact 105,
    /// S01_CHICKENTEST_BOMBS.
    /// </summary>
    public const int ACTIVE_OBJECTIVE_QUEST_PROLOG_1 = 10105;
    public const int ACTIVE_OBJECTIVE_QUEST_PROLOG_2 = 10106;
    /// <summary>
    /// Main quest n of the season has 10109 + n, so the fourth has 10113. The names here write
    /// S_01MQ, which a search for S01_MQ does not find.
    /// </summary>
    public const int ACTIVE_OBJECTIVE_QUEST_S_01MQ_01 = 10110;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01MQ_02 = 10111;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01MQ_03 = 10112;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01MQ_04 = 10113;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01MQ_05 = 10114;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01MQ_06 = 10115;
    /// <summary>
    /// Hunter quest n has 10115 + n, directly after the main quests: the third is quest 118 and has
    /// 10118.
    /// </summary>
    public const int ACTIVE_OBJECTIVE_QUEST_S_01HQ_01 = 10116;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01HQ_02 = 10117;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01HQ_03 = 10118;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01HQ_04 = 10119;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01HQ_05 = 10120;
    public const int ACTIVE_OBJECTIVE_QUEST_S_01HQ_06 = 10121;
    /// <summary>
    /// Quest id 183 breaks the sequence, so this key cannot be computed from the number of the main
    /// quest.
    /// </summary>
    public const int ACTIVE_OBJECTIVE_QUEST_S_01MQ_06_2 = 10183;
}
