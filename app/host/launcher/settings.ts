/*
 * Builds the settings form, shows it in a box and turns the button pressed into a result. OK sends
 * the fields to the host and returns them. The rollback button returns them with a mark and sends
 * nothing, so the caller has to act on it; any other answer gives undefined.
 */
import type { Pair } from '../update/texts.ts';
import { openBox } from './boxes.ts';
import type { LauncherBridge, StartRecord } from './host.ts';
import { language, say } from './language.ts';
import { make, makeButton } from './make.ts';

interface Chosen {
  readonly checkOnStart: boolean;
  readonly channel: string;
  readonly language: string;
  /**
   * Set only when the user asked to go back to the earlier version.
   */
  readonly rollback?: boolean;
}

const channels: Record<string, Pair> = { stable: ['Обычный', 'Stable'], test: ['Пробный', 'Test'] };

function chooser(options: Record<string, string>, value: string): HTMLSelectElement {
  const select = make('select');
  select.append(...Object.entries(options).map(([key, text]) => make('option', { value: key }, text)));
  // Must follow the appending: a select can only take the value of an option it already has.
  select.value = value;
  return select;
}

/** Asks for the launcher's settings and keeps them; answers nothing when the user changed their mind. */
export async function openSettings(
  boxes: HTMLElement,
  host: LauncherBridge,
  { settings, previous, dev }: StartRecord,
): Promise<Chosen | undefined> {
  const check = make('input', { type: 'checkbox', checked: settings.checkOnStart, disabled: dev });
  const names = Object.fromEntries(Object.entries(channels).map(([key, pair]) => [key, say(pair)]));
  // The current channel goes in first under its bare key, so that one missing from `channels`, say
  // `beta`, still has an option and is not changed by pressing OK. For a known channel the spread
  // then replaces the bare key with its proper name.
  const channel = chooser({ [settings.channel]: settings.channel, ...names }, settings.channel);
  channel.disabled = dev;
  const spoken = chooser({ ru: 'Русский', en: 'English' }, language());
  const row = (label: Pair, field: HTMLElement) => make('label', { className: 'launcher-row' }, say(label), field);
  const place = make('span', { className: 'launcher-place' });
  const contents = make(
    'div',
    { className: 'launcher-settings' },
    row(['Язык:', 'Language:'], spoken),
    row(['Канал обновлений:', 'Update channel:'], channel),
    make(
      'label',
      { className: 'checkbox' },
      check,
      say(['Проверять обновления при запуске', 'Check for updates on start']),
    ),
    makeButton({
      label: ['Открыть папку Orvane', 'Open the Orvane folder'],
      key: ['п', 'f'],
      // The path is written out only when the host could not open the folder, so the user can go
      // there by hand; a later success clears it.
      act: async () => {
        const { folder, isOpened } = await host.openFolder();
        place.textContent = isOpened ? '' : folder;
      },
    }),
    place,
  );
  const buttons: Parameters<typeof openBox<'ok' | 'cancel' | 'rollback'>>[3] = [
    { label: ['ОК', 'OK'], key: ['о', 'o'], answer: 'ok', isDefault: true },
    { label: ['Отмена', 'Cancel'], key: ['т', 'c'], answer: 'cancel' },
  ];
  // Without an earlier version there is nothing to return to, and the button is left out.
  const back: typeof buttons = previous
    ? [{ label: [`Вернуть ${previous}`, `Return to ${previous}`], key: ['в', 'r'], answer: 'rollback' }]
    : [];
  const title = say(['Настройки', 'Settings']);
  const answer = await openBox(boxes, title, contents, [...back, ...buttons]);
  // The fields keep their state after the box has been answered, so they are read once, here, for
  // both OK and rollback.
  const chosen = { checkOnStart: check.checked, channel: channel.value, language: spoken.value };
  if (answer === 'rollback') return { ...chosen, rollback: true };
  if (answer !== 'ok') return undefined;
  await host.settings(chosen);
  return chosen;
}
