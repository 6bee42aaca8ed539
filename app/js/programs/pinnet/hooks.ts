import { type Label, textOf } from '#shell/controls/make.ts';
import type { BalloonOption, PinnetHooks, SpeakOptions } from '#shell/neighbours/pinnet.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { appPinnet } from './pinnet.ts';

/**
 * Says what the assistant does when the machine or a program tells it something:
 * `answer({ onHeartsEvent: (kind, { human }) => … })`. Each occasion stands in a file of the folder `reactions`.
 */
export function answer(hooks: Partial<PinnetHooks>): void {
  Object.assign(appPinnet, hooks);
}

/** It is seen, and was not told to be quiet. */
export const isHeard = (): boolean => appPinnet.running && appPinnet.visible && appPinnet.annoyance !== 'quiet';

/** A remark nobody asked for: only where it is seen, never over another one, and not when it was told to be quiet. */
export const mayRemark = (): boolean => isHeard() && !appPinnet.balloonOpen;

/** Says it in the language in use if a remark is welcome now; answers whether it did. */
export function remark(
  text: TextPair | Label,
  mood: string,
  milliseconds: number,
  actions: readonly BalloonOption[] = [],
  options?: SpeakOptions,
): boolean {
  const words = () => (typeof text === 'object' ? inLanguage(text) : textOf(text));
  return mayRemark() && appPinnet.speak(words, actions, mood, milliseconds, options);
}

const said = new Set<string>();

/** True once for each key until the page is loaded again; at the level `chaos` always. */
export function isFirstTime(key: string): boolean {
  const isNew = !said.has(key);
  said.add(key);
  return isNew || appPinnet.annoyance === 'chaos';
}

const restsFor = 4;

/** True when it has not said this for some start-ups: the same remark each day would be a nuisance. */
export function isFresh(key: string): boolean {
  const talk = window.pinnetTalk;
  if (!talk || appPinnet.annoyance === 'chaos') return true;
  const { visits, seen } = talk.state;
  const last = seen[key];
  if (last !== undefined && visits - last < restsFor) return false;
  seen[key] = visits;
  talk.saveState();
  return true;
}

type WindowListener = (id: string) => void;
const windowListeners: WindowListener[] = [];

/** Calls the listener with the id of every window that opens. */
export function onWindowOpened(listener: WindowListener): void {
  windowListeners.push(listener);
  if (windowListeners.length > 1) return;
  const layer = document.getElementById('window-layer');
  const watcher = new MutationObserver((changes) => {
    for (const { addedNodes } of changes) {
      for (const node of addedNodes) {
        const id = node instanceof HTMLElement ? node.dataset.windowId : undefined;
        if (id) for (const each of windowListeners) each(id);
      }
    }
  });
  if (layer) watcher.observe(layer, { childList: true });
}
