// All there is of the cast, a page for each second:
//   node tools/film.mjs app/js/films/mercenaries/kit/specimen/cast.ts sheet.png --every 1
import type { Film } from '#kits/films/film-player.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Camera, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { GlimmetCast as cast } from '../cast.ts';
import { EYEWEAR, HATS } from '../cast-hats.ts';
import { GlimmetPose as pose } from '../cast-pose.ts';
import {
  type Actor,
  type CastFace,
  type CastId,
  type CastParts,
  classes,
  type PoseRecord,
  type Team,
} from '../types.ts';

/**
 * The pages below place figures at (at - 4.5) * 0.8, which centres a row of ten: the first stands
 * at -3.6 and the last at 3.6, inside the 4.6 that the lens shows to each side. Another number of
 * figures needs another offset.
 */
const everybody: readonly CastId[] = [...classes, 'man'];
const light = {
  sunDir: [-0.45, -0.7, -0.75],
  sunColor: [0.95, 0.9, 0.8],
  ambTop: [0.5, 0.52, 0.58],
  ambBottom: [0.3, 0.27, 0.25],
  clear: [0.52, 0.56, 0.58],
};
const paper = { clear: [0.94, 0.92, 0.88] };
/** From far away; `half` metres can be seen to each side. */
const lens = (height: number, half: number): Camera => ({
  eye: [0, height, 30],
  at: [0, height, 0],
  fov: (2 * Math.atan((half * 9) / 16 / 30) * 180) / Math.PI,
  near: 5,
  far: 60,
});

interface Page {
  camera: Camera;
  /**
   * Black figures on pale paper: the film swaps the light for this flag, while the page itself has
   * to swap the colours.
   */
  isOutline?: boolean;
  draw(parts: CastParts, r: Renderer, t: number): void;
}

/**
 * `turn` is the yaw of every figure in the row, so 0 shows them from the front and a quarter turn
 * from the side.
 */
const row = (team: Team, turn: number, isOutline = false): Page => ({
  camera: lens(1.12, 4.6),
  isOutline,
  draw(parts, r) {
    everybody.forEach((cls, at) => {
      // Solved anew for each picture; the pose depends on nothing but the place in the row and the
      // turn.
      const bones = cast.solve(cls, pose.stand(cls, (at - 4.5) * 0.8, 0, turn));
      const black = {
        // Stands in for the renderer and passes on mesh and matrix alone. Whatever look the cast
        // asks for is dropped in favour of one flat near-black, so that the silhouette is all one
        // sees.
        draw: (mesh: Mesh, matrix?: ArrayLike<number> | null) => r.draw(mesh, matrix, { flat: [0.05, 0.05, 0.06, 1] }),
      };
      cast.draw(isOutline ? black : r, parts, { cls, team }, bones);
    });
  },
});

/**
 * One plain face, nine mouths, five pairs of eyes, four brows and two mixtures make 21, which
 * fills three rows of seven. More of them start a fourth row, for which the grid and its camera
 * have to be changed.
 */
const words: readonly CastFace[] = [
  {},
  ...(['shut', 'open', 'grin', 'smile', 'o', 'frown', 'scream', 'teeth', 'smirk'] as const).map((mouth) => ({
    mouth,
    open: mouth === 'scream' ? 1 : mouth === 'open' ? 0.7 : 0.15,
  })),
  ...(['half', 'wide', 'shut', 'crazy', 'angry'] as const).map((eyes) => ({ eyes })),
  ...(['sad', 'flat', 'angry', 'up'] as const).map((brows) => ({ brows })),
  { beard: true, mouth: 'grin', open: 0.6 },
  { mask: 0x1c1a1a, mouth: 'open', eyes: 'half' },
];

/** Heads in a grid, each with a face of its own. */
const faces = (cls: CastId, team: Team): Page => ({
  camera: lens(0, 1.12),
  draw(parts, r) {
    words.forEach((face, at) => {
      // Seven to a row, from the top left. Face 9 is in column 2 of row 1, which puts it at x = (2
      // - 3) * 0.285 = -0.285 and y = 0.36 - 0.36 = 0.
      const place = M4.chain(M4.translate(((at % 7) - 3) * 0.285, 0.36 - Math.floor(at / 7) * 0.36, 0), M4.rotY(-0.3));
      // A head's matrix is the only bone given here, so no body has to be posed. Hat and eyewear
      // are set to none to keep the face free.
      cast.draw(r, parts, { cls, team, face, hat: 'none', eyewear: 'none' }, { head: place });
    });
  },
});

const hats = (cls: CastId): Page => ({
  camera: lens(0.1, 2.15),
  draw(parts, r) {
    // Hats first, then eyewear, in one grid of eight columns that grows downwards. Item 9 is in
    // column 1 of row 1, at x = -1.175 and y = -0.02.
    [...Object.keys(HATS), ...Object.keys(EYEWEAR)].forEach((key, at) => {
      const place = M4.chain(
        M4.translate(((at % 8) - 3.5) * 0.47, 0.72 - Math.floor(at / 8) * 0.74, 0),
        M4.rotY(-0.45),
      );
      // One thing at a time: the key goes either to the head or to the eyes, and the other gets
      // none. A name found in both lists would be shown twice as a hat.
      const actor: Actor = { cls, team: 'red', hat: key in HATS ? key : 'none', eyewear: key in HATS ? 'none' : key };
      cast.draw(r, parts, actor, { head: place });
    });
  },
});

/** Things fitted into their cells. */
const things = (kind: 'gun' | 'prop', turn: Matrix): Page => {
  const names = Object.keys(kind === 'gun' ? cast.GUNS : cast.PROPS);
  const columns = kind === 'gun' ? 6 : 9;
  // The camera takes the wider of two needs: half the columns, or the rows turned into width. At
  // 16:9 half the height is 9/16 of half the width, so half the rows need rows * 8 / 9. Six
  // columns ask for 3, which is enough for three rows (2.67) but not for four (3.56). The 1.04
  // leaves a margin.
  return {
    camera: lens(0, Math.max(columns / 2, (Math.ceil(names.length / columns) * 8) / 9) * 1.04),
    draw(parts, r) {
      names.forEach((name, at) => {
        const mesh = kind === 'gun' ? cast.gunMesh(parts, name) : cast.propMesh(parts, name);
        // Each mesh must come with its bounding ball; without one, nothing could be fitted and
        // this line would throw.
        const { x, y, z, radius } = mesh.ball!;
        const rows = Math.ceil(names.length / columns);
        const place = M4.translate(
          ((at % columns) - (columns - 1) / 2) * 1.02,
          ((rows - 1) / 2 - Math.floor(at / columns)) * 1.02,
          0,
        );
        // Read from the right: the ball's centre goes to the origin, is scaled to a radius of
        // 0.56, turned and put into its cell. Centring has to come first, or a thing would swing
        // out of its cell when turned. Cells are 1.02 apart, so two balls may overlap by 0.1,
        // though not the things themselves if they leave their corners empty.
        r.draw(mesh, M4.chain(place, turn, M4.scale(0.56 / radius), M4.translate(-x, -y, -z)));
      });
    },
  };
};

/**
 * The gun's matrix and both hand targets are taken from the same source, either the aiming pose or
 * the gun's own two-handed hold. Mixing the two would leave the hands beside the gun.
 */
const armed = (cls: CastId, gun: string, x: number, aims: boolean): { actor: Actor; record: PoseRecord } => {
  const { hL, hR, M } = cast.twoHanded(gun);
  const hold = aims ? pose.aimGun(cls, gun) : { hL, hR, gunM: M };
  const record = pose.stand(cls, x, 0, 0.5, { hL: hold.hL, hR: hold.hR });
  return { actor: { cls, team: 'tarq', gun, gunM: hold.gunM }, record };
};
/**
 * Although the type allows gaps, the weapon pages read an entry for everybody, so a new figure in
 * the cast needs a weapon here too.
 */
const own: Partial<Record<CastId, string>> = {
  zippet: 'scatter',
  korvash: 'rocket',
  torchel: 'flamer',
  grennik: 'grenade',
  hulmar: 'minigun',
  tinkrel: 'guitar',
  salvik: 'mendrel',
  farsel: 'rifle',
  slinque: 'shotgun',
  man: 'eguitar',
};
const guns = (aims: boolean): Page => ({
  camera: lens(1.12, 4.6),
  draw(parts, r) {
    everybody.forEach((cls, at) => {
      const { actor, record } = armed(cls, own[cls]!, (at - 4.5) * 0.8, aims);
      cast.draw(r, parts, actor, cast.solve(cls, record));
    });
  },
});

/** Hands that hang from their wrists, in all shapes, from both sides. */
const hands: Page = {
  camera: lens(-0.08, 0.72),
  draw(parts, r) {
    (['man', 'hulmar', 'torchel', 'zippet'] as const).forEach((cls, row) => {
      (['grip', 'fist', 'open', 'relax', 'point'] as const).forEach((shape, at) => {
        for (const side of ['L', 'R'] as const) {
          // The two hands of a pair hang 0.11 apart inside a column 0.26 wide, the left one at
          // larger x, as on somebody who faces the viewer.
          const x = (at - 2) * 0.26 + (side === 'L' ? 0.055 : -0.055);
          const place = M4.chain(M4.translate(x, 0.26 - row * 0.19, 0), M4.rotY(side === 'L' ? 1.2 : 0.5));
          cast.draw(r, parts, { cls, grips: { [side]: shape } }, { [`hand${side}`]: place });
        }
      });
    });
  },
};

/** One of them from near, half turned away. */
const portrait = (cls: CastId, team: Team, face: CastFace): Page => {
  // Solved once, while the list of pages is being put together, since neither pose nor camera
  // changes later. The head's height comes from the bones, so short and tall ones are framed
  // alike.
  const bones = cast.solve(cls, pose.stand(cls, 0, 0, 0));
  const [, h] = bones.pts.head;
  return {
    camera: { eye: [0.75, h + 0.02, 1.55], at: [0, h - 0.12, 0], fov: 28 },
    draw: (parts, r) => cast.draw(r, parts, { cls, team, face }, bones),
  };
};

const poses: Page = {
  camera: { eye: [0, 3.4, 9], at: [0, 0.4, 0], fov: 30 },
  draw(parts, r) {
    // Solves for the class the actor names; the pose must have been made for the same class, which
    // is why each line below names it twice.
    const show = (actor: Actor, record: PoseRecord) => cast.draw(r, parts, actor, cast.solve(actor.cls, record));
    show({ cls: 'tinkrel', team: 'tarq' }, pose.sitFloor('tinkrel', -3.4, 0, 0.3));
    show({ cls: 'farsel', team: 'red' }, pose.prone('farsel', -2, 0.2, 0.5));
    show({ cls: 'salvik', team: 'tarq' }, pose.supine('salvik', -0.4, 0.5, 0.4));
    show({ cls: 'salvik', team: 'red' }, pose.stand('salvik', 4.2, 0, -0.6, { dy: -0.42, fl: 0.36, fr: 0.32 }));
    show({ cls: 'man', hat: 'hoodDown' }, pose.stand('man', -0.55, -0.9, 0.2));
    show({ cls: 'slinque', team: 'red', itemR: 'knife' }, pose.crouch('slinque', 0.7, 0, -0.5, { depth: 0.6 }));
    show(
      { cls: 'hulmar', team: 'red', itemR: 'munchel' },
      pose.stand('hulmar', 1.9, 0, -0.2, { dy: -0.42, fl: 0.36, fr: 0.32, hR: [-0.12, 0.34, 0.34] }),
    );
    show({ cls: 'korvash', team: 'red' }, pose.airborne('korvash', [3.1, 1, 0], [0, 1, 0.2], [-0.5, 0, 1]));
    // Eight runners behind the others, from x = -3.5 to 3.5, each an eighth further on in the
    // stride, so the row reads as one run cycle from 0 to 7/8.
    for (let at = 0; at < 8; at++)
      show(
        { cls: at % 2 ? 'zippet' : 'man', team: 'tarq' },
        pose.run(at % 2 ? 'zippet' : 'man', at - 3.5, -2.2, Math.PI / 2, at / 8),
      );
  },
};

/**
 * The place in this list is the second at which a page is shown; a page put in between moves all
 * later ones. Faces and portraits alternate the teams the opposite way round, so each figure is
 * seen in both colours.
 */
const pages: readonly Page[] = [
  row('red', -0.35),
  row('tarq', -0.35),
  row('red', 0, true),
  row('red', Math.PI / 2, true),
  ...everybody.map((cls, at) => faces(cls, at % 2 ? 'tarq' : 'red')),
  hats('man'),
  hats('hulmar'),
  things('gun', M4.chain(M4.rotX(0.25), M4.rotY(-0.9))),
  things('prop', M4.chain(M4.rotX(0.3), M4.rotY(-0.5))),
  guns(false),
  guns(true),
  poses,
  hands,
  ...everybody.map((cls, at) => portrait(cls, at % 2 ? 'red' : 'tarq', { mouth: 'grin', open: 0.2 })),
];

export const film: Film = {
  duration: pages.length,
  create(r) {
    const parts = cast.build(r);
    return {
      render(t) {
        // The last page also answers for t = duration, where the bare index would be one past the
        // end.
        const page = pages[Math.min(pages.length - 1, Math.floor(t))]!;
        r.begin(page.isOutline ? paper : light, page.camera);
        page.draw(parts, r, t);
        return { polys: r.polys };
      },
    };
  },
};
