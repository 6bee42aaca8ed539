/*
 * Checks the game from its smallest rules up to whole evenings at the menu. The first tests place
 * boxes, waves or enemies by hand and compare exact numbers; later ones go through the level data
 * and let a bot play the levels; the last drive the interface with pressed keys and simulated
 * time. State is often written straight into the game to reach a situation quickly, so the order
 * of writing and updating matters. Several interface tests clear localStorage at their end, since
 * a kept evening would change what the next one finds in the menu.
 */
import { expect, test } from 'vitest';
import { Meshes } from '#lib/gpu/meshes.ts';
import { openGame } from '../../../testing/driver.ts';
import { unasked } from '../../../testing/unasked.ts';
import { playLevel } from './bot/bot.ts';
import { loadSave } from './front/save.ts';
import { UI } from './front/ui.ts';
import { levels } from './levels/levels.ts';
import { Builder } from './rules/builder.ts';
import { Game } from './rules/game.ts';
import { hurtEnemy, hurtPlayer, rayCyl } from './rules/hits.ts';
import { cycleWeapon, inventory, selectWeapon } from './rules/player.ts';
import { RNG } from './rules/random.ts';
import type { Inventory, Mark } from './rules/records.ts';
import { BREEDS, FOOD, PROJ, WEAPON_ORDER } from './rules/tables.ts';
import { rescueStranded, spawnEnemy, startWave, updateWaves } from './rules/waves.ts';
import { World } from './rules/world.ts';
import { effects } from './sound/effects.ts';
import { buildPatterns } from './sound/music.ts';
import { cortexa } from './texts/cortexa.ts';
import { PICKUPS, VIEW } from './view/guns.ts';
import { middleOf, placeOf, tall } from './view/hud.ts';
import { MODELS } from './view/models.ts';
import { rememberMotion, withMotionLerp } from './view/motion.ts';
import { bioPose, humanPose, poses } from './view/poses.ts';
import { PROPS } from './view/props.ts';
import { coltReloadPose } from './view/renderer.ts';
import { hasTexture } from './view/textures.ts';

/**
 * Flat ground of 60 by 60 without boxes, so that heights and routes come from what a test adds.
 * Only the surroundings are borrowed, from level 0.
 */
const plain = () =>
  new Builder({
    id: 'plain',
    name: ['', ''],
    bounds: [0, 0, 60, 60],
    start: { x: 30, z: 30, yaw: 0 },
    intro: [],
    env: levels[0]!.build().env,
    terrain: { amp: 0 },
    rim: { edgeInside: 3 },
  });
/**
 * The fixed seed keeps chance equal from run to run. A new game for each call, since the tests
 * overwrite its state.
 */
const first = () => new Game({ level: 0, skill: 2, seed: 5 });

test('chance is the same for the same seed, and 0 stands for 1', () => {
  const row = (seed: number) => {
    const rng = RNG(seed);
    return [rng(), rng.int(7), rng.range(2, 3), rng.sign(), rng.pick([4])];
  };
  expect(row(0)).toEqual(row(1));
  // Only the low 32 bits of a seed count, so 2 ** 32 + 1 is 1 again.
  expect(row(2 ** 32 + 1)).toEqual(row(1));
  expect(row(2)).not.toEqual(row(1));
});

test('stairs of two metres have four boxes, and whoever walks climbs only what is a step high', () => {
  const b = plain();
  // A rise of 2 over four boxes makes 0.5 a step, which gives the tops below.
  b.stairs(10, 10, 14, 20, 0, 2);
  expect(b.boxes.map(({ y1 }) => y1)).toEqual([0.5, 1, 1.5, 2]);
  // The corners go in with the larger one first and come back sorted.
  expect(b.box(9, 8, 5, 4, 0, 1)).toMatchObject({ x0: 5, z0: 4, x1: 9, z1: 8 });
  // Two boxes of 0.6, one on the other: the ground there is the upper lid, 1.2.
  b.box(30, 30, 34, 34, 0, 0.6);
  b.box(30, 30, 34, 34, 0.6, 1.2);
  // This box hovers between 1 and 3: the ground beneath it stays 0, yet its cell is closed to
  // walkers.
  b.box(40, 40, 44, 44, 1, 3);
  b.gate('gate', 20, 40, 24, 41, 4);
  const world = new World(b.build());
  expect(world.groundAt(32, 32)).toBe(1.2);
  expect(world.groundAt(42, 42)).toBe(0);
  expect(world.navOK[world.cellOf(42, 42)]).toBe(0);
  const { land } = world;
  // Nothing in the middle, and at the border the full 3 that plain gives as edgeInside.
  expect([land.edgeTerm(30, 30), land.edgeTerm(0, 30)]).toEqual([0, 3]);
  expect(land.edgeTerm(-0.01, 30)).toBeCloseTo(3, 2); // No crack along the border.
  // The line at x 22 from z 36 to 46 runs through the gate, which spans x 20 to 24 and z 40 to 41.
  // It is a function because the answer is wanted before and after the gate opens.
  const route = () => world.isStraight(22, 36, 22, 46);
  expect(route()).toBe(false);
  world.setGate('gate', 1);
  expect(route()).toBe(true);
});

test('a group without a pause comes at once, one that fell behind catches up, and a wave ends once', () => {
  const game = first();
  // Enters a wave by hand, starts it, sets its group's clock and updates once. The groups are
  // empty until startWave fills them, so the clock cannot be set any earlier.
  const begin = (every?: number, t = 0) => {
    const b = plain();
    b.wave('test', [{ t: 'runner', n: 5, x: 55, z: 40, ...(every && { every }) }]);
    game.waves.set('test', { id: 'test', def: b.waves[0]!, started: false, done: false, alive: 0, groups: [] });
    startWave(game, 'test');
    game.waves.get('test')!.groups[0]!.t = t;
    updateWaves(game);
    return game.waves.get('test')!;
  };
  // Three runners at 0.5 each move the clock from -1.2 to 0.3. Past zero the catching up stops,
  // and two of the five are left.
  expect(begin(0.5, -1.2 + game.DT)).toMatchObject({ alive: 3, groups: [{ left: 2, t: expect.closeTo(0.3, 5) }] });
  const wave = begin();
  expect(wave).toMatchObject({ alive: 5, done: false });
  // Written by hand in place of five kills. The first update ends the wave, and the second must
  // not report it again.
  wave.alive = 0;
  updateWaves(game);
  updateWaves(game);
  expect(game.events.filter((event) => event.t === 'waveDone')).toHaveLength(1);
});

test('armour, power and skill decide what a blow does', () => {
  const game = first();
  const { player } = game;
  // The factor for the skill is set to 1, so that the figures below show the armour alone.
  Object.assign(game, { skill: { ...game.skill, dmg: 1 } });
  // Armour takes 66 % of a blow, but no more than there is of it: of 20 it would take 13.2, which
  // leaves 93.2, while 10 points of armour take 10 and leave 90.
  for (const [armor, hp] of [
    [10, 90],
    [100, 93.2],
  ] as const) {
    Object.assign(player, { hp: 100, armor });
    hurtPlayer(game, { damage: 20, kind: 'test' });
    expect(player.hp).toBeCloseTo(hp, 5);
  }
  const guest = spawnEnemy(game, 'host', 55, 40);
  hurtEnemy(game, guest, { damage: 50, kind: 'env', at: [0, 0, 0] });
  expect(guest.hp).toBe(BREEDS.host.hp); // He is still coming out of the sand.
  // Out of the sand and with his state open, he can be hurt from here on.
  Object.assign(guest, { spawnT: 0, state: 'open' });
  player.power = 5;
  hurtEnemy(game, guest, { damage: 50, kind: 'env', at: [0, 0, 0] });
  hurtEnemy(game, guest, { damage: 50, kind: 'colt', at: [0, 0, 0] });
  // Two blows of 50 cost him 250 instead of 100, so power has raised what they do.
  expect(guest.hp).toBe(BREEDS.host.hp - 250);
  // This cheat leaves a host alive, whatever else it does.
  game.cheat('purgeit');
  expect(guest.dead).toBe(false);
});

test('a ray meets a cylinder at its near side, from within at its far one, and from above on its lid', () => {
  // Radius 1 around z 5: from z 0 the wall is met after 4, from the axis after 1, and from a
  // height of 9 the lid at 2 after 7. A ray at height 3 passes over it and gives -1.
  const guest = { x: 0, z: 5, r: 1, low: 0, high: 2 };
  expect(rayCyl([0, 1, 0], [0, 0, 1], guest)).toBeCloseTo(4);
  expect(rayCyl([0, 1, 5], [0, 0, 1], guest)).toBeCloseTo(1);
  expect(rayCyl([0, 9, 5], [0, -1, 0], guest)).toBeCloseTo(7);
  expect(rayCyl([0, 3, 0], [0, 0, 1], guest)).toBe(-1);
});

test('weapons change only to those that fire', () => {
  const game = first();
  const { player } = game;
  // Owning the tommy is not enough: the plain request is refused, and the same one with true goes
  // through. The colt is refused at first and accepted once the tommy has been chosen.
  player.weapons.add('tommy');
  expect(selectWeapon(game, 'tommy', false)).toBe(false);
  expect(selectWeapon(game, 'colt', false)).toBe(false);
  expect(selectWeapon(game, 'tommy', true)).toBe(true);
  expect(selectWeapon(game, 'colt', false)).toBe(true);
  expect(player).toMatchObject({ next: 'colt' });
  // With a single weapon there is nothing to cycle to, so next, cleared beforehand, has to stay
  // undefined.
  player.weapons = new Set(['colt']);
  player.next = undefined;
  cycleWeapon(game, 1);
  expect(player.next).toBeUndefined();
});

test('halfway through its reload the revolver is tilted and open', () => {
  // Halfway is 0.625, so the whole reload counts 1.25. At 0 there is no pose at all, not a pose of
  // zeros.
  const at = (reloadT: number) => coltReloadPose({ reloadT, switchT: 0, dual: false }, 1);
  expect(at(0.625)).toMatchObject({ tilt: 1, open: 1 });
  expect(at(0)).toBeUndefined();
  const still = humanPose({ walk: 1, move: 0, attack: 0 });
  // Math.abs is needed because toEqual tells -0 from 0, and a swing multiplied by no movement can
  // give either.
  expect([...still.hips!, ...still.armL!].map((angle) => Math.abs(angle!))).toEqual([0, 0, 0, 0, 0, 0, 0, 0, 0.08]);
  expect(humanPose({ walk: 2, move: 1, attack: 1 }, { aim: true }).armR![0]).toBeCloseTo(-1.8);
  expect(bioPose({ walk: 0, move: 0, attack: 1 }).gunL![0]).toBeCloseTo(-0.2);
});

test('between two steps everybody is shown on the way, and stands where he stood afterwards', () => {
  const game = first();
  const guest = spawnEnemy(game, 'runner', 50, 40);
  // The remembered place is 50 and the new one 51, so a quarter of the way is 50.25. That holds
  // inside the callback, and afterwards the true place is back.
  rememberMotion(game);
  guest.x += 1;
  withMotionLerp(game, 0.25, () => expect(guest.x).toBe(50.25));
  expect(guest.x).toBe(51);
});

test('who finds no way is brought to where one leads', () => {
  const game = first();
  const guest = spawnEnemy(game, 'runner', 55, 112);
  // The flow is aimed at the player first, because both the rescue and the question after it are
  // about a way that leads to him.
  game.W.aimFlow(game.player.x, game.player.y, game.player.z);
  expect(rescueStranded(game, guest)).toBe(true);
  expect(game.W.hasRoute(guest.x, guest.z)).toBe(true);
  // After the rescue he has a spawn time again, as if he had just arrived.
  expect(guest.spawnT).toBe(0.6);
});

test('every weapon, foe and dish is met on some level', () => {
  // The level files are read as text and not run, so what counts is whether a name is written in
  // one of them.
  const written = import.meta.glob<string>('./levels/*.ts', { query: '?raw', import: 'default', eager: true });
  const weapons = WEAPON_ORDER.slice(1).map((id) => `w_${id}`); // He comes with the shovel.
  expect(unasked([...weapons, ...Object.keys(BREEDS), ...Object.keys(FOOD)], written)).toEqual([]);
});

test('whatever a level names can be seen, heard and read', () => {
  expect(Object.keys(cortexa).length).toBeGreaterThanOrEqual(60);
  const { melody, riff } = buildPatterns(9);
  // Every fourth entry of the melody and every second of the riff must hold a tone; the entries
  // between may be left out by chance.
  expect(melody.filter((_, at) => at % 4 === 0).concat(riff.filter((_, at) => at % 2 === 0))).not.toContain(undefined);
  const missing = new Set<string>();
  // Gathers what is missing instead of stopping at the first, so that one failure at the end names
  // everything.
  const need = (what: string, isThere: boolean) => isThere || missing.add(what);
  for (const { build } of levels) {
    const level = build();
    const { boxes, props, items, triggers, waves, intro } = level;
    for (const { render, tex, top } of boxes) if (render) need(tex, hasTexture(tex) && hasTexture(top));
    for (const { kind } of props) need(kind, kind in PROPS);
    // What a trigger does and what follows a wave have the same form, so both go into one list and
    // are checked alike.
    const deeds = [...triggers, ...waves.map(({ then }) => ({ deeds: then }))].flatMap((one) => one.deeds);
    const lying = deeds.flatMap((deed) => (deed[0] === 'item' ? [deed[1]] : []));
    // Either a pickup or a weapon behind a prefix of two characters: w_colt without them is colt,
    // which has to be in VIEW.
    for (const kind of [...items.map((one) => one.kind), ...lying])
      need(kind, kind in PICKUPS || kind.slice(2) in VIEW);
    for (const [kind, id] of deeds) {
      if (kind === 'say') need(id, id in cortexa);
      if (kind === 'wave')
        need(
          id,
          waves.some((one) => one.id === id),
        );
      if (kind === 'gate') need(id, level.gates.includes(id));
    }
    for (const line of intro) need(line, line in cortexa);
    for (const id of level.marks)
      need(
        id,
        waves.some((one) => one.id === id),
      );
    expect(level.secrets).toBe(2);
  }
  for (const kind of Object.keys(BREEDS) as (keyof typeof BREEDS)[]) {
    need(kind, `call_${kind}` in effects && kind in poses);
    // Building the part is itself the check: one that throws fails the test here.
    for (const { build } of MODELS[kind].parts) build(new Meshes());
  }
  for (const id of WEAPON_ORDER) need(id, `fire_${id}` in effects);
  // Flame and plate are excused from having a pickup's model; the other projectiles need one.
  for (const kind of Object.keys(PROJ)) need(kind, kind === 'flame' || kind === 'plate' || kind in PICKUPS);
  expect([...missing]).toEqual([]);
});

test('whoever falls begins again after the last scene, with what he had and half his health', () => {
  const fallen = first();
  const { waves, player, def, stats } = fallen;
  // Three waves are marked as done, and the fourth is started and then emptied, so that the next
  // tick finds nobody left in it and closes the scene.
  for (const id of ['yard1', 'yard2', 'yard3']) Object.assign(waves.get(id)!, { started: true, done: true });
  startWave(fallen, 'yard4');
  waves.get('yard4')!.groups = [];
  Object.assign(player, { x: 20, z: 120, hp: 7, dual: true });
  stats.kills = stats.total;
  def.triggers[1]!.done = true;
  fallen.tick();
  hurtPlayer(fallen, { damage: 1e3, kind: 'test' });
  // Goes through JSON because a save keeps it as text: a Set, for instance, would come back as an
  // empty object and show up in the comparisons below.
  const mark: Mark = JSON.parse(JSON.stringify(fallen.mark));
  const again = new Game({ level: 0, skill: 2, mark, falls: fallen.stats.falls });
  // He had 7 when the scene ended and begins with 50, while his place and his second gun are as
  // they were.
  expect(again.player).toMatchObject({ x: 20, z: 120, hp: 50, dual: true });
  expect([again.scene, again.stats.falls, again.stats.total]).toEqual([1, 1, stats.total]);
  expect([again.waves.get('yard4')!.done, again.def.triggers[1]!.done, again.W.gates.get('inner')![0]!.off]).toEqual([
    true,
    true,
    true,
  ]);
  expect(again.items.map(({ kind }) => kind)).toEqual(mark.items.map(({ kind }) => kind));
  // Who falls again and again is helped.
  expect(new Game({ level: 0, skill: 2, mark, falls: 3 }).player).toMatchObject({ hp: 150, armor: 100 });
});

test('one watchman sees everybody off on all ten levels, and finds every secret', () => {
  let kept: Inventory | undefined;
  levels.forEach(({ name }, level) => {
    // Whoever is dropped by his guests tries again.
    for (let seed = 1; ; seed++) {
      const game = new Game({ level, skill: 2, seed, ...(kept && { kept }) });
      const end = playLevel(game);
      // Six lost tries are passed over. The seventh goes on to the expectations and fails there,
      // which also keeps the loop from running for ever.
      if (end !== 'done' && seed < 7) continue;
      // The name stands on both sides so that a failure tells which level it was.
      expect([name[1], end]).toEqual([name[1], 'done']);
      const { kills, total, secrets } = game.stats;
      expect([name[1], kills, secrets]).toEqual([name[1], total, 2]);
      // What he carries at the end goes with him into the next level, so the levels depend on
      // being played in order.
      kept = inventory(game);
      return;
    }
  });
});

test('an evening of an earlier release goes on, and a new one leaves it in the list', () => {
  // This evening has neither a mark nor an inventory. It must still go on, at level 3 and with its
  // two falls.
  const cont = { level: 3, skill: 1, falls: 2 };
  localStorage.setItem('orvane_stoutjack98_save', JSON.stringify({ cont, unlocked: 3, best: [5], skill: 1 }));
  const { game: ui, press, end } = openGame(UI, { width: 160, height: 120 });
  press('Enter');
  expect([ui.state, ui.game!.levelIndex, ui.game!.stats.falls]).toEqual(['play', 3, 2]);
  ui.leave();
  press('ArrowDown', 'Enter', 'Enter');
  // The new evening starts at level 0, and the old one lies unchanged under spared1 instead of
  // being overwritten.
  expect([ui.state, ui.game!.levelIndex, ui.evenings.load('spared1')]).toEqual(['play', 0, cont]);
  end();
  localStorage.clear();
});

test('one Enter too many does not begin the level again, and whoever does so finds his scenes in the list', () => {
  const { game: ui, press, run, end } = openGame(UI, { width: 160, height: 120 });
  press('Enter', 'Enter');
  const { game } = ui;
  game!.stats.time = 300;
  press('Escape', 'ArrowDown', 'Enter', 'Enter');
  // The second Enter leads back to the pause menu, with the very same game object behind it and
  // not an equal new one.
  expect([ui.game === game, ui.menu.menu?.id]).toEqual([true, 'pause']);
  press('Escape');
  // The flag and a tenth of a second close the first scene, so that there is progress to keep
  // before the level starts over.
  game!.isSceneOver = true;
  run(0.1);
  ui.bookmark.step(600);
  ui.restartLevel();
  // The new take stands at scene 0, while the spared evening still holds the mark of scene 1.
  expect([ui.game!.scene, ui.evenings.load('spared1')?.mark?.scene]).toEqual([0, 1]);
  end();
  localStorage.clear();
});

test('whoever opens the menu after a fall finds the next take in it', () => {
  const { game: ui, press, run, end } = openGame(UI, { width: 160, height: 120 });
  press('Enter', 'Enter');
  hurtPlayer(ui.game!, { damage: 999, kind: 'env' });
  run(0.2);
  expect(ui.state).toBe('dead');
  // Enter on the menu's first entry must lead to the take after the fall, with full health and the
  // fall counted, and not back to the dead one.
  press('Escape', 'Enter');
  expect([ui.state, ui.menu.menu, ui.game!.player.hp, ui.game!.stats.falls]).toEqual(['play', undefined, 100, 1]);
  end();
  localStorage.clear();
});

test('an evening: begin, pause, finish, go on, win, and leave nothing behind', () => {
  const { game: ui, press, run, end } = openGame(UI, { width: 160, height: 120 });
  expect([ui.state, ui.menu.menu?.id]).toEqual(['title', 'main']);
  // The main menu has nothing behind it, so Escape leaves it open.
  press('Escape');
  expect(ui.menu.menu?.id).toBe('main');
  press('Enter', 'Enter');
  const kept = () => ui.evenings.load('auto');
  expect([ui.state, ui.game!.skillIndex, kept()]).toEqual(['play', 2, { level: 0, skill: 2 }]);
  press('Escape');
  // Half a second goes by outside while the game's own clock stands still.
  const stopped = ui.game!.time;
  run(0.5);
  expect([ui.menu.menu?.id, ui.game!.time]).toEqual(['pause', stopped]);
  press('KeyS', 'KeyS', 'Enter', 'Escape', 'Escape');
  expect(ui.menu.menu).toBeUndefined();
  // Takes a point in the view's own units and turns it into page pixels. The scale height / tall
  // serves both directions: at a height of twice tall, 100 units become 200 pixels.
  const click = (x: number, y: number) => {
    const { left, top, height } = ui.stage.element.getBoundingClientRect();
    const [clientX, clientY] = [left + (x * height) / tall, top + (y * height) / tall];
    ui.stage.view.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, clientX, clientY }));
  };
  ui.openMenu('options');
  const { effects: loud } = ui.options.values;
  const { y } = placeOf(0, ui.menu.menu!, ui.width);
  // Twice to the left of the middle and once to the right: two steps down and one up leave the
  // volume one lower.
  for (const side of [-20, -20, 20]) click(middleOf(ui.width) + side, y + 9);
  expect(ui.options.values.effects).toBe(loud - 1);
  press('Escape');
  press('F7');
  expect(ui.debug.isOpen).toBe(true);
  // The click in the open panel turns invulnerability on, and the keys after F7 turn it off again.
  click(ui.width / 2 - 100, 167);
  expect(ui.game!.player.invulnerable).toBe(true);
  press('F7', 'KeyZ', 'KeyQ', 'KeyV');
  expect(ui.game!.player.invulnerable).toBe(false);
  // The scene is closed before the fall, so that the next take begins at scene 1 and not at the
  // start of the level.
  ui.game!.isSceneOver = true;
  run(0.1);
  hurtPlayer(ui.game!, { damage: 1e3, kind: 'test' });
  run(1.3);
  press('Space');
  expect([ui.state, ui.game!.scene, ui.game!.stats.falls]).toEqual(['play', 1, 1]);
  expect(kept()).toMatchObject({ falls: 1, mark: ui.game!.mark });
  ui.game!.stats.score = 1234;
  ui.game!.finish();
  run(0.3);
  press('Space');
  // Whoever closes the window now has finished the level.
  expect([ui.state, kept(), loadSave().best[0]]).toEqual([
    'stats',
    expect.objectContaining({ level: 1, kept: expect.objectContaining({ score: 1234 }) }),
    1234,
  ]);
  run(1);
  press('Space');
  expect([ui.state, ui.game!.levelIndex, ui.save.unlocked]).toEqual(['play', 1, 1]);
  // After the last level there is nothing more to unlock, so unlocked has to stop at the last
  // index instead of going one beyond it.
  ui.startLevel({ level: levels.length - 1, skill: 2 });
  ui.game!.finish();
  run(1.3);
  press('Space');
  expect([ui.state, kept()?.isWon, ui.save.unlocked]).toEqual(['victory', true, levels.length - 1]);
  // The won evening is still kept on the victory screen and goes when that is left.
  press('Escape');
  expect([ui.state, kept()]).toEqual(['title', undefined]);
  end();
});
