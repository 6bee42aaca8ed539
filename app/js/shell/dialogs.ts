import { escapeLines } from '../lib/escape.ts';
import { t } from './texts.ts';
import { askBeforeLeaving } from './unsaved.ts';
import { type DialogButton, type DialogOptions, type WindowRecord, winManager } from './windows.ts';

/** The shortest way to say something. The message is plain text; a line break in it starts a new line. */
export const dialogs = {
  alert: (message: string, title = '', more: Partial<DialogOptions> = {}): WindowRecord =>
    winManager.openDialog({ icon: 'info', ...more, title, message: escapeLines(message) }),
};

/** The answers to a question. Enter should say no where a yes cannot be taken back. */
export const yesOrNo = (yes: () => void, enter: 'yes' | 'no' = 'yes'): DialogButton[] => [
  { text: t('btn.yes'), isDefault: enter === 'yes', onClick: yes },
  { text: t('btn.no'), isDefault: enter === 'no', isCancel: true },
];

interface SaveQuestion {
  title: string;
  /** Plain text. */
  message: string;
  parent: string | null;
  save(): void;
  discard(): void;
  /** Everything stays as it is. */
  cancel?: (() => void) | undefined;
  /** On the buttons, in this order, where they are not the usual ones. */
  words?: readonly [save: string, discard: string, cancel: string];
}

/** Before changes are lost. What is answered happens once the box has closed and its window has the focus again. */
export function askToSave({ title, message, parent, save, discard, cancel = () => {}, words }: SaveQuestion): void {
  const [yes, no, stay] = words ?? [t('btn.yes'), t('btn.no'), t('btn.cancel')];
  let answer = cancel;
  const choose = (chosen: () => void) => () => {
    answer = chosen;
  };
  const buttons: DialogButton[] = [
    { text: yes, isDefault: true, onClick: choose(save) },
    { text: no, onClick: choose(discard) },
    { text: stay, isCancel: true },
  ];
  const asked = dialogs.alert(message, title, { icon: 'warning', parent, buttons });
  asked.life.onEnd(() => setTimeout(() => answer()));
}

/** What a window holds that is nowhere else. */
export interface Changes {
  isUnsaved(): boolean;
  title(): string;
  /** Plain text. */
  question(): string;
  /** Answers whether it is kept. If not, it has told why, and everything stays open. */
  save(): boolean | Promise<boolean>;
  /** The user has let it go. */
  discard?(): void;
}

/**
 * Lets nothing be lost by closing the window, by a shutdown or by leaving the page: for windows without an
 * `OpenDocument`, which does the same. The answer asks before anything else would lose it, and says whether one may go on.
 */
export function askBeforeLoss(window: WindowRecord, changes: Changes): () => Promise<boolean> {
  return guard(window, changes.isUnsaved, (resolve, reject) =>
    askToSave({
      title: changes.title(),
      message: changes.question(),
      parent: window.id,
      save: () => void Promise.resolve(changes.save()).then(resolve, reject),
      discard: () => {
        changes.discard?.();
        resolve(true);
      },
      cancel: () => resolve(false),
    }),
  );
}

interface Work {
  isUnderWay(): boolean;
  title(): string;
  /** Plain text; a yes breaks it off. */
  question(): string;
}

/** The same for what is not done yet and cannot be kept half. */
export function askBeforeBreakingOff(window: WindowRecord, { isUnderWay, title, question }: Work): void {
  guard(window, isUnderWay, (resolve) => {
    let mayEnd = false;
    const yes = () => {
      mayEnd = true;
    };
    const asked = dialogs.alert(question(), title(), {
      icon: 'question',
      parent: window.id,
      buttons: yesOrNo(yes, 'no'),
    });
    asked.life.onEnd(() => setTimeout(() => resolve(mayEnd || !isUnderWay())));
  });
}

type Answer = (mayGo: boolean) => void;

function guard(
  window: WindowRecord,
  isAtStake: () => boolean,
  put: (resolve: Answer, reject: (error: unknown) => void) => void,
): () => Promise<boolean> {
  const ask = () =>
    new Promise<boolean>((resolve, reject) => {
      if (isAtStake()) put(resolve, reject);
      else resolve(true);
    });
  askBeforeLeaving(window.life, isAtStake);
  window.beforeClose = () => {
    if (!isAtStake()) return true;
    void ask().then((mayClose) => {
      if (!mayClose) return;
      window.beforeClose = undefined;
      winManager.closeWindow(window.id);
    });
    return false;
  };
  window.askBeforeShutdown = ask;
  return ask;
}

declare global {
  interface Window {
    dialogs: typeof dialogs;
  }
}
window.dialogs = dialogs;
