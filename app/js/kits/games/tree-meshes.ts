import type { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { mix } from '#lib/numbers.ts';

interface TreePart {
  texture: string;
  fill(b: Builder): void;
  isShade: boolean;
}

/** How wide a card is at a height, both from 0 to 1: what is nothing but air in its picture is not drawn. */
type Outline = (height: number) => number;
const whole: Outline = () => 1;
const cone: Outline = (height) => 1 - 0.82 * height;
const round: Outline = (height) => (height === 0 || height === 1 ? 0.5 : 1);

const white = [1, 1, 1, 0] as const;
/** Larger cards are cut up, so that lamps light them by their corners: each pixel of a wood would cost too much. */
const largest = 2.2;

/** Cards that cross, lit as if they were round. */
function cards(
  b: Builder,
  count: number,
  [width, height]: readonly [width: number, height: number],
  { from, lean = 0, outline = round }: { from: number; lean?: number; outline?: Outline },
): void {
  for (let card = 0; card < count; card++) {
    b.push(M4.chain(M4.rotY((card * Math.PI) / count), M4.translate(0, from, 0), M4.rotX(lean * (card % 2 ? 1 : -1))));
    b.grid(Math.ceil(width / largest), Math.ceil(height / largest), (u, v) => {
      const aside = (u - 0.5) * outline(v);
      const normal = V3.norm([aside * 2 * mix(0.6, 0.4, v), mix(0.5, 0.9, v), mix(0.2, 0.1, v)]);
      return b.vertex([aside * width, v * height, 0], normal, white, aside + 0.5, v);
    });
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

const part = (texture: string, fill: TreePart['fill']): TreePart => ({ texture, fill, isShade: false });

/** Trunk, crown, and a plain body that throws the shadow. `dead` is the texture of a bush without leaves. */
export function treeMeshes(kind: string, dead = 'snowpine'): readonly TreePart[] {
  if (kind === 'pine' || kind === 'snowpine')
    return [trunk(5, 0.2), part(kind, (b) => cards(b, 3, [4.6, 8], { from: 0.9, outline: cone })), crown(4, 1.3, 3.2)];
  if (kind.includes('bush'))
    return [
      part(kind === 'deadbush' ? dead : 'leaves', (b) =>
        cards(b, 3, [2.7, 1.6], { from: -0.15, lean: 0.16, outline: whole }),
      ),
      crown(0.6, 0.9, 0.6),
    ];
  if (kind === 'birch')
    return [
      trunk(5.4, 0.13, 0xf4f0e8),
      part('leaves', (b) => cards(b, 3, [3.8, 4.4], { from: 2.4 })),
      crown(4.6, 1.4, 1.9),
    ];
  return [
    trunk(4, 0.27),
    part('leaves', (b) => {
      cards(b, 3, [5.8, 5.2], { from: 1.9, lean: 0.1 });
      b.at(0, 3.6, 0, (at) => {
        at.push(M4.rotX(-Math.PI / 2));
        cards(at, 1, [5.2, 5.2], { from: -2.6 });
        at.pop();
      });
    }),
    crown(4.6, 2.1, 2.1),
  ];
}

/** What is left of it from afar, where nobody counts its leaves: two cards, and no trunk under a pine. */
export function farTreeMeshes(kind: string, dead = 'snowpine'): readonly TreePart[] {
  if (kind === 'pine' || kind === 'snowpine')
    return [part(kind, (b) => cards(b, 2, [4.6, 8.6], { from: 0.3, outline: cone }))];
  if (kind === 'birch')
    return [trunk(5.4, 0.13, 0xf4f0e8), part('leaves', (b) => cards(b, 2, [3.8, 4.4], { from: 2.4 }))];
  if (kind.includes('bush')) return treeMeshes(kind, dead).filter(({ isShade }) => !isShade);
  return [trunk(4, 0.27), part('leaves', (b) => cards(b, 2, [5.8, 5.2], { from: 1.9 }))];
}
