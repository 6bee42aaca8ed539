/*
 * Gives the president three sheets to press on: a calendar, a budget and a choice of missile
 * targets. Each sheet builds its fields from the game's flags or from fixed tables, and a pressed
 * field's id arrives in deed(), which plays the result and may set flags that other scenes wait
 * for. The calendar can start a war, the budget sends money to old places, and the target sheet
 * hands its id to onFire(). The budget and the console have conditions of their own, checked
 * before their sheets open.
 */
import { type Field, openSheet, Sheet } from '../kit/arcade/sheet.ts';
import type { Buf } from '../kit/paint/buffer.ts';
import { font } from '../kit/paint/font.ts';
import { C } from '../kit/paint/palette.ts';
import { Pen } from '../kit/paint/pen.ts';
import { frameRect, rectFill } from '../kit/paint/tools.ts';
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { FRIENDS, HOLIDAYS } from './facts.ts';
import { onFire } from './finale.ts';
import { computer } from './launches.ts';
import { heart } from './view/props.ts';

/** What day the president has decided on. */
export const todayOf = ({ flags }: Game): number => Number(flags.today ?? 16);

// ── The calendar ──

/** What else can be said of a day that somebody has chosen by pressing on it. */
const remarks = [
  'Остальные дни уведомлены.',
  'Вчерашний день подал жалобу.',
  'Булочники просят предупреждать заранее.',
  'Шесть человек опоздали на работу, двое пришли в прошлый понедельник.',
  'Часы на площади попросили отпуск.',
  'Школьники выходят на улицы. С благодарностью.',
] as const;

/**
 * Holds the red days except the 17th, which has a branch of its own in deed(). A day missing here
 * gets one of the remarks instead.
 */
const feasts: Readonly<Record<number, string>> = {
  1: 'День смеха. Указ: смеяться организованно, с десяти до двенадцати.',
  7: 'День тишины. Громкоговоритель отмечает его громче всех.',
  12: 'День полёта. Кто не улетел, тот работает.',
  24: 'День почётных секретарей. Завели на прошлой неделе, уже традиция.',
  30: 'День последнего дня. Завтра будет первое, но это уже не наш отдел.',
};

class Calendar extends Sheet {
  readonly title = 'АПРЕЛЬ. КАКОЙ СЕГОДНЯ ДЕНЬ?';
  /**
   * Seven days to a row, and the id is the day itself. The 17th has at = 16, so it is in column 2
   * of row 2, counted from zero, with its corner at 100, 86.
   */
  readonly fields: readonly Field[] = Array.from({ length: 30 }, (_, at) => ({
    id: String(at + 1),
    rect: [20 + (at % 7) * 40, 34 + Math.floor(at / 7) * 26, 38, 24],
  }));

  protected get wise(): string | undefined {
    if (this.g.flags.war) return undefined;
    // The hint leads to the war, which needs a jump from before the 17th to after it. From 16 it
    // points to 20; from the 17th or later it first points back to 10, and from there to 20. With
    // the war on there is nothing to suggest.
    return todayOf(this.g) < FRIENDS ? '20' : '10';
  }

  protected paint(frame: Buf, hovered: string | undefined): void {
    for (const { id, rect } of this.fields) {
      const [x, y, w, h] = rect;
      const day = Number(id);
      const isToday = day === todayOf(this.g);
      const isFeast = HOLIDAYS.includes(day);
      // Today's yellow wins over the red of a holiday, but the number keeps its red ink, so a
      // holiday can still be told when it is today.
      rectFill(frame, x, y, w, h, isToday ? C.yellow[3] : isFeast ? C.red[4] : C.cream[4]);
      frameRect(frame, x, y, w, h, id === hovered ? C.white : C.navy[0]);
      font.draw(frame, id, x + 4, y + 4, isFeast ? C.red[1] : C.night[1], 0);
      if (day === FRIENDS) heart(new Pen(frame), x + 28, y + 13, 1.4);
    }
    font.draw(frame, 'Красное: никто не работает.', 14, 177, C.grey[5]);
  }

  protected *deed(id: string): Script {
    const { g } = this;
    // The old day has to be kept before the flag is overwritten, because the branches below
    // compare the two.
    const [before, day] = [todayOf(g), Number(id)];
    // Pressing on today changes nothing and tears off no page.
    if (day === before) {
      yield g.say('plimb', 'Сегодня и так сегодня! Какая удача!');
      return;
    }
    g.flags.today = day;
    g.sfx('rip');
    // The order matters. Landing on the 17th is peace, wherever one comes from; passing it
    // forwards, as from 16 to 20, is war, but only once. Then come steps back, and last the
    // ordinary steps forward, which also take a second jump over the 17th when the war is already
    // on.
    if (day === FRIENDS)
      yield* lines`
        plimb: Объявляю семнадцатое! День дружбы с Кселдором!
        harnic: Кселдор прислал торт. Уровень тревоги упал ниже пола. Военную комнату заперли ещё на один оборот.
        drovik: Мир. Как не вовремя.
      `(g);
    else if (before < FRIENDS && day > FRIENDS && !g.flags.war) yield* declareWar(g, day);
    else if (day < before)
      yield* lines`
        plimb: Объявляю, что сегодня ${String(day)} апреля! Опять!
        harnic: Страна завтракает второй раз. Страна не против.
      `(g);
    else
      yield g.say(
        'harnic',
        feasts[day] ?? `Записал. Сегодня ${day} апреля. ${remarks[(g.count('dated') - 1) % remarks.length]}`,
      );
  }
}

/** A holiday that was jumped over. */
function* declareWar(g: Game, day: number): Script {
  yield* lines`
    plimb: Объявляю, что сегодня ${String(day)} апреля! Семнадцатое мы проскочили! Оно было красное, я испугался!
    drovik: Плимб. Семнадцатого день дружбы с Кселдором. Они весь год печенье пекли.
  `(g);
  g.sfx('klaxon');
  g.fx.shake = 0.5;
  // Keeps the war from being declared twice and ends the calendar's hint.
  g.flags.war = true;
  yield* lines`
    slogan: ВНИМАНИЕ! КСЕЛДОР ОБИДЕЛСЯ! УРОВЕНЬ ТРЕВОГИ: «ОЙ»!
    harnic: Поступила нота. Восемь листов, и на каждом крошки. Это война, господин президент.
    plimb: А можно извиниться?
    drovik: Можно. Вечером. До вечера у нас открыта военная комната.
  `(g);
}

export function* openCalendar(g: Game): Script {
  yield* openSheet(g, () => new Calendar(g));
}

// ── The budget ──

export interface Monument {
  /**
   * Also the id of the field on the sheet, the key into thanks, and what deed() tells the cases
   * apart by.
   */
  id: string;
  name: string;
  age: string;
}

/** What is old enough to be given money. */
export const budgetRows = ({ flags }: Pick<Game, 'flags'>): Monument[] => [
  { id: 'hall', name: 'Зал Независимости', age: '1753 год' },
  { id: 'alamo', name: 'Аламо', age: '1718 год' },
  { id: 'liberty', name: 'Статуя Свободы', age: '1886 год' },
  ...(flags.tikiDated ? [{ id: 'quenna', name: 'Контора Квенны', age: '2000 лет' }] : []),
  ...(flags.weeniesDated ? [{ id: 'vottle', name: 'Лавка Воттла', age: 'мел. период' }] : []),
];

/**
 * Only the three that are on the list from the start. The two that are added by flags have their
 * own scenes the first time, and later get the general answer that they have been paid.
 */
const thanks: Readonly<Record<string, string>> = {
  hall: 'Зал Независимости взял деньги и поблагодарил. Независимо.',
  alamo: 'Аламо просит передать, что помнит. Теперь и вас.',
  liberty: 'Статуя Свободы опустила факел, пересчитала и подняла обратно.',
};

class Budget extends Sheet {
  readonly title = 'БЮДЖЕТ НА СТАРИНУ: СТО МИЛЛИОНОВ';
  protected override readonly ramp = C.teal;

  get fields(): readonly Field[] {
    // Worked out anew at each reading, because the list grows when a place is dated. With all five
    // rows the last one runs from 136 to 157, still above the line of text at 177.
    return budgetRows(this.g).map(({ id }, at) => ({ id, rect: [20, 36 + at * 25, 280, 21] }));
  }

  protected get wise(): string | undefined {
    const { flags } = this.g;
    // Points only to payments that move the story on, and to the doctor's office first when both
    // are open. Once both are paid there is no hint.
    if (flags.tikiDated && !flags.quennaGone) return 'quenna';
    return flags.weeniesDated && !flags.vottleFunded ? 'vottle' : undefined;
  }

  protected paint(frame: Buf, hovered: string | undefined): void {
    for (const [at, { name, age }] of budgetRows(this.g).entries())
      this.row(frame, this.fields[at]!, name, age, hovered);
    font.draw(frame, 'Деньги дают тому, что старше закона.', 14, 177, C.grey[5]);
  }

  protected *deed(id: string): Script {
    const { g } = this;
    g.sfx('cash');
    // The signing is played for each press, paid before or not; only what follows depends on who
    // gets the money.
    yield* lines`
      plimb: Сто миллионов туда! Потому что оно старенькое!
      harnic: Подписано. Почётный секретарь: ${String(g.flags.secTitle)}.
    `(g);
    // The flag lets the departure happen once. A second payment falls through to the last branch,
    // as it does for the shop.
    if (id === 'quenna' && !g.flags.quennaGone) {
      g.flags.quennaGone = true;
      yield* lines`
        harnic: Контора Квенны подтвердила получение. Потом подтвердила рейс на острова.
        drovik: Уехала. А датомер?
        harnic: Не влез в чемодан. В чемодане сто миллионов.
      `(g);
    } else if (id === 'vottle' && !g.flags.vottleFunded) {
      g.flags.vottleFunded = true;
      yield* lines`
        harnic: Лавка Воттла плачет в трубку. Говорит, от счастья. Просит оплатить слёзы.
        drovik: Загляну к нему. Сто миллионов должны развязать руки.
      `(g);
    } else yield g.say('harnic', thanks[id] ?? 'Им уже дали. Они просили больше не давать: некуда складывать.');
  }
}

export function* openBudget(g: Game): Script {
  // Two conditions in order: the rabbit has to be elected, which scandal() sees to, and there has
  // to be a secretary to sign. Only then does the sheet open, whose deed() reads out the
  // secretary's title.
  if (!g.flags.elected) yield g.say('drovik', 'Бюджет страны. Папка толстая, внутри записка: «Скоро».');
  else if (!g.flags.harnicSec)
    yield* lines`
      plimb: Я всё подпишу! Я умею рисовать «П»!
      harnic: Нужна вторая подпись. Секретаря. Секретаря у нас нет.
      drovik: А если его назначить? Тут под стеклом лежит орден. Скучает.
    `(g);
  else yield* openSheet(g, () => new Budget(g));
}

// ── The missiles ──

/** Where the missiles would fly: the first one follows its beacon. */
export const targets = ({ flags }: Pick<Game, 'flags'>): { id: string; name: string }[] => [
  !flags.beaconTaken
    ? { id: 'vottle', name: 'Маяк 1: лавка Воттла' }
    : !flags.beaconOn
      ? { id: 'pocket', name: 'Маяк 1: рядом' }
      : { id: 'gavelton', name: 'Маяк 1: шоссе 95' },
  { id: 'antarctica', name: 'Маяк 2: Антарктида' },
  { id: 'kseldor', name: 'Маяк 3: Кселдор' },
  { id: 'kremlin', name: 'Маяк 4: Кремль' },
];

class Targets extends Sheet {
  readonly title = 'ЦЕЛЬ? (РАКЕТА ЛЕТИТ НА СВОЙ МАЯК)';
  protected override readonly ramp = C.night;

  get fields(): readonly Field[] {
    // The first row keeps its place but not its id: 'vottle' while the beacon is still in the
    // shop, 'pocket' once it is taken, and 'gavelton' after it has hit the statue.
    return targets(this.g).map(({ id }, at) => ({ id, rect: [20, 40 + at * 30, 280, 24] }));
  }

  protected get wise(): string | undefined {
    // No hint until the beacon is on the statue, since that is the only target that leads to the
    // ending.
    return this.g.flags.beaconOn ? 'gavelton' : undefined;
  }

  protected paint(frame: Buf, hovered: string | undefined): void {
    for (const [at, { name }] of targets(this.g).entries())
      this.row(frame, this.fields[at]!, name, hovered === this.fields[at]!.id ? 'ПУСК' : '', hovered);
    font.draw(frame, 'Маяк переставить можно. Ракету нет.', 14, 177, C.grey[5]);
  }

  protected deed(id: string): Script {
    // Hands back the script of onFire() as it is, so refusals, shots and the finale all run as the
    // deed of this sheet.
    return onFire(this.g, id);
  }
}

/** The button trusts nobody who has not sworn, and nobody who has lied. */
export function* useConsole(g: Game): Script {
  yield g.anim('drovik', 'reach', 0.4);
  g.sfx('beep');
  if (!g.flags.sworn) {
    // With the serum in the pocket the oath is sworn at once, and the same visit goes on to the
    // targets. Without it the machine catches the president lying, and the visit ends.
    if (g.has('serum')) yield* swear(g);
    else
      yield* g.exec(
        [
          function* (this: Game): Script {
            yield computer(g, 'Президент, поклянитесь, что не нажмёте просто так.');
            yield g.say('plimb', 'Клянусь!');
            yield computer(g, 'ЛОЖЬ.');
            yield* lines`
              plimb: Он меня раскусил! Я же уже почти нажал! Просто так!
              drovik: Детектор. Ему нужна правда. А у нас президент.
              drovik: Есть же сыворотка. У Воттла под кассой стоит всё, чего не бывает. Вопрос, сколько он попросит.
            `(g);
          },
          function* (this: Game): Script {
            yield computer(g, 'Поклянитесь ещё раз. Я никуда не спешу, я бомбоубежище.');
            yield g.say('plimb', 'Клянусь, что я не зайчик!');
            yield computer(g, 'ЛОЖЬ. Сыворотка правды решит ваши проблемы. И создаст другие.');
          },
        ],
        'swear',
      );
    // Asked again because swear() may have set the flag just now; after a failed oath it is still
    // unset, and the targets stay closed.
    if (!g.flags.sworn) return;
  }
  if (!g.flags.knowBeacon) {
    g.flags.knowBeacon = !g.flags.beaconTaken;
    yield* lines`
      drovik: Четыре маяка, четыре ракеты. Первый маяк почему-то у Воттла в лавке.
      plimb: А давай подарим его статуе! Пусть у неё тоже что-нибудь мигает!
      drovik: Плимб, иногда мне кажется, что ты и правда президент.
    `(g);
  }
  yield* openSheet(g, () => new Targets(g));
}

/** Nobody had thought of asking whether the truth is good. */
export function* swear(g: Game): Script {
  // Nothing is drunk twice: once the oath is on record, the call ends before it touches the serum.
  if (g.flags.sworn) return;
  g.drop('serum');
  g.sfx('gulp');
  yield* lines`
    drovik: Пей, Плимб. Это на вкус как сосиска.
    plimb: Ой! Внутри стало прозрачно!
  `(g);
  yield computer(g, 'Поклянитесь, что не нажмёте просто так.');
  yield g.say('plimb', 'Нажму! Просто так! Два раза! А потом ещё носом!');
  yield computer(g, 'ПРАВДА. ДОСТУП РАЗРЕШЁН.');
  // Set after the machine has given its answer. From then on useConsole() skips the oath
  // altogether.
  g.flags.sworn = true;
  yield g.say('drovik', 'Страной управляет прибор, который проверяет только искренность. Многое объясняет.');
}
