/*
 * Builds the handbook's written topics, each a titled page of heading-and-value rows with a
 * category and an icon. The whole table is declared inside one function in a loose form: a value
 * may be text, a function, a list of pieces tied to features, or nothing at all. A last pass turns
 * that table into strict topics, resolving the pieces and dropping rows and topics whose feature
 * is absent. Numbers from the data tables are written into the text at the time of the call, while
 * functions pass through uncalled and read the game state when the page is drawn.
 */
import { type Feature, here, type Told, told } from '../../core/told'
import { CAP } from '../../data/cat/belongings'
import { DATA } from '../../data'
import { G } from '../../game'

/** A live value is asked for whenever its page is drawn; a row or topic of something this build lacks is left out. */
export type RowValue = string | (() => string)
/**
 * The strict form that leaves this module: by now the value is either finished text or a function
 * still to be called. The panel makes that call itself, and only while a game is under way.
 */
export type Row = readonly [heading: string, value: RowValue]
interface Topic {
  /**
   * The panel's quick questions look up entries by the ids "tax", "place" and "shed", so renaming
   * one of those topics here means changing the panel's list too.
   */
  id: string
  title: string
  cat: 'start' | 'farm' | 'event'
  icon: string
  rows: readonly Row[]
  /**
   * Asks for a picture above the rows. The panel builds the image's file name from the entry's id,
   * so a topic marked here needs a matching image.
   */
  art?: true
}
/** `of`: the feature that the whole row is about. */
type Loose = readonly [heading: string, value: RowValue | Told | false | undefined, of?: Feature]

/**
 * Takes a share of 1 and rounds to a whole percent. The rounding also hides floating-point
 * remainders: 1 - 0.7 is 0.30000000000000004, yet it prints as 30%.
 */
const percent = (share: number): string => `${Math.round(share * 100)}%`
/**
 * Takes minutes, not hours. G.util is looked up at each call, so nothing is needed from it while
 * the module loads.
 */
const hhmm = (minutes: number): string => G.util.fmtTime(minutes)
/**
 * For tables that count in hours, as the outer fair's does; the shop, the village fair and the
 * merchant go straight to hhmm. A value of 9.5 becomes 570 minutes.
 */
const hours = (h: number): string => hhmm(h * 60)

/** The rules of the game in the player's words; the numbers in them are the tables' own. */
export function topics(): Topic[] {
  // Read inside the function, so each call writes the tables' present numbers into the text.
  const { cfg, shop, v110 } = DATA
  // These are read without a guard because the texts below are put together before any feature is
  // tested. Even a topic that is dropped at the end has already read its numbers, so its tables
  // must exist.
  const { tax, fair, merchant } = v110
  // May be undefined, which is why the rows using it begin with "status &&": they then yield
  // undefined and fall out in the last pass. The v116 table itself must be there, or this line
  // throws.
  const { status } = DATA.v116
  // The test comes first so that the v117 table is not touched without the mine. The result is
  // then false, and the row on tea and rest switches to its wording without the bench.
  const bench = here('mine.go') && DATA.v117.rest.bench
  // False without the outskirts, which also keeps v190 from being read. The outer fair's row then
  // has false as its value and is left out.
  const outerFair = here('outskirts') && DATA.v190.fair

  // A topic's parts are told apart by position alone. One that wants a picture but rests on no
  // feature must put null in the sixth place to reach the seventh, as "energy", "inventory" and
  // "burden" do.
  const all: [
    id: string,
    title: string,
    cat: Topic['cat'],
    icon: string,
    rows: Loose[],
    of?: Feature | null,
    art?: true,
  ][] = [
    [
      'resources225',
      '初始资源用完怎么办',
      'start',
      'wood',
      [
        [
          '杂枝与木料',
          [
            '院里的枯枝、树桩用锄头清掉就有木柴，夜里还会再落。',
            ['木料要学会木工后，在木工台用木柴刨。', 'scrolls.bench'],
          ],
        ],
        ['石子', '敲碎院里的石头得石子，大石块要用铁锹。隔些日子，空地上会再冒出来。'],
        ['竹笋', '春夏在竹丛边挖竹笋，冬天换成冬笋。挖过的地方，过几天再长。'],
        ['杂草', ['拔草得杂草。', ['在篾匠凳上，两份编一根草绳，四份扎一捆杂草捆。', 'scrolls.bench']]],
        ['共享矿料箱', '矿洞歇脚台和小院木料棚用的是同一只矿料箱，放进去的矿石两边都能取。', 'mine.go'],
      ],
    ],
    [
      'heating225',
      '冬季柴火壁炉与取暖',
      'start',
      'wood',
      [
        ['如何建造', '翻开营造册，找到「柴火壁炉」，备齐石子 8、木柴 4、草绳 2，就能装进小木屋。'],
        ['如何烧柴', '对着壁炉互动，把身上的干柴添进去，再点火。湿柴烧不着，棚里的柴也不会自己跑来。'],
        ['寒夜体力', '小雪以后的夜里，炉子要点着，里面至少有两根干柴。没烤上火，醒来体力最多恢复到七成半。'],
        ['添柴提醒', '冬天上床前，炉子没准备好会提醒一声。每个寒夜烧掉两根。'],
      ],
      'deed.catalog',
    ],
    [
      'cropweather225',
      '受寒与霜冻怎么看',
      'farm',
      'seed_bokchoy',
      [
        ['受寒', '倒春寒过后，颜色发暗、缩了一截的就是受寒：当天长不动，收成的品质也可能差些。'],
        ['霜冻', '叶面蒙白的是遭了霜：一样会耽误生长。耐霜的菜不怕，能安稳过冬。'],
        ['保护', '日期卡和节气历会提前写出哪天要变冷。前一天用草帘盖上，或者先把熟的收了。'],
      ],
      'deed.catalog',
    ],
    [
      'basic',
      '第一天怎么开始',
      'start',
      'hoe',
      [
        [
          '操作',
          '左边拖动摇杆走路，「互动」开箱、说话、用手上的工具，「扑」往前一跃。键盘用方向键或 WASD，E 互动。',
        ],
        [
          '顺序',
          '开屋里的箱子 → 取门口信箱的信 → 打开行囊，在地契上按爪印 → 锄地、播种、浇水。地上有墨圈的地方，就是下一处。',
        ],
        ['当天目标', '种下第一颗种子并浇上水，天黑前回小木屋睡觉。剩下的事，明天再说。'],
      ],
    ],
    [
      'energy',
      '体力、疲劳与恢复',
      'start',
      'rice_ball',
      [
        ['怎么看', `左上角的长条就是体力，刚来时满格是 ${cfg.maxEnergy}。变红就该歇了。`],
        ['当前体力', () => `${Math.round(G.S.energy)} / ${G.S.maxEnergy}`],
        ['体力与负重分开看', '体力管干活，负重管走路。东西背多了走得慢，可不会多耗体力。'],
        ['主要消耗', ['锄地、浇水、清枯枝 2，敲石头 3，用爪拔草 1，抛竿 4', ['，挖渠 4', 'village'], '。']],
        [
          '疲劳有什么影响',
          `体力见底后，走路只剩平时的 ${percent(cfg.tiredMul)}（×${cfg.tiredMul}），也跑不动，干活要多花一半时间。`,
        ],
        ['吃东西', '把食物拿在手上按「互动」，或在行囊里点「吃掉」。'],
        [
          '喝茶与休息',
          bench
            ? `茶歇小屋每天能喝一杯茶。矿洞歇脚台坐 ${bench.minutes} 分钟，恢复 ${bench.energy} 点，每天 ${bench.perDay} 次。`
            : [['茶歇小屋盖好以后，每天能喝一杯茶解乏。', 'deed.catalog']],
        ],
        ['晒太阳', '晴天在屋外站着不动，小猫会打盹，体力慢慢往回涨。'],
        [
          '过夜恢复',
          '午夜前睡下，醒来满格；一点前睡，七成半；再晚就只有一半。熬到两点会当场睡着，在屋外还会丢些钱。',
        ],
      ],
      null,
      true,
    ],
    [
      'inventory',
      '行囊格数、叠放与快捷栏',
      'start',
      'cloth_bag',
      [
        ['两个数要分清', '格数管能放几种，负重管能背多重。哪个满了，都装不下。'],
        ['格数', '行囊一共 24 格，前 8 格就是屏幕下面的快捷栏。'],
        [
          '当前行囊',
          () => {
            // An empty slot is a falsy element of the array, so filtering counts the filled ones.
            // With 24 slots and 9 of them filled, the row reads 9 used, 24 in all, 15 free. The
            // total is the array's own length, so it follows any change in size.
            const used = G.S.inv.filter(Boolean).length
            return `用了 ${used} 格，共 ${G.S.inv.length} 格，空着 ${G.S.inv.length - used} 格`
          },
        ],
        ['叠放规则', '同样的东西叠在一格，多少都行。工具各占一格。'],
        ['拿在手上', '点快捷栏就拿在手上，也可以按数字键 1 到 8。行囊里的东西，先拖到快捷栏。'],
        ['满包怎么办', '收获、渔获和礼物不会丢，会先替你收着。腾出格子，点左边的「暂存物品」领回来。'],
        ['扩格入口', '行囊末尾的加号，看一段短片，多得五格。', 'ads.provider'],
      ],
      null,
      true,
    ],
    [
      'burden',
      '负重、抱物与不能奔跑',
      'start',
      'basket',
      [
        ['负重怎么算', '菜、粮、矿石和木头合在一起算，一件算一份，大个的瓜菜一个算两份。'],
        [
          '容量',
          [`空手抱 ${CAP.hand}，背上背篓 ${CAP.basket}`, [`，铁箍背篓 ${CAP.basket2}`, 'mine.go'], '。'],
        ],
        [
          '当前负重',
          () => {
            // Fetched when the row is drawn, so weight, limit, basket and running all describe the
            // same moment. The limit here is the one in force, whereas the capacity row above
            // lists the fixed figures from CAP.
            const { load } = G
            const basket = load.hasBasket() ? '背着背篓' : '没有背篓'
            return `${load.load()} / ${load.cap()} · ${basket} · ${load.canRun() ? '能跑' : '不能跑'}`
          },
        ],
        [
          '为什么慢/不能跑',
          `没有背篓又抱着菜粮时，走路是平时的 ${percent(v110.carry.speedHand)}（慢 ${percent(1 - v110.carry.speedHand)}），也不能跑。`,
        ],
        ['满载和超重', '装到八成就跑不起来，走路慢两成；装满了慢四成，再多的木头会落在脚边。'],
        [
          '解决顺序',
          [
            '先背上背篓，再把菜粮放进',
            ['粮囤或', 'deed.catalog'],
            '木箱',
            ['，木头放进木料棚', 'deed.catalog'],
            '。',
          ],
        ],
        ['铁箍背篓', '背篓可以请秦铁匠加一道铁箍，装得更多。', 'mine.go'],
      ],
      null,
      true,
    ],
    [
      'statuses',
      '状态印记、速度与危险',
      'start',
      'ointment',
      [
        ['状态入口', status && '身上不舒服时，时间旁边会出现小印。点一下，看看是什么、怎么治。'],
        [
          '中毒',
          status &&
            `每 ${status.poisonEvery} 秒掉 ${status.poisonDrain} 点体力，睡一觉也不会好，要嚼解毒草药。`,
        ],
        ['红肿', status && `当天干活的体力消耗变成 ${status.swellMul} 倍，抹药膏就消。`],
        [
          '扭伤',
          status && `当天走路只有平时的 ${percent(status.sprainMul)}（×${status.sprainMul}），抹药膏就好。`,
        ],
        [
          '水渠减速',
          ['在水渠里走，只有平时两成快。绕开走', ['，或者在渠上搭座桥', 'tapPlacement'], '。'],
          'village',
        ],
        ['增益与时间', '热食和茶带来的好处都有时限，过夜就散。', 'creation.cook'],
        ['夜晚与昏睡', '天黑以后看不远，半夜两点还没睡，小猫会倒头就睡。记得早点回家。'],
        ['山上寒冷', status && '入夜后山上冷，体力会慢慢掉。点支火把，或者早些下山。'],
      ],
    ],
    [
      'waterdur',
      '水壶、耐久与坏工具',
      'start',
      'can',
      [
        ['水量', `竹水壶装满是 ${cfg.canCapacity} 份，浇一格用一份。`],
        ['当前水量', () => `${G.S.water} / ${cfg.canCapacity}`],
        [
          '浇水规则',
          [
            '拿着水壶对着田浇；对着溪水或井就是灌水。下雨天不用浇',
            ['，水渠旁边两格内也不用浇', 'village'],
            '。',
          ],
        ],
        ['耐久', '工具图标下的细条是耐久，用一次少一点。'],
        [
          '收纳保存',
          ['坏了的工具不会消失。', ['锄头和铁锹找秦铁匠修，钓竿找周婶修。', 'village'], '收进箱子不掉耐久。'],
        ],
      ],
    ],
    [
      'farming',
      '种地与稻田',
      'farm',
      'seed_rice',
      [
        ['开田', '整个小院的草地都能开垦。先清掉杂草和石头，再用锄头翻地。'],
        ['操作', '翻地 → 手拿种子播下 → 浇水。浇过水的那一夜才会长。熟了直接按「互动」收。'],
        ['稻田', '播下稻种，那一格自己灌成水田，浇一次管两天。'],
        ['撤销', '空着的水田再锄一下，就改回旱地。种别的也会改回来。'],
      ],
    ],
    [
      'canal',
      '引水与渠桥',
      'farm',
      'pc_bridge',
      [
        ['前置', '先帮田叔修好磨轮，跟他学开渠；再备一把铁锹。'],
        ['引水', '从溪边一格一格往田里挖，水就跟过来。渠边两格内的田自己会湿。雨后淤住了，用铁锹清一清。'],
        ['渠桥', '在木工台做好渠桥，拿在手上，点渠上的格子搭起来。', 'tapPlacement'],
        ['通行', ['水渠里能走，只是很慢。', ['想快，就走桥。', 'tapPlacement']]],
      ],
      'village',
    ],
    [
      'place',
      '身边点选摆放与矮墙扑跃',
      'farm',
      'pc_fence_stone',
      [
        ['制作', '栅栏、石墙、小路这些，在木工台和铁匠台的「田园」里做。'],
        ['朝向', '拿在手上，小猫身边八格会亮起虚线。点哪边，东西就朝哪边摆。'],
        ['占地', '不能压在田地、水渠和别的东西上，也不能摆到小猫脚下。'],
        ['扑墙', '正对一格厚的矮石墙按「扑」，就能翻过去。'],
        ['收回', '拿锄头或铁锹，对着它按「互动」，就收回行囊。'],
      ],
      'deed.catalog',
    ],
    [
      'shed',
      '工具房与收纳',
      'start',
      'hoe',
      [
        ['进屋', '走到院里工具房的门前按「互动」。'],
        ['工具架', '放锄头、铁锹、钓竿这些工具，耐久照原样留着。三处都是整格存取。'],
        ['工具柜', '放木石、矿料和家具。'],
        ['木格架', '放种子、收成和吃的。'],
        ['室内摆设', '屋里也能摆家具：拿在手上，点亮着的格子。', 'outskirts'],
        ['其他收纳', ['小木屋的箱子有 24 格', ['；菜和粮放粮囤，木头放木料棚', 'deed.catalog'], '。']],
      ],
    ],
    [
      'craft',
      '学手艺与建造',
      'farm',
      'timber',
      [
        [
          '先学做法',
          '手艺都在村里人手上。聊熟了，帮过忙，他们就肯教。学会的写在「猫咪 · 手艺」里。',
          'village',
        ],
        ['建筑', '按好地契爪印，点屏幕上的「营造」，选一样，再到院里挑个地方。', 'deed.catalog'],
        ['制作', '走到木工台、铁匠台或篾匠凳前按「互动」。材料从行囊和木料棚里取。', 'scrolls.bench'],
      ],
    ],
    [
      'fish',
      '钓鱼与鱼获条件',
      'start',
      'rod',
      [
        ['步骤', '拿着钓竿面朝水，按住「互动」蓄力，松开抛竿。浮漂一沉就按，再按住让竹框罩住鱼。'],
        ['条件', '季节、时辰、天气和水深不同，咬钩的鱼也不同。钓到过的，「图鉴」里都写着。'],
        ['冬季', '初十以后溪面封冻，用铁锹凿个冰洞再钓。'],
      ],
    ],
    [
      'cook',
      '猫饭与果树',
      'start',
      'cm_fish',
      [
        ['灶台', '对着院里的灶台选一道猫饭：下料、看火、盛起。火候好，一锅出两份。每天最多生五次火。'],
        ['食材', '每道都要一根木柴，材料不够的标着「缺」。鱼可以用任意一种。'],
        ['果树', '杏春末熟，桃夏初熟，枣和柿子秋天熟。对着挂果的树按「互动」就能摘。'],
      ],
      'creation.cook',
    ],
    [
      'mine.go',
      '后山与矿洞',
      'farm',
      'copper_pick',
      [
        ['路线', '东河岸南头的荆棘，带柴刀分三天砍开，后面就是后山。洞口的木板要用镐撬。'],
        ['装备', '带上镐、油灯、灯油和吃的。镐钝了，回村找秦铁匠。'],
        ['矿物', '越往下矿越好。背不动的，先放进歇脚台的矿料箱。'],
        ['危险', '蛇虫、落石和瘴气都会耗体力。体力见底就会昏倒，一半矿料留在洞口。'],
      ],
      'mine.go',
    ],
    [
      'tax',
      '交秋粮：日期、地点、操作',
      'event',
      'soybean',
      [
        ['时间', `秋天初一来信，${G.util.dayName(tax.due)}（霜降）之前交清。`],
        ['数量', `黄豆 ${tax.amount} 斛，或者折钱 ${tax.amount * tax.cashPer} 文。`],
        ['怎么交', '打开小院门口的信箱，点「交黄豆」或「折钱」。身上和粮囤里的黄豆都算，受潮的不算。'],
        ['奖励', `按时交清，里正送黄豆种子 ${tax.rewardSeeds} 份，村里人也更喜欢你。`],
        ['逾期', '过了日子，里正按折钱收走，村里人会有些议论。'],
        [
          '当前进度',
          () => (G.S.tax?.y !== G.S.year ? '今年尚未交纳' : G.S.tax.paid ? '今年已交清' : '今年已逾期结算'),
        ],
      ],
      'market.payTax',
    ],
    [
      'market',
      '杂货铺、集市与粮行',
      'event',
      'fair_flag',
      [
        ['郊外开放', '认识下乡的钱掌柜以后，通往云溪郊外的路就开了。', 'outskirts'],
        [
          '杂货铺',
          `每天 ${hhmm(shop.open)} 到 ${hhmm(shop.close)}，阿福在村东北口收菜、鱼、蛋和野货。`,
          'store.shop',
        ],
        [
          '村内集市',
          `每季 ${fair.days.join('、')} 日，${hhmm(fair.open)} 到 ${hhmm(fair.close)}，在村里的集市。`,
          'scrolls.fair',
        ],
        [
          '郊外集市',
          outerFair &&
            `每季 ${outerFair.days.join('、')} 日，${hours(outerFair.from)} 到 ${hours(outerFair.to)}。`,
        ],
        [
          '下乡粮行',
          `每季 ${merchant.days.join('、')} 日，${hhmm(merchant.open)} 到 ${hhmm(merchant.close)}，钱掌柜在村口收粮。`,
          'market.merchantPrice',
        ],
        ['卖粮/秋粮', '卖给粮行是做买卖，不抵秋粮。交秋粮要去小院信箱，先留够黄豆。', 'market.payTax'],
      ],
      'village',
    ],
    [
      'books',
      '沈先生的两本册子',
      'event',
      'village_book',
      [
        ['提示', '帮小满找回竹蜻蜓以后，再同他聊聊，他会说漏沈先生爱喝什么。'],
        ['实际触发', '带三条鱼去找沈先生，什么鱼都行。'],
        ['奖励', '《村史册》和《人物册》。在行囊里选中，点「翻看」。'],
      ],
    ],
    [
      'winter',
      '冬季信箱订单',
      'event',
      'wood',
      [
        ['触发', '冬天，村里的手艺人会把订单寄到小院信箱。备齐了，就在信箱里交付。'],
        ...DATA.v114.orders.map((order): Row => {
          // "need" maps item ids to counts, and each pair becomes a name and a number, such as
          // "name ×10". An id without an entry in the item table is shown as it is, so an unknown
          // item doesn't break the page.
          const goods = Object.entries(order.need).map(([id, n]) => `${DATA.items[id]?.name ?? id} ×${n}`)
          // One row for each order, spread in after the fixed first row. These rows name no
          // feature of their own: the topic's "seasonTrade.orders" decides for all of them
          // together.
          return [
            `${order.from}：${order.day}—${order.due} 日`,
            `${goods.join('、')}，放进信箱交付，得 ${order.pay} 文。`,
          ]
        }),
      ],
      'seasonTrade.orders',
    ],
    [
      'vehicles',
      '手推车、踏车和机关车',
      'event',
      'timber',
      [
        ['买车', '村口的桥修好后，找林二木聊聊，他能造三种车。'],
        [
          '上下车',
          () =>
            G.input.touch
              ? '走近点「上车」或「推车」，再点一次就下来。'
              : '走近按 V 上车或推车，再按一次就下来。按 X 打开车厢。',
        ],
        ['停车', '车能在小院、村里和郊外走。进屋、上山时，车自己停在门外等你。'],
      ],
      'vehicles',
    ],
    [
      'haul',
      '郊外货运委托',
      'event',
      'cargo_box',
      [
        ['入口', '云溪郊外的委托板，每天三件活。'],
        ['前置', '要有一辆手推车，货只能装在车上。'],
        ['操作', '接下后装车，推到指定铺子门口，按「互动」交货。当天送到，过夜货就被收回。'],
      ],
      'vehicles',
    ],
    [
      'spaces',
      '粮仓、菜园与屋顶探索',
      'event',
      'wind_chime',
      [
        ['粮仓', '白天从裕丰粮仓的门进去，扑老鼠换赏钱。梯子断了，得扑上去。'],
        ['菜园', '从苏府墙上的破洞钻进去，一次叼一棵菜。躲进高草，别让老黄和老孙瞧见。'],
        ['屋顶', '爬上瓦檐巷的竹梯。越过红线，虎子就来追，跑满一分钟算赢。'],
      ],
      'outskirts.opened',
    ],
    [
      'cats',
      '和野猫交朋友',
      'event',
      'dried_fish',
      [
        ['认识', '郊外住着五只野猫。带上小鱼干，慢慢走过去，它们就不跑。'],
        ['交朋友', '每只每天喂一条。熟了会跟着你，成了好友，还会在窝里给你留东西。'],
      ],
      'outskirts',
    ],
  ]
  // flatMap filters and converts in one go: an empty list drops the element, a list of one keeps
  // it, and the order of the table stays. Rows are settled before their topic, because the topic's
  // fate depends on how many are left.
  return all.flatMap(([id, title, cat, icon, loose, of, art]) => {
    const rows = loose.flatMap(([heading, value, about]): Row[] => {
      // A function is handed on as it is, since calling it here would freeze its value. Anything
      // else goes through told, with false and undefined first turned into empty text so that they
      // can be dropped below.
      const text = typeof value === 'function' ? value : told(value || '')
      // A row needs text and, if it names a feature, that feature. A function counts as text
      // whatever it will return later, so only its feature can remove a live row.
      return text && (!about || here(about)) ? [[heading, text]] : []
    })
    // Null and undefined both mean that the topic rests on no feature. A topic also goes when none
    // of its rows is left, so the handbook shows no blank page.
    return (!of || here(of)) && rows.length ? [{ id, title, cat, icon, rows, art }] : []
  })
}
