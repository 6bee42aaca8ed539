import type { Pen } from './canvas.ts';

export type Action = 'up' | 'down' | 'left' | 'right' | 'ok' | 'back' | 'start' | 'b3' | 'b4' | 'help';

/** One thing at a time is shown, and hears the keys. */
export interface Screen {
  /** What others may ask: somebody fights. */
  readonly isPlay?: boolean;
  /** A fight is on that nobody could take up again. */
  readonly isAtStake?: boolean;
  /** The tune that belongs to it. */
  readonly tune?: string;
  step(): void;
  draw(g: Pen, W: number, H: number, share: number): void;
  input(action: Action, player: number): void;
  click?(x: number, y: number): void;
  /** The pointer has moved there. */
  hover?(x: number, y: number): void;
  /** Sees a key before it becomes an action; true when it was for him. */
  rawKey?(code: string, event: Event | undefined): boolean;
  /** The window may be closed in the next moment: what counts so far is written down. */
  keep?(): void;
  end?(): void;
}
