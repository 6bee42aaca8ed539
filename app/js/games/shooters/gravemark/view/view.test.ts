/*
 * Checks pictures, drawing, HUD, painting tools and sound data against the real tables of the
 * game. The tests share one renderer of 640 by 400 and one game, so those that spawn things mark
 * them as removed again, and those that compare pixels clear or copy the frame first.
 */
import { expect, test } from 'vitest';
import { TEXTS } from '../front/texts.ts';
import { MAPS } from '../levels/maps.ts';
import { Game } from '../rules/game.ts';
import { spawn } from '../rules/life.ts';
import { THINGS } from '../rules/things.ts';
import { WEAPONS } from '../rules/weapons/table.ts';
import { EFFECTS } from '../sound/effects.ts';
import { parseRiff, TRACKS } from '../sound/riffs.ts';
import { SR, sweepFilter, tone } from '../sound/samples.ts';
import { blitHud, line, num } from './hud.ts';
import { deathFrames } from './paint/human.ts';
import { blob, edge } from './paint/marks.ts';
import { vnoise } from './paint/noise.ts';
import { R } from './paint/palette.ts';
import { Pic } from './paint/pic.ts';
import { Renderer } from './renderer.ts';
import { spriteWork } from './sprites.ts';
import { drawSprites, spriteFor } from './things.ts';

const renderer = new Renderer(640, 400);
for (const paint of spriteWork(renderer.G)) paint();
const { sprites, hud } = renderer.G;

test('there is a picture and a sound for everything that tables name', () => {
  // Gathers all gaps before the one check at the end, so a failure lists every missing name at
  // once.
  const missing = new Set<string>();
  const need = (isThere: boolean, name: string) => isThere || missing.add(name);
  for (const [type, { st, sprite, sounds, speed, flags }] of Object.entries(THINGS)) {
    for (const { frame } of Object.values(st).flat()) {
      const name = sprite + frame;
      // A plain picture or a front view is enough, since `spriteFor` falls back to these for the
      // other views.
      need(!sprite || ['', 'F'].some((view) => sprites.has(name + view)), `picture ${name} of ${type}`);
    }
    for (const sound of Object.values(sounds)) need(sound in EFFECTS, `sound ${sound} of ${type}`);
    if (flags & (1 << 2)) need(`got_${type}` in TEXTS, `text got_${type}`);
    if (speed && flags & 2) need(type in TEXTS, `what ${type} says`);
  }
  for (const { sprite, flash, st } of Object.values(WEAPONS)) {
    for (const [label, list] of Object.entries(st)) {
      for (const { frame } of list) {
        // Frames under the label `flash` take their name from `flash`, all others from `sprite`.
        const name = (label === 'flash' ? flash : sprite) + frame;
        need(hud.has(name), `picture ${name}`);
      }
    }
  }
  expect([...missing]).toEqual([]);
});

const game = new Game({ maps: MAPS });
const { mo } = game.player;

// The offsets are those of the eye from the monster, which is expected to face along positive x.
// An eye 300 up the y axis is thus a quarter turn to its left, eighth 2, the one case that is
// mirrored.
test.each([
  ['ahead', 300, 0, 'IMPSAF', false],
  ['on its left', 0, 300, 'IMPSAS', true],
  ['on its right', 0, -300, 'IMPSAS', false],
  ['behind', -300, 0, 'IMPSAB', false],
])('who stands %s of a monster sees its picture', (_name, dx, dy, name, mirrored) => {
  const imp = spawn(game, 'imp', 200, 200);
  // `spriteFor` asks for no more than the pictures and the eye, so no frame has to be drawn.
  const seen = spriteFor({ G: renderer.G, vx: 200 + dx, vy: 200 + dy }, imp);
  expect([seen?.picture === sprites.get(name), seen?.mirrored]).toEqual([true, mirrored]);
  imp.removed = true;
});

test('things are drawn from four units on, and near ones wherever their floor is', () => {
  const draws = (distance: number) => {
    // With `frac` 1 the eye and the barrel stand at their present places, whatever their previous
    // ones were.
    renderer.renderView(game, 1);
    const thing = spawn(game, 'barrel', mo.x + distance, mo.y);
    // Wipes the marks after the walk, so every sector counts as unseen and only nearness can let
    // the barrel through.
    renderer.visited.fill(0);
    const before = renderer.fb.slice();
    drawSprites(renderer, game);
    thing.removed = true;
    return renderer.fb.some((pixel, at) => pixel !== before[at]);
  };
  for (const thing of game.mobjs) thing.removed ||= !thing.player;
  // 3.9 falls short of the nearest depth of 4, 100 is within the 160 units at hand, and 170 is
  // beyond them.
  expect([3.9, 100, 170].map(draws)).toEqual([false, true, false]);
});

test('the HUD lies at twice its place in the large picture; 0 is a figure, and nothing is less', () => {
  const dot = { w: 1, h: 1, cols: Uint8Array.of(15), ox: 0, oy: 0, dx: 0, dy: 0 };
  renderer.fb.fill(0);
  blitHud(renderer, dot, 10, 20);
  // At scale 2 the dot for 10, 20 covers columns 20 and 21 of rows 40 and 41; rows 39 and 42 have
  // to stay empty.
  expect([39 * 640 + 20, 40 * 640 + 20, 41 * 640 + 21, 42 * 640 + 20].map((at) => renderer.fb[at] !== 0)).toEqual([
    false,
    true,
    true,
    false,
  ]);
  const drawn = (value: number) => {
    renderer.fb.fill(0);
    num(renderer, value, 50, 10, 'STTNUM', 14);
    // A copy, because the next call clears the same buffer.
    return renderer.fb.slice();
  };
  const zero = drawn(0);
  expect(drawn(-5).every((pixel, at) => pixel === zero[at])).toBe(true);
  renderer.fb.fill(0);
  line(renderer, 0, 5, 4001, 5, 1, 400);
  expect(renderer.fb.every((pixel) => pixel === 0)).toBe(true);
});

test('noise joins at its edges, outlines keep their colour, the dead lie flat', () => {
  const noise = vnoise(64, 64, 16, 5);
  expect(noise(64, 9)).toBeCloseTo(noise(0, 9));
  const ball = new Pic(20, 20);
  blob(ball, 10, 10, 8, 8, R.GREEN, 8);
  // `edge` works on the picture itself, so the state before it has to be kept.
  const before = ball.copy();
  edge(ball);
  // The upper four bits must stay as they were, while the lower four may change the shade; empty
  // pixels stay empty and painted ones painted.
  expect(ball.px.every((colour, at) => colour >> 4 === before.px[at]! >> 4 && !colour === !before.px[at])).toBe(true);
  // Rows from the first painted pixel down to the bottom edge. An empty picture yields one more
  // than its height, so it cannot pass for lying flat.
  const height = (pic: Pic) => pic.h - Math.floor(pic.px.findIndex((colour) => colour > 0) / pic.w);
  const standing = new Pic(20, 50).rect(6, 0, 8, 48, 200);
  const fall = deathFrames(standing, 5);
  expect(height(fall[0]!)).toBeLessThan(50);
  expect(height(fall[4]!)).toBeLessThan(16);
});

test('riffs and filters', () => {
  // Each step has its own entry: `x` strikes the last note again, muted, and a length fills the
  // steps after the first with `held`. The lengths 1, 1, 2 and 3 make seven entries.
  expect(parseRiff('a3 - x:2 c3:3')).toEqual([
    { n: 57, len: 1, mute: false },
    { rest: true },
    { n: 57, len: 2, mute: true },
    { held: true },
    { n: 48, len: 3, mute: false },
    { held: true },
    { held: true },
  ]);
  for (const { riffs, leads, order } of Object.values(TRACKS)) {
    // A negative `lead` stands for none; any other must have as many steps as the riff it is
    // played over.
    for (const [riff, lead] of order) if (lead >= 0) expect(leads[lead]).toHaveLength(riffs[riff]!.length);
  }
  expect(sweepFilter(tone(0.1, 200, 400), 'lp', 100, SR).every(Number.isFinite)).toBe(true);
});
