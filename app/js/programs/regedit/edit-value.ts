/*
 * Shows a dialog for a value's data and hands back the result in the form its type needs: a number
 * for REG_DWORD, spaced byte pairs for REG_BINARY, plain text otherwise. The typed text and the
 * number base live outside the form's content, where typing, switching the base and accepting all
 * work on them. Only data that can be read reaches onOk.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { group, optionButtons, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { labelledField, openFormDialog } from '#shell/form-dialog.ts';
import type { RegistryValue } from '#shell/registry.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';

type Base = 'hex' | 'decimal';

/**
 * Takes whole numbers from 0 to 4294967295. Eight hex digits cannot exceed that, but ten decimal
 * ones can: 9999999999 passes the pattern and fails the limit. Checking the whole text matters
 * because parseInt alone would read "12x" as 12.
 */
const parseNumber = (text: string, base: Base): number | undefined => {
  const isRight = base === 'hex' ? /^[0-9a-f]{1,8}$/i.test(text) : /^\d{1,10}$/.test(text);
  const number = Number.parseInt(text, base === 'hex' ? 16 : 10);
  return isRight && number <= 0xffffffff ? number : undefined;
};
/**
 * The shift reads the number as unsigned 32 bits, so -1 shows as ffffffff or 4294967295.
 */
const showNumber = (number: number, base: Base) => (number >>> 0).toString(base === 'hex' ? 16 : 10);

/**
 * Spaces may stand anywhere: "0a f f" becomes "0A FF". An odd number of digits gives undefined,
 * while an empty text is valid and stays empty.
 */
const parseBytes = (text: string): string | undefined => {
  const digits = text.replace(/\s/g, '');
  if (!/^([0-9a-f]{2})*$/i.test(digits)) return undefined;
  return (digits.match(/../g) ?? []).join(' ').toUpperCase();
};

/** Lets the user change the data of a value. */
export function openValueDialog(name: string, value: RegistryValue, onOk: (data: RegistryValue['data']) => void): void {
  const { type } = value;
  let base: Base = 'hex';
  let entered = type === 'REG_DWORD' ? showNumber(Number(value.data), base) : String(value.data);
  // Undefined means unreadable input. Text values are returned untrimmed, since spaces may belong
  // to them.
  const read = (): RegistryValue['data'] | undefined => {
    if (type === 'REG_DWORD') return parseNumber(entered.trim(), base);
    return type === 'REG_BINARY' ? parseBytes(entered) : entered;
  };
  const content = (life: Lifetime): Node[] => {
    const text = (key: string) => translatedText(key, life);
    const data = labelledField(text('regedit.valueData'), entered);
    data.input.addEventListener('input', () => {
      entered = data.input.value;
    });
    const changeBase = (next: Base) => {
      // The text must be read in the old base before the switch: ff in hex is 255 and becomes
      // "255" in decimal. Text that cannot be read stays as typed, though the base still changes.
      const number = parseNumber(entered.trim(), base);
      base = next;
      // Setting the field from code fires no input event, so entered is set along with it.
      if (number !== undefined) data.input.value = entered = showNumber(number, base);
    };
    const bases = optionButtons(
      [
        ['hex', text('regedit.hex')],
        ['decimal', text('regedit.decimal')],
      ],
      base,
      changeBase,
    );
    return [
      labelledField(text('regedit.valueName'), name, true).element,
      data.element,
      ...(type === 'REG_BINARY' ? [make('p', '', text('regedit.bytes'))] : []),
      ...(type === 'REG_DWORD' ? [group(text('regedit.base'), make('div', 'sheet-row', ...bases))] : []),
    ];
  };
  openFormDialog({
    id: 'app_regedit_value',
    title: () => t('regedit.editTitle'),
    icon: 'regedit',
    width: 330,
    parent: 'app_regedit',
    content,
    accept: () => {
      const data = read();
      // Compared with undefined because 0 and an empty text are valid data.
      if (data !== undefined) {
        onOk(data);
        return true;
      }
      const message = t(type === 'REG_DWORD' ? 'regedit.badNumber' : 'regedit.badBytes');
      winManager.openDialog({ title: t('regedit.editTitle'), icon: 'error', message });
      // False goes back after the error message, with onOk not called and the typed text still
      // held in entered.
      return false;
    },
  });
}
