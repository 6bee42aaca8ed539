/** What the hint of a skill tells. */
import { skillById, skillLevel } from './character.ts';
import type { Line } from './item-lines.ts';
import { skillNeeds } from './learning.ts';
import { manaCost, spellPack, sval, synBonus } from './power.ts';
import { num } from './scaled.ts';
import { statLines } from './stats.ts';
import type { Damage, Game, Skill } from './types.ts';

const elements: readonly (readonly [key: keyof Damage, name: string])[] = [
  ['ph', 'Урон'],
  ['fire', 'Огонь'],
  ['cold', 'Холод'],
  ['light', 'Молния'],
  ['magic', 'Магия'],
];
/**
 * One decimal at most, with a comma: 2.25 becomes "2,3" and 4 stays "4".
 */
const tenths = (value: number) => String(Math.round(value * 10) / 10).replace('.', ',');

/**
 * Works out each gift at the level, then words it from one of three places. `statLines` gives no
 * line for keys it has no text for, so those in `special` are not told twice.
 */
function gifts(skill: Skill, level: number): string[] {
  const own = Object.fromEntries(Object.entries(skill.gives ?? {}).map(([key, spec]) => [key, num(spec, level)]));
  const special: Readonly<Record<string, (value: number) => string>> = {
    petHp: (value) => `Здоровье слуг: +${value}%`,
    petDmg: (value) => `Урон слуг: +${value}%`,
    fireMastery: (value) => `Огонь сильнее на ${value}%`,
    dodge: (value) => `Уходит от ${value} ударов из ста`,
    pierce: (value) => `Насквозь в ${value} случаях из ста`,
    thornsPct: (value) => `Обидчику возвращается ${value}% урона`,
    auraHeal: (value) => `Лечит по ${tenths(value)} в секунду`,
    formHp: (value) => `Здоровье в чужом облике: +${value}%`,
    formEd: (value) => `Урон в чужом облике: +${value}%`,
  };
  // Just the first mastery key is told, and its line does not name the weapon.
  const mastery = Object.entries(own).find(([key]) => key.startsWith('mastery:'));
  return [
    ...statLines(own),
    ...Object.entries(own).flatMap(([key, value]) => special[key]?.(value) ?? []),
    ...(mastery ? [`Урон этим оружием: +${mastery[1]}%`] : []),
  ];
}

/**
 * `skillLines` calls this for the present level and for the next, so it must depend on the level
 * passed in and not on the one the hero has.
 */
function facts(game: Game, skill: Skill, level: number): string[] {
  const pack = spellPack(game.hero, skill, level);
  const lines = elements.flatMap(([key, name]) => {
    // Kinds the skill does not deal are missing from the pack and fail this test.
    const range = pack[key];
    return Array.isArray(range) ? `${name}: ${Math.round(range[0])}–${Math.round(range[1])}` : [];
  });
  if (pack.poison) lines.push(`Яд: ${Math.round(pack.poison)} за ${tenths(pack.pdur ?? 2)} с`);
  const say = (text: string, value: number) => {
    // Zero is not told. Since `num` turns a missing value into 0, facts a skill lacks drop out
    // without a check of their own.
    if (value) lines.push(text.replace('#', tenths(value)));
  };
  // The bonus from related skills is added only where the skill has `ed`; otherwise a pure spell
  // with such a bonus would show a weapon damage line.
  say('Урон оружия: +#%', num(skill.ed, level) + (skill.ed === undefined ? 0 : synBonus(game.hero, skill)));
  say('Меткость: +#%', num(skill.ar, level));
  // Rounded down, as the casting code does, so the hint agrees with the number of missiles.
  if (skill.n && skill.kind !== 'passive')
    say(skill.kind === 'summon' ? 'Не больше: #' : 'Сколько: #', Math.floor(num(skill.n, level)));
  say('Радиус: # шага', sval(skill, 'r', level));
  say('Дальность: # шага', sval(skill, 'range', level));
  say('Длится # с', sval(skill, 'dur', level));
  say('Поглощает # урона', num(skill.absorb, level));
  say('Защита: +#%', num(skill.edef, level));
  say('Оглушает на # с', num(skill.stun, level));
  say('Удача: #%', sval(skill, 'chance', level));
  say('Мана: #', manaCost(skill, level));
  return [...lines, ...gifts(skill, level)];
}

export function skillLines(game: Game, id: string): Line[] {
  const skill = skillById(id);
  // An unknown id gives no lines, not an error.
  if (!skill) return [];
  const level = skillLevel(game.hero, id);
  const lines: Line[] = [
    { t: skill.name, c: 'gold' },
    { t: skill.info, c: 'white' },
  ];
  // Skills without a class have no levels to show, so name and description are all.
  if (!skill.cls) return lines;
  const hard = game.char.skills[id] ?? 0;
  // Each point already spent raises the level needed for the next: a base of 6 with 3 points spent
  // gives 9. These are the points in `char.skills`, while the level shown comes from `skillLevel`
  // and may differ.
  const least = skillNeeds(skill) + hard;
  if (game.char.level < least) lines.push({ t: `Нужен уровень: ${least}`, c: 'red' });
  // One point in the needed skill is enough.
  for (const other of skill.needs ?? [])
    if (!game.char.skills[other]) lines.push({ t: `Сначала: ${skillById(other)?.name}`, c: 'red' });
  // At level 0 there is nothing to tell of the present, so the hint goes straight to what the
  // first point would bring.
  if (level > 0)
    lines.push({ t: `Уровень ${level}`, c: 'tan' }, ...facts(game, skill, level).map((t): Line => ({ t, c: 'blue' })));
  lines.push({ t: level > 0 ? 'Следующий уровень' : 'Первый уровень', c: 'tan' });
  lines.push(...facts(game, skill, level + 1).map((t): Line => ({ t, c: 'dim' })));
  // Entries of zero or less are left out, and the heading goes with them if none remain.
  const kin = Object.entries(skill.syn ?? {}).filter(([, each]) => each > 0);
  if (kin.length) lines.push({ t: 'Крепнет от родни:', c: 'tan' });
  for (const [other, each] of kin) lines.push({ t: `${skillById(other)?.name}: +${each}% за очко`, c: 'green' });
  return lines;
}
