/** Letters of 5 × 7 pixels from the blank to the tilde: a character for each row, its five bits in base 32. */
const rows =
  '0000000 4444404 aaa0000 aavavaa 4fke5u4 op248j3 cik8lid c480000 2488842 8422248 04lel40 044v440 0000c48 000v000 00000cc ' +
  '01248g0 ehjlphe 4c4444e eh1248v v2421he 26aiv22 vgu11he 68guhhe v124888 ehhehhe ehhf12c 0cc0cc0 0cc0c48 248g842 00v0v00 ' +
  '8421248 eh12404 eh1dlle ehhvhhh uhhuhhu ehggghe uhhhhhu vggugge vgguggg ehgnhhf hhhvhhh e44444e 72222ic hikokih ggggggv ' +
  'hrllhhh hhpljhh ehhhhhe uhhuggg ehhhlid uhhukih fgge11u v444444 hhhhhhe hhhhha4 hhhllla hha4ahh hha4444 v1248gv e88888e ' +
  '0g84210 e22222e 4ah0000 000000v 8420000 00e1fhf ggmphhu 00eggge 11djhhf 00ehvge 698s888 0fhhf1e ggmphhh 40c444e 20622ic ' +
  'ggikoki c44444e 00qllhh 00mphhh 00ehhhe 00uhugg 00djf11 00mpggg 00fge1u 88s8896 00hhhjd 00hhha4 00hhlla 00ha4ah 00hhf1e ' +
  '00v248v 2448442 4444444 8442448 008l200';

interface Glyph {
  /** For each of seven rows its pixels, the leftmost in the highest of five bits. */
  rows: number[];
  left: number;
  width: number;
}

const glyphs = rows.split(' ').map((text): Glyph => {
  const bits = [...text].map((digit) => Number.parseInt(digit, 32));
  const used = bits.reduce((all, row) => all | row, 0);
  if (used === 0) return { rows: bits, left: 0, width: 3 };
  const left = Math.clz32(used) - 27;
  const right = 4 - (31 - Math.clz32(used & -used));
  return { rows: bits, left, width: right - left + 1 };
});

export const HEIGHT = 7;
const glyphOf = (char: string): Glyph => glyphs[char.charCodeAt(0) - 32] ?? glyphs[31]!;
export const widthOf = (text: string): number => [...text].reduce((sum, char) => sum + glyphOf(char).width + 1, -1);

/** Calls `run` for every row of neighbouring pixels of a text, from its upper left corner. */
function eachRun(text: string, run: (x: number, y: number, width: number) => void): void {
  let pen = 0;
  for (const char of text) {
    const { rows: bits, left, width } = glyphOf(char);
    bits.forEach((row, y) => {
      for (let x = 0; x < width; x++) {
        let long = 0;
        while (x + long < width && (row >> (4 - left - x - long)) & 1) long++;
        if (long > 0) run(pen + x, y, long);
        x += long;
      }
    });
    pen += width + 1;
  }
}

/** A text as a picture in the colour of what surrounds it. */
export function pixelText(text: string): string {
  let outline = '';
  eachRun(text, (x, y, width) => {
    outline += `M${x} ${y}h${width}v1h-${width}z`;
  });
  const width = Math.max(1, widthOf(text));
  return (
    `<svg width="${width}" height="${HEIGHT}" viewBox="0 0 ${width} ${HEIGHT}" shape-rendering="crispEdges" aria-hidden="true">` +
    `<path fill="currentColor" d="${outline}"/></svg>`
  );
}
