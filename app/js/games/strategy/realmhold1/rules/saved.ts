import { Seen } from '#kits/games/seen.ts';
import { Dice } from '#lib/dice.ts';
import { HERO_PROFILES } from '../tables/heroes.ts';
import { UNITS } from '../tables/units.ts';
import type { Hero, TerrainId } from './types.ts';
import { World, type WorldState } from './world.ts';

const version = 1;
/** A letter for each terrain, upper case where nobody can pass. */
const letters: Readonly<Record<TerrainId, string>> = {
  grass: 'g',
  dirt: 'd',
  road: 'r',
  sand: 's',
  swamp: 'm',
  snow: 'n',
  water: 'w',
};
const terrains = Object.fromEntries(Object.entries(letters).map(([terrain, letter]) => [letter, terrain]));

/** `g12W3`: runs of equal tiles. */
function packTiles(tiles: readonly TerrainId[], blocked: ArrayLike<number>): string {
  const signs = tiles.map((terrain, at) => (blocked[at] ? letters[terrain].toUpperCase() : letters[terrain])).join('');
  return signs.replace(/(.)\1*/g, (run) => `${run[0]}${run.length}`);
}

function unpackTiles(text: string): { tiles: TerrainId[]; blocked: number[] } {
  const tiles: TerrainId[] = [];
  const blocked: number[] = [];
  for (const [, letter = '', length] of text.matchAll(/([a-zA-Z])(\d+)/g)) {
    const terrain = terrains[letter.toLowerCase()] as TerrainId | undefined;
    if (!terrain) throw new Error(`no ground is written as ${letter}`);
    for (let count = Number(length); count > 0; count--) {
      tiles.push(terrain);
      blocked.push(letter === letter.toUpperCase() ? 1 : 0);
    }
  }
  return { tiles, blocked };
}

const plain = [
  'heroes',
  'towns',
  'mines',
  'difficulty',
  'aim',
  'chapter',
  'chronicle',
  'currentPlayerIdx',
  'day',
  'week',
  'month',
  'totalDays',
  'weekOfUnit',
  'gameOver',
  'winner',
  'winReason',
  'selectedHeroId',
  'selectedTownId',
  'log',
  'reports',
  'battle',
  'interactiveCombat',
  'interactivePrompts',
] as const satisfies readonly (keyof WorldState)[];

export function packWorld(world: World) {
  const { map, players } = world;
  const { w, h, tiles, blocked, objects, ...rest } = map;
  const fogOf = (cells: Uint8Array) => new Seen(w, h, { cells }).save();
  return {
    version,
    luck: world.rng.state,
    used: [...world.usedHeroIds],
    players: players.map(({ fog, ...player }) => ({ ...player, ...(fog && { fog: fogOf(fog) }) })),
    map: { ...rest, w, h, ground: packTiles(tiles, blocked), objects: objects.filter(({ removed }) => !removed) },
    ...Object.fromEntries(plain.map((key) => [key, world[key]])),
  };
}

const isHero = (hero: Hero) =>
  hero.profileId in HERO_PROFILES && hero.army.every((slot) => !slot || slot.unit in UNITS) && hero.move >= 0;

/** Throws on anything that is no game of this build: whoever loads keeps the one that he has. */
export function unpackWorld(saved: ReturnType<typeof packWorld> & Partial<WorldState>): World {
  if (saved.version !== version) throw new Error('saved by another version');
  const { ground, w, h, ...rest } = saved.map;
  const { tiles, blocked } = unpackTiles(ground);
  if (tiles.length !== w * h) throw new Error('the map is not whole');
  const players = saved.players.map(({ fog, ...player }) => {
    if (fog === undefined) return player;
    const seen = new Seen(w, h);
    if (!seen.load(fog)) throw new Error('the fog does not fit the map');
    return { ...player, fog: seen.cells };
  });
  const state = Object.fromEntries(plain.map((key) => [key, saved[key]])) as unknown as WorldState;
  if (players.length === 0 || !state.heroes.every(isHero)) throw new Error('unknown heroes');
  return new World({ ...state, players, map: { ...rest, w, h, tiles, blocked } }, new Dice(saved.luck), saved.used);
}
