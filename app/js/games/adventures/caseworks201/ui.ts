/*
 * Runs the shared front end with the frostledger game; root and host pass through unchanged.
 */
import type { Host } from '#kits/games/stage.ts';
import { FrontEnd } from '../kit/stage/front-end.ts';
import { frostledger } from './frostledger.ts';

export class UI extends FrontEnd {
  constructor(root: HTMLElement, host?: Host) {
    super(root, frostledger, host);
  }
}
