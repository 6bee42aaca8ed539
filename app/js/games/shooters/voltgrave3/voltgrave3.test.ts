import { expect, test, vi } from 'vitest';
import type { LargeSaves } from '#kits/games/saves.ts';
import { openGame } from '../../../testing/driver.ts';
import { MAPS } from './arenas/arenas.ts';
import { buildCmd, type Hand, nextWeapon, noKeys, readCmd, selectWeapon, writeCmd } from './front/commands.ts';
import { packCommands, type Recording, type StoredDemo, saveDemo, unpackCommands } from './front/demos.ts';
import { Picture } from './front/picture.ts';
import { UI } from './front/ui.ts';
import { rng } from './rules/core.ts';
import type { Game } from './rules/game.ts';
import { newPlayer } from './rules/new-player.ts';
import type { Vec } from './rules/records.ts';
import { World } from './rules/world.ts';
import { peopleOf, serverNames, serversOf } from './texts/servers.ts';
import { FX } from './view/effects.ts';
import { Baker } from './view/light.ts';
import { decalQuad } from './view/renderer.ts';
import { valueNoise } from './view/tex.ts';
import { DECALGEN, GEN, genTexture } from './view/textures.ts';

const newHand = (): Hand => ({ keys: noKeys(), yaw: 0, pitch: 0, wantWeapon: 0, lastWeapon: 1 });

test('a hand becomes commands that a recording gives back', () => {
  const hand = newHand();
  Object.assign(hand.keys, { back: true, walk: true, jump: true, crouch: true, attack: true });
  hand.wantWeapon = 7;
  hand.yaw = -2.5;
  const command = buildCmd(hand, true);
  expect(command).toMatchObject({ forward: -64, up: 127, weapon: 7 });
  expect(buildCmd(hand, false)).toMatchObject({ forward: -127, weapon: 0 });
  const values = writeCmd(command);
  const packed = packCommands([...values, ...values.slice(0, 3)]);
  expect(readCmd(unpackCommands(packed), 0)).toEqual(command);
  expect(readCmd(unpackCommands(packed), 1)).toBeUndefined();
  expect(atob(packCommands([-127]))).toBe('\x81\xff');
});

test('a recording that has no room takes nothing away', async () => {
  const kept = new Map([0, 1, 2, 3].map((slot) => [slot, `match ${slot}`]));
  const demos = {
    ready: Promise.resolve(),
    get list() {
      return [...kept].map(([slot, name]) => ({ slot, name, time: slot }));
    },
    load: async (slot: number) => ({ data: kept.get(slot) }),
    remove: async (slot: number) => void kept.delete(slot),
    save: async (slot: number, name: string, { data }: StoredDemo) => data === name && kept.set(slot, name) === kept,
  } as unknown as LargeSaves<StoredDemo>;
  const recording = { cmds: new Array(7 * 172).fill(0) } as unknown as Recording;
  expect(await saveDemo(demos, recording, 'too large')).toBe(false);
  expect([...kept.values()].sort()).toEqual(['match 0', 'match 1', 'match 2', 'match 3']);
});

test('weapons are chosen among those that shoot', () => {
  const hand = newHand();
  const p = Object.assign(newPlayer({ id: 0, model: 'kelpo' }), { alive: true, weapon: 9 });
  p.weapons = [false, true, true, false, false, false, false, true, false, true];
  p.ammo[7] = -1;
  expect([2, 7, 1, 3].map((wp) => selectWeapon(hand, p, wp))).toEqual([false, true, true, false]);
  expect([hand.wantWeapon, hand.lastWeapon, nextWeapon(p, 9, 1), nextWeapon(p, 1, 1)]).toEqual([1, 9, 1, 7]);
});

test('the servers of a day', () => {
  const day = Date.UTC(1998, 10, 28) / 86_400_000;
  const today = serversOf(0, day);
  expect(today.map(({ ping }) => ping)).toEqual([41, 77, 136, 167, 233, 238, 249, 255, 307]);
  expect(serversOf(0, day)).toEqual(today);
  const names = (one: number) =>
    new Set(Array.from({ length: 9 }, (_, at) => serverNames[(at + one) % serverNames.length]));
  expect(new Set(serversOf(0, day + 1).map(({ name }) => name))).toEqual(names(day + 1));
  for (const server of today) {
    expect(server.gt === 'tourney' ? [server.n, server.max] : [server.n > 1 && server.n < 7, server.max]).toEqual(
      server.gt === 'tourney' ? [1, 2] : [true, 8],
    );
    expect(peopleOf(server)).toEqual(peopleOf(server));
  }
  const team = peopleOf({ ...today[0]!, gt: 'team', n: 4 });
  expect(team.map(({ team: side }) => side)).toEqual(['blue', 'red', 'blue', 'red']);
});

test('light reaches only what it can, and a texel keeps its value', () => {
  const world = new World(
    (b) => {
      b.box(0, 0, -10, 100, 100, 0, 'floor');
      for (const [x, z] of [
        [50, -5],
        [50, -3],
        [220, 20],
      ] as const)
        b.light([x, 50, z], 100);
    },
    { music: 1, ambient: [1, 2.5, 0.2] },
  );
  const baker = new Baker(world);
  const floor = world.faces.find(({ n }) => n[2] === 1)!;
  expect(baker.lightsNear(floor).map(({ pos }) => pos[2])).toEqual([-3]);
  expect([baker.faceSkyExposure(floor), baker.skyAmb]).toEqual([0, [0, 0, 0]]);
  baker.lights.length = 0;
  baker.run();
  expect([...baker.bytes.slice(0, 4)]).toEqual([127, 255, 25, 255]);
});

test('pictures are painted from their names', () => {
  const sizes = {
    beam: [128, 16],
    bolt: [128, 32],
    rosewin: [128, 128],
    emblem: [256, 256],
    hole: [64, 64],
    nobody: [8, 8],
  };
  for (const [key, size] of Object.entries(sizes)) expect([genTexture(key).w, genTexture(key).h], key).toEqual(size);
  expect([...genTexture('nobody').d.slice(0, 4)]).toEqual([255, 0, 255, 255]);
  expect(genTexture('gfloor').d).toEqual(genTexture('gfloor').d);
  const field = valueNoise(64, 4, rng(5));
  expect(Math.abs(field[63]! - field[0]!)).toBeLessThan(0.1);
  const { faces, decals } = Object.values(MAPS)
    .map(({ build }) => new World(build))
    .reduce((all, world) => ({ faces: [...all.faces, ...world.faces], decals: [...all.decals, ...world.decals] }), {
      faces: [],
      decals: [],
    } as Pick<World, 'faces' | 'decals'>);
  const unknown = [...new Set(faces.map(({ mat }) => mat))].filter((mat) => mat !== 'sky' && !Object.hasOwn(GEN, mat));
  expect([...unknown, ...decals.map(({ tex }) => tex).filter((tex) => !Object.hasOwn(DECALGEN, tex))]).toEqual([]);
});

test('decals lie flat, and the nearest lights are kept', () => {
  const flat = (n: Vec) => {
    const { pts } = decalQuad({ tex: '', pos: [0, 0, 0], size: 2, rot: 0, n, glow: false });
    return [0, 1, 2].filter((axis) => pts.some((point) => Math.abs(point[axis]!) > 0.1));
  };
  expect([flat([0, 0, 1]), flat([1, 0, 0])]).toEqual([
    [0, 1],
    [1, 2],
  ]);
  const fx = new FX(new World((b) => b.box(0, 0, 0, 1, 1, 1, 'x')));
  for (let at = 9; at > 0; at--) fx.light([at * 10, 0, 0], at === 9 ? 999 : 10, [1, 1, 1], 1);
  const glowing = Object.assign(newPlayer({ id: 0, model: 'kelpo' }), { alive: true });
  glowing.powerups.quad = glowing.powerups.battlesuit = 9;
  const lights = fx.dynLights([0, 0, 0], { players: [glowing], time: 1 });
  expect(lights.map(({ pos }) => pos[0])).toEqual([0, 10, 20, 30, 40, 50, 60, 70]);
  expect(lights[0]!.r).toBe(170);
});

test('a rocket is shown between two steps, and put back', () => {
  const rocket = { pos: [0, 0, 0] as Vec };
  const game = { players: [], projectiles: [rocket] } as unknown as Game;
  const seen: Vec[] = [];
  const picture = new Picture({ fx: { projectiles: () => seen.push(rocket.pos) } } as unknown as UI);
  vi.spyOn(picture as unknown as { draw(): void }, 'draw').mockReturnValue();
  picture.remember(game);
  rocket.pos = [12, 0, -4];
  for (const share of [0.25, 0.75]) picture.show(game, share, { seconds: 0, isStill: false });
  expect([...seen, rocket.pos]).toEqual([
    [3, 0, -1],
    [9, 0, -3],
    [12, 0, -4],
  ]);
});

test('Escape leads out of the name as well', () => {
  const { game, root, click, end } = openGame(UI, { width: 320, height: 240 });
  click('Боец');
  const field = root.querySelector<HTMLInputElement>('input[name=name]')!;
  field.focus();
  field.dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', bubbles: true }));
  expect(game.menu.cur).toBe('main');
  end();
});

test('a match is played, recorded, left and replayed to the same end', async () => {
  const { game, root, run, press, click, end } = openGame(UI, { width: 320, height: 240 });
  await game.demos.ready;
  for (const { slot } of game.demos.list) await game.demos.remove(slot);
  press('Escape');
  const bots = (['gruffjaw', 'chitterz', 'vixtra'] as const).map((bot) => ({ bot, skill: 4 }));
  game.startMatch({ map: 'vlttourney2', bots, fraglimit: 20, timelimit: 5, seed: 9 });
  run(0.5);
  for (let frame = 0; game.mode === 'loading' && frame < 400; frame++) run(0.1);
  expect(game.mode).toBe('play');
  const { origin } = game.game!.local!.ps;
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { code: 'KeyW', bubbles: true }));
  run(3.2);
  expect(game.game!.local!.ps.origin).not.toEqual(origin);
  const { length } = game.rec!.cmds;
  expect(length / 7).toBeGreaterThan(172);
  press('Escape');
  expect([game.mode, root.querySelector('.vlt-over')]).toEqual(['paused', expect.anything()]);
  const state = () => game.game!.players.map(({ ps, score, health }) => [ps.origin, score, health]);
  const before = state();
  run(1);
  expect(state()).toEqual(before);
  click('Покинуть арену');
  await game.saving;
  expect(game.demos.list).toHaveLength(1);
  const demo = (await game.demos.load(game.demos.list[0]!.slot))!;
  game.startMatch({ ...demo, demo });
  for (let frame = 0; game.mode === 'loading' && frame < 400; frame++) run(0.02);
  const replay = game.game!;
  for (let at = 0; at < length / 7; at++) replay.tick(game.demoCmd(at));
  expect(replay.players.map(({ ps, score, health }) => [ps.origin, score, health])).toEqual(before);
  press('Escape');
  expect(game.mode).toBe('menu');
  end();
});
