/*
 * Turns the running game into one plain Scene record for drawing, so the drawing side needs no
 * access to the rules. sceneOf filters items, actors and anomalies by their distance from the
 * camera, renames fields to what the scene expects and leaves out optional keys that do not apply.
 * Arms carries the few hand values that must move smoothly between frames: step has to run with
 * the elapsed seconds before pose reads them. Actor looks are kept in a map shared by the whole
 * module.
 */
import { hashText } from '#lib/hash-text.ts';
import type { Actor, AnomalyKind, Particle } from '../../records.ts';
import { isSeen } from '../../rules/anomalies.ts';
import { inSlot } from '../../rules/bag.ts';
import type { Game } from '../../rules/game.ts';
import { activeWeapon } from '../../rules/hands.ts';
import { OUTFITS } from '../../rules/items.ts';
import { figuresOf } from '../../story/figures.ts';
import type { ActorPose, AnomalyLook, Camera, HandsPose, Scene, ThingPose } from '../../types.ts';
import type { Eye } from './eye.ts';

/**
 * The Record type makes this table complete: a new AnomalyKind does not compile until it has a
 * look here.
 */
const ANOMALY_LOOKS: Readonly<Record<AnomalyKind, AnomalyLook>> = {
  electra: 'electric',
  draught: 'gravity',
  stove: 'fire',
  orchard: 'acid',
  echo: 'whisper',
  clock: 'frost',
  lift: 'spring',
};
/** Packed, red in the lowest byte. */
const PARTICLES: Readonly<Record<Particle['kind'], number>> = {
  blood: 0xff141478,
  dust: 0xff5c7484,
  spark: 0xff70e0ff,
  smoke: 0xff707478,
  fire: 0xff30a0ff,
  splash: 0xffd8ccb8,
  acid: 0xff40e0a0,
  glow: 0xffffe0a0,
};
/**
 * Half the side of the square around the camera in which actors are kept. Loose things stop at 60
 * and anomalies at 120.
 */
const farthest = 300;

/**
 * Hashes by actor id, so the text of a person is hashed once and not on every frame.
 */
const looks = new Map<number, number>();
/**
 * An actor without a person is told apart by its id alone. One with a person gets a number below
 * 1000 that depends only on that text.
 */
function lookOf({ id, person }: Actor): number {
  if (!person) return id;
  let look = looks.get(id);
  if (look === undefined) looks.set(id, (look = hashText(person) % 1000));
  return look;
}

/**
 * Death overrides the animation, and the phase then runs on deadT instead of animT. Spreading a
 * false condition adds no key, so visible is present only for a living invisible actor whose
 * visibleT has run out.
 */
const poseOf = (actor: Actor): ActorPose => ({
  id: actor.id,
  kind: actor.body,
  x: actor.x,
  y: actor.y,
  z: actor.z,
  yaw: actor.yaw,
  anim: actor.dead ? 'dead' : actor.anim,
  phase: actor.dead ? actor.deadT : actor.animT,
  look: lookOf(actor),
  ...(actor.invis && actor.visibleT <= 0 && !actor.dead && { visible: 0.12 }),
  ...(actor.weapon && { weapon: actor.weapon }),
});

/** What the arms have been doing, for what the rules do not keep. */
export class Arms {
  /**
   * Starts high so that fresh arms do not look as if they had just fired. Step only adds to it, so
   * a reset has to come from whoever holds the object.
   */
  sinceShot = 9;
  /**
   * The value seen at the last step; a difference from the player's shows that a reload began,
   * changed or ended.
   */
  private reloadFor: number | null = null;
  private reloadAll = 1;
  private detK = 0;
  private sprint = 0;

  step(game: Game, seconds: number): void {
    const { player } = game;
    this.sinceShot += seconds;
    // The time left at the moment of change is taken as the full length, since pose needs it for a
    // fraction. With 2.4 at the start and 0.6 left, pose gives 1 - 0.6 / 2.4 = 0.75. The floor of
    // 0.1 keeps that division away from zero.
    if (player.reloadFor !== this.reloadFor) {
      this.reloadFor = player.reloadFor;
      this.reloadAll = Math.max(0.1, player.reload);
    }
    // Capped at 1 so that a long frame lands on the target instead of overshooting it. A frame of
    // 1/60 s closes about 12% of the gap.
    const ease = Math.min(1, seconds * 7);
    this.detK += ((player.detectorOut ? 1 : 0) - this.detK) * ease;
    this.sprint += ((game.isRunning ? 1 : 0) - this.sprint) * ease;
  }

  pose(game: Game, { bobT }: Eye): HandsPose {
    const { player } = game;
    const weapon = player.active === 'grenade' ? 'f1' : activeWeapon(game)?.id;
    // The detector stays in the pose until detK has sunk to 0.02, so putting it away can be seen.
    const detector = inSlot(game, 'detector')?.id;
    // Metres: a hand that swings wider leaves the picture.
    const swing = 0.014 * Math.min(1.4, Math.hypot(player.vx, player.vy) / 3) * (1 - 0.8 * player.aimK);
    return {
      ...(weapon && { weapon }),
      ...(detector && this.detK > 0.02 && { detector }),
      sleeve: OUTFITS[inSlot(game, 'outfit')?.id ?? 'none']!.sleeve,
      aim: player.aimK,
      raised: 1 - Math.min(1, player.switchT / 0.45),
      detK: this.detK,
      sprint: this.sprint,
      bobX: Math.cos(bobT / 2) * swing,
      bobY: -Math.abs(Math.sin(bobT / 2)) * swing,
      sinceShot: this.sinceShot,
      ...(player.reloadFor !== null && { reload: 1 - player.reload / this.reloadAll }),
      signal: game.detected.signal,
      melee: weapon === 'knife' || weapon === 'cleaver',
    };
  }
}

/** All that is to be seen of a game from there, in plain values: other threads draw it. */
export function sceneOf(game: Game, camera: Camera, eye: Eye, arms?: Arms, torch = false): Scene {
  const { world, emission, realTime } = game;
  // A square test on x and y only; height does not count.
  const isNear = ({ x, y }: { x: number; y: number }, most = farthest) =>
    Math.abs(x - camera.x) < most && Math.abs(y - camera.y) < most;
  // Projectiles are not filtered by distance, and any kind but a bolt is shown as f1.
  const things: ThingPose[] = [
    ...game.items.filter((one) => isNear(one, 60)).map(({ item: { id }, x, y, z }) => ({ id, x, y, z })),
    ...game.artifacts
      .filter((one) => !one.taken && isNear(one, 60) && isSeen(game, one))
      .map(({ id, x, y, z }) => ({ id, x, y, z })),
    ...game.stashes.filter((one) => isNear(one, 60)).map(({ x, y, z }) => ({ id: 'stash', x, y, z })),
    ...game.projectiles.map(({ kind, x, y, z }) => ({ id: kind === 'bolt' ? 'bolt' : 'f1', x, y, z })),
  ];
  // Looked up one unit below the camera, and passed on only if the zone is indoor.
  const zone = world.zoneAt(camera.x, camera.y, camera.z - 1);
  // During a warning the emission climbs to 0.55 over 90 seconds, so t = 45 gives 0.275; the storm
  // then jumps to 1.
  return {
    camera,
    time: game.time,
    seconds: realTime,
    sky: game.weather,
    things,
    torch,
    actors: [...game.actors.filter((one) => isNear(one)).map(poseOf), ...figuresOf(game)],
    anomalies: game.anomalies
      .filter((one) => isNear(one, 120))
      .map(({ type, x, y, z, state, t }) => ({ look: ANOMALY_LOOKS[type], x, y, z, t, isActive: state === 'active' })),
    particles: game.particles.map(({ kind, x, y, z, size, life }) => ({
      x,
      y,
      z,
      size,
      life,
      color: PARTICLES[kind],
      ...((kind === 'spark' || kind === 'fire' || kind === 'glow') && { isGlow: true }),
    })),
    tracers: game.tracers.map(({ t, x0, y0, z0, x1, y1, z1 }) => ({
      t,
      ax: x0,
      ay: y0,
      az: z0,
      bx: x1,
      by: y1,
      bz: z1,
    })),
    flashes: game.near.filter(({ flashT }) => flashT > 0).map(({ x, y, z, yaw }) => ({ x, y, z, yaw })),
    ...(arms && !game.dead && { hands: arms.pose(game, eye) }),
    ...(eye.bolt && { bolt: eye.bolt }),
    lightning: eye.lightning > 0 ? (eye.lightning / 0.35) * eye.lightningK : 0,
    emission: emission.phase === 'storm' ? 1 : emission.phase === 'warning' ? Math.min(1, emission.t / 90) * 0.55 : 0,
    ...(zone?.indoor && { zone }),
  };
}
