/*
 * Checks the shared kit of the figures, from single formulas for eye, lip and hand through solved
 * poses and the line-up at given seconds to pictures that are really drawn. The tests that draw
 * run inside `withRenderer`, which gives each of them a renderer of its own, so they need an
 * environment with a working canvas. Lists of numbers are mostly compared through `near`.
 */
import { expect, test } from 'vitest';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { artOf, HulmarArt } from './art.ts';
import { handBasis, recoloured } from './body.ts';
import { VossikFx } from './fx.ts';
import { castFaceOf, heroModelOf } from './guests.ts';
import { type EyeFrame, eyeWrap, jawWeight, lipP } from './head.ts';
import { bandolierPath, tarqColours, VossikHulmar } from './heroes/hulmar.ts';
import { lineupAt, shotLogo } from './lineup.ts';
import { body, handOn, heroState, placeHead } from './stage.ts';
import { classes, type TextureCache } from './types.ts';

/**
 * The renderer is disposed of even when an expectation throws. `act` has to finish at once: a
 * promise would be handed back while its renderer is already gone.
 */
function withRenderer<T>(act: (r: Renderer) => T): T {
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 96, height: 54 }));
  try {
    return act(r);
  } finally {
    r.dispose();
  }
}
/**
 * Walks over `expected` alone, so further parts of `actual` go unnoticed. Four digits mean a
 * difference below 0.00005, which leaves room for matrices of 32-bit floats.
 */
function near(actual: readonly number[], expected: readonly number[]): void {
  for (const [at, part] of expected.entries()) expect(actual[at]).toBeCloseTo(part, 4);
}

test('skin sinks into the opening of an eye and stays clear of the ball around it', () => {
  const R = 0.02;
  const eye: EyeFrame = { side: 1, c: [0, 0, 0], x: [1, 0, 0], y: [0, 1, 0], z: [0, 0, 1], open: [1.05, 0.84] };
  // Straight ahead, a point at 1.65 radii is drawn in to 1.265; the two after it must come back as
  // they were.
  near(eyeWrap([0, 0, 1.65 * R], eye, R), [0, 0, 1.265 * R]);
  near(eyeWrap([0, 0, -1.2 * R], eye, R), [0, 0, -1.2 * R]); // Behind it.
  near(eyeWrap([0, 0, 4.3 * R], eye, R), [0, 0, 4.3 * R]); // Too far away.
  // Both points start one radius from the centre. The first lies on the edge of the opening, 1.05,
  // and sinks to 0.88; the second, 0.05 further round, must already be lifted beyond 1.1.
  const border = eyeWrap([Math.sin(1.05) * R, 0, Math.cos(1.05) * R], eye, R);
  expect(V3.len(border)).toBeCloseTo(0.88 * R, 5);
  const beside = eyeWrap([Math.sin(1.1) * R, 0, Math.cos(1.1) * R], eye, R);
  expect(V3.len(beside)).toBeGreaterThan(1.1 * R);
});

test('the lower lip goes with the jaw, the corners and the upper lip stay', () => {
  // Holds just the three measures that matter here; the cast covers the rest. A yaw of 0.4 equals
  // `MW` and is thus the corner of the mouth.
  const form = { mouth: -0.4, droop: 0, MW: 0.4 } as Parameters<typeof jawWeight>[0];
  expect(lipP(form, 0)).toBe(-0.4);
  expect(jawWeight(form, 0, -0.4, true)).toBeCloseTo(1);
  expect(jawWeight(form, 0, -0.4, false)).toBe(0);
  expect(jawWeight(form, 0.4, -0.4, true)).toBeCloseTo(0);
  expect(jawWeight(form, 1.75, -0.7, true)).toBe(0);
});

test('hands lie where they are asked to, also when palm and fingers agree', () => {
  // Both directions point straight down, so their cross product is zero and yields no third axis;
  // the basis has to find one elsewhere. The length of 2 must not scale anything: 0.1 down from 2
  // is 1.9.
  const M = handBasis([1, 2, 3], [0, -2, 0], [0, -1, 0]);
  near(M4.dir(M, [0, 0, 1]), [0, 0, 1]);
  near(M4.point(M, [0, -0.1, 0]), [1, 1.9, 3]);
  const lifted = handOn(M4.ident(), [0, 0, 0], [1, 0, 0], [0, -1, 0], 'grip', 0.05);
  // The target is not the touched point itself: it lies 0.125 back against the first direction and
  // 0.035 against the second.
  near(lifted.target as number[], [-0.125, 0.035, 0]);
});

test('a head is put in its place while the feet stay on the floor', () => {
  const pose = body({ p: [0, 1.02, 0] });
  const moved = placeHead(VossikHulmar, pose, [0.2, 1.7, 0.1]);
  // Solves the moved pose again, so that the resulting skeleton is checked and not merely the
  // request.
  near(VossikHulmar.solve(moved).pts.head, [0.2, 1.7, 0.1]);
  expect(moved.fLw![1]).toBeCloseTo(0.075);
});

test('the brute reaches his gun, in the row and on the porch', () => {
  const { m, hands } = lineupAt(84).hulmar!;
  for (const side of ['L', 'R'] as const) {
    const hand = hands[side]!.M!;
    // Places 12 to 14 of a matrix are its position. If the gun were out of reach, hand and wrist
    // would part.
    near([hand[12]!, hand[13]!, hand[14]!], m.pts[`wrist${side}`]);
  }
  expect(bandolierPath(false)).toHaveLength(17);
  expect(bandolierPath(true)).toHaveLength(13);
});

test('the word mark turns into view, and its emblem comes late', () => {
  // Three moments: halfway through the turn, turned with the emblem still in flight, and
  // everything at rest.
  const half = shotLogo(82.91);
  expect(half.flip).toBeCloseTo(0.5);
  expect(half.y).toBeCloseTo(-0.075);
  expect(shotLogo(83.8)).toMatchObject({ flip: 1, y: 0, emblemFly: true });
  expect(shotLogo(84)).toMatchObject({ emblem: 1, emblemFly: false });
});

test('whoever draws somebody of the row himself gets it without him', () => {
  const names = (without: readonly (typeof classes)[number][]) => lineupAt(84, without).actors.map(({ cls }) => cls);
  // Even with nobody left out, one class is not among the actors.
  expect(names([])).toHaveLength(classes.length - 1);
  expect(names(['zippet', 'salvik'])).not.toContain('zippet');
  expect(lineupAt(84, ['hulmar']).hulmar).toBeNull();
});

test('each common picture is painted once, and one that nobody paints harms nobody', () =>
  withRenderer((r) => {
    let painted = 0;
    const own = artOf({ glow: () => void painted++ });
    const cache: TextureCache = new Map();
    // `toBe` asks for the very same texture, which shows that the second call came from the cache.
    expect(own.tex(r, cache, 'glow')).toBe(own.tex(r, cache, 'glow'));
    expect(painted).toBe(1); // A film's own picture goes before the common one.
    // The key is passed along as a message, so a failure names its picture.
    for (const key of Object.keys(HulmarArt.DRAW)) expect(own.tex(r, cache, key), key).toBeTruthy();
    expect(own.tex(r, cache, 'nobody')).toBeNull();
  }));

test('a hero in other colours leaves his own ones alone, also when building fails', () =>
  withRenderer((r) => {
    // A copy, because comparing the table with itself would succeed even after a change.
    const before = { ...VossikHulmar.COL };
    const parts = recoloured(VossikHulmar, r, tarqColours);
    expect(parts.colours.vest).toBe(tarqColours.vest);
    expect(VossikHulmar.COL).toEqual(before);
    const fail = () => {
      throw new Error('no');
    };
    // The spread hero still shares the same `COL` object, so colours left behind by the failed
    // build would show in it.
    expect(() => recoloured({ ...VossikHulmar, build: fail }, r, { vest: 1, hat: 2 })).toThrow('no');
    expect(VossikHulmar.COL).toEqual(before);
  }));

test('what is drawn after a blur is still hidden by what stands before it', () =>
  withRenderer((r) => {
    const fx = VossikFx.create(r);
    const wall = r.build((b) => b.quad([-9, -9, 0], [9, -9, 0], [9, 9, 0], [-9, 9, 0], 0xff0000));
    fx.begin({ clear: [0, 0, 1] }, { eye: [0, 0, 3], at: [0, 0, 0] });
    // Red stands at z = 1, nearer to the eye at 3 than the green wall drawn after the blur. Had
    // the blur lost the depth, green would win.
    fx.draw(wall, M4.translate(0, 0, 1), { glows: true });
    fx.blurBack(0.5);
    fx.draw(wall, null, { flat: [0, 1, 0, 1] });
    const pixel = new Uint8Array(4);
    // The middle of the canvas of 96 by 54.
    r.gl.readPixels(48, 27, 1, 1, r.gl.RGBA, r.gl.UNSIGNED_BYTE, pixel);
    expect([...pixel.slice(0, 3)]).toEqual([255, 0, 0]);
    // Projected places count in a picture of 960 by 540, not in pixels of this canvas. The next
    // point lies behind the eye and has no place at all.
    near(fx.project([0, 0, 0])!, [480, 270]);
    expect(fx.project([0, 0, 5])).toBeNull();
    // The middle of the unit square must stay on the given point whatever the size and the turn.
    const middle = M4.point(fx.billboard([1, 2, 0], [3, 1], 0.7), [0.5, 0.5, 0]);
    near(middle, [1, 2, 0]);
    // Start and end are the same, so there is no direction; a careless division would give NaN.
    expect(fx.streak([1, 1, 1], [1, 1, 1], 0.1).every(Number.isFinite)).toBe(true);
  }));

test('guests keep their feelings when the cast stands in', () => {
  expect(heroModelOf('hulmar')).toBe(VossikHulmar);
  expect(castFaceOf({ smile: 1, jaw: 0.5 })).toMatchObject({ mouth: 'grin', open: 0.5 });
  expect(castFaceOf({ browInUp: 1, blink: 1 })).toMatchObject({ brows: 'sad', eyes: 'shut' });
  const state = heroState(VossikHulmar, body({ p: [0, 1.02, 0] }));
  expect(state.hands).toEqual({});
});
