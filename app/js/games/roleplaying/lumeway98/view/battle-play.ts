/*
 * Keeps the picture of a fight, which lags behind its rules: when an event is shown here, the
 * battle may have gone on already. `table` gives for the kinds of events how long they take and
 * what they do at `begin`, in `show` with the share of time gone by, and at `end`. These steps
 * write into `shown`, the pops, the effects, the caption and the cut-in, while `pass` lets steps,
 * shaking and flashes die away. Somebody must be placed before any event speaks of them: heroes
 * are placed by the constructor, foes by their `wave`.
 */
import { Pops } from '#kits/games/pops.ts';
import { clamp, ease } from '#lib/numbers.ts';
import type { Pose } from '../../kit/lumeway/figures/figure.ts';
import { foeArt } from '../art/foes.ts';
import { ELEMENTS, STATS } from '../data/elements.ts';
import { ENEMIES } from '../data/enemies.ts';
import { FUSIONS } from '../data/fusions.ts';
import { QUIPS } from '../data/quips.ts';
import type { Battle } from '../rules/battle.ts';
import type { BattleEvent } from '../rules/fray.ts';
import type { Unit } from '../rules/unit.ts';
import type { CutIn } from './cut-in.ts';
import { Effects } from './effects.ts';
import { colours } from './ui-kit.ts';

const heroSpots = [
  [186, 232],
  [98, 262],
  [212, 300],
  [106, 336],
] as const;
/**
 * The order is that in which foes take their places: each gets the first one still free.
 */
const foeSpots = [
  [428, 238],
  [528, 258],
  [440, 304],
  [566, 320],
  [374, 340],
] as const;
/** What is seen of somebody; the rules are always further than the picture. */
export interface Shown {
  /**
   * As the events shown so far have left it. The unit itself may have less already, so a bar
   * should be drawn from this.
   */
  hp: number;
  x: number;
  y: number;
  /** How far it has stepped towards whom it hits. */
  step: number;
  pose: Pose;
  poseLeft: number;
  shake: number;
  /**
   * From 0, not to be seen, to 1, wholly there.
   */
  fade: number;
  /**
   * Set when a foe has fallen or somebody has left. The entry stays in the map, but its spot is
   * free for the next wave.
   */
  isGone: boolean;
  isBroken: boolean;
}

/**
 * Picks the one event of this kind out of the union, so each step below sees just the fields of
 * its own event.
 */
type Of<Kind extends BattleEvent['kind']> = Extract<BattleEvent, { kind: Kind }>;

/** What is on show of a fight, and how each event changes it. */
export class BattlePlay {
  readonly shown = new Map<number, Shown>();
  readonly pops = new Pops({ font: 'bold {size}px Verdana, sans-serif' });
  readonly effects = new Effects();
  bubble: { who: number; text: string } | undefined;
  /** Somebody's great moment, as long as it lasts. */
  cutIn: (CutIn & { share: number }) | undefined;
  caption = '';
  captionLeft = 0;
  flash = 0;
  /** How hard the picture is shaken. */
  jolt = 0;
  private readonly battle: Battle;
  private readonly sound: (name: string) => void;

  constructor(battle: Battle, sound: (name: string) => void) {
    this.battle = battle;
    this.sound = sound;
    // The spots are used again from the start if they run out: a fifth hero, with index 4, would
    // stand on the first.
    battle.heroes.forEach((unit, index) => void this.place(unit, heroSpots[index % heroSpots.length]!));
  }

  private place(unit: Unit, [x, y]: readonly [number, number]): void {
    this.shown.set(unit.n, {
      hp: unit.hp,
      x,
      y,
      step: 0,
      pose: 'stand',
      poseLeft: 0,
      shake: 0,
      fade: unit.isFoe ? 0 : 1,
      isGone: false,
      isBroken: false,
    });
  }

  private unit = (n: number): Unit => this.battle.units[n]!;
  /**
   * The `!` trusts that the unit has been placed; for a foe whose wave has not been shown yet
   * there is nothing here.
   */
  look = (n: number): Shown => this.shown.get(n)!;
  private pose(n: number, pose: Pose, seconds: number): void {
    Object.assign(this.look(n), { pose, poseLeft: seconds });
  }
  middleOf(n: number): { x: number; y: number } {
    const { x, y } = this.look(n);
    const unit = this.unit(n);
    // `y` is where the feet are, so the middle lies above it. A hero counts as 100 tall: one at
    // 186, 232 has it at 186, 172. A foe's height comes from its art and its scale.
    const tall = unit.isFoe ? foeArt[unit.id]!.size[1] * scaleOf(unit) : 100;
    return { x, y: y - tall * 0.6 };
  }

  private pop(n: number, text: string, colour: string, size = 13, dx = 0): void {
    const { x, y } = this.middleOf(n);
    this.pops.text(text, x + dx, y, { colour, size, vy: -34, seconds: 1.1 });
  }

  /** A moment later. */
  pass(seconds: number): void {
    this.captionLeft -= seconds;
    // A flash of 1 is gone after about 0.45 seconds, a jolt of 1 after a quarter of a second.
    this.flash = Math.max(0, this.flash - seconds * 2.2);
    this.jolt = Math.max(0, this.jolt - seconds * 4);
    for (const look of this.shown.values()) {
      // A power of the time, so the step shrinks equally at any frame rate: after a tenth of a
      // second about 54 % is left, whether that was one frame or six.
      look.step *= 0.002 ** seconds;
      look.shake = Math.max(0, look.shake - seconds * 5);
      look.poseLeft -= seconds;
      // A pose runs out by itself; nobody has to put the figure back on its feet.
      if (look.poseLeft <= 0) look.pose = 'stand';
    }
  }

  /** Who steps forward for a great moment: two of them when they do it together. */
  private greatMoment(who: number, name: string, how: string): (CutIn & { share: number }) | undefined {
    const unit = this.unit(who);
    if (unit.isFoe || (how !== 'ult' && how !== 'fusion')) return undefined;
    // The pair is found by the name of the fusion, so that must be the same in the event and in
    // the table. If none matches, the one who acts steps forward alone.
    const pair = how === 'fusion' && Object.values(FUSIONS).find((fusion) => fusion.name === name)?.pair;
    const ids = pair ? [...pair] : [unit.id];
    return { ids, name, quip: pair ? '' : (QUIPS[unit.id] ?? ''), colour: ELEMENTS[unit.elem].col, share: 0 };
  }

  // ── What happened, one after the other ──

  /** Each kind of event, with its time and what it does. */
  table() {
    return { ...this.deeds(), ...this.changes(), ...this.endings() };
  }

  /** What somebody does. */
  private deeds() {
    return {
      wave: {
        seconds: 0.5,
        begin: ({ foes }: Of<'wave'>) => {
          foes.forEach((n) => {
            const unit = this.unit(n);
            // Gathered anew for each foe, so those of this wave placed a moment ago count as well.
            // Foes that are gone do not.
            const taken = [...this.shown.entries()]
              .filter(([m, s]) => this.unit(m).isFoe && !s.isGone)
              .map(([, s]) => `${s.x},${s.y}`);
            // A boss who comes before any other foe is there gets a spot of its own. That spot is
            // not in the list, so helpers who follow still find all five free. With every spot
            // taken the first is used twice.
            const isAlone = ENEMIES[unit.id]!.boss && taken.length === 0;
            const spot = isAlone
              ? ([500, 326] as const)
              : (foeSpots.find(([x, y]) => !taken.includes(`${x},${y}`)) ?? foeSpots[0]);
            this.place(unit, spot);
          });
          this.sound('arrive');
        },
        show: ({ foes }: Of<'wave'>, share: number) => foes.forEach((n) => void (this.look(n).fade = share)),
      },
      turn: { seconds: 0.08 },
      act: {
        // A foe's great technique gets no cut-in and therefore just the usual 0.42 seconds.
        seconds: ({ how, who }: Of<'act'>) =>
          how === 'fusion' ? 1.5 : how === 'ult' && !this.unit(who).isFoe ? 1.25 : how === 'follow' ? 0.28 : 0.42,
        begin: ({ who, name, how, to }: Of<'act'>) => {
          this.caption = name;
          this.captionLeft = 1.3;
          // A blow is whatever aims at somebody of the other side. Help for one's own, or an act
          // without a target, is shown as a cast and without a step forward.
          const isBlow = to.some((n) => this.unit(n).isFoe !== this.unit(who).isFoe);
          this.pose(who, how === 'ult' || how === 'fusion' || !isBlow ? 'cast' : 'strike', 0.7);
          this.cutIn = this.greatMoment(who, name, how);
          if (this.cutIn) {
            this.flash = 1;
            // The cut-in carries the name itself, so the caption is put out.
            this.captionLeft = 0;
            this.sound('portrait');
          }
          this.sound(
            how === 'fusion' ? 'fusion' : how === 'ult' ? 'ult' : how === 'talk' ? 'say' : isBlow ? 'swing' : 'cast',
          );
        },
        show: ({ who, to }: Of<'act'>, share: number) => {
          const isBlow = to.some((n) => this.unit(n).isFoe !== this.unit(who).isFoe);
          if (this.cutIn) this.cutIn.share = share;
          // The step is complete at a share of 0.625, and the figure stays forward for the rest of
          // the act.
          this.look(who).step = isBlow ? ease(clamp(share * 1.6)) : 0;
        },
        end: () => void (this.cutIn = undefined),
      },
      hit: {
        seconds: 0.16,
        begin: ({ to, n, crit, elem, hp, weak, who }: Of<'hit'>) => {
          const look = this.look(to);
          // Taken from the event and not from the unit, which may have been hit again since.
          look.hp = hp;
          look.shake = 1;
          this.pose(to, 'hurt', 0.35);
          this.pop(
            to,
            String(n),
            crit ? '#ffe070' : this.unit(to).isFoe ? '#ffffff' : '#ff9aa0',
            crit ? 20 : 15,
            (Math.random() - 0.5) * 30,
          );
          const { x, y } = this.middleOf(to);
          this.effects.strike(elem, x, y, crit ? 1.35 : weak ? 1.1 : 0.85);
          if (crit) this.jolt = Math.max(this.jolt, 0.7);
          this.pops.puff(x, y, weak ? 12 : 7, {
            colour: ELEMENTS[elem].col,
            speed: 110,
            size: weak ? 5 : 4,
            seconds: 0.4,
          });
          // A hit that takes nothing sounds like a shield, even if it was a critical one.
          this.sound(n === 0 ? 'shield' : crit ? 'crit' : `hit_${elem}`);
          // Whoever strikes falls back a little with each hit: from 1 to 0.6, then to 0.36,
          // besides what `pass` takes.
          this.look(who).step *= 0.6;
        },
      },
    };
  }

  /** What becomes of somebody. */
  private changes() {
    return {
      heal: {
        seconds: 0.16,
        begin: ({ to, n, hp }: Of<'heal'>) => {
          this.look(to).hp = hp;
          this.pop(to, `+${n}`, colours.good);
          this.sound('heal');
        },
      },
      shield: {
        seconds: 0.12,
        begin: ({ to }: Of<'shield'>) => {
          this.pop(to, 'щит', '#a0d8ff', 11);
          this.sound('shield');
        },
      },
      buff: {
        seconds: 0.1,
        begin: ({ to, stat, by }: Of<'buff'>) => {
          // Vulnerability is the one that is good when it sinks. The arrow shows the direction of
          // the number, while colour and sound show whether it helps.
          const isGood = stat === 'vuln' ? by < 0 : by > 0;
          this.pop(
            to,
            `${shortStat[stat] ?? STATS[stat].name} ${by > 0 ? '▲' : '▼'}`,
            isGood ? '#a8e8ff' : '#e8a0ff',
            10,
          );
          this.sound(isGood ? 'up' : 'down');
        },
      },
      note: { seconds: 0.22, begin: ({ to, text }: Of<'note'>) => this.pop(to, text, '#ffe0a0', 11) },
      order: {
        seconds: 0.1,
        // Below zero the turn comes sooner, otherwise later.
        begin: ({ to, by }: Of<'order'>) => this.pop(to, by < 0 ? 'раньше' : 'позже', '#c8b0ff', 11),
      },
      break: {
        seconds: 0.5,
        begin: ({ to }: Of<'break'>) => {
          this.look(to).isBroken = true;
          this.pop(to, 'ЗАЩИТА СЛОМАНА', '#ffffff', 14);
          const { x, y } = this.middleOf(to);
          this.pops.puff(x, y, 26, { colour: '#ffffff', speed: 190, size: 5, seconds: 0.6, gravity: 200 });
          this.jolt = 1;
          this.sound('break');
        },
      },
    };
  }

  /** Who goes, who comes back, and what is said. */
  private endings() {
    return {
      down: {
        seconds: 0.45,
        begin: ({ to }: Of<'down'>) => {
          // Long enough to outlast the scene, since `pass` would otherwise stand the fallen up
          // again. `rise` replaces it with a pose of its own.
          this.pose(to, 'down', 99);
          this.sound(this.unit(to).isFoe ? 'foeDown' : 'heroDown');
        },
        show: ({ to }: Of<'down'>, share: number) => {
          // Foes fade away, while a fallen hero stays to be seen and may be raised.
          if (this.unit(to).isFoe) this.look(to).fade = 1 - share;
        },
        end: ({ to }: Of<'down'>) => {
          if (this.unit(to).isFoe) this.look(to).isGone = true;
        },
      },
      rise: {
        seconds: 0.4,
        begin: ({ to, hp }: Of<'rise'>) => {
          this.look(to).hp = hp;
          this.pose(to, 'glad', 0.6);
          this.pop(to, 'встаёт', colours.good);
          this.sound('rise');
        },
      },
      leave: {
        seconds: 0.7,
        begin: ({ to, text }: Of<'leave'>) => {
          if (text) this.pop(to, text, '#ffe0a0', 12);
          this.sound('leave');
        },
        show: ({ to }: Of<'leave'>, share: number) => {
          this.look(to).fade = 1 - share;
          // Below zero the step leads away from the other side, so the one who leaves walks off
          // backwards while fading.
          this.look(to).step = -share * 1.2;
        },
        end: ({ to }: Of<'leave'>) => void (this.look(to).isGone = true),
      },
      say: {
        // Time to read grows with the text: 30 letters stay for about two seconds.
        seconds: ({ text }: Of<'say'>) => 1 + text.length * 0.034,
        begin: ({ who, text }: Of<'say'>) => {
          this.bubble = { who, text };
          this.sound('say');
        },
        end: () => void (this.bubble = undefined),
      },
      end: {
        seconds: ({ win }: Of<'end'>) => (win ? 1.7 : 1.2),
        begin: ({ win }: Of<'end'>) => {
          const { fled, understood } = this.battle.result;
          // Fleeing is asked first, as it is told in its own words whatever `win` says, and it
          // ends without a fanfare. An understanding is told just with a win.
          this.caption = fled ? 'Ушли тихо' : win ? (understood ? 'Разошлись по-хорошему' : 'Победа') : 'Отряд устал';
          this.captionLeft = 3;
          if (!fled) this.sound(win ? 'win' : 'lose');
          if (!win) return;
          for (const { n } of this.battle.living) {
            this.pose(n, 'glad', 4);
            const { x, y } = this.middleOf(n);
            for (const colour of ['#ffe070', '#ff9ac8', '#a8e8ff'])
              this.pops.puff(x, y - 50, 7, { colour, speed: 150, size: 4, seconds: 1.2, gravity: 160 });
          }
        },
      },
    };
  }
}

/**
 * Bosses and elites have factors of their own; anybody else, also an id that is not among the
 * enemies, gets 1.28. `middleOf` uses it too, so a change here moves numbers and sparks along.
 */
export const scaleOf = ({ id }: Unit): number => (ENEMIES[id]?.boss ? 1.3 : ENEMIES[id]?.elite ? 1.15 : 1.28);

/**
 * Short names for the small texts over the figures. A stat that is missing here is shown by its
 * name from `STATS`.
 */
const shortStat: Readonly<Record<string, string>> = {
  atk: 'сила',
  def: 'стойкость',
  spd: 'скорость',
  cr: 'меткость',
  cd: 'больнее',
  dmg: 'урон',
  vuln: 'уязвимость',
  res: 'упрямство',
  brk: 'пробитие',
  heal: 'лечение',
  ener: 'энергия',
  ehr: 'настойчивость',
};
