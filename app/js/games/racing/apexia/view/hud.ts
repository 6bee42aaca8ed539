/*
 * Draws the driving display over the picture: gauges, small map, clock, race state, place and
 * radio lines, messages and warnings. A caller advances the timers with update and then paints
 * with draw, which clears the canvas and works from back to front. Messages wait in lists that
 * update ages and prunes, while car, map and radio data arrive fresh in the state. Sizes follow
 * one scale taken from the canvas height, and parts that fade put the opacity back to 1 before the
 * next one draws.
 */
import { BY_ID, type Car } from '../cars/catalogue.ts';
import { clamp, TAU } from '../core/math.ts';
import type { Vehicle } from '../drive/vehicle.ts';
import { paintDial, scalesOf } from './gauges.ts';
import type { CityMap, MiniState } from './map.ts';
import { drawRace, type RaceHud } from './race-hud.ts';

type Pen = CanvasRenderingContext2D;
interface Lines {
  text: string;
  sub?: string | undefined;
  col?: string;
}
interface Toast {
  text: string;
  sub?: string;
  col: string;
  t: number;
  dur: number;
}
export const FONT = '"Orvane Interface", "Arial Narrow", Arial, sans-serif';

/** Which strokes a digit is made of, from the top round to the middle. */
const strokes: Readonly<Record<string, string>> = {
  0: 'abcdef',
  1: 'bc',
  2: 'abged',
  3: 'abgcd',
  4: 'fgbc',
  5: 'afgcd',
  6: 'afgedc',
  7: 'abc',
  8: 'abcdefg',
  9: 'abcdfg',
  '-': 'g',
  R: 'eg',
  N: 'egc',
};

/** Three cells of seven strokes; what is dark stays to be seen. */
export function segDigits(
  x: Pick<Pen, 'fillRect' | 'fillStyle'>,
  s: string,
  [left, top, width, height]: readonly [number, number, number, number],
  on: string,
  off: string,
): void {
  const t = 4;
  // Right-aligned in three cells: "87" becomes " 87", and a longer text keeps its last three
  // characters.
  const text = s.padStart(3).slice(-3);
  for (let i = 0; i < 3; i++) {
    // Six units stay free on both sides of a cell, so a width of 100 leaves strokes across 33.3 -
    // 12 = 21.3.
    const x0 = left + (i * width) / 3 + 6;
    const x1 = x0 + width / 3 - 12;
    const [y0, y1] = [top + 3, top + height - 3];
    const ym = (y0 + y1) / 2;
    // A blank or an unknown character has no strokes, so its cell shows all seven in the dark
    // colour.
    const lit = strokes[text[i]!] ?? '';
    const cells = {
      a: [x0 + t, y0, x1 - x0 - 2 * t, t],
      b: [x1 - t, y0 + t, t, ym - y0 - t],
      c: [x1 - t, ym, t, y1 - ym - t],
      d: [x0 + t, y1 - t, x1 - x0 - 2 * t, t],
      e: [x0, ym, t, y1 - ym - t],
      f: [x0, y0 + t, t, ym - y0 - t],
      g: [x0 + t, ym - t / 2, x1 - x0 - 2 * t, t],
    } as const;
    for (const [name, rect] of Object.entries(cells)) {
      // Only membership counts, so the order of letters in the table does not matter.
      x.fillStyle = lit.includes(name) ? on : off;
      x.fillRect(...(rect as unknown as readonly [number, number, number, number]));
    }
  }
}

export interface HudState {
  veh: Vehicle;
  units: string;
  clock: number;
  /**
   * Here and in radio, t is the time left. It serves as the opacity, cut to 0 to 1, so the words
   * hold while it is above 1 and then fade. The caller counts it down.
   */
  place: { name: string; sub: string; t: number };
  radio: { title: string; sub: string; t: number; talk: string; talkT: number } | null;
  isInside: boolean;
  rewinding: boolean;
  map: CityMap | undefined;
  mini: MiniState;
  race: RaceHud;
}

/** Everything that lies flat over the picture. */
export class Hud {
  t = 0;
  readonly toasts: Toast[] = [];
  readonly banners: (Toast & { title: string })[] = [];
  /**
   * One slot: a new text replaces the old one at once.
   */
  big: { text: string; col: string; t: number; dur: number } | null = null;
  /**
   * Falls by 2 per unit of time, so a flash of 1 is gone after half a unit.
   */
  flash = 0;
  dmgT = 0;
  /** The gauges come when the car has moved for the first time. */
  seen = 1;
  /**
   * Time left of the needle's swing; 1.4 gives a full one.
   */
  sweep = 0;
  /** Fingers lie where the gauges would be: then those hang from the upper right corner. */
  isTouch = false;
  /**
   * Finished faces, so that marks and figures are not painted again in each frame.
   */
  private readonly dials = new Map<string, HTMLCanvasElement>();

  update(dt: number): void {
    this.t += dt;
    for (const list of [this.toasts, this.banners]) {
      for (const one of list) one.t += dt;
      // Walks backwards, as removing an entry shifts those behind it.
      for (let at = list.length - 1; at >= 0; at--) if (list[at]!.t > list[at]!.dur) list.splice(at, 1);
    }
    // The time is added inside the test, so this line both ages the text and ends it.
    if (this.big && (this.big.t += dt) > this.big.dur) this.big = null;
    this.flash = Math.max(0, this.flash - 2 * dt);
    this.dmgT = Math.max(0, this.dmgT - dt);
    this.sweep = Math.max(0, this.sweep - dt);
  }

  toast(text: string, { sub, col = '#ffffff', dur = 2.6 }: { sub?: string; col?: string; dur?: number } = {}): void {
    this.toasts.push({ text, ...(sub && { sub }), col, t: 0, dur });
    // At most four stand at once, and the oldest gives way.
    if (this.toasts.length > 4) this.toasts.shift();
  }
  /**
   * Just the newest banner is drawn, but the others age as well. An earlier one shows again if it
   * outlasts a later one.
   */
  banner(title: string, text: string, col: string, dur: number): void {
    this.banners.push({ title, text, col, dur, t: 0 });
  }
  bigText(text: string, col: string, dur: number): void {
    this.big = { text, col, dur, t: 0 };
  }

  shadowText(
    c: Pen,
    text: string,
    x: number,
    y: number,
    font: string,
    col: string,
    align: CanvasTextAlign = 'left',
    most = 9999,
  ): void {
    // Font and alignment stay set on the canvas afterwards, so other text calls have to set their
    // own. Words wider than most are squeezed to fit.
    c.font = `${font} ${FONT}`;
    c.textAlign = align;
    c.textBaseline = 'middle';
    c.fillStyle = 'rgba(0,0,0,0.6)';
    c.fillText(text, x + 1.4, y + 1.6, most);
    c.fillStyle = col;
    c.fillText(text, x, y, most);
  }

  /** A dark strip, so that words are read over a red car and a bright sky alike. */
  strip(c: Pen, x: number, y: number, width: number, height: number): void {
    c.fillStyle = 'rgba(8,12,16,0.55)';
    c.fillRect(x, y, width, height);
  }

  /** A line and a smaller one below it, in the middle of a strip. */
  lines(c: Pen, x: number, y: number, s: number, { text, sub = '', col = '#ffffff' }: Lines): void {
    const fonts = [`bold ${18 * s}px`, `500 ${13 * s}px`] as const;
    // Taken from the middle of the strip: at x = w / 2 this is nine tenths of the canvas.
    const most = x * 1.8;
    const wide = [text, sub].map((words, at) => {
      // The font has to be set first, because measureText uses the current one.
      c.font = `${fonts[at]} ${FONT}`;
      return c.measureText(words).width;
    });
    // The wider of the two lines decides, with a margin of 10 * s on either side.
    const width = Math.min(most, Math.max(...wide)) + 20 * s;
    this.strip(c, x - width / 2, y - 13 * s, width, (sub ? 42 : 26) * s);
    this.shadowText(c, text, x, y, fonts[0], col, 'center', most);
    if (sub) this.shadowText(c, sub, x, y + 18 * s, fonts[1], '#e0e4e6', 'center', most);
  }

  draw(c: Pen, w: number, h: number, state: HudState): void {
    // A height of 720 gives 1.1 and 1080 gives 1.65; very low or high canvases stop at 0.55 and
    // 2.64.
    const s = clamp(h / 720, 0.5, 2.4) * 1.1;
    c.clearRect(0, 0, w, h);
    if (this.flash > 0) {
      c.fillStyle = `rgba(255,255,255,${this.flash * 0.5})`;
      c.fillRect(0, 0, w, h);
    }
    // Gauges, small map and clock fade in together through this one value, so they must not set
    // the opacity themselves.
    c.globalAlpha = this.seen;
    if (this.seen > 0) {
      if (!state.isInside) this.cluster(c, w, h, s, state);
      // With touch the map spans w - 350s to w - 204s, just left of the dial, which begins at w -
      // 192s.
      const [x, y] = this.isTouch ? [w - 350 * s, 24 * s] : [26 * s, h - 172 * s];
      state.map?.drawMini(c, x, y, 146 * s, state.mini, s);
      if (!this.isTouch) this.clock(c, s, state, h);
    }
    c.globalAlpha = 1;
    // Hands over the whole Hud, so the race drawing can use its text helpers and its state.
    drawRace(this, c, w, h, s, state.race);
    this.location(c, h, s, state);
    this.radio(c, w, s, state);
    this.drawToasts(c, w, h, s);
    // On the left stands who is ahead.
    this.drawBanners(c, w, h, s, state.race.game.race ? 262 * s : 0);
    this.drawEdge(c, w, h, s, { veh: state.veh });
    if (state.rewinding) {
      c.fillStyle = 'rgba(30,60,110,0.16)';
      c.fillRect(0, 0, w, h);
      this.shadowText(c, '◀◀', w / 2, h * 0.14, `700 ${34 * s}px`, '#d8e8ff', 'center');
    }
  }

  // ── Gauges ──

  private dial(car: Car, units: string, s: number, { veh }: HudState): HTMLCanvasElement {
    // The scale is part of the key in hundredths, so a resized canvas gets a sharp face of its
    // own.
    const key = `${car.id} ${units} ${Math.round(s * 100)}`;
    let picture = this.dials.get(key);
    if (!picture) {
      // Emptied once seven faces are stored, which keeps dragging a window from piling up
      // canvases.
      if (this.dials.size > 6) this.dials.clear();
      const size = Math.ceil(170 * s);
      picture = Object.assign(document.createElement('canvas'), { width: size, height: size });
      const pen = picture.getContext('2d')!;
      pen.fillStyle = 'rgba(8,12,16,0.62)';
      pen.beginPath();
      pen.arc(size / 2, size / 2, size / 2 - 2, 0, 7);
      pen.fill();
      paintDial(pen, size / 2, size / 2, size / 2 - 6, scalesOf(veh.spec, car, units).rpm, {
        ink: '#e6ebee',
        size: 15 * s,
      });
      this.dials.set(key, picture);
    }
    return picture;
  }

  private cluster(c: Pen, w: number, h: number, s: number, state: HudState): void {
    const { veh, units } = state;
    const car = BY_ID[veh.spec.id]!;
    const size = 170 * s;
    const [x, y] = [w - size - 22 * s, this.isTouch ? 12 * s : h - size - 18 * s];
    c.drawImage(this.dial(car, units, s, state), x, y, size, size);
    const { rpm: scale, speed } = scalesOf(veh.spec, car, units);
    // As sweep runs from 1.4 to 0, the sine goes from 0 to 1 and back, with the needle at the end
    // of the scale at 0.7.
    const swept = this.sweep > 0 ? Math.sin(clamp(this.sweep / 1.4, 0, 1) * Math.PI) : 0;
    // The larger value wins, so the swing does not hide an engine that turns faster. The scale
    // counts in thousands, hence the division.
    const share = Math.max(swept, veh.rpm / 1000 / scale.max);
    // Must match the angle in paintDial, whose scale here starts at 0. The limit of 1.02 lets the
    // needle go 5.4 degrees past the last mark.
    const a = ((-225 + 270 * clamp(share, 0, 1.02)) * Math.PI) / 180;
    const [cx, cy, r] = [x + size / 2, y + size / 2, size / 2];
    c.strokeStyle = veh.limiter ? '#ff3a20' : '#f0622e';
    c.lineWidth = 3.4 * s;
    c.lineCap = 'round';
    c.beginPath();
    // Begins a little behind the hub, which gives the needle a short tail.
    c.moveTo(cx - Math.cos(a) * r * 0.12, cy - Math.sin(a) * r * 0.12);
    c.lineTo(cx + Math.cos(a) * r * 0.8, cy + Math.sin(a) * r * 0.8);
    c.stroke();
    c.fillStyle = '#d8dcdf';
    c.beginPath();
    c.arc(cx, cy, 5 * s, 0, TAU);
    c.fill();
    // Speed comes in metres per second: 27.8 shows as 100 km/h.
    const shown = Math.round(veh.speed * (units === 'mph' ? 2.23694 : 3.6));
    c.save();
    // The digits fill a box of 100 by 50, scaled by 0.78 to a width of 78s, so 39s to the left
    // centres them.
    c.translate(cx - 39 * s, cy + 20 * s);
    c.scale(s * 0.78, s * 0.78);
    segDigits(c, String(shown), [0, 0, 100, 50], '#ffe9c4', 'rgba(255,230,190,0.07)');
    c.restore();
    // N is only a way of showing it: a car almost at rest with hardly any load reads N although
    // its gear is a forward one.
    const gear = veh.gear < 0 ? 'R' : veh.speed < 0.3 && veh.load < 0.05 ? 'N' : String(veh.gear);
    this.shadowText(c, gear, cx, cy - 30 * s, `700 ${26 * s}px`, veh.shiftT > 0 ? '#f0a040' : '#ffffff', 'center');
    this.shadowText(c, units === 'mph' ? 'mph' : 'км/ч', cx, cy + 69 * s, `400 ${10 * s}px`, '#9aa4aa', 'center');
    // A mark lights when its factor drops below the limit; for ABS a single wheel is enough.
    const marks = [
      ['ABS', veh.wheels.some(({ absK }) => absK < 0.9)],
      ['TCS', veh.tcsK < 0.92],
      ['STM', veh.stmK < 0.92],
    ] as const;
    // The row comes from the place in the list, so a mark does not move when another goes out.
    for (const [at, [text, isLit]] of marks.entries())
      if (isLit) this.shadowText(c, text, x - 22 * s, y + (92 + at * 16) * s, `700 ${11 * s}px`, '#ffc840', 'center');
    if (speed.max <= 0) c.restore();
  }

  private clock(c: Pen, s: number, { clock }: HudState, h: number): void {
    const two = (value: number) => String(Math.floor(value)).padStart(2, '0');
    // The clock is in hours with a fraction: 17.5 gives 17:30.
    const text = `${two(clock)}:${two((clock % 1) * 60)}`;
    // 99s is the middle of the small map, 26s + 73s, and the text sits 14s above its top.
    this.shadowText(c, text, 99 * s, h - 186 * s, `700 ${13 * s}px`, '#e6ebee', 'center');
  }

  // ── Words ──

  private location(c: Pen, h: number, s: number, { place }: HudState): void {
    const k = clamp(place.t, 0, 1);
    if (k <= 0) return;
    c.globalAlpha = k;
    // Not under the thumb that steers.
    const [x, y] = this.isTouch ? [26 * s, h - 190 * s] : [214 * s, h - 76 * s];
    if (place.name) this.shadowText(c, place.name, x, y, `700 ${27 * s}px`, '#ffffff', 'left');
    if (place.sub) this.shadowText(c, place.sub, x, y + 25 * s, `italic 500 ${16 * s}px`, '#e4e0d2', 'left');
    c.globalAlpha = 1;
  }

  /** Where words on the right end. */
  rightOf(w: number, s: number): number {
    // With touch the words end 18s before the small map, which starts at w - 350s.
    return w - (this.isTouch ? 368 : 24) * s;
  }
  private radio(c: Pen, w: number, s: number, { radio }: HudState): void {
    if (!radio) return;
    const x = this.rightOf(w, s);
    // Talk keeps the title visible too, even when the title's own time is over.
    const k = clamp(Math.max(radio.t, radio.talkT), 0, 1);
    if (k <= 0) return;
    c.globalAlpha = k;
    this.shadowText(c, radio.title, x, 30 * s, `700 ${16 * s}px`, '#ffffff', 'right', w * 0.45);
    this.shadowText(c, radio.sub, x, 49 * s, `400 ${12 * s}px`, '#c8d0d4', 'right', w * 0.45);
    if (radio.talkT > 0)
      this.shadowText(c, radio.talk, x, 72 * s, `italic 500 ${14 * s}px`, '#ffe2a0', 'right', w * 0.62);
    c.globalAlpha = 1;
  }

  drawToasts(c: Pen, w: number, h: number, s: number): void {
    let y = 0.62 * h;
    for (const { text, sub, col, t, dur } of this.toasts) {
      // Fades in over the first quarter of a time unit and out over the last half: with dur 2.6
      // the opacity is 0.4 at 0.1 and again at 2.4.
      c.globalAlpha = clamp(Math.min(t * 4, (dur - t) * 2), 0, 1);
      this.lines(c, w / 2, y, s, { text, sub, col });
      // The strip is 42 or 26 high, so four units stay free between two toasts.
      y += (sub ? 46 : 30) * s;
    }
    c.globalAlpha = 1;
  }

  private drawBanners(c: Pen, w: number, h: number, s: number, left: number): void {
    // Undefined when the list is empty, so nothing is drawn then.
    const banner = this.banners.at(-1);
    if (banner) {
      c.globalAlpha = clamp(Math.min(banner.t * 3, (banner.dur - banner.t) * 2), 0, 1);
      c.fillStyle = 'rgba(8,12,16,0.6)';
      c.fillRect(left, h * 0.2, w - left, 78 * s);
      c.fillStyle = banner.col;
      c.fillRect(left, h * 0.2, w - left, 4 * s);
      // Centred in what is left beside the race list, not on the whole canvas.
      const [x, most] = [(w + left) / 2, (w - left) * 0.94];
      this.shadowText(c, banner.title, x, h * 0.2 + 32 * s, `italic 900 ${30 * s}px`, '#fff', 'center', most);
      this.shadowText(c, banner.text, x, h * 0.2 + 60 * s, `500 ${14 * s}px`, banner.col, 'center', most);
      c.globalAlpha = 1;
    }
    if (this.big) this.shadowText(c, this.big.text, w / 2, h * 0.38, `italic 900 ${64 * s}px`, this.big.col, 'center');
  }

  /**
   * Needs nothing of the car but edgeT, which shows fully from 0.4 and fades below that. The words
   * say that the map ends here and ask the driver to turn round.
   */
  drawEdge(c: Pen, w: number, h: number, s: number, { veh }: { veh: Pick<Vehicle, 'edgeT'> }): void {
    const k = clamp(veh.edgeT / 0.4, 0, 1);
    if (k <= 0) return;
    c.globalAlpha = k;
    this.shadowText(c, 'ГРАНИЦА КАРТЫ', w / 2, 0.22 * h, `bold ${22 * s}px`, '#ffcf20', 'center');
    this.shadowText(
      c,
      'Дальше проезда нет — разворачивайтесь',
      w / 2,
      0.22 * h + 22 * s,
      `italic 600 ${14 * s}px`,
      '#ffffff',
      'center',
    );
    c.globalAlpha = 1;
  }
}
