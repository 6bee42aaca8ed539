/*
 * Holds the names, colours and short texts for elements, paths, stats, aims and tags, along with
 * the few numbers that set elements apart. Nearly everything is a Record over an id type, so a new
 * id fails the type check until it is given its words here.
 */
import type { Aim, Effect, ElementId, PathId, StatId, Tag } from '../rules/types.ts';

interface Element {
  name: string;
  /** What somebody is afraid of. */
  what: string;
  /**
   * A full hex colour with its hash, ready for use in a style.
   */
  col: string;
  /** How hard a guard breaks that it has broken. */
  coef: number;
  burn: string;
  /**
   * An effect in the same tuple form that cone triggers use. Where it lasts, the turns come last:
   * fire burns at 0.5 for two turns, gale at 0.4 for three.
   */
  after: Effect;
}

/**
 * Numbers balance one another: blow and fire have the highest coef, 2, while star and dream, at
 * 0.8, delay or slow the foe instead.
 */
export const ELEMENTS: Readonly<Record<ElementId, Element>> = {
  blow: { name: 'Ударный', what: 'удара', col: '#c8c0b0', coef: 2, burn: 'ноет', after: ['down', 'def', 0.2, 2] },
  fire: { name: 'Огненный', what: 'огня', col: '#f07038', coef: 2, burn: 'горит', after: ['burn', 0.5, 2] },
  frost: { name: 'Ледяной', what: 'холода', col: '#70c8f0', coef: 1, burn: 'мёрзнет', after: ['stun', 0.9] },
  gale: { name: 'Ветряной', what: 'сквозняка', col: '#60d890', coef: 1.5, burn: 'продувает', after: ['burn', 0.4, 3] },
  spark: { name: 'Грозовой', what: 'грозы', col: '#b878f0', coef: 1, burn: 'искрит', after: ['burn', 0.6, 2] },
  star: { name: 'Звёздный', what: 'света', col: '#f0d060', coef: 0.8, burn: 'слепнет', after: ['delay', 0.35] },
  dream: { name: 'Сонный', what: 'снов', col: '#7888e8', coef: 0.8, burn: 'засыпает', after: ['down', 'spd', 0.2, 2] },
};

export const PATHS: Readonly<Record<PathId, { name: string; about: string }>> = {
  edge: { name: 'Остриё', about: 'Бьёт одного, зато так, чтобы запомнил.' },
  flood: { name: 'Разлив', about: 'Бьёт всех сразу и никого лично.' },
  rush: { name: 'Напор', about: 'Бьёт одного, а соседям достаётся за компанию.' },
  ward: { name: 'Заслон', about: 'Встаёт впереди. Все смотрят на него, даже враги.' },
  mend: { name: 'Забота', about: 'Лечит, поит чаем, поправляет воротник.' },
  choir: { name: 'Созвучие', about: 'Сам почти не бьёт. Зато другие успевают дважды.' },
  hex: { name: 'Помеха', about: 'Мешает. Очень вежливо и очень долго.' },
};

/**
 * Includes vuln and shred, which coneStats leaves out, so not every stat named here can be the
 * first number of a cone.
 */
export const STATS: Readonly<Record<StatId, { name: string; isFlat?: boolean }>> = {
  hp: { name: 'Здоровье' },
  atk: { name: 'Сила удара' },
  def: { name: 'Стойкость' },
  spd: { name: 'Скорость' },
  cr: { name: 'Шанс попасть в больное место' },
  cd: { name: 'Сила удара в больное место' },
  brk: { name: 'Сила пробития' },
  heal: { name: 'Сила лечения' },
  ehr: { name: 'Настойчивость' },
  res: { name: 'Упрямство' },
  ener: { name: 'Приток энергии' },
  dmg: { name: 'Урон' },
  vuln: { name: 'Уязвимость' },
  shred: { name: 'Пробивание стойкости' },
};

/** How the site, the wiki and the game name whom an ability meets. */
export const AIMS: Readonly<Record<Aim, string>> = {
  foe: 'Один враг',
  near: 'Враг и соседи',
  foes: 'Все враги',
  self: 'На себя',
  ally: 'Один союзник',
  allies: 'Весь отряд',
  weakest: 'Самый слабый',
};

/**
 * Labels for the same tags by which CONTACT looks up a family's mood.
 */
export const TAGS: Readonly<Record<Tag, string>> = {
  joke: 'Пошутить',
  pity: 'Пожалеть',
  order: 'Приказать',
  gift: 'Угостить',
  song: 'Спеть',
  truth: 'Сказать правду',
  silence: 'Помолчать',
  flirt: 'Сделать комплимент',
};
