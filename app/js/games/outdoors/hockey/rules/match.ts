/*
 * Holds the whole state of a hockey match and moves it on in time. `step` runs the timers, then
 * lets `think` choose the pushes, `skate` move the men and `glide` move the puck; these work
 * directly on the Match they are handed and call back into it with `shoot`, `take`, `check` or
 * `scored`. The phase decides what a step does: outside 'play' `wait` counts out the pause and
 * leads through `reset` back to a faceoff, and 'final' stops everything. Skaters are known by
 * index: team * 4 + place, with place 3 for the goalkeeper.
 */
import type { Random } from '#lib/random.ts';
import { type Difficulty, type Level, levels } from './levels.ts';
import { celebrate, think } from './minds.ts';
import { ahead, goalOf, otherTeam, rink, type Team } from './rink.ts';
import { glide, skate } from './skating.ts';

/**
 * `cooldown`, `stun` and `penalty` count down in seconds and only during play; `since` counts up
 * in every phase but the final one. (dx, dy) is the way he faces, apart from (vx, vy), the way he
 * slides.
 */
export interface Skater {
  team: Team;
  goalie: boolean;
  number: number;
  x: number;
  y: number;
  vx: number;
  vy: number;
  dx: number;
  dy: number;
  cooldown: number;
  stun: number;
  /** Seconds left on the bench for the wicked. */
  penalty: number;
  /** Where he wants to go, as a push of the legs from 0 to 1. */
  pushX: number;
  pushY: number;
  thought: number;
  /** What the body does, and since when. */
  deed: 'skate' | 'slap' | 'check' | 'fall' | 'cheer';
  since: number;
}

/**
 * `owner` is an index into the players, undefined while the puck is free. `last` is the team that
 * had it last and outlives the owner. `lock` is the time in seconds for which no skater may pick
 * up a free puck.
 */
export interface Puck {
  x: number;
  y: number;
  vx: number;
  vy: number;
  owner: number | undefined;
  lock: number;
  last: Team;
}

export type Phase = 'faceoff' | 'play' | 'goal' | 'penalty' | 'break' | 'final';
/** Whoever sits at the side shouts about it. */
export type Happening =
  | 'pass'
  | 'check'
  | 'shot'
  | 'save'
  | 'post'
  | 'board'
  | 'goal'
  | 'against'
  | 'penalty'
  | 'theirPenalty'
  | 'lost'
  | 'won'
  | 'faceoff'
  | 'break'
  | 'final'
  | 'fall'
  | 'late'
  | 'idle';

/**
 * Shirt number, x and y for team 0; team 1 gets the mirror image, so 430 becomes 900 − 430 = 470.
 * The order is the place in the team: the goalkeeper must stay fourth, and minds.ts knows the
 * third man by his 24.
 */
const lineUp = [
  [9, 430, 270],
  [17, 305, 145],
  [24, 240, 395],
  [1, 69, 270],
] as const;

export const periodLength = 120;
const penaltyLength = 15;
/** Seconds that each pause lasts. */
export const pauses: Readonly<Record<Exclude<Phase, 'play' | 'final'>, number>> = {
  faceoff: 1.1,
  goal: 3.2,
  penalty: 1.8,
  break: 11,
};

/** Three skaters and a goalkeeper a side, six minutes, boards. */
export class Match {
  players: Skater[] = [];
  puck!: Puck;
  selected = 0;
  phase: Phase = 'faceoff';
  event = '';
  readonly difficulty: Difficulty;
  readonly level: Level;
  score: [number, number] = [0, 0];
  shots: [number, number] = [0, 0];
  period = 1;
  /** Seconds left in the period. */
  clock = periodLength;
  /** Seconds in this phase. */
  since = 0;
  /** Where the user pushes, −1 to 1 each way. */
  wish = { x: 0, y: 0 };
  /** Nobody steers team 0 either. */
  isWatched = false;
  readonly random: Random;
  /** What happened in the last step. */
  happenings: Happening[] = [];
  /** Whom the user has steered last, and for how long. */
  private steered = { index: 0, since: 0 };
  /** Who had the puck before it was free, and how long ago. */
  lately = { owner: undefined as number | undefined, ago: 0 };

  constructor(difficulty: string = 'normal', random: Random = Math.random) {
    this.difficulty = Object.hasOwn(levels, difficulty) ? (difficulty as Difficulty) : 'normal';
    this.level = levels[this.difficulty];
    this.random = random;
    this.reset();
  }

  /** Everybody to his place; the puck lies in the middle. */
  reset(): void {
    // Read before the players are made anew: a penalty outlasts a goal or a break, while speed,
    // stun and deed do not.
    const penalties = this.players.map(({ penalty }) => penalty);
    this.players = ([0, 1] as const).flatMap((team) =>
      lineUp.map(
        ([number, x, y], place): Skater => ({
          team,
          number,
          goalie: place === 3,
          x: team ? rink.width - x : x,
          y,
          vx: 0,
          vy: 0,
          dx: ahead(team),
          dy: 0,
          cooldown: 0.5,
          stun: 0,
          penalty: penalties[team * 4 + place] ?? 0,
          pushX: 0,
          pushY: 0,
          thought: 0,
          deed: 'skate',
          since: 9,
        }),
      ),
    );
    this.puck = { ...rink.middle, vx: 0, vy: 0, owner: undefined, lock: 0.2, last: 0 };
    this.lately = { owner: undefined, ago: 9 };
    // Team 0 comes first in the list and has at most one man in the box, so this finds 0 or 1.
    this.selected = this.players.findIndex(({ penalty }) => penalty <= 0);
  }

  go(phase: Phase): void {
    this.phase = phase;
    this.since = 0;
  }

  tell(happening: Happening): void {
    this.happenings.push(happening);
  }

  isOnIce(index: number): boolean {
    return this.players[index]!.penalty <= 0;
  }

  // ── The puck ──

  release(index: number, targetX: number, targetY: number, speed: number): void {
    const { puck } = this;
    const player = this.players[index]!;
    const [x, y] = [targetX - player.x, targetY - player.y];
    const far = Math.hypot(x, y) || 1;
    const [ux, uy] = [x / far, y / far];
    // The puck starts 20 units from the player towards the target and takes a fifth of his own
    // speed along. Goalkeepers may touch it once the lock is down to 0.1, here after 0.06 seconds,
    // skaters only at 0.
    Object.assign(puck, {
      owner: undefined,
      x: player.x + 20 * ux,
      y: player.y + 20 * uy,
      lock: 0.16,
      last: player.team,
      vx: ux * speed + 0.2 * player.vx,
      vy: uy * speed + 0.2 * player.vy,
    });
    player.cooldown = 0.4;
    this.lately = { owner: index, ago: 0 };
  }

  take(index: number): void {
    const { puck, players } = this;
    const player = players[index]!;
    const before = puck.last;
    puck.owner = index;
    puck.last = player.team;
    if (player.team === 0 && !player.goalie && !this.isWatched) this.selected = index;
    if (before !== player.team && !player.goalie) this.tell(player.team === 0 ? 'won' : 'lost');
  }

  /** At the other goal; `aim` is −1 for the upper corner, 1 for the lower. */
  shoot(index: number, aim: number): void {
    const player = this.players[index]!;
    const goal = goalOf(player.team);
    const far = Math.hypot(goal.x - player.x, goal.y - player.y);
    const skill = player.team === 1 ? this.level.pace : 1;
    // Two random numbers less one lie between −1 and 1, more often near 0 than far from it. From
    // 200 units, with skill 1, the miss is at most 11 + 14 = 25 units; a pace of 0.86 widens it by
    // about 8%.
    const miss = (this.random() + this.random() - 1) * (11 + far * 0.07) * (1.6 - skill * 0.6);
    // A shooter who looks up or down aims 24 units off the middle of a goal that reaches 33; one
    // who looks straight ahead gets a side by chance, 0.55 * 24 = 13 units off.
    const corner = Math.abs(aim) < 0.25 ? (this.random() < 0.5 ? -1 : 1) * 0.55 : Math.sign(aim);
    this.release(index, goal.x, goal.y + corner * 24 + miss, 520 + 60 * this.random());
    Object.assign(player, { deed: 'slap', since: 0 });
    if (far < 520) this.shots[player.team]++;
    this.tell('shot');
  }

  passTo(index: number, target: number): void {
    const { x, y } = this.players[target]!;
    this.release(index, x, y, 370);
    Object.assign(this.players[index]!, { deed: 'slap', since: 0.12 });
    this.tell('pass');
  }

  // ── The user ──

  switchPlayer(): void {
    const free = [0, 1, 2].filter((index) => index !== this.selected && this.isOnIce(index));
    const near = (index: number) =>
      Math.hypot(this.players[index]!.x - this.puck.x, this.players[index]!.y - this.puck.y);
    const next = free.sort((a, b) => near(a) - near(b))[0];
    if (next !== undefined) this.selected = next;
  }

  action(isPass = false): void {
    if (this.phase !== 'play') return;
    const { selected, players, puck } = this;
    const player = players[selected]!;
    if (puck.owner === selected) {
      if (!isPass) {
        this.shoot(selected, player.dy);
        return;
      }
      const far = (index: number) => Math.hypot(players[index]!.x - player.x, players[index]!.y - player.y);
      const others = [0, 1, 2].filter((index) => index !== selected && this.isOnIce(index));
      const target = others.reduce<number | undefined>(
        (best, one) => (best === undefined || far(one) < far(best) ? one : best),
        undefined,
      );
      if (target === undefined) return;
      this.passTo(selected, target);
      this.selected = target;
      this.event = 'pass';
    } else if (isPass) this.switchPlayer();
    else this.check(selected);
  }

  /** A shoulder. Whoever had the puck has it no more; whoever had none complains. */
  check(index: number): boolean {
    const { players, puck } = this;
    const player = players[index]!;
    if (player.cooldown > 0 || player.stun > 0) return false;
    player.cooldown = 0.7;
    this.event = 'check';
    Object.assign(player, { deed: 'check', since: 0 });
    this.tell('check');
    // Team 0 looks at 4 to 6, team 1 at 0 to 2: the goalkeepers at 3 and 7 cannot be knocked over.
    const from = otherTeam(player.team) * 4;
    let [hits, isFair] = [0, false];
    for (let other = from; other < from + 3; other++) {
      const victim = players[other]!;
      if (!this.isOnIce(other) || Math.hypot(victim.x - player.x, victim.y - player.y) > 48) continue;
      victim.stun = 0.65;
      Object.assign(victim, { deed: 'fall', since: 0 });
      hits++;
      const isNearPuck = Math.hypot(victim.x - puck.x, victim.y - puck.y) < 74;
      // One fair victim makes the whole check fair. This stands before `take`, which would change
      // the owner it asks for.
      isFair ||= puck.owner === other || (this.lately.owner === other && this.lately.ago < 0.9) || isNearPuck;
      if (puck.owner === other) this.take(index);
    }
    if (hits > 0 && !isFair && this.random() < 0.6) this.punish(index);
    return true;
  }

  private punish(index: number): void {
    const player = this.players[index]!;
    const isAlone = this.players.some((other) => other.team === player.team && other.penalty > 0);
    if (isAlone) return; // The referee has a heart.
    player.penalty = penaltyLength;
    this.tell(player.team === 0 ? 'penalty' : 'theirPenalty');
    this.go('penalty');
  }

  // ── Time ──

  step(seconds: number, wish = { x: 0, y: 0 }): void {
    this.happenings.length = 0;
    this.wish = wish;
    this.since += seconds;
    if (this.phase === 'final') return;
    for (const player of this.players) player.since += seconds;
    if (this.phase !== 'play') {
      this.wait(seconds);
      return;
    }
    this.lately.ago += seconds;
    this.clock -= seconds;
    for (const player of this.players) {
      player.cooldown = Math.max(0, player.cooldown - seconds);
      player.stun = Math.max(0, player.stun - seconds);
      if (player.penalty > 0 && (player.penalty -= seconds) <= 0) this.comeBack(player);
    }
    // The order matters: pushes first, then the bodies, then the puck, which follows the stick of
    // a body already moved.
    think(this, seconds);
    skate(this, seconds);
    glide(this, seconds);
    // A goal or a penalty in this step has changed the phase; without this the clock could turn a
    // goal into a break at once.
    if (this.phase !== 'play') return;
    this.followPuck(seconds);
    // True only in the step that crosses 12 seconds, so it is told once a period.
    if (this.clock < 12 && this.clock + seconds >= 12) this.tell('late');
    else if (this.random() < seconds * 0.1) this.tell('idle');
    if (this.clock <= 0) this.endPeriod();
  }

  /** Whoever was left far behind is let go; whoever has just been chosen is not. */
  private followPuck(seconds: number): void {
    const { steered, selected, puck, players } = this;
    if (steered.index !== selected) Object.assign(steered, { index: selected, since: 0 });
    steered.since += seconds;
    const isOurs = puck.owner !== undefined && puck.owner < 4;
    if (isOurs || this.isWatched || steered.since < 0.9) return;
    // Where the puck will be in 0.3 seconds. The lead of 220 units asked for below keeps the
    // choice from jumping between two men about equally near.
    const [x, y] = [puck.x + puck.vx * 0.3, puck.y + puck.vy * 0.3];
    const far = (index: number) => Math.hypot(players[index]!.x - x, players[index]!.y - y);
    const free = [0, 1, 2].filter((index) => this.isOnIce(index) && players[index]!.stun <= 0);
    const next = free.sort((a, b) => far(a) - far(b))[0];
    if (next !== undefined && far(selected) - far(next) > 220) this.selected = next;
  }

  private comeBack(player: Skater): void {
    Object.assign(player, {
      penalty: 0,
      x: rink.middle.x,
      y: rink.height - 24,
      vx: 0,
      vy: -120,
      stun: 0,
      deed: 'skate',
    });
  }

  private wait(seconds: number): void {
    const { phase } = this;
    // The men skate on but `glide` is not called, so the puck stays in the net.
    if (phase === 'goal') {
      celebrate(this);
      skate(this, seconds);
    }
    if (phase === 'play' || phase === 'final' || this.since < pauses[phase]) return;
    if (phase === 'faceoff') {
      this.go('play');
      return;
    }
    // Only a break starts a new period; after a goal or a penalty the clock goes on from where it
    // stood.
    if (phase === 'break') {
      this.period++;
      this.clock = periodLength;
    }
    this.reset();
    this.go('faceoff');
    this.tell('faceoff');
  }

  /** The user has seen enough of the cleaner. */
  skipPause(): void {
    if (this.phase === 'break' || this.phase === 'goal') this.since = pauses[this.phase];
  }

  scored(team: Team): void {
    this.score[team]++;
    this.tell(team === 0 ? 'goal' : 'against');
    for (const player of this.players)
      Object.assign(player, { deed: player.team === team ? 'cheer' : 'skate', since: 0 });
    this.go('goal');
  }

  private endPeriod(): void {
    this.clock = 0;
    if (this.period < 3) {
      this.tell('break');
      this.go('break');
    } else {
      this.tell('final');
      this.go('final');
    }
  }
}
