/** "2*(1.5+3)", "1/3", "-.5e2", with "," for the decimal point as well; null when it is no number. */
export function evalNumber(text: string): number | null {
  // Whitespace goes wherever it stands, so "1 000" reads as 1000.
  const source = text.replaceAll(',', '.').replace(/\s+/g, '');
  let at = 0;
  // `++at` is above zero after any match, so a match both consumes the character and gives true.
  const take = (character: string) => source[at] === character && ++at > 0;

  const atom = (): number => {
    // The sign takes a single atom, so it binds tighter than `*` and "2*-3" gives -6.
    if (take('-')) return -atom();
    if (take('+')) return atom();
    if (take('(')) {
      const inner = sum();
      return take(')') ? inner : Number.NaN;
    }
    const number = /^(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?/i.exec(source.slice(at))?.[0];
    if (number) {
      at += number.length;
      return Number(number);
    }
    if (source.slice(at, at + 2).toLowerCase() !== 'pi') return Number.NaN;
    at += 2;
    return Math.PI;
  };
  const product = (): number => {
    let value = atom();
    for (;;) {
      if (take('*')) value *= atom();
      else if (take('/')) value /= atom();
      else return value;
    }
  };
  const sum = (): number => {
    let value = product();
    for (;;) {
      if (take('+')) value += product();
      else if (take('-')) value -= product();
      else return value;
    }
  };
  const value = source ? sum() : Number.NaN;
  // Leftover text is refused: "2)" stops at 1 of 2 characters and gives null, as does the infinite
  // "1/0".
  return at === source.length && Number.isFinite(value) ? value : null;
}
