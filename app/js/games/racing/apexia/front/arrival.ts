import type { ChunkStore } from '../view/chunk-store.ts';

/** Metres around in which everything must stand before one looks. */
const NEAR = 260;
/** Seconds after which one drives off into the fog all the same. */
const LONGEST = 15;

/** Notices when somebody is suddenly elsewhere, where no house stands yet. */
export class Arrival {
  private x = Number.NaN;
  private z = Number.NaN;
  private left = 0;

  /** How much stands there; nothing once one may look. */
  share(dt: number, { x, z }: { x: number; z: number }, chunks: ChunkStore): number | undefined {
    const isHere = Math.hypot(x - this.x, z - this.z) < 60;
    if (!isHere) this.left = LONGEST;
    this.x = x;
    this.z = z;
    if (this.left <= 0) return undefined;
    this.left -= dt;
    chunks.follow(x, z, NEAR, 6);
    const share = chunks.share(x, z, NEAR);
    if (share < 1 && this.left > 0) return share;
    this.left = 0;
    return undefined;
  }
}
