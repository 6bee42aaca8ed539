/*
 * Turns the state and the events of a battle into the Russian lines that the screen shows. An
 * event becomes one line of the log, or null when it is not worth one; a unit's traits, the
 * effects on a stack and its present values become the rows of its window. Nothing here changes
 * the battle. Names come from the stacks and from the tables of spells and high orders, so an id
 * must be known there unless a fallback is given.
 */
import { HIGH_ORDERS } from '../battle/powers.ts';
import { attackOf, defenceOf, hpOf, initOf, luckOf, moraleOf, speedOf, unitOf } from '../battle/stacks.ts';
import type { Battle, BattleEvent, BattleStack } from '../rules/types.ts';
import type { Traits, Unit } from '../tables/records.ts';
import { SPELLS } from '../tables/spells.ts';

// What the battle screen says.

const many = (battle: Battle, id: number) => unitOf(battle.stacks[id]!).many;
const lossOf = ({ kills, dmg }: { kills: number; dmg: number }) =>
  kills > 0 ? `потери ${kills}, урон ${dmg}` : `урон ${dmg}`;

/**
 * One phrase for each kind of hit except spells. The kinds that ignore who still take it, so that
 * noteOf can call them all alike.
 */
const hits: Readonly<Record<string, (who: string, whom: string) => string>> = {
  melee: (who, whom) => `${who} бьют. ${whom}`,
  shot: (who, whom) => `${who} стреляют. ${whom}`,
  back: (who, whom) => `${who} отвечают. ${whom}`,
  support: (who, whom) => `${who} прикрывают соседа. ${whom}`,
  splash: (_who, whom) => `Задело: ${whom}`,
  through: (_who, whom) => `Насквозь: ${whom}`,
  fire: (_who, whom) => `Огонь: ${whom}`,
  heat: (_who, whom) => `Перегрев: ${whom}`,
  tower: (_who, whom) => `Башня стреляет: ${whom}`,
  mirror: (_who, whom) => `Колдовство вернулось: ${whom}`,
  thorns: (_who, whom) => `Напоролись: ${whom}`,
};

/** The line of the log that an event is worth, or nothing. */
export function noteOf(battle: Battle, e: BattleEvent): string | null {
  switch (e.t) {
    case 'hit': {
      // Ids in events serve as indices into battle.stacks, so a stack must keep its place there
      // after it has died.
      const whom = many(battle, e.to);
      const head =
        e.kind === 'spell'
          ? `«${SPELLS[e.spell!]?.name ?? 'Чары'}»: ${whom}`
          : hits[e.kind]!(e.by < 0 ? '' : many(battle, e.by), whom);
      // With 2 killed, 17 damage and good luck the line ends in «потери 2, урон 17, удача!»;
      // without a kill the losses are left out. A negative by means that no stack struck, and the
      // name stays empty.
      return `${head}: ${lossOf(e)}${e.luck > 0 ? ', удача!' : e.luck < 0 ? ', неудача' : ''}`;
    }
    case 'death':
      return `${many(battle, e.id)}: никого не осталось`;
    case 'heal':
      return `${many(battle, e.id)}: здоровье +${e.n}${e.raised > 0 ? `, встали ${e.raised}` : ''}`;
    case 'summon':
      return `${many(battle, e.id)}: на поле ${e.count}`;
    case 'trait':
      return `${many(battle, e.id)}: ${e.name.toLowerCase()}`;
    case 'wild':
      return e.betray ? `${many(battle, e.id)} бьют своих` : `${many(battle, e.id)} не помнят себя`;
    case 'cast':
      // Without by no stack is named as the caster.
      return e.by === undefined
        ? `Заклинание «${SPELLS[e.spell]!.name}»`
        : `${many(battle, e.by)} чаруют: «${SPELLS[e.spell]!.name}»`;
    case 'wall':
      // The event carries what is left of the wall after the blow: above zero it cracks, otherwise
      // it is down.
      return e.hp > 0 ? `${e.gate ? 'Ворота трещат' : 'Стена трещит'}` : e.gate ? 'Ворота выбиты!' : 'Стена рухнула!';
    case 'order':
      return `Приказ: ${orderName(e.order).toLowerCase()}`;
    case 'swap':
      return `${many(battle, e.a)} и ${many(battle, e.b)} поменялись местами`;
    case 'round':
      return `Раунд ${e.round}`;
    case 'fled':
      return e.kind === 'ransom' ? `Откуп принят: ${e.price} золота` : 'Герой бежит с поля';
    // Events that are only to be seen get no line, and the callers must expect null.
    default:
      return null;
  }
}

/**
 * Looks first at the two fixed orders, then at the high ones, and gives back the id itself if
 * neither knows it. For 'high' the question window passes the hero's own order, as that word has
 * no entry among the fixed ones.
 */
export const orderName = (order: string): string =>
  ({ warcry: 'Боевой клич', flood: 'Полная вода' })[order] ?? HIGH_ORDERS[order]?.name ?? order;
export const orderAbout = (order: string): string =>
  ({
    warcry: 'Все свои отряды скорее дождутся хода.',
    flood: 'Середина поля уходит под воду на три раунда.',
  })[order] ??
  HIGH_ORDERS[order]?.about ??
  '';

/**
 * Rounds to whole percents: 0.25 gives «25 %», 0.125 gives «13 %».
 */
const percent = (value: number) => `${Math.round(value * 100)} %`;

/** What a creature can do, a line each. */
const traitWords: { [Key in keyof Traits]?: (value: NonNullable<Traits[Key]>, unit: Unit) => string } = {
  // The entries stand in the order in which the window lists them. Each function gets the value of
  // its own trait, already known to be set.
  fly: () => 'Летает',
  wide: () => 'Занимает две клетки',
  double: () => 'Стреляет дважды',
  closeFire: () => 'Не слабеет вблизи',
  quiet: () => 'На удар не отвечают',
  backs: () => 'Отвечает на каждый удар',
  twice: () => 'Бьёт дважды',
  still: () => 'С места бьёт дважды',
  charge: (value) => `За каждую клетку разбега урон +${percent(value)}`,
  dive: (value) => `За каждую клетку полёта урон +${percent(value)}`,
  support: () => 'Бьёт того, кто напал на соседа',
  alarm: () => 'Раз за бой бьёт в набат: свои ходят скорее',
  // The same trait reads differently with a saddle: then it is a lasso and is not called once per
  // battle.
  drag: (value, { saddle }) =>
    saddle ? `Аркан: подтягивает врага на ${value}` : `Раз за бой подтягивает врага на ${value}`,
  ram: (value) => `Отбрасывает на ${value}`,
  splash: () => 'Задевает соседей цели',
  line: ({ cells }) => `Бьёт насквозь на ${cells}`,
  leap: () => 'Перепрыгивает преграды',
  lastStand: () => 'Переживает первый смертельный удар',
  spellproof: () => 'Не поддаётся чарам',
  moonproof: () => 'Не берут ясна и морок',
  oath: () => 'Не берёт морок',
  stone: () => 'Каменный: не берут глубь и яды',
  spirit: () => 'Дух: нет страха и яда',
  mech: () => 'Механизм: нет духа, яда и тлена',
  fireproof: () => 'Огонь слабее больше чем вдвое',
  joy: ({ range }) => `Поёт: лечит и бодрит своих в ${range} клетках`,
  charms: () => 'Раз за бой чарует врага',
  spellOnce: (value) => `Раз за бой: «${SPELLS[value]!.name}»`,
  souls: () => 'Собирает души павших',
  drain: (value) => `Лечится на ${percent(value)} урона`,
  poison: () => 'Отравляет на три раунда',
  curse: () => 'Проклинает',
  dread: (value) => `Пугает: ${percent(value)}`,
  regen: () => 'Затягивает раны переднего',
  shield: (value) => `Стрелы слабее на ${percent(value)}`,
  // A part that is 0 or absent is filtered out, so an aura of morale 1 alone reads «Соседям: дух
  // +1», without a stray comma.
  aura: ({ morale = 0, luck = 0 }) =>
    `Соседям: ${[morale && `дух +${morale}`, luck && `удача +${luck}`].filter(Boolean).join(', ')}`,
  thorns: (value) => `Возвращает ${percent(value)} урона`,
  root: (value) => `Хватает за ноги: ${percent(value)}`,
  blinds: (value) => `Ослепляет: ${percent(value)}`,
  breaks: () => 'Ломает стены',
};
/**
 * Walks the table and not the unit, which fixes the order of the lines and passes over fields that
 * are no traits. A value of 0 or false gives no line.
 */
export const traitsOf = (unit: Unit): string[] =>
  (Object.keys(traitWords) as (keyof Traits)[]).flatMap((key) => {
    const value = unit[key];
    // The key varies here, so the checker cannot match a value to its own function; the cast
    // widens both. They fit all the same, since both are fetched by the same key.
    const tell = traitWords[key] as ((value: unknown, unit: Unit) => string) | undefined;
    return value && tell ? [tell(value, unit)] : [];
  });

/** What lies on a stack now. */
export const effectsOf = (battle: Battle, { fx, heat }: BattleStack): string[] => [
  ...fx
    .filter(({ until }) => until < 9000)
    .map(
      ({ spell, trait, until }) =>
        `${spell ? SPELLS[spell]!.name : trait} · ещё ${Math.max(1, until - battle.round + 1)} р.`,
    ),
  ...(heat > 0 ? [`Жар ${heat}`] : []),
];

/** The rows of a stack's window: a name, and what it is now. */
export function statsOf(battle: Battle, stack: BattleStack): [string, string][] {
  const unit = unitOf(stack);
  // Keeps one decimal and drops an empty one: 7.25 gives 7.3, and 4.04 gives 4.
  const round = (value: number) => String(Math.round(value * 10) / 10);
  return [
    ['Натиск', round(attackOf(stack))],
    ['Стойкость', round(defenceOf(stack))],
    ['Урон', unit.dmg[0] === unit.dmg[1] ? String(unit.dmg[0]) : `${unit.dmg[0]}–${unit.dmg[1]}`],
    ['Здоровье', `${stack.hp} из ${hpOf(stack)}`],
    ['Скорость', round(speedOf(stack))],
    ['Инициатива', round(initOf(stack))],
    ['Выстрелы', unit.shots > 0 ? String(stack.shots) : '—'],
    ['Дух, удача', `${signed(moraleOf(battle, stack))}, ${signed(luckOf(battle, stack))}`],
  ];
}
/**
 * Writes a true minus sign in place of the hyphen, and zero without a sign.
 */
const signed = (value: number) => (value > 0 ? `+${value}` : value < 0 ? `−${-value}` : '0');
