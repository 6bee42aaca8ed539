/*
 * Models a head out of tubes, rods, balls and boxes, added to geometry batches that are sorted by
 * material. buildHead is the way in: it gathers the look, the kin and the batches into one Face,
 * shapes the skull and its features, and then puts on the hat, whose answer decides whether hair
 * is made at all. Places are measured from the head's joint, with y up and the face towards +z.
 * Nothing is returned; the result is what has been added to the batches.
 */
import type { Look } from '../rules/types.ts';
import { type Batches, type Colour, type Geo, mix, type P3, type Rgb, type Ring, rgb, shade } from './geo.ts';

/** The head's middle, above its joint. */
const cy = 0.165;

/**
 * The place in this list is the number in look.cut, from 0 for bald to 8 for the fringe, so a new
 * cut belongs at the end.
 */
const haircuts: readonly ((hair: Geo, col: Colour) => void)[] = [
  () => {},
  // Short.
  (hair, col) => cap(hair, col, 0.122, -0.02),
  // Unruly.
  (hair, col) => {
    cap(hair, col, 0.12, -0.02);
    for (let at = 0; at < 26; at++) {
      // Turning by 2.4 radians, close to the golden angle, scatters the tufts without visible
      // rows. From first to last they climb from 0.05 to 0.137 above the middle while the circle
      // shrinks from 0.112 to 0.045.
      const turn = at * 2.4;
      const up = 0.05 + (at / 26) * 0.09;
      const r = 0.112 * Math.cos((at / 26) * 1.2);
      const from: P3 = [Math.sin(turn) * r, cy + up, Math.cos(turn) * r - 0.015];
      hair.rod(from, [from[0] * 1.16 + 0.012, from[1] + 0.034, from[2] * 1.16 + 0.012], 0.03, 0.012, {
        segs: 5,
        col: shade(col, 0.85 + (at % 3) * 0.12),
      });
    }
  },
  // To the shoulders, combed back.
  (hair, col) => {
    cap(hair, col, 0.123, -0.02);
    // A ring gives its centre as x, y and z, then its radius sideways and front to back. The tubes
    // here list their rings from the lowest to the highest.
    hair.tube(
      [
        [0, cy - 0.2, -0.07, 0.09, 0.035],
        [0, cy - 0.08, -0.07, 0.118, 0.062],
        [0, cy + 0.05, -0.04, 0.118, 0.09],
      ],
      { segs: 10, col },
    );
  },
  // Long and loose.
  (hair, col) => {
    cap(hair, col, 0.125, -0.015);
    hair.tube(
      [
        [0, cy - 0.36, -0.085, 0.07, 0.025],
        [0, cy - 0.2, -0.08, 0.125, 0.05],
        [0, cy - 0.04, -0.055, 0.132, 0.08],
        [0, cy + 0.06, -0.03, 0.124, 0.098],
      ],
      { segs: 12, col },
    );
    for (const side of [1, -1])
      hair.line(
        [
          [side * 0.1, cy + 0.08, 0.06],
          [side * 0.122, cy - 0.04, 0.055],
          [side * 0.118, cy - 0.2, 0.035],
        ],
        0.03,
        0.012,
        { segs: 6, col: shade(col, 1.08) },
      );
  },
  // A wreath around a bald top.
  (hair, col) => {
    // No cap here: the tube ends 0.045 above the middle and leaves the crown bare.
    hair.tube(
      [
        [0, cy - 0.06, -0.035, 0.1, 0.09],
        [0, cy + 0.0, -0.025, 0.123, 0.108],
        [0, cy + 0.045, -0.025, 0.115, 0.1],
      ],
      { segs: 12, col },
    );
  },
  // A tail.
  (hair, col) => {
    cap(hair, col, 0.122, -0.018);
    hair.ball(0, cy + 0.06, -0.135, 0.035, 0.035, 0.035, { segs: 7, rows: 5, col: '#a8342a' });
    hair.line(
      [
        [0, cy + 0.06, -0.14],
        [0, cy - 0.03, -0.2],
        [0, cy - 0.2, -0.18],
      ],
      0.045,
      0.012,
      { segs: 7, col },
    );
  },
  // Plaits around the head, or a knot.
  (hair, col) => {
    cap(hair, col, 0.122, -0.018);
    // The ring of balls tilts: 0.087 above the middle at the brow, about 0.063 at the back.
    for (let at = 0; at < 15; at++) {
      const turn = (at / 15) * Math.PI * 2;
      hair.ball(
        Math.sin(turn) * 0.112,
        cy + 0.075 + Math.cos(turn) * 0.012,
        Math.cos(turn) * 0.115 - 0.005,
        0.031,
        0.026,
        0.031,
        { segs: 6, rows: 4, col: shade(col, at % 2 ? 1.1 : 0.9) },
      );
    }
    hair.ball(0, cy + 0.1, -0.1, 0.05, 0.046, 0.046, { segs: 8, rows: 6, col });
  },
  // Cut straight, with a fringe.
  (hair, col) => {
    cap(hair, col, 0.126, -0.005);
    hair.tube(
      [
        [0, cy - 0.085, -0.03, 0.135, 0.1],
        [0, cy - 0.02, -0.03, 0.137, 0.105],
        [0, cy + 0.07, -0.02, 0.122, 0.11],
      ],
      { segs: 12, col },
    );
    // Seven strands, the outer ones set back by up to 0.024 to follow the brow. The bit test also
    // works below zero, where a remainder would give -1.
    for (let at = -3; at <= 3; at++)
      hair.rod([at * 0.028, cy + 0.1, 0.085], [at * 0.032, cy + 0.042, 0.116 - Math.abs(at) * 0.008], 0.021, 0.014, {
        segs: 5,
        col: shade(col, 0.95 + (at & 1) * 0.1),
      });
  },
];

/** Hair over the skull: high at the brow and low in the neck. */
function cap(hair: Geo, col: Colour, r: number, back: number): void {
  const rings: Ring[] = [];
  for (let at = 0; at <= 6; at++) {
    // The angle runs from 0.42 to a right angle, so the rim lies 0.077 above the middle, clear of
    // the face, and the rings narrow towards nothing at 0.152.
    const turn = 0.42 + (at / 6) * (Math.PI / 2 - 0.42);
    const y = cy + 0.026 + Math.sin(turn) * 0.126;
    // A power below 1 swells the curve: half the width becomes 0.57, which makes a fuller dome
    // than a plain circle.
    const wide = Math.cos(turn) ** 0.8 * r;
    rings.push([0, y, back + 0.004, wide * 1.02, wide * 1.03]);
  }
  hair.tube(rings, { segs: 14, col });
  // The back of the head down to the neck. It ignores r and back, so it is the same under each cut
  // that uses the cap.
  hair.tube(
    [
      [0, cy - 0.075, -0.052, 0.07, 0.055],
      [0, cy, -0.042, 0.108, 0.083],
      [0, cy + 0.08, -0.03, 0.116, 0.1],
    ],
    { segs: 12, col },
  );
}

/**
 * Kind 1 is stubble alone, 2 a moustache with a tuft on the chin, 3 and 4 are full beards of two
 * lengths, and 5 and above add two plaits.
 */
function beards(hair: Geo, kind: number, col: Colour): void {
  if (kind === 0) return;
  const moustache = () => {
    for (const side of [1, -1])
      hair.line(
        [
          [0, cy - 0.052, 0.122],
          [side * 0.034, cy - 0.058, 0.113],
          [side * 0.058, cy - 0.075, 0.094],
        ],
        0.014,
        0.005,
        { segs: 5, col: shade(col, 1.06) },
      );
  };
  if (kind === 1) {
    // Stubble: a shadow on the jaw.
    hair.tube(
      [
        [0, cy - 0.128, 0.028, 0.05, 0.056],
        [0, cy - 0.098, 0.024, 0.079, 0.083],
        [0, cy - 0.062, 0.016, 0.0895, 0.095],
      ],
      { segs: 12, col: mix(col, '#c89878', 0.55) },
    );
    return;
  }
  moustache();
  if (kind === 2) {
    hair.tube(
      [
        [0, cy - 0.19, 0.085, 0.005, 0.005],
        [0, cy - 0.135, 0.08, 0.036, 0.032],
        [0, cy - 0.095, 0.085, 0.04, 0.03],
      ],
      { segs: 8, col },
    );
    return;
  }
  // The second ring hangs at 0.72 of the length: 0.144 for kind 3, still below the next ring at
  // 0.12. A length under 0.167 would cross them.
  const down = kind === 3 ? 0.2 : kind === 4 ? 0.32 : 0.3;
  hair.tube(
    [
      [0, cy - down, 0.075, 0.012, 0.01],
      [0, cy - down * 0.72, 0.07, 0.062, 0.04],
      [0, cy - 0.12, 0.04, 0.096, 0.083],
      [0, cy - 0.075, 0.02, 0.106, 0.096],
      [0, cy - 0.03, 0.0, 0.108, 0.088],
    ],
    { segs: 13, col },
  );
  if (kind < 5) return;
  // Here side is the offset itself, not just a sign.
  for (const side of [-0.045, 0.045]) {
    hair.line(
      [
        [side, cy - 0.2, 0.09],
        [side * 1.1, cy - 0.3, 0.1],
        [side, cy - 0.4, 0.085],
      ],
      0.03,
      0.012,
      { segs: 6, col: shade(col, 1.08) },
    );
    hair.ball(side * 1.08, cy - 0.33, 0.097, 0.02, 0.014, 0.02, { segs: 6, rows: 4, col: '#d8a83a' });
  }
}

/**
 * Called with the head's own material, so a golem gets ears of rock. Pointed ears end 0.16 from
 * the middle for an elf and 0.25 for a goblin.
 */
function ears(skin: Geo, kin: string, col: Colour): void {
  for (const side of [1, -1]) {
    if (kin === 'elf' || kin === 'goblin') {
      const far = kin === 'elf' ? 0.06 : 0.15;
      skin.rod([side * 0.094, cy - 0.006, 0.004], [side * (0.1 + far), cy + 0.052, -0.03], 0.03, 0.003, {
        segs: 6,
        col,
      });
    } else skin.ball(side * 0.106, cy - 0.004, 0, 0.014, 0.03, 0.022, { segs: 6, rows: 5, col: shade(col, 0.94) });
  }
}

/**
 * What each hat maker receives. The batches come along for hats of another material, such as
 * leather hoods, and the id because one maker may serve several hats.
 */
interface Hat {
  on: Batches;
  metal: Geo;
  cloth: Geo;
  id: string;
  tint: Colour;
}
/**
 * Only the two lower rings follow low, so it has to stay under 0.08 or the second would rise past
 * the third at 0.13.
 */
const bowl = (geo: Geo, col: Colour, r = 0.135, low = 0.03) =>
  geo.tube(
    [
      [0, cy + low, -0.01, r, r],
      [0, cy + low + 0.05, -0.01, r * 0.98, r * 0.98],
      [0, cy + 0.13, -0.01, r * 0.72, r * 0.72],
      [0, cy + 0.165, -0.01, 0.02, 0.02],
    ],
    { segs: 14, col },
  );

/**
 * Serves each id that contains hood or scarf. Just scarf_hood is cloth; the others go to leather,
 * in the wearer's tint unless it is hood_shadow.
 */
function hood({ on, cloth, id, tint }: Hat): void {
  const col = id === 'scarf_hood' ? '#b8343a' : id === 'hood_shadow' ? '#262630' : tint;
  const hood = id === 'scarf_hood' ? cloth : on.of('leather');
  hood.tube(
    [
      [0, cy - 0.15, -0.02, 0.14, 0.12],
      [0, cy - 0.06, -0.045, 0.138, 0.105],
      [0, cy + 0.07, -0.04, 0.142, 0.118],
      [0, cy + 0.145, -0.035, 0.09, 0.09],
      [0, cy + 0.17, -0.07, 0.01, 0.01],
    ],
    { segs: 14, col },
  );
}
function pot({ metal }: Hat): void {
  bowl(metal, '#6a6e76', 0.138, 0.04);
  for (const side of [1, -1])
    metal.line(
      [
        [side * 0.13, cy + 0.1, 0.03],
        [side * 0.18, cy + 0.1, 0],
        [side * 0.13, cy + 0.1, -0.04],
      ],
      0.011,
      0.011,
      { segs: 5, col: '#3a3a40' },
    );
}
/**
 * Takes the ids that begin with helmet, apart from helmet_pot, which has its own entry.
 */
function helmet({ on, metal, id }: Hat): void {
  const col = id === 'helmet_karn' ? '#a8846a' : '#a0a4ae';
  bowl(metal, col, 0.137, 0.0);
  metal.box([-0.012, cy - 0.04, 0.118], [0.012, cy + 0.08, 0.137], shade(col, 0.8));
  // The band is 0.005 wider than the bowl, so the two surfaces do not coincide.
  metal.tube(
    [
      [0, cy - 0.005, -0.01, 0.142, 0.142],
      [0, cy + 0.02, -0.01, 0.142, 0.142],
    ],
    { segs: 14, col: '#c8a04a' },
  );
  if (id === 'helmet_horn')
    metal.line(
      [
        [0.12, cy + 0.08, 0],
        [0.2, cy + 0.12, 0.01],
        [0.22, cy + 0.22, 0.03],
      ],
      0.03,
      0.003,
      { segs: 7, col: '#e8dcc0' },
    );
  if (id === 'helmet_karn')
    on.of('cloth').rod([0, cy + 0.15, -0.01], [0, cy + 0.28, -0.08], 0.02, 0.045, { col: '#c8482a' });
}
function wizardHat({ cloth, id }: Hat): void {
  const col = id === 'mage' ? '#5a4a7a' : '#3a4a7a';
  cloth.tube(
    [
      [0, cy + 0.062, -0.01, 0.235, 0.235],
      [0, cy + 0.078, -0.01, 0.225, 0.225],
    ],
    { segs: 16, col },
  );
  // The upper rings shift sideways and back, which bends the tip.
  cloth.tube(
    [
      [0, cy + 0.07, -0.01, 0.128, 0.128],
      [0, cy + 0.2, -0.015, 0.082, 0.082],
      [0.01, cy + 0.32, -0.04, 0.04, 0.04],
      [0.03, cy + 0.4, -0.085, 0.004, 0.004],
    ],
    { segs: 12, col },
  );
  cloth.tube(
    [
      [0, cy + 0.078, -0.01, 0.131, 0.131],
      [0, cy + 0.108, -0.01, 0.122, 0.122],
    ],
    { segs: 12, col: '#d8b04a' },
  );
}
/** Over the hair, and tied under the chin. */
function kerchief({ cloth, tint }: Hat): void {
  const col = mix(tint, '#f0e4d0', 0.45);
  cloth.tube(
    [
      [0, cy - 0.15, -0.075, 0.09, 0.05],
      [0, cy - 0.06, -0.05, 0.126, 0.09],
      [0, cy + 0.05, -0.034, 0.131, 0.112],
      [0, cy + 0.115, -0.022, 0.1, 0.108],
      [0, cy + 0.152, -0.02, 0.03, 0.04],
    ],
    { segs: 14, col },
  );
  // Both ties end at x = 0, 0.15 below the middle, where the loose ends of the knot begin.
  for (const side of [1, -1]) {
    cloth.line(
      [
        [side * 0.113, cy + 0.04, 0.03],
        [side * 0.105, cy - 0.05, 0.042],
        [side * 0.062, cy - 0.125, 0.05],
        [0, cy - 0.15, 0.066],
      ],
      0.028,
      0.014,
      { segs: 6, col: shade(col, 0.94) },
    );
    cloth.rod([0, cy - 0.15, 0.074], [side * 0.042, cy - 0.2, 0.09], 0.012, 0.018, { segs: 5, col });
  }
}
function notaryHat({ cloth }: Hat): void {
  cloth.tube(
    [
      [0, cy + 0.075, -0.01, 0.19, 0.19],
      [0, cy + 0.09, -0.01, 0.19, 0.19],
    ],
    { segs: 16, col: '#1e1c22' },
  );
  cloth.tube(
    [
      [0, cy + 0.08, -0.01, 0.122, 0.122],
      [0, cy + 0.26, -0.01, 0.13, 0.13],
    ],
    { segs: 14, col: '#26242c' },
  );
  cloth.tube(
    [
      [0, cy + 0.09, -0.01, 0.125, 0.125],
      [0, cy + 0.125, -0.01, 0.126, 0.126],
    ],
    { segs: 14, col: '#8a2a2a' },
  );
}
/**
 * Gold goes to the metal batch; the paper crown shares the shape but goes to cloth.
 */
function crown({ metal, cloth, id }: Hat): void {
  const col = id === 'crown' ? '#e0b040' : '#f0e4b0';
  const gold = id === 'crown' ? metal : cloth;
  gold.tube(
    [
      [0, cy + 0.075, -0.01, 0.126, 0.126],
      [0, cy + 0.11, -0.01, 0.13, 0.13],
    ],
    { segs: 14, col },
  );
  for (let at = 0; at < 7; at++) {
    const turn = (at / 7) * Math.PI * 2;
    // The points start 0.01 below the rim, so no gap shows, and lean out from 0.126 to 0.135.
    gold.rod(
      [Math.sin(turn) * 0.126, cy + 0.1, Math.cos(turn) * 0.126 - 0.01],
      [Math.sin(turn) * 0.135, cy + 0.17, Math.cos(turn) * 0.135 - 0.01],
      0.024,
      0.003,
      { segs: 4, col },
    );
  }
}
function chefHat({ cloth }: Hat): void {
  cloth.tube(
    [
      [0, cy + 0.07, -0.01, 0.122, 0.122],
      [0, cy + 0.14, -0.01, 0.122, 0.122],
      [0, cy + 0.16, -0.01, 0.165, 0.165],
      [0, cy + 0.24, -0.01, 0.15, 0.15],
      [0, cy + 0.27, -0.01, 0.05, 0.05],
    ],
    { segs: 14, col: '#f4f0e6' },
  );
}
function feather({ cloth }: Hat): void {
  cloth.tube(
    [
      [0, cy + 0.08, 0, 0.17, 0.19],
      [0, cy + 0.1, 0, 0.12, 0.13],
      [0, cy + 0.17, 0, 0.07, 0.1],
    ],
    { segs: 12, col: '#3a6a3a' },
  );
  cloth.line(
    [
      [0.09, cy + 0.1, 0],
      [0.14, cy + 0.25, -0.06],
      [0.12, cy + 0.36, -0.16],
    ],
    0.018,
    0.003,
    { segs: 4, col: '#d83a2a' },
  );
}
function flower({ cloth }: Hat): void {
  cloth.ball(0.1, cy + 0.1, 0.04, 0.035, 0.035, 0.02, { segs: 7, rows: 4, col: '#f0a0b8' });
}

/** Hats that leave no room for hair, and those that sit on it. */
const covering: Readonly<Record<string, (hat: Hat) => void>> = {
  helmet_pot: pot,
  hat_mage: wizardHat,
  mage: wizardHat,
  hat_notary: notaryHat,
  kerchief,
};
/**
 * Hats looked up here leave the hair in place. An id that matches nothing draws nothing and hides
 * nothing.
 */
const sitting: Readonly<Record<string, (hat: Hat) => void>> = {
  crown_paper: crown,
  crown,
  chef: chefHat,
  feather,
  flower,
};

/** Tells whether the hat hides the hair. */
function hats(on: Batches, id: string, tint: Colour): boolean {
  const hat: Hat = { on, metal: on.of('metal'), cloth: on.of('cloth'), id, tint };
  // The order matters: hoods go by part of the name, then exact ids, and only then the helmet
  // prefix, or helmet_pot would become an ordinary helmet.
  const cover = /hood|scarf/.test(id) ? hood : (covering[id] ?? (id.startsWith('helmet') ? helmet : undefined));
  (cover ?? sitting[id])?.(hat);
  return cover !== undefined;
}

const dark: Colour = '#1a1210';

interface Face {
  on: Batches;
  skin: Geo;
  hair: Geo;
  /** Of what the head is made: stone has no skin. */
  surface: Geo;
  look: Look;
  kin: string;
  col: Rgb;
  isStone: boolean;
  isMute: boolean;
}

function bareSkull(skin: Geo): void {
  const bone: Colour = '#ddd4b8';
  skin.tube(
    [
      [0, cy - 0.12, 0.035, 0.045, 0.045],
      [0, cy - 0.06, 0.025, 0.066, 0.07],
      [0, cy + 0.02, 0, 0.1, 0.108],
      [0, cy + 0.08, -0.005, 0.1, 0.108],
      [0, cy + 0.13, -0.01, 0.03, 0.04],
    ],
    { segs: 12, col: bone },
  );
  // The sockets are dark balls, not holes: they reach z 0.111, just past the bone's 0.108.
  for (const side of [1, -1])
    skin.ball(side * 0.038, cy + 0.02, 0.093, 0.027, 0.03, 0.018, { segs: 8, rows: 5, col: dark });
  skin.tube(
    [
      [0, cy - 0.045, 0.1, 0.014, 0.01],
      [0, cy - 0.01, 0.105, 0.003, 0.006],
    ],
    { segs: 5, col: dark },
  );
  skin.box([-0.04, cy - 0.09, 0.075], [0.04, cy - 0.082, 0.092], dark);
}

function headShape({ surface, look, kin, col }: Face): void {
  // The neck runs from 0.03 below the joint up into the head, so no gap opens beneath the jaw.
  surface.tube(
    [
      [0, -0.03, -0.01, 0.052, 0.05],
      [0, cy - 0.06, 0, 0.05, 0.05],
    ],
    { segs: 10, col: shade(col, 0.86) },
  );
  const jaw = kin === 'ogre' || kin === 'troll' || kin === 'dwarf' ? 1.2 : look.sex === 'f' ? 0.86 : 1;
  // The jaw factor works fully on the two lowest rings and by half on the third: 1.2 gives 1.1
  // there, or 0.091 instead of 0.083. Above that each skull is alike.
  surface.tube(
    [
      [0, cy - 0.13, 0.034, 0.026 * jaw, 0.03],
      [0, cy - 0.112, 0.028, 0.055 * jaw, 0.06],
      [0, cy - 0.066, 0.016, 0.083 * (0.5 + jaw * 0.5), 0.09],
      [0, cy - 0.01, 0.004, 0.101, 0.106],
      [0, cy + 0.05, -0.004, 0.106, 0.112],
      [0, cy + 0.1, -0.008, 0.088, 0.096],
      [0, cy + 0.132, -0.01, 0.045, 0.05],
      [0, cy + 0.14, -0.01, 0.004, 0.004],
    ],
    { segs: 14, col },
  );
}

function noseAndCheeks({ skin, surface, look, kin, col, isMute, isStone }: Face): void {
  if (!isMute && !isStone)
    for (const side of [1, -1])
      skin.ball(side * 0.05, cy - 0.034, 0.078, 0.028, 0.02, 0.0125, {
        segs: 7,
        rows: 5,
        col: mix(col, '#d8705a', kin === 'goblin' ? 0.05 : 0.22),
      });
  // A kin in the table overrides sex. The tip lies at 0.112 + 0.019 * nose: 0.158 for a goblin,
  // 0.133 for a man of a kin not listed.
  const nose =
    { goblin: 2.4, dwarf: 1.5, ogre: 1.4, troll: 1.5, mute: 0.4, golem: 0.8, elf: 0.85 }[kin] ??
    (look.sex === 'f' ? 0.85 : 1.1);
  surface.line(
    [
      [0, cy + 0.026, 0.104],
      [0, cy - 0.02, 0.112 + 0.019 * nose],
      [0, cy - 0.032, 0.106 + 0.006 * nose],
    ],
    0.01 + 0.002 * nose,
    0.013 + 0.005 * nose,
    { segs: 7, col: mix(col, '#d87a5a', isMute || isStone ? 0 : 0.12) },
  );
}

function mouth({ skin, look, kin, col, isStone }: Face): void {
  const lips: Colour = look.sex === 'f' && look.face !== 'old' ? mix(col, '#b8343a', 0.6) : mix(col, '#7a3428', 0.5);
  const curve = kin === 'ogre' || kin === 'goblin' ? 1.5 : 1;
  // The corners sit 0.007 above the middle, a faint smile. Only they move with curve, from 0.03
  // out to 0.045.
  skin.line(
    [
      [-0.03 * curve, cy - 0.073, 0.094],
      [-0.012, cy - 0.08, 0.104],
      [0.012, cy - 0.08, 0.104],
      [0.03 * curve, cy - 0.073, 0.094],
    ],
    0.007,
    0.007,
    { segs: 5, col: isStone ? dark : lips },
  );
  if (kin === 'ogre' || kin === 'troll')
    for (const side of [1, -1])
      skin.rod([side * 0.026, cy - 0.084, 0.1], [side * 0.03, cy - 0.05, 0.112], 0.009, 0.002, {
        segs: 5,
        col: '#f0e6c8',
      });
}

/** White, colour and a spark. */
function eye({ on, skin, look, kin, col }: Face, side: number, [x, y, z]: P3): void {
  const wide = kin === 'goblin' ? 1.4 : kin === 'ogre' ? 0.75 : look.sex === 'f' ? 1.08 : 0.98;
  // Each layer reaches a little further forward than the one before, or it would be buried: lid z
  // + 0.012, white 0.016, iris 0.0175, pupil 0.0186, spark 0.0196.
  skin.ball(x, y, z - 0.002, 0.026 * wide, 0.019 * wide, 0.014, { segs: 9, rows: 6, col: shade(col, 0.8) });
  on.of('plain').ball(x, y, z + 0.004, 0.021 * wide, 0.0145 * wide, 0.012, {
    segs: 9,
    rows: 6,
    col: kin === 'goblin' ? '#f0e08a' : '#f4f0e8',
  });
  on.of('plain').ball(x - side * 0.002, y, z + 0.012, 0.0105 * wide, 0.0118 * wide, 0.0055, {
    segs: 8,
    rows: 5,
    col: look.eyes ?? '#4a3420',
  });
  on.of('plain').ball(x - side * 0.002, y, z + 0.0156, 0.0056 * wide, 0.0062 * wide, 0.003, {
    segs: 6,
    rows: 4,
    col: '#0c0a0a',
  });
  // The spark is not mirrored: light falls on both eyes from the same side.
  on.of('plain').ball(x + 0.003, y + 0.004, z + 0.0182, 0.0024, 0.0024, 0.0014, { segs: 4, rows: 3, col: '#ffffff' });
  if (look.sex === 'f')
    skin.line(
      [
        [x - 0.022, y + 0.008, z + 0.006],
        [x, y + 0.0155 * wide, z + 0.012],
        [x + 0.022, y + 0.008, z + 0.006],
      ],
      0.0035,
      0.0035,
      { segs: 4, col: dark },
    );
}
function eyebrow({ hair, look, kin }: Face, side: number): void {
  // Brows take the hair's colour, darkened, and the same brown when none is given. They are drawn
  // even when a hat hides the hair.
  const brow = shade(look.hair ?? '#3a2414', 0.75);
  const heavy = look.sex === 'f' ? 0.006 : kin === 'dwarf' ? 0.014 : 0.0095;
  hair.line(
    [
      [side * 0.018, cy + 0.044, 0.108],
      [side * 0.042, cy + 0.052, 0.105],
      [side * 0.066, cy + 0.041, 0.088],
    ],
    heavy,
    heavy * 0.5,
    { segs: 5, col: brow },
  );
}
function eyes(face: Face): void {
  const { on, isMute, isStone } = face;
  for (const side of [1, -1]) {
    const [x, y, z] = [side * 0.041, cy + 0.014, 0.094];
    // The silent ones have pale lights.
    if (isMute || isStone) {
      on.of('plain').ball(x, y, z + 0.005, 0.018, 0.011, 0.01, {
        segs: 8,
        rows: 5,
        col: isStone ? '#f0a040' : '#cfe6f4',
      });
      continue;
    }
    eye(face, side, [x, y, z]);
    eyebrow(face, side);
  }
}

/** What eighty years of laughing and scolding leave. */
function folds({ skin, col }: Face): void {
  const crease = shade(col, 0.72);
  const draw = (line: readonly P3[], r = 0.0028) => skin.line(line, r, r * 0.5, { segs: 4, col: crease });
  for (const [y, half] of [
    [0.07, 0.036],
    [0.085, 0.028],
  ] as const)
    draw([
      [-half, cy + y, 0.099],
      [0, cy + y + 0.004, 0.108],
      [half, cy + y, 0.099],
    ]);
  for (const side of [1, -1]) {
    draw(
      [
        [side * 0.021, cy - 0.03, 0.107],
        [side * 0.04, cy - 0.058, 0.098],
        [side * 0.043, cy - 0.086, 0.084],
      ],
      0.0036,
    );
    draw([
      [side * 0.026, cy - 0.006, 0.106],
      [side * 0.044, cy - 0.012, 0.101],
      [side * 0.06, cy - 0.004, 0.091],
    ]);
    // Three lines fan out from the corner of the eye: measured from its middle, the top one climbs
    // from 0.0048 to 0.0168 and the lowest sinks from -0.004 to -0.014.
    for (const up of [0.012, 0, -0.01])
      draw([
        [side * 0.07, cy + 0.014 + up * 0.4, 0.084],
        [side * 0.086, cy + 0.014 + up * 1.4, 0.066],
      ]);
    skin.ball(side * 0.052, cy - 0.088, 0.058, 0.026, 0.024, 0.02, { segs: 7, rows: 5, col: shade(col, 0.95) });
  }
}

function tattoos(skin: Geo, look: Look): void {
  // Three stripes on the +x cheek. Each is lower and further back than the last, to stay on the
  // curve of the face.
  if (look.tattoo === 'kinmark')
    for (let at = 0; at < 3; at++)
      skin.line(
        [
          [0.03 + at * 0.014, cy - 0.028 - at * 0.01, 0.1 - at * 0.009],
          [0.074 + at * 0.006, cy - 0.012 - at * 0.014, 0.069 - at * 0.006],
        ],
        0.0042,
        0.002,
        { segs: 4, col: '#2e7a4a' },
      );
  // The two strokes cross on the -x cheek. A tattoo of another name draws nothing.
  if (look.tattoo === 'brand') {
    skin.rod([-0.046, cy - 0.02, 0.0925], [-0.066, cy - 0.052, 0.078], 0.0056, 0.0056, { segs: 4, col: '#3a2230' });
    skin.rod([-0.07, cy - 0.024, 0.078], [-0.044, cy - 0.05, 0.091], 0.0056, 0.0056, { segs: 4, col: '#3a2230' });
  }
}

export function buildHead(on: Batches, look: Look, kin: string, hatId: string | undefined): void {
  const skin = on.of('skin');
  const hair = on.of('fur');
  // A skeleton shows a worn hat only; look.hat, hair and beard are not considered for it.
  if (look.kind === 'skeleton') {
    bareSkull(skin);
    if (hatId) hats(on, hatId, look.tint ?? '#5a5a60');
    return;
  }
  const isStone = kin === 'golem';
  const isMute = kin === 'mute';
  // The golem's head, nose and ears go to rock; mouth and tattoos still go to skin.
  const surface = isStone ? on.of('rock') : skin;
  const col = rgb(look.skin ?? '#e0b896');
  const face: Face = { on, skin, hair, surface, look, kin, col, isStone, isMute };
  headShape(face);
  noseAndCheeks(face);
  if (!isMute) mouth(face);
  eyes(face);
  ears(surface, kin, col);
  if (look.face === 'old') folds(face);
  tattoos(skin, look);
  // What is worn goes before the hat that belongs to the look.
  const hat = hatId ?? look.hat;
  const hidesHair = hat ? hats(on, hat, look.tint ?? '#5a4a38') : false;
  if (!isStone && !isMute) {
    // Without a cut, goblins and ogres are bald and others get the short cap. A number outside the
    // list gives no hair.
    if (!hidesHair)
      haircuts[look.cut ?? (kin === 'goblin' || kin === 'ogre' ? 0 : 1)]?.(hair, rgb(look.hair ?? '#3a2414'));
    // Beards stay even when the hat hides the hair, and a look without one counts as kind 0.
    beards(hair, look.beard ?? 0, rgb(look.hair ?? '#3a2414'));
  }
}
