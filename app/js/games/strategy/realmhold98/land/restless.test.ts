/*
 * Plays a whole campaign while closing and reopening the game at awkward moments, and checks that
 * each return finds the same day, turn and resources. Every mission uses one small land, and each
 * chapter has two interruptions before it is won by setting the outcome directly. leave replaces
 * the running game, so the test reads the view and map again after each call. The finished run is
 * read from localStorage, which the test clears before and after.
 */
import { expect, test } from 'vitest';
import { mulberry32, pick } from '#lib/random.ts';
import { openGame } from '../../../../testing/driver.ts';
import { BattleView } from '../front/battle-view.ts';
import { UI } from '../front/ui.ts';
import { CAMPAIGNS } from '../maps/campaign-titles.ts';
import { hurry } from '../maps/trial.ts';
import { newRun, type Run, setup } from '../rules/campaign.ts';
import * as Heroes from '../rules/heroes.ts';
import * as MapData from '../rules/map-data.ts';
import type { MapDocument } from '../rules/types.ts';
import { CampaignsView } from './campaigns-view.ts';
import { EndView } from './end-view.ts';
import type { MapView } from './map-view.ts';
import './door.ts';
import { DRAWS } from '../maps/scenarios.ts';

const campaign = CAMPAIGNS[0]!;
const runsKey = 'orvane_realmhold98_campaigns';
/**
 * Reads storage at each call, so it sees what the game has written since; with nothing stored it
 * gives a new run.
 */
const runOf = (): Run =>
  (JSON.parse(localStorage.getItem(runsKey) ?? '{}') as { runs?: Record<string, Run> }).runs?.[campaign.id] ?? newRun();

/** A small land with a page of the story each morning. */
function landOf(): MapDocument {
  const doc = DRAWS.crown!({ name: 'Корона', about: '' });
  const home = doc.map.objs.find(({ t, owner }) => t === 'town' && owner === 0)!;
  const place = { c: home.c + 2, r: home.r + 2 };
  doc.map.objs = doc.map.objs.filter(({ t, c, r }) => t !== 'monster' || Math.hypot(c - place.c, r - place.r) > 6);
  return Object.assign(doc, {
    scenes: '@page\n# Утро\nСтраница.\nЕщё страница.',
    events: [{ on: 'day', who: 'human', repeat: true, go: 'page' }],
    heroes: [{ owner: 0, hid: campaign.hero, ...place }],
  } satisfies Partial<MapDocument>);
}

const open = async () => {
  const opened = openGame(UI, { width: 820, height: 640 });
  const { saves } = opened.game.wars;
  await saves.ready;
  /** Whatever was asked of the database before has come. */
  const settle = async () => {
    // Awaiting these loads in turn gives requests made earlier time to finish.
    for (let time = 0; time < 5; time++) await saves.load('nobody');
  };
  return { ...opened, ui: opened.game, settle };
};

test('a restless commander leaves in the middle of everything, and his campaign comes to its end', async () => {
  localStorage.removeItem(runsKey);
  // A fixed seed, so the moments come in the same order in each run.
  const random = mulberry32(98);
  let now = await open();
  // Saves left from before would otherwise still be in the list when the campaign starts.
  for (const { slot } of now.ui.wars.saves.list) await now.ui.wars.saves.remove(slot);
  const doc = landOf();
  const missions = campaign.missions.map((mission) => ({ ...mission, doc }));
  // A function, not a value: leave puts a new game into now, and a map held from before would
  // belong to the closed one.
  const mapOf = () => now.ui.game as MapView;
  // Ends the game, opens a fresh one and goes on from the bookmark, then waits for the storage
  // before anything is checked.
  const leave = async () => {
    now.end();
    now = await open();
    now.ui.wars.bookmark.goOn();
    await now.settle();
  };
  const moments = {
    morning: () => hurry(mapOf().state),
    page: () => expect(mapOf().state.scene).toBeTruthy(),
    fight() {
      const map = mapOf();
      now.run(0.1);
      hurry(map.state);
      const { c, r, l } = map.hero!;
      // Tries nine offsets and takes the first the hero can walk to: (0, 3), then (0, 2), (0, -2),
      // then those with x 2 and x -2. The monster is put there, so the hero has a way to it.
      const [dc, dr] = [0, 2, -2]
        .flatMap((x) => [3, 2, -2].map((y) => [x, y]))
        .find(([x, y]) => map.aim(c + x!, r + y!)?.kind === 'walk')!;
      const foe = { t: 'monster', owner: -1, l, c: c + dc!, r: r + dr!, unit: 'geese', count: 9, mood: 'hostile' };
      MapData.add(map.state.map, foe as Parameters<typeof MapData.add>[1]);
      map.state.ver++;
      map.plan = map.aim(foe.c, foe.r);
      map.go();
      // The walk takes several ticks; after 40 without a battle the loop gives up and the check
      // below fails.
      for (let frames = 0; frames < 40 && !(now.ui.view instanceof BattleView); frames++) now.run(0.1);
      expect(now.ui.view).toBeInstanceOf(BattleView);
    },
    neighbours() {
      now.run(0.1);
      hurry(mapOf().state);
      mapOf().endTurn();
      expect(mapOf().ai).toBeTruthy();
    },
  };
  const left = new Set<string>();
  for (const [at] of missions.entries()) {
    now.ui.startGame(setup({ ...campaign, ring: [], missions }, runOf(), at, { seed: at + 1 }));
    for (const _ of [1, 2]) {
      // Moments not yet tried come first, so two a chapter cover all four within two chapters.
      // After that any may come again.
      const unmet = Object.keys(moments).filter((moment) => !left.has(moment));
      const moment = pick(random, unmet.length > 0 ? unmet : Object.keys(moments)) as keyof typeof moments;
      // Taken before the moment starts, to be compared with the state after the return.
      const { day, players } = mapOf().state;
      moments[moment]();
      await leave();
      left.add(moment);
      const back = mapOf().state;
      // Turn 0 is expected even after endTurn: the game comes back to the person's turn on the
      // same day, not to the middle of the neighbours' moves.
      expect([back.day, back.turn, back.players[0]!.res], `${moment}, chapter ${at + 1}`).toEqual([
        day,
        0,
        players[0]!.res,
      ]);
    }
    const map = mapOf();
    hurry(map.state);
    // 1500 points a chapter; the 7500 asked for at the end are reached after five, and only if the
    // hero carries them from one chapter to the next.
    Heroes.addXp(map.hero!, 1500);
    Heroes.autoUp(map.state, map.hero!);
    // The victory is set by hand, and the following tick has to bring up the end view.
    map.state.over = { winner: 0, why: 'script' };
    now.run(0.1);
    expect(now.ui.view).toBeInstanceOf(EndView);
    await leave(); // On the last page of the chapter, and after the last one in the credits.
    expect([now.ui.view.constructor.name, runOf().done.length]).toEqual([CampaignsView.name, at + 1]);
  }
  // The size of 4 proves that none of the moments was left out.
  expect([runOf().finished, runOf().hero!.xp >= 7500, left.size]).toEqual([true, true, 4]);
  localStorage.removeItem(runsKey);
  now.end();
});
