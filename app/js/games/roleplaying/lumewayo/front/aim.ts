import { FIGHT, flat } from '../rules/base.ts';
import { wantsObject } from '../rules/quest-rules.ts';
import type { Actor } from '../rules/records.ts';
import { FOES } from '../tables/foes.ts';
import { PATHS } from '../tables/paths.ts';
import type { UI } from '../ui.ts';
import { isShown } from '../view/stand.ts';
import { rayActor, rayBoxes } from './pick.ts';
import { DENY } from './texts.ts';

/** Whom one means, and what one does with them. */
export class Aim {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  tabTarget(): number {
    const { hero, world } = this.ui;
    const { cam } = this.ui.scene;
    const [fx, fz] = [Math.sin(cam.yaw), -Math.cos(cam.yaw)];
    const ahead = world
      .foes()
      .filter((foe) => !foe.dead && foe.state !== 'evade')
      .map((foe) => ({ uid: foe.uid, away: flat(foe, hero), dot: fx * (foe.x - hero.x) + fz * (foe.z - hero.z) }))
      .filter(({ away, dot }) => away <= 40 && dot / Math.max(away, 0.01) >= 0.2)
      .sort((one, other) => one.away - other.away);
    if (!ahead.length) return 0;
    const { uid } = ahead[(ahead.findIndex((one) => one.uid === hero.target) + 1) % ahead.length]!;
    this.ui.cmd({ t: 'target', uid });
    return uid;
  }
  private pickAt(px: number, py: number): Actor | undefined {
    const { eye, dir } = this.ui.scene.rayAt(px, py);
    const wall = rayBoxes(this.ui.world.boxes, eye, dir, 60) + 0.6;
    let [best, nearest]: [Actor | undefined, number] = [undefined, wall];
    for (const actor of this.ui.world.state.actors) {
      if (actor === this.ui.hero || !isShown(actor, this.ui.world.state.tick)) continue;
      const scale = actor.kind === 'foe' ? FOES[actor.id]!.scale : 1;
      const t = rayActor({ ...actor, h: actor.h * scale }, eye, dir);
      if (t !== undefined && t < nearest) [best, nearest] = [actor, t];
    }
    return best;
  }
  clickWorld(px: number, py: number, right: boolean): void {
    const actor = this.pickAt(px, py);
    if (!actor) {
      if (!right) this.ui.cmd({ t: 'target', uid: 0 });
      return;
    }
    this.ui.cmd({ t: 'target', uid: actor.uid });
    if (right) this.actOn(actor, px, py);
  }
  private actOn(actor: Actor, px: number, py: number): void {
    const { uid } = actor;
    if (actor.kind === 'npc' && !actor.ward) this.ui.cmd({ t: 'talk', uid });
    else if (actor.kind === 'obj') this.ui.cmd({ t: 'use', uid });
    else if (actor.kind === 'foe' && !actor.dead) this.attack(actor);
    else if (actor.kind === 'foe' && actor.loot?.[this.ui.hero.uid]) {
      if (flat(actor, this.ui.hero) <= FIGHT.use + actor.r) this.ui.win = { type: 'loot', uid, x: px, y: py };
      else this.ui.deny(DENY.far!);
    }
  }
  private isWanted(actor: Actor): boolean {
    if (actor.kind === 'npc') return ['ready', 'offer'].includes(this.ui.signs.markOf(actor.id) ?? '');
    return actor.kind === 'obj'
      ? Boolean(actor.chest) || wantsObject(this.ui.hero.sheet, actor.id)
      : actor.kind === 'foe';
  }
  /** For those who would rather press a key than aim: first whoever can be spoken to, then whoever can be fought. */
  actNearest(): void {
    const { hero, world } = this.ui;
    const isFightable = (actor: Actor | undefined) => actor?.kind === 'foe' && !actor.dead && actor.state !== 'evade';
    const near = world.state.actors
      .filter((actor) => actor.kind !== 'hero' && isShown(actor, world.state.tick) && !isFightable(actor))
      .filter((actor) => actor.kind !== 'foe' || actor.loot?.[hero.uid])
      .map((actor) => ({ actor, away: flat(actor, hero) - actor.r }))
      .filter(({ away }) => away < FIGHT.use)
      // Whoever waits for somebody comes before what merely stands there.
      .map(({ actor, away }) => ({ actor, away: away - (this.isWanted(actor) ? FIGHT.use : 0) }))
      .sort((one, other) => one.away - other.away)[0]?.actor;
    const isAttacked = world
      .foes()
      .some((foe) => foe.state === 'fight' && foe.aim === hero.uid && flat(foe, hero) < PATHS[hero.path].reach + foe.r);
    if (near && !isAttacked) {
      this.ui.cmd({ t: 'target', uid: near.uid });
      if (near.kind === 'foe') this.ui.cmd({ t: 'loot', uid: near.uid });
      else this.actOn(near, this.ui.hud.w / 2, this.ui.hud.h / 2);
      return;
    }
    if (!isFightable(world.byUid(hero.target))) {
      const close = world
        .foes()
        .filter((foe) => isFightable(foe) && flat(foe, hero) < 9)
        .sort((one, other) => flat(one, hero) - flat(other, hero))[0];
      if (close) this.ui.cmd({ t: 'target', uid: close.uid });
      else {
        const far = world.byUid(this.tabTarget());
        if (!far || flat(far, hero) > 24) return;
      }
    }
    this.attack();
  }
  /** Whoever stands too far away to strike is told so. */
  private attack(foe = this.ui.world.byUid(this.ui.hero.target)): void {
    this.ui.cmd({ t: 'attack', on: true });
    const { hero } = this.ui;
    if (foe && flat(foe, hero) > PATHS[hero.path].reach + foe.r + 0.5)
      this.ui.denyMsg = { text: 'Подойдите ближе', t: this.ui.time };
  }
}
