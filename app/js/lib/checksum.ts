const table = Uint32Array.from({ length: 256 }, (_, byte) => {
  let sum = byte;
  for (let bit = 0; bit < 8; bit++) sum = sum & 1 ? (sum >>> 1) ^ 0xedb88320 : sum >>> 1;
  return sum;
});

/** Eight hexadecimal digits that change when any character of the text does. */
export function checksum(text: string): string {
  let sum = 0xffffffff;
  const take = (byte: number) => {
    sum = (sum >>> 8) ^ (table[(sum ^ byte) & 0xff] as number);
  };
  for (let at = 0; at < text.length; at++) {
    const code = text.charCodeAt(at);
    take(code & 0xff);
    take(code >> 8);
  }
  return ((sum ^ 0xffffffff) >>> 0).toString(16).padStart(8, '0');
}
