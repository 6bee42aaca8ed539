import { gameOf, type Told } from '#kits/games/desktop/told.ts';
import { winManager } from '#shell/windows.ts';
import { belongsTo } from '../boss-key.ts';
import { isFirstTime, isFresh, mayRemark, onWindowOpened } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import { nextLine } from '../talk/in-turn.ts';
import { getAppReactions, type ProgramRemark, remarkOf } from '../talk/programs.ts';

/** Long enough to see what has opened. */
const looksFirst = 1500;
/** Whoever opens one program after the other is looking for something. */
const pause = 90_000;
let last = Number.NEGATIVE_INFINITY;

const mayComment = () =>
  mayRemark() &&
  appPinnet.opt('appReactions') !== false &&
  (performance.now() - last > pause || appPinnet.annoyance === 'chaos');

/** Games bring what is said of them; it is fetched when one of their windows opens. */
const told = import.meta.glob<Told>('../../../games/*/*/told.ts', { import: 'told' });

async function findRemark(id: string): Promise<[key: string, remark: ProgramRemark] | undefined> {
  const path = Object.keys(told).find((each) => belongsTo(id, `app_${gameOf(each)}`));
  const remark = path && (await told[path]!()).remark;
  if (remark) return [`app_${gameOf(path)}`, remarkOf(remark)];
  return Object.entries(getAppReactions()).find(([beginning]) => id.startsWith(beginning));
}

function comment(id: string, key: string, remark: ProgramRemark): void {
  if (!mayComment() || winManager.activeWindowId !== id) return;
  // One excuse a day is enough for all games.
  if ((appPinnet.isGameWindow(id) && !isFirstTime('game')) || !isFresh(`app:${key}`)) return;
  last = performance.now();
  const { pinnetTalk } = window;
  const lines = [remark.text, ...(remark.more ?? [])];
  const text = pinnetTalk ? nextLine(pinnetTalk, `line:${key}`, lines) : remark.text;
  appPinnet.speak(text, remark.actions, remark.mood, 9000, { about: id });
  remark.onShow?.(appPinnet);
  pinnetTalk?.countReaction('app');
}

onWindowOpened(async (id) => {
  if (!mayComment()) return;
  const hasLooked = new Promise((done) => setTimeout(done, looksFirst));
  const found = await findRemark(id);
  await hasLooked;
  if (found) comment(id, ...found);
});
