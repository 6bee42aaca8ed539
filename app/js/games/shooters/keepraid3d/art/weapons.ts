/*
 * Paints the player's weapons as seen in the hand, five frames each, and their icons. The pistol
 * and the mg are drawn straight onto a Picture by the gun helpers, while the knife and the chain
 * are built from primitives and rendered. Each painter takes a frame from 0 to 4, with the
 * strongest movement in frame 2. The drawn guns get their outline before the flash, so the flame
 * has no dark rim. weaponSprites goes through WEAPONS and names every frame and icon.
 */
import { type Colour, hex, Picture, type PictureSet, pictureSet, shade } from '#lib/pixels.ts';
import { WEAPONS } from '../data/things.ts';
import { goods } from './goods.ts';
import type { Primitive } from './model.ts';
import { box, cap, disc, ell, GOLD, glowing, IRON, STEEL, shiny } from './parts.ts';
import { renderModel } from './render-model.ts';

/**
 * One entry for each frame, in pixels downwards, so the gun sinks most at frame 2. The length also
 * decides how many frames weaponSprites makes; a longer list would need another row in the knife's
 * table.
 */
const BOB = [0, 1, 3, 2, 1];
/**
 * y grows downwards in a picture, so a negative quarter turn points up.
 */
const UP = -Math.PI / 2;
const BLACK = hex('#08080c');
const GUN_STEEL = hex('#7c828e');
const GUN_DARK = hex('#444852');
const SKIN = hex('#e0a878');

/** A barrel or slide seen from behind: rows grow from w0 to w1, shaded in four bands. */
function gunTube(p: Picture, cx: number, y0: number, y1: number, w0: number, w1: number, c: Colour): void {
  const [from, to] = [Math.round(y0), Math.round(y1)];
  for (let y = from; y <= to; y++) {
    // The width goes evenly from w0 to w1: 7 to 13 over rows 41 to 57 gives 10 in row 49, so half
    // is 5. Math.max keeps a tube of one row from dividing by zero.
    const half = (w0 + ((w1 - w0) * (y - from)) / Math.max(1, to - from)) / 2;
    for (let x = Math.round(cx - half); x < cx + half; x++) {
      // Runs from about -1 at the left edge to 1 at the right, measured at the pixel's centre, so
      // the bands scale with the width.
      const offset = (x + 0.5 - cx) / half;
      p.set(x, y, shade(c, offset < -0.6 ? 1.2 : offset < -0.1 ? 1 : offset < 0.5 ? 0.82 : 0.62));
    }
  }
}

function gunHand(p: Picture, cx: number, cy: number, rx: number, ry: number): void {
  const tone = (dx: number, dy: number) =>
    Math.max(0.55, 1 - 0.2 * dx + (dy < -0.5 ? 0.08 : 0) - (dy > 0.5 ? 0.12 : 0));
  p.ellipse(cx, cy, rx, ry, (_x, _y, dx, dy) => shade(SKIN, tone(dx, dy)));
  for (let knuckle = 0; knuckle < 3; knuckle++) {
    // Three short lines, 3 pixels apart, on the left side: a centre of 67 and a radius of 10 put
    // them at 62, 65 and 68.
    const y = Math.round(cy - 0.55 * ry + knuckle * 3);
    p.line(Math.round(cx - 0.8 * rx), y, Math.round(cx - 0.3 * rx), y, shade(SKIN, 0.62));
  }
}

function gunFlash(p: Picture, cx: number, cy: number, radius: number, turn: number): void {
  // From large to small, because each star is painted over the one before.
  for (const [share, colour] of [
    [1, '#ff8020'],
    [0.72, '#ffc030'],
    [0.4, '#fffbe0'],
  ] as const) {
    const points = Array.from({ length: 16 }, (_, corner) => {
      // Every second of the 16 corners is pulled in to 0.45, which leaves eight points. A radius
      // of 9 gives points of 9 and notches of about 4.
      const reach = radius * share * (corner % 2 ? 0.45 : 1);
      const angle = turn + (corner * Math.PI) / 8;
      return [cx + Math.cos(angle) * reach, cy + Math.sin(angle) * reach * 1.15] as const;
    });
    p.poly(points, hex(colour));
  }
}

/** A dark line around everything drawn so far. */
function gunOutline(p: Picture): Picture {
  // Neighbours are looked up in a copy. Otherwise pixels just turned black would count as drawn
  // and the line would spread over the picture.
  const drawn = p.clone();
  return p.map((old, x, y) => {
    // The callers ignore the result and go on painting p, so the line has to land in the picture
    // passed in.
    if (old) return old;
    const touches = drawn.get(x - 1, y) || drawn.get(x + 1, y) || drawn.get(x, y - 1) || drawn.get(x, y + 1);
    return touches ? BLACK : 0;
  });
}

function pistolSprite(f: number): Picture {
  const p = new Picture(64, 64);
  const bob = BOB[f]!;
  // The dark part comes first and the steel overlaps its top. It runs past row 63, so the gun has
  // no visible lower end even when it bobs.
  gunTube(p, 32, 53 + bob, 72 + bob, 14, 16, GUN_DARK);
  gunTube(p, 32, 41 + bob, 57 + bob, 7, 13, GUN_STEEL);
  p.rect(31, 40 + bob, 3, 2, BLACK)
    .rect(28, 54 + bob, 8, 1, shade(GUN_DARK, 0.5))
    .rect(31, 53 + bob, 2, 1, hex('#c8ccd8'));
  p.ellipse(41, 60 + bob, 2.6, 4.5, (_x, _y, dx) => shade(SKIN, 0.92 - 0.15 * dx));
  gunHand(p, 32, 67 + bob, 11, 10);
  gunOutline(p);
  if (f === 2) gunFlash(p, 32, 38 + bob, 9, UP);
  return p;
}

function mgSprite(f: number): Picture {
  const p = new Picture(64, 64);
  const bob = BOB[f]!;
  const sleeve = hex('#3c6c48');
  // The lower corners do not bob and lie outside the picture, so the sleeve reaches the bottom
  // edge in every frame.
  p.poly(
    [
      [40, 62 + bob],
      [54, 57 + bob],
      [66, 62 + bob],
      [66, 76],
      [40, 76],
    ],
    (x) => shade(sleeve, 1.1 - 0.015 * (x - 40)),
  );
  gunTube(p, 32, 29 + bob, 46 + bob, 3, 4, GUN_STEEL);
  gunTube(p, 32, 36 + bob, 50 + bob, 8, 10, GUN_STEEL);
  for (let y = 39; y <= 48; y += 3) p.set(30, y + bob, BLACK).set(33, y + bob, BLACK);
  gunTube(p, 32, 48 + bob, 66 + bob, 13, 18, GUN_DARK);
  p.rect(31, 50 + bob, 2, 12, hex('#5a5e6a')).rect(31, 27 + bob, 2, 3, BLACK);
  gunHand(p, 31, 68 + bob, 11, 10);
  gunOutline(p);
  // Fires over two frames, and the turn differs by 0.2 between them, so the star does not stand
  // still.
  if (f === 2 || f === 3) gunFlash(p, 32, 25 + bob, 8, UP + 0.2 * f);
  return p;
}

const fist = (x: number, y: number, z: number): Primitive[] => [
  ell([x, y, z], [5.2, 6, 5], '#e0a878'),
  ...[-3.4, -1.1, 1.2, 3.4].map((dx) => cap([x + dx, y - 2, z + 3.6], [x + dx, y + 3, z + 3.2], 1.7, '#e4b084')),
  cap([x + 1, y - 4, z - 2], [x + 4, y - 16, z - 14], 5.4, '#3c6c48', 7),
];

/** The blade comes from the right and stabs ahead. */
function knifeSprite(f: number): Picture {
  // Sideways place, height and lean for each frame. Frame 2 is the stab: the hand is in the middle
  // and highest, and the lean tips over to the other side.
  const [x, z, lean] = [
    [14, 8, 0.5],
    [10, 12, 0.3],
    [0, 20, -0.15],
    [2, 17, 0],
    [10, 11, 0.3],
  ][f]! as [number, number, number];
  // The sine of the lean sets how far each part is moved sideways, more the further it is from the
  // fist. At rest the tip is at 14 - 0.48 * 20, about 4.4; in the stab it is at about 3.
  const tipX = x - Math.sin(lean) * 20;
  const prims = [
    ...fist(x, 0, z),
    cap([x, 2, z + 4], [x - Math.sin(lean) * 5, 4, z + 9], 1.8, IRON),
    box([x - Math.sin(lean) * 5.4, 4, z + 9.6], [4, 1.4, 1], GOLD, [0, lean, 0]),
    cap([x - Math.sin(lean) * 6, 5, z + 11], [tipX, 10, z + 27], 2.3, shiny('#ccd4e0', 0.9), 0.4),
  ];
  return renderModel({ prims, marks: {} }, { cx: 32, cy: 64, pitch: 0.35 });
}

/** Six barrels that turn while they fire. */
function chainSprite(f: number): Picture {
  // 0.52 is about half the angle between two barrels, so in each frame they stand where the gaps
  // were before.
  const turn = f * 0.52;
  // The recoil lowers the whole weapon, since the barrels, body, belt and fists are all placed
  // from z.
  const kick = f === 2 ? 2 : f === 3 ? 1.4 : 0;
  const z = 13 - kick;
  const barrels = Array.from({ length: 6 }, (_, index) => {
    const angle = turn + (index * Math.PI) / 3;
    const [x, dz] = [Math.cos(angle) * 3.6, Math.sin(angle) * 3.6];
    return cap([x, 0, z + dz], [x, 34, z + dz + 3], 1.5, STEEL);
  });
  const prims = [
    ...barrels,
    cap([0, 30, z + 2.8], [0, 31, z + 2.9], 5.6, IRON),
    cap([0, -6, z], [0, 2, z], 8, shiny('#565c68', 0.4), 7),
    disc([0, -7, z + 8.4], 2.6, 1.4, '#c03028'),
    box([0, -2, z + 8.6], [1.6, 7, 1.6], IRON),
    ...fist(-13, -4, z - 5),
    ...fist(13, -4, z - 5),
    cap([-9, -3, z - 2], [9, -3, z - 2], 2, IRON),
    ...[0, 1, 2, 3, 4].map((round) =>
      cap([9 + round * 2.4, -2, z + 3 - round * 2.6], [9 + round * 2.4, 2, z + 3 - round * 2.6], 1.2, GOLD),
    ),
  ];
  const pic = renderModel({ prims, marks: {} }, { cx: 32, cy: 66 + BOB[f]! * 0.6, pitch: 0.62 });
  // Drawn after rendering, so the flash covers the barrels; it is smaller and turned further in
  // the second firing frame.
  if (f === 2 || f === 3) gunFlash(pic, 32, 23, f === 2 ? 10 : 8, UP + 0.3 * f);
  return pic;
}

/** The weapon on a clear ground for the status bar. */
function icon(id: string): Picture {
  const knife = [
    cap([-14, 0, 8], [-5, 0, 8], 2.2, '#6c4020'),
    box([-4, 0, 8], [1, 1, 4], GOLD),
    cap([-3, 0, 8], [15, 0, 8.6], 2.4, shiny('#d0d8e4', 0.9), 0.6),
  ];
  const pistol = [
    box([2, 0, 11], [10, 1.8, 2.6], STEEL),
    box([-5, 0, 5], [2.8, 1.6, 5.4], '#5c3c20', [0, -0.25, 0]),
    box([0, 0, 7], [2.6, 0.8, 1.6], IRON),
    box([11, 0, 14], [0.8, 0.8, 0.8], glowing('#e8e8f0')),
  ];
  // Any id but the knife and the pistol must be a key of goods, or the call fails. Its model is
  // the one that also lies on the ground.
  const prims = id === 'knife' ? knife : id === 'pistol' ? pistol : [...goods[id]!()];
  return renderModel({ prims, marks: {} }, { w: 48, h: 24, scale: id === 'chain' ? 1.12 : 1.25, cx: 23, cy: 21 });
}

/**
 * The keys have to match the ids in WEAPONS, because weaponSprites looks painters up by id.
 */
const painters = { knife: knifeSprite, pistol: pistolSprite, mg: mgSprite, chain: chainSprite };

/** Five pictures of each weapon (0 at rest, 1 to 4 firing), and its icon. */
export function weaponSprites(): PictureSet {
  return pictureSet(
    Object.fromEntries(
      WEAPONS.flatMap(({ id }) => [
        ...BOB.map((_, f) => [`${id}${f}`, () => painters[id](f)] as const),
        [`${id}_icon`, () => icon(id)] as const,
      ]),
    ),
  );
}
