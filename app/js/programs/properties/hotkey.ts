/** The Latin letter, digit or function key of a key press, whatever alphabet the keyboard writes. */
function nameOfKey({ key, code }: KeyboardEvent): string | undefined {
  if (/^(?:[a-z\d]|F[1-9]|F1[0-2])$/i.test(key)) return key.toUpperCase();
  return key.length === 1 ? /^(?:Key|Digit)(.)$/.exec(code)?.[1] : undefined;
}

const combination = (name: string): string => `Ctrl + Alt + ${name}`;

/** What a key press makes of the field for a shortcut's keys: a new text, none, or nothing at all. */
export function typedHotkey(event: KeyboardEvent): string | undefined {
  if (event.key === 'Backspace' || event.key === 'Delete') return '';
  const name = nameOfKey(event);
  return name && combination(name);
}

/** The combination that is pressed, as shortcuts keep it. */
export function pressedHotkey(event: KeyboardEvent): string | undefined {
  const name = event.ctrlKey && event.altKey ? nameOfKey(event) : undefined;
  return name && combination(name);
}
