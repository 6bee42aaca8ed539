import { canAct } from '../rules/auras.ts';
import { FIGHT, flat, sec } from '../rules/base.ts';
import { stopWalking, walkTo } from '../rules/party.ts';
import { wantsItem, wantsObject } from '../rules/quest-rules.ts';
import type { Actor, Point } from '../rules/records.ts';
import { isOpenTo, los } from '../rules/sight.ts';
import { FOES } from '../tables/foes.ts';
import { PATHS } from '../tables/paths.ts';
import type { UI } from '../ui.ts';
import { isShown } from '../view/stand.ts';
import { rayActor, rayBoxes } from './pick.ts';

/** Metres within which a key finds somebody. */
const sightOfKey = 40;
const isFightable = (actor: Actor | undefined): boolean =>
  actor?.kind === 'foe' && !actor.dead && actor.state !== 'evade';

/** Whom one means, and what one does with them. */
export class Aim {
  private readonly ui: UI;
  /** Whoever one walks to, what is done with what he leaves, and where one was when one last got on. */
  private errand: (Point & { uid: number; loot: () => void; since: number }) | undefined;
  /** With whom one has just spoken, or what one has just used. */
  private seenTo = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** The next of those in front; who is in sight comes before who is behind a wall. */
  tabTarget(): number {
    const { hero, world } = this.ui;
    const { cam } = this.ui.scene;
    const [fx, fz] = [Math.sin(cam.yaw), -Math.cos(cam.yaw)];
    const ahead = world
      .foes()
      .filter((foe) => !foe.dead && foe.state !== 'evade')
      .map((foe) => ({ foe, away: flat(foe, hero), dot: fx * (foe.x - hero.x) + fz * (foe.z - hero.z) }))
      .filter(({ away, dot }) => away <= 40 && dot / Math.max(away, 0.01) >= 0.2)
      .map(({ foe, away }) => ({ uid: foe.uid, away, isHidden: !los(world, hero, foe) }))
      .sort((one, other) => Number(one.isHidden) - Number(other.isHidden) || one.away - other.away);
    if (!ahead.length) return 0;
    const { uid } = ahead[(ahead.findIndex((one) => one.uid === hero.target) + 1) % ahead.length]!;
    this.ui.cmd({ t: 'target', uid });
    return uid;
  }
  /** Whom an ability hits that is used without a target: nobody far away is woken by it. */
  inReach(range: number): number {
    const { hero, world } = this.ui;
    const reach = Math.min(15, range || FIGHT.melee);
    const near = world
      .foes()
      .filter((foe) => isFightable(foe) && flat(foe, hero) <= reach + foe.r && los(world, hero, foe))
      .sort((one, other) => flat(one, hero) - flat(other, hero));
    const uid = (near.find(({ state }) => state === 'fight') ?? near[0])?.uid ?? 0;
    if (uid) this.ui.cmd({ t: 'target', uid });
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
    if (right) this.goTo(actor, () => this.openLoot(actor, px, py));
  }
  private openLoot({ uid }: Actor, x: number, y: number): void {
    this.ui.openWin({ type: 'loot', uid, x, y });
  }

  // What a key means

  /** Whoever has something for this hero, or something that he looks for. */
  private isWanted(actor: Actor): boolean {
    const { hero } = this.ui;
    if (actor.kind === 'npc') return ['ready', 'offer'].includes(this.ui.signs.markOf(actor.id) ?? '');
    if (actor.kind === 'obj') return Boolean(actor.chest) || wantsObject(hero.sheet, actor.id);
    if (actor.kind !== 'foe') return false;
    if (actor.dead) return true;
    return FOES[actor.id]!.drops.some(({ item, isQuest }) => isQuest && wantsItem(hero.sheet, item));
  }
  /**
   * Whom the key means: whoever attacks, whoever is chosen, what lies at hand, and then the nearest who is of use. Nobody
   * strikes somebody who has done nothing because a conversation was too far away.
   */
  meant(): Actor | undefined {
    const { hero, world } = this.ui;
    if (hero.dead || hero.ghost) return undefined;
    const { tick } = world.state;
    const around = world.state.actors
      .filter((actor) => actor.kind !== 'hero' && isShown(actor, tick) && flat(actor, hero) < sightOfKey)
      .filter((actor) => actor.kind !== 'foe' || isFightable(actor) || actor.loot?.[hero.uid])
      .map((actor) => ({ actor, away: flat(actor, hero) - actor.r, isWanted: this.isWanted(actor) }))
      .sort((one, other) => one.away - other.away);
    const chosen = around.find(({ actor }) => actor.uid === hero.target)?.actor;
    const attacker = around.find(
      ({ actor }) => actor.kind === 'foe' && isFightable(actor) && actor.state === 'fight' && actor.aim === hero.uid,
    );
    if (chosen?.kind === 'foe' && isFightable(chosen) && chosen.state === 'fight') return chosen;
    if (attacker) return attacker.actor;
    const atHand = around.filter(
      ({ actor, away }) => away < FIGHT.use && !isFightable(actor) && isOpenTo(world, hero, actor),
    );
    return (
      atHand.find(({ isWanted }) => isWanted)?.actor ??
      chosen ??
      atHand.find(({ actor }) => actor.uid !== this.seenTo)?.actor ??
      around.find(({ actor, isWanted }) => isWanted && (actor.kind !== 'foe' || los(world, hero, actor)))?.actor ??
      atHand[0]?.actor
    );
  }
  actNearest(): void {
    const actor = this.meant();
    if (!actor) {
      this.ui.deny(`Рядом никого. Врага выбирает ${this.ui.label('target')}`);
      return;
    }
    this.ui.cmd({ t: 'target', uid: actor.uid });
    this.goTo(actor, () => this.ui.cmd({ t: 'loot', uid: actor.uid }));
  }

  // The way there

  get isWalking(): boolean {
    return Boolean(this.errand);
  }
  private goTo(actor: Actor, loot: () => void): void {
    const { hero, world } = this.ui;
    if (isFightable(actor)) this.ui.cmd({ t: 'attack', on: true });
    // Whoever runs by himself stops for it, also where there is no step to go.
    if (hero.auto) this.ui.cmd({ t: 'autorun', on: false });
    this.errand = { uid: actor.uid, loot, x: hero.x, z: hero.z, since: world.state.tick };
    this.walk();
  }
  private isThere(actor: Actor): boolean {
    const { hero, world } = this.ui;
    const away = flat(actor, hero) - actor.r;
    if (isFightable(actor)) return away < PATHS[hero.path].reach - 0.3 && los(world, hero, actor);
    return away < (actor.kind === 'npc' ? FIGHT.talk : FIGHT.use) - 0.6 && isOpenTo(world, hero, actor);
  }
  /** A step towards whoever is meant. Whoever steers himself, or cannot get on, stays where he is. */
  walk(): void {
    const { errand, ui } = this;
    if (!errand) return;
    const { hero, world } = ui;
    const actor = world.byUid(errand.uid);
    const isGone = !actor || (actor.kind === 'foe' && !isFightable(actor) && !actor.loot?.[hero.uid]);
    if (isGone || hero.dead || hero.ghost || ui.controls.isSteering) {
      this.stay();
      return;
    }
    if (this.isThere(actor)) {
      this.stay();
      this.actOn(actor, errand.loot);
      return;
    }
    const { tick } = world.state;
    if (flat(hero, errand) > 0.5 || !canAct(hero, true)) Object.assign(errand, { x: hero.x, z: hero.z, since: tick });
    if (tick - errand.since > sec(1.5)) {
      this.stay();
      ui.deny('Туда не пройти. Попробуйте обойти сами');
      return;
    }
    walkTo(world, hero, actor);
  }
  /** Another zone has other people under the same numbers. */
  forget(): void {
    this.errand = undefined;
  }
  stay(): void {
    if (!this.errand) return;
    this.errand = undefined;
    stopWalking(this.ui.world, this.ui.hero);
  }
  private actOn(actor: Actor, loot: () => void): void {
    const { uid } = actor;
    if (actor.kind === 'npc' && !actor.ward) this.ui.cmd({ t: 'talk', uid });
    else if (actor.kind === 'obj') this.ui.cmd({ t: 'use', uid });
    else if (actor.kind === 'foe' && actor.dead) loot();
    if (isFightable(actor)) return;
    // The next press looks for somebody else first.
    this.seenTo = uid;
    this.ui.cmd({ t: 'target', uid: 0 });
  }
}
