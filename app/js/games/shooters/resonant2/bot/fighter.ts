/*
 * Picks the nearest foe in sight and fills in one command for fighting it: the turn of the view,
 * the steps, the weapon slot and the buttons. The fight is measured once and then handed to one
 * branch: dodge a charge, throw what is held, grip, shoot, catch something to throw, strike, or
 * look for something to hold. In each branch that steers, aiming comes first, because steering
 * reads the turn just written into the command. The press counter in Head is shared by the
 * branches, so that buttons are let go between presses.
 */
import { chestOf, eye } from '../rules/bodies.ts';
import type { Game } from '../rules/game.ts';
import { clamp, dist, distXZ, type Vec, vadd, vec, vnorm } from '../rules/math.ts';
import type { Command, Npc, Prop } from '../rules/records.ts';
import { areFoes, GRAVITY, NPCS, PROPS, WEAPONS, type WeaponId } from '../rules/tables.ts';
import { hasAmmoFor } from '../rules/weapons.ts';
import type { Head } from './head.ts';

/** What one knows in the moment of a blow. */
interface Fight {
  command: Command;
  foe: Npc;
  /** Where one wanted to go. */
  wish: Vec;
  at: Vec;
  far: number;
  /** A button that is pressed again and again. */
  blink: boolean;
}

/** Chooses whom to fight, and with what. */
export class Fighter {
  /** Fights by throwing, and never shoots. */
  onlyThrows = false;
  private readonly game: Game;
  private readonly head: Head;

  constructor(game: Game, head: Head) {
    this.game = game;
    this.head = head;
  }

  /**
   * Cheap tests come first and the line of sight last, so a ray is traced only for a foe nearer
   * than the best so far.
   */
  threat(): Npc | undefined {
    const { game } = this;
    const { player } = game;
    const from = eye(player);
    let best: Npc | undefined;
    // Also the greatest range: a foe at 62 or beyond is not chosen.
    let least = 62;
    for (const npc of game.npcs) {
      const row = NPCS[npc.type];
      if (
        !npc.alive ||
        npc.held ||
        npc.passive ||
        npc.tipped ||
        npc.act === 'burrow' ||
        !areFoes(npc.team, 'player') ||
        npc.cat === 'dropship'
      )
        continue;
      if (row.rocketOnly && !(player.weapons.rpg && hasAmmoFor(game, 'rpg'))) continue;
      const far = dist(npc.pos, player.pos);
      const isNear = far < (npc.cat === 'barnacle' ? 7 : 13);
      if (player.superGG && far > 15) continue;
      // One that has no enemy yet counts only when near, a sleeper only within 5. At equal
      // distance the earlier one in the list stays.
      if ((!npc.enemy && !isNear) || (npc.sleep && far > 5) || far >= least) continue;
      if (!this.head.sees(from, chestOf(npc), npc)) continue;
      [best, least] = [npc, far];
    }
    return best;
  }

  /** Uses what there is: the right gun for the distance, things for whoever minds no bullets, the crowbar at last. */
  fight(command: Command, foe: Npc, wish: Vec): void {
    const { game, head } = this;
    const { player } = game;
    const row = NPCS[foe.type];
    const at = chestOf(foe);
    const far = dist(eye(player), at);
    // Goes up once a call, so the button is down for two calls and up for two: counts 4 and 5
    // press, 6 and 7 let go.
    const fight: Fight = { command, foe, wish, at, far, blink: ++head.presses % 4 < 2 };
    // Comes before the held thing and the guns, since getting out of the way cannot wait for an
    // aim.
    if (foe.act === 'charge') {
      this.stepAside(fight);
      return;
    }
    if (player.held) {
      this.throwHeld(fight);
      return;
    }
    if (player.superGG && player.cur === 'gravgun' && foe.team === 'dominion' && !row.boss) {
      // Whoever comes within reach of the blue grip grows polite.
      const isAimed = head.aim(command, at, 14);
      // Turrets get fire1 within 11.5, the others fire2 within 15.
      command[row.turret ? 'fire1' : 'fire2'] = isAimed && far < (row.turret ? 11.5 : 15) && fight.blink;
      const close = vnorm(vec(foe.pos.x - player.pos.x, 0, foe.pos.z - player.pos.z));
      head.steer(command, far > 11 && this.isFloor(close) ? close : wish);
      return;
    }
    const has = (id: WeaponId) => player.weapons[id] === true && hasAmmoFor(game, id);
    const gun = row.turret || this.onlyThrows ? undefined : this.gunFor(has, far, row.rocketOnly === true);
    // Props are searched only when no gun was chosen, which includes turrets and onlyThrows.
    const thing = player.weapons.gravgun && (!gun || row.turret) ? this.ammunition(foe) : undefined;
    if (gun) this.shoot(fight, gun);
    else if (thing && far > 1.8) {
      command.slot = head.slot('gravgun');
      const isAimed = head.aim(command, vadd(thing.pos, vec(0, thing.half.y, 0)), 14);
      // No steering here, so the steps stay as the command came in. Once the thing is held, later
      // calls go to throwHeld.
      command.fire2 = isAimed && fight.blink;
    } else if (player.weapons.crowbar) this.strike(fight, 'crowbar');
    else if (player.weapons.gravgun) this.strike(fight, 'gravgun');
    else this.lookForSomething(fight);
  }

  /** Aside, and let it meet the rock. */
  private stepAside({ command, foe, at }: Fight): void {
    const { player } = this.game;
    const way = vnorm(vec(player.pos.x - foe.pos.x, 0, player.pos.z - foe.pos.z));
    // Finds on which side of the foe's line the player already stands. With yaw 0 and the player
    // at greater x the sign is 1, and the step goes towards greater x.
    const sign = way.x * Math.cos(foe.yaw) - way.z * Math.sin(foe.yaw) > 0 ? 1 : -1;
    this.head.aim(command, at);
    command.sprint = true;
    const aside = vec(Math.cos(foe.yaw) * sign, 0, -Math.sin(foe.yaw) * sign);
    this.head.steer(command, this.isFloor(aside) ? aside : vec(-aside.x, 0, -aside.z));
  }

  private throwHeld({ command, wish, at, far, blink }: Fight): void {
    const { player } = this.game;
    // Relies on fight having checked that something is held.
    const { ent: held, mode } = player.held!;
    const isByHand = mode === 'use';
    const mass = held.kind === 'prop' ? held.mass : 10;
    // Heavier things fly slower: mass 10 gives 7.5 * 1.15 = 8.6, while mass 50 is held at the
    // lower limit, 7.5 * 0.6 = 4.5.
    const pitch = isByHand
      ? throwTowards(vadd(held.pos, vec(0, 0.2, 0)), at, 7.5 * clamp(1.3 - mass * 0.015, 0.6, 1.2), 1.2)
      : 0;
    const [from, flat] = [eye(player), distXZ(at, player.pos)];
    // A flying thing falls on its way.
    const drop = (speed: number) => vadd(at, vec(0, (GRAVITY * (far / speed) ** 2) / 2 - 0.1 * far * 0.3, 0));
    // By hand, the pitch is turned back into a point above or below the foe, because aim takes
    // points and not angles. Otherwise the point is raised for the fall beyond 4, except for a
    // saw, which is aimed straight.
    const point = isByHand
      ? vec(at.x, from.y + Math.tan(pitch) * flat, at.z)
      : far > 4 && held.type !== 'saw'
        ? drop(18)
        : at;
    const isAimed = this.head.aim(command, point, 12);
    command.fire1 = isAimed && far < 24 && blink;
    this.head.steer(command, wish);
  }

  private shoot({ command, foe, wish, at, far, blink }: Fight, gun: WeaponId): void {
    const { game, head } = this;
    const { player } = game;
    command.slot = head.slot(gun);
    const isAimed = head.aim(command, at, 12);
    // Automatic guns keep the button down; the others need it let go between shots.
    command.fire1 = isAimed && (WEAPONS[gun].auto || blink);
    // Step back from whoever bites, else keep moving aside.
    const away = vnorm(vec(player.pos.x - foe.pos.x, 0, player.pos.z - foe.pos.z));
    const turn = Math.sin(game.time * 1.3) > 0 ? 1 : -1;
    const side = vec(away.z * turn, 0, -away.x * turn);
    // Nearer than 5, backing off leads and the side step counts half. Farther away the wish leads,
    // and the side changes with game.time.
    const dodge = far < 5 ? vadd(away, side, 0.5) : vadd(wish, side, 0.7);
    head.steer(command, this.isFloor(dodge) ? vnorm(dodge) : vec());
  }

  /** Empty hands want something in them. */
  private lookForSomething({ command, foe, at }: Fight): void {
    const { head } = this;
    const { player } = this.game;
    const stool = this.ammunition(foe);
    if (!stool) {
      head.aim(command, at);
      head.steer(command, vnorm(vec(player.pos.x - foe.pos.x, 0, player.pos.z - foe.pos.z)));
      return;
    }
    const isAimed = head.aim(command, vadd(stool.pos, vec(0, stool.half.y, 0)), 14);
    const gap = distXZ(stool.pos, player.pos);
    // An aimed call counts presses twice, in fight and here, so use falls on one call in three: 2,
    // 4, then 6.
    if (gap < 1.7) command.use = isAimed && ++head.presses % 3 === 0;
    else head.steer(command, vnorm(vec(stool.pos.x - player.pos.x, 0, stool.pos.z - player.pos.z)));
  }

  private strike({ command, foe, wish, at, far, blink }: Fight, fist: 'crowbar' | 'gravgun'): void {
    const { head } = this;
    const { player } = this.game;
    command.slot = head.slot(fist);
    const isAimed = head.aim(command, at, 14);
    command.fire1 = isAimed && far < 2.5 && (fist === 'crowbar' || blink);
    command.fire2 = false;
    if (foe.cat === 'barnacle' || NPCS[foe.type].flying) {
      head.steer(command, far > 2 ? wish : vec());
      return;
    }
    // In for the blow, and out again.
    const close = vnorm(vec(foe.pos.x - player.pos.x, 0, foe.pos.z - player.pos.z));
    // Back off while the foe's act is 'hit' within 2, close in beyond 1.6, else stand. At 1.8 a
    // hitting foe makes it -1, as that test comes first.
    const by = foe.act === 'hit' && far < 2 ? -1 : far > 1.6 ? 1 : 0;
    const step = vec(close.x * by, 0, close.z * by);
    head.steer(command, by && this.isFloor(step) ? step : vec());
  }

  private isFloor(way: Vec): boolean {
    const { player, world } = this.game;
    // Probes one unit ahead. With the player at height 3, a surface at 2.3 will do and one at 2.1
    // is too deep; sand is refused at any height.
    const next = vadd(player.pos, vnorm(way), 1);
    return (
      world.surfaceAt(next.x, next.z, player.pos.y + 0.5, 0.2) > player.pos.y - 0.8 &&
      !world.cellAt(next.x, next.z).sand
    );
  }

  private gunFor(has: (id: WeaponId) => boolean, far: number, isArmoured: boolean): WeaponId | undefined {
    // Rockets are kept for those that need them: the rpg is missing from the order below.
    if (isArmoured) return has('rpg') ? 'rpg' : undefined;
    const order: WeaponId[] = far < 8 ? ['shotgun', 'pulsar', 'pistol'] : ['pulsar', 'pistol', 'shotgun'];
    return order.find((id) => has(id));
  }

  /** What could be thrown, the best and nearest first. */
  ammunition(foe: Npc): Prop | undefined {
    const { game } = this;
    const { player } = game;
    const from = eye(player);
    let best: Prop | undefined;
    let most = 0;
    for (const prop of game.props) {
      // A prop without a hit value counts as 0 and so fails the limit of 30.
      const { hit = 0, explode } = PROPS[prop.type];
      const far = dist(prop.pos, player.pos);
      if (
        prop.dead ||
        prop.frozen ||
        prop.mass > 100 ||
        hit < 30 ||
        far > 13 ||
        (explode && dist(foe.pos, player.pos) < 7)
      )
        continue;
      // Nearness can beat force: hit 60 at distance 2 is worth 10, hit 100 at distance 11 only
      // 6.7.
      const worth = hit / (4 + far);
      if (worth > most && this.head.sees(from, vadd(prop.pos, vec(0, prop.half.y, 0)), prop))
        [best, most] = [prop, worth];
    }
    return best;
  }
}

/** The lowest pitch at which something thrown comes down on a point. */
export function throwTowards(from: Vec, at: Vec, speed: number, lift: number): number {
  const far = distXZ(from, at);
  let best = 0.2;
  let least = Number.POSITIVE_INFINITY;
  for (let pitch = -1.2; pitch < 1.35; pitch += 0.02) {
    // Within these pitches the cosine stays above zero, so the time is finite for any speed above
    // zero.
    const time = far / (speed * Math.cos(pitch));
    const height = from.y + (speed * Math.sin(pitch) + lift) * time - (GRAVITY * time * time) / 2;
    const off = Math.abs(height - at.y);
    // A steeper pitch must be better by more than 0.05, which keeps the low arc when a high one
    // lands about as well. Out of reach, the nearest miss is returned.
    if (off < least - 0.05) [best, least] = [pitch, off];
  }
  return best;
}
