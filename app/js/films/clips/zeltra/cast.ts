/*
 * Describes who is in the clip and how they look: the roster, the clothes and colours of each
 * figure, and the posters that flash up with a shout. The three tables are tied together by ids,
 * which the compiler sees only as strings. Parts that a plain figure lacks are functions that
 * receive a Builder and the sizes of the body, so they fit a small figure as well as a large one.
 */
import type { Size } from '#kits/films/figure/bones.ts';
import type { Look } from '#kits/films/figure/look.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/**
 * The id also serves as the key into LOOKS and as the name of the person's own camera in the
 * finale.
 */
export interface Member {
  id: string;
  name: string;
  color: string;
  /** What the credits say. */
  part: string;
}

/**
 * The order matters: the finale cameras pass the index to placeInRow, so moving an entry moves
 * that person's close view. The robot has a look and a poster but is not a member.
 */
export const MEMBERS: readonly Member[] = [
  { id: 'teo', name: 'ТЕО', color: '#4a9aff', part: 'голос, камера' },
  { id: 'ruvo', name: 'РУВО', color: '#5ad06a', part: 'бас, пальто' },
  { id: 'lev', name: 'ЛЕВ', color: '#ff4a4a', part: 'гитара, падения' },
  { id: 'bo', name: 'БО', color: '#ffa030', part: 'барабаны, фургон' },
  { id: 'miro', name: 'МИРО', color: '#ff6ac0', part: 'голос, плавание' },
  { id: 'nika', name: 'НИКА', color: '#ffe04a', part: 'клавиши, прыжки' },
];

/**
 * Measured in head radii throughout, so the pads and the band grow with the head.
 */
function headphones(b: Builder, { headR: r }: Size): void {
  for (const side of [-1, 1]) {
    // A prism stands along y; the quarter turn about z lays it along x, so that its flat ends face
    // the ear and the outside.
    b.push(M4.translate(1.02 * r * side, 0.02 * r, 0), M4.rotZ(Math.PI / 2));
    b.prism(12, 0.36 * r, 0.36 * r, -0.13 * r, 0.3 * r, 0.3 * r, 0.13 * r, 0x20242c);
    b.pop();
  }
  b.push(M4.rotX(0));
  for (let at = 0; at < 10; at++) {
    // The band is ten flat pieces over a half circle, from -90 to 90 degrees. Piece 5 begins at 0
    // degrees, where point gives x 0 and y 1.32 r, the top of the head.
    const [from, to] = [at, at + 1].map((step) => -Math.PI / 2 + (step / 10) * Math.PI) as [number, number];
    const point = (angle: number, z: number) => [Math.sin(angle) * 1.12 * r, Math.cos(angle) * 1.32 * r, z];
    b.quad(point(from, 0.1 * r), point(to, 0.1 * r), point(to, -0.1 * r), point(from, -0.1 * r), 0x303642);
  }
  b.pop();
}

/**
 * Returns the drawing function, with colour and place already fixed. The ring is a little wider
 * than chest and depth, so that it lies over the shirt, and needs no caps as the body fills it.
 * Here y and height are plain lengths and don't scale with the figure.
 */
function stripe(colour: number, y: number, height: number) {
  return (b: Builder, { chest, depth }: Size) =>
    b.prism(16, chest * 1.07, depth * 1.24, y, chest * 1.09, depth * 1.25, y + height, colour, {
      capTop: false,
      capBottom: false,
    });
}

const steel = 0x98a2b0;
/** The head of the machine that guards the studio's roofs. */
function robotHead(b: Builder, { headR: r }: Size): void {
  b.at(0, 0.15 * r, 0, () => b.box(2.3 * r, 2.1 * r, 2.1 * r, steel));
  // Each layer of the face lies a little farther out: the head box ends at 1.05 r, this plate is
  // centred at 1.06 r and the eyes at 1.11 r. At equal depth the surfaces would flicker through
  // one another.
  b.at(0, 0.3 * r, 1.06 * r, () => b.box(1.9 * r, 0.56 * r, 0.08 * r, 0x14161c));
  for (const side of [-1, 1]) {
    b.at(0.45 * r * side, 0.3 * r, 1.11 * r, () => b.box(0.42 * r, 0.26 * r, 0.06 * r, [1, 0.24, 0.14, 1]));
    b.push(M4.translate(1.2 * r * side, 0.1 * r, 0), M4.rotZ(Math.PI / 2));
    b.prism(10, 0.34 * r, 0.34 * r, -0.1 * r, 0.3 * r, 0.3 * r, 0.1 * r, 0x5a6270);
    b.pop();
  }
  // Five bars, from -0.6 r to 0.6 r. They are 0.14 r wide in steps of 0.3 r, which leaves gaps of
  // 0.16 r.
  for (let bar = -2; bar <= 2; bar++)
    b.at(bar * 0.3 * r, -0.5 * r, 1.07 * r, () => b.box(0.14 * r, 0.4 * r, 0.06 * r, 0x30343c));
  // The aerial begins at 1.2 r, just where the head box ends (0.15 r + 1.05 r), and the ball
  // covers its tip at 2 r.
  b.prism(6, 0.04 * r, 0.04 * r, 1.2 * r, 0.03 * r, 0.03 * r, 2 * r, 0x5a6270);
  b.at(0, 2.05 * r, 0, () => b.ellipsoid(0.14 * r, 0.14 * r, 0.14 * r, 8, 6, [1, 0.3, 0.2, 1]));
}
function robotChest(b: Builder, { chest, depth, torso }: Size): void {
  b.at(0, torso * 0.5, 0, () => b.box(chest * 2.3, torso * 0.86, depth * 2.5, steel));
  b.at(0, torso * 0.62, depth * 1.27, () => b.box(chest * 1.5, torso * 0.36, 0.02, 0x3a4250));
  for (let lamp = -1; lamp <= 1; lamp++) {
    const colours = [
      [1, 0.3, 0.2, 1],
      [1, 0.8, 0.2, 1],
      [0.3, 1, 0.5, 1],
    ];
    // The lamps run from -1 to 1, so adding 1 gives the index of the colour. The extra 0.012 lifts
    // them off the panel, which is centred at the same depth.
    b.at(lamp * chest * 0.42, torso * 0.7, depth * 1.27 + 0.012, () => b.box(0.045, 0.045, 0.02, colours[lamp + 1]!));
  }
  for (const side of [-1, 1])
    b.at(side * chest * 0.9, torso * 0.2, depth * 1.26, () => b.box(0.03, 0.03, 0.02, 0x50565f));
}

/**
 * The keys are the ids used by MEMBERS and by who in BURSTS. A field that is left out is left to
 * whatever draws the figure.
 */
export const LOOKS: Readonly<Record<string, Look>> = {
  teo: {
    skin: 0xecb890,
    top: 0x2f6fd0,
    sleeves: 0xe8ecf4,
    pants: 0x303a52,
    shoes: 0xd8dce4,
    hair: 'spikes',
    hairColour: 0x2a78f0,
    extras: { torso: stripe(0xe8ecf4, 0.2, 0.05) },
  },
  ruvo: {
    skin: 0x8a5a3e,
    top: 0xf0ead8,
    coat: 0x2e5a3a,
    pants: 0x4a4034,
    shoes: 0x5a3a22,
    hair: 'dreads',
    hairColour: 0x2a1c16,
    eyes: 0x3a2414,
  },
  lev: {
    skin: 0xe8ac84,
    top: 0x24262c,
    shortSleeves: true,
    cuffs: 0xb8bcc4,
    pants: 0xa82824,
    shoes: 0x24262c,
    hair: 'mohawk',
    hairColour: 0xe8342c,
    brows: 0x4a2018,
    extras: { torso: stripe(0xd8302a, 0.26, 0.03) },
  },
  bo: {
    skin: 0xd8a078,
    top: 0xe88a2c,
    sleeves: 0xe88a2c,
    pants: 0x5a6a4a,
    shoes: 0x3a2c20,
    hair: 'curls',
    hairColour: 0x5a2c14,
    size: 'l',
    extras: { torso: stripe(0xf8e8c0, 0.16, 0.07) },
  },
  miro: {
    skin: 0xf6ccac,
    top: 0xf4f4f8,
    shortSleeves: true,
    dress: 0x8a48c8,
    pants: 0x3a2a54,
    shoes: 0xe858a8,
    hair: 'bob',
    hairColour: 0xf060b0,
    lips: 0xd83a64,
    eyes: 0x5a8a3a,
    size: 's',
  },
  nika: {
    skin: 0xe4b088,
    top: 0xf0c830,
    pants: 0x2a4a6a,
    shoes: 0xf0f0f0,
    hair: 'ponytail',
    hairColour: 0x3a2418,
    lips: 0xc04a4a,
    size: 's',
    extras: { head: headphones },
  },
  robot: {
    skin: 0x5a6270,
    top: 0x7a8492,
    sleeves: 0x7a8492,
    cuffs: 0xe0a020,
    pants: 0x69727f,
    belt: 0xe0a020,
    shoes: 0x3a404a,
    hair: 'none',
    size: 'l',
    scale: 1.28,
    isMasked: true,
    extras: { head: robotHead, torso: robotChest },
  },
};

/**
 * A new pose needs its name in the list of burst cameras as well, or cameraOf throws for it.
 */
export type BurstPose = 'cheer' | 'kick' | 'fly' | 'punch' | 'hit' | 'dive' | 'cool';
/**
 * The key in LOOKS goes into who. Rays are numbers and the palette is strings, so the two kinds of
 * colour can't be exchanged.
 */
export interface Burst {
  pose: BurstPose;
  who: string;
  silhouette?: boolean;
  /** What is shouted, the colours of the rays, and those of the paper. */
  shout: string;
  rays: readonly [number, number];
  palette: readonly string[];
}
/**
 * Posters share these arrays, fire for instance serves both kick and fly, so a change to one
 * palette shows in each of them.
 */
const papers = {
  fire: ['#ffcf3a', '#ff7a2a', '#ffe58a', '#ff4a3a'],
  sea: ['#3ac8ff', '#2a7aff', '#b8f0ff', '#7a5aff'],
  leaf: ['#b8f04a', '#4ac04a', '#f0ffb0', '#2a9a7a'],
  candy: ['#ff9ad8', '#ff5aa8', '#ffe0f4', '#b05aff'],
};
export const BURSTS: Readonly<Record<string, Burst>> = {
  cheer: { pose: 'cheer', who: 'miro', shout: 'ЭЙ!', rays: [0xff6ac0, 0xffe0f4], palette: papers.candy },
  kick: { pose: 'kick', who: 'bo', shout: 'БУМ!', rays: [0xff8a2a, 0xffe04a], palette: papers.fire },
  fly: { pose: 'fly', who: 'lev', shout: 'ВЖУХ!', rays: [0xe83a3a, 0xffc83a], palette: papers.fire },
  punch: { pose: 'punch', who: 'teo', shout: 'БАЦ!', rays: [0x2a7aff, 0xa8e8ff], palette: papers.sea },
  hit: { pose: 'hit', who: 'robot', shout: 'ДЗЫНЬ!', rays: [0x8a5aff, 0xffe04a], palette: papers.sea },
  dive: { pose: 'dive', who: 'nika', shout: 'ОЙ!', rays: [0x2ac8a8, 0xd8fff0], palette: papers.leaf },
  cool: {
    pose: 'cool',
    who: 'ruvo',
    silhouette: true,
    shout: 'НУ ДА.',
    rays: [0x3aa04a, 0xe0ff8a],
    palette: papers.leaf,
  },
};
