/*
 * Draws the pictures of the Neonbrass pages as strings of SVG, without touching the document or
 * keeping state. Covers and portraits are put together from a common frame, colours out of the
 * record, and a path looked up by its id; an id without a path simply leaves that part out. The
 * map is computed from the journeys, so its tracks and labels follow when a station is added or
 * moved. Titles and names are escaped on the way in, while colours and ids go in as they are.
 */
import { escape } from '#lib/escape.ts';
import { type Journey, journeys } from './atlas.ts';
import type { Album, Member } from './discs.ts';

/** What the post puts on a page: round, with its date in the middle. */
export const renderPostmark = (date: string): string =>
  `<svg class="neonbrass-postmark" width="96" height="96" viewBox="0 0 96 96"><circle cx="48" cy="48" r="44"/><circle cx="48" cy="48" r="30"/>` +
  `<text x="48" y="15" class="is-small">МОСКВА</text><text x="48" y="52" class="is-date">${escape(date)}</text>` +
  '<text x="48" y="88" class="is-small">NEONBRASS99</text></svg>';

/** A stamp with a train that goes into the sun. */
export const renderStamp = (): string =>
  '<svg class="neonbrass-stamp" width="64" height="76" viewBox="0 0 64 76"><rect x="1" y="1" width="62" height="74" fill="#fff" stroke="#b8c4cc" stroke-width="2" stroke-dasharray="4 3"/>' +
  '<rect x="7" y="7" width="50" height="62" fill="#1b2c52"/><circle cx="32" cy="31" r="15" fill="#ff8a3c" stroke="#ffe08a" stroke-width="2"/>' +
  '<path d="M9 46Q32 24 55 40" fill="none" stroke="#fff" stroke-width="3"/><text x="32" y="64" text-anchor="middle" fill="#fff">ПОЧТА</text></svg>';

/**
 * One emblem for each album id, in the 120 by 120 coordinates of drawCover(). The shapes carry
 * classes instead of colours, so one emblem can take on the shades of its album.
 */
const motifs: Record<string, string> = {
  time: '<circle cx="40" cy="52" r="19" class="is-shine"/><circle cx="82" cy="52" r="19" class="is-shine"/><path d="M40 38v14l9 6M82 66V52l-11-5" class="is-line"/>',
  side: '<path d="M14 14h92v52H14z" class="is-shine"/><path d="M22 22h76v36H22zM60 22v36" class="is-line"/><path d="M46 84l3-20h18l3 20z" class="is-glass"/><path d="M60 56v26" class="is-line"/>',
  july: '<circle cx="60" cy="48" r="25" class="is-shine"/><path d="M60 12v6M60 80v6M24 48h6M90 48h6M35 23l4 4M85 23l-4 4" class="is-line"/><path d="M50 100l10-16 10 16" class="is-line"/>',
  twenty:
    '<path d="M57 30h6v62h-6z" class="is-dark"/><circle cx="60" cy="34" r="24" class="is-shine"/><path d="M60 18v16h13" class="is-line"/>',
  letter:
    '<path d="M16 30h88v54H16z" class="is-white"/><path d="M16 30l44 32 44-32M16 84l32-30M104 84L72 54" class="is-line"/><path d="M84 36h14v16H84z" class="is-shine"/>',
};

/**
 * The three cover colours are told apart by position alone: sky, ground, shine. size changes only
 * width and height; the viewBox stays at 120, so the sizes 132 and 220 scale the same drawing.
 */
export const drawCover = ({ id, title, cover: [sky, ground, shine] }: Album, size = 120): string =>
  `<svg class="neonbrass-cover" width="${size}" height="${size}" viewBox="0 0 120 120" style="--ground:${ground};--shine:${shine}"><title>${escape(title)}</title>` +
  `<rect width="120" height="120" fill="${sky}"/><path d="M0 84h120v36H0z" class="is-dark"/><path d="M54 84L37 103M66 84l17 19" stroke="${shine}" stroke-width="2"/>${motifs[id] ?? ''}` +
  `<text x="60" y="115" text-anchor="middle">NEONBRASS</text></svg>`;

/**
 * Outlines fitted to the head that drawMember() centres at 50, 54; moving that head means
 * redrawing these.
 */
const hairs: Record<string, string> = {
  lada: 'M24 62Q18 18 50 16t26 46q-3 18-8 24V44Q52 42 44 30 40 42 32 44v42q-6-8-8-24z',
  gosha: 'M30 42q-4-24 20-26 26 0 20 26l-5-9-9 3-8-6-12 4z',
  vera: 'M22 58q0-42 28-42t28 42l-8 2V40H30v20zM20 60l10-2v22l-12 4zM80 60l-10-2v22l12 4z',
  vova: 'M30 40q0-22 20-22t20 22l-4-5H34z',
  timur: 'M28 46q-6-32 24-32 26 2 20 32l-4-10-32 2z',
  zhenya: 'M27 34q3-20 23-20t23 20l5 2-2 5H24l-2-5zM38 66q12-8 24 0 2 6-4 4-8-4-16 0-6 2-4-4z',
};
const extras: Record<string, string> = {
  lada: '<path d="M68 74l14-8M83 64a4 4 0 1 0 .1 0" class="is-thing"/>',
  timur: '<path d="M34 52h12v7H34zM54 52h12v7H54zM46 55h8" class="is-thing"/>',
  gosha: '<path d="M58 74h24l8-7v16l-8-7" class="is-thing"/>',
};

/**
 * Later shapes cover earlier ones: coat, neck, head, hair, then eyes and mouth, and the extras on
 * top. Hair placed before the head would vanish behind the face.
 */
export const drawMember = ({ id, name, colours: [hair, coat, ground] }: Member): string =>
  `<svg class="neonbrass-member" width="104" height="116" viewBox="0 0 100 112"><title>${escape(name)}</title><rect width="100" height="112" fill="${ground}"/>` +
  `<path d="M10 112q2-26 30-28h20q28 2 30 28z" fill="${coat}"/><path d="M43 74h14v14q-7 6-14 0z" fill="#e8b48e"/><ellipse cx="50" cy="54" rx="20" ry="25" fill="#f6cfa8"/>` +
  `<path d="${hairs[id] ?? ''}" fill="${hair}"/><circle cx="42" cy="54" r="2.4"/><circle cx="58" cy="54" r="2.4"/><path d="M43 66q7 6 14 0" fill="none" stroke="#8a3a2a" stroke-width="2.4"/>${extras[id] ?? ''}</svg>`;

/**
 * The type demands a colour for each line, and the order of the keys is the order in which
 * drawLines() lays the tracks.
 */
const lines: Record<Journey['line'], string> = { red: '#d8332a', blue: '#1d6fb8', green: '#2f8f4e' };

/** All songs on one map of lines; each leads down to its ticket. */
export function drawLines(): string {
  const tracks = Object.entries(lines).map(([line, colour]) => {
    // A polyline joins its points in the order given, so stations are sorted along their line:
    // green by y, as it runs downwards, the others by x. toSorted() leaves the shared journeys
    // untouched.
    const points = journeys
      .filter((each) => each.line === line)
      .toSorted((one, other) => (line === 'green' ? one.at[1] - other.at[1] : one.at[0] - other.at[0]));
    return `<polyline points="${points.map(({ at }) => at.join()).join(' ')}" stroke="${colour}"/>`;
  });
  const stations = journeys.map(({ id, at: [x, y], song, line }) => {
    const isSide = line === 'green';
    // True when no station of the same line within 190 units across stands higher, which means a
    // smaller y. With stations at 200, 100 and 300, 150 the first is a peak and its label goes
    // above, to y 84; the second is not and gets its label below, at 176. Labels of close
    // neighbours thus part. Green ignores this and writes to the right.
    const isPeak = journeys.every((each) => each.line !== line || Math.abs(each.at[0] - x) > 190 || each.at[1] >= y);
    return (
      `<a href="#${id}"><circle cx="${x}" cy="${y}" r="8" stroke="${lines[line]}"/>` +
      `<text x="${isSide ? x + 15 : x}" y="${isSide ? y + 5 : isPeak ? y - 16 : y + 26}" text-anchor="${isSide ? 'start' : 'middle'}">${escape(song)}</text></a>`
    );
  });
  return `<svg class="neonbrass-lines" viewBox="0 0 700 300">${tracks.join('')}${stations.join('')}</svg>`;
}
