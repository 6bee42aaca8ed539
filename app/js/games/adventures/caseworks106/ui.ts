/*
 * Binds the shared FrontEnd to lunewick, passing the root element and optional host through.
 */
import type { Host } from '#kits/games/stage.ts';
import { FrontEnd } from '../kit/stage/front-end.ts';
import { lunewick } from './lunewick.ts';

export class UI extends FrontEnd {
  constructor(root: HTMLElement, host?: Host) {
    super(root, lunewick, host);
  }
}
