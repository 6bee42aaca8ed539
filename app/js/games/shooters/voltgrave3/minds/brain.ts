/*
 * Decides for one bot, step by step, which command he sends. `think` looks round at intervals,
 * asks `wayOn` for a direction, lets `dance` bend it in a fight, turns the view, and then fires or
 * picks a weapon before `go` translates the direction into keys. The `on...` methods run between
 * steps and mostly just change fields, which the next `think` acts on. `path`, `pi` and `nextGoal`
 * are shared with `chooseGoal`, which gets the whole bot. Moments are kept in game time, so a
 * field such as `reactAt` or `nextGoal` is compared with `g.time`.
 */
import {
  angDiff,
  clamp,
  MASK_LIQUID,
  MASK_SHOT,
  PLAYER_MAXS,
  PLAYER_MINS,
  pitchOf,
  quantAng,
  SLIME,
  TICK,
  vadd,
  vdist,
  vdist2,
  vma,
  vscale,
  vsub,
  wrapAng,
  yawOf,
} from '../rules/core.ts';
import { eyeOf } from '../rules/firing.ts';
import type { Game } from '../rules/game.ts';
import { areTouching } from '../rules/life.ts';
import type { Command, Player, Vec } from '../rules/records.ts';
import { WEAPONS, WP } from '../rules/tables.ts';
import { BOTS, type BotDef, type BotKey, type LineKind } from '../texts/cast.ts';
import { linesOf } from '../texts/people.ts';
import { chooseGoal } from './goals.ts';
import { PREF, RANGE, SK, type Skill } from './skills.ts';

const zero: Vec = [0, 0, 0];
/** How often a bot looks round, in steps. */
const lookEvery = 6;
/**
 * The distance `getReady` chooses a weapon for while there is no fight to measure one in.
 */
const usualDistance = 450;
/** How far a greeting carries, for how long nobody shoots after it, and when the next one counts. */
const greeting = { farthest: 1000, truce: 2.5, pause: 30 };

/** What goes on in the head of one bot. It hands over the same commands as a human's keys do. */
export class BotAI {
  // What `reset` sets.
  path: number[] | undefined;
  /**
   * Index in `path` of the node he is heading for; once it equals the length, the path is done and
   * `wayOn` asks for a new goal.
   */
  pi = 0;
  /**
   * From this time on a new goal is chosen even if the path isn't finished. Others pull it forward
   * with `Math.min`, so that they can't delay a choice already due.
   */
  nextGoal = 0;
  jumpNext = false;
  enemy: Player | undefined;
  /**
   * Far enough in the past that nobody counts as just seen when the game time is still 0.
   */
  enemySeen = -10;
  enemyPos: Vec | undefined;
  reactAt = 0;
  aimOff: [number, number] = [0, 0];
  aimOffT = 0;
  strafe = 1;
  strafeT = 0;
  stuckT = 0;
  stuckPos: Vec | undefined;
  stuckCheck = 0;
  wpChoose = 0;
  wantWeapon = 0;
  alertFrom: Player | undefined;
  alertT = -10;

  readonly p: Player;
  readonly g: Game;
  readonly def: BotDef;
  readonly si: number;
  private yaw = 0;
  private pitch = 0;
  private steps = 0;
  private isFlying = false;
  private respawnAt = 0;
  private trigger = { isDown: true, until: 0 };
  private lastChat = -20;
  private toldGoals = 0;
  private manners = { answerAt: 0, truceUntil: 0, nextAt: 0, friend: undefined as Player | undefined };

  constructor(g: Game, p: Player, bot: BotKey, skill: number) {
    this.g = g;
    this.p = p;
    this.def = BOTS[bot];
    // Skill counts from 1, the table from 0: skill 5 gives index 4. The clamp keeps values beyond
    // the table on its first or last row, which the getter below relies on.
    this.si = clamp(Math.round(skill) - 1, 0, SK.length - 1);
  }

  get skill(): Skill {
    return SK[this.si]!;
  }

  reset(): void {
    // Chat times, manners and the count of told goals are left out and so outlast a reset. The yaw
    // is taken from the player state, so he must be placed before this is called.
    Object.assign(this, {
      path: undefined,
      pi: 0,
      nextGoal: 0,
      jumpNext: false,
      enemy: undefined,
      enemySeen: -10,
      enemyPos: undefined,
      reactAt: 0,
      aimOff: [0, 0],
      aimOffT: 0,
      strafe: 1,
      strafeT: 0,
      stuckT: 0,
      stuckPos: undefined,
      stuckCheck: 0,
      wpChoose: 0,
      wantWeapon: 0,
      alertFrom: undefined,
      alertT: -10,
      isFlying: false,
      respawnAt: 0,
      wadeT: 0,
      yaw: this.p.ps.yaw,
      pitch: 0,
    });
  }

  // ── What happens to him ──

  onDamaged(attacker: Player | undefined): void {
    const { p, g, enemy } = this;
    if (!attacker || attacker === p || g.sameTeam(attacker, p)) return;
    this.alertFrom = attacker;
    this.alertT = g.time;
    if (attacker === this.manners.friend) this.manners.truceUntil = 0;
    // An enemy seen within the last second is kept; being hit by a third player doesn't pull him
    // out of that fight.
    if (enemy?.alive && g.time - this.enemySeen <= 1) return;
    this.enemy = attacker;
    this.enemyPos = [...attacker.ps.origin];
    // Half a second ago is too old for `think` to call it a fight, so he doesn't shoot blindly.
    // But it is recent enough for `canSee` to skip the field of view, so the next look can find an
    // attacker behind him.
    this.enemySeen = g.time - 0.5;
    this.reactAt = Math.max(this.reactAt, g.time + 0.8 * this.skill.react);
  }

  /** Whoever waves is answered, and not shot at meanwhile. */
  onWave(from: Player): void {
    const { g, p, manners } = this;
    if (!p.alive || g.time < manners.nextAt || vdist(from.ps.origin, p.ps.origin) > greeting.farthest) return;
    if (!g.world.sees(eyeOf(p), eyeOf(from), MASK_SHOT)) return;
    // Being alerted makes `turn` face the waving player for a moment, unless a fight or another
    // alert takes over.
    this.alertFrom = from;
    this.alertT = g.time;
    this.manners = {
      answerAt: g.time + 0.5 + g.rng() * 0.6,
      truceUntil: g.time + greeting.truce,
      nextAt: g.time + greeting.pause,
      friend: from,
    };
  }

  private answerWave(cmd: Command): void {
    // Zero means no answer is owed, so he waves back once. Clearing `lastChat` lifts the seven
    // seconds of silence, and a share of 9 makes the line certain for anyone whose `talk` is above
    // 1/9.
    this.manners.answerAt = 0;
    this.lastChat = -20;
    this.say('chat', 9);
    cmd.gesture = true;
  }

  onTeleport(): void {
    // The view has to start from the new direction, or `turn` would go on from the old one. The
    // path began at the old place and is useless here.
    this.yaw = this.p.ps.yaw;
    this.pitch = 0;
    this.path = undefined;
    this.nextGoal = Math.min(this.nextGoal, this.g.time);
  }

  onPad(): void {
    this.isFlying = true;
  }

  onKill(victim: Player): void {
    if (victim === this.g.local || this.g.rng() < 0.12) this.say('kill', 0.45);
  }

  onDeath(attacker: Player): void {
    if (attacker === this.g.local || this.g.rng() < 0.12) this.say('death', 0.4);
  }

  /** Nobody talks all the time. */
  say(about: LineKind, share = 1): void {
    const { g, p } = this;
    const luck = g.rng();
    const isHimself = p.name === this.def.name;
    const text = g.rng.pick(isHimself ? this.def.lines[about] : linesOf(p.name, about));
    // Luck and text are drawn before this test, so a bot who stays silent uses up the shared
    // random numbers just as a talking one does. With a share of 0.45 and a `talk` of 0.5 he
    // speaks in 22.5 percent of the cases.
    if (luck >= share * (isHimself ? this.def.talk : 0.6) || g.time - this.lastChat < 7) return;
    this.lastChat = g.time;
    g.emit({ t: 'chat', p, text });
  }

  greet(): void {
    if (this.g.rng() < 0.5 || this.g.players.length === 2) this.say('greet');
  }

  /** For whoever plays for the first time: more often at first, now and then later, and each time in other words. */
  tellGoal(name: readonly [ru: string, en: string]): void {
    const { g, p, def } = this;
    if (!def.goals || p.name !== def.name || g.time - this.lastChat < (g.time < 90 ? 16 : 50)) return;
    this.lastChat = g.time;
    const [russian, english] = def.goals[this.toldGoals++ % def.goals.length]!;
    const lower = name[0].charAt(0).toLowerCase() + name[0].slice(1);
    g.emit({ t: 'chat', p, text: [russian.replace('*', lower), english.replace('*', name[1].toLowerCase())] });
  }

  // ── What he decides ──

  chooseWeapon(dist: number): number {
    const { p } = this;
    let [best, most] = [0, Number.NEGATIVE_INFINITY];
    for (let wp = 1; wp <= 9; wp++) {
      const ammo = p.ammo[wp]!;
      // A negative ammo count passes here, and also escapes the markdown for scarce ammo in
      // `scoreOf`; only an exact zero rules a weapon out.
      if (!p.weapons[wp] || (wp !== WP.GAUNTLET && ammo === 0)) continue;
      const score = this.scoreOf(wp, dist, ammo);
      if (score > most) [best, most] = [wp, score];
    }
    return best || p.weapon;
  }

  private scoreOf(wp: number, dist: number, ammo: number): number {
    // Even a score of 0 beats the starting value in `chooseWeapon`, so the gauntlet is taken at
    // any distance when nothing else has ammo.
    if (wp === WP.GAUNTLET) return dist < 50 ? 30 : 0;
    const [closest, farthest] = RANGE[wp]!;
    let score = PREF[wp]!;
    // The factors below multiply: a favourite at a fitting distance with two shots left gets 1.25
    // * 0.6, three quarters of its preference.
    if (wp === this.def.fav) score *= 1.25;
    if (dist < closest) score *= 0.25;
    else if (dist > farthest && wp !== WP.RAILGUN) score *= 0.2;
    if (wp === WP.RAILGUN && dist < 250) score *= 0.7;
    if (wp === WP.SHOTGUN && dist < 200) score *= 1.4;
    if (wp === WP.LIGHTNING && dist > 768) return 0;
    if (wp !== WP.MACHINEGUN && ammo >= 0 && ammo < 3) score *= 0.6;
    return score;
  }

  aimAt(): { target: Vec; dist: number } {
    const { p, enemy, si, skill } = this;
    // Callers must make sure there is an enemy; `turn` and `fight` come here only while `think`
    // sees a fight.
    const { origin, velocity, onGround } = enemy!.ps;
    let target: Vec = [origin[0], origin[1], origin[2] + 10];
    const dist = vdist(target, eyeOf(p));
    const { speed } = WEAPONS[p.weapon]!;
    if (!speed) return { target, dist };
    const isLobbed = p.weapon === WP.GRENADE;
    // At an enemy on the ground he aims low, so that a near miss still bursts at the floor beside
    // him. The weakest skill keeps aiming at the body.
    if ((p.weapon === WP.ROCKET || isLobbed) && onGround && si >= 1) target = [origin[0], origin[1], origin[2] - 18];
    // Flight time, scaled by how well he leads: 600 units at a speed of 900 and a lead of 0.9 look
    // 0.6 seconds ahead.
    const foreseen = (dist / speed) * skill.lead;
    target = vadd(target, [
      velocity[0] * foreseen,
      velocity[1] * foreseen,
      onGround ? 0 : (velocity[2] * foreseen) / 2,
    ]);
    // A grenade drops on its way, so he aims higher the farther it has to go: 60 units at a
    // distance of 500.
    if (isLobbed) target[2] += 0.12 * dist;
    return { target, dist };
  }

  /** No edge, no lava, no place from which nobody returns. */
  safeStep(dir: Vec): boolean {
    const { world } = this.g;
    const { origin } = this.p.ps;
    // Two probes, so that a narrow gap right ahead is found as well as an edge a little farther
    // on. Each lowers a player's box by up to 120 units; no floor in that depth means no step, and
    // a floor more than 70 below is refused too.
    return [32, 64].every((way) => {
      const ahead = vma(origin, way, dir);
      const floor = world.trace(ahead, [ahead[0], ahead[1], ahead[2] - 120], PLAYER_MINS, PLAYER_MAXS);
      if (floor.fraction === 1) return false;
      const [x, y, z] = floor.endpos;
      if (world.pointContents([x, y, z - 20]) & MASK_LIQUID) return false;
      if (origin[2] - z > 70) return false;
      return !world.hurts.some(({ min, max }) => areTouching(floor.endpos, PLAYER_MINS, PLAYER_MAXS, zero, min, max));
    });
  }

  checkStuck(cmd: Command, moving: boolean): void {
    const { g, p } = this;
    if (g.time < this.stuckCheck) return;
    this.stuckCheck = g.time + 0.5;
    const { origin, onGround } = p.ps;
    // Less than 12 units in half a second counts as stuck, but only if he wanted to move; standing
    // on purpose doesn't add up.
    const isStuck = moving && onGround && this.stuckPos !== undefined && vdist2(origin, this.stuckPos) < 12;
    this.stuckPos = [...origin];
    this.stuckT = isStuck ? this.stuckT + 0.5 : 0;
    // After one second without progress he tries a jump, and again at each check; after two he
    // gives up the path, asks for a new goal and strafes the other way.
    if (this.stuckT >= 1) cmd.up = 127;
    if (this.stuckT < 2) return;
    this.path = undefined;
    this.nextGoal = g.time;
    this.stuckT = 0;
    this.strafe = -this.strafe;
  }

  // ── One step ──

  think(): Command {
    const { g, p } = this;
    const cmd: Command = {
      forward: 0,
      right: 0,
      up: 0,
      attack: false,
      useItem: false,
      gesture: false,
      weapon: 0,
      yaw: this.yaw,
      pitch: this.pitch,
    };
    this.steps++;
    if (!p.alive) {
      // Drawn once per death, because `||=` keeps a time already set; `reset` must clear it, or
      // after the next death he would press at once.
      this.respawnAt ||= g.time + 1.2 + g.rng() * 1.5;
      cmd.attack = g.time >= this.respawnAt;
      return cmd;
    }
    // The id shifts the rhythm, so that bots with neighbouring ids do their costly looking on
    // different steps.
    if ((this.steps + p.id) % lookEvery === 0) this.look();
    if (this.isFlying && p.ps.onGround) {
      this.isFlying = false;
      this.path = undefined;
      this.nextGoal = Math.min(this.nextGoal, g.time);
    }
    // Longer than the six steps between two looks, so one failed look doesn't break off the fight.
    const isFighting = this.enemy !== undefined && g.time - this.enemySeen < 0.35;
    const way = this.isFlying ? undefined : this.wayOn(cmd);
    const move = isFighting && !this.isFlying ? this.dance(way, cmd) : way;
    // The turn comes before firing and walking: `fight` tests the aim against the new view, and
    // `go` needs the final yaw to split the direction into keys.
    this.turn(isFighting, way);
    if (isFighting) this.fight(cmd);
    else this.getReady(cmd);
    cmd.yaw = quantAng(this.yaw);
    cmd.pitch = quantAng(clamp(this.pitch, -1.5, 1.5));
    if (move) this.go(cmd, move);
    this.checkStuck(cmd, move !== undefined);
    if (p.holdable === 'medkit' && p.health < 35) cmd.useItem = true;
    if (p.holdable === 'teleporter' && p.health < 30 && isFighting) cmd.useItem = true;
    // Drawn each step: at sixty steps a second that is about once in 83 seconds, before `say`
    // applies its own luck.
    if (!isFighting && g.rng() < 0.0002) this.say('chat');
    if (this.manners.answerAt && g.time >= this.manners.answerAt) this.answerWave(cmd);
    return cmd;
  }

  // ── Seeing ──

  private canSee(other: Player): boolean {
    const { g, p, skill } = this;
    const eye = eyeOf(p);
    const way = vsub(other.ps.origin, eye);
    const dist = Math.hypot(...way);
    const isKnown = other === this.enemy && g.time - this.enemySeen < 2;
    // Within 100 units he notices others even behind his back, and an enemy seen in the last two
    // seconds isn't lost by leaving the field of view.
    if (!isKnown && dist > 100 && Math.abs(angDiff(yawOf(way), this.yaw)) > skill.sight) return false;
    // Either the eyes or the middle of the body will do, so somebody half behind cover is still
    // seen.
    return g.world.sees(eye, eyeOf(other), MASK_SHOT) || g.world.sees(eye, other.ps.origin, MASK_SHOT);
  }

  private look(): void {
    const { g, p } = this;
    if (this.enemy && !this.enemy.alive) this.enemy = undefined;
    let [best, least] = [undefined as Player | undefined, Number.POSITIVE_INFINITY];
    for (const other of g.players) {
      if (other === p || !other.alive || g.sameTeam(other, p)) continue;
      let dist = vdist(other.ps.origin, p.ps.origin);
      // Shortened distances make him stick to his choice: an enemy at 500 counts as 300, so
      // another has to be nearer than that to draw him off.
      if (other === this.enemy) dist *= 0.6;
      if (other === this.alertFrom && g.time - this.alertT < 3) dist *= 0.7;
      if (dist < least && this.canSee(other)) [best, least] = [other, dist];
    }
    // With nobody in sight the old enemy and his time stay as they are, and the fight runs out by
    // itself.
    if (!best) return;
    // Whoever has stayed unseen for a while is noticed anew.
    if (best !== this.enemy || g.time - this.enemySeen > 1.5)
      this.reactAt = Math.max(this.reactAt, g.time + this.skill.react * (0.7 + 0.6 * g.rng()));
    // Set only now, because the reaction time above depends on who the enemy was and when he was
    // last seen.
    this.enemy = best;
    this.enemySeen = g.time;
    this.enemyPos = [...best.ps.origin];
  }

  // ── Going ──

  /** The direction to the next node of the path, which is looked for when there is none. */
  private wayOn(cmd: Command): Vec | undefined {
    const { g, p } = this;
    const { nodes } = g.nav;
    const { origin, waterLevel } = p.ps;
    // Liquid goes before any path; a bot who dives by choice isn't sent to the shore as long as
    // `dive` gives a direction.
    const out = this.dive() ?? (waterLevel > 0 ? this.outOfLiquid() : undefined);
    if (out) return out;
    if (!this.path || this.pi >= this.path.length || g.time >= this.nextGoal) chooseGoal(this);
    const { path } = this;
    if (!path) return this.wander();
    // Nodes that were passed, or cut off in a fight, are behind him.
    for (let ahead = Math.min(path.length - 1, this.pi + 2); ahead >= this.pi; ahead--) {
      const node = nodes[path[ahead]!]!;
      // The search runs from the farthest node back, so the last one reached wins. A later node
      // that is entered by a jump, pad or gate can't be ticked off early, since that move has yet
      // to be made.
      const isFixed = ahead > this.pi && this.kindOf(ahead) !== 'walk';
      if (isFixed || vdist2(node.pos, origin) > 22 || Math.abs(node.pos[2] - origin[2]) > 40) continue;
      this.pi = ahead + 1;
      break;
    }
    if (this.pi >= path.length) return undefined;
    const next = nodes[path[this.pi]!]!;
    const way = vsub(next.pos, origin);
    const kind = this.kindOf(this.pi);
    if (kind === 'jump' && p.ps.onGround && vdist2(next.pos, origin) < 70) cmd.up = 127;
    // Somebody who was thrown off his way looks for a new one.
    if (Math.hypot(way[0], way[1]) > 190 && kind === 'walk' && p.ps.onGround)
      this.nextGoal = Math.min(this.nextGoal, g.time + 0.2);
    // The next node lies beyond the pad or gate and can't be walked to, so he steers for the
    // trigger itself.
    if (kind === 'gate' || kind === 'pad') return this.intoTrigger(origin);
    way[2] = 0;
    const length = Math.hypot(way[0], way[1]);
    return length > 1 ? vscale(way, 1 / length) : undefined;
  }

  kindOf(index: number): string {
    const { nodes } = this.g.nav;
    const { path } = this;
    // The first node has no link leading to it and counts as walked to. So any other kind proves
    // there is a node before it, which `intoTrigger` relies on.
    if (!path || index < 1) return 'walk';
    return nodes[path[index - 1]!]!.links.find(({ to }) => to === path[index])?.kind ?? 'walk';
  }

  /** The node before a pad or gate lies on it: on to its middle. */
  private intoTrigger(origin: Vec): Vec | undefined {
    const from = this.g.nav.nodes[this.path![this.pi - 1]!]!.pos;
    const ent = this.g.world.ents.find(({ min, max }) => areTouching(from, PLAYER_MINS, PLAYER_MAXS, zero, min, max));
    if (!ent) return undefined;
    const way: Vec = [(ent.min[0] + ent.max[0]) / 2 - origin[0], (ent.min[1] + ent.max[1]) / 2 - origin[1], 0];
    const length = Math.hypot(way[0], way[1]);
    return length > 1 ? vscale(way, 1 / length) : undefined;
  }

  /** Beside all paths, some direction is better than none. */
  private wander(): Vec | undefined {
    const { g } = this;
    // Shares `strafe` and its timer with `dance`, but takes whatever `crandom` gives, where
    // `dance` keeps to 1 or -1.
    if (g.time > this.strafeT) {
      this.strafeT = g.time + 0.8;
      this.strafe = g.rng.crandom();
    }
    const yaw = this.yaw + this.strafe * 1.5;
    const dir: Vec = [Math.cos(yaw), Math.sin(yaw), 0];
    return this.safeStep(dir) ? dir : undefined;
  }

  /** A diver is at home in slime, as long as he can afford it. */
  private dive(): Vec | undefined {
    const { g, p } = this;
    const isIn = (p.ps.waterType & SLIME) !== 0;
    // He goes in with at least 100 health and stays down to 60; the gap keeps him from turning
    // round at the rim after the first damage.
    if (!this.def.dives || p.health < (isIn ? 60 : 100)) return undefined;
    const { origin } = p.ps;
    for (const { contents, min, max } of g.world.brushes) {
      if (!(contents & SLIME) || Math.abs(origin[2] - max[2]) > 90) continue;
      const middle: Vec = [(min[0] + max[0]) / 2, (min[1] + max[1]) / 2, max[2] + 40];
      // From outside he aims 60 units within the rim: for a pool from 0 to 200 and a bot at 300,
      // that is 140. Inside, the pool is widened by 15, so he still counts as in it when he
      // touches its edge.
      const rim = isIn ? -15 : 60;
      const near: Vec = [
        clamp(origin[0], min[0] + rim, max[0] - rim),
        clamp(origin[1], min[1] + rim, max[1] - rim),
        middle[2],
      ];
      // In one pool he does not look for another.
      if (vdist2(near, origin) > (isIn ? 0 : 400) || (!isIn && !g.world.sees(eyeOf(p), near))) continue;
      this.path = undefined;
      const way = vsub(isIn ? middle : near, origin);
      const length = Math.hypot(way[0], way[1]);
      return length > 20 ? [way[0] / length, way[1] / length, 0] : undefined;
    }
    return undefined;
  }

  /** Whoever has fallen in wants out, by the shortest way. */
  private outOfLiquid(): Vec | undefined {
    const { g, p } = this;
    const { origin } = p.ps;
    if (g.time > this.wadeT) {
      this.wading = g.nav.wayOut(origin) ?? [];
      // A found way is renewed after 1.5 seconds; a vain search is repeated only after 6.
      this.wadeT = g.time + (this.wading.length > 0 ? 1.5 : 6); // Out of deep lava there is none.
    }
    // Points he has reached are dropped, which also keeps the length in the division below away
    // from zero.
    while (this.wading[0] && vdist2(this.wading[0], origin) < 12) this.wading.shift();
    const [next] = this.wading;
    if (!next) return undefined;
    this.path = undefined;
    const way: Vec = [next[0] - origin[0], next[1] - origin[1], 0];
    return vscale(way, 1 / Math.hypot(way[0], way[1]));
  }
  private wading: Vec[] = [];
  private wadeT = 0;

  /** In a fight one goes on to where one wanted, but not straight. */
  private dance(way: Vec | undefined, cmd: Command): Vec | undefined {
    const { g, p, enemy, skill } = this;
    // Jumps, pads and gates need the exact line, so there is no strafing on them.
    if (way && this.path && this.kindOf(this.pi) !== 'walk') return way;
    if (g.time > this.strafeT) {
      this.strafeT = g.time + 0.35 + g.rng() * 0.9;
      this.strafe = g.rng() < 0.5 ? -1 : 1;
      this.jumpNext = g.rng() < skill.dodge * 0.3;
    }
    const to = vsub(enemy!.ps.origin, p.ps.origin);
    const dist = Math.hypot(to[0], to[1]) || 1;
    const towards: Vec = [to[0] / dist, to[1] / dist, 0];
    const aside: Vec = [-towards[1] * this.strafe, towards[0] * this.strafe, 0];
    const [closest, farthest] = RANGE[p.weapon]!;
    // With a range of 100 to 500 he closes in beyond 400, backs off below 160, and only circles in
    // between.
    const pull = dist > farthest * 0.8 ? 0.8 : dist < closest + 60 ? -0.8 : 0;
    let dir = vma(vscale(aside, skill.dodge), pull * skill.dodge, towards);
    // Who knows the arena and has only what everybody is born with runs for something better, and shoots on the way.
    const isPoor = !p.weapons.some((has, wp) => has && wp > WP.MACHINEGUN && p.ammo[wp] !== 0);
    // Usually the path weighs 0.75; a poorly armed bot with a `sense` of 0.95 gives it 0.75 + 3.2
    // * 0.5 = 2.35 and nearly runs straight on.
    if (way) dir = vma(dir, isPoor ? 0.75 + 3.2 * Math.max(0, skill.sense - 0.45) : 0.75, way);
    const length = Math.hypot(dir[0], dir[1]);
    if (length < 0.15) return undefined;
    dir = vscale(dir, 1 / length);
    // Probing the floor is costly, so the result holds for up to three steps; after a refusal he
    // probes again on every step, with the other side.
    if ((this.steps + p.id) % 3 === 0 || !this.danced) {
      const isSafe = this.safeStep(dir);
      if (!isSafe) this.strafe = -this.strafe;
      this.danced = isSafe;
    }
    if (!this.danced) return way;
    if (this.jumpNext && p.ps.onGround) {
      cmd.up = 127;
      this.jumpNext = false;
    }
    return dir;
  }
  private danced = true;

  private go(cmd: Command, dir: Vec): void {
    // Splits the direction along the view and stretches it until the larger part is a full 127:
    // facing along x, the direction (0.6, 0.8) gives 95 forward and -127 right.
    const forward = dir[0] * Math.cos(cmd.yaw) + dir[1] * Math.sin(cmd.yaw);
    const right = dir[0] * Math.sin(cmd.yaw) - dir[1] * Math.cos(cmd.yaw);
    const most = Math.max(Math.abs(forward), Math.abs(right), 0.01);
    cmd.forward = Math.round((forward / most) * 127);
    cmd.right = Math.round((right / most) * 127);
  }

  // ── Looking and shooting ──

  private turn(isFighting: boolean, way: Vec | undefined): void {
    const { g, p, skill } = this;
    let [yaw, pitch] = [this.yaw, 0];
    if (isFighting) {
      if (g.time > this.aimOffT) {
        // One error is held for 0.25 to 0.7 seconds, so the aim drifts off like a hand instead of
        // trembling at each step.
        this.aimOffT = g.time + 0.25 + g.rng() * 0.45;
        const { velocity } = this.enemy!.ps;
        const isQuick = Math.hypot(velocity[0], velocity[1]) > 100 ? 1 : 0.55;
        // Two draws together are small more often than large: a hand is no die.
        const slip = () => (g.rng.crandom() + g.rng.crandom()) * skill.error * isQuick;
        this.aimOff = [slip(), slip() * 0.6];
      }
      const aim = vsub(this.aimAt().target, eyeOf(p));
      yaw = yawOf(aim) + this.aimOff[0];
      pitch = pitchOf(aim) + this.aimOff[1];
    } else if (this.alertFrom?.alive && g.time - this.alertT < 1.2)
      yaw = yawOf(vsub(this.alertFrom.ps.origin, p.ps.origin));
    else if (way) yaw = yawOf(way);
    const most = skill.turn * TICK;
    const away = angDiff(yaw, this.yaw);
    // Each step covers 28 percent of what is left, up to the skill's turning speed: quick at
    // first, then settling gently. Without a target or way the yaw rests and the pitch sinks back
    // to level.
    this.yaw = wrapAng(this.yaw + clamp(away * 0.28, -most, most));
    this.pitch += clamp((pitch - this.pitch) * 0.28, -most, most);
  }

  /** Nobody runs about with an empty weapon; who knows better has the right one in his hand before he needs it. */
  private getReady(cmd: Command): void {
    const { g, p, skill } = this;
    const isEmpty = p.weapon !== WP.GAUNTLET && p.ammo[p.weapon] === 0;
    // Bots with a `sense` below 0.6 change weapons outside a fight only when the one in hand is
    // empty.
    if (g.time <= this.wpChoose || (!isEmpty && skill.sense < 0.6)) return;
    this.wpChoose = g.time + 1;
    this.wantWeapon = this.chooseWeapon(usualDistance);
    if (this.wantWeapon !== p.weapon) cmd.weapon = this.wantWeapon;
  }

  private fight(cmd: Command): void {
    const { g, p, skill } = this;
    const { target, dist } = this.aimAt();
    if (g.time > this.wpChoose || p.ammo[p.weapon] === 0) {
      this.wpChoose = g.time + 0.7 + (1 - skill.sense);
      this.wantWeapon = this.chooseWeapon(dist);
    }
    if (this.wantWeapon !== p.weapon) cmd.weapon = this.wantWeapon;
    const { friend, truceUntil } = this.manners;
    // Until he has reacted, or while the truce with a waving player lasts, he follows him with
    // view and weapon but holds his fire.
    if (g.time < this.reactAt || (this.enemy === friend && g.time < truceUntil)) return;
    if (g.time > this.trigger.until) {
      // The trigger is drawn anew every 0.25 to 0.75 seconds, which makes bursts and pauses;
      // `eager` is the chance that it is down.
      this.trigger = { isDown: g.rng() < skill.eager, until: g.time + 0.25 + g.rng() * 0.5 };
    }
    const aim = vsub(target, eyeOf(p));
    const off = Math.hypot(angDiff(yawOf(aim), this.yaw), pitchOf(aim) - this.pitch);
    const isBlast = p.weapon === WP.ROCKET || p.weapon === WP.GRENADE || p.weapon === WP.BFG;
    // Nobody fires a rocket at his own feet twice.
    if (isBlast && dist < 110 && this.si > 0) return;
    if (p.weapon === WP.GAUNTLET && dist > 70) return;
    // The allowed miss shrinks with distance: 0.3 radians at 100 units, 0.05 from 600 on. Twice
    // the skill's error is added, or a poor shot would hardly ever fire.
    cmd.attack = this.trigger.isDown && off < Math.max(0.05, 30 / dist) + skill.error * 2;
  }
}
