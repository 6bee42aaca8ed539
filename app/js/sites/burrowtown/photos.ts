/** Snapshots that the owners of the pages have scanned: 176 × 120 dots, taken by whoever was near. */

const r = (fill: string, x: number, y: number, width: number, height: number, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}"${more && ` ${more}`}/>`;
/**
 * Placed by its centre, while r is placed by its top left corner. With ry left out it is a circle:
 * o('#202020', 52, 88, 19) reaches from 33 to 71 across and from 69 to 107 down. Extra attributes
 * come last, so ry has to be written out before them.
 */
const o = (fill: string, x: number, y: number, rx: number, ry = rx, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"${more && ` ${more}`}/>`;
/**
 * The path is in SVG notation, where capital letters give absolute positions and small ones steps
 * from the last point. A filled shape need not be closed with z, since filling closes it by
 * itself. Fill 'none' together with a stroke in more leaves just the outline, as in the ring of
 * saturn.
 */
const p = (fill: string, d: string, more = '') => `<path fill="${fill}" d="${d}"${more && ` ${more}`}/>`;
/**
 * Fill 'none' matters for bent lines, whose inside would otherwise be painted. Each M lifts the
 * pen, so one call can draw several strokes: 'M44 0v84M88 0v84M132 0v84' gives three upright lines
 * in one element.
 */
const line = (stroke: string, d: string, width = 2) => p('none', d, `stroke="${stroke}" stroke-width="${width}"`);
/**
 * Acts on the element that contains it, so it goes inside a g together with the shapes that should
 * blink. With the discrete mode each value is held for an equal share of the time, without fading.
 * For the lighthouse, '1;0;0;1;0;0;0' over 4 seconds gives seven steps of about 0.57 seconds, with
 * the beam lit in the first and the fourth.
 */
const blink = (values: string, seconds: number) =>
  `<animate attributeName="opacity" values="${values}" dur="${seconds}s" calcMode="discrete" repeatCount="indefinite"/>`;

/** Somebody who stands there, 40 dots tall. */
const person = (x: number, y: number, coat: string, hair = '#5a3c24') =>
  o(hair, x, y - 33, 6) +
  o('#e8b890', x, y - 31, 5) +
  r(coat, x - 7, y - 25, 14, 16) +
  r('#3c3c50', x - 5, y - 9, 4, 9) +
  r('#3c3c50', x + 1, y - 9, 4, 9);

/**
 * Each picture is one string of SVG elements, put together when the module loads. Later shapes
 * cover earlier ones, so backgrounds come first and the order of the terms cannot be changed
 * freely: in wheel, a disc of radius 26 in the colour of the backdrop lies over one of 32 and
 * leaves a rim 6 dots wide. Coordinates fit the 176 by 120 viewBox that photo sets, and what
 * reaches beyond it is cut off.
 */
const pictures = {
  cucumbers:
    r('#a8d8f0', 0, 0, 176, 70) +
    r('#6a9c3c', 0, 66, 176, 54) +
    r('#8c6440', 10, 88, 156, 8) +
    [34, 78, 122]
      .map(
        (x) =>
          r('#d8ecd8', x, 40, 30, 48) +
          r('#c8a040', x + 2, 34, 26, 7) +
          [2, 11, 20].map((at) => o('#3c8c2c', x + at + 4, 66, 4, 17)).join('') +
          line('#fff8', `M${x + 4} 46v34`),
      )
      .join(''),
  motorcycle:
    r('#989c90', 0, 0, 176, 84) +
    r('#6c6c64', 0, 84, 176, 36) +
    line('#7c8078', 'M44 0v84M88 0v84M132 0v84') +
    [52, 124].map((x) => o('#202020', x, 88, 19) + o('#989c90', x, 88, 13) + o('#404040', x, 88, 3)).join('') +
    p('#58a8dc', 'M52 88L70 62H110L124 88L112 84H66z') +
    o('#58a8dc', 92, 58, 18, 8) +
    r('#30241c', 60, 52, 24, 6) +
    line('#c8c8c8', 'M124 88L112 46h12', 3) +
    o('#f4ecb0', 122, 52, 5),
  mitten:
    r('#e8e0f0', 0, 0, 176, 120) +
    p('#4c78b8', 'M66 100V44q0-20 22-20t22 20v8l14-8q10 4 2 14l-16 18v24z') +
    r('#dce4f4', 62, 94, 52, 12) +
    line('#fff', 'M80 74V54h16v20', 3) +
    line('#a8283c', 'M72 86l8 4M84 88l8-2', 1),
  pot:
    r('#f0e4c8', 0, 0, 176, 86) +
    r('#b4b4b4', 0, 86, 176, 34) +
    r('#c83c28', 56, 46, 64, 42) +
    o('#a82c1c', 88, 46, 32, 6) +
    r('#202020', 46, 56, 10, 5) +
    r('#202020', 120, 56, 10, 5) +
    line('#fff', 'M74 34q-6-8 0-14t0-14M96 32q-6-8 0-14t0-14', 3) +
    r('#3c78c8', 66, 90, 44, 3),
  form8v:
    r('#7cb08c', 0, 0, 176, 120) +
    r('#2c6c48', 30, 8, 116, 34) +
    line('#fff', 'M44 24h60M44 32h36', 1) +
    Array.from({ length: 27 }, (_, at) => {
      // Three rows of nine, 18 dots apart across and 22 down, with the middle row shifted by 5 so
      // that its heads do not stand exactly below those behind. Number 10 is column 1 of row 1: x
      // is 14 + 18 + 5 = 37 and y is 62 + 22 = 84. The front row comes last and so covers the
      // coats of the row before it; its own coats start at 111, are 16 high and run out of the
      // picture.
      const [x, y] = [14 + (at % 9) * 18 + (Math.floor(at / 9) % 2) * 5, 62 + Math.floor(at / 9) * 22];
      // Coat, hair, face, in that order: the face is smaller and sits 2 dots lower than the hair,
      // which leaves a rim of hair on top. Nine is divisible by three, so everybody in a column
      // wears the same coat colour, while the four hair colours move on by one from row to row.
      // The remainders stay within the lists, which is what the exclamation marks assert to the
      // compiler.
      return (
        r(['#3c4c78', '#783c3c', '#446c44'][at % 3]!, x - 7, y + 5, 14, 16) +
        o(['#5a3c24', '#e0b050', '#302018', '#a04818'][at % 4]!, x, y - 1, 7) +
        o('#ecc09c', x, y + 1, 5)
      );
    }).join(''),
  rain:
    r('#5c5c64', 0, 0, 176, 120) +
    r('#9cacbc', 44, 10, 88, 88) +
    r('#b8c4cc', 50, 16, 35, 76) +
    r('#b8c4cc', 91, 16, 35, 76) +
    r('#e4e0d4', 36, 98, 104, 8) +
    r('#8c5030', 98, 84, 14, 14) +
    o('#4c8c44', 105, 78, 9, 10) +
    `<g>${line('#e8f0f4', 'M58 24l-3 10M72 40l-3 10M60 62l-3 10M100 30l-3 10M116 50l-3 10M76 74l-3 10M110 70l-3 10', 1)}${blink('1;.3;1;.5', 1.2)}</g>`,
  lighthouse:
    r('#142434', 0, 0, 176, 84) +
    r('#0c1824', 0, 84, 176, 36) +
    `<g>${p('#f8eca0', 'M96 32L176 8v48zM96 32L0 14v34z', 'opacity=".5"')}${blink('1;0;0;1;0;0;0', 4)}</g>` +
    p('#e8e8e0', 'M84 92l4-54h16l4 54z') +
    p('#c03c30', 'M86 74h20l1 10H85zM87 54h18l1 10H86z') +
    r('#f8e070', 90, 28, 12, 10) +
    p('#c03c30', 'M86 28l10-10 10 10z') +
    p('#3c3c3c', 'M60 100l20-10h34l22 12z'),
  saturn:
    r('#04040c', 0, 0, 176, 120) +
    o('#e8c888', 88, 60, 16) +
    p('none', 'M54 68Q88 84 122 52', 'stroke="#d8b070" stroke-width="4"') +
    r('#c8a868', 73, 57, 30, 3) +
    r('#fff', 20, 30, 1, 1) +
    r('#fff', 150, 84, 2, 2) +
    r('#fff', 132, 18, 1, 1) +
    r('#fff', 34, 98, 1, 1),
  tank:
    r('#101010', 0, 0, 176, 120) +
    [0, 22, 132, 154].map((x) => r('#a04020', x, 20, 20, 10) + r('#a04020', x, 32, 20, 10)).join('') +
    r('#c8a000', 60, 52, 12, 48) +
    r('#c8a000', 104, 52, 12, 48) +
    r('#f8d838', 72, 58, 32, 36) +
    r('#f8f8a0', 85, 28, 6, 38) +
    r('#c8a000', 80, 68, 16, 16) +
    r('#888', 20, 98, 30, 14) +
    r('#888', 126, 98, 30, 14),
  piano:
    r('#e0d0b0', 0, 0, 176, 120) +
    p('#b09468', 'M0 120V96h30V80h30V64h30V48h30V32h56v88z') +
    p('#1c1414', 'M64 66l52-30 8 12v30l-52 30-8-14z') +
    p('#f8f8f0', 'M68 84l50-29v5L70 89z') +
    person(46, 96, '#2c5c9c') +
    person(142, 46, '#2c5c9c') +
    line('#ff0', 'M60 12v10M70 8v10M60 12l10-4', 2),
  fence:
    r('#b4c8d8', 0, 0, 176, 120) +
    r('#8c8470', 0, 96, 176, 24) +
    Array.from({ length: 11 }, (_, at) => r(at % 2 ? '#a07c50' : '#98744a', at * 16, 34, 15, 66)).join('') +
    r('#f8d020', 58, 50, 60, 30) +
    p('#202020', 'M62 54h12l-8 8h-4zM86 54h12L74 76H62zM112 54h4v10L100 76H88z'),
  general:
    r('#d8e0d0', 0, 0, 176, 120) +
    r('#b08858', 0, 92, 176, 28) +
    o('#e08830', 84, 74, 44, 28) +
    o('#e08830', 118, 46, 20, 18) +
    p('#e08830', 'M102 36l2-18 12 12zM122 30l12-10 2 18z') +
    o('#f8ecd8', 84, 84, 26, 16) +
    r('#202020', 112, 44, 3, 4) +
    r('#202020', 124, 44, 3, 4) +
    r('#d06070', 118, 50, 4, 2) +
    line('#c06818', 'M60 54v14M72 50v14M84 48v14', 4) +
    line('#e08830', 'M42 84Q14 84 20 58', 8) +
    p('#f8d840', 'M136 92l24 0v-14z'),
  linden:
    r('#c8dce8', 0, 0, 176, 84) +
    r('#94ac60', 0, 84, 176, 36) +
    r('#6c4c30', 78, 44, 10, 48) +
    o('#5c9c3c', 83, 34, 40, 28) +
    o('#74b04c', 66, 28, 18, 13) +
    r('#8c6440', 104, 82, 44, 4) +
    r('#8c6440', 108, 86, 4, 10) +
    r('#8c6440', 140, 86, 4, 10) +
    line('#5c5048', 'M0 106h176M0 114h176', 2) +
    line('#806c58', 'M10 102v16M34 102v16M58 102v16M82 102v16M106 102v16M130 102v16M154 102v16', 3),
  jam:
    r('#f4e8d0', 0, 0, 176, 120) +
    [44, 96].map((y) => r('#9c7040', 6, y, 164, 6)).join('') +
    ['#c02040', '#e08820', '#5c2060', '#d04818', '#388038', '#e0b830', '#a01830', '#c86890', '#783c18', '#b02868']
      .map((colour, at) => {
        // Five jars to a shelf, 31 dots apart. Jar 7 is column 2 of the lower shelf, so x is 14 +
        // 62 = 76 and y is 66. A jar ends 30 dots below its y, at 44 or 96, exactly where the two
        // boards drawn before begin; move the boards and these numbers together.
        const [x, y] = [14 + (at % 5) * 31, at < 5 ? 14 : 66];
        // Glass, lid, label. The label is drawn last so that it lies on the glass, 14 wide on 22,
        // with 4 dots free on either side.
        return r(colour, x, y + 6, 22, 24) + r('#e8e0d8', x, y, 22, 6) + r('#fff', x + 4, y + 14, 14, 8);
      })
      .join(''),
  proof:
    r('#8c7050', 0, 0, 176, 120) +
    p('#f8f4e8', 'M34 8h96v106H34z') +
    line('#404040', 'M42 20h78M42 30h70M42 40h78M42 50h50M42 70h78M42 80h64M42 90h78', 2) +
    line('#d02020', 'M70 26l8 8M78 26l-8 8M96 46q8-8 16 0M60 76v10M56 80l4 6 4-6', 2) +
    p('#d02020', 'M136 90l24-40 6 4-24 40-8 4z'),
  accordion:
    r('#a8283c', 0, 0, 176, 120) +
    line('#c04858', 'M0 20h176M0 60h176M0 100h176', 2) +
    r('#3c3c50', 80, 102, 6, 16) +
    r('#3c3c50', 91, 102, 6, 16) +
    person(88, 98, '#f0f0f0', '#302018') +
    p('#202020', 'M50 74h18v30H50zM108 74h18v30h-18z') +
    Array.from({ length: 8 }, (_, at) => r(at % 2 ? '#d04040' : '#f0d8d8', 68 + at * 5, 76, 5, 26)).join('') +
    Array.from({ length: 5 }, (_, at) => r('#fff', 114, 78 + at * 5, 8, 3)).join(''),
  chess:
    r('#7ca060', 0, 0, 176, 120) +
    r('#8c6440', 38, 44, 100, 56) +
    Array.from({ length: 32 }, (_, at) =>
      r('#f0e0c0', 48 + ((at % 4) * 2 + (Math.floor(at / 4) % 2)) * 10, 48 + Math.floor(at / 4) * 6, 10, 6),
    ).join('') +
    r('#202020', 62, 54, 5, 12) +
    r('#fff', 104, 74, 5, 12) +
    person(24, 108, '#5c5c5c', '#d8d8d8') +
    person(152, 108, '#4c6c8c', '#e8e8e8'),
  wheel:
    r('#202430', 0, 0, 176, 70) +
    r('#c8c4b8', 0, 70, 176, 50) +
    o('#989488', 40, 92, 12, 4) +
    o('#989488', 140, 104, 16, 4) +
    o('#b8c0c8', 88, 66, 32) +
    o('#202430', 88, 66, 26) +
    line('#b8c0c8', 'M88 36v60M58 66h60M67 45l42 42M109 45L67 87', 2) +
    o('#e0e4e8', 88, 66, 6) +
    o('#4878c0', 146, 22, 10),
  boots:
    r('#a8b8a0', 0, 0, 176, 60) +
    r('#b08858', 0, 60, 176, 60) +
    line('#987044', 'M0 80h176M0 100h176', 1) +
    [
      [20, '#385078'],
      [54, '#a83838'],
      [88, '#385078'],
      [126, '#404040'],
    ]
      .map(([x, colour]) => r(colour as string, x as number, 62, 12, 24) + r(colour as string, x as number, 80, 22, 10))
      .join('') +
    o('#e8e0d0', 150, 40, 12) +
    r('#604828', 0, 28, 120, 4) +
    [14, 44, 74, 104].map((x) => r('#404040', x, 32, 3, 8)).join(''),
  postbag:
    r('#e4ecf4', 0, 0, 176, 74) +
    r('#f8fcff', 0, 74, 176, 46) +
    line('#b8c4d0', 'M20 120Q80 84 150 78', 6) +
    r('#6c4c30', 132, 40, 20, 26) +
    p('#a04030', 'M128 40l14-12 14 12z') +
    person(66, 108, '#28508c', '#805030') +
    r('#7c5430', 74, 84, 18, 16) +
    r('#fff', 78, 80, 10, 8) +
    o('#604020', 108, 104, 12, 6) +
    o('#604020', 118, 96, 5),
  radio:
    r('#6c5c48', 0, 0, 176, 84) +
    r('#a87c4c', 0, 84, 176, 36) +
    r('#88502c', 34, 38, 108, 52) +
    r('#e8dcb8', 42, 46, 44, 36) +
    Array.from({ length: 6 }, (_, at) => r('#88502c', 42, 50 + at * 6, 44, 2)).join('') +
    r('#f8e8a0', 94, 46, 40, 12) +
    line('#c02020', 'M112 46v12', 2) +
    o('#302018', 102, 72, 7) +
    o('#302018', 126, 72, 7) +
    line('#888', 'M136 38L160 6', 2) +
    `<g>${r('#40e040', 132, 62, 3, 3)}${blink('1;0', 1)}</g>`,
  cassette:
    r('#d0c8d8', 0, 0, 176, 120) +
    r('#303040', 34, 28, 108, 66) +
    r('#f8f0d8', 42, 34, 92, 26) +
    line('#4060a0', 'M50 42h60M50 50h44', 2) +
    o('#fff', 64, 74, 9) +
    o('#fff', 112, 74, 9) +
    o('#303040', 64, 74, 4) +
    o('#303040', 112, 74, 4) +
    r('#806040', 74, 70, 28, 8),
} as const;

/**
 * Taken from the keys of the pictures, so a new drawing extends the type by itself, and a removed
 * one makes the compiler point at the album if it is still listed there.
 */
export type Photo = keyof typeof pictures;
/**
 * Narrows a loose string to a name that photo can draw; photo itself does not check. Pages built
 * by visitors keep their snapshot as a plain string in storage, so a renamed picture is no longer
 * recognised there. Asking for own keys matters: a name such as 'toString' is inherited by every
 * plain object and would pass a test with in.
 */
export const isPhoto = (name: string | undefined): name is Photo => Object.hasOwn(pictures, name ?? '');

/** The album from which new owners may take one. */
export const album: Readonly<Partial<Record<Photo, string>>> = {
  general: 'Рыжий кот',
  lighthouse: 'Маяк',
  motorcycle: 'Мотоцикл',
  linden: 'Дерево и лавка',
  saturn: 'Сатурн',
  cassette: 'Кассета',
  pot: 'Кастрюля',
  piano: 'Рояль несут',
  fence: 'Забор',
};

/** A snapshot with what somebody has written under it. */
export const photo = (name: Photo, caption: string): string =>
  `<figure class="burrowtown-photo"><svg viewBox="0 0 176 120" width="176" height="120" shape-rendering="crispEdges">${pictures[name]}</svg>` +
  `<figcaption>${caption}</figcaption></figure>`;
