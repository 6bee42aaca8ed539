/*
 * Paints car instruments on a flat canvas. A scale says where the figures start, end and divide.
 * The round painter turns a value on that scale into an angle and draws the red arc, the fine
 * marks, then the long marks with their figures. The panel painter lays a 512 by 256 ground and
 * sets the dials of a cockpit on it, with ready scales for engine and road speed and a plain
 * three-mark face for other kinds.
 */
import type { Car } from '../cars/catalogue.ts';
import type { Dial } from '../cars/cockpit.ts';
import type { CarSpec } from '../cars/specs.ts';
import type { Pen } from '../pictures/tex.ts';

export interface GaugeScale {
  min: number;
  max: number;
  step: number;
  sub: number;
  red?: number;
}

/** How a gauge of a car is divided. */
export function scaleOf(kind: string, { red, top }: { red: number; top: number }, units = 'kmh'): GaugeScale {
  if (kind === 'speed') {
    // The end lies at least 12 units above the top speed: 250 gives 250 / 20 + 0.6 = 13.1, rounded
    // up to 14, so 280 with a figure at each 40.
    const max = Math.ceil((units === 'mph' ? top * 0.6214 : top) / 20 + 0.6) * 20;
    return max > 200 ? { min: 0, max, step: 40, sub: 20 } : { min: 0, max, step: 20, sub: 10 };
  }
  // Counted in thousands, with at least half a thousand of red beyond the line: 6500 ends at 7.
  if (kind === 'rpm') return { min: 0, max: Math.ceil(red / 1000 + 0.5), step: 1, sub: 0.5, red: red / 1000 };
  if (kind === 'boost') return { min: -1, max: 1.5, step: 1, sub: 0.5 };
  if (kind === 'clockH' || kind === 'clockM') return { min: 0, max: 1, step: 1 / 12, sub: 1 / 60 };
  return { min: 0, max: 1, step: 1, sub: 0.5 };
}
export const scalesOf = ({ red }: CarSpec, car: Car, units: string) => ({
  rpm: scaleOf('rpm', { red, top: 0 }),
  speed: scaleOf('speed', { red, top: Math.round(car.vmax * 3.6) }, units),
});

/** A round gauge from lower left over the top to lower right. */
export function paintDial(
  pen: Pen,
  x: number,
  y: number,
  r: number,
  { min, max, step, sub, red }: GaugeScale,
  { ink = '#e8e8e0', size = r * 0.2 } = {},
): void {
  // Runs from -225 to 45 degrees. Canvas y points down, so this goes clockwise, and the middle
  // value lands at -90, the top.
  const angle = (value: number) => ((-225 + (270 * (value - min)) / (max - min)) * Math.PI) / 180;
  const tick = (value: number, length: number, width: number, colour: string) => {
    const a = angle(value);
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.beginPath();
    pen.moveTo(x + Math.cos(a) * r * 0.94, y + Math.sin(a) * r * 0.94);
    pen.lineTo(x + Math.cos(a) * r * (0.94 - length), y + Math.sin(a) * r * (0.94 - length));
    pen.stroke();
  };
  if (red !== undefined) {
    pen.strokeStyle = '#d8321e';
    pen.lineWidth = r * 0.07;
    pen.beginPath();
    pen.arc(x, y, r * 0.9, angle(red), angle(max));
    pen.stroke();
  }
  // The small slack keeps the last mark when adding fractions again and again ends a hair above
  // max.
  for (let value = min; value <= max + 1e-6; value += sub) tick(value, 0.08, r * 0.016, ink);
  pen.fillStyle = ink;
  pen.font = `700 ${size}px Arial`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  for (let value = min; value <= max + 1e-6; value += step) {
    tick(value, 0.15, r * 0.03, red !== undefined && value >= red ? '#ff5a3c' : ink);
    const a = angle(value);
    pen.fillText(String(Math.round(value)), x + Math.cos(a) * r * 0.62, y + Math.sin(a) * r * 0.62);
  }
}

export function paintGauge(
  pen: Pen,
  { year, make }: Car,
  dials: readonly Dial[],
  scales: Readonly<Record<'rpm' | 'speed', GaugeScale>>,
): void {
  const isOld = year < 1976;
  pen.fillStyle = isOld ? '#23211e' : '#0e1012';
  pen.fillRect(0, 0, 512, 256);
  for (const { kind, x, y, r } of dials) {
    pen.fillStyle = isOld ? '#efe8d4' : '#16191c';
    pen.beginPath();
    // Seven radians is more than a whole turn, so the circle closes.
    pen.arc(x, y, r, 0, 7);
    pen.fill();
    pen.strokeStyle = isOld ? '#b8bcc0' : '#3a3e42';
    pen.lineWidth = 3;
    pen.stroke();
    const ink = isOld ? '#1c1a18' : year > 1988 ? '#f0a040' : '#e8e8e0';
    if (kind === 'rpm' || kind === 'speed') {
      paintDial(pen, x, y, r, scales[kind], { ink });
      pen.font = `700 ${r * 0.11}px Arial`;
      // Relies on the centring and the ink that paintDial leaves set on the pen.
      pen.fillText(kind === 'rpm' ? '×1000' : make.toUpperCase(), x, y + r * 0.42, r);
    } else {
      pen.fillStyle = ink;
      pen.font = `700 ${r * 0.3}px Arial`;
      pen.textAlign = 'center';
      pen.fillText(kind === 'fuel' ? 'Б' : 't°', x, y + r * 0.45);
      for (const a of [-2.62, -1.57, -0.52])
        pen.fillRect(x + Math.cos(a) * r * 0.8 - 2, y + Math.sin(a) * r * 0.8 - 2, 4, 4);
    }
  }
}
