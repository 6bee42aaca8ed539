import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';

interface TreePart {
  texture: string;
  fill(b: Builder): void;
  isShade: boolean;
}

/** Cards that cross, lit as if they were round. */
function cards(b: Builder, count: number, width: number, from: number, height: number, lean = 0): void {
  for (let card = 0; card < count; card++) {
    b.push(M4.chain(M4.rotY((card * Math.PI) / count), M4.translate(0, from, 0), M4.rotX(lean * (card % 2 ? 1 : -1))));
    const half = width / 2;
    const normals = [
      [-0.6, 0.5, 0.2],
      [0.6, 0.5, 0.2],
      [0.4, 0.9, 0.1],
      [-0.4, 0.9, 0.1],
    ];
    b.quad([-half, 0, 0], [half, 0, 0], [half, height, 0], [-half, height, 0], 0xffffff, null, normals);
    b.pop();
  }
}

const trunk = (height: number, r: number, colour = 0xb8a890): TreePart => ({
  texture: 'bark',
  isShade: false,
  fill: (b) => b.prism(6, r, r, 0, r * 0.55, r * 0.55, height, colour),
});

const crown = (y: number, r: number, h: number): TreePart => ({
  texture: 'bark',
  isShade: true,
  fill: (b) => b.at(0, y, 0, (at) => at.ellipsoid(r, h, r, 7, 5, 0x404040)),
});

/** Trunk, crown, and a plain body that throws the shadow. `dead` is the texture of a bush without leaves. */
export function treeMeshes(kind: string, dead = 'snowpine'): readonly TreePart[] {
  const part = (texture: string, fill: TreePart['fill']): TreePart => ({ texture, fill, isShade: false });
  if (kind === 'pine' || kind === 'snowpine') {
    return [trunk(5, 0.2), part(kind, (b) => cards(b, 3, 4.6, 0.9, 8)), crown(4, 1.3, 3.2)];
  }
  if (kind.includes('bush'))
    return [
      part(kind === 'deadbush' ? dead : 'leaves', (b) => cards(b, 3, 2.7, -0.15, 1.6, 0.16)),
      crown(0.6, 0.9, 0.6),
    ];
  if (kind === 'birch')
    return [trunk(5.4, 0.13, 0xf4f0e8), part('leaves', (b) => cards(b, 3, 3.8, 2.4, 4.4)), crown(4.6, 1.4, 1.9)];
  return [
    trunk(4, 0.27),
    part('leaves', (b) => {
      cards(b, 3, 5.8, 1.9, 5.2, 0.1);
      b.at(0, 3.6, 0, (at) => {
        at.push(M4.rotX(-Math.PI / 2));
        cards(at, 1, 5.2, -2.6, 5.2);
        at.pop();
      });
    }),
    crown(4.6, 2.1, 2.1),
  ];
}
