/*
 * Builds the state of a new game from a play definition, working on a copy of the map. Towns get
 * owners and people first, then heroes are placed, and a player left without one gets a hero at
 * his first town. The script, the campaign and the first day's scripts come last and find towns
 * and heroes in place. One number is at once the index of the slot, the seat and the player, so
 * these lists must keep the same order.
 */
import { savedRandom } from '#lib/random.ts';
import { DIFFICULTY, MAP } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { HEROES } from '../tables/heroes.ts';
import * as Campaign from './campaign.ts';
import { addHero } from './ground.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { earn, noResources } from './realm.ts';
import * as Script from './script.ts';
import { reveal } from './sight.ts';
import * as Towns from './towns.ts';
import type { GameEvent, GameState, MapDocument, PlayDefinition, Player, WorldMap } from './types.ts';
import * as Visits from './visits.ts';

/** Everybody who plays it gets a map of his own. */
const copyOf = ({ map, events, scenes, goals }: MapDocument): WorldMap => ({
  ...structuredClone(map),
  events,
  scenes,
  goals,
});

function playerOf(definition: PlayDefinition, map: WorldMap, id: number): Player {
  const { doc, slots, difficulty } = definition;
  const { human, faction, color } = slots[id]!;
  const res = noResources();
  // Fills the fresh purse in place. A difficulty missing from the table gives the resources of
  // 'normal'.
  earn(res, DIFFICULTY[difficulty]?.res ?? DIFFICULTY.normal!.res);
  return {
    id,
    human,
    faction,
    color,
    team: doc.players[id]?.team ?? id,
    res,
    seen: Array.from({ length: map.levels }, () => new Uint8Array(map.w * map.h)),
    out: false,
    townless: 0,
    hadTown: doc.players[id]?.town !== null,
    kills: 0,
    seals: [],
    menhirs: [],
    deals: [],
    shades: [],
    risen: 0,
  };
}

/** A game at the beginning of its first day. */
export function newGame(definition: PlayDefinition): { state: GameState; events: GameEvent[] } {
  const { doc, seed, difficulty, slots, mission } = definition;
  const map = copyOf(doc);
  const state: GameState = {
    map,
    players: slots.map((_, id) => playerOf(definition, map, id)),
    heroes: [],
    caravans: [],
    nextCaravan: 1,
    returning: [],
    day: 1,
    turn: 0,
    ver: 1,
    over: null,
    pending: null,
    scene: null,
    battle: null,
    script: Script.emptyScript(slots),
    difficulty,
    nextDeal: 1,
    goals: structuredClone(doc.goals),
    mapName: doc.name,
    heartBox: [0, 0],
    chance: savedRandom(seed).state,
  };
  // Taverns must know whom the story needs.
  if (mission) state.campaign = mission;
  // Must come before the placing of heroes: `firstHero` finds a player's town by the owner that is
  // set here.
  settle(state, doc);
  Towns.init(state);
  Visits.init(state);
  for (const placed of doc.heroes) {
    // With fewer slots than seats, heroes of the seats left over do not enter the game.
    if (!state.players[placed.owner]) continue;
    const hid = placed.hid ?? Towns.pickHero(state, state.players[placed.owner]!.faction);
    if (!hid) continue;
    // An empty army counts as none, so such a hero gets his roster army.
    const army = placed.army?.length ? placed.army : Towns.rosterArmy(state, hid);
    addHero(state, { ...placed, hid, cls: HEROES[hid]!.cls, army, ...(placed.skills && { skills: placed.skills }) });
    Towns.refill(state, hid);
  }
  for (const player of state.players) if (Heroes.heroesOf(state, player.id).length === 0) firstHero(state, player);
  const events: GameEvent[] = [];
  Script.init(state, slots);
  if (mission) Campaign.enter(state, mission, events);
  // Runs after the script and campaign are set up, once for each player in order of id, and adds
  // to the same list of events.
  for (const { id } of state.players) Script.on(state, 'day', { player: id }, events);
  return { state, events };
}

/** Towns of the seats take the people who were chosen; a name and first buildings they have already. */
function settle(state: GameState, doc: MapDocument): void {
  doc.players.forEach(({ town }, id) => {
    const player = state.players[id];
    const object = state.map.objs.find((one) => one.id === town);
    if (!object || !player) return;
    object.owner = id;
    object.faction = player.faction;
    // An object's place is its top left cell, so sight spreads from two columns right of it and
    // one row down.
    reveal(state, id, object.l, object.c + 2, object.r + 1, MAP.townSight);
  });
  for (const object of state.map.objs) {
    if (object.t !== 'town') continue;
    // An owner without a player becomes nobody: in a game for two, owner 2 turns into -1.
    if (object.owner >= state.players.length) object.owner = -1;
    object.faction ??= 'league';
    // Needs the faction from the line above. The id picks the name, so the same map gives the same
    // names: id 17 among 5 names takes index 2.
    object.name ??= FACTIONS[object.faction].towns[object.id % FACTIONS[object.faction].towns.length]!;
    object.built ??= ['hall1', 'fort1', 'tavern', 'dwell1'];
  }
}

function firstHero(state: GameState, player: Player): void {
  const [town] = Holdings.list(state, player.id);
  const hid = town && Towns.pickHero(state, player.faction);
  const door = town && MapData.entry(town);
  // Without a town, a hero to pick or an entry to stand on, the player begins with no hero.
  if (!hid || !door) return;
  addHero(state, {
    owner: player.id,
    hid,
    cls: HEROES[hid]!.cls,
    l: town.l,
    ...door,
    army: Towns.rosterArmy(state, hid),
  });
  Towns.refill(state, hid);
}
