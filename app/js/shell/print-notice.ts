import { escape } from '../lib/escape.ts';
import { addTexts, t } from './texts.ts';
import { type WindowRecord, winManager } from './windows.ts';

addTexts({ 'notepad.printing': ['Печать документа «{0}»...', 'Printing "{0}"...'] });

const duration = 1600;

/** Says that a document is being printed, until it is done or stopped. */
export function showPrintNotice(program: string, icon: string, documentName: string): WindowRecord {
  const notice = winManager.openDialog({
    title: program,
    icon,
    message: escape(t('notepad.printing', documentName)),
    buttons: [{ text: t('btn.cancel'), isCancel: true }],
  });
  notice.life.after(duration, () => winManager.closeWindow(notice.id));
  return notice;
}
