import { createSurface } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import { MAPS, type MapId } from '../arenas/arenas.ts';
import { Builder } from '../rules/builder.ts';
import { LAVA, SLIME, SOLID } from '../rules/core.ts';

const [width, height] = [160, 100];
const margin = 8;
const plans = new Map<MapId, string>();

/** An arena from above, as an architect would draw it: what is shown until its photograph is there. */
export function planOf(map: MapId): string {
  const known = plans.get(map);
  if (known) return known;
  const { canvas, context } = createSurface(width, height);
  context.fillStyle = '#1a0c08';
  context.fillRect(0, 0, width, height);
  const built = new Builder();
  MAPS[map].build(built);
  // Nobody stands above the highest place: what hangs there is a ceiling, what reaches up there a wall.
  const roof = Math.max(...[...built.spawns, ...built.items].map(({ pos }) => pos[2])) + 70;
  const shown = built.brushes.filter(({ min, contents }) => min[2] < roof && contents & (SOLID | LAVA | SLIME));
  const ends = (axis: 0 | 1) => [
    Math.min(...shown.map(({ min }) => min[axis])),
    Math.max(...shown.map(({ max }) => max[axis])),
  ];
  const [[left, right], [near, far]] = [ends(0), ends(1)] as [[number, number], [number, number]];
  const scale = Math.min((width - 2 * margin) / (right - left), (height - 2 * margin) / (far - near));
  context.translate(width / 2, height / 2);
  context.scale(scale, -scale);
  context.translate(-(left + right) / 2, -(near + far) / 2);
  const lowest = Math.min(...built.spawns.map(({ pos }) => pos[2]));
  for (const { faces, contents, max } of shown.sort((one, other) => one.max[2] - other.max[2])) {
    const share = clamp((max[2] - lowest + 120) / (roof - lowest + 120));
    if (contents & LAVA) context.fillStyle = '#e8641c';
    else if (contents & SLIME) context.fillStyle = '#6c9a2c';
    else if (max[2] > roof) context.fillStyle = '#e0a860';
    else context.fillStyle = `hsl(${16 + 10 * share} ${50 - 10 * share}% ${12 + 26 * share}%)`;
    for (const { verts, n } of faces) {
      if (n[2] < 0.3) continue;
      context.beginPath();
      for (const [x, y] of verts) context.lineTo(x, y);
      context.fill();
    }
  }
  const plan = canvas.toDataURL();
  plans.set(map, plan);
  return plan;
}
