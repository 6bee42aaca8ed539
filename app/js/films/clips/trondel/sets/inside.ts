/*
 * Builds and draws the indoor scenes: the noodle counter, her room with the turntables, the video
 * picture and the coloured backgrounds. In a set, build makes what stands still, things makes
 * meshes that draw and after call by name, and envAt gives the light. The extras of a shot, such
 * as gray, party, kind or pile, choose what appears. Movement is worked out afresh from the time
 * and the beat, with nothing remembered from one picture to the next, so a moment can be drawn
 * without those before it. Heights such as counterY and deckY are shared by building and drawing
 * and keep loose things on their supports.
 */
import { ease } from '#kits/films/frame.ts';
import { block, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { camcorder } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions } from '#lib/gpu/renderer.ts';
import { palmOf } from '../../kit/company.ts';
import { discoMesh } from '../../kit/mirror-ball.ts';
import { level, wall } from '../../kit/places.ts';
import { bowlStep, drawCrowd, drawDrone, starFan } from '../meshes.ts';
import { bang } from '../shots.ts';
import { light, partyColour, type Shared, type TrondelSet } from './set.ts';

const { cos, floor, PI, sin } = Math;

/** A pile of empty bowls; none stands quite straight. */
export function pileUp({ r, bowls }: Shared, [x, y, z]: readonly number[], count: number, size = 1, sway = 0): void {
  for (let at = 0; at < count; at++) {
    // Each bowl is off by a few millimetres, while sway bends the whole pile sideways with the
    // square of the height: with sway 1 the tenth bowl stands 81 * 0.0006, about 0.05, aside.
    const lean = 0.004 * sin(at * 1.7 + x! * 9) * size + sway * at * at * 0.0006;
    const place = M4.chain(
      M4.translate(x! + lean, y! + at * bowlStep * size, z! + 0.003 * cos(at * 2.3) * size),
      M4.rotY(at * 1.1),
      M4.scale(size),
    );
    // The step of 7 changes the bowl from one to the next, and x makes piles at different places
    // start differently. The & 3 stays within 0 to 3 for negative numbers too: x = -0.56 gives -6,
    // and -6 & 3 is 2.
    r.draw(bowls[(at * 7 + floor(x! * 10)) & 3]!, place, { spec: [0.35, 24], rim: 0.2 });
  }
}

// ── The counter ──

const counterY = 0.56;

export const eat: TrondelSet = {
  floor: -9,
  build(room) {
    const b = room.on('');
    put(b, [0, 0.3], () => block(b, 3.4, counterY, 0.42, 0x9a5a34, 0.02));
    // The front of the counter lies at 0.3 + 0.21 = 0.51, so this edge stands out a little from
    // it.
    b.at(0, counterY - 0.03, 0.515, () => b.box(3.4, 0.05, 0.012, 0xd8a060));
    // Shelves behind her, a kettle and jars.
    for (const y of [1.02]) b.at(0, y, -0.82, () => b.box(3.4, 0.025, 0.16, 0x7a4628));
    // Eleven jars around the middle, odd ones pushed aside a little so that the row looks less
    // strict. Their foot at 1.035 is just above the top of the shelf.
    for (let jar = 0; jar < 11; jar++)
      put(b, [(jar - 5) * 0.19 + (jar % 2) * 0.02, -0.82, 0, 1.035], () =>
        turned(
          b,
          [
            [0.035, 0],
            [0.045, 0.03],
            [0.045, 0.1],
            [0.03, 0.12],
          ],
          [0xe8d8b0, 0xd8542c, 0x4a8a5a, 0x2c4a7a][jar & 3]!,
          12,
        ),
      );
    // One outline of radius and height makes a whole stool: a wide foot, a thin stem and a seat at
    // 0.5.
    put(b, [0.02, -0.2], () =>
      turned(
        b,
        [
          [0.16, 0],
          [0.03, 0.03],
          [0.03, 0.44],
          [0.17, 0.46],
          [0.16, 0.5],
        ],
        0xc84a38,
        16,
      ),
    );
  },
  things: {
    // White, because the tint given in draw decides the colour of the wall.
    wall: (b) => sheet(b, 4, 2.4, 0xffffff, 0, -0.92),
    strip: (b) => sheet(b, 0.085, 0.29, 0xffffff, 0, -0.7),
    lantern: (b) => {
      b.ellipsoid(0.1, 0.13, 0.1, 16, 10, [1, 0.34, 0.2, 0.85]);
      for (const y of [-0.13, 0.13]) b.at(0, y, 0, () => b.prism(12, 0.05, 0.05, -0.015, 0.05, 0.05, 0.015, 0x24202a));
    },
    // Exactly 1 long from its origin, as along needs it.
    stick: (b) => b.prism(5, 0.004, 0.004, 0, 0.0055, 0.0055, 1, 0xd83a2c),
    // It hangs down from its origin, so stretching it in height leaves the upper end where the
    // sticks hold it.
    noodle: (b) =>
      rod(
        b,
        [
          [0, 0, 0],
          [0.006, -0.06, 0.004],
          [0, -0.13, 0],
        ],
        0.005,
        [1, 0.9, 0.6, 0.15],
      ),
  },
  envAt: (_t, { extras: { gray } }) =>
    light(
      [0.25, -0.5, -0.83],
      gray ? [0.62, 0.62, 0.66] : [0.95, 0.88, 0.78],
      [0.52, 0.5, 0.52],
      [0.44, 0.36, 0.32],
      [0.3, 0.25, 0.2],
      [{ pos: [0.7, 1.5, 0.5], color: [1, 0.6, 0.3], k: gray ? 0.1 : 0.5, fall: 0.8 }],
    ),
  draw(tools, t, { extras, people, cast }, v) {
    const { T, draw, r, soup, bowls } = tools;
    const { color = 0xf0a030, bowls: count = 2, pile = 0, gray } = extras;
    // Splits the colour into red, green and blue from 0 to 1: 0xf0a030 gives about 0.94, 0.63 and
    // 0.19.
    const tone = [16, 8, 0].map((shift) => ((color >> shift) & 255) / 255);
    draw('wall', null, { tint: tone });
    // The index picks a place from both lists, so another word needs a further number in each.
    for (const [at, word] of ['ЛАПША', 'ДЫНЯ', 'ЕЩЁ', 'ДОБАВКА'].entries())
      draw('strip', M4.translate([-0.68, -0.5, 0.42, 0.6][at]!, [1.05, 1.07, 1.07, 1.05][at]!, 0), {
        texture: T.get(`menu:${word}`),
      });
    draw('lantern', M4.chain(M4.translate(0.76, 1.22, -0.5), M4.rotZ(0.08 * sin(t * 1.7))));
    const isEnd = v.cam === 'end';
    if (isEnd) {
      // It turns on its rim, and each round is shorter than the one before.
      const since = t - v.start;
      // The tilt sinks from 0.5 to nothing in 3.7 seconds. Without the lower limit of 0 the broken
      // power would give NaN after that.
      const tilt = 0.5 * Math.max(0, 1 - since / 3.7) ** 1.4;
      // The angle grows ever faster, from about 7 after one second to about 68 when the bowl comes
      // to rest.
      const angle = since * (6 + since * since * 0.9);
      // The turn is taken back before the tilt and made after it, so the low side runs around
      // while the bowl itself does not spin. The small lift, which shrinks with the tilt, keeps
      // the rim from sinking into the counter.
      const place = M4.chain(
        M4.translate(0.02, counterY + 0.05 * tilt, 0.24),
        M4.rotY(angle),
        M4.rotZ(tilt),
        M4.rotY(-angle),
      );
      r.draw(bowls[0]!, place, { spec: [0.4, 24] });
    } else {
      // The bowls of this shot stand on the right and sway only in the grey one. The eaten ones
      // follow in stacks of up to nine: a pile of 20 becomes 9, 9 and 2.
      pileUp(tools, [0.5, counterY, 0.28], count, 1, gray ? 1 : 0);
      // What she has eaten before stands around, more each time.
      for (let stack = 0; stack * 9 < pile; stack++)
        pileUp(
          tools,
          [[-0.56, 0.74, -0.8, -0.34][stack & 3]!, counterY, 0.3 - 0.16 * (stack >> 2)],
          Math.min(9, pile - stack * 9),
          1,
          0.3,
        );
    }
    if (gray) {
      // One more comes along the counter, stops, hears what she says, and goes.
      const since = t - v.start;
      // It waits at 1.25, slides to 0.27 between 3.1 and 4.4 seconds, and leaves for 1.37 from 7
      // to 7.9. This relies on ease standing at 0 before its span and at 1 after it.
      const x = 1.25 - 0.98 * ease((since - 3.1) / 1.3) + 1.1 * ease((since - 7) / 0.9);
      r.draw(bowls[1]!, M4.translate(x, counterY, 0.44), { spec: [0.35, 24] });
      r.draw(soup, M4.translate(x, counterY, 0.44));
    }
    const her = people[0]!;
    // Nobody may be cast, so this has to come before her palm is asked for. In the other cases she
    // holds no bowl and no sticks.
    if (gray || v.cam === 'offer' || isEnd || cast.length === 0) return;
    const palm = palmOf(her);
    const held = V3.add(palm, [0, -0.03, 0.03]);
    r.draw(bowls[1]!, M4.translate(...held), { spec: [0.35, 24] });
    r.draw(soup, M4.translate(...held));
    chopsticks(tools, t, palmOf(her, 'R'), held, her.m.pts.head);
  },
  after(tools, t, { extras }) {
    const { drone, T, bowls, soup, r } = tools;
    if (!extras.drone) return;
    drawDrone(r, drone, dressOf(T), extras.drone, extras.droneScale ?? 1, t, -0.55);
    // Times are those of the whole clip: past 180 seconds the drone comes without a bowl.
    if (t > 180) return;
    const [x, y, z] = extras.drone as V;
    const place = M4.translate(x, y - 0.25, z);
    r.draw(bowls[1]!, place, { spec: [0.35, 24] });
    r.draw(soup, place);
  },
  bloomAt: () => 0.12,
};

export const dressOf = (T: Shared['T']) => ({ net: T.get('net'), droneFace: T.get('droneFace') });

/** Two sticks from her hand to the bowl, or to her mouth, with noodles between them. */
function chopsticks({ draw }: Shared, t: number, hand: V, bowl: V, head: V): void {
  // The hand jumps between four poses instead of gliding: bowl, halfway, mouth, halfway, each held
  // for 0.16 seconds. The time must not be negative, or the index would find nothing.
  const up = [0, 0.5, 1, 0.5][floor(6.25 * t) % 4]!;
  const mouth = V3.add(head, [0, -0.075, 0.17]);
  // At 0 the tip is just above the bowl, at 1 it is at her mouth, which is reckoned from the
  // middle of the head.
  const tip = V3.lerp(V3.add(bowl, [0, 0.07, 0]), mouth, up);
  for (const side of [-1, 1]) {
    const from = V3.add(hand, [0.006 * side, 0.02, 0]);
    const to = V3.add(tip, [0.005 * side, 0, 0.004 * side]);
    // Going 1.25 of the way from the tip to the hand lets the ends of the sticks show behind her
    // fingers.
    draw('stick', along(V3.lerp(to, from, 1.25), to));
  }
  // While the tip is down at the bowl there is nothing to lift yet. Later the noodles grow with
  // the height, to 0.95 of their length halfway and 1.4 at the mouth.
  if (up === 0) return;
  for (const x of [-0.012, 0, 0.012])
    draw('noodle', M4.chain(M4.translate(tip[0] + x, tip[1], tip[2]), M4.scale(1, 0.5 + 0.9 * up, 1)));
}
/** From one point to another, for things that are 1 long upwards. */
export function along(from: V, to: V): Float32Array {
  // The way keeps its length and becomes the upward axis, so a thing 1 long reaches exactly from
  // one point to the other, while its thickness stays.
  const way = V3.sub(to, from);
  // The side axis is square to the way and to z. A way that runs straight along z, or has no
  // length, leaves no such axis and must not be passed in.
  const x = V3.norm(V3.cross(way, [0, 0, 1]));
  const z = V3.norm(V3.cross(x, way));
  // Written column by column: side, way, depth, and the starting point last.
  return new Float32Array([...x, 0, ...way, 0, ...z, 0, ...from, 1]);
}

// ── Turntables ──

/** How high the records lie, seen from her soles: there her hands are. */
const deckY = 0.725;
export function decks(b: Builder, colour = 0x2c2a38): void {
  // The parts are stacked on deckY: the case ends 0.04 below it and the plates 0.01 below, so the
  // records, drawn at deckY itself, lie just above.
  put(b, [0, 0.2, 0, deckY - 0.14], () => block(b, 1.42, 0.1, 0.46, shade(colour, 1.1), 0.02));
  // The same 0.43 to either side is used in spinRecords; both must change together.
  for (const x of [-0.43, 0.43]) {
    put(b, [x, 0.2, 0, deckY - 0.045], () => block(b, 0.44, 0.035, 0.42, 0xc8ccd4, 0.01));
    b.at(x + 0.17, deckY + 0.012, 0.33, () => b.box(0.02, 0.012, 0.12, 0xe8ecf2));
  }
  put(b, [0, 0.2, 0, deckY - 0.045], () => block(b, 0.34, 0.05, 0.42, 0x34323e, 0.01));
  for (let knob = 0; knob < 12; knob++)
    b.at(-0.11 + (knob % 4) * 0.073, deckY + 0.012, 0.08 + floor(knob / 4) * 0.08, () =>
      b.prism(
        8,
        0.014,
        0.014,
        0,
        0.012,
        0.012,
        0.018,
        [
          [1, 0.5, 0.2, 0.7],
          [0.9, 0.9, 0.95, 0.2],
          [0.4, 0.9, 0.5, 0.7],
        ][knob % 3]!,
      ),
    );
}
/** Records turn; the right one goes with her hand. */
export function spinRecords({ draw, T }: Shared, t: number, x: number, y: number, z: number): void {
  // Runs between 0 and 1 and back in about three quarters of a second, so the record at -0.43
  // rocks through 1.3 radians while the other turns on evenly.
  const scratch = 0.5 + 0.5 * sin(8.5 * t);
  for (const [side, turn] of [
    [0.43, -t * 3.5],
    [-0.43, scratch * 1.3],
  ] as const)
    draw('record', M4.chain(M4.translate(x + side, y + deckY, z + 0.2), M4.rotY(turn)), {
      texture: T.get('record'),
      spec: [0.5, 16],
    });
}
export const record = (b: Builder): void => {
  b.disc(0.185, 28, 0xffffff, 0.004);
};
/** What a kiss turns into. */
export function hearts({ r, T, lights }: Shared, b: number, mouth: V): void {
  // Where we are within eight beats, from 0 to 1.
  const cue = (b / 8) % 1;
  for (let heart = 0; heart < 3; heart++) {
    // The part of eight beats since this heart set off at 0.905, that is at beat 7.24, with later
    // hearts about a tenth of a beat behind. Adding 1 first keeps the remainder from going
    // negative, so a heart flies on into the next eight beats.
    const since = (cue + 1 - 0.905 - heart * 0.012) % 1;
    // Life is over after 1 / 3.6 of eight beats, a good two beats; the heart is then skipped until
    // its turn comes again.
    const life = since * 3.6;
    if (life > 1) continue;
    const at = V3.add(mouth, [0.35 * sin(heart * 2 + life * 3) * life, 0.1 + 0.45 * life, 0.3 + 1.1 * life]);
    r.draw(lights.plate, lights.facing(at, 0.05 + 0.12 * life), {
      texture: T.get('heart'),
      blend: true,
      glows: true,
      alpha: 1 - life * life,
    });
  }
}

// ── Her room ──

export const room: TrondelSet = {
  floor: 0.003,
  build(all) {
    level(all.on('tatami'), [-2.4, -2], [2.4, 2.6], 0, 0xe8f0e8, 1);
    // The corners go around the room in one direction: the left wall comes forward to back, this
    // one left to right, the right one back to front. The front side stays open.
    wall(all.on('shoji'), [-2.4, -2], [2.4, -2], 0, 2.3, [0.8, 0.74, 0.66, 0.1], 1.1);
    wall(all.on('brick'), [-2.4, 2.6], [-2.4, -2], 0, 2.3, 0xb8a0b0, 1);
    wall(all.on('brick'), [2.4, -2], [2.4, 2.6], 0, 2.3, 0xb8a0b0, 1);
    const b = all.on('');
    level(b, [-2.4, -2], [2.4, 2.6], 2.3, 0x2a2430);
    b.at(0, 2.26, -1.95, () => b.box(4.8, 0.1, 0.1, 0x4a3422));
    // Decks are built from the floor up at z = -0.85, and draw has to pass the same place to
    // spinRecords.
    b.at(0, 0, -0.85, () => decks(b));
    // The legs stand under the middle of the decks, 0.2 in front of their origin, and reach a
    // little into the case so that no gap shows.
    for (const x of [-0.6, 0.6]) b.at(x, 0, -0.65, () => b.box(0.05, deckY - 0.1, 0.36, 0x4a3422, { base: true }));
    for (const x of [-1.35, 1.35])
      put(b, [x, -1.35, -0.2 * Math.sign(x)], () => {
        block(b, 0.56, 1.05, 0.42, 0x24222c, 0.02);
        for (const [y, size] of [
          [0.35, 0.2],
          [0.78, 0.12],
        ] as const) {
          // The cones are made standing, so they are turned to face forwards and set just before
          // the front at 0.21. Each push needs its pop, or the next one would build on this place.
          b.push(M4.translate(0, y, 0.215), M4.rotX(PI / 2));
          b.prism(20, size, size, 0, size * 0.8, size * 0.8, 0.012, 0x6a6876, { topColor: 0x3c3a46 });
          b.pop();
        }
      });
    // Records on the floor, a cushion, and a small tree.
    for (let sleeve = 0; sleeve < 14; sleeve++)
      put(b, [-2.05 + sleeve * 0.035, -0.4, 0.06 * sin(sleeve), 0], () =>
        b.box(0.012, 0.3, 0.3, [0xe86a4a, 0x4a8ac8, 0xf0c050, 0x58b89a, 0xf4f0e4][sleeve % 5]!, { base: true }),
      );
    put(b, [1.6, 0.2], () =>
      turned(
        b,
        [
          [0.2, 0],
          [0.24, 0.05],
          [0.2, 0.1],
        ],
        0xd8542c,
        18,
      ),
    );
    put(b, [2, -0.6], () => {
      turned(
        b,
        [
          [0.09, 0],
          [0.12, 0.2],
        ],
        0x3a5a8a,
        14,
      );
      // The trunk starts at 0.2, the rim of the pot, and bends on its way up into the three flat
      // crowns.
      rod(
        b,
        [
          [0, 0.2, 0],
          [0.05, 0.45, 0],
          [-0.04, 0.66, 0.03],
        ],
        0.02,
        0x6a4a30,
        0.012,
      );
      for (const [x, y, z, size] of [
        [0.1, 0.56, 0, 0.14],
        [-0.1, 0.74, 0.04, 0.17],
        [0.06, 0.86, -0.02, 0.12],
      ] as const)
        b.at(x, y, z, () => b.ellipsoid(size, size * 0.55, size, 12, 7, 0x4a8a4a));
    });
  },
  things: {
    record,
    ball: () => discoMesh(0.2),
    lamp: (b) => b.ellipsoid(0.16, 0.14, 0.16, 16, 10, [1, 0.86, 0.55, 0.9]),
    // Nearly the proportions of the neon picture, 512 to 192, so the word is not squashed.
    sign: (b) => sheet(b, 1.5, 0.56, [1, 1, 1, 1], -0.28),
  },
  envAt(t, { extras: { party = false, beat = 0 } }, { T }) {
    const k = bang(beat);
    // In the quiet room the warm light sits just in front of the lamp that draw puts at 1.75, 1.2,
    // -1.1, so the glow seems to come from it.
    if (!party)
      return light(
        [0.2, -0.45, -0.87],
        [0.72, 0.6, 0.46],
        [0.36, 0.36, 0.5],
        [0.34, 0.28, 0.3],
        [0.1, 0.08, 0.12],
        [
          { pos: [1.75, 1.2, -0.9], color: [1, 0.7, 0.36], k: 1.2, fall: 0.5 },
          { pos: [-1.6, 1.6, -1.2], color: [0.36, 0.5, 1], k: 0.6, fall: 0.6 },
        ],
      );
    // One direction for the light and for the pattern of dots it throws. The middle of the pattern
    // circles slowly, once in about 16 seconds, so the dots wander through the room.
    const dir = [0.2, -0.5, -0.84];
    return {
      ...light(
        dir,
        [0.95, 0.84, 0.9],
        [0.34, 0.28, 0.46],
        [0.36, 0.24, 0.4],
        [0.08, 0.05, 0.12],
        [
          { pos: [-1.3, 1.9, -0.4], color: partyColour(beat), k: 0.5 + 0.6 * k, fall: 0.4 },
          { pos: [1.3, 1.9, -0.4], color: partyColour(beat, 1), k: 0.5 + 0.6 * k, fall: 0.4 },
          { pos: [0, 0.3, 0.6], color: partyColour(beat, 2), k: 0.5 * k, fall: 0.5 },
        ],
      ),
      cookie: {
        tex: T.get('led')!,
        dir,
        center: [0.6 * sin(t * 0.4), 1, -1 + 0.6 * cos(t * 0.4)],
        half: 2.6,
        strength: 0.35,
      },
    };
  },
  draw(tools, t, { extras }) {
    const { T, draw, r, fruit } = tools;
    const { party = false, beat = 0, pile = 0 } = extras;
    spinRecords(tools, t, 0, 0, -0.85);
    if (party) {
      draw('ball', M4.chain(M4.translate(0, 2, -0.7), M4.rotY(t)), { spec: [0.6, 20] });
      draw('sign', M4.translate(0, 1.84, -1.9), {
        texture: T.get('neon'),
        additive: true,
        glows: true,
        tint: partyColour(beat, 3).map((part) => part * (0.6 + 0.7 * bang(beat))),
      });
      // They heard it in the corridor.
      drawCrowd(r, fruit, dressOf(T), guests, beat);
    } else {
      // Without a party the lamp is lit, the sign is nearly dark, and a shadow may pass outside.
      draw('lamp', M4.translate(1.75, 1.2, -1.1));
      shadowOutside(tools, t);
      draw('sign', M4.translate(0, 1.84, -1.9), {
        texture: T.get('neon'),
        additive: true,
        glows: true,
        tint: [0.16, 0.15, 0.2],
      });
    }
    // Empty bowls stand on the loudspeakers, whose tops are at 1.05, in stacks of up to eight: a
    // pile of 20 becomes 8, 8 and 4.
    for (let stack = 0; stack * 8 < pile; stack++)
      pileUp(
        tools,
        [[-1.35, 1.35, -1.2, 1.2, -1.5][stack % 5]!, 1.05, -1.35 + 0.02 * stack],
        Math.min(8, pile - stack * 8),
        1,
      );
  },
  after(tools, _t, { extras, people }) {
    // Hearts start at her mouth, a little below and in front of the middle of the head.
    if (people[0]) hearts(tools, extras.beat ?? 0, V3.add(people[0].m.pts.head, [0, -0.06, 0.15]));
  },
  bloomAt: ({ extras: { party } }) => (party ? 0.34 : 0.2),
};
/** Somebody flies past behind the paper wall, stops, listens, and flies on. */
function shadowOutside({ r, fruit, drone }: Shared, t: number): void {
  // Pairs of time in the clip and place along the wall: in until 29.4, almost still until 33, and
  // out by 35.
  const ways = [
    [27, -2.7],
    [29.4, -0.75],
    [33, -0.62],
    [35, 2.8],
  ] as const;
  // The first stop still to come. It is 0 before the flight and -1 after it, and both mean that
  // there is nothing to draw.
  const next = ways.findIndex(([at]) => at > t);
  if (next < 1) return;
  const [[from, x0], [to, x1]] = [ways[next - 1]!, ways[next]!];
  const k = (t - from) / (to - from);
  const flat: DrawOptions = { flat: [0.12, 0.09, 0.1, 0.5], blend: true };
  // The smooth step slows down at each stop: halfway in time it is halfway there, at 28.2 seconds
  // at about -1.73. The shadow lies 0.015 in front of the paper at -2.
  const place = M4.chain(
    M4.translate(x0 + (x1 - x0) * k * k * (3 - 2 * k), 1.45 + 0.04 * sin(t * 3), -1.985),
    M4.rotZ(0.1 * sin(t * 2.1)),
  );
  // Pressed almost flat, so that the melon neither sticks out of the wall nor goes through it.
  for (const part of [fruit.body, fruit.stem]) r.draw(part, M4.mul(place, M4.scale(0.24, 0.24, 0.0004)), flat);
  // The width swings with the cosine, which looks from the side like blades going around.
  r.draw(
    drone.rotor,
    M4.chain(place, M4.translate(0, 0.3, 0), M4.rotX(PI / 2), M4.scale(1.9 * cos(t * 24), 1, 0.02)),
    flat,
  );
}
/**
 * Guests stand along both sides, and the sign of ry turns those on the left and on the right in
 * opposite directions, towards the middle.
 */
const guests = [
  { x: -1.85, z: 0.2, r: 0.26, ry: 0.7, ph: 0.1 },
  { x: 1.9, z: 0.5, r: 0.3, ry: -0.8, ph: 0.5 },
  { x: -2, z: 1.1, r: 0.2, ry: 1, ph: 0.8 },
  { x: 1.5, z: 1, r: 0.17, ry: -1, ph: 0.3 },
];

// ── Small pictures ──

export const vhs: TrondelSet = {
  floor: -9,
  build(all) {
    wall(all.on('shoji'), [-3, -1], [3, -1], 0, 2.4, [0.72, 0.7, 0.6, 0.1], 1.1);
    const b = all.on('');
    b.at(0, 0.45, -0.95, () => b.box(6, 0.06, 0.06, 0x4a3422));
    for (let lamp = 0; lamp < 19; lamp++) {
      const x = (lamp - 9) * 0.16;
      // The chain hangs in bows of six lamps, from 1.36 at the ends down to 1.26 in the middle.
      b.at(x, 1.36 - 0.1 * sin(((lamp % 6) / 6) * PI), -0.9, () =>
        b.ellipsoid(
          0.018,
          0.024,
          0.018,
          8,
          6,
          [
            [1, 0.4, 0.4, 1],
            [1, 0.9, 0.4, 1],
            [0.4, 0.9, 1, 1],
            [0.5, 1, 0.5, 1],
          ][lamp & 3]!,
        ),
      );
    }
  },
  envAt: (_t, { extras: { red, beat = 0 } }) =>
    red
      ? light(
          [0.3, -0.3, -0.9],
          [1.05, 0.22, 0.16],
          [0.34, 0.06, 0.08],
          [0.3, 0.04, 0.06],
          [0.2, 0.02, 0.02],
          [{ pos: [-0.6, 1.3, 0.5], color: [1, 0.5, 0.3], k: 0.5 + 0.5 * bang(beat), fall: 1 }],
        )
      : light([0.2, -0.3, -0.93], [0.78, 0.86, 0.7], [0.46, 0.52, 0.44], [0.4, 0.42, 0.36], [0.2, 0.24, 0.2]),
  things: { camera: (b) => camcorder(b) },
  // Everything that stands in this picture is already built; only the drone and its camera come on
  // top.
  draw() {},
  after({ draw, drone, T, r }, t, { extras }) {
    if (!extras.drone) return;
    // Now one sees who it was.
    const [x, y, z] = extras.drone as V;
    drawDrone(r, drone, dressOf(T), extras.drone, extras.droneScale ?? 1, t, -0.1);
    draw('camera', M4.chain(M4.translate(x - 0.02, y - 0.2, z + 0.2), M4.rotY(-0.12), M4.scale(1.1)), {
      spec: [0.4, 20],
    });
  },
  bloomAt: ({ extras: { red } }) => (red ? 0.3 : 0.12),
};

export const split: TrondelSet = {
  floor: 0.002,
  // Nothing is fixed here, because kind decides in draw which parts appear.
  build() {},
  things: {
    back: (b) => sheet(b, 9, 5, [1, 1, 1, 1], -2.5),
    rays: (b) => starFan(b, 12, 4.5, 0.9, 0, [1, 1, 1, 1], [0.86, 0.86, 0.86, 1]),
    star: (b) => starFan(b, 5, 0.16, 0.07, 0, [1, 1, 1, 1], [1, 0.96, 0.7, 1]),
    floor: (b) => level(b, [-4.5, -1.6], [4.5, 2], 0, 0xffffff),
    // The origin is where the hand grips and the head points up, as for the light stick, so the
    // same matrix can hold either.
    mic: (b) => {
      turned(
        b,
        [
          [0.011, -0.1],
          [0.015, 0.02],
        ],
        0x24242c,
        10,
      );
      b.at(0, 0.045, 0, () => b.ellipsoid(0.028, 0.03, 0.028, 12, 8, [0.9, 0.9, 0.95, -0.4]));
    },
    lightStick: (b) => {
      turned(
        b,
        [
          [0.012, -0.08],
          [0.012, 0.02],
        ],
        0xf4f4f4,
        10,
      );
      turned(
        b,
        [
          [0.016, 0.02],
          [0.018, 0.26],
          [0.01, 0.29],
        ],
        [0.5, 1, 0.6, 1],
        10,
      );
    },
  },
  envAt: (_t, { extras: { kind } }) =>
    light(
      [0.3, -0.45, -0.84],
      [0.85, 0.82, 0.8],
      [0.6, 0.6, 0.66],
      [0.5, 0.46, 0.5],
      kind === 'blue' ? [0.16, 0.42, 0.9] : kind === 'pink' ? [0.98, 0.5, 0.66] : [0.95, 0.95, 0.92],
    ),
  draw({ draw, T }, t, { extras: { kind, beat = 0 } }) {
    const k = bang(beat);
    if (kind === 'scribble') {
      // Eight times a second the width changes between 0.95, 0.97 and 0.99, so the drawing
      // trembles like one redrawn by hand. The return below leaves out rays, stars and floor.
      draw('back', M4.chain(M4.translate(0, 0.8, -1.6), M4.scale(0.95 + 0.02 * (floor(t * 8) % 3), 0.95, 1)), {
        texture: T.get('scribble'),
        glows: true,
      });
      return;
    }
    const [ground, rays] =
      kind === 'blue'
        ? [
            [0.13, 0.36, 0.86],
            [0.2, 0.5, 1],
          ]
        : [
            [0.96, 0.42, 0.62],
            [1, 0.6, 0.74],
          ];
    // Ground, rays and stars lie at -1.62, -1.6 and -1.2, so they do not fight for the same depth.
    draw('back', M4.translate(0, 0.8, -1.62), { glows: true, tint: ground! });
    draw(
      'rays',
      M4.chain(M4.translate(0, 0.9, -1.6), M4.rotZ(t * (kind === 'blue' ? -0.3 : 0.4)), M4.scale(1 + 0.08 * k)),
      { glows: true, tint: rays! },
    );
    for (let star = 0; star < 9; star++) {
      // Steps of 2.4 radians scatter the stars instead of lining them up, and the remainder by 5
      // spreads their distance from 0.75 to 1.35: star 1 has 7 % 5 = 2 and lies at 1.05.
      const angle = star * 2.4 + t * 0.2;
      const far = 0.75 + 0.5 * ((star * 7) % 5) * 0.3;
      draw(
        'star',
        M4.chain(
          M4.translate(far * cos(angle) * 1.3, 0.9 + far * sin(angle) * 0.7, -1.2),
          M4.rotZ(t + star),
          M4.scale(0.7 + 0.7 * k),
        ),
        { glows: true },
      );
    }
    if (kind === 'pink') draw('floor', null, { tint: [1, 0.62, 0.76] });
  },
  after(tools, t, { extras, cast, people }) {
    const { draw, drone, T, r } = tools;
    if (extras.drone) drawDrone(r, drone, dressOf(T), extras.drone, extras.droneScale ?? 1, t);
    const her = people[0]!;
    for (const prop of cast[0]!.props) {
      if (prop !== 'mic' && prop !== 'lightStick') continue;
      const palm = palmOf(her, 'R');
      // The microphone points from her palm to her mouth, and the light stick sways to and fro
      // once in two beats. Both directions have length 1, so along does not stretch the thing.
      const up =
        prop === 'mic'
          ? V3.norm(V3.sub(V3.add(her.m.pts.head, [0, -0.05, 0.1]), palm))
          : V3.norm([0.2 * sin(PI * (extras.beat ?? 0)), 1, 0.1]);
      draw(prop, along(palm, V3.add(palm, up)), prop === 'mic' ? { spec: [0.5, 20] } : { glows: true });
    }
  },
  bloomAt: ({ extras: { kind } }) => (kind === 'scribble' ? 0 : 0.14),
};
