/** Plays what the scripts ask for by name. */
export class Audio {
  /** The playing theme and its seconds. */
  position: { id: string; t: number } | null = null;

  sfx(_id: string): void {}

  music(_id: string): void {}

  /** From 0 to 1. */
  setVolumes(_volumes: { music: number; effects: number }): void {}

  /** Is silent while the game lies behind other windows. */
  rest(_isResting: boolean): void {}

  update(): void {}

  destroy(): void {}
}
