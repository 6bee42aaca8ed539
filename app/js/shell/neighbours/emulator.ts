import type { FilePath } from '../files.ts';

/** The cartridge console. Which cartridges there are stands in `shell/cartridges.ts`. */
export interface EmulatorNeighbour {
  /** Opens the console, with a cartridge file when one is given: its name, its content and its folder. */
  open?(fileName?: string | null, content?: string | null, folder?: FilePath | null): unknown;
}

declare global {
  interface Window {
    appEmulator?: EmulatorNeighbour;
  }
}
