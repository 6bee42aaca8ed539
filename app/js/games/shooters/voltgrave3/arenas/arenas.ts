/*
 * Holds the table of arenas in two parallel forms and turns an id into a playable world. MAPS
 * carries what the World needs, namely a build function with light, music and sometimes a sky or
 * sun, while ARENAS carries the names and descriptions shown to people, in a fixed order. MapId
 * ties the two together: buildWorld looks an id up in the first, arenaOf in the second.
 */
import type { Builder } from '../rules/builder.ts';
import type { MapLook } from '../rules/records.ts';
import { World } from '../rules/world.ts';
import { build as vltdm1 } from './vltdm1.ts';
import { build as vltdm2 } from './vltdm2.ts';
import { build as vltdm3 } from './vltdm3.ts';
import { build as vltdm4 } from './vltdm4.ts';
import { build as vltdm5 } from './vltdm5.ts';
import { build as vltdm6 } from './vltdm6.ts';
import { build as vlttourney1 } from './vlttourney1.ts';
import { build as vlttourney2 } from './vlttourney2.ts';

/**
 * One object serves as both recipe and look: build receives a Builder and returns nothing, so the
 * arena takes shape through the calls it makes on that builder.
 */
export interface ArenaMap extends MapLook {
  build(b: Builder): void;
}

/** What each arena is built with, and its light and music. */
export const MAPS: Readonly<Record<MapId, ArenaMap>> = {
  vltdm1: { build: vltdm1, music: 1, ambient: [0.27, 0.23, 0.21], lmScale: 15 },
  vltdm2: {
    build: vltdm2,
    music: 2,
    ambient: [0.25, 0.19, 0.17],
    lmScale: 18,
    sky: { horizon: [0.62, 0.26, 0.12], zenith: [0.16, 0.07, 0.12], skyline: 'peaks' },
  },
  vltdm3: {
    build: vltdm3,
    music: 3,
    ambient: [0.21, 0.23, 0.29],
    lmScale: 18,
    sky: { horizon: [0.2, 0.16, 0.3], zenith: [0.03, 0.04, 0.12], stars: true, skyline: 'town' },
  },
  vltdm4: { build: vltdm4, music: 5, ambient: [0.21, 0.23, 0.23], lmScale: 15 },
  vltdm5: { build: vltdm5, music: 6, ambient: [0.25, 0.23, 0.21], lmScale: 18 },
  vltdm6: {
    build: vltdm6,
    music: 7,
    ambient: [0.25, 0.25, 0.27],
    lmScale: 21,
    sky: { horizon: [0.86, 0.62, 0.42], zenith: [0.24, 0.36, 0.62], skyline: 'chimneys' },
    sun: { dir: [-0.55, 0.42, -0.72], col: [0.95, 0.72, 0.46] },
  },
  vlttourney1: { build: vlttourney1, music: 8, ambient: [0.25, 0.23, 0.23], lmScale: 15 },
  vlttourney2: { build: vlttourney2, music: 8, ambient: [0.23, 0.25, 0.27], lmScale: 15 },
};

/**
 * MAPS is a Record over this union, so adding an id here without an entry there fails to compile.
 * ARENAS has no such check.
 */
export type MapId = 'vltdm1' | 'vltdm2' | 'vltdm3' | 'vltdm4' | 'vltdm5' | 'vltdm6' | 'vlttourney1' | 'vlttourney2';

/**
 * The text for one arena, with Russian before English in each pair.
 */
export interface Arena {
  map: MapId;
  name: readonly [ru: string, en: string];
  about: readonly [ru: string, en: string];
}

/**
 * Being a plain array, this can lack an id or hold one twice without a type error, so keep one
 * entry for each MapId. Anything that walks the list gets the arenas in this order.
 */
export const ARENAS: readonly Arena[] = [
  {
    map: 'vltdm1',
    name: ['Зеркало', 'The Mirror'],
    about: [
      'Домашняя арена чемпионов! Броня слева, рельса в центре, на балке опять кто-то сидит!',
      'Home of champions! Armour on the left, the rail in the middle, and somebody on the beam again!',
    ],
  },
  {
    map: 'vltdm2',
    name: ['Два моста', 'Two Bridges'],
    about: [
      'Вечный вопрос: левый или правый? ЛЕВЫЙ, друзья! Двадцать лет твержу!',
      'The eternal question: left or right? LEFT, friends! I’ve been saying so for twenty years!',
    ],
  },
  {
    map: 'vltdm3',
    name: ['Верхотура', 'The Top'],
    about: [
      'Самая высокая арена лиги! Кто взял рельсу наверху, тот заказывает музыку!',
      'The highest ground in the league! Whoever has the rail at the top calls the tune!',
    ],
  },
  {
    map: 'vltdm4',
    name: ['Сырая часовня', 'The Damp Chapel'],
    about: [
      'Намоленное поле! Проход простреливают насквозь, орган играет победителям!',
      'Hallowed turf! The aisle is a shooting gallery, and the organ plays for the winners!',
    ],
  },
  {
    map: 'vltdm5',
    name: ['Узел', 'The Knot'],
    about: [
      'Пять телепортов! Здесь теряют мяч, соперника и самих себя!',
      'Five teleporters! Here men have lost the ball, the opponent and themselves!',
    ],
  },
  {
    map: 'vltdm6',
    name: ['Задний двор', 'The Back Yard'],
    about: [
      'Четверо ворот, и ни одного вратаря! Дворовая классика под открытым небом!',
      'Four gates and not one keeper! A street classic under the open sky!',
    ],
  },
  {
    map: 'vlttourney1',
    name: ['Кольцо', 'The Ring'],
    about: [
      'Ринг! Двое, одна броня, и уйти отсюда можно только победив!',
      'The ring! Two men, one armour, and only one way out: winning!',
    ],
  },
  {
    map: 'vlttourney2',
    name: ['Дыра', 'The Hole'],
    about: [
      'Два этажа и дыра между ними! Сколько карьер в неё провалилось!',
      'Two floors, and a hole between them! How many careers have fallen through it!',
    ],
  },
];

/**
 * Searches the list in order, so the first match wins. The assertion hides a miss: an id without
 * an entry would come back as undefined although the type says Arena.
 */
export const arenaOf = (map: MapId): Arena => ARENAS.find((arena) => arena.map === map)!;
/**
 * Passes the build function on its own and then the whole entry as the look, which works because
 * ArenaMap extends MapLook. Each call makes a new World, so two matches on one arena do not share
 * that object; the entry from MAPS, however, is the same one each time and should not be altered.
 */
export const buildWorld = (map: MapId): World => new World(MAPS[map].build, MAPS[map]);
