/*
 * Paints the battle foes as vector shapes, looked up by foe id. A foe is either a dressed person,
 * drawn by drawFigure and mirrored to face left, or an object built by hand from ink shapes. Both
 * kinds stand with the ground at y 0 and negative y going up, so the caller moves the ink before
 * painting. The pose travels from paint down to the figure or to the eyes, and many painters also
 * test it for 'strike' to shift a limb, a mouth or steam. Paint order is the only depth there is:
 * what is drawn later covers what came before.
 */
import { drawFigure, type Pose } from '../../kit/lumeway/figures/figure.ts';
import { clear, curve, dark, type Ink, light } from '../../kit/lumeway/figures/ink.ts';
import type { Look } from '../../kit/lumeway/people.ts';

/** A foe stands on 0, 0, looks to the left, and has its own size. */
export interface FoeArt {
  /** Room that it takes: across, and up from the ground. */
  size: readonly [number, number];
  /**
   * Draws at the ink's current origin and leaves placing to the caller. Size is only a statement
   * of room: no painter here reads it or clips to it.
   */
  paint(ink: Ink, pose: Pose): void;
}

const black = '#241a2c';

/** Two eyes make a somebody of anything. */
function eyes(ink: Ink, x: number, y: number, size: number, pose: Pose, gap = 2.3): void {
  // Side is -1 for the left eye and 1 for the right. With size 4 and the default gap 2.3 the
  // centres lie 4.6 to either side of x, so 9.2 apart.
  for (const side of [-1, 1]) {
    const at = x + side * size * gap * 0.5;
    // Both beaten poses swap the eyes for crosses; any other pose falls through to open eyes with
    // brows.
    if (pose === 'hurt' || pose === 'down') {
      ink.line(black, [at - size * 0.7, y - size * 0.6, at + size * 0.7, y + size * 0.6], size * 0.36);
      ink.line(black, [at - size * 0.7, y + size * 0.6, at + size * 0.7, y - size * 0.6], size * 0.36);
    } else {
      ink.ell('#ffffff', at, y, size, size * 1.15);
      // The pupil moves left by the same amount in both eyes instead of being mirrored, which is
      // what makes the foe look left.
      ink.ell(black, at - size * 0.35, y + size * 0.1, size * 0.5, size * 0.65);
      // Slant tips the brow towards the middle of the face. At size 4 the outer end is 5 above the
      // eye's centre and the inner end 3.4; in a strike they become 5.84 and 2, a steep scowl.
      const slant = pose === 'strike' ? 0.6 : 0.25;
      ink.line(
        black,
        [at + side * size, y - size * (1.1 + slant * 0.6), at - side * size, y - size * (1.1 - slant)],
        size * 0.42,
      );
    }
  }
}

/**
 * Fills in a full look from a partial one. The spread comes last so that given values win, and
 * coat is demanded by the type because it has no default. A list such as wears is replaced whole,
 * never merged with the default.
 */
const person = (look: Partial<Look> & Pick<Look, 'coat'>): Look => ({
  hair: 'crop',
  hairColour: '#4a3a30',
  skin: '#e8c0a0',
  eyes: '#4a3a2a',
  trim: '#e8d8b0',
  legs: '#3a3440',
  wears: [],
  sex: 'm',
  ...look,
});

/**
 * Wraps a clothed person as a foe. Scale enlarges the figure and the extra but not size, so a
 * larger foe must state its larger room itself, as the elder does with 110 by 140 at scale 1.5.
 */
const folk = (
  look: Partial<Look> & Pick<Look, 'coat'>,
  size: readonly [number, number] = [64, 92],
  extra?: (ink: Ink) => void,
  scale = 1,
): FoeArt => ({
  size,
  paint: (ink, pose) =>
    ink.at(
      0,
      0,
      () => {
        // Figure and extra share one flipped, scaled frame. An extra drawn at positive x therefore
        // lands on the left, in front of the foe: the cart at 22 to 42 shows up at -22 to -42.
        drawFigure(ink, person(look), pose);
        // The extra gets no pose and keeps its upright coordinates, so it is left out once the
        // figure is down; otherwise it would hang where the body no longer is.
        if (pose !== 'down') extra?.(ink);
      },
      { flip: true, scale },
    ),
});
/**
 * Unlike folk, this adds no flip and no scale: the painter draws facing left already, in final
 * units. For these foes 'hurt' and 'down' change little beyond the eyes.
 */
const thing = (across: number, up: number, paint: FoeArt['paint']): FoeArt => ({ size: [across, up], paint });

/**
 * Base look that the small suitcase carriers spread and then override. The const assertion keeps
 * values such as 'child' as literal types instead of plain strings, so they can match the choices
 * Look allows.
 */
const dash = {
  coat: '#7a8a4a',
  trim: '#d8c870',
  legs: '#5a4a38',
  build: 'child',
  wears: ['cap', 'moustache', 'scarf'],
  holds: 'suitcase',
} as const;
/**
 * Base look for the armoured foes. Those that carry something drawn as an extra set holds to
 * 'fists', so that the halberd is not drawn along with it.
 */
const guard = {
  coat: '#4a4a78',
  trim: '#c8a0d0',
  legs: '#2c2c4a',
  build: 'broad',
  wears: ['armour'],
  holds: 'halberd',
  hair: 'bald',
} as const;

/**
 * Three see-through ellipses climbing from x, y, denser where they overlap. Size scales offsets
 * and radii alike: at 1.2 the middle one sits 4.8 up with a radius of 6.
 */
const puffOf = (ink: Ink, x: number, y: number, size: number) => {
  for (const [dx, dy, r] of [
    [0, 0, 4],
    [4, -4, 5],
    [1, -9, 4],
  ] as const)
    ink.ell('rgba(240,248,255,0.7)', x + dx * size, y + dy * size, r * size);
};

/**
 * The key type is plain string, so the compiler does not check foe ids, and an id without an entry
 * yields undefined. The entries are built when the module loads, but the painters run later. Those
 * may call letterZ and spider, which stand further down, because function declarations are
 * hoisted.
 */
export const foeArt: Readonly<Record<string, FoeArt>> = {
  // Dashkins
  dashkin: folk(dash, [62, 72]),
  cartkin: folk({ ...dash, coat: '#9a6a4a', holds: 'fists' }, [92, 74], (ink) => {
    ink.line('#8a94a8', [14, -32, 20, -6, 44, -6], 2.6);
    // Stacked from the bottom up. The cases are 12 high with tops at -19, -31 and -41, so the
    // lowest ends just above the cart's bed at -6 and the top one covers 2 units of the one
    // beneath.
    for (const [y, colour] of [
      [-19, '#a84a3a'],
      [-31, '#3a7a8a'],
      [-41, '#c8a040'],
    ] as const) {
      ink.rect(colour, 22, y, 20, 12);
      ink.rect(dark(colour, 0.3), 22, y + 9, 20, 2);
    }
    for (const x of [24, 40]) ink.ell(black, x, -3, 3.6);
  }),
  twins: {
    size: [88, 70],
    paint(ink, pose) {
      // Two figures in one foe, which folk cannot do. The right one is painted first, so the left
      // one stands in front where they overlap; both take the same pose.
      for (const [x, coat] of [
        [14, '#5a6a9a'],
        [-15, '#9a5a8a'],
      ] as const)
        ink.at(
          x,
          0,
          () =>
            drawFigure(
              ink,
              person({
                ...dash,
                coat,
                wears: ['cap', 'freckles'],
                hair: 'spiky',
                hairColour: '#e0a040',
                holds: 'fists',
              }),
              pose,
            ),
          { flip: true, scale: 0.92 },
        );
    },
  },
  aunt: folk(
    {
      coat: '#c85a6a',
      trim: '#f8e8c8',
      legs: '#6a4a4a',
      build: 'broad',
      hair: 'bun',
      hairColour: '#a8a0a0',
      wears: ['apron', 'glasses', 'shawl'],
      holds: 'ladle',
      sex: 'f',
    },
    [92, 110],
    undefined,
    1.18,
  ),
  elder: folk(
    {
      coat: '#6a7040',
      trim: '#d8b850',
      legs: '#4a4030',
      hair: 'sweep',
      hairColour: '#e8e4dc',
      wears: ['beard', 'cap', 'scarf'],
      holds: 'suitcase',
    },
    [110, 140],
    (ink) => {
      // These dots are in the figure's own units and grow with it: at scale 1.5 the height of 38
      // becomes 57 and the radius 1.7 becomes 2.55.
      for (const x of [-5, 0, 5]) ink.ell('#f0c850', x - 3, -38, 1.7);
    },
    1.5,
  ),

  // Machines
  punch: thing(50, 56, (ink, pose) => {
    ink.line('#5a6478', [12, 0, 10, -18], 5);
    ink.line('#5a6478', [-10, 0, -6, -18], 5);
    ink.blob('#8a98b0', [-18, -20, -14, -42, 6, -48, 20, -38, 18, -18, 0, -14]);
    ink.blob('#c84a3a', [-26, -26, -16, -33, -2, -30, 0, -24, -16, -20]);
    // Only the lower jaw moves. In a strike its left tip drops from y -20 to -10 while the upper
    // one stays put, which opens the mouth.
    ink.blob(
      '#a83a2c',
      pose === 'strike'
        ? [-27, -10, -14, -14, 0, -18, -2, -12, -14, -6]
        : [-25, -20, -14, -21, 0, -20, -2, -15, -14, -15],
    );
    eyes(ink, -2, -39, 4.2, pose);
  }),
  turnstile: thing(74, 80, (ink, pose) => {
    ink.rect('#7a8498', -14, -62, 30, 62);
    ink.rect('#aab4c8', -14, -62, 30, 8);
    ink.rect('#5a6478', -18, -6, 38, 6);
    // The arms are 2.1 radians apart, close to a third of a turn. Reaching 24 across but 22 up
    // flattens the wheel a little, and the hub drawn afterwards hides the inner ends.
    for (const turn of [0.3, 2.4, 4.5])
      ink.line('#e0e6f0', [-10, -34, -10 + Math.cos(turn) * 24, -34 + Math.sin(turn) * 22], 4);
    ink.ell('#3a4458', -10, -34, 6);
    ink.ell(pose === 'strike' ? '#ff5040' : '#e07038', 8, -56, 2.6);
    eyes(ink, -1, -48, 4.4, pose);
  }),
  tannoy: thing(62, 90, (ink, pose) => {
    ink.line('#5a5048', [8, 0, 8, -62], 4);
    ink.blob('#4a5468', [2, 0, 8, -5, 16, 0]);
    ink.poly('#c8ccd8', [12, -70, -20, -86, -24, -44, 12, -58]);
    ink.ell('#8a92a8', -22, -65, 5, 21);
    ink.ell('#3a4050', -22.6, -65, 3.4, 15);
    eyes(ink, 0, -68, 4, pose);
    // Sound arcs bulging to the left, away from the horn. For r 8 the curve runs through -34, -73,
    // then -38, -65, then -34, -57; r 14 gives a wider one further out.
    if (pose === 'strike')
      for (const r of [8, 14]) ink.line('#f0d860', curve([-26 - r, -65 - r, -30 - r, -65, -26 - r, -65 + r], false), 2);
  }),
  inspector: thing(92, 118, (ink, pose) => {
    // Three arms a side, painted before the coat so that it hides the shoulders. The elbows fan
    // out: the top one rises from -70 to -78, while the lowest drops from -46 to -34.
    for (const side of [-1, 1])
      for (let i = 0; i < 3; i++)
        ink.line('#5a6a88', [side * 12, -70 + i * 12, side * (30 + i * 3), -78 + i * 22, side * 27, -62 + i * 24], 4);
    ink.blob('#2c4a78', [-20, -84, 20, -84, 24, -30, 18, -8, -18, -8, -24, -30]);
    ink.line('#f0c860', [0, -82, 0, -12], 1.6);
    for (const y of [-70, -56, -42]) ink.ell('#f0c860', -7, y, 2);
    ink.rect('#98a4b8', -13, -104, 26, 20);
    ink.rect('#1c3458', -17, -109, 34, 7);
    ink.rect('#1c3458', -12, -116, 24, 8);
    eyes(ink, -2, -95, 4.6, pose);
    for (const x of [-12, 8]) ink.line('#3a4458', [x, -8, x, 0], 6);
  }),
  revizor: thing(140, 165, (ink, pose) => {
    ink.blob('#3a2c58', [-40, -20, -30, -104, 0, -116, 30, -104, 40, -20, 30, 0, -30, 0]);
    ink.line('#e8c050', curve([-38, -18, 0, -10, 38, -18], false), 3);
    for (let i = 0; i < 5; i++) ink.rect('#e8c050', -3, -96 + i * 15, 6, 5);
    for (const side of [-1, 1]) {
      // A strike throws both hands outward, from 44 to 60 units off the middle; shoulders and
      // elbows keep their places.
      ink.line('#4a3a70', [side * 30, -92, side * 52, -62, side * (pose === 'strike' ? 60 : 44), -40], 10);
      ink.ell('#e8c050', side * 31, -98, 11, 6);
    }
    ink.blob('#c0c8d8', [-22, -112, -20, -144, 0, -150, 20, -144, 22, -112, 0, -104]);
    ink.rect('#241c3a', -28, -148, 56, 9);
    ink.blob('#241c3a', [-22, -146, -18, -162, 18, -162, 22, -146]);
    ink.ell('#e8c050', 0, -153, 5);
    eyes(ink, -3, -128, 7, pose);
    // Y grows downward, so a middle point at -110 hangs below the ends and makes a smile, while
    // -118 in a strike rises above them and makes a frown.
    ink.line('#5a6478', curve([-14, -113, 0, pose === 'strike' ? -118 : -110, 12, -114], false), 2);
    // The sheet gets its own frame whose origin is the middle of its lower edge, so it tilts about
    // that point near the left hand. The lines of writing tilt with it.
    ink.at(
      -46,
      -40,
      () => {
        ink.rect('#fff4d8', -13, -18, 26, 18);
        ink.line('#8a6a4a', [-9, -12, 9, -12], 1.4);
        ink.line('#8a6a4a', [-9, -7, 4, -7], 1.4);
      },
      { turn: -0.2 },
    );
  }),

  // Clothes
  glove: thing(50, 58, (ink, pose) => {
    // The fingers are thick strokes whose roots draw together: a tip at x -14 starts at -8.4. The
    // palm painted next covers the roots, so it has to come after them.
    for (const [x, y] of [
      [-14, -44],
      [-5, -52],
      [5, -51],
      [14, -43],
    ] as const)
      ink.line('#a83a5a', [x * 0.6, -24, x, y], 8);
    ink.line('#a83a5a', [12, -20, 22, -28], 7);
    ink.blob('#c84a6a', [-13, -32, 13, -32, 15, -12, 0, -6, -15, -12]);
    ink.blob('#f4f0f8', [-14, -10, 14, -10, 15, -1, 0, 1, -15, -1]);
    eyes(ink, -2, -23, 4, pose);
  }),
  muffler: thing(64, 58, (ink, pose) => {
    // Kept in a variable because the stripes below need the same path. The result is a flat list
    // in which x and y alternate.
    const wave = curve([-26, -4, -10, -10, 8, -2, 22, -12, 16, -26, -4, -24, -12, -36, -2, -48], false);
    ink.line('#3a8a6a', wave, 12);
    // A step of 16 numbers is eight points, and a stripe runs from one point to the second after
    // it. Stopping 8 short of the end keeps index i + 5 inside the list, which the non-null marks
    // rely on. Width 11 on a scarf of 12 leaves a thin green edge.
    for (let i = 0; i < wave.length - 8; i += 16)
      ink.line('#e8f0d0', [wave[i]!, wave[i + 1]!, wave[i + 4]!, wave[i + 5]!], 11);
    for (let i = -2; i <= 2; i++) ink.line('#e8f0d0', [-30, -4 + i * 2, -36, -4 + i * 3], 1.4);
    eyes(ink, -4, -46, 4, pose);
  }),
  overcoat: thing(74, 100, (ink, pose) => {
    ink.line('#8a6a48', curve([0, -92, 5, -100, -1, -104], false), 2.4);
    ink.blob('#5a5044', [-22, -82, 0, -90, 22, -82, 28, -6, 10, -2, 0, -8, -10, -2, -28, -6]);
    // The dark opening of the collar stands in for a face: the eyes are painted into it at y -76,
    // so it must come before them and after the cloth.
    ink.blob('#3c342c', [-9, -88, 9, -88, 4, -64, 0, -58, -4, -64]);
    for (const side of [-1, 1])
      ink.line(
        '#4a4238',
        [side * 22, -78, side * (pose === 'strike' ? 40 : 30), -52, side * (pose === 'strike' ? 44 : 28), -34],
        10,
      );
    ink.line('#3c342c', [0, -58, 0, -10], 1.4);
    for (const y of [-48, -34, -20]) ink.ell('#c8a860', 5, y, 2.2);
    eyes(ink, -1, -76, 4.2, pose);
  }),
  mannequin: thing(74, 128, (ink, pose) => {
    ink.line('#6a4a30', [0, 0, 0, -40], 4);
    ink.line('#6a4a30', [-14, 0, 0, -8, 14, 0], 4);
    ink.blob('#e0c8a8', [-17, -84, -11, -60, -15, -38, 15, -38, 11, -60, 17, -84, 0, -90]);
    ink.line('#c8a888', [0, -88, 0, -40], 1);
    ink.ell('#e0c8a8', 0, -106, 13, 16);
    // Elbows stay at 30 and only the hands move: they hang inward at 24 at rest and reach out to
    // 38 in a strike.
    for (const side of [-1, 1])
      ink.line('#d0b494', [side * 17, -80, side * 30, -66, side * (pose === 'strike' ? 38 : 24), -50], 6);
    ink.line('#f0d040', curve([-17, -84, 0, -70, 20, -80, 26, -50], false), 3);
    for (const [x, y] of [
      [-6, -66],
      [4, -58],
      [-3, -50],
    ] as const)
      ink.ell('#d83a4a', x, y, 1.6);
    eyes(ink, -2, -107, 4.2, pose);
  }),
  furcoat: thing(150, 160, (ink, pose) => {
    // A shaggy ball as one star-shaped outline. The 28 corners alternate between 0.95 and 1.16 of
    // the radius, giving 14 spikes; for r 30 that is 28.5 and 34.8. Nothing is random, so the fur
    // keeps its outline from one paint to the next.
    const fur = (x: number, y: number, r: number, colour: string) => {
      const spikes: number[] = [];
      for (let i = 0; i < 28; i++) {
        const angle = (i / 28) * 2 * Math.PI;
        const far = r * (i % 2 ? 1.16 : 0.95);
        spikes.push(x + Math.cos(angle) * far, y + Math.sin(angle) * far);
      }
      ink.poly(colour, spikes);
    };
    // The balls go from the ground upward, so that each higher roll of the body overlaps the one
    // below. The paws come after the chest, and the head after them, ready for the dark face and
    // the eyes.
    fur(-16, -26, 30, '#b8a8c0');
    fur(18, -26, 30, '#a898b4');
    fur(0, -60, 36, '#c8bcd0');
    fur(0, -94, 32, '#d8cce0');
    // In a strike the paws rise from y -58 to -84 and spread from 38 to 48.
    for (const side of [-1, 1]) fur(side * (pose === 'strike' ? 48 : 38), pose === 'strike' ? -84 : -58, 17, '#b8a8c0');
    fur(0, -122, 24, '#f0e8f4');
    ink.ell('#3a2a48', 0, -116, 15, 11);
    eyes(ink, -2, -116, 5.4, pose);
    ink.line('#e8c050', curve([-24, -98, 0, -84, 24, -98], false), 3);
    ink.ell('#70d0f0', 0, -84, 5);
    ink.rect('#fff4d8', 20, -76, 13, 9);
  }),

  // Kettles
  kettle: thing(60, 56, (ink, pose) => {
    ink.line('#4a4038', curve([-14, -38, 0, -54, 14, -38], false), 3.4);
    ink.line('#e8583a', [-16, -18, -27, -30], 7);
    ink.blob('#e8583a', [-20, -12, -15, -34, 0, -38, 15, -34, 20, -12, 12, 0, -12, 0]);
    ink.ell('#f8f0e0', 0, -36, 9, 2.6);
    ink.ell('#4a4038', 0, -40, 2.6);
    eyes(ink, -2, -19, 5, pose);
    // Steam leaves the spout, whose tip is at -27, -30, only in a strike. The titan and the
    // samovar steam in any pose.
    if (pose === 'strike') puffOf(ink, -30, -36, 1);
  }),
  holder: thing(56, 62, (ink, pose) => {
    ink.rect('rgba(200,120,50,0.85)', -13, -52, 26, 30);
    ink.rect('rgba(255,255,255,0.35)', -10, -54, 4, 32);
    // Painted over the glass, which runs from -52 to -22, so that the metal hides its lower part
    // and the drink shows only above -36.
    ink.blob('#b8c0d0', [-17, -36, 17, -36, 15, -2, -15, -2]);
    for (let i = 0; i < 5; i++) ink.ring('#8a94a8', -10 + i * 5, -8, 3, 3, 1);
    ink.line('#b8c0d0', curve([16, -30, 27, -24, 15, -12], false), 4);
    ink.line('#e0e4f0', [6, -50, 12, -64], 1.8);
    eyes(ink, -2, -24, 4.6, pose);
  }),
  teabag: thing(44, 60, (ink, pose) => {
    ink.line('#f0f0e8', curve([0, -36, 8, -48, 2, -56], false), 1);
    ink.rect('#f0d040', -5, -64, 12, 9);
    ink.blob('#d8b888', [-14, -2, -15, -28, -6, -37, 6, -37, 15, -28, 14, -2]);
    ink.blob('rgba(110,60,30,0.55)', [-12, -3, -12, -14, 12, -16, 12, -3]);
    eyes(ink, -2, -21, 4.2, pose);
  }),
  titan: thing(84, 124, (ink, pose) => {
    ink.rect('#7a5038', -24, -8, 50, 8);
    ink.blob('#c87848', [-26, -10, -26, -92, 0, -100, 26, -92, 26, -10]);
    ink.rect('#e8a070', -20, -90, 7, 78);
    ink.rect('#8a4c2c', -27, -66, 54, 4);
    ink.rect('#8a4c2c', -27, -28, 54, 4);
    ink.line('#8a4c2c', [10, -98, 10, -118], 8);
    ink.ell('#f8f8f0', 8, -46, 9);
    // The needle turns about the dial's middle at x 8: its tip points left to 3 at rest and swings
    // right to 14 in a strike.
    ink.line('#d83a2a', [8, -46, pose === 'strike' ? 14 : 3, -51], 1.8);
    ink.line('#d8b050', [-24, -22, -34, -20, -34, -12], 4);
    eyes(ink, -3, -78, 6, pose);
    puffOf(ink, 12, -120, 0.8);
  }),
  samovar: thing(140, 158, (ink, pose) => {
    ink.blob('#a87820', [-26, 0, -20, -14, 20, -14, 26, 0]);
    ink.blob('#e8b838', [-14, -12, -40, -46, -42, -86, -26, -106, 26, -106, 42, -86, 40, -46, 14, -12]);
    ink.blob('#fff0a0', [-32, -50, -34, -84, -26, -98, -24, -60]);
    ink.ell('#b88420', 0, -106, 31, 6);
    ink.blob('#e8b838', [-14, -106, -11, -124, 11, -124, 14, -106]);
    ink.blob('#c8502c', [-13, -124, -16, -138, 0, -146, 16, -138, 13, -124]);
    for (const side of [-1, 1])
      ink.line('#a87820', curve([side * 39, -86, side * 57, -80, side * (pose === 'strike' ? 60 : 50), -58], false), 6);
    ink.line('#a87820', [-22, -30, -46, -32, -46, -18], 6);
    ink.ell('#d8a030', -34, -38, 6);
    for (const [x, y] of [
      [10, -40],
      [22, -46],
      [16, -54],
    ] as const) {
      ink.ell('#fff0a0', x, y, 6);
      ink.line('#a87820', [x - 3, y, x + 3, y], 1);
    }
    eyes(ink, -4, -80, 8, pose);
    puffOf(ink, 4, -146, 1.2);
  }),

  // Spiders
  spiderling: thing(52, 42, (ink, pose) => spider(ink, pose, 10, '#6a5a9a', '#f8e070')),
  spider: thing(78, 64, (ink, pose) => spider(ink, pose, 16, '#4a4270', '#ffe070')),
  lacer: thing(86, 78, (ink, pose) => {
    // The web is six rings growing from 8 by 6 to 33 by 26. It is drawn first so that it stays
    // behind the spider, while the white collar goes on top.
    for (let i = 0; i < 6; i++) ink.ring('rgba(255,255,255,0.5)', 0, -44, 8 + i * 5, 6 + i * 4, 0.8);
    spider(ink, pose, 15, '#a87aa8', '#ffffff');
    ink.blob('#ffffff', [-10, -42, 0, -48, 10, -42, 6, -38, -6, -38]);
  }),
  matriarch: thing(140, 136, (ink, pose) => {
    ink.line('#c8a040', [0, -136, 0, -98], 3);
    // Lifted by 16, the feet that spider puts at y 0 end at -16, so this one hangs from its line
    // instead of standing.
    ink.at(0, -16, () => spider(ink, pose, 30, '#7a4a8a', '#ffe890'));
    // Five candles 17 apart and five drops 14 apart, both centred on x 0. The glow comes before
    // the flame so that it does not wash it out.
    for (let i = -2; i <= 2; i++) {
      ink.line('#e8c860', [i * 17, -100, i * 17, -86], 2);
      ink.glow(i * 17, -106, 12, 'rgba(255,230,130,0.7)');
      ink.blob('#fff4b0', [i * 17 - 3, -100, i * 17, -112, i * 17 + 3, -100]);
      ink.poly('#b8f0ff', [i * 14, -20, i * 14 - 3, -12, i * 14, -4, i * 14 + 3, -12]);
    }
    ink.line('#e8c860', curve([-36, -86, 0, -78, 36, -86], false), 3);
  }),

  // The guard
  guard: folk(guard),
  herald: folk({ ...guard, coat: '#6a4a78', build: 'slim', holds: 'fists' }, [84, 96], (ink) => {
    // Folk's flip turns this horn to the left, so the wide end at x 40 points the way the foe
    // looks.
    ink.poly('#e8c050', [16, -42, 40, -56, 40, -30, 16, -36]);
    ink.ell('#a88030', 40, -43, 3.4, 13);
  }),
  banner: folk({ ...guard, coat: '#3a5a78', holds: 'fists' }, [92, 128], (ink) => {
    ink.line('#8a6a48', [17, -6, 17, -122], 2.4);
    ink.poly('#c83a6a', [17, -120, 50, -112, 42, -98, 50, -84, 17, -80]);
    ink.line('#f0e8f0', curve([24, -100, 31, -106, 38, -100], false), 1.8);
    ink.line('#f0e8f0', [22, -96, 40, -96], 1.8);
  }),
  sergeant: folk(
    { ...guard, coat: '#6a2c4a', trim: '#f0c050', wears: ['armour', 'cape', 'moustache'], hairColour: '#d8d8e0' },
    [92, 118],
    undefined,
    1.2,
  ),
  captain: folk(
    { ...guard, coat: '#2c2450', trim: '#ffd060', wears: ['armour', 'cape', 'beard'], hairColour: '#3a2c38' },
    [130, 160],
    (ink) => ink.ell('#ffd060', 0, -42, 3),
    1.55,
  ),

  // Papers
  folder: thing(54, 58, (ink, pose) => {
    // The sheet goes first and the folder covers it; just the strip from -50 to -44 shows above
    // the folder's upper edge.
    ink.rect('#fffaf0', -14, -50, 32, 44);
    ink.poly('#d8a860', [-19, -44, -6, -44, -2, -40, 19, -40, 19, 0, -19, 0]);
    ink.rect('#c08c48', -19, -4, 38, 4);
    ink.line('#f8f0e0', curve([14, -20, 25, -16, 22, -5], false), 1.8);
    eyes(ink, -2, -24, 5, pose);
  }),
  stamp: thing(54, 76, (ink, pose) => {
    ink.ell('#8a3a2c', 0, -62, 11, 12);
    ink.poly('#8a3a2c', [-5, -56, 5, -56, 9, -22, -9, -22]);
    ink.rect('#5a2a20', -20, -24, 40, 13);
    // The pad starts at -11. At rest it is 6 high and floats 5 above the ground; in a strike it is
    // 11 high and reaches y 0, so the stamp comes down without moving the handle.
    ink.rect('#c82a3a', -18, -11, 36, pose === 'strike' ? 11 : 6);
    eyes(ink, -2, -62, 4.4, pose);
  }),
  form: thing(50, 66, (ink, pose) => {
    ink.blob('#ffffff', [-16, -58, 0, -62, 16, -57, 18, -30, 14, -2, 0, -6, -15, -1, -17, -30]);
    for (let i = 0; i < 5; i++) ink.line('#8aa0c8', [-11, -26 + i * 5, 11 - (i % 2) * 6, -26 + i * 5], 1.2);
    ink.rect('#d83a4a', 5, -55, 7, 7);
    eyes(ink, -3, -41, 4.6, pose);
  }),
  archive: thing(94, 124, (ink, pose) => {
    ink.rect('#6a7a68', -34, -116, 68, 116);
    ink.rect('#8a9c88', -34, -116, 68, 6);
    for (let i = 0; i < 4; i++) {
      // Drawers count from 0 at the top. The second stands 4 ajar in any pose, and the third
      // shoots 14 to the left in a strike.
      const out = pose === 'strike' && i === 2 ? -14 : i === 1 ? -4 : 0;
      ink.rect('#7c8e7a', -29 + out, -106 + i * 26, 58, 22);
      ink.rect('#4c5a4a', -29 + out, -87 + i * 26, 58, 3);
      // The top drawer gets no label because the eyes sit there, at y -95.
      if (i > 0) ink.rect('#e8e0c8', -9 + out, -101 + i * 26, 18, 7);
    }
    eyes(ink, -3, -95, 6, pose);
    for (const [x, y] of [
      [-14, -122],
      [6, -124],
    ] as const)
      ink.rect('#fff8e8', x, y, 16, 9);
  }),
  window7: thing(150, 160, (ink, pose) => {
    ink.rect('#8a7a68', -62, -154, 124, 154);
    ink.rect('#b0a08c', -62, -154, 124, 10);
    ink.rect('#3a4a58', -46, -122, 92, 66);
    ink.rect('#c8e8f0', -42, -118, 84, 58);
    ink.blob('#4a3a5a', [-24, -60, -20, -82, 0, -88, 20, -82, 24, -60]);
    ink.ell('#d8b898', 0, -96, 13, 14);
    ink.blob('#8a8a98', [-14, -98, -10, -112, 10, -112, 14, -98, 0, -104]);
    eyes(ink, -2, -95, 4.4, pose);
    // The pane is see-through and comes after the clerk and the eyes, so that they seem to sit
    // behind glass. Painted any earlier it would tint only the back of the booth.
    ink.rect('rgba(255,255,255,0.3)', -42, -118, 84, 58);
    ink.poly('rgba(255,255,255,0.35)', [-42, -118, -14, -118, -42, -80]);
    ink.blob('#241a2c', [-12, -60, -9, -69, 9, -69, 12, -60]);
    ink.rect('#5a4a3c', -56, -56, 112, 10);
    ink.rect('#f8f0d8', -22, -147, 44, 19);
    ink.line('#c83a2a', [-7, -143, 5, -143, -2, -131], 3);
    ink.rect('#fff8e0', 10, -40, 38, 22);
    for (let i = 0; i < 3; i++) ink.line('#8a6a5a', [14, -34 + i * 5, 42 - i * 5, -34 + i * 5], 1.2);
    // Drawn last, so the arm passes in front of the counter and reaches out to the left.
    if (pose === 'strike') ink.line('#d8b898', [-20, -52, -58, -34], 8);
  }),

  // Sleepers
  snore: thing(60, 58, (ink, pose) => {
    ink.blob('#7888d8', [-24, -10, -22, -30, -8, -42, 10, -38, 24, -24, 20, -6, 0, 0]);
    ink.blob('#a0b0f0', [-16, -26, -8, -37, 6, -34, -4, -26]);
    // The mouth widens from 6 by 4 to 9 by 8 in a strike; the yawn below stretches only in height,
    // from 12 to 16.
    ink.ell('#3a3a78', -11, -13, pose === 'strike' ? 9 : 6, pose === 'strike' ? 8 : 4);
    letterZ(ink, 10, -46, 7);
    letterZ(ink, 20, -56, 5);
    eyes(ink, -2, -25, 4, pose);
  }),
  yawn: thing(58, 62, (ink, pose) => {
    ink.blob('#b088d8', [-20, -4, -24, -30, -12, -52, 8, -54, 22, -34, 20, -6, 0, -1]);
    ink.ell('#4a2a58', -2, -20, 12, pose === 'strike' ? 16 : 12);
    ink.ell('#e87898', -2, -13, 7, 5);
    eyes(ink, -2, -42, 4, pose);
  }),
  fellow: folk(
    {
      coat: '#5a5a88',
      trim: '#9a9ad0',
      legs: '#3a3a60',
      skin: '#b8b8e0',
      eyes: '#ffffff',
      hairColour: '#7a7aa8',
      hair: 'sweep',
      wears: ['fedora'],
      holds: 'letters',
    },
    [66, 96],
  ),
  berth: thing(116, 104, (ink, pose) => {
    for (const x of [-46, 46]) ink.line('#8a6a48', [x, -92, x, 0], 4);
    // The bunk drops 16 in a strike. Bedding and eyes are inside the same frame and fall with it,
    // while the posts and the letter stay where they are.
    ink.at(0, pose === 'strike' ? 16 : 0, () => {
      ink.rect('#7a4a38', -52, -60, 104, 9);
      ink.blob('#e8ecff', [-50, -60, -44, -74, 40, -74, 50, -60]);
      ink.blob('#5a78c0', [-10, -60, -4, -78, 46, -76, 51, -56, 40, -44, 0, -48]);
      ink.ell('#ffffff', -34, -73, 13, 6);
      eyes(ink, -22, -55.5, 5, pose);
    });
    letterZ(ink, 4, -90, 8);
  }),
  schedule: thing(150, 160, (ink, pose) => {
    ink.rect('#20242e', -64, -150, 128, 118);
    ink.rect('#4a5468', -68, -156, 136, 8);
    for (const x of [-48, 48]) ink.line('#4a5468', [x, -34, x, 0], 6);
    for (let row = 0; row < 6; row++) {
      for (let i = 0; i < 9; i++) {
        // A fixed pattern in place of chance, so the board looks the same at each paint.
        // Remainders 0, 1 and 2 stay dark: in row 0 these are cells 0 and 7, with remainders 0 and
        // 2.
        const lit = (row * 7 + i * 5) % 11 > 2;
        ink.rect(lit ? '#f0c840' : '#3a4050', -57 + i * 13, -108 + row * 12, 10, 8);
        // A line in the board's own colour through the middle of the cell, 4 down of its 8, splits
        // it into two flaps.
        ink.line('#20242e', [-57 + i * 13, -104 + row * 12, -47 + i * 13, -104 + row * 12], 1);
      }
    }
    ink.ell('#fff8e0', 0, -128, 16);
    ink.ring('#c8a040', 0, -128, 16, 16, 2);
    eyes(ink, -1, -128, 5, pose);
    if (pose === 'strike') ink.rect('#ff5040', -57, -36, 114, 3);
  }),
  lastone: {
    size: [140, 160],
    paint(ink, pose) {
      // The glow has to lie behind the figure, and folk's extra can only paint on top, so this foe
      // spells out the flip and the scale itself.
      ink.glow(0, -70, 74, 'rgba(120,130,230,0.4)');
      const look = person({
        coat: '#34345c',
        trim: '#8a8ad8',
        legs: '#20203c',
        skin: '#a8a8d8',
        eyes: '#f0f0a0',
        hairColour: '#c8c8e8',
        hair: 'wave',
        wears: ['scarf', 'fedora'],
        holds: 'suitcase',
      });
      ink.at(0, 0, () => drawFigure(ink, look, pose), { flip: true, scale: 1.6 });
    },
  },
};

/**
 * One stroke through four corners around x, y. Size 8 at 4, -90 runs from 0, -94 to 8, -94, then
 * down to 0, -86 and across to 8, -86.
 */
function letterZ(ink: Ink, x: number, y: number, size: number): void {
  ink.line(
    '#f0f4ff',
    [x - size / 2, y - size / 2, x + size / 2, y - size / 2, x - size / 2, y + size / 2, x + size / 2, y + size / 2],
    size * 0.24,
  );
}

/**
 * Measures are multiples of size, with the feet on y 0 and the head to the left, so one drawing
 * serves small and large spiders alike.
 */
function spider(ink: Ink, pose: Pose, size: number, colour: string, eye: string): void {
  // In a strike the knees rise by half of size and the innermost pair of feet by a whole size. At
  // size 16 those feet go from 0 to -16 and their knees from -38.4 to -46.4.
  const lift = pose === 'strike' ? 0.5 : 0;
  for (const side of [-1, 1]) {
    for (let i = 0; i < 4; i++) {
      // Legs further out reach wider and bend lower. At size 16 the first knee is 22.4 out and
      // 38.4 up, the last 35.84 out and 21.6 up.
      const far = 1.4 + i * 0.28;
      ink.line(
        dark(colour, 0.3),
        [
          side * size * 0.5,
          -size * 1.3,
          side * size * far,
          -size * (2.4 - i * 0.35 + lift),
          side * size * (far + 0.5),
          -(i === 0 ? lift * size * 2 : 0),
        ],
        size * 0.2,
      );
    }
  }
  // The body follows the legs to hide their roots, and the head comes after the body so that it
  // overlaps in front.
  ink.ell(dark(colour, 0.12), size * 0.5, -size * 1.7, size * 1.15, size);
  ink.ell(light(colour, 0.25), size * 0.6, -size * 2, size * 0.5, size * 0.35);
  ink.ell(colour, -size * 0.45, -size * 1.25, size * 0.82, size * 0.78);
  // A beaten spider gets one pair of crosses instead of its four eyes. The early return also
  // leaves out the fangs.
  if (pose === 'hurt' || pose === 'down') {
    eyes(ink, -size * 0.6, -size * 1.3, size * 0.26, pose);
    return;
  }
  // Two large eyes low down and two small ones above, in multiples of size. The pupils shift left
  // by 0.3 of r, so the gaze matches that of the other foes.
  for (const [x, y, r] of [
    [-0.85, -1.45, 0.2],
    [-0.35, -1.5, 0.22],
    [-0.6, -1.85, 0.11],
    [-0.2, -1.85, 0.11],
  ] as const) {
    ink.ell(eye, x * size, y * size, r * size * 1.4);
    ink.ell(black, x * size - r * size * 0.3, y * size, r * size * 0.7);
  }
  ink.line(clear('#ffffff', 0.9), [-size * 0.75, -size * 0.85, -size * 0.68, -size * 0.62], size * 0.14);
  ink.line(clear('#ffffff', 0.9), [-size * 0.45, -size * 0.85, -size * 0.45, -size * 0.62], size * 0.14);
}
