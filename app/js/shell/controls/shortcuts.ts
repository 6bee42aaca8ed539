import { lettersOf } from './access-keys.ts';

const names: Record<string, string> = {
  del: 'delete',
  ins: 'insert',
  esc: 'escape',
  pgup: 'pageup',
  pgdn: 'pagedown',
  left: 'arrowleft',
  right: 'arrowright',
  up: 'arrowup',
  down: 'arrowdown',
  '+': '=',
};

/** Whether a key press is the one that a menu shows as "Ctrl+Shift+S", "F5" or "Del", in either alphabet. */
export function matchesShortcut(shortcut: string, event: KeyboardEvent): boolean {
  const parts = shortcut.toLowerCase().split(/\+(?=.)/);
  const key = parts.pop() ?? '';
  const modifiers = [
    [event.ctrlKey || event.metaKey, 'ctrl'],
    [event.altKey, 'alt'],
    [event.shiftKey, 'shift'],
  ] as const;
  if (modifiers.some(([held, name]) => held !== parts.includes(name))) return false;
  return event.key.toLowerCase() === (names[key] ?? key) || lettersOf(event).includes(key);
}

const ownOfFields = ['x', 'c', 'v', 'z', 'y', 'a'].map((key) => `ctrl+${key}`).concat('del', 'backspace');

/** Fields cut, copy, paste and delete by themselves. */
export function isLeftToField(shortcut: string, { target }: Event): boolean {
  const isField = target instanceof Element && target.matches('input, textarea, [contenteditable]');
  return isField && ownOfFields.includes(shortcut.toLowerCase());
}
