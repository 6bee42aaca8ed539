/*
 * Runs the real screens in a test driver, from choosing seats to saving wars, and checks what the
 * player would find afterwards. `landOf` makes a quiet map and `begin` opens it, while tests that
 * need a story or a campaign start their game themselves. Time moves through `run`, keys go
 * through `press` or straight to a view, and saves are awaited because they are written in the
 * background. Tests that count saves empty the store first, since it is shared.
 */
import { expect, test, vi } from 'vitest';
import { openGame } from '../../../../testing/driver.ts';
import type { BattleView } from '../front/battle-view.ts';
import { readRuns, writeRuns } from '../front/chronicles.ts';
import { UI } from '../front/ui.ts';
import { CAMPAIGNS } from '../maps/campaign-titles.ts';
import { type Editor, exportName } from '../maps/editor/editor.ts';
import { play } from '../maps/list.ts';
import { DRAWS } from '../maps/scenarios.ts';
import { hurry } from '../maps/trial.ts';
import { newRun, type Run, setup } from '../rules/campaign.ts';
import { fightMonster } from '../rules/fights.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import { unpack } from '../rules/save.ts';
import * as Towns from '../rules/towns.ts';
import type { TownView } from '../towns/town-view.ts';
import { CampaignsView } from './campaigns-view.ts';
import { swapOwn } from './gear.ts';
import type { MapView } from './map-view.ts';
import { PassView } from './pass-view.ts';
import { RandomView } from './random-view.ts';
import { allAllied, nextWho, type PlayerSlot } from './slots.ts';
import './door.ts';

const fordSeats = [
  { human: true, faction: 'league' },
  { human: false, faction: 'barrows' },
] as const;
const slot = (who: PlayerSlot['who'], team: number | null = null): PlayerSlot => ({
  who,
  team,
  faction: 'league',
  hid: null,
});

// The third value is the seat that is clicked. In the first row the only human can be neither
// handed to the computer nor closed, so the click changes nothing. In the last row a closed seat
// goes round to the computer, where the cycle starts again.
test.each([
  ['the only person stays', [slot('human'), slot('ai')], 0, 'human'],
  ['two seats stay open', [slot('human'), slot('ai')], 1, 'human'],
  ['a third may be closed', [slot('human'), slot('human'), slot('ai')], 1, 'none'],
  ['and opened again', [slot('human'), slot('ai'), slot('none')], 2, 'ai'],
] as const)('%s', (_, slots, index, wanted) => {
  expect(nextWho(slots, index, true)).toBe(wanted);
});
// A closed seat does not count, and seats without a team are not allies of one another.
test('nobody fights within one alliance', () => {
  expect(allAllied([slot('human', 1), slot('ai', 1), slot('none')])).toBe(true);
  expect(allAllied([slot('human', 1), slot('ai', 2)])).toBe(false);
  expect(allAllied([slot('human'), slot('ai')])).toBe(false);
});

const landOf = (name: string, humans: readonly number[]) => {
  const doc = DRAWS.crown!({ name, about: '' });
  // Scenes and events are emptied so that the map's own story does not interrupt a test.
  Object.assign(doc, { scenes: '', events: [] });
  // Seats are counted from 0, so `[0]` makes the first one human and leaves the others to the
  // computer.
  const slots = doc.players.map((_, at) => ({ human: humans.includes(at), faction: 'league' as const }));
  return play(doc, { seed: 3, difficulty: 'normal', slots });
};
const begin = (humans: readonly number[]) => {
  const opened = openGame(UI, { width: 820, height: 640 });
  opened.game.startGame(landOf('Корона', humans));
  opened.run(0.1);
  return { ...opened, map: opened.game.game as MapView };
};

test('on one screen nobody sees the land before he sits down', () => {
  const { game: ui, map, run, press, end } = begin([0, 1]);
  for (const seat of [0, 1, 0]) {
    expect(ui.view).toBeInstanceOf(PassView);
    expect(map.state.turn).toBe(seat);
    press('Enter');
    run(0.1);
    expect(ui.view).toBe(map);
    expect(map.pid).toBe(seat);
    map.endTurn();
    // The next seat may need several steps to come up. The limit of 200 keeps a turn that does not
    // end from hanging the test.
    for (let frames = 0; frames < 200 && ui.view === map; frames++) run(0.1);
    run(0.1);
  }
  end();
});

test('a hidden enemy is betrayed by no path, and a ring finds its finger', () => {
  const { map, end } = begin([0]);
  const { state } = map;
  const hero = map.hero!;
  const foe = state.heroes.find(({ owner }) => owner !== 0)!;
  // Looks through the three cells below the hero for one he can walk to. The foe is put there, so
  // the change from `walk` to `duel` is due to him alone.
  const free = [1, 2, 3].map((d) => ({ c: hero.c, r: hero.r + d })).find(({ c, r }) => map.aim(c, r)?.kind === 'walk')!;
  Object.assign(foe, free, { l: hero.l });
  // The foe was moved by hand, past the rules, so the version is raised by hand too.
  state.ver++;
  expect(map.aim(free.c, free.r)?.kind).toBe('duel');
  // With all sight gone the cell must offer no aim at all, since a different answer could give the
  // foe away.
  map.vis.fill(0);
  map.hoverPath = null;
  expect(map.aim(free.c, free.r)).toBeNull();

  hero.bag = ['ringtin'];
  // The first swap moves item 0 of the bag to a ring finger. The second sends it back and leaves
  // `null` in the slot.
  swapOwn(hero, { bag: 0 });
  expect(hero.arts.ring1).toBe('ringtin');
  swapOwn(hero, { slot: 'ring1' });
  expect([hero.arts.ring1, hero.bag]).toEqual([null, ['ringtin']]);
  end();
});

test('whoever has built hears of it on leaving the town, and a second click on a bargain costs no purse', () => {
  const { game: ui, run, end } = openGame(UI, { width: 820, height: 640 });
  // This land keeps its scenes, unlike those from `landOf`, because the last check waits for one
  // of them.
  ui.startGame(play(DRAWS.ford!({ name: 'Брод', about: '' }), { seed: 1, difficulty: 'normal', slots: fordSeats }));
  run(0.1);
  const map = ui.game as MapView;
  const { state } = map;
  hurry(state);
  const { res } = state.players[0]!;
  const town = Holdings.list(state, 0)[0]!;
  map.openTown(town);
  const view = ui.view as TownView;
  view.act(Towns.build(state, town, 'market'));
  view.press('market');
  // Confirming twice in the same window must add one wood at a time: 11 after the first and 12
  // after the second.
  for (const wood of [11, 12]) {
    run(0.1);
    view.win!.enter!();
    expect(res.wood).toBe(wood);
  }
  view.exit();
  expect(state.scene?.id).toContain('built');
  end();
});

test('the number of a land is typed digit by digit', () => {
  const { game: ui, end } = openGame(UI, { width: 820, height: 640 });
  const view = new RandomView(ui, ui.view);
  Object.assign(view, { typing: true, seed: 0 });
  // Ten digits are typed but nine are kept: the final 1 is dropped, and Backspace then takes off
  // the 9.
  for (const digit of '1234567891') view.key(`Digit${digit}`);
  expect(view.seed).toBe(123456789);
  view.key('Backspace');
  expect(view.seed).toBe(12345678);
  end();
});

test('a map is drawn, checked and taken back', () => {
  // A name without usable characters falls back to `map`; Cyrillic letters stay and spaces become
  // underscores.
  expect([exportName('!!!'), exportName('Мой брод 2')]).toEqual(['map.r98m', 'Мой_брод_2.r98m']);
  const { game: ui, run, end } = openGame(UI, { width: 1000, height: 700 });
  ui.openEditor();
  const editor = ui.editor as Editor;
  run(0.1);
  // `runCheck` returns a count of problems. A fresh map has some, and the count must reach 0 once
  // two towns stand and each seat is given one.
  expect(editor.runCheck(false)).toBeGreaterThan(0);
  // The number of objects so far serves as the owner, so on the empty map the towns go to seats 0
  // and 1.
  for (const [c, r] of [
    [8, 8],
    [30, 30],
  ] as const)
    editor.placeObject('town', { c, r }, { owner: editor.doc.map.objs.length, faction: 'league' });
  editor.edit(() => {
    editor.doc.players.forEach((seat, at) => {
      seat.town = editor.doc.map.objs[at]!.id;
    });
  });
  expect(editor.runCheck(false)).toBe(0);
  editor.addGuard(editor.doc.map.objs[0]!);
  expect(editor.doc.map.objs.at(-1)).toMatchObject({ t: 'monster', unit: 'wolves', count: 10, max: 30 });
  // Picking and letting go without a move must add no undo step. Otherwise the `stepBack` below
  // would take back that empty step and the guard would remain.
  const steps = editor.undo.length;
  editor.pick({ c: 9, r: 9 });
  editor.finishDrag();
  expect(editor.undo).toHaveLength(steps);
  editor.stepBack();
  expect(editor.doc.map.objs).toHaveLength(2);
  ui.closeEditor();
  end();
});

test('the small picture of a wide map keeps its shape', () => {
  const { map, end } = begin([0]);
  Object.assign(map.state.map, { w: 144, h: 72 });
  // Stubbed so that the hand-made canvas below stays in place while the thumbnail is made.
  map.refresh = () => {};
  map.mini = Object.assign(document.createElement('canvas'), { width: 144, height: 72 });
  const picture = new Image();
  picture.src = map.thumb();
  // Decoding is asynchronous, so the promise is returned and the game ends after the sizes are
  // read. A picture of 144 by 72 shrinks to 64 by 32, still two to one.
  return picture.decode().then(() => {
    expect([picture.width, picture.height]).toEqual([64, 32]);
    end();
  });
});

test('a mission that is won leads to the next one, with all that the hero has learnt', () => {
  const { game: ui, run, press, end } = openGame(UI, { width: 820, height: 640 });
  const campaign = CAMPAIGNS[0]!;
  const doc = DRAWS.crown!({ name: 'Корона', about: '' });
  const home = doc.map.objs.find(({ t, owner }) => t === 'town' && owner === 0)!;
  Object.assign(doc, {
    scenes: '',
    events: [],
    heroes: [{ owner: 0, hid: campaign.hero, c: home.c + 2, r: home.r + 2 }],
  });
  // All missions share one plain land, so the test rests on how a campaign proceeds and not on its
  // maps.
  const missions = campaign.missions.map((mission) => ({ ...mission, doc }));
  ui.startGame(setup({ ...campaign, ring: [], missions }, newRun(), 0, { seed: 1 }));
  run(0.1);
  const map = ui.game as MapView;
  Heroes.addXp(map.hero!, 5000);
  map.state.script.flags.debt = 1;
  // Victory is set directly instead of being played out; the following steps notice it, and Enter
  // leads on to the campaigns.
  map.state.over = { winner: 0, why: 'script' };
  run(0.2);
  press('Enter');
  run(0.1);
  expect(ui.view).toBeInstanceOf(CampaignsView);
  const { runs } = JSON.parse(localStorage.getItem('orvane_realmhold98_campaigns')!) as { runs: Record<string, Run> };
  // Flags and hero travel in the stored run. Mission 0 is listed as done, and the run is not
  // finished because others follow.
  expect(runs.nabat).toMatchObject({ done: [0], flags: { debt: 1 }, finished: false });
  expect(runs.nabat!.hero!.xp).toBeGreaterThan(0);
  localStorage.removeItem('orvane_realmhold98_campaigns');
  end();
});

test('whoever closes the page of a victory has won that fight', async () => {
  const { game: ui, map, run, end } = begin([0]);
  const { saves } = ui.wars;
  await saves.ready;
  const { state } = map;
  const monster = state.map.objs.find(({ t, gone }) => t === 'monster' && !gone)!;
  map.take([fightMonster(state, map.hero!, monster)]);
  await ui.functionKey('F8');
  run(0.2);
  // The fight is won but its page is still open, so the live land still has the monster.
  expect([(ui.view as BattleView).hasWon, monster.gone ?? false]).toEqual([true, false]);
  // Nobody closes the page here. The stored record must show the fight as settled already, so that
  // leaving at this moment does not bring it back.
  await vi.waitFor(async () => {
    const { battle, map: land } = unpack((await saves.load(state.record!))!);
    expect([battle, land.objs.find(({ id }) => id === monster.id)?.gone ?? true]).toEqual([null, true]);
  });
  end();
});

test('wars lie side by side: a look at another land costs nothing, and a mission waits where it was left', async () => {
  const { game: ui, run, end } = openGame(UI, { width: 820, height: 640 });
  const { saves } = ui.wars;
  await saves.ready;
  // Earlier tests may have left saves, and the list is compared whole further down.
  for (const { slot } of saves.list) await saves.remove(slot);
  const campaign = CAMPAIGNS[0]!;
  const mission = { ...landOf(campaign.missions[0]!.name, [0]) };
  // Steps of 3 and 4 tell two of the wars apart when they are reopened. The third land is left
  // untouched and must leave no save, while in the fourth a changed purse is enough to earn one.
  const begun = [
    { game: landOf('Первая', [0]), steps: 3 },
    {
      game: {
        ...mission,
        mission: { id: campaign.id, mission: 0, hero: '', flags: {}, allies: {}, ring: [] } as never,
      },
      steps: 4,
    },
    { game: landOf('Только взглянуть', [0]), steps: null },
    { game: landOf('Поторговать', [0]), steps: null, gold: 70 },
  ];
  for (const { game, steps, gold } of begun) {
    ui.startGame(game);
    run(0.1);
    const map = ui.game as MapView;
    if (steps !== null) map.hero!.steps = steps;
    if (gold) map.state.players[0]!.res.gold = gold;
    ui.wars.leave(ui.game!);
    ui.closeMap();
    ui.showMain();
    await saves.load('auto'); // Comes after all that was written.
    await saves.load('auto');
  }
  expect(saves.list.map(({ name }) => name).sort()).toEqual(
    [`${campaign.missions[0]!.name}, день 1`, 'Первая, день 1', 'Поторговать, день 1'].sort(),
  );
  const first = saves.list.find(({ name }) => name.startsWith('Первая'))!;
  for (const [slot, steps] of [
    [ui.wars.missionOf(campaign.id, campaign.missions[0]!.name)!.slot, 4],
    [first.slot, 3],
  ] as const) {
    ui.closeMap();
    ui.wars.bookmark.goOn(slot);
    await vi.waitFor(() => expect((ui.game as MapView).hero!.steps).toBe(steps));
  }
  // The quick slot now holds the war being played, so no other war is found in it. Once a new land
  // is started, the same slot counts as another's.
  await ui.functionKey('F5');
  expect(ui.wars.otherIn('q')).toBeUndefined();
  ui.startGame(landOf('Вторая', [0]));
  expect(ui.wars.otherIn('q')?.name).toBe('Первая, день 1'); // Nobody writes over it unasked.
  end();
});

test('a campaign is never lost: not by a look at its next chapter, and not by being told anew', async () => {
  const { game: ui, run, end } = openGame(UI, { width: 820, height: 640 });
  const { saves, bookmark } = ui.wars;
  await saves.ready;
  for (const { slot } of saves.list) await saves.remove(slot);
  const [{ id, name, missions }] = CAMPAIGNS as [(typeof CAMPAIGNS)[0]];
  const names = () => saves.list.map((save) => `${save.slot}: ${save.name}`);

  const mission = { id, mission: 1, hero: '', flags: {}, allies: {}, ring: [] } as never;
  ui.startGame({ ...landOf(missions[1]!.name, [0]), mission });
  run(0.1);
  ui.wars.leave(ui.game!);
  ui.closeMap();
  // An untouched mission is saved all the same, in a slot named after its campaign.
  await vi.waitFor(() => expect(names()).toEqual([`auto-${id}: ${missions[1]!.name}, день 1`]));

  const told = { ...newRun(), done: [0, 1, 2, 3, 4], finished: true, flags: { debt: 1 } };
  writeRuns({ [id]: told });
  const view = new CampaignsView(ui, ui.view, id);
  ui.show(view);
  run(0.1);
  view.regions.hot = 'start';
  // Telling a finished campaign anew empties the runs, but the old one must turn up in a `spared1`
  // save.
  view.key('Enter');
  await vi.waitFor(() => expect(readRuns()).toEqual({}));
  expect(names()).toContain(`spared1: ${name}: летопись закрыта`);

  bookmark.goOn('spared1');
  // Going on from that save restores the whole run, with its flags and finished missions.
  await vi.waitFor(() => expect(readRuns()).toEqual({ [id]: told }));
  writeRuns({});
  end();
});
