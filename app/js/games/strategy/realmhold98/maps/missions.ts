/*
 * Draws the land of a campaign mission and lays its story over it. For a mission id, `plans` holds
 * the foes, a seed and a text of events and scenes. drawMission has a Sketch made by chance, sets
 * the player's hero and garrison, lets the plan's `more` add places, gives the foes their captains
 * and then tells the scenes. Tags join text and land: a tag set in `more` must be spelled as in
 * the script. Some script variables are set in one mission and read in a later one of the same
 * campaign.
 */
import * as MapData from '../rules/map-data.ts';
import type { FactionId, MapDocument, MapObject } from '../rules/types.ts';
import { UNITS, unitsOf } from '../tables/units.ts';
import { CAMPAIGNS } from './campaign-titles.ts';
import type { MakeOptions } from './rmg/make.ts';
import { Sketch } from './sketch.ts';

// The missions of all campaigns, as they are drawn. The first seat is the player's.

type Words = { name: string; about: string };
/**
 * One mission before it is drawn. drawMission fills in a side of 48 and the 'ring' template where
 * they are left out. `neutrals`, `levels` and `water` are handed on only if they are truthy, so a
 * `levels` of 0 counts as not given.
 */
interface Plan {
  /** The others at the table. */
  foes: readonly FactionId[];
  /**
   * Multiplied by 100 before it reaches the generator: 21 asks for land 2100. The layout hangs on
   * it, and so do the places of the story, because they are measured between the homes. After
   * changing a seed, check again that the places can be reached and that the mission can be won.
   */
  seed: number;
  /**
   * The side of the map. `between` clamps to it, so places fall within 4 to 42 on a side of 48 and
   * within 4 to 66 on a side of 72.
   */
  w?: number;
  template?: string;
  neutrals?: MakeOptions['neutrals'];
  levels?: number;
  water?: MakeOptions['water'];
  scenes: string;
  /**
   * Runs after the player's hero and garrison are in place, and before the foes get their captains
   * and the scenes are told. A plan may do without it: sol2 needs nothing on the land but salt to
   * be gathered.
   */
  more?(s: Sketch, home: MapObject): void;
}

/** Where the home of the first foe stands, and the player's own. */
const townOf = (s: Sketch, owner: number) => s.map.objs.find((one) => one.t === 'town' && one.owner === owner)!;
/** Puts something about half way between the first two homes, or nearer to one of them. */
const between = (s: Sketch, share: number, shift = 0): [number, number] => {
  // Seats 0 and 1 make the line along which the story is strung. A third seat has no say in it,
  // even where it matters to the plot. Both towns have to exist, which holds because the land is
  // made before any place is marked.
  const [a, b] = [townOf(s, 0), townOf(s, 1)];
  // A share of 0 means beside the player's home and 1 beside the first foe's, two columns and two
  // rows past the town's own cell. With homes at 6, 6 and 36, 30, a share of 0.5 gives column 8 +
  // 15 = 23 and row 8 + 12 = 20.
  const [c, r] = [a.c + 2 + (b.c - a.c) * share, a.r + 2 + (b.r - a.r) * share];
  // Rounds first, then keeps the cell at 4 or more and at w - 6 or less. Large shifts count on it:
  // on a side of 72, column 79.7 is rounded to 80 and brought back to 66. Two places with far
  // shifts can therefore end up in the same border column.
  const clamp = (at: number) => Math.max(4, Math.min(s.map.w - 6, Math.round(at)));
  // The shift is added to the column and taken off the row, which moves the place aside from a
  // line running down the diagonal. From 23, 20 a shift of 7 gives 30, 13 and a shift of -7 gives
  // 16, 27, so opposite signs put places on opposite sides.
  return [clamp(c + shift), clamp(r - shift)];
};
/** A place of the story, on the nearest land that can be walked to. */
function mark(s: Sketch, t: string, tag: string, share: number, shift = 0, extra: Partial<MapObject> = {}): MapObject {
  const [c, r] = between(s, share, shift);
  // `extra` is spread after the tag, so it can bring a name, an owner or a monster's numbers, and
  // a `tag` inside it would win. The cell is a wish and the place may stand beside it; whoever
  // needs the true cell reads `c` and `r` from the returned object, as cha1 does for its rings.
  return s.put(t, c, r, { tag, ...extra });
}
/** A village of the story; whatever grew there is felled. */
function village(s: Sketch, tag: string, name: string, share: number, shift: number, t = 'hamlet'): MapObject {
  // The ground is cleared before anything is put on it, and the place goes one column and one row
  // into the spot that comes back, not onto the wished cell itself. `t` lets the same clearing
  // hold something other than a hamlet: post1 is an 'inn' and smith a 'changeforge'.
  const { c, r } = s.clearing(...between(s, share, shift), 5, 4);
  return s.put(t, c + 1, r + 1, { tag, name });
}
/** The town of the last battle. Whoever comes in the first week finds everybody at home. */
function lastTown(s: Sketch, hasLord = true): MapObject {
  // Gives seat 1's town the tag `ford`, which the scripts of the last missions use in `event
  // capture ford`, `! mine ford` and `! open ford`. The town is changed in place, so a later
  // townOf(s, 1) returns this same object with its new name and tag.
  const ford = foe(s, 'ford', 'Семилунье');
  // The land may already have given the town one of these, so the list goes through a Set and no
  // building is named twice.
  ford.built = [...new Set([...ford.built!, 'fort2', 'dwell3'])];
  // Takes the first five entries of the people's list, so the order of that list decides who
  // defends the town.
  const units = unitsOf(ford.faction!).slice(0, 5);
  // Each kind comes in a number worth about 2800: one that costs 70 stands 40 strong, one that
  // costs 900 comes as 3. Five kinds make about 14000 in all. Raising the 2800 strengthens the
  // garrison and the lord together, since both are built from this list.
  const army = units.map(([unit]) => [unit, Math.round(2800 / UNITS[unit]!.cost)] as const);
  // With a lord in the town these stacks stand there twice, once as the garrison and once as his
  // own army, so taking the town means beating about double the sum above.
  s.garrison(ford, ...army);
  // Its lord stays behind his walls; the other neighbour comes out.
  if (hasLord)
    s.doc.heroes.push({ owner: 1, hid: null, ...MapData.entry(ford)!, patrol: 1, xp: 8000, army: s.army(...army) });
  return ford;
}
/**
 * Names seat 1's town for the script and returns that same town, not a copy. Without a `name` the
 * spread adds nothing and the town keeps the one it was made with. Plans use it where a script
 * sends somebody out from the foe's town, as in `! come drums gunner 22 works`.
 */
const foe = (s: Sketch, tag: string, name?: string): MapObject =>
  Object.assign(townOf(s, 1), { tag, ...(name && { name }) });

/**
 * The key is the mission's id and has to begin with the id of its campaign, because drawMission
 * finds the campaign by that prefix. Variables cross from plan to plan: `debt` is set in nabat1
 * and asked for in nabat2, `wheels` is set in nabat2 and asked for in nabat3. Before renaming a
 * variable or reusing its name, search the whole campaign and not only the plan at hand.
 */
const plans: Readonly<Record<string, Plan>> = {
  // ── The League: everything is counted ──
  nabat1: {
    foes: ['barrows'],
    seed: 21,
    neutrals: 'weak',
    scenes: `
event day 1 -> start
event day 5 -> offer
event day 7 repeat -> rent
event day 10 -> thieves
event arrive thieves -> robbed
event defeat thieves -> caught
event visit stall1 -> stall1
event visit stall2 -> stall2
event visit stall3 -> stall3
event res gold 30000 -> enough

@start
# Кассовый день
agata: Добрый день, мы открылись! В казне десять тысяч, а колокольня просит ремонта.
agata: За рекой ворочаются мёртвые. Воевать с ними стоит тридцать тысяч. Скидок на войну не бывает, я узнавала.

agata: У нас три точки по дороге: рынок, ярмарка и таверна. Зайду, повешу вывеску, и каждый понедельник будет приходить выручка.
! goal gold Собрать 30 000 золотых разом
! goal stalls Обойти три точки: рынок, ярмарку и придорожную таверну
! goal spend Не тратить последнее: копи, ратуша и рынок приносят больше, чем войско

@offer
# Выгодное предложение
«Ростовщик»: Пять тысяч сейчас. Вернёте потом, чем-нибудь хорошим.
? Брать?
* Взять деньги. -> debt
* Свои считаем, чужие нет. -> clean

@debt
! give me gold 5000
! set debt 1
agata: Подписала не читая. То есть читала, но очень быстро.

@clean
! set debt 0
agata: Ростовщик поклонился. Низко, как кланяются тем, кто ещё придёт.

@stall1
! add stalls 1
! give me gold 800
agata: Рынок наш! Вывеска «Всё, кроме войны». Войну допишем, когда завезут.
! if stalls >= 3 -> chain

@stall2
! add stalls 1
! give me gold 800
agata: На ярмарке мне продали карту ярмарки. Хорошие люди, берём в долю!
! if stalls >= 3 -> chain

@stall3
! add stalls 1
! give me gold 800
agata: В таверне обещали рассказывать про нас только хорошее. За отдельную плату, правду!
! if stalls >= 3 -> chain

@chain
! done stalls
agata: Три вывески! Теперь это не лавка, а сеть. Следите за понедельниками!

@rent
! if stalls >= 3 -> rent3
! if stalls >= 1 -> rent1

@rent3
! give me gold 3500
agata: Понедельничная выручка: три тысячи пятьсот! Не за что, приходите ещё!

@rent1
! give me gold 1000
agata: Выручка: тысяча. Были бы все три точки, звенело бы громче!

@thieves
# Ночные покупатели
«Сторож»: Лихие люди идут к городу. С мешками. Пустыми.
agata: Пустой мешок, это намерение! Перехватить по дороге, или распишемся в убытках.
! march thieves home 5
! goal thieves Перехватить лихих людей раньше, чем они дойдут до города

@robbed
! take me gold 4000
! drop thieves
! done thieves
agata: Минус четыре тысячи. Чек они, кстати, оставили. Воспитанные.

@caught
! give me gold 2500
! done thieves
agata: В мешках нашлось чужое. Хозяев не нашлось. Оприходовать!

@enough
# Тридцать тысяч
agata: Сошлось! До монеты! Кто-нибудь, позвоните в колокол.
Колокол прозвонил сам. За рекой зажглись огни, и считать их никто не взялся.
! done gold
! finishGame win
`,
    more: (s, home) => {
      home.tag = 'home';
      // The stalls lie at 0.22, 0.42 and 0.6 of the way with shifts of 7, -8 and 6, so the player
      // has to cross the line between the homes to collect them and goes deeper towards the foe
      // with each one.
      mark(s, 'marketplace', 'stall1', 0.22, 7);
      mark(s, 'fair', 'stall2', 0.42, -8);
      mark(s, 'inn', 'stall3', 0.6, 6);
      // The band stands at three quarters of the way until day 10, when the script sets it
      // marching. It then ends in one of two ways: beaten, it brings 2500 gold; arrived, it takes
      // 4000 and is dropped from the map. Both close the goal, so the difference for the treasury
      // is 6500. It can also be beaten before it sets out, which gives the same reward.
      mark(s, 'monster', 'thieves', 0.75, -6, { unit: 'bandits', count: 45, max: 45, mood: 'hostile' });
    },
  },
  nabat2: {
    foes: ['barrows'],
    seed: 34,
    scenes: `
event day 1 -> start
event day 2 -> go
event day 9 -> second
event day 12 -> wheels
event arrive obox -> home1
event arrive saltobox -> home2
event defeat obox -> lost
event defeat saltobox -> lost
event visit inn -> inn
event defeat toll -> toll

@start
# Два обоза
agata: Один обоз везёт зерно, другой соль. Возчики храбрые, если рядом кто-нибудь храбрее.
agata: Они сами найдут дорогу. Нам остаётся, чтобы дорога не нашла их.
! goal obox Дождаться, пока оба обоза дойдут до заставы
! goal toll Разогнать сборщиков дорожной пошлины
! goal foe Не подпускать врага к дороге

@go
! march obox gate 2
«Старший возчик»: Трогаем! Если что, мы в кустах, вы нас не видели.

@second
! march saltobox gate 2
«Возчица»: Соль поехала! Под дождём мы легче, зато обиднее.

@wheels
# Колесо
«Старший возчик»: Колесо сказало «хрусь». Есть другое, но оно у соседей и под соседями.
? Что делать?
* Десять брёвен на новые колёса. -> wood
* Докатят на трёх. -> three

@wood
! take me wood 10
! set wheels 1
«Старший возчик»: Вот это колесо! Жалко на нём ездить. Поехали.

@three
! set wheels 2
! take me gold 1500
agata: Докатили. Полторы тысячи рассыпалось по дороге, её теперь зовут Золотой.

@inn
# Придорожное
agata: Накормить возчиков стоит тысячу. Голодные возчики едут так же, но громче.
! take me gold 1000
! add fed 1

@toll
# Пошлина
! done toll
! give me gold 3000
agata: Они брали пошлину за проезд мимо пошлины! Изящно. Изъять и запомнить.

@lost
agata: Это же наш обоз! Кто это сделал? Я? Списать. Нет, не списать.
! finishGame lose

@home1
! add arrived 1
«Старший возчик»: Зерно на месте! Колёса почти. Распишитесь.
! if arrived >= 2 -> home

@home2
! add arrived 1
«Возчица»: Соль дошла. Дождя было два, пудов стало меньше, а характеру больше.
! if arrived >= 2 -> home

@home
# Дошли
! done obox
! if fed >= 1 -> thanks
! go settle

@thanks
«Старший возчик»: А это вам. Сняли с кого-то по дороге, он не возражал. Спасибо за щи!
! give me art doublecoin
! go settle

@settle
! if debt = 1 -> debt
agata: Хлеб будет, и солёный. Теперь пусть приходят.
! finishGame win

@debt
Ростовщик ждал у ворот и забрал каждый десятый мешок. Был вежлив.
agata: Вот что бывает, когда быстро читаешь.
! finishGame win
`,
    more: (s) => {
      // The grain train belongs to seat 0 and is friendly, so the player escorts it instead of
      // commanding it. It waits near home at 0.12 and leaves on day 2. `max` equals `count` here,
      // unlike in the editor's guard panel, which writes three times the count.
      mark(s, 'monster', 'obox', 0.12, 5, {
        unit: 'saltcamels',
        count: 40,
        max: 40,
        mood: 'friendly',
        owner: 0,
        name: 'Обоз с зерном',
      });
      // The second train starts from the other side of the line and leaves on day 9, a week after
      // the first. The road therefore has to be kept open twice, and a foe who is let through
      // after the first arrival can still lose the game for the player.
      mark(s, 'monster', 'saltobox', 0.1, -6, {
        unit: 'saltminers',
        count: 60,
        max: 60,
        mood: 'friendly',
        owner: 0,
        name: 'Обоз с солью',
      });
      // Both marches aim at this outpost. At 0.62 it lies nearer to the foe than to the player's
      // home, so the trains have to pass the toll men, who stand at 0.45.
      mark(s, 'outpost', 'gate', 0.62, 3);
      mark(s, 'inn', 'inn', 0.3, -4);
      mark(s, 'monster', 'toll', 0.45, 6, { unit: 'landsknechts', count: 26, max: 26, mood: 'hostile' });
    },
  },
  nabat3: {
    foes: ['barrows', 'barrows'],
    seed: 47,
    w: 72,
    neutrals: 'strong',
    scenes: `
event day 1 -> start
event day 3 -> carter
event day 5 -> soup
event day 8 -> first
event day 12 -> knock
event day 15 -> second
event day 19 -> flag
event day 22 -> done
event lost home -> lost

@carter
! if wheels = 1 -> wheels
! if wheels = 2 -> trail

@wheels
# Те самые колёса
«Старший возчик»: Колёса ваши до сих пор круглые! Я проверил все, по дороге сюда. Долг везу.
! give me wood 10
agata: Вернул десять брёвен! Записывайте: честный человек, одна штука.

@trail
# Золотая дорога
agata: Помните полторы тысячи, что рассыпались с телеги? Там теперь торгуют! Место бойкое, за вход берут в нашу пользу!
! give me gold 1000

@start
# Набат
Колокол звонит с четверга. Звонарь просил передать, что он бы и рад остановиться, но там идут.
agata: Двадцать один день. Потом кончится багровая луна, и мёртвые уйдут досыпать.
! goal hold Удержать город до двадцать второго дня

@soup
# Котёл на стене
«Повариха»: Варю на троих, едят тридцать! Или давайте крупу, или давайте осаду покороче!
? Чем помочь?
* Купить крупы на всю стену: полторы тысячи. -> feed
* Ввести талоны. -> coupons

@feed
! take me gold 1500
! give me unit militia 30
agata: Накормили стену, и стена выросла! На тридцать человек! Лучшее вложение недели!

@coupons
! give me gold 500
«Повариха»: Талоны сварила. Солоно вышло, от печати. Зато съели всё.

@knock
# Стучат снизу
По ночам из погреба стучат. Вежливо: три раза, потом ждут.
? Что сделать?
* Постучать в ответ. -> answer
* Поставить на погреб бочку. -> barrel

@answer
! set knocked 1
Внизу помолчали. Потом спросили, который час. Услышали ответ, поблагодарили и до утра не стучали.
agata: Приятные люди. То есть… соседи снизу.

@barrel
! set knocked 0
Бочка всю ночь подпрыгивала. К утру в ней оказалось масло.
! give me gold 800

@flag
# Белый флаг
На башне вывесили простыню: сушится. С той стороны обрадовались и прислали условия сдачи.
agata: Условия хорошие. Жаль, простыня мокрая. Ответьте: рассмотрим, когда высохнет!
! if knocked = 1 -> below

@below
Снизу постучали три раза и просунули под дверь кошелёк. «За время. Хорошее у вас время, точное».
! give me gold 2500

@first
# Неделя
makosha: Откройте, мы за своими. — Тут нет ваших. — А под мостовой?
agata: Под мостовой канализация! Я смету подписывала!
! add heard 1

@second
# Две недели
Нашли старую смету. Под мостовой и правда курган, вычеркнут карандашом, потому что не сходилось.
? Сказать горожанам?
* Сказать. -> truth
* После войны. -> later

@truth
! set truth 1
agata: Люди помолчали и пошли на стену. Уже не орать, а смотреть.

@later
! set truth 0
agata: Сначала баланс, потом совесть. Так записано. Я сама записала.

@done
# Двадцать второй день
Мёртвые постояли под стеной, сняли шлемы и ушли. Последний оглянулся на мостовую.
! done hold
! finishGame win

@lost
agata: Ключи от города сданы. По описи.
! finishGame lose
`,
    // A siege that is won by time: day 22 closes the goal and the game, whatever else has been
    // done. Day 3 looks back at nabat2 through `wheels`: 1 gives back the 10 wood that were spent
    // on new wheels there, 2 gives 1000 gold. Of the choices made here, `truth` is read in nabat4,
    // while `knocked` is settled within this plan, when day 19 pays 2500 gold for an answer of 1.
    more: (s, home) => {
      // These buildings are added to whatever the town already has, and some may now be named
      // twice; drawMission adds 'fort2' and 'hall2' again from the third mission on. That does no
      // harm, because it passes the list through a Set after `more` has run.
      Object.assign(home, { tag: 'home', built: [...home.built!, 'fort2', 'hall2', 'market', 'dwell3', 'guild1'] });
      // The tag given on the line before is what this condition points to, and `event lost home`
      // in the script names it too. If the tag is changed, all three have to change together.
      s.lose({ kind: 'keep', tag: 'home' });
    },
  },
  nabat4: {
    foes: ['barrows'],
    seed: 58,
    w: 72,
    scenes: `
event day 1 -> start
event visit digger -> digger
event visit bells -> bells
event res salt 9 -> salt
event visit prince repeat -> prince
event defeat watch -> blood
event visit border1 repeat -> border1
event visit border2 repeat -> border2
event visit border3 repeat -> border3
event visit cousin repeat -> cousin
event visit post1 repeat -> post1
event visit post2 repeat -> post2
event visit post3 repeat -> post3
event visit post4 repeat -> post4
event res ore 50 -> slabs

@start
# Без единого выстрела
agata: Я иду к их князю. С бухгалтерией. Если считать вместе, может выйти меньше убитых.
agata: С пустыми руками к покойнику не ходят. Соль на поминки, список имён и колокольчик, чтобы услышал.
! goal salt Иметь с собой девять пудов соли
! goal digger Взять список имён у старого могильщика
! goal bells Выпросить колокольчик в песенном кругу
! goal talk Прийти с тремя подарками к могильному камню у чужого города
! goal clean Дозорных у дороги лучше обойти

@digger
# Могильщик
«Могильщик»: Девяносто имён, по алфавиту. Сам закапывал, сам скучал.
agata: Почём? — Так бери. Только вслух прочти, когда дойдёшь.
! add gifts 1
! done digger

@bells
«Запевала»: Колокольчик? От коровы. Корова не против, она сама теперь там.
! add gifts 1
! done bells

@salt
! add gifts 1
! done salt
agata: Девять пудов! Столько соли вместе съесть, и уже не враги. Так говорят те, кто её продаёт.

@blood
! add blood 1
agata: Ну вот. А ведь я несла пирог.

@slabs
! set slabs 1
! if seated < 1 -> heap
! done slabs
agata: Пятьдесят мер камня! Девяносто плит, и десять про запас. Нет. Ровно девяносто. Запас сдать обратно!

@heap
agata: Камня полный двор. Пригодится. Камень всегда кому-нибудь пригождается.

@prince
! if post = 1 -> after
! if signs >= 3 -> ready
! if seated = 1 -> wait
! if gifts >= 3 -> sit
makosha: Рано пришла. — С пустыми руками, бабушка. — Вот и я говорю, рано.

@sit
# Князь
makosha: Ты пришла. — Она пришла, бабушка. — Тогда садись, считать будем.
makosha: Под вашей мостовой девяносто наших. Вы по ним на рынок ходите.
! set seated 1

makosha: Ты-то согласна. А твои? — Какие? — Кто у межи живёт. Мириться им, не тебе.
agata: Три подписи! С живых! Это дороже, чем с мёртвых, но попробуем.
! goal signs Собрать подписи под миром в трёх деревнях у межи: Прибыльное, Убыточное и Нулевое
! if slabs = 1 -> none
! goal slabs Запасти 50 мер руды и камня: девяносто плит с именами

@after
makosha: Письма разнесла? — Разношу, бабушка. — Иди, иди. Камень тут постоит, он обещал.

@ready
! if slabs = 1 -> talk
makosha: Подписи вижу. А девяносто плит? Под мостовой лежали без имён, хватит.

@wait
makosha: Подписи где? — Собираю, бабушка. — Собирай. Князь полежит, он привык.

@border1
! if seated < 1 -> market
! if border1 = 1 -> none
! set border1 1
«Староста Прибыльного»: Мир выгодный? Тогда с вас мост. Старый мы продали, он мешал покупателям.
? Чем заплатить за подпись?
* Десять брёвен, и мост ваш. -> bridge
* Две тысячи, и стройте сами. -> fee

@bridge
! take me wood 10
! set bridge 1
agata: Мост записан в подарки! Впервые завожу такую графу!
! go signed

@fee
! take me gold 2000
«Староста Прибыльного»: Приятно, когда всё понятно.
! go signed

@border2
! if seated < 1 -> market
! if border2 = 1 -> none
! if cousin = 2 -> calf
! if cousin = 1 -> kin
! set cousin 1
«Староста Убыточного»: Подпишем даром, если двоюродный не против. Он на том погосте, у чужого города. Сходите спросите.
agata: Спросить покойного, согласен ли он на мир с покойными. Дожила. То есть… ладно.
! goal cousin Спросить двоюродного на погосте у чужого города

@kin
«Староста Убыточного»: Двоюродный что сказал? Ничего? Это он умеет. Вы поближе подойдите.

@calf
! set border2 1
«Староста Убыточного»: Отелилась! Пеструха! Подписываю обеими руками: за себя и за него. Отнесёте ему молока?
agata: Доставка бесплатно. И не спрашивайте почему.
! go signed

@cousin
! if cousin = 1 -> asks
Погост тихий. Один бугорок чуть выше других: привстал и слушает.

@asks
! set cousin 2
! done cousin
«Двоюродный»: Мир? Можно и мир. Ты мне одно скажи: корова отелилась?
agata: Уточню. Это первый вопрос за всю войну, ради которого не жалко дороги!
! goal calf Узнать в Убыточном, отелилась ли корова

@border3
! if seated < 1 -> market
! if border3 = 1 -> none
! if signs < 2 -> first
! set border3 1
«Староста Нулевого»: Эти двое подписали? Ну, раз они. А что мы с этого мира имеем?
? Что ответить?
* Тишину. Сто процентов. -> percent
* Ничего. И они ничего. Поровну. -> equal

@percent
«Староста Нулевого»: Сто хорошо. У нас пока ноль, но стабильный.
! go signed

@equal
«Староста Нулевого»: Поровну у нас ещё никто не делил. Дайте посмотреть на этого человека. А, это вы.
! give me xp 1000
! go signed

@first
«Староста Нулевого»: А кто ещё подписал? Не все? Вот и мы пока не все. Покажете две подписи, будет третья.
! goal zero Показать в Нулевом две подписи

@market
«Староста»: На рынок? Рынок в городе. У нас межа, тут только стоят и смотрят.

@signed
! add signs 1
! if signs >= 3 -> signs

@signs
! done signs
! done calf
! done zero
agata: Три подписи! Одна с мостом, одна с коровой, одна с вопросом. К князю!
! goal back Вернуться к могильному камню с подписями

@none

@talk
# Князь
! done back
! take me ore 50
agata: Двоюродному из Убыточного: отелилась. И молоко, вот. — Пеструха? — Пеструха. — А говорили, зря лежу.
! go list

@list
Агата прочла список вслух. Читала долго и ни разу не сказала «итого».
! take me salt 9
! done talk
! if blood >= 1 -> cold
! if truth = 1 -> warm
agata: Девяносто. Я не знала. То есть видела, карандашом.
makosha: Вот и мы видим. Встретимся у брода, внучка. Не со зла.
! go letters

@warm
agata: Мы знаем. Мы сняли мостовую. Люди принесли цветы, с чеком, но принесли.
makosha: Тогда у брода бейтесь вполсилы. И мы вполсилы. А летописцам не скажем.
! set mercy 1
! go letters

@cold
makosha: У тебя на сапоге наш дозорный. Иди. У брода договорим. И почту захвати, она не виновата.
! go letters

@letters
# Почта с того света
makosha: Раз всё равно идёшь. Девяносто писем. — Кому? — Кому не успели. Там на конвертах: «трактир», «учителю», «на мельницу».
agata: Доставка почты по тарифу… Давайте сюда. Какой тариф.
! set post 1
! goal post Раздать письма: в придорожную таверну, старому учителю, на мельницу

@post1
! if post < 1 -> none
! if post1 = 1 -> none
! set post1 1
«Трактирщица»: Муж пишет. «Деньги под третьей ступенькой, а вторую почини, я об неё и того». Вторую! Двадцать лет на неё ругаюсь!
! give me gold 2500
! go handed

@post2
! if post < 1 -> none
! if post2 = 1 -> none
! set post2 1
«Учитель»: Ученик сдал сочинение. С опозданием в сорок лет. Ошибок две, и обе я ему сам когда-то объяснял неверно.
! give me xp 1500
! go handed

@post3
! if post < 1 -> none
! if post3 = 1 -> none
! set post3 1
«Мельник»: Дед пишет: «Не мели быстрее, чем едят». Это он мне. Или мельнице. Прочту ей вслух.
! give me wood 10
! go handed

@handed
! add handed 1
! if handed >= 3 -> last

@last
! done post
agata: Одно осталось. Адрес: «Почтовая станция, до востребования, девочке со счётами».
! goal own Забрать последнее письмо на почтовой станции

@post4
! if handed < 3 -> horses
# До востребования
! done own
«Здравствуй, внучка. Счёты мои у тебя, слышу, как щёлкают. Складывай что хочешь. Только где люди, плюс сразу не ставь, сперва посмотри на них».
agata: …Марку я оплачу.
! finishGame win

@horses
«Почтмейстер»: Лошади есть, писем нет. Обычно наоборот.
`,
    // The plot runs in stages that meet at one stone: three gifts, then three signatures and 50
    // ore, then three letters and a last one. The stages are kept in variables (`gifts`, `seated`,
    // `signs`, `post`, `handed`), and the places may be visited early, so their scenes test the
    // stage before they give anything. Of the results, `bridge`, `signs` and `mercy` are read in
    // nabat5.
    more: (s) => {
      mark(s, 'barrowstone', 'prince', 0.8);
      // Answers only between two visits to border2. The village sets `cousin` to 1, the graveyard
      // turns 1 into 2, and the village then signs. Coming here first finds `cousin` unset and
      // changes nothing, so the player cannot skip the village.
      mark(s, 'graveyard', 'cousin', 0.86, 9);
      village(s, 'post1', 'Трактир «Вторая ступенька»', 0.6, 12, 'inn');
      mark(s, 'oldteacher', 'post2', 0.2, 18);
      mark(s, 'mill', 'post3', 0.5, -18);
      mark(s, 'stable', 'post4', 0.12, -9);
      // The simplest of the three signatures: it is bought with 10 wood or 2000 gold. The choice
      // is remembered beyond this mission, as paying with wood sets `bridge`, and nabat5 answers
      // that with 16 guards on day 4.
      village(s, 'border1', 'Прибыльное', 0.3, 15);
      village(s, 'border2', 'Убыточное', 0.22, -14);
      village(s, 'border3', 'Нулевое', 0.55, -15);
      mark(s, 'oldteacher', 'digger', 0.35, -13);
      mark(s, 'campsong', 'bells', 0.45, 14);
      mark(s, 'monster', 'watch', 0.62, 2, { unit: 'rustman', count: 20, max: 20, mood: 'wary' });
    },
  },
  nabat5: {
    foes: ['barrows', 'barrows'],
    seed: 73,
    w: 72,
    scenes: `
event day 1 -> start
event day 4 -> border
event day 8 -> answer
event capture ford -> took
event defeat elder -> beaten
event visit table repeat -> table
event day 22 -> night
event day 1 repeat -> tick

@start
# [ford] Брод семи лун
agata: Семь лун в одну ночь, и брод по колено. Сдачи сегодня не даём.
! goal ford Взять город Семилунье, который стоит у брода
! if mercy = 1 -> mercy
! goal elder Победить воеводу Бортника Седого

@mercy
С той стороны подняли белую тряпку. Не сдаются: показывают, где мелко.
! give me gold 4000
! goal table Когда брод будет взят, прийти к могильному камню и подвести итог

@border
! if bridge = 1 -> bridge
! if signs >= 3 -> thanks

@bridge
«Староста Прибыльного»: По вашему мосту удобно ходить на войну! Мы тут сходили. Куда вставать?
! give me unit guard 16

@thanks
«Староста Нулевого»: Мы посчитали, сколько имеем с тишины. Оказалось, три тысячи. Вот, половина ваша. Поровну, как вы сказали.
! give me gold 1500

@answer
# С того берега
makosha: Пришли. — Пришли, бабушка. — Ну, с богом. — С каким? — С их. Наш спит.

@took
# [ford] Семилунье
! set took 1
! done ford
agata: Город взят, опись приложена. Осталось то, чего в описи нет.
! if beaten = 1 -> won

@beaten
! set beaten 1
! done elder
«Бортник»: Сорок лет водил. — Тридцать восемь. — Вот и отдохну два года.
! if took = 1 -> won

@table
! if summed = 1 -> none
! if took < 1 -> early
! if mercy = 1 -> peace
makosha: Не за тем столом сидим, внучка. Сперва с Бортником договори.

@early
makosha: Сперва брод, потом разговоры. — Порядок такой? — Привычка.

@peace
! set summed 1
# Итог
agata: С вашей стороны девяносто. С нашей сорок один. Я складываю и не могу поставить плюс.
makosha: И не ставь. Оставь место.
! go won

@won
! set ready 1
! if moons = 1 -> end
agata: Подсчитано, подписано, а луны не готовы! Держим товар до двадцать второго дня!
! goal night Удержать Семилунье до ночи семи лун, двадцать второго дня

@night
# [ford] Ночь семи лун
! set moons 1
Семь лун вышли разом, и каждая осветила свою сторону монеты.

@tick
! if moons < 1 -> none
! if ready < 1 -> none
! mine ford -> end

@none

@end
# [ford] Победа
Лига победила. Это записано на чеке, на камне и на вывеске новой лавки у брода.
! finishGame win
`,
    more: (s) => {
      lastTown(s);
      // A second road to victory for those who have `mercy` at 1. The visit is sent away while
      // `took` is below 1, and after the sum has been drawn `summed` stops it from running again.
      // Without `mercy` the scene points back to the elder.
      mark(s, 'barrowstone', 'table', 0.75, 6);
      // The elder belongs to seat 2, so he is placed from that seat's town and not from the ford.
      // His tag is what `event defeat elder` waits for. A patrol of 3 keeps him near home, which
      // lets the player choose when to meet him.
      s.hero(2, 'bortnik', townOf(s, 2).c + 2, townOf(s, 2).r + 3, {
        tag: 'elder',
        xp: 14000,
        patrol: 3,
        army: s.army(['rustman', 60], ['gravehound', 34], ['crone', 16], ['chariot', 6]),
      });
    },
  },

  // ── The barrows: the dead correct whoever speaks ──
  tys1: {
    foes: ['league'],
    seed: 83,
    scenes: `
event day 1 -> start
event risen 30 -> first
event risen 100 -> all
event visit grave1 -> grave
event visit grave2 -> grave
event visit grave3 -> grave
event defeat surveyors -> surveyors

@start
# Перекличка
makosha: Вставайте, родные. — Какой век? — Уже другой. — Тогда ещё полежим.
makosha: Кто пал, того курган помнит. Бейтесь, хороните, поднимайте. Мне нужны сто.
! goal rise Поднять из Большого кургана в городе 100 павших: бой за боем, неделя за неделей
! goal graves Разбудить тех, кто лег отдельно: три могильных камня
! goal surveyors Прогнать землемеров с погоста
! give me unit shade 40

@first
# Тридцать
«Дружинник»: Тридцать нас. — Тридцать один. — Это ты себя два раза посчитал. — Я и умер два раза.

@grave
! add graves 1
! give me unit shade 15
! if graves = 2 -> grave2
! if graves >= 3 -> grave3
makosha: Подъём. — Мы отдельно лежим. — Почему? — Мы не разговариваем. — Со всеми? — С женой.

@grave2
makosha: И ты отдельно? — Я с видом на реку лежу. — Реку отвели. — Когда? — Лет триста. — То-то я думаю, тихо.

@grave3
makosha: Вставай, жена твоя зовёт. — Которая не разговаривает? — Она. — Что сказала? — Ничего. — Узнаю. Иду.
! go apart

@apart
! done graves
! give me unit gravehound 8
makosha: Все отдельные встали. Стоят отдельно.
! if all = 1 -> end

@surveyors
# Землемеры
! done surveyors
! set surveyors 1
«Землемер»: Тут по плану рынок! — А по факту мы. — Мы факт в план не закладывали!
makosha: Рулетку оставили. — Длинная. — Как раз до дому дойти и вернуться.
! give me gold 2000

@all
# Все
! done rise
! set all 1
makosha: Узелок к узелку. Сто. Один лишний. — Это я, бабушка, просто посмотреть.
! if graves >= 3 -> end
makosha: А отдельные? — Лежат. — Сходим. Без них не сто, а «почти».

@whole
makosha: И отдельные пришли. — Мы мимо шли. — Все пятьдесят? — Тропа узкая.
! set whole 1
! go off

@end
! if surveyors = 1 -> whole
! go off

@off
makosha: Теперь пойдём читать, что про нас написали. — Плохое? — Стёртое.
! finishGame win
`,
    more: (s, home) => {
      home.built = [...home.built!, 'barrow1', 'dwell3'];
      // The barrow begins with 21 in it instead of being empty, so there is something to raise
      // before the first battle. These are the two kinds the story itself hands out or names most
      // plainly: rusted men and shades.
      home.barrow = [
        { unit: 'rustman', count: 9 },
        { unit: 'shade', count: 12 },
      ];
      mark(s, 'barrowstone', 'grave1', 0.2, 8);
      mark(s, 'barrowstone', 'grave2', 0.35, -8);
      mark(s, 'barrowstone', 'grave3', 0.55, 9);
      mark(s, 'monster', 'surveyors', 0.42, 2, { unit: 'landsknechts', count: 18, max: 18, mood: 'hostile' });
    },
  },
  tys2: {
    foes: ['league'],
    seed: 96,
    w: 72,
    scenes: `
event day 1 -> start
event visit one -> one
event visit two -> two
event visit three -> three
event visit mason repeat -> mason
event defeat scribes -> scribes
event res ore 45 -> slabs
event defeat wipers1 -> met1
event defeat wipers2 -> met2
event defeat wipers3 -> met3
event arrive wipers1 -> wiped1
event arrive wipers2 -> wiped2
event arrive wipers3 -> wiped3

@start
# Три камня
makosha: Стёрли имена. Кто стёр? — Победители. — А кто победил? — Кто стёр.
! goal names Прочитать три могильных камня на ощупь

@one
# Первый камень
makosha: Б… Бортник. — Седой? — Тогда ещё рыжий.
! add names 1
! if names >= 3 -> all

@two
# Второй камень
makosha: Здесь Вьюн. — А почему с ошибкой? — Он сам и резал, заранее.
! add names 1
! if names >= 3 -> all

@three
# Третий камень
Поверх имени вырезано: «Агата Безменова, оптом». Буквы свежие, злые и ровные.
makosha: А под ними? — Под ними я, бабушка. Ты меня так и не дозвалась.
! set sister 1
! add names 1
! if names >= 3 -> all

@all
# Чья рука
makosha: Трое. Нитка держит. А резал кто? — Каменщик, на ярмарке. — Живой? — Пока дорого берёт.
! done names
! goal mason Найти каменщика на ярмарке
! goal scribes Отобрать у писарей список того, что ещё велено стереть
! goal slabs Запасти 45 мер руды и камня на новые плиты
! if slabs = 1 -> have

@have
! done slabs

@slabs
! set slabs 1
! done slabs
makosha: Камня довольно. — На всех? — На тех, кто помещается. Остальные подвинутся.
! if heard = 1 -> ask

@ask
! if list = 1 -> end

@scribes
! set list 1
! done scribes
«Писарь»: Это не мы стёрли, это чернила кончились! — А зубило зачем? — Для запятых.
! if heard = 1 -> end

@mason
! if names < 3 -> closed
! if heard = 1 -> wait
# Каменщик
«Каменщик»: Режу, что закажут. Закажут стереть, сотру. Закажут вернуть, верну. Пять тысяч.
? Что сказать ему?
* Вот деньги. Режь глубже. -> pay
* Дай зубило, сами. -> chisel

@closed
«Каменщик»: Обед. Приходите, когда знаете, что резать.

@wait
«Каменщик»: Список-то принесли? Мне буквы нужны, а не чувства.

@pay
! take me gold 5000
! set names2 2
! set heard 1
! done mason
makosha: Глубже. — На сколько? — На тысячу лет. Дальше мы сами.
! if list = 1 -> end

@chisel
! set names2 1
! set heard 1
! done mason
makosha: Криво выходит. — Зато своё. — Вот и режь.
! if list = 1 -> end

@end
! if slabs < 1 -> bare
! if cut = 1 -> none
! set cut 1
# Имена
Вечером у трёх камней стояла очередь. Каждый трогал своё имя и отходил молча, а один вернулся и потрогал ещё раз.
makosha: Внизу место осталось. — Подо что? — Под строчку. Одну на всех.
? Что вырезать под именами?
* «Победили». -> victors
* «Пришли». -> comers

@none

@victors
! set carved 1
makosha: «Победили». — А кого? — Кто прочтёт, тот и проиграл.
! go cleaners

@comers
! set carved 2
makosha: «Пришли». — И всё? — А ты попробуй не прийти, когда зовут.
! go cleaners

@cleaners
# Чистильщики
«Писарь»: Из Лиги вышли три артели. По одной на камень. Зубила казённые, обеда не дали, злые.
makosha: Много их? — Много. — А нас трое. — Трое, бабушка. Зато мы никуда не торопимся.
! come wipers1 landsknechts 20 offices Первая артель
! come wipers2 landsknechts 24 offices Вторая артель
! come wipers3 landsknechts 28 offices Третья артель
! march wipers1 one 4
! march wipers2 two 4
! march wipers3 three 4
! goal guard Перехватить три артели чистильщиков, пока они не дошли до камней

@met1
! add met 1
makosha: Зубила отдали сами. — Сами? — Мы рядом встали и помолчали.
! if met >= 3 -> stand

@met2
! add met 1
«Артельщик»: Нам сказали, тут никого! — А мы и есть никого. Проходи, внучек, садись.
! if met >= 3 -> stand

@met3
! add met 1
makosha: Этот читать умеет. — Прочёл? — До середины. Потом свою фамилию нашёл.
! if met >= 3 -> stand

@wiped1
! drop wipers1
! add met 1
! add wiped 1
! take me ore 8
makosha: Бортника стёрли. — Опять? — Садись, Седой, второй раз быстрее режется.
! if met >= 3 -> stand

@wiped2
! drop wipers2
! add met 1
! add wiped 1
! take me ore 8
makosha: Вьюна стёрли. — А ошибку? — Ошибку оставили. Пиши вокруг.
! if met >= 3 -> stand

@wiped3
! drop wipers3
! add met 1
! add wiped 1
! take me ore 8
makosha: Третий стёрли. — Больно? — Щекотно, бабушка. Режь уже.
! if met >= 3 -> stand

@stand
! done guard
! if wiped >= 1 -> leave
makosha: Все три стоят. — Ровно? — Как поставили. Вот и на дорогу нашлось, у артели в котле.
! give me gold 3000
! give me xp 1500
! go leave

@leave
makosha: Пойдёмте. Покажу, кто у нас корону взял.
! finishGame win

@bare
«Каменщик»: Имена есть, плит нет. На чём резать, на честном слове?
`,
    more: (s) => {
      // The stones are used twice. First they are visited and counted in `names`; later the bands
      // of cleaners march to them, the first to `one`, the second to `two`, the third to `three`.
      // They stand at 0.25, 0.5 and 0.72, so the three bands cannot all be met in one spot.
      mark(s, 'barrowstone', 'one', 0.25, 8);
      mark(s, 'barrowstone', 'two', 0.5, -9);
      // This stone also sets `sister`, whichever of the three is read last. Nothing in this plan
      // asks for it; tys3 does on day 6 and gives 30 shades.
      mark(s, 'barrowstone', 'three', 0.72, 6);
      // The mason turns visitors away until three names are read. His choice is kept in `names2`:
      // 2 for the 5000 gold, 1 for the chisel. Both let the story go on, and tys3 answers on day 4
      // with 1500 experience for the first and 2000 gold for the second.
      mark(s, 'fair', 'mason', 0.4, 14);
      mark(s, 'monster', 'scribes', 0.6, -12, { unit: 'poachers', count: 30, max: 30, mood: 'hostile' });
      foe(s, 'offices');
    },
  },
  tys3: {
    foes: ['throne', 'league'],
    seed: 105,
    w: 72,
    scenes: `
event day 1 -> start
event day 4 -> letters
event day 6 -> voice
event day 10 -> letter
event defeat keeper -> crown
event visit prince repeat -> prince
event visit road -> road
event visit court repeat -> court
event visit bridge repeat -> bridge
event visit smith repeat -> smith
event defeat bailiffs -> sent
event arrive bailiffs -> sealed

@letters
! if names2 = 2 -> deep
! if names2 = 1 -> crooked

@deep
# Глубокие буквы
makosha: Дождь прошёл, бабушка. — А буквы? — Стоят. — Мастер обещал тысячу лет. — Одна ночь уже есть.
! give me xp 1500

@crooked
# Кривые буквы
makosha: Писари приходили стирать. — Стёрли? — Прочесть не смогли, криво. — Вот и молодец, что сам резал.
! give me gold 2000

@voice
! if sister = 1 -> called

@called
# Из-под чужой надписи
makosha: Слышишь меня теперь? — Слышу, внучек. — Ты одна? — Нас там много лежало, под той «Агатой оптом». Скучно им.
! give me unit shade 30

@start
# Венец из корней
makosha: Корону князя положили под охрану. — Чью? — Тех, кто не спит. — Мы тоже не спим. — Мы лежим.
! goal crown Отобрать Венец из корней у увальней

@crown
# Венец
! done crown
! set crown 1
! give me art kurgancrown
! goal prince Вернуть Венец князю: его камень недалеко от родного города
«Увалень»: Берите. Он всё равно прорастает. — Куда? — В голову.
makosha: Тяжёлый. — Это думы. — Чьи? — Уже ничьи.

@road
makosha: Тут он проезжал. — Кто? — Князь. — Куда? — Сюда, внучек. Сюда и приехал.
! give me xp 800

@prince
! if horse = 3 -> rides
! if horse >= 1 -> afoot
! if crown = 1 -> home
makosha: Лежит без венца. — Мёрзнет? — Стесняется.

@home
# Князь
! done prince
Камень вздохнул и сел ровнее. Корни нашли землю, из которой их вынули.
makosha: Носил бы, княже. — Относил. Бери на дорогу, внучка, у меня свой нарос.
! set horse 1
makosha: Ещё чего, княже? — Коня. — Какого? — Сивого. Он на мельнице остался, воды боялся через мост идти.
! goal horse Найти княжеского коня у старой водяной мельницы

@afoot
makosha: Сел? — Сел. — А едет? — Куда? Коня-то нет.

@bridge
! if horse = 1 -> found
Вода шумит, колесо крутит. В воде чьё-то отражение, с гривой.

@found
! set horse 2
! done horse
makosha: Сивый! — И-го. — Чего хромаешь? — Подкову потерял. — Когда? — Он говорит, при дедушке. Нашем.
! goal shoe Подковать коня в кузне перемен: живым подковы не подходят

@smith
! if horse = 2 -> shod
«Кузнец»: Всё меняем! Это на то, то на это! Назад не меняем, назад дорого.

@shod
! set horse 3
! done shoe
«Кузнец»: Конь мёртвый, подкова вчерашняя, гвозди завтрашние. Сядет как влитая, если сегодня не шевелиться.
! goal rider Отвести коня к камню князя

@rides
! if summoned = 1 -> none
! set summoned 1
! done rider
makosha: Ну вот. Венец, конь. — Далеко поеду. — Куда? — Вон до той берёзы. И обратно, к ужину.
# Повестка
glafira: Князь коронован повторно и без разрешения. Ответчика ждут в трактире у большой дороги. Неявка считается явкой с опозданием.
? Что ответить?
* Сходим. Суд тоже люди. -> appear
* У нас лежачие. Пусть сами идут. -> stay

@none

@appear
! set court 1
makosha: Далеко? — До чужих огородов. — Тогда палку возьми. — Которую? — Любую, бабушка, там все кривые.
! goal court Явиться на суд в придорожную таверну по ту сторону земли

@stay
! set court 2
makosha: Приставы вышли. — Чего хотят? — Опечатать курган. — А мы изнутри откроем.
! come bailiffs mirrorman 18 office Приставы
! march bailiffs home 4
! goal bailiffs Встретить приставов раньше, чем они дойдут до города

@court
! if court = 1 -> hearing
«Трактирщик»: Зал под суд снят. Кого судят, ещё пишут. Щи будете?

@hearing
# Суд
«Судья»: Слушается дело о короне. Корона присутствует. Голова под ней признана вещественной.
? Чем оправдаться?
* Князь умер раньше указа. -> early
* Корона приросла. Пробуйте снять. -> grown

@early
! set verdict 1
«Судья»: Указ действует со вчера. Покойный действует с позапрошлого тысячелетия. Суд удаляется считать.
makosha: Долго они? — Лет двести. — Успеем домой.
! give me gold 3000
! done court
! finishGame win

@grown
! set verdict 2
Пристав потянул корону. Корона потянула пристава. Победила корона, со счётом один ноль.
makosha: Отпусти человека, княже. — Он первый. — Он на службе. — И я на службе.
! give me unit crone 5
! done court
! finishGame win

@sent
! done bailiffs
! give me gold 4000
«Пристав»: Печать у нас была! — Была. Хорошая. Мы ею теперь пироги клеймим.
! finishGame win

@sealed
! drop bailiffs
! done bailiffs
! take me gold 4000
«Пристав»: Опечатано! — Бумажкой? — Бумажкой! — Дай сюда, внучек из щели дует.
! finishGame win

@letter
# Письмо на гербовой
glafira: Венец признан казённым со вчерашнего дня. Похитители признаны родственниками. Просим определиться.
makosha: Складно. — Злая? — Усталая. Запомни её, внучек, она ещё права окажется.
`,
    more: (s, home) => {
      mark(s, 'monster', 'keeper', 0.55, 3, { unit: 'ogres', count: 18, max: 18, mood: 'fierce' });
      mark(s, 'barrowstone', 'prince', 0.14, 8);
      mark(s, 'graveyard', 'road', 0.4, -12);
      // The mill answers while `horse` is exactly 1. Visited before the prince has asked, it shows
      // a reflection and changes nothing; visited again later, it no longer matches and says the
      // same.
      mark(s, 'watermill', 'bridge', 0.42, 14);
      // A forge on cleared ground, so that there is room for it whatever the land had there. It
      // shoes the horse while `horse` is 2 and otherwise only talks, which keeps the errands in
      // order.
      village(s, 'smith', 'Кузня за погостом', 0.3, -16, 'changeforge');
      // The hearing takes place only for a player who chose to appear, with `court` at 1. It lies
      // at 0.74, towards the foe. Both pleas win: one with 3000 gold, the other with 5 crones.
      // They also set `verdict` to 1 or 2, and tys5 gives 3000 gold for either.
      mark(s, 'inn', 'court', 0.74, -7);
      // The goal of `! march bailiffs home 4`, needed when the player stays at home instead of
      // going to court.
      home.tag = 'home';
      // The bailiffs come out of this town: `! come bailiffs mirrorman 18 office`. Beaten, they
      // bring 4000 gold; arrived, they take 4000 and are dropped. The mission is won both ways, so
      // for a player who stays the choice is about money and not about losing.
      foe(s, 'office');
    },
  },
  tys4: {
    foes: ['forge'],
    seed: 118,
    w: 72,
    scenes: `
event day 1 -> start
event day 6 -> horn
event defeat smith -> fell
event capture pipe1 -> pipe
event capture pipe2 -> pipe
event capture pipe3 -> pipe
event risen 60 -> asleep
event day 18 -> themselves
event day 1 repeat -> night
event defeat drums -> silenced
event arrive drums -> woken

@start
# Та, что шумит
На погосте ставят трубу. Труба гудит в шесть, в два и в десять. Мёртвые ходят сонные.
makosha: Не спится? — Не спится. — И мне.
! goal smith Победить Прасковью Клёпаную
! goal pipes Занять три выездные кузни, которые стучат по ночам
! goal asleep Поднять из кургана 60 бессонных и посадить у тёплой стены

@pipe
! add pipes 1
! if pipes = 2 -> pipe2
! if pipes >= 3 -> pipes
makosha: Перестали стучать. — Слышишь? — Нет. — Вот и хорошо.

@pipe2
makosha: Вторая молчит. — А кузнец чего не уходит? — Ему тоже тихо. Двадцать лет, говорит, мечтал.

@asleep
! if asleep = 1 -> none
! done asleep
! set asleep 1
makosha: Шестьдесят. Сидят. — Спят? — Делают вид. — С этого все начинали.
! if smith = 1 -> check

@themselves
! if asleep = 1 -> none
makosha: Ещё идут. — Мы не звали. — А они не к нам. Они от гудка.
! go asleep

@check
! if pipes >= 3 -> last

@pipes
! done pipes
makosha: Все три молчат. — А что теперь гудит? — Это у тебя в голове, ты под трубой лежал.
! if smith = 1 -> last

@horn
# Гудок
praskovya: Граждане покойные! Производство временное! Лет на двести!
makosha: А вежливая. — Это громкая. — Вежливая, только громко.

@fell
! set smith 1
! done smith
praskovya: Ладно! Труба признана ошибкой! Ошибка признана трубой!
! if pipes >= 3 -> last
makosha: А кузни? — Стучат, бабушка. — Тогда ещё не тихо.

@last
! if asleep = 1 -> silence
makosha: Тихо. А спать некому, все ходят. — Бессонные, бабушка. Шестьдесят.

@silence
# Тишина
praskovya: Трубу снимем. А печь оставьте, там люди греются.
? Оставить печь?
* Пусть греются. -> warm
* Тишина так тишина. -> cold

@warm
! set stove 1
makosha: И наши погреются. — Нам незачем. — Посидишь рядом, вспомнишь зачем.
! go nights

@cold
! set stove 0
makosha: Стало тихо. — Слишком. — Привыкнешь, ты же умер.
! go nights

@nights
! set hush 1
makosha: Тишина приживается семь ночей. — А если стукнут? — Начнём сначала. Куда нам спешить?
! goal nights Семь ночей подряд держать все три кузни, чтобы ни одна не стукнула

@night
! if hush < 1 -> none
! mine pipe1 -> night2
! go knock

@night2
! mine pipe2 -> night3
! go knock

@night3
! mine pipe3 -> counted
! go knock

@knock
! if quiet < 1 -> none
! set quiet 0
makosha: Стучат! — Где? — Там, где не наши. Ночь не в счёт, считаем с первой.

@counted
! add quiet 1
! if quiet = 2 -> drums
! if quiet >= 7 -> dawn

@drums
! if drummed = 1 -> none
! set drummed 1
# Побудчики
«Побудчик»: Граждане спящие! Подъём! Кто не встал, тот встанет посмотреть, кто орёт!
makosha: С барабанами идут. — К нам? — К шестидесяти. Только задремали.
! come drums gunner 22 works Побудчики
! march drums home 4
! goal drums Перехватить побудчиков с барабанами по дороге к городу

@silenced
! done drums
! give me gold 2000
makosha: Барабан себе оставим. — Стучать? — Сидеть. Он тёплый.

@woken
! drop drums
! done drums
! set quiet 0
«Бессонный»: Я спал! — Спал. — Мне снилось, что я живой! — Ложись, досмотришь. Считаем с первой.

@none

@dawn
! done nights
# Седьмое утро
Шестьдесят не проснулись. Это была первая хорошая новость за тысячу лет, и рассказывать её решили шёпотом.
! finishGame win
`,
    more: (s, home) => {
      // The tag is where the drummers march to. 'barrow1' is given from the start, because one
      // goal is to raise 60 from the barrow, and building it first would cost days.
      Object.assign(home, { tag: 'home', built: [...home.built!, 'barrow1', 'dwell3'] });
      // The returned town is used twice: its tag `works` is where `! come drums gunner 22 works`
      // brings the drummers from, and its cell is where the smith is placed on the next line.
      const rival = foe(s, 'works');
      // Her tag `smith` is what `event defeat smith` waits for, and the scene sets a variable of
      // the same name. Beating her alone is not enough: with fewer than three forges the scene
      // ends with a hint about the hammering.
      s.hero(1, 'praskovya', rival.c + 2, rival.r + 3, {
        tag: 'smith',
        xp: 9000,
        patrol: 3,
        army: s.army(['hammerer', 36], ['gunner', 20], ['ironram', 10], ['salamander', 2]),
      });
      // Taking a forge adds 1 to `pipes`, and the forges are asked for again by tag once the quiet
      // nights are counted. At `quiet` = 2 the drummers set out, once, because `drummed` bars a
      // second time when the count passes 2 again. If they reach home, `quiet` falls to 0 as if a
      // forge had been lost.
      mark(s, 'campforge', 'pipe1', 0.3, 11);
      mark(s, 'campforge', 'pipe2', 0.5, -12);
      mark(s, 'campforge', 'pipe3', 0.42, 2);
    },
  },
  tys5: {
    foes: ['league', 'league'],
    seed: 131,
    w: 72,
    scenes: `
event day 1 -> start
event day 3 -> carved
event day 8 -> answer
event capture bank1 -> bank
event capture bank2 -> bank
event capture bank3 -> bank
event capture ford -> took
event day 22 -> night
event day 1 repeat -> tick

@start
# [ford] Брод семи лун
makosha: Вот и брод. — Мы тут уже были. — Были. Только тогда мы победили. — И сейчас победим? — Опять.
makosha: Три заставы стоят на наших костях. Сперва их, потом город. — А можно наоборот? — Можно. Кости подождут.
! goal banks Занять три заставы у реки
! goal ford Взять город Семилунье, который стоит у брода
! if stove = 1 -> mercy
! if whole = 1 -> whole

@mercy
praskovya: Покойные! За печь спасибо! Высылаю уголь! Греться!
! give me ember 8
! give me gold 4000
! if whole = 1 -> whole

@whole
makosha: Отдельные опять пришли. — Мы мимо шли. — К броду? — Тропа длинная.
! give me unit gravehound 20

@carved
! if carved = 1 -> victors
! if carved = 2 -> comers
! go verdict

@victors
# Строчка на камне
makosha: Пришли те, про кого вырезано «Победили». — Зачем? — Проверить. — И как? — Говорят, рано вырезали, но догонят.
! give me unit rustman 24
! go verdict

@comers
# Строчка на камне
makosha: Эти опять пришли. — Кто? — Про кого написано. — Так они уже пришли. — Им понравилось.
! give me unit shade 50
! go verdict

@verdict
! if verdict >= 1 -> judged

@judged
glafira: Суд досчитал. Дело о короне закрыто вчера, издержки возвращены. Княжеской голове наши поздравления.
! give me gold 3000

@answer
# С того берега
agata: У меня сошлась смета на всё, кроме вас. Давайте без скидок.

@bank
! add banks 1
! if banks = 2 -> bank2
! if banks >= 3 -> banks
makosha: Застава наша. Под порогом кто? — Я. — Вытирай ноги об коврик, люди.

@bank2
makosha: А тут кто лежит? — Часовой. — Наш? — Ихний. Устал. — Не буди, он хорошо лежит, с толком.

@banks
! done banks
makosha: Все три. Река слушает. — Что слушает? — Как мы молчим.
! if took = 1 -> won

@took
# [ford] Семилунье
! set took 1
! done ford
makosha: Город взят. — А чего он такой маленький? — Мы его с той стороны видели.
! if banks >= 3 -> won

@won
! set ready 1
! if moons = 1 -> end
makosha: Рано победили. — Луны не сошлись. — Посидим? — Полежим. До двадцать второго дня.
! goal night Удержать Семилунье до ночи семи лун, двадцать второго дня

@night
# [ford] Ночь семи лун
! set moons 1
Семь лун вышли разом. У реки стало светло, и все, кто лежал, сели посмотреть.

@tick
! if moons < 1 -> none
! if ready < 1 -> none
! mine ford -> end

@none

@end
# [ford] Победа
Курганы победили. Это знают все, кто лежит у брода, и никто из них не спорит.
! finishGame win
`,
    more: (s) => {
      lastTown(s);
      // Three outposts at 0.4, 0.55 and 0.7 on alternating sides, the last of them close to the
      // ford. Taking one adds 1 to `banks`; the scene has separate words for the second and closes
      // the goal at three. The count asks only whether each was captured and does not look at who
      // holds it later.
      mark(s, 'outpost', 'bank1', 0.4, 12);
      mark(s, 'outpost', 'bank2', 0.55, -10);
      mark(s, 'outpost', 'bank3', 0.7, 8);
    },
  },

  // ── The forge: orders ──
  zhar1: {
    foes: ['thicket'],
    seed: 141,
    scenes: `
event day 1 -> start
event defeat geese -> geese
event built dwell4 -> steam
event res ember 14 -> coal
event army ironram 18 -> parade
event day 8 -> holiday
event day 1 repeat -> clock
event visit post1 repeat -> post1
event visit post2 repeat -> post2
event visit post3 repeat -> post3
event visit pond1 repeat -> pond1
event visit pond2 repeat -> pond2
event visit pond3 repeat -> pond3

@start
# Пуск
praskovya: Внимание по участку! К празднику даём бараний цех! Праздник назначим по готовности!
praskovya: Сперва ствольный, потом чертёжная, потом бараны! План на щите, щит на стене, стены пока нет!
! goal dwell Построить бараний цех
! goal geese Освободить площадку от гусей
! goal coal Запасти 14 мер жар-угля

@geese
praskovya: Гуси уволены! С выходным пособием! Зерном!
! done geese
! give me gold 1500

@coal
praskovya: Уголь есть! Складывать чёрным вверх!
! done coal
! give me unit spark 20

@steam
# Пар пошёл
Первый баран выехал из ворот, поклонился начальству и снёс трибуну.
praskovya: Пуск считать удачным! Трибуну считать временной!
! done dwell
! goal parade К параду собрать под одной командой восемнадцать железных баранов

@holiday
# Праздник
«Профорг»: Какой сегодня праздник? Люди спрашивают, флаги держать уже тяжело.
? Что отмечаем?
* День Железа. Всем отдыхать! -> rest
* День Работы. Всем работать! -> work

@rest
! set rest 1
! take me gold 1000
! give me unit hammerer 14
praskovya: Отдыхать! Дружно! Кто не отдохнёт, останется после смены!

@work
! set rest 0
! give me ore 12
praskovya: Отметили трудом! Труд удивился, но принял!

@parade
# Парад
Восемнадцать баранов прошли перед трибуной. Новую трибуну предусмотрительно не поставили.
praskovya: Равнение! На! Дым!
! done parade
! set laps 1
# Обкатка
praskovya: Бараны стоят! Баран стоять не должен! Три поста, один круг, девять дней! Кто первый, тот и норматив!
«Учётчик»: А если никто не первый? — Тогда все первые! Записать!
! goal laps Провести колонну через три вышки: Первый, Дальний и Последний пост
! goal norm Уложиться в девять дней

@clock
! if laps = 1 -> tick

@tick
! add clock 1
! if clock = 6 -> hurry
! if clock = 10 -> late

@hurry
praskovya: Шестой день! Пар держать! Песню запевать! Слова потом!

@late
! set slow 1
praskovya: Норматив ушёл вперёд! Догонять норматив! Он без паспорта!

@shut
«Учётчик»: Пост закрыт! Едут бараны, тогда открою! Вы пока не баран!

@post1
! if laps < 1 -> shut
! if post1 = 1 -> none
! set post1 1
! add posts 1
«Учётчик»: Первый пост! Дым густой! Вид бодрый! Забор был, теперь ворота!
! if posts >= 3 -> finish

@post2
! if laps < 1 -> shut
! if post2 = 1 -> none
! set post2 1
! add posts 1
«Учётчик»: Дальний пост! Сюда год никто не доезжал! Разрешите потрогать трубу!
! if posts >= 3 -> finish

@post3
! if laps < 1 -> shut
! if post3 = 1 -> none
! set post3 1
! add posts 1
«Учётчик»: Последний пост! Почему последний, если вы приехали вторыми? Переставить вышку!
! if posts >= 3 -> finish

@none

@finish
# Финиш
! done laps
! if slow = 1 -> slow
! done norm
! set racers 1
praskovya: Уложились! Колонне присвоить звание скорой! Догонять её запретить!
! go complaint

@slow
praskovya: Доехали! Время признать местным! У нас оно такое!
! go complaint

@complaint
# Коллективная жалоба
Вернулись гуси. Впереди шёл один с бумагой в клюве. На бумаге стояло сорок подписей, все перепончатые.
«Профорг»: Площадка была гнездовая! Требуют воду! Проточную! С видом не на нас!
praskovya: Гусь тоже трудящийся! Найти пруд! Лично осмотреть! Старшего гуся взять с собой, пусть принимает!
! set geese 1
! goal pond Найти гусям воду: озерцо, запруда или родник, пусть старший гусь выберет

@pond1
! if geese < 1 -> none
! if pond1 = 1 -> none
! set pond1 1
! go pond

@pond2
! if geese < 1 -> none
! if pond2 = 1 -> none
! set pond2 1
! go pond

@pond3
! if geese < 1 -> none
! if pond3 = 1 -> none
! set pond3 1
! go pond

@pond
! add ponds 1
! if ponds = 1 -> wet
! if ponds = 2 -> near
! if ponds = 3 -> home

@wet
«Старший гусь»: Га.
«Профорг»: Говорит, вода мокрая. И соседи квакают не по делу. Едем дальше!

@near
«Старший гусь»: Га, га.
«Профорг»: Говорит, отсюда видно первую воду, а он её уже отверг. Ему неловко!

@home
# Новоселье
! done pond
«Старший гусь»: …
praskovya: Молчит! Значит, нравится! Пруд закрепить за гусями! Табличку! На гусином!
Гуси сели на воду разом, как садятся дома. Старший проводил бараний цех взглядом и один раз, коротко, гудкнул.
! finishGame win
`,
    more: (s) => {
      mark(s, 'monster', 'geese', 0.18, 4, { unit: 'geese', count: 14, max: 14, mood: 'hostile' });
      mark(s, 'emberpit', 'pit', 0.3, -7);
      // Which pond the geese choose depends on the order of visits alone. Each adds 1 to `ponds`;
      // the first and the second are refused and the third is accepted. A player who goes to the
      // near pond last will see them settle there.
      mark(s, 'moonpool', 'pond1', 0.2, -12, { name: 'Тёмное озерцо' });
      mark(s, 'watermill', 'pond2', 0.6, 10, { name: 'Старая запруда' });
      mark(s, 'fountain', 'pond3', 0.45, -15, { name: 'Громкий родник' });
      mark(s, 'lookout', 'post1', 0.3, 12, { name: 'Первый пост' });
      mark(s, 'lookout', 'post2', 0.8, 7, { name: 'Дальний пост' });
      mark(s, 'lookout', 'post3', 0.55, -11, { name: 'Последний пост' });
    },
  },
  zhar2: {
    foes: ['thicket'],
    seed: 152,
    w: 72,
    scenes: `
event day 1 -> start
event day 9 -> tree
event res ore 60 -> done
event day 22 -> late
event capture depot -> depot
event day 1 repeat -> shift
event defeat weeds1 -> weeded1
event defeat weeds2 -> weeded2
event arrive weeds1 -> grown1
event arrive weeds2 -> grown2

@start
# Норма
praskovya: Шестьдесят мер руды! Срок: три недели! Кто спросит зачем, тот ответственный!
! goal ore Накопить 60 мер руды до двадцать второго дня

@tree
# Дерево на путях
Поперёк рельсов за ночь вырос дуб. Вид у дуба занятой.
? Что делать с дубом?
* Рельсы в обход. -> round
* Пилить. -> saw

@round
! set oak 1
praskovya: Объезд! Два лишних дня! Дубу выдать табличку!

@saw
! set oak 0
! give me wood 10
praskovya: Спилить! Пень под памятник! Чему, решим!

@done
# Норма
praskovya: Шестьдесят! Записать! Обвести! Повесить!
! done ore
! set norm 1
! if depot = 1 -> shipped
! goal depot Занять перевалочный склад у дороги: руду принимают только там

@depot
! set depot 1
! done depot
praskovya: Склад наш! Кладовщик тоже наш! Был ничей, обрадовался!
! if norm = 1 -> shipped

@shipped
# Отгрузка
! if train = 1 -> none
! set train 1
! take me ore 60
praskovya: Руда на перроне! Эшелон через неделю! Склад не сдавать! Перрон не мыть, он чистый снизу!
! goal train Семь дней держать перевалочный склад, пока идёт эшелон
! come weeds1 bears 10 grove Прополотые
! march weeds1 depot 5
! if oak = 1 -> kind
Спиленный дуб оказался чьим-то дедушкой. Родня вышла вся.
! come weeds2 boars 30 grove Дубовая родня
! march weeds2 depot 4
! goal weeds Не пустить лес на рельсы: идут двумя дорогами

@kind
Дуб в объезде пошумел за нас. Из леса вышли не все, и те с табличкой.
! goal weeds Не пустить лес на рельсы

@shift
! if train = 1 -> load

@load
! mine depot -> loaded
praskovya: Склад не наш! Эшелон без склада не грузят! Вернуть склад!

@loaded
! add loaded 1
! if loaded = 4 -> whistle
! if loaded >= 7 -> off

@whistle
«Машинист»: Иду! Стою! Опять иду! Передайте, чтобы рельсы не уносили, я на них рассчитываю!

@weeded1
! done weeds
! give me wood 8
praskovya: Рельсы свободны! Сорняк оформлен! Ушёл на своих ногах, всех четырёх!

@weeded2
! give me wood 12
praskovya: Родня отбыла! Дедушке поставить памятник! Пень уже есть!

@grown1
! drop weeds1
! done weeds
! add loaded -3
На рельсах за ночь выросла малина. Эшелон остановился и ест.
praskovya: Три дня опоздания! Малину в рацион!

@grown2
! drop weeds2
! add loaded -3
Между шпалами встала дубовая поросль. Обходчик обошёл и не узнал, где был.
praskovya: Ещё три дня! Поросль пересадить! С почестями!

@off
# Эшелон
! done train
Шестьдесят мер уехали. Куда, в накладной не указано, но указано, что срочно.
! finishGame win

@late
! if norm = 1 -> none
praskovya: Срок вышел. Объявляю сама себе выговор. Громко.
! finishGame lose

@none
`,
    more: (s) => {
      // The depot can be taken before the ore is ready, and then it only sets `depot`. It is also
      // where the raiders of the second half march to, and `! mine depot` asks for it daily, so
      // the same tag is used by three parts of the script.
      mark(s, 'outpost', 'depot', 0.62, 7);
      // The raiders come out of this town: 10 bears, and 30 boars as well unless the oak was
      // spared and `oak` is 1. A band that reaches the depot takes 3 off `loaded`. From 5 that
      // leaves 2, so five more days are needed instead of two. zhar4 reads `oak` too.
      foe(s, 'grove');
    },
  },
  zhar3: {
    foes: ['league', 'thicket'],
    seed: 163,
    w: 72,
    scenes: `
event day 1 -> start
event capture smithy1 -> smithy
event capture smithy2 -> smithy
event capture smithy3 -> smithy
event army hammerer 50 -> half
event army hammerer 100 -> full
event visit anvil repeat -> anvil
event res ore 45 -> spoons
event visit singer repeat -> singer
event visit smithy1 repeat -> beat1
event visit smithy2 repeat -> beat2
event visit smithy3 repeat -> beat3
event visit tower1 repeat -> tower1
event visit tower2 repeat -> tower2
event visit tower3 repeat -> tower3
event visit tower4 repeat -> tower4

@start
# Полный состав
praskovya: Смена неполная! На штатном расписании сто молотобойцев, а в столовой сорок ложек!
praskovya: В округе три выездные кузни! Занять, накормить, поставить в строй!
! goal crew Собрать в одном войске 100 молотобойцев, простых или обученных
! goal camps Занять три выездные кузни
! goal spoons Накопить 45 мер руды на ложки

@smithy
! add camps 1
! give me unit hammerer 14
! if camps = 2 -> smithy2
! if camps >= 3 -> camps
praskovya: Кузня наша! Кузнецы тоже! Кто стучал не в такт, стучи в другой!

@smithy2
praskovya: Вторая кузня! Кузнец спрашивает, что будет! Отвечаю: будет громко!

@camps
! done camps
! give me unit hammerer 10
praskovya: Три кузни! Слышно отсюда досюда! «Досюда» уточнить!

@half
praskovya: Пятьдесят! Уже слышно! Соседи интересуются, не гроза ли!

@full
# Сто молотов
! done crew
! set full 1
praskovya: Сто! Состав полный! Ложек докупить! Теперь вывести смену к Большой наковальне и ударить! Разом!
! goal anvil Привести смену к Большой наковальне за перевалом

@spoons
! set spoons 1
! done spoons
! take me ore 15
praskovya: Ложки отлиты! Сто штук! Суп отстаёт от графика!

@anvil
! if struck = 1 -> none
! if full = 1 -> fed
praskovya: Наковальня есть! Бить пока нечем! Один раз стукнуть для пробы! Тихо!

@fed
! if spoons = 1 -> beat
praskovya: Смена голодная! Голодный бьёт мимо! Сперва ложки!

@beat
! if tact = 1 -> strike
! if rain = 1 -> none
! set rain 1
# Вразнобой
Ударили. Сто молотов попали в сто разных мгновений, и получился дождь. Наковальня намокла и обиделась.
praskovya: Сила есть! Такта нет! Такт найти и раздать! Под расписку!
! goal singer Найти запевалу в песенном кругу и попросить такт

@singer
! if rain < 1 -> none
! if tune = 1 -> none
! set tune 1
! done singer
«Запевала»: Такт? «И раз» знаете? Вот после «и» не бейте. Разнесите по кузням, только не расплескайте.
praskovya: И! Раз! Принято! «И» не терять!
! goal beats Разнести такт по трём выездным кузням

@beat1
! if tune < 1 -> none
! if beat1 = 1 -> none
! set beat1 1
! add beats 1
«Кузнец»: И раз! А два? — Два в соседней кузне! — Тогда мы ждём!
! if beats >= 3 -> tact

@beat2
! if tune < 1 -> none
! if beat2 = 1 -> none
! set beat2 1
! add beats 1
«Подмастерье»: У нас своё было: «Ой». Тоже помогало. Меняем «ой» на «и раз»! С доплатой!
! if beats >= 3 -> tact

@beat3
! if tune < 1 -> none
! if beat3 = 1 -> none
! set beat3 1
! add beats 1
«Старый кузнец»: Полвека бью на «и». Жена говорит: вот почему ты всюду раньше.
! if beats >= 3 -> tact

@tact
! set tact 1
! done beats
praskovya: Три кузни в один удар! В округе решили, что это одна, но большая! К наковальне!
! goal again Вернуться со сменой к Большой наковальне

@strike
# Удар
Ударили разом. В трёх деревнях остановились часы, в четвёртой пошли.
! done anvil
! done again
! set struck 1
# Жалоба
«Часовщица»: Товарищ кузнец, вы нам среду отменили! Люди второй раз завтракают!
praskovya: Удар признать удачным! Часы починить! Лично! Кто остановил, тот и пускает!
? По чему ставить часы?
* По гудку! Гудок не спешит, гудок зовёт! -> horn
* По солнцу! Оно тоже в первую смену! -> sun

@none

@horn
! set clocks 1
praskovya: По гудку! Солнцу сообщить!
! go repair

@sun
! set clocks 2
praskovya: По солнцу! Гудку не обижаться!
! go repair

@repair
! goal towers Пустить часы в трёх деревнях: Полдник, Обеденная и Вечёрка

@tower1
! if struck < 1 -> right
! if tower1 = 1 -> none
! set tower1 1
! add towers 1
«Староста Полдника»: Пошли! Сразу полдень! У нас всегда полдень, мы так и назвались!
! if towers >= 3 -> noon

@tower2
! if struck < 1 -> right
! if tower2 = 1 -> none
! set tower2 1
! add towers 1
«Староста Обеденной»: Кукушка вылетела, увидела, кто чинит, и доложила стоя!
! if towers >= 3 -> noon

@tower3
! if struck < 1 -> right
! if tower3 = 1 -> none
! set tower3 1
! add towers 1
«Староста Вечёрки»: Три дня был вечер! Молодёжь против ремонта! Старики за!
! if towers >= 3 -> noon

@right
«Староста»: Часы у нас идут! Вон, на башне! Не стучите только рядом, они пугливые!

@noon
# Полдень
! done towers
Двенадцать ударов дошли из трёх деревень сразу. Четвёртая ответила тринадцатым. И жалобой.
«Староста Полуночи»: У нас часы пошли! Сто лет стояли! Сто лет никто не опаздывал! Приезжайте и объясните людям, что такое «пора»!
praskovya: Случай новый! Выезжаем! Захватить отвёртку и совесть!
! set noon 1
! goal midnight Разобраться с часами в Полуночи, за дальним лесом

@tower4
! if noon < 1 -> still
# Полночь
«Староста Полуночи»: Вот они. Идут. Вчера впервые кто-то сказал «потом». Мы не знаем, где это.
? Что делать с часами?
* Остановить. Пусть живут как жили! -> stop
* Пусть идут! Завести будильник! -> tick

@still
«Староста Полуночи»: Часы? Вон. Стоят. Заходите когда хотите, у нас всегда сейчас.

@stop
! set midnight 1
! done midnight
praskovya: Остановить! Ударом! Полсилы! Готово! Объявляю здесь вечный обеденный перерыв!
! finishGame win

@tick
! set midnight 2
! done midnight
praskovya: Пусть идут! Опоздавшим выдать по утру! Кто не знает, где «потом», тому покажем! Это после смены!
! finishGame win
`,
    // The longest chain of the campaign: 100 hammerers and 45 ore for spoons, a first blow that
    // fails, a tune fetched and carried to three forges, a second blow, clocks in three villages
    // and a fourth village that decides. Each step sets the variable that the next place tests.
    // `clocks` and `midnight` are set on the way and read in zhar4.
    more: (s, home) => {
      home.built = [...home.built!, 'dwell3', 'hall2', 'fort2'];
      mark(s, 'campforge', 'smithy1', 0.22, 9);
      mark(s, 'campforge', 'smithy2', 0.36, -11);
      mark(s, 'campforge', 'smithy3', 0.55, 12);
      mark(s, 'changeforge', 'anvil', 0.72, -5, { name: 'Большая наковальня' });
      // Silent until `rain` is set, that is until the first blow has failed. Close to home at 0.16
      // but well aside, while the anvil lies at 0.72, so fetching the tune is a walk back across
      // the land.
      mark(s, 'campsong', 'singer', 0.16, -14);
      // The villages take the names that the goal text uses, so a name changed here has to be
      // changed there. Their clocks can be mended only after the true blow has set `struck`;
      // before that the scene says that they are running.
      village(s, 'tower1', 'Полдник', 0.3, 16);
      village(s, 'tower2', 'Обеденная', 0.5, -15);
      village(s, 'tower3', 'Вечёрка', 0.68, 14);
      // The fourth village opens when the other three are done and `noon` is 1. Both answers win.
      // They differ in zhar4: stopping the clocks brings 40 sparks there, letting them run brings
      // 14 hammerers.
      village(s, 'tower4', 'Полночь', 0.84, -9);
    },
  },
  zhar4: {
    foes: ['thicket', 'thicket'],
    seed: 174,
    w: 72,
    neutrals: 'strong',
    scenes: `
event day 1 -> start
event day 4 -> clocks
event day 10 -> talk
event day 22 -> dawn
event visit plot1 repeat -> plot1
event visit plot2 repeat -> plot2
event visit plot3 repeat -> plot3
event lost home -> lost

@start
# Три смены
Лес подошёл к заводу на сто шагов. Утром было двести.
praskovya: Три недели! Первая смена на стене, вторая у печи, третья спит! Потом меняемся!
! goal hold Удержать завод до двадцать второго дня

@clocks
! if clocks = 1 -> horn
! if clocks = 2 -> sun

@horn
«Староста Полдника»: У нас всё по гудку! Гудок позвал, мы пришли! Куда стрелять, тоже по гудку?
! give me unit gunner 14
! go midnight

@midnight
! if midnight = 1 -> lunch
! if midnight = 2 -> early

@lunch
«Староста Полуночи»: У нас вечный обед, вот, принесли. На всех. Ешьте, а мы пока подержим стену, мы никуда не спешим.
! give me unit spark 40

@early
«Староста Полуночи»: Мы поняли, где «потом»! Это здесь! Пришли заранее, вдруг займут!
! give me unit hammerer 14

@sun
«Староста Вечёрки»: Вышли на солнце посмотреть, а там лес идёт! Мы с вилами, но вилы ваши, казённые!
! give me unit hammerer 22
! go midnight

@talk
# Ночной разговор
rosyana: Вода ниже трубы чёрная. Рыба плывёт боком. Это считается войной или ещё нет?
! if oak = 1 -> soft
praskovya: Внимание! Вопрос принят! Ответ завтра! Завтра тоже вопрос!
! set filter 0

@soft
rosyana: Один дуб вы объехали. Лес это помнит, потому и пришёл медленно.
praskovya: Объявляю фильтр! На трубу! К пятнице!
! set filter 1

@dawn
# Утро
Деревья постояли и повернулись. Может, солнце переместилось.
! done hold
У стены остались три саженца, в каждом по записке: «Не пожар. Просто маленький».
praskovya: Внимание! Открываю четвёртую смену! Сажать! Кто не умеет, тот сажает ровно!
! set saplings 1
! goal plots Высадить три саженца: у лунного пруда, у алтаря лун и у старой мельницы

@none

@plot1
! if saplings < 1 -> none
! if plot1 = 1 -> none
! set plot1 1
«Сменный мастер»: Яма по чертежу! Полив по графику! Разговаривать с ним, кто свободен! Говорить хорошее!
! go plot

@plot2
! if saplings < 1 -> none
! if plot2 = 1 -> none
! set plot2 1
Саженец посадили, отошли и отдали честь. Он закачался. Ветра не было.
! go plot

@plot3
! if saplings < 1 -> none
! if plot3 = 1 -> none
! set plot3 1
«Молотобоец»: Я двадцать лет по железу бью, а его держать боюсь. Подержите вы. Нет, дайте ещё.
! go plot

@plot
! add plots 1
! if plots >= 3 -> rooted

@rooted
# Четвёртая смена
! done plots
rosyana: Трое стоят. Один криво.
praskovya: Это я сажала! Кривизну признать характером!
! finishGame win

@lost
praskovya: Участок сдан. Принимайте… по описи… корни, осторожно, там горячее.
! finishGame lose
`,
    // The siege lasts until day 22, but that day does not win by itself: it sets `saplings`, and
    // three plantings have to follow. Help on day 4 depends on zhar3. `clocks` chooses between
    // gunners and hammerers, and both scenes go on to test `midnight`, so a player can receive two
    // gifts in a row. Day 10 reads `oak` from zhar2 and sets `filter` for zhar5.
    more: (s, home) => {
      // The three plots can be seen and visited during the siege without any effect, as their
      // scenes test `saplings` first. Afterwards each counts once, held back by a flag of its own,
      // and the third of them wins.
      mark(s, 'moonpool', 'plot1', 0.25, 13);
      mark(s, 'weekaltar', 'plot2', 0.3, -14);
      mark(s, 'mill', 'plot3', 0.5, 8);
      // The tag has to be set before the next line can mean anything, and `event lost home` in the
      // script waits for the same name. The added buildings give the town something to hold out
      // with for three weeks.
      Object.assign(home, { tag: 'home', built: [...home.built!, 'fort2', 'hall2', 'dwell3', 'smithy'] });
      s.lose({ kind: 'keep', tag: 'home' });
    },
  },
  zhar5: {
    foes: ['thicket', 'thicket'],
    seed: 185,
    w: 72,
    scenes: `
event day 1 -> start
event day 4 -> flock
event day 8 -> answer
event res wood 25 -> wood
event res ore 25 -> ore
event visit bell repeat -> bell
event visit guest1 repeat -> guest1
event visit guest2 repeat -> guest2
event visit guest3 repeat -> guest3
event arrive engine -> gate
event defeat engine -> broken
event capture ford -> took

@start
# [ford] Брод семи лун
praskovya: Семь лун, один брод, две минуты на построение! Каски надеть! Кто без каски, тот первый!
praskovya: Через реку пойдёт Машина! Ей нужны двадцать пять брёвен и столько же руды! Потом она откроет ворота! Собой!
! goal machine Собрать для Машины 25 брёвен и 25 мер руды
! goal ford Взять город Семилунье, который стоит у брода
! if racers = 1 -> racers
! go filter

@racers
«Учётчик»: Скорая колонна прибыла! Раньше приказа! Приказ прилагаем!
! give me unit ironram 8
! go filter

@flock
Утром к броду вышли гуси. Сами, строем, с табличкой. Старший встал правофланговым, и ему никто не возразил.
! give me unit geese 60

@filter
! if filter = 1 -> mercy
! if rest = 1 -> rest

@mercy
rosyana: Вода стала светлее. Ветки у брода раздвинутся сами, один раз.
! give me gold 4000
! if rest = 1 -> rest

@rest
«Отдохнувшие»: Товарищ Прасковья, мы отдохнули! Можно поработаем?
! give me unit hammerer 30

@answer
# С того берега
rosyana: Река помнит, какой она была. Сегодня она за всех, и ни за кого.

@wood
! take me wood 25
! set wood 1
praskovya: Брёвна приняты! Колёса будут круглые, приказ подписан!
! if ore = 1 -> machine

@ore
! take me ore 25
! set ore 1
praskovya: Руда принята! Машина уже весит больше, чем стоит!
! if wood = 1 -> machine

@machine
! if bell >= 1 -> engine
! set mute 1
# Молчит
«Машинист»: Колёса есть! Котёл есть! Гудка нет! Без гудка она стесняется ехать!
praskovya: Машина без голоса это мебель! Найти голос! На ярмарке видели колокол, почти новый, звонил только по делу!
! goal bell Купить на ярмарке колокол: Машине нужен гудок

@bell
! if mute < 1 -> fair
! if bell >= 1 -> fair
«Купец»: Колокол! Из-под Набата! Продавщица просила не говорить, кто она, но чек выписала с подписью.
? Чем платить?
* Три тысячи золотых! Без торга! -> coins
* Обменять на гудок старой трубы! -> trade

@fair
«Купец»: Подходи, налетай! Колокола, весы, вывески «Всё, кроме войны»!

@coins
! set bell 1
! take me gold 3000
! done bell
«Купец»: Спасибо! Сдачу звоном возьмёте?
! go engine

@trade
! set bell 2
! done bell
praskovya: Старый гудок пусть поёт на ярмарке! Заслужил! В шесть, в два и в десять!
! go engine

@engine
# Машина
Она попробовала голос. Голос вышел медный, чужой и очень вежливый. Потом она выехала из цеха, подумала и повернула к реке. Рельсов там не было. Теперь есть.
praskovya: Полный вперёд! Кто впереди, тот сбоку!
! done machine
! march engine ford 6
! goal engine Не дать разобрать Машину, пока она едет к воротам Семилунья

@gate
# Ворота
! done engine
! open ford
! drop engine
Машина постучала. Ворота открылись внутрь, вместе со стеной, гарнизоном и видом на огороды.
! set gate 1
! if took = 1 -> won
praskovya: Вошли культурно! Город занять!

@broken
! set gate 1
praskovya: Машину разобрали на грядки! Выговор! Мне! Берём город руками!
! if took = 1 -> won

@took
# [ford] Семилунье
! set took 1
! done ford
! if gate = 1 -> won
praskovya: Город взят досрочно! Машина ещё едет! Ворота закрыть обратно, пусть откроет!

@won
! if stoked = 1 -> none
! set stoked 1
# [ford] Печь у брода
praskovya: ПОБЕДА! Печь у брода затопить! Греть всех!
«Профорг»: Всех наших?
praskovya: Всех, сказано! Вода ледяная, люди мокрые, чей полк, разберёмся, когда обсохнут!
! goal guests Позвать к печи остальных: покойников у могильного камня, лесных у ведьмина кольца, торговых в таверне

@guest1
! if stoked < 1 -> none
! if guest1 = 1 -> none
! set guest1 1
makosha: Греться зовут. — Нам незачем. — Зовут же. — Ну, посидим. Дров свои принесём, не с пустыми руками.
! go guest

@guest2
! if stoked < 1 -> none
! if guest2 = 1 -> none
! set guest2 1
rosyana: К огню деревья не ходят. Разве что с наветренной стороны. Разве что один раз.
! go guest

@guest3
! if stoked < 1 -> none
! if guest3 = 1 -> none
! set guest3 1
agata: Греете бесплатно? А в чём подвох? Нет, правда, в чём? …Тогда с меня чай. Тоже бесплатно. Запишите число!
! go guest

@guest
! add guests 1
! if guests >= 3 -> end

@none

@end
# [ford] Победа
! done guests
У печи сидели до утра. Глафира прислала указ, что было тепло. Марфа сказала, что помнит этот чай, и протянула чашку.
Горн победил. Приказ о победе отлит в чугуне, и поэтому его некуда повесить.
! finishGame win
`,
    more: (s) => {
      lastTown(s);
      // The bell is sold only when the machine has stood silent and `mute` is 1. Before that, and
      // after the purchase, the merchant just calls out his wares. Paying 3000 gold or trading the
      // old whistle are equal for the machine; they leave `bell` at 1 or 2, and both pass the test
      // for 1 or more.
      mark(s, 'fair', 'bell', 0.4, -16);
      mark(s, 'barrowstone', 'guest1', 0.6, 14);
      mark(s, 'witchring', 'guest2', 0.78, -8);
      village(s, 'guest3', 'Придорожная таверна', 0.5, -13, 'inn');
      mark(s, 'monster', 'engine', 0.1, 6, {
        unit: 'windmills',
        count: 30,
        max: 30,
        mood: 'friendly',
        owner: 0,
        name: 'Машина',
      });
    },
  },

  // ── The thicket: rings and rains, and never "I" ──
  cha1: {
    foes: ['throne'],
    seed: 195,
    scenes: `
event day 1 -> start
event visit ring1 -> one
event visit ring2 -> two
event visit ring3 -> three
event defeat clerks -> clerks
event day 9 -> rain
event visit beaver repeat -> beaver
event visit birch repeat -> birch
event visit bees repeat -> bees

@start
# Три кольца
rosyana: Роса ещё лежит. До вечера её хватит на три кольца.
Грибы стоят кругом и держатся, чтобы не засмеяться.
! goal rings Пройти через три ведьминых кольца
! goal clerks Прогнать из рощи тех, кто пишет на коре

@one
rosyana: Кольцо пропустило. Ногам стало сто дождей.
! add rings 1
! if rings >= 3 -> all

@two
rosyana: В этом кольце кто-то потерял пуговицу. Пуговица пустила корни.
! add rings 1
! if rings >= 3 -> all

@three
Внутри кольца лежит бумага с печатью: «Кольцо считать квадратом».
rosyana: Печать сырая. Писали вчера.
! add rings 1
! if rings >= 3 -> all

@rain
# Девятый дождь
У ручья лежит бельчонок в казённой ловушке. На ловушке номер, у бельчонка характер.
? Что сделать?
* Открыть и отпустить. -> free
* Принести в город, вылечить. -> heal

@free
! set squirrel 1
rosyana: Ушёл и не оглянулся. Через дождь у порога лежал орех.
! give me xp 800

@heal
! set squirrel 2
! take me gold 500
Бельчонок выздоровел, съел запас на зиму и назначил себя главным.
! give me unit hedgehog 12

@clerks
# Писари
! set clerks 1
! done clerks
«Писарь»: Мы только инвентарные номера! Осина сорок четыре сама попросила!
rosyana: Сорок четвёртая вздохнула. Номер отвалился.
! if rings >= 3 -> end

@all
# Круг
! done rings
rosyana: Три кольца внутри одного. Теперь лес знает дорогу наружу.
! if clerks = 1 -> end

@end
! if swap >= 1 -> none
# Плотина
Лес вышел на опушку, постоял и упёрся в воду. Вчера её тут не было.
«Бобёр»: Сто дождей строил. Не продаётся. Разве что на бересту: письмо надо написать, а не на чем.
rosyana: Бересту снимают в деревне за рощей. Вода подождёт, она уже лежит.
! set swap 1
! goal swap Выменять у бобра плотину: он просит бересты

@none

@beaver
! if swap = 3 -> letter
! if swap = 1 -> waits
! if swap = 2 -> waits
Из воды смотрят двое: бобёр и его отражение. Оба заняты.

@waits
«Бобёр»: Берёста где? Я уже придумал первое слово. Держу в зубах, мешает работать.

@birch
! if swap = 1 -> bark
! if swap = 2 -> sweet
«Берестянщица»: Береста сохнет. Через один дождь будет туесок, через два крышка.

@bark
! if honey = 1 -> sweet
«Берестянщица»: Бересты дам. А мне бы мёда: в туеске без мёда скучно, он это чувствует.
! if asked = 1 -> none
! set asked 1
! goal honey Достать мёда на пасеке

@sweet
! set swap 3
! goal paper Отнести бересту бобру
«Берестянщица»: Липовый! Вот береста, ровная, без сучков. Если письмо длинное, пусть пишет с обеих сторон.

@bees
! if asked < 1 -> hum
! if honey = 1 -> hum
«Пасечница»: Мёд не продаётся, мёд выслушивается. Пчёлам положена новость. Свежая.
? Что рассказать пчёлам?
* Лес вышел погулять. -> walk
* Скоро отменят деревья. -> warn

@hum
Пчёлы гудят одну и ту же новость. Она им пока нравится.

@walk
! set news 1
! set honey 1
! set swap 2
! done honey
Улей загудел веселее. Через полдня о прогулке знала каждая липа.

@warn
! set news 2
! set honey 1
! set swap 2
! done honey
Улей замолчал. Потом загудел ниже, как гудят, когда точат.

@letter
# Письмо
! done swap
! done paper
«Бобёр»: Пишу. «Дорогая, плотину сменял, вышлю новую». Всё, забирайте.
Вода ушла за один вздох. На дне лежали сорок чужих пуговиц и дорога, по которой лес ходил раньше.
! finishGame win
`,
    more: (s) => {
      // The placed objects are kept, because the forest that grows behind the visitor is drawn
      // around their true cells. Calculating the cells again with `between` would miss whenever a
      // ring had to stand beside the wished cell.
      const rings = [mark(s, 'witchring', 'ring1', 0.24, 9), mark(s, 'witchring', 'ring2', 0.45, -9)];
      // With a ring at 20, 15 the loop below writes `! terrain forest 17 13 9 7 0 meadow`. It
      // tells an event of its own for each ring, so a visit has two: this one for the wood, and
      // the one in the scenes that counts rings. The scene names are made from the tags, which
      // keeps the three apart.
      rings.push(mark(s, 'witchring', 'ring3', 0.68, 5));
      // Behind whoever goes through a ring the wood grows.
      for (const { tag, c, r } of rings)
        s.tell(`event visit ${tag} -> ${tag}grove\n@${tag}grove\n! terrain forest ${c - 3} ${r - 2} 9 7 0 meadow`);
      // The end of the chain and the place of victory, at 0.78. It tests `swap` for 3 before the
      // lower values, although here the tests ask for exact numbers and would not overlap. Before
      // the rings are done there is no deal, and only two faces look out of the water.
      mark(s, 'watermill', 'beaver', 0.78, -8, { name: 'Бобровая плотина' });
      // The village gives bark only to somebody sent by the beaver. On the first such visit
      // `asked` is set and the goal for honey appears; with the honey in hand the next visit turns
      // `swap` to 3. `asked` also keeps the same goal from being handed out twice.
      village(s, 'birch', 'Берестянка', 0.35, 15);
      // The bees answer after the village has asked for honey. Both pieces of news give it and
      // move `swap` to 2; the difference comes in cha4 on day 3, with 40 mushrooms for the walk
      // and 12 lynxes for the warning.
      mark(s, 'campsong', 'bees', 0.5, -14, { name: 'Пасека' });
      mark(s, 'monster', 'clerks', 0.56, -3, { unit: 'quill', count: 26, max: 26, mood: 'hostile' });
    },
  },
  cha2: {
    foes: ['forge'],
    seed: 206,
    w: 72,
    scenes: `
event day 1 -> start
event defeat sleepers -> woke
event visit lake -> lake
event arrive herd -> home
event defeat herd -> lost
event res amber 12 -> amber

@start
# Тихий ход
rosyana: К озеру ведут две тропы. На одной спят медведи. На другой не спят.
! goal lake Дойти до Лунного пруда
! goal quiet По дороге не трогать спящих медведей

@woke
! add noise 1
Медведь упал, как падает дерево: сначала никто не верил.
rosyana: Этого дождя никто не хотел.

@lake
# Озеро
! done lake
! set lake 1
! if noise >= 1 -> dim
Вода показала не лицо, а тропу. По ней пойдут сохатые, через сорок дождей первый раз домой.
! done quiet
! march herd home 4
! goal herd Проводить стадо до родного города и никого к нему не подпустить

@dim
Вода показала дно. На дне тихо, и отвечать оно не стало.
rosyana: Сосны плачут смолой о том, кто упал. Двенадцать капель янтаря вернуть озеру, тогда, может быть, простит.
! goal amber Собрать 12 мер янтаря
! set wait 1
! if amber = 1 -> forgive

@amber
! set amber 1
! if wait = 1 -> forgive

@forgive
! if lake < 1 -> quietly
! if noise < 1 -> quietly
! take me amber 12
Озеро взяло янтарь и закрыло глаза. Тропа осталась на минуту дольше, чем нужно, чтобы её запомнить.
! done amber
! finishGame win

@quietly
rosyana: Янтарь тёплый. Пусть полежит.

@home
# Стадо
! done herd
! give me unit elk 6
Сохатые вошли в город, обошли площадь и узнали каждую ёлку. Одну попробовали.
! set elks 1
! finishGame win

@lost
rosyana: Стадо разошлось. Через сто колец соберётся снова, если будет у кого спросить дорогу.
! finishGame lose
`,
    more: (s, home) => {
      // The herd marches to this tag, so it must be set even though no condition of defeat is tied
      // to the town here.
      home.tag = 'home';
      mark(s, 'moonpool', 'lake', 0.66, 5);
      // Calm bears almost on the straight way to the lake: they stand at 0.5 with a shift of 3,
      // the lake at 0.66 with 5. Beating them is easy to do by mistake, and it costs the herd and
      // with it `elks`, which brings 8 elk in cha5.
      mark(s, 'monster', 'sleepers', 0.5, 3, { unit: 'bears', count: 9, max: 9, mood: 'calm' });
      // The herd waits until the lake is reached and then walks home on its own. It belongs to the
      // player's seat, and losing it loses the game at once through `event defeat herd`. The 60
      // are not added to the player's army; the arrival gives him 6.
      mark(s, 'monster', 'herd', 0.55, -8, {
        unit: 'elk',
        count: 60,
        max: 60,
        mood: 'friendly',
        owner: 0,
        name: 'Стадо сохатых',
      });
    },
  },
  cha3: {
    foes: ['league', 'forge'],
    seed: 217,
    w: 72,
    scenes: `
event day 1 -> start
event day 5 -> squirrel
event day 12 -> shovels
event day 19 -> beat

@start
# Что стучит под корнями
Дубы слышат это триста колец. Люди услышали в среду и купили лопаты.
rosyana: Менгиры помнят место. Каждый помнит свой кусочек, как белка.
! goal heart Найти Сердце и принести его в город

@squirrel
! if squirrel = 1 -> nut
! if squirrel = 2 -> chief

@nut
# Орех
На пне лежит орех. Рядом ещё один, и ещё, до самого холма. Бельчонок долго не оглядывался и вот оглянулся.
rosyana: Он отметил, где сухо. Дорога после этого короче.
! give me spell shortway
! give me xp 600

@chief
# Начальник запасов
Бельчонок прибыл с проверкой. При нём отряд иглунов, все в шишечной форме, все боятся его одного.
! give me unit hedgehog 16

@beat
# Ближе
Стук слышно через подошву. Желуди прыгают на месте, и никто из них не хочет первым.
rosyana: Сердце стучит не от страха. Оно считает кольца, и сбивается, когда копают.
? Что сделать, чтобы не сбивалось?
* Считать вместе с ним, вслух. -> aloud
* Помолчать всем лесом. -> hush

@aloud
! set counted 1
К трёмстам сбились все, кроме улитки. Сердце постучало ей отдельно.
! give me xp 1000

@hush
! set counted 2
Лес замолчал. В тишине соседи с лопатами услышали, как громко они копают, и ушли неловко, боком.
! give me gold 2500

@shovels
# Ямы
На поляне сорок ям и ни одного Сердца. В одной из ям сидит сосед и просит верёвку.
? Дать верёвку?
* Дать. -> rope
* Лес сам решит. -> moss

@rope
! set rope 1
! give me gold 2000
«Сосед»: Я тут был не один. Остальные копают восточнее. Я вам этого не говорил, я вообще в яме.

@moss
! set rope 2
Мох решал до вечера. К вечеру сосед вылез сам и стал задумчивее.
`,
    // The scenes of this plan hold no `! finishGame`, so the victory has to come from here: the
    // Heart must be found. maps.test.ts checks that a map with this goal has a Heart and that
    // somebody can walk to it. The scenes still matter later, as `rope` is read in cha4 and
    // `counted` in cha5. `void` drops the returned value, since `more` promises none.
    more: (s) => void s.win({ kind: 'heart' }),
  },
  cha4: {
    foes: ['throne'],
    seed: 228,
    w: 72,
    scenes: `
event day 1 -> start
event day 2 -> digger
event day 3 -> bees
event day 8 -> decree
event defeat pen -> fell
event visit paper1 -> paper
event visit paper2 -> paper
event visit paper3 -> paper
event res amber 12 -> amber
event visit pool repeat -> pool
event visit race repeat -> race
event visit well repeat -> well
event visit desk repeat -> desk

@digger
! if rope = 1 -> roped
! if rope = 2 -> mossy

@roped
# Сосед с верёвкой
«Сосед»: Верёвку не отдам, я к ней привык. Вот, возьмите за неё. Я больше не копаю, я теперь лезу.
! give me gold 2000

@mossy
# Сосед из ямы
На опушку выходит тот самый сосед, весь в семенах. Кое-что на нём уже взошло и сторожит карманы.
rosyana: Лес подержал его и отпустил. Ежи за него ручаются.
! give me unit hedgehog 12

@start
# Указ о лесе
glafira: Леса отменяются вчерашним числом. Деревьям разойтись.
Осина задрожала. Но она всегда.
! goal pen Победить Глафиру Подпись
! goal papers Снять три указа, прибитые к старым деревьям
! goal amber Собрать 12 мер янтаря: залечить то, что прибивали

@bees
! if news = 1 -> merry
! if news = 2 -> sharp

@merry
Пчёлы донесли про прогулку. Из соседних рощ пришли посмотреть, да так и остались.
! give me unit boletus 40

@sharp
Пчёлы донесли про указ ещё до указа. Рысь три ночи точила когти о табличку «Не точить».
! give me unit lynx 12

@decree
# Уточнение
glafira: Белкам подать списки запасов. В трёх экземплярах.
Белки подали. В трёх тысячах. Канцелярия третий день грызёт.

@fell
# Помилование
glafira: Отмену отменяю. Между нами: мне велели. Я искала в указе одну запятую, и не нашла.
rosyana: Запятые растут на сырых местах. Ищите ниже по течению.
! set comma 1
! done pen
! if healed >= 2 -> end

@paper
! add papers 1
! if papers = 2 -> second
! if papers >= 3 -> papers
Указ снят. Дерево подержало ветку на весу и опустило, будто вспомнило зачем.

@second
Второй гвоздь вышел сам. Белка попросила его себе: на нём удобно сушить грибы.

@papers
! done papers
! add healed 1
Под третьим указом жил жук. Он успел прочесть одну строчку, не согласился и съел её.
rosyana: Три бумаги ушли в ручей. Ручей прочёл и стал говорить тише.
! if healed >= 2 -> whole

@amber
! done amber
! take me amber 12
! add healed 1
rosyana: Двенадцать капель на двенадцать гвоздей. К первому снегу затянется.
! if healed >= 2 -> whole

@whole
! if comma = 1 -> end

@end
! if stream = 1 -> none
! set stream 1
# Ниже по течению
glafira: Чтобы отменить указ, нужен указ. Где три подлинника?
Ручей посмотрел в сторону. Он их прочёл, запомнил и отдал дальше.
rosyana: Вода ничего не теряет, только перекладывает. Тихая заводь, мельничный омут, старый фонтан: там и лежат.
! goal sheets Найти три листа ниже по течению: в заводи, у мельницы и в фонтане

@none

@pool
! if stream < 1 -> ripples
! if pool = 1 -> ripples
! set pool 1
«Лягушка»: Это наше свидетельство о браке. С печатью! Муж, скажи. — Ква.
rosyana: Осиновый лист тоже с печатью, и пахнет лучше. Лягушки посовещались до темноты и обменяли.
! go sheet

@race
! if stream < 1 -> ripples
! if race = 1 -> ripples
! set race 1
«Мельничиха»: Рыбу в него завернула. Рыба ничего, тихая стала, официальная.
Рыбу отпустили. Она проплыла круг почёта и вернулась проверить, всё ли подписано.
! go sheet

@well
! if stream < 1 -> ripples
! if well = 1 -> ripples
! set well 1
Из третьего листа дети сложили кораблик. Кораблик назван «Осина», на борту божья коровка, и она капитан.
? Как вернуть лист?
* Подождать, пока кораблик придёт сам. -> patience
* Сложить взамен другой, из коры. -> bark

@patience
! set captain 1
Пришёл к вечеру. Капитан сошёл первым и улетел докладывать.
! give me xp 1200
! go sheet

@bark
! set captain 2
Кора держит лучше. Капитан осмотрел трюм и остался доволен.
! give me gold 1000
! go sheet

@ripples
Вода рассказывает про вчерашнее. Сегодняшнее она ещё не обтекла.

@sheet
! add sheets 1
! if sheets >= 3 -> sheets

@sheets
! done sheets
rosyana: Три листа, все мокрые, все помнят. Загородная канцелярия открыта до росы.
! goal desk Принести листы Глафире в загородную канцелярию

@desk
! if sheets >= 3 -> signed
«Писец»: Приём по вторникам. Вторники отменены.

@signed
# Лес на месте
! done desk
glafira: Высушить. Прочесть задом наперёд. Подписать. Вот: «Деревьям разойтись» вычеркнуто, «деревьям» оставлено.
Утром деревья стояли там же, где вчера. Это был их ответ.
! finishGame win
`,
    more: (s) => {
      mark(s, 'moonpool', 'pool', 0.3, -14, { name: 'Тихая заводь' });
      mark(s, 'watermill', 'race', 0.55, 14, { name: 'Мельничный омут' });
      // The last of the waters asks how to get the sheet back. Either answer yields it and sets
      // `captain`, to 1 or 2, and cha5 tests only for 1 or more. The choice therefore changes
      // today's reward, 1200 experience or 1000 gold, and not the later one.
      mark(s, 'fountain', 'well', 0.72, -12, { name: 'Старый фонтан' });
      // Closed to everyone until three sheets are there. At the middle of the way and nearly on
      // the line, it will be passed long before it is of use.
      mark(s, 'campthrone', 'desk', 0.5, 2);
      // The three papers lead to one scene that counts them in `papers`. The decree on each sign
      // is separate from the script: it is the text of the sign itself, so it can be changed
      // without touching the counting.
      mark(s, 'sign', 'paper1', 0.3, 12, { text: 'УКАЗ. Деревьям разойтись. Вчера.' });
      mark(s, 'sign', 'paper2', 0.5, -13, { text: 'УКАЗ. Шуметь листьями по предварительной записи.' });
      mark(s, 'sign', 'paper3', 0.7, 11, { text: 'УКАЗ. Осень отменить, убытки отнести на весну.' });
      // Taken with townOf and not with `foe`, because the script never speaks of this town; it is
      // wanted only for the cell beside which the lady is placed.
      const rival = townOf(s, 1);
      // Her tag is used by the script and by maps.test.ts, which plays this mission for a week and
      // expects the hero tagged `pen` to be alive and within 3 cells of the place she keeps.
      // Moving her or widening the patrol will show there.
      s.hero(1, 'glafira', rival.c + 2, rival.r + 3, {
        tag: 'pen',
        xp: 9000,
        patrol: 3,
        army: s.army(['page', 90], ['quill', 50], ['mirrorman', 26], ['clockmaid', 10], ['knight', 4]),
      });
    },
  },
  cha5: {
    foes: ['throne', 'throne'],
    seed: 239,
    w: 72,
    scenes: `
event day 1 -> start
event day 4 -> snail
event day 8 -> answer
event visit seed1 -> seed
event visit seed2 -> seed
event visit seed3 -> seed
event visit seed4 -> seed
event day 22 -> rain
event capture ford -> took

@start
# [ford] Брод семи лун
rosyana: Семь лун над одной водой. Такого кольца не видел и старый вяз.
rosyana: Брод не берут. Брод обсаживают. Четыре жёлудя в четыре старых круга, и пятый, где стоят стены.
! goal seeds Посадить жёлуди в четырёх ведьминых кольцах вокруг брода
! goal ford Взять город Семилунье, который стоит у брода
! if comma = 1 -> mercy
! if elks = 1 -> elks

@mercy
glafira: Запятая нашлась ниже по течению. Препятствовать не буду. Помогать тоже, но вчера уже помогла.
! give me gold 4000
! if elks = 1 -> elks

@elks
Сохатые пришли сами. Впереди шёл тот, который пробовал ёлку.
! give me unit elk 8

@snail
! if captain >= 1 -> captain
! if counted >= 1 -> beating

@captain
По реке пришёл кораблик «Осина». За ним лодки, в лодках те, кто плавает плохо, зато дружно.
! give me unit hedgehog 30
! if counted >= 1 -> beating

@beating
Сердце под дубом стучит ровно. Под этот стук хорошо идти: не быстро, зато всем в ногу.
! give me gold 3000

@answer
# С того берега
glafira: Битва уже утверждена. Осталось явиться.

@seed
! add seeds 1
! if seeds = 2 -> seed2
! if seeds = 3 -> seed3
! if seeds >= 4 -> grown
Жёлудь лёг в землю. Земля подвинулась.

@seed2
Второй лёг рядом с чужой стрелой. Стрела к утру пустила лист: вспомнила, чем была.

@seed3
Третий катился сам и остановился там, где остановился. Спорить с ним не стали, ему там жить.

@grown
# Четыре жёлудя
! done seeds
! set planted 1
! if rain = 1 -> grove
rosyana: Посажено. Теперь ждать двадцать первый дождь. Жёлуди не торопят, они сами торопятся.

@rain
! set rain 1
Двадцать первый дождь шёл со стороны моря и нёс чужие запахи: дым, чернила, соль.
! if planted = 1 -> grove

@grove
# Поросль
! set grown 1
! open ford
За ночь вокруг брода встал молодой лес. Стража Семилунья вышла утром и не нашла, где кончается город.
! if took = 1 -> won

@took
# [ford] Пятый круг
! set took 1
! done ford
rosyana: Стены сняли шапки. Под каждой оказалось гнездо.
! if grown = 1 -> won

@won
# [ford] Победа
Чаща победила. Через сто колец это подтвердит лес, который тут вырастет.
! finishGame win
`,
    // Four seeds and day 22 make the grove, which opens the ford; taking the town then wins at
    // once, without the wait for the moons that other last missions have. Each of the pairs works
    // in either order, seeds and rain, grove and town. `comma` and `captain` from cha4, `elks`
    // from cha2 and `counted` from cha3 bring help in the first days.
    more: (s) => {
      // Without a lord, seat 1 has no hero when guardHome comes round. It therefore gets the usual
      // captain for a fifth mission, worth 12000, who stands outside the town with a patrol of 4,
      // and the garrison inside is the one lastTown has set.
      lastTown(s, false); // The wood opens it.
      mark(s, 'witchring', 'seed1', 0.3, 11);
      mark(s, 'witchring', 'seed2', 0.5, -12);
      mark(s, 'witchring', 'seed3', 0.62, 13);
      mark(s, 'witchring', 'seed4', 0.78, -6);
    },
  },

  // ── The throne: everything was decreed the day before ──
  zap1: {
    foes: ['tide'],
    seed: 249,
    scenes: `
event day 1 -> start
event visit hermit -> hermit
event visit library -> library
event visit notary repeat -> notary
event defeat moths -> moths

@start
# Казнить нельзя
glafira: В указе от позавчера пропала запятая. Палач стоит с понедельника и просит ясности.
glafira: Целый список видели в старой библиотеке. Отправляемся вчера.
! goal library Найти Сгоревшую библиотеку
! goal hermit Расспросить старого учителя
! goal moths Лунная моль ест архив. Привлечь к ответственности

@hermit
«Старый учитель»: Запятую унесли моряки. Им было нужно якорь нарисовать.
! set sailors 1
! done hermit

@moths
! done moths
! give me gold 2500
Моль признала вину, съела протокол и признала её ещё раз.

@library
# Сгоревшая библиотека
Полка «Указы» сгорела. Полка «Возражения» цела.
glafira: «Казнить нельзя помиловать». Здесь пятно. Круглое и солёное.
! done library
! set copy 1
! goal notary Заверить копию у деревенского нотариуса
! if sailors = 1 -> sea
glafira: Пятно приобщить. Едем заверять.

@sea
glafira: Морская вода. Учитель был прав со вчерашнего дня.
! give me xp 1500

@notary
! if copy = 1 -> stamp
«Нотариус»: Приём был вчера. Без копии он и завтра был вчера.

@stamp
# Заверено
«Нотариус»: Копия верна. Пятно верно. Размер пятна заверяю отдельно.
? Палач спрашивает, что ему делать до находки запятой.
* Ждать. -> wait
* Пусть пока польёт цветы. -> water

@wait
! set flowers 0
! done notary
Палач ждёт. Он хорошо ждёт, у него прямая спина.
! finishGame win

@water
! set flowers 1
! done notary
Палач полил цветы. Потом пересадил. Потом спросил, нельзя ли так и дальше.
! finishGame win
`,
    // The library gives the copy, the copy is what the notary asks for, and the notary wins the
    // mission. The hermit and the moths are left to the player. His last answer does matter later:
    // watering the flowers sets `flowers`, and zap5 brings 3 knights for it.
    more: (s) => {
      mark(s, 'library', 'library', 0.62, 5);
      // Worth a visit before the library: he sets `sailors`, and the library reads it once, giving
      // 1500 experience on the spot. Coming here afterwards closes his goal but no longer brings
      // that reward.
      mark(s, 'oldteacher', 'hermit', 0.3, -8);
      // The notary can be visited again and again, which he must be, since he lies at 0.42, before
      // the library at 0.62. Without `copy` he sends the player away; with it both answers to his
      // question end in victory.
      mark(s, 'hamlet', 'notary', 0.42, 9);
      mark(s, 'monster', 'moths', 0.5, -4, { unit: 'moonmoths', count: 14, max: 14, mood: 'hostile' });
    },
  },
  zap2: {
    foes: ['tide', 'thicket'],
    seed: 260,
    w: 72,
    scenes: `
event day 1 -> start
event built kings -> seat
event arrive pretender -> entered
event defeat pretender -> refused
event res amber 12 -> cushion

@start
# Место для трона
glafira: Указ действителен, если рядом стоит Престол. Садиться необязательно.
! goal seat Построить Престол
! goal cushion Двенадцать мер янтаря на подушку

@cushion
! done cushion
! set cushion 1
! give me xp 1000
glafira: Янтарная подушка. Сидеть на ней нельзя. Именно это и требовалось.
! if ready = 1 -> herald

@seat
# [crown] Престол
Престол внесли. Он оказался мал залу, велик двери и в самый раз никому.
? Что записать в бумагах?
* «Занято». -> taken
* «Свободно». -> free

@taken
! set seat 1
glafira: Занято. Кем, уточним вчера.
! go claim

@free
! set seat 2
glafira: Свободно. К вечеру в приёмной сидело сорок королей.
! go claim

@claim
! done seat
! set ready 1
! if cushion = 1 -> herald
glafira: Престол есть, подушки нет. Без подушки это табурет. Объявлять рано.

@herald
# Претендент
«Глашатай»: Идёт Самозваный Первый! С ним ландскнехты, корона из пирога и письмо от мамы!
! march pretender home 5
! goal pretender Остановить претендента в поле или принять его во дворце

@refused
# В поле
! done pretender
glafira: Претендент признан несостоявшимся. Корона признана вкусной.
! give me gold 3000
! finishGame win

@entered
# Во дворце
! drop pretender
! done pretender
Он вошёл, увидел Престол, сел на край и заплакал: дома был такой же, только поменьше.
glafira: Выдать чаю. Записать стулом.
! set king 1
! finishGame win
`,
    more: (s, home) => {
      // Where the pretender marches to. Both outcomes win: beaten on the way he leaves 3000 gold,
      // and received at home he sets `king`, worth 20 landsknechts in zap3.
      home.tag = 'home';
      // Given so that the throne, which the script waits for with `event built kings`, does not
      // lie behind quite so much building. The rest of what it needs is left to the player.
      home.built = [...home.built!, 'hall2', 'dwell3'];
      mark(s, 'monster', 'pretender', 0.7, 9, { unit: 'landsknechts', count: 70, max: 70, mood: 'hostile' });
    },
  },
  zap3: {
    foes: ['thicket', 'tide'],
    seed: 271,
    w: 72,
    scenes: `
event day 1 -> start
event day 2 -> chair
event day 4 -> guest
event day 11 -> rose
event defeat keeper -> rod
event visit hall1 -> hall
event visit hall2 -> hall
event visit hall3 -> hall

@chair
! if seat = 1 -> seated
! if seat = 2 -> vacant

@seated
# Справка о Престоле
glafira: Со вчерашнего дня Престол числится занятым. Занявший не установлен, жалованье ему начислено. Получить за него.
! give me gold 2500

@vacant
# Сорок королей
glafira: Сорок королей из приёмной просили их выслушать. Выслушаны вчера. Короны приняты на вес.
! give me moonsilver 5

@guest
! if king = 1 -> tea

@tea
# Бывший претендент
«Бывший претендент»: Чай у вас лучше. Можно, мои люди у вас и постоят? Они всё равно стоят.
glafira: Числить стульями с правом караула.
! give me unit landsknechts 20

@start
# Жезл повеления
glafira: Без жезла указ считается просьбой. Просьбы у нас не исполняют с основания державы.
glafira: Жезл стерегут големы. Им велели стоять до отмены. Отмену велели стеречь им же.
! goal rod Отобрать Жезл повеления у каменной стражи
! goal halls Зачитать указ в трёх присутственных местах: двух тавернах и на арене

@rod
# Жезл
! done rod
! give me art decreerod
! set rod 1
glafira: Големы уволены за выслугу лет. Один попросил справку. Выдана, каменная.
! if halls >= 3 -> end

@hall
! add halls 1
! if halls = 1 -> hall1
! if halls = 2 -> hall2
# Третье чтение
Слушали стоя. Сидеть отменили во втором чтении.
! done halls
! if rod = 1 -> end

@hall1
Зачитали. Посетители таверны проголосовали за то, чтобы читали потише.

@hall2
Зачитали с выражением. Выражение внесено в протокол.

@rose
# Посетительница
rosyana: Вы отменили лес. Лес пришёл спросить, чем теперь заняться.
glafira: Это опечатка. Имелся в виду «лев». Львов у нас нет, их отменить легко.
! set forest 1

@end
# Вступило в силу
Указ вступил в силу, наступил кому-то на ногу и извинился. Жезл считает это хорошим началом.
! finishGame win
`,
    more: (s) => {
      // 18 golems of fierce mood guard the rod. The prize comes from the script, as `! give me art
      // decreerod`, and not from the monster itself, so replacing the guards does not change what
      // is won.
      mark(s, 'monster', 'keeper', 0.6, 3, { unit: 'golems', count: 18, max: 18, mood: 'fierce' });
      mark(s, 'inn', 'hall1', 0.3, 10);
      mark(s, 'inn', 'hall2', 0.46, -12);
      mark(s, 'arena', 'hall3', 0.68, 12);
    },
  },
  zap4: {
    foes: ['tide'],
    seed: 282,
    w: 72,
    neutrals: 'strong',
    scenes: `
event day 1 -> start
event res moonsilver 20 -> half
event res moonsilver 40 -> ink
event visit soot repeat -> soot
event visit tear repeat -> tear
event visit feather repeat -> feather

@start
# Серебро на чернила
glafira: Запятая должна быть видна с любого балкона. Размер утверждён: сорок мер лунного серебра.
! goal ink Собрать 40 мер лунного серебра

@half
marfa: И вот вы её поставили. А до этого спросили меня, куда. А до этого я ещё не пришла.
glafira: Кто впустил? — Никто, ваша подпись, она вышла.
! set marfa 1

@ink
# Чернила
Чернила светятся. Писарь пробует перо на рукаве, рукав теперь указ.
! done ink
! take me moonsilver 40
! set recipe 1

«Писарь»: Светятся, но не держатся. Запятая за ночь сползла на соседнее слово. Там стояло «соседи».
glafira: Соседей известить, что опасность миновала. Для прочности в чернила полагаются сажа, слеза и перо. Добыть вчера.
! goal soot Взять сажу в чужой выездной кузне
! goal tear Получить честную слезу в трактире «Под сургучом»
! goal feather Испросить перо в орлином гнезде

@soot
! if recipe < 1 -> none
! if soot = 1 -> none
! set soot 1
! done soot
«Кочегар»: Сажа! Бери! Ведро вернуть! Что писать будешь? Запятую? Одну? Из ведра?
! go mixed

@tear
! if recipe < 1 -> none
! if tear >= 1 -> none
«Трактирщик»: Слёзы у нас по вторникам, когда хор. Сегодня насухо. Прочтите что-нибудь.
? Что прочесть вслух?
* Указ о налоге на окна. -> tax
* Письмо палача садовнику. -> letter

@tax
! set tear 1
Заплакали все, у кого есть окна. Слеза принята по описи: две штуки, одна казённая.
! done tear
! take me gold 1000
! go mixed

@letter
! set tear 2
«Дорогой сад, рубить умею, сажать боюсь. Покажите, с какой стороны у розы начало». Заплакал трактирщик. Хор пришёл узнать, что случилось, и остался.
! done tear
! give me xp 1200
! go mixed

@feather
! if recipe < 1 -> none
! if feather = 1 -> none
! set feather 1
! done feather
Орёл перо дал. Поставил одно условие: про него этим пером не писать. Поэтому здесь пропуск.
! go mixed

@mixed
! add mixed 1
! if mixed >= 3 -> sample

@none

@sample
# Проба пера
glafira: Чернила держатся. Пробу поставить на табличке для приёмной: «Стоять нельзя сидеть».
? Где ставим запятую?
* «Стоять, нельзя сидеть». -> standing
* «Стоять нельзя, сидеть». -> sitting

@standing
! set parlour 1
Приёмная встала. Двое выстояли до вечера и получили медали за стойкость.
! finishGame win

@sitting
! set parlour 2
Приёмная села. К вечеру все перезнакомились, и половина вопросов решилась без канцелярии. Вопрос о канцелярии поставлен.
! finishGame win
`,
    // 40 moonsilver first, then soot, a tear and a feather in any order, counted in `mixed`. The
    // silver is taken when the goal is reached, and `recipe` then opens the three places. At 20
    // silver `marfa` is set, which zap5 reads along with `parlour`, the answer to the last
    // question. Both answers win.
    more: (s, home) => {
      // Added to what the home was made with. The silver is the slow part of the mission, and
      // these buildings give the treasury and the trade a start.
      home.built = [...home.built!, 'market', 'hall2'];
      mark(s, 'campforge', 'soot', 0.45, 13);
      // The one ingredient with a choice. `tear` becomes 1 or 2, so the test against a second
      // visit asks for 1 or more and not for 1; with a plain 1, the player who read the letter
      // could be asked again. The tax costs 1000 gold, the letter gives 1200 experience.
      village(s, 'tear', 'Трактир «Под сургучом»', 0.6, -12, 'inn');
      mark(s, 'eyrie', 'feather', 0.8, 7);
    },
  },
  zap5: {
    foes: ['tide', 'tide'],
    seed: 293,
    w: 72,
    scenes: `
event day 1 -> start
event day 2 -> caller
event day 3 -> parlour
event day 8 -> answer
event visit wit1 -> wit
event visit wit2 -> wit
event visit wit3 -> wit
event day 36 -> late
event capture ford -> took
event day 22 -> night
event day 1 repeat -> tick

@caller
! if marfa = 1 -> known

@known
# Подпись вернулась
marfa: И вот вы меня узнали. А до этого ваша подпись провела меня мимо караула. А до этого караула ещё не было.
glafira: Пропуск выписать вчерашним числом. Соль, которую она принесла, признать сахаром.
! give me salt 6

@start
# [ford] Брод семи лун
glafira: Сражение состоялось вчера. Сегодня прошу всех его провести.
glafira: По форме нужны три свидетеля, которые всё видели. Найти и показать им, что они видели.
! goal wits Заручиться тремя свидетелями: отшельником, смотрителем вышки и покойником
! goal ford Взять город Семилунье, который стоит у брода, до тридцать шестого дня
! if forest = 1 -> mercy
! if flowers = 1 -> flowers

@mercy
rosyana: Лес нашёл занятие: смотреть. Если спросят, он видел.
! give me gold 4000
! if flowers = 1 -> flowers

@flowers
Пришёл палач с лейкой. Топор он сдал, расписку носит на груди, как медаль.
! give me unit knight 3

@parlour
! if parlour = 1 -> stood
! if parlour = 2 -> sat

@stood
«Проситель»: Мы выстояли приёмную, выстоим и это. Где у вас очередь на битву?
! give me unit quill 24

@sat
Приёмная пришла вся, со стульями. Сели у брода, достали пироги и спросили, кто последний воевать.
! give me unit page 45

@answer
# С того берега
marfa: Вы проиграли. Потом был бой. А теперь здравствуйте.

@wit
! add wits 1
! if wits = 1 -> wit1
! if wits = 2 -> wit2
# Третий свидетель
! done wits
«Свидетель»: Видел всё. Особенно то, чего ещё не было.
! give me gold 3000
! if took = 1 -> won

@wit1
«Свидетель»: Подпишу. А кто победил? Вы? Ну, вам виднее, вы же не смотрели.

@wit2
«Свидетель»: Я спал, но лицом к реке. Пишите: видел.

@late
# Просрочено
glafira: Срок истёк. Датирую позавчерашним. Издержки пять тысяч, срок прежний, время другое.
! take me gold 5000

@took
# [ford] Семилунье
! set took 1
! done ford
glafira: Город взят согласно описанию. Описание исправить согласно городу.
! if wits >= 3 -> won

@won
! set proven 1
! if moons = 1 -> end
glafira: Победа преждевременна. Хранить Семилунье до двадцать второго дня, потом выдать под расписку.
! goal night Удержать Семилунье до ночи семи лун, двадцать второго дня

@night
# [ford] Ночь семи лун
! set moons 1
Семь лун вышли согласно расписанию, утверждённому вчера.

@tick
! if moons < 1 -> none
! if proven < 1 -> none
! mine ford -> end

@none

@end
# [ford] Победа
Престол победил. Победа подписана, прошита и опечатана до начала.
! finishGame win
`,
    more: (s) => {
      lastTown(s);
      mark(s, 'hermitage', 'wit1', 0.34, 11);
      mark(s, 'lookout', 'wit2', 0.5, -11);
      mark(s, 'barrowstone', 'wit3', 0.66, 9);
    },
  },

  // ── The tide: it begins with the end ──
  sol1: {
    foes: ['league'],
    seed: 303,
    scenes: `
event day 1 -> start
event visit sailor -> sailor
event visit light -> light
event visit wharf repeat -> wharf
event defeat wreckers -> wreckers

@start
# Домой
marfa: Мы вернулись. До этого горел маяк, а до маяка была эта дорога, вот она.
! goal light Дойти до дозорной вышки, где горит огонь
! goal sailor Спросить у указателя, для кого он горит
! goal wreckers Прогнать тех, кто жжёт на берегу ложные огни

@sailor
«Проситель»: Там моя бабка. Она ждёт деда с моря. Дед третий год на кухне, но она привыкла.
! set granny 1
! done sailor

@wreckers
# Ложные огни
! done wreckers
! give me gold 2500
marfa: Темно. А до этого горело, а до этого сюда шёл корабль. Теперь он прошёл мимо и даже не знает.

@light
# Огонь
! done light
! set lamp 1
! goal wharf Отнести лампу на верфь у родного города
! if granny = 1 -> known
Старуха молча сняла лампу с крюка: сегодня уже кто-то пришёл. Велела отдать на верфи.

@known
marfa: Он дома. Он говорит, что суп остыл.
Старуха засмеялась и отдала лампу. Лампа светит в ту сторону, откуда идёшь.
! give me art emberlamp

@wharf
! if lamp = 1 -> end
«Корабел»: Лампу повесим, когда будет. Крюк уже вчера заржавел от ожидания.

@end
# Конец, с которого начали
Лампу повесили на верфи. Первым на неё вышел старик в тапочках и спросил, кто тут его ждёт.
! done wharf
! finishGame win
`,
    // The lamp has to be fetched from the light at 0.62 and carried back to the wharf at 0.12,
    // where the mission is won. The way out is therefore also the way back, and the two other
    // goals are left to the player.
    more: (s) => {
      mark(s, 'lookout', 'light', 0.62, 4);
      mark(s, 'sign', 'sailor', 0.3, -5, { text: 'К маяку прямо. Бабку не пугать.' });
      // Near home, so the player may look in before he has the lamp. The event repeats for that
      // reason, and until `lamp` is 1 the visit changes nothing.
      mark(s, 'blackmarket', 'wharf', 0.12, -8, { name: 'Верфь на суше' });
      mark(s, 'monster', 'wreckers', 0.46, 8, { unit: 'pirates', count: 24, max: 24, mood: 'hostile' });
    },
  },
  sol2: {
    foes: ['league', 'throne'],
    seed: 314,
    w: 72,
    scenes: `
event day 1 -> start
event res salt 30 -> half
event res salt 60 -> sea

@start
# Шестьдесят пудов
marfa: Море стало солёным снова. А сначала его посолили, а сначала соль украли и продали.
! goal salt Собрать 60 пудов соли

@half
agata: Соль моя! Куплена! Вот чек, на нём ещё рыба завёрнута!
marfa: Правда куплена. А до этого правда украдена. Чек у неё честный, только короткий.
! set receipt 1

@sea
# Обратно
Шестьдесят пудов ушли в воду без плеска. Вода подумала и стала морем.
! done salt
! finishGame win
`,
  },
  sol3: {
    foes: ['throne', 'league'],
    seed: 325,
    w: 72,
    scenes: `
event day 1 -> start
event day 3 -> bill
event day 9 -> voices
event defeat toads -> shell
event visit ear1 repeat -> ear1
event visit ear2 repeat -> ear2
event visit ear3 repeat -> ear3
event visit fisher repeat -> fisher
event visit drummer repeat -> drummer
event visit seller repeat -> seller
event visit squeak repeat -> squeak
event visit song repeat -> song
event visit cry repeat -> cry

@bill
! if receipt = 1 -> change

@change
# Вторая половина чека
agata: Нашла, где чек оторван! Там сдача! Рыба съедена, а сдача свежая!
marfa: Она отдала её нам. А до этого считала до утра, а до этого искала, кому не отдавать.
! give me gold 2000

@start
# Раковина слухача
marfa: Я её уже слышала. Осталось найти.
marfa: Она сейчас у жаб. Потом у меня, потом я ею слушаю три колодца, а потом всё понятно. Начнём с жаб.
! goal shell Отобрать Раковину слухача у болотных жаб
! goal ears Послушать в раковину у трёх звёздных колодцев

@shell
# Раковина
! done shell
! give me art pearlhelm
! set shell 1
Жабы отдали раковину и попросили иногда давать послушать. Им нравится, как там дышат.

@ear1
! if shell < 1 -> deaf
! if ear1 = 1 -> again
! set ear1 1
! add ears 1
В первом колодце шестеро поют одну песню. Каждый свой куплет, и в каждом он красивее.
! if ears >= 3 -> end

@ear2
! if shell < 1 -> deaf
! if ear2 = 1 -> again
! set ear2 1
! add ears 1
Во втором кто-то плачет и говорит, что это дождь. Дождя там не было.
! if ears >= 3 -> end

@ear3
! if named >= 1 -> asked
! if shell < 1 -> deaf
! if ear3 = 1 -> again
! set ear3 1
! add ears 1
В третьем слышно, как Марфа спрашивает: «Слышно?» Она ещё не спрашивала.
marfa: Слышно?
! if ears >= 3 -> end

@deaf
Колодец что-то говорит. Без раковины это просто вода.

@again
Колодец повторил слово в слово. Он гордится памятью.

@voices
# Голоса
Ветер с моря принёс шесть голосов. Каждый рассказывает одну битву, и в каждой победил он.
marfa: Все шестеро говорят «было холодно». Хоть что-то.
! set cold 1

@end
! if heard = 1 -> again
! set heard 1
! done ears
# Кто-то один
marfa: Один из них соврал. Кто, станет ясно в конце, поэтому начнём с него. Не знаю, с которого.
Колодцы назвали троих, кто был у брода в тот вечер: рыбака, барабанщика и торговку. Живут они далеко друг от друга. Наверное, не зря.
! goal witnesses Расспросить рыбака, барабанщика и торговку: один из них врёт

@fisher
! if heard < 1 -> busy
! if fisher = 1 -> told
! set fisher 1
«Рыбак»: Тёплая была вода! Я в ней ноги грел, пока они там воевали. Хорошо помню: босой стоял, до утра.
! go witness

@drummer
! if heard < 1 -> busy
! if drummer = 1 -> told
! set drummer 1
«Барабанщик»: Шкура задубела, стучал по колену. Пар изо рта, у всех шестерых полков, и белый у всех одинаково.
! go witness

@seller
! if heard < 1 -> busy
! if seller = 1 -> told
! set seller 1
«Торговка»: Двести пар рукавиц за вечер! Всем сторонам! Потом сапоги кончились: один рыбак взял последние.
! go witness

@busy
«Хозяин»: Вы уже спрашивали. — Нет. — Значит, ещё спросите.

@told
«Хозяин»: Я вам всё сказал. Могу сказать то же самое, но медленнее.

@witness
! add witnesses 1
! if witnesses >= 3 -> who

@who
# Кто соврал?
! done witnesses
marfa: Ответ у нас уже есть. Остался вопрос.
? Кто из троих соврал?
* Рыбак. -> right
* Барабанщик. -> wrong
* Торговка. -> wrong

@right
! set named 1
marfa: Рыбак. Вода была ледяная, и сапоги на нём были. Он просто не хотел, чтобы помнили, как всем было холодно. Не злой. Стеснительный.
! give me xp 2000
! goal ask Вернуться к третьему колодцу и спросить, слышно ли

@wrong
! set named 2
marfa: Нет. Он обиделся, и правильно, что обидится. Соврал рыбак: босой, а сапоги купил последние.
! goal ask Вернуться к третьему колодцу и спросить, слышно ли

@asked
! if sounds >= 3 -> tuned
! if asked = 1 -> hush
! set asked 1
# Слышно?
! done ask
marfa: Слышно?
Внизу помолчали. Потом кто-то сказал её голосом: «Слышно. А моря не слышно».
marfa: Оно и не ушло ещё. Уйдёт, тогда вернётся. Ему понадобится дорога домой, а дорогу море находит на слух.
! goal sounds Поймать в раковину три звука: скрип мельницы, песню в кругу и крик чайки у орлиного гнезда

@hush
Колодец ждёт. Три звука, говорит, и все разные. Свой голос не считается, он уже был.

@squeak
! if asked < 1 -> none
! if squeak = 1 -> none
! set squeak 1
Мельница скрипнула. Раковина повторила, чуть тише и чуть грустнее, как все, кто уехал от моря.
! go caught

@song
! if asked < 1 -> none
! if song = 1 -> none
! set song 1
«Запевала»: Петь в раковину? Тогда про сухое. Про мокрое она сама знает.
! go caught

@cry
! if asked < 1 -> none
! if cry = 1 -> none
! set cry 1
Чайка жила у орлов и кричала по-орлиному, с акцентом. Увидела раковину и крикнула как дома.
! go caught

@none

@caught
! add sounds 1
! if sounds >= 3 -> full

@full
! done sounds
marfa: Теперь в ней шумит. Так шумит море, когда думает, что его никто не ищет.
! goal pour Вылить шум в третий колодец

@tuned
# Шум
! done pour
! set tuned 1
Шум ушёл в колодец и там лёг, как кошка на старое место.
marfa: Брод был мелкий. А до этого все шестеро мёрзли и боялись одного и того же. Теперь надо туда успеть, пока мы там не были.
! finishGame win
`,
    // A long chain around three wells: the shell, three ears, three witnesses, the question who
    // lied, the third well again, three sounds, and the same well for the end. The flags `shell`,
    // `heard`, `named`, `asked` and `sounds` mark the stages. A wrong guess is told the answer and
    // goes on; `named` keeps 1 or 2 for sol5. `cold` comes on day 9 by itself and `tuned` with
    // victory, for sol4.
    more: (s) => {
      mark(s, 'monster', 'toads', 0.5, 0, { unit: 'toads', count: 50, max: 50, mood: 'fierce' });
      mark(s, 'starwell', 'ear1', 0.28, 10);
      mark(s, 'starwell', 'ear2', 0.5, -13);
      mark(s, 'starwell', 'ear3', 0.7, 9, { name: 'Третий колодец' });
      // Far shifts that lean on the clamp. With homes at 10, 10 and 56, 56 this wish is column
      // 79.7 and row 31.7; on a side of 72 it becomes 66 and 32. The mill thus stands near the
      // border, a long way from the line between the homes.
      mark(s, 'mill', 'squeak', 0.95, 24, { name: 'Скрипучая мельница' });
      // Beside the home along the line but 26 aside: with the same homes the column would be below
      // 0 and is held at 4, while the row is 39. The three sounds lie far from one another, and
      // they count only after `asked` is set.
      mark(s, 'campsong', 'song', 0.02, -26);
      mark(s, 'eyrie', 'cry', 0.9, -24);
      village(s, 'fisher', 'Рыбацкая', 0.25, -15);
      village(s, 'drummer', 'Барабанная', 0.9, 12);
      village(s, 'seller', 'Рукавичная', 0.3, 26);
    },
  },
  sol4: {
    foes: ['league', 'league'],
    seed: 336,
    w: 72,
    neutrals: 'strong',
    scenes: `
event day 1 -> start
event day 3 -> tuned
event day 5 -> ship
event day 11 -> visitor
event day 17 -> puddle
event day 22 -> back
event lost home -> lost

@start
# Сухой сезон
Вода ушла в понедельник, не сказав куда. Корабли стоят посреди поля и стесняются.
marfa: Она вернётся через три недели. Я её там встретила.
! goal hold Удержать гавань до двадцать второго дня

@tuned
! if tuned < 1 -> none
Ночью из всех колодцев сразу слышно мельницу, песню и чайку. Вода далеко, но уже повернула голову.
! give me salt 8

@none

@ship
# Капитан
«Капитан»: Корабль стоит в капусте. Команда спрашивает, мы приплыли или нам сажать?
? Что приказать?
* Поливать. Море начинается с лейки. -> water
* Держать курс. Капуста расступится. -> course

@water
! set cabbage 1
marfa: К вечеру у нас был урожай. Утром его посадили.
! give me gold 1500

@course
! set cabbage 2
Команда неделю гребла по грядкам. Сдвинулись на аршин и очень этим горды. Теперь их не остановить.
! give me unit diver 16

@puddle
# Лужа
Посреди гавани осталась лужа. В ней живёт последняя волна, маленькая, но с характером.
marfa: Она вырастет. Я её видела взрослой, она меня тогда не узнала. Не наступите.
! give me unit crab 30

@visitor
# Гостья
agata: Я покупаю дно. Всё. Пока сухое, оно дешевле.
? Продать?
* Продать, с условием: до прилива. -> sold
* Дно не продаётся. -> kept

@sold
! set sold 1
! give me gold 6000
marfa: Подписала. Чернила высохли раньше, чем она дочитала слово «прилив».

@kept
! set sold 0
agata: Жаль. У меня уже вывеска была: «Всё на дне».

@back
# Вода
Вернулась ночью, постучала в окна и легла на место.
! done hold
! finishGame win

@lost
marfa: Гавани больше нет. Потом она будет. Это не утешение, это порядок слов.
! finishGame lose
`,
    // Held until day 22, which wins by itself. On the way `cabbage` and `sold` are set for sol5,
    // and day 3 asks for `tuned`, which sol3 sets on its last step; with it come 8 salt.
    more: (s, home) => {
      // Tag and buildings go in together, before the line below ties the defeat to the tag.
      // 'fort2' and 'hall2' are also added by drawMission for a fourth mission and are folded into
      // one there.
      Object.assign(home, { tag: 'home', built: [...home.built!, 'fort2', 'hall2', 'dwell3', 'market'] });
      s.lose({ kind: 'keep', tag: 'home' });
    },
  },
  sol5: {
    foes: ['league', 'league'],
    seed: 347,
    w: 72,
    scenes: `
event day 1 -> start
event day 2 -> garden
event day 8 -> answer
event visit page1 -> page1
event visit page2 -> page2
event visit page3 -> page3
event visit page4 -> page4
event visit page5 -> page5
event visit page6 -> page6
event day 3 -> boots
event day 22 -> tide
event lost ford -> lost

@garden
! if cabbage = 1 -> pickled
! if cabbage = 2 -> rowers

@pickled
# Бочка
«Капитан»: Капусту засолили морем. Команда ест и спрашивает, чей это был приказ. Говорю: мудрый.
! give me xp 1500

@rowers
# Доплыли
«Капитан»: Пять вёрст по грядкам, и всё против капусты! Команда просится к вам. Удивить её уже нечем.
! give me unit diver 12

@start
# [ford] Брод семи лун
marfa: Мы выиграли и разошлись. Семилунье наше, знамя на башне, суп съеден. А сейчас сойдёмся.
marfa: Пока город держится, надо собрать шесть летописей. Они лежат по всей земле, и в каждой победил другой.
! goal hold Удержать Семилунье, пока не вернётся вода: до двадцать второго дня
! goal pages Прочитать шесть камней, на которых записана одна и та же битва
! if cold = 1 -> mercy
! if sold = 1 -> sold

@mercy
Шесть голосов сказали «холодно». На башню принесли шесть одеял.
! give me gold 4000
! if sold = 1 -> sold

@sold
agata: Я купила дно! Здесь написано «до прилива»! Мелко!
marfa: Мелко. А теперь глубоко.
! give me gold 3000

@boots
! if named = 1 -> shy
! if named = 2 -> hurt

@shy
«Рыбак»: Вы никому не сказали. Вот сапоги. И вот те, кто в них. Вода была холодная, теперь можно.
! give me unit diver 30

@hurt
«Рыбак»: Вы сперва не на меня подумали. Спасибо, хоть и зря. Сапоги вернул, пусть греют.
! give me gold 2000

@answer
# С того берега
agata: Я не люблю, когда мне рассказывают конец. Начинаем!

@page1
# Летопись Лиги
«Битва выиграна со скидкой». Ниже, карандашом: «было холодно, продали все рукавицы, потом раздали».
! go page

@page2
# Летопись Курганов
«Мы победили. — Кого? — Скуку, внучек. Лежать холодно».
! go page

@page3
# Летопись Чащи
Кольцо на спиле: узкое. Так растёт дерево в год, когда рядом кричали и мёрзли.
! go page

@page4
# Летопись Горна
«ПОБЕДА! Печь у брода затопить! Греть всех! Всех, сказано!»
! go page

@page5
# Летопись Престола
«Победа утверждена накануне. Приложение: шесть пар мокрых сапог, владельцы перемешаны».
! go page

@page6
# Летопись Прилива
Почерк Марфы. «Мы пили чай на одном берегу». Чернила ещё не высохли. Она этого не писала.
! go page

@page
! add pages 1
! if pages >= 6 -> pages

@pages
! done pages
marfa: Шесть. Если сложить, получается один вечер.
! if tide = 1 -> won

@tide
# Прилив
! set tide 1
! done hold
Вода вернулась в брод и встала по пояс. Воевать стало глубоко.
! if pages >= 6 -> won

@lost
marfa: Города нет. Значит, мы его ещё не взяли. Начнём с другого конца.
! finishGame lose

@won
# [ford] Победа
Прилив победил. С этого всё и началось.
! finishGame win
`,
    more: (s) => {
      // Ground for a whole town is cleared halfway between the homes with no shift, larger than
      // the 5 by 4 of a village. The town is then put one column and one row inside it.
      const place = s.clearing(...between(s, 0.5), 8, 6);
      // A town put by hand has no history of its own, so its buildings are listed in full, the
      // lower steps with the higher ones: 'hall1' before 'hall2', 'fort1' before 'fort2'.
      const built = ['hall1', 'hall2', 'tavern', 'fort1', 'fort2', 'dwell1', 'dwell2', 'dwell3', 'guild1', 'dwell4'];
      // A second town for seat 0. drawMission found `home` before `more` ran, so `home` still
      // means the first one, and the buildings it adds afterwards go there and not to this town.
      // The tag is what `event lost ford` waits for.
      const ford = s.put('town', place.c + 1, place.r + 1, {
        owner: 0,
        faction: 'tide',
        tag: 'ford',
        name: 'Семилунье',
        built,
      });
      // The player has to hold the ford from day 1 with his hero still at home, so the garrison is
      // written out here. The one that drawMission gives goes to the home.
      s.garrison(ford, ['crab', 70], ['diver', 40], ['pelican', 24], ['songmaid', 14], ['hippocamp', 6]);
      for (const [at, [share, shift]] of (
        [
          [0.2, 10],
          [0.34, -12],
          [0.5, 14],
          [0.62, -14],
          [0.74, 10],
          [0.86, -7],
        ] as const
      ).entries())
        mark(s, 'lore', `page${at + 1}`, share, shift, { text: 'Камень исписан с шести сторон.' });
    },
  },
};

/** A mission's land: made by chance, then told. */
export function drawMission(id: string): MapDocument {
  // The campaign is found by the beginning of the id: 'nabat3' finds 'nabat'. No campaign id may
  // therefore begin with another one. An unknown id finds nothing, and the next line then fails
  // when it reads the missions.
  const campaign = CAMPAIGNS.find((one) => id.startsWith(one.id))!;
  const title = campaign.missions.find((one) => one.id === id)!;
  // An id that is listed in a campaign but has no plan fails here, when undefined is taken apart.
  // The defaults take effect for fields that are left out.
  const { foes, seed, w = 48, template = 'ring', neutrals, levels, water, scenes, more } = plans[id]!;
  const words: Words = { name: title.name, about: title.about };
  // The player's people comes first and the foes follow in the order of the plan, so seat 1 is
  // `foes[0]`. `between`, `foe` and lastTown rely on that. The three optional settings are spread
  // in only when given, so that a missing one is absent from the options and not present as
  // undefined.
  const s = Sketch.chance(words, {
    seed: seed * 100,
    template,
    w,
    ...(neutrals && { neutrals }),
    ...(levels && { levels }),
    ...(water && { water }),
    seats: [campaign.faction, ...foes].map((faction) => ({ faction })),
  });
  // Taken once, before the plan may put other towns on the map. In sol5 a second town of seat 0
  // appears later, and a fresh search could find that one instead.
  const home = townOf(s, 0);
  // The place of the mission in its campaign, from 0 to 4. The player's garrison, the added
  // buildings, the foes' captains and the companions depend on it, so moving a mission within its
  // campaign changes its strength as well. The loop further down uses the plan's foes in a similar
  // way: with two barrows both get team 1, with throne and league teams 1 and 2.
  const at = campaign.missions.indexOf(title);
  // The campaign's own hero stands two columns and two rows from the home town, under the tag
  // `hero`. He is set before `more`, so a plan can count on him.
  s.hero(0, campaign.hero, home.c + 2, home.r + 2, { tag: 'hero' });
  // Whoever is of one people stands together; the others quarrel, too.
  for (const [seat, { factions }] of s.doc.players.entries())
    Object.assign(s.doc.players[seat]!, seat === 0 ? { team: 0 } : { team: 1 + foes.indexOf(factions[0]!), who: 'ai' });
  // Comes before `more`, because a plan may call it again with a goal: cha3 does so with the
  // Heart. In the other plans victory comes from `! finishGame win` in the scenes.
  s.win();
  // A garrison that came with the land is left as it is. Otherwise three kinds of the player's
  // people stand guard, each worth 1100 + 700 * at: 1100 in the first mission, 3900 in the fifth.
  // A unit costing 100 would stand 11 strong there and 39 here at the end.
  if (!home.garrison) s.garrison(home, ...watchOf(campaign.faction, at));
  // Has to come before the captains are handed out. Heroes placed for a foe by the plan, such as
  // the lord from lastTown, are seen by guardHome, and that seat gets no second one.
  more?.(s, home);
  // Done after `more`, so the buildings a plan has added are kept and repeats fall out. From the
  // third mission on the home has 'fort2' and 'hall2' whether the plan asked for them or not.
  home.built = [...new Set([...home.built!, ...(at >= 2 ? ['fort2', 'hall2'] : [])])];
  // `keys` counts the foes from 0 while seats count the player first, hence the + 1: foe 0 sits at
  // seat 1.
  for (const owner of foes.keys()) guardHome(s, owner + 1, at);
  // Each story begins with a look at the land of those who tell it.
  s.tell(scenes.replace(/@start\n# (?!\[)/, `@start\n# [${campaign.faction}] `));
  return s.tell(companions(campaign, at)).done();
}

/** Who stays behind the walls when the hero rides out. */
const watchOf = (faction: FactionId, at: number): [string, number][] =>
  unitsOf(faction)
    .slice(0, 3)
    .map(([unit]) => [unit, Math.round((1100 + 700 * at) / UNITS[unit]!.cost)]);

/** Nobody leaves his home empty: a captain stays before the gate, with more people from mission to mission. */
function guardHome(s: Sketch, owner: number, at: number): void {
  // One hero is enough to leave the seat alone, wherever he stands. In nabat5 seat 1 has its lord
  // by now, so this function has nothing to do for it.
  if (s.doc.heroes.some((hero) => hero.owner === owner)) return;
  const { c, r, faction = 'league' } = townOf(s, owner);
  // What the captain's army is worth, by place in the campaign. There are five entries for five
  // missions; a sixth would find undefined here and end with counts that are not numbers.
  const worth = [2500, 4500, 7000, 9000, 12000][at]!;
  // The number of kinds grows with the mission: 2, 3, 3, 4, 4. The worth is shared evenly among
  // them, so 2500 in the first mission means 1250 for each of two, or 25 of a unit that costs 50;
  // 12000 in the fifth means 3000 for each of four. Someone too dear for his share still comes as
  // 1.
  const army = unitsOf(faction)
    .slice(0, 2 + Math.ceil(at / 2))
    .map(([unit], _, { length }) => ({ unit, count: Math.max(1, Math.round(worth / length / UNITS[unit]!.cost)) }));
  // Without a `hid` he is nobody in particular. He stands three rows below the town's cell and
  // keeps within a patrol of 4, so an attacker meets him before the town, yet he does not go far
  // from it.
  s.doc.heroes.push({ owner, hid: null, c: c + 2, r: r + 3, patrol: 4, army });
}

/** The friends of a campaign's hero come on the second day: the first from the second mission on, the other from the fourth. */
function companions({ id, ring }: (typeof CAMPAIGNS)[number], at: number): string {
  // The first friend is there from `at` 1 and the second from `at` 3, which gives none, one, one,
  // two, two over five missions.
  const here = ring.filter((_, index) => at >= 1 + 2 * index);
  // A meeting is told only when somebody is new, and that is at 1 and 3, the odd places. The
  // newest friend is then the last in the list: ring[0] at 1 and ring[1] at 3. At 2 and 4 the
  // friends are recalled without a word.
  const first = at % 2 === 1 ? here.at(-1) : undefined;
  // Without friends there must be no event at all; otherwise the second day would open a scene
  // with nothing in it.
  if (here.length === 0) return '';
  return [
    'event day 2 -> friends',
    '@friends',
    ...(first ? ['# Попутчик', ...meetings[`${id} ${first}`]!] : []),
    ...here.map((hid) => `! recall ${hid}`),
  ].join('\n');
}
/**
 * What is said when a friend joins, under the campaign's id, a space and the friend's id.
 * companions builds this key and spreads the lines without a check, so a ring member without an
 * entry here makes drawing the mission fail. The lines go into the script as they are and use its
 * form, speaker and words.
 */
const meetings: Readonly<Record<string, readonly string[]>> = {
  'nabat klim': [
    'klim: Слыхал, у вас обозы. А я Обозный! Совпадение, берите вместе, выйдет дешевле.',
    'agata: Мост в накладной есть? — Уже нет. — Беру!',
  ],
  'nabat fekla': [
    'fekla: Весы свои, гири с клеймом, правды отмерю щепотку. Больше у вас и не унесут.',
    'agata: Фёкла! Наконец-то кто-то, с кем можно молча пересчитать.',
  ],
  'tys dremuch': [
    'dremuch: БАБУШКА! — Не кричи, они не глухие. — Я чтобы и Черна слышала. — Она глухая. — Вот.',
    'makosha: Пойдёшь со мной, внучек. Будешь говорить громко, где я говорю тихо.',
  ],
  'tys bortnik': [
    'bortnik: Дружина спрашивает, куда. — Куда и в прошлый раз. — В прошлый раз мы заблудились. — Значит, туда.',
  ],
  'zhar matryona': [
    'matryona: Кто тут спит в первую смену? Никто? Проверю. Заступаю!',
    'praskovya: Матрёна! Вторая смена явилась в первую! Объявляю благодарность и выговор!',
  ],
  'zhar egor': ['egor: Мишень вижу. Цель вижу. Столовую вижу.', 'praskovya: Егор! Моргнуть разрешаю! Один раз!'],
  'cha suchok': [
    'suchok: Полкольца ростом. Зато в траве видно только траву.',
    'rosyana: Град обошёл его слева. Значит, идти справа.',
  ],
  'cha kalina': [
    'kalina: Мороз был. Теперь горькое пригодится.',
    'rosyana: Калина считает раны, как ягоды: одну тебе, одну птицам.',
  ],
  'zap rafail': [
    'rafail: Меня вычеркнули позавчера. Со вчерашнего дня прошу считать вписанным.',
    'glafira: Вписать между строк. Там просторнее.',
  ],
  'zap zinaida': [
    'zinaida: Я в немилости. В чьей, не помню, но бумага свежая.',
    'glafira: Немилость продлить, жалованье тоже. Едете со мной.',
  ],
  'sol kuzma': [
    'kuzma: Я пришёл последним. Значит, все уже здесь, можно начинать конец.',
    'marfa: Мы с ним простились. А теперь знакомимся.',
  ],
  'sol evdokia': [
    'evdokia: Припев я уже спела. Куплеты догонят.',
    'marfa: Хором короче. Пойдём, пока эхо не ушло вперёд.',
  ],
};

/**
 * The ids in the order in which the plans are written, campaign by campaign. Adding a plan puts it
 * into this list, but drawMission also needs a title for it in CAMPAIGNS.
 */
export const MISSIONS: readonly string[] = Object.keys(plans);
