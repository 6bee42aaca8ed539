import type { Lifetime } from '#lib/lifetime.ts';
import { createTabs } from '#shell/controls/create-tabs.ts';
import { checkBox, group, optionButtons, pushButton, translatedButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { loadCompanions } from './companions.ts';
import type { Annoyance, PinnetOptions, PinnetSettings } from './options.ts';

const windowId = 'app_pinnet_options';

/** Always built anew, so that it opens on the wanted page. */
export async function openOptionsDialog(
  options: PinnetOptions,
  tab: 'options' | 'gallery',
  actor = 'pinnet',
): Promise<WindowRecord> {
  await loadCompanions(); // The gallery stands in one of them.
  winManager.closeWindow(windowId);
  const dialog = winManager.createWindow({
    id: windowId,
    title: t('pinnet.optTitle'),
    icon: 'pinnet',
    width: 400,
    height: 'auto',
    resizable: false,
    minimizable: false,
    maximizable: false,
    isDialog: true,
  });
  const { life } = dialog;
  const chosen: Partial<PinnetSettings> = {};
  const gallery = galleryPage(actor, life);
  const settings = make('div', 'pinnet-options-page');
  const tabs = createTabs(
    {
      chosen: tab === 'gallery' ? 1 : 0,
      tabs: [
        { label: () => t('pinnet.optTab'), content: settings },
        { label: () => t('pinnet.galleryTab'), content: gallery.element },
      ],
    },
    life,
  );
  const close = () => winManager.closeWindow(windowId);
  const accept = () => {
    const wanted = gallery.actor;
    close();
    options.apply(chosen, wanted);
  };
  showInLanguage(life, () => {
    winManager.setTitle(windowId, t('pinnet.optTitle'));
    settings.replaceChildren(...settingsControls(options, chosen));
  });
  const buttons = [
    translatedButton('btn.ok', accept, life, 'is-default'),
    translatedButton('btn.cancel', close, life, 'is-cancel'),
  ];
  dialog.body.append(make('div', 'pinnet-dialog', tabs.element, make('div', 'dialog-buttons', ...buttons)));
  return dialog;
}

/** `chosen` holds what has been changed so far. */
function settingsControls(options: PinnetOptions, chosen: Partial<PinnetSettings>): HTMLElement[] {
  type Switch = (typeof options.registryFields)[number][1];
  const checkbox = (key: Switch) =>
    checkBox(t(`pinnet.${key}`), chosen[key] ?? options.get(key), (isOn) => {
      chosen[key] = isOn;
    }).element;
  const radios = <Value extends string>(current: Value, values: readonly Value[], choose: (value: Value) => void) =>
    optionButtons(
      values.map((value) => [value, t(`pinnet.${value}`)] as const),
      current,
      choose,
    );

  const level = chosen.annoyance ?? options.get('annoyance');
  const annoyance = radios<Annoyance>(level, ['quiet', 'normal', 'chaos'], (value) => {
    chosen.annoyance = value;
  });
  const tipsMode = radios(chosen.tipsMode ?? options.get('tipsMode'), ['bulb', 'balloon'], (value) => {
    chosen.tipsMode = value;
  });
  const reset = pushButton(t('pinnet.resetTips'), () => {
    window.pinnetTips?.resetMuted();
    reset.disabled = true;
    reset.textContent = t('pinnet.tipsReset');
  });
  return [
    checkbox('enabled'),
    group(
      t('pinnet.helpGroup'),
      checkbox('respondF1'),
      checkbox('letters'),
      checkbox('appReactions'),
      checkbox('siteReactions'),
    ),
    group(t('pinnet.mannersGroup'), checkbox('moveAway'), checkbox('sounds'), checkbox('tipOfDay')),
    group(t('pinnet.annoyanceGroup'), ...annoyance),
    group(t('pinnet.tipsGroup'), ...tipsMode, reset),
  ];
}

function galleryPage(first: string, life: Lifetime): { element: HTMLElement; readonly actor: string } {
  const gallery = window.pinnetActors;
  const actors = gallery?.actors ?? [];
  let at = Math.max(
    0,
    actors.findIndex(({ id }) => id === first),
  );
  const portrait = make('div', 'pinnet-gallery-picture sunken');
  const name = make('strong');
  const about = make('p');
  const status = make('p', 'pinnet-gallery-status');
  const turn = (step: number) => () => {
    at = (at + step + actors.length) % actors.length;
    show();
  };
  const show = () => {
    const actor = actors[at];
    if (!actor || !gallery) return;
    portrait.innerHTML = gallery.portrait(actor.id, 112);
    name.textContent = inLanguage(actor.name);
    about.textContent = inLanguage(actor.about);
    status.textContent = gallery.status(actor.id);
  };
  showInLanguage(life, show);
  const buttons = make(
    'div',
    'pinnet-gallery-buttons',
    translatedButton('pinnet.previous', turn(-1), life),
    translatedButton('pinnet.next', turn(1), life),
  );
  const words = make('div', '', name, about, status);
  return {
    element: make('div', 'pinnet-gallery', portrait, words, buttons),
    get actor() {
      return actors[at]?.id ?? 'pinnet';
    },
  };
}
