/*
 * Makes the bedroom under the dancers, where each knock of the song can be seen. The time since
 * the last knock sets the lamp swinging, and its light with it, and both come to rest at the same
 * pace. Dust falls from one fixed spot of the ceiling on to the bed. The height of the ceiling is
 * shared by the room, the lamp and that spot, so it should be changed in its one place.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, cushion, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { bed, books, picture, rug, wardrobe } from '#kits/films/things/furniture.ts';
import { room as buildRoom } from '#kits/films/things/room.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { song } from '../shots.ts';
import type { Place } from './place.ts';

export const ceiling = 2.72;
export const bedTop = 0.5;
/** How long ago the broom met the ceiling, in seconds. */
export function sinceKnock(t: number): number {
  // Looking from the end finds the latest knock only if the hits are in rising order of time.
  // Before the first one the answer is 99 seconds, long enough for every swing that fades with it
  // to be practically nothing.
  const last = song.hitsOf('knock').findLast((at) => at <= t);
  return last === undefined ? 99 : t - last;
}
/**
 * Lies above the bed, which is why the dust can take `bedTop` as its floor.
 */
export const spot: V = [0.35, ceiling, -0.75];

export const below: Place = {
  floor: 0,
  bloom: 0.45,
  build(room: Batches) {
    const b = room.on('');
    buildRoom(b, {
      width: 4.6,
      depth: 3.8,
      height: ceiling,
      wall: 0x7a9a9a,
      panel: 0x5a7478,
      floor: 0x8a6040,
      windows: [{ wall: 'back', at: -1.25, width: 1.1, height: 1.35, sill: 0.95 }],
      curtains: 0x4a6a8a,
      outside: 'night',
    });
    put(b, [0.45, -0.85], () => bed(b, { width: 1.25, colour: 0xb84a4a }));
    put(b, [-0.6, -1.45], () => {
      // The top of this block is at 0.5, and the clock in `draw` stands at that height; change
      // them together.
      block(b, 0.46, 0.5, 0.4, 0x8a5a34, 0.015);
      put(b, [-0.1, 0, 0.2, 0.5], () => books(b, 0.16, 0.16, 4));
    });
    put(b, [1.9, -1.25, -0.35], () => wardrobe(b, { width: 0.9, height: 2.05 }));
    b.push(M4.translate(0.45, 1.72, -1.88));
    picture(b);
    b.pop();
    put(b, [-0.9, 0.4], () => rug(b, { width: 1.6, depth: 1.1, colour: 0x3a5a7a }));
    // It says plainly what he thinks of the evening.
    b.at(1.35, 1.5, -1.88, () => b.box(0.44, 0.3, 0.01, 0x5a3a2a));
  },
  things: {
    clock: (b) => {
      turned(
        b,
        [
          [0.035, 0],
          [0.09, 0.02],
          [0.095, 0.1],
        ],
        0xd83a30,
        18,
      );
      // A prism grows upwards, so it is tipped over to look forward with its pale top as the face.
      // The hands lie at 0.037, just before that face at 0.035.
      b.push(M4.translate(0, 0.1, 0), M4.rotX(Math.PI / 2));
      b.prism(22, 0.095, 0.095, -0.035, 0.095, 0.095, 0.035, 0xd83a30, { topColor: 0xfaf4e4 });
      b.pop();
      for (const x of [-0.055, 0.055])
        b.at(x, 0.205, 0, () => b.ellipsoid(0.042, 0.032, 0.03, 12, 7, [0.9, 0.75, 0.35, -0.7]));
      b.at(0, 0.225, 0, () => b.box(0.016, 0.045, 0.016, 0x3a3a40));
      b.at(0, 0.125, 0.037, () => b.box(0.007, 0.055, 0.003, 0x24242a));
      b.push(M4.translate(0.018, 0.09, 0.037), M4.rotZ(1.1));
      b.box(0.007, 0.045, 0.003, 0x24242a);
      b.pop();
    },
    lampshade: (b) => {
      // The origin is where the cable meets the ceiling, so a plain turn makes the whole lamp
      // swing from there. The shade begins at -0.62 and is 0.2 high, which brings its top to the
      // cable's end at -0.42.
      rod(
        b,
        [
          [0, 0, 0],
          [0, -0.42, 0],
        ],
        0.006,
        0x2a2420,
      );
      b.push(M4.translate(0, -0.62, 0));
      turned(
        b,
        [
          [0.2, 0],
          [0.07, 0.18],
          [0.03, 0.2],
        ],
        0xe8a848,
        16,
      );
      b.at(0, 0.02, 0, () => b.ellipsoid(0.05, 0.05, 0.05, 10, 7, [1, 0.9, 0.66, 1]));
      b.pop();
    },
    // Its brush up, held by the pole.
    broom: (b) => {
      // The origin is a point on the pole, and the bristles end 0.78 above it. To touch a ceiling,
      // the broom must be placed that far below.
      rod(
        b,
        [
          [0, -0.75, 0],
          [0, 0.62, 0],
        ],
        0.014,
        0xd8a860,
      );
      b.at(0, 0.62, 0, () => b.box(0.3, 0.06, 0.07, 0xb83a30, { base: true }));
      for (let tuft = 0; tuft < 11; tuft++)
        b.at(-0.13 + tuft * 0.026, 0.68, 0, () =>
          b.box(0.02, 0.1, 0.06, tuft % 2 ? 0xe8d090 : 0xd8bc78, { base: true }),
        );
    },
    pillow: (b) => cushion(b, 0.5, 0.14, 0.36, 0xf4f2ee, 0.5),
    plate: (b) => sheet(b, 1, 1, 0xffffff, -0.5),
  },
  light({ t }) {
    // The same fading and the same sine as for the shade in `draw`, so the light goes to the side
    // the lamp goes to. One second after a knock about a quarter of the swing is left.
    const swing = 0.12 * Math.exp(-sinceKnock(t) * 1.4) * Math.sin(t * 7);
    return {
      sunDir: [0.3, -0.75, -0.6],
      sunColor: [0.5, 0.48, 0.5],
      ambTop: [0.34, 0.38, 0.5],
      ambBottom: [0.28, 0.26, 0.32],
      points: [
        { pos: [-0.55 + swing * 3, 1.95, 0.1], color: [1, 0.76, 0.46], k: 1.25, fall: 0.3 },
        { pos: [-1.25, 1.7, -1.2], color: [0.35, 0.5, 1], k: 0.5, fall: 0.7 },
        { pos: [-0.3, 1.7, 3], color: [1, 0.84, 0.66], k: 0.7, fall: 0.5 },
      ],
      clear: [0.05, 0.06, 0.1],
    };
  },
  draw({ t, energy }, { draw, fx }) {
    const since = sinceKnock(t);
    // A gentle sway that needs two beats to go there and back; the swing from a knock is added to
    // it.
    const beat = 0.05 * energy * Math.sin(song.beatAt(t) * Math.PI);
    const swing = beat + 0.2 * Math.exp(-since * 1.4) * Math.sin(t * 7);
    draw('lampshade', M4.chain(M4.translate(-0.55, ceiling, 0.1), M4.rotZ(swing)));
    // All that is danced above comes down as dust.
    const [x, y, z] = spot;
    // All knocks are handed over each time, every one with its own moment. The seed comes from
    // that moment alone, 12.34 giving 123, so a knock keeps its nine crumbs from frame to frame.
    for (const at of song.hitsOf('knock'))
      fx.debris([x, y - 0.04, z], at, {
        count: 9,
        speed: 0.7,
        size: 0.045,
        lasting: 2,
        colour: [0.9, 0.9, 0.88],
        towards: [0, -1, 0],
        floor: bedTop,
        seed: Math.round(at * 10),
      });
    // The hop also measures the rattle, so the clock stands still between punches. With both
    // energy and punch at 1 it tilts by at most 0.098 radians.
    const hop = 0.035 * energy * song.punch(t);
    draw(
      'clock',
      M4.chain(M4.translate(-0.52, 0.5 + hop, -1.36), M4.rotY(0.35), M4.rotZ(0.14 * hop * 20 * Math.sin(t * 40))),
    );
  },
  glow(_now, { lights }) {
    lights.glow([-0.55, ceiling - 0.6, 0.1], 1.3, [1, 0.72, 0.4], 0.3);
  },
};
