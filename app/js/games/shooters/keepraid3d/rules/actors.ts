import { PLAYER, TIC } from '../data/constants.ts';
import { ENEMIES, PROJECTILES } from '../data/enemies.ts';
import { NODIR, wrapAngle } from './directions.ts';
import type { Placement } from './level.ts';
import { type Actor, type ActorState, type AnimationStep, atRest } from './records.ts';
import { Walking } from './walking.ts';

const pain1: readonly AnimationStep[] = [['pain1', 10]];
const pain2: readonly AnimationStep[] = [['pain2', 10]];
const fall: readonly AnimationStep[] = [
  ['die1', 15],
  ['die2', 15],
  ['die3', 15],
];
const dogFall: readonly AnimationStep[] = [
  ['die1', 12],
  ['die2', 12],
];

/** What enemies notice, want and do. */
export abstract class Actors extends Walking {
  skill = 1;
  /** The player fired a gun. */
  madenoise = false;
  kills = 0;
  weapons: boolean[] = [];
  /** The player's speed in tiles a second. */
  thrust = 0;
  bossKill: { id: number; tics: number } | null = null;

  abstract takeDamage(points: number, attacker: Actor | null): void;
  abstract givePoints(points: number): void;

  makeActor(placement: Placement, id: number): Actor {
    const { type, x, y, dir } = placement;
    const def = ENEMIES[type];
    const actor: Actor = {
      ...atRest,
      id,
      type,
      def,
      x: x + 0.5,
      y: y + 0.5,
      tx: x,
      ty: y,
      dir: def.ghost ? NODIR : dir,
      hp: def.hp[this.skill] ?? def.hp[3],
      state: def.ghost ? 'chase' : placement.patrol ? 'path' : 'stand',
      attack: Boolean(def.ghost),
      ambush: Boolean(placement.ambush && !(def.boss && !def.ghost)),
      variant: placement.variant ?? 0,
    };
    this.occ[y * this.level.w + x] = id;
    return actor;
  }

  // Noticing

  playerVisibleFrom(actor: Actor): boolean {
    return this.lineClear(actor.x, actor.y, this.px, this.py);
  }

  checkSight(actor: Actor): boolean {
    if (!this.areaByPlayer(actor)) return false;
    const dx = this.px - actor.x;
    const dy = this.py - actor.y;
    if (Math.abs(dx) < 1.5 && Math.abs(dy) < 1.5) return true;
    const isBehind = [dx < 0, false, dy < 0, false, dx > 0, false, dy > 0, false][actor.dir];
    return !isBehind && this.playerVisibleFrom(actor);
  }

  /** For actors that do not fight yet: true when they begin to. */
  sightPlayer(actor: Actor): boolean {
    if (actor.reaction > 0) {
      if (--actor.reaction > 0) return false;
      this.firstSighting(actor);
      return true;
    }
    if (!this.areaByPlayer(actor)) return false;
    if (actor.ambush) {
      if (!this.checkSight(actor)) return false;
      actor.ambush = false;
    } else if (!this.madenoise && !this.checkSight(actor)) {
      return false;
    }
    actor.reaction = this.reactionTics(actor);
    return false;
  }

  private reactionTics({ type }: Actor): number {
    if (type === 'guard') return 1 + (this.rand() >> 2);
    if (type === 'officer') return 2;
    if (type === 'mutant' || type === 'ss') return 1 + Math.floor(this.rand() / 6);
    return type === 'dog' ? 1 + (this.rand() >> 3) : 1;
  }

  firstSighting(actor: Actor): void {
    Object.assign(actor, { state: 'chase', attack: true, ambush: false, firstAttack: true, reaction: 0 });
    if (actor.dist === 0 && actor.doorWait < 0) actor.dir = NODIR;
    this.snd(actor.def.alert, actor.x, actor.y);
  }

  // Wounds and death

  damageActor(actor: Actor, damage: number): void {
    if (actor.state === 'dead' || actor.state === 'die' || actor.def.invulnerable) return;
    actor.hp -= actor.attack ? damage : damage * 2;
    if (actor.hp <= 0) {
      this.killActor(actor);
      return;
    }
    if (!actor.attack) this.firstSighting(actor);
    if (actor.def.boss || actor.def.ghost) return;
    actor.painFlip = !actor.painFlip;
    actor.burst = 0;
    this.setAnim(actor, 'pain', actor.hp % 2 ? pain1 : pain2);
    this.snd('e_pain', actor.x, actor.y);
  }

  killActor(actor: Actor): void {
    const { die, drop, ghost, points } = actor.def;
    this.givePoints(points);
    if (!ghost) this.kills++;
    this.snd(die[this.rand() % die.length], actor.x, actor.y);
    this.releaseActorTiles(actor);
    this.setAnim(actor, 'die', actor.type === 'dog' ? dogFall : fall);
    actor.attack = false;
    if (!drop) return;
    const left = drop === 'ssdrop' ? (this.weapons[2] ? 'clip2' : 'mg') : drop;
    this.spawnStatic(actor.tx, actor.ty, left);
  }

  // Animations

  setAnim(actor: Actor, state: ActorState, steps: readonly AnimationStep[]): void {
    actor.state = state;
    actor.anim = steps;
    this.showStep(actor, 0);
  }

  private showStep(actor: Actor, frame: number): void {
    const [, tics, event] = actor.anim![frame]!;
    actor.frame = frame;
    actor.ftics = tics;
    if (event === 'bite') this.bite(actor);
    else if (event) this.fire(actor);
  }

  private playAnim(actor: Actor): void {
    if (--actor.ftics > 0) return;
    if (actor.frame + 1 < actor.anim!.length) this.showStep(actor, actor.frame + 1);
    else this.animDone(actor);
  }

  animDone(actor: Actor): void {
    const wasDying = actor.state === 'die';
    actor.anim = null;
    if (!wasDying) {
      actor.state = 'chase';
      if (actor.dist === 0 && actor.doorWait < 0) actor.dir = NODIR;
      return;
    }
    actor.state = 'dead';
    if (actor.def.spawn) this.handOver(actor, actor.def.spawn);
    else if (actor.def.deathcam && this.mode === 'play') {
      this.mode = 'bosskill';
      this.bossKill = { id: actor.id, tics: 0 };
    }
  }

  /** Out of the wreck steps who sat in it. */
  private handOver({ x, y, tx, ty, dir, dist, doorWait }: Actor, type: Placement['type']): void {
    const heir = this.makeActor({ type, x: tx, y: ty, dir }, this.actors.length);
    Object.assign(heir, { x, y, dist, doorWait, state: 'chase', attack: true });
    this.actors.push(heir);
    this.level.totals.kills++;
    this.snd(heir.def.alert, x, y);
  }

  // Fighting

  private startAttack(actor: Actor, aim = actor.def.attack[0]): void {
    const [, fire, rest] = actor.def.attack;
    const event = actor.type === 'dog' ? 'bite' : 'fire';
    this.setAnim(actor, 'shoot', [
      ['shoot1', aim],
      ['shoot2', fire, event],
      ['shoot3', rest],
    ]);
  }

  private fire(actor: Actor): void {
    if (actor.def.throws) this.throwAtPlayer(actor);
    else this.tShoot(actor);
  }

  protected tileDistance({ tx, ty }: Actor): number {
    return Math.max(Math.abs(tx - this.tileX), Math.abs(ty - this.tileY));
  }

  /** A shot that hits at once or never; running and being unseen save the player. */
  tShoot(actor: Actor): void {
    this.snd(actor.def.fireSnd, actor.x, actor.y);
    if (!this.areaByPlayer(actor) || !this.playerVisibleFrom(actor)) return;
    const tiles = this.tileDistance(actor);
    const dist = actor.def.sharp ? Math.floor((tiles * 2) / 3) : tiles;
    const base = this.thrust >= 0.9 * PLAYER.run ? 160 : 256;
    if (this.rand() >= base - (actor.visible ? 16 : 8) * dist) return;
    this.takeDamage(this.rand() >> (dist < 2 ? 2 : dist < 4 ? 3 : 4), actor);
  }

  private throwAtPlayer(actor: Actor): void {
    this.snd(actor.def.fireSnd, actor.x, actor.y);
    const kind = actor.def.throws!;
    const angle = Math.atan2(this.py - actor.y, this.px - actor.x);
    const speed = PROJECTILES[kind].speed / TIC;
    const { x, y, id: owner } = actor;
    this.projectiles.push({ x, y, dx: Math.cos(angle) * speed, dy: Math.sin(angle) * speed, kind, t: 0, owner });
  }

  private bite(actor: Actor): void {
    this.snd(actor.def.fireSnd, actor.x, actor.y);
    if (!this.isBeside(actor, 1.35) || this.rand() >= 180) return;
    this.takeDamage(this.rand() >> 4, actor);
  }

  private isBeside({ x, y }: Actor, reach: number): boolean {
    return Math.abs(x - this.px) < reach && Math.abs(y - this.py) < reach;
  }

  /** The player looks at it and nothing is in between. */
  private seenByPlayer(actor: Actor, hasLine: boolean): boolean {
    return hasLine && Math.abs(wrapAngle(Math.atan2(actor.y - this.py, actor.x - this.px) - this.angle)) < 0.62;
  }

  private chaseTic(actor: Actor): void {
    const { chase, boss, shy } = actor.def;
    const hasLine = this.areaByPlayer(actor) && this.playerVisibleFrom(actor);
    actor.visible = this.seenByPlayer(actor, hasLine);
    this.walkAnim(actor, 10);
    if (hasLine && this.wantsToAttack(actor)) return;
    const choose = () => {
      if (hasLine && shy && this.tileDistance(actor) < 5) this.selectRunDir(actor);
      else if (hasLine && !boss) this.selectDodgeDir(actor);
      else this.selectChaseDir(actor);
    };
    this.walkOn(actor, chase / TIC, choose);
  }

  /** Walks for one tic; at the centre of a tile it chooses anew. */
  private walkOn(actor: Actor, movement: number, choose: () => void): void {
    const isReady = () => actor.dist === 0 && actor.doorWait < 0;
    if (isReady()) choose();
    let left = this.moveActor(actor, movement);
    for (let turns = 0; turns < 3 && typeof left === 'number' && left > 1e-5 && isReady(); turns++) {
      choose();
      left = this.moveActor(actor, left);
    }
  }

  private wantsToAttack(actor: Actor): boolean {
    if (actor.type === 'dog') {
      if (!this.isBeside(actor, 1.2)) return false;
      this.startAttack(actor);
      return true;
    }
    if (actor.burst > 0) {
      actor.burst--;
      this.startAttack(actor, 1);
      return true;
    }
    // The nearer, the more often: next to the player about four times a second.
    if (this.rand() >= 16 / Math.max(1, this.tileDistance(actor))) return false;
    const { burst = 0 } = actor.def;
    actor.burst = burst && (burst >> 1) + (this.rand() % (1 + burst - (burst >> 1)));
    this.startAttack(actor);
    return true;
  }

  ghostTic(actor: Actor): void {
    this.walkAnim(actor, 14);
    if (actor.dir === NODIR || actor.dist === 0) this.selectChaseDir(actor);
    if (actor.dir === NODIR) return;
    this.walkOn(actor, actor.def.chase / TIC, () => this.selectChaseDir(actor));
    if (this.time % 8 === 0 && this.isBeside(actor, 0.9)) this.takeDamage(2 + (this.rand() & 3), actor);
  }

  updateActors(): void {
    // Who joins during the round begins with the next one.
    for (let index = 0, count = this.actors.length; index < count; index++) {
      const actor = this.actors[index]!;
      if (actor.anim) this.playAnim(actor);
      else if (actor.state === 'dead') continue;
      else if (actor.def.ghost) this.ghostTic(actor);
      else if (actor.state === 'chase') this.chaseTic(actor);
      else if (!this.sightPlayer(actor) && actor.state === 'path') this.pathTic(actor);
    }
  }
}
