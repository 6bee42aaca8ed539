// What several rooms ask of the story.
import type { Dir, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** The giant stands in the street, and his head fills the bureau's window. */
export const robotHere = ({ flags }: Pick<Game, 'flags'>): boolean => !flags.introDone;
/** The rat sits on the ledge to see the city from above. */
export const ledgeHere = ({ flags }: Pick<Game, 'flags'>): boolean => Boolean(flags.warGot) && !flags.mazeGot;

export const RIDERS = ['war', 'hunger', 'plague', 'death'] as const;
export const placed = ({ flags }: Pick<Game, 'flags'>): number => RIDERS.filter((rider) => flags[`${rider}Set`]).length;

/** He is in his workshop, and takes everything back. */
export const finale = ({ flags }: Pick<Game, 'flags'>): boolean => Boolean(flags.santaEvil) && !flags.santaDown;

/** Santa is there, and looks as he does there. */
export function placeSanta(
  g: Game,
  room: string,
  { x, y, dir = 's', act = '', v = '', scale, talkH }: SantaSpot,
): void {
  g.place('santa', room, x, y, dir);
  Object.assign(g.actor('santa'), { act, keepAct: Boolean(act), v, scale: scale ?? null, talkH });
}
interface SantaSpot {
  x: number;
  y: number;
  dir?: Dir;
  act?: string;
  /** "evil", or "crate" once he sits in it. */
  v?: string;
  scale?: number;
  /** Where his words begin, when he is not seen down to his feet. */
  talkH?: number;
}

/** The picture stays with whoever speaks there, wherever one came in. */
export const watching = (x: number, said: (g: Game) => Script) =>
  function* (g: Game): Script {
    g.camLock = x - 160;
    yield* said(g);
    g.camLock = null;
  };
/** It wanders to several places before somebody says what is to be seen. */
export function* lookRound(g: Game, ...places: readonly number[]): Script {
  for (const x of places) {
    g.camLock = x - 160;
    yield 1.5;
  }
  g.camLock = null;
  yield 0.5;
}

export interface Gift {
  /** Who wishes for it. */
  to: string;
  name: string;
  text: string;
  /** What must be put into the machine first. */
  item?: string;
  flag: string;
  said: string;
  /** Who unpacks it. */
  seen: readonly string[];
  /** What is heard from there. */
  thanks(g: Game): Script;
}
/** Eight wishes out of the letters; three of them cannot be made of wood. */
export const GIFTS: readonly Gift[] = [
  {
    to: 'Маленькому Ниббету',
    name: 'Мэри',
    text: 'mary',
    item: 'mary',
    flag: 'giftNibbet',
    seen: ['ynibbet', 'mary21'],
    said: 'Мэри доставлена. В прошлое. Там за углом ёлка, а под ней мальчик с усами.',
    thanks: lines`
      mary: А ну, кто тут без шапки?!
      ynibbet: …Мама? Ты сказала «сейчас».
      mary: Вот. Сейчас.
    `,
  },
  {
    to: 'Сержанту',
    name: 'Зима',
    text: 'snow',
    item: 'snow',
    flag: 'giftRoach',
    seen: ['roach'],
    said: 'Сержант просил зиму. Цвет не уточнял.',
    thanks: lines`
      roach: Рядовые! Зима! Жёлтая, зато наша! Снеговика лепить! Нюхать запрещаю!
      plimb: Он смеётся! Он отдаёт честь снежку!
    `,
  },
  {
    to: 'Старому Плимбу',
    name: 'Телефон',
    text: 'phone',
    flag: 'giftPlimb',
    seen: ['fplimb21'],
    said: 'Телефон в будущее. Номер он помнит. Мой.',
    thanks: lines`
      fplimb: Телефон! Настоящий! Я сейчас позвоню Дров… ой, он сам звонит!
      drovik: Это я.
      fplimb: Я знал! Я тридцать лет знал! Алло!
    `,
  },
  {
    to: 'Квенне',
    name: 'Сюрприз',
    text: 'surprise',
    flag: 'giftQuenna',
    seen: ['quenna'],
    said: 'Она всё знает заранее. Кроме того, что внутри. Внутри пусто. Она удивится.',
    thanks: lines`
      quenna: Тут ничего. …Ничего! Я не угадала! Какое полное, какое прекрасное ничего!
    `,
  },
  {
    to: 'Воттлу',
    name: 'Касса «Спасибо»',
    text: 'till',
    flag: 'giftVottle',
    seen: ['vottle'],
    said: 'Касса, которая говорит «спасибо». Ему за всю жизнь сказали дважды.',
    thanks: lines`
      tillv: СПАСИБО.
      vottle: За что?
      tillv: ЗА ПОКУПКУ.
      vottle: Я ничего не… Повтори. Негромко. Только мне.
    `,
  },
  {
    to: 'Громблу',
    name: 'Тишина',
    text: 'quiet',
    flag: 'giftGromble',
    seen: ['gromble'],
    said: 'Коробка тишины. На пять минут. Первый раз в жизни он услышит холодильник.',
    thanks: lines`
      gromble: …
      plimb: Он открыл! Дровик, слышишь? Не слышно!
      gromble: …Ой. Холодильник. Какой голос.
    `,
  },
  {
    to: 'Коммандеру Дорри',
    name: 'Стремянка',
    text: 'ladder',
    flag: 'giftDorry',
    seen: ['dorry'],
    said: 'Стремянка. Звезду на ёлку он вешал по рации.',
    thanks: lines`
      dorry: База, я на третьей ступеньке. Вижу звезду. Звезда видит меня. Иду на сближение. Приём.
    `,
  },
  {
    to: 'Санте',
    name: 'Грелка на колено',
    text: 'knee',
    flag: 'giftSanta',
    seen: ['santa'],
    said: 'Санте. От кого? Напишите: от тех, кто читал до конца.',
    thanks: lines`
      santa: Что это? Тёплое. «От тех, кто читал до конца». …Кто дочитал?! Кто разрешил?! Не сметь меня греть!
      plimb: Он надел! Он ругается и надел!
    `,
  },
];
export const allSent = ({ flags }: Pick<Game, 'flags'>): boolean => GIFTS.every(({ flag }) => flags[flag]);

/** Three Christmases are mended, and nobody has thanked him. */
export function* turnEvil(g: Game): Script {
  if (!allSent(g) || g.flags.santaEvil) return;
  Object.assign(g.flags, { santaEvil: true, pastDone: true, presentDone: true, futureDone: true });
  g.sfx('swell');
  g.fx.shake = 0.8;
  yield* lines`
    santav: РАЗОСЛАЛИ? ВСЕМ? БЕЗ МЕНЯ?
    santav: ЗНАЧИТ, Я БОЛЬШЕ НЕ НУЖЕН. ТОГДА Я ОТДЕЛ ВОЗВРАТА.
    plimb: Дровик, у потолка голос как у Санты! Только без «хо»!
    drovik: Он идёт вниз. И глаза у него, по-моему, включены.
  `(g);
  placeSanta(g, 'workshop', { x: 330, y: 158, v: 'evil' });
}
