/*
 * Paints the wide picture that surrounds a ring: the sky first, then the layers of the stage from
 * back to front, and at last a band of fog that hides where they meet the ground. Each layer names
 * a painter in a table and carries that painter's settings, read through helpers that supply a
 * usual value. One random generator, seeded from the stage id, is handed to each painter in turn,
 * so the order of layers is part of the result. The work is a generator that pauses after each
 * layer.
 */
import { hashText } from '#lib/hash-text.ts';
import { Rng } from '../rules/core.ts';
import type { Pen } from './floors.ts';
import type { Stage } from './stage-table.ts';

/** A layer names its painter; the rest is for that painter. */
export type Layer = { readonly k: string } & Readonly<Record<string, string | number | boolean | readonly string[]>>;
/**
 * Sizes are in pixels, but most places and heights in a layer are shares of W or H. A painter has
 * to leave transparency and shadow as it found them, since the next layer uses the same pen.
 */
type Painter = (g: Pen, W: number, H: number, rng: Rng, o: Layer) => void;

export const hashStr = hashText;
/**
 * A setting of another type counts as missing: the text '5' gives the usual value, not 5.
 */
const num = (o: Layer, key: string, usual = 0) => (typeof o[key] === 'number' ? o[key] : usual);
const text = (o: Layer, key: string, usual = '#000000') => (typeof o[key] === 'string' ? o[key] : usual);
/** The same colour, seen through. */
const clear = (colour: string) => {
  // Keeps the hue while it fades; fading to transparent black would leave a dark rim. It expects
  // six digits: '#ff8000' becomes '#ff800000'.
  if (colour.startsWith('#')) return `${colour.slice(0, 7)}00`;
  // 'rgba(10,20,30,0.5)' becomes 'rgba(10,20,30,0)'. Text of another form, such as a colour name,
  // comes back unchanged.
  return colour.replace(/rgba?\(([^,]+,[^,]+,[^,)]+).*/, 'rgba($1,0)');
};
const block = (g: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  g.fillStyle = colour;
  g.fillRect(x, y, w, h);
};
const ellipse = (g: Pen, x: number, y: number, rx: number, ry: number, turn = 0) => {
  g.beginPath();
  g.ellipse(x, y, rx, ry, turn, 0, Math.PI * 2);
  g.fill();
};
const line = (g: Pen, colour: string, width: number, points: readonly (readonly [number, number])[]) => {
  g.strokeStyle = colour;
  g.lineWidth = width;
  g.beginPath();
  // On an empty path the first lineTo works as a moveTo, so the first point needs no special case.
  for (const [x, y] of points) g.lineTo(x, y);
  g.stroke();
};
const radial = (g: Pen, x: number, y: number, r: number, colour: string) => {
  const glow = g.createRadialGradient(x, y, 0, x, y, r);
  glow.addColorStop(0, colour);
  glow.addColorStop(1, clear(colour));
  return glow;
};

export const PANO: Readonly<Record<string, Painter>> = {
  skyline(g, W, H, rng, o) {
    const y = num(o, 'y') * H;
    // The step is the width of the house just drawn, so w0 has to be above zero for the loop to
    // end. The last house may run past the right edge, where it is cut off.
    for (let x = 0; x < W; ) {
      const w = num(o, 'w0') + rng.next() * num(o, 'w1');
      const h = (num(o, 'h0') + rng.next() * num(o, 'h1')) * H;
      // The block reaches down to the bottom of the picture, and 2 pixels of its width stay free
      // as a gap to the next house.
      block(g, text(o, 'c'), x, y - h, w - 2, H - y + h);
      // Windows draw random numbers for each place in the grid, so switching them on changes the
      // houses and layers that follow as well.
      if (o.win)
        for (let down = y - h + 6; down < y - 4; down += 7)
          for (let across = x + 4; across < x + w - 6; across += 6)
            if (rng.chance(num(o, 'lit', 0.3)))
              block(g, rng.chance(0.7) ? text(o, 'win') : text(o, 'win2', text(o, 'win')), across, down, 3, 3);
      if (o.spire && rng.chance(0.15)) {
        block(g, text(o, 'c'), x + w / 2 - 2, y - h - 30, 4, 30);
        block(g, '#ff3030', x + w / 2 - 2, y - h - 34, 4, 4);
      }
      x += w;
    }
  },
  sun(g, W, H, rng, o) {
    const [x, y, r] = [num(o, 'x') * W, num(o, 'y') * H, num(o, 'r', 30)];
    // The glow reaches five times the radius of the disc and is clear at its rim, so the square it
    // is filled into doesn't show.
    g.fillStyle = radial(g, x, y, 5 * r, text(o, 'glow', '#ffffff'));
    g.fillRect(x - 5 * r, y - 5 * r, 10 * r, 10 * r);
    g.fillStyle = text(o, 'c', '#ffffff');
    ellipse(g, x, y, r, r);
    if (!o.crater) return;
    g.fillStyle = 'rgba(0,0,0,0.08)';
    for (let spot = 0; spot < 6; spot++)
      ellipse(g, x + rng.range(-r / 2, r / 2), y + rng.range(-r / 2, r / 2), 0.18 * r, 0.18 * r);
  },
  clouds(g, W, H, rng, o) {
    for (let cloud = 0; cloud < num(o, 'n', 12); cloud++) {
      // A cloud 200 wide is kept at 32 or lower: its puffs are 24 high above their middle and
      // shift by up to 5, which leaves 3 pixels to the top.
      const [x, height, w] = [rng.next() * W, rng.range(num(o, 'y0'), num(o, 'y1', 0.4)) * H, rng.range(80, 280)];
      // Whole clouds only: none ends with the picture, and whoever leaves it on one side comes back on the other.
      const y = Math.max(height, 0.12 * w + 8);
      for (let puff = 0; puff < 6; puff++) {
        const [px, py] = [x + puff * 0.15 * w, y + rng.range(-5, 5)];
        // A puff near an edge is drawn again one picture width away. With W 2048 and w 200, a puff
        // at 2030 also appears at -18, while the copy at 4078 is skipped.
        for (const at of [px - W, px, px + W]) {
          if (at < -0.3 * w || at > W + 0.3 * w) continue;
          g.fillStyle = radial(g, at, py, 0.3 * w, text(o, 'c', '#ffffff'));
          ellipse(g, at, py, 0.3 * w, 0.12 * w);
        }
      }
    }
  },
  ridge(g, W, H, rng, o) {
    // Whole numbers of waves fit into the width, so the ridge has the same height at both ends and
    // joins up around the ring.
    const [f0, f1, f2] = [Math.round(rng.range(1, 3)), Math.round(rng.range(3, 7)), Math.round(rng.range(8, 15))];
    g.fillStyle = text(o, 'c');
    g.beginPath();
    g.moveTo(0, H);
    for (let x = 0; x <= W; x += 4) {
      const t = (2 * Math.PI * x) / W;
      // This lies between -0.45 and 1.45, so the ridge can dip below y by nearly half of amp.
      const up = 0.5 * Math.sin(t * f0 + 1) + 0.3 * Math.sin(t * f1) + 0.15 * Math.sin(t * f2 + 2) + 0.5;
      g.lineTo(x, num(o, 'y') * H - up * num(o, 'amp', 0.1) * H);
    }
    g.lineTo(W, H);
    g.fill();
  },
  trees(g, W, H, rng, o) {
    const base = num(o, 'y') * H;
    for (let tree = 0; tree < num(o, 'n', 80); tree++) {
      const x = rng.next() * W;
      const h = (num(o, 'h0', 0.1) + rng.next() * num(o, 'h1', 0.1)) * H;
      g.fillStyle = text(o, 'c');
      if (o.kind === 'palm') {
        g.fillRect(x - 2, base - h, 4, h);
        for (let frond = 0; frond < 6; frond++) {
          // Six steps of 1.05 make about a full turn. Each leaf has its middle 18 from the top of
          // the trunk and is 22 long each way, so it overlaps the trunk.
          const turn = frond * 1.05 + rng.range(0, 0.3);
          ellipse(g, x + Math.cos(turn) * 18, base - h + Math.sin(turn) * 18, 22, 4, turn);
        }
      } else if (o.kind === 'round') {
        // The crown spans 0.15 to 1.05 of h above the ground and so hides the upper half of the
        // trunk.
        g.fillRect(x - 2, base - 0.3 * h, 4, 0.3 * h);
        ellipse(g, x, base - 0.6 * h, 0.35 * h, 0.45 * h);
      } else {
        g.beginPath();
        g.moveTo(x, base - h);
        g.lineTo(x + 0.22 * h, base);
        g.lineTo(x - 0.22 * h, base);
        g.fill();
      }
    }
  },
  pagodas(g, W, H, rng, o) {
    const n = num(o, 'n', 4);
    for (let i = 0; i < n; i++) {
      // Each pagoda stays in the middle of its own slot, so that they don't crowd. With n 4 and W
      // 2048 the first stands between 154 and 358.
      const x = ((i + 0.3 + 0.4 * rng.next()) / n) * W;
      const s = num(o, 's', 60) * rng.range(0.7, 1.2);
      const y = num(o, 'y') * H;
      const tiers = num(o, 'tiers', 4);
      g.fillStyle = text(o, 'c');
      for (let k = 0; k < tiers; k++) {
        // Each tier is narrower by 0.18 of s and sits 0.45 of s higher. The width stays above zero
        // up to k = 6, which limits tiers to seven.
        const w = s * (1.2 - 0.18 * k);
        const base = y - 0.45 * k * s;
        g.fillRect(x - 0.35 * w, base - 0.3 * s, 0.7 * w, 0.3 * s);
        g.beginPath();
        g.moveTo(x - 0.75 * w, base - 0.28 * s);
        g.quadraticCurveTo(x, base - 0.55 * s, x + 0.75 * w, base - 0.28 * s);
        g.lineTo(x + 0.5 * w, base - 0.4 * s);
        g.lineTo(x - 0.5 * w, base - 0.4 * s);
        g.fill();
      }
      g.fillRect(x - 2, y - 0.45 * tiers * s - 0.6 * s, 4, 0.6 * s);
    }
  },
  cranes(g, W, H, rng, o) {
    const base = num(o, 'y') * H;
    for (let crane = 0; crane < num(o, 'n', 5); crane++) {
      const x = rng.next() * W;
      const h = num(o, 'h', 0.3) * H * rng.range(0.7, 1.2);
      const [c, top] = [text(o, 'c'), base - h];
      block(g, c, x - 1, top, 3, h);
      // The arm has length h: a fifth of it lies behind the mast, the rest in front. The cables
      // run from both its ends to a point 20 above the mast.
      block(g, c, x - 0.2 * h, top, h, 3);
      line(g, c, 1, [
        [x + 0.8 * h, top],
        [x, top - 20],
        [x - 0.2 * h, top],
      ]);
      block(g, c, x + 0.5 * h, top, 2, 0.4 * h);
      block(g, '#ff4020', x - 2, top - 24, 4, 4);
    }
  },
  chimneys(g, W, H, rng, o) {
    const base = num(o, 'y') * H;
    for (let stack = 0; stack < num(o, 'n', 6); stack++) {
      const x = rng.next() * W;
      const h = num(o, 'h', 0.3) * H * rng.range(0.6, 1.2);
      const w = rng.range(10, 24);
      const top = base - h;
      block(g, text(o, 'c'), x, top, w, h);
      for (const down of [10, 24]) block(g, '#b02020', x, top + down, w, 4);
      for (let k = 0; k < 8; k++) {
        // Smoke thins from 0.25 to 0.075 while its puffs grow from 10 to 45 and drift up and to
        // the right.
        g.globalAlpha = 0.25 - 0.025 * k;
        g.fillStyle = text(o, 'smoke', '#c0c0c0');
        ellipse(g, x + w / 2 + 10 * k, top - 14 * k, 10 + 5 * k, 10 + 5 * k);
      }
      // Without this the next chimney, and the layers after it, would be painted faint.
      g.globalAlpha = 1;
    }
  },
  neon(g, W, H, rng, o) {
    const cols = (o.cols as readonly string[] | undefined) ?? ['#ff2a8a', '#2af0ff', '#ffd02a', '#8a2aff', '#2aff6a'];
    for (let sign = 0; sign < num(o, 'n', 30); sign++) {
      const [x, y] = [rng.next() * W, rng.range(num(o, 'y0'), num(o, 'y1', 0.6)) * H];
      const [w, h] = [rng.range(10, 50), rng.range(14, 64)];
      const colour = cols[sign % cols.length]!;
      // The blur and its colour must not reach later layers; restore takes them away with the
      // rest.
      g.save();
      g.shadowColor = colour;
      g.shadowBlur = 12;
      g.strokeStyle = colour;
      g.lineWidth = 2;
      g.strokeRect(x, y, w, h);
      for (let bar = 1; bar < 4; bar++) block(g, colour, x + 4, y + (h * bar) / 4 - 1, w - 8, 2);
      g.restore();
    }
  },
  boats(g, W, H, rng, o) {
    for (let boat = 0; boat < num(o, 'n', 6); boat++) {
      const [x, y, s] = [rng.next() * W, num(o, 'y') * H + rng.range(0, 6), rng.range(20, 40)];
      g.fillStyle = text(o, 'hull', '#403020');
      g.beginPath();
      g.moveTo(x - s, y);
      g.lineTo(x + s, y);
      g.lineTo(x + 0.8 * s, y + 0.2 * s);
      g.lineTo(x - 0.8 * s, y + 0.2 * s);
      g.fill();
      if (!o.sail) continue;
      g.fillStyle = text(o, 'sail');
      g.beginPath();
      g.moveTo(x, y);
      g.lineTo(x, y - 1.6 * s);
      g.quadraticCurveTo(x + 0.9 * s, y - 0.9 * s, x + 0.7 * s, y - 0.1 * s);
      g.fill();
      // Seams get shorter towards the top of the mast, from 0.64 of s at the first to 0.16 at the
      // fourth.
      for (let seam = 1; seam < 5; seam++)
        line(g, 'rgba(0,0,0,0.4)', 1, [
          [x, y - 0.32 * s * seam],
          [x + 0.16 * s * (5 - seam), y - 0.3 * s * seam],
        ]);
    }
  },
  water(g, W, H, rng, o) {
    const y = num(o, 'y') * H;
    const depth = g.createLinearGradient(0, y, 0, H);
    depth.addColorStop(0, text(o, 'c1'));
    depth.addColorStop(1, text(o, 'c2'));
    g.fillStyle = depth;
    g.fillRect(0, y, W, H - y);
    for (let glint = 0; glint < 400; glint++)
      block(
        g,
        text(o, 'glint', 'rgba(255,255,255,0.3)'),
        rng.next() * W,
        y + rng.next() * (H - y),
        rng.range(6, 20),
        1,
      );
  },
  // Takes no random numbers, so adding or removing this layer leaves the others as they were.
  aurora(g, W, H) {
    for (let k = 0; k < 3; k++) {
      const points: [number, number][] = [];
      for (let x = 0; x <= W; x += 8)
        points.push([x, H * (0.18 + 0.08 * k) + 30 * Math.sin(0.006 * x + 2 * k) + 10 * Math.sin(0.02 * x)]);
      line(g, k === 1 ? 'rgba(120,255,180,0.28)' : 'rgba(80,220,255,0.2)', 40 - 8 * k, points);
    }
  },
  arches(g, W, H, _rng, o) {
    const n = num(o, 'n', 10);
    const [y, h] = [num(o, 'y') * H, num(o, 'h', 0.2) * H];
    for (let i = 0; i < n; i++) {
      const x = ((i + 0.5) / n) * W;
      const c = text(o, 'c');
      block(g, c, x - 30, y - h, 14, h);
      block(g, c, x + 16, y - h, 14, h);
      g.fillStyle = c;
      g.beginPath();
      // The outer arc goes over the top to the right, the inner one comes back to the left, and
      // the fill between them is a band 14 thick, as wide as the two pillars it stands on.
      g.arc(x, y - h, 30, Math.PI, 0);
      g.arc(x, y - h, 16, 0, Math.PI, true);
      g.fill();
      if (!o.statue) continue;
      block(g, c, x - 6, y - 1.9 * h, 12, 0.5 * h);
      ellipse(g, x, y - 1.95 * h, 9, 9);
    }
  },
};

/** From the zenith to the horizon. */
function paintSky(g: Pen, W: number, H: number, sky: readonly string[]): void {
  const fade = g.createLinearGradient(0, 0, 0, H);
  sky.forEach((colour, at) => {
    // The last colour is reached at 0.85 of the height and holds below. Three colours land at 0,
    // 0.425 and 0.85; a single one lands at 0, as the divisor is at least 1.
    fade.addColorStop((at / Math.max(1, sky.length - 1)) * 0.85, colour);
  });
  g.fillStyle = fade;
  g.fillRect(0, 0, W, H);
}

export const PANO_W = 2048;
export const PANO_H = 512;

/**
 * A ready CSS colour wins. Otherwise the parts, from 0 to 1, are scaled: 0.5, 0.6, 1 gives
 * rgb(128,153,255).
 */
export const fogText = ({ fogCss, fog }: Pick<Stage, 'fogCss' | 'fog'>): string =>
  fogCss ?? `rgb(${fog.map((part) => Math.round(part * 255)).join(',')})`;

/** The picture all around a ring, layer after layer: a step for each. */
export function* paintPano(st: Stage, canvas: HTMLCanvasElement): Generator<undefined, HTMLCanvasElement> {
  Object.assign(canvas, { width: PANO_W, height: PANO_H });
  const g = canvas.getContext('2d')!;
  const rng = new Rng(hashStr(`${st.id}:pano`));
  paintSky(g, PANO_W, PANO_H, st.sky);
  for (const layer of st.pano) {
    // A layer whose painter isn't in the table draws nothing but still takes a step.
    PANO[layer.k]?.(g, PANO_W, PANO_H, rng, layer);
    // Lets the caller spread the work. The canvas is complete once the generator is done, and
    // comes as its return value, which a for...of loop doesn't hand out.
    yield;
  }
  // The fog starts 20 pixels above the horizon and is solid after 35% of the way down. With a
  // horizon of 0.6 that is from 287 to about 366.
  const from = PANO_H * st.horizon - 20;
  const colour = fogText(st);
  const band = g.createLinearGradient(0, from, 0, PANO_H);
  band.addColorStop(0, clear(colour));
  band.addColorStop(0.35, colour);
  band.addColorStop(1, colour);
  g.fillStyle = band;
  g.fillRect(0, from, PANO_W, PANO_H - from);
  return canvas;
}
