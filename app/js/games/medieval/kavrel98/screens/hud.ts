/*
 * Builds the overlay's elements once, and afterwards changes their text, styles and hidden flags
 * in place. State is pushed in through goal, prompt, info, body, cross, sign and orders, while
 * toast, flash, banner and mark start something that has to end. update(dt) runs those clocks
 * down, so it must be called steadily or nothing timed would go away. `shown` and `lastTicks` hold
 * what was last written, which lets callers repeat themselves cheaply. The doll is painted
 * separately on a small canvas, from the colour that dollColour picks for each part.
 */
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import { centred, dirOf } from '../flesh/combat.ts';
import { PARTS } from '../flesh/figure.ts';
import type { Fighter, GuardDir, Kit, ProsKind } from '../types.ts';

/**
 * The 45 degree step between ticks and the value 8 in cross(), which means the middle, both rest
 * on this number.
 */
export const TICKS = 8;
/**
 * Quarter turns counted against the clock from the right, as the ticks are laid out: up is tick 2,
 * turned by -90 degrees.
 */
export const GUARD_TICK: Readonly<Record<GuardDir, number>> = { right: 0, up: 2, left: 4, down: 6 };
/** The doll faces whoever looks at it: its left is on the right. */
export const SHAPES: readonly (readonly [
  part: number,
  shape: 'ellipse' | 'rect',
  a: number,
  b: number,
  c: number,
  d: number,
])[] = [
  [0, 'ellipse', 32, 11, 8, 9],
  [1, 'rect', 22, 21, 20, 22],
  [2, 'rect', 23, 43, 18, 15],
  [3, 'rect', 43, 22, 8, 18],
  [4, 'rect', 13, 22, 8, 18],
  [5, 'rect', 46, 40, 7, 19],
  [6, 'rect', 11, 40, 7, 19],
  [7, 'rect', 33, 58, 8, 18],
  [8, 'rect', 23, 58, 8, 18],
  [9, 'rect', 33, 76, 8, 18],
  [10, 'rect', 23, 76, 8, 18],
];
export const PROS_COLOR: Readonly<Record<ProsKind, string>> = {
  iron: '#8c9198',
  hinge: '#a7a29a',
  hook: '#7d828a',
  carved: '#a07a4a',
  peg: '#8a6034',
  willow: '#b89060',
};

/** What the doll shows of each part. */
export function dollColour(kit: Kit, life: number, part: number): string | null {
  // The part number is an index into PARTS, so the numbers in SHAPES have to follow its order.
  const name = PARTS[part]!;
  const cut = kit.cut[name];
  // A cut is looked at before a prosthesis, so the latter's colour shows where kit.cut holds
  // nothing for the part. Null stands for a cut that is neither fresh nor bandaged, and drawDoll
  // leaves such a part as a dashed outline.
  if (cut) return cut === 'fresh' ? '#a3160f' : cut === 'bandaged' ? '#e8e0cc' : null;
  const pros = kit.pros[name];
  if (pros) return PROS_COLOR[pros];
  // The skin goes from rgb(194 182 136) at life 100 to a red rgb(214 90 72) at life 0.
  const k = clamp(life / 100);
  return `rgb(${Math.round(214 - 20 * k)} ${Math.round(90 + 92 * k)} ${Math.round(72 + 64 * k)})`;
}

export function drawDoll(pen: CanvasRenderingContext2D, kit: Kit, life: number, chosen: number | null = null): void {
  // Missing parts are not filled, so without this the colour of an earlier drawing would stay
  // inside their outlines. The coordinates in SHAPES suppose a canvas of 64 by 96.
  pen.clearRect(0, 0, 64, 96);
  for (const [part, shape, a, b, c, d] of SHAPES) {
    const colour = dollColour(kit, life, part);
    pen.fillStyle = colour ?? 'transparent';
    // Compared with ===, since part 0 is a part that can be chosen.
    pen.strokeStyle = chosen === part ? '#ffd24d' : colour ? 'rgb(0 0 0 / 55%)' : 'rgb(214 200 170 / 40%)';
    pen.lineWidth = 1;
    // The dash pattern stays on the pen, so a filled part has to set it back to solid after a
    // missing one.
    pen.setLineDash(colour ? [] : [2, 2]);
    pen.beginPath();
    // The end angle 7 is more than a full turn, which closes the ellipse. Boxes are moved in by
    // half a pixel so that the one pixel stroke falls on whole pixels.
    if (shape === 'ellipse') pen.ellipse(a, b, c, d, 0, 0, 7);
    else pen.rect(a + 0.5, b + 0.5, c - 1, d - 1);
    if (colour) pen.fill();
    pen.stroke();
  }
  // The eyes lie three pixels either side of the middle, 32, and the left one is on the right, as
  // with the limbs.
  for (const [side, x] of [
    ['l', 35],
    ['r', 29],
  ] as const) {
    pen.fillStyle = kit.eyes[side] ? '#5d120c' : '#2b2118';
    pen.fillRect(x - 1, 9, 2, 2);
  }
}

const usual = 2.6;

interface Mark {
  element: HTMLElement;
  t: number;
  opacity: number;
}

/** What lies over the picture while one plays. */
export class Hud {
  readonly element = make('div', 'kvr-hud');
  private readonly crossElement = make('div', 'kvr-cross');
  private readonly ticks = Array.from({ length: TICKS }, (_, tick) => {
    const element = make('i');
    element.style.setProperty('--turn', `${-tick * 45}deg`);
    return element;
  });
  /**
   * Starts as a text that no pair of numbers can give, so the first call of cross() sets the
   * classes.
   */
  private lastTicks = '';
  private readonly signElement = make('div', 'kvr-sign', '▼');
  private readonly marksElement = make('div', 'kvr-marks');
  private marks: Mark[] = [];
  private readonly ordersElement = make('div', 'kvr-orders');
  private readonly toastElement = make('div', 'kvr-toast');
  /**
   * Seconds left to the line on show; toastShown below counts the seconds since it appeared.
   */
  private toastTime = 0;
  private toastShown = 0;
  /** For so long nobody speaks over what is said. */
  private toastLeast = 0;
  private readonly waiting: { text: string; seconds: number }[] = [];
  private readonly flashElement = make('div', 'kvr-flash');
  private flashTime = 0;
  private readonly bannerElement = make('div', 'kvr-banner');
  private bannerTime = 0;
  private readonly goalElement = make('div', 'kvr-goal');
  private readonly promptElement = make('div', 'kvr-prompt');
  private readonly infoElement = make('div', 'kvr-info');
  private readonly bars = make('div', 'kvr-bars');
  private readonly doll = Object.assign(make('canvas', 'kvr-doll'), { width: 64, height: 96 });
  /**
   * The last value written under each name. body() keeps its two keys here as well, under `bars`
   * and `doll`.
   */
  private shown: Record<string, string> = {};

  constructor(root: HTMLElement) {
    this.crossElement.append(...this.ticks, make('b'));
    this.bars.append(make('u', 'kvr-life'), make('u', 'kvr-breath'), make('u', 'kvr-work'));
    this.element.append(
      this.flashElement,
      this.marksElement,
      this.signElement,
      this.crossElement,
      this.goalElement,
      this.promptElement,
      this.infoElement,
      this.bars,
      this.doll,
      this.toastElement,
      this.bannerElement,
      this.ordersElement,
    );
    for (const element of [
      this.goalElement,
      this.promptElement,
      this.ordersElement,
      this.toastElement,
      this.bannerElement,
      this.flashElement,
      this.crossElement,
      this.signElement,
    ])
      element.hidden = true;
    root.append(this.element);
  }

  /**
   * Hides the overlay as a whole; the children keep their own hidden flags, so each comes back as
   * it was.
   */
  set isShown(isShown: boolean) {
    this.element.hidden = !isShown;
  }

  /**
   * Touches the page when the text differs from the last one written under this name. An empty
   * text hides the element. On the first call nothing is remembered, so even an empty text is
   * written.
   */
  private write(name: string, element: HTMLElement, text: string): void {
    if (this.shown[name] === text) return;
    this.shown[name] = text;
    element.textContent = text;
    element.hidden = text === '';
  }

  /** One line after the other: whoever speaks is heard out for a moment. */
  toast(text: string, seconds = usual): void {
    // The same line said again while it is still up skips the queue and just starts its time anew.
    const isSaid = this.toastTime > 0 && this.toastElement.textContent === text;
    const isHeard = this.toastTime <= 0 || this.toastShown >= this.toastLeast;
    // A new line also waits when others are waiting already, or it would overtake them.
    if ((!isHeard || this.waiting.length) && !isSaid) {
      // A text that is queued already keeps its place and its first duration. With a sixth in the
      // queue the oldest is dropped, so a burst of news cannot lag far behind.
      if (!this.waiting.some((one) => one.text === text)) this.waiting.push({ text, seconds });
      if (this.waiting.length > 5) this.waiting.shift();
      return;
    }
    this.say(text, seconds);
  }

  private say(text: string, seconds: number): void {
    this.toastShown = 0;
    // The share of its time for which a line can't be replaced: 2.6 seconds give 1.69, and from
    // about 5.2 seconds on the limit of 3.4 holds.
    this.toastLeast = Math.min(3.4, seconds * 0.65);
    this.toastElement.textContent = text;
    this.toastElement.hidden = false;
    this.toastTime = seconds;
  }

  /** Large letters for what ends a day or a life. */
  banner(text: string, seconds = 3): void {
    this.bannerElement.textContent = text;
    this.bannerElement.hidden = false;
    this.bannerTime = seconds;
  }

  /** A colour over everything: blood, or a blow that made one dizzy. */
  flash(colour: string, seconds = 0.3): void {
    this.flashElement.style.background = colour;
    this.flashElement.hidden = false;
    this.flashTime = seconds;
  }

  goal(text: string | null): void {
    this.write('goal', this.goalElement, text ?? '');
  }
  prompt(text: string): void {
    this.write('prompt', this.promptElement, text);
  }
  info(text: string): void {
    this.write('info', this.infoElement, text);
  }

  /** Life, breath and whatever takes a while, as shares; the doll when the body has changed. */
  body(life: number, breath: number, work: number | null, kit: Kit): void {
    // Rounded so that small changes cost nothing: life by whole points, breath by twos, work by
    // sixtieths. No work gives an empty text, which differs from work at 0.
    const key = `${Math.round(life)} ${Math.round(breath / 2)} ${work === null ? '' : Math.round(work * 60)}`;
    if (this.shown.bars !== key) {
      this.shown.bars = key;
      this.bars.style.setProperty('--life', `${clamp(life, 0, 100)}%`);
      this.bars.style.setProperty('--breath', `${clamp(breath, 0, 100)}%`);
      this.bars.style.setProperty('--work', `${(work ?? 0) * 100}%`);
      this.bars.classList.toggle('is-working', work !== null);
    }
    // The doll is redrawn by steps of five in life: 100 and 98 both give 20, while 97 gives 19.
    // The kit is compared by content, so a change made inside the same object is noticed too.
    const look = `${Math.round(life / 5)} ${JSON.stringify([kit.cut, kit.pros, kit.eyes])}`;
    if (this.shown.doll === look) return;
    this.shown.doll = look;
    drawDoll(this.doll.getContext('2d')!, kit, life);
  }

  cross(on: boolean, fighter?: Fighter): void {
    // Hidden being equal to `on` means that the element is in the wrong state, and then alone is
    // it written.
    if (this.crossElement.hidden === on) this.crossElement.hidden = !on;
    // No tick has the number -1, so it lights none.
    let [wind, guard] = [-1, -1];
    if (on && fighter) {
      // A wind-up with the steering centred gives 8 unless the act says it is no thrust. That is
      // one past the last tick, so none lights and the cross gets is-aiming instead.
      if (fighter.act?.kind === 'wind')
        wind = centred(fighter.steer) && fighter.act.isThrust !== false ? 8 : dirOf(...fighter.steer, fighter.lastDir);
      if (fighter.guard) guard = GUARD_TICK[fighter.guard.dir];
    }
    const now = `${wind}:${guard}`;
    if (now === this.lastTicks) return;
    this.lastTicks = now;
    this.crossElement.classList.toggle('is-aiming', wind === 8);
    this.ticks.forEach((element, tick) => {
      element.classList.toggle('is-wind', tick === wind);
      element.classList.toggle('is-guard', tick === guard);
    });
  }

  /** Points at what one is about, while it is in the picture. */
  sign(at: readonly [across: number, down: number] | null): void {
    const { signElement } = this;
    signElement.hidden = !at;
    // The place comes as shares of the picture: [0.5, 0.25] becomes 50.00cqw 25.00cqh.
    if (at) signElement.style.translate = `${(at[0] * 100).toFixed(2)}cqw ${(at[1] * 100).toFixed(2)}cqh`;
  }

  /** Where a hit came from, clockwise on the screen. */
  mark(angle: number, power: number): void {
    const element = make('i');
    const p = clamp(power);
    // A power of 0 gives 0.35 and a power of 1 gives 0.85.
    const opacity = clamp(0.35 + 0.5 * p, 0.35, 0.85);
    // The turn comes first, so the shift runs along the turned axis: angle 0 lies straight up. A
    // hard hit is set 120 pixels from the middle, the weakest 140.
    element.style.transform = `rotate(${angle}rad) translateY(${-(120 + 20 * (1 - p))}px)`;
    element.style.opacity = `${opacity}`;
    this.marksElement.append(element);
    this.marks.push({ element, t: 1.2, opacity });
  }

  orders(lines: readonly string[] | null): void {
    // Null hides the list, while an empty one still shows the heading.
    this.ordersElement.hidden = lines === null;
    this.ordersElement.replaceChildren(
      make('b', '', 'Отряду (Q: закрыть)'),
      ...(lines ?? []).map((line) => make('div', '', line)),
    );
  }

  update(dt: number): void {
    // The old line is run down before the next is said; the other way round the new one would lose
    // this step's time, or be hidden at once.
    this.toastTime = this.runDown(this.toastTime, dt, this.toastElement);
    this.toastShown += dt;
    // With another line waiting, one of 2.6 seconds gives way after 1.69; with none it stays its
    // full time.
    const next = this.toastTime <= 0 || this.toastShown >= this.toastLeast ? this.waiting.shift() : undefined;
    if (next) this.say(next.text, next.seconds);
    this.flashTime = this.runDown(this.flashTime, dt, this.flashElement);
    this.bannerTime = this.runDown(this.bannerTime, dt, this.bannerElement);
    // Full strength until a quarter of a second is left, then down to nothing.
    if (this.flashTime > 0) this.flashElement.style.opacity = `${Math.min(1, this.flashTime * 4)}`;
    // A mark keeps its opacity until its remaining seconds fall below that number, then fades with
    // them: one of 0.85 holds for 0.35 of its 1.2 seconds.
    this.marks = this.marks.filter((mark) => {
      mark.t -= dt;
      if (mark.t <= 0) mark.element.remove();
      else mark.element.style.opacity = `${Math.min(mark.opacity, mark.t)}`;
      return mark.t > 0;
    });
  }

  /**
   * Takes dt off a clock, stops it at zero and hides the element as it runs out. A clock already
   * at zero leaves the element alone.
   */
  private runDown(time: number, dt: number, element: HTMLElement): number {
    if (time <= 0) return 0;
    const left = time - dt;
    // A remainder this small comes from rounding and counts as nothing left.
    if (left <= 1e-9) element.hidden = true;
    return Math.max(0, left);
  }
}
