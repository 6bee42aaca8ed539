/*
 * Checks the acting kit from single feet up to a whole rendered film. Walks, plays, cameras and
 * tracks are asked for their state at chosen times, and most checks compare neighbouring samples
 * or known places instead of stored pictures. One dialogue and one play with two roles are built
 * at the top level and shared by the tests of gestures, cameras and tracks. The last two run a
 * player through its loading and compare pixels drawn by a real renderer.
 */
import { expect, test } from 'vitest';
import { project } from '#lib/gpu/camera.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { aimCamera, beforeLens, follow, frameHead, overShoulder, twoShot } from '../cameras.ts';
import { FilmPlayer } from '../film-player.ts';
import { sizeOf } from '../person/sizes.ts';
import { film as visitor } from '../specimen/visitor.ts';
import { dialogue, voice } from '../speech.ts';
import { byField, curve, takeOf } from '../tracks.ts';
import { subtitleAt } from '../video.ts';
import { Play } from './actor.ts';
import { footOn, stepFoot, walkedAt, walkedTable } from './footholds.ts';
import { sit, strike, take, thrown } from './reactions.ts';
import { Walk } from './walk.ts';

test('feet that stand do not slide, and everybody arrives where he should', () => {
  // Each mark is a time, x, z and, if given, a facing. He stands until 1, passes (3, 1) at 4 and
  // stands again from 6.
  const walk = new Walk([
    [0, 0, 0, 0],
    [1, 0, 0, 0],
    [4, 3, 1],
    [6, 3, 4, Math.PI],
    [7, 3, 4, Math.PI],
  ]);
  // Steps 0.15 high and 0.3 deep that climb with z, flat before zero: z = 1 lies on the third
  // step, at 0.45.
  const stairs = (_x: number, z: number) => Math.max(0, Math.floor(z / 0.3) * 0.15);
  const places = [0.5, 7].map((t) => walk.at(t)).map(({ x, z, yaw }) => [x, z, yaw]);
  expect(places).toEqual([
    [0, 0, 0],
    [3, 4, Math.PI],
  ]);
  const falls = walk.footfalls();
  expect(falls.length).toBeGreaterThan(8);
  for (const t of falls) expect(t).toBeGreaterThan(1);
  let before = walk.at(0, stairs);
  for (let t = 0.02; t < 7.5; t += 0.02) {
    const now = walk.at(t, stairs);
    for (const side of ['L', 'R'] as const) {
      const [was, is] = [before[side], now[side]];
      const moved = Math.hypot(is.at[0] - was.at[0], is.at[2] - was.at[2]);
      // Only a foot that is down in both samples must keep its place; one that lifts or lands
      // between them falls under the looser limit below.
      if (was.isDown && is.isDown) expect(moved, `${side} at ${t.toFixed(2)}`).toBeLessThan(1e-6);
      expect(moved).toBeLessThan(0.2);
      expect(is.at[1]).toBeGreaterThan(stairs(is.at[0], is.at[2]) - 0.1);
    }
    // The quicker stretch covers 3 units in 2 seconds, 0.03 a sample on average, so the limit
    // allows twice that.
    expect(Math.hypot(now.x - before.x, now.z - before.z)).toBeLessThan(0.06);
    before = now;
  }
});

/**
 * The speakers' names must match the role names in the play, which finds each one's lines by them.
 */
const speech = dialogue({ lev: voice('youth'), olya: voice('woman') }, [
  [2, 'lev', 'Приве́т! Я принёс тебе́ огро́мный арбу́з.', { en: 'Hi! I brought you a huge melon.' }],
  [6, 'olya', 'Почему́ в январе́?'],
]);
const play = new Play(
  {
    lev: {
      size: sizeOf('man'),
      marks: [
        [0, -3, 0],
        [2, -0.6, 0, 1.5],
      ],
      doing: [[9, 13, thrown([-1, 0, 0], { rises: 1.2 })]],
    },
    olya: {
      size: sizeOf('woman'),
      marks: [[0, 0.6, 0, -1.5]],
      doing: [
        [6, 7, take()],
        [8, 10, strike(() => [-0.5, 1.5, 0], 9)],
        [10, 14, sit([0.6, 0.45, 0])],
      ],
    },
  },
  speech,
);

test('feet led by hand stand on their footholds', () => {
  const path = (t: number) => [0, t] as const;
  const gait = { t0: 0, T: 0.5, width: 0.1, lift: 0.1, yaw: 0 };
  // The path moves one unit of z a second. The left foot stands at 0.25 through the first half
  // second and at 1.25 in the third. At 0.75 it is halfway between them and at the top of its
  // swing: 0.07 plus the lift of 0.1.
  const feet = [0.1, 0.4, 0.75, 1.1].map((t) => stepFoot(path, t, gait, 'L').p.map((part) => Number(part.toFixed(2))));
  expect(feet).toEqual([
    [0.1, 0.07, 0.25],
    [0.1, 0.07, 0.25],
    [0.1, 0.17, 0.75],
    [0.1, 0.07, 1.25],
  ]);
  const plan = [
    [0, 1, 0],
    [2, 3, 1],
  ] as const;
  const tread = (at: number): [number, number, number] => [0, 0.1 - at * 0.2, at];
  // Before the first row and after the last the foot keeps its nearest hold. At 1.5 it is midway
  // between the two, with z at 0.5 and its height well above both treads.
  expect([-1, 0.5, 1.5, 2.5, 9].map((t) => footOn(t, plan, tread).map((part) => Number(part.toFixed(2))))).toEqual([
    [0, 0.1, 0],
    [0, 0.1, 0],
    [0, 0.26, 0.5],
    [0, -0.1, 1],
    [0, -0.1, 1],
  ]);
  // He stands for a second and then covers one unit a second. Distance 0 therefore fits many
  // times, and the first is wanted; 0.55 is reached at 1.55, and a time past the end gives the
  // full distance, 1.
  const table = walkedTable((t) => ({ p: [0, Math.max(0, t - 1)], h: [0, 2] }), 0, 2, 0.1, 0);
  expect(walkedAt(table, 's', 0)).toMatchObject({ t: 0, h: [0, 1] });
  expect(walkedAt(table, 's', 0.55)!.t).toBeCloseTo(1.55);
  expect(walkedAt(table, 't', 9)!.s).toBeCloseTo(1);
});

test('whoever speaks uses his hands, nothing jumps, and a time always gives the same pose', () => {
  // Just before his first line, which starts at 2; the next sample lies within it.
  const hangs = play.at(1.9).lev!.m.pts;
  const talks = play.at(3.2).lev!.m.pts;
  expect(talks.wristR[1] - hangs.wristR[1]).toBeGreaterThan(0.15);
  let before = play.at(0);
  // Runs past the end of every action, so the moments where one starts, ends or overlaps another
  // are held to the limit too.
  for (let t = 0.01; t < 15; t += 0.01) {
    const now = play.at(t);
    for (const who of ['lev', 'olya'] as const) {
      for (const joint of ['head', 'pelvis', 'wristL', 'wristR', 'ankleL', 'ankleR'] as const) {
        const far = V3.len(V3.sub(now[who]!.m.pts[joint], before[who]!.m.pts[joint]));
        expect(far, `${who} ${joint} at ${t.toFixed(2)}`).toBeLessThan(0.3);
      }
    }
    before = now;
  }
  expect(play.at(3.2).lev!.pose).toEqual(play.at(3.2).lev!.pose);
});

test('cameras keep those in the picture whom they are to show', () => {
  const { lev, olya } = play.at(5);
  const [one, other] = [lev!.head, olya!.head];
  const both = twoShot(one, other);
  for (const head of [one, other]) {
    const [u, v] = project(both, head, 4 / 3);
    expect([u > 0.12, u < 0.88, v > 0.2, v < 0.6]).toEqual([true, true, true, true]);
  }
  const [u] = project(overShoulder(one, other), other, 4 / 3);
  expect(Math.abs(u - 0.5)).toBeLessThan(0.2);
  const [x, y] = project(frameHead(one, { f: 0.3, x: 0.3, y: 0.4, az: 1 }), one);
  expect([x, y].map((part) => part.toFixed(2))).toEqual(['0.30', '0.40']);
  const aimed = aimCamera([0, 1, 3], [0, 1, 0], 0.5, 0, 0, 40);
  // With one digit, close means within 0.05, so the point has to lie at least that far from the
  // middle.
  expect(project(aimed, [0, 1, 0], 4 / 3)[0]).not.toBeCloseTo(0.5, 1);
  const coin = beforeLens(both, 0.8, 0.7, 0.4, 4 / 3);
  // The third number is the depth, which comes back as the distance asked for.
  expect(project(both, coin.at, 4 / 3).map((part) => part.toFixed(2))).toEqual(['0.80', '0.70', '0.40']);
  // The camera waits: at first the one who comes is not in the picture.
  const comes = (t: number) => [-3 + Math.min(t, 2) * 1.5, 1.6, 0];
  // Between these two times he moves from x = -3 to -1.5, yet the camera must be the same.
  expect(follow(comes, 0, { from: 0, eye: [0, 0, 2.5], waits: 2 })).toEqual(
    follow(comes, 1, { from: 0, eye: [0, 0, 2.5], waits: 2 }),
  );
});

test('tracks hold at their ends, and fields go their own ways', () => {
  const way = curve(
    [
      [0, 1, 2],
      [1, 3, 2],
      [4, 5, 0],
    ],
    0.5,
  );
  expect([way(-1), way(1), way(9)]).toEqual([
    [1, 2],
    [3, 2],
    [5, 0],
  ]);
  const track = byField<{ x: number; word: string }>([
    [0, { x: 0, word: 'a' }],
    [1, { word: 'b' }],
    [2, { x: 4 }],
  ]);
  // The row at 1 names no x, so x runs from 0 to 4 over both seconds and is 2 halfway. Words
  // cannot be mixed: b holds from exactly 1.
  expect([track(0.99), track(1), track(5)]).toEqual([
    { x: expect.closeTo(1.97, 1), word: 'a' },
    { x: 2, word: 'b' },
    { x: 4, word: 'b' },
  ]);
  expect(takeOf((t) => play.at(t).lev!.pose, 0, 1).segs[0]!.data).toHaveLength(31 * 39 * 3);
});

test('a film is prepared in steps, then plays because somebody has asked for it', async () => {
  const root = document.body.appendChild(document.createElement('div'));
  const canvas = root.appendChild(document.createElement('canvas'));
  const shares: number[] = [];
  class Player extends FilmPlayer {
    protected override showProgress(share: number): void {
      shares.push(share);
    }
  }
  const film = {
    duration: 5,
    lines: [[0, 5, ['Привет', 'Hello']]] as const,
    create: () => ({
      *warm() {
        for (let step = 0; step < 4; step++) yield step / 4;
      },
      render: () => ({ polys: 0 }),
    }),
  };
  const player = new Player({ film, root, canvas });
  expect(player.start()).toBe(true);
  // Asked for while the film still loads: the wish is kept, and playing begins once the steps are
  // done.
  player.play();
  expect(player.state).toBe('loading');
  await expect.poll(() => player.state).toBe('playing');
  // The steps yield only up to 0.75; the closing 1 comes from the player.
  expect(shares).toEqual([0, 0.25, 0.5, 0.75, 1]);
  expect(subtitleAt(film.lines, 2)).toMatch(/Привет|Hello/);
  player.destroy();
  root.remove();
});

test('the film of the README shows the same picture for the same time', () => {
  const canvas = Object.assign(document.createElement('canvas'), { width: 96, height: 72 });
  const r = new Renderer(canvas);
  const scene = visitor.create(r);
  // Pixels are read right after drawing, in the same task, because a WebGL canvas may lose its
  // buffer once it has been shown. They are folded into one unsigned 32-bit number.
  const printAt = (time: number) => {
    scene.render(time);
    const pixels = new Uint8Array(96 * 72 * 4);
    r.gl.readPixels(0, 0, 96, 72, r.gl.RGBA, r.gl.UNSIGNED_BYTE, pixels);
    return pixels.reduce((print, part) => (Math.imul(print, 16777619) ^ part) >>> 0, 1);
  };
  const prints = [1, 4, 7, 10].map(printAt);
  // Without this an empty picture at all four times would pass the next check.
  expect(new Set(prints).size).toBe(4);
  // Going backwards shows that a picture does not depend on the one drawn before it.
  expect([10, 7, 4, 1].map(printAt)).toEqual(prints.toReversed());
  expect(r.gl.getError()).toBe(0);
  r.dispose();
});
