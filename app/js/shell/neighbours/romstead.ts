/** The site of dumped cartridges. */
export interface RomsteadNeighbour {
  /** Writes the file of a cartridge into Downloads and answers its name. */
  downloadRom?(romId: string): string | null;
  playRomInEmulator?(romId: string): string | null;
  /** Puts a period emulator program into Downloads and answers its name. */
  downloadEmulatorExe?(exeName?: string, core?: string): string;
}

declare global {
  interface Window {
    romsteadSite?: RomsteadNeighbour;
  }
}
