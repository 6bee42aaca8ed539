// What falls and floats before the picture.
import type { Place } from '#lib/cells.ts';
import { H, hash2, W } from '../rules/core.ts';
import type { Area } from '../rules/types.ts';
import { ACROSS, DOWN } from './ground.ts';
import { oval, type Pen } from './shapes.ts';

/** Rain in the marsh, ash over the burnt town, midges over the heath. */
export function drawWeather(c: Pen, { id, def }: Area, camera: Place, t: number): void {
  const [ox, oy] = [(camera.x - camera.y) * ACROSS, (camera.x + camera.y) * DOWN];
  const spread = (value: number, size: number) => ((value % size) + size) % size;
  if (id === 'marsh' || id === 'stonyfield') {
    c.strokeStyle = 'rgba(170,190,220,.2)';
    c.lineWidth = 1;
    c.beginPath();
    for (let drop = 0; drop < 90; drop++) {
      const x = spread(hash2(drop, 1, 1) * W - ox - t * 110, W);
      const y = spread(hash2(drop, 2, 1) * H - oy + t * (620 + (drop % 5) * 40), H);
      c.moveTo(x, y);
      c.lineTo(x - 3, y + 15);
    }
    c.stroke();
  } else if (id === 'harrowmere' || def.theme === 'wild' || def.theme === 'town') {
    const isAsh = id === 'harrowmere' || id === 'burial';
    for (let mote = 0; mote < 26; mote++) {
      const x = spread(hash2(mote, 1, 2) * W - ox + Math.sin(t * 0.7 + mote) * 26, W);
      const y = spread(hash2(mote, 2, 2) * H - oy + (isAsh ? t * 22 : Math.cos(t * 0.9 + mote * 2) * 20), H);
      const shine = isAsh ? 0.35 : 0.3 + 0.3 * Math.sin(t * 2 + mote * 1.7);
      oval(c, isAsh ? `rgba(200,190,180,${shine})` : `rgba(220,230,140,${Math.max(0, shine)})`, x, y, 1.3);
    }
  }
}
