import type { Input } from './input.ts';

/** How far from the middle a pointer that may not be taken begins to turn the view. */
const still = 0.12;
const beyond = (place: number) => Math.sign(place - 0.5) * Math.max(0, Math.abs(place - 0.5) - still);

interface Manner {
  /** The speed that the player has set, from 0 to 10. */
  mouse: number;
  invert?: boolean;
  /** Below 1 while somebody aims or looks through a glass. */
  pace?: number;
}

/** Where the mouse turns somebody who looks out of his own eyes: gathered each frame, taken by the next step. */
export class Look<Action extends string> {
  private readonly input: Input<Action>;
  private right = 0;
  private up = 0;

  constructor(input: Input<Action>) {
    this.input = input;
  }

  follow(seconds: number, { mouse, invert = false, pace = 1 }: Manner): void {
    const move = this.input.takeMove();
    const speed = (0.0008 + mouse * 0.00028) * pace;
    const way = invert ? -1 : 1;
    this.right += move.x * speed;
    this.up -= move.y * speed * way;
    const { isLocked, isLockDenied, pointer } = this.input;
    if (isLocked || !isLockDenied) return;
    this.right += beyond(pointer.x) * seconds * 7 * pace;
    this.up -= beyond(pointer.y) * seconds * 4 * pace * way;
  }

  /** Radians since it was last asked. */
  take(): { right: number; up: number } {
    const { right, up } = this;
    this.right = this.up = 0;
    return { right, up };
  }
}
