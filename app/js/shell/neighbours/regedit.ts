import type { RegistryKey } from '../registry.ts';

/** The registry editor. Others change `registry` in place, then save it and let the open window show it. */
export interface RegEditNeighbour {
  open?(): unknown;
  registry: RegistryKey;
  saveRegistry(): boolean;
  render(): void;
  win?: object | undefined;
  el?: HTMLElement | undefined;
}
declare global {
  interface Window {
    appRegEdit?: RegEditNeighbour;
  }
}
