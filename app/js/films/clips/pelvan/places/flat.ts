/*
 * Builds the flat and moves what changes in it: the fridge door, the blind, the television picture
 * and the stretched braces. The matrices of fridge and television are made once, and the anchors
 * caught, antenna and slit are fixed points in the room, so the band and other modules agree on
 * where things are. build fills the batches with what stands still; light and draw work everything
 * out from the current shot and time and keep no state, so any moment can be drawn by itself.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { chair, lamp, potPlant, rug, sofa, table } from '#kits/films/things/furniture.ts';
import { plate, television } from '#kits/films/things/household.ts';
import { type RoomOptions, room } from '#kits/films/things/room.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { Moment, Place, Tools } from '../../kit/theatre.ts';
import { band } from '../elastic.ts';
import { bar, type Shot } from '../shots.ts';

export const home: RoomOptions = {
  width: 7.2,
  depth: 5.2,
  wall: 0xf2d88a,
  panel: 0x5aa49a,
  windows: [{ wall: 'back', at: -0.75, width: 1.7, height: 1.35 }],
  door: { wall: 'right', at: 0.9, colour: 0xb84a34 },
  floor: 0xb47a48,
  outside: 'evening',
};
/**
 * This is half of the room's depth of 5.2, with a minus. It isn't derived, so a change of depth
 * has to be repeated here.
 */
const back = -2.6;

const fridgeYaw = 0.42;
const fridgeAt = M4.chain(M4.translate(-2.75, 0, -1.95), M4.rotY(fridgeYaw));
/** A place seen from the fridge: x to its right, z out of its door. */
export const atFridge = (x: number, y: number, z: number): V => M4.point(fridgeAt, [x, y, z]);
export { fridgeYaw };
/** Where the door has caught the braces. */
export const caught = atFridge(0.36, 1.02, 0.34);
const tvYaw = -0.62;
/**
 * The height of 0.52 is that of the cupboard built beneath it with the same turn.
 */
const tvAt = M4.chain(M4.translate(2.55, 0.52, -1.75), M4.rotY(tvYaw));
export const antenna: V = M4.point(tvAt, [0.2, 1.05, -0.05]);
/** Out of the flat it goes through the slit of the door. */
export const slit: V = [3.58, 1.05, 0.9];
export const tableAt = [1.2, -1.35] as const;

/** When the fridge stands open: how far, 0 to 1. */
function openAt({ shot: { cam, start }, t }: Moment<Shot>): number {
  const since = t - start;
  if (cam === 'fridge') return Math.min(1, since / 0.6);
  if (cam === 'note' || cam === 'crash') return 1;
  if (cam === 'clip') return Math.max(0, 1 - since / 0.35);
  // The door waits 0.35 seconds and then flies open within 0.22; at 0.46 it is halfway.
  if (cam === 'frozen') return Math.min(1, Math.max(0, (since - 0.35) / 0.22));
  return 0;
}

function fridgeBox(b: Builder): void {
  const w = 0.74;
  const h = 1.86;
  const d = 0.64;
  const wall = 0.05;
  const white = 0xdcdcd4;
  const inside = [0.62, 0.76, 0.84, 0.35];
  for (const side of [-1, 1]) {
    b.at((side * (w - wall)) / 2, h / 2, 0, () => b.box(wall, h, d, white));
    // The lining floats a hair inside the wall, because two faces in the same plane would flicker.
    b.at(side * (w / 2 - wall - 0.002), h / 2, 0, () => b.box(0.003, h - 0.12, d - 0.02, inside));
  }
  // There is no front: the door is a mesh of its own so that it can turn, and so are the shelves,
  // which are left out later.
  b.at(0, h / 2, -d / 2 + wall / 2, () => b.box(w, h, wall, white, { faces: { front: inside } }));
  b.at(0, 0.07, 0, () => b.box(w, 0.14, d, white, { faces: { top: inside } }));
  b.at(0, h - 0.03, 0, () => b.box(w, 0.06, d, white, { faces: { bottom: inside } }));
  b.at(0, h - 0.09, 0.1, () => b.box(0.22, 0.05, 0.1, [1, 0.96, 0.8, 1]));
}
const shelves = (b: Builder) => {
  for (const y of [0.5, 0.85, 1.2]) b.at(0, y, 0, () => b.box(0.62, 0.014, 0.5, [0.7, 0.86, 0.92, 0.4]));
};
function fridgeDoor(b: Builder): void {
  // The slab is shifted by half its width, so x = 0 is the hinge and a plain turn about y swings
  // the door.
  put(b, [0.37, 0.03, 0, 0.03], () => block(b, 0.74, 1.8, 0.07, 0xe0dfd6, 0.03));
  b.at(0.66, 1.1, 0.09, () => b.box(0.026, 0.4, 0.04, [0.8, 0.82, 0.86, -0.7]));
  const g = rand(4);
  for (let magnet = 0; magnet < 9; magnet++)
    b.at(0.14 + g() * 0.4, 0.95 + g() * 0.65, 0.07, () =>
      b.box(0.05 + g() * 0.03, 0.05, 0.012, [0xe04a40, 0xf0c030, 0x4a90d0, 0x60b060, 0xe87aa8][magnet % 5]!),
    );
}

export const flatThings = {
  fridgeBox,
  shelves,
  fridgeDoor,
  jar: (b: Builder) => {
    // The glass is an open tube because it wears the label as a texture. The lid and the bottom
    // are a separate mesh, which is drawn without it.
    b.prism(20, 0.052, 0.052, 0, 0.052, 0.052, 0.1, 0xffffff, { capTop: false, capBottom: false });
  },
  jarTop: (b: Builder) => {
    turned(
      b,
      [
        [0.05, 0.1],
        [0.054, 0.102],
        [0.054, 0.124],
        [0.05, 0.128],
        [0, 0.128],
      ],
      0xc83a24,
      20,
    );
    b.disc(0.05, 16, 0xd8a020, 0.003);
  },
  // The -0.5 lowers the sheet by half its height, so its origin is the middle and scaling spreads
  // it evenly.
  plate1: (b: Builder) => sheet(b, 1, 1, 0xffffff, -0.5),
  rollBar: (b: Builder) =>
    rod(
      b,
      [
        [-0.88, 0, 0],
        [0.88, 0, 0],
      ],
      0.03,
      0xe8dcc0,
    ),
  bowl: (b: Builder) => {
    // The outline climbs the outside, turns at the rim and comes down inside to 0.055. The soup
    // lies a little higher, at 0.062, and covers the open end.
    turned(
      b,
      [
        [0.05, 0],
        [0.06, 0.012],
        [0.13, 0.07],
        [0.135, 0.075],
        [0.125, 0.072],
        [0.11, 0.055],
      ],
      0xf6f2e8,
      24,
    );
    b.disc(0.118, 22, [0.72, 0.1, 0.14, 0.25], 0.062);
    b.at(0.03, 0.068, 0.02, () => b.ellipsoid(0.032, 0.012, 0.026, 12, 6, 0xfffdf6));
    for (const [x, z] of [
      [-0.05, 0.03],
      [-0.02, -0.05],
      [0.06, -0.03],
    ] as const)
      b.at(x, 0.064, z, () => b.box(0.02, 0.004, 0.006, 0x4a9a3c));
  },
  spoon: (b: Builder) => {
    rod(
      b,
      [
        [0, -0.1, 0],
        [0, 0.05, 0.004],
      ],
      0.005,
      [0.8, 0.82, 0.86, -0.7],
    );
    b.at(0, 0.075, 0.004, () => b.ellipsoid(0.018, 0.028, 0.006, 10, 6, [0.8, 0.82, 0.86, -0.7]));
  },
  bigPot: (b: Builder) => {
    turned(
      b,
      [
        [0.17, 0],
        [0.18, 0.02],
        [0.18, 0.2],
        [0.19, 0.205],
        [0.17, 0.2],
        [0.165, 0.17],
      ],
      0xe0503c,
      24,
    );
    b.disc(0.168, 20, [0.72, 0.1, 0.14, 0.25], 0.16);
    for (const side of [-1, 1]) b.at(side * 0.2, 0.15, 0, () => b.box(0.05, 0.02, 0.1, 0x2a2a2e));
  },
};

export const flat: Place<Shot> = {
  bloom: 0.5,
  build(batches: Batches) {
    const b = batches.on('');
    room(b, home);
    put(b, [tableAt[0], tableAt[1], 0.08], () => table(b, { width: 1.25, depth: 0.78, colour: 0x9a5a34 }));
    put(b, [tableAt[0] - 0.82, tableAt[1] - 0.05, Math.PI / 2], () => chair(b, { colour: 0x7a4428, seat: 0xe0503c }));
    put(b, [tableAt[0] + 0.1, tableAt[1] - 0.66], () => chair(b, { colour: 0x7a4428, seat: 0xe0503c }));
    put(b, [2.55, -1.78, tvYaw], () => block(b, 1.1, 0.52, 0.5, 0x8a5a3a, 0.02));
    b.push(tvAt);
    television(b, { width: 0.92, screen: 0x1a1c20 });
    b.pop();
    put(b, [-3.15, 0.95, Math.PI / 2], () => sofa(b, { width: 1.7, colour: 0x3a6aa0 }));
    put(b, [-3.2, -0.35], () => lamp(b, { isOn: false }));
    put(b, [0.2, 0.6, 0.04], () => rug(b, { width: 3, depth: 1.9, colour: 0xc84a34 }));
    put(b, [0.62, back + 0.2], () => potPlant(b, 0.75, 0x5aa04a, 6));
    // Somebody who knew what braces are for.
    b.at(1.35, 1.5, back + 0.02, () => b.box(0.66, 0.52, 0.03, 0x6a4428, { base: true }));
    put(b, [tableAt[0] - 0.28, tableAt[1] + 0.05, 0, 0.74], () => plate(b));
  },
  light({ shot, t }) {
    // These shots get the warm evening light, and this test wins over the morning sun in the
    // choices below. The morning lasts only within the sunrise shot, until bar 5.5.
    const isBack = ['crash', 'frozen', 'borsch', 'guests', 'party', 'party2', 'news', 'bye'].includes(shot.cam);
    const sun = shot.cam === 'sunrise' && t < bar(5.5);
    const dir = [-0.35, -0.72, -0.6];
    const isOpen = shot.cam === 'fridge' || shot.cam === 'frozen';
    return {
      sunDir: dir,
      sunColor: isBack ? [0.66, 0.5, 0.34] : sun ? [0.66, 0.56, 0.4] : [0.44, 0.43, 0.44],
      ambTop: isBack ? [0.58, 0.5, 0.46] : sun ? [0.56, 0.54, 0.5] : [0.5, 0.51, 0.55],
      ambBottom: [0.46, 0.4, 0.35],
      points: [
        { pos: [0.3, 2.4, 0.5], color: [1, 0.84, 0.6], k: isBack ? 0.5 : 0.3, fall: 0.3 },
        { pos: [-0.75, 1.7, -2.1], color: sun ? [1, 0.88, 0.55] : [0.45, 0.58, 0.9], k: 0.32, fall: 0.8 },
        ...(isOpen ? [{ pos: atFridge(0, 1.45, 0.5), color: [0.7, 0.92, 1], k: 0.55, fall: 1 }] : []),
      ],
      clear: [0.2, 0.2, 0.24],
    };
  },
  draw(now, tools) {
    const { draw, T } = tools;
    const { t, shot, since } = now;
    // The defaults fit the back window: a middle of 1.575 and a height of 1.35 span 0.9 to 2.25. z
    // counts from the back wall, so the rain at -0.22 lies outside and the blind at 0.05 inside
    // the room.
    const glass = (texture: string, z: number, more: object = {}, y = 1.575, high = 1.35) =>
      draw('plate1', M4.chain(M4.translate(-0.75, y, back + z), M4.scale(1.66, high, 1)), {
        texture: T.get(texture),
        glows: true,
        ...more,
      });
    glass('rain', -0.22, { uvScroll: [0, -0.8 * t], tint: t > bar(87) ? [2.1, 1.5, 1.1] : [1, 1, 1] });
    // The sun hangs on a roll, and goes up with a bang.
    const up =
      shot.cam === 'sunrise' || shot.cam === 'snap' || shot.cam === 'proud'
        ? 0
        : shot.cam === 'blind'
          ? Math.min(1, Math.max(0, (t - bar(7)) / 0.16))
          : 1;
    if (up < 1)
      glass('sunny', 0.05, { tint: [0.98, 0.98, 0.94] }, 1.575 + (1.35 * up) / 2 + 0.02, 1.4 * (1 - up) + 0.01);
    const after = t - bar(7);
    // The roll trembles only once the blind is fully up, 0.16 seconds after bar 7, and calms
    // quickly.
    const jolt = up >= 1 && shot.cam === 'blind' ? Math.exp(-after * 5) * Math.sin(after * 50) : 0;
    draw('rollBar', M4.chain(M4.translate(-0.75, 2.3, back + 0.07), M4.rotZ(0.05 * jolt)));
    draw('rollBar', M4.chain(M4.translate(-0.75, 0.9 + 1.36 * up, back + 0.07), M4.scale(1, 0.5, 0.5)));
    // The photograph sits 0.04 before the wall, just clear of the frame's face at 0.035, and its
    // middle is that of the frame: 1.5 + 0.52 / 2 = 1.76.
    draw('plate1', M4.chain(M4.translate(1.35, 1.76, back + 0.04), M4.scale(0.58, 0.44, 1)), {
      texture: T.get('grandfather'),
    });
    drawFridge(now, tools);
    drawTelevision(now, tools);
    if (t >= bar(64) && t < bar(79)) {
      const pluck =
        shot.cam === 'grannyBand' ? 0.05 * Math.exp(-Math.max(0, since - 1.6) * 1.5) * (since > 1.6 ? 1 : 0) : 0;
      band(tools, caught, antenna, { pluck, t });
      band(tools, antenna, slit, { pluck: pluck * 0.5, t });
    }
  },
};

function drawFridge(now: Moment<Shot>, { draw, T }: Tools): void {
  const { t, shot, since } = now;
  // The shake starts at full force, about 0.06 radians in the first instant, and turns about the
  // fridge's foot. It begins at the same second at which the door is forced shut below.
  const shaken = shot.cam === 'crash' && since > 1 ? Math.exp(-(since - 1) * 5) * Math.sin(since * 40) * 0.08 : 0;
  const place = M4.chain(fridgeAt, M4.rotZ(shaken));
  const isFull = t > bar(79);
  draw('fridgeBox', place, { spec: [0.5, 30] });
  if (!isFull) {
    draw('shelves', place, { spec: [0.6, 30] });
    const hasJar = t < bar(11);
    if (hasJar) {
      // The jar's foot at 1.207 is the top of the highest shelf: 1.2 plus half of its thickness of
      // 0.014.
      const jar = M4.chain(place, M4.translate(0.12, 1.207, 0.06), M4.rotY(0.5), M4.scale(1.15));
      draw('jar', jar, { texture: T.get('mustard') });
      draw('jarTop', jar);
    }
    if (shot.cam !== 'fridge')
      draw(
        'plate1',
        M4.chain(place, M4.translate(-0.13, 1.31, 0.1), M4.rotY(0.1), M4.rotZ(0.05), M4.scale(0.26, 0.195, 1)),
        {
          texture: T.get('note'),
        },
      );
  }
  // For the crash openAt keeps answering 1, so the slam is made here, in one step from open to
  // shut. Fully open is 1.6 radians, a little over a right angle.
  const slams = shot.cam === 'crash' && since > 1 ? 0 : openAt(now);
  draw('fridgeDoor', M4.chain(place, M4.translate(-0.37, 0, 0.32), M4.rotY(-1.6 * slams)), { spec: [0.5, 30] });
}

function drawTelevision({ t, shot, since }: Moment<Shot>, { draw, T }: Tools): void {
  const screen = M4.chain(tvAt, M4.translate(-0.083, 0.363, 0.276), M4.scale(0.63, 0.52, 1));
  const jump = Math.floor(t * 20);
  // From bar 64 to 79 this means the pitch, the same span in which the band is drawn; the news
  // picture itself comes only after bar 87.
  const isNews = (t >= bar(64) && t < bar(79)) || t > bar(87);
  const isPitch = shot.cam === 'match' ? since > 0.5 : shot.cam === 'leg' && since > 0.7 && since < 3.8;
  if (isNews || isPitch) {
    // Time is cut into twentieths of a second, and in the match every seventh of them shows the
    // picture shifted by 0.3.
    const slips = shot.cam === 'match' && jump % 7 === 0 ? 0.3 : 0;
    draw('plate1', screen, {
      texture: T.get(isNews ? (t > bar(87) ? 'news' : 'pitch') : 'pitch'),
      glows: true,
      uvScroll: [slips, isNews ? 0 : slips],
    });
    return;
  }
  // Snow needs just one picture: each twentieth of a second moves it to another offset, such as
  // 0.37 and 0.61, then 0.74 and 0.22.
  draw('plate1', screen, {
    texture: T.get('snow'),
    glows: true,
    uvScroll: [(jump * 0.37) % 1, (jump * 0.61) % 1],
    tint: [0.9, 0.95, 1.05],
  });
}
