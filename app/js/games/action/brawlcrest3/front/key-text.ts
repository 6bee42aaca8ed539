const arrows: Readonly<Record<string, string>> = { ArrowUp: '↑', ArrowDown: '↓', ArrowLeft: '←', ArrowRight: '→' };

/** What stands on a key. */
export const keyText = (code: string): string =>
  arrows[code] ??
  code
    .replace(/^(Key|Digit)/, '')
    .replace('NumpadAdd', 'Num +')
    .replace('Numpad', 'Num ')
    .replace('Escape', 'Esc');
