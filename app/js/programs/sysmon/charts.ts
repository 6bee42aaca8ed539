/*
 * Paints one series onto a canvas in one of three modes. `drawChart` covers the old picture with
 * the paper colour, adds the scale lines where the mode has them and then passes on to the drawing
 * of that mode. Nothing is kept between calls, so each repaint needs only the series and the
 * canvas at its present size.
 */
import type { ChartMode, Series } from './sysmon.ts';

type Context = CanvasRenderingContext2D;

/** The colours of the theme in use. */
interface Colours {
  paper: string;
  ink: string;
  edge: string;
  grid: string;
}

function coloursOf(canvas: HTMLCanvasElement): Colours {
  // Read anew at each drawing, so a changed theme shows at the next one.
  const style = getComputedStyle(canvas);
  const colour = (name: string) => style.getPropertyValue(name);
  return {
    paper: colour('--field'),
    ink: colour('--selection'),
    edge: colour('--title-end'),
    grid: colour('--face'),
  };
}

/** Values as a filled landscape over a few lines of the scale. */
function drawLine(context: Context, { values, scaleMax }: Series, { ink, edge }: Colours): void {
  const { width, height } = context.canvas;
  // Spreads the values over the full width: of 60, the last has index 59 and lands on the right
  // edge. The lower bound of 1 avoids dividing by zero for a single value.
  const xAt = (index: number) => (index / Math.max(1, values.length - 1)) * width;
  // Two pixels stay free at the top: at height 100, the value 50 of 100 lies at 100 - 0.5 * 98 =
  // 51, and the full scale at 2.
  const yAt = (value: number) => height - (Math.min(value, scaleMax) / scaleMax) * (height - 2);
  context.fillStyle = ink;
  context.beginPath();
  context.moveTo(0, height);
  for (const [index, value] of values.entries()) context.lineTo(xAt(index), yAt(value));
  context.lineTo(width, height);
  context.fill();
  context.strokeStyle = edge;
  // A second path without the bottom corners, so that the edge follows only the values and not the
  // sides of the filled shape.
  context.beginPath();
  for (const [index, value] of values.entries()) context.lineTo(xAt(index), yAt(value));
  context.stroke();
}

/** One bar for the value of now, and a mark at the highest one. */
function drawBar(context: Context, { values, peak, scaleMax }: Series, { ink }: Colours): void {
  const { width, height } = context.canvas;
  // Ten pixels stay free on each side: at width 220, the value 50 of 100 is 100 pixels long.
  const lengthOf = (value: number) => Math.round((Math.min(value, scaleMax) / scaleMax) * (width - 20));
  const [top, tall] = [Math.round(height * 0.3), Math.round(height * 0.4)];
  context.fillStyle = ink;
  context.fillRect(10, top, lengthOf(values.at(-1) ?? 0), tall);
  context.fillStyle = '#ff0000';
  context.fillRect(10 + lengthOf(peak), top - 4, 2, tall + 8);
}

function drawNumber(context: Context, { values }: Series, unit: string): void {
  const ink = getComputedStyle(context.canvas).getPropertyValue('--field-text');
  const { width, height } = context.canvas;
  context.fillStyle = ink;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  // The size goes in steps of 11 up to 44: height 60 gives 22 pixels, height 100 gives 44.
  context.font = `${Math.min(44, Math.floor((height * 0.5) / 11) * 11)}px "Orvane Interface", Arial, sans-serif`;
  context.fillText(`${values.at(-1) ?? 0} ${unit}`, Math.round(width / 2), Math.round(height / 2));
}

export function drawChart(context: Context, series: Series, mode: ChartMode, unit: string): void {
  const { width, height } = context.canvas;
  const colours = coloursOf(context.canvas);
  context.fillStyle = colours.paper;
  context.fillRect(0, 0, width, height);
  if (mode !== 'numeric') {
    context.fillStyle = colours.grid;
    for (let part = 1; part < 4; part++) {
      // Lines at each quarter of the scale, across for the line mode and upright for bars. The bar
      // lines use the same margin of 10 as `drawBar`, or they would not match its lengths.
      if (mode === 'line') context.fillRect(0, Math.round((height * part) / 4), width, 1);
      else context.fillRect(10 + Math.round(((width - 20) * part) / 4), 0, 1, height);
    }
  }
  if (mode === 'line') drawLine(context, series, colours);
  else if (mode === 'bar') drawBar(context, series, colours);
  else drawNumber(context, series, unit);
}
