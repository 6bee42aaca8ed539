/*
 * Builds the object in a figure's hand and works out the point at its front end. Each kind is a
 * branch of the constructor that places parts by their distance from the hand along one aiming
 * line, where negative distances lie behind the hand. The staff and the neck of the flask stand
 * upright instead and take only the position of the hand.
 */
import { hex } from '#lib/pixels.ts';
import type { Held } from './figures.ts';
import type { Material, Vector } from './model.ts';
import { hang, Sculptor } from './sculptor.ts';

const steel: Material = { c: hex('#9aa2b0'), shine: 0.5 };
const gunmetal: Material = { c: hex('#4a4e58'), shine: 0.35 };

/** What a figure holds in its hand. */
export class HeldWeapon {
  readonly parts = new Sculptor();
  readonly muzzle: Vector;

  /** Weapons point where the forearm points, at least a little forward. */
  constructor(held: Held, hand: Vector, swing: number) {
    // The angle counts from straight down, so 0.5 is about 29° forward, and an arm that hangs or
    // swings back still holds the weapon that far out.
    const aim = Math.max(swing, 0.5);
    const ahead = (length: number): Vector => hang(hand, length, aim, 0);
    const muzzle = { pistol: 5.5, rifle: 13, chaingun: 14, launcher: 12, flask: 3, staff: 12 }[held];
    this.muzzle = ahead(muzzle);
    if (held === 'pistol') {
      this.parts.cap(ahead(0), ahead(5), 0.95, gunmetal);
    } else if (held === 'rifle') {
      this.parts.cap(ahead(-5), ahead(-1), 1.5, hex('#6a4222'), 1.2);
      this.parts.cap(ahead(-1), ahead(6), 1.5, gunmetal);
      this.parts.cap(ahead(6), ahead(12.5), 0.8, gunmetal);
      // Lowered along z and given no rotation, so it stays upright however the barrel is tilted.
      this.parts.box([ahead(2.5)[0], ahead(2.5)[1], ahead(2.5)[2] - 2.6], [0.8, 1, 2.4], gunmetal);
    } else if (held === 'chaingun') {
      this.parts.cap(ahead(-3), ahead(4), 2.8, gunmetal);
      for (const [x, z] of [
        [-1.3, 0],
        [1.3, 0],
        [0, 1.3],
        [0, -1.3],
      ] as const) {
        // The offsets run along x and z, not across the aim, so the upper and lower barrels draw
        // together as the aim drops.
        const [x0, y0, z0] = ahead(4);
        const [x1, y1, z1] = ahead(13);
        this.parts.cap([x0 + x, y0, z0 + z], [x1 + x, y1, z1 + z], 0.85, steel);
      }
      this.parts.cap(ahead(11), ahead(11.8), 2.5, gunmetal);
    } else if (held === 'launcher') {
      this.parts.cap(ahead(-8), ahead(9), 2.6, { c: hex('#56663c'), shine: 0.2 });
      this.parts.cap(ahead(9), ahead(11), 3.2, hex('#3c4828'));
    } else if (held === 'flask') {
      this.parts.ell(ahead(2.2), [2.1, 2.1, 2.3], { c: hex('#58e070'), shine: 0.8, glow: false }, hex('#187830'));
      this.parts.cap(
        [hand[0], hand[1] - 1.5, hand[2] + 2.6],
        [hand[0], hand[1] - 1.5, hand[2] + 5],
        0.8,
        hex('#b8e8d0'),
      );
    } else {
      const [x, y, z] = hand;
      this.parts.cap([x, y - 1, z - 22], [x, y - 1, z + 16], 0.9, hex('#5a3820'));
      this.parts.ell([x, y - 1, z + 19], [3, 3, 3.4], { c: hex('#ff9030'), glow: true });
      // Its front lies at y − 5 and that of the larger flame at y − 4, so the pale core is seen
      // before it.
      this.parts.ell([x, y - 2, z + 19], [1.8, 3, 2.2], { c: hex('#fff0a0'), glow: true });
    }
  }
}
