const mark = '~';
const mostWords = 30_000;
/** Codes are letters from here on, below those that only come in pairs. */
const base = 0x100;

/** A long game told in fewer letters: what has been said before is named by its number. */
export function squeeze(text: string): string {
  const alphabet = [...new Set(text)].join('');
  const words = new Map([...alphabet].map((letter, at) => [letter, at]));
  let said = '';
  let out = '';
  for (const letter of text) {
    if (words.has(said + letter)) {
      said += letter;
      continue;
    }
    out += String.fromCharCode(base + words.get(said)!);
    if (words.size < mostWords) words.set(said + letter, words.size);
    said = letter;
  }
  if (said) out += String.fromCharCode(base + words.get(said)!);
  return mark + String.fromCharCode(base + alphabet.length) + alphabet + out;
}

/** The text as it was; one that was never squeezed stays as it is. */
export function unfold(text: string): string {
  if (!text.startsWith(mark)) return text;
  const count = text.charCodeAt(1) - base;
  const words = [...text.slice(2, 2 + count)];
  let before = '';
  let out = '';
  for (let at = 2 + count; at < text.length; at++) {
    const code = text.charCodeAt(at) - base;
    const word: string | undefined = words[code] ?? (code === words.length && before ? before + before[0] : undefined);
    if (word === undefined) throw new Error('the saved text is damaged');
    if (before && words.length < mostWords) words.push(before + word[0]);
    out += word;
    before = word;
  }
  return out;
}
