/*
 * Holds the dream in which the detective clears his head of four Flinders, with the scripts that
 * win each fight. Progress lives in `flags.dr`, so it outlasts a visit: handlers write to it and
 * `setup` rebuilds the actors from it. Each winning script sets its own entry to 1 and runs
 * `check`, which counts what is left and, at none, wakes the detective in another room. The fights
 * can be won in any order, but the steps inside one depend on each other: the sign must be shot
 * down before the head can be caught, and the head caught before it can be swapped.
 */
import { office } from '../../kit/places/plans.ts';
import type { Handler, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { drawDreamTelly, paintDream } from '../view/dream.ts';

/** The four victories, each 0 or 1, and whether the room stands on its head. */
export interface Dream {
  /**
   * The victories are numbers rather than booleans so that `check` can subtract them.
   */
  bulb: 0 | 1;
  tv: 0 | 1;
  cheese: 0 | 1;
  plimb: 0 | 1;
  /**
   * True from the shot at the sign until the head is caught. Optional, because `setup` leaves it
   * out of a fresh record.
   */
  turned?: boolean;
}
/**
 * A cast and not a check: before `setup` has made the record this gives undefined, and reading a
 * victory from it would throw. The result is the stored object itself, so writing to it changes
 * the flags.
 */
export const dreamOf = ({ flags }: Game): Dream => flags.dr as Dream;

/**
 * The head's `y` in both positions. The floor polygon runs from 140 to 195, so 196 lies just past
 * its front edge, and 58 is far above its back edge.
 */
const headAt = { up: 58, down: 196 };

/**
 * Clears the hero's trance and pose, then enters the room. The record of victories is left alone,
 * so an unfinished dream goes on where it stopped.
 */
export function* startDream(g: Game): Script {
  g.hero.hypno = false;
  Object.assign(g.hero, { act: '', keepAct: false });
  yield* g.goRoom('dream', { x: 160, y: 172, dir: 's' }, { fade: 0.8 });
}

/** Ends the dream when nobody of the four is left in the detective's head. */
function* check(g: Game): Script {
  const { bulb, tv, cheese, plimb } = dreamOf(g);
  if (!bulb || !tv || !cheese || !plimb) {
    // The caller must have set its own victory already, or the count is one too high. With `bulb`
    // and `tv` won, 4 - 1 - 1 - 0 - 0 leaves 2.
    const left = 4 - bulb - tv - cheese - plimb;
    yield g.say(
      'drovik',
      left === 1 ? 'Остался один Флиндер. В голове становится просторно.' : `Флиндеров в голове: ${left}.`,
    );
    return;
  }
  yield* lines`
    drovik: Никого. Тихо. Только мои собственные мысли. Обе.
    plimb: Дровик, ты просыпаешься! Передай мне, когда проснёшься, что я тебя жду!
  `(g);
  // The tapes go both as a flag here and as an item on the next line, so that the two agree.
  Object.assign(g.flags, { drovikCured: true, drovikHypno: false, tapes: false });
  g.drop('tapes');
  // `swapHeads` brought the real `plimb` actor into the dream, so he has to be returned to the
  // studio before the detective wakes. `setup` uses the same spot.
  g.place('plimb', 'studio', 224, 132, 's');
  for (const id of ['bulb', 'bplimb', 'bcheese', 'head']) g.place(id, 'nowhere');
  g.fx.flash = 1;
  yield g.fadeOut(0.8);
  yield* g.goRoom('quenna', { x: 112, y: 168, dir: 's' }, { fade: 1 });
  yield* lines`
    quenna: Доброе утро. Воттл притащил вас за ноги. Вы два часа ругались с лампочкой.
    drovik: Я победил?
    quenna: С разгромным счётом. Круги из глаз ушли, остались мешки под ними.
    drovik: Плимб всё ещё в клетке. Тихо без него. Хотя я и так слышу всё, что он сказал бы.
    drovik: Я возвращаюсь.
    quenna: С голой головой? Он вас за минуту закружит снова. Нужна защита.
  `(g);
}

/**
 * Serves both the bulb and the light switch, so the guard covers a second try through either.
 */
function* bulbOff(g: Game): Script {
  const dream = dreamOf(g);
  if (dream.bulb) {
    yield g.say('drovik', 'Уже погасла. Дважды одну лампочку не победишь.');
    return;
  }
  yield reach(g, 0.3);
  g.sfx('click');
  g.actor('bulb').v = 'off';
  yield g.say('bulb', 'Эй! Я как раз блистал! Меня нельзя выключать, я твоя лучшая идея!');
  dream.bulb = 1;
  yield g.say('drovik', 'Лучшие идеи приходят в темноте.');
  yield* check(g);
}

/**
 * The text has no speaker and is pinned to a point instead, just above the screen, whose rectangle
 * starts at y 57 and spans x 170 to 210.
 */
const tellySay = (g: Game, text: string) => g.say(null, text, { key: 'tvb', x: 192, y: 56 });

function* takeAntenna(g: Game): Script {
  yield reach(g);
  // Hides the antenna through its `when` and changes the television's replies. The victory itself
  // is recorded separately in `tv`, once the set has fallen silent.
  g.flags.antennaTaken = true;
  g.give('antenna');
  g.sfx('tvon');
  yield tellySay(g, 'Я на всех кана… пш-ш… пшшш… любите ме… пшш…');
  dreamOf(g).tv = 1;
  yield g.say('drovik', 'Впервые телевизор сказал что-то по существу.');
  yield* check(g);
}

/**
 * Needs no guard against a second run: the pump is dropped at the end, and its hot spot stays
 * hidden once `cheese` is won.
 */
function* pumpNibbet(g: Game): Script {
  const nibbet = g.actor('nibbet');
  yield g.walkTo('drovik', 214, 150);
  g.face('drovik', 'e');
  for (let k = 1; k <= 4; k++) {
    g.sfx('pump');
    // Four strokes take the scale from 1.25 through 1.6, 1.95 and 2.3 to 2.65, a little over twice
    // the starting size.
    nibbet.scale = 1.25 + 0.35 * k;
    yield 0.45;
  }
  yield* lines`
    nibbet: Я БОЛЬШОЙ! Я ГОЛОДНЫЙ! И ТО И ДРУГОЕ ВПЕРВЫЕ ОДНОВРЕМЕННО!
    bcheese: Давайте обсудим! Я несвежий! У меня семья! Плавленая!
  `(g);
  g.sfx('eat');
  g.place('bcheese', 'nowhere');
  yield 0.8;
  yield g.say('nibbet', 'Суховат. И самомнение хрустит.');
  g.sfx('pump');
  // Back to the scale that `setup` and the closet give him, so that he looks the same on the next
  // visit.
  nibbet.scale = 1.25;
  // No yield stands between this and the victory below. With the pump out of the inventory and
  // `cheese` still 0, its hot spot would show again.
  g.drop('pump');
  dreamOf(g).cheese = 1;
  yield g.say('drovik', 'Флиндер съеден. В хорошем смысле, если он бывает.');
  yield* check(g);
}

/** The sign swings once, and the whole room with it. */
function* flipOnce(g: Game): Script {
  const head = g.actor('head');
  g.sfx('flip');
  // `turned` stays unset during this swing, which is why the head cannot be caught in it:
  // `catchHead` goes by that flag and not by how the room looks.
  g.fx.flipTo = 1;
  yield g.until(({ fx }) => fx.flip >= 1);
  // The head may already have been caught, and then the room swings without its lines.
  const isThere = head.room === 'dream';
  if (isThere) {
    // `y` and `floatBase` change together wherever the head changes height, so its resting place
    // and the base of its floating stay the same.
    Object.assign(head, { y: headAt.down, floatBase: headAt.down });
    g.sfx('thump');
    yield* lines`
      head: Дровик! Я прилетела к полу! Лови меня скорее, пока вывеска не качнулась обратно!
      drovik: Сейчас, только пойму, где у меня низ…
    `(g);
  }
  g.sfx('flip');
  g.fx.flipTo = 0;
  yield g.until(({ fx }) => fx.flip <= 0);
  Object.assign(head, { y: headAt.up, floatBase: headAt.up });
  yield g.say('drovik', 'Вывеска висит на одном гвозде. Упади она совсем, комната так и осталась бы вверх дном.');
}

const shootSign: Handler = function* (g: Game): Script {
  const dream = dreamOf(g);
  // Refuses when the room is already turned, Plimb is whole again or the head is in hand. The last
  // two are needed because `catchHead` clears `turned`, and that flag alone would allow another
  // shot.
  if (dream.turned || dream.plimb || g.has('plimbhead')) {
    yield g.say('drovik', 'Хватит. Меня и так укачало.');
    return;
  }
  yield g.anim('drovik', 'shoot', 0.3);
  g.sfx('gun');
  g.fx.flash = 0.4;
  g.sfx('clang');
  // Set before the turn begins, so a room rebuilt from the flags in the middle of it comes up
  // already turned.
  dream.turned = true;
  g.sfx('flip');
  g.fx.flipTo = 1;
  // `flipTo` is just the goal; the wait lets the turn finish before the head drops to its new
  // height.
  yield g.until(({ fx }) => fx.flip >= 1);
  Object.assign(g.actor('head'), { y: headAt.down, floatBase: headAt.down });
  g.sfx('thump');
  yield* lines`
    drovik: Гвоздь долой, вывеска на полу. То есть на потолке. То есть всё.
    head: Я тут, внизу! Хотя я всегда лечу вверх! Бери меня!
  `(g);
};

function* catchHead(g: Game): Script {
  const dream = dreamOf(g);
  // Without the shot the attempt ends in a hint and changes nothing, so it can be repeated freely.
  if (!dream.turned) {
    yield* lines`
      drovik: Не достать. Голова лёгкая, висит под потолком.
      head: Я всегда лечу вверх! У меня внутри воздух!
      drovik: Значит, надо, чтобы вверху был пол.
    `(g);
    return;
  }
  yield reach(g);
  g.give('plimbhead');
  g.place('head', 'nowhere');
  g.sfx('pickup');
  yield g.say('drovik', 'Поймал. Тёплая. Улыбается. Ничего не весит, как и предполагалось.');
  // The head is in the inventory by now, so the room may right itself. From here on `setup` leaves
  // the head out because `g.has('plimbhead')` holds.
  dream.turned = false;
  g.sfx('flip');
  g.fx.flipTo = 0;
  yield g.until(({ fx }) => fx.flip <= 0);
  yield g.say('drovik', 'Вывеска запрыгнула на место сама. Во сне за порядком следят.');
}

function* swapHeads(g: Game): Script {
  // Read first, because the real Plimb later takes the very spot of the body that is sent away.
  // With the body at 118, 174 the detective stops at 96, 175, to the left of it and facing it.
  const { x, y } = g.actor('bplimb');
  yield g.walkTo('drovik', x - 22, y + 1);
  g.face('drovik', 'e');
  yield reach(g);
  g.sfx('pop');
  g.fx.flash = 0.4;
  g.drop('plimbhead');
  yield g.say('bplimb', 'Положи на место! Мне шло! Я впервые был пушистый!');
  g.place('bplimb', 'nowhere');
  g.place('plimb', 'dream', x, y, 'w');
  Object.assign(g.actor('plimb'), { visible: true, hypno: false, scripted: true, follow: null });
  dreamOf(g).plimb = 1;
  yield g.anim('plimb', 'grin', 1.2);
  yield* lines`
    plimb: Дровик! Я снова весь! Проверь: уши, ноги, я!
    drovik: Комплект. Без инструкции, как и был.
  `(g);
  yield* check(g);
}

/**
 * Gives a plain line once the antenna is gone, and until then the pinned speech of `tellySay`.
 */
const boast = (g: Game) =>
  g.flags.antennaTaken
    ? 'Помехи. Помехи не разговаривают. Хотя слушать их приятнее.'
    : tellySay(g, 'Я на всех каналах! Я в каждом доме! Пока у меня есть антенна, меня не переключить!');

export const dreamRoom: Room = {
  name: 'Сон',
  music: 'dream',
  vain: [
    'Во сне это выглядело логично. Пока не попробовал.',
    'Сон пожал плечами. Чьими, не ясно.',
    'Не вышло. Зато никто не видел, кроме меня и меня.',
  ],
  floor: [[10, 140, 310, 140, 316, 195, 4, 195]],
  blocks: [],
  depth: [138, 0.95, 195, 1.1],
  paint: paintDream,
  // The closet door is part of the background, so setting `dCloset` changes the key and with it
  // the picture.
  bgKey: ({ flags }) => (flags.dCloset ? 'open' : 'shut'),
  drawBack: drawDreamTelly,
  setup(g) {
    g.fx.dream = true;
    // Makes the record on the first entry and keeps an existing one, so coming back does not undo
    // victories.
    g.flags.dr ??= { bulb: 0, tv: 0, cheese: 0, plimb: 0 } satisfies Dream;
    const dream = dreamOf(g);
    // Wipes what an earlier scene may have left on the actor, then applies `more`. The later
    // source wins in `Object.assign`, so the bulb ends with `z` at -60 and not 0.
    const stand = (id: string, x: number, y: number, dir: 's' | 'e', more = {}) => {
      g.place(id, 'dream', x, y, dir);
      const plain = { visible: true, scripted: true, act: '', keepAct: false, v: '', z: 0, floatBase: undefined };
      Object.assign(g.actor(id), plain, more);
    };
    stand('bulb', 150, 38, 's', { v: dream.bulb ? 'off' : '', z: -60 });
    // The impostor's body and the loose head belong to the same fight, and neither is placed once
    // it is won. The head is also left out while the player carries it.
    if (!dream.plimb) {
      stand('bplimb', 118, 174, 'e');
      if (!g.has('plimbhead')) {
        const y = dream.turned ? headAt.down : headAt.up;
        stand('head', 100, y, 's', { act: 'head', keepAct: true, z: 200, floatBase: y });
      }
      // The swap has not been recorded here, so a real Plimb standing in the dream would
      // contradict the record; he goes back to the studio.
      if (g.actor('plimb').room === 'dream') g.place('plimb', 'studio', 224, 132, 's');
    }
    // Sets the current turn as well as its goal, so the room appears upside down at once instead
    // of playing the flip.
    if (dream.turned) Object.assign(g.fx, { flip: 1, flipTo: 1 });
    // Nibbet is placed even after his meal, since he still has a line for it. The cheese is placed
    // only until it is eaten.
    if (g.flags.dCloset) {
      if (!dream.cheese) stand('bcheese', 244, 128, 's');
      stand('nibbet', 226, 132, 'e', { scale: 1.25 });
    }
  },
  *enter(g): Script {
    if (g.first('dreamFirst'))
      yield* lines`
        drovik: Моё бюро. Только фиолетовое. И на всём лицо Флиндера.
        bulb: Добро пожаловать в твою голову! Мы тут все я!
        drovik: Тогда я начну уборку.
      `(g);
  },
  actors: {
    bulb: {
      name: 'Лампочка',
      walk: [150, 150],
      face: 'n',
      look: ({ flags }: Game) =>
        (flags.dr as Dream).bulb
          ? 'Погас. И сразу поумнел.'
          : 'Лампочка с лицом Флиндера. Светит самодовольством, ватт на шестьдесят.',
      use: bulbOff,
      talk: ({ flags }: Game) =>
        (flags.dr as Dream).bulb ? 'Тихо. Спит.' : 'bulb: Я твоя светлая мысль! Единственная! Береги меня!',
      items: {
        gun: 'Разбить? Осколки в голове мне ни к чему. Есть же выключатель.',
        pump: 'Надуть лампочку? Она и так надутая.',
      },
    },
    bplimb: {
      name: 'Плимб с чужой головой',
      look: 'Тело Плимба, голова Флиндера. Хуже, чем звучит. А звучит он непрерывно.',
      use: 'Голова сидит крепко. Снять можно, только если есть чем заменить.',
      talk: [
        'bplimb: Смотри, какие лапки! Я мог бы рекламировать корм!',
        'bplimb: Здесь так пусто и весело! Я остаюсь!',
      ],
      items: {
        plimbhead: swapHeads,
        gun: 'Тело-то Плимба. Оно мне ещё улыбнётся.',
        glove: 'Ударить Флиндера и попасть в Плимба. Нет.',
      },
    },
    head: {
      name: 'Голова Плимба',
      pad: 8,
      // The place to stand follows the head: near the front of the floor when it has fallen, near
      // the back wall while it hangs under the ceiling.
      walk: ({ flags }) => ((flags.dr as Dream).turned ? [112, 184] : [100, 150]),
      look: 'Голова Плимба. Парит под потолком и всем довольна. Правда, так она делает и наяву.',
      use: catchHead,
      talk: ['head: Дровик! Отсюда видно твою шляпу сверху! Там гнездо!', 'head: Я лёгкая! Я всегда знала!'],
      items: { gun: 'Нет!', pump: 'Накачать? Тогда улетит и улыбка.' },
    },
    bcheese: {
      name: 'Сыр Флиндер',
      walk: [214, 150],
      face: 'e',
      look: 'Сыр с лицом. Дырки говорят хором.',
      use: 'Откусить от телеведущего? Тут нужен кто-то без принципов. И побольше.',
      talk: [
        'bcheese: Я выдержан! Семнадцать лет! Меня никто не съест, некому!',
        'bcheese: Крыса? Эта? Да я больше её вдвое!',
      ],
      items: {
        gun: 'Дырок прибавится, сыра не убавится. Этот урок я прошёл.',
        swiss: 'Познакомить родственников? Не время.',
      },
    },
    nibbet: {
      name: 'Ниббет во сне',
      walk: [214, 150],
      face: 'e',
      look: 'Ниббет. Во сне он чуть больше. Самооценка.',
      use: 'Маловат для такого сыра. Вот если бы его… увеличить.',
      talk: ({ flags }: Game) =>
        (flags.dr as Dream).cheese
          ? 'nibbet: Наелся. Разбудите, когда подадут кофе.'
          : 'nibbet: Сыр вижу. Рот маленький. Надуйте меня кто-нибудь от обиды.',
      items: { pump: pumpNibbet, gun: 'Он и во сне пришлёт счёт.' },
    },
    plimb: {
      look: 'Плимб целиком. Сон становится похож на жизнь.',
      use: 'plimb: Во сне тоже толкаешься!',
      talk: 'plimb: Дровик, а если я тебе снюсь, то кто снится мне? Ой, сыр!',
    },
  },
  hot: [
    {
      id: 'lightSwitch',
      rect: [55, 84, 12, 14],
      walk: [62, 148],
      face: 'n',
      name: 'Выключатель',
      look: 'Единственная вещь во сне без лица Флиндера. Ей я верю.',
      use: bulbOff,
      talk: 'Щёлк?',
    },
    {
      id: 'tv',
      rect: [170, 57, 40, 32],
      walk: [188, 148],
      face: 'n',
      name: 'Телевизор',
      look: ({ flags }: Game) =>
        flags.antennaTaken ? 'Снег. Во сне тоже зима.' : 'Флиндер на всех каналах. На нулевом тоже.',
      use: ({ flags }: Game) =>
        flags.antennaTaken ? 'Пусть шипит. Ему полезно.' : 'Переключил. Флиндер. Переключил. Флиндер в профиль.',
      talk: boast,
      items: {
        gun: 'Выстрелил в экран. По телевизору показали меня, как я стреляю в экран.',
        glove: 'Стукнул сверху. Помогло ему, а не мне.',
      },
    },
    {
      id: 'antenna',
      rect: [176, 34, 28, 24],
      walk: [188, 148],
      face: 'n',
      name: 'Антенна',
      when: ({ flags }) => !flags.antennaTaken,
      look: 'Рога антенны. Через них он и проходит.',
      use: takeAntenna,
      talk: 'Приём. Приём. Нет, не приём.',
    },
    {
      id: 'closet',
      rect: [222, 46, 48, 84],
      walk: [214, 150],
      face: 'e',
      name: 'Шкаф',
      look: ({ flags }: Game) =>
        flags.dCloset ? 'Открыт. Лучше бы там была одежда.' : 'Шкаф. Внутри кто-то хвастается.',
      talk: 'bcheese: Я знаменитый! Открывай!',
      *use(g: Game): Script {
        if (g.flags.dCloset) {
          yield g.say('drovik', 'Не буду мешать. Там Ниббет работает.');
          return;
        }
        yield reach(g, 0.4);
        g.sfx('door');
        g.flags.dCloset = true;
        // Neither actor was placed by `setup` while the closet was shut, so it is done by hand.
        // Positions and the scale of 1.25 have to match those in `setup`, or the two would jump on
        // the next entry.
        g.place('bcheese', 'dream', 244, 128, 's');
        g.place('nibbet', 'dream', 226, 132, 'e');
        Object.assign(g.actor('bcheese'), { visible: true, scripted: true, act: '' });
        Object.assign(g.actor('nibbet'), { visible: true, scripted: true, act: '', keepAct: false, scale: 1.25 });
        yield* lines`
          bcheese: А вот и я! Цельный! Жирный! Незабываемый!
          nibbet: Эх, был бы я побольше. Хотя бы раза в два.
        `(g);
      },
    },
    {
      id: 'sign',
      rect: [76, 18, 56, 18],
      walk: [104, 150],
      face: 'n',
      over: true,
      name: 'Вывеска на гвозде',
      look: '«ВЕРХ». Висит на одном гвозде. На этом гвозде держится всё мироздание.',
      // Answers with a line when the sign is already down, and otherwise with the `flipOnce`
      // script itself as the handler to run.
      use: ({ flags }: Game) => ((flags.dr as Dream).turned ? 'Она на потолке. Который пол. Не трогаю.' : flipOnce),
      talk: 'Ты уверена?',
      items: { gun: shootSign, hanger: 'Подцепить проволокой? Качнётся, и только. Держит гвоздь.' },
    },
    {
      id: 'pump',
      rect: [286, 120, 18, 34],
      walk: [280, 160],
      face: 'e',
      name: 'Насос',
      // Hidden while the pump is carried and after the cheese is beaten. The optional chaining
      // covers a moment when `setup` has not yet made the record.
      when: ({ flags, inv }) => !inv.includes('pump') && !(flags.dr as Dream | undefined)?.cheese,
      look: 'Велосипедный насос. Наяву я потерял его в марте. Вот он где.',
      // Sets no flag: putting the pump into the inventory is what hides the hot spot.
      *use(g: Game): Script {
        yield reach(g);
        g.give('pump');
        g.sfx('pickup');
        yield g.say('drovik', 'Насос. Надувает всё, у чего есть самомнение.');
      },
      talk: 'Я тебя три месяца искал. Велосипед уже решил, что дело в нём.',
    },
    {
      id: 'chair',
      rect: [18, 100, 34, 48],
      walk: [58, 160],
      face: 'w',
      name: 'Кресло',
      look: [
        'Дома у нас такого кресла нет. А тут стоит, и я почему-то не могу к нему повернуться спиной.',
        'Оно вздыхает, когда думает, что я не слышу.',
      ],
      use: 'chair: Пожалуйста, не надо. Ну хоть ты не надо.',
      talk: [
        'chair: Меня никто не видит. Меня все чувствуют. Это не одно и то же.',
        'drovik: Запишу. Проснусь и не пойму, зачем.',
      ],
    },
    {
      id: 'partnersCloset',
      ...office.closet,
      name: 'Шкаф напарника',
      look: [
        'Шкаф Плимба. Во сне он тоже полон сыра. Некоторые вещи сильнее гипноза.',
        'Заперт изнутри. Там снятся сны Плимба. Слышно «ура».',
      ],
      use: 'Не открою. Если там ещё один Плимб, я проснусь от счастья.',
      talk: 'Изнутри ответили «занято, тут радость».',
    },
    {
      id: 'portrait',
      ...office.portrait,
      name: 'Портрет начальства',
      look: 'Наяву никто не знает, кто это. Во сне это Флиндер. Наяву было лучше.',
      use: 'Повернул к стене. Он посмотрел на меня с обратной стороны.',
      talk: 'Вы уволены. Он улыбнулся. Он всегда улыбается.',
    },
    {
      id: 'window',
      rect: [274, 30, 42, 46],
      name: 'Окно',
      look: ['За окном Флиндер. Размером с погоду.', 'Идёт дождь из кассет. Перематывать не надо.'],
      use: 'Закрыто изнутри головы.',
      talk: 'Эй! Эхо ответило раньше, чем я крикнул.',
    },
  ],
};
