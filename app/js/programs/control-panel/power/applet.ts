/*
 * Shows the power schemes and their timers in a property sheet. Controls write to a working copy,
 * and `follow` writes the copy back to the controls, so a change made by one control reaches the
 * others. Applying hands the copy to the machine, whose own notice then refreshes the copy.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { checkBox, group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { WorkingCopy } from '#shell/working-copy.ts';
import { customNameOf, customScheme } from '../own-schemes.ts';
import type { PowerMachine } from './machine.ts';
import {
  clonePowerSettings,
  type PowerSettings,
  schemeIds,
  schemeName,
  setSchemeTimers,
  timeoutOptions,
  timersOfScheme,
} from './settings.ts';

/**
 * In the same order as the pages of the sheet, since help looks the name up by page number.
 */
const pageNames = ['tab-power-schemes', 'tab-power-advanced'];

export function openPowerApplet(machine: PowerMachine): void {
  // The clone keeps edits away from the machine's own record until they are applied.
  const working = new WorkingCopy(clonePowerSettings(machine.settings), () => sheet?.setChanged(true));
  const sheet = openPropertySheet({
    id: 'app_power',
    title: 'powercfg.title',
    icon: 'power',
    height: 330,
    pages: [
      { title: 'powercfg.pageSchemes', content: (life) => schemesPage(working, life) },
      { title: 'powercfg.pageAdvanced', content: (life) => advancedPage(working, life) },
    ],
    apply: () => machine.applyPowerSettings(working.value),
    help: (page) => machine.onPowerHelp(pageNames[page]),
  });
  if (!sheet) return;
  // Runs after an apply from this sheet and after a change from elsewhere alike. In both cases the
  // machine wins: edits not yet applied are replaced and the sheet counts as unchanged.
  machine.onPowerSettings(sheet.window.life, () => {
    working.replace(clonePowerSettings(machine.settings));
    sheet.setChanged(false);
  });
}

const about = (icon: string, text: string) => make('div', 'sheet-row', picture(icon, 32), make('p', '', t(text)));

function schemesPage(working: WorkingCopy<PowerSettings>, life: Lifetime): HTMLElement {
  // Starts empty because the list depends on the user's own schemes; it is filled below and again
  // after a save or a delete.
  const schemes = createSelect(
    { items: [], width: 340, name: t('powercfg.schemes'), onChange: (scheme) => working.change({ scheme }) },
    life,
  );
  // Both timers are written even if one changed, because `setSchemeTimers` replaces the pair. It
  // alters the record it is given, hence the clone; the empty name means the chosen scheme.
  const keepTimers = () => {
    const changed = clonePowerSettings(working.value);
    setSchemeTimers(changed, '', Number(monitor.value), Number(disks.value));
    working.change(changed);
  };
  const timeout = (name: string) =>
    createSelect({ items: timeoutOptions(), width: 150, name: t(name), onChange: keepTimers }, life);
  const [monitor, disks] = [timeout('powercfg.monitor'), timeout('powercfg.disks')];
  const deleteButton = pushButton(t('btn.delete'), () => deleteScheme(working));
  const caption = make('legend');
  working.follow(life, () => {
    const { value } = working;
    // The list comes before the value, so that a scheme just saved is already among the items when
    // it is chosen.
    schemes.show(schemeIds(value).map((id) => ({ value: id, label: schemeName(id, value) })));
    schemes.value = value.scheme;
    caption.textContent = t('powercfg.settingsGroup', schemeName('', value));
    const { monitorTimeout, diskTimeout } = timersOfScheme(value);
    monitor.value = String(monitorTimeout);
    disks.value = String(diskTimeout);
    // Only the user's own schemes can be deleted.
    deleteButton.disabled = customNameOf(value.scheme) === undefined;
  });
  const row = (icon: string, label: string, control: Node) =>
    make('div', 'sheet-row', picture(icon, 32), make('p', '', t(label)), control);
  return make(
    'div',
    'sheet-page',
    about('power', 'powercfg.schemesDesc'),
    group(
      t('powercfg.schemes'),
      schemes.element,
      make(
        'div',
        'sheet-row is-right',
        pushButton(t('powercfg.saveAs'), () => saveSchemeAs(working)),
        deleteButton,
      ),
    ),
    make(
      'fieldset',
      'group',
      caption,
      row('display', 'powercfg.monitor', monitor.element),
      row('drive-c', 'powercfg.disks', disks.element),
    ),
  );
}

function saveSchemeAs(working: WorkingCopy<PowerSettings>): void {
  winManager.openPromptDialog({
    title: t('powercfg.saveAsTitle'),
    icon: 'power',
    message: t('powercfg.saveAsText'),
    value: schemeName('', working.value),
    // Spaces around the name are dropped, and an empty name saves nothing. A name already in use
    // among the user's own schemes has its timers replaced.
    onOk: (entered) => {
      const name = entered.trim();
      if (!name) return;
      const changed = clonePowerSettings(working.value);
      // A copy, because `timersOfScheme` may hand out the record in the table or the shared
      // fallback, and this one is passed on to the assistant.
      const timers = { ...timersOfScheme(changed) };
      setSchemeTimers(changed, customScheme(name), timers.monitorTimeout, timers.diskTimeout);
      // `setSchemeTimers` only files the timers under the new name; choosing the scheme is done
      // here.
      working.change({ ...changed, scheme: customScheme(name) });
      window.appPinnet?.onPowerSchemeSaved?.(name, timers);
    },
  });
}

function deleteScheme(working: WorkingCopy<PowerSettings>): void {
  const name = customNameOf(working.value.scheme);
  if (name === undefined) return;
  const others = Object.entries(working.value.customSchemes).filter(([other]) => other !== name);
  // Both go in one change. A chosen scheme without an entry would show the fallback timers, 15 and
  // 60 minutes.
  working.change({ customSchemes: Object.fromEntries(others), scheme: 'always_on' });
  window.appPinnet?.onPowerSchemeDeleted?.(name);
}

function advancedPage(working: WorkingCopy<PowerSettings>, life: Lifetime): HTMLElement {
  const { element, input } = checkBox(t('powercfg.showTrayIcon'), false, (showTrayIcon) =>
    working.change({ showTrayIcon }),
  );
  // The box is made unchecked and takes its real state from the copy here, also when the machine's
  // settings replace it.
  working.follow(life, () => {
    input.checked = working.value.showTrayIcon;
  });
  return make('div', 'sheet-page', about('power-plug', 'powercfg.advancedDesc'), group(t('powercfg.options'), element));
}
