import type { FactionId, MapDocument, MapObject } from '../rules/types.ts';
import { CAMPAIGNS } from './campaign-titles.ts';
import type { MakeOptions } from './rmg/make.ts';
import { Sketch } from './sketch.ts';

// The missions of all campaigns, as they are drawn. The first seat is the player's.

type Words = { name: string; about: string };
interface Plan {
  /** The others at the table. */
  foes: readonly FactionId[];
  seed: number;
  w?: number;
  template?: string;
  neutrals?: MakeOptions['neutrals'];
  levels?: number;
  water?: MakeOptions['water'];
  scenes: string;
  more?(s: Sketch, home: MapObject): void;
}

/** Where the home of the first foe stands, and the player's own. */
const townOf = (s: Sketch, owner: number) => s.map.objs.find((one) => one.t === 'town' && one.owner === owner)!;
/** Puts something about half way between the first two homes, or nearer to one of them. */
const between = (s: Sketch, share: number, shift = 0): [number, number] => {
  const [a, b] = [townOf(s, 0), townOf(s, 1)];
  const [c, r] = [a.c + 2 + (b.c - a.c) * share, a.r + 2 + (b.r - a.r) * share];
  const clamp = (at: number) => Math.max(4, Math.min(s.map.w - 6, Math.round(at)));
  return [clamp(c + shift), clamp(r - shift)];
};
/** A place of the story, on the nearest land that can be walked to. */
function mark(s: Sketch, t: string, tag: string, share: number, shift = 0, extra: Partial<MapObject> = {}): MapObject {
  const [c, r] = between(s, share, shift);
  return s.put(t, c, r, { tag, ...extra });
}
const foe = (s: Sketch, tag: string, name?: string): MapObject =>
  Object.assign(townOf(s, 1), { tag, ...(name && { name }) });

const plans: Readonly<Record<string, Plan>> = {
  // ── The League: everything is counted ──
  nabat1: {
    foes: ['barrows'],
    seed: 21,
    neutrals: 'weak',
    scenes: `
event day 1 -> start
event day 5 -> offer
event res gold 30000 -> enough

@start
# Кассовый день
agata: Добрый день, мы открылись! В казне десять тысяч, а колокольня просит ремонта.
agata: За рекой ворочаются мёртвые. Воевать с ними стоит тридцать тысяч. Скидок на войну не бывает, я узнавала.
! goal gold Собрать 30 000 золотых разом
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

@enough
# Тридцать тысяч
agata: Сошлось! До монеты! Кто-нибудь, позвоните в колокол.
Колокол прозвонил сам. За рекой зажглись огни, и считать их никто не взялся.
! done gold
! finishGame win
`,
    more: (s) => s.win({ kind: 'goods', res: 'gold', amount: 999999 }),
  },
  nabat2: {
    foes: ['barrows'],
    seed: 34,
    scenes: `
event day 1 -> start
event day 2 -> go
event arrive obox -> home
event defeat obox -> lost
event visit inn -> inn

@start
# Обоз идёт
agata: Обоз везёт зерно на весь город. Возчики храбрые, если рядом кто-нибудь храбрее.
agata: Они тронутся завтра и сами найдут дорогу. Нам остаётся, чтобы дорога не нашла их.
! goal obox Дождаться, пока обоз дойдёт до заставы
! goal foe Не подпускать врага к дороге

@go
! march obox gate 4
«Старший возчик»: Трогаем! Если что, мы в кустах, вы нас не видели.

@inn
# Придорожное
agata: Накормить возчиков стоит тысячу. Голодные возчики едут так же, но громче.
! take me gold 1000
! add fed 1

@lost
agata: Это же наш обоз! Кто это сделал? Я? Списать. Нет, не списать.
! finishGame lose

@home
# Дошли
«Старший возчик»: Зерно целое, колёса почти. Распишитесь.
! if debt = 1 -> debt
agata: Хлеб будет. Теперь пусть приходят.
! finishGame win

@debt
Ростовщик ждал у ворот и забрал каждый десятый мешок. Был вежлив.
agata: Вот что бывает, когда быстро читаешь.
! finishGame win
`,
    more: (s) => {
      mark(s, 'monster', 'obox', 0.12, 5, { unit: 'saltcamels', count: 40, max: 40, mood: 'friendly' });
      mark(s, 'outpost', 'gate', 0.5, 3);
      mark(s, 'inn', 'inn', 0.3, -4);
    },
  },
  nabat3: {
    foes: ['barrows', 'barrows'],
    seed: 47,
    w: 72,
    neutrals: 'strong',
    scenes: `
event day 1 -> start
event day 8 -> first
event day 15 -> second
event day 22 -> done
event lost home -> lost

@start
# Набат
Колокол звонит с четверга. Звонарь просил передать, что он бы и рад остановиться, но там идут.
agata: Двадцать один день. Потом кончится багровая луна, и мёртвые уйдут досыпать.
! goal hold Удержать город до двадцать второго дня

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
    more: (s, home) => {
      Object.assign(home, { tag: 'home', built: [...home.built!, 'fort2', 'hall2', 'market', 'dwell3', 'guild1'] });
      s.lose({ kind: 'keep', tag: 'home' });
    },
  },
  nabat4: {
    foes: ['barrows'],
    seed: 58,
    w: 72,
    scenes: `
event day 1 -> start
event visit prince -> talk
event defeat watch -> blood

@start
# Без единого выстрела
agata: Я иду к их князю. С бухгалтерией. Если считать вместе, может выйти меньше убитых.
! goal talk Дойти до могильного камня у чужого города
! goal clean Дозорных у дороги лучше обойти

@blood
! add blood 1
agata: Ну вот. А ведь я несла пирог.

@talk
# Князь
makosha: Ты пришла. — Она пришла, бабушка. — Тогда садись, считать будем.
makosha: Под вашей мостовой девяносто наших. Вы по ним на рынок ходите.
! if blood >= 1 -> cold
! if truth = 1 -> warm
agata: Девяносто. Я не знала. То есть видела, карандашом.
makosha: Вот и мы видим. Встретимся у брода, внучка. Не со зла.
! finishGame win

@warm
agata: Мы знаем. Мы сняли мостовую. Люди принесли цветы, с чеком, но принесли.
makosha: Тогда у брода бейтесь вполсилы. И мы вполсилы. А летописцам не скажем.
! set mercy 1
! finishGame win

@cold
makosha: У тебя на сапоге наш дозорный. Иди. У брода договорим.
! finishGame win
`,
    more: (s) => {
      mark(s, 'barrowstone', 'prince', 0.8);
      mark(s, 'monster', 'watch', 0.62, 2, { unit: 'rustman', count: 20, max: 20, mood: 'wary' });
    },
  },
  nabat5: battle('barrows', 73, [
    'agata: Семь лун в одну ночь, и брод по колено. Сдачи сегодня не даём.',
    'makosha: Пришли. — Пришли, бабушка. — Ну, с богом. — С каким? — С их. Наш спит.',
    'Лига победила. Это записано на чеке, на камне и на вывеске новой лавки у брода.',
  ]),

  // ── The barrows: the dead correct whoever speaks ──
  tys1: {
    foes: ['league'],
    seed: 83,
    scenes: `
event day 1 -> start
event risen 30 -> half
event risen 60 -> all

@start
# Перекличка
makosha: Вставайте, родные. — Какой век? — Уже другой. — Тогда ещё полежим.
makosha: Кто пал, того курган помнит. Бейтесь, хороните, поднимайте. Мне нужны шестьдесят.
! goal rise Поднять из Большого кургана в городе 60 павших: бой за боем, неделя за неделей
! give me unit shade 40

@half
# Половина
«Дружинник»: Тридцать нас. — Тридцать один. — Это ты себя два раза посчитал. — Я и умер два раза.

@all
# Все
makosha: Узелок к узелку. Один лишний. — Это я, бабушка, просто посмотреть.
! done rise
! finishGame win
`,
    more: (_s, home) => {
      home.built = [...home.built!, 'barrow1', 'dwell3'];
      home.barrow = [
        { unit: 'rustman', count: 9 },
        { unit: 'shade', count: 12 },
      ];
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
makosha: Трое. Нитка держит. Пойдёмте, покажу, кто у нас корону взял.
! done names
! finishGame win
`,
    more: (s) => {
      mark(s, 'barrowstone', 'one', 0.25, 8);
      mark(s, 'barrowstone', 'two', 0.5, -9);
      mark(s, 'barrowstone', 'three', 0.72, 6);
    },
  },
  tys3: {
    foes: ['throne', 'league'],
    seed: 105,
    w: 72,
    scenes: `
event day 1 -> start
event day 10 -> letter

@start
# Венец из корней
makosha: Корону князя положили под охрану. — Чью? — Тех, кто не спит. — Мы тоже не спим. — Мы лежим.
! goal crown Добыть Венец из корней

@letter
# Письмо на гербовой
glafira: Венец признан казённым со вчерашнего дня. Похитители признаны родственниками. Просим определиться.
makosha: Складно. — Злая? — Усталая. Запомни её, внучек, она ещё права окажется.
`,
    more: (s) => {
      const [c, r] = between(s, 0.5);
      s.guarded('artifact', c, r, ['ogres', 12, 'fierce'], { art: 'kurgancrown' });
      s.win({ kind: 'artifact', art: 'kurgancrown' });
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

@start
# Та, что шумит
На погосте ставят трубу. Труба гудит в шесть, в два и в десять. Мёртвые ходят сонные.
makosha: Не спится? — Не спится. — И мне.
! goal smith Победить Прасковью Клёпаную

@horn
# Гудок
praskovya: Граждане покойные! Производство временное! Лет на двести!
makosha: А вежливая. — Это громкая. — Вежливая, только громко.

@fell
# Тишина
praskovya: Ладно. Трубу снимем. А печь оставьте, там люди греются.
? Оставить печь?
* Пусть греются. -> warm
* Тишина так тишина. -> cold

@warm
! set stove 1
makosha: И наши погреются. — Нам незачем. — Посидишь рядом, вспомнишь зачем.
! finishGame win

@cold
! set stove 0
makosha: Стало тихо. — Слишком. — Привыкнешь, ты же умер.
! finishGame win
`,
    more: (s) => {
      const rival = townOf(s, 1);
      s.hero(1, 'praskovya', rival.c + 2, rival.r + 2, {
        tag: 'smith',
        xp: 9000,
        patrol: 3,
        army: s.army(['hammerer', 50], ['gunner', 32], ['ironram', 16], ['salamander', 5]),
      });
    },
  },
  tys5: battle('league', 131, [
    'makosha: Вот и брод. — Мы тут уже были. — Были. Только тогда мы победили. — И сейчас победим? — Опять.',
    'agata: У меня сошлась смета на всё, кроме вас. Давайте без скидок.',
    'Курганы победили. Это знают все, кто лежит у брода, и никто из них не спорит.',
  ]),

  // ── The forge: orders ──
  zhar1: {
    foes: ['thicket'],
    seed: 141,
    scenes: `
event day 1 -> start
event defeat geese -> geese
event built dwell4 -> steam

@start
# Пуск
praskovya: Внимание по участку! К празднику даём бараний цех! Праздник назначим по готовности!
praskovya: Сперва ствольный, потом стена и чертёжная, потом бараны. План на щите, щит на стене, стены пока нет!
! goal dwell Построить бараний цех
! goal geese Освободить площадку от гусей

@geese
praskovya: Гуси уволены! С выходным пособием! Зерном!
! done geese
! give me gold 1500

@steam
# Пар пошёл
Первый баран выехал из ворот, поклонился начальству и снёс трибуну.
praskovya: Пуск считать удачным! Трибуну считать временной!
! done dwell
! finishGame win
`,
    more: (s) => void mark(s, 'monster', 'geese', 0.18, 4, { unit: 'geese', count: 14, max: 14, mood: 'hostile' }),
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
! finishGame win

@late
praskovya: Срок вышел. Объявляю сама себе выговор. Громко.
! finishGame lose
`,
  },
  zhar3: {
    foes: ['league', 'thicket'],
    seed: 163,
    w: 72,
    scenes: `
event day 1 -> start
event army hammerer 50 -> half
event army hammerer 100 -> full

@start
# Полный состав
praskovya: Смена неполная! На штатном расписании сто молотобойцев, а в столовой сорок ложек!
! goal crew Собрать в одном войске 100 молотобойцев

@half
praskovya: Пятьдесят! Уже слышно! Соседи интересуются, не гроза ли!

@full
# Сто молотов
Ударили разом. В трёх городах остановились часы, в четвёртом пошли.
! done crew
! finishGame win
`,
    more: (_s, home) => {
      home.built = [...home.built!, 'dwell3', 'hall2', 'fort2'];
    },
  },
  zhar4: {
    foes: ['thicket', 'thicket'],
    seed: 174,
    w: 72,
    neutrals: 'strong',
    scenes: `
event day 1 -> start
event day 10 -> talk
event day 22 -> dawn
event lost home -> lost

@start
# Три смены
Лес подошёл к заводу на сто шагов. Утром было двести.
praskovya: Три недели! Первая смена на стене, вторая у печи, третья спит! Потом меняемся!
! goal hold Удержать завод до двадцать второго дня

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
! finishGame win

@lost
praskovya: Участок сдан. Принимайте… по описи… корни, осторожно, там горячее.
! finishGame lose
`,
    more: (s, home) => {
      Object.assign(home, { tag: 'home', built: [...home.built!, 'fort2', 'hall2', 'dwell3', 'smithy'] });
      s.lose({ kind: 'keep', tag: 'home' });
    },
  },
  zhar5: battle('thicket', 185, [
    'praskovya: Семь лун, один брод, две минуты на построение! Каски надеть! Кто без каски, тот первый!',
    'rosyana: Река помнит, какой она была. Сегодня она за всех, и ни за кого.',
    'Горн победил. Приказ о победе отлит в чугуне, и поэтому его некуда повесить.',
  ]),

  // ── The thicket: rings and rains, and never "I" ──
  cha1: {
    foes: ['throne'],
    seed: 195,
    scenes: `
event day 1 -> start
event visit ring1 -> one
event visit ring2 -> two
event visit ring3 -> three

@start
# Три кольца
rosyana: Роса ещё лежит. До вечера её хватит на три кольца.
Грибы стоят кругом и держатся, чтобы не засмеяться.
! goal rings Пройти через три ведьминых кольца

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

@all
# Круг
rosyana: Три кольца внутри одного. Теперь лес знает дорогу наружу.
! done rings
! finishGame win
`,
    more: (s) => {
      mark(s, 'witchring', 'ring1', 0.2, 6);
      mark(s, 'witchring', 'ring2', 0.36, -7);
      mark(s, 'witchring', 'ring3', 0.52, 4);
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

@start
# Тихий ход
rosyana: К озеру ведут две тропы. На одной спят медведи. На другой не спят.
! goal lake Дойти до Лунного пруда
! goal quiet По дороге никого не будить

@woke
! add noise 1
Медведь упал, как падает дерево: сначала никто не верил.
rosyana: Этого дождя никто не хотел.

@lake
# Озеро
! if noise >= 1 -> dim
Вода показала не лицо, а тропу. По ней завтра пойдут сохатые, и ни один не споткнётся.
! give me unit elk 3
! finishGame win

@dim
Вода показала дно. На дне тихо, и отвечать оно не стало.
! finishGame win
`,
    more: (s) => {
      mark(s, 'moonpool', 'lake', 0.66, 5);
      mark(s, 'monster', 'sleepers', 0.5, 3, { unit: 'bears', count: 9, max: 9, mood: 'calm' });
    },
  },
  cha3: {
    foes: ['league', 'forge'],
    seed: 217,
    w: 72,
    scenes: `
event day 1 -> start
event day 12 -> shovels

@start
# Что стучит под корнями
Дубы слышат это триста колец. Люди услышали в среду и купили лопаты.
rosyana: Менгиры помнят место. Каждый помнит свой кусочек, как белка.
! goal heart Найти Сердце и принести его в город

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
! set rope 0
Мох решал до вечера. К вечеру сосед вылез сам и стал задумчивее.
`,
    more: (s) => void s.win({ kind: 'heart' }),
  },
  cha4: {
    foes: ['throne'],
    seed: 228,
    w: 72,
    scenes: `
event day 1 -> start
event day 8 -> decree
event defeat pen -> fell

@start
# Указ о лесе
glafira: Леса отменяются вчерашним числом. Деревьям разойтись.
Осина задрожала. Но она всегда.
! goal pen Победить Глафиру Подпись

@decree
# Уточнение
glafira: Белкам подать списки запасов. В трёх экземплярах.
Белки подали. В трёх тысячах. Канцелярия третий день грызёт.

@fell
# Помилование
glafira: Отмену отменяю. Между нами: мне велели. Я искала в указе одну запятую, и не нашла.
rosyana: Запятые растут на сырых местах. Ищите ниже по течению.
! set comma 1
! finishGame win
`,
    more: (s) => {
      const rival = townOf(s, 1);
      s.hero(1, 'glafira', rival.c + 2, rival.r + 2, {
        tag: 'pen',
        xp: 9000,
        patrol: 3,
        army: s.army(['page', 90], ['quill', 50], ['mirrorman', 26], ['clockmaid', 10], ['knight', 4]),
      });
    },
  },
  cha5: battle('throne', 239, [
    'rosyana: Семь лун над одной водой. Такого кольца не видел и старый вяз.',
    'glafira: Битва уже утверждена. Осталось явиться.',
    'Чаща победила. Через сто колец это подтвердит лес, который тут вырастет.',
  ]),

  // ── The throne: everything was decreed the day before ──
  zap1: {
    foes: ['tide'],
    seed: 249,
    scenes: `
event day 1 -> start
event visit hermit -> hermit
event visit library -> library

@start
# Казнить нельзя
glafira: В указе от позавчера пропала запятая. Палач стоит с понедельника и просит ясности.
glafira: Целый список видели в старой библиотеке. Отправляемся вчера.
! goal library Найти Сгоревшую библиотеку
! goal hermit Расспросить старого учителя

@hermit
«Старый учитель»: Запятую унесли моряки. Им было нужно якорь нарисовать.
! set sailors 1
! done hermit

@library
# Сгоревшая библиотека
Полка «Указы» сгорела. Полка «Возражения» цела.
glafira: «Казнить нельзя помиловать». Здесь пятно. Круглое и солёное.
! if sailors = 1 -> sea
glafira: Пятно приобщить. Едем дальше.
! finishGame win

@sea
glafira: Морская вода. Учитель был прав со вчерашнего дня.
! give me xp 1500
! finishGame win
`,
    more: (s) => {
      mark(s, 'library', 'library', 0.58, 5);
      mark(s, 'oldteacher', 'hermit', 0.3, -6);
    },
  },
  zap2: {
    foes: ['tide', 'thicket'],
    seed: 260,
    w: 72,
    scenes: `
event day 1 -> start
event built kings -> seat

@start
# Место для трона
glafira: Указ действителен, если рядом стоит Престол. Садиться необязательно.
! goal seat Построить Престол

@seat
# [crown] Престол
Престол внесли. Он оказался мал залу, велик двери и в самый раз никому.
? Что записать в бумагах?
* «Занято». -> taken
* «Свободно». -> free

@taken
! set seat 1
glafira: Занято. Кем, уточним вчера.
! finishGame win

@free
! set seat 0
glafira: Свободно. К вечеру в приёмной сидело сорок королей.
! finishGame win
`,
    more: (_s, home) => {
      home.built = [...home.built!, 'hall2', 'dwell3'];
    },
  },
  zap3: {
    foes: ['thicket', 'tide'],
    seed: 271,
    w: 72,
    scenes: `
event day 1 -> start
event day 11 -> rose

@start
# Жезл повеления
glafira: Без жезла указ считается просьбой. Просьбы у нас не исполняют с основания державы.
! goal rod Добыть Жезл повеления

@rose
# Посетительница
rosyana: Вы отменили лес. Лес пришёл спросить, чем теперь заняться.
glafira: Это опечатка. Имелся в виду «лев». Львов у нас нет, их отменить легко.
! set forest 1
`,
    more: (s) => {
      const [c, r] = between(s, 0.5);
      s.guarded('artifact', c, r, ['golems', 22, 'fierce'], { art: 'decreerod' });
      s.win({ kind: 'artifact', art: 'decreerod' });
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
! finishGame win
`,
    more: (_s, home) => {
      home.built = [...home.built!, 'market', 'hall2'];
    },
  },
  zap5: battle('tide', 293, [
    'glafira: Сражение состоялось вчера. Сегодня прошу всех его провести.',
    'marfa: Вы проиграли. Потом был бой. А теперь здравствуйте.',
    'Престол победил. Победа подписана, прошита и опечатана до начала.',
  ]),

  // ── The tide: it begins with the end ──
  sol1: {
    foes: ['league'],
    seed: 303,
    scenes: `
event day 1 -> start
event visit sailor -> sailor
event visit light -> light

@start
# Домой
marfa: Мы вернулись. До этого горел маяк, а до маяка была эта дорога, вот она.
! goal light Дойти до дозорной вышки, где горит огонь
! goal sailor Спросить, для кого он горит

@sailor
«Проситель»: Там моя бабка. Она ждёт деда с моря. Дед третий год на кухне, но она привыкла.
! set granny 1
! done sailor

@light
# Огонь
! if granny = 1 -> known
Старуха молча убавила фитиль: сегодня уже кто-то пришёл.
! finishGame win

@known
marfa: Он дома. Он говорит, что суп остыл.
Старуха засмеялась и отдала лампу. Лампа светит в ту сторону, откуда идёшь.
! give me art emberlamp
! finishGame win
`,
    more: (s) => {
      mark(s, 'lookout', 'light', 0.6, 4);
      mark(s, 'sign', 'sailor', 0.3, -5, { text: 'К маяку прямо. Бабку не пугать.' });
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
event day 9 -> voices

@start
# Раковина слухача
marfa: Я её уже слышала. Осталось найти.
! goal shell Добыть Раковину слухача

@voices
# Голоса
Ветер с моря принёс шесть голосов. Каждый рассказывает одну битву, и в каждой победил он.
marfa: Все шестеро говорят «было холодно». Хоть что-то.
! set cold 1
`,
    more: (s) => {
      const [c, r] = between(s, 0.5);
      s.guarded('artifact', c, r, ['toads', 60, 'fierce'], { art: 'pearlhelm' });
      s.win({ kind: 'artifact', art: 'pearlhelm' });
    },
  },
  sol4: {
    foes: ['league', 'league'],
    seed: 336,
    w: 72,
    neutrals: 'strong',
    scenes: `
event day 1 -> start
event day 11 -> visitor
event day 22 -> back
event lost home -> lost

@start
# Сухой сезон
Вода ушла в понедельник, не сказав куда. Корабли стоят посреди поля и стесняются.
marfa: Она вернётся через три недели. Я её там встретила.
! goal hold Удержать гавань до двадцать второго дня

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
    more: (s, home) => {
      Object.assign(home, { tag: 'home', built: [...home.built!, 'fort2', 'hall2', 'dwell3', 'market'] });
      s.lose({ kind: 'keep', tag: 'home' });
    },
  },
  sol5: battle('league', 347, [
    'marfa: Мы выиграли и разошлись. А сейчас сойдёмся.',
    'agata: Я не люблю, когда мне рассказывают конец. Начинаем!',
    'Прилив победил. С этого всё и началось.',
  ]),
};

/** The same night at the same ford, told by whoever won it. */
function battle(rival: FactionId, seed: number, [before, answer, after]: readonly [string, string, string]): Plan {
  return {
    foes: [rival, rival],
    seed,
    w: 72,
    scenes: `
event day 1 -> start
event day 8 -> answer
event capture ford -> won

@start
# [ford] Брод семи лун
${before}
! goal ford Взять город Семилунье, который стоит у брода
! if mercy = 1 -> mercy
! if filter = 1 -> mercy
! if comma = 1 -> mercy
! if stove = 1 -> mercy

@mercy
С той стороны подняли белую тряпку. Не сдаются: показывают, где мелко.
! give me gold 4000

@answer
# С того берега
${answer}

@won
# [ford] Победа
${after}
! done ford
! finishGame win
`,
    more: (s) => {
      foe(s, 'ford', 'Семилунье');
    },
  };
}

/** A mission's land: made by chance, then told. */
export function drawMission(id: string): MapDocument {
  const campaign = CAMPAIGNS.find((one) => id.startsWith(one.id))!;
  const title = campaign.missions.find((one) => one.id === id)!;
  const { foes, seed, w = 48, template = 'ring', neutrals, levels, water, scenes, more } = plans[id]!;
  const words: Words = { name: title.name, about: title.about };
  const s = Sketch.chance(words, {
    seed: seed * 100,
    template,
    w,
    ...(neutrals && { neutrals }),
    ...(levels && { levels }),
    ...(water && { water }),
    seats: [campaign.faction, ...foes].map((faction) => ({ faction })),
  });
  const home = townOf(s, 0);
  s.hero(0, campaign.hero, home.c + 2, home.r + 2, { tag: 'hero' });
  for (const [at, seat] of s.doc.players.entries())
    Object.assign(seat, at === 0 ? { team: 0 } : { team: 1, who: 'ai' });
  more?.(s, home);
  // Each story begins with a look at the land of those who tell it.
  return s.tell(scenes.replace(/@start\n# (?!\[)/, `@start\n# [${campaign.faction}] `)).done();
}
export const MISSIONS: readonly string[] = Object.keys(plans);
