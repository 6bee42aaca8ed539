// What people hold, and what lies around. Glasses stay upright in every hand.
import type { Lights } from '#kits/films/lights.ts';
import type { Solved } from '#kits/films/rig.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Side } from './limbs.ts';
import { box, PROPS } from './props.ts';
import { bar } from './score.ts';
import type { Art } from './sets.ts';
import type { PropName, Shot } from './takes.ts';

/** Meshes in their own frames. */
export function buildProps(r: Renderer) {
  // `satisfies` checks that these are meshes yet keeps the exact keys, so a misspelt prop is a
  // type error.
  return {
    gun: r.build((b) => PROPS.revolver(b)),
    bottle: r.build((b) => PROPS.bottle(b)),
    phone: r.build((b) => b.box(0.05, 0.11, 0.012, 0x141416)),
    paper: r.build((b) =>
      b.quad([-0.105, -0.14, 0], [0.105, -0.14, 0], [0.105, 0.14, 0], [-0.105, 0.14, 0], [1, 1, 1, 0]),
    ),
    clipboard: r.build((b) => {
      b.box(0.23, 0.32, 0.008, 0x8a6a3a);
      // The sheet starts at z = 0.004, exactly where the front of the board ends.
      box(b, 0, 0, 0.006, 0.21, 0.28, 0.004, 0xf2f0ea);
      box(b, 0, 0.15, 0.01, 0.08, 0.03, 0.012, 0x9a9a9c);
    }),
    cane: r.build((b) => PROPS.cyl(b, 0, -0.9, 0, 0.012, 0.012, 1.25, 0x3a2a1a, 8)),
    glass: r.build((b) => PROPS.tumbler(b)),
    lemonade: r.build((b) => PROPS.lemonade(b)),
    pen: r.build((b) => b.prism(6, 0.004, 0.004, -0.06, 0.0045, 0.0045, 0.07, 0x1e3a8a, { flat: false })),
    drop: r.build((b) => b.ellipsoid(0.006, 0.006, 0.012, 6, 4, [0.85, 1, 0.3, 1])),
  } satisfies Record<string, Mesh>;
}

/**
 * Draws the loose things of a shot and what its actors hold. Meshes are built once; `glow` and `t`
 * come in with each call, so nothing is remembered between pictures and any moment can be drawn by
 * itself.
 */
export class Things {
  /** How far the light of a glass is seen in the air: by day hardly. */
  halo = 1;
  private readonly r: Renderer;
  private readonly art: Art;
  private readonly lights: Lights;
  private readonly props: ReturnType<typeof buildProps>;

  constructor(r: Renderer, art: Art, lights: Lights) {
    this.r = r;
    this.art = art;
    this.lights = lights;
    this.props = buildProps(r);
  }

  ofSet({ things = [] }: Shot, glow: number): void {
    const { r, art, props } = this;
    if (things.includes('board'))
      art.drawCard(art.card(true), art.tex('board', 512, { height: 256 }), [-0.72, 1.56, -1.94], 2.3, 1.15);
    if (things.includes('still life')) {
      r.draw(props.bottle, M4.translate(-0.17, 0, -0.1));
      // 0.003 is just above the sheet that `ringTable` lays at 0.002.
      this.glass(M4.translate(0.02, 0.003, 0), glow);
    }
  }

  /** An office seen from the street: its wall comes first, the letters of its window last. */
  office({ things = [] }: Shot, part: 'wall' | 'window'): void {
    // Called twice for one picture, with the rest of the scene drawn in between. The wall is
    // turned by π because cards face +z, and here the camera looks from the other side.
    const { art } = this;
    if (!things.includes('office')) return;
    if (part === 'wall')
      art.drawCard(art.card(true), art.tex('officeWall', 256), [0, 0.1, 2.1], 4.6, 2.8, Math.PI, 0, 2.4);
    else art.drawCard(art.cardAlpha(), art.tex('decal', 512, { height: 256 }), [0, 0.12, 0.04], 1.5, 0.75);
  }

  /** A glass with what shines in it. */
  private glass(place: Matrix, glow: number): void {
    const { r, props, lights } = this;
    // Unlit lemonade keeps 0.16 of its colour; at full glow it has 1.
    const k = 0.16 + 0.84 * glow;
    // The drink comes first, so that the sheer tumbler blends over it.
    r.draw(props.lemonade, place, { glows: true, tint: [k, k, k] });
    r.draw(props.glass, place, { blend: true });
    if (glow > 0.02) {
      // 0.055 above the foot is the middle of the glass, the same distance by which `inHands`
      // lowers it into the palm.
      const middle = M4.point(place, [0, 0.055, 0]);
      const options = {
        texture: lights.spot,
        additive: true,
        tint: V3.mul([0.34, 0.5, 0.08], glow * this.halo),
        noFog: true,
      };
      // Turned to the camera wherever the glass is. `halo` governs both size and strength: at 1
      // the plate measures 0.42, at 0 it shrinks to 0.26 and its tint is black, which adds
      // nothing.
      r.draw(lights.plate, lights.facing(middle, 0.26 + 0.16 * this.halo), options);
    }
  }

  inHands(prop: PropName, hands: Record<Side, Matrix>, bones: Solved, glow: number, t: number): void {
    const { r, art, props } = this;
    const palm = M4.point(hands.R, [0.038, -0.088, 0.012]);
    // The heading of the chest, from the x and z of its forward axis. Lean and roll are left out.
    const yaw = Math.atan2(bones.chest[8]!, bones.chest[10]!);
    // Takes only a point and the heading, not the turn of the hand, so a glass does not tip with
    // the wrist.
    const upright = (at: V) => M4.mul(M4.translate(...at), M4.rotY(yaw));
    if (prop === 'glass') this.glass(upright(V3.add(palm, [0, -0.055, 0])), glow);
    else if (prop === 'empty')
      r.draw(props.glass, upright(V3.add(palm, [0, -0.055, 0])), { blend: true, glows: true, tint: [0.5, 0.6, 0.4] });
    else if (prop === 'bottle') r.draw(props.bottle, upright(V3.add(palm, [0, -0.12, 0])));
    else if (prop === 'cane') r.draw(props.cane, upright(palm));
    else if (prop === 'phone')
      r.draw(
        props.phone,
        M4.chain(bones.head, M4.translate(-0.099, -0.045, 0.018), M4.rotX(-0.3), M4.rotY(Math.PI / 2)),
      );
    else if (prop === 'paper')
      r.draw(props.paper, upright(V3.add(palm, [-0.05, 0.03, 0.02])), {
        texture: art.tex('paper', 256, { height: 256 }),
      });
    else if (prop === 'gun') this.pistol(upright(M4.point(hands.R, [0.012, -0.06, 0.02])), t);
    else {
      // The board lies on his left forearm; the pen is between two fingers.
      const board = M4.point(hands.L, [0, -0.07, 0]);
      // Only `clipboard` is left for this branch. The offsets run along the axes of the scene, not
      // of the hand, and -0.95 tips the board back for writing.
      r.draw(
        props.clipboard,
        M4.chain(M4.translate(board[0] - 0.1, board[1] + 0.03, board[2] + 0.03), M4.rotY(yaw), M4.rotX(-0.95)),
      );
      // Unlike the board, the pen takes the whole matrix of the hand and so follows each turn of
      // it.
      r.draw(props.pen, M4.chain(hands.R, M4.translate(0.035, -0.11, 0.02), M4.rotZ(0.5)));
    }
  }

  /** It spits lemonade. */
  private pistol(hand: Matrix, t: number): void {
    const { r, props } = this;
    const place = M4.mul(hand, M4.translate(0, 0.055, 0.06));
    r.draw(props.gun, place);
    const since = t - bar(29, 8);
    // The last drop leaves after 21 × 0.022 = 0.462 seconds and flies for 0.5, so everything is
    // over before 1.
    if (since < 0 || since > 1) return;
    const muzzle = M4.point(place, [0, 0.004, 0.2]);
    const ahead = M4.dir(place, [0, 0, 1]);
    for (let at = 0; at < 22; at++) {
      // The age of this drop, each leaving 0.022 seconds after the one before. Negative means it
      // has not left yet.
      const flown = since - at * 0.022;
      if (flown < 0 || flown > 0.5) continue;
      // Straight ahead at 2.6 a second, with a small rise and then a fall: after 0.5 seconds a
      // drop is 1.3 ahead and 0.125 - 0.8 = -0.675 from its line.
      const point = V3.add(V3.add(muzzle, V3.mul(ahead, flown * 2.6)), [0, 0.25 * flown - 3.2 * flown * flown, 0]);
      r.draw(props.drop, M4.translate(...point), { glows: true });
    }
  }
}
