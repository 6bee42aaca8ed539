/*
 * Shows one swimming pool from two sides of its water. The basin and the hall around it are still
 * geometry; the cam then decides whether light, draw and glow treat the viewer as above or below
 * the surface. A single yellow value from mustardAt tints the water in draw and, below the
 * surface, the sun, the ambient light and the fog, so that they change colour together. Bubbles,
 * the spreading cloud and the beams belong to the view from below. Heights count from the floor of
 * the basin at zero.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { level, wall } from '../../kit/places.ts';
import type { Place, Tools } from '../../kit/theatre.ts';
import type { Shot } from '../shots.ts';
import { duck } from './burst.ts';

/** Height of the water over the ground of the pool. */
export const surface = 5.4;
/**
 * The basin is 10 wide and 16 long. It runs from z 7 back to z -9, so near - far is the positive
 * length and its middle lies at z -1.
 */
const [half, near, far] = [5, 7, -9];
export const edge = surface + 0.22;
/**
 * A cam that is not named here counts as under water and gets fog, ripples and bubbles.
 */
const isAbove = ({ cam }: Shot) => cam === 'deck' || cam === 'nobody' || cam === 'skip';

/** How yellow it has become, 0 to 1. */
export function mustardAt({ cam }: Shot, since: number): number {
  // Clear for the first 0.25, half yellow at 1.45 and full from 2.65 on; the clamps hold it there.
  if (cam === 'peeSwim') return Math.min(1, Math.max(0, since - 0.25) / 2.4);
  // Swim comes before the mishap and stays clear. Any other cam, those above the water included,
  // sees it fully yellow.
  return cam === 'swim' ? 0 : 1;
}

function hall(room: Batches): void {
  const b = room.on('');
  const deck = room.on('whiteTiles');
  const ground = 0xd8e8e4;
  level(deck, [-9, far - 3], [-half, near + 3], edge, ground, 0.6);
  level(deck, [half, far - 3], [9, near + 3], edge, ground, 0.6);
  level(deck, [-half, far - 3], [half, far], edge, ground, 0.6);
  wall(deck, [-9, far - 3], [9, far - 3], edge, edge + 1.6, 0x8ad0dc, 0.6);
  wall(b, [-9, far - 3], [9, far - 3], edge + 1.6, edge + 6, 0xf2ecdc);
  wall(b, [-9, near + 3], [-9, far - 3], edge, edge + 6, 0xe8e2d2);
  wall(b, [9, far - 3], [9, near + 3], edge, edge + 6, 0xe8e2d2);
  // Six panes stand evenly about x 0, the outer centres at 6.75 either way, inside walls at 9. The
  // bars are thicker than the glass, 0.08 against 0.04, and so show in front of it.
  for (let pane = 0; pane < 6; pane++)
    b.at((pane - 2.5) * 2.7, edge + 3.7, far - 2.94, () => {
      b.box(2.1, 2.4, 0.04, [0.78, 0.92, 1, 1]);
      b.box(0.08, 2.4, 0.08, 0xe8e8e4);
      b.box(2.1, 0.08, 0.08, 0xe8e8e4);
    });
  const words = room.on('board:ВОДА ВСЁ/ПОКАЖЕТ');
  words.at(0, edge + 1.15, far - 2.9, () => sheet(words, 3.6, 1.12, [1, 1, 1, 0.3]));
  // The rail points count from the deck: they start 1.4 below it, which is 1.18 under water, rise
  // over the edge and end 0.1 behind it.
  for (const side of [-1, 1])
    put(b, [side * (half - 0.5), far + 0.2, 0, edge], () => {
      for (const x of [-0.25, 0.25])
        rod(
          b,
          [
            [x, -1.4, 0.3],
            [x, 0.5, 0.2],
            [x, 0.62, -0.1],
            [x, 0, -0.3],
          ],
          0.03,
          [0.8, 0.84, 0.88, -0.6],
        );
    });
  // From here one jumps who does not know what is coming.
  put(b, [-2.2, far - 0.8, 0, edge], () => {
    block(b, 0.7, 0.7, 0.9, 0x3a8ac0, 0.04);
    // This put counts from the block, so 0.7 is its top. The board reaches 1.7 forward from there
    // and hangs 0.9 over the water.
    put(b, [0, 0.6, 0, 0.7], () => block(b, 0.55, 0.06, 2.2, 0xf4f0e4, 0.02));
  });
}

function basin(room: Batches): void {
  const tiles = room.on('poolTiles');
  level(tiles, [-half, far], [half, near], 0, 0xffffff, 0.55);
  // The walls run end to end in one round, with the inside on the right hand; keep that order of
  // corners when one is moved.
  wall(tiles, [-half, far], [half, far], 0, edge, 0xffffff, 0.55);
  wall(tiles, [-half, near], [-half, far], 0, edge, 0xeef8fa, 0.55);
  wall(tiles, [half, far], [half, near], 0, edge, 0xeef8fa, 0.55);
  wall(tiles, [half, near], [-half, near], 0, edge, 0xffffff, 0.55);
  const b = room.on('');
  // The stripes float from 0.007 to 0.017 over the tiles so as not to flicker with them, and stop
  // 1 short of either end.
  for (const x of [-2.5, 0, 2.5]) b.at(x, 0.012, (near + far) / 2, () => b.box(0.3, 0.01, near - far - 2, 0x2a5a9a));
  b.at(1.4, 0.05, -3.4, () => b.prism(18, 0.34, 0.34, 0, 0.3, 0.3, 0.04, 0x8a98a0));
  // What people lose down there.
  put(b, [-1.2, -2.4, 0.6, 0.02], () => block(b, 0.2, 0.03, 0.12, 0xe84a7a, 0.01));
  put(b, [2.2, -4.4, 1.2, 0.02], () =>
    rod(
      b,
      [
        [-0.1, 0.03, 0],
        [0, 0.05, 0.05],
        [0.1, 0.03, 0],
      ],
      0.02,
      0xf0c030,
    ),
  );
}

export const pool: Place<Shot> = {
  floor: null,
  bloom: 0.6,
  build(room: Batches) {
    basin(room);
    hall(room);
  },
  light({ shot, t, since }, { T }) {
    const yellow = mustardAt(shot, since);
    // Above water neither fog nor ripples are set, and the yellow shows only in the surface that
    // draw lays down.
    if (isAbove(shot))
      return {
        sunDir: [0.35, -0.75, 0.3],
        sunColor: [0.82, 0.82, 0.78],
        ambTop: [0.72, 0.76, 0.8],
        ambBottom: [0.6, 0.58, 0.46],
        clear: [0.8, 0.9, 0.92],
      };
    // Only 85 percent of the way to mustard, so some of the blue stays: about 0.63, 0.58, 0.2 at
    // the end. Fog and background share the colour, which lets the far tiles melt away without an
    // edge.
    const water = V3.lerp([0.1, 0.46, 0.62], [0.72, 0.6, 0.12], yellow * 0.85);
    // Sun and ripple pattern share this direction, so the ripples fall the way the light does.
    const dir = [0.12, -1, 0.08];
    return {
      sunDir: dir,
      sunColor: V3.lerp([0.86, 1, 1], [1.05, 0.95, 0.5], yellow),
      ambTop: V3.lerp([0.5, 0.74, 0.84], [0.8, 0.72, 0.4], yellow),
      ambBottom: V3.lerp([0.34, 0.52, 0.6], [0.6, 0.5, 0.26], yellow),
      fogColor: water,
      fogNear: 1.5,
      fogFar: 15,
      clear: water,
      cookie: {
        tex: T.get('ripples')!,
        dir,
        center: [Math.sin(t * 0.5) * 0.6, 2, -2 + Math.cos(t * 0.4) * 0.6],
        half: 4.5,
        strength: 0.55,
      },
    };
  },
  draw(now, tools) {
    const { shot, t, since } = now;
    const { draw, T } = tools;
    const yellow = mustardAt(shot, since);
    const above = isAbove(shot);
    const colour = above
      ? V3.lerp([0.25, 0.7, 0.86], [0.95, 0.8, 0.2], yellow)
      : V3.lerp([0.75, 0.97, 1], [1, 0.93, 0.5], yellow);
    // Read from the last matrix to the first: the plate is stretched to 10 by 16, laid flat, then
    // lifted to the water line.
    const place = M4.chain(
      M4.translate(0, surface, (near + far) / 2),
      M4.rotX(-Math.PI / 2),
      M4.scale(half * 2, near - far, 1),
    );
    draw('plate1', place, { glows: true, tint: colour, noFog: above });
    // The ripples are added on the viewer's side of the plate, 0.01 over it from above and under
    // it from below; on the other side the plate would cover them.
    draw('plate1', M4.chain(M4.translate(0, above ? 0.01 : -0.01, 0), place), {
      texture: T.get('ripples'),
      glows: true,
      additive: true,
      alpha: above ? 0.3 : 0.4,
      uvScroll: [t * 0.05, t * 0.03],
    });
    // Each duck sinks by 0.12 of its size, 0.06 for the first. The seed shifts the phase, so they
    // do not bob in step.
    for (const [x, z, size, seed] of [
      [-3.1, -5, 0.5, 1],
      [3.4, -3.2, 0.62, 2],
      [2.2, -6.6, 0.4, 3],
    ] as const)
      draw(
        above ? 'duck' : 'duck',
        M4.chain(
          M4.translate(x, surface - 0.12 * size + 0.03 * Math.sin(t * 2 + seed), z),
          M4.rotY(seed * 2 + 0.3 * Math.sin(t + seed)),
          M4.scale(size),
        ),
      );
    if (above)
      draw(
        'sausage',
        M4.chain(M4.translate(-1.7, surface + 0.06, -4.4), M4.rotY(0.5), M4.rotZ(0.03 * Math.sin(t * 2))),
      );
  },
  glow(now, tools) {
    const { shot, t, since, people } = now;
    if (isAbove(shot)) return;
    const hero = people.hero;
    // Bubbles and cloud start from his joints, so without him there is nothing to hang them on,
    // and the beams are left out as well.
    if (!hero) return;
    bubbles(tools, hero.m.pts.head, t);
    if (shot.cam === 'peeSwim') cloud(tools, hero.m.pts.pelvis, since);
    for (const x of [-1.6, 0.4, 2.1])
      tools.lights.beam([x + 0.5, surface, -4 + x], [x, 0.2, -3.6 + x], 5, [0.5, 0.8, 0.85], 0.13);
  },
};

/** They rise from whoever sings down there, and tremble. */
function bubbles({ draw }: Tools, [x, y, z]: readonly number[], t: number): void {
  // Starting the generator again on each call gives bubble 3 the same speed and phase in every
  // frame; a shared one would make them jump about.
  const g = rand(6);
  for (let at = 0; at < 16; at++) {
    const [speed, phase, size] = [0.5 + 0.5 * g(), g(), 0.012 + 0.035 * g() ** 2];
    // Life runs from 0 to 1 and begins again at the mouth. The alpha below is zero at both ends,
    // which hides the leap back down.
    const life = (t * speed + phase) % 1;
    const wave = 0.05 * Math.sin(t * 5 + at * 2);
    draw(
      'bubble',
      M4.chain(
        M4.translate(x! + wave + (g() - 0.5) * 0.2 * life, y! + 0.05 + life * 1.5, z! - 0.12 + (g() - 0.5) * 0.1),
        M4.scale(size * (0.6 + life)),
      ),
      {
        blend: true,
        alpha: 0.6 * Math.sin(Math.PI * life) ** 0.5,
        rim: 1.2,
        spec: [1, 40],
      },
    );
  }
}

/** It comes out of a pocket and is exactly as yellow as one fears. */
function cloud({ lights }: Tools, [x, y, z]: readonly number[], since: number): void {
  const g = rand(19);
  const k = Math.max(0, since - 0.2);
  for (let puff = 0; puff < 22; puff++) {
    const [angle, far, rise] = [g() * 7, 0.2 + g(), (g() - 0.4) * 0.7];
    // Fast at first, then slower: with far at 1 a puff is about 1 away at k = 1 and never gets
    // past 1.7. This far is the puff's own reach, not the end of the pool.
    const spread = (1 - Math.exp(-k * 0.9)) * far * 1.7;
    const at = [x! + Math.cos(angle) * spread, y! + rise * spread * 0.8, z! + 0.25 + Math.sin(angle) * spread * 0.6];
    lights.r.draw(lights.plate, lights.facing(at, 0.25 + 0.75 * Math.min(1.4, k) * (0.6 + 0.5 * far)), {
      texture: lights.spot,
      tint: [1, 0.83, 0.16],
      alpha: 0.3 * Math.min(1, k * 2),
      blend: true,
      glows: true,
      noFog: true,
    });
  }
}

export const poolThings = {
  duck,
  // Radius 1, so the scale given in bubbles is the radius itself.
  bubble: (b: Builder) => b.ellipsoid(1, 1, 1, 10, 7, [0.85, 0.97, 1, 0.5]),
  /** An air bed that will make sense as soon as the water is yellow. */
  sausage: (b: Builder) => {
    for (const side of [-1, 1]) {
      b.push(M4.translate(0, 0, side * 0.27));
      b.ellipsoid(1.15, 0.2, 0.26, 22, 12, 0xe8b060);
      b.pop();
    }
    // At 1.35 against 1.15 the sausage sticks out 0.2 beyond the two halves at either end.
    b.at(0, 0.16, 0, () => b.ellipsoid(1.35, 0.19, 0.19, 24, 12, 0xc8503a));
  },
};
