/*
 * Four canvas animations stand in one table, where a stage pairs its metric, caption and duration
 * with a factory. Calling `begin` returns a painter, which draws one frame from the share of the
 * stage that has passed and the seconds. State between frames lives in the factory's closure: the
 * fractal keeps its finished rows and the disk its arm position, so a new run needs a new `begin`.
 * The torus is computed from `seconds` alone, while the blits build upon the pixels already on the
 * canvas.
 */
import type { Metric } from './results.ts';

export type StageKey = 'cpu' | '2d' | '3d' | 'disk';

/** Draws a moment of a stage; `share` runs from 0 to 1. */
type Painter = (context: CanvasRenderingContext2D, share: number, seconds: number) => void;

interface Stage {
  metric: Metric;
  caption: string;
  duration: number;
  /** Begins anew: a painter may keep what it has drawn. */
  begin(): Painter;
}

/** A fractal that is really worked out, as many rows as there is time for. */
function beginFractal(): Painter {
  let row = 0;
  let image: ImageData | undefined;
  return (context, share) => {
    const { width, height } = context.canvas;
    image ??= new ImageData(width, height);
    // A 32-bit view of the same buffer lets one write set all four channels of a pixel.
    const pixels = new Uint32Array(image.data.buffer);
    // `row` is not reset here, so a frame adds only the rows due since the last one. With height
    // 192 and share 0.5 the loop stops before row 96; the minimum guards against a share above 1.
    for (const end = Math.min(height, Math.ceil(share * height)); row < end; row++) {
      for (let column = 0; column < width; column++) {
        // The picture spans -0.79 to -0.70 on the real axis and 0.125 to 0.181 on the imaginary
        // one.
        const [cx, cy] = [(column / width) * 0.09 - 0.79, (row / height) * 0.056 + 0.125];
        let [x, y, steps] = [0, 0, 0];
        // A point has escaped once its distance from zero reaches 2; those still inside after 160
        // steps are painted black.
        while (x * x + y * y < 4 && steps < 160) {
          [x, y] = [x * x - y * y + cx, 2 * x * y + cy];
          steps++;
        }
        const hue = steps / 160;
        // The cosine keeps the channel between 1 and 255, so it cannot spill into its neighbour
        // when shifted.
        const part = (phase: number) => Math.floor(128 + 127 * Math.cos(6.283 * (hue * 2.2 + phase)));
        // On a little-endian machine the lowest byte is red and the highest alpha. `255 << 24` is
        // negative as a signed number, hence the final `>>> 0`.
        pixels[row * width + column] =
          steps === 160 ? 0xff000000 : ((255 << 24) | (part(0.15) << 16) | (part(0.4) << 8) | part(0.65)) >>> 0;
      }
    }
    context.putImageData(image, 0, 0);
  };
}

/** Rectangles, lines and copies of copies, as fast as they come. */
function beginBlits(): Painter {
  return (context) => {
    const { canvas } = context;
    const { width, height } = canvas;
    const at = (size: number) => Math.floor(Math.random() * size);
    for (let blit = 0; blit < 14; blit++) {
      context.fillStyle = `hsl(${at(360)} 90% ${35 + at(35)}%)`;
      // Starting up to 20 pixels outside lets rectangles be cut by the left and top edges too.
      context.fillRect(at(width) - 20, at(height) - 20, 12 + at(70), 8 + at(40));
    }
    for (let copy = 0; copy < 6; copy++) {
      const [w, h] = [40 + at(80), 30 + at(50)];
      // The canvas is its own source, so a copy can contain earlier copies from the same frame.
      context.drawImage(canvas, at(width - w), at(height - h), w, h, at(width) - 30, at(height) - 20, w, h);
    }
    context.strokeStyle = '#fff';
    context.strokeRect(at(width) + 0.5, at(height) + 0.5, at(90), at(60));
  };
}

/** A torus of lit facets, the far ones first. */
function beginTorus(): Painter {
  const [around, across] = [34, 16];
  return (context, _, seconds) => {
    const { width, height } = context.canvas;
    context.fillStyle = '#001030';
    context.fillRect(0, 0, width, height);
    const [yaw, pitch] = [seconds * 2.1, seconds * 1.4 + 0.6];
    // Places a point on the tube, then turns it by yaw and by pitch. `u = around` lands where `u =
    // 0` does, so neighbours can be taken as `u + 1` without wrapping.
    const pointAt = (u: number, v: number): [number, number, number] => {
      const [a, b] = [(u / around) * 6.28319, (v / across) * 6.28319];
      const radius = 1.35 + 0.58 * Math.cos(b);
      const [x, y, z] = [radius * Math.cos(a), radius * Math.sin(a), 0.58 * Math.sin(b)];
      const [x1, z1] = [x * Math.cos(yaw) - z * Math.sin(yaw), x * Math.sin(yaw) + z * Math.cos(yaw)];
      return [x1, y * Math.cos(pitch) - z1 * Math.sin(pitch), y * Math.sin(pitch) + z1 * Math.cos(pitch)];
    };
    const facets: { depth: number; points: [number, number][]; colour: string }[] = [];
    for (let u = 0; u < around; u++) {
      for (let v = 0; v < across; v++) {
        const corners = [pointAt(u, v), pointAt(u + 1, v), pointAt(u + 1, v + 1), pointAt(u, v + 1)] as const;
        const [a, b, , d] = corners;
        const [ux, uy, uz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
        const [vx, vy, vz] = [d[0] - a[0], d[1] - a[1], d[2] - a[2]];
        const normal = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx] as const;
        const long = Math.hypot(...normal) || 1;
        // Smaller `z` is nearer the viewer, so normals with negative `z` are lit; the rest stop at
        // 0 and keep 14% lightness.
        const light = Math.max(0, (-normal[2] * 0.8 - normal[1] * 0.5 - normal[0] * 0.3) / long);
        facets.push({
          depth: corners.reduce((sum, [, , z]) => sum + z, 0),
          points: corners.map(([x, y, z]) => {
            // `z` stays within about 1.93 of zero, so the divisor cannot reach 0. At height 192, a
            // point with `z` 0 is scaled by 48.
            const scale = (height * 1.25) / (z + 5);
            return [width / 2 + x * scale, height / 2 + y * scale];
          }),
          colour: `hsl(${(u % 2) * 30 + 20} 85% ${Math.round(14 + light * 62)}%)`,
        });
      }
    }
    // There is no depth buffer: nearer facets must be painted later to cover the far ones.
    facets.sort((a, b) => b.depth - a.depth);
    for (const { points, colour } of facets) {
      context.fillStyle = context.strokeStyle = colour;
      context.beginPath();
      for (const point of points) context.lineTo(...point);
      context.closePath();
      context.fill();
      // The outline in the fill's colour closes the thin seams between neighbouring facets.
      context.stroke();
    }
  };
}

/** A platter with its arm, and the blocks that have been read. */
function beginDisk(): Painter {
  let head = 0.5;
  return (context, share, seconds) => {
    const { width, height } = context.canvas;
    const [cx, cy, radius] = [height * 0.5, height * 0.5, height * 0.42];
    context.fillStyle = '#202428';
    context.fillRect(0, 0, width, height);
    // The first and last stops share one colour, so the turning gradient shows no seam.
    const shine = context.createConicGradient(seconds * 26, cx, cy);
    for (const [at, light] of [
      [0, 225],
      [0.12, 120],
      [0.5, 200],
      [0.62, 110],
      [1, 225],
    ] as const) {
      shine.addColorStop(at, `rgb(${light} ${light} ${light + 10})`);
    }
    context.fillStyle = shine;
    context.beginPath();
    // An end angle of 7 exceeds a full turn, which gives a whole circle.
    context.arc(cx, cy, radius, 0, 7);
    context.fill();
    context.fillStyle = '#50565c';
    context.beginPath();
    context.arc(cx, cy, radius * 0.24, 0, 7);
    context.fill();
    // The arm goes half of the remaining way per frame: from 0.5 towards 0.95 it reaches 0.725.
    head += (0.35 + 0.6 * Math.abs(Math.sin(seconds * 11)) - head) * 0.5;
    const [px, py] = [cx + radius * 1.3, cy + radius * 0.9];
    context.strokeStyle = '#e0c060';
    context.lineWidth = 6;
    context.beginPath();
    context.moveTo(px, py);
    context.lineTo(cx + radius * head * 0.75, cy + radius * head * 0.3);
    context.stroke();
    context.lineWidth = 1;
    const [columns, rows] = [10, 12];
    // Share 0.5 gives 60, so blocks 0 to 59 are green.
    const done = share * columns * rows;
    for (let block = 0; block < columns * rows; block++) {
      context.fillStyle = block < done ? '#30d060' : '#38404c';
      const x = height + 26 + (block % columns) * 9;
      context.fillRect(x, 18 + Math.floor(block / columns) * 13, 7, 11);
    }
  };
}

export const stages: Readonly<Record<StageKey, Stage>> = {
  cpu: { metric: 'cpuInt', caption: 'CPU / FPU SIMD FRACTAL', duration: 1300, begin: beginFractal },
  '2d': { metric: 'video2d', caption: '2D PLANAR BITBLT TORTURE', duration: 1300, begin: beginBlits },
  '3d': { metric: 'video3d', caption: '3D PRISM3D TORUS', duration: 1500, begin: beginTorus },
  disk: { metric: 'diskIo', caption: 'DISK CACHED I/O', duration: 1200, begin: beginDisk },
};
/**
 * Keeps the order of the table, which is also the order of the buttons in the window.
 */
export const stageKeys = Object.keys(stages) as StageKey[];
