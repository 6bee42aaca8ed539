/*
 * Paints the small pictures around the game: the hero's face by state of health, portraits, digits
 * and keys. Faces and portraits come from the same humanoid figures as the actors, enlarged so
 * that the picture shows only the upper part, and the face is then retouched pixel by pixel.
 * Digits and keys are drawn from rows of text in which `#` is ink. The exported functions each
 * return a PictureSet whose names are built from level, look or position, so the order of the
 * lists matters.
 */
import { hex, mix, Picture, type PictureSet, pictureSet, rgb, shade } from '#lib/pixels.ts';
import { type FigureSpec, humanoid, type Pose, standPose } from './figures.ts';
import { renderModel } from './render-model.ts';
import { SPEC } from './specs.ts';
import { rng } from './surfaces.ts';

const hanging = { p: 0.05, r: 0.2, e: 0.2 };

/** Head and shoulders in a square picture; `breath` raises them a little. */
function bust(spec: FigureSpec, pose: Partial<Pose> = {}, size = 48, breath = 0): Picture {
  const s = spec.size ?? 1;
  // The weapons go, since both arms are made to hang and the picture ends at the chest.
  const bare: FigureSpec = { ...spec, held: undefined, heldLeft: undefined };
  const { prims } = humanoid(bare, { ...standPose(), ...pose, armL: hanging, armR: hanging });
  // A capsule counts by its higher end, other shapes by their centre. Shins and boots fall away;
  // whatever else lies too low is cut off by the lower edge of the picture.
  const upper = prims.filter((prim) => (prim.t === 'cap' ? Math.max(prim.a[2], prim.b[2]) : prim.c[2]) > 26 * s);
  // Thirty units of the figure fill the height. At size 48 and figure size 1 that is 1.6 pixels a
  // unit, and cy becomes 95.5: the feet are far below the picture and height 30 meets its bottom
  // row.
  const scale = size / (30 * s);
  return renderModel(
    { prims: upper, marks: {} },
    { w: size, h: size, scale, cx: size / 2, cy: size - 0.5 + (30 * s - breath) * scale },
  );
}

const BLOODY = hex('#a01010');

/** Wounds run down from the hair; the same wounds stay and new ones join them. */
function wounded(pic: Picture, level: number): Picture {
  // The fixed seed makes the wounds add up: every drop takes three numbers in the same order, so
  // level 3 repeats the three drops of level 2 and adds two.
  const random = rng(77);
  const drops = [0, 1, 3, 5, 8, 12, 17][level]!;
  for (let drop = 0; drop < drops; drop++) {
    const x = Math.floor(pic.w * (0.3 + 0.4 * random()));
    const y = Math.floor(pic.h * (0.2 + 0.45 * random()));
    const length = 2 + Math.floor(random() * 7);
    for (let step = 0; step < length; step++) {
      // The upper half of a drop is two pixels wide and the rest one: with length 5, steps 0 to 2
      // are wide and 3 and 4 narrow.
      for (const side of step < length / 2 ? [0, 1] : [0]) {
        const old = pic.get(x + side, y + step);
        // Transparent pixels stay so, which keeps the blood from running off the head into the
        // background.
        if (old) pic.set(x + side, y + step, mix(old, shade(BLOODY, 1 - step * 0.05), 0.85));
      }
    }
  }
  return pic;
}

const FACE = { w: 26, h: 32 };

/** The hero's face as it looks from the status bar. */
function face(level: number, look: number, change: Partial<Pose> = {}, spec: Partial<FigureSpec> = {}): Picture {
  const pale = mix(hex(SPEC.brannoc.skin), hex('#b8a890'), level / 9);
  // A packed colour has red in its lowest byte, but the text needs red first, so the outer bytes
  // change places: channels 11, 22, 33 become `#112233`. The padding keeps six digits when red is
  // small.
  const skin = `#${(((pale & 255) << 16) | (pale & 0xff00) | ((pale >> 16) & 255)).toString(16).padStart(6, '0')}`;
  // `change` is spread last and wins over the values derived from level and look. Without it the
  // mouth opens from level 5.
  const pose = { ...standPose(), headYaw: look * 0.55, headPitch: level * 0.045, mouthOpen: level > 4, ...change };
  const { prims } = humanoid({ ...SPEC.brannoc, skin, ...spec }, pose);
  const scale = 1.95;
  // For a figure of size 1, height 50, about the middle of the head, lands on row 17.5, and all
  // below the neck is lost under the edge.
  const head = renderModel({ prims, marks: {} }, { ...FACE, scale, cx: 13, cy: 17.5 + 50 * scale });
  return wounded(head, level);
}

const golden = (pic: Picture): Picture =>
  pic.map((old) => {
    if (!old) return 0;
    // The plain mean of the channels drives the tint: a grey of 100 turns into 170, 128, 40.
    const bright = ((old & 255) + ((old >> 8) & 255) + ((old >> 16) & 255)) / 3;
    return rgb(bright * 1.5 + 20, bright * 1.2 + 8, bright * 0.4);
  });

export function faces(): PictureSet {
  const painters: Record<string, () => Picture> = {
    grin: () => grinning(face(0, 0)),
    dead: () => face(6, 0, { headPitch: 0.5, mouthOpen: true }, { eyes: '#f4f0e4' }),
    skill0: () => face(0, 0, { mouthOpen: true, headPitch: 0.1 }, { headgear: 'cap', hat: '#e8a0b8' }),
    skill1: () => face(1, 0, { mouthOpen: true, headPitch: -0.15 }),
    skill2: () => grinning(face(0, 0)),
    skill3: () => angry(face(3, 0, { headPitch: 0.12 })),
  };
  for (let level = 0; level < 7; level++) {
    for (const look of [-1, 0, 1]) painters[`f${level}_${look}`] = () => face(level, look);
    // Gold hides some of the damage: levels 0 to 3 share the unhurt face, and level 6 shows level
    // 3.
    painters[`invuln${level}`] = () => golden(face(Math.max(0, level - 3), 0));
  }
  return pictureSet(painters);
}

/** Teeth under the nose. */
function grinning(pic: Picture): Picture {
  // The coordinates are fixed for a 26 × 32 face looking straight ahead; with another look or FACE
  // size the teeth would miss the mouth.
  pic.rect(9, 24, 9, 3, hex('#6c2018')).rect(10, 24, 7, 2, hex('#f4f0e4'));
  return pic.set(8, 23, hex('#6c2018')).set(18, 23, hex('#6c2018'));
}

function angry(pic: Picture): Picture {
  const brow = hex('#4c2c10');
  // Each brow is drawn twice, one row apart, to be two pixels thick, and slopes down towards the
  // nose.
  pic.line(7, 12, 11, 15, brow).line(7, 13, 11, 16, brow).line(19, 12, 15, 15, brow).line(19, 13, 15, 16, brow);
  return pic.rect(9, 25, 9, 2, hex('#f0ece0')).rect(9, 24, 9, 1, hex('#501810')).rect(9, 27, 9, 1, hex('#501810'));
}

/**
 * Eight rows of six signs for each digit; the position in the list is the digit itself.
 */
const digitRows = [
  '.####.|##..##|##..##|##..##|##..##|##..##|##..##|.####.',
  '..##..|.###..|..##..|..##..|..##..|..##..|..##..|.####.',
  '.####.|##..##|....##|...##.|..##..|.##...|##....|######',
  '.####.|##..##|....##|..###.|....##|....##|##..##|.####.',
  '...##.|..###.|.#.##.|##.##.|######|...##.|...##.|...##.',
  '######|##....|##....|#####.|....##|....##|##..##|.####.',
  '.####.|##..##|##....|#####.|##..##|##..##|##..##|.####.',
  '######|....##|....##|...##.|..##..|..##..|.##...|.##...',
  '.####.|##..##|##..##|.####.|##..##|##..##|##..##|.####.',
  '.####.|##..##|##..##|##..##|.#####|....##|##..##|.####.',
];

/** Ten figures of 8 × 16 for the status bar. */
export const digits = (): PictureSet =>
  pictureSet(Object.fromEntries(digitRows.map((rows, digit) => [digit, () => paintDigit(rows.split('|'))])));

function paintDigit(rows: readonly string[]): Picture {
  const pic = new Picture(8, 16);
  rows.forEach((row, y) => {
    const colour = hex(y < 3 ? '#ffffff' : y < 6 ? '#e0e0e0' : '#b8b8b8');
    [...row].forEach((sign, x) => {
      // Each sign becomes two pixels one above the other, the lower a little darker, so 8 rows
      // fill 16. The shift by one leaves an empty column on either side of the six.
      if (sign === '#') pic.set(x + 1, y * 2, colour).set(x + 1, y * 2 + 1, shade(colour, 0.85));
    });
  });
  return pic;
}

function keyIcon(colour: string): Picture {
  const pic = new Picture(8, 16);
  const paint = hex(colour);
  const rows = ['.####.', '#....#', '#....#', '.####.', '..##..', '..##..', '..##..', '..###.', '..##..', '..###.'];
  // The dark copy, one pixel down and to the right, must come first so that the bright key covers
  // it and leaves only a shadow.
  for (const [shift, light] of [
    [1, 0.35],
    [0, 1],
  ] as const) {
    rows.forEach((row, y) => {
      [...row].forEach((sign, x) => {
        if (sign === '#') pic.set(x + 1 + shift, y + 3 + shift, shade(paint, (1.2 - y * 0.05) * light));
      });
    });
  }
  return pic;
}

/**
 * The order numbers the pictures: the first boss becomes `foe1` and `ep1`, so moving a name
 * changes which portrait a number shows.
 */
const BOSSES = ['brunwald', 'vorschak', 'tyrannor', 'haldrik', 'grisla', 'morgrath'] as const;

/** Icons and portraits. */
export function misc(): PictureSet {
  const hero = (pose: Partial<Pose>, size: number, breath = 0, spec: Partial<FigureSpec> = {}) =>
    bust({ ...SPEC.brannoc, ...spec }, pose, size, breath);
  const painters: Record<string, () => Picture> = {
    key1: () => keyIcon('#f0c040'),
    key2: () => keyIcon('#c8d4e4'),
    brannocBig: () => hero({ headYaw: -0.2 }, 120),
    brannocDead: () => hero({ headPitch: 0.4, mouthOpen: true }, 72, 0, { skin: '#c0a090' }),
  };
  BOSSES.forEach((boss, index) => {
    painters[`foe${index + 1}`] = () => bust(SPEC[boss], { headYaw: index % 2 ? -0.3 : 0.3 }, 64);
    painters[`ep${index + 1}`] = () => bust(SPEC[boss], { mouthOpen: boss === 'brunwald' }, 40);
  });
  // A loop of four breaths: the sine gives 0, 1, 0, -1, so the bust rises by 0.4 units at k = 1
  // and sinks by as much at k = 3, in time with the turning head.
  [0, 0.15, 0, -0.15].forEach((headYaw, k) => {
    painters[`brannocBust${k}`] = () => hero({ headYaw }, 72, 0.4 * Math.sin((k * Math.PI) / 2));
  });
  return pictureSet(painters);
}
