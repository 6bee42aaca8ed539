/*
 * Turns a game event into words for the player: a quiet line, a loud cry, both or neither. Two
 * tables keyed by the kind of event hold functions of the event and the state, and tidings asks
 * both. An entry keeps silent by returning something falsy, which is why many are written as a
 * condition followed by && and a text.
 */
import { PARTS } from '../flesh/figure.ts';
import { buildingOf } from '../land/places.ts';
import type { GameEvent, PartName, State } from '../types.ts';

type Words = (event: GameEvent, S: State) => string | false | null;
/**
 * Writes the sign apart from the size and puts a comma for the decimal point: 2.5 becomes +2,5 and
 * -3 becomes −3.
 */
const sign = (value: unknown) => `${Number(value) > 0 ? '+' : '−'}${String(Math.abs(Number(value))).replace('.', ',')}`;
const house = (id: unknown) => buildingOf(String(id))?.name ?? '';

/**
 * Parts that are not listed here raise no cry.
 */
const lost: Readonly<Partial<Record<PartName, string>>> = {
  lArm: 'Левой руки нет',
  rArm: 'Правой руки нет',
  lFore: 'Левой кисти нет',
  rFore: 'Правой кисти нет',
  lThigh: 'Левой ноги нет',
  rThigh: 'Правой ноги нет',
  lShin: 'Левой голени нет',
  rShin: 'Правой голени нет',
};

/** What the war does to the player, in a line. */
const words: Readonly<Record<string, Words>> = {
  // Part is an index into PARTS: 3 passes the test, 2 stays silent.
  severed: ({ to, part }) =>
    to === 0 &&
    Number(part) > 2 &&
    'Прижать и завязать: [B]. Потом к лекарю, культю залечить. Потом к Шарниру в Мостовицу: он ставит новое',
  service: ({ d, why }) => `Служба ${sign(d)}: ${why}`,
  rank: ({ rank, up }) => `${up ? 'Новое звание' : 'Звание ниже'}: ${rank}`,
  trophies: ({ rule }) =>
    rule === 'hand'
      ? 'Трофеи по описи: сдать сотнику до девяти вечера'
      : 'Трофеи сегодня ваши. Сотник смотрит в сторону',
  jail: () => 'Вечерний разбор: в холодную до утра',
  penalty: ({ text }) => String(text),
  gramota: () => 'Грамота с печатью. Дворцовые мастера теперь и ваши',
  cell: () => 'Холодная. Камень помнит многих',
  released: () => 'Выпустили. Колени не гнутся, солнце греет',
  // Small changes and those tied to one person are left out: dl of -1 says nothing, -2 without who
  // gives a line.
  army: ({ why, dl, who }) => !who && Math.abs(Number(dl)) >= 2 && `Войско ${sign(dl)}: ${why}`,
  pay: ({ paid, total }) =>
    paid === total ? 'Жалованье роздано. Двор звенит' : `Серебра хватило на ${paid} из ${total}. Остальные смотрят`,
  // Boolean keeps the result a text or false, whatever the field holds.
  witness: ({ player, haven }) => Boolean(player) && `Свидетель дошёл. ${haven}: ваши руки там теперь знают`,
  trapped: ({ trap, name }) => `${name ?? 'Кто-то'}: ${trap === 'pit' ? 'в яме' : 'в петле'}`,
  houseBurnt: (event) => `Сгорел дом «${house(event.house)}»`,
  fireOut: (event, S) => S.village?.live === true && `Потушили: «${house(event.house)}»`,
  gateBroken: () => 'Ворота сломаны!',
  crushed: ({ who }) => who === 0 && 'Дерево не разбирает, чьё плечо',
  sortieDone: ({ back }) => (back === 6 ? 'Шестеро ушли, шестеро пришли' : `Пришли: ${back} из шести. Двор считает`),
  recruited: ({ n }, S) => S.player.team === 'villain' && Number(n) > 0 && `У ворот новых ртов: ${n}`,
};
/** In large letters. */
const cries: Readonly<Record<string, Words>> = {
  // Independent of the line in words, so one severed event can give both the cry and the advice.
  severed: ({ to, part }) => to === 0 && (lost[PARTS[Number(part)]!] ?? false),
  siege: () => 'Приступ',
  siegeOver: ({ taken }) => (taken ? 'Дворец пал' : 'Отбились'),
  assault: ({ banner }) => Boolean(banner) && 'Знамя на Белой башне',
  storm: ({ post }) => post === 'korni' && 'Они в Корнях',
};

export function tidings(event: GameEvent, S: State): { text?: string; loud?: string } | null {
  const loud = cries[event.kind]?.(event, S);
  const text = words[event.kind]?.(event, S);
  // An empty side is left out as a key: a siege event gives only loud, and an event with no words
  // at all gives null.
  return loud || text ? { ...(loud && { loud }), ...(text && { text }) } : null;
}
