/*
 * Describes the monsters of floors 1 to 16, from common kinds to the four bosses, and names the
 * modifiers that a monster may bear. Each row goes through one builder that sets common values
 * first and then lays the row's own over them, so a row states mostly what sets it apart. The
 * result is exported both as a list and as a lookup by id. Kinds refer to each other by id when
 * one calls another.
 */
import type { Gender } from '../../kit/endings.ts';
import type { Element, Mind, Mod } from '../rules/types.ts';

/** How a kind is drawn: a man-shaped figure with one of several heads, or a beast of its own. */
export type Figure =
  | 'skull'
  | 'crowned'
  | 'beast'
  | 'demon'
  | 'plain'
  | 'hood'
  | 'helmet'
  | 'bat'
  | 'rat'
  | 'slime'
  | 'spider'
  | 'hound'
  | 'mushroom';

export interface Kind {
  /**
   * Unique in the list, and also what another kind puts in its calls. Renaming skeleton, for
   * instance, means changing the row of osgrave too.
   */
  id: string;
  name: string;
  gender: Gender;
  /** The floors on which it lives. */
  floors: readonly [first: number, last: number];
  /**
   * Goes together with other fields: every archer and caster row gives a shot, and every summoner
   * row gives something to call. The boss mind has no such fixed company, for the butcher has
   * neither.
   */
  ai: Mind;
  /** Multiples of what is usual on its floor. */
  life: number;
  /**
   * One leaves the floor's usual measure as it is; the sporadic 0.65 of the blood bat weakens it
   * and the butcher's 2 doubles it.
   */
  hurt: number;
  /**
   * A plain value and not a multiple: 3 unless the row says otherwise, from 1.6 for the mushroom
   * to 5.6 for the blood bat.
   */
  speed: number;
  /**
   * Smaller means quicker blows. The default is 0.9; the ogre takes 1.3 and the blood bat 0.45.
   */
  atkTime: number;
  /**
   * Chosen apart from the mind, so kinds that look alike can act differently: the hood serves
   * casters, summoners, jumpers and a boss.
   */
  figure: Figure;
  color: string;
  cloth?: string;
  /**
   * The value none is written out for some figures, while beasts such as the rat leave the field
   * absent. Code that reads it meets both forms.
   */
  weapon?: 'sword' | 'axe' | 'bow' | 'staff' | 'club' | 'cleaver' | 'fork' | 'none';
  /**
   * The builder supplies no default, so most kinds have it undefined and the reader must choose
   * the usual size.
   */
  size?: number;
  wings?: boolean;
  /** What it throws, and how that hurts. */
  shot?: readonly [kind: string, element: Element];
  /**
   * Shares of one, here between 0.1 and 0.7. An element that is not named has no entry, which a
   * reader must take as no resistance before doing sums with it.
   */
  resists?: Partial<Record<Element, number>>;
  /** What it calls. */
  calls?: string;
  /** How many come together. */
  pack: readonly [least: number, most: number];
  /** Lies as bones, or hangs on the ceiling, until somebody comes near. */
  hides?: boolean;
  /**
   * True on the same four rows whose mind is boss. Each of them has a single floor and a pack of
   * exactly one.
   */
  boss?: boolean;
}

/**
 * Removes what the builder takes as its own arguments, so that the last argument cannot override
 * an id or a name by the spread.
 */
type More = Partial<Omit<Kind, 'id' | 'name' | 'gender' | 'floors' | 'ai' | 'figure' | 'color'>>;
/**
 * The row's extras are spread last and replace defaults whole: a pack of [1, 3] takes the place of
 * [2, 4]. The bat gives life, hurt, speed and attack time but no pack, so it keeps [2, 4]. A key
 * given as undefined would also overwrite its default, so leave out what is not to change.
 */
const kind = (
  id: string,
  name: string,
  gender: Gender,
  floors: Kind['floors'],
  ai: Mind,
  figure: Figure,
  color: string,
  more: More = {},
): Kind => ({
  id,
  name,
  gender,
  floors,
  ai,
  figure,
  color,
  life: 1,
  hurt: 1,
  speed: 3,
  atkTime: 0.9,
  pack: [2, 4],
  ...more,
});

/**
 * Floor ranges include both ends and overlap between the groups, so floor 5 mixes kinds from the
 * cathedral and the catacombs. What is called never calls in its turn: bat, blindhound, skeleton,
 * emberimp and horned have no calls of their own, which keeps summoning from chaining. A new id in
 * calls should keep to that and must exist in this list.
 */
const list: readonly Kind[] = [
  // The cathedral: slow, many, and asleep until you come.
  kind('skeleton', 'Скелет', 'm', [1, 4], 'plain', 'skull', '#d8d0b8', { weapon: 'sword', hides: true }),
  kind('skelbow', 'Скелет-лучник', 'm', [2, 5], 'archer', 'skull', '#c8c0a0', {
    weapon: 'bow',
    life: 0.7,
    hurt: 0.8,
    shot: ['arrow', 'phys'],
    pack: [1, 3],
  }),
  kind('zombie', 'Восставший мертвец', 'm', [1, 4], 'plain', 'plain', '#7a8a60', {
    cloth: '#5a4c38',
    weapon: 'none',
    life: 1.5,
    speed: 1.7,
    atkTime: 1.2,
  }),
  kind('bellrat', 'Крыса звонаря', 'f', [1, 4], 'plain', 'rat', '#7a6858', {
    life: 0.6,
    hurt: 0.7,
    speed: 4,
    atkTime: 0.7,
    pack: [3, 5],
  }),
  kind('bat', 'Нетопырь', 'm', [1, 6], 'bat', 'bat', '#584868', { life: 0.6, hurt: 0.7, speed: 5, atkTime: 0.5 }),
  kind('imp', 'Бесёнок', 'm', [1, 5], 'coward', 'demon', '#c05038', {
    weapon: 'club',
    life: 0.65,
    hurt: 0.8,
    speed: 3.6,
    size: 0.72,
    pack: [3, 5],
  }),
  kind('chorister', 'Мёртвый певчий', 'm', [3, 5], 'summoner', 'hood', '#b0a888', {
    cloth: '#e0dccc',
    weapon: 'staff',
    life: 0.9,
    hurt: 0.7,
    calls: 'bat',
    pack: [1, 1],
  }),

  // The catacombs: few, but behind you.
  kind('burningdead', 'Горящий мертвец', 'm', [4, 8], 'plain', 'skull', '#e0a070', {
    weapon: 'axe',
    hurt: 1.1,
    resists: { fire: 0.6 },
  }),
  kind('ghoul', 'Склепник', 'm', [5, 9], 'plain', 'plain', '#8a9088', {
    cloth: '#38342c',
    weapon: 'none',
    speed: 3.8,
    hurt: 1.1,
    hides: true,
  }),
  kind('goatman', 'Козлоног', 'm', [5, 9], 'plain', 'beast', '#8a6848', { weapon: 'axe', life: 1.25, pack: [3, 5] }),
  kind('goatbow', 'Козлоног-стрелок', 'm', [5, 10], 'archer', 'beast', '#7a6050', {
    weapon: 'bow',
    life: 0.85,
    shot: ['arrow', 'phys'],
  }),
  kind('spider', 'Паутинница', 'f', [5, 9], 'jumper', 'spider', '#48384c', { life: 0.8, speed: 4.2, atkTime: 0.7 }),
  kind('shade', 'Тень прихожанина', 'f', [6, 10], 'jumper', 'hood', '#5860a0', {
    cloth: '#282c50',
    weapon: 'sword',
    life: 0.8,
    hurt: 1.2,
    resists: { phys: 0.25 },
    pack: [1, 2],
  }),
  kind('silentmonk', 'Молчальник', 'm', [5, 9], 'caster', 'hood', '#a08868', {
    cloth: '#4a3424',
    weapon: 'staff',
    life: 0.8,
    shot: ['firebolt', 'fire'],
    pack: [1, 2],
  }),
  kind('gargoyle', 'Горгулья', 'f', [6, 10], 'plain', 'demon', '#808088', {
    weapon: 'none',
    wings: true,
    life: 1.3,
    speed: 3.8,
    resists: { phys: 0.2, light: 0.4 },
    hides: true,
  }),

  // The caves: everything hears everything.
  kind('slime', 'Могильный слизень', 'm', [8, 12], 'archer', 'slime', '#80b040', {
    life: 1.1,
    speed: 2,
    shot: ['acid', 'phys'],
    resists: { fire: 0.3 },
  }),
  kind('magmite', 'Огненный слизень', 'm', [9, 13], 'archer', 'slime', '#e06020', {
    life: 1.2,
    speed: 2.2,
    shot: ['magma', 'fire'],
    resists: { fire: 0.7 },
    size: 1.15,
  }),
  kind('bloodbat', 'Кровавый нетопырь', 'm', [8, 13], 'bat', 'bat', '#a03038', {
    life: 0.6,
    hurt: 0.65,
    speed: 5.6,
    atkTime: 0.45,
    pack: [2, 4],
  }),
  kind('ogre', 'Пещерный людоед', 'm', [9, 13], 'plain', 'plain', '#98805c', {
    cloth: '#5a4030',
    weapon: 'club',
    life: 2.2,
    hurt: 1.6,
    speed: 2.3,
    atkTime: 1.3,
    size: 1.35,
    pack: [1, 2],
  }),
  kind('blindhound', 'Слепой пёс', 'm', [8, 13], 'plain', 'hound', '#707078', {
    life: 0.8,
    hurt: 0.75,
    speed: 4.6,
    atkTime: 0.8,
    pack: [2, 4],
  }),
  kind('sporeling', 'Шепчущий гриб', 'm', [9, 12], 'caster', 'mushroom', '#b06878', {
    life: 0.9,
    speed: 1.6,
    shot: ['acid', 'phys'],
    hides: true,
  }),
  kind('lostminer', 'Потерянный рудокоп', 'm', [9, 13], 'plain', 'helmet', '#a89878', {
    cloth: '#4c5868',
    weapon: 'axe',
    life: 1.2,
    hurt: 1.2,
  }),
  kind('rootwitch', 'Корневая ведьма', 'f', [10, 13], 'summoner', 'hood', '#789058', {
    cloth: '#3c4c2c',
    weapon: 'staff',
    life: 1.1,
    calls: 'blindhound',
    pack: [1, 1],
  }),

  // Hell: they know that you are coming.
  kind('horned', 'Рогатый', 'm', [13, 16], 'plain', 'demon', '#b83828', { weapon: 'sword', life: 1.3, pack: [3, 5] }),
  kind('blackknight', 'Рыцарь без лица', 'm', [13, 16], 'plain', 'helmet', '#30343c', {
    cloth: '#20242c',
    weapon: 'sword',
    life: 1.6,
    hurt: 1.4,
    atkTime: 0.8,
    pack: [1, 3],
  }),
  kind('weeper', 'Плакальщица', 'f', [13, 16], 'caster', 'hood', '#d8b0b0', {
    cloth: '#701828',
    weapon: 'none',
    wings: true,
    life: 0.9,
    shot: ['bloodstar', 'phys'],
  }),
  kind('stormlord', 'Громовержец', 'm', [13, 16], 'caster', 'demon', '#5068b0', {
    weapon: 'staff',
    life: 1.1,
    shot: ['lightning', 'light'],
    resists: { light: 0.7 },
    pack: [1, 2],
  }),
  kind('clerk', 'Исчислитель', 'm', [13, 16], 'jumper', 'hood', '#c8c0a8', {
    cloth: '#383838',
    weapon: 'fork',
    life: 1.2,
    hurt: 1.2,
    pack: [1, 2],
  }),
  kind('hellhound', 'Пёс преисподней', 'm', [13, 16], 'plain', 'hound', '#a04020', {
    speed: 4.9,
    hurt: 0.8,
    atkTime: 0.7,
    resists: { fire: 0.6 },
    pack: [2, 4],
  }),
  kind('emberimp', 'Угольный бес', 'm', [13, 16], 'archer', 'demon', '#e08030', {
    weapon: 'none',
    life: 0.7,
    size: 0.75,
    speed: 3.8,
    shot: ['firebolt', 'fire'],
    resists: { fire: 0.7 },
    pack: [3, 4],
  }),
  kind('abbess', 'Игуменья праха', 'f', [14, 16], 'summoner', 'hood', '#b8a8c0', {
    cloth: '#2c1c38',
    weapon: 'staff',
    life: 1.3,
    calls: 'horned',
    pack: [1, 1],
  }),

  // Those with names.
  kind('butcher', 'Мясник', 'm', [2, 2], 'boss', 'plain', '#b86858', {
    cloth: '#d8d0c8',
    weapon: 'cleaver',
    life: 7,
    hurt: 2,
    speed: 3.7,
    atkTime: 0.85,
    size: 1.4,
    pack: [1, 1],
    boss: true,
  }),
  kind('osgrave', 'Король Осгрейв', 'm', [4, 4], 'boss', 'crowned', '#e8e0c0', {
    cloth: '#602838',
    weapon: 'sword',
    life: 7,
    hurt: 1.7,
    speed: 2.6,
    atkTime: 0.9,
    size: 1.35,
    calls: 'skeleton',
    pack: [1, 1],
    boss: true,
  }),
  kind('morvain', 'Архиепископ Морвейн', 'm', [15, 15], 'boss', 'hood', '#c8b898', {
    cloth: '#581040',
    weapon: 'staff',
    life: 7,
    hurt: 1.3,
    speed: 3,
    size: 1.25,
    shot: ['fireball', 'fire'],
    resists: { fire: 0.5 },
    pack: [1, 1],
    boss: true,
  }),
  kind('duskmire', 'Даскмайр', 'm', [16, 16], 'boss', 'demon', '#902018', {
    weapon: 'fork',
    wings: true,
    life: 14,
    hurt: 1.6,
    speed: 3.1,
    atkTime: 0.8,
    size: 1.8,
    shot: ['magma', 'fire'],
    resists: { fire: 0.6, light: 0.3, phys: 0.1 },
    calls: 'emberimp',
    pack: [1, 1],
    boss: true,
  }),
];

/**
 * A wrong id yields undefined at run time, though the type promises a kind, so a misspelt calls
 * value is not caught by the compiler.
 */
export const MONSTERS: Readonly<Record<string, Kind>> = Object.fromEntries(list.map((one) => [one.id, one]));
/**
 * Keeps the order of the rows and holds the very objects of the lookup, bosses included; whoever
 * picks common monsters from it has to leave those out by their boss mark.
 */
export const monsterList = list;

/**
 * The record type demands a name for every modifier, so adding one to the type fails to compile
 * until it is named here. The names are masculine adjectives, while some kinds are feminine, such
 * as the spider. The word for stout is also the name of an armour prefix, so the text cannot serve
 * as a key.
 */
export const modNames: Readonly<Record<Mod, string>> = {
  fire: 'тлеющий',
  strong: 'свирепый',
  quick: 'неистовый',
  stout: 'несокрушимый',
};
