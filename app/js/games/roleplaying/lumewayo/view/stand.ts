/*
 * Turns an actor from the rules into a Figure for the renderer: a model with its parts, painted
 * texture, pose and light. figure is the main way through: lookOf and modelFor choose the
 * appearance, has starts loading whatever is absent, and animPose picks, samples and blends a
 * clip. Absent assets give undefined or a plainer dress, so a later call can succeed once the
 * loading is done. What must last between frames, such as the running clip and the last light, is
 * kept per actor uid in motions.
 */
import { flat, sec } from '../rules/base.ts';
import type { Actor, Look, Sheet, ZoneDef } from '../rules/records.ts';
import { FOE_SCALE, FOES } from '../tables/foes.ts';
import { ITEMS } from '../tables/items.ts';
import type { PathId, RaceId } from '../tables/paths.ts';
import { isPerson, type PersonLook, personLook } from '../tables/people.ts';
import { lightAt, type Triple } from './mesh.ts';
import {
  blendPose,
  heroParts,
  loadModel,
  loadTexture,
  lookCanvas,
  lookKey,
  npcCanvas,
  npcKey,
  npcParts,
  type Part,
  samplePose,
} from './models.ts';
import type { Figure, Renderer } from './renderer.ts';

/** From the names in the rules to those of the files. */
export const MODEL_IDS: Readonly<Record<string, string>> = {
  body_f: 'npc_coat_f',
  body_m: 'npc_coat_m',
  robot: 'npc_robot',
  dog: 'npc_dog',
  creature: 'npc_creature',
  anchor: 'prop_anchor',
  beacon: 'prop_beacon',
  chest: 'prop_chest',
  crate: 'prop_crate',
  curio: 'prop_curio',
  lift: 'prop_lift',
  nest: 'prop_nest',
  panel: 'prop_panel',
  terminal: 'prop_terminal',
  vendor: 'prop_vendor',
  bed: 'prop_bed',
  capsule: 'prop_capsule',
  podium: 'prop_podium',
  rift: 'prop_rift',
  wall: 'kit_wall',
  floor: 'kit_floor',
  pillar: 'kit_pillar',
  umbrella: 'prop_umbrella',
  hat: 'prop_hat',
  weight: 'prop_weight',
};

/**
 * Names only parts that were loaded when it was made; tex stays undefined until the body's texture
 * has been painted.
 */
interface Dress {
  parts: readonly { id: string; tint?: Triple | undefined }[];
  tex?: string | undefined;
  scale: number;
}
export interface Model {
  id: string;
  dress: Dress;
}
/** What an actor looks like: a person's record, or the name of a model. */
export type ViewLook = PersonLook | string;

interface Motion {
  clip: string;
  since: number;
  /**
   * The last pose, eight floats to a bone. It is offered to samplePose again on the next call, so
   * its content does not last.
   */
  pose: Float32Array | undefined;
  /**
   * A copy of the pose at the moment the clip changed, from which the new clip is blended in.
   */
  before: Float32Array | undefined;
  changedAt: number;
  /** A blow or a start that is played once. */
  once?: { clip: string; since: number } | undefined;
  light: Triple;
  /**
   * Where the light was last worked out; figure compares the actor's place with it.
   */
  lightAt: { x: number; z: number };
}

/**
 * One array for each colour text, handed to everybody who asks, so nobody may write into it.
 */
const colours = new Map<string, Triple>();
/**
 * Expects a sign and six hex digits: '#ff8000' becomes [1, 0.502, 0], each channel cut out of the
 * number by shifting and divided by 255.
 */
export function rgb(colour: string): Triple {
  let found = colours.get(colour);
  if (!found) {
    const value = Number.parseInt(colour.slice(1), 16);
    colours.set(colour, (found = [(value >> 16) / 255, ((value >> 8) & 255) / 255, (value & 255) / 255]));
  }
  return found;
}

/** Finds for everybody a body, clothes and a pose. What is not there yet is fetched, and drawn once it is. */
export class Stand {
  private readonly renderer: Renderer;
  /**
   * Ids that were requested at some time. They are not taken out again, so a load that failed is
   * logged and not repeated by this Stand.
   */
  private readonly asked = new Set<string>();
  private readonly motions = new Map<number, Motion>();
  /**
   * Filled for foes only, by foe id, so all foes of one kind share a single Model.
   */
  private readonly dresses = new Map<string, Model>();
  /**
   * Needed for painting; until it is loaded, painted makes no new textures.
   */
  private faces: HTMLImageElement | undefined;
  private isOver = false;

  constructor(renderer: Renderer) {
    this.renderer = renderer;
    loadTexture('tex/hero_faces.png').then((picture) => (this.faces = picture), console.error);
  }
  /**
   * Loads cannot be called back, but one that ends after this no longer hands its model to the
   * renderer.
   */
  destroy(): void {
    this.isOver = true;
  }
  /**
   * Drops clips, poses and remembered light. Each actor starts afresh when next drawn, and whoever
   * is dead by then begins well into the dying clip instead of falling again.
   */
  forget(): void {
    this.motions.clear();
  }

  /**
   * Not a mere question: the first time an absent id is asked for, its loading starts. The answer
   * is false until the renderer has the model.
   */
  has(id: string): boolean {
    if (this.renderer.hasModel(id)) return true;
    if (!this.asked.has(id)) {
      this.asked.add(id);
      loadModel(id).then((model) => !this.isOver && this.renderer.addModel(id, model), console.error);
    }
    return false;
  }

  // Who wears what

  modelFor(actor: Actor, look: ViewLook | undefined): Model | undefined {
    // A foe's model depends on its id alone and has no loose parts, which is what lets figure keep
    // it. A foe without an entry in FOE_SCALE has scale 1.
    if (actor.kind === 'foe')
      return { id: FOES[actor.id]!.shape, dress: { parts: [], scale: FOE_SCALE[actor.id] ?? 1 } };
    // A hero with comp set is a companion and goes on to the person branch below; the others get a
    // body by race and sex, with 'f' where no sex is set.
    if (actor.kind === 'hero' && !actor.comp) {
      const { sheet, race, path } = actor;
      const id = `hero_${race}_${sheet.sex ?? 'f'}`;
      return { id, dress: this.heroDress(sheet, race, path, id) };
    }
    // A name that MODEL_IDS does not know gives undefined, and figure then draws nothing for the
    // actor.
    if (typeof look === 'string')
      return MODEL_IDS[look] ? { id: MODEL_IDS[look], dress: { parts: [], scale: 1 } } : undefined;
    if (look?.type !== 'person') return undefined;
    const key = actor.kind === 'hero' ? actor.comp : look.id;
    const made = npcParts(key, look);
    const id = MODEL_IDS[made.model] ?? made.model;
    // Takes the last entry of heroParts and adds it to the companion's own clothes. This relies on
    // heroParts keeping the weapon at the end of its list.
    const weapon =
      actor.kind === 'hero' ? heroParts(actor.race, actor.path, {}, coneQuality(actor.sheet)).slice(-1) : [];
    return { id, dress: this.npcDress({ ...made, parts: [...made.parts, ...weapon] }, look, id) };
  }
  /**
   * Leaves out parts that are not loaded yet, and through has starts loading them, so a figure may
   * first appear without them and gain them later.
   */
  private there(parts: readonly Part[]): Dress['parts'] {
    return parts.filter(({ id }) => this.has(id)).map(({ id, tint }) => ({ id, tint: tint ? rgb(tint) : undefined }));
  }
  /**
   * Paints a texture once per key and hands back the key, or undefined while there is nothing to
   * show. paint is called only when the body's model and the faces are both there, which is why
   * the callers' callbacks may rely on modelOf(id). If paint gives nothing, the next call tries
   * again.
   */
  private painted(key: string, id: string, paint: () => HTMLCanvasElement | undefined): string | undefined {
    const { renderer } = this;
    if (!renderer.textures.has(key) && renderer.hasModel(id) && this.faces) {
      const canvas = paint();
      if (canvas) renderer.addTexture(key, canvas);
    }
    return renderer.textures.has(key) ? key : undefined;
  }
  /**
   * Key and picture both come from the body and the look, while gear goes into the parts, by way
   * of coneQuality.
   */
  heroDress(sheet: Pick<Sheet, 'look' | 'gear'>, race: RaceId, path: PathId, id: string): Dress {
    const key = lookKey(id, sheet.look);
    return {
      parts: this.there(heroParts(race, path, sheet.look, coneQuality(sheet))),
      tex: this.painted(key, id, () => lookCanvas(this.renderer.modelOf(id)!, this.faces, sheet.look as Look)),
      scale: 1,
    };
  }
  /**
   * The texture is keyed by the person's id, so everybody with that look shares one painting.
   */
  npcDress(made: ReturnType<typeof npcParts>, look: PersonLook, id: string): Dress {
    const tex = this.painted(npcKey(look.id), id, () => npcCanvas(look.id, this.renderer.modelOf(id)!, this.faces));
    return { parts: this.there(made.parts), tex, scale: made.scale };
  }

  // How they move

  /** Plays a clip once over whatever else goes on. */
  play(uid: number, clip: string, time: number): void {
    // Somebody who has no motion yet, because figure has not got that far with them, misses the
    // clip. A second call replaces the first.
    const motion = this.motions.get(uid);
    if (motion) motion.once = { clip, since: time };
  }

  /**
   * Gives the actor's record, made on first use. The start of the clip is set back by uid * 0.37
   * seconds, so that neighbours do not sway in step, and lightAt begins impossibly far away, so
   * that figure works out real light on its first pass.
   */
  private motionOf(actor: Actor, time: number): Motion {
    let motion = this.motions.get(actor.uid);
    if (!motion) {
      const light: Triple = [0.7, 0.7, 0.8];
      motion = {
        clip: 'stand',
        since: time - actor.uid * 0.37,
        pose: undefined,
        before: undefined,
        changedAt: -9,
        light,
        lightAt: { x: 1e9, z: 0 },
      };
      this.motions.set(actor.uid, motion);
    }
    return motion;
  }

  /**
   * Chooses the clip, notes a change, samples the pose and blends it with the old one. Models
   * without bones have no pose. Call it with rising time: the ends of clips and blends are
   * measured from stored moments.
   */
  animPose(actor: Actor, id: string, time: number): Float32Array | undefined {
    const model = this.renderer.modelOf(id);
    if (!model?.bones) return undefined;
    const motion = this.motionOf(actor, time);
    const { once } = motion;
    // Elapsed seconds times fps gives frames, so 12 frames at 24 fps last half a second. A clip
    // the model does not have counts as zero frames and is dropped as soon as any time has passed.
    if (once && (time - once.since) * model.fps > (model.clips[once.clip]?.frames ?? 0)) motion.once = undefined;
    const wanted = clipOf(actor);
    // Dying comes before a clip that is played once, so a blow cannot keep a dead actor on its
    // feet.
    const clip = motion.once && wanted !== 'die' ? motion.once.clip : wanted;
    if (clip !== motion.clip) {
      // It has to be a copy, because the same array goes to samplePose as a buffer a few lines
      // below.
      motion.before = motion.pose?.slice();
      Object.assign(motion, { clip, changedAt: time, since: motion.once?.since ?? time });
      // No earlier pose means the actor was already dead when first drawn; starting five seconds
      // in skips the fall.
      if (wanted === 'die' && motion.pose === undefined) motion.since = time - 5;
    }
    const pose = samplePose(
      model,
      clip,
      time - motion.since,
      motion.pose?.length === model.bones * 8 ? motion.pose : undefined,
    );
    // The change takes 0.16 seconds: 0.08 seconds after it, k is 0.5 and both poses count half.
    const k = (time - motion.changedAt) / 0.16;
    // Lengths differ when the actor has changed to a model with another number of bones; then
    // there is no blending.
    if (pose && motion.before?.length === pose.length && k < 1) blendPose(motion.before, pose, k, pose);
    motion.pose = pose;
    return pose;
  }

  /**
   * Gives undefined while there is no model for the actor or its body is still loading. Parts and
   * texture are not waited for.
   */
  figure(
    actor: Actor,
    at: { x: number; y: number; z: number; yaw: number },
    zone: ZoneDef,
    time: number,
  ): Figure | undefined {
    const look = lookOf(actor);
    // Only foes are looked up in dresses. The others are dressed anew on every call, because their
    // parts and texture arrive bit by bit and their gear can change.
    const key = actor.kind === 'foe' ? actor.id : '';
    const model = (key && this.dresses.get(key)) || this.modelFor(actor, look);
    if (!model) return undefined;
    if (key) this.dresses.set(key, model);
    if (!this.has(model.id)) return undefined;
    const motion = this.motionOf(actor, time);
    // Light is worked out again only after a move of more than 0.6, which spares going through the
    // lamps for everybody who stands still. The sample is taken 1.2 above the actor's base.
    if (flat(motion.lightAt, at) > 0.6) {
      motion.light = lightAt(zone.lamps, [at.x, at.y + 1.2, at.z], [0, 0.6, 0]);
      motion.lightAt = { x: at.x, z: at.z };
    }
    const { parts, tex, scale } = model.dress;
    const isGhost = actor.kind === 'hero' && actor.ghost;
    return {
      id: model.id,
      ...at,
      scale,
      height: actor.h,
      parts,
      tex,
      pose: this.animPose(actor, model.id, time),
      light: motion.light,
      ...(isGhost && { alpha: 0.45, tint: [0.8, 0.95, 1.2] as const }),
      hasShadow: !(actor.kind === 'obj' && actor.h > 3),
    };
  }
}
/**
 * An empty slot and an item that is not in the table both count as quality 2.
 */
const coneQuality = ({ gear }: Pick<Sheet, 'gear'>): number => ITEMS[gear.cone?.id ?? '']?.q ?? 2;

/**
 * Foes and the heroes without comp give undefined here, because modelFor dresses them from their
 * own records before it uses the look.
 */
export const lookOf = (actor: Actor): ViewLook | undefined => {
  if (actor.kind === 'hero') return actor.comp ? personLook(actor.comp) : undefined;
  if (actor.kind === 'foe') return undefined;
  return actor.kind === 'npc' && isPerson(actor.look) ? personLook(actor.look) : actor.look;
};

/**
 * The order of the tests is the order of importance: death beats falling, falling beats casting,
 * and speed is asked last.
 */
function clipOf(actor: Actor): string {
  if (actor.kind === 'obj') return 'stand';
  if (actor.dead) return 'die';
  // Sinking has to be faster than 3, so a small step down does not start the falling clip.
  if (!actor.ground && actor.vy < -3) return 'fall';
  if (actor.kind === 'hero') {
    if (actor.cast) return 'cast';
    if (actor.sit) return 'sit';
  }
  if (actor.kind === 'foe' && actor.prep) return 'cast';
  if (actor.kind === 'foe' && actor.brokenUntil > 0 && actor.tough <= 0) return 'sit';
  if (actor.kind === 'npc' && actor.id === 'ludvig' && !actor.follow && !actor.vx) return 'sit';
  // Speed over the floor, without the vertical part: vx 3 and vz 3 make about 4.24, which is a
  // run, while 3 alone is a walk.
  const speed = Math.hypot(actor.vx, actor.vz);
  return speed > 3.9 ? 'run' : speed > 0.25 ? 'walk' : 'stand';
}

/** Screwed down: after one has taken something from them, they only have nothing for a while. */
const fixed = new Set(['vendor', 'terminal', 'panel', 'capsule']);

/** Corpses go after a while, and what was taken is back later. */
export function isShown(actor: Actor, tick: number): boolean {
  if (actor.kind === 'obj') return actor.hiddenUntil <= tick || fixed.has(actor.look);
  // Dead heroes and townspeople stay in view; only foes vanish.
  if (actor.kind !== 'foe' || !actor.dead) return true;
  // With loot left on it a corpse stays for sec(140) after goneAt, without loot for sec(7), so
  // taking the last of it can make an old corpse vanish at once.
  return tick - actor.goneAt < sec(actor.loot ? 140 : 7);
}
