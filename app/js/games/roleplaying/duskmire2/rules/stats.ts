/*
 * Adds up, reads and words the gifts of items and skills, kept as objects from key to value. A
 * value may be a number, a pair of low and high, or something else such as a name or a flag, and
 * each function tells these apart at run time. The table of texts serves twice: its wording makes
 * the lines, and the order of its keys sorts them, so moving an entry changes what the player
 * sees.
 */
import { CLASSES } from '../tables/classes.ts';
import { SKILLS } from '../tables/skills.ts';
import type { ClassId, Pair, Stats, StatValue } from './types.ts';

/**
 * Uses a true minus sign, not a hyphen: -5 becomes "−5" and 5 becomes "+5".
 */
const signed = (value: number) => (value < 0 ? `−${-value}` : `+${value}`);

/** Keys in the order in which they are told. `+` stands for the number with its sign, `#` for the bare number. */
const texts: Readonly<Record<string, string>> = {
  allSkills: '+ ко всем умениям',
  ed: '+% урона',
  edef: '+% защиты',
  mindmg: '+ к наименьшему урону',
  maxdmg: '+ к наибольшему урону',
  fireDmg: 'Огонь: # урона',
  coldDmg: 'Холод: # урона',
  lightDmg: 'Молния: # урона',
  poisonDmg: 'Яд: # урона за 3 с',
  ias: 'Удары быстрее на #%',
  fcr: 'Колдовство быстрее на #%',
  fhr: 'Быстрее приходит в себя на #%',
  fbr: 'Быстрее поднимает щит на #%',
  frw: 'Ходьба быстрее на #%',
  block: 'Отражает удары чаще на #%',
  ar: '+ к меткости',
  arPct: '+% меткости',
  undead: '+% урона нежити',
  demon: '+% урона бесам',
  crit: 'Двойной урон в # случаях из ста',
  crush: 'Сокрушает в # случаях из ста',
  itd: 'Не замечает чужой защиты',
  itdPct: 'Чужая защита меньше на #%',
  knock: 'Отбрасывает врага',
  slow: 'Замедляет врага на #%',
  lifeSteal: 'Забирает #% здоровья с удара',
  manaSteal: 'Забирает #% маны с удара',
  lifeKill: '+ здоровья за каждого врага',
  manaKill: '+ маны за каждого врага',
  def: '+ к защите',
  allStats: '+ ко всем качествам',
  str: '+ к силе',
  dex: '+ к ловкости',
  vit: '+ к живучести',
  ene: '+ к энергии',
  hp: '+ к здоровью',
  hpPct: '+% здоровья',
  mp: '+ к мане',
  sp: '+ к бодрости',
  hpReg: 'Здоровье прибывает: + за 5 с',
  mpReg: 'Мана прибывает быстрее на #%',
  resAll: 'Все стойкости: +%',
  resFire: 'Стойкость к огню: +%',
  resCold: 'Стойкость к холоду: +%',
  resLight: 'Стойкость к молнии: +%',
  resPoison: 'Стойкость к яду: +%',
  dmgRed: 'Урон меньше на #',
  thorns: 'Обидчик получает # урона',
  mf: 'Находки лучше на #%',
  gf: 'Золота больше на #%',
  xp: 'Опыта больше на #%',
  light: 'Светит дальше: +',
  req: 'Требования: +%',
  indestructible: 'Не ломается',
};
const order = Object.keys(texts);

/** Skills first, then as in the list above; what is unknown comes last. */
export function statRank(key: string): number {
  // The fractions fall between `allSkills` at 0 and `ed` at 1, so gifts to a class and to one
  // skill come right after the gift to all skills.
  if (key.startsWith('cls:')) return 0.3;
  if (key.startsWith('sk:')) return 0.6;
  const at = order.indexOf(key);
  return at < 0 ? 1000 : at;
}

/** A line about one gift; empty for keys that are told elsewhere, such as `auraLvl`. */
export function statText(key: string, value: unknown): string {
  // A plain zero says nothing. A pair of zeros is not caught here.
  if (typeof value === 'number' && value === 0) return '';
  // An unknown class or skill is shown by the bare rest of its key.
  if (key.startsWith('cls:'))
    return `${signed(Number(value))} к умениям: ${CLASSES[key.slice(4) as ClassId]?.name.toLowerCase() ?? key.slice(4)}`;
  if (key.startsWith('sk:')) return `${signed(Number(value))} к умению «${SKILLS[key.slice(3)]?.name ?? key.slice(3)}»`;
  const text = texts[key];
  if (!text) return '';
  // A pair stands in for the first sign of either kind, without a plus of its own: 3 and 7 give
  // "3–7", and equal ends give one number.
  if (Array.isArray(value))
    return text.replace(/[#+]/, value[0] === value[1] ? `${value[0]}` : `${value[0]}–${value[1]}`);
  // A negative number brings its own sign in place of the plus, so -5 for `ed` reads "−5% урона".
  // Texts without either sign, such as that of `itd`, stay as they are.
  return text.replace('#', String(value)).replace('+', signed(Number(value)));
}

export function statLines(stats: Readonly<Record<string, unknown>>): string[] {
  const aura = typeof stats.aura === 'string' ? SKILLS[stats.aura] : undefined;
  const lines = Object.keys(stats)
    .sort((a, b) => statRank(a) - statRank(b))
    .map((key) => statText(key, stats[key]))
    .filter(Boolean);
  // The aura has no entry in the texts, so it is told here and put on top. A missing or zero level
  // counts as 1.
  if (stats.aura)
    lines.unshift(`Аура «${aura?.name ?? String(stats.aura)}» ${Number(stats.auraLvl) || 1}-го уровня при ношении`);
  return lines;
}

/**
 * Changes `stats` in place. Numbers are summed and pairs are summed end by end: 1 to 2 and 3 to 4
 * give 4 to 6. Other values replace the old one. If the old value has another shape it counts as
 * zero and is lost, so a key must keep one shape. The pair stored is a new array, not the one
 * passed in.
 */
export function addStat(stats: Stats, key: string, value: StatValue): void {
  const old = stats[key];
  if (Array.isArray(value)) {
    const [low, high] = Array.isArray(old) ? old : [0, 0];
    stats[key] = [low + value[0], high + value[1]];
  } else if (typeof value === 'number') stats[key] = (typeof old === 'number' ? old : 0) + value;
  else stats[key] = value;
}
export function addStats(stats: Stats, more: Readonly<Record<string, StatValue>>): void {
  for (const [key, value] of Object.entries(more)) addStat(stats, key, value);
}
/**
 * Missing values and those of another shape read as 0, so callers can calculate without a check;
 * `pairOf` does the same with a pair of zeros.
 */
export const numberOf = (stats: Stats, key: string): number => {
  const value = stats[key];
  return typeof value === 'number' ? value : 0;
};
export const pairOf = (stats: Stats, key: string): Pair => {
  const value = stats[key];
  return Array.isArray(value) ? value : [0, 0];
};
