import { make } from '#shell/controls/make.ts';

const blocks = 24;

/** How many blocks of a meter are lit. */
export const litBlocks = (value: number, most: number): number =>
  Math.max(0, Math.min(blocks, Math.round((value / most) * blocks)));

/** The class of a block, counted from the first one. */
export function blockClass(index: number, lit: number): string {
  if (index >= lit) return 'taskmgr-gauge-block';
  const level = index > 20.4 ? 'lit-crit' : index > 16.8 ? 'lit-warn' : 'lit';
  return `taskmgr-gauge-block ${level}`;
}

/** A meter of blocks with a number below. */
export function createGauge(): { element: HTMLElement; show(value: number, most: number, text: string): void } {
  const rows = Array.from({ length: blocks }, () => make('span', 'taskmgr-gauge-block'));
  const label = make('span', 'taskmgr-gauge-text');
  return {
    element: make('div', 'taskmgr-gauge', make('div', 'taskmgr-gauge-blocks', ...rows), label),
    show(value, most, text) {
      const lit = litBlocks(value, most);
      rows.forEach((row, index) => {
        row.className = blockClass(index, lit);
      });
      label.textContent = text;
    },
  };
}

/** The corners of the line that a row of samples makes. */
export function linePoints(
  samples: readonly number[],
  most: number,
  width: number,
  height: number,
): [number, number][] {
  return samples.map((sample, index) => {
    const value = Math.min(most, Math.max(0, sample));
    return [(index / Math.max(1, samples.length - 1)) * width, height - (value / most) * (height - 2) - 1];
  });
}

const gridStep = 12;

/** Samples over a grid that moves with them. */
export function drawGraph(
  context: CanvasRenderingContext2D,
  samples: readonly number[],
  most: number,
  colour: string,
  shift = 0,
): void {
  const { width, height } = context.canvas;
  context.fillStyle = '#000';
  context.fillRect(0, 0, width, height);
  context.fillStyle = '#008040';
  for (let y = gridStep - 1; y < height; y += gridStep) context.fillRect(0, y, width, 1);
  for (let x = width - (shift % gridStep) - 1; x >= 0; x -= gridStep) context.fillRect(Math.round(x), 0, 1, height);
  if (samples.length < 2) return;
  context.strokeStyle = colour;
  context.lineWidth = 1.4;
  context.beginPath();
  for (const [x, y] of linePoints(samples, most, width, height)) context.lineTo(x, y);
  context.stroke();
}
