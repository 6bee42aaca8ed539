/** What the rules tell the picture and the interface. Both are reached by name and skipped when there is no page. */
export interface Picture {
  addFloatingText(text: string, x: number, y: number, colour: string): void;
  addBloodEffect(x: number, y: number): void;
  addExplosionEffect(x: number, y: number): void;
  triggerAttackAnim(entity: object, dx: number, dy: number): void;
}

export interface Interface {
  openVossleyDialogue(): void;
  onPlayerDeath(): void;
  updateHUD(): void;
}

export const stage = globalThis as { wastrelEngine?: Picture | undefined; wastrelUI?: Interface | undefined };

export type Log = (message: string) => void;
/** Calls `act` after so many milliseconds. A script that plays the game without a page hands in its own clock. */
export type Later = (milliseconds: number, act: () => void) => void;
