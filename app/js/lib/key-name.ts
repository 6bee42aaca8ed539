/** The key's name in lower case; on a Russian keyboard, the Latin letter of the same key. */
export function keyName({ key, code }: Pick<KeyboardEvent, 'key' | 'code'>): string {
  const isForeignLetter = key.length === 1 && key > '\x7f' && /^Key[A-Z]$/.test(code);
  return isForeignLetter ? code.slice(3).toLowerCase() : key.toLowerCase();
}
