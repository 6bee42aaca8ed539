import { seesHim } from '../minds/senses.ts';
import { aroundWagons, isInWagon } from '../minds/steer.ts';
import { rob } from '../minds/wagons.ts';
import { farWay, isStraight, localWay } from '../minds/ways.ts';
import { addGold, consume, count, equip, give, has, pickUp } from '../rules/bag.ts';
import { passTime, travel, wakeUp } from '../rules/days.ts';
import type { Game } from '../rules/game.ts';
import { hostile, isOutcast } from '../rules/hostility.ts';
import { distance } from '../rules/people.ts';
import type { Command } from '../rules/player.ts';
import type { Actor, Marker, Target } from '../rules/records.ts';
import { turnTo } from '../rules/strike.ts';
import { HOMES } from '../rules/tables.ts';
import { lootList, recruit, takeLine } from '../rules/trade.ts';
import { interactTarget } from '../rules/use.ts';
import { buyPardon } from '../story/discipline.ts';
import { answersOf } from '../story/meetings.ts';
import { accept, complete, cur, marker } from '../story/quests.ts';

const near: Actor[] = [];
type Point = readonly [number, number];

/** Plays as somebody would who goes where the map sends him, fights whoever bars the way, and reads everything aloud. */
export class Bot {
  readonly g: Game;
  deaths = 0;
  private way: Point[] = [];
  private goal: Point = [0, 0];
  private stuck = 0;
  private aside = 0;
  private same = 0;
  private before = '';
  private said = 0;
  private last: Point = [0, 0];

  constructor(g: Game) {
    this.g = g;
    this.supply();
  }

  /** A careful player carries what a shop would have sold him. */
  private supply(): void {
    const { player } = this.g;
    if (count(player, 'potion') < 4) give(this.g, player, 'potion', 4, true);
    if (count(player, 'torch') < 2) give(this.g, player, 'torch', 2, true);
    // By then he has spent his pay at the armourer's.
    const gear = ['chainmail', 'helmet', 'greaves', 'gauntlets', this.g.pf === 'elf' ? 'elfblade' : 'sabre', 'kite'];
    if (this.g.quest.step > 2)
      for (const id of gear) {
        if (!has(player, id)) give(this.g, player, id, 1, true);
        equip(this.g, player, id);
      }
    if (player.gold < 200) addGold(this.g, player, 200);
  }

  step(dt: number): void {
    const { g } = this;
    const { player } = g;
    if (player.dead) {
      this.deaths++;
      wakeUp(g);
      this.supply();
      this.way = [];
      return;
    }
    if (player.hp < 55 && !player.action) {
      if (!has(player, 'potion')) this.supply();
      consume(g, player, 'potion');
    }
    g.step(dt, this.decide());
  }

  private readonly still: Command = {
    ahead: 0,
    right: 0,
    yaw: 0,
    pitch: 0,
    runs: false,
    jump: false,
    attack: false,
    block: false,
    kick: false,
  };

  private decide(): Command {
    const { g } = this;
    const { player } = g;
    const to = marker(g);
    const wants = to?.act;
    const coat = g.quest.state === 'active' ? cur(g)?.wears : undefined;
    if (coat && player.equip.body !== coat) equip(g, player, coat);
    const isShut = Object.values(g.world.gates).some((one) => one.closed && one.hp > 0 && distance(one, player) < 60);
    const foe = this.foe(coat ? 5 : wants === 'fight' && !isShut ? 34 : wants === 'stand' ? 20 : 11);
    if (foe) return this.fight(foe);
    if (coat) player.drawn = false;
    if (!to) {
      if (g.quest.state !== 'active') passTime(g, 480, true);
      return { ...this.still, yaw: player.yaw };
    }
    const away = distance(player, to);
    if (wants === 'fight') {
      const gate = Object.values(g.world.gates).find((one) => one.closed && one.hp > 0 && distance(one, player) < 2.5);
      if (gate) return { ...this.still, yaw: turnTo(player, gate), attack: true };
    }
    const reach = { talk: 1.5, loot: 1.6, rob: 3.2, recruit: 2, burn: 5.4, stand: 5, fight: 0.8, chop: 1 }[
      wants ?? 'stand'
    ];
    if (away < reach) return this.act(to);
    return this.walk(to, reach);
  }

  private foe(reach: number): Actor | undefined {
    const { g } = this;
    const isHidden = g.quest.state === 'active' && cur(g)?.wears !== undefined;
    const { player } = g;
    return g
      .near(player.x, player.z, reach, near)
      .filter(
        (a) =>
          a !== player &&
          !a.dead &&
          a.wagonSeat === null &&
          a.role !== 'civil' && // Whoever runs away is let go.
          (!isHidden || a.ai.target === g.player.id) &&
          hostile(g, a, player) &&
          Math.abs(a.y - player.y) < 3 &&
          (distance(a, player) < 2.5 || seesHim(g, player, a)),
      )
      .sort((one, other) => distance(one, player) - distance(other, player))[0];
  }

  private fight(foe: Actor): Command {
    const { player } = this.g;
    player.slot = 'melee';
    const away = distance(player, foe);
    if (away > 2.1) return { ...this.walk(foe, 1.4), attack: false };
    const isThreatened = foe.atk !== null && foe.atk.t / foe.atk.dur < 0.62 && player.atk === null;
    return {
      ...this.still,
      yaw: turnTo(player, foe),
      pitch: foe.quad ? -0.3 : 0,
      ahead: away > 1.3 ? 1 : 0,
      attack: !isThreatened && !foe.block,
      kick: !isThreatened && foe.block && away < 1.6,
      block: isThreatened,
    };
  }

  private walk(to: { x: number; z: number }, reach: number): Command {
    const { g, last } = this;
    const { player, world } = g;
    const here: Point = [player.x, player.z];
    if (Math.hypot(last[0] - here[0], last[1] - here[1]) > 6) this.way = [];
    if (
      Math.hypot(this.goal[0] - to.x, this.goal[1] - to.z) > Math.max(2, distance(player, to) * 0.1) ||
      !this.way.length
    ) {
      this.goal = [to.x, to.z];
      this.way = farWay(world, here, this.goal);
      this.leg(here);
    }
    while (this.way.length > 1 && isInWagon(g, this.way[0]!)) this.way.shift();
    if (this.way.length > 1 && Math.hypot(this.way[0]![0] - here[0], this.way[0]![1] - here[1]) < 1.2) {
      this.way.shift();
      this.leg(here);
    }
    this.stuck = Math.hypot(last[0] - here[0], last[1] - here[1]) < 0.03 ? this.stuck + 1 : 0;
    this.last = here;
    if (this.stuck > 25) this.aside = 24;
    if (this.stuck > 25) {
      this.way = localWay(world, here, this.way[0] ?? this.goal, 20_000) ?? [];
      this.stuck = 0;
    }
    const [x, z] = this.way[0] ?? this.goal;
    if (Math.hypot(x - here[0], z - here[1]) < 0.8 && this.way.length <= 1) this.way = [];
    // Who has met a wagon on a slope steps back first.
    if (this.aside > 0) {
      this.aside--;
      return { ...this.still, yaw: turnTo(player, { x, z }) + (g.tick % 400 < 200 ? 2 : -2), ahead: 1 };
    }
    const [dx, dz] = aroundWagons(g, player, x - here[0], z - here[1]);
    return {
      ...this.still,
      yaw: Math.atan2(dx, -dz),
      ahead: 1,
      runs: distance(player, to) > reach + 8,
      jump: this.stuck === 12,
    };
  }

  private leg(here: Point): void {
    const [next] = this.way;
    if (!next || isStraight(this.g.world, here, next)) return;
    const around = localWay(this.g.world, here, next, 12_000);
    if (around?.length) this.way.splice(0, 1, ...around);
  }

  /** Asks, takes, lights or waits, as the place wants it. */
  private act(to: Marker): Command {
    const { g } = this;
    const { player } = g;
    const look = { ...this.still, yaw: turnTo(player, to) };
    player.yaw = look.yaw;
    if (to.act === 'stand' || to.act === undefined || to.act === 'fight') {
      player.drawn = false;
      return look;
    }
    if (to.act === 'chop') return { ...look, attack: true };
    if (to.act === 'burn') {
      player.torch = has(player, 'torch');
      if (!player.torch) this.supply();
      return { ...look, attack: true };
    }
    if (to.act === 'recruit') {
      if (player.gold < 60) this.supply();
      recruit(g);
      return look;
    }
    const target = interactTarget(g, player, marker(g));
    const { state } = g.quest;
    if (to.act === 'talk' && state === 'done') complete(g);
    else if (to.act === 'talk' && state === 'offer') accept(g);
    else if (target) this.use(target);
    return look;
  }

  private use(target: Target): void {
    const { g } = this;
    const order = cur(g);
    if (target.kind === 'container' || target.kind === 'corpse') {
      for (const { id } of lootList(target.obj)) takeLine(g, target.obj, id, target.kind);
      return;
    }
    if (target.kind === 'drop') {
      pickUp(g, g.player, target.obj);
      return;
    }
    if (target.kind === 'wagon') {
      for (const { id } of lootList(target.obj.cargo)) takeLine(g, target.obj.cargo, id, 'wagon');
      rob(g, target.obj);
      return;
    }
    if (target.kind !== 'talk') return;
    if (isOutcast(g) && target.obj.kind === 'crier') {
      buyPardon(g);
      return;
    }
    const answers = answersOf(g, target.obj);
    if (answers.length) answers[this.said++ % answers.length]!.act?.();
    else for (const { act } of order?.talk?.(g, g.quest, target.obj) ?? []) act?.();
  }

  /** Somebody in a hurry, who knows the way already. */
  hurry(): void {
    const { g } = this;
    const now = `${g.quest.step} ${g.quest.state}`;
    this.same = now === this.before ? this.same + 1 : 0;
    this.before = now;
    // Nothing has come of it for minutes: he goes home, and begins anew.
    if (this.same % 90 === 89) travel(g, HOMES[g.pf]);
    const to = marker(g);
    if (!to || distance(g.player, to) < 150) return;
    const [id] = Object.entries(g.world.places)
      .filter(([one]) => g.flags.seen[one])
      .sort(([, one], [, other]) => distance(one, to) - distance(other, to))[0] ?? [''];
    const place = g.world.places[id];
    if (place && distance(place, to) < distance(g.player, to) - 90) travel(g, id);
  }
}
