/** A small thing that lives for a moment. */
export interface Pop {
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** Seconds that it has lived, and will live. */
  t: number;
  seconds: number;
  colour: string;
  size: number;
  gravity: number;
  /** How much of its speed is left after a second. */
  drag: number;
  /** What it is drawn as: a text, a square or a disc. */
  text?: string;
  isRound?: boolean;
  /** Where it flies in the end. */
  to?: { x: number; y: number };
  /** Happens when it has come there. */
  arrive?(): void;
}

export interface PuffOptions extends Partial<Pop> {
  speed?: number;
  /** How far from the point they begin. */
  spread?: number;
}

interface Options {
  most?: number;
  /** Decoration may use any chance; a test hands in its own. */
  random?: () => number;
  font?: string;
}

const resting: Pick<Pop, 'vx' | 'vy' | 't' | 'gravity' | 'drag'> = { vx: 0, vy: 0, t: 0, gravity: 0, drag: 1 };

/** Sums that rise, dust, sparks and coins that fly into the purse. When there are too many, the oldest go first. */
export class Pops {
  list: Pop[] = [];
  private readonly most: number;
  private readonly random: () => number;
  private readonly font: string;

  constructor({ most = 700, random = Math.random, font = 'bold {size}px Verdana, sans-serif' }: Options = {}) {
    this.most = most;
    this.random = random;
    this.font = font;
  }

  add(pop: Pop): Pop {
    this.list.push(pop);
    if (this.list.length > this.most) this.list.shift();
    return pop;
  }

  /** A word or a sum that rises and fades. */
  text(text: string, x: number, y: number, options: Partial<Pop> = {}): Pop {
    return this.add({ ...resting, x, y, vy: -22, seconds: 1.6, colour: '#fff', size: 12, text, ...options });
  }

  puff(x: number, y: number, count: number, { speed = 40, spread = 0, ...options }: PuffOptions = {}): void {
    const { random } = this;
    for (let each = 0; each < count; each++) {
      const angle = random() * Math.PI * 2;
      const fast = speed * (0.3 + random() * 0.7);
      this.add({
        ...resting,
        x: x + (random() - 0.5) * spread,
        y: y + (random() - 0.5) * spread,
        colour: '#fff',
        ...options,
        vx: Math.cos(angle) * fast + (options.vx ?? 0),
        vy: Math.sin(angle) * fast + (options.vy ?? 0),
        size: (options.size ?? 3) * (0.7 + random() * 0.6),
        seconds: (options.seconds ?? 0.7) * (0.6 + random() * 0.6),
      });
    }
  }

  /** Something that flies from one point to another and is received there. */
  coin(x: number, y: number, to: { x: number; y: number }, options: Partial<Pop> = {}): Pop {
    return this.add({ ...resting, x, y, to, seconds: 0.6, colour: '#ffd040', size: 4, isRound: true, ...options });
  }

  step(seconds: number): void {
    const ended: Pop[] = [];
    for (const pop of this.list) {
      const left = pop.seconds - pop.t;
      pop.t += seconds;
      if (pop.t >= pop.seconds) {
        ended.push(pop);
        continue;
      }
      if (pop.to) {
        const share = Math.min(1, (seconds / left) * 1.6); // It arrives ever faster.
        pop.x += (pop.to.x - pop.x) * share;
        pop.y += (pop.to.y - pop.y) * share;
        continue;
      }
      const kept = pop.drag ** seconds;
      pop.vy += pop.gravity * seconds;
      pop.vx *= kept;
      pop.vy *= kept;
      pop.x += pop.vx * seconds;
      pop.y += pop.vy * seconds;
    }
    if (ended.length === 0) return;
    this.list = this.list.filter((pop) => pop.t < pop.seconds);
    for (const pop of ended) pop.arrive?.();
  }

  draw(pen: CanvasRenderingContext2D): void {
    pen.save();
    pen.textAlign = 'center';
    for (const { x, y, t, seconds, colour, size, text, isRound } of this.list) {
      pen.globalAlpha = Math.min(1, (1 - t / seconds) * 2);
      pen.fillStyle = colour;
      if (text !== undefined) {
        pen.font = this.font.replace('{size}', String(size));
        pen.strokeStyle = 'rgba(0,0,0,0.8)';
        pen.lineWidth = 3;
        pen.strokeText(text, x, y);
        pen.fillText(text, x, y);
      } else if (isRound) {
        pen.beginPath();
        pen.arc(x, y, size, 0, Math.PI * 2);
        pen.fill();
      } else pen.fillRect(x - size / 2, y - size / 2, size, size);
    }
    pen.restore();
  }
}
