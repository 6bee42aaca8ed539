// How everything is put together that is not a person, from boxes, pillars and balls.
import type { Game } from '../rules/game.ts';
import type { Button, Charger, Decor, Door, Hazard, Item, Npc, Prop, Surface, Vehicle } from '../rules/records.ts';
import { ITEMS, type PropType } from '../rules/tables.ts';
import type { World } from '../rules/world.ts';
import { type Batch, type Matrix, part, scaled, trs } from './batch.ts';
import { drawPerson } from './people.ts';
import { gravgun, viewless } from './weapons.ts';

/**
 * One object is shared by many calls for lamps, eyes and other glowing parts, so nothing may write
 * to it; `as const` lets the compiler enforce that here.
 */
const flatWhite = { flat: true } as const;
/**
 * Turns a record's position and heading into its root matrix. `up` is added to the world height
 * before any rotation, so a body that pitches or rolls turns about the raised point and not about
 * its feet. The models built on it face along local +z.
 */
const at = ({ pos, yaw }: { pos: { x: number; y: number; z: number }; yaw: number }, up = 0, pitch = 0, roll = 0) =>
  trs(pos.x, pos.y + up, pos.z, yaw, pitch, roll);

// ── Machines and animals ──

type NpcModel = (b: Batch, npc: Npc, t: number, game: Game) => void;

/**
 * drawNpc looks in this table first by `cat`, then by `type`, and draws a person when neither key
 * is found. Adding a key here therefore takes that kind of creature away from drawPerson. Poses
 * come straight from the record and the clock `t`, so a model keeps no state between frames.
 */
export const npcModels: Readonly<Record<string, NpcModel>> = {
  whirlpin(b, npc, t) {
    const m = at(npc, 0.15, 0, npc.alive ? Math.sin(9 * t) * 0.15 : 1.2);
    b.box(m, -0.2, -0.08, -0.25, 0.2, 0.08, 0.25, 'synth_dark');
    b.box(m, -0.06, 0.02, 0.18, 0.06, 0.07, 0.26, 'light_red', { flat: true, col: [1, 0.3, 0.2] });
    // Two bars a quarter turn apart make the rotor cross. Alive, both turn with `60 * t` and are
    // half transparent to read as a blur; dead, they stop at their own `turn` and are opaque.
    for (const turn of [0, Math.PI / 2]) {
      const blade = part(m, 0, 0.1, 0, npc.alive ? 60 * t + turn : turn);
      b.box(
        blade,
        -0.34,
        -0.004,
        -0.03,
        0.34,
        0.004,
        0.03,
        'gun_light',
        npc.alive ? { alpha: 0.5, blend: 'alpha' } : {},
      );
    }
  },
  scanner(b, npc, t) {
    const m = at(npc, 0.2, npc.alive ? Math.sin(2 * t) * 0.05 : 1);
    b.sphere(m, 0.26, 8, 'synth');
    b.box(m, -0.1, -0.08, 0.2, 0.1, 0.08, 0.34, 'synth_dark');
    b.box(m, -0.05, -0.04, 0.33, 0.05, 0.04, 0.36, 'light', flatWhite);
    // For side -1 the two products come out as -0.22 and -0.34, so min and max swap them to keep
    // the low corner before the high one. The same pattern returns wherever a part is mirrored by
    // its sign.
    for (const side of [-1, 1])
      b.box(
        m,
        Math.min(side * 0.22, side * 0.34),
        -0.06,
        -0.03,
        Math.max(side * 0.22, side * 0.34),
        0.06,
        0.03,
        'synth_dark',
      );
    b.box(m, -0.03, -0.4, -0.03, 0.03, -0.2, 0.03, 'synth_dark');
  },
  // The position is the point it hangs from: all the parts sit below it, at negative heights.
  barnacle(b, npc, t) {
    const m = at(npc);
    b.sphere(scaled(part(m, 0, -0.16, 0), 0.42, 0.38, 0.42), 1, 10, 'leapmite');
    b.cyl(part(m, 0, -0.58, 0), 0.17, 0.26, 0, 0.16, 8, 'leapmite_dark');
    for (let tooth = 0; tooth < 6; tooth++)
      b.box(part(m, 0, -0.56, 0, (tooth * Math.PI) / 3), -0.02, -0.14, 0.13, 0.02, 0, 0.17, 'plaster');
    const sway = Math.sin(1.3 * t) * 0.05;
    // The tongue starts 0.6 below the mount and runs down by `reach`: with a reach of 3 it spans
    // -0.6 to -3.6. Once dead it shrinks to a stub of 0.2, whatever the reach was.
    const length = npc.alive ? npc.reach : 0.2;
    b.box(part(m, sway, 0, 0), -0.025, -0.6 - length, -0.025, 0.025, -0.6, 0.025, 'cloth_red', {
      col: [0.8, 0.4, 0.4],
    });
  },
  turret(b, npc) {
    // A tipped turret lies on its side, raised by 0.2, and shows the idle light even if `enemy` is
    // still set.
    turretModel(b, at(npc, npc.tipped ? 0.2 : 0, 0, npc.tipped ? 1.45 : 0), npc.enemy !== undefined && !npc.tipped);
  },
  roller(b, npc) {
    // The centre sits one radius above the ground. Turning 3 radians per unit of `walked` moves
    // the surface by 3 * 0.32 = 0.96, close to one unit, so the ball seems to roll and not slide.
    // Change the radius and this factor has to follow it.
    const m = part(at(npc, 0.32), 0, 0, 0, 0, -npc.walked * 3);
    b.sphere(m, 0.32, 8, 'gun_light');
    // The angles 0, 2.1 and 4.2 are near enough to thirds of a full turn. The turret's legs and
    // the mine's feet use the same three.
    for (const yaw of [0, 2.1, 4.2]) b.box(part(m, 0, 0, 0, yaw), -0.34, -0.03, -0.06, 0.34, 0.03, 0.06, 'synth_dark');
    if (npc.enemy) b.box(m, -0.05, 0.3, -0.05, 0.05, 0.36, 0.05, 'light_blue', flatWhite);
  },
  gunship(b, npc, t) {
    const speed = Math.hypot(npc.vel.x, npc.vel.z);
    // The pitch grows with horizontal speed and stops at 0.2, which is reached at about 13.3 (0.2
    // / 0.015). Vertical speed is left out. While crashing, the gentle roll of 0.05 gives way to a
    // wild one of up to 0.6.
    const m = at(npc, 0, Math.min(0.2, speed * 0.015), npc.crashing ? Math.sin(5 * t) * 0.6 : Math.sin(0.8 * t) * 0.05);
    b.sphere(scaled(part(m, 0, 0, 0.5), 1.2, 0.8, 2.6), 1, 10, 'grel');
    b.box(m, -0.2, -0.2, -4.2, 0.2, 0.2, -1.5, 'grel');
    for (const side of [-1, 1]) {
      // Each wing hangs on its own pivot at the flank, and the roll is multiplied by `side` so
      // that both beat as mirror images.
      const wing = part(m, side, 0.1, 0, 0, 0, side * (0.15 + Math.sin(3 * t) * 0.05));
      b.box(wing, Math.min(0, side * 3.2), -0.05, -0.8, Math.max(0, side * 3.2), 0.05, 0.6, 'synth', {
        alpha: 0.85,
        blend: 'alpha',
      });
    }
    b.box(m, -0.15, -0.9, 2.4, 0.15, -0.6, 3.2, 'gun');
    b.box(part(m, 0, 0, -4.3, 0, 0, 20 * t), -1.3, -0.1, -0.05, 1.3, 0.1, 0.05, 'synth_dark', {
      alpha: 0.5,
      blend: 'alpha',
    });
    for (const side of [-0.45, 0.45])
      b.box(m, side - 0.12, 0.1, 2.72, side + 0.12, 0.3, 2.9, 'light_orange', flatWhite);
  },
  apc(b, npc) {
    // A wreck is shown by the same hull with black sides and front, a slight roll and no
    // headlights; there is no separate wreck model.
    const isWreck = !npc.alive;
    const m = at(npc, 0, 0, isWreck ? 0.1 : 0);
    b.box(m, -1.3, 0.5, -2.6, 1.3, 2.1, 2.6, {
      side: isWreck ? 'black' : 'dominion',
      top: 'synth_dark',
      front: isWreck ? 'black' : 'dominion',
      back: 'synth_dark',
      bottom: 'black',
    });
    // The slit begins inside the hull at 2.58 and ends outside it at 2.64. A face exactly on the
    // hull's front at 2.6 would flicker against it.
    b.box(m, -1, 1.35, 2.58, 1, 1.75, 2.64, 'black');
    if (!isWreck)
      for (const x of [-0.95, 0.95]) b.box(m, x - 0.14, 0.8, 2.58, x + 0.14, 1, 2.66, 'light_orange', flatWhite);
    b.box(m, -1.1, 2.1, -1.4, 1.1, 2.6, 1.8, 'synth_dark');
    b.box(m, -0.12, 2.3, 1.2, 0.12, 2.5, 2.8, 'gun');
    // Six wheels, three to a side. Their centres are as high as their radius, 0.55, so they just
    // touch the ground the hull stands on.
    for (const x of [-1.3, 1.3]) for (const z of [-1.7, 0, 1.7]) wheel(b, part(m, x, 0.55, z), 0.55, 0.4);
  },
  dropship(b, npc, t) {
    const m = at(npc, 0, 0, Math.sin(t) * 0.05);
    b.sphere(scaled(part(m, 0, 1.4, 0), 1.6, 1, 4.2), 1, 10, 'synth_dark');
    for (const side of [-1, 1])
      b.box(part(m, side * 1.4, 1.2, 1.5, 0, 0, side * 0.6), -0.15, -2.2, -0.15, 0.15, 0, 0.15, 'synth_dark');
    // The container under the belly shows only while `dropGroup` is set, so clearing that field is
    // what makes the cargo vanish from view.
    if (npc.dropGroup) b.box(m, -1.2, -2, -2, 1.2, 0.4, 2, 'dominion');
    b.box(m, -0.2, 1.2, -5.5, 0.2, 1.6, -3.5, 'synth');
  },
  leapmite(b, npc, t) {
    // Height, pitch and roll each carry one part of the pose. Crouching wins over jumping for the
    // pitch, and a dead one is rolled by 2.9 radians, almost half a turn, so it lies on its back.
    const m = at(
      npc,
      npc.alive ? 0.14 : 0.06,
      npc.act === 'crouch' ? -0.35 : npc.jumping ? 0.4 : 0,
      npc.alive ? 0 : 2.9,
    );
    b.sphere(scaled(m, 0.2, 0.13, 0.24), 1, 8, 'leapmite');
    b.box(m, -0.06, -0.06, 0.18, 0.06, 0.02, 0.26, 'leapmite_dark');
    for (const [index, [x, z]] of (
      [
        [0.16, 0.14],
        [-0.16, 0.14],
        [0.17, -0.12],
        [-0.17, -0.12],
      ] as const
    ).entries()) {
      // The gait follows `walked` and not the clock, so legs stand still when the animal does. The
      // offset of 1.6 per leg, about a quarter of a cycle, keeps the four out of step.
      const lift = Math.sin(npc.walked * 12 + index * 1.6) * 0.3;
      b.box(part(m, x, 0, z, 0, lift, -x * 3), -0.022, -0.16, -0.022, 0.022, 0.03, 0.022, 'leapmite_dark');
    }
    if (npc.alive)
      for (const x of [-0.07, 0.07])
        b.box(m, x - 0.02, 0.08, 0.17, x + 0.02, 0.115, 0.21, 'light_orange', {
          flat: true,
          col: [1, 0.7 + Math.sin(t * 3) * 0.1, 0.3],
        });
  },
  sandmite(b, npc, t) {
    // While burrowed nothing at all is drawn, so any sign of its presence has to come from
    // elsewhere.
    if (npc.act === 'burrow') return;
    const m = at(npc, npc.alive ? 0.42 : 0.18, npc.jumping ? -0.3 : 0, npc.alive ? 0 : 2.8);
    // Members of the 'pet' team differ only in the shell texture; shape and movement are shared.
    const shell = npc.team === 'pet' ? 'pippet' : 'sandmite';
    b.sphere(scaled(m, 0.26, 0.2, 0.46), 1, 8, shell);
    b.sphere(scaled(part(m, 0, 0.02, 0.48), 0.17, 0.15, 0.2), 1, 7, 'leapmite_dark');
    for (const x of [-0.08, 0.08]) {
      b.box(part(m, x, -0.05, 0.62, x * 4, 0.3), -0.02, -0.02, 0, 0.02, 0.02, 0.22, 'leapmite_dark');
      b.box(m, x - 0.02, 0.08, 0.6, x + 0.02, 0.12, 0.66, 'light_red', flatWhite);
    }
    for (let leg = 0; leg < 6; leg++) {
      // Odd legs go to +x and even ones to -x, while each pair shares a row at z -0.3, 0 or 0.3.
      // Leg 4, for example, gives side -1 and z = (2 - 1) * 0.3 = 0.3.
      const side = leg % 2 ? 1 : -1;
      const z = (Math.floor(leg / 2) - 1) * 0.3;
      const joint = part(
        m,
        side * 0.2,
        0,
        z,
        side * (0.3 * (Math.floor(leg / 2) - 1)),
        0,
        side * (0.5 + Math.sin(npc.walked * 7 + leg * 1.9) * 0.2),
      );
      b.box(joint, Math.min(0, side * 0.42), -0.025, -0.025, Math.max(0, side * 0.42), 0.025, 0.025, 'leapmite_dark');
      // The lower leg is attached to the upper leg's matrix at its far end, 0.42 out, so it
      // follows the swing by itself. The opposite roll of 1.1 bends the knee back towards the
      // ground.
      b.box(part(joint, side * 0.42, 0, 0, 0, 0, -side * 1.1), -0.02, -0.5, -0.02, 0.02, 0.02, 0.02, 'leapmite_dark');
    }
    // Wings exist only during a jump. The fast beat and the half transparency make them a blur.
    if (npc.jumping)
      for (const side of [-1, 1])
        b.box(
          part(m, side * 0.12, 0.18, -0.1, side * 0.5, 0, Math.sin(t * 70) * 0.5),
          Math.min(0, side * 0.7),
          -0.005,
          -0.14,
          Math.max(0, side * 0.7),
          0.005,
          0.14,
          'wing',
          { alpha: 0.5, blend: 'alpha' },
        );
  },
  sandguard(b, npc, t) {
    // The scale of 2.1 is applied after the placement, so the lift of 0.95 is in world units while
    // the sizes below are in model units. The body's half length of 0.5 thus comes out as 1.05.
    const m = scaled(at(npc, npc.alive ? 0.95 : 0.4, npc.act === 'charge' ? 0.2 : 0, npc.alive ? 0 : 2.7), 2.1);
    b.sphere(scaled(m, 0.34, 0.26, 0.5), 1, 9, 'sandmite');
    // Four tilted plates overlap from back to front, each 0.2 further forward and 0.02 lower than
    // the one before.
    for (let plate = 0; plate < 4; plate++)
      b.box(part(m, 0, 0.2 - plate * 0.02, -0.32 + plate * 0.2, 0, -0.3), -0.24, 0, -0.12, 0.24, 0.05, 0.12, 'rock');
    b.box(m, -0.24, -0.1, 0.42, 0.24, 0.16, 0.62, 'rock');
    for (const x of [-0.13, 0.13]) {
      b.cyl(part(m, x, 0, 0.6, x * 2, 1.3), 0.035, 0.008, 0, 0.3, 5, 'leapmite_dark');
      // The eye colour tells the player its state: green while stunned, red in every other act,
      // death included.
      b.box(
        m,
        x - 0.02,
        0.08,
        0.61,
        x + 0.02,
        0.12,
        0.64,
        npc.act === 'stunned' ? 'light_green' : 'light_red',
        flatWhite,
      );
    }
    for (let leg = 0; leg < 6; leg++) {
      const side = leg % 2 ? 1 : -1;
      // The small `t * 0.2` term lets the legs shift slowly even when `walked` stands still,
      // unlike those of the sandmite.
      const joint = part(
        m,
        side * 0.26,
        0,
        (Math.floor(leg / 2) - 1) * 0.3,
        0,
        0,
        side * (0.4 + Math.sin(npc.walked * 4 + leg * 1.9 + t * 0.2) * 0.15),
      );
      b.box(joint, Math.min(0, side * 0.34), -0.05, -0.05, Math.max(0, side * 0.34), 0.05, 0.05, 'leapmite_dark');
      b.box(part(joint, side * 0.34, 0, 0, 0, 0, -side), -0.04, -0.46, -0.04, 0.04, 0.03, 0.04, 'leapmite_dark');
    }
  },
};

/**
 * Takes a ready matrix and a plain flag instead of an Npc, so a turret can also be drawn where
 * there is no such record. The flag changes nothing but the colour of the light.
 */
export function turretModel(b: Batch, m: Matrix, isActive: boolean): void {
  for (const yaw of [0, 2.1, 4.2])
    b.box(part(m, 0, 0.5, 0, yaw, -2.6), -0.025, -0.02, 0, 0.025, 0.02, 0.62, 'synth_dark');
  b.box(m, -0.14, 0.45, -0.18, 0.14, 1.15, 0.18, {
    side: 'dominion',
    front: 'synth',
    back: 'synth',
    top: 'synth_dark',
    bottom: 'synth_dark',
  });
  b.box(m, -0.05, 0.9, 0.18, 0.05, 1, 0.45, 'gun');
  b.box(m, -0.03, 1.02, 0.17, 0.03, 1.08, 0.21, isActive ? 'light_red' : 'light_green', flatWhite);
}

export function drawNpc(b: Batch, npc: Npc, t: number, game: Game): void {
  // `cat` is tried before `type`, so a model for a category overrides the one for its type.
  // Neither being known is a normal case and means a human figure.
  const model = npcModels[npc.cat] ?? npcModels[npc.type];
  if (model) model(b, npc, t, game);
  else drawPerson(b, npc, t);
}

/**
 * Cylinders are built along local y, so the roll of a quarter turn lays the axis along x, the axle
 * of something that faces z. Being a const, it can be used by the models above only because they
 * run after the module has loaded.
 */
const wheel = (b: Batch, m: Matrix, r: number, wide: number) =>
  b.cyl(part(m, 0, 0, 0, 0, 0, Math.PI / 2), r, r, -wide / 2, wide / 2, 8, 'tire');

// ── Loose things ──

type PropModel = (b: Batch, m: Matrix, prop: Prop, t: number) => void;
/**
 * Makes a model that fills the prop's half extents exactly with one texture, so the picture
 * matches the record's box.
 */
const plain =
  (tex: string): PropModel =>
  (b, m, { half }) =>
    b.box(m, -half.x, -half.y, -half.z, half.x, half.y, half.z, tex);
/**
 * Uses `half.x` as the radius and never reads `half.z`, so a prop drawn with it should have a
 * square footprint. Without a `cap` the ends take the texture of the side.
 */
const round =
  (tex: string, cap = tex, sides = 8): PropModel =>
  (b, m, { half }) =>
    b.cyl(m, half.x, half.x, -half.y, half.y, sides, tex, { cap });

/** All stand around their middle. */
export const propModels: Readonly<Record<PropType, PropModel>> = {
  // `x` serves for both width and depth. A leg starts at y - 0.05 and is 2y - 0.05 long, so before
  // its slight lean it ends exactly at -y, the bottom of the prop.
  stool(b, m, { half: { x, y } }) {
    b.box(m, -x, y - 0.05, -x, x, y, x, 'wood');
    for (const [sx, sz] of [
      [1, 1],
      [-1, 1],
      [1, -1],
      [-1, -1],
    ] as const)
      b.box(
        part(m, sx * (x - 0.04), y - 0.05, sz * (x - 0.04), 0, sz * 0.08, -sx * 0.08),
        -0.022,
        -2 * y + 0.05,
        -0.022,
        0.022,
        0,
        0.022,
        'wood_dark',
      );
    b.box(m, -x + 0.04, -0.08, -0.015, x - 0.04, -0.04, 0.015, 'wood_dark');
  },
  crate: plain('crate'),
  box: plain('cardboard'),
  barrel: round('barrel', 'metal'),
  // Body, shoulder and neck are stacked at fractions of the half height: with y = 0.5 they meet at
  // 0.31 and 0.425 and end at 0.5. The flame goes on top of that, outside the prop's box.
  canister(b, m, { half: { x, y }, burning }) {
    b.cyl(m, x, x, -y, y * 0.62, 8, 'canister');
    b.cyl(m, x, x * 0.35, y * 0.62, y * 0.85, 8, 'canister', { cap: 'metal' });
    b.cyl(m, 0.04, 0.04, y * 0.85, y, 6, 'gun_light');
    if (burning) b.box(m, -0.05, y, -0.05, 0.05, y + 0.1, 0.05, 'light_orange', flatWhite);
  },
  // The body stops 0.06 short of the front and the door is 0.06 thick, so the closed fridge fills
  // its box exactly.
  fridge(b, m, { half: { x, y, z }, open, opts }) {
    b.box(
      m,
      -x,
      -y,
      -z,
      x,
      y,
      z - 0.06,
      { side: 'white_enamel', front: open && opts.light ? 'light' : 'black', top: 'white_enamel' },
      open && opts.light ? { flat: false } : {},
    );
    // The pivot lies on the left front edge and the door is built from there towards +x. Turning
    // this one matrix by -1.7, a little beyond a right angle, swings door and handle together.
    const hinge = part(m, -x, 0, z - 0.06, open ? -1.7 : 0);
    b.box(hinge, 0, -y, 0, x * 2, y, 0.06, 'white_enamel');
    b.box(hinge, x * 2 - 0.09, -0.05, 0.06, x * 2 - 0.05, 0.3, 0.1, 'gun_light');
    // Shelves and contents are drawn only behind an open door. They poke out slightly in front of
    // the body's solid front face, since the body has no real hollow to put them in.
    if (!open) return;
    for (const shelf of [-0.45, 0, 0.4])
      b.box(m, -x + 0.04, y * shelf, z - 0.1, x - 0.04, y * shelf + 0.02, z - 0.05, 'gun_light');
    b.cyl(part(m, 0.02, 0.02, z - 0.02), 0.13, 0.14, 0, 0.16, 8, 'cloth_red', { cap: 'light_orange' });
  },
  saw(b, m, { half: { x }, thrownBy }, t) {
    // It spins only when `thrownBy` is set; otherwise it keeps the angle the prop has. Teeth and
    // hub are built on the same matrix and turn with it.
    const turned = thrownBy ? part(m, 0, 0, 0, t * 30) : m;
    b.cyl(turned, x * 0.88, x * 0.88, -0.012, 0.012, 12, 'saw');
    // Each tooth starts inside the disc at 0.84 of x and ends at 1.02, while the disc reaches
    // 0.88. No gap can open between them, whatever the size.
    for (let tooth = 0; tooth < 12; tooth++)
      b.box(part(turned, 0, 0, 0, (tooth / 12) * 6.283), -0.045, -0.01, x * 0.84, 0.02, 0.01, x * 1.02, 'gun_light');
    b.cyl(turned, 0.05, 0.05, -0.03, 0.03, 6, 'gun');
  },
  tv(b, m, { half: { x, y, z } }) {
    b.box(m, -x, -y, -z, x, y, z, 'wood_dark');
    b.box(m, -x + 0.04, -y + 0.06, z - 0.02, x - 0.14, y - 0.05, z + 0.015, 'screen', { col: [1, 1, 1], flat: true });
    for (const k of [0.1, -0.02]) b.cyl(part(m, x - 0.07, k, z, 0, Math.PI / 2), 0.025, 0.025, 0, 0.03, 6, 'gun_light');
  },
  radiator(b, m, { half: { x, y, z } }) {
    // Seven equal slots share the width, and each rib gives up 0.025 of its slot as a gap. With x
    // = 0.35 a slot is 0.1 wide and a rib 0.075, the first running from -0.34 to -0.265.
    for (let rib = 0; rib < 7; rib++)
      b.box(m, -x + rib * ((x * 2) / 7) + 0.01, -y, -z, -x + (rib + 1) * ((x * 2) / 7) - 0.015, y, z, 'white_enamel');
    b.box(m, -x, -y * 0.8, -0.03, x, -y * 0.6, 0.03, 'metal');
  },
  bucket(b, m, { half: { x, y } }) {
    b.cyl(m, x * 0.72, x, -y, y, 8, 'gun_light', { cap: 'black' });
  },
  can: round('cloth_red', 'gun_light', 6),
  // The sloping shoulder between body and neck needs no caps, as its ends are covered by the parts
  // above and below.
  bottle(b, m, { half: { x, y } }) {
    b.cyl(m, x, x, -y, y * 0.3, 6, 'hedge');
    b.cyl(m, x, 0.025, y * 0.3, y * 0.55, 6, 'hedge', { caps: false });
    b.cyl(m, 0.025, 0.025, y * 0.55, y, 5, 'hedge');
  },
  melon(b, m, { half: { x } }) {
    b.sphere(m, x, 9, 'melon');
  },
  // The seat lies at the middle of the prop, so `half.y` covers the legs below and the back above.
  // The two rear legs (sz < 0) run on up to y to carry the backrest; the front pair stops at 0.
  chair(b, m, { half: { x, y } }) {
    b.box(m, -x, -0.03, -x, x, 0.02, x, 'wood');
    for (const [sx, sz] of [
      [1, 1],
      [-1, 1],
      [1, -1],
      [-1, -1],
    ] as const)
      b.box(
        m,
        sx * (x - 0.03) - 0.02,
        -y,
        sz * (x - 0.03) - 0.02,
        sx * (x - 0.03) + 0.02,
        sz < 0 ? y : 0,
        sz * (x - 0.03) + 0.02,
        'wood_dark',
      );
    b.box(m, -x, y * 0.55, -x, x, y * 0.95, -x + 0.03, 'wood');
  },
  // Unlike the stool and chair, depth comes from `z`, so a table may be oblong. The legs end 0.01
  // inside the top, which hides the seam.
  table(b, m, { half: { x, y, z } }) {
    b.box(m, -x, y - 0.06, -z, x, y, z, 'wood');
    for (const [sx, sz] of [
      [1, 1],
      [-1, 1],
      [1, -1],
      [-1, -1],
    ] as const)
      b.box(
        m,
        sx * (x - 0.06) - 0.03,
        -y,
        sz * (z - 0.06) - 0.03,
        sx * (x - 0.06) + 0.03,
        y - 0.05,
        sz * (z - 0.06) + 0.03,
        'wood_dark',
      );
  },
  plank: plain('wood'),
  block: plain('concrete'),
  // The tyre is a solid cylinder; its hole is a narrower one in another texture that stands out by
  // 0.005 at both ends to cover the caps.
  tire(b, m, { half: { x, y } }) {
    b.cyl(m, x, x, -y, y, 10, 'tire', { cap: 'black' });
    b.cyl(m, x * 0.5, x * 0.5, -y - 0.005, y + 0.005, 8, 'dirt');
  },
  washer(b, m, { half: { x, y, z } }) {
    b.box(m, -x, -y, -z, x, y, z, 'white_enamel');
    b.cyl(part(m, 0, -0.05, z, 0, Math.PI / 2), 0.2, 0.2, -0.01, 0.03, 10, 'gun_light', { cap: 'car_glass' });
    b.box(m, -x + 0.05, y - 0.14, z, x - 0.05, y - 0.05, z + 0.01, 'metal');
  },
  soda(b, m, { half: { x, y, z } }) {
    b.box(m, -x, -y, -z, x, y, z, { side: 'cloth_red', front: 'soda', back: 'metal', top: 'metal', bottom: 'black' });
  },
  // Height and spacing of the five boards are fixed, counted from the bottom: the first centre is
  // at -y + 0.2 and the last at -y + 1.96. A taller prop would not get more boards.
  boards(b, m, { half: { x, y }, hp }) {
    for (let board = 0; board < 5; board++)
      b.box(
        part(m, 0, -y + 0.2 + board * 0.44, 0, 0, 0, board % 2 ? 0.1 : -0.07),
        -x,
        -0.12,
        -0.05,
        x,
        0.12,
        0.05,
        'wood',
      );
    // The diagonal brace changes texture once `hp` is 15 or less, the only sign of damage in this
    // model.
    b.box(part(m, 0, 0, 0.05, 0, 0, 0.9), -x * 1.1, -0.08, -0.02, x * 1.1, 0.08, 0.03, hp > 15 ? 'wood_dark' : 'wood');
  },
  // Four books, each y / 2 thick, fill the height from -y to y. The twist runs through -0.21,
  // -0.07, 0.07 and 0.21, so the pile is untidy but the same in every frame.
  books(b, m, { half: { x, y, z } }) {
    for (let book = 0; book < 4; book++)
      b.box(
        part(m, 0, -y + (book * y) / 2, 0, (book - 1.5) * 0.14),
        -x,
        0.005,
        -z,
        x,
        y / 2,
        z,
        book % 2 ? 'books' : 'cloth_brown',
      );
  },
  mine(b, m, { half: { x, y } }, t) {
    b.cyl(m, x, x * 0.6, -y, y * 0.4, 8, 'synth_dark');
    // The sign of the sine picks the colour, so the lamp jumps between blue and red and spends
    // equal time on each, with no fading.
    b.sphere(
      scaled(part(m, 0, y * 0.4, 0), 0.1, 0.08, 0.1),
      1,
      6,
      Math.sin(t * 5) > 0 ? 'light_blue' : 'light_red',
      flatWhite,
    );
    for (const yaw of [0, 2.1, 4.2]) b.box(part(m, 0, 0, 0, yaw), -0.03, -y, x * 0.6, 0.03, 0, x * 1.25, 'gun_light');
  },
  // An opaque core that swells by 8 percent either way sits in a larger halo. The halo is added to
  // the picture behind it, so it brightens and does not hide the core.
  dominion_ball(b, m, { half: { x } }, t) {
    b.sphere(part(m, 0, 0, 0, t * 7, t * 5), x * (1 + Math.sin(t * 22) * 0.08), 8, 'light', {
      flat: true,
      col: [0.85, 0.95, 1],
    });
    b.sphere(m, x * 1.5, 7, 'field', { flat: true, col: [0.4, 0.7, 1], blend: 'add', alpha: 0.5 });
  },
  pippet(b, m, { half: { x }, onGround }, t) {
    // On the ground the height breathes between 0.96 and 1.04 of the radius; off the ground it is
    // held at 1.12, a stretched body. Only the body's vertical axis changes, so eyes and feet stay
    // where they are.
    const breath = onGround ? 1 + Math.sin(t * 3) * 0.04 : 1.12;
    b.sphere(scaled(m, x, x * breath, x), 1, 10, 'pippet');
    for (const side of [-0.07, 0.07]) {
      b.sphere(part(m, side, 0.05, x * 0.82), 0.045, 6, 'white');
      // The pupil is set far enough forward to stick out of the white of the eye (0.032 + 0.022
      // against 0.045), and drifts sideways by up to 0.012 as if looking about.
      b.sphere(part(m, side + Math.sin(t * 0.6) * 0.012, 0.05, x * 0.82 + 0.032), 0.022, 5, 'black');
      b.cyl(part(m, side * 1.2, x * 0.8, 0, 0, 0, -side * 4), 0.03, 0.005, 0, 0.16, 5, 'cloth_brown');
      b.box(m, side - 0.04, -x, -0.02, side + 0.04, -x + 0.05, 0.14, 'light_orange');
    }
    b.box(m, -0.03, -0.03, x * 0.92, 0.03, -0.015, x * 1.01, 'cloth_red');
  },
};

/**
 * `pos` marks the underside while the models are centred, so half the height is added: a prop at y
 * = 1 with half.y = 0.4 is built around 1.4. Leaving this out would sink each prop halfway into
 * its floor. The tilt therefore turns about the middle.
 */
export function drawProp(b: Batch, prop: Prop, t: number): void {
  const { pos, half, yaw, tilt } = prop;
  propModels[prop.type](b, trs(pos.x, pos.y + half.y, pos.z, yaw, tilt.p, tilt.r), prop, t);
}

// ── Finds ──

export function drawItem(b: Batch, item: Item, t: number): void {
  // The order of the tests matters: named types come first, then weapons, keys and at last
  // ammunition. An item caught by an earlier branch never reaches the later ones, and whatever is
  // left over becomes an ammunition box.
  const { weapon, ammo, isKey } = ITEMS[item.type];
  const m = trs(item.pos.x, item.pos.y + 0.02, item.pos.z, item.spin * 0.4);
  if (item.type === 'medkit') {
    b.box(m, -0.2, 0, -0.14, 0.2, 0.18, 0.14, { side: 'coat', top: 'medic' });
  } else if (item.type === 'vial') {
    b.cyl(m, 0.05, 0.05, 0, 0.16, 6, 'light_green', { flat: true, col: [0.5, 1, 0.6] });
    b.cyl(m, 0.03, 0.03, 0.16, 0.2, 6, 'gun_light');
  } else if (item.type === 'soup') b.cyl(m, 0.12, 0.14, 0, 0.14, 8, 'cloth_red', { cap: 'light_orange' });
  else if (item.type === 'cell') {
    b.cyl(m, 0.07, 0.07, 0, 0.24, 7, 'synth_dark');
    b.cyl(m, 0.074, 0.074, 0.08, 0.16, 7, 'light_blue', flatWhite);
  } else if (item.type === 'suit') {
    b.cyl(scaled(m, 1, 1, 0.6), 0.2, 0.28, 0.2, 0.9, 8, 'gg');
    b.sphere(part(m, 0, 1.02, 0), 0.14, 8, 'armour');
    b.cyl(m, 0.12, 0.12, 0, 0.2, 8, 'black');
  } else if (weapon) {
    // Weapons are rolled a quarter turn to lie on their side; the crowbar keeps its own attitude
    // and is held a little higher.
    const up = part(m, 0, weapon === 'crowbar' ? 0.12 : 0.08, 0, 0, 0, weapon === 'crowbar' ? 0 : Math.PI / 2);
    if (weapon === 'gravgun') gravgun(b, scaled(part(up, 0, 0.12, 0), 1.2), false, t, 0);
    else viewless(b, up, weapon);
  } else if (isKey) {
    // Moves between 0.6 and 1 to make key items catch the eye. The tape and the fuse do not use
    // it.
    const shine = 0.8 + Math.sin(t * 4) * 0.2;
    if (item.type === 'book') b.box(m, -0.14, 0, -0.1, 0.14, 0.07, 0.1, 'cloth_red', { col: [shine, shine, shine] });
    else if (item.type === 'tape') b.box(m, -0.13, 0, -0.08, 0.13, 0.04, 0.08, 'black');
    else if (item.type === 'fuse') {
      // The roll of about a quarter turn lays the cylinder flat. Key items with no branch of their
      // own fall through to the glowing card below.
      b.cyl(part(m, 0, 0.06, 0, 0, 0, 1.57), 0.05, 0.05, -0.14, 0.14, 7, 'coat', { cap: 'gg' });
    } else
      b.box(part(m, 0, 0.05, 0, 0, 0.2), -0.035, 0, -0.12, 0.035, 0.02, 0.12, 'light_orange', {
        flat: true,
        col: [shine, shine * 0.85, 0.3],
      });
  } else if (ammo === 'grenades') b.sphere(part(m, 0, 0.09, 0), 0.08, 7, 'hedge');
  else if (ammo === 'rockets')
    b.cyl(part(m, 0, 0.08, 0, 0, 1.57), 0.07, 0.05, -0.3, 0.3, 7, 'hedge', { cap: 'cloth_red' });
  else if (ammo === 'balls') b.sphere(part(m, 0, 0.14, 0), 0.11, 7, 'light_blue', flatWhite);
  else if (ammo === 'pods') b.sphere(scaled(part(m, 0, 0.1, 0), 0.12, 0.1, 0.12), 1, 7, 'pippet');
  else
    b.box(m, -0.14, 0, -0.1, 0.14, 0.14, 0.1, {
      side: ammo === 'cells' ? 'dominion' : 'cloth_green',
      top: ammo === 'shells' ? 'cloth_red' : 'gg',
    });
}

// ── Furniture of the level ──

export function drawDoor(b: Batch, door: Door, t: number): void {
  // `box` is where the door is now, in world coordinates, and serves the field and sliding kinds.
  // The swinging kind is built from `base` as [x1, y1, z1, x2, y2, z2] and turned by `door.t`, so
  // it does not use `box`.
  const { box, type, base, hinge } = door;
  const tex = door.tex;
  if (type === 'field') {
    // The field fades with `1 - door.t`, so `t` = 1 is fully open. Above 0.98 it is all but
    // invisible and is skipped.
    if (door.t > 0.98) return;
    b.box(trs(0, 0, 0), box.x1, box.y1, box.z1, box.x2, box.y2, box.z2, 'field', {
      flat: true,
      col: [0.4, 0.75, 1],
      blend: 'add',
      alpha: (0.35 + Math.sin(t * 9) * 0.08) * (1 - door.t),
      world: true,
    });
    return;
  }
  if (type === 'slide') {
    b.box(trs(0, 0, 0), box.x1, box.y1, box.z1, box.x2, box.y2, box.z2, tex, { world: door.lift });
    return;
  }
  // The longer horizontal side of the base tells which way the leaf runs. A square base counts as
  // running along z.
  const isX = base[3] - base[0] > base[5] - base[2];
  const isFar = hinge === 'x2' || hinge === 'z2';
  // The pivot is at the hinged end, halfway through the thickness. For a base from x 2 to 3 and z
  // 5 to 5.1, hinged at 'x2', it is (3, 5.05).
  const [px, pz] = isX
    ? [isFar ? base[3] : base[0], (base[2] + base[5]) / 2]
    : [(base[0] + base[3]) / 2, isFar ? base[5] : base[2]];
  // A hinge at the far end makes the length negative, so the leaf is built backwards from the
  // pivot. In the same example it runs from -1 to 0, which puts it at x 2 to 3 when closed. The
  // min and max below put the corners back in order.
  const length = (isX ? base[3] - base[0] : base[5] - base[2]) * (isFar ? -1 : 1);
  // A leaf along z first gets a quarter turn, since it is built along local x. Opening adds up to
  // 1.65 radians, with the sign flipped for a far hinge so that leaves hinged at either end swing
  // to the same side of the wall.
  const m = trs(px, base[1], pz, (isX ? 0 : -Math.PI / 2) + door.t * 1.65 * (isFar ? -1 : 1));
  const high = base[4] - base[1];
  b.box(m, Math.min(0, length), 0, -0.035, Math.max(0, length), high, 0.035, tex);
}

export function drawButton(b: Batch, button: Button): void {
  const m = trs(button.pos.x, button.pos.y, button.pos.z, button.yaw);
  b.box(m, -0.14, -0.2, -0.04, 0.14, 0.2, 0.04, 'metal');
  // The knob starts on the plate's face at 0.04, so it reaches 0.13 at rest and 0.09 when pressed.
  // A locked button stays red even while it is pressed.
  const out = button.pressed ? 0.05 : 0.09;
  b.box(
    m,
    -0.07,
    -0.07,
    0.04,
    0.07,
    0.07,
    0.04 + out,
    button.locked ? 'light_red' : button.pressed ? 'light_green' : 'light_orange',
    flatWhite,
  );
}

export function drawCharger(b: Batch, { pos, yaw, type, charge, max, active }: Charger, t: number): void {
  const m = trs(pos.x, pos.y, pos.z, yaw);
  b.box(
    m,
    -0.24,
    -0.34,
    -0.06,
    0.24,
    0.34,
    0.12,
    type === 'health' ? 'white_enamel' : type === 'suit' ? 'synth_dark' : 'crate',
  );
  // The gauge is measured against at most 100. With max 500 and charge 250 it is still full and
  // starts to fall only below 100; with max 75 and charge 25 it shows one third.
  const full = Math.min(1, charge / Math.min(max, 100));
  const light = type === 'health' ? 'light_green' : type === 'suit' ? 'light_blue' : 'light_orange';
  // The bar grows upwards from -0.26 to 0.25 when full. An empty one keeps a sliver of 0.01, black
  // and not glowing. While in use its front trembles by 0.01.
  b.box(
    m,
    -0.05,
    -0.26,
    0.12,
    0.05,
    -0.26 + 0.5 * full + 0.01,
    0.14 + (active ? Math.sin(t * 30) * 0.01 : 0),
    full > 0 ? light : 'black',
    { flat: full > 0 },
  );
  if (type === 'health') b.box(m, 0.09, 0.08, 0.12, 0.21, 0.2, 0.13, 'medic');
}

export function drawSurface(b: Batch, s: Surface): void {
  const world = trs(0, 0, 0);
  // The boxes already hold world coordinates, so they go through a matrix that moves nothing.
  for (const { x1, x2, y1, y2, z1, z2 } of s.boxes) b.box(world, x1, y1, z1, x2, y2, z2, s.tex, { world: true });
  const post = trs(s.x, s.yPivot, s.z, s.axis === 'x' ? 0 : Math.PI / 2);
  // The post hangs down from the pivot by `yPivot` and so ends at world height 0: a pivot at 1.2
  // gives a post from 0 to 1.02. The minimum of 0.3 keeps the bottom below the top at -0.18 when
  // the pivot is very low.
  b.box(post, -0.3, -Math.max(0.3, s.yPivot), -0.3, 0.3, -0.18, 0.3, 'metal_rust');
}

export function drawHazard(b: Batch, { type, box, on }: Hazard, t: number): void {
  const [x, y, z] = [(box.x1 + box.x2) / 2, (box.y1 + box.y2) / 2, (box.z1 + box.z2) / 2];
  if (type === 'blades') {
    // The blades span the longer horizontal side. In an oblong box they sweep beyond the shorter
    // one as they turn.
    const half = Math.max(box.x2 - box.x1, box.z2 - box.z1) / 2;
    for (const turn of [0, Math.PI / 2])
      b.box(trs(x, y, z, (on ? 12 * t : 0.3) + turn), -half, -0.03, -0.1, half, 0.03, 0.1, 'saw');
    b.box(trs(x, 0, z), -0.1, box.y1, -0.1, 0.1, y, 0.1, 'metal_rust');
  } else if (type === 'electric' && on) {
    // A picture may flicker as it likes: no rule reads it.
    const alpha = 0.12 + Math.random() * 0.1;
    b.box(trs(0, 0, 0), box.x1 + 0.1, box.y1 + 0.1, box.z1 + 0.1, box.x2 - 0.1, box.y2 - 0.06, box.z2 - 0.1, 'field', {
      flat: true,
      col: [0.6, 0.8, 1],
      alpha,
      blend: 'add',
      world: true,
    });
  }
}

// ── What only stands there ──

type DecorModel = (b: Batch, m: Matrix, t: number, decor: Decor, game: Game) => void;

/**
 * `s` scales nearly all measures, so one shape serves for every size. Five bare branches climb the
 * dead trunk from 1.8 to 3.2 times `s`, the last one at its very top.
 */
function tree(b: Batch, m: Matrix, s: number, isDead: boolean): void {
  b.cyl(m, 0.22 * s, 0.14 * s, 0, 3.2 * s, 6, 'bark');
  if (isDead) {
    for (let k = 0; k < 5; k++)
      b.box(part(m, 0, (1.8 + 0.35 * k) * s, 0, 1.3 * k, -0.9), -0.04, -0.04, 0, 0.04, 0.04, 1.4 * s, 'bark');
    return;
  }
  // Three cones get narrower and higher: radius 2, 1.5 and 1, starting at 2, 3.1 and 4.2, all
  // times `s`. Each has a smaller solid cone inside, so the holes in the leaf texture show foliage
  // and not the sky behind.
  for (let k = 0; k < 3; k++) {
    const tier = part(m, 0, (2 + 1.1 * k) * s, 0, k);
    const r = (2 - 0.5 * k) * s;
    b.cyl(tier, r, 0.3 * r, 0, 1.7 * s, 7, 'leaves', { caps: false, blend: 'alphatest' });
    b.cyl(tier, 0.85 * r, 0.2 * r, 0.1 * s, 1.5 * s, 7, 'hedge');
  }
}

/**
 * Built around its middle with half sizes. The wheels, 0.3 in radius, have their centres at -hy +
 * 0.3 and so touch exactly -hy.
 */
function car(b: Batch, m: Matrix, hx: number, hy: number, hz: number): void {
  b.box(m, -hx, -hy + 0.25, -hz, hx, 0.05, hz, 'car_paint');
  b.box(m, -hx + 0.1, 0.05, -0.45 * hz, hx - 0.1, hy, 0.4 * hz, {
    side: 'car_glass',
    front: 'car_glass',
    back: 'car_glass',
    top: 'car_paint',
  });
  for (const x of [-1, 1])
    for (const z of [-0.65, 0.65]) wheel(b, part(m, x * (hx - 0.05), -hy + 0.3, z * hz), 0.3, 0.24);
  for (const x of [-0.6, 0.6])
    b.box(m, x * hx - 0.12, -0.25, hz, x * hx + 0.12, -0.1, hz + 0.03, 'light', { col: [0.8, 0.8, 0.7] });
}

/** What lies about on the ground, too low to stumble over. */
const litterModels: Readonly<Record<string, DecorModel>> = {
  tuft(b, m, _t, { size }) {
    // Two upright sheets crossed at nearly a right angle look full from any side. The normal
    // points up instead of out of the sheet, so they take light like level ground.
    for (const yaw of [0, 1.6]) {
      const leaf = part(m, 0, 0, 0, yaw);
      const corners = [at3(leaf, -0.3 * size, 0), at3(leaf, 0.3 * size, 0)] as const;
      b.quad(
        'reeds',
        ...corners,
        at3(leaf, 0.3 * size, 0.42 * size),
        at3(leaf, -0.3 * size, 0.42 * size),
        [0, 1, 1, 1, 1, 0, 0, 0],
        { x: 0, y: 1, z: 0 },
        [0.5, 0.62, 0.4],
        { blend: 'alphatest' },
      );
    }
  },
  rubble(b, m, _t, { size }) {
    // Sines of the index scatter the pieces without a random source, so the heap comes out the
    // same however often it is built. The papers and stones are spread the same way.
    for (let bit = 0; bit < 4; bit++) {
      const r = (0.05 + 0.03 * (bit % 3)) * size;
      const turned = part(
        m,
        Math.sin(bit * 2.4) * 0.3 * size,
        r * 0.6,
        Math.cos(bit * 1.9) * 0.3 * size,
        bit,
        bit * 0.7,
      );
      b.box(turned, -r * 1.4, -r * 0.7, -r, r * 1.4, r * 0.7, r, bit % 2 ? 'brick' : 'concrete');
    }
  },
  papers(b, m) {
    // Each sheet lies 0.004 higher than the last, so the tops of overlapping sheets are not in the
    // same plane and do not flicker.
    for (let sheet = 0; sheet < 3; sheet++)
      b.box(
        part(m, Math.sin(sheet * 2.2) * 0.4, 0.004 * sheet, Math.cos(sheet * 2.9) * 0.4, sheet * 1.3),
        -0.105,
        0,
        -0.15,
        0.105,
        0.012,
        0.15,
        'white',
        { col: [0.75, 0.73, 0.66] },
      );
  },
  manhole(b, m) {
    b.cyl(m, 0.42, 0.42, 0, 0.015, 12, 'concrete');
    b.cyl(m, 0.34, 0.34, 0, 0.03, 12, 'grate');
  },
  patch(b, m, _t, { size }) {
    b.box(m, -0.9 * size, 0, -0.6, 0.9 * size, 0.015, 0.6, 'asphalt', { col: [0.8, 0.8, 0.82] });
  },
  stones(b, m, _t, { size }) {
    for (let stone = 0; stone < 3; stone++) {
      const r = (0.1 + 0.07 * stone) * size;
      // The centres are at ground level, so the lower half of each stone is buried.
      b.sphere(
        scaled(part(m, Math.sin(stone * 2.4) * 0.4, 0, Math.cos(stone * 2.4) * 0.4, stone), r, r * 0.6),
        1,
        6,
        'rock',
      );
    }
  },
  sticks(b, m, _t, { size }) {
    for (let stick = 0; stick < 3; stick++)
      b.box(part(m, 0.12 * stick, 0.02, 0, stick * 0.9), -0.02, -0.02, -0.4 * size, 0.02, 0.02, 0.4 * size, 'bark');
  },
};

/**
 * drawDecor finds a model here by name, with its origin on the floor. A new one that must change
 * during play also needs its name in `livingDecor`, or it is built once and stands still.
 */
export const decorModels: Readonly<Record<string, DecorModel>> = {
  ...litterModels,
  tree: (b, m, _t, { size }) => tree(b, m, size, false),
  deadtree: (b, m, _t, { size }) => tree(b, m, size, true),
  // The car is built around its middle, so it is raised by its half height of 0.72 to set the
  // wheels on the floor.
  car: (b, m) => car(b, part(m, 0, 0.72, 0), 0.85, 0.72, 2),
  reeds(b, m, t, { size }) {
    for (const yaw of [0, 1.05, 2.1]) {
      // The root stays put and the top sways. Using `size` in the phase keeps stands of different
      // size from moving in step.
      const leaf = part(m, 0, 0, 0, yaw, Math.sin(t * 1.2 + size * 9) * 0.04);
      b.quad(
        'reeds',
        at3(leaf, -0.9 * size, 0),
        at3(leaf, 0.9 * size, 0),
        at3(leaf, 0.9 * size, 2.2 * size),
        at3(leaf, -0.9 * size, 2.2 * size),
        [0, 1, 1, 1, 1, 0, 0, 0],
        { x: 0, y: 1, z: 0 },
        undefined,
        { blend: 'alphatest' },
      );
    }
  },
  coats(b, m) {
    b.box(m, -2.2, 1.75, -0.03, 2.2, 1.8, 0.03, 'wood_dark');
    for (let coat = 0; coat < 7; coat++) {
      if (coat === 3) continue; // This one is in the previous game.
      const x = -2 + coat * 0.66;
      b.cyl(scaled(part(m, x, 0, 0.08), 1, 1, 0.5), 0.24, 0.16, 0.7, 1.7, 6, coat % 3 === 1 ? 'cloth_brown' : 'coat', {
        caps: false,
      });
    }
  },
  shelf(b, m) {
    b.box(m, -1, 0, -0.22, 1, 2.2, 0.22, 'bookcase');
  },
  locker(b, m) {
    for (const x of [-0.3, 0.3]) {
      b.box(m, x - 0.29, 0, -0.24, x + 0.29, 1.9, 0.22, { side: 'synth', front: 'synth', top: 'metal' });
      for (const y of [1.55, 1.62, 1.69]) b.box(m, x - 0.12, y, 0.22, x + 0.12, y + 0.025, 0.228, 'black');
      b.box(m, x + 0.16, 0.95, 0.22, x + 0.2, 1.1, 0.25, 'gun_light');
    }
  },
  cabinet(b, m) {
    b.box(m, -0.55, 0, -0.25, 0.55, 1, 0.22, 'wood_dark');
    for (const y of [0.12, 0.4, 0.68]) {
      b.box(m, -0.5, y, 0.22, 0.5, y + 0.24, 0.24, 'wood');
      b.box(m, -0.08, y + 0.1, 0.24, 0.08, y + 0.13, 0.27, 'gun_light');
    }
  },
  bench(b, m) {
    b.box(m, -0.8, 0.4, -0.2, 0.8, 0.47, 0.2, 'wood');
    // The x values are left edges and not centres, with 0.06 added for the width.
    for (const x of [-0.65, 0.6]) b.box(m, x, 0, -0.17, x + 0.06, 0.4, 0.17, 'gun');
  },
  pipes(b, m, _t, { size }) {
    for (const [x, r] of [
      [-0.3, 0.06],
      [-0.05, 0.04],
      [0.25, 0.08],
    ] as const)
      b.cyl(part(m, x, 0, 0), r, r, 0, 3 * size, 6, r > 0.07 ? 'metal_rust' : 'synth', { caps: false });
    b.box(m, -0.42, 1.4, -0.08, 0.4, 1.46, 0.1, 'gun_light');
    b.cyl(part(m, 0.25, 1.1, 0.1, 0, Math.PI / 2), 0.13, 0.13, 0, 0.03, 8, 'cloth_red');
  },
  ficus(b, m) {
    b.cyl(m, 0.15, 0.2, 0, 0.36, 8, 'brick', { cap: 'dirt' });
    b.cyl(m, 0.025, 0.02, 0.3, 1, 5, 'bark', { caps: false });
    // Successive leaves turn by 2.4 radians, close to the golden angle, so none sits right above
    // its neighbour. The local `at` hides the helper of that name inside this loop.
    for (let leaf = 0; leaf < 9; leaf++) {
      const at = part(m, 0, 0.6 + leaf * 0.09, 0, leaf * 2.4, -0.5);
      b.box(at, -0.07, 0, 0.02, 0.07, 0.01, 0.34, 'hedge');
    }
  },
  rack(b, m, t) {
    b.box(m, -0.5, 0, -0.3, 0.5, 2.1, 0.24, 'synth_dark');
    for (let row = 0; row < 6; row++) {
      b.box(m, -0.44, 0.2 + row * 0.3, 0.24, 0.44, 0.42 + row * 0.3, 0.26, 'dominion');
      b.box(
        m,
        0.3,
        0.3 + row * 0.3,
        0.26,
        0.34,
        0.33 + row * 0.3,
        0.27,
        (row + Math.floor(t)) % 3 ? 'light_green' : 'light_orange',
        flatWhite,
      );
    }
  },
  heater(b, m, _t, { size }) {
    for (let rib = 0; rib < 8; rib++)
      b.box(m, -0.6 + rib * 0.15, 0.15, -0.06, -0.48 + rib * 0.15, 0.75, 0.06, 'white_enamel');
    b.cyl(part(m, 0.64, 0, 0), 0.025, 0.025, 0, 3 * size, 5, 'white_enamel', { caps: false });
  },
  cage(b, m) {
    // Ten gaps need eleven bars, hence `<=`. The last one stands at 1.5, the end of the rails.
    for (let bar = 0; bar <= 10; bar++) b.box(m, -1.5 + bar * 0.3, 0, -0.02, -1.47 + bar * 0.3, 2.4, 0.02, 'gun_light');
    for (const y of [0.05, 1.2, 2.35]) b.box(m, -1.5, y, -0.03, 1.5, y + 0.05, 0.03, 'gun_light');
  },
  logs(b, m) {
    // Three logs, then two, then one, with each upper row set into the gaps of the row below. The
    // pitch of a quarter turn lays them along z.
    for (const [x, y] of [
      [-0.45, 0.25],
      [0, 0.25],
      [0.45, 0.25],
      [-0.22, 0.65],
      [0.22, 0.65],
      [0, 1.05],
    ] as const)
      b.cyl(part(m, x, y, 0, 0, Math.PI / 2), 0.23, 0.21, -1.9, 1.9, 7, 'bark', { cap: 'wood' });
  },
  campfire(b, m, t, { tag }, game) {
    for (const yaw of [0, 1.05, 2.1]) b.cyl(part(m, 0, 0.1, 0, yaw, 1.45), 0.07, 0.06, -0.5, 0.5, 5, 'bark');
    // The wood is always there; the flames need the flag `on:<tag>`. A fire without a tag burns
    // from the start.
    if (tag && !game.flag(`on:${tag}`)) return;
    for (let tongue = 0; tongue < 4; tongue++)
      b.cyl(
        part(m, Math.sin(tongue * 1.7) * 0.14, 0.1, Math.cos(tongue * 1.7) * 0.14, t * 3),
        0.14,
        0,
        0,
        0.5 + Math.sin(t * 11 + tongue * 2) * 0.18,
        5,
        'light_orange',
        { flat: true, col: [1, 0.7, 0.3], blend: 'add', alpha: 0.7, caps: false },
      );
  },
  fountain(b, m, t) {
    b.cyl(m, 3, 3, 0, 0.6, 14, 'rock', { caps: false });
    b.cyl(m, 2.7, 2.7, 0.1, 0.45, 14, 'water');
    b.cyl(m, 0.5, 0.35, 0, 1.9, 8, 'rock');
    b.cyl(m, 1.1, 0.9, 1.7, 1.9, 10, 'rock', { cap: 'water' });
    // Six jets stand one radian apart, a little less than an even ring would need, and each sways
    // with its own phase.
    for (let jet = 0; jet < 6; jet++)
      b.cyl(
        part(m, Math.sin(jet) * 0.7, 0.5, Math.cos(jet) * 0.7, jet, 0.3 + Math.sin(t * 5 + jet) * 0.05),
        0.05,
        0.09,
        0,
        1.2,
        4,
        'glass',
        { blend: 'alpha', alpha: 0.5, caps: false },
      );
  },
  camera(b, m) {
    b.cyl(m, 0.35, 0.06, 0, 1.1, 5, 'gun');
    b.box(part(m, 0, 1.3, 0), -0.16, -0.18, -0.35, 0.16, 0.18, 0.3, 'synth_dark');
    b.cyl(part(m, 0, 1.3, 0.3, 0, Math.PI / 2), 0.09, 0.12, 0, 0.2, 8, 'gun', { cap: 'car_glass' });
  },
  weathermap(b, m, t) {
    b.box(m, -1.8, 0.8, -0.06, 1.8, 2.7, 0, 'cloth_blue');
    for (let sun = 0; sun < 5; sun++)
      b.sphere(
        part(m, -1.3 + sun * 0.65, 1.5 + Math.sin(sun * 3) * 0.5, 0.05),
        0.12,
        6,
        sun === 2 ? 'cloth_grey' : 'light_orange',
        { flat: true, col: sun === 2 ? [0.6, 0.6, 0.7] : [1, 0.9 + Math.sin(t) * 0.1, 0.4] },
      );
  },
  mast(b, m, t) {
    // The four legs lean towards the axis by 0.05 radians. Over 18 units that shifts the tops by
    // about 0.9, so legs that start 1 from the centre almost meet just under the lamp.
    for (const [x, z] of [
      [1, 1],
      [-1, 1],
      [1, -1],
      [-1, -1],
    ] as const)
      b.box(part(m, x, 0, z, 0, -z * 0.05, x * 0.05), -0.07, 0, -0.07, 0.07, 18, 0.07, 'cloth_red');
    for (let bar = 1; bar < 9; bar++)
      b.box(part(m, 0, bar * 2, 0, bar % 2 ? 0.78 : -0.78), -1.1, -0.04, -0.04, 1.1, 0.04, 0.04, 'coat');
    b.box(part(m, 0, 18.2, 0), -0.15, 0, -0.15, 0.15, 0.3, 0.15, 'light_red', {
      flat: true,
      col: Math.sin(t * 2) > 0 ? [1, 0.2, 0.2] : [0.3, 0.05, 0.05],
    });
  },
  streetlamp(b, m) {
    b.cyl(m, 0.09, 0.06, 0, 4.2, 6, 'gun');
    b.box(m, -0.05, 4.1, 0, 0.05, 4.2, 0.8, 'gun');
    b.box(m, -0.1, 4, 0.6, 0.1, 4.1, 0.95, 'light', flatWhite);
  },
  teleporter(b, m, t, { tag }, game) {
    b.cyl(m, 1.6, 1.6, 0, 0.3, 12, 'metal');
    for (let k = 0; k < 4; k++) {
      const angle = Math.PI / 4 + (k * Math.PI) / 2;
      b.box(part(m, Math.sin(angle) * 1.5, 0, Math.cos(angle) * 1.5), -0.12, 0, -0.12, 0.12, 3.2, 0.12, 'metal_rust');
    }
    b.cyl(m, 1.7, 1.2, 3.2, 3.6, 12, 'metal');
    // The frame is permanent; the shining column appears only while `on:<tag>` is set. Its opacity
    // pulses quickly between 0.2 and 0.8.
    if (game.flag(`on:${tag}`))
      b.cyl(part(m, 0, 0, 0, 3 * t), 1.1, 1.1, 0.3, 3.2, 10, 'field', {
        flat: true,
        col: [0.8, 0.9, 1],
        blend: 'add',
        alpha: 0.5 + 0.3 * Math.sin(20 * t),
        caps: false,
      });
  },
  reactor(b, m, t, _decor, game) {
    // The 'hits' flag is used as a number: each hit adds 6 to the pulse rate and 0.1 to the red.
    // With three hits the rate goes from 6 to 24 and the red from 0.6 to 0.9.
    const h = game.flag('hits');
    b.cyl(m, 3, 3, 0, 1, 12, 'dominion', { cap: 'synth_dark' });
    b.cyl(m, 1.2, 1.2, 1, 15, 10, 'synth_dark', { caps: false, blend: 'alpha', alpha: 0.35 });
    b.cyl(part(m, 0, 1, 0, 2 * t), 0.8, 0.8, 0, 14, 10, 'field', {
      flat: true,
      col: [0.6 + 0.1 * h, 0.8, 1],
      blend: 'add',
      alpha: Math.min(1, 0.6 + 0.3 * Math.sin(t * (6 + 6 * h))),
      caps: false,
    });
    // The rings turn at one, two and three times the clock, so they drift against each other.
    for (const [ring, y] of [3, 7, 11].entries())
      b.cyl(part(m, 0, y, 0, (ring + 1) * t), 2.2, 2.2, 0, 0.4, 12, 'dominion', { cap: 'synth_dark' });
  },
  fan(b, m, t, { tag }, game) {
    // Running is the default: the blades stop at 0.4 only when `off:<tag>` is set. The yaw below
    // turns their plane to face along x, through a frame that spans z.
    const turn = game.flag(`off:${tag}`) ? 0.4 : 9 * t;
    for (const z of [-1.15, 1.15]) b.box(m, -0.12, 0, z - 0.12, 0.12, 2.5, z + 0.12, 'metal_rust');
    b.box(m, -0.12, 2.4, -1.27, 0.12, 2.6, 1.27, 'metal_rust');
    for (let blade = 0; blade < 4; blade++)
      b.box(
        part(m, 0, 1.25, 0, Math.PI / 2, 0, turn + (blade * Math.PI) / 2),
        -0.2,
        0.1,
        -0.02,
        0.2,
        1.08,
        0.02,
        'gun_light',
      );
    b.box(m, -0.14, 1.1, -0.14, 0.14, 1.4, 0.14, 'hazard');
  },
  thumper(b, m, t, { tag }, game) {
    b.box(m, -0.8, 0, -0.8, 0.8, 0.4, 0.8, 'metal_rust');
    for (const x of [-0.6, 0.6]) b.box(m, x - 0.1, 0.4, -0.1, x + 0.1, 3.5, 0.1, 'metal_rust');
    // Runs from 0 with the weight at the bottom to 1 at the top, lifting it from 0.5 to 2.9.
    // Switched off, it is parked at the top, where its upper edge at 3.4 is still inside the
    // posts.
    const ph = game.flag(`off:${tag}`) ? 1 : (Math.sin(2.2 * t) + 1) / 2;
    b.box(part(m, 0, 0.5 + 2.4 * ph, 0), -0.5, 0, -0.5, 0.5, 0.5, 0.5, 'hazard');
  },
};
/**
 * Carries a point (x, y, 0) of a model into the world, because the quads here are given as
 * finished corners and not with a matrix. The matrix is stored by columns with the shift in 12 to
 * 14; column 8 to 10 is left out as local z is 0.
 */
const at3 = (m: Matrix, x: number, y: number) => ({
  x: m[0]! * x + m[4]! * y + m[12]!,
  y: m[1]! * x + m[5]! * y + m[13]!,
  z: m[2]! * x + m[6]! * y + m[14]!,
});
/** These move or glow: the others are built once with the walls. */
export const livingDecor = new Set([
  'reeds',
  'campfire',
  'fountain',
  'mast',
  'teleporter',
  'reactor',
  'thumper',
  'fan',
  'weathermap',
]);

/** The ground itself: what stands there is solid, and would lift itself. */
export const groundAt = (world: World, x: number, z: number): number =>
  world.cellAt(x, z).smooth ? world.terrainH(x, z) : world.cellAt(x, z).f;

export function drawDecor(b: Batch, decor: Decor, t: number, game: Game): void {
  const { model, x, z, y, yaw } = decor;
  // NaN as height means "stand on the ground". It needs `Number.isNaN`, since NaN equals nothing,
  // itself included. Any other number, 0 too, is taken as it is.
  const floor = Number.isNaN(y) ? groundAt(game.world, x, z) : y;
  // The `!` only quiets the compiler: a model name with no entry in the table throws here.
  decorModels[model]!(b, trs(x, floor, z, yaw), t, decor, game);
}

// ── Vehicles ──

export function drawVehicle(b: Batch, vehicle: Vehicle, t: number): void {
  // Airboats are drawn and left by the early return; every other type falls through to the wheeled
  // car below.
  const { pos, yaw, tilt, type, driver, speed } = vehicle;
  const m = trs(pos.x, pos.y, pos.z, yaw, tilt.p, tilt.r);
  if (type === 'airboat') {
    b.box(m, -0.95, 0.1, -1.6, 0.95, 0.4, 1.3, 'metal_rust');
    b.box(part(m, 0, 0.24, 1.3, 0, -0.35), -0.85, -0.12, 0, 0.85, 0.1, 0.9, 'metal_rust');
    for (const x of [-0.95, 0.82]) b.box(m, x, 0.4, -1.5, x + 0.13, 0.62, 1.5, 'metal');
    b.box(m, -0.3, 0.4, -0.5, 0.3, 0.75, 0, 'cloth_brown');
    b.box(m, -0.4, 0.4, -1.3, 0.4, 1.1, -0.8, 'gun');
    // The propeller turns only with a driver aboard and then becomes translucent; left alone, it
    // rests at 0.4 as solid wood.
    const fan = part(m, 0, 1.35, -1.4, 0, 0, driver ? t * 40 : 0.4);
    for (const turn of [0, Math.PI / 2])
      b.box(
        part(fan, 0, 0, 0, 0, 0, turn),
        -0.95,
        -0.07,
        -0.02,
        0.95,
        0.07,
        0.02,
        'wood',
        driver ? { alpha: 0.45, blend: 'alpha' } : {},
      );
    // Eight straight pieces, each turned by an eighth of a circle, form the guard ring. It begins
    // at 0.96, just beyond the blade tips at 0.95.
    for (let bar = 0; bar < 8; bar++)
      b.box(part(m, 0, 1.35, -1.25, 0, 0, bar * 0.785), 0.96, -0.4, -0.02, 1, 0.4, 0.02, 'gun_light');
    for (const x of [-0.25, 0.25]) b.box(m, x - 0.03, 1, -1.75, x + 0.03, 1.9, -1.5, 'cloth_red');
    return;
  }
  b.box(m, -0.6, 0.4, -1.5, 0.6, 0.65, 1.4, 'metal_rust');
  b.box(m, -0.45, 0.65, 0.7, 0.45, 0.95, 1.5, 'car_paint');
  b.box(m, -0.35, 0.65, -0.5, 0.35, 1.05, -0.3, 'cloth_brown');
  b.box(m, -0.4, 0.65, -1.4, 0.4, 1.15, -0.7, 'gun');
  // Left edges again: 0.05 wide, the bars reach from -0.6 to -0.55 and from 0.55 to 0.6, which is
  // symmetrical.
  for (const x of [-0.6, 0.55]) {
    b.box(part(m, x, 0.6, -0.55), 0, 0, 0, 0.05, 1.25, 0.05, 'gun_light');
    b.box(part(m, x, 1.8, -0.55, 0, 0.5), 0, 0, 0, 0.05, 0.05, 1.4, 'gun_light');
  }
  b.box(m, -0.6, 1.8, -0.55, 0.6, 1.85, -0.5, 'gun_light');
  for (const x of [-0.95, 0.95])
    for (const z of [-1.05, 1.1]) wheel(b, part(m, x, 0.42, z, 0, speed * t * 0.3), 0.42, 0.34);
  b.box(part(m, 0, 1.2, 0.9), -0.08, -0.06, -0.2, 0.08, 0.08, 0.7, 'synth_dark');
}
