/*
 * Paints the 2D layer over the town afresh on each draw: bubbles above heads, then the game's
 * effects, then rising sums from building. Bubbles end by game time, while effects and sums age by
 * the real clock. Positions from the world go through the renderer's camera, and sizes are scaled
 * from layout pixels to canvas pixels. The helpers share one pen, and those that change its alpha
 * set it back to 1 for whoever draws next.
 */
import type { UI } from '../ui.ts';
import { paintIcon } from '../view/icons.ts';

/**
 * A sum rising over the building view. Its x and y are layout pixels, and t is its start on the
 * clock of performance.now.
 */
interface Float {
  x: number;
  y: number;
  text: string;
  good: boolean;
  t: number;
}

/**
 * Icon and colour for each kind of effect. A kind that is not listed gets no icon, though its text
 * is still drawn.
 */
const shown: Readonly<Record<string, readonly [icon: string, colour: string]>> = {
  heart: ['m_heart', '#ff6a8a'],
  plus: ['b_plus', '#7cff6a'],
  minus: ['b_minus', '#ff6a5a'],
  wish: ['m_star', '#ffe27a'],
  skill: ['m_star', '#7ce0ff'],
  smoke: ['m_cloud', '#8a8a8a'],
  dust: ['m_cloud', '#d8c8a8'],
  soul: ['m_ghost', '#e8f4ff'],
};

/** A sheet over the town: what people think and say, sums that rise, marks of what went well. */
export class Overlay {
  readonly canvas: HTMLCanvasElement;
  private readonly pen: CanvasRenderingContext2D;
  /**
   * When each effect was first drawn. The weak keys let an effect be forgotten once the game drops
   * it.
   */
  readonly fxT = new WeakMap<object, number>();

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    this.pen = canvas.getContext('2d')!;
  }

  resize(w: number, h: number): void {
    // Assigning a canvas's width or height wipes it and resets the pen even when the value is the
    // same, so it is done only on a real change.
    if (this.canvas.width !== w || this.canvas.height !== h) Object.assign(this.canvas, { width: w, height: h });
  }

  clear(): void {
    const { pen, canvas } = this;
    pen.clearRect(0, 0, canvas.width, canvas.height);
    pen.fillStyle = 'rgba(0,0,0,0.004)'; // A canvas that is empty all over is composed in another way, which flickers.
    pen.fillRect(0, 0, 1, 1);
  }

  draw(ui: UI): void {
    // Clearing comes before the check of the mode, or the last bubbles would stay over the menu
    // and the wardrobe.
    this.clear();
    if (ui.mode === 'menu' || ui.mode === 'wardrobe') return;
    const { renderer, game } = ui;
    // Two scales: k turns camera pixels into canvas pixels, size turns layout pixels into them.
    // With a canvas 2400 wide, a camera of 1200 and a frame of 1600, k is 2 and size is 1.5.
    const k = this.canvas.width / renderer.cam.w;
    const size = this.canvas.width / ui.frame.width;
    const now = performance.now();
    const at = (x: number, y: number, z: number) => {
      const p = renderer.cam.toScreen(x, y, z);
      return { x: p.x * k, y: p.y * k };
    };
    // An id may have a head in the renderer but nobody in the game, and is then skipped. The
    // selected person's bubble floats at 0.77 above the head point instead of 0.42. Speech wins
    // over thought, and the two lean to different sides.
    for (const [id, [x, y, z]] of renderer.heads) {
      const sim = game.dollhome.get(id);
      if (!sim) continue;
      const p = at(x, y, z + 0.42 + (id === game.sel && game.isActive(sim) ? 0.35 : 0));
      if (sim.speech && sim.speech.until > game.t)
        this.bubble(p.x + 20 * size, p.y - 8 * size, sim.speech.icon, size, true);
      else if (sim.thought && sim.thought.until > game.t)
        this.bubble(p.x - 18 * size, p.y - 8 * size, sim.thought.icon, size, false);
    }
    for (const fx of game.fxList) {
      // Age counts from the first drawing, not from creation. After 2.6 seconds an effect is only
      // passed over; it is not taken off the list here.
      const age = (now - (this.fxT.get(fx) ?? this.first(fx, now))) / 1000;
      if (age > 2.6) continue;
      const p = at(fx.x, fx.y, fx.z);
      if (fx.kind === 'sparkle') this.sparkle(p.x, p.y, age, size);
      else if (fx.text)
        this.rising(
          p.x,
          p.y - age * 22 * size,
          fx.text,
          fx.good !== false ? '#b8ff9a' : '#ffb0a0',
          1 - age / 2.6,
          size,
        );
      const mark = shown[fx.kind];
      if (mark) {
        // The icon is gone after 1.8 seconds, though its effect lasts 2.6. Without the floor at 0
        // the value would turn negative, which a canvas ignores, and the icon would come back at
        // full alpha.
        this.pen.globalAlpha = Math.max(0, 1 - age / 1.8);
        paintIcon(
          this.pen,
          mark[0],
          p.x + (fx.text ? -22 * size : 0),
          p.y - age * 22 * size - 6 * size,
          16 * size,
          mark[1],
        );
        this.pen.globalAlpha = 1;
      }
    }
    for (const float of ui.building.work?.floats ?? []) this.money(float, now, size);
  }

  private first(fx: object, now: number): number {
    this.fxT.set(fx, now);
    return now;
  }

  private money({ x, y, text, good, t }: Float, now: number, size: number): void {
    const age = (now - t) / 1000;
    // Sums last 1.6 seconds and climb 34 layout pixels a second.
    if (age < 1.6)
      this.rising(x * size, (y - age * 34) * size, text, good ? '#b8ff9a' : '#ffb0a0', 1 - age / 1.6, size);
  }

  private rising(x: number, y: number, text: string, colour: string, alpha: number, size: number): void {
    const { pen } = this;
    // The factor keeps the text opaque for the first 37.5% of its life, which is 0.6 seconds for a
    // sum, and fades it after that.
    pen.globalAlpha = Math.max(0, Math.min(1, alpha * 1.6));
    pen.font = `bold ${13 * size}px Arial, "Liberation Sans", sans-serif`;
    pen.textAlign = 'center';
    pen.lineWidth = 3.5 * size;
    pen.lineJoin = 'round';
    pen.strokeStyle = 'rgba(10,24,40,0.85)';
    // Outline first, letters over it; the other way round the thick stroke would eat into them.
    pen.strokeText(text, x, y);
    pen.fillStyle = colour;
    pen.fillText(text, x, y);
    pen.globalAlpha = 1;
  }

  private sparkle(x: number, y: number, age: number, size: number): void {
    const { pen } = this;
    // Twelve squares 0.52 radians apart make almost a full circle, which turns and widens with
    // age. The remainder by 3 staggers them over three distances, and the factor 0.8 flattens the
    // ring.
    for (let at = 0; at < 12; at++) {
      const angle = at * 0.52 + age;
      const far = (14 + 34 * age + 5 * (at % 3)) * size;
      pen.globalAlpha = Math.max(0, 1 - age / 1.5);
      pen.fillStyle = at % 2 ? '#fff6a8' : '#a8e8ff';
      const r = (3 - age) * size;
      pen.fillRect(
        x + far * Math.cos(angle) - r / 2,
        y + 20 * size + far * Math.sin(angle) * 0.8 - r / 2,
        Math.max(0.5, r),
        Math.max(0.5, r),
      );
    }
    pen.globalAlpha = 1;
  }

  private bubble(x: number, y: number, icon: string, size: number, isSaid: boolean): void {
    const { pen } = this;
    const r = 15 * size;
    pen.fillStyle = 'rgba(255,255,255,0.94)';
    pen.strokeStyle = 'rgba(30,50,80,0.55)';
    pen.lineWidth = 1.4 * size;
    pen.beginPath();
    if (isSaid) {
      pen.roundRect(x - r, y - r * 0.85, r * 2, r * 1.7, 7 * size);
      pen.moveTo(x - r * 0.7, y + r * 0.7);
      pen.lineTo(x - r * 1.1, y + r * 1.35);
      pen.lineTo(x - r * 0.15, y + r * 0.82);
    } else {
      // An end angle of 7 is more than a full turn, which the canvas draws as a closed ellipse.
      // Each moveTo starts a new part of the path, so no line runs from the cloud to its small
      // circles.
      pen.ellipse(x, y, r, r * 0.9, 0, 0, 7);
      pen.moveTo(x + r, y + r);
      pen.arc(x + r * 0.85, y + r * 1.05, 3 * size, 0, 7);
      pen.moveTo(x + r * 1.25, y + r * 1.4);
      pen.arc(x + r * 1.15, y + r * 1.4, 1.8 * size, 0, 7);
    }
    // Filling after the stroke covers its inner half, along with the line where the tail meets the
    // bubble.
    pen.stroke();
    pen.fill();
    // The first letter of the icon's name picks the tint, so 'm_heart' takes that of m; other
    // letters get the default.
    paintIcon(pen, icon, x, y, 18 * size, tints[icon[0]!] ?? '#3a4a68');
  }
}

/**
 * Declared below the class that reads it, which works because bubble runs only after the module
 * has loaded.
 */
const tints: Readonly<Record<string, string>> = {
  n: '#3a7ac0',
  s: '#7a5ab0',
  w: '#3a8ab0',
  m: '#3a4a68',
  b: '#a84a3a',
};
