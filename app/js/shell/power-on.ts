import { startSystem } from './boot.ts';
import { biosEngine } from './firmware.ts';

/** The firmware needs nothing of the system behind it, so it is on the screen while that still loads. */
export const powerOn = (): void => biosEngine.startPost(startSystem);
