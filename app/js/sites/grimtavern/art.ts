/*
 * Builds the SVG strings for the site: a fixed signboard, the map of the tales, album covers and
 * portraits. The map is put together from the `tales` table, with each place's `sign` choosing a
 * pictogram, while covers and portraits look up their motif by the id of the album or member. The
 * results are plain strings for insertion into a page, so names pass through `escape` on the way
 * in. Much of the look hangs on class names such as `is-line` and `is-paper`, which the stylesheet
 * has to know.
 */
import { escape } from '#lib/escape.ts';
import { mulberry32 } from '#lib/random.ts';
import type { Album, Member } from './people.ts';
import { type Tale, tales } from './tales.ts';

/**
 * Outline colour of the mug on the signboard. It must be declared above `signboard`, whose
 * template is evaluated as the module loads. The mug's handle is drawn twice along the same path,
 * 7 wide in this colour and then 3 wide in brown, which leaves an outline of 2 on either side.
 */
const ink = '#2a1708';

/** The board over the door, with a lantern that the draught does not put out. */
export const signboard = `<svg class="grimtavern-sign" viewBox="0 0 760 168" role="img" aria-label="Старая сказка">
<path d="M150 0v34M610 0v34" stroke="#94805a" stroke-width="5" stroke-dasharray="7 3"/>
<path d="M108 36q270-14 544 2l10 88q-270 22-566 2z" fill="#6e4420" stroke="#1a0e05" stroke-width="4"/>
<path d="M112 58q270-12 540 0M106 82q280-8 550 2M104 106q270 12 554 2" fill="none" stroke="#4f2f14" stroke-width="2"/>
<path d="M122 48l12 0M636 50l10 2M112 118l12 2M640 116l10-2" stroke="#cfb98a" stroke-width="5" stroke-linecap="round"/>
<text x="380" y="64" text-anchor="middle" class="grimtavern-sign-small">трактир</text>
<text x="380" y="111" text-anchor="middle" textLength="470" class="grimtavern-sign-big">СТАРАЯ СКАЗКА</text>
<g class="grimtavern-lantern" transform="translate(52 26)"><circle cy="44" r="58" fill="#ffb13b" opacity=".13"/><circle cy="44" r="34" fill="#ffc861" opacity=".2"/>
<path d="M0-26V14M-12 14h24l5 12v34l-5 8h-24l-5-8V26z" fill="#201309" stroke="#0c0603" stroke-width="3"/><path d="M-11 27h22v32h-22z" fill="#ffd873"/>
<path d="M0 32q9 12 0 22q-9-8 0-22" fill="#fff6cf"/></g>
<g transform="translate(700 66)"><path d="M-26 0h44v56q-22 8-44 0z" fill="#8d6a3c" stroke="${ink}" stroke-width="3"/><path d="M18 12q22 2 18 20t-18 14" fill="none" stroke="${ink}" stroke-width="7"/>
<path d="M18 12q22 2 18 20t-18 14" fill="none" stroke="#8d6a3c" stroke-width="3"/><path d="M-26 18h44M-26 40h44" stroke="#3d2a17" stroke-width="3"/>
<path d="M-30 2q-2-14 10-12q4-10 16-5q14-6 16 6q14 0 9 12q-4 8-12 3q-8 8-16 1q-10 8-14-2q-6 2-9-3z" fill="#f4ead0" stroke="${ink}" stroke-width="2"/></g>
</svg>`;

/**
 * Pictograms drawn around the point 0,0, because `drawMap` moves each one to its place with
 * `translate` and sets it on a circle of radius 25. The `Record` type demands an entry for each
 * value of `Tale['sign']`, so a new kind of sign does not compile until it is drawn here.
 */
const signs: Record<Tale['sign'], string> = {
  inn: '<path d="M-16 12V-4L0-17 16-4V12z"/><path d="M-5 12V1h9v11M8-8v-9h5v13" class="is-ink"/>',
  river: '<path d="M-18-6q9-8 18 0t18 0M-18 2q9-8 18 0t18 0M-18 10q9-8 18 0t18 0" class="is-line"/>',
  hut: '<path d="M-12 4V-6L0-16 12-6V4z"/><path d="M-6 4v8l-5 4M-6 12l4 4M6 4v8l5 4M6 12l-4 4" class="is-line"/>',
  peak: '<path d="M-20 13Q-8-16 0-15T20 13z"/><path d="M-9-8l3 4 3-5 3 6 4-5" class="is-line"/>',
  mill: '<path d="M-8 14L-5-6H5L8 14z"/><path d="M0-6L-15-18M0-6L15 8M0-6L14-18M0-6L-14 6" class="is-line"/>',
  market: '<path d="M-16-4h32l-4-9h-24zM-13-4v16M13-4v16M-13 4h26" class="is-line"/>',
  well: '<path d="M-11 0h22v13h-22z"/><path d="M-11 0v-12h22V0M0-12V-3M-3-3h6v5h-6z" class="is-line"/>',
  ferry: '<path d="M-18 3h36l-6 9h-24z"/><path d="M0 3v-18l11 12H0" class="is-line"/>',
  bath: '<path d="M-14 13V-2L0-11 14-2v15z"/><path d="M-6-14q-4-4 0-8M2-14q-4-4 0-8M9-12q-4-4 0-8" class="is-line"/>',
  road: '<path d="M-22 11L-6-14 0-6 7-17 22 11z"/><path d="M-12 11v6h-5M10 11v6h5" class="is-line"/>',
};

/** Firs where there is neither a road nor a place, always the same ones. */
function forest(): string {
  // The fixed seed makes the firs repeatable. A try uses up two numbers, x and then y, even when
  // its spot is refused, so another draw added to the loop would move the whole forest. For a
  // place at 300,200 the spots with x from 238 to 362 and y from 174 to 242 are refused; the zone
  // reaches further down because the name hangs below the pin. The river is approximated by a sine
  // wave around x = 150, with 22 kept free on both sides.
  const random = mulberry32(1994);
  // Path pieces, two overlapping triangles to a fir. The loop ends at 130 firs or after 420 tries,
  // so a crowded map gets fewer trees instead of looping on.
  const firs: string[] = [];
  for (let tries = 0; tries < 420 && firs.length < 130; tries++) {
    const [x, y] = [Math.round(20 + random() * 660), Math.round(22 + random() * 336)];
    const isFree = tales.every(({ at }) => Math.abs(at[0] - x) > 62 || y < at[1] - 26 || y > at[1] + 42);
    const isDry = Math.abs(x - 150 - Math.sin(y / 46) * 24) > 22;
    if (isFree && isDry) firs.push(`M${x} ${y}l5 9h-10zM${x} ${y + 5}l6 10h-12z`);
  }
  return `<path d="${firs.join('')}" fill="#6d7a44" stroke="#49542b" stroke-width=".7"/>`;
}

/** The map of the tales; `link` gives the address of a place. */
export function drawMap(chosen: string, link: (id: string) => string): string {
  // The pin shows just the part of the name before the first comma or bracket, so "Mill, by the
  // river" is labelled "Mill"; the full name goes into the `<title>`.
  const pins = tales.map(({ id, at: [x, y], sign, place }) => {
    const label = place.split(/[,(]/)[0]?.trim();
    return (
      `<a data-url="${link(id)}" class="grimtavern-pin${id === chosen ? ' is-chosen' : ''}"><title>${escape(place)}</title>` +
      `<g transform="translate(${x} ${y})"><circle r="25"/>${signs[sign]}<text y="34" text-anchor="middle">${escape(label)}</text></g></a>`
    );
  });
  // Roads start from the fixed point 352,196 and lead to the places after the first, so the order
  // of `tales` matters. The bend is the midpoint moved 24 right and 22 up: for a place at 100,300
  // the control point is 250,226.
  const roads = tales
    .slice(1)
    .map(({ at: [x, y] }) => `M352 196Q${(352 + x) / 2 + 24} ${(196 + y) / 2 - 22} ${x} ${y}`);
  // SVG paints in document order: ground, frame, firs, river, roads and then pins, which keeps the
  // pins on top and clickable. The even-odd rule leaves the frame hollow, and the river is one
  // curve drawn wide and then narrow to give it banks.
  return (
    `<svg class="grimtavern-map" viewBox="0 0 700 380"><rect width="700" height="380" fill="#dcc28c"/>` +
    `<path d="M0 0h700v380H0zM8 8v364h684V8z" fill="#8d6a3c" fill-rule="evenodd"/>${forest()}` +
    `<path d="M158 8Q196 60 170 120T140 240 176 372" fill="none" stroke="#7f9ba3" stroke-width="15"/>` +
    `<path d="M158 8Q196 60 170 120T140 240 176 372" fill="none" stroke="#a9c0c0" stroke-width="7"/>` +
    `<path d="${roads.join('')}" fill="none" stroke="#8a4a24" stroke-width="2" stroke-dasharray="7 5"/>` +
    `${pins.join('')}<g transform="translate(48 330)"><path d="M0-24l6 18 18 6-18 6-6 18-6-18-18-6 18-6z" fill="#8a4a24"/><text y="-28" text-anchor="middle" class="grimtavern-north">С?</text></g></svg>`
  );
}

/**
 * Motifs by album id, in the 120 by 120 box of `drawCover`. They end by y = 102, which leaves room
 * for the title at y = 114. No colours stand here: `drawCover` hands over the album's pair as
 * `--paper` and `--ink`. An album without an entry still gets its paper and title.
 */
const covers: Record<string, string> = {
  knock:
    '<path d="M32 96V62q0-26 28-26t28 26v34z"/><circle cx="36" cy="38" r="8"/><circle cx="84" cy="38" r="8"/><path d="M38 36l22-24 22 24zM46 16l14-12 14 12z"/><path d="M50 56h5M66 56h5M56 66h9l-4 5zM52 78q8 6 17 0" class="is-paper"/>',
  nail: '<path d="M16 58h88q-4 36-44 36T16 58z"/><path d="M56 58V22h8v36zM50 16h20v7H50z"/><path d="M30 48q-6-8 0-16M90 48q-6-8 0-16M26 68h68" class="is-paper"/>',
  loaf: '<path d="M16 78q0-34 44-34t44 34v12H16z"/><path d="M84 8l8 4-18 40-7-4z"/><path d="M34 58l8 18M52 52l8 24M72 54l6 22" class="is-paper"/>',
  bucket:
    '<path d="M28 52h64l-8 48H36z"/><path d="M28 52q4-40 32-40t32 40" class="is-line"/><circle cx="60" cy="50" r="19" class="is-moon"/><path d="M34 66h52M36 84h48" class="is-paper"/>',
  mountain:
    '<path d="M8 88L40 28l14 18L74 16l38 72z"/><path d="M34 88v14H22M84 88v14h12" class="is-line"/><path d="M48 66h7M68 66h7M52 78q8 6 18 0" class="is-paper"/>',
};

/** Cut from a potato, one colour on one paper. */
export const drawCover = ({ id, title, cover: [paper, dark] }: Album, size = 120): string =>
  `<svg class="grimtavern-cover" width="${size}" height="${size}" viewBox="0 0 120 120" style="--paper:${paper};--ink:${dark}">` +
  `<title>${escape(title)}</title><rect width="120" height="120"/><g>${covers[id] ?? ''}</g>` +
  `<text x="60" y="114" text-anchor="middle">${escape(title.toUpperCase())}</text></svg>`;

/**
 * Features by member id, laid over the head and shoulders that `drawFace` draws first, so
 * coordinates must fit its 100 by 110 box. An unknown id leaves the face blank.
 */
const faces: Record<string, string> = {
  zimin:
    '<path d="M22 46q-4-36 28-36t28 36l-6-10-8 6-6-10-9 8-9-8-6 10-7-5z"/><path d="M34 72q16 20 32 0l-4 24q-12 8-24 0z"/><path d="M38 54h7M56 54h7" class="is-line"/><ellipse cx="50" cy="74" rx="7" ry="5" class="is-paper"/>',
  vetoshkin:
    '<path d="M20 40h60l-8-8V16q-22-12-44 0v16z"/><path d="M22 40v28l8-4V40zM78 40v28l-8-4V40z"/><path d="M37 56h7M56 56h7M44 74q8 3 13-2" class="is-line"/><path d="M50 58l-4 9h7" class="is-line"/>',
  leshch:
    '<path d="M24 44q0-8 5-12 2 8 0 14zM76 44q0-8-5-12-2 8 0 14z"/><circle cx="40" cy="54" r="8" class="is-line"/><circle cx="60" cy="54" r="8" class="is-line"/><path d="M48 54h4M34 71q8-8 16-1 8-7 16 1-8 5-16 1-8 4-16-1z"/><path d="M50 92l-14-7v14zM50 92l14-7v14z"/>',
  ryabinkin:
    '<path d="M22 36q28-34 56 0l10 3-10 5H22z"/><path d="M36 54q4-4 8 0M56 54q4-4 8 0M38 70q12 10 24 0" class="is-line"/><path d="M28 62v12l8 10h28l8-10V62l-8 16H36z"/>',
  molchanov:
    '<path d="M18 62Q12 10 50 10t32 52l-8 14V42L60 30 34 38l-8 8v30z"/><path d="M36 55h9M56 55h9M42 76h17" class="is-line"/>',
};

/** A woodcut of one of the band. */
export const drawFace = ({ id, name }: Member): string =>
  `<svg class="grimtavern-face" viewBox="0 0 100 110"><title>${escape(name)}</title><path d="M26 40q0-24 24-24t24 24v26q0 24-24 24T26 66zM40 84v14l-28 12h76L60 98V84z" class="is-skin"/>${faces[id] ?? ''}</svg>`;
