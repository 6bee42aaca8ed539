/*
 * Lets two computer players fight whole games on mirrored random lands and collects figures about
 * them. land() builds the map from a seed, war() picks the factions and starts the game,
 * playMatch() takes turns until somebody wins or the days run out, and report() prints a line for
 * each match. The seed decides land and factions; the turn time comes from the clock and differs
 * between runs.
 */
import { mulberry32 } from '#lib/random.ts';
import { endTurn } from './rules/adv.ts';
import * as AI from './rules/ai/turn.ts';
import * as Heroes from './rules/heroes.ts';
import * as Holdings from './rules/holdings.ts';
import * as MapData from './rules/map-data.ts';
import * as MapFile from './rules/map-file.ts';
import { newGame } from './rules/new-game.ts';
import type { GameEvent, GameState, MapDocument, MapObject } from './rules/types.ts';
import { FACTION_ORDER } from './tables/factions.ts';
import { TERRAIN_INDEX } from './tables/grounds.ts';
import { OBJ } from './tables/objects.ts';
import { UNITS } from './tables/units.ts';

// node tools/matches.mjs app/js/games/strategy/realmhold98/matches.ts [--matches 20]: two computer players at war.

const near = [
  'sawmill',
  'orepit',
  'monster',
  'chest',
  'gold',
  'wood',
  'ore',
  'campfire',
  'swordstone',
  'chest',
  'monster',
];
/**
 * Kinds strewn over the whole half of each player. One entry stands for one mirrored pair, so a
 * repeated name means more of that kind.
 */
const far = [
  'silverwell',
  'amberpit',
  'saltworks',
  'emberpit',
  'goldmine',
  'watermill',
  'mill',
  'ruin',
  'shieldwall',
  'starwell',
  'moonpool',
  'oldteacher',
  'shrine1',
  'shrine2',
  'stable',
  'lookout',
  'graveyard',
  'artifact',
  'artifact',
  'chest',
  'monster',
  'monster',
  'monster',
  'monster',
  'monster',
  'monster',
  'bones',
  'wagon',
  'vault',
  'barrowstone',
  'hamlet',
];

function guardsOf(random: () => number, isFar: boolean): Partial<MapObject> {
  const wild = Object.values(UNITS).filter(
    ({ faction, tier }) => faction === 'neutral' && (isFar ? tier >= 3 && tier <= 5 : tier <= 2),
  );
  const unit = wild[Math.floor(random() * wild.length)]!;
  // The number comes from a budget in unit cost. Near home it is 720 to 1920, so a unit costing
  // 100 appears 7 to 19 strong; farther out it is 3000 to 8000. At least one always stands there.
  return { unit: unit.id, count: Math.max(1, Math.round(((isFar ? 5000 : 1200) * (0.6 + random())) / unit.cost)) };
}

/** A land for two that is the same from both sides. */
export function land(seed: number, side = 48): MapDocument {
  const random = mulberry32(seed);
  const document = MapFile.blank({ w: side, players: 2, name: `Война ${seed}` });
  const { map } = document;
  const taken = new Set<number>();
  const put = (t: string, c: number, r: number, more: Partial<MapObject> = {}) => {
    const object = MapData.add(map, { t, l: 0, c, r, owner: -1, ...more });
    for (const cell of MapData.cells(object)) taken.add(MapData.idx(map, cell.c, cell.r));
    return object;
  };
  const isFree = (t: string, c: number, r: number) => {
    const [columns, rows] = OBJ[t]!.foot;
    // Demands one free cell above and at each side, and two rows below; a place whose margin
    // leaves the map is refused.
    for (let y = r - 1; y <= r + rows + 1; y++)
      for (let x = c - 1; x <= c + columns; x++)
        if (!MapData.inside(map, x, y) || taken.has(MapData.idx(map, x, y))) return false;
    return true;
  };
  // Rock between the two, with two guarded passes.
  const passes = [Math.round(side / 4), Math.round((side * 3) / 4) - 1];
  // The rock follows the diagonal where c + r is side - 1, one cell to either side of it. With
  // side 48 the passes lie at columns 12 and 35, each three columns wide; 12 + 35 = 47, so they
  // mirror each other.
  MapData.paint(
    map,
    0,
    'rock',
    (c, r) => Math.abs(c + r - side + 1) <= 1 && !passes.some((pass) => Math.abs(c - pass) <= 1),
  );
  // Rock counts as taken, which keeps objects off it and at a distance.
  map.ter[0]!.forEach((ground, cell) => {
    if (ground === TERRAIN_INDEX.rock) taken.add(cell);
  });
  for (const pass of passes) put('monster', pass, side - 1 - pass, { unit: 'ogres', count: 25 });
  const corner = Math.round(side / 6);
  // With side 48 the corner is 8, which puts the towns at 6,7 and 37,38.
  const towns = [put('town', corner - 2, corner - 1), put('town', side - corner - 3, side - corner - 2)];
  document.players.forEach((seat, at) => {
    seat.town = towns[at]!.id;
  });
  for (const [kinds, reach] of [
    [near, side / 3],
    [far, side],
  ] as const) {
    for (const t of kinds) {
      // After 200 failed attempts the entry is dropped, for both players alike.
      for (let attempt = 0; attempt < 200; attempt++) {
        const [columns, rows] = OBJ[t]!.foot;
        const [c, r] = [Math.floor(random() * reach), Math.floor(random() * reach)];
        // Turns the place half round the centre. The size is subtracted because c and r name the
        // top left corner: on side 48, a thing of 2 by 1 at 5,7 gets its twin at 41,40.
        const other = [side - c - columns, side - r - rows] as const;
        // Keeps the first of the pair on the upper left side of the rock; its twin then lies on
        // the other.
        if (c + r > side - 4 || !isFree(t, c, r) || !isFree(t, ...other)) continue;
        // Rolled once and copied to both, so the two sides face the same guards.
        const guard = t === 'monster' ? guardsOf(random, reach === side) : {};
        put(t, c, r, { ...guard });
        put(t, ...other, { ...guard });
        break;
      }
    }
  }
  return document;
}

/**
 * The outcome of one game. The arrays hold one value for each player, in seat order.
 */
export interface Match {
  seed: number;
  /** The winner, or null after twelve weeks. */
  winner: number | null;
  day: number;
  battles: number;
  gold: number[];
  factions: string[];
  heroes: number[];
  towns: number[];
  levels: number[];
  built: number[];
  /** Milliseconds of the longest turn. */
  turn: number;
}

/** Plays one player's turn to its end. */
export function playTurn(state: GameState): GameEvent[] {
  const { events } = AI.begin(state, state.turn).run();
  // endTurn() is skipped once the game is over. The events of both parts are joined, as
  // playMatch() counts the battles among them.
  return state.over ? events : [...events, ...endTurn(state)];
}

export function war(seed: number): GameState {
  // The second faction lies 1 to 5 places after the first, so with six in the order they never
  // coincide: seed 7 gives places 1 and 3. Thirty seeds in a row then cover each ordered pair
  // once.
  const slots = [0, 1].map((side) => ({
    human: false,
    faction: FACTION_ORDER[(seed + side * (1 + (Math.floor(seed / 6) % 5))) % FACTION_ORDER.length]!,
    color: side,
  }));
  return newGame({ doc: land(seed), seed, difficulty: 'normal', slots }).state;
}

export function playMatch(seed: number): Match {
  const state = war(seed);
  let [battles, turn] = [0, 0];
  // A game without a winner leaves the loop when day 85 begins.
  while (!state.over && state.day <= 84) {
    const begun = performance.now();
    battles += playTurn(state).filter(({ t }) => t === 'battle').length;
    turn = Math.max(turn, performance.now() - begun);
  }
  // Reads one figure for each player. Where the figure is a maximum, the added 0 covers players
  // with no hero or town left.
  const each = <Value>(value: (id: number) => Value) => state.players.map(({ id }) => value(id));
  return {
    seed,
    winner: state.over?.winner ?? null,
    day: state.day,
    battles,
    factions: each((id) => state.players[id]!.faction),
    gold: each((id) => state.players[id]!.res.gold),
    heroes: each((id) => Heroes.heroesOf(state, id).length),
    towns: each((id) => Holdings.list(state, id).length),
    levels: each((id) => Math.max(0, ...Heroes.heroesOf(state, id).map(({ level }) => level))),
    built: each((id) => Math.max(0, ...Holdings.list(state, id).map(({ built }) => built.length))),
    turn: Math.round(turn),
  };
}

export const report = (matches: readonly Match[]): string =>
  matches
    .map(
      ({ seed, winner, day, factions, battles, ...rest }) =>
        `${seed}: ${factions.join(' – ')}, ${winner === null ? 'nobody' : factions[winner]} by day ${day}, ${battles} battles ${JSON.stringify(rest)}`,
    )
    .join('\n');
