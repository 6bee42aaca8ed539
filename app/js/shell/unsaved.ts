import { escape } from '../lib/escape.ts';
import { addTexts, t } from './texts.ts';
import { type WindowRecord, winManager } from './windows.ts';

addTexts({
  'unsaved.question': ['Сохранить изменения в «{0}»?', 'Save changes to "{0}"?'],
});

export interface UnsavedWork {
  /** What is asked about: the name of the document. */
  name(): string;
  isChanged(): boolean;
  /** Answers whether it is really saved; a cancelled file dialog answers `false`. */
  save(): boolean | Promise<boolean>;
}

type Answer = 'save' | 'drop' | 'cancel';

function askToSave({ id, title }: WindowRecord, name: string): Promise<Answer> {
  return new Promise((resolve) => {
    const question = winManager.openDialog({
      title: title || name,
      icon: 'warning',
      message: t('unsaved.question', escape(name)),
      parent: id,
      buttons: [
        { text: t('btn.yes'), isDefault: true, onClick: () => resolve('save') },
        { text: t('btn.no'), onClick: () => resolve('drop') },
        { text: t('btn.cancel'), isCancel: true },
      ],
    });
    question.life.onEnd(() => resolve('cancel'));
  });
}

/** Loses no unsaved work unasked: neither when the window closes nor when the machine shuts down. */
export function guardUnsaved(guarded: WindowRecord, work: UnsavedWork): void {
  let asking = false;
  const mayClose = async (): Promise<boolean> => {
    if (!work.isChanged()) return true;
    if (asking) return false;
    asking = true;
    try {
      const answer = await askToSave(guarded, work.name());
      return answer === 'drop' || (answer === 'save' && (await work.save()));
    } finally {
      asking = false;
    }
  };
  const question = () => {
    if (!work.isChanged()) return true;
    mayClose().then((agreed) => {
      if (!agreed || guarded.life.ended) return;
      guarded.beforeClose = undefined;
      winManager.closeWindow(guarded.id);
    });
    return false;
  };
  guarded.beforeClose = question;
  guarded.askBeforeShutdown = mayClose;
}
