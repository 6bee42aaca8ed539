/** The twelve buttons of the pad. */
export const padKeys = ['up', 'down', 'left', 'right', 'a', 'b', 'c', 'x', 'y', 'z', 'start', 'select'] as const;
export type PadKey = (typeof padKeys)[number];
export type Pad = Record<PadKey, boolean>;

export const emptyPad = (): Pad => Object.fromEntries(padKeys.map((key) => [key, false])) as Pad;

/** What a cartridge hears of the console: named short effects. */
export interface CartridgeSound {
  sfx(name: string): void;
}

export type CartridgeState = Record<string, unknown>;

/** What the console asks of every cartridge. A step needs no page; only `render` draws. */
export interface Cartridge {
  readonly id: string;
  readonly sys: string;
  /** The screen it is on. */
  mode: string;
  cheatUnlocked: boolean;
  /** Held by the player, if that is no screen of its own. */
  readonly paused?: boolean;
  /** Which of its tunes fits the moment; without one, the tune of the cartridge's own name plays. */
  readonly tune?: string | undefined;
  reset(): void;
  step(input: Pad): void;
  render(context: Brush): void;
  serializeState(): CartridgeState;
  restoreState(state?: CartridgeState | null): void;
  /** Whether a record from outside can be taken back without harm. */
  accepts(state: unknown): state is CartridgeState;
  /** Unlocks the cheat and tells in one line what it did. */
  activateCheat(): string;
  /** Once for each press, not while the button is held. */
  onButtonPress?(key: PadKey, input: Pad): void;
}

export type Brush = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;
export type CartridgeClass = new (sound?: CartridgeSound | null) => Cartridge;
