/*
 * Walks a newcomer through a fixed list of lessons, one hint at a time. Repeated calls to say
 * advance a clock, and a lesson ends when its test passes or its time runs out. Some tests compare
 * the player with a copy taken when the hint first appears, others look only at the present state,
 * so a thing already done skips its hint. Nothing is shown after the last lesson.
 */
import { keyLabel } from '#kits/games/key-label.ts';
import type { Player } from '../rules/records.ts';
import { WP } from '../rules/tables.ts';
import type { Action } from './options.ts';
import type { UI } from './ui.ts';

interface Lesson {
  /** Names of actions in braces become their keys. */
  text: readonly [ru: string, en: string];
  isLearnt(me: Player, start: Player): boolean;
}
/**
 * Counted on the same clock as the pause, so a hint stays for about 16 - 1.2 = 14.8 seconds at
 * most.
 */
const longest = 16;
const pause = 1.2;

const sum = (list: readonly number[]) => list.reduce((all, one) => all + one, 0);
const wentFar = ({ ps }: Player, { ps: before }: Player) =>
  Math.hypot(ps.origin[0] - before.origin[0], ps.origin[1] - before.origin[1]) > 260;

/** One line at a time, gone as soon as it is done. */
const lessons: readonly Lesson[] = [
  {
    text: ['{fwd} {left} {back} {right}: бежать. Мышь: смотреть.', '{fwd} {left} {back} {right}: run. Mouse: look.'],
    isLearnt: wentFar,
  },
  {
    text: ['{attack}: огонь! Plimsoll только похвалит.', '{attack}: fire! Plimsoll will praise you for it.'],
    isLearnt: (me) => sum(me.stats.shots) > 6,
  },
  {
    text: ['{jump}: прыжок. Оранжевые круги подбрасывают сами.', '{jump}: jump. Orange rings throw you by themselves.'],
    // Rising is required, so running off a ledge does not count as a jump.
    isLearnt: (me) => !me.ps.onGround && me.ps.velocity[2] > 100,
  },
  {
    text: [
      'Оружие берут, наступив на него. Ракетница наверху, за лестницей.',
      'Step on a weapon to take it. The rocket launcher is upstairs.',
    ],
    // Looks at the highest weapon number held; the machine gun and those below it teach nothing.
    isLearnt: (me) => me.weapons.lastIndexOf(true) > WP.MACHINEGUN,
  },
  {
    text: ['{previous}, {next}: сменить оружие.', '{previous}, {next}: change weapons.'],
    isLearnt: (me, start) => me.weapon !== start.weapon,
  },
  {
    text: [
      'Жёлтое и красное: это броня. Через 25 секунд она появится снова.',
      'Yellow and red things are armour. They are back after 25 seconds.',
    ],
    isLearnt: (me) => me.armor > 0,
  },
  {
    text: [
      '{gesture}: помахать сопернику. Он помашет в ответ!',
      '{gesture}: wave to your opponent. He will wave back!',
    ],
    isLearnt: (me, start) => me.gestureT > start.gestureT,
  },
];

/** Stands beside whoever plays for the first time. */
export class Coach {
  private lesson = 0;
  private since = 0;
  private start: Player | undefined;

  /** The line to show now. */
  say(ui: UI, me: Player, seconds: number): string | undefined {
    const lesson = lessons[this.lesson];
    // The clock stands still while the player is dead, so no hint runs out unseen.
    if (!lesson || !me.alive) return undefined;
    this.since += seconds;
    if (this.since < pause) return undefined;
    this.start ??= structuredCopy(me);
    if (lesson.isLearnt(me, this.start) || this.since > longest) {
      this.lesson++;
      this.since = 0;
      this.start = undefined;
      return undefined;
    }
    const { say } = ui.stage.words;
    // Each name in braces must be an action in the key table; its first key is shown.
    return say(lesson.text).replace(/\{(\w+)\}/g, (_, action: Action) =>
      say(keyLabel(ui.input.keys[action]![0] ?? '')),
    );
  }
}

/** How somebody was when a lesson began. */
const structuredCopy = (me: Player): Player => ({ ...me, ps: { ...me.ps, origin: [...me.ps.origin] } });
