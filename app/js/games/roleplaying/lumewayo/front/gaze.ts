import { flat, wrapAngle } from '../rules/base.ts';
import type { Actor, Foe } from '../rules/records.ts';
import { los } from '../rules/sight.ts';
import type { UI } from '../ui.ts';

/** Seconds for which a hand that has turned hero or view is left alone. */
const patience = 2.5;
/** Metres from which somebody is looked at. */
const farthest = 30;
/** The most that hero and eye turn in a step: half a turn takes a good half second. */
const turns = { hero: 0.26, eye: 0.16 } as const;

const towards = (from: number, to: number, share: number, most: number): number => {
  const left = wrapAngle(to - from);
  return wrapAngle(from + Math.sign(left) * Math.min(Math.abs(left) * share + 0.004, Math.abs(left), most));
};

/** Whoever fights or talks looks at the other, and so does the eye behind her, unless a hand is turning either. */
export class Gaze {
  private readonly ui: UI;
  private handAt = -Infinity;
  private met = '';

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** A hand has turned hero or view. */
  leave(): void {
    this.handAt = this.ui.time;
  }
  /** Whoever is spoken to, or fought. */
  private get whom(): Actor | undefined {
    const { hero, win, world } = this.ui;
    const other = win && world.byUid(win.uid);
    return other?.kind === 'npc' && !hero.dead && !hero.ghost ? other : this.foe;
  }
  private get foe(): Foe | undefined {
    const { hero, world } = this.ui;
    const foe = world.byUid(hero.target);
    if (hero.dead || hero.ghost || foe?.kind !== 'foe' || foe.dead || foe.state === 'evade') return undefined;
    const isFight = hero.attacking || hero.cast?.tgt === foe.uid || foe.state === 'fight';
    return isFight && flat(foe, hero) < farthest && los(world, hero, foe) ? foe : undefined;
  }

  /** Answers whether the eye is taken care of in this step. */
  step(): boolean {
    const { ui } = this;
    const { hero, controls, aim, scene, time } = ui;
    const { mouse, held } = controls;
    const { whom } = this;
    const meeting = whom ? `${whom.uid} ${hero.attacking}` : '';
    // Another fight or talk is looked at whatever was looked at before.
    if (meeting !== this.met && meeting) this.handAt = -Infinity;
    this.met = meeting;
    if (held.has('left') || held.has('right')) this.leave();
    if (!whom || hero.auto || aim.isWalking || controls.isSteering || mouse.l || mouse.r) return false;
    if (time - this.handAt < patience) return true;
    const ahead = Math.atan2(whom.x - hero.x, -(whom.z - hero.z));
    if (Math.abs(wrapAngle(ahead - hero.yaw)) > 0.01)
      ui.cmd({ t: 'face', yaw: towards(hero.yaw, ahead, 0.3, turns.hero) });
    const yaw = scene.pastShoulder(whom, ahead);
    if (yaw !== undefined) scene.face(towards(scene.cam.yaw, yaw, 0.12, turns.eye));
    return true;
  }
}
