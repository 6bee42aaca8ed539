import { dialogs } from './dialogs.ts';
import { isMachineOff } from './machine-off.ts';
import { addTexts, t } from './texts.ts';

addTexts({
  'second.title': ['Второе окно', 'A Second Window'],
  'second.text': [
    'Эта машина уже включена в другом окне.\n\nФайлы, письма и разговоры у обоих окон общие. Настройки останутся такими, какими их запишет последнее, а в одну и ту же игру лучше играть в одном.',
    'This machine is already on in another window.\n\nBoth windows share files, letters and talks. Settings stay as the last of them writes them, and one and the same game is better played in one window.',
  ],
});

const lock = 'machine';
/** A page that is being loaded anew gives its lock back a little late. */
const delay = 3000;

const untilClosed = () => new Promise<void>(() => {});

function tell(): void {
  const watch = setInterval(() => {
    if (isMachineOff()) return;
    clearInterval(watch);
    dialogs.alert(t('second.text'), t('second.title'));
  }, 500);
}

/** Tells the user of a second window that the machine is on in another one. */
async function lookForOthers(): Promise<void> {
  const isFirst = async (held: Lock | null) => held !== null && untilClosed();
  await navigator.locks.request(lock, { ifAvailable: true }, isFirst);
  const { held = [] } = await navigator.locks.query();
  if (!held.some(({ name }) => name === lock)) return; // On a full disk the browser gives its lock to nobody.
  tell();
  await navigator.locks.request(lock, untilClosed); // When the first one closes, this one is the first.
}

setTimeout(() => lookForOthers().catch(console.error), delay);
