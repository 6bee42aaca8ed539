/*
 * Turns a compact table of places into full area records and says which monsters dwell in each.
 * One tuple per place is unpacked into a named record, with its levels worked out and its flags
 * added only where they hold. The same table gives the list of ids, so a place added to it turns
 * up in both. The dwellers are kept apart by hand: town and desert have no entry there, so a
 * lookup must cope with nothing.
 */
import type { AreaDef, AreaId } from '../rules/types.ts';

/**
 * Fields go by position, and two strings or two numbers put in the wrong order may still compile.
 * `wp` comes last so that places without one can simply stop short.
 */
type Row = [
  name: string,
  level: number,
  theme: AreaDef['theme'],
  music: AreaDef['music'],
  w: number,
  h: number,
  wp?: 1,
];

/**
 * The Record type demands a row for every AreaId, so a new id does not compile until it is
 * described here. The order of the rows is the order of AREA_IDS.
 */
const rows: Record<AreaId, Row> = {
  town: ['Сухой Брод', 1, 'town', 'town', 46, 46, 1],
  heath: ['Вересковая пустошь', 1, 'wild', 'wild', 66, 62],
  den: ['Логово зла', 2, 'cave', 'cave', 52, 48],
  pastures: ['Холодные выпасы', 3, 'wild', 'wild', 70, 62, 1],
  burial: ['Погост', 4, 'wild', 'cave', 46, 46],
  stonyfield: ['Каменистое поле', 5, 'wild', 'wild', 70, 66, 1],
  quellwood: ['Лес Квеллит', 6, 'wild', 'wild', 72, 66, 1],
  harrowmere: ['Харроумир', 6, 'wild', 'cave', 56, 56],
  marsh: ['Чёрная топь', 7, 'wild', 'wild', 72, 66, 1],
  tower: ['Забытая башня', 8, 'brick', 'tower', 44, 44],
  cellar: ['Винный погреб графини', 9, 'brick', 'tower', 46, 46],
  monastery: ['Монастырь молчальников', 10, 'monastery', 'monastery', 62, 58, 1],
  jail: ['Нижняя темница', 11, 'jail', 'monastery', 54, 54, 1],
  catacomb: ['Катакомбы', 12, 'catacomb', 'cave', 56, 54, 1],
  lair: ['Чертог Скатеры', 13, 'catacomb', 'boss', 36, 46],
  desert: ['Полоска пустыни', 14, 'desert', 'town', 44, 30],
};

/**
 * Theme alone decides what counts as a dungeon, not music: burial plays 'cave' but is 'wild', so
 * it gets no `dungeon` flag.
 */
const inside = new Set<AreaDef['theme']>(['cave', 'brick', 'monastery', 'jail', 'catacomb']);

/**
 * Each place gets three levels from its one: den at 2 becomes [2, 21, 39], lair at 13 becomes [13,
 * 32, 50]. Spreading `false` or `undefined` adds no key, so an absent flag is missing, not false.
 * The double cast is needed because Object.fromEntries forgets the exact keys; it also means the
 * compiler does not vouch for the shape built here.
 */
export const AREAS = Object.fromEntries(
  Object.entries(rows).map(([id, [name, level, theme, music, w, h, wp]]) => [
    id,
    {
      id,
      name,
      theme,
      music,
      w,
      h,
      lvl: [level, level + 19, level + 37],
      ...(id === 'town' && { town: true }),
      ...(inside.has(theme) && { dungeon: true }),
      ...(wp && { wp: true }),
    },
  ]),
) as unknown as Record<AreaId, AreaDef>;

/**
 * String keys such as these come out in the order they were written, so the list starts with town
 * and ends with desert.
 */
export const AREA_IDS = Object.keys(rows) as AreaId[];
/** Whoever lives where: kinds of packs and how often each comes. */
export const DWELLERS: Partial<Record<AreaId, readonly (readonly [monster: string, weight: number])[]>> = {
  heath: [
    ['sneak', 4],
    ['ghoul', 3],
    ['quiller', 3],
  ],
  den: [
    ['sneak', 4],
    ['tattler', 2],
    ['hulk', 2],
    ['ghoul', 2],
  ],
  pastures: [
    ['wolf', 3],
    ['sneak', 2],
    ['tattler', 1],
    ['boar', 2],
    ['lostspear', 2],
  ],
  burial: [
    ['skeleton', 4],
    ['ghoul', 3],
    ['draught', 2],
    ['bat', 2],
  ],
  stonyfield: [
    ['goat', 4],
    ['lostarcher', 2],
    ['skeleton', 2],
    ['crag', 1],
    ['wolf', 2],
  ],
  quellwood: [
    ['spider', 3],
    ['goat', 3],
    ['goatseer', 1],
    ['hulk', 2],
    ['lostarcher', 2],
  ],
  harrowmere: [
    ['townsman', 4],
    ['apprentice', 3],
    ['skelarcher', 3],
    ['goatseer', 1],
    ['bat', 2],
  ],
  marsh: [
    ['sunken', 4],
    ['bogwitch', 2],
    ['leech', 3],
    ['spider', 2],
    ['boar', 1],
  ],
  tower: [
    ['footman', 4],
    ['draught', 3],
    ['skelarcher', 2],
    ['bat', 2],
    ['maid', 2],
  ],
  cellar: [
    ['footman', 3],
    ['maid', 3],
    ['reader', 2],
    ['bloodbat', 3],
  ],
  monastery: [
    ['monk', 4],
    ['bellman', 2],
    ['clerk', 2],
    ['lostblade', 3],
    ['lostarcher', 2],
  ],
  jail: [
    ['prisoner', 4],
    ['jailer', 2],
    ['hound', 3],
    ['reader', 2],
    ['crag', 1],
  ],
  catacomb: [
    ['bloodbat', 3],
    ['weeper', 2],
    ['hornling', 3],
    ['claymate', 2],
    ['reader', 1],
    ['hissing', 2],
  ],
  lair: [
    ['hornling', 3],
    ['hissing', 2],
    ['inquisitor', 1],
  ],
};
