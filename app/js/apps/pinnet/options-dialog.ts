/*
 * Builds the dialog with its two pages, settings and gallery. What is changed on the first
 * collects in chosen, while the gallery remembers which actor it shows. OK closes the window and
 * hands both to options.apply(); Cancel only closes it, and the changes are lost. The button that
 * resets the tips is the exception and acts at once.
 */
import { createTabs } from '../../shell/controls/create-tabs.ts';
import { checkBox, group, optionButtons, pushButton } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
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
  // An older dialog goes first, along with whatever was chosen in it and not confirmed.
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
  // Holds only what was touched: if just the sounds are switched off, apply() gets { sounds: false
  // } and no other setting.
  const chosen: Partial<PinnetSettings> = {};
  const gallery = galleryPage(actor);
  const tabs = createTabs(
    {
      chosen: tab === 'gallery' ? 1 : 0,
      tabs: [
        { label: t('pinnet.optTab'), content: optionsPage(options, chosen) },
        { label: t('pinnet.galleryTab'), content: gallery.element },
      ],
    },
    dialog.life,
  );
  const close = () => winManager.closeWindow(windowId);
  const ok = pushButton(t('btn.ok'), () => {
    // If nobody turned the pages, this is the actor the gallery opened with.
    const wanted = gallery.actor;
    close();
    options.apply(chosen, wanted);
  });
  ok.classList.add('is-default');
  const cancel = pushButton(t('btn.cancel'), close);
  cancel.classList.add('is-cancel');
  dialog.body.append(make('div', 'pinnet-dialog', tabs.element, make('div', 'dialog-buttons', ok, cancel)));
  return dialog;
}

function optionsPage(options: PinnetOptions, chosen: Partial<PinnetSettings>): HTMLElement {
  // The second entry of each registry field is its key, so a checkbox can only be made for a
  // switch listed there.
  type Switch = (typeof options.registryFields)[number][1];
  // One key serves for the label, the present state and the field in chosen, so a new switch also
  // needs a text named after it.
  const checkbox = (key: Switch) =>
    checkBox(t(`pinnet.${key}`), options.get(key), (isOn) => {
      chosen[key] = isOn;
    }).element;
  // The values double as text keys in the same way. The choice goes to the callback and not
  // straight into the options.
  const radios = <Value extends string>(current: Value, values: readonly Value[], choose: (value: Value) => void) =>
    optionButtons(
      values.map((value) => [value, t(`pinnet.${value}`)] as const),
      current,
      choose,
    );

  const annoyance = radios<Annoyance>(options.get('annoyance'), ['quiet', 'normal', 'chaos'], (value) => {
    chosen.annoyance = value;
  });
  const tipsMode = radios(options.get('tipsMode'), ['bulb', 'balloon'], (value) => {
    chosen.tipsMode = value;
  });
  // Takes effect immediately, and Cancel does not bring the muted state back. The button then
  // stays disabled, its new label telling that it is done.
  const reset = pushButton(t('pinnet.resetTips'), () => {
    window.pinnetTips?.resetMuted();
    reset.disabled = true;
    reset.textContent = t('pinnet.tipsReset');
  });
  return make(
    'div',
    'pinnet-options-page',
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
  );
}

function galleryPage(first: string): { element: HTMLElement; readonly actor: string } {
  // Read once while the page is built, so the companions must be loaded by then. Without a gallery
  // the page stays blank and the actor is 'pinnet'.
  const gallery = window.pinnetActors;
  const actors = gallery?.actors ?? [];
  // An id that is not in the list gives -1, and the gallery begins with the first actor.
  let at = Math.max(
    0,
    actors.findIndex(({ id }) => id === first),
  );
  const portrait = make('div', 'pinnet-gallery-picture sunken');
  const name = make('strong');
  const about = make('p');
  const status = make('p', 'pinnet-gallery-status');
  const turn = (step: number) => () => {
    // Goes round in both directions. The added length keeps the number from turning negative: with
    // five actors, one step back from 0 gives 4 % 5 = 4, the last.
    at = (at + step + actors.length) % actors.length;
    show();
  };
  const show = () => {
    const actor = actors[at];
    if (!actor || !gallery) return;
    portrait.innerHTML = gallery.portrait(actor.id, 112);
    name.textContent = actor.name;
    about.textContent = actor.about;
    status.textContent = gallery.status(actor.id);
  };
  show();
  const buttons = make(
    'div',
    'pinnet-gallery-buttons',
    pushButton(t('pinnet.previous'), turn(-1)),
    pushButton(t('pinnet.next'), turn(1)),
  );
  const words = make('div', '', name, about, status);
  return {
    element: make('div', 'pinnet-gallery', portrait, words, buttons),
    // A getter, so that OK reads the actor on display at that moment and not the one from the
    // beginning.
    get actor() {
      return actors[at]?.id ?? 'pinnet';
    },
  };
}
