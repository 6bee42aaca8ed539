/*
 * Moves and draws the held weapon with the player's own hands and arms. The update step turns
 * time, walking, turning and weapon changes into a few running values, and a shot adds its kick to
 * them. Drawing turns these values into one matrix in camera space, carries it into the world, and
 * hangs gun parts, hands and arms on it. Drawing clears the depth buffer and borrows the camera,
 * so it belongs after the rest of the scene. Hand and arm meshes are built on first use and kept
 * under a key.
 */
import type { Actor } from '../rules/actor.ts';
import { approach, clamp, lerp } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import { GUNS } from './guns.ts';
import { frameMat, HAND_POSES, type HandFrame, type HandPose, handBlend, moved } from './hands.ts';
import { M4, type Matrix, vec } from './m4.ts';
import type { Renderer } from './renderer.ts';
import type { GpuMesh, Scene } from './scene.ts';
import { dressedLook, OUTFITS } from './wardrobe.ts';
import { fpArm, fpHand, gunFrame, wieldDrawOffset, wieldKind } from './wield.ts';

/**
 * Resting places in camera space, where x is to the right and negative z is ahead.
 */
const homes: Readonly<Record<string, Triple3>> = {
  rifle: [0.13, -0.19, -0.4],
  pistol: [0.15, -0.16, -0.42],
  melee: [0.24, -0.2, -0.4],
  throw: [0.2, -0.18, -0.36],
  unarmed: [0.2, -0.24, -0.42],
};

/** Stands for the arm among the hands that are kept. */
const armPose: HandPose = { key: 'arm', f: [], s: 0, th: [] };
/** Where the elbows are, out of the picture below. */
const elbows: Readonly<Record<string, Triple3>> = { '1': [0.34, -0.52, 0.1], '-1': [-0.26, -0.56, 0.02] };

/** The weapon and the hands that the player sees of himself. */
export class ViewModel {
  /** What is held, and how far it is drawn. */
  readonly wv = { id: '', k: 0 };
  private t = 0;
  /**
   * Runs from 0 to 1.6; it pushes the weapon back and tips it up.
   */
  private recoil = 0;
  /**
   * Set to 1 by a shot and falls to 0 in about a ninth of a second.
   */
  private slide = 0;
  private sway: [number, number] = [0, 0];
  /**
   * Phase of the walking motion in radians. It grows with distance, not time, so the weapon rests
   * when the player stands.
   */
  private bob = 0;
  private readonly hands = new Map<string, GpuMesh>();
  /**
   * In world space, and only renewed when a gun is drawn; otherwise it keeps its last value.
   */
  muzzle: Triple3 = [0, 0, 0];

  shot(isHeavy: boolean): void {
    // Quick light shots add up to 0.55, 1.1 and then 1.6, where the cap holds.
    this.recoil = Math.min(1.6, this.recoil + (isHeavy ? 1 : 0.55));
    this.slide = 1;
  }

  update(player: Actor, turned: readonly [number, number], dt: number): void {
    this.t += dt;
    const id = player.holstered ? '' : player.weapon().id;
    if (id !== this.wv.id) {
      // The old weapon is lowered first, in about 0.2 seconds, and only then does the id change.
      // The new one rises in about 0.3 seconds. With nothing in hand the change is immediate.
      this.wv.k = approach(this.wv.k, 0, dt * 5);
      if (this.wv.k <= 0 || !this.wv.id) this.wv.id = id;
    } else this.wv.k = approach(this.wv.k, 1, dt * 3.2);
    // A strong kick fades faster: the rate is 11 a second at 1.6 and nears 3 at the end.
    this.recoil = approach(this.recoil, 0, dt * (3 + this.recoil * 5));
    this.slide = approach(this.slide, 0, dt * 9);
    // The exponential makes the smoothing independent of frame rate: two steps of half the time
    // give the same result as one.
    const ease = 1 - Math.exp(-dt * 9);
    this.sway = [
      lerp(this.sway[0], clamp(turned[0] * 0.9, -0.08, 0.08), ease),
      lerp(this.sway[1], clamp(turned[1] * 0.9, -0.06, 0.06), ease),
    ];
    this.bob += Math.hypot(player.vx, player.vz) * dt * 1.75;
  }

  private hand(scene: Scene, side: number, pose: HandPose, player: Actor): GpuMesh {
    const look = dressedLook(player);
    const outfit = OUTFITS[look?.top ?? ''] ?? OUTFITS.shirt!;
    const tint = look?.topCol ?? [110, 100, 80];
    // Matches the sleeve numbers of the outfits: 0.96 on a sweater counts as covered, 1.22 on a
    // shirt as bare.
    const hasSleeve = outfit.sleeve < 1.1;
    // Whatever changes the mesh must be part of this key, or a hand made for other clothes would
    // be reused.
    const key = [side, pose.key, outfit.mat, tint.join(), hasSleeve].join('|');
    const known = this.hands.get(key);
    if (known) return known;
    const made =
      pose === armPose ? fpArm(outfit.mat, tint, hasSleeve) : fpHand(side, pose, outfit.mat, tint, hasSleeve);
    const mesh = scene.meshVAO(made.pack());
    // Cleared before the new mesh goes in, so the mesh just made is kept.
    if (this.hands.size > 120) this.hands.clear();
    this.hands.set(key, mesh);
    return mesh;
  }

  /** Where the weapon is, in the camera's own space. */
  private place(kind: string, player: Actor, aim: number, sight: number, run: number): Matrix {
    const home = homes[kind]!;
    const swing = clamp(player.anim.swing / 0.45, 0, 1);
    const drawn = wieldDrawOffset(kind, this.wv.k, 1);
    // Full aim leaves only 15 percent of the walking motion.
    const step = run * (1 - aim * 0.85);
    const bobX = Math.sin(this.bob) * 0.011 * step;
    // The absolute value dips twice in each sideways swing, once for each foot.
    const bobY = -Math.abs(Math.cos(this.bob)) * 0.013 * step + Math.sin(this.t * 1.5) * 0.0018;
    const breath = aim * Math.sin(this.t * 1.1) * 0.0006;
    const isGun = kind === 'rifle' || kind === 'pistol';
    // Lowering the gun by the height of its sight brings the sight line to the middle of the
    // picture. Aiming blends from home to here.
    const eye: Triple3 = [0, -sight, kind === 'pistol' ? -0.42 : -0.2];
    const at = vec.add(isGun ? vec.lerp(home, eye, aim) : home, [
      bobX + this.sway[0] * 0.4,
      bobY + breath + this.sway[1] * 0.3,
      0,
    ]);
    // Rises from 0 to 1 at the middle of the reload and returns, so the weapon starts and ends in
    // its normal place.
    const reload =
      player.reloading > 0 ? Math.sin(Math.min(1, player.reloading / Math.max(0.4, player.reloadTotal)) * Math.PI) : 0;
    const kick = this.recoil;
    const base = M4.trs(
      at[0] + drawn.pos[0] - reload * 0.04,
      at[1] + drawn.pos[1] - reload * 0.07 + kick * 0.004,
      at[2] + drawn.pos[2] + kick * 0.035,
      this.sway[0] * 0.8 + drawn.ang[1] * 0.5 + reload * 0.3,
      drawn.ang[0] - reload * -0.35 + kick * 0.045 + this.sway[1] * 0.6,
      drawn.ang[2] * 0.5 + reload * 0.35,
    );
    if (isGun) return base;
    if (kind === 'throw')
      return M4.mul(base, M4.trs(0, swing * 0.2, -swing * 0.12 + 0.1 * Math.sin(swing * 6), 0, -swing * 0.8, 0));
    if (kind === 'unarmed') return base;
    // From above the shoulder, across the picture, and back.
    const s = 1 - swing;
    // The cut peaks when s is a third and is over at two thirds. The lift in the next line is gone
    // by a quarter, so the weapon falls from the shoulder into the cut. At rest both are 0.
    const cut = swing > 0 ? Math.sin(Math.min(1, s * 1.5) * Math.PI) : 0;
    const up = swing > 0 ? Math.max(0, 1 - s * 4) : 0;
    return M4.mul(
      base,
      M4.trs(
        -0.28 * cut,
        0.16 * up - 0.02 * cut,
        -0.14 * cut,
        0.55 + 0.9 * cut,
        0.6 + 0.7 * up - 0.65 * cut,
        -0.35 - 0.5 * cut,
      ),
    );
  }

  draw(r: Renderer, scene: Scene, player: Actor, { aim, scoped }: { aim: number; scoped: boolean }): void {
    if (player.dead || player.swim || scoped) return;
    const { gl } = r;
    const weapon = player.weapon();
    const kind = wieldKind(this.wv.id ? weapon : undefined);
    const model = this.wv.id && this.wv.id !== 'fist' ? GUNS[weapon.model ?? weapon.id] : undefined;
    // While the weapon is still being lowered the id is not yet empty, so it stays visible until
    // it is down.
    if (!this.wv.id && player.holstered) return;
    const run = clamp(Math.hypot(player.vx, player.vz) / 4.4, 0, 1.3);
    const local = this.place(kind, player, aim, model?.sight ?? 0.06, run);
    // The inverse of the view leads from camera space to the world, so the local matrix goes on
    // its right side.
    const camera = M4.invert(r.view);
    const world = M4.mul(camera, local);
    // Without this, walls closer than the barrel would cut into the weapon. The depth of the scene
    // is lost from here on.
    gl.clear(gl.DEPTH_BUFFER_BIT);
    const fov = r.cam.fov;
    // The limited angle keeps the weapon's shape when the main view is very wide or narrow, and
    // the close near plane keeps the hands from being cut off.
    r.setCamera({ ...r.cam, fov: clamp(fov, 0.75, 1.05), near: 0.01, far: 20 });
    const program = scene.ready('world');
    const mesh = model && scene.gunVAO(weapon.id);
    if (mesh && model) {
      scene.drawGunParts(program, mesh, world, this.partsOf(world, player));
      this.muzzle = M4.transform(world, model.muzzle);
    }
    const put = (side: number, frame: HandFrame, pose: HandPose) => {
      const scaled = M4.mul(M4.mul(world, frameMat(frame)), M4.scale(frame.k));
      const hand = this.hand(scene, side, pose, player);
      gl.uniformMatrix4fv(program.u.uModel!, false, scaled);
      gl.bindVertexArray(hand.vao);
      gl.drawElements(gl.TRIANGLES, hand.count, hand.type, 0);
      const arm = this.hand(scene, side, armPose, player);
      const wrist = M4.transform(local, frame.wrist);
      // The arm's long axis runs from wrist to elbow. Both points are in camera space, so the arm
      // is multiplied by the camera matrix and not by the weapon's.
      const y = vec.norm(vec.sub(elbows[side]!, wrist));
      const x = vec.norm(vec.cross(y, [0, 0, 1]));
      const z = vec.cross(x, y);
      // The matrix is stored by columns: three axes of length one, then the wrist as origin.
      gl.uniformMatrix4fv(
        program.u.uModel!,
        false,
        M4.mul(camera, new Float32Array([...x, 0, ...y, 0, ...z, 0, ...wrist, 1])),
      );
      gl.bindVertexArray(arm.vao);
      gl.drawElements(gl.TRIANGLES, arm.count, arm.type, 0);
    };
    if (model) {
      // With a cheek on a straight stock, the hand around it would stand before the eye.
      const low = kind === 'rifle' && (model.r.a ?? 0) < 0 ? aim : 0;
      const aside = M4.translate(0.03 * low, -0.16 * low, 0.04 * low);
      put(1, moved(gunFrame(1, model.r, 0.84), aside), model.r.trig ? HAND_POSES.trigger : HAND_POSES.grip);
      const isLoading = player.reloading > 0.15;
      // Pistols without a second grip use the first one, a little lower and further ahead. Other
      // weapons without it are held in one hand.
      const second =
        model.l ??
        (kind === 'pistol' ? { ...model.r, trig: false, c: vec.add(model.r.c, [0, -0.016, -0.014]) } : undefined);
      if (second) {
        const frame = gunFrame(-1, second, 0.84);
        // The second hand leaves the weapon, is furthest away halfway through, and opens on the
        // way.
        const away = isLoading ? Math.sin((player.reloading / player.reloadTotal) * Math.PI) : 0;
        const down = M4.translate(-0.05 * away, -0.16 * away, 0.14 * away);
        put(-1, moved(frame, down), handBlend(HAND_POSES.fore, HAND_POSES.open, away));
      }
    } else if (kind === 'unarmed') {
      const swing = clamp(player.anim.swing / 0.45, 0, 1);
      for (const side of [-1, 1]) {
        // Only the right fist strikes, out and back in one arc; the left keeps its place.
        const hits = side > 0 ? Math.sin(swing * Math.PI) : 0;
        const frame = gunFrame(
          side,
          { s: 'pistol', c: [side > 0 ? 0 : -0.4, 0.02 + hits * 0.05, -hits * 0.22], R: 0.005, a: 0.3 },
          0.84,
        );
        put(side, frame, HAND_POSES.fist);
      }
    }
    // Puts back what was borrowed: the model matrix, the vertex array and the camera. The angle
    // was saved above, while near and far are fixed numbers here.
    gl.uniformMatrix4fv(program.u.uModel!, false, r.ident);
    gl.bindVertexArray(null);
    r.setCamera({ ...r.cam, fov, near: 0.08, far: 3000 });
  }

  /** Slides, bolts and magazines follow shots and hands. */
  private partsOf(world: Matrix, player: Actor): Record<string, Matrix> {
    const at = (x: number, y: number, z: number) => M4.mul(world, M4.translate(x, y, z));
    const parts: Record<string, Matrix> = {};
    // Zero at both ends and 1 when slide is 0.5, so the parts travel back and return within one
    // fall of the value.
    const back = this.slide * (1 - this.slide) * 4;
    if (back > 0.02) {
      parts.slide = at(0, 0, 0.032 * back);
      parts.bolt = at(0, 0, 0.055 * back);
      parts.hammer = M4.mul(world, M4.trs(0, 0, 0, 0, 0, 0));
    }
    if (player.reloading > 0) {
      const t = 1 - player.reloading / Math.max(0.1, player.reloadTotal);
      // Out during the first 15 percent, held, and back in from 75 percent on. At t = 0.9 it is
      // 0.1 / 0.25 = 0.4.
      const out = t < 0.15 ? t / 0.15 : t > 0.75 ? Math.max(0, (1 - t) / 0.25) : 1;
      parts.mag = at(0, -0.2 * out, 0.03 * out);
      parts.barrels = M4.mul(world, M4.trs(0, -0.02 * out, 0, 0, -0.5 * out, 0));
      parts.drum = at(-0.035 * out, -0.01 * out, 0);
      // In the last fifth the bolt is pulled and let go, replacing any movement that a shot gave
      // it above.
      if (t > 0.8) parts.bolt = at(0, 0, 0.06 * Math.sin(((t - 0.8) / 0.2) * Math.PI));
    }
    return parts;
  }
}
