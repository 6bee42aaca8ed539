import { type Options, UI } from './ui.ts';

/** What the game's own page calls. */
export const Skysong98 = {
  UI,
  /** Builds the game inside the root element. */
  mount: (root: HTMLElement, options: Options = {}): UI => new UI(root, undefined, options),
};
