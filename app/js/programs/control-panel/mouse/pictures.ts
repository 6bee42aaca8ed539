/** Small drawings of the mouse dialog, as markup. */

const svg = (width: number, height: number, content: string, className = '') =>
  `<svg class="${className}" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" shape-rendering="crispEdges">${content}</svg>`;

/**
 * The outline begins at the tip, at 0 0, so a shift of the path says where the tip lands. It runs
 * only across and down or up, in whole units, 8 wide and 14 high.
 */
const arrow = 'M0 0V11H1V10H3V12H4V14H6V12H5V10H8V9H7V8H6V7H5V6H4V5H3V4H2V3H1V0Z';
/**
 * Callers pass halves for `x` and `y` because a stroke lies evenly on both sides of its path: at
 * 1.5 the left edge covers exactly the pixel from 1 to 2.
 */
const pointer = (x: number, y: number, fill: string, line: string) =>
  `<path d="${arrow}" transform="translate(${x} ${y})" fill="${fill}" stroke="${line}"/>`;

/** A pointer in a hurry. */
export const speedPicture = svg(
  32,
  32,
  [6, 11, 16, 21]
    .map((y, index) => `<path d="M${2 + index * 2} ${y}h${11 - index * 2}v1H${2 + index * 2}z"/>`)
    .join('') + pointer(17.5, 7.5, '#fff', '#000'),
);

/** Four pointers, the last one in front. */
export const trailPicture = svg(
  32,
  32,
  [
    ['#e0e0e0', '#c0c0c0'],
    ['#e8e8e8', '#a0a0a0'],
    ['#f0f0f0', '#707070'],
    ['#ffffff', '#000000'],
  ]
    .map(([fill = '', line = ''], index) => pointer(1.5 + index * 6, 1.5 + index * 5, fill, line))
    .join(''),
);

/** The mouse from above, its main button darker. */
export const mousePicture = (isLeftHanded: boolean) =>
  svg(
    54,
    72,
    `<path fill="none" stroke="#404040" d="M27.5 14V9.5H38.5V0"/>
     <path fill="#d8d4c4" stroke="#000" d="M12.5 14.5H42.5V16.5H45.5V20.5H47.5V58.5H45.5V63.5H42.5V66.5H37.5V68.5H17.5V66.5H12.5V63.5H9.5V58.5H7.5V20.5H9.5V16.5H12.5Z"/>
     <path fill="#000080" d="M${isLeftHanded ? 29 : 13} 17h13v2h${isLeftHanded ? 2 : 0}v17h-${isLeftHanded ? 15 : 15}V19h${isLeftHanded ? 0 : 2}z"/>
     <path d="M8 37h39v1H8zM27 15h1v22h-1z"/>
     <path fill="#fff" d="M10 40h1v18h-1zM13 15h14v1H13zM29 15h13v1H29z"/>
     <path fill="#a09c8c" d="M45 40h1v18h-1zM43 60h1v3h-1zM18 66h19v1H18z"/>`,
  );

/**
 * Later shapes cover earlier ones: the red square is one unit smaller on each side than the black
 * one, which leaves a black outline. Its top edge at 42 is where the spring and the open lid end.
 */
const crate = `
  <path fill="#000" d="M8 42h40v28H8z"/><path fill="#c01818" d="M9 43h38v26H9z"/>
  <path fill="#ff6858" d="M9 43h38v1H9zM9 43h1v26H9z"/><path fill="#800000" d="M46 44h1v25h-1zM10 68h37v1H10z"/>
  <path fill="#ffc828" d="M27 47h2v4h2v2h7v2h-3v2h-2v3h2v5h-3v-2h-3v-1h-2v1h-3v2h-3v-5h2v-3h-2v-2h-3v-2h7v-2h2z"/>`;
/**
 * Starts at 48, the right edge of the crate (8 + 40). The group has a class of its own, so a style
 * can reach the crank apart from the box.
 */
const crank = `
  <g class="jack-crank"><path fill="#606060" d="M48 55h5v2h-5zM52 47h2v10h-2z"/>
  <path fill="#000" d="M50 43h6v5h-6z"/><path fill="#38a038" d="M51 44h4v3h-4z"/></g>`;
/**
 * The order matters here too: the hat comes last because its brim, from 9 to 11, covers the top of
 * the head at 10. The spring ends at 42, on the crate.
 */
const jack = `
  <path fill="#000" d="M18 39h20v1H18zM18 35h20v1H18zM18 31h20v1H18z"/>
  <path fill="#a0a0a0" d="M19 40h18v2H19zM21 36h14v3H21zM19 32h18v3H19z"/>
  <path fill="#000" d="M19 10h18v2h2v16h-2v2h-3v1H22v-1h-3v-2h-2V12h2z"/>
  <path fill="#ffd0a0" d="M20 12h16v15h-3v2H23v-2h-3z"/>
  <path fill="#000" d="M23 16h2v4h-2zM31 16h2v4h-2zM22 23h1v2h1v1h8v-1h1v-2h1v3h-1v1h-1v1h-8v-1h-1v-1h-1z"/>
  <path fill="#ff0000" d="M26 19h4v4h-4z"/><path fill="#ffc0b0" d="M27 20h1v1h-1z"/>
  <path fill="#ff9020" d="M15 13h4v9h-4zM37 13h4v9h-4z"/>
  <path fill="#000" d="M19 9h18v2H19zM21 5h14v4H21zM24 1h8v4h-8z"/>
  <path fill="#1850a8" d="M21 8h14v2H21zM22 5h12v3H22zM25 2h6v3h-6z"/><path fill="#ffc828" d="M26 0h4v3h-4z"/>`;
/**
 * Open, the lid stands upright left of the crate and ends at its top edge, 42. Closed, it spans 6
 * to 50, two units past the crate on either side, and reaches down to 43 to hide the top outline,
 * so it must be drawn after the crate.
 */
const lid = (isOpen: boolean) =>
  isOpen
    ? `<path fill="#000" d="M3 22h5v20H3z"/><path fill="#c01818" d="M4 23h3v18H4z"/>`
    : `<path fill="#000" d="M6 37h44v6H6z"/><path fill="#c01818" d="M7 38h42v4H7z"/><path fill="#ff6858" d="M7 38h42v1H7z"/>`;

/** A box with a crank; two quick presses let somebody out. */
export const jackPicture = (isOpen: boolean) =>
  svg(58, 72, (isOpen ? `<g class="jack-clown">${jack}</g>` : '') + crate + lid(isOpen) + crank, 'jack-box');
