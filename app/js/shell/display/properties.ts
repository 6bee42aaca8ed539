import './properties.css';
import { createTabs } from '../controls/create-tabs.ts';
import { make } from '../controls/make.ts';
import { i18n, t } from '../texts.ts';
import { type WindowRecord, winManager } from '../windows.ts';
import { Draft } from './draft.ts';
import { keepOrReturn } from './keep-size.ts';
import { appearancePage } from './pages/appearance.ts';
import { backgroundPage } from './pages/background.ts';
import { effectsPage } from './pages/effects.ts';
import { saverPage } from './pages/saver.ts';
import { screenPage } from './pages/screen.ts';
import { type DisplaySettings, getDisplaySettings, saveDisplaySettings } from './settings.ts';
import './texts.ts';

const id = 'app_display_properties';
const pages = {
  background: backgroundPage,
  screensaver: saverPage,
  appearance: appearancePage,
  effects: effectsPage,
  settings: screenPage,
};
const names = Object.keys(pages) as (keyof typeof pages)[];

export function openDisplayProperties(page?: string): void {
  const isOpen = winManager.hasWindow(id);
  const opened = winManager.createWindow({
    id,
    title: t('disp.title'),
    icon: 'display',
    width: 390,
    height: 'auto',
    isDialog: true,
    resizable: false,
  });
  if (isOpen) return;
  fill(opened, Math.max(0, names.indexOf(page as keyof typeof pages)));
}

function fill(dialog: WindowRecord, first: number): void {
  const { body, life } = dialog;
  const draft = new Draft(getDisplaySettings());
  const tabs = createTabs(
    {
      chosen: first,
      tabs: names.map((name) => ({ label: t(`disp.${name}`), content: () => pages[name](draft, life) })),
    },
    life,
  );
  const button = (text: string, className: string, act: () => void) => {
    const element = make('button', className, t(text));
    element.addEventListener('click', act);
    return element;
  };
  const close = () => winManager.closeWindow(dialog.id);
  const apply = button('btn.apply', '', () => applyDraft(draft));
  const ok = button('btn.ok', 'is-default', () => {
    if (draft.isChanged) applyDraft(draft);
    close();
  });
  const cancel = button('btn.cancel', 'is-cancel', close);
  body.classList.add('disp-body');
  body.append(tabs.element, make('div', 'dialog-buttons', ok, cancel, apply));

  draft.follow(life, () => {
    apply.disabled = !draft.isChanged;
  });
  window.addEventListener(
    'display-effects-changed',
    (event) => draft.settle((event as CustomEvent<Partial<DisplaySettings>>).detail),
    { signal: life.signal },
  );
  const reopen = () => {
    const at = names[tabs.chosen];
    close();
    openDisplayProperties(at);
  };
  i18n.addListener(reopen);
  life.onEnd(() => i18n.listeners.splice(i18n.listeners.indexOf(reopen), 1));
}

function applyDraft(draft: Draft): void {
  const before = getDisplaySettings();
  const { screensaverTimeout, ...changes } = draft.working;
  const isNewDelay = screensaverTimeout !== before.screensaverTimeout;
  const after = saveDisplaySettings(isNewDelay ? draft.working : changes);
  window.appThemes.saveTheme(after.themeId);
  window.appDialogs.applyDisplaySettings(after);
  window.appDialogs.notifyDisplayEffects(before, after, 'dialog');
  draft.settle(after);
  if (after.resolution !== before.resolution) keepOrReturn(before.resolution);
}
