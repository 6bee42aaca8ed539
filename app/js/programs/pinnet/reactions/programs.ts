import { winManager } from '#shell/windows.ts';
import { isFirstTime, isFresh, mayRemark, onWindowOpened } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import { nextLine } from '../talk/in-turn.ts';
import { getAppReactions } from '../talk/programs.ts';

/** Long enough to see what has opened. */
const looksFirst = 1500;
/** Whoever opens one program after the other is looking for something. */
const pause = 90_000;
let last = Number.NEGATIVE_INFINITY;

const mayComment = () =>
  mayRemark() &&
  appPinnet.opt('appReactions') !== false &&
  (performance.now() - last > pause || appPinnet.annoyance === 'chaos');

function comment(id: string): void {
  if (!mayComment() || winManager.activeWindowId !== id) return;
  const reactions = getAppReactions();
  const key = Object.keys(reactions).find((beginning) => id.startsWith(beginning));
  const reaction = key === undefined ? undefined : reactions[key];
  const isGame = appPinnet.isGameWindow(id);
  // One excuse a day is enough for all games.
  if (!reaction || (isGame && !isFirstTime('game')) || !isFresh(`app:${key}`)) return;
  last = performance.now();
  const { pinnetTalk } = window;
  const lines = [reaction.text, ...(reaction.more ?? [])];
  const text = pinnetTalk ? nextLine(pinnetTalk, `line:${key}`, lines) : reaction.text;
  appPinnet.speak(text, reaction.actions, reaction.mood, 9000, { about: id });
  reaction.onShow?.(appPinnet);
  pinnetTalk?.countReaction('app');
}

onWindowOpened((id) => {
  if (mayComment()) setTimeout(() => comment(id), looksFirst);
});
