import { expect, test, vi } from 'vitest';
import { Renderer, type Texture } from '#lib/gpu/renderer.ts';
import { Groves } from './groves.ts';

test('woods that nobody sees are left out, near ones come first, and far ones have fewer cards', () => {
  const r = new Renderer(document.createElement('canvas'));
  const groves = new Groves(r, { texture: (name) => name as unknown as Texture, tint: () => [1, 1, 1] });
  const tree = (x: number) => ({ x, y: 0, z: 5, s: 1, rot: 0, kind: 'pine' });
  for (const _ of groves.plant([tree(95), tree(5), tree(6), tree(-95), tree(305)]));
  const drawn: [x: number, triangles: number][] = [];
  vi.spyOn(r, 'drawMany').mockImplementation(
    ({ polys }, copies) => drawn.push([copies.numbers[3]!, polys]) && undefined,
  );
  groves.draw(([x]) => x! > 0, [0, 0, 5], 150);
  expect([...new Set(drawn.map(([x]) => x))]).toEqual([5, 95]);
  const trianglesAt = (place: number) => drawn.reduce((sum, [x, polys]) => sum + (x === place ? polys : 0), 0);
  expect(trianglesAt(95)).toBeLessThan(trianglesAt(5));
  drawn.length = 0;
  groves.drawShades([100, 0, 0], 10);
  expect(drawn.map(([x]) => x)).toEqual([95]);
  groves.clear();
  groves.draw(() => true, [0, 0, 0], 999);
  expect(drawn).toHaveLength(1);
  r.dispose();
});
