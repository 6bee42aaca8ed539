/**
 * The fitting room: everybody and everything of this folder on a few pages, one for each second.
 *
 *     node tools/film.mjs app/js/kits/films/person/fitting.ts sheet.png --at 0,1,2 --height 900 --columns 1
 */
import type { Lighting } from '#lib/gpu/renderer.ts';
import type { Film } from '../film-player.ts';
import { type Grip, gripNames } from '../hands.ts';
import { hairStyles } from './hair.ts';
import { hatKinds } from './hats.ts';
import type { PersonLook } from './look.ts';
import { type Acting, type AnyPose, Person } from './person.ts';
import { stranger } from './strangers.ts';

/**
 * The clear colour and the fog colour are equal, so whatever fades out merges with the background.
 * Fog starts at 90 while the cameras below stand about 18 from the people at most, so it leaves
 * them untinted.
 */
export const light: Lighting = {
  sunDir: [-0.45, -0.6, -0.75],
  sunColor: [0.86, 0.8, 0.7],
  ambTop: [0.56, 0.58, 0.64],
  ambBottom: [0.42, 0.38, 0.38],
  clear: [0.56, 0.66, 0.72],
  fogColor: [0.56, 0.66, 0.72],
  fogNear: 90,
  fogFar: 200,
};

/**
 * Hands over the item first and its position second, in list order. The pages turn that position
 * into a column, a row, a mood or an outfit.
 */
const each = <T>(list: readonly T[], act: (item: T, at: number) => void) => {
  for (const [at, item] of list.entries()) act(item, at);
};

/**
 * The page of moods gives each of these a row, centred by (2 - row), and the page of grips picks
 * from them with at % 5. Both sums count on five entries: with fewer, the lookup by % 5 would
 * yield undefined behind its exclamation mark.
 */
const heads: readonly PersonLook[] = [
  { size: 'man', skin: 0xecb890, hair: ['short', 0x4a2a16], face: { iris: 0x4a8a4a } },
  { size: 'woman', skin: 0xf2c4a6, hair: ['bob', 0xb8452a], face: { iris: 0x3f7fc0, freckles: true } },
  { size: 'big', skin: 0x8a5638, hair: ['bald', 0x1c1614], beard: ['full', 0x1c1614], face: { iris: 0x4a2a16 } },
  { size: 'girl', skin: 0xd89c6c, hair: ['pigtails', 0x1e1614], face: { iris: 0x5a3418 } },
  {
    size: 'thin',
    skin: 0xf0ccb4,
    hair: ['slick', 0xb8b4ac],
    beard: ['moustache', 0xb8b4ac],
    glasses: ['round', 0x3a3440],
    face: { iris: 0x6a7a8a },
  },
];
/**
 * The moods are picked by position: as ten columns centred on 4.5, by at % 10, and by at + 1 for
 * the near views. Changing the number of moods means changing those sums too.
 */
const moodRow = ['calm', 'happy', 'angry', 'scared', 'sad', 'surprised', 'smug', 'tired', 'disgusted', 'in love'];

/**
 * Thirteen outfits, placed by (at - 6) so that the seventh stands in the middle. Other pages name
 * them by index, such as 7 for the coat and 11 for the robe, so a new outfit in the middle of the
 * list would change who appears there. Add at the end and adapt the centring.
 */
const clothed: readonly PersonLook[] = [
  {
    size: 'man',
    skin: 0xecb890,
    hair: ['side', 0x4a2a16],
    top: { colour: 0xe8ecf2, neck: 'collar', tie: [0xa82c3a, 0xe8c070] },
    over: { kind: 'jacket', colour: 0x39465e },
    legs: { colour: 0x333f55 },
  },
  {
    size: 'woman',
    skin: 0xf2c4a6,
    hair: ['long', 0xd8a850],
    top: { colour: 0xd0486a, sleeves: 0.3, neck: 'low' },
    legs: { kind: 'dress', colour: 0xd0486a, length: 0.5, flare: 0.1 },
    shoes: { kind: 'heels', colour: 0x8a2438 },
  },
  {
    size: 'big',
    skin: 0xd89c78,
    hair: ['curls', 0x6a3418],
    top: {
      colour: 0xf0b840,
      sleeves: 0.3,
      stripes: [
        [0.2, 0.34, 0xd8542c],
        [0.5, 0.64, 0xd8542c],
      ],
    },
    legs: { kind: 'shorts', colour: 0x4a6a8a, socks: 0xffffff },
    shoes: { kind: 'sneakers', colour: 0xd8442c },
  },
  {
    size: 'lad',
    skin: 0xf0c4a4,
    hair: ['spikes', 0x2a78f0],
    top: {
      colour: 0x30343e,
      sleeves: 0.32,
      printSize: 0.2,
      // All measures are shares of the given width and height, so the print keeps its layout at
      // any canvas size. The number is centred on w / 2 and its baseline lies at 80 percent of the
      // height.
      print: (pen, w, h) => {
        pen.fillStyle = '#ffd23a';
        pen.font = `bold ${h * 0.8}px Arial`;
        pen.textAlign = 'center';
        pen.fillText('7', w / 2, h * 0.8);
      },
    },
    legs: { colour: 0x4a5a7a, flare: 0.03 },
    shoes: { kind: 'sneakers', colour: 0x3a8a5a },
  },
  {
    size: 'strong',
    skin: 0x8a5638,
    hair: ['mohawk', 0xe8342c],
    top: { colour: 0xe8e6e0, sleeves: 0, neck: 'low' },
    over: { kind: 'braces', colour: 0x8a3a24 },
    legs: { colour: 0x4a4a3a },
    shoes: { kind: 'boots', colour: 0x3a2a1e },
  },
  {
    size: 'thin',
    skin: 0xe8d4c8,
    hair: ['slick', 0x14121a],
    over: { kind: 'cape', colour: 0x2a1c3a, lining: 0xa81c2c },
    top: { colour: 0xf0eef0, neck: 'collar', bowTie: 0x1a181e },
    legs: { colour: 0x1e1c24 },
  },
  {
    size: 'girl',
    skin: 0xd89c6c,
    hair: ['ponytail', 0x2a1a12],
    top: { colour: 0xf4f4f0, neck: 'collar', tie: 0x2a7f86 },
    over: { kind: 'vest', colour: 0x5c6068 },
    legs: { kind: 'skirt', colour: 0x3a4668, length: 0.38, pleats: 12, socks: 0xf0f0f0, sockHeight: 0.8 },
  },
  {
    size: 'man',
    skin: 0xecb890,
    hair: ['shag', 0x6a4a2a],
    beard: 'stubble',
    top: { colour: 0x8a9a6a, neck: 'turtle' },
    over: { kind: 'coat', colour: 0x8a6a44, buttons: 0x3a2a1a },
    legs: { colour: 0x4a4034 },
    scarf: 0xc83a34,
  },
  {
    size: 'man',
    skin: 0xf0c8ac,
    hair: ['short', 0xb88a4a],
    top: { colour: 0x8a3038 },
    over: { kind: 'armour', colour: 0xa8b2c0, trim: 0xd8b24a },
    legs: { kind: 'tights', colour: 0x5a2a30 },
    shoes: { kind: 'boots', colour: 0x6a4a32 },
    hat: 'helmet',
  },
  {
    size: 'child',
    skin: 0xf2c8aa,
    hair: ['shag', 0xd07a2c],
    top: {
      colour: 0x5ac0d0,
      stripes: [
        [0.1, 0.25, 0xffffff],
        [0.4, 0.55, 0xffffff],
        [0.7, 0.85, 0xffffff],
      ],
    },
    over: { kind: 'braces', colour: 0x3a62b0, length: 1 },
    legs: { colour: 0x3a62b0 },
    shoes: { kind: 'sneakers', colour: 0xe8c030 },
  },
  {
    size: 'woman',
    skin: 0x7a4a30,
    hair: ['afro', 0x1c1412],
    earrings: 0xf0c040,
    top: { colour: 0xe8862c, sleeves: 0.95, loose: 0.006, neck: 'v' },
    legs: { colour: 0x5a2c6a, flare: 0.07 },
  },
  {
    size: 'lad',
    skin: 0xe8b596,
    hair: ['shag', 0x2a1c18],
    top: { colour: 0xe9e8ea, neck: 'collar', tie: [0x2a7f86, 0xf0a04c] },
    over: { kind: 'robe', colour: 0x2c2e3c, trim: 0x2a7f86 },
    legs: { colour: 0x34363e },
  },
  {
    size: 'woman',
    skin: 0xf0d0b8,
    hair: ['bun', 0x8a8a90],
    glasses: ['square', 0xa83048],
    top: { colour: 0x8aa0b8 },
    over: { kind: 'apron', colour: 0xf2eee4, trim: 0xd0485a },
    legs: { kind: 'skirt', colour: 0x5a6478, length: 0.62 },
  },
];

/**
 * These are spread into the pose before x and ry are set, so an entry can't move somebody out of
 * their column. The empty first entry leaves the whole stance to the solver, as a figure to
 * compare the others with.
 */
const poses: readonly AnyPose[] = [
  {},
  { shL: [2.9, 0, 0.1], shR: [2.9, 0, 0.1], elL: [0.2, 0, 0], elR: [0.2, 0, 0] },
  { shL: [0, 0, 1.5], shR: [0, 0, 1.5], elL: [0.1, 0, 0], elR: [0.1, 0, 0] },
  {
    shL: [0.4, 0.4, 0.5],
    shR: [1.4, 0.5, 0],
    elL: [2.1, 0, 0],
    elR: [2.2, 0, 0],
    spine: [0.2, 0.4, 0.1],
    hipL: [0.7, 0, 0.1],
    knL: [0.9, 0, 0],
    hipR: [-0.4, 0, 0],
    knR: [0.3, 0, 0],
  },
  {
    hipL: [1.5, 0, 0.1],
    hipR: [1.5, 0, 0.1],
    knL: [1.5, 0, 0],
    knR: [1.5, 0, 0],
    shL: [0.7, 0.2, 0],
    shR: [0.7, 0.2, 0],
    elL: [0.9, 0, 0],
    elR: [0.9, 0, 0],
    ground: false,
    y: -0.35,
  },
  { hL: [0.1, 0.12, 0.4], hR: [-0.3, 0.55, 0.1], p: [0, 0.93, 0], sp: [0.3, 0, 0.2], nk: [0.1, 0.4, 0] },
];

/**
 * The duration, the list of pages and the list of cameras belong together: eleven seconds, eleven
 * pages, eleven cameras. Adding a page means extending all three.
 */
export const film: Film = {
  duration: 11,
  create(r) {
    // People are kept by the identity of their look object, not by its contents. The same object
    // on several pages shares one Person, while an equal copy would build another. Nobody is built
    // before a page first asks for them, so the first frame of a page carries that work.
    const made = new Map<PersonLook, Person>();
    const person = (look: PersonLook) => {
      let known = made.get(look);
      if (!known) made.set(look, (known = new Person(r, look)));
      return known;
    };
    /** Stands somebody so that the middle of the head is at a place. */
    const bust = (look: PersonLook, x: number, y: number, ry: number, acting: Acting, whole = false) => {
      const own = person(look);
      // This first solve only measures: at y 0 it tells how high the head of this body comes out,
      // which differs with the size. The difference to the wanted height becomes the y of the
      // second solve. A head found at 1.6 and wanted at 0.76 gives a lift of -0.84. Both calls
      // need the same x, ry and ground for the measure to hold.
      const bones = own.solve({ x, ry, ground: false, y: 0 });
      const lift = y - bones.pts.head[1];
      // Without whole, only the head region is wanted, and the hide list given here replaces one
      // that acting may bring along.
      own.draw(own.solve({ x, ry, ground: false, y: lift }), whole ? acting : { ...acting, hide: ['torso', 'hands'] });
    };
    // Skins repeat after four and hair colours after five, so the twenty styles show each pairing
    // of the two once. Ponytail, at index 13, gets the second skin and the fourth hair colour. The
    // lower body and the hands are left out, but the torso stays, because long hair needs
    // shoulders and a back to lie on.
    const hairLooks = hairStyles.map(
      (style, at): PersonLook => ({
        size: ['long', 'bob', 'waves', 'bun', 'ponytail', 'pigtails', 'braid'].includes(style) ? 'woman' : 'man',
        skin: [0xecb890, 0xf2c8aa, 0x9a6242, 0xd8a078][at % 4]!,
        hair: [style, [0x4a2a16, 0xd8a850, 0x1c1614, 0xb8452a, 0x6a6a70][at % 5]!],
        pieces: { hips: null, legs: null, feet: null, hands: null },
      }),
    );
    // Odd positions get a woman with long hair and even ones a man with short hair, so
    // neighbouring hats are tried over both lengths. The looks are made once, outside the page, so
    // that the lookup by object finds the same people again in each frame.
    const hatLooks = hatKinds.map(
      (kind, at): PersonLook => ({
        skin: 0xecb890,
        size: at % 2 ? 'woman' : 'man',
        hair: [at % 2 ? 'long' : 'short', 0x6a3a1c],
        hat: kind,
      }),
    );
    /** Nearer, each in another pose. */
    const close = (which: readonly number[]) =>
      each(which, (look, at) => {
        // Here look is a position in clothed, not a look itself.
        const own = person(clothed[look]!);
        // One pose for each of the four slots. A longer list of people would run past the end, and
        // the cast would hide that: the spread of undefined adds nothing, so the fifth would just
        // stand in the default stance.
        const pose = [
          { shR: [1.3, 0, 0.3], elR: [1.6, 0, 0] },
          { shL: [2.6, 0, 0.2] },
          {},
          { shL: [0.3, 0, 0.9], elL: [1.9, 0, 0] },
        ][at] as object;
        // The four slots come to x -0.9, -0.3, 0.3 and 0.9, and their moods are the second to the
        // fifth of the row, from happy to sad.
        own.draw(own.solve({ ...pose, x: (at - 1.5) * 0.6, ry: at % 2 ? 0.4 : -0.3 }), { mood: moodRow[at + 1]! });
      });
    // Hands on hips, at the mouth, behind the head, crossed; sitting, kneeling, bowing, reaching up.
    const hard = [
      {
        p: [0, 0.9, 0],
        yaw: 0.3,
        hL: [0.19, -0.1, 0.06],
        hR: [-0.19, -0.1, 0.06],
        eL: [1, 0, -0.4],
        eR: [-1, 0, -0.4],
      },
      { p: [0, 0.9, 0], yaw: -0.3, hR: [-0.04, 0.42, 0.17], hL: [0.1, 0.1, 0.2] },
      {
        p: [0, 0.88, 0],
        yaw: 0.3,
        hL: [0.09, 0.46, -0.1],
        hR: [-0.09, 0.46, -0.1],
        eL: [1, 0.4, 0.2],
        eR: [-1, 0.4, 0.2],
      },
      {
        p: [0, 0.9, 0],
        yaw: -0.3,
        hL: [-0.1, 0.1, 0.17],
        hR: [0.1, 0.06, 0.19],
        eL: [0.8, -0.6, 0.3],
        eR: [-0.8, -0.6, 0.3],
      },
      {
        p: [0, 0.5, 0],
        yaw: 0.6,
        fL: [0.1, -0.42, 0.42],
        fR: [-0.1, -0.42, 0.42],
        kL: [0.1, 1, 0.6],
        kR: [-0.1, 1, 0.6],
        hL: [0.1, -0.06, 0.34],
        hR: [-0.1, -0.06, 0.34],
      },
      {
        p: [0, 0.5, 0],
        yaw: -0.7,
        fL: [0.09, -0.42, 0.3],
        fR: [-0.09, -0.4, -0.38],
        kR: [0, -1, 0.5],
        hL: [0.15, 0.1, 0.35],
      },
      {
        p: [0, 0.86, 0],
        yaw: 0.8,
        lean: 0.25,
        sp: [0.8, 0, 0],
        hL: [0.2, -0.1, 0.3],
        hR: [-0.2, -0.1, 0.3],
        fLw: undefined,
      },
      { p: [0, 0.95, 0], yaw: -0.3, hL: [0.15, 0.8, 0.05], hR: [-0.15, 0.8, 0.05], nk: [-0.4, 0, 0] },
    ].map(({ fLw: _none, ...pose }: Record<string, unknown>) => pose);
    // Drawn once with the fixed numbers 1 to 13. Asking for strangers inside the page would hand
    // new objects to the lookup if stranger makes a fresh look per call, and so could build new
    // people in each frame.
    const passers = Array.from({ length: 13 }, (_, at) => stranger(at + 1));
    // The position in this list is the second at which a page shows. Each entry is a function, so
    // nothing is solved or drawn before its page comes up.
    const pages: (() => void)[] = [
      () =>
        each(heads, (look, row) =>
          each(moodRow, (mood, at) => bust(look, (at - 4.5) * 0.34, (2 - row) * 0.38, row % 2 ? -0.35 : 0.2, { mood })),
        ),
      () =>
        each(hairLooks, (look, at) =>
          bust(look, ((at % 10) - 4.5) * 0.36, at < 10 ? 0.36 : -0.5, at % 3 ? 0.5 : 2.4, { mood: 'calm' }, true),
        ),
      () =>
        each(clothed, (look, at) =>
          person(look).draw(person(look).solve({ x: (at - 6) * 0.62, ry: at % 2 ? 0.3 : -0.3 }), { mood: 'happy' }),
        ),
      () =>
        each(clothed, (look, at) =>
          person(look).draw(
            person(look).solve({ ...(poses[at % 5] as object), x: (at - 6) * 0.68, ry: at % 2 ? 0.5 : -0.4 }),
            { mood: moodRow[at % 10]! },
          ),
        ),
      () => each(hatLooks, (look, at) => bust(look, ((at % 13) - 6) * 0.36, at < 13 ? 0.3 : -0.38, 0.35, {}, false)),
      () =>
        each(gripNames, (grip: Grip, at) => {
          // There are more ways to hold a hand than heads may cover, so the heads repeat after
          // five.
          const own = person(heads[at % 5]!);
          own.draw(
            own.solve({
              p: [(at - gripNames.length / 2 + 0.5) * 0.62, 0.95, 0],
              hL: [0.2, 0.2, 0.3],
              hR: [-0.2, 0.24, 0.3],
              eL: [0.8, -0.6, 0],
              eR: [-0.8, -0.6, 0],
              wR: [0, 1.2, 0],
            }),
            { grips: grip },
          );
        }),
      () =>
        each(clothed, (look, at) =>
          person(look).draw(person(look).solve({ x: (at - 6) * 0.62, ry: Math.PI - 0.5 }), {}),
        ),
      () => close([0, 1, 2, 3]),
      () => close([7, 11, 5, 6]),
      () =>
        each(passers, (look, at) => {
          const own = person(look);
          own.draw(own.solve({ x: ((at % 13) - 6) * 0.62, z: at < 13 ? 0 : -0.1, ry: at % 2 ? 0.35 : -0.35 }), {
            mood: moodRow[at % 10]!,
          });
        }),
      () =>
        each(hard, (pose, at) => {
          // The inner list pairs each of the eight hard poses with an outfit by its index in
          // clothed, so both lists must stay equally long.
          const own = person(clothed[[0, 1, 3, 7, 10, 6, 4, 12][at]!]!);
          // Of the pose's own place only the height survives. The sitting pose, at index 4, keeps
          // its 0.5 and moves to x 0.425, so poses can be written as if each stood alone in the
          // middle.
          own.draw(own.solve({ ...pose, p: [(at - 3.5) * 0.85, (pose.p as number[])[1]!, 0] } as AnyPose), {
            mood: 'happy',
          });
        }),
    ];
    // Matched to the pages by position. Pages of busts are aimed at height 0 or close to it,
    // because bust moves heads there, while standing people are aimed at around their middle,
    // 0.95.
    const cameras = [
      { eye: [0, 0, 8], at: [0, 0, 0], fov: 14 },
      { eye: [0, -0.1, 8], at: [0, -0.1, 0], fov: 14.5 },
      { eye: [0, 1.5, 18], at: [0, 0.95, 0], fov: 14.5 },
      { eye: [0, 1.9, 18], at: [0, 0.95, 0], fov: 16 },
      { eye: [0, 0, 9], at: [0, 0, 0], fov: 18.5 },
      { eye: [0, 1.4, 14], at: [0, 1.15, 0], fov: 12 },
      { eye: [0, 1.5, 18], at: [0, 0.95, 0], fov: 14.5 },
      { eye: [0, 1.4, 5], at: [0, 1.3, 0], fov: 16 },
      { eye: [0, 1.4, 5], at: [0, 1.3, 0], fov: 16 },
      { eye: [0, 1.5, 18], at: [0, 0.95, 0], fov: 14.5 },
      { eye: [0, 1.5, 12], at: [0, 0.95, 0], fov: 18 },
    ];
    return {
      warm() {},
      render(time) {
        // Second 3.7 shows page 3. The upper limit keeps the last page up when the time reaches
        // the full duration, 11. There is no lower limit, so the time must not be negative.
        const page = Math.min(pages.length - 1, Math.floor(time));
        // The frame must be begun before the page runs, since the page draws into it, and the
        // count of polygons is read after both.
        r.begin(light, cameras[page]!);
        pages[page]!();
        return { polys: r.polys };
      },
    };
  },
};
