/** The suite's names of keys, by the physical key, so that the keyboard layout does not change them. */
const names: Record<string, string> = {
  Escape: 'ESC',
  Enter: 'RET',
  NumpadEnter: 'PADENTER',
  Space: 'SPACE',
  Tab: 'TAB',
  Home: 'HOME',
  End: 'END',
  PageUp: 'PAGEUP',
  PageDown: 'PAGEDOWN',
  Insert: 'INSERT',
  Delete: 'DEL',
  Backspace: 'BACKSPACE',
  ArrowLeft: 'LEFTARROW',
  ArrowRight: 'RIGHTARROW',
  ArrowUp: 'UPARROW',
  ArrowDown: 'DOWNARROW',
  NumpadAdd: 'PADPLUS',
  NumpadSubtract: 'PADMINUS',
  NumpadMultiply: 'PADASTER',
  NumpadDivide: 'PADSLASH',
  NumpadDecimal: 'PADPERIOD',
  Comma: 'COMMA',
  Period: 'PERIOD',
  Minus: 'MINUS',
  Equal: 'EQUAL',
  Slash: 'SLASH',
  Backslash: 'BACKSLASH',
  BracketLeft: 'LEFTBRACKET',
  BracketRight: 'RIGHTBRACKET',
  Semicolon: 'SEMICOLON',
  Quote: 'QUOTE',
  Backquote: 'ACCENTGRAVE',
};

/**
 * Tries the physical code first: the table, then letters and digits ('KeyA' gives 'A', 'Digit1'
 * gives '1' even with Shift held), then the number pad ('Numpad7' gives 'PAD7') and F1 to F12
 * unchanged. Only a code that matches none of these falls back on the character of the layout, in
 * capitals, so the result is empty when both inputs are.
 */
export function normKey({ code = '', key = '' }: { code?: string; key?: string }): string {
  const named = names[code];
  if (named) return named;
  const letter = /^Key([A-Z])$/.exec(code) ?? /^Digit(\d)$/.exec(code);
  if (letter) return letter[1]!;
  const pad = /^Numpad(\d)$/.exec(code);
  if (pad) return `PAD${pad[1]}`;
  if (/^F([1-9]|1[0-2])$/.test(code)) return code;
  return key.toUpperCase();
}
