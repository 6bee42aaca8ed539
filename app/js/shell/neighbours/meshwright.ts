import type { FilePath } from '../files.ts';

/** Finished scenes of the modelling suite, as pictures and as files. */
export interface MeshwrightStudio {
  /** A data URL; nothing when there is no such scene, or as soon as nobody waits for it any more. */
  picture(scene: string, w: number, h: number, isWanted?: () => boolean): Promise<string | null>;
  /** The text of a scene file that the suite opens. */
  file(scene: string): string | null;
  /** The picture with which the suite greets, as a data URL. */
  splash(isWanted?: () => boolean): Promise<string | null>;
}

export interface MeshwrightNeighbour {
  open(file?: { path: FilePath; key: string }): unknown;
  /** Loads the suite without opening it. */
  studio(): Promise<MeshwrightStudio>;
}
declare global {
  interface Window {
    appMeshwright204?: MeshwrightNeighbour;
    appMeshwright?: { open(): unknown };
  }
}
