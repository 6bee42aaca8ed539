// Metal that has stood outside: what the mechanic's guns are made of.
//   export const GrennikArt = artOf({ … }, { … }, [], MetalArt);       // now `T('metal')` is there
import { specks } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { artOf } from './art.ts';

/** Light, since the colours of the guns lie over it. */
const metal: TexturePainter = (pen, w, h) => {
  const g = rand(131);
  pen.fillStyle = '#d6d4ce';
  pen.fillRect(0, 0, w, h);
  for (let line = 0; line < 160; line++) {
    pen.fillStyle = g() < 0.5 ? `rgba(255, 255, 250, ${0.05 + 0.1 * g()})` : `rgba(60, 62, 66, ${0.04 + 0.08 * g()})`;
    pen.fillRect(0, g() * h, w, 1 + 2 * g());
  }
  for (let spot = 0; spot < 26; spot++) {
    const [x, y, radius] = [g() * w, g() * h, (0.02 + 0.07 * g()) * w];
    const fill = pen.createRadialGradient(x, y, 0, x, y, radius);
    fill.addColorStop(0, g() < 0.4 ? 'rgba(150, 84, 44, 0.4)' : 'rgba(50, 48, 46, 0.3)');
    fill.addColorStop(1, 'rgba(90, 70, 56, 0)');
    pen.fillStyle = fill;
    pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }
  pen.lineWidth = 1;
  for (let scratch = 0; scratch < 34; scratch++) {
    const [x, y] = [g() * w, g() * h];
    pen.strokeStyle = g() < 0.7 ? 'rgba(255, 255, 255, 0.5)' : 'rgba(40, 40, 42, 0.4)';
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + 34 * (g() - 0.5), y + 12 * (g() - 0.5));
    pen.stroke();
  }
  specks(pen, w, h, g, { count: 1800, alpha: 0.14 });
};

export const MetalArt = artOf({ metal }, {}, ['metal']);
