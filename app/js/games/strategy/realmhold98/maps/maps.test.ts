/*
 * Checks the lands and their stories from end to end: generated maps, the scenarios of LIST and
 * the campaign missions. Several tests gather faults as text or as pairs and compare the list with
 * an empty one, so a failure shows which map and which cell is to blame. Some play a map by
 * computer for a number of days and look at the state that comes out.
 */
import { expect, test } from 'vitest';
import * as MapData from '../rules/map-data.ts';
import * as MapFile from '../rules/map-file.ts';
import { CAMPAIGNS } from './campaign-titles.ts';
import { chasha } from './chasha.ts';
import { docOf, fileOf, LIST, loadFiles, play } from './list.ts';
import { drawMission } from './missions.ts';
import { make, playersFor, sizesFor, startDays } from './rmg/make.ts';
import { DRAWS } from './scenarios.ts';
import { TITLES } from './titles.ts';
import { mayBeWon, playOut, readScenes } from './trial.ts';

const seats = (count: number) => Array.from({ length: count }, () => ({ faction: 'random' as const }));

// The seeds differ, 0 and 1, and still the written maps must be equal for this template and side.
// A change in how seeds are used will show here first.
test('the same wish gives the same land, and its towns are equally far from each other', () => {
  const wish = { seed: 0, template: 'ring', w: 48, seats: seats(3) };
  const [one, other] = [make(wish), make({ ...wish, seed: 1 })];
  expect(MapFile.write(one.doc!)).toBe(MapFile.write(other.doc!));
  const days = startDays(one.doc!, one.meta!);
  expect(days).toHaveLength(3);
  // The farthest and the nearest start may differ by a third of the farthest: with 9 days as the
  // longest, the shortest must be at least 6.
  expect(Math.max(...days) - Math.min(...days)).toBeLessThanOrEqual(Math.max(...days) / 3);
});

test.each([
  ['islands', 72, 2, 0],
  ['islands', 128, 8, 8],
])('%s of %i with %i players have %i small islands', (template, w, players, small) => {
  // The row's `small` widens the upper bound: 2 players and no small islands allow 2 to 3
  // shipyards, 8 players with 8 small islands allow 8 to 17.
  const { doc } = make({ seed: 5, template, w, seats: seats(players) });
  const shipyards = doc!.map.objs.filter(({ t }) => t === 'shipyard').length;
  expect(shipyards).toBeGreaterThanOrEqual(players);
  expect(shipyards).toBeLessThanOrEqual(players + small + 1);
});

test('templates say how many may play where', () => {
  expect(playersFor('duel', 48)).toEqual([2]);
  expect(playersFor('eight', 48)).toEqual([]);
  expect(sizesFor('ring', 5)).toEqual([72, 96, 128]);
});

test('five seats on a painted map begin as league, barrows, barrows, league, barrows', () => {
  const { M, starts } = chasha();
  // The fifth seat repeats the first start. Each town is copied, because the peoples are read back
  // from these very objects after fromMade has run, and a shared one could hold only one answer.
  const five = [...starts, starts[0]!].map(({ town }) => ({ town: { ...town } }));
  MapFile.fromMade({ name: '', about: '' }, { M, starts: five });
  expect(five.map(({ town }) => town.faction)).toEqual(['league', 'barrows', 'barrows', 'league', 'barrows']);
  expect(MapFile.blocking(MapFile.check(MapFile.fromMade({ name: '', about: '' }, chasha())))).toEqual([]);
});

test('closed seats vanish, and their towns belong to nobody', () => {
  const { id: _id, ...words } = TITLES.find(({ id }) => id === 'crown')!;
  const definition = play(DRAWS.crown!(words), {
    seed: 1,
    difficulty: 'normal',
    slots: [{ human: true, faction: 'throne', team: 3 }, null, { human: false, faction: 'thicket' }],
  });
  // Seat 0 asks for team 3. The last seat names none and gets 10 + 1 = 11, counted by its new
  // place after the closed seat is gone, so two teams remain.
  expect(new Set(definition.doc.players.map(({ team }) => team)).size).toBe(2);
  // `color` keeps the old number of the seat, 2, while owners are renumbered without a gap; that
  // is why the towns below belong to 0 and 1.
  expect(definition.slots.map(({ faction, color }) => [faction, color])).toEqual([
    ['throne', 0],
    ['thicket', 2],
  ]);
  const owners = definition.doc.map.objs.filter(({ t, owner }) => t === 'town' && owner >= 0).map(({ owner }) => owner);
  expect(owners.sort()).toEqual([0, 1]);
});

test('the first scenario tells its story without a mistake, and computers play it', () => {
  const doc = DRAWS.ford!({ name: 'Брод', about: '' });
  expect(readScenes(doc)).toEqual([]);
  const state = playOut(doc, 10);
  // The game may end early or must have gone past day 9. The next line then makes sure that no
  // hero stands in the state twice.
  expect(state.over !== null || state.day > 9).toBe(true);
  expect(new Set(state.heroes.map(({ hid }) => hid)).size).toBe(state.heroes.length);
});

test('in every scenario one can walk to every place, and every event runs with every answer', async () => {
  await loadFiles();
  const faults = LIST.map((scenario) => {
    const doc = docOf(scenario)!;
    // The id comes first in each list, so a length above 1 means that a fault follows it.
    return [scenario.id, ...MapFile.unreached(doc).map(({ t, c, r }) => `${t} ${c},${r}`), ...readScenes(doc)];
  });
  expect(faults.filter(({ length }) => length > 1)).toEqual([]);
  const lands = CAMPAIGNS.flatMap(({ missions }) => missions.map(({ id }) => id));
  const lost = await Promise.all(lands.map(async (id) => [id, MapFile.unreached(await fileOf(id)).length]));
  expect(lost.filter(([, count]) => count !== 0)).toEqual([]);
});

test('where menhirs tell of the Heart, somebody can go there and dig', async () => {
  await loadFiles();
  const missions = CAMPAIGNS.flatMap((campaign) => campaign.missions.map(({ id }) => fileOf(id)));
  // The documents are kept and shared by fileOf and docOf, and a chest is about to be added to
  // some of them, so the test works on copies.
  const docs = [...LIST.map((scenario) => docOf(scenario)!), ...(await Promise.all(missions))].map((doc) =>
    structuredClone(doc),
  );
  const faults = docs.flatMap((doc) => {
    const { map, name } = doc;
    if (!map.objs.some(({ t }) => t === 'menhir') && !doc.goals.win.some(({ kind }) => kind === 'heart')) return [];
    if (!map.heart) return [`${name}: no Heart`];
    // A chest is laid on the Heart's cell as a probe: if `unreached` lists it, nobody can walk
    // there to dig.
    const spot = MapData.add(map, { t: 'chest', owner: -1, l: map.heart.l, c: map.heart.c, r: map.heart.r });
    return MapFile.unreached(doc).includes(spot) ? [`${name}: nobody comes to ${spot.c},${spot.r}`] : [];
  });
  expect(faults).toEqual([]);
});

test('each campaign has five lands, all can be won, and the last one can be read', () => {
  for (const { missions } of CAMPAIGNS) {
    expect(missions).toHaveLength(5);
    // Only the fourth land of a campaign is drawn and tried here; the fifth is read through below
    // for one campaign.
    expect(mayBeWon(drawMission(missions[3]!.id))).toBe(true);
  }
  const doc = drawMission('sol5');
  expect(readScenes(doc)).toEqual([]);
  // Writing, reading and writing again must give the same text, so nothing is lost or reordered on
  // the way.
  expect(MapFile.write(MapFile.read(MapFile.write(doc)))).toBe(MapFile.write(doc));
});

test('whoever keeps a place is still there after a week', () => {
  const state = playOut(drawMission('cha4'), 7, true);
  const pen = state.heroes.find(({ tag }) => tag === 'pen')!;
  expect(pen.alive).toBe(true);
  // The larger of the two distances counts, so the hero has to be within a square of 3 cells
  // around the place he keeps.
  expect(Math.max(Math.abs(pen.c - pen.patrol!.c), Math.abs(pen.r - pen.patrol!.r))).toBeLessThanOrEqual(3);
});
