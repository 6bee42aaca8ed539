/*
 * Binds the stonebrow game to the shared front end, given a root element.
 */
import type { Host } from '#kits/games/stage.ts';
import { FrontEnd } from '../kit/stage/front-end.ts';
import { stonebrow } from './stonebrow.ts';

export class UI extends FrontEnd {
  constructor(root: HTMLElement, host?: Host) {
    super(root, stonebrow, host);
  }
}
