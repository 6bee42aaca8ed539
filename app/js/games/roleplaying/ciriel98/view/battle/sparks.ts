/*
 * Keeps a list of short-lived particles and moves and paints them. burst adds grains, and a ring
 * for some kinds; update advances them by the seconds passed and drops the spent ones; draw reads
 * the list without changing it. Time comes only from update, so without it a burst would hang
 * still.
 */
import type { Pen } from '../kit.ts';

interface Spark {
  x: number;
  y: number;
  vx: number;
  vy: number;
  t: number;
  life: number;
  colours: readonly string[];
  /** A ring that grows instead of a grain that flies. */
  ring?: number;
}

/**
 * Speeds are in dots per second. A rise is an extra upward push, and ring is the final radius.
 */
const kinds: Readonly<
  Record<string, { colours: readonly string[]; count: number; speed: number; rise?: number; ring?: number }>
> = {
  blade: { colours: ['#ffffff', '#c8f4e0', '#6ab0a8'], count: 9, speed: 70 },
  blunt: { colours: ['#fff0c0', '#d8a050', '#7c5838'], count: 8, speed: 55 },
  shot: { colours: ['#ffffff', '#ffb040', '#c8402c'], count: 10, speed: 80 },
  force: { colours: ['#e8fff8', '#8ae0d0', '#3c8c94'], count: 12, speed: 60, ring: 26 },
  mind: { colours: ['#f0e0ff', '#b890e0', '#5c4488'], count: 8, speed: 26, ring: 16 },
  shock: { colours: ['#ffffff', '#8ad8ff', '#3c70c8'], count: 12, speed: 90 },
  heal: { colours: ['#f4ffe0', '#8ae08a', '#3c8c54'], count: 10, speed: 16, rise: 34 },
  place: { colours: ['#f0e0c8', '#a89078', '#5c4c44'], count: 16, speed: 60 },
};

/** What flies off when a blow lands. Chance here is the page's own: the fight's must not notice. */
export class Sparks {
  private list: Spark[] = [];

  burst(kind: string, x: number, y: number): void {
    // An unknown kind falls back to blunt, so a new name can't break the drawing.
    const { colours, count, speed, rise = 0, ring } = kinds[kind] ?? kinds.blunt!;
    for (let at = 0; at < count; at++) {
      const angle = Math.random() * 2 * Math.PI;
      // Each grain gets 30 to 100 % of the speed: for a blade, 21 to 70.
      const pace = speed * (0.3 + 0.7 * Math.random());
      const [vx, vy] = [Math.cos(angle) * pace, Math.sin(angle) * pace * 0.8 - rise];
      this.list.push({ x, y, vx, vy, t: 0, life: 0.25 + Math.random() * 0.35, colours });
    }
    if (ring) this.list.push({ x, y, vx: 0, vy: 0, t: 0, life: 0.35, colours, ring });
  }

  update(seconds: number): void {
    for (const one of this.list) {
      one.t += seconds;
      one.x += one.vx * seconds;
      one.y += one.vy * seconds;
      // Grains fall faster with time; a ring has no speed and must stay where it began.
      if (!one.ring) one.vy += 60 * seconds;
    }
    // Dropping at t = life keeps the share in draw below 1.
    this.list = this.list.filter(({ t, life }) => t < life);
  }

  draw(pen: Pen): void {
    for (const { x, y, t, life, colours, ring } of this.list) {
      const share = t / life;
      // Colours follow age: with three of them, a share of 0.5 gives floor(1.5) = 1, the second.
      const colour = colours[Math.min(colours.length - 1, Math.floor(share * colours.length))]!;
      if (ring) {
        pen.globalAlpha = 1 - share;
        pen.strokeStyle = colour;
        pen.lineWidth = 2;
        pen.beginPath();
        // Half-way through its life, a ring of 26 is 13 wide and 7.8 high in radius, and half
        // faded.
        pen.ellipse(x, y, ring * share, ring * share * 0.6, 0, 0, 7);
        pen.stroke();
        pen.globalAlpha = 1;
        continue;
      }
      pen.fillStyle = colour;
      pen.fillRect(Math.round(x), Math.round(y), share < 0.4 ? 2 : 1, share < 0.4 ? 2 : 1);
    }
  }
}
