import './property-sheet.css';
import type { Lifetime } from '../lib/lifetime.ts';
import { createTabs, type Tabs } from './controls/create-tabs.ts';
import { pushButton } from './controls/form.ts';
import { make } from './controls/make.ts';
import { showInLanguage, t } from './texts.ts';
import { type WindowRecord, winManager } from './windows.ts';

interface SheetPage {
  /** Text key. */
  title: string;
  /** Built when it is first shown, and again in another language: what the user has changed must not live in it. */
  content(life: Lifetime): Node;
}

interface SheetOptions {
  id: string;
  /** Text key, or the text itself in the language in use. */
  title: string | (() => string);
  icon: string;
  width?: number;
  /** Height of the pages with their tabs. */
  height: number;
  pages: readonly SheetPage[];
  /** The page shown first. */
  first?: number;
  /**
   * Puts the changes into effect; `false` when that was refused, and the sheet stays as it is. A sheet without it changes
   * nothing, or at once, and has only a closing button.
   */
  apply?: () => unknown;
  /** Answers the help button; without it there is none. */
  help?: (page: number) => void;
}

export interface Sheet {
  window: WindowRecord;
  /** There is something to apply, or there no longer is. */
  setChanged(isChanged: boolean): void;
}

/** A dialog with pages, OK, Cancel and Apply; nothing when it is open already and now in front. */
export function openPropertySheet(options: SheetOptions): Sheet | undefined {
  const { id, title, icon, width = 390, height, apply, help } = options;
  const titleNow = () => (typeof title === 'function' ? title() : t(title));
  const dialog = winManager.createWindow({
    id,
    title: titleNow(),
    icon,
    width,
    height: 'auto',
    isDialog: true,
    resizable: false,
  });
  if (dialog.body.firstChild) return undefined;
  const { body, life } = dialog;
  body.classList.add('property-sheet');
  let isChanged = false;
  let applyButton: HTMLButtonElement | undefined;
  let tabs: Tabs | undefined;
  const setChanged = (isNow: boolean) => {
    isChanged = isNow;
    if (applyButton) applyButton.disabled = !isNow;
  };
  const close = () => winManager.closeWindow(id);
  const commit = (): boolean => {
    if (isChanged && apply?.() === false) return false;
    setChanged(false);
    return true;
  };

  let shown = life.child();
  showInLanguage(life, () => {
    const first = tabs?.chosen ?? options.first ?? 0;
    shown.end();
    shown = life.child();
    const page = shown;
    winManager.setTitle(id, titleNow());
    tabs = createTabs(
      {
        chosen: first,
        tabs: options.pages.map((each) => ({ label: t(each.title), content: () => each.content(page) })),
      },
      page,
    );
    tabs.element.style.height = `${height}px`;
    applyButton = pushButton(t('btn.apply'), commit);
    const buttons = apply
      ? [
          pushButton(t('btn.ok'), () => commit() && close(), 'is-default'),
          pushButton(t('btn.cancel'), close, 'is-cancel'),
          applyButton,
        ]
      : [pushButton(t('btn.close'), close, 'is-default is-cancel')];
    if (help) buttons.push(pushButton(t('btn.help'), () => help(tabs?.chosen ?? 0)));
    body.replaceChildren(tabs.element, make('div', 'dialog-buttons', ...buttons));
    setChanged(isChanged);
  });
  return { window: dialog, setChanged };
}
