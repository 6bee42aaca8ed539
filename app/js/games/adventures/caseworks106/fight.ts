/*
 * Runs the magic show as scripts over one `Fight` record in `visit.fight`. `stage` turns that
 * record into places, sizes, costumes and the `frozen` flag, so a change of who sits where shows
 * once it has run. `nextTrap` chooses the act and `enterTrap` shuts somebody in it; `swap`
 * exchanges the two men, and in the third act goes on through `burnOddrick` to the tank.
 * `sawCrane` brings the lander down, after which `ignite` can lead to `boil`, which ends the show
 * by clearing the record. Until the show has started, `fight` gives null and most scripts answer
 * with a refusal or do nothing.
 */
import type { Script, Wait } from '../kit/records.ts';
import { reach } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** The magic show, as long as one is there; it is never saved. */
export interface Fight {
  /** 1 to 4, and 0 before the first. */
  trap: number;
  /** The detective is in it, or the guru. */
  bound: boolean;
  /**
   * The scripts here never leave this and `bound` true together. Both are false while an act is
   * announced.
   */
  oddrickIn: boolean;
  /**
   * Once 'down' it outlasts the acts and the cycles: `enterTrap` resets the other fields of a trap
   * but leaves this one alone.
   */
  lander: '' | 'up' | 'down';
  /** How many times the show has started over, plus one. */
  cycle: number;
  /**
   * Tells a show that is about to begin from no show at all: `pending` wants false here, while a
   * missing record is neither pending nor running.
   */
  started: boolean;
  leaving?: boolean;
  /**
   * Belongs to the current act only; `enterTrap` clears it.
   */
  sawn?: boolean;
}

/**
 * Makes a new object on each call, because the scripts write into the record in place.
 */
export const newFight = (): Fight => ({
  trap: 0,
  bound: false,
  oddrickIn: false,
  lander: '',
  cycle: 1,
  started: false,
});

interface Trap {
  id: 'wheel' | 'box' | 'lander' | 'tank';
  /** The foot point of whoever is held in it, and the sizes of both. */
  drovik: readonly [x: number, y: number];
  scale: readonly [drovik: number, oddrick: number];
  /** Where the magician stands meanwhile. */
  stand: readonly [x: number, y: number];
}

/**
 * Fills index 0, so that traps 1 to 4 index `TRAP` directly, and also serves `trapOf` for a number
 * outside the table.
 */
const nowhere: Trap = { id: 'wheel', drovik: [0, 0], scale: [1, 1], stand: [288, 166] };
export const TRAP: readonly Trap[] = [
  nowhere,
  { id: 'wheel', drovik: [108, 121], scale: [0.84, 0.76], stand: [208, 166] },
  { id: 'box', drovik: [182, 138], scale: [0.84, 0.84], stand: [288, 166] },
  { id: 'lander', drovik: [330, 64], scale: [0.5, 0.48], stand: [378, 164] },
  { id: 'tank', drovik: [420, 141], scale: [0.68, 0.62], stand: [376, 164] },
];
export const trapOf = ({ trap }: Fight): Trap => TRAP[trap] ?? nowhere;

/**
 * Turns a missing record into null, so that callers have one empty value to test for. It also
 * returns a show that has not started, which `fight` hides.
 */
const record = ({ visit }: Game): Fight | null => (visit.fight as Fight | null | undefined) ?? null;
/** The show, once it has begun. */
export const fight = (g: Game): Fight | null => (record(g)?.started ? record(g) : null);
/** It is about to begin. */
export const pending = (g: Game): boolean => record(g)?.started === false;
export const fighting = (g: Game): boolean => fight(g) !== null;
export const isBound = (g: Game): boolean => Boolean(fight(g)?.bound);

/** The module lies under the bath, and stays there. */
export const isLanderDown = (g: Game): boolean => Boolean(g.flags.boiled || fight(g)?.lander === 'down');

/** The partner, from inside the crystal. */
export const vox = (g: Game, text: string): Wait =>
  g.say(null, text, { key: 'plimbvox', x: Math.max(70, Math.min(250, 240 - g.camX)), y: 72 });

/** Puts everybody where the show has them. */
export function stage(g: Game): void {
  const now = fight(g);
  if (!now) return;
  const trap = trapOf(now);
  const oddrick = g.actor('oddrick');
  // On the wheel this is 108, 121 for a guru who is held and 208, 166 for one who presides. The
  // held point is the detective's own; `enterTrap` relies on that.
  const [x, y] = now.oddrickIn ? trap.drovik : trap.stand;
  g.place('oddrick', 'sanctum', x, y, 's');
  Object.assign(oddrick, {
    visible: true,
    v: 'germ',
    act: '',
    keepAct: false,
    upside: false,
    scale: now.oddrickIn ? trap.scale[1] : null,
  });
  // On the wheel somebody's face is where his words would be.
  oddrick.talkH = now.trap === 1 && !now.oddrickIn ? 106 : undefined;
  oddrick.costume = now.oddrickIn ? 'oddrickheld' : 'oddrick6';
  Object.assign(g.actor('plimb'), { visible: false, scripted: true, path: null });
  g.place('plimb', 'sanctum', 240, 136, 's');
  // Follows `bound` each time, so freeing the detective in the record and calling `stage` is
  // enough to let him walk.
  g.flags.frozen = now.bound;
  const { hero } = g;
  // Undoes what the turning wheel did to him, and takes the trap's size off him with null once he
  // is free.
  Object.assign(hero, { upside: false, z: 0, scale: now.bound ? trap.scale[0] : null });
  hero.costume = now.bound ? 'drovikheld' : 'drovik';
  // A free detective is left where he is. Whoever frees him has to place him, as `swap` does.
  if (now.bound) g.place(g.player, 'sanctum', ...trap.drovik, 's');
}

/** At first with some pride, then as somebody does who has been doing it for a week. */
const announced: readonly (readonly string[])[] = [
  [],
  [
    'Номер первый! Колесо покоя! Доброволец согласен, он просто ещё не знает!',
    'Снова номер первый! Колесо! Оно соскучилось!',
    'Колесо. Вы знаете, как оно устроено. Мы уже сами знаем.',
  ],
  [
    'Номер второй! Распилим зрителя и сложим довольным!',
    'Номер второй! В прошлый раз осталась лишняя деталь. Сейчас найдём, чья!',
    'Ящик. Пила. Вы. Публика заснула, не кричите.',
  ],
  [
    'Номер третий! Человек улетает, остаётся тишина!',
    'Номер третий! В прошлый раз улетели мы. Ошибка исправлена, мы подписали кнопку!',
    'Модуль. Залезайте. Или мы. Кто-нибудь уже.',
  ],
  [
    'Номер четвёртый! Задержите дыхание. Сами не верим, что это говорим.',
    'Номер четвёртый! Вода свежая! Мы в ней уже были!',
    'Ванна. Полотенце там же. Оно тоже устало.',
  ],
];
const heldIn: readonly string[] = [
  '',
  'Я привязан к радуге. Меня крутят. Отец предупреждал про карусели, но не настолько.',
  'Я в ящике. Голова снаружи, остальное ждёт пилу. Обычный понедельник.',
  'Я в посадочном модуле. Он висит на верёвке. Верёвка старше меня.',
  'Я в баке с водой. В шляпе сухо. Дальше хуже.',
];

/** Makes this trap the current one, and shuts it: with the guru, if he is in there already, else with the detective. */
export function* enterTrap(g: Game, n: number): Script {
  const now = fight(g);
  if (!now) return;
  const oddrick = g.actor('oddrick');
  const [x, y] = TRAP[n]!.drovik;
  // Compared before `stage` moves the guru. It needs exactly the trap's point, which `burnOddrick`
  // gives him from the same table; that is how the tank can open with him inside.
  const isIn = oddrick.x === x && oddrick.y === y;
  Object.assign(now, { trap: n, oddrickIn: isIn, bound: false, sawn: false });
  if (isIn) {
    stage(g);
    return;
  }
  stage(g);
  // If he stands more than 140 pixels away, the camera is held so that he is 160 from its left
  // edge: at the tank he stands at 376, which gives 216. Null lets the camera go.
  g.camLock = Math.abs(oddrick.x - g.hero.x) > 140 ? oddrick.x - 160 : null;
  // Cycles 1 and 2 take the first and second text, and from the third on it is the last one: cycle
  // 5 gives min(5, 3) - 1 = 2.
  yield g.say('oddrick', announced[n]![Math.min(now.cycle, 3) - 1]!);
  g.camLock = null;
  g.sfx('whoosh');
  g.fx.flash = 0.5;
  // Set after the announcement, so that the detective is still free while it is spoken; the second
  // `stage` then puts him in.
  now.bound = true;
  stage(g);
  yield 0.4;
  yield g.say('drovik', heldIn[n]!);
  if (n === 1 && !g.has('mtal')) yield vox(g, 'Дровик! Слева над тобой чашка! В ней что-то блестит и хочет к тебе!');
  else if (g.has('mtal') && g.first('voxSwap'))
    yield vox(g, 'Дровик! У него в рукаве пусто! Весь фокус теперь у тебя в кармане!');
}

const thanks = [
  '',
  'Спасибо, мы покатались. Нас было девять миллиардов, всем хватило.',
  'Ящик открывается изнутри. Мы сами его рисовали.',
  'Выходим. Вода была чудесная.',
  'Выходим. Вода была чудесная.',
];

/** The show goes on. */
export function* nextTrap(g: Game): Script {
  const now = fight(g);
  if (!now) return;
  // Kept apart from the record until `enterTrap` writes it, because the thanks below still belong
  // to the old act.
  let n = now.trap + 1;
  if (now.oddrickIn) {
    g.sfx('pop');
    yield g.say('oddrick', thanks[now.trap]!);
    now.oddrickIn = false;
    stage(g);
  }
  // After act 4 this is 5, which becomes act 1 of the next cycle.
  if (n > 4) {
    n = 1;
    now.cycle++;
    yield g.say('oddrick', 'А теперь всё сначала! Мы любим повторять номера. Мы вообще любим повторяться.');
  }
  // With the lander down, 2 leads to 4. The cycle stays the same, since no round has been
  // finished.
  if (n === 3 && now.lander === 'down') {
    yield g.say('oddrick', 'Третий номер отменяется. Кто-то уронил наш реквизит. Не будем показывать пальцем на вас.');
    n = 4;
  }
  yield* enterTrap(g, n);
}

/** Both change places; the talisman asks nobody. */
export function* swap(g: Game): Script {
  const now = fight(g);
  if (!now) {
    yield g.say('drovik', 'Поменяться с ним местами? Ему хорошо. Мне это не идёт.');
    return;
  }
  if (!now.bound) {
    yield g.say('drovik', 'Меняются, когда своё место хуже. Моё сейчас впервые ничего.');
    return;
  }
  const { trap } = now;
  // The place the magician is about to leave, read from the current act: at the box it is 288,
  // 166.
  const [x, y] = trapOf(now).stand;
  g.sfx('zap');
  g.fx.flash = 0.8;
  Object.assign(now, { bound: false, oddrickIn: true });
  stage(g);
  // Has to follow `stage`, which sets the guru in the trap but does not move a detective who is no
  // longer bound.
  g.place('drovik', 'sanctum', x, y, 's');
  yield 0.4;
  if (trap === 1)
    yield* lines`
      drovik: Поменялись. Теперь крутится он.
      oddrick: О! Мы кружимся! Нас мутит! Нас ВСЕХ мутит! Какое единство!
      drovik: Колесо его не берёт. Он им наслаждается.
    `(g);
  else if (trap === 2)
    yield* lines`
      oddrick: Тут уютно. И пила рядом. Настоящая, кстати. Мы на ней настояли.
      drovik: Он в ящике, я при пиле. Смена ролей, говорят, полезна.
    `(g);
  else if (trap === 3) yield* burnOddrick(g);
  else {
    g.sfx('splash');
    yield* lines`
      oddrick: Вода! Нас стало больше! Спасибо!
      drovik: Плавает. Улыбается. Пока я тут стою, не вылезет: ему нужен зритель.
    `(g);
    if (now.lander === 'down') yield vox(g, 'Он любит, когда прохладно! А труба лежит прямо под ванной!');
  }
}

/** The third act, with the magician in it. */
export function* burnOddrick(g: Game): Script {
  const { visit, fx } = g;
  yield g.say('oddrick', 'Подождите. Мы уже нажали «пуск». Мы всегда нажимаем заранее, для уверенности.');
  // The time at which the flame ends. It matches the wait of 1.6 below, after which it is set back
  // to 0.
  visit.fireT = g.time + 1.6;
  g.sfx('missile');
  fx.shake = 0.7;
  yield 1.6;
  visit.fireT = 0;
  yield g.say('oddrick', 'ЖАРКО! НАМ НЕЛЬЗЯ ЖАРКО!');
  // Fetched after the waits, so that a show which has ended meanwhile stops the script here.
  const now = fight(g);
  if (!now) return;
  now.oddrickIn = false;
  // Exactly the tank's point, so `enterTrap` below finds him in it and sets `oddrickIn` again. The
  // lines in between are spoken before any `stage`, hence the tank's size 0.62 by hand.
  g.place('oddrick', 'sanctum', ...TRAP[4]!.drovik, 's');
  Object.assign(g.actor('oddrick'), { scale: 0.62, upside: false });
  g.sfx('splash');
  yield* lines`
    drovik: Рассыпался сажей, сажа стекла в бак. В баке он собрался обратно. За секунду. Я дольше собираюсь на работу.
    oddrick: Жар нам вреден, вода нас лечит. Теперь вы знаете о нас всё. Присоединяйтесь, водичка как парное молоко.
  `(g);
  g.sfx('pop');
  yield* enterTrap(g, 4);
}

/** Without somebody who watches, a bath is only washing. */
export function* escape(g: Game): Script {
  g.sfx('splash');
  yield g.say('oddrick', 'Вы отошли. Без зрителя это не номер, а мытьё. Мы выходим.');
  const now = fight(g);
  if (!now) return;
  // Cleared before `nextTrap`, which would otherwise let him take leave a second time. From the
  // tank the show then goes on with act 1 of the next cycle.
  now.oddrickIn = false;
  stage(g);
  yield* nextTrap(g);
}

// ── The props ──

export function* takeTalisman(g: Game): Script {
  const now = fight(g);
  // Without a show `now?.trap` is undefined and differs from 1, so the second half is never asked
  // of null.
  if (now?.trap !== 1 || !now.bound) {
    yield g.say(
      'drovik',
      now
        ? 'Чашка висит под потолком. Достать можно только с колеса. А с колеса я только что слез.'
        : 'Чашка под потолком, над колесом. В ней блестит. Высоко: тут надо висеть, а не стоять.',
    );
    return;
  }
  if (g.hero.upside)
    yield g.say('drovik', 'Сейчас наверху ноги. Ногами я с девяносто первого ничего не беру. Жду оборота.');
  // The wheel keeps turning during the remark above, so the position is asked again here, and he
  // reaches out only when he is the right way up.
  yield g.until(({ hero }) => !hero.upside);
  g.hero.act = 'reach';
  yield 0.3;
  g.hero.act = '';
  g.give('mtal');
  g.sfx('pickup');
  yield g.say('drovik', '«Поменяемся местами. Реквизит. Смотреть на партнёра». Ясно. Вот как он исчезает.');
}

export function* takeSaw(g: Game): Script {
  const now = fight(g);
  if (g.has('saw')) yield g.say('drovik', 'Пила уже у меня. Двуручная. Вторая рука пока в кристалле.');
  else if (now?.trap !== 2 || !now.oddrickIn)
    yield g.say('drovik', 'Гуру смотрит на реквизит, как мать на коляску. При нём не взять.');
  else {
    // He gets here only in the second act with the guru in the box; otherwise the guru watches
    // over the saw.
    yield reach(g);
    g.give('saw');
    g.sfx('pickup');
    yield* lines`
      drovik: Двуручная, зубы настоящие. Уважаю честный фокус.
      oddrick: Это реквизит. Он под расписку. Распишитесь хоть где-нибудь.
    `(g);
  }
}

export function* sawBox(g: Game): Script {
  const now = fight(g);
  if (now?.trap !== 2 || !now.oddrickIn) {
    yield g.say('drovik', 'Пилить пустой ящик не фокус. Это столярка.');
    return;
  }
  g.sfx('crunch');
  yield 0.5;
  now.sawn = true;
  yield* lines`
    drovik: Две половины. Из верхней он улыбается. Из нижней, кажется, тоже.
    oddrick: Щекотно. Мы срастаемся быстрее, чем вы пилите. Попробуйте что-нибудь деревянное.
  `(g);
}

export function* sawCrane(g: Game): Script {
  const now = fight(g);
  if (!now) {
    yield g.say('drovik', 'До представления реквизит не пилят. Примета: после этого он падает.');
    return;
  }
  if (now.lander === 'down') {
    yield g.say('drovik', 'От стойки остался пень. Пни я не пилю, у нас с ними договор.');
    return;
  }
  yield g.say('drovik', 'Сухое дерево. Держит космос на честном слове.');
  g.sfx('crunch');
  yield 0.6;
  g.sfx('crunch');
  yield 0.5;
  // Falls only after both cuts. From now on `nextTrap` leaves out the third act, and `ignite` can
  // reach the tank.
  now.lander = 'down';
  g.sfx('crash');
  g.fx.shake = 0.9;
  yield 0.5;
  yield g.say('drovik', 'Стойка пополам. Модуль упал на бок, соплом под бак с водой. Так и задумано. С этой секунды.');
  if (now.oddrickIn) yield g.say('oddrick', 'Это музейная вещь! В нём летали! Один раз! Вниз!');
  yield vox(g, 'Дровик, ты уронил всю космическую программу! Прямо под ванну!');
}

// ── The end of the show ──

/** What the remote control does to the module in this hall. */
export function* ignite(g: Game): Script {
  const now = fight(g);
  if (!now) {
    yield g.say('drovik', 'Под модулем только мишень. Она мне ничего не сделала.');
    return;
  }
  if (now.bound) {
    yield g.say(
      'drovik',
      now.trap === 3
        ? 'Я сижу в том, что собираюсь поджечь. Нет.'
        : 'Сначала выберусь. Потом буду жечь мосты и модули.',
    );
    return;
  }
  // All three are needed: the module under the tank, the fourth act, and the guru inside. With any
  // of them missing the flame burns for 1.6 and changes nothing in the show.
  const isBath = now.lander === 'down' && now.trap === 4 && now.oddrickIn;
  yield reach(g, 0.4);
  g.sfx('beep');
  // The long time keeps the flame alight through the talk in `boil`, which puts it out itself.
  g.visit.fireT = g.time + (isBath ? 30 : 1.6);
  g.sfx('missile');
  g.fx.shake = 0.7;
  if (isBath) {
    yield* boil(g);
    return;
  }
  yield 1.6;
  g.visit.fireT = 0;
  yield g.say(
    'drovik',
    now.lander === 'down'
      ? 'Бак закипел. Пустой. Хорошая ванна, но клиент ещё не лёг.'
      : 'Пламя бьёт в мишень на полу. Мимо бака. Вот если бы эта штука лежала соплом под ним.',
  );
}

export function* boil(g: Game): Script {
  g.visit.boilT = g.time;
  yield* lines`
    oddrick: Становится теплее. Приятно. Теплее. Прия… Это какой градус?
    drovik: Сороковой. Дальше у вашего брата начинаются неприятности.
    oddrick: Мы не болезнь! Мы образ жизни! Вдох… вдох… где у нас выдох?!
  `(g);
  g.sfx('hiss');
  yield 1;
  yield* lines`
    oddrick: Передайте Земле… пусть хотя бы… моет руки…
  `(g);
  g.sfx('pop');
  Object.assign(g.fx, { flash: 1, shake: 0.8 });
  // Set before the record is cleared and before `dress` runs: `isLanderDown` rests on this flag
  // from here on, and `greenmered` lets go of the Earth.
  g.flags.boiled = true;
  // Has to be done by hand, because `stage` does nothing once the record is gone.
  g.flags.frozen = false;
  Object.assign(g.visit, { fight: null, fireT: 0 });
  g.place('oddrick', 'nowhere');
  g.place('plimb', 'sanctum', 262, 160, 'e');
  g.ep.dress?.(g);
  g.music('street');
  yield 0.6;
  yield* lines`
    plimb: Я выпал! Дровик! Там внутри всё время показывали меня! Мне понравилось, но я уже видел!
    drovik: Гуру сварен. Полторы минуты, всмятку. Земля выключена. То есть включена обратно.
    plimb: А кто он был?
    drovik: Насморк. Тот самый, воттловский. Мы им заразили Интернет, а один чих улетел и научился говорить «мы».
    plimb: Бедный! А можно попить? У меня три пересохших горла в одном!
  `(g);
  g.keep();
}
