import { escape } from '../../lib/escape.ts';
import { addTexts, t } from '../texts.ts';
import { type WindowRecord, winManager } from '../windows.ts';

addTexts({
  'shutdown.endNowTitle': ['Завершение работы программы', 'End Program'],
  'shutdown.endNowText': [
    'Программа <b>{0}</b> не готова закрыться.<br><br>Если завершить её сейчас, несохранённые данные будут потеряны.',
    '<b>{0}</b> is not ready to close.<br><br>If you end it now, everything that is not saved will be lost.',
  ],
  'shutdown.endNow': ['Завершить сейчас', 'End Now'],
});

const isOpen = (asked: WindowRecord) => winManager.windows.get(asked.id) === asked;

const closed = (asked: WindowRecord) => new Promise<void>((resolve) => asked.life.onEnd(resolve));

function askToEnd({ id, title }: WindowRecord): Promise<boolean> {
  return new Promise((resolve) => {
    const question = winManager.openDialog({
      title: t('shutdown.endNowTitle'),
      icon: 'warning',
      message: t('shutdown.endNowText', escape(title || id)),
      parent: id,
      buttons: [
        { text: t('shutdown.endNow'), onClick: () => resolve(true) },
        { text: t('btn.cancel'), isDefault: true, isCancel: true },
      ],
    });
    question.life.onEnd(() => resolve(false));
  });
}

/** A window that only refuses to close has mostly put a question of its own: its answer decides. */
async function waitForOwnQuestion(asked: WindowRecord, before: ReadonlySet<WindowRecord>): Promise<boolean> {
  const questions = [...winManager.windows.values()].filter((opened) => !before.has(opened));
  if (questions.length === 0) return askToEnd(asked);
  await Promise.race([closed(asked), Promise.all(questions.map(closed))]);
  await new Promise((resolve) => setTimeout(resolve)); // An answer closes its box first and the window after it.
  return !isOpen(asked);
}

async function ask(asked: WindowRecord): Promise<boolean> {
  if (asked.askBeforeShutdown) return asked.askBeforeShutdown();
  const before = new Set(winManager.windows.values());
  return asked.beforeClose?.() !== false || waitForOwnQuestion(asked, before);
}

/**
 * Asks window by window, before anything closes, whether the machine may go down. The first refusal ends the questions
 * and leaves everything open. Windows that agreed close afterwards without being asked again.
 */
export async function askWindows(): Promise<boolean> {
  const agreed = new Set<WindowRecord>();
  const next = () => winManager.byDepth().find((open) => !agreed.has(open));
  for (let asked = next(); asked; asked = next()) {
    if (!(await ask(asked))) return false;
    agreed.add(asked);
  }
  for (const window of agreed) window.beforeClose = undefined;
  return true;
}
