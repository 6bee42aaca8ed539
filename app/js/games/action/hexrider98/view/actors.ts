/*
 * Draws the hero, the foes and the actors of a cutscene, one after another, in each frame. For
 * whoever is to be seen, the light of the place is set first, then the state becomes a pose, the
 * pose becomes bone matrices, and one draw call follows. Meshes are kept by model name, and a
 * single bone buffer is filled anew for each figure. The hero's pass also records where the blade
 * went and hands that trail to the effects.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { OwnMesh } from '#lib/gpu/tool.ts';
import type { Game } from '../rules/game.ts';
import type { CutActor, Foe, Hero } from '../rules/records.ts';
import { type Model, model, rigMesh } from './models.ts';
import { type Posed, pose, poseMatrices } from './poses.ts';
import type { Renderer } from './renderer.ts';

/**
 * Room in the bone buffer: 24 matrices of 16 numbers. A model with more parts would make
 * `bones.set` throw a RangeError.
 */
const most = 24;
type Tint = readonly [number, number, number, number];
const noTint: Tint = [0, 0, 0, 0];

interface Lit {
  uNear: number[];
  isSunny: boolean;
  until: number;
}

/** Everybody who moves. */
export class Actors {
  private readonly view: Renderer;
  private readonly rigs = new Map<string, OwnMesh>();
  private readonly bones = new Float32Array(most * 16);
  /**
   * The key is the figure's own object, so an entry can vanish together with a foe that is gone.
   */
  private readonly lights = new WeakMap<object, Lit>();
  /** Where the blade has just been: its root and its tip. */
  readonly trail: { from: number[]; to: number[]; t: number }[] = [];

  constructor(view: Renderer) {
    this.view = view;
  }

  /**
   * The name alone is the key: two different models under one name would share the mesh of the
   * first.
   */
  private rig(name: string, of: Model): OwnMesh {
    let mesh = this.rigs.get(name);
    if (!mesh) this.rigs.set(name, (mesh = this.view.glMesh(rigMesh(of))));
    return mesh;
  }

  /** Light is asked for some times a second, not in each frame. */
  private light(who: object, x: number, y: number, z: number): void {
    const { view } = this;
    let lit = this.lights.get(who);
    // Asked at time 10, the answer serves until 10.2, even if the figure has moved on meanwhile.
    if (!lit || lit.until < view.time) {
      lit = { ...view.lightAt(x, y, z), until: view.time + 0.2 };
      this.lights.set(who, lit);
    }
    // A little light goes with everybody, or one would lose them in the dark.
    view.setLight([lit.uNear[0]! + 0.2, lit.uNear[1]! + 0.19, lit.uNear[2]! + 0.22], lit.isSunny);
  }

  /**
   * Returns the matrices by part name, because the hero's pass still needs the one of the blade.
   */
  private put(name: string, state: Posed, base: Matrix, uTint: Tint = noTint, uAlpha = 1): Record<string, Matrix> {
    const { view, bones } = this;
    const matrices = poseMatrices(state.m, base, pose(state));
    // A part's slot is its index in `parts`: the third one starts at number 32.
    for (const [at, { n }] of state.m.parts.entries()) bones.set(matrices[n]!, at * 16);
    // The base is already worked into the bones, so the model matrix stays the identity.
    const values = { uBaked: 0, uM: M4.ident(), uBones: bones, uTint, uAlpha, uTex: view.tex.plain! };
    view.lit.draw(this.rig(name, state.m), values, uAlpha < 1 ? { blend: true } : {});
    return matrices;
  }

  draw(game: Game, seconds: number): void {
    const { cut } = game;
    const { cam } = this.view;
    if (cut) for (const actor of Object.values(cut.actors)) if (!actor.hidden) this.drawActor(actor);
    // An actor called `tarven` stands in for the hero, even while that actor is hidden.
    if (!cut || !('tarven' in cut.actors)) this.drawHero(game, seconds);
    for (const foe of game.foes) {
      // During a cutscene only bosses remain of the foes.
      if (foe.hidden || foe.gone || (cut && !foe.boss)) continue;
      if (!foe.boss && Math.hypot(foe.x - cam[0], foe.z - cam[2]) > 60) continue;
      this.drawFoe(foe);
    }
  }

  private drawActor(actor: CutActor): void {
    const { view } = this;
    const { x, y, z, face } = actor;
    this.light(actor, x, y, z);
    if (actor.obj) {
      view.drawObj(actor.obj, x, y, z, face);
      return;
    }
    // Renamed, since `pose` is already the imported function.
    const { m, pose: held, anim, animU, t, moveK, phase, combat } = actor;
    const state: Posed = { m: model(m!), t, pose: held, walk: moveK > 0.05, anim, animU, moveK, phase, combat };
    this.put(m!, state, M4.mul(M4.translate(x, y, z), M4.rotY(face)));
  }

  private drawHero(game: Game, seconds: number): void {
    const { player } = game;
    const { x, y, z, face, ravokOn, invul, special } = player;
    this.light(player, x, y, z);
    const base = M4.mul(M4.translate(x, y + (special === 'ride' ? 0.45 : 0), z), M4.rotY(face));
    const name = player.anim === 'gun' ? 'tarvenGun' : 'tarven';
    const state: Posed = { ...heroState(player), m: model(name) };
    // The sine makes the figure flicker about six times a second. This tint goes before the one of
    // `ravokOn`.
    const isBlinking = invul > 0.05 && !special && player.st !== 'dead' && Math.sin(player.t * 40) > 0.3;
    const tint: Tint = isBlinking ? [1, 1, 1, 0.35] : ravokOn ? [0.45, 0.15, 0.9, 0.28] : noTint;
    const matrices = this.put(name, state, base, tint);
    if (ravokOn) {
      // The second voice stands behind the first one.
      const shift = M4.chain(
        M4.translate(x - Math.sin(face) * 0.35, y, z - Math.cos(face) * 0.35),
        M4.rotY(face),
        M4.scale(1.22),
      );
      this.put(name, state, shift, [0.5, 0.2, 1, 0.85], 0.3);
    }
    // Both hero models need a part named `sw`.
    this.followBlade(player, matrices.sw!, seconds);
  }

  private followBlade(player: Hero, blade: Matrix, seconds: number): void {
    const { trail } = this;
    for (const piece of trail) piece.t += seconds;
    const tip = M4.point(blade, [0, 0, 1.2]);
    // After a leap of more than 4.5 along the ground the old pieces go, or a band would stretch
    // across the room.
    const isTorn = (piece: { to: number[] }) => Math.hypot(piece.to[0]! - tip[0], piece.to[2]! - tip[2]) > 4.5;
    while (trail.length && (trail[0]!.t > 0.15 || isTorn(trail[0]!))) trail.shift();
    // A frame without time adds nothing, so a standstill does not pile up equal pieces.
    if (player.move && seconds > 0) trail.push({ from: M4.point(blade, [0, 0, 0.35]), to: tip, t: 0 });
    this.view.fx.trail = trail;
  }

  private drawFoe(foe: Foe): void {
    const { view } = this;
    const { def, face, flash, tell, spawnT, cloak } = foe;
    this.light(foe, foe.x, foe.y, foe.z);
    if (foe.type === 'gladius' && spawnT <= 0) {
      view.drawRigid(foe, foe.dead ? 1.2 : foe.atk && foe.atk.t < 0.6 ? -0.3 : 0);
      return;
    }
    // Newcomers rise out of the floor: with height 1.8 they are 2 deep at `spawnT` 0.8 and 1 deep
    // at 0.4. The dead lie until 0.8 and then sink, 1.2 deep at 1.3; a dead boss stays.
    const sink =
      spawnT > 0 ? (spawnT / 0.8) * (foe.h + 0.2) : foe.dead && !foe.boss ? Math.max(0, foe.stT - 0.8) * 2.4 : 0;
    const base = M4.mul(M4.translate(foe.x, foe.y - sink, foe.z), M4.rotY(face));
    const isIced = foe.st === 'cocoon';
    const warning = def.tell ?? [1, 0.35, 0.1];
    // The first case that holds wins: a hit covers the warning, the warning covers ice, ice covers
    // the cloak.
    const tint: Tint =
      flash > 0
        ? [1, 1, 1, 0.65]
        : tell > 0
          ? [warning[0], warning[1], warning[2], (foe.boss ? 0.12 : 0.28) + 0.25 * Math.abs(Math.sin(tell * 24))]
          : isIced
            ? [0.7, 0.92, 1, 0.7]
            : cloak > 0
              ? [0.4, 0.1, 0.6, 0.22]
              : noTint;
    this.put(def.model, foeState(foe), base, tint);
    if (isIced)
      view.drawObj('ball', foe.x, foe.y + 0.8, foe.z, foe.id, 1.05, { tint: [0.75, 0.93, 1, 0.9], alpha: 0.45 });
  }
}

/**
 * The model is left out, because the caller chooses between two. In the air the legs get no
 * walking share.
 */
const heroState = ({ t, anim, animU, moveK, phase, combat, ground }: Hero): Omit<Posed, 'm'> => ({
  t,
  anim,
  animU,
  moveK: ground ? moveK : 0,
  phase,
  combat,
  air: !ground,
});
/**
 * A dead foe falls within the first half second of `stT` and then keeps the last pose.
 */
const foeState = ({ def, t, anim, animU, moveK, phase, dead, stT }: Foe): Posed => ({
  m: model(def.model),
  t,
  anim: dead ? 'down' : anim,
  animU: dead ? Math.min(1, stT * 2) : animU,
  moveK,
  phase,
  combat: 1,
});
