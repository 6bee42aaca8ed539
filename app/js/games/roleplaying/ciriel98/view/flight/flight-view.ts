/*
 * Runs one flight on screen, from the intro panel through the flying to the result panel. `update`
 * steps the `Flight` with the keys held, then turns the events it left into sparks, sounds,
 * shaking and radio lines. Drawing has two passes: `drawLayer` paints the world in 320 by 240
 * units, and `draw` lays panels and text over it in 640 by 480. `draw` also refills `hits`, which
 * `click` and `hover` read, so the mouse works on the rows of the last frame drawn. The outcome
 * leaves through `end`, once.
 */
import { mulberry32 } from '#lib/random.ts';
import type { Bolt, Flight, FlightEvent, FlightInput, Foe, Line } from '../../rules/flight.ts';

import { CAST } from '../../tables/cast.ts';
import { FLIGHT, FOES } from '../../tables/flights.ts';
import { DIFFICULTY } from '../../tables/groups.ts';
import type { Audio } from '../audio.ts';
import { centred, draw, measure, wrap } from '../font.ts';
import { Input } from '../input.ts';
import { BOX, bevel, cover, DIM, GOLD, INK, type Pen, row, SHADOW } from '../kit.ts';
import { ENGINES, type Rect, SHIPS, TILES } from './ships.ts';

/**
 * These are codes of physical keys, so the keyboard layout does not matter. The same set starts
 * the flight, fires and confirms a choice, so a change here reaches all three.
 */
export const FIRE_KEYS: ReadonlySet<string> = new Set(['Space', 'Enter', 'KeyZ', 'ControlLeft']);
export const DASH_KEYS: ReadonlySet<string> = new Set(['ShiftLeft', 'ShiftRight', 'KeyX']);
/** Height of a ground tile. */
export const T = 480;

/**
 * `stats` comes only with a win, and `help` only when the player picks the retry with help.
 */
export interface FlightResult {
  over: 'win' | 'lose';
  stats?: Flight['stats'];
  help?: boolean;
}
/**
 * `defeats` counts the losses before this flight; the current one is added in `options`.
 */
interface Options {
  flight: Flight;
  defeats?: number;
  onEnd: (result: FlightResult) => void;
}
interface Host {
  readonly vn: { sound: Audio; state?: { difficulty?: string } };
  readonly device?: string;
  held(): ReadonlySet<string>;
}
/**
 * `t` counts up to `life`. With `ring` set the particle is drawn as a growing disc and its colours
 * and size are not used.
 */
interface Particle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  t: number;
  life: number;
  colors: readonly string[];
  size: number;
  ring?: number;
}
/**
 * A clickable area in the units of `draw`; `at` is the index into `options`.
 */
interface Region {
  x: number;
  y: number;
  w: number;
  h: number;
  at: number;
}

/**
 * Ordered from fresh to burnt out, because `drawFx` walks through the list as a particle ages.
 */
const fires = ['#ffffff', '#fff0a0', '#ffb040', '#e0502c', '#5c2c30'] as const;
/**
 * Rounds and wraps without going negative: -5 with 320 gives 315, where a bare `%` would leave -5.
 */
const whole = (value: number, wraps: number) => ((Math.round(value) % wraps) + wraps) % wraps;

export class FlightView {
  readonly f: Flight;
  readonly defeats: number;
  readonly sound: Audio;
  mode: 'intro' | 'fly' | 'result' = 'intro';
  /**
   * Runs in all three modes, unlike the flight's own clock `f.t`, which is not stepped during the
   * intro and the result.
   */
  t = 0;
  radio: { who: string; text: string; t: number } | null = null;
  queue: FlightEvent[] = [];
  fx: Particle[] = [];
  /**
   * Ghosts of the ship while it dashes. Here `t` is the time left and counts down, the other way
   * round from `fx`.
   */
  trail: { x: number; y: number; t: number }[] = [];
  hits: Region[] = [];
  sel = 0;
  /**
   * Remembers a press of a dash key until the next call of `input`, so a quick tap between two
   * steps is not lost.
   */
  dashQ = false;
  /**
   * Seconds left to shake. The next two work alike, but their remaining time also sets the
   * strength of the light, so they fade as they run out.
   */
  shake = 0;
  flash = 0;
  lightning = 0;
  nextLightning = 4;
  leakT = 0;
  shotN = 0;
  tile: HTMLCanvasElement | null = null;
  /**
   * Radio lines that wait until the one on show has finished.
   */
  private lines: Line[] = [];
  private readonly ui: Host;
  private readonly onEnd: (result: FlightResult) => void;
  private isOver = false;

  constructor(ui: Host, { flight, defeats = 0, onEnd }: Options) {
    this.ui = ui;
    this.f = flight;
    this.defeats = defeats;
    this.onEnd = onEnd;
    this.sound = ui.vn.sound;
  }

  // ── Under the hand ──

  key(code: string): boolean {
    // False tells the caller that the key was not used here. Every other key counts as used,
    // whatever the mode.
    if (code === 'Escape') return false;
    if (this.mode === 'intro') {
      if (FIRE_KEYS.has(code)) {
        this.mode = 'fly';
        this.sound.sfx('ignite');
      }
      return true;
    }
    if (this.mode === 'fly') {
      // Only the dash is caught as a press. Steering and fire are read in `input` from the keys
      // that are down.
      if (DASH_KEYS.has(code)) this.dashQ = true;
      return true;
    }
    const count = this.options.length;
    const by = Number(code === 'ArrowDown' || code === 'KeyS') - Number(code === 'ArrowUp' || code === 'KeyW');
    if (by) {
      // Adding `count` before the remainder lets the choice wrap upwards: from 0 with -1 and two
      // options it lands on 1.
      this.sel = (this.sel + by + count) % count;
      this.sound.blip(900);
    } else if (FIRE_KEYS.has(code)) this.options[this.sel]!.fn();
    return true;
  }

  click(x: number, y: number, button: number): void {
    if (button === 2) return;
    // The right and lower edges do not belong to a region, so regions that touch never both match.
    const region = this.hits.find((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h);
    // During the intro a click anywhere starts the flight, by way of the same path as the Enter
    // key.
    if (this.mode === 'intro') this.key('Enter');
    else if (this.mode === 'result' && region) this.options[region.at]!.fn();
  }

  hover(x: number, y: number): void {
    const region = this.hits.find((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h);
    if (region) this.sel = region.at;
  }

  input(): FlightInput {
    const held = this.ui.held();
    // Gives 1 if at least one of the codes is held and 0 if not, so opposite directions held
    // together cancel out.
    const has = (...codes: string[]) => Number(codes.some((code) => held.has(code)));
    const record = {
      dx: has('ArrowRight', 'KeyD') - has('ArrowLeft', 'KeyA'),
      dy: has('ArrowDown', 'KeyS') - has('ArrowUp', 'KeyW'),
      fire: [...FIRE_KEYS].some((code) => held.has(code)),
      dash: this.dashQ,
    };
    // Taking the input uses up the dash, so one press counts for one step. A second caller in the
    // same frame would find it gone.
    this.dashQ = false;
    return record;
  }

  get options(): { name: string; fn: () => void }[] {
    const { f } = this;
    if (f.over === 'win') return [{ name: 'Дальше', fn: () => this.end({ over: 'win', stats: f.stats }) }];
    // A missing or unknown difficulty falls back to 'normal'.
    const { help } = DIFFICULTY[this.ui.vn.state?.difficulty ?? 'normal'] ?? DIFFICULTY.normal!;
    const label = f.def.goal.type === 'hold' ? 'щиты и предел прорыва +50 %' : 'щиты +50 %';
    // Help needs a difficulty that allows it and at least the second loss: with `defeats` at 0 it
    // is not offered, with 1 it is.
    return [
      { name: 'Повторить полёт', fn: () => this.end({ over: 'lose' }) },
      ...(help && this.defeats + 1 >= 2
        ? [{ name: `Повторить с Помощью Силы: ${label}`, fn: () => this.end({ over: 'lose', help: true }) }]
        : []),
    ];
  }

  end(result: FlightResult): void {
    // Keys and clicks can still arrive after a choice; without this the owner would be told the
    // result more than once.
    if (this.isOver) return;
    this.isOver = true;
    this.onEnd(result);
  }

  /**
   * The first line is the goal itself, which `draw` paints gold; the others report progress and
   * depend on the kind of goal.
   */
  get goal(): string[] {
    const { f } = this;
    const { goal, base, timeline } = f.def;
    if (goal.type === 'boss') {
      const { boss } = f;
      // Rounding up keeps a boss with a sliver of health from showing 0. The tiny subtraction
      // removes floating-point dust: 7 of 100 comes out as 7.000000000000001 and would otherwise
      // show as 8.
      return [goal.text, boss ? `Груск: ${Math.ceil((boss.hp / boss.max) * 100 - 1e-9)} %` : 'Груск ещё не догнал'];
    }
    if (goal.type === 'hold')
      return [goal.text, `Сбито: ${f.stats.kills}`, `Прорвалось: ${f.stats.leaked}, предел ${f.leakMax}`];
    if (goal.type === 'survive') {
      // The end is the time of the first 'end' entry in the timeline. The seconds left are rounded
      // up and do not go below 0.
      const end = timeline.find(([, op]) => op === 'end')?.[0] ?? 0;
      return [goal.text, `До реки: ${Math.max(0, Math.ceil(end - f.t))} с`, `Сбито: ${f.stats.kills}`];
    }
    if (!f.base) return [goal.text, 'Цитадель впереди'];
    return [goal.text, f.dome ? 'Щит базы стоит' : `Пушек осталось: ${f.cannons} из ${base?.cannons.length ?? 0}`];
  }

  // ── Time ──

  update(seconds: number): void {
    this.t += seconds;
    // These clocks stop at exactly 0, which the drawing relies on when it tests for values above
    // 0.
    for (const clock of ['shake', 'flash', 'lightning', 'leakT'] as const)
      this[clock] = Math.max(0, this[clock] - seconds);
    for (const one of this.fx) {
      one.t += seconds;
      one.x += one.vx * seconds;
      one.y += one.vy * seconds;
    }
    // A particle goes as soon as its age reaches its life, so what is left to draw has used less
    // than its full share.
    this.fx = this.fx.filter(({ t, life }) => t < life);
    for (const ghost of this.trail) ghost.t -= seconds;
    this.trail = this.trail.filter(({ t }) => t > 0);
    this.tellRadio(seconds);
    // Everything above runs in every mode, so sparks burn out and radio lines go on behind the
    // panels. Below this line the flight itself moves.
    if (this.mode !== 'fly') return;
    const { f } = this;
    f.step(seconds, this.input());
    if (f.ship.dash > 0) this.trail.push({ x: f.ship.x, y: f.ship.y, t: 0.2 });
    // `splice(0)` empties the flight's own list while handing it over, so no event is shown twice.
    // It follows `step` so that new events show at once.
    for (const event of f.events.splice(0)) this.show(event);
    if (f.def.storm) this.storm(seconds);
    // Checked after the events, so the last explosion is still shown. Leaving 'fly' means the
    // flight is not stepped again and the closing sound plays once.
    if (!f.over) return;
    this.mode = 'result';
    this.sel = 0;
    this.sound.sfx(f.over === 'win' ? 'win' : 'lose');
  }

  private storm(seconds: number): void {
    this.nextLightning -= seconds;
    if (this.nextLightning > 0) return;
    // The next bolt comes 3 to 9 seconds later. Chance here touches only light and sound.
    this.nextLightning = 3 + Math.random() * 6;
    this.lightning = 0.22;
    this.sound.sfx('thunder');
  }

  private tellRadio(seconds: number): void {
    if (this.radio) {
      this.radio.t += seconds;
      // Longer lines stay longer: 40 letters are on show for 3.8 seconds, of which `drawRadio`
      // needs about 0.7 to type them out.
      if (this.radio.t > 2 + this.radio.text.length * 0.045) this.radio = null;
    }
    // The next line is taken only when nothing is on show, so lines keep their order and do not
    // cut each other off.
    const line = this.radio ? undefined : this.lines.shift();
    if (!line) return;
    this.radio = { who: line[0], text: line[1], t: 0 };
    this.sound.sfx('radio');
  }

  private show(event: FlightEvent): void {
    // One handler for each type of event, and not every type needs one. The mapped type gives each
    // handler the fields of its own event.
    const shows: { [Type in FlightEvent['type']]?: (event: Extract<FlightEvent, { type: Type }>) => void } = {
      radio: ({ line }) => void this.lines.push(line),
      shot: () => {
        // Every second shot is heard, starting with the first, as the count goes up after the
        // test.
        if (this.shotN++ % 2 === 0) this.sound.sfx('laser');
      },
      boom: ({ x, y, size }) => {
        // Everything grows with `size`: at 2 there are 24 sparks of speed up to 102 that live up
        // to 0.8 seconds, and the ring below gets 14.
        this.burst(x, y, 12 * size, 50 + 26 * size, 0.4 + 0.2 * size, fires);
        this.fx.push({ x, y, vx: 0, vy: 0, t: 0, life: 0.22, colors: fires, size: 1, ring: 7 * size });
        if (size > 1) this.shake = 0.3;
        this.sound.sfx(size > 2 ? 'blast' : 'boom');
      },
      hurt: ({ x, y }) => {
        this.burst(x, y, 12, 70, 0.4, ['#ffffff', '#8ac8ff', '#3c6cc0']);
        Object.assign(this, { shake: 0.35, flash: 0.16 });
        this.sound.sfx('hit');
      },
      leak: () => {
        this.leakT = 1.2;
        this.sound.sfx('alarm');
      },
      dash: () => this.sound.sfx('dash'),
      boss: () => this.sound.sfx('horn'),
      shieldDown: () => Object.assign(this, { flash: 0.5, shake: 0.8 }),
      bossDown: ({ x, y }) => {
        this.burst(x, y, 60, 120, 1.2, fires);
        this.shake = 0.7;
        this.sound.sfx('blast');
      },
      goal: () => this.sound.sfx('find'),
    };
    // The cast is needed because TypeScript cannot tell that the handler found belongs to this
    // very event. Types without a handler are passed over.
    (shows[event.type] as ((one: FlightEvent) => void) | undefined)?.(event);
  }

  burst(x: number, y: number, count: number, speed: number, life: number, colors: readonly string[]): void {
    for (let at = 0; at < count; at++) {
      const angle = Math.random() * 2 * Math.PI;
      // Speeds from 30 to 100 percent fill the burst out; equal speeds would make it an empty
      // circle. Lives vary too, so the sparks do not all vanish at once.
      const pace = speed * (0.3 + 0.7 * Math.random());
      this.fx.push({
        x,
        y,
        vx: Math.cos(angle) * pace,
        vy: Math.sin(angle) * pace,
        t: 0,
        life: life * (0.5 + 0.5 * Math.random()),
        colors,
        size: Math.random() < 0.3 ? 2 : 1,
      });
    }
  }

  // ── The picture, 320 by 240 ──

  makeTile(look: string): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    canvas.width = 320;
    canvas.height = T;
    const pen = canvas.getContext('2d')!;
    // Draws each block four times so that the tile has no seam. A block 20 wide at x 310 runs over
    // the right edge, and its copy at -10 fills the first pixels on the left.
    const put = (x: number, y: number, w: number, h: number, colour: string) => {
      const [left, top] = [whole(x, 320), whole(y, T)];
      const [wide, high] = [Math.max(1, Math.round(w)), Math.max(1, Math.round(h))];
      pen.fillStyle = colour;
      for (const [dx, dy] of [
        [0, 0],
        [-320, 0],
        [0, -T],
        [-320, -T],
      ] as const)
        pen.fillRect(left + dx, top + dy, wide, high);
    };
    // The seed depends only on the length of the name, so a ground looks the same in every flight;
    // for 'gorge' it is 5 * 977 + 13 = 4898. An unknown name gets the gorge.
    (TILES[look] ?? TILES.gorge!)(mulberry32(look.length * 977 + 13), put, T);
    return canvas;
  }

  rects(pen: Pen, list: readonly Rect[], x: number, y: number): void {
    // Only the anchor is rounded, and the parts keep their offsets from it, so a ship in motion
    // does not come apart by a pixel.
    const [left, top] = [Math.round(x), Math.round(y)];
    for (const [dx, dy, w, h, colour] of list) {
      pen.fillStyle = colour;
      pen.fillRect(left + dx, top + dy, w, h);
    }
  }
  disc(pen: Pen, x: number, y: number, radius: number, colour: string): void {
    pen.fillStyle = colour;
    const size = Math.max(0, Math.round(radius));
    for (let line = -size; line <= size; line++) {
      // Half the width of a row by Pythagoras: for radius 5 and row 3 it is 4, so 9 pixels are
      // filled. Rows do not overlap, which keeps translucent discs even.
      const half = Math.round(Math.sqrt(size * size - line * line));
      pen.fillRect(Math.round(x) - half, Math.round(y) + line, 2 * half + 1, 1);
    }
  }
  ring(pen: Pen, x: number, y: number, radiusX: number, radiusY: number, colour: string, size: number): void {
    pen.strokeStyle = colour;
    pen.lineWidth = size;
    pen.beginPath();
    pen.ellipse(x, y, radiusX, radiusY, 0, 0, 2 * Math.PI);
    pen.stroke();
  }

  drawLayer(pen: Pen): void {
    const { f } = this;
    // Painted on the first frame and kept; the ground is then only copied.
    this.tile ??= this.makeTile(f.def.ground);
    const shaken = this.shake > 0 ? Math.round(Math.sin(this.t * 70) * 3) : 0;
    const off = Math.round(f.scroll) % T;
    // The ground that stands still fills the edge which the shaken one leaves bare.
    for (const x of shaken === 0 ? [0] : [0, shaken]) this.drawGround(pen, this.tile, x, off);
    if (f.base) this.drawBase(pen, f.base.y);
    // A foe still waiting to enter, or already gone, is in the list but not drawn.
    for (const foe of f.foes) if (foe.wait <= 0 && !foe.gone) this.drawFoe(pen, foe);
    if (f.dome && f.base) this.drawDome(pen);
    pen.fillStyle = '#c8fff0';
    for (const { x, y } of f.shots) pen.fillRect(Math.round(x), Math.round(y), 2, 7);
    this.drawShip(pen);
    // Bolts come after the ship and so are drawn over it, which keeps them in sight right up to a
    // hit.
    for (const bolt of f.bolts) if (bolt.delay <= 0) this.drawBolt(pen, bolt);
    this.drawTelegraph(pen);
    this.drawFx(pen);
    // Lightning goes ahead of the flash of a hit. It starts at an alpha of 0.44, twice its 0.22
    // seconds, and fades with its clock.
    const light =
      this.lightning > 0
        ? `rgba(220,230,255,${this.lightning * 2})`
        : this.flash > 0
          ? `rgba(255,230,200,${this.flash})`
          : '';
    if (f.def.storm) this.rain(pen);
    this.drawSides(pen);
    if (light) cover(pen, light);
  }

  /** It repeats itself on all sides. */
  private drawGround(pen: Pen, tile: HTMLCanvasElement, x: number, y: number): void {
    // The shift of the pen tells how much canvas lies left of and above the field. The sums take a
    // scale of 1 for granted.
    const { e: left, f: top } = pen.getTransform();
    const { width, height } = pen.canvas;
    // The small 0.01 forces at least one extra column on the left even with no margin, so ground
    // shaken to the right leaves no gap in its own layer.
    for (let column = x - 320 * Math.ceil(Math.max(0, left) / 320 + 0.01); column < width - left; column += 320)
      for (let line = y - 2 * T; line < height - top; line += T) pen.drawImage(tile, column, line);
  }

  /** In wide windows one sees farther than one can fly. */
  private drawSides(pen: Pen): void {
    // Strips without width are skipped, and the great height covers the canvas whatever the shift
    // downwards.
    const { e: left } = pen.getTransform();
    const { width, height } = pen.canvas;
    pen.fillStyle = 'rgba(8,6,16,0.5)';
    for (const [x, w] of [
      [-left, left],
      [320, width - left - 320],
    ] as const)
      if (w > 0) pen.fillRect(x, -height, w, 3 * height);
  }

  private rain(pen: Pen): void {
    const { width, height } = pen.canvas;
    pen.save();
    // Rain falls over the whole canvas, margins included, so the shift is dropped here and brought
    // back by `restore`.
    pen.resetTransform();
    pen.fillStyle = 'rgba(170,190,220,0.35)';
    // One drop for every 1280 pixels, so 60 on 320 by 240. Each falls 420 pixels a second and
    // drifts 60 sideways, wrapping at the edges.
    for (let at = 0; at < (width * height) / 1280; at++)
      pen.fillRect((at * 53 + Math.floor(this.t * 60)) % width, Math.floor(at * 37 + this.t * 420) % height, 1, 8);
    pen.restore();
  }

  private drawBase(pen: Pen, y: number): void {
    const top = Math.round(y);
    // Offsets count from the middle of the field at 160, so a part from -160 with width 320 spans
    // it from edge to edge.
    this.rects(
      pen,
      [
        [-160, -80, 320, 74, '#4c4e64'],
        [-160, -8, 320, 6, '#8486a0'],
        [-130, -2, 260, 22, '#5c5e78'],
        [-130, -2, 260, 3, '#9c9eb8'],
        [-60, 4, 120, 26, '#6c6e88'],
        [-10, -34, 20, 28, '#34364a'],
        [-5, -28, 10, 10, '#ff9c58'],
      ],
      160,
      top,
    );
  }

  private drawFoe(pen: Pen, foe: Foe): void {
    const { kind, x, y, t, flash = 0 } = foe;
    if (kind === 'spire') {
      const radius = foe.r ?? 10;
      this.disc(pen, x + 3, y + 4, radius, 'rgba(0,0,0,0.3)');
      this.disc(pen, x, y, radius, '#5c4440');
      this.disc(pen, x - radius * 0.2, y - radius * 0.25, radius * 0.62, '#94705f');
      this.disc(pen, x - radius * 0.3, y - radius * 0.4, radius * 0.25, '#c8a48c');
    } else if (kind === 'geyser') {
      // Before it is hot the vent swells from radius 4 to 6.4 as a warning; then it jumps to about
      // 9 and trembles.
      const isHot = t > 1.2 && t < 3.4;
      this.disc(pen, x, y, isHot ? 9 + Math.sin(t * 30) : 4 + t * 2, isHot ? '#ff8a3c' : '#7c3c2c');
      if (isHot) this.disc(pen, x, y, 5, '#fff0b0');
    } else if (kind === 'orb') {
      this.disc(pen, x, y, 6, '#3c6c94');
      this.disc(pen, x, y, 3 + Math.sin(t * 9), '#c8f0ff');
    } else {
      const isBig = foe.phase === 'down';
      pen.fillStyle = 'rgba(0,0,0,0.25)';
      if (kind !== 'cannon') pen.fillRect(Math.round(x) - 5, Math.round(y) + 12, 12, 5);
      this.rects(pen, SHIPS[kind] ?? SHIPS.kite!, x + (isBig ? Math.sin(t * 50) * 2 : 0), y);
      // Drawing adds particles here, so the amount of sparks follows the frame rate. `drawFx` runs
      // later and shows them in the same frame.
      if (isBig && Math.random() < 0.5) this.burst(x, y, 3, 40, 0.5, fires);
    }
    if (flash > 0) this.disc(pen, x, y, FOES[kind]!.r * 0.7, 'rgba(255,255,255,0.7)');
  }

  drawShip(pen: Pen): void {
    const { f } = this;
    const { ship, def, reason, closing } = f;
    const parts = SHIPS[def.ship]!;
    for (const ghost of this.trail) {
      // A ghost starts with 0.2 seconds left, so its alpha begins at 0.5 and sinks to 0.
      pen.globalAlpha = Math.min(1, 2.5 * ghost.t);
      this.rects(pen, parts, ghost.x, ghost.y);
    }
    pen.globalAlpha = 1;
    // After a hit the ship blinks nine times a second while it cannot be hurt, but not while
    // dashing or once the flight is closing.
    const isHidden = ship.inv > 0 && ship.dash <= 0 && closing <= 0 && Math.floor(this.t * 18) % 2 === 1;
    // A ship that was shot down is not drawn, though its ghosts above still fade out.
    if ((f.over === 'lose' && reason === 'ship') || isHidden) return;
    const isHigh = Math.floor(this.t * 20) % 2 === 0;
    for (const [x, y] of ENGINES[def.ship] ?? [])
      this.rects(pen, [[x, y + 1, 2, isHigh ? 3 : 2, isHigh ? '#ffd070' : '#ff8a30']], ship.x, ship.y);
    this.rects(pen, parts, ship.x, ship.y);
    if (ship.ion <= 0) return;
    for (const colour of ['#4a8aff', '#bfe8ff', '#4a8aff']) {
      pen.fillStyle = colour;
      pen.fillRect(
        Math.round(ship.x + (Math.random() * 2 - 1) * 9),
        Math.round(ship.y + (Math.random() * 2 - 1) * 7),
        1,
        1,
      );
    }
  }

  drawTelegraph(pen: Pen): void {
    const { boss } = this.f;
    // The two dashed lines run from the boss to the lower edge only in its 'aim' phase, and pulse
    // to warn of what follows.
    if (boss?.phase !== 'aim') return;
    pen.fillStyle = `rgba(255,60,40,${(0.45 + 0.3 * Math.sin(24 * this.t)).toFixed(2)})`;
    for (let y = Math.round(boss.y) + 12; y < 240; y += 6) {
      for (const dx of [-11, 10]) pen.fillRect(Math.round(boss.x) + dx, y, 2, 3);
    }
  }

  drawBolt(pen: Pen, { x, y, kind, r }: Bolt): void {
    if (kind === 'ion') {
      this.disc(pen, x, y, r, '#2a5aff');
      // The bright core switches between 2 and 1 pixels smaller than the bolt, which makes it
      // flicker.
      this.disc(pen, x, y, r - 2 + (Math.floor(this.t * 14) % 2), '#bfe8ff');
      return;
    }
    const size = kind === 'heavy' ? 4 : 3;
    pen.fillStyle = '#ff3a2a';
    pen.fillRect(Math.round(x - size / 2), Math.round(y - size / 2), size, size);
    pen.fillStyle = '#ffe0c0';
    pen.fillRect(Math.round(x), Math.round(y), 1, 1);
  }

  drawFx(pen: Pen): void {
    for (const { x, y, t, life, colors, size, ring } of this.fx) {
      const share = t / life;
      if (ring) {
        // The disc grows from 0.6 to 1.6 times its `ring` over its life.
        this.disc(pen, x, y, Math.round(ring * (0.6 + share)), '#fff4d0');
        continue;
      }
      // The age picks the colour: halfway through five colours it is index 2. The upper limit
      // keeps the index inside the list.
      pen.fillStyle = colors[Math.min(colors.length - 1, Math.floor(share * colors.length))]!;
      pen.fillRect(Math.round(x), Math.round(y), size, size);
    }
  }

  drawDome(pen: Pen): void {
    const { f } = this;
    // Both bases must exist, which `drawLayer` has checked before it calls this.
    const { dy, rx, ry } = f.def.base!.dome;
    const y = Math.round(f.base!.y + dy);
    // Half the width of the ellipse at a given row, 0 at the top and bottom. The `max` keeps the
    // root from a negative number.
    const half = (line: number) => Math.round(rx * Math.sqrt(Math.max(0, 1 - (line / ry) ** 2)));
    pen.fillStyle = 'rgba(110,170,255,0.13)';
    for (let line = -ry; line <= ry; line++) pen.fillRect(160 - half(line), y + line, 2 * half(line), 1);
    this.ring(pen, 160, y, rx, ry, 'rgba(170,220,255,0.7)', 3);
    // A bright row sinks through the dome at 30 pixels a second and starts again at the top.
    const scan = Math.floor((this.t * 30) % (2 * ry)) - ry;
    pen.fillStyle = 'rgba(200,235,255,0.25)';
    pen.fillRect(160 - half(scan), y + scan, 2 * half(scan), 1);
  }

  // ── Words and dials, 640 by 480 ──

  draw(pen: Pen): void {
    const { f } = this;
    // Only the result panel fills this again, so in the other modes there is nothing to hit.
    this.hits = [];
    const lines = this.goal;
    const width = Math.max(...lines.map((text) => measure('text', text))) + 20;
    bevel(pen, 8, 8, width, 10 + 17 * lines.length, 'rgba(14,10,24,0.8)', '#8a7a60', '#2a2018');
    // The bare `draw` is the imported text function, not this method.
    for (const [at, text] of lines.entries()) draw(pen, 'text', text, 18, 12 + 17 * at, at ? INK : GOLD, SHADOW);
    this.drawShield(pen);
    // Shown for 0.2 of every 0.3 seconds while the clock runs, so it blinks.
    if (this.leakT > 0 && this.t % 0.3 < 0.2) centred(pen, 'bold', 'Прорвались!', 320, 440, '#ff6a4a', SHADOW);
    if (f.closing > 0) centred(pen, 'bold', 'Дотянули', 320, 200, GOLD, SHADOW);
    if (this.radio) this.drawRadio(pen, this.radio, 16 + width);
    if (this.mode === 'intro') this.drawIntro(pen);
    if (this.mode === 'result') this.drawResult(pen);
  }

  private drawShield(pen: Pen): void {
    const { ship } = this.f;
    bevel(pen, 500, 8, 132, 28, 'rgba(14,10,24,0.8)', '#8a7a60', '#2a2018');
    draw(pen, 'text', 'Щит', 508, 14, INK, SHADOW);
    pen.fillStyle = '#241c2c';
    pen.fillRect(540, 18, 84, 8);
    const share = Math.max(0, ship.shield / ship.max);
    pen.fillStyle = share > 0.35 ? '#6ab0e0' : '#ff7050';
    pen.fillRect(540, 18, Math.round(84 * share), 8);
    pen.fillStyle = ship.cool > 0 ? '#5c5048' : GOLD;
    // Fills up as the wait runs down: empty right after a dash and 84 wide when the next one is
    // ready.
    pen.fillRect(540, 28, Math.round(84 * (1 - ship.cool / FLIGHT.ship.dashCool)), 2);
  }

  /** Between the dials: below it would hide the ship. */
  private drawRadio(pen: Pen, { who, text, t }: { who: string; text: string; t: number }, left: number): void {
    const name = CAST[who]?.name ?? '';
    // Ends 8 pixels short of the shield panel at 500, however wide the goal panel on the left is.
    const width = 492 - left;
    // Letters appear at 60 a second. The panel grows with the wrapped lines and keeps room for one
    // before the first letter shows.
    const lines = wrap('text', text.slice(0, Math.floor(t * 60)), width - 24);
    const top = 8;
    bevel(
      pen,
      left,
      top,
      width,
      26 + 16 * Math.max(1, lines.length),
      'rgba(14,20,14,0.9)',
      CAST[who]?.plate ?? '#7a9a6a',
      '#1a2a18',
    );
    draw(pen, 'bold', name, left + 12, top + 5, GOLD, SHADOW);
    for (const [at, line] of lines.entries()) draw(pen, 'text', line, left + 12, top + 21 + 16 * at, '#d8f0c8', SHADOW);
  }

  private drawIntro(pen: Pen): void {
    const told = (text: string) => Input.told(text, this.ui.device);
    bevel(pen, 150, 150, 340, 112, ...BOX);
    centred(pen, 'bold', this.f.def.name, 320, 160, GOLD, SHADOW);
    centred(pen, 'text', told('Стрелки или WASD: лететь'), 320, 184, INK, SHADOW);
    centred(pen, 'text', told('Пробел: огонь. Shift: рывок, сквозь выстрелы'), 320, 202, INK, SHADOW);
    centred(pen, 'text', told('Enter: поехали'), 320, 230, DIM, SHADOW);
  }

  private drawResult(pen: Pen): void {
    // The getter is read once, so the width, the height and the rows all come from the same list.
    const { f, options } = this;
    const title = f.over === 'win' ? 'Сели' : f.reason === 'city' ? 'Прорвались к городу' : 'Сели не там';
    const width = Math.max(300, ...options.map(({ name }) => measure('text', name) + 50));
    const x = Math.round(320 - width / 2);
    bevel(pen, x, 150, width, 66 + 22 * options.length, ...BOX);
    centred(pen, 'bold', title, 320, 160, GOLD, SHADOW);
    centred(pen, 'text', `Сбито: ${f.stats.kills}. Помогли: ${f.stats.assists}`, 320, 182, INK, SHADOW);
    // Rows stand 22 apart but are 20 high to the mouse, which leaves a gap of 2 where a click does
    // nothing. `at` ties the row, the region and `sel` to the same option.
    for (const [at, { name }] of options.entries()) {
      const y = 206 + 22 * at;
      row(pen, name, x + 8, y, width - 16, { isLit: at === this.sel });
      this.hits.push({ x: x + 8, y, w: width - 16, h: 20, at });
    }
  }
}
