import type { BiosEngine } from '../firmware.ts';

export class SetupUtility {
  readonly firmware: BiosEngine;
  constructor(firmware: BiosEngine) {
    this.firmware = firmware;
  }
  enter(): void {}
  handleKey(_event: KeyboardEvent): void {}
}
