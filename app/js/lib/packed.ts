/** Layers of small whole numbers as short text: `bits` for each cell, and every three bytes as four letters. */
export function pack(cells: ArrayLike<number>, bits: 1 | 2 | 4 | 8): string {
  const each = 8 / bits;
  const bytes = new Uint8Array(Math.ceil(cells.length / each));
  for (let at = 0; at < cells.length; at++) {
    const byte = Math.floor(at / each);
    bytes[byte] = bytes[byte]! | ((cells[at]! & (2 ** bits - 1)) << ((at % each) * bits));
  }
  return toBase64(bytes);
}

/** Nothing for a text that does not hold just so many cells. */
export function unpack(text: unknown, count: number, bits: 1 | 2 | 4 | 8): Uint8Array | undefined {
  const each = 8 / bits;
  const bytes = fromBase64(text);
  if (bytes?.length !== Math.ceil(count / each)) return undefined;
  return Uint8Array.from(
    { length: count },
    (_, at) => (bytes[Math.floor(at / each)]! >> ((at % each) * bits)) & (2 ** bits - 1),
  );
}

export function toBase64(bytes: Uint8Array): string {
  let text = '';
  for (const byte of bytes) text += String.fromCharCode(byte);
  return btoa(text);
}

/** Nothing for what is no such text. */
export function fromBase64(text: unknown): Uint8Array | undefined {
  if (typeof text !== 'string') return undefined;
  try {
    return Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
  } catch {
    return undefined;
  }
}
